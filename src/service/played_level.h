// Levels as the client names them: "difficulty|number", whose number tells the mode.
#pragma once

#include <string>

#include "data/account/account.h"
#include "data/enums.h"
#include "data/records/levels.h"

namespace game {

inline constexpr char kClashLevel[] = "0|0";  ///< there is only one

struct PlayedLevel {
  std::string id;
  LevelMode mode = LevelMode::Normal;
  int difficulty = 0;
  int layer = 0;  ///< number within the mode
  LevelDataClass data;
};

/// Throws std::invalid_argument when there is no such level.
PlayedLevel playedLevel(const std::string& id);
/// Whether the levels before it are won.
bool isReached(const PlayedLevel& level, const Account& account);
/// As many as a battle has.
int waveCount(const PlayedLevel& level);
/// Of all enemies that come, together. For levels of the story.
int enemyHealth(const PlayedLevel& level);

}  // namespace game
