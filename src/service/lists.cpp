#include "service/lists.h"

#include <nlohmann/json.hpp>

namespace game {

Json itemList(const OrderedMap<int, int>& items) {
  Json list = Json::array();
  for (const auto& [row, count] : items) list.push_back({{"item", row}, {"count", count}});
  return list;
}

}  // namespace game
