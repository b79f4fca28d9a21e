// Talents rise in the library, and their cores become better.
#include "backend/calls/talents.h"
#include "engine/base/random.h"
#include "engine/base/text.h"
#include "rules/item_rows.h"
#include "rules/talent_growth.h"
#include "rules/talents.h"
#include "service/belongings.h"
#include "service/functions.h"
#include "service/grants.h"
#include "service/lists.h"
#include "service/tables.h"
#include "service/task_steps.h"
#include "service/using_up.h"

namespace game {

namespace {

struct Core {
  std::string talent;  ///< its row, with more behind a "="
  int row, quality;
};
// "12=3|4" gives the talent "12=3", row 12 and quality 4. The full talent text is kept because it
// is the key in a hero's slots, while the row alone finds table and library entries.
Core coreOf(const std::string& key) {
  const std::vector<std::string> parts = partsOf(key, 2, '|');
  return {parts[0], numberIn(split(parts[0], '=').at(0)), numberIn(parts[1])};
}

Core takeCore(Account& account, const std::string& key) {
  useUpCores(account, key);
  return coreOf(key);
}

void raiseInLibrary(Account& account, const CloudList& newLevels) {
  const auto needs = serviceTable(&Tables::dataLevelUpNeed);
  const auto talents = serviceTable(&Tables::dataTalent);
  for (const std::string& item : newLevels) {
    const std::vector<std::string> rowAndLevel = partsOf(item, 2);
    const int row = numberIn(rowAndLevel[0]), level = numberIn(rowAndLevel[1]);
    if (row < 0 || row >= talents->Count()) throw std::invalid_argument("no talent: " + item);
    TalentGrowth& talent = account.talents[row];
    // The present level itself is allowed and costs nothing; a lower one is refused.
    if (level < talent.level || level > _maxTalentLevel) refuse(kNotPossible);
    // Each level is paid for on its own. From 3 to 5 the costs of 4 and then of 5 are taken, and
    // experience left over stays with the talent.
    while (talent.level < level) {
      ++talent.level;
      talent.experience -= LevelUpTalentNeedEXP(talent.level, *needs);
      // Checked after every step, so experience that covers the first level but not the second
      // refuses the whole wish.
      if (talent.experience < 0) refuse(kNotPossible);
      pay(account, kGold, LevelUpTalentNeedGold(talent.level));
    }
  }
}

void improveCore(Account& account, const calls::TalentLevelUp& call) {
  OwnedHero* const hero = account.heroes.find(call.rc_chKey);
  const Core core = coreOf(call.rc_lvUpTalentKey);
  // Points into the hero's own slots, so raising it at the end is what improves the core.
  int* const quality = hero ? hero->talents.find(core.talent) : nullptr;
  // The key carries the quality the caller believes in. When the core has changed since, they
  // differ and the call is refused.
  if (!quality || *quality != core.quality) refuse(kNotPossible);
  const TalentGrowth* const talent = account.talents.find(core.row);
  // A talent not yet in the library counts as level 1.
  const int point = talent ? talent->level : 1;
  if (core.quality >= kFinestCore) refuse("L_core_isfinest");
  if (point >= kCoreLimit) refuse("L_core_limit");

  const CoreNeed need = coreNeed(core.quality, point);
  int used = 0;
  // Up to three cores are fed, and unused places hold kNone. Each is held against the improved
  // core only in what the need names, quality, row or both.
  for (const std::string& key : {call.rc_washTalentKey1, call.rc_washTalentKey2, call.rc_washTalentKey3}) {
    if (key == calls::TalentLevelUp::kNone) continue;
    const Core food = takeCore(account, key);
    const bool isOther =
        (need.sameQuality && food.quality != core.quality) || (need.sameRow && food.row != core.row);
    if (isOther) refuse(kNotPossible);
    ++used;
  }
  // The number must fit exactly: one core too many is refused like one too few.
  if (used != need._needTalentCount) refuse(kNotPossible);
  pay(account, kCoreEssence, need._needExp);
  ++*quality;
  countTask(account, TaskType::talentUpLevelCount);
  ActiveOne(account.handbook["talent"], core.row, *quality);
}

}  // namespace

CLOUD_FUNCTION(TalentLevelUp) {
  // Without a hero key the call raises talents in the library; with one it improves a core that
  // hero carries.
  if (call.rc_chKey.empty()) {
    raiseInLibrary(account, call.rc_newLevels);
  } else {
    improveCore(account, call);
  }
}

CLOUD_FUNCTION(TalentSynthetic) {
  const Core first = takeCore(account, call.rc_talentKey1);
  for (const std::string& key : {call.rc_talentKey2, call.rc_talentKey3}) {
    // The three cores must be equal in quality, but their talents may differ.
    if (takeCore(account, key).quality != first.quality) refuse(kNotPossible);
  }
  // The finest quality is tested first, so a core of it is never raised and no chance is drawn.
  const bool isBetter =
      first.quality < kFinestCore && chance().unit() < GetTalentSynQualityPer(first.quality);
  const int row = chance().whole(0, serviceTable(&Tables::dataTalent)->Count());
  // isBetter adds 0 or 1: three cores of quality 3 make one of 3 or, with luck, of 4. Its talent
  // is drawn from the whole table, whatever went in.
  const std::string made = std::to_string(row) + '|' + std::to_string(first.quality + isBetter);
  addCore(account, made);
  return made;
}

}  // namespace game
