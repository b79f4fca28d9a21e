// The player's age and name.
#include <nlohmann/json.hpp>

#include "backend/answers.h"
#include "backend/calls/sign_in.h"
#include "backend/play_fab_manager.h"
#include "data/save_manager.h"
#include "engine/base/log.h"
#include "lobby/lobby_manager.h"
#include "lobby/ui_lord.h"
#include "lobby/ui_set_name.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

namespace {
constexpr int kResends = 4;
}

void SignInState::GetUserAge() {
  PlayFabManager& backend = *PlayFabManager::me;
  const auto answered = [this, &backend](const Json& answer) {
    if (isNothing(answer)) return backend.NetWorkErroPop();  // the next sign-in asks again
    const Json told = PlayFabManager::jsonStringToHashtable(answer);
    isNotLessAgeTime = IsBetweenAge18Time(textIn(told, "loginTime"));
    const int age = wholeIn(told, "age");
    log::info("获取年龄 : " + std::to_string(age));
    _userAge = age == -1 ? 18 : age;
  };
  backend.callUntilAnswered(calls::GetUserAge{}, backend, kResends, answered);
}

void SignInState::SetUserAge(int age) {
  PlayFabManager& backend = *PlayFabManager::me;
  saveAgeDoing = true;
  const auto over = [this] { saveAgeDoing = false; };
  backend.callUntilAnswered(
      calls::SetUserAge{std::to_string(age)}, backend, kResends, [over](const Json&) { over(); }, over);
}

bool SignInState::IsBetweenAge18Time(const std::string& serverNowTime) {
  constexpr double kToBeijing = 8 * 3600;
  constexpr int kFrom = 20 * 3600 + 3 * 60, kTo = 20 * 3600 + 57 * 60;
  DateTime time;
  if (!DateTime::parse(serverNowTime, time)) return true;
  const std::int64_t second = time.plusSeconds(kToBeijing).ticks / DateTime::kSecond;
  const std::int64_t day = second / 86400 % 7;  // from Monday, as which the calendar begins
  const std::int64_t ofDay = second % 86400;
  return day < 4 || ofDay < kFrom || ofDay > kTo;
}

void SignInState::SetUserName(const std::string& name, const std::string& free) {
  PlayFabManager& backend = *PlayFabManager::me;
  UIManager::openWait = true;
  const auto answered = [name](const Json& accepted) {
    UIManager::openWait = false;
    UIManager& ui = *UIManager::uiManager;
    if (!isYes(accepted)) {
      log::info("改名失败！");
      return ui.CallPrompt(LG::St("L_tip_haveerst"), kLongToast);
    }
    ui.CallPrompt(LG::L_zxchenggong, kStrongToast);
    if (!LobbyManager::me) return;
    LobbyManager::me->b_newGameCanSetUserName = false;
    UI_Lord::me->GetSetUserName(name);
    UI_SetName::me->BtnCloseSet();
    LobbyManager::me->Cloud_ResetItemsAndGoldExp();  // the service knows what it cost
  };
  backend.callUntilAnswered(calls::SetUserName{name, free, language}, backend, kResends, answered,
                            [] { UIManager::openWait = false; });
}

}  // namespace game
