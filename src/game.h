// What every header of the game may rely on: the engine's names without a prefix.
#pragma once

#include "engine/base/ordered_map.h"
#include "engine/scene/behaviour.h"
#include "engine/scene/object.h"

namespace game {
using namespace eng;
}  // namespace game
