// What the player did, sent to the game service.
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

// Compared with `<`: failures 1 to 5 send again, the sixth gives up, which makes six requests.
constexpr int kTaskTries = 6;
// Compared with `<=`, so this one counts the repeats: five of them after the first request, again
// six in all.
constexpr int kBoxTries = 5;

/// Tells the player about tasks that are done now.
void showFinishedTasks(const std::vector<std::string>& steps) {
  SaveManager& player = *SaveManager::me;
  for (const std::string& step : steps) {
    // A step is a kind and a line number. One without a second part, or with a second part that
    // doesn't start with a number, throws here or in stoi.
    const std::vector<std::string> parts = KeyStrings::StringToStringList(step);
    const std::string& kind = parts.at(0);
    // The ties hold references, so nothing is copied, and all four pairs must have the same types.
    // Any kind other than the first three counts as weekly.
    const auto& [table, done] = kind == "main"     ? std::tie(player.dataTaskMainM, player.dic_TaskMain)
                                : kind == "branch" ? std::tie(player.dataTaskBranchM, player.dic_TaskBranch)
                                : kind == "daily"  ? std::tie(player.dataTaskDailyM, player.dic_TaskDaily)
                                                   : std::tie(player.dataTaskWeekM, player.dic_TaskWeek);
    const int line = std::stoi(parts.at(1));
    const bool* isDone = done.find(line);
    const std::string text = LG::St("L_wcrenwu") + LG::St((*table)[line].name);
    auto& waiting = player.list_tipInUpBillboards;
    // A step may only have moved a task forward: no entry, or one that is false, announces
    // nothing. A text that is already waiting isn't queued twice.
    if (isDone && *isDone && std::ranges::find(waiting, text) == waiting.end()) waiting.push_back(text);
  }
  // Outside the lobby the texts simply stay in the list.
  if (LobbyManager::me && UI_TipBillboard::me) UI_TipBillboard::me->CallTipInUpBillboard();
}

}  // namespace

void PlayFabManager::SaveToServer_Task(const std::vector<std::string>& saveType_saveLine) {
  // Stays true through all repeats and falls only with the answer or after the last failure.
  SaveManager::me->savedTask = true;
  cloud().call(
      calls::SaveTaskMain{CloudList(saveType_saveLine.begin(), saveType_saveLine.end())}, *this,
      [this, saveType_saveLine](const Json&) {
        // A success ends the row of failures, so the next trouble has its full number of tries
        // again.
        _networkReconnectCount = 0;
        SaveManager::me->savedTask = false;
        showFinishedTasks(saveType_saveLine);
      },
      [this, saveType_saveLine](const std::string& reason) {
        log::info("链接失败，重新尝试保存任务" + reason);
        if (++_networkReconnectCount < kTaskTries) return SaveToServer_Task(saveType_saveLine);
        SaveManager::me->savedTask = false;  // the next sign-in saves again
        NetWorkErroPop();
      });
}

void PlayFabManager::SaveToServer_OpenBox(int itemLine) {
  // The panel stays up while failed requests are repeated. Each final outcome below has to close
  // it, or the player couldn't go on.
  UIManager::uiManager->CallWaitBuyPannle(true, LG::St("L_kaisuodoing"));
  cloud().call(
      calls::OpenBox{std::to_string(itemLine)}, *this,
      [this, itemLine](const Json& answer) {
        // Closed before the answer is examined, since an empty one returns early.
        UIManager::uiManager->ForceCloseWaitBuy();
        _networkReconnectCount = 0;
        if (isNothing(answer)) return log::warning("失败：宝箱数据有误");
        SaveManager& player = *SaveManager::me;
        player.SetItemToLocal(itemLine, player.dic_HaveItems.at(itemLine), false, false);
        std::vector<std::string> rewards;
        const Json entries = jsonToArrayList(answer);
        for (const Json& entry : entries) {
          const int item = wholeIn(entry, "item"), count = wholeIn(entry, "count");
          player.SetItemToLocalNoTip(item, count, true, true);
          // Item 12 with a count of 3 becomes "12|3".
          rewards.push_back(std::to_string(item) + '|' + std::to_string(count));
        }
        UI_PopShowItem::me->CallItemShowCom(rewards, "", LG::St("L_queding"), LG::L_gongxihuode);
      },
      [this, itemLine](const std::string&) {
        if (++_networkReconnectCount <= kBoxTries) return SaveToServer_OpenBox(itemLine);
        UIManager::uiManager->ForceCloseWaitBuy();
        NetWorkErroPop();
      });
}

void PlayFabManager::SaveToServer_WeaponLvAndLocation() {
  notThereYet("PlayFabManager::SaveToServer_WeaponLvAndLocation");
}

void PlayFabManager::SaveToServer_DeviceLvAndLocation() {
  notThereYet("PlayFabManager::SaveToServer_DeviceLvAndLocation");
}

}  // namespace game
