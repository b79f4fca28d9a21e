// Gems are made of chips, and rise by luck or by what they are fed.
#include "backend/calls/gems.h"

#include "data/records/items.h"
#include "engine/base/random.h"
#include "rules/gems.h"
#include "rules/item_rows.h"
#include "rules/rune_board.h"
#include "service/belongings.h"
#include "service/functions.h"
#include "service/grants.h"
#include "service/tables.h"
#include "service/task_steps.h"
#include "service/using_up.h"

namespace game {

namespace {

// Turns chips into gems that wait in the forge until they are taken, and raises gems by a paid
// chance or by feeding them others. A gem's key tells its level, so a rise means a new key, and
// raise() moves the gem to it and corrects the rune pages. Waiting gems must be taken before more
// can be made.
constexpr float kFiner = 0.08f;  ///< how often a gem is made a level higher than its chips say

GemLevel levelOf(const Account& account, const std::string& key) {
  const OwnedGem* const gem = account.gems.find(key);
  if (!gem) refuse(kNotPossible);
  // The level comes from the table row that the key names; only the experience is stored with the
  // gem.
  return {(*serviceTable(&Tables::dataGemM))[gemKeyOf(key).row]._level, gem->experience};
}

/// Returns the key, which tells the level. On a rune page the gem keeps its position.
std::string raise(Account& account, const std::string& key, const GemLevel& to) {
  const bool rises = to.level > levelOf(account, key).level;
  const std::string risen = rises ? freeGemKey(account, gemKeyOf(key).kind, to.level) : key;
  // This has to be a copy, because the old entry is erased before the new one is written.
  OwnedGem gem = account.gems.at(key);
  gem.experience = to.experience;
  if (rises) account.gems.erase(key);
  account.gems[risen] = gem;
  if (rises) countTask(account, TaskType::runeUpLevelCount);
  for (auto& [id, page] : account.runePages) {
    for (auto& [position, standing] : page.gems) {
      // Pages name gems by key, so a page that kept the old one would point to a gem that is gone.
      if (standing == key) standing = risen;
    }
    page.sets = GetAwakedSetList(page.gems);
  }
  return risen;
}

}  // namespace

CLOUD_FUNCTION(StartMakeDiamond) {
  if (!account.forge.madeGems.empty()) refuse("L_gem_takefirst");
  const ItemDataClass chip = (*serviceTable(&Tables::dataItemM))[call.rc_itemId];
  if (chip.type != ItemType::gemChip) refuse(kNotPossible);
  const GemChips needs = gemChipsOf(chip.id);
  // If 10 chips are offered, 25 are owned and a gem needs 4, this makes 2 gems and takes 8 chips.
  // The rest stays with the player.
  const int gems = std::min(call.rc_count, account.items[call.rc_itemId]) / needs.count;
  if (gems < 1) refuse("L_gem_toofew");
  pay(account, call.rc_itemId, gems * needs.count);

  const int kinds = serviceTable(&Tables::dataGemAddSetM)->Count();
  for (int made = 0; made < gems; ++made) {
    // finer is 1 or 0 and is added to the level of the chips.
    const int kind = chance().whole(0, kinds), finer = chance().unit() < kFiner;
    account.forge.madeGems.push_back(freeGemKey(account, kind, needs.level + finer));
  }
  return account.forge.madeGems;
}

CLOUD_FUNCTION(LoadCanMakeGemSave) {
  return account.forge.madeGems;
}

CLOUD_FUNCTION(GetAllMakedGems) {
  // Taking counts once for the task, however many gems were waiting.
  if (!account.forge.madeGems.empty()) countTask(account, TaskType::buildRune);
  // The list is emptied as it is read, so a second call adds nothing. Naming the key is enough to
  // create a gem without experience.
  for (const std::string& key : std::exchange(account.forge.madeGems, {})) account.gems[key];
}

CLOUD_FUNCTION(SyntheticDiamondToOne) {
  GemLevel gem = levelOf(account, call.rc_1gemID);
  if (gem.level >= kHighestGemLevel) refuse("L_levelisfullnotup");
  // The level rises first, so price and chance are those of the level aimed at: going from 4 to 5
  // costs GetNeedCount(5).
  const int essence = GetNeedCount(++gem.level);
  pay(account, kRuneEssence, essence);
  if (chance().unit() < GetSuccessPer(gem.level)) {
    return {.key = raise(account, call.rc_1gemID, gem), .level = gem.level};
  }
  // The share given back is one of 0, 0.1 and so on up to 0.5.
  const float back = float(chance().whole(0, 6)) / 10;
  give(account, {{kRuneEssence, refundedEssence(back, essence)}});
  return {.failureBack = back};
}

CLOUD_FUNCTION(RuneLevelUp) {
  const GemLevel before = levelOf(account, call.rc_gemKey);
  if (before.level >= kHighestGemLevel) refuse("L_levelisfullnotup");
  if (call.rc_fatherName != "null") {  // both sides have to mean the same board
    const OwnedRunePage* const page = account.runePages.find(call.rc_runeID);
    const std::string* const gem = page ? page->gems.find(call.rc_fatherName) : nullptr;
    if (!gem || *gem != call.rc_gemKey) refuse(kNotPossible);
  }
  if (call.rc_removeArr.empty() || int(call.rc_removeArr.size()) > kMostGemsFed) refuse(kNotPossible);
  int experience = 0;
  for (const std::string& entry : call.rc_removeArr) {
    const std::string key = entry.substr(0, entry.find(':'));
    // Level and experience have to be read before the gem is used up, since levelOf refuses a key
    // that is gone. That also stops a gem from being fed twice.
    const GemLevel fed = levelOf(account, key);
    // A gem can't be fed to itself, or raise() would no longer find it.
    if (key == call.rc_gemKey) refuse(kNotPossible);
    useUpGem(account, key);
    experience += GetWeaGiveExp(fed);
  }
  const GemLevel after = feedGem(before, experience);
  return {raise(account, call.rc_gemKey, after), after.experience};
}

}  // namespace game
