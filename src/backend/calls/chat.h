// What players hear of each other.
#pragma once

#include <string>
#include <vector>

#include "game.h"

namespace game::calls {

/// Something that a player has achieved; see UI_ChatBarrage for the kinds.
struct ChatLine {
  int typeID = 0;
  std::string userName;
  int _line = 0;       ///< a row or a number
  int _qualityID = 0;  ///< of what was found or made
  bool operator==(const ChatLine&) const = default;
};
/// Tells the others. The service keeps the latest lines.
struct ChatAddNew {
  using Answer = void;
  ChatLine rc_chat;
};
struct ChatGet {
  using Answer = std::vector<ChatLine>;
  std::string rc_get = "get";
};

}  // namespace game::calls
