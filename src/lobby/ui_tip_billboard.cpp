/*
 * Runs two queues of notices from ItemsState, each in a routine of its own: newSystemIE for what
 * has opened and upIE for what is done. Both wait in untilHome until the lobby is free, take one
 * entry out and let announce show it; upIE also holds back while newSystemIE runs. After the news,
 * lead sends the player on one tour at most and marks the other guides. Calls that add to a queue
 * need not care whether its routine is already running.
 */
#include "lobby/ui_tip_billboard.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "backend/ask.h"
#include "backend/calls/levels.h"
#include "backend/play_fab_manager.h"
#include "data/state/items_state.h"
#include "data/state/levels_state.h"
#include "engine/base/log.h"
#include "engine/content/description.h"
#include "engine/ui/input.h"
#include "engine/ui/ui.h"
#include "lobby/guides/lobby_guides.h"
#include "lobby/lobby_guide_point.h"
#include "lobby/lobby_manager.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

constexpr float kLook = 0.2f;  ///< seconds between two looks at what the player does

bool isLed() {
  return LobbyGuidePoint::guideDoing || LobbyGuidePoint::me->isForcing();
}

// Outside the lobby nothing is shown, but the text stays queued until CallTipInUpBillboard is next
// called.
void showBillboard() {
  if (LobbyManager::me && UI_TipBillboard::me) UI_TipBillboard::me->CallTipInUpBillboard();
}

void noteAsTold() {
  // Empties the list while taking it, so a second call without new levels sends nothing.
  const std::vector<std::string> levels = std::exchange(LevelsState::me->newsBeingTold, {});
  if (!levels.empty()) tell(calls::NewsTold{CloudList(levels.begin(), levels.end())}, *PlayFabManager::me);
}

}  // namespace

BEHAVIOUR(UI_TipBillboard) {
  FIELD(middleTip);
  FIELD(upTip);
  FIELD(tx_miContent);
  FIELD(tx_upContent);
}

void UI_TipBillboard::created() {
  OnlyOne::created();
  middleTip->setActive(false);
  upTip->setActive(false);
  PlayFabManager::taskDone.add(*this, [this] { CallTipInUpBillboard(); });
}

// Watches for the first deliberate press on a lobby button. Once playerActs_ is set it stays set,
// and lead then starts no tour. With news announced at 10.0 s, a press at 10.5 s is ignored and
// one at 10.8 s counts.
void UI_TipBillboard::frame() {
  constexpr double kLate = 0.7;  // seconds in which a press may still be meant for the dialogue before
  const Input& input = world().input();
  if (playerActs_ || !input.buttonDown(0) || gameClock().realTime() - announcedAt_ < kLate) return;
  if (!GuideTarget("btn_battle").seen()) return;
  const std::vector<Ref<Object>> pressed = world().ui().hits(input.pointer());
  playerActs_ = !pressed.empty() && bool(pressed.front()->getAbove<Button>());
}

// A second start isn't needed while the routine runs, because it looks at the queue again after
// each notice.
void UI_TipBillboard::CallNewSysTemTip() {
  if (!co_newSystemBill.running()) co_newSystemBill = start(newSystemIE());
}

void UI_TipBillboard::CallTipInUpBillboard() {
  if (!co_upBill.running()) co_upBill = start(upIE());
}

void UI_TipBillboard::show(const Ref<Object>& board, const Ref<Label>& label, const std::string& text) {
  UIManager::uiManager->SetOpenPannel_LastSibling(object());
  label->text = text;
  board->setActive(false);  // its movement begins anew
  board->setActive(true);
}

/// For as long as it takes to read. Who opens something meanwhile reads on in its header.
Routine UI_TipBillboard::announce(Ref<Object> board, Ref<Label> label, std::string text, float reading) {
  constexpr float kOften = 0.05f;
  show(board, label, text);
  // Time is counted down in small steps so that leaving the home screen is noticed within about
  // 0.05 s.
  for (; reading > 0 && UIManager::uiManager->isHome(); reading -= kOften) co_await realSeconds(kOften);
  board->setActive(false);
  // Time left over means that the player went elsewhere before the reading time was up, so the
  // text follows him as a toast.
  if (reading > 0) UIManager::uiManager->CallPrompt(text, kLongDoneToast);
}

