#include <nlohmann/json.hpp>

#include "backend/ask.h"
#include "backend/calls/items.h"
#include "backend/play_fab_manager.h"
#include "data/save_manager.h"
#include "features/not_there_yet.h"
#include "features/store/ui_bag.h"
#include "lobby/lobby_manager.h"
#include "lobby/ui_tip_billboard.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

/// Tells the player about tasks that are done now.
void showFinishedTasks(const std::vector<std::string>& steps) {
  SaveManager& player = *SaveManager::me;
  for (const std::string& step : steps) {
    const std::vector<std::string> parts = KeyStrings::StringToStringList(step);
    const std::string& kind = parts.at(0);
    const auto& [table, done] = kind == "main"     ? std::tie(player.dataTaskMainM, player.dic_TaskMain)
                                : kind == "branch" ? std::tie(player.dataTaskBranchM, player.dic_TaskBranch)
                                : kind == "daily"  ? std::tie(player.dataTaskDailyM, player.dic_TaskDaily)
                                                   : std::tie(player.dataTaskWeekM, player.dic_TaskWeek);
    const int line = std::stoi(parts.at(1));
    const bool* isDone = done.find(line);
    const std::string text = LG::St("L_wcrenwu") + LG::St((*table)[line].name);
    auto& waiting = player.list_tipInUpBillboards;
    if (isDone && *isDone && std::ranges::find(waiting, text) == waiting.end()) waiting.push_back(text);
  }
  if (LobbyManager::me && UI_TipBillboard::me) UI_TipBillboard::me->CallTipInUpBillboard();
}

}  // namespace

void LobbyServices::SaveToServer_Task(const std::vector<std::string>& saveType_saveLine) {
  savedTask = true;
  const auto over = [this, saveType_saveLine] {
    savedTask = false;
    showFinishedTasks(saveType_saveLine);
  };
  const calls::SaveTaskMain call{CloudList(saveType_saveLine.begin(), saveType_saveLine.end())};
  tell(call, *PlayFabManager::me, over, {.refused = [over](const std::string&) { over(); }});
}

Routine LobbyServices::SaveTaskLodingIE(std::vector<std::string> steps) {
  co_await until([this] { return !savedTask; });
  SaveToServer_Task(steps);
}

void LobbyServices::SaveToServer_OpenBox(int itemLine) {
  ask(calls::OpenBox{std::to_string(itemLine)}, *PlayFabManager::me,
      [](const Rewards& found) { UI_Bag::CreatLocalAndShowMoreTypeItems(found); });
}

void LobbyServices::SaveToServer_ChatAddNew(const Json&) {
  notThereYet("PlayFabManager::SaveToServer_ChatAddNew");
}

void LobbyServices::allowChat() {
  constexpr float kPause = 300;
  if (b_canUpChatData) return;
  _upChatTime += gameClock().delta();
  if (_upChatTime < kPause) return;
  _upChatTime = 0;
  b_canUpChatData = true;
}

void LobbyServices::LoadServer_GetChat() {
  notThereYet("PlayFabManager::LoadServer_GetChat");
}

void LobbyServices::SaveDataNowTimeToCloud() {
  tell(calls::GetSetTime{"saveNow"}, SaveManager::me);
}

void LobbyServices::DownLoadExchangeRate() {
  tell(calls::GetExchangeRate{}, SaveManager::me,
       [](const calls::GetExchangeRate::Answer& prices) { SaveManager::me->has_exchangeRate = prices; });
}

}  // namespace game
