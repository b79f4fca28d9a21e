// Lists of items, as calls send them and answers hold them.
#pragma once

#include <string>
#include <vector>

#include "engine/base/json.h"
#include "engine/base/ordered_map.h"

namespace game {

using namespace eng;

/// "['a','b']"
std::vector<std::string> listFrom(const Json& text);
/// Item row to count as [{"item", "count"}].
Json itemList(const OrderedMap<int, int>& items);

}  // namespace game
