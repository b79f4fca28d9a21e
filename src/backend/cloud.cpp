/*
 * Turns a record into a call: its type gives the function's name, its fields the JSON arguments,
 * and a counter the number, which copies of the call share.
 */
#include "backend/cloud.h"

#include <nlohmann/json.hpp>

#include "engine/content/description.h"

namespace game {

CloudCall::CloudCall(std::type_index type, const void* record) {
  static int lastNumber = 0;
  const TypeInfo& info = TypeInfo::get(type);
  function_ = info.name;
  *arguments_ = Json::object();
  writeFields(info, record, *arguments_);
  number_ = ++lastNumber;
}

}  // namespace game
