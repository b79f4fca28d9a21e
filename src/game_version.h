// Which version of the game this is.
#pragma once

namespace game {
inline constexpr const char* kGameVersion = "1.0.0";  ///< that players read
/// What content updates are made for. Changes when this game can't play with older ones any more.
inline constexpr const char* kContentVersion = "0.1.0";
}  // namespace game
