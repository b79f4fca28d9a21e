// How the service checks what players bring from other services that know them.
#pragma once

#include <functional>
#include <string>

#include "engine/base/ordered_map.h"

namespace game {

/// By the names of the providers. Each tells by a proof who the player is there, or "" when it is none.
inline eng::OrderedMap<std::string, std::function<std::string(const std::string& proof)>> providerProofs;

}  // namespace game
