/*
 * Describes the rows of letters and names the check for each cell that holds rewards, a yearly day
 * or a level.
 */
#include "data/records/mails.h"

#include "data/records/levels.h"
#include "data/records/reward_checks.h"
#include "engine/content/record.h"
#include "engine/scene/clock.h"

namespace game {

static std::string mistakeInDay(const std::string& day) {
  DateTime time;
  // 2024 is a leap year, so 02-29 passes. The size must be 5, so 6-21 fails before it is parsed.
  const bool isDay = day.size() == 5 && DateTime::parse("2024-" + day, time);
  return isDay ? "" : '"' + day + "\" is no day: expected month and day, such as 06-21";
}

RECORD(MailDataClass) {
  FIELD(content).term();
  FIELD(type);
  FIELD(get).checked(mistakeInRewards);
  FIELD(yearly).checked(mistakeInDay);
  FIELD(isWelcome);
  FIELD(afterLevel).checked(mistakeInLevel);
}

}  // namespace game
