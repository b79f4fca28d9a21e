/*
 * Sends results to the leaderboards of the service, and keeps in LevelsState what is known to be
 * there, so that endless waves and cleared levels that can't improve an entry aren't sent. That
 * knowledge changes only in the callback of an answer, so a result that got none may be reported
 * again.
 */
#include "backend/client/rankings.h"

#include "backend/ask.h"
#include "backend/calls/levels.h"
#include "backend/play_fab_manager.h"
#include "data/battle_layout.h"
#include "data/state/levels_state.h"
#include "data/state/run_state.h"
#include "engine/base/log.h"
#include "rules/clash.h"

namespace game {

namespace {

/// The boards keep the player's best result.
void logEntry(bool isBetter) {
  log::info(isBetter ? "保存[排行]完毕" : " object re = false");
}

}  // namespace

void Rankings::SaveRank_XH(const std::string& _levelID, int _nowXHwave) {
  LevelsState& player = *LevelsState::me;
  const int onBoard = player._waveXunHuanSaveOver;
  // The local check holds for kEndlessLoop only; in other modes every result goes out. With 12 on
  // the board, 12 is skipped and 13 sent; 0 means that nothing is known.
  if (RunState::battleMode == kEndlessLoop && onBoard > 0 && onBoard >= _nowXHwave) return;
  const calls::SaveXHWaveRank call{_levelID, std::to_string(_nowXHwave)};
  tell(call, *PlayFabManager::me, [_nowXHwave](bool isBetter) {
    logEntry(isBetter);
    LevelsState::me->_waveXunHuanSaveOver = _nowXHwave;  // this or a better one is there
  });
}

void Rankings::SaveRank_Season(const std::string& _levelID) {
  tell(calls::SaveSeasonRank{_levelID}, *PlayFabManager::me, logEntry);
}

void Rankings::SaveRank_ChongTu(const std::string& vic) {
  tell(calls::SaveChongTuRank{vic}, *PlayFabManager::me, [vic](int points) {
    constexpr int kTalk = 10;  // points, after which the lobby talks about it again
    // True when the win has just carried the total to or over a multiple of ten. If
    // clashScore(true) is 3, a total of 12 counts, as 12 % 10 is 2, but 15 doesn't.
    const bool isNext = points >= kTalk && points % kTalk < clashScore(true);
    if (vic == "true" && isNext) LevelsState::me->saveChatDetail = "4|" + std::to_string(points);
  });
}

void Rankings::SaveRank_TG(const std::string& levelID, int _allDamage, int _teamLevel) {
  if (RunState::battleMode != 0 && RunState::battleMode != 2) return;
  const int* onBoard = LevelsState::me->dic_levelID_TeamLevel.find(levelID);
  // Lower is better here: with 40 on the board, 40 and above are skipped and 39 is sent.
  if (onBoard && *onBoard <= _teamLevel) return;
  const calls::SaveTGRank call{levelID, std::to_string(_allDamage), std::to_string(_teamLevel)};
  tell(call, *PlayFabManager::me, [levelID, _teamLevel](bool isBetter) {
    log::info(isBetter ? "加入[已通关排行]" : "条件不符无法加入[已通关排行]");
    LevelsState::me->dic_levelID_TeamLevel[levelID] = _teamLevel;
  });
}

}  // namespace game
