// The commander's skills, and what they do that their table doesn't tell.
#pragma once

namespace game {

/// Their rows.
namespace commands {
inline constexpr int kShot = 0, kMine = 1, kDecoy = 2, kTurret = 3, kIce = 4, kHealing = 5, kDrill = 6,
                     kPlating = 7;
}  // namespace commands

/// One that can't be used, as it works all the time.
constexpr bool IsBeiDong(int command) {
  return command == commands::kDrill || command == commands::kPlating;
}

inline constexpr int kStrawSailor = 35, kTurretUnit = 36;  ///< rows of the unit table: what they place
inline constexpr float kMineShareOfHp = 0.1f;  ///< of each enemy's hit points; of other mines, too
inline constexpr int kMendingSeconds = 5;      ///< in which healing goes on

}  // namespace game