/// Until nothing lies over the lobby that is to be read first, and nobody leads the player.
Routine UI_TipBillboard::untilHome() {
  const GuideTarget home("btn_battle");
  while (LobbyManager::me->userLvUpAniDoing || isLed() || !home.seen()) co_await realSeconds(kLook);
}

Routine UI_TipBillboard::newSystemIE() {
  constexpr float kReading = 4;
  // Looks the map up at each use, since it can gain entries while the routine is suspended.
  const auto news = []() -> auto& {
    return ItemsState::me->dic_tipBillboards_guideID;
  };
  std::vector<int> guides;  // of what was told
  while (true) {
    co_await untilHome();
    // With the news used up, the guides collected so far are led through; then the queue is looked
    // at again, as more may have come during the tour. The routine ends only when both are empty.
    if (news().empty()) {
      if (guides.empty()) break;
      co_await lead(std::exchange(guides, {}));
      continue;
    }
    // Copies the entry, because the erase below would destroy what a reference points to.
    const auto [text, guide] = *news().begin();
    news().erase(text);  // what the player leaves unread waits for the next time
    if (guide > 0) guides.push_back(guide);
    announcedAt_ = gameClock().realTime();
    co_await announce(middleTip, tx_miContent, text, kReading);
  }
  noteAsTold();
}

Routine UI_TipBillboard::lead(std::vector<int> guides) {
  // Fit for a tour is a known guide that is forced and has nothing lacking.
  const auto leads = [](int number) {
    const LobbyGuide* const guide = findGuide(number);
    return guide && guide->isForced && (!guide->lacks || guide->lacks().empty());
  };
  const bool isLeft = playerActs_ || LobbyGuidePoint::me->hasLed();
  // With guides 3, 7 and 9, of which only 7 fits, 7 is led and erased while 3 and 9 are marked. If
  // the player is busy or has been led before, all three are marked.
  const auto tour = isLeft ? guides.end() : std::ranges::find_if(guides, leads);
  if (tour != guides.end()) {
    LobbyGuidePoint::me->ShowGuide(*tour);
    // Erased so that the loop at the end doesn't mark the guide that was just led.
    guides.erase(tour);
    while (isLed()) co_await realSeconds(kLook);
    noteAsTold();  // whoever closes the game where the tour has ended isn't led there again
    co_await untilHome();
  }
  for (const int guide : guides) LobbyGuidePoint::me->MarkStart(guide);
}

Routine UI_TipBillboard::upIE() {
  constexpr float kReading = 3, kBefore = 1, kAfterLevel = 2;
  co_await realSeconds(LobbyManager::me->userLvUpAniDoing ? kAfterLevel : kBefore);
  while (true) {
    while (co_newSystemBill.running()) co_await nextFrame();  // one thing after the other
    co_await untilHome();
    auto& waiting = ItemsState::me->list_tipInUpBillboards;
    if (waiting.empty()) break;
    const std::string text = waiting.front();
    // Taken out before it is shown, so texts added meanwhile simply queue up behind.
    waiting.erase(waiting.begin());
    co_await announce(upTip, tx_upContent, text, kReading);
  }
}

void UIManager::CallTipInUpBillborad(const std::vector<std::string>& contentList) {
  for (const std::string& content : contentList) {
    log::info("1add " + content);
    ItemsState::me->list_tipInUpBillboards.push_back(content);
  }
  if (!contentList.empty()) showBillboard();
}

void UIManager::CallTipInUpBillborad(const std::string& content) {
  log::info("2add" + content);
  ItemsState::me->list_tipInUpBillboards.push_back(content);
  showBillboard();
}

// Only queues; CallNewSysTemTip shows it. The text is the key, so the same text queued twice
// appears once, with the later guide.
void UIManager::ReadyTipBillborad(const std::string& content, int _guideID) {
  ItemsState::me->dic_tipBillboards_guideID[content] = _guideID;
}

}  // namespace game
