// The player's age and name.
#include "backend/ask.h"
#include "backend/calls/sign_in.h"
#include "backend/play_fab_manager.h"
#include "engine/base/log.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

void SignInState::GetUserAge(std::function<void()> told) {
  ask(calls::GetUserAge{}, *PlayFabManager::me, [this, told](const calls::UserAge& answer) {
    // Both fields are set before told() runs, so whoever continues there can read the age and the
    // time flag.
    isNotLessAgeTime = IsBetweenAge18Time(answer.loginTime);
    if (isNotLessAgeTime) log::info("目前是22~8点区间");
    _userAge = answer.age;
    log::info("获取年龄 : " + std::to_string(_userAge));
    told();
  });
}

void SignInState::SetUserAge(int age, std::function<void()> kept) {
  ask(calls::SetUserAge{std::to_string(age)}, *PlayFabManager::me, [kept] {
    log::info("服务器成功保存年龄！");
    kept();
  });
}

// True outside the window of Friday to Sunday, 20:03 to 20:57 in Beijing, both ends belonging to
// the window. Monday to Thursday are days 0 to 3 and give true at any hour. A time that can't be
// parsed gives false.
bool SignInState::IsBetweenAge18Time(const std::string& serverNowTime) {
  constexpr double kToBeijing = 8 * 3600;
  constexpr int kFrom = 20 * 3600 + 3 * 60, kTo = 20 * 3600 + 57 * 60;
  DateTime time;
  if (!DateTime::parse(serverNowTime, time)) return false;
  const std::int64_t second = time.plusSeconds(kToBeijing).ticks / DateTime::kSecond;
  const std::int64_t day = second / 86400 % 7;  // from Monday, as which the calendar begins
  // For example, Friday 12:30 plus eight hours is 20:30, so ofDay is 73800. That lies between
  // kFrom 72180 and kTo 75420, and the result is false.
  const std::int64_t ofDay = second % 86400;
  return day < 4 || ofDay < kFrom || ofDay > kTo;
}

void SignInState::SetUserName(const std::string& inputName, const std::string& free) {
  // Holds its own copy of the name, because the answer comes after SetUserName has returned.
  const auto chosen = [inputName] {
    UIManager::uiManager->CallPrompt(LG::L_zxchenggong, kDoneToast);
    nameChosen(inputName);
  };
  ask(calls::SetUserName{inputName, free, language}, *PlayFabManager::me, chosen,
      {.refused = [](const std::string& term) {
        log::info("改名失败！");
        UIManager::uiManager->CallPrompt(LG::St(term), kLongToast);
      }});
}

}  // namespace game
