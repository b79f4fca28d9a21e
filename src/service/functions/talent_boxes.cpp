// Boxes of talent cores, and the sure core after many of them.
#include "service/talent_boxes.h"

#include "backend/calls/talent_boxes.h"
#include "data/records/talents.h"
#include "engine/base/random.h"
#include "rules/item_rows.h"
#include "rules/talent_boxes.h"
#include "rules/talents.h"
#include "service/attempts.h"
#include "service/belongings.h"
#include "service/functions.h"
#include "service/grants.h"
#include "service/lists.h"
#include "service/tables.h"
#include "service/task_steps.h"

namespace game {

namespace {

void openFree(Account& account, const TalentBoxKind& kind) {
  // Fetched through talentBoxesNow so that the day's count is fresh and a timed box has a starting
  // time before either is tested.
  TalentBoxes& boxes = talentBoxesNow(account);
  const DateTime now = gameClock().utcNow();
  // A mostADay of 0 means no daily limit, and such a box doesn't add to the day's count either.
  if (kind.mostADay > 0 && boxes.openedToday >= kind.mostADay) refuse("L_todayismax");
  if (talentBoxWait(kind, boxes.opened[kind.name], now) > 0) refuse("L_box_notyet");
  boxes.opened[kind.name] = now.text();
  if (kind.mostADay > 0) ++boxes.openedToday;
}

std::string draw(const TalentBoxKind& kind, TalentBoxes& boxes, int talents) {
  // Only boxes without a pause, the paid ones, move the count; for the others && stops before the
  // increment. The draw that brings it to kSureCore is the sure one, and counting starts again
  // from 0.
  const bool isSure = kind.pause == 0 && ++boxes.sureCount >= kSureCore;
  if (isSure) boxes.sureCount = 0;
  const int quality = isSure ? kFinestCore : qualityInBox(kind, chance().unit());
  // The chosen talent matters only in a sure draw. With sureCore below 0, or in any other draw,
  // every row can come. The result reads "row|quality", as "12|4".
  const int row = isSure && boxes.sureCore >= 0 ? boxes.sureCore : chance().whole(0, talents);
  return std::to_string(row) + '|' + std::to_string(quality);
}

}  // namespace

TalentBoxes& talentBoxesNow(Account& account) {
  TalentBoxes& boxes = account.talentBoxes;
  const DateTime now = gameClock().utcNow();
  for (const TalentBoxKind& kind : kTalentBoxes) {
    // A timed box seen for the first time counts as opened now, so its first wait starts here
    // instead of being skipped.
    if (kind.pause > 0 && !boxes.opened.contains(kind.name)) boxes.opened[kind.name] = now.text();
  }
  // The first call on a new day sets the daily count back to 0.
  if (const std::string& today = attemptsNow(account).day; boxes.day != today) {
    boxes.day = today;
    boxes.openedToday = 0;
  }
  return boxes;
}

CLOUD_FUNCTION(BuyTalentBox) {
  const TalentBoxKind* const kind = talentBoxKind(call.rc_typeID);
  // The count can't be chosen freely: it must equal the number of cores this kind of box holds.
  if (!kind || numberIn(call.rc_count) != kind->cores) refuse(kNotPossible);
  if (kind->pause > 0) {
    openFree(account, *kind);
  } else {
    pay(account, kCoreKeys, kind->cores);
  }
  const int talents = serviceTable(&Tables::dataTalent)->Count();
  std::vector<std::string> drawn;
  for (int i = 0; i < kind->cores; ++i) {
    drawn.push_back(draw(*kind, account.talentBoxes, talents));
    const std::vector<std::string> core = partsOf(drawn.back(), 2, '|');
    const int quality = numberIn(core[1]);
    // Below kPlainestCore the draw is no core for the bag but experience for that talent in the
    // library, which gets an entry if it had none. The answer lists it all the same.
    if (quality >= kPlainestCore) {
      addCore(account, drawn.back());
    } else {
      account.talents[numberIn(core[0])].experience += BreakTalentGetEXP(quality);
    }
  }
  SaveUseLocalCount(account, "openBoxCount", kind->cores);
  countTask(account, TaskType::buyTalentGodBox);
  return drawn;
}

CLOUD_FUNCTION(SetBaoDiTalent) {
  const int row = numberIn(call.rc_talentLine);
  // -1 takes the choice back, and draw then picks the sure core's talent by chance.
  if (row < -1 || row >= serviceTable(&Tables::dataTalent)->Count()) refuse(kNotPossible);
  account.talentBoxes.sureCore = row;
}

}  // namespace game
