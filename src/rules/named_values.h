// Values that are known by name: the attributes of weapons, devices and rune pages.
#pragma once

#include <string>

#include "engine/base/ordered_map.h"

namespace game {

using NamedValues = eng::OrderedMap<std::string, float>;

}  // namespace game
