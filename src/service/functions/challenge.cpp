// Whose turn it is in the weekly challenge.
#include "backend/calls/challenge.h"

#include "rules/challenge.h"
#include "service/attempts.h"
#include "service/functions.h"

namespace game {

CLOUD_FUNCTION(PlayModeWeek) {
  attemptsNow(account);  // a new day may have begun
  return {{"challengeWeek", challengeWeek(gameClock().utcNow())}};
}

}  // namespace game
