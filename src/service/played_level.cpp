#include "service/played_level.h"

#include <algorithm>
#include <stdexcept>

#include "engine/base/text.h"
#include "rules/battle_result.h"
#include "rules/levels.h"
#include "service/lists.h"
#include "service/tables.h"

namespace game {

namespace {

struct Mode {
  LevelMode mode;
  LevelRange range;
  const char* table;
  bool isEndless = false;  ///< uses its rows again and again
};
constexpr Mode kModes[] = {
    {LevelMode::Normal, kCampaign, "DataLevel(Cloud)"},
    {LevelMode::Challenge, kChallenge, "DataLevelChall(Cloud)"},
    {LevelMode::PaTa, kTower, "DataLevelPaTa(Cloud)"},
    {LevelMode::XunHuan, kLoop, "DataLevelXunHuan(Cloud)", true},
    {LevelMode::Season, kSeasonClimb, "DataLevelSeason(Cloud)", true},
    {LevelMode::JinJi, kInvasion, "DataLevelJinJiMoWu(Cloud)"},
};

const char* storyTable(int difficulty) {
  return difficulty == 2   ? "DataLevel_Hard(Cloud)"
         : difficulty == 3 ? "DataLevel_Mare(Cloud)"
                           : kModes[0].table;
}

std::string idOf(int difficulty, int number) {
  return std::to_string(difficulty) + '|' + std::to_string(number);
}

}  // namespace

PlayedLevel playedLevel(const std::string& id) {
  const std::vector<std::string> parts = partsOf(id, 2, '|');
  const int difficulty = numberIn(parts[0]), number = numberIn(parts[1]);
  if (id != idOf(difficulty, number)) throw std::invalid_argument("no level: " + id);  // "01|0"
  if (id == kClashLevel) {
    return {.id = id,
            .mode = LevelMode::ChongTu,
            .data = (*serviceTable<LevelDataClass>("DataChongTu(Cloud)"))[0]};
  }
  const Mode* mode =
      std::ranges::find_if(kModes, [number](const Mode& each) { return each.range.has(number); });
  const bool isDifficulty = difficulty >= 1 && difficulty <= 3;
  if (mode == std::end(kModes) || !isDifficulty) throw std::invalid_argument("no level: " + id);
  const int layer = number - mode->range.first;
  const auto table =
      serviceTable<LevelDataClass>(mode->mode == LevelMode::Normal ? storyTable(difficulty) : mode->table);
  const int row = mode->isEndless ? climbRow(layer) : layer;
  if (row >= table->Count()) throw std::invalid_argument("no level: " + id);
  return {.id = id, .mode = mode->mode, .difficulty = difficulty, .layer = layer, .data = (*table)[row]};
}

bool isReached(const PlayedLevel& level, const Account& account) {
  const ClearedLevels& won = account.levelStars;
  switch (level.mode) {
    case LevelMode::Normal:
      return level.layer == 0 || won.contains(idOf(level.difficulty, level.layer - 1)) ||
             won.contains(idOf(level.difficulty - 1, level.layer));
    case LevelMode::PaTa:
      return level.layer <= highestLayer(won, kTower) + 1;
    case LevelMode::XunHuan:
      return level.layer <= highestLayer(won, kLoop) + 1;
    default:
      return true;
  }
}

int waveCount(const PlayedLevel& level) {
  const std::vector<std::string> path = split(lowerCase(level.data.waveData), '/');
  const int waves = serviceTable<WaveDataClass>(path.at(1), "data/data_" + path.at(0))->Count();
  return waves - skippedWaves(level.mode, level.difficulty, waves);
}

}  // namespace game
