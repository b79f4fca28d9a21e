// Leaderboards. With one player on this computer, the best results are that player's own.

#include "backend/calls/levels.h"
#include "rules/clash.h"
#include "service/functions.h"
#include "service/lists.h"

namespace game {

namespace {

/// Enters a result when it beats the one on the board.
bool enter(Account& account, const std::string& board, int result) {
  int* best = account.bestResults.find(board);
  if (best && *best >= result) return false;
  account.bestResults[board] = result;
  return true;
}

}  // namespace

CLOUD_FUNCTION(SaveXHWaveRank) {
  return enter(account, "loop", numberIn(call.rc_nowWave));
}

CLOUD_FUNCTION(SaveSeasonRank) {
  return enter(account, "season", numberIn(partsOf(call.rc_saveLevel, 2, '|')[1]));
}

CLOUD_FUNCTION(SaveChongTuRank) {
  account.bestResults["clash"] += clashScore(call.rc_victory == "true");
  return true;
}

/// Whoever wins a level with a lower team is better.
CLOUD_FUNCTION(SaveTGRank) {
  return enter(account, "cleared " + call.rc_saveLevel, -numberIn(call.rc_teamLevel));
}

}  // namespace game
