/*
 * Writes on a label how long the offers of a page still last, by the game clock in UTC. AwakeSet
 * takes either the end of the season or the pack type's own period from minutesLeft.
 */
#include "features/store/ui_time_text_show.h"

#include "data/state/time_state.h"
#include "engine/content/description.h"
#include "rules/season.h"
#include "rules/times.h"
#include "ui/key_strings.h"
#include "ui/lg.h"

namespace game {

BEHAVIOUR(UI_TimeTextShow) {
  FIELD(packType);
  FIELD(isOfSeason);
}

int UI_TimeTextShow::minutesLeft(GfitPackType packType, DateTime now) {
  constexpr int kDayMinutes = 1440;
  const std::int64_t day = now.ticks / kDay;  // the first of all was a Monday
  // On a Monday day % 7 is 0, so 7 - 1 adds six days and the week ends as Sunday begins. On a
  // Sunday it adds seven.
  if (packType == GfitPackType::weekPack) return wholeMinutes(now, {(day + 7 - (day + 1) % 7) * kDay});
  if (packType == GfitPackType::monthPack) return 30 * kDayMinutes;  // as long as one is on offer
  const bool isOfToday = packType == GfitPackType::dayPack || packType == GfitPackType::offer136Pack;
  return isOfToday ? wholeMinutes(now, {(day + 1) * kDay}) : 0;
}

void UI_TimeTextShow::AwakeSet() {
  if (!TimeState::me) return;
  const DateTime now = gameClock().utcNow();
  const int minutes =
      isOfSeason ? wholeMinutes(now, seasonOverTime(seasonOf(now))) : minutesLeft(packType, now);
  // The label keeps the text it had, as for packs that stay.
  if (minutes < 1) return;
  object().get<Label>()->text = KeyStrings::ReplaceF1(
      LG::St(isOfSeason ? "L_store_new_season" : "L_store_new_gifts"), TimeState::TimeLeft(minutes));
}

}  // namespace game
