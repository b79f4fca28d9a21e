#include <nlohmann/json.hpp>

#include "backend/answers.h"
#include "backend/calls/items.h"
#include "backend/play_fab_manager.h"
#include "data/save_manager.h"
#include "engine/base/log.h"
#include "features/not_there_yet.h"
#include "lobby/lobby_manager.h"
#include "lobby/ui_tip_billboard.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_show_item.h"

namespace game {

namespace {

constexpr int kResends = 4;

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
  SaveManager::me->savedTask = true;
  PlayFabManager& backend = *PlayFabManager::me;
  backend.callUntilAnswered(
      calls::SaveTaskMain{CloudList(saveType_saveLine.begin(), saveType_saveLine.end())}, backend, kResends,
      [saveType_saveLine](const Json&) {
        SaveManager::me->savedTask = false;
        showFinishedTasks(saveType_saveLine);
      },
      [] { SaveManager::me->savedTask = false; });
}

void LobbyServices::SaveToServer_OpenBox(int itemLine) {
  UIManager::uiManager->CallWaitBuyPannle(true, LG::St("L_kaisuodoing"));
  PlayFabManager& backend = *PlayFabManager::me;
  backend.callUntilAnswered(
      calls::OpenBox{std::to_string(itemLine)}, backend, kResends,
      [itemLine](const Json& answer) {
        UIManager::uiManager->ForceCloseWaitBuy();
        if (isNothing(answer)) return log::warning("失败：宝箱数据有误");
        SaveManager& player = *SaveManager::me;
        player.SetItemToLocal(itemLine, player.dic_HaveItems.at(itemLine), false, false);
        std::vector<std::string> rewards;
        const Json entries = PlayFabManager::jsonToArrayList(answer);
        for (const Json& entry : entries) {
          const int item = wholeIn(entry, "item"), count = wholeIn(entry, "count");
          player.SetItemToLocalNoTip(item, count, true, true);
          rewards.push_back(std::to_string(item) + '|' + std::to_string(count));
        }
        UI_PopShowItem::me->CallItemShowCom(rewards, "", LG::St("L_queding"), LG::L_gongxihuode);
      },
      [] { UIManager::uiManager->ForceCloseWaitBuy(); });
}

void LobbyServices::GetBoxItemAndCallPrompt(const Json& reward, bool, bool redPoint) {
  SaveManager::me->SetItemToLocal(wholeIn(reward, "item"), wholeIn(reward, "count"), true, redPoint);
  PlayFabManager::me->later(1, [this] { CheckBoxRedPoint(); });
}

void LobbyServices::CheckBoxRedPoint() {
  notThereYet("UI_Bag::CheckBoxRedPoint");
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

}  // namespace game
