#include <nlohmann/json.hpp>

#include "backend/answers.h"
#include "backend/calls/equipment.h"
#include "backend/calls/items.h"
#include "backend/play_fab_manager.h"
#include "data/save_manager.h"
#include "engine/base/log.h"
#include "features/not_there_yet.h"
#include "features/store/ui_task.h"
#include "features/weapons/ui_weapon_bag.h"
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

/// The player may have left the lobby before the weapon is there.
void showWeaponArrival(bool shown) {
  if (LobbyManager::me && LobbyManager::me->callWeaponPannel) {
    LobbyManager::me->callWeaponPannel->setActive(shown);
  }
}

}  // namespace

void LobbyServices::SaveToServer_Task(const std::vector<std::string>& saveType_saveLine) {
  savedTask = true;
  PlayFabManager& backend = *PlayFabManager::me;
  backend.callUntilAnswered(
      calls::SaveTaskMain{CloudList(saveType_saveLine.begin(), saveType_saveLine.end())}, backend, kResends,
      [this, saveType_saveLine](const Json&) {
        savedTask = false;
        showFinishedTasks(saveType_saveLine);
      },
      [this] { savedTask = false; });
}

Routine LobbyServices::SaveTaskLodingIE(std::vector<std::string> steps) {
  co_await until([this] { return !savedTask; });
  SaveToServer_Task(steps);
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

Routine LobbyServices::SetWeaponToLocal(std::string weaKey, bool needGuide) {
  if (UI_Task::me) UIManager::uiManager->SetClosePannel(UI_Task::me->object());
  showWeaponArrival(true);
  co_await seconds(1);

  const auto arrived = [weaKey, needGuide](const Json& answer) {
    showWeaponArrival(false);
    PlayFabManager::me->_networkReconnectCount = 0;
    if (answer.is_null()) return;
    UI_WeaponBag::me->CreatOneWeapon(weaKey, PlayFabManager::jsonStringToHashtable(answer), needGuide);
  };
  const auto failed = [weaKey, needGuide](const std::string&) {
    if (PlayFabManager::me->_networkReconnectCount > 3) {
      PlayFabManager::me->NetWorkErroPop();
    } else {
      log::info("weapon,获取失败，准备再次获取");
      PlayFabManager::me->ReSetWeaponToLocal(weaKey, needGuide);
    }
  };
  PlayFabManager::me->cloud().call(calls::GetHaveWeaponsData{}, SaveManager::me, arrived, failed);
}

void LobbyServices::ReSetWeaponToLocal(const std::string& weaKey, bool needGuide) {
  ++PlayFabManager::me->_networkReconnectCount;
  PlayFabManager::me->start(SetWeaponToLocal(weaKey, needGuide));
}

void LobbyServices::SaveDataNowTimeToCloud() {
  PlayFabManager::me->cloud().call(
      calls::GetSetTime{"saveNow"}, SaveManager::me, [](const Json&) {}, [](const std::string&) {});
}

void LobbyServices::DownLoadExchangeRate() {
  const auto answered = [](const Json& answer) {
    const Json rates = answer.is_null() ? Json() : PlayFabManager::jsonStringToHashtable(answer);
    if (!rates.empty()) SaveManager::me->has_exchangeRate = rates;
    log::info(rates.empty() ? "汇率下载失败" : "汇率下载成功！");
  };
  PlayFabManager::me->cloud().call(calls::GetExchangeRate{}, SaveManager::me, answered,
                                   [](const std::string&) { log::info("汇率下载失败"); });
}

}  // namespace game
