/*
 * Sends the lobby's small requests and passes the answers on, mostly through events that panels
 * can listen to. Task saves are marked by savedTask, which SaveTaskLodingIE waits for before it
 * sends the next. Chat lines need a permission that allowChat gives after a while and the next
 * line uses up.
 */
#include <nlohmann/json.hpp>

#include "backend/ask.h"
#include "backend/calls/items.h"
#include "backend/calls/social.h"
#include "backend/play_fab_manager.h"
#include "data/account/account.h"
#include "data/save_manager.h"
#include "engine/base/log.h"
#include "rules/tasks.h"
#include "ui/lg.h"

namespace game {

void LobbyServices::tellTask(const std::string& task, bool waits) {
  const auto [list, row] = taskPlace(task);
  const TaskKind kind = taskKind(list.kind);
  const TaskDataClass& what = kind.table[row];
  const std::string text = LG::St("L_wcrenwu") + LG::St(what.name);
  std::vector<std::string>& waiting = ItemsState::me->list_tipInUpBillboards;
  // Taken out in any case: this withdraws a task that no longer waits, and keeps one that still
  // does from being listed twice.
  std::erase(waiting, text);
  const bool isKnown = LevelsState::me->dic_levelOpen.contains(what.factorID);
  if (!waits || !isKnown || !kind.shows(row)) return;
  waiting.push_back(text);
  taskDone();
}

void LobbyServices::SaveToServer_Task(const std::vector<std::string>& saveType_saveLine) {
  savedTask = true;
  // Runs after a refusal too; otherwise savedTask would stay set and the saves that wait for it
  // would never start.
  const auto over = [this, saveType_saveLine] {
    savedTask = false;
    ShowTaskBillTips(saveType_saveLine);
  };
  const calls::SaveTaskMain call{CloudList(saveType_saveLine.begin(), saveType_saveLine.end())};
  tell(call, *PlayFabManager::me, over, {.refused = [over](const std::string&) { over(); }});
}

void LobbyServices::ShowTaskBillTips(const std::vector<std::string>& saveType_saveLine) {
  for (const std::string& task : saveType_saveLine) {
    const TaskSteps* const steps = PlayFabManager::me->known->tasks.find(task);
    // Goes by the service's own record, so a task it doesn't know is passed over, and so is one
    // whose reward was already taken.
    if (steps && steps->isDone && !steps->isRewarded) tellTask(task, true);
  }
}

// Takes the steps by value, since the caller's list may be gone when the routine goes on.
Routine LobbyServices::SaveTaskLodingIE(std::vector<std::string> steps) {
  co_await until([this] { return !savedTask; });
  SaveToServer_Task(steps);
}

void LobbyServices::SaveToServer_OpenBox(int _myLine) {
  const auto refused = [](const std::string& term) {
    log::warning("失败：宝箱数据有误");
    showRefusal(term);
  };
  ask(calls::OpenBox{std::to_string(_myLine)}, *PlayFabManager::me,
      [](const Rewards& found) { boxesOpened(found); }, {.refused = refused, .doing = LG::L_kaisuodoing});
}

void LobbyServices::SaveToServer_ChatAddNew(const Announcement& news) {
  // The permission is used up on sending, whatever the answer. News that comes without it is
  // dropped, not kept for later.
  if (std::exchange(b_canUpChatData, false)) tell(calls::ChatAddNew{news}, *PlayFabManager::me);
}

void LobbyServices::allowChat() {
  constexpr float _upChatMaxTime = 300;
  // Time counts only while the permission is missing, so the 300 seconds begin when the last line
  // went up. It has to be called every frame, as it adds one frame's time.
  if (b_canUpChatData) return;
  _upChatTime += gameClock().realDelta();
  if (_upChatTime < _upChatMaxTime) return;
  _upChatTime = 0;
  b_canUpChatData = true;
}

void LobbyServices::LoadServer_GetChat() {
  tell(calls::ChatGet{}, *PlayFabManager::me, [](const std::vector<Announcement>& news) { newsCame(news); });
}

void LobbyServices::SaveDataNowTimeToCloud() {
  tell(calls::GetSetTime{"saveNow"}, SaveManager::me);
}

void LobbyServices::DownLoadExchangeRate() {
  tell(calls::GetExchangeRate{}, SaveManager::me, [](const calls::GetExchangeRate::Answer& prices) {
    SaveManager::me->has_exchangeRate = prices;
    log::info("汇率下载成功！");
  });
}

}  // namespace game
