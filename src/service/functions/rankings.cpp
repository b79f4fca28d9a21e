// Leaderboards. With one player on this computer, the best results are that player's own.

#include "backend/calls/levels.h"
#include "rules/clash.h"
#include "service/functions.h"
#include "service/lists.h"
#include "service/played_level.h"

namespace game {

namespace {

/// Enters a result when it beats the one on the board.
bool enter(Account& account, const std::string& board, int result) {
  int* best = account.bestResults.find(board);
  if (best && *best >= result) return false;
  account.bestResults[board] = result;
  return true;
}

void requireReached(const Account& account, const std::string& id, LevelMode mode) {
  const PlayedLevel level = playedLevel(id);
  if (level.mode != mode || !isReached(level, account)) refuse(kNotPossible);
}

}  // namespace

CLOUD_FUNCTION(SaveXHWaveRank) {
  requireReached(account, call.rc_saveLevel, LevelMode::XunHuan);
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
  if (!account.levelStars.contains(call.rc_saveLevel)) refuse(kNotPossible);
  return enter(account, "cleared " + call.rc_saveLevel, -numberIn(call.rc_teamLevel));
}

}  // namespace game
