// Lists of items, as answers hold them.
#pragma once

#include "engine/base/json.h"
#include "engine/base/ordered_map.h"

namespace game {

using namespace eng;

/// Item row to count as [{"item", "count"}].
Json itemList(const OrderedMap<int, int>& items);

}  // namespace game
