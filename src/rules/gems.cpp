/*
 * Reads gem keys and chip ids, and reckons what gems cost to raise, by feeding or by essence and
 * luck. Feeding turns one gem into experience with GetWeaGiveExp, and feedGem spends that on
 * levels of the other. Both use the same cost for each level, so they must change together.
 */
#include "rules/gems.h"

#include <algorithm>
#include <stdexcept>

#include "engine/base/numbers.h"
#include "engine/base/text.h"
#include "rules/key_lists.h"

namespace game {

GemChips gemChipsOf(const std::string& id) {
  const std::vector<std::string> parts = eng::split(id, '|');
  GemChips chips;
  const bool fits = parts.size() == 2 && eng::parseNumber(parts[0], chips.count) &&
                    eng::parseNumber(parts[1], chips.level) && chips.count > 0;
  if (!fits) throw std::invalid_argument("no gem chips: \"" + id + "\"");
  return chips;
}

GemKey gemKeyOf(const std::string& key) {
  const std::vector<std::string> kindAndGem = KeyLists::StringToStringList(key);
  const std::vector<std::string> rowAndSets = KeyLists::StringEqualToStringList(kindAndGem.back());
  const std::vector<std::string> sets = KeyLists::String__ToStringList(rowAndSets.back());
  GemKey gem;
  bool isKey = kindAndGem.size() == 2 && rowAndSets.size() == 2 && (sets.size() == 3 || sets.size() == 4);
  // The counts are checked first, since the short circuit keeps the indexing below from reaching
  // parts that aren't there.
  isKey = isKey && eng::parseNumber(kindAndGem[0], gem.kind) && eng::parseNumber(rowAndSets[0], gem.row);
  for (std::size_t i = 0; isKey && i < sets.size(); ++i) {
    // The first three numbers are sets and a fourth is the serial: "7_0_0_2" gives sets 7, 0, 0
    // and serial 2.
    isKey = eng::parseNumber(sets[i], i < gem.sets.size() ? gem.sets[i] : gem.serial);
  }
  if (!isKey) throw std::invalid_argument("no gem: \"" + key + "\"");
  return gem;
}

std::string GetGemAddSetDataGemLvID(const Rune_GemAddSetDataClassObject& kinds, int kind, int level) {
  // Levels count from 1 and the list from 0; at() throws for a level that the list lacks.
  return std::to_string(kind) + '|' + kinds[kind].levels.at(std::size_t(level - 1));
}

int GemLevelUpNeedExp(int level) {
  if (level > kHighestGemLevel) return 0;
  // Levels 1 to 5 cost 1, 2, 4, 7 and 11. The 1 for the first level gives even a new gem some
  // worth as food.
  return level < 1 ? 1 : (level - 1) * (level - 2) / 2 + level;
}

int GetWeaGiveExp(const GemLevel& gem) {
  int sum = gem.experience;
  for (int level = 1; level <= gem.level; ++level) sum += GemLevelUpNeedExp(level);
  return sum;
}

GemLevel feedGem(const GemLevel& gem, int experience) {
  GemLevel fed{gem.level, gem.experience + experience};
  while (fed.level < kHighestGemLevel && fed.experience >= GemLevelUpNeedExp(fed.level + 1)) {
    // Raises the level first and then takes off the cost of the level reached. From level 1, 7
    // experience pay 2 and 4, which ends at level 3 with 1 left.
    fed.experience -= GemLevelUpNeedExp(++fed.level);
  }
  return fed;
}

float GetSuccessPer(int targetLevel) {
  constexpr float kChances[] = {1, 1, 1, 0.7f, 0.4f, 0.35f, 0.2f, 0.1f, 0.05f};
  // The list begins with target level 2, the first that a gem can be raised to.
  return targetLevel < 2 || targetLevel > kHighestGemLevel ? 0 : kChances[targetLevel - 2];
}

int GetNeedCount(int targetLevel) {
  constexpr int kEssence[] = {20, 40, 80, 125, 240, 480, 720, 1400, 2700};
  return targetLevel < 2 || targetLevel > kHighestGemLevel ? 9999 : kEssence[targetLevel - 2];
}

int refundedEssence(float share, int paid) {
  return eng::truncated(share * float(paid));
}

}  // namespace game
