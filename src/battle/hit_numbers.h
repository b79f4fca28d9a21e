// Numbers with a meaning of their own in hits and their effects.
#pragma once

namespace game {

inline constexpr float kSureHit = 2;       ///< hit rate that hardly anybody dodges
inline constexpr float kFreeze = 0.01f;    ///< speed left by a slow: exactly this freezes
inline constexpr float kForCertain = 100;  ///< chance of an execution that always strikes

}  // namespace game
