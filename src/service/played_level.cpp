/*
 * Turns the id of a level into its mode, its layer and its row of data, and answers questions
 * about it. playedLevel() comes first and throws for ids that lead nowhere; the other functions
 * rely on the mode, difficulty and layer that it has filled in. What is won is looked up in the
 * account by ids of the same form.
 */
#include "service/played_level.h"

#include <stdexcept>

#include "data/records/content_names.h"
#include "engine/base/numbers.h"
#include "rules/battle_result.h"
#include "rules/challenge.h"
#include "rules/enemy_scaling.h"
#include "rules/key_lists.h"
#include "rules/loop_layers.h"
#include "rules/modes.h"
#include "service/lists.h"
#include "service/tables.h"

namespace game {

namespace {

std::string idOf(int difficulty, int number) {
  return std::to_string(difficulty) + '|' + std::to_string(number);
}

TableRef<WaveDataClass> wavesOf(const PlayedLevel& level) {
  const ContentPlace place = ContentNames::waves(level.data.waveData);
  return serviceTable<WaveDataClass>(place.name, place.bundle);
}

}  // namespace

PlayedLevel playedLevel(const std::string& id) {
  const std::vector<std::string> parts = partsOf(id, 2, '|');
  const int difficulty = numberIn(parts[0]), number = numberIn(parts[1]);
  if (id != idOf(difficulty, number)) throw std::invalid_argument("no level: " + id);  // "01|0"
  // Must come before the check of the difficulty, which would turn away the 0 in this id.
  if (id == kClashLevel) {
    const ModeRow& clash = modeRow(LevelMode::ChongTu);
    return {.id = id, .mode = clash.mode, .data = (*serviceTable(clash.table))[0]};
  }
  const ModeRow* const mode = modeOfLevel(number);
  const bool isDifficulty = difficulty >= 1 && difficulty <= 3;
  if (!mode || !isDifficulty) throw std::invalid_argument("no level: " + id);
  const int layer = number - mode->levels.first, row = mode->rowOf(layer);
  const bool isStory = mode->mode == LevelMode::Normal;
  const auto table = serviceTable(isStory ? storyTable(difficulty) : mode->table);
  // Loop levels are made from the table and the layer, so they return before the row is compared
  // with the size of the table.
  if (mode->mode == LevelMode::XunHuan) {
    return {.id = id,
            .mode = mode->mode,
            .difficulty = difficulty,
            .layer = layer,
            .data = loopLevel(*table, layer)};
  }
  if (row >= table->Count()) throw std::invalid_argument("no level: " + id);
  return {.id = id, .mode = mode->mode, .difficulty = difficulty, .layer = layer, .data = (*table)[row]};
}

bool isReached(const PlayedLevel& level, const Account& account) {
  const ClearedLevels& won = account.levelStars;
  switch (level.mode) {
    // "2|5" is open when "2|4" or "1|5" is won. The layer serves as the number here, which holds
    // only while the story's numbers begin at 0.
    case LevelMode::Normal:
      return level.layer == 0 || won.contains(idOf(level.difficulty, level.layer - 1)) ||
             won.contains(idOf(level.difficulty - 1, level.layer));
    // One layer above the highest that is won is open: after layer 6 that is layer 7, and
    // everything below it.
    case LevelMode::PaTa:
    case LevelMode::XunHuan:
    case LevelMode::Season:
      return level.layer <= highestLayer(won, modeRow(level.mode).levels) + 1;
    // On difficulty 1 the first level of each harbour is open and the others need the one before.
    // Higher difficulties need only the same level one difficulty lower.
    case LevelMode::Challenge: {
      const bool isFirst = level.layer % kHarbourLevels == 0;
      const int number = kChallenge.first + level.layer;
      if (level.difficulty > 1) return won.contains(idOf(level.difficulty - 1, number));
      return isFirst || won.contains(idOf(1, number - 1));
    }
    default:
      return true;
  }
}

int waveCount(const PlayedLevel& level) {
  const int waves = wavesOf(level)->Count();
  return waves - skippedWaves(level.mode, level.difficulty, waves);
}

int enemyHealth(const PlayedLevel& level) {
  const auto waves = wavesOf(level);
  const auto enemies = serviceTable(&Tables::dataEnemyM);
  float health = 0;
  // The skipped waves are the first ones: with 20 in the table and 5 skipped, counting starts at
  // index 5.
  for (int wave = waves->Count() - waveCount(level); wave < waves->Count(); ++wave) {
    for (const WaveChildDataClass& group : (*waves)[wave].waveChildData->Table.Rows) {
      // The first enemy listed stands for the whole group. An empty list throws std::out_of_range.
      const EnemyDataClass& enemy = (*enemies)[KeyLists::StringToIntList(group._enemyLines).at(0)];
      health += float(group._count) * scaledEnemy(enemy, enemyInput(group, level.difficulty), {}).hp;
    }
  }
  return truncated(health);
}

}  // namespace game
