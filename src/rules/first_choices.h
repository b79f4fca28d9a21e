// What a new player begins with.
#pragma once

namespace game {

inline constexpr char kFirstHero[] = "16|2|1";
inline constexpr int kChosenCoreQuality = 2;  ///< of the cores that the player chooses for this hero

}  // namespace game
