// What the service has to say to a call.
#pragma once

#include <string>

#include "engine/base/json_value.h"
#include "game.h"

namespace game {

struct CloudReply {
  JsonValue answer;     ///< null when the function has nothing to answer
  std::string refusal;  ///< the term that tells why; nothing was done then
  /// The records of the player's account that changed since the last reply that arrived, as they are now, see
  /// data/account/account_parts.h.
  JsonValue changes;
};

}  // namespace game
