// The layouts of a battle, as `SaveManager::battleMode` has them. All other numbers are the usual one.
#pragma once

namespace game {

inline constexpr int kTwoBases = 1, kEndlessLoop = 3;

}  // namespace game
