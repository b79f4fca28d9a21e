// Talent cores move between the bag and the slots of heroes; and what the player has learnt as a leader.
#include "backend/calls/talents.h"

#include "engine/base/text.h"
#include "rules/geniuses.h"
#include "rules/item_rows.h"
#include "rules/talents.h"
#include "service/belongings.h"
#include "service/functions.h"
#include "service/lists.h"
#include "service/tables.h"
#include "service/task_steps.h"

namespace game {

CLOUD_FUNCTION(TalentWash) {
  const std::string &out = call.rc_deletTalentKey, &in = call.rc_washTalentKey1;
  const bool comesOut = out != calls::kNoCore, goesIn = in != calls::kNoCore;
  OwnedHero* const hero = account.heroes.find(call.rc_chKey);
  if (!hero || !(comesOut || goesIn)) refuse(kNotPossible);
  countTask(account, TaskType::changeTalent);

  const std::string old = comesOut ? partsOf(out, 2, '|')[0] : "";
  // A copy without the old core, against which the new one is tested. The hero's own slots stay
  // untouched until the result is complete.
  OrderedMap<std::string, int> others = hero->talents;
  if (comesOut) {
    const int* const quality = others.find(old);
    // The quality in the key must be the one in the slot, or a player could get back a better core
    // than he put in.
    if (!quality || *quality != numberIn(partsOf(out, 2, '|')[1])) refuse(kNotPossible);
    others.erase(old);
    ++account.talentBooks[out].count;
  }
  // Taking out without putting in has its own condition and price; an exchange skips both.
  if (!goesIn) {
    if (!account.levelStars.contains("1|6")) refuse("L_needTG22");
    pay(account, kGold, kTakeOutGold);
    hero->talents = others;
    return;
  }

  const std::vector<std::string> core = partsOf(in, 2, '|');
  // Looked up only after the old core went back to the bag, since a new entry there could move the
  // others.
  TalentCores* const owned = account.talentBooks.find(in);
  if (!owned || owned->count < 1) refuse(kNotPossible);
  // No hero carries the same talent twice. As the old core is already left out, it can be
  // exchanged for another of its own talent.
  if (carriesTalent(others, numberIn(split(core[0], '=').at(0)))) refuse("L_thome_notinsamet");
  const int heroQuality = numberIn(split(call.rc_chKey, '|').at(1));
  // With three slots, all filled, an exchange sees 2 others and passes, while a fourth core sees 3
  // and is refused.
  if (int(others.size()) >= talentSlots(heroQuality, hero->row)) refuse(kNotPossible);
  --owned->count;  // at 0 it still knows whether the player locked it

  // Into the same slot
  OrderedMap<std::string, int> talents;
  // Rebuilt entry by entry, because erasing and adding would move the new core to the end.
  for (const auto& [talent, quality] : hero->talents) {
    if (talent == old) {
      talents[core[0]] = numberIn(core[1]);
    } else {
      talents[talent] = quality;
    }
  }
  // With no core taken out, old is empty and matched no slot, so the new core is added at the end
  // here. After an exchange this only writes the same value again.
  talents[core[0]] = numberIn(core[1]);
  hero->talents = talents;
}

CLOUD_FUNCTION(SaveGenius) {
  const auto geniuses = serviceTable(&Tables::dataGeniusM);
  std::vector<int> rows;
  for (const std::string& row : call.rc_geniusArr) rows.push_back(numberIn(row));
  // The whole list is tested against the points earned by stars and then replaces the earlier one,
  // so the call must name every genius to be kept.
  if (!canHaveGeniuses(rows, geniusPoints(account.levelStars), *geniuses)) refuse(kNotPossible);
  account.geniuses = rows;
}

}  // namespace game
