// Which version of the game this is: content updates and the sign-in ask for it.
#pragma once

namespace game {
inline constexpr const char* kGameVersion = "0.1.0";
}
