#include "backend/cloud.h"

#include <nlohmann/json.hpp>

namespace game {

void Cloud::sendRecord(std::type_index type, const void* call, const Ref<Entity>& owner, Answered answered,
                       Failed failed) {
  const TypeInfo& record = TypeInfo::get(type);
  Json arguments = Json::object();
  writeFields(record, call, arguments);
  send(record.name, arguments, owner, std::move(answered), std::move(failed));
}

}  // namespace game
