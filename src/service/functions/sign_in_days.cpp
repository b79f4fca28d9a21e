// Gifts for signing in.
#include "rules/sign_in_days.h"

#include "backend/calls/days.h"
#include "data/records/items.h"
#include "service/attempts.h"
#include "service/functions.h"
#include "service/grants.h"
#include "service/tables.h"

namespace game {

CLOUD_FUNCTION(GetDailyPackage) {
  attemptsNow(account);
  SignInDays& days = account.signInDays;
  // The bound on claimed is checked here because claimed serves as an index below.
  if (call.rc_dataDailyLine != "0" || !days.canGet || days.claimed >= kGiftsOfLine) refuse(kNotPossible);
  const auto lines = serviceTable<DailyPackageDataClass>("DataDailyPackage");
  // claimed is the number of gifts taken and so the index of the next: after 2 gifts, packs[2] is
  // the third. It must be read before it is raised.
  const int pack = (*lines)[days.line].packs.at(std::size_t(days.claimed));
  days.canGet = false;
  ++days.claimed;
  return grantAll(account, rewardsIn((*serviceTable(&Tables::dataPackM))[pack].id));
}

}  // namespace game
