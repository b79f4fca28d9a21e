#include "lobby/lobby_guide_point.h"

#include <algorithm>

#include "data/state/levels_state.h"
#include "engine/base/finally.h"
#include "engine/content/description.h"
#include "engine/ui/canvas.h"
#include "lobby/guides/steward_place.h"
#include "lobby/guides/ui_forced_step.h"
#include "lobby/lobby_manager.h"
#include "lobby/ui_new_game_mask.h"
#include "lobby/ui_tip_billboard.h"
#include "ui/lg.h"
#include "ui/ui_click_tip.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_show_item.h"

namespace game {

namespace {

constexpr float kLook = 0.1f;   ///< seconds between two looks for a step
constexpr int kNotForced = -1;  ///< in place of a step's number

/// Whether a battle has to be won first; then the player is told which.
bool tellsLock(const Object& widget) {
  const Ref<UI_NewGameMask> mask = widget.getBelow<UI_NewGameMask>(false);
  if (mask) mask->CallTip();
  return bool(mask);
}

/// The button of a step, also while it can't be pressed. Absent when only a finder knows it.
Ref<Object> buttonOf(const GuideTarget& step) {
  return step.path.empty() ? Ref<Object>() : world().find(step.path);
}

/// Why a tour ends before this step, if there is a reason.
void tellWhyMissing(const GuideTarget& step) {
  const Ref<Object> locked = buttonOf(step);
  if (locked && tellsLock(*locked)) return;
  if (step.lacks) UIManager::CallOverPop(step.lacks(), LG::St("L_queding"));
}

/// There is nothing to press on it any more.
bool isOpenTab(const Object& widget) {
  const Ref<Image> look = widget.get<Image>();
  return look && look->shape == "tab on";
}

/// Whether the player is being told something.
bool isBusy() {
  return LobbyManager::me->userLvUpAniDoing || (UI_PopShowItem::me && UI_PopShowItem::me->b_iAmOpen) ||
         (UI_TipBillboard::me && UI_TipBillboard::me->isAnnouncing());
}

}  // namespace

bool LobbyGuidePoint::guideDoing = false;

BEHAVIOUR(LobbyGuidePoint) {
  FIELD(forciButton).optional();
  FIELD(forciGuanJiaTip).optional();
  FIELD(tx_guanJiaDes).optional();
  ACTION(End);
}

void LobbyGuidePoint::created() {
  OnlyOne::created();
  guideDoing = false;
}

void LobbyGuidePoint::started() {
  for (const LobbyGuide& guide : lobbyGuides()) {
    if (*guide.name) dic_guideID_Name[guide.id] = LG::St(guide.name);
  }
  if (LevelsState::me && LevelsState::me->_failGuideID > 0) ShowGuide(LevelsState::me->_failGuideID);
}

void LobbyGuidePoint::ShowGuide(int guideID, int item) {
  wantedItem = item;
  if (const LobbyGuide* const guide = findGuide(guideID)) begin(showIE(*guide));
}

bool LobbyGuidePoint::isLocked(int guideID) {
  const LobbyGuide* const guide = findGuide(guideID);
  const Ref<Object> start = guide ? buttonOf(guide->steps.front()) : Ref<Object>();
  return start && start->getBelow<UI_NewGameMask>(false);
}

void LobbyGuidePoint::GoTo(int guideID) {
  wantedItem = 0;
  if (const LobbyGuide* const guide = findGuide(guideID)) begin(goIE(stepsOf(*guide), 1, guide->done));
}

void LobbyGuidePoint::MarkStart(int guideID) {
  const LobbyGuide* const guide = findGuide(guideID);
  const Ref<Object> start = guide ? stepsOf(*guide).front().seen() : Ref<Object>();
  if (start) mark(start, kNotForced);
}

void LobbyGuidePoint::begin(Routine guide) {
  End();
  running_ = start(run(std::move(guide)));
}

Routine LobbyGuidePoint::run(Routine guide) {
  const int number = ++guides_;
  guideDoing = true;
  const Finally over(*this, [this, number] {
    if (number == guides_) guideDoing = false;
  });
  while (!UIManager::b_canSaveDic) co_await nextFrame();  // the lobby still puts itself in order
  UIManager::uiManager->HideCanvasFreezeMask();
  while (isBusy()) co_await nextFrame();
  LobbyManager::me->b_frmLevelOpenTeamEdit = false;  // the way leads elsewhere, not back to that level
  UIManager::uiManager->SetAllPannelClose();
  co_await std::move(guide);
}

Routine LobbyGuidePoint::showIE(LobbyGuide guide) {
  guide.steps = stepsOf(guide);
  found_ = guide.steps.front().seen();
  if (found_ && tellsLock(*found_)) co_return;
  if (const std::string missing = guide.lacks ? guide.lacks() : ""; !missing.empty()) {
    UIManager::CallOverPop(missing, LG::St("L_queding"));
    co_return;
  }
  co_await lookFor(guide.steps.front());
  if (found_ && tellsLock(*found_)) co_return;
  if (guide.isForced) {
    forciGuids = guide.steps;
    CreatForceBtn(0, 0);
  } else {
    co_await SetToClickTip(guide.steps, guide.done);
  }
}

Routine LobbyGuidePoint::goIE(std::vector<GuideTarget> steps, int goes, int (*done)()) {
  for (int taken = 0; taken < goes; ++taken) {
    co_await lookFor(steps[std::size_t(taken)]);
    if (!found_ || tellsLock(*found_)) co_return;
    found_->get<Button>()->press();
  }
  steps.erase(steps.begin(), steps.begin() + goes);
  if (!steps.empty()) co_await SetToClickTip(steps, done);
}

Routine LobbyGuidePoint::lookFor(GuideTarget step) {
  for (float left = step.patience; !(found_ = step.seen()) && left > 0;) {
    if (!UIManager::uiManager->waitPannle->activeSelf()) left -= kLook;
    co_await realSeconds(kLook);
  }
}

/// Steps get their rings when the player comes to them, and lose them when he is past: who takes another hero
/// than the marked one, or another free position, needs the ring there no more.
Routine LobbyGuidePoint::SetToClickTip(std::vector<GuideTarget> steps, int (*done)()) {
  const int before = done ? done() : 0;
  std::vector<Ref<UI_ClickTip>> rings;  // the last one that is gone was pressed
  while (!steps.empty() || !rings.empty()) {
    std::erase_if(steps, [&](const GuideTarget& step) {
      const Ref<Object> widget = step.seen();
      if (widget && !isOpenTab(*widget)) rings.push_back(mark(widget, kNotForced));
      return bool(widget);
    });
    guideDoing = false;
    co_await realSeconds(kLook);
    const bool isDone = done && done() != before;
    const auto past = isDone ? rings.end() : std::find(rings.rbegin(), rings.rend(), nullptr).base();
    std::for_each(rings.begin(), past, [](const Ref<UI_ClickTip>& ring) {
      if (ring) ring->TakeOff();
    });
    rings.erase(rings.begin(), past);
    if (isDone) co_return;
  }
}

Ref<UI_ClickTip> LobbyGuidePoint::mark(const Ref<Object>& widget, int forcedStep) {
  if (const Ref<UI_ClickTip> old = widget->get<UI_ClickTip>()) old->TakeOff();
  UI_ClickTip& tip = widget->add<UI_ClickTip>();
  tip.b_forci = forcedStep >= 0;
  tip._forciNum = forcedStep;
  return tip;
}

void LobbyGuidePoint::CreatForceBtn(int step, float wait) {
  clear();
  forcing_ = start(forceIE(step, wait));
}

Routine LobbyGuidePoint::forceIE(int step, float wait) {
  {
    const Finally free(*this, [] {
      if (UIManager::uiManager) UIManager::uiManager->HideCanvasFreezeMask();
    });
    UIManager::uiManager->ShowCanvasFreezeMask();
    co_await realSeconds(wait);
  }
  // After a step that isn't there the next ones are only looked for, not waited for
  found_ = {};
  for (; step < int(forciGuids.size()); ++step) {
    co_await lookFor(forciGuids[std::size_t(step)]);
    if (!found_ || !isOpenTab(*found_)) break;
  }
  const int wanted = step;
  while (!found_ && ++step < int(forciGuids.size())) found_ = forciGuids[std::size_t(step)].seen();
  if (!found_ || tellsLock(*found_)) {
    if (!found_ && wanted < int(forciGuids.size())) tellWhyMissing(forciGuids[std::size_t(wanted)]);
    End();
    co_return;
  }
  const Vec3 beside = placeOfSteward(*forciGuanJiaTip, *found_);
  const Ref<Object> cover = world().copy(forciButton, UIManager::uiManager->staticCanvas->object());
  cover->setLastSibling();
  cover->get<UI_ForcedStep>()->Follow(found_, step);
  forciBtnSave.push_back(cover);
  mark(found_, step);
  CallGuanJiaTip(step, beside);
}

void LobbyGuidePoint::CallGuanJiaTip(int step, const Vec3& place) {
  const std::string& term = forciGuids.at(std::size_t(step)).says;
  if (!term.empty()) tx_guanJiaDes->text = LG::St(term);
  const Ref<Object> canvas = UIManager::uiManager->staticCanvas->object();
  forciGuanJiaTip->setParent(canvas, Keep::Local);
  forciGuanJiaTip->setLastSibling();
  UIManager::uiManager->SetChildOpenPannel(forciGuanJiaTip);
  forciGuanJiaTip->setPosition(place);
}

void LobbyGuidePoint::End() {
  running_.stop();
  clear();
  forciGuids.clear();
}

/// Takes away what the present step shows.
void LobbyGuidePoint::clear() {
  forcing_.stop();
  for (const Ref<Object>& ring : clickSave) {
    if (ring && ring->parent()) ring->parent()->get<UI_ClickTip>()->TakeOff();
  }
  clickSave.clear();
  for (const Ref<Object>& cover : forciBtnSave) {
    if (!cover) continue;
    cover->setActive(false);  // at once: the player may press something in this frame
    cover->destroy();
  }
  forciBtnSave.clear();
  if (forciGuanJiaTip) UIManager::uiManager->SetChildClosePannel(forciGuanJiaTip);
}

}  // namespace game
