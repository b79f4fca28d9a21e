#include "service/lists.h"

#include <algorithm>
#include <nlohmann/json.hpp>

namespace game {

std::vector<std::string> listFrom(const Json& text) {
  std::string json = text.get<std::string>();
  std::replace(json.begin(), json.end(), '\'', '"');
  return Json::parse(json).get<std::vector<std::string>>();
}

Json itemList(const OrderedMap<int, int>& items) {
  Json list = Json::array();
  for (const auto& [row, count] : items) list.push_back({{"item", row}, {"count", count}});
  return list;
}

}  // namespace game
