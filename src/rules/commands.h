// What the commander's skills do that their table doesn't tell.
#pragma once

namespace game {

inline constexpr int kStrawSailor = 35, kTurret = 36;  ///< rows of the unit table
inline constexpr float kMineShareOfHp = 0.1f;          ///< of each enemy's hit points; of other mines, too
inline constexpr int kMendingSeconds = 5;              ///< in which healing goes on

}  // namespace game
