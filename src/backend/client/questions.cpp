/*
 * Carries calls to the game service from sending to answer, refusal or loss. A question stays in
 * open_ until it is closed, and each attempt leads to heard or failed, which may start another
 * attempt after a pause. Awaited questions are given up after a number of failures and can be
 * repeated from a dialog, while the others are tried until an answer comes. Questions marked in
 * late_ hold back later ones that nobody awaits, which keeps their order.
 */
#include "backend/client/questions.h"

#include <algorithm>
#include <map>
#include <nlohmann/json.hpp>
#include <string_view>
#include <utility>

#include "backend/ask.h"
#include "backend/client/entered_parts.h"
#include "backend/play_fab_manager.h"
#include "backend/saved_game_help.h"
#include "battle/field/standstill.h"
#include "data/account/account.h"
#include "engine/base/log.h"
#include "service/saved_game.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_com.h"

namespace game {

namespace {

/// Seconds until the next attempt, after each failure. Then the connection counts as broken.
constexpr std::array kPauses{0.1f, 0.2f, 0.4f, 0.8f, 1.5f};

/// What the log tells of a call that failed.
std::string failureOf(const CloudCall& call) {
  constexpr const char *kSaving = "保存失败！", *kBoard = "服务器出错保存[排行]失败！";
  static const std::map<std::string_view, const char*> own{
      {"GetPost", "GetPost返回ERROR，自动重试"},
      {"GetUserItems", "item,获取失败！"},
      {"RefeshHeroStoreList", "酒馆数据，获取失败！"},
      {"GetExchangeRate", "汇率下载失败,重试"},
      {"GetPlayerTeamData", "服务器出错获取[敌方数据]失败！"},
      {"SaveSpecialModeTeam", "服务器出错获取[保存数据]失败！"},
      {"ChangeRoleLocation", kSaving},
      {"SetRoleNickName", kSaving},
      {"SetLockStatus", kSaving},
      {"HandBookQualityAwake", kSaving},
      {"ChangeRoleLevels", "等级保存失败，重新上传"},
      {"TalentLevelUp", "核心等级保存失败，重新上传"},
      {"TalentWash", "error,再次置换"},
      {"TalentSynthetic", "获取失败！，再次尝试转换"},
      {"ChangeRuneDetail", "链接失败！，再次尝试"},
      {"ChangeDeviceLvAndLocation", "链接失败！,再次保存"},
      {"SaveTaskMain", "链接失败，重新尝试保存任务"},
      {"Build", "失败，重新尝试"},
      {"BuildFinish", "异常，打造失败！"},
      {"UnlockBuildLine", "异常，解锁失败！"},
      {"SaveXHWaveRank", kBoard},
      {"SaveSeasonRank", kBoard},
      {"SaveChongTuRank", kBoard},
      {"SaveTGRank", "服务器出错保存[已通关排行]失败！"},
      {"GetScoreData", "服务器出错获取[评论]失败！"},
      {"SaveScoreTalk", "评论保存失败"},
      {"SaveScoreFeedBack", "点评上传失败"},
  };
  const std::string& function = call.function();
  // These two functions have texts that depend on their arguments, so they are settled before the
  // table is searched.
  if (function == "TalentLevelUp" && call.arguments().at("rc_chKey") != "") return "error，重新升级核心";
  if (function == "DeviceBreakOrReset")
    return call.arguments().at("rc_isBreak") == "true" ? "error,重新分解" : "error,重新重置";
  const auto text = own.find(function);
  return text == own.end() ? "链接失败！" : text->second;
}

}  // namespace

void showRefusal(const std::string& termOrText) {
  constexpr std::size_t kGlance = 32;  // bytes: as many letters, or ten Chinese signs
  // Measured in bytes: eleven Chinese signs of three bytes make 33 and get the long toast.
  const std::string text = LG::St(termOrText);
  if (UIManager::uiManager)
    UIManager::uiManager->CallPrompt(text, text.size() > kGlance ? kLongToast : kPlainToast);
}

void detail::send(const Question& question) {
  PlayFabManager::me->send(question);
}

Questions::Questions() : known(std::make_unique<Account>()) {}
// Stands here because deleting the Account needs its full type, which this file includes.
Questions::~Questions() = default;

void Questions::send(const Question& question) {
  // The same awaited call from the same owner with equal arguments is dropped while the first is
  // still open. Questions that nobody awaits are not compared, so each of them is sent.
  const bool wasPressedTwice = question.isAwaited && std::ranges::any_of(open_, [&](const Open& each) {
                                 return each->isAwaited && each->owner == question.owner &&
                                        each->call.function() == question.call.function() &&
                                        each->call.arguments() == question.call.arguments();
                               });
  if (wasPressedTwice) return;  // and would be paid twice
  // The shared pointer is the question's identity in all the lists, so two questions with equal
  // contents stay apart. It is copied because an attempt may change open_.
  const Open open = open_.emplace_back(std::make_shared<const Question>(question));
  attempt(open, 0);
  if (!question.otherwise.doing.empty()) PlayFabManager::me->start(tellDoing(open));
}

Routine Questions::tellDoing(Open question) {
  constexpr float kLong = 0.3f;  // seconds
  // Answered means gone from open_, so a question that was given up also ends the waiting panel.
  const auto isAnswered = [this, question] { return std::ranges::find(open_, question) == open_.end(); };
  co_await realSeconds(kLong);
  if (isAnswered() || !UIManager::uiManager) co_return;
  UIManager::uiManager->CallWaitBuyPannle(true, question->otherwise.doing);
  co_await until(isAnswered);
  // Looked up again, since the UI may have gone while the routine was waiting.
  if (UIManager::uiManager) UIManager::uiManager->CallWaitBuyPannle(false);
}

bool Questions::playerWaits() const {
  return std::ranges::any_of(open_,
                             [](const Open& question) { return question->isAwaited && question->owner; });
}

void Questions::attempt(const Open& question, std::size_t _networkReconnectCount) {
  PlayFabManager& backend = *PlayFabManager::me;
  // Waiting for its turn is no failure, so the count is passed on unchanged. The question becomes
  // late itself, and those after it queue up behind it.
  if (isBehind(question)) {
    if (!isLate(question)) late_.push_back(question);
    backend.start(attemptAfter(kPauses[0], question, _networkReconnectCount));
    return;
  }
  // The callbacks hold the shared question, which keeps it alive until the service has replied.
  backend.cloud().call(
      question->call, backend, [this, question](const CloudReply& reply) { heard(question, reply); },
      [this, question, _networkReconnectCount](const std::string& reason) {
        failed(question, _networkReconnectCount, reason);
      });
}

void Questions::heard(const Open& question, const CloudReply& reply) {
  // Asked before close, because isBehind needs the question to be in open_. A refusal that came
  // too early is not reported; the question stays open and is tried again in its turn.
  const bool wasTooEarly = !reply.refusal.empty() && isBehind(question);  // for what has failed meanwhile
  // Closed before the callbacks run, so that one of them may send the same question again without
  // its being dropped as a second press.
  if (!wasTooEarly) close(question);
  // Entered for every reply, also a refused one or one whose owner is gone, and before answered
  // runs, which can thus rely on the new state.
  enterChanges(*reply.changes);
  if (wasTooEarly) return attempt(question, 0);
  const Entity* const owner = question->owner.get();
  if (!owner) return;
  if (reply.refusal.empty()) {
    if (question->answered) guarded(*owner, [&] { question->answered(*reply.answer); });
    return;
  }
  log::info(question->call.function() + " was refused: " + reply.refusal);
  // The question's own handler comes first. Without one, an awaited refusal is shown to the
  // player, and any other is only logged.
  if (question->otherwise.refused) {
    guarded(*owner, [&] { question->otherwise.refused(reply.refusal); });
  } else if (question->isAwaited) {
    showRefusal(reply.refusal);
  }
}

void Questions::failed(const Open& question, std::size_t _networkReconnectCount, const std::string& reason) {
  log::warning(failureOf(question->call) + " " + question->call.function() + ": " + reason);
  PlayFabManager& backend = *PlayFabManager::me;
  const bool isForNobody = question->isAwaited && !question->owner;
  // Failures with counts 0 to 4 are followed by pauses of 0.1, 0.2, 0.4, 0.8 and 1.5 seconds, 3 in
  // all. The sixth failure, with count 5, is the one that breaks. A reason that concerns the saved
  // game breaks at once.
  const bool isBroken = _networkReconnectCount >= kPauses.size() || SavedGameError::isReason(reason);
  if (isForNobody || (isBroken && question->isAwaited)) {
    close(question);
    if (isForNobody) return;
    // An owner that handles the loss itself gets no dialog, and its question is not kept for a
    // repeat.
    if (question->otherwise.lost) {
      guarded(*question->owner, [&] { question->otherwise.lost(reason); });
    } else {
      failed_.push_back(question);
      showTrouble(reason);
    }
    return;
  }
  if (question->isAwaited) log::info("自动重试：" + std::to_string(_networkReconnectCount + 1));
  // Tried again without end, so the player may hear of it later, when nothing else is asked
  if (SavedGameError::isReason(reason) && !isLate(question)) late_.push_back(question);
  const bool isAsked = UI_PopCom::me && UI_PopCom::me->b_iAmOpen;
  if (_networkReconnectCount >= kPauses.size() && !isAsked) showTrouble(reason);
  // From count 4 on the last pause is used again and again, so a question that nobody awaits
  // returns every 1.5 seconds.
  backend.start(attemptAfter(kPauses[std::min(_networkReconnectCount, kPauses.size() - 1)], question,
                             _networkReconnectCount + 1));
}

void Questions::showTrouble(const std::string& reason) {
  // Once the saved game counts as damaged, later reasons don't replace that until the dialog's
  // repeat clears it.
  if (trouble_ != SavedGameError::kDamaged) trouble_ = reason;  // which no other try mends
}

bool Questions::tellsTrouble() const {
  return !trouble_.empty() && UI_PopCom::me && UI_PopCom::me->b_iAmOpen;
}

/// Only a new sign-in helps without a connection, and once another file has taken the place of the saved
/// game.
void Questions::tellTrouble() {
  // With no popup yet, or one already open, the trouble stays noted, and a later call can tell it.
  const bool isTold = trouble_.empty() || !UI_PopCom::me || UI_PopCom::me->b_iAmOpen;
  if (isTold) return;
  PlayFabManager& backend = *PlayFabManager::me;
  const auto again = [this] {
    // Clears the trouble and looks at what it was. After damage the player is sent back, and the
    // failed questions are not repeated.
    if (std::exchange(trouble_, "") == SavedGameError::kDamaged)
      return PlayFabManager::me->ErrorToRetrun(false);
    // The list is emptied before the loop, since an attempt can fail and add to failed_ again.
    for (const Open& question : std::exchange(failed_, {})) {
      if (!question->owner) continue;
      // Has to be opened anew, as failed had closed it. Questions whose owner has gone meanwhile
      // are dropped.
      open_.push_back(question);
      attempt(question, 0);
    }
  };
  UIManager::uiManager->HideCanvasFreezeMask();  // of somebody who waits for what has failed
  UIManager::uiManager->ForceCloseWaitBuy();
  if (!helpWithSavedGame(trouble_, backend, again)) backend.NetWorkErroPop();
  Standstill::clock.hold(UI_PopCom::me->object());
}

Routine Questions::attemptAfter(float pause, Open question, std::size_t _networkReconnectCount) {
  pausing_.push_back(question);
  co_await realSeconds(pause);
  // If hurry has already taken the question out of pausing_, nothing is erased and no second
  // attempt is made.
  if (std::erase(pausing_, question) > 0) attempt(question, _networkReconnectCount);
}

void Questions::hurry() {
  // Emptied first, because an attempt may put its question back among the pausing ones. The count
  // starts at 0 again, so each gets its full number of tries.
  for (const Open& question : std::exchange(pausing_, {})) attempt(question, 0);
}

void Questions::close(const Open& question) {
  std::erase(open_, question);
  // Leaving late_ is what lets the questions behind this one go on.
  std::erase(late_, question);
}

bool Questions::isLate(const Open& question) const {
  return std::ranges::find(late_, question) != late_.end();
}

// Finds the first open question that is either this one or late. With A late and B after it, B is
// behind while A is not, so late questions go one by one in their order. Awaited ones are never
// behind. Any other must still be in open_, or there is nothing for first to point to.
bool Questions::isBehind(const Open& question) const {
  const auto first =
      std::ranges::find_if(open_, [&](const Open& each) { return each == question || isLate(each); });
  return !question->isAwaited && *first != question;
}

}  // namespace game
