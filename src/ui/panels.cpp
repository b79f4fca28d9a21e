// Opening, parking and closing of panels.
#include <algorithm>

#include "backend/play_fab_manager.h"
#include "battle/field/standstill.h"
#include "data/state/run_state.h"
#include "engine/anim/animator.h"
#include "engine/anim/tween.h"
#include "engine/content/description.h"
#include "engine/sound/sound.h"
#include "features/harbour/ui_auto_income.h"
#include "features/roster/ui_ch_bag.h"
#include "features/roster/ui_role_set.h"
#include "features/roster/ui_team_edit.h"
#include "features/store/ui_show_get_talent.h"
#include "lobby/lobby_guide_point.h"
#include "lobby/lobby_manager.h"
#include "ui/info_image_tip.h"
#include "ui/set_active_good_false.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_com.h"
#include "ui/ui_pop_show_item.h"

namespace game {

namespace {

constexpr int kOnTop = 99;

/// Replays what a panel shows and sounds like when it opens.
void replay(const Object& panel) {
  // park() leaves the animator and the sound source switched off, so both have to be switched on
  // again here. The trigger is cleared before it is set, so an "Awake" still pending from an
  // earlier opening doesn't add to this one.
  if (const Ref<Animator> animator = panel.get<Animator>()) {
    animator->setEnabled(false);
    animator->setEnabled(true);
    animator->resetTrigger("Awake");
    animator->setTrigger("Awake");
  }
  if (const Ref<SoundSource> sound = panel.get<SoundSource>()) {
    sound->setEnabled(true);
    if (!RunState::audioStop) sound->play();
  }
}

/// What close-all presses; absent when the panel can't be closed that way.
Ref<Object> backButton(const Ref<Object>& panel) {
  // "btn_close" is looked for only when there is no "btn_retrun" at all. A "btn_retrun" without a
  // Button gives null, and the panel is then never remembered for close-all.
  Ref<Object> button = KeyStrings::GetChild(panel, "btn_retrun");
  if (!button) button = KeyStrings::GetChild(panel, "btn_close");
  return button && button->get<Button>() ? button : nullptr;
}

}  // namespace

Ref<UIManager> UIManager::uiManager;
Ref<Canvas> UIManager::canvas;
bool UIManager::openWait = false;
int UIManager::waitsUnderWay = 0;
bool UIManager::toServing = false;
bool UIManager::b_descpriOpen = false;
bool UIManager::b_canSaveDic = false;
bool UIManager::canClosBuyWait = false;

BEHAVIOUR(UIManager) {
  FIELD(staticCanvas);
  FIELD(battleTopCanvas).optional();
  FIELD(trendCanvas).optional();
  FIELD(falseCanvas).optional();
  FIELD(bgCanvas).optional();
  FIELD(promptPanel).optional();
  FIELD(promptGridPanel).optional();
  FIELD(pageToasts).optional();
  FIELD(homeToasts).optional();
  FIELD(forcePrompt).optional();
  FIELD(waitPannle).optional();
  FIELD(waitBuyPannle).optional();
  FIELD(maskCanvas).optional();
  FIELD(black).optional();
  FIELD(descriptionPannel).optional();
  FIELD(jobMettleDesPannel).optional();
  FIELD(dialoguePannel).optional();
  FIELD(btn_closeDescrip).optional();
  FIELD(infoImageTip).optional();
  FIELD(bigBg_role).optional();
  FIELD(bigBg_teamEidt).optional();
  FIELD(main).optional();
  FIELD(mainClosePannels).optional();
  ACTION(HideMainPannel);
  ACTION(SetAllPannelClose);
  ACTION(CloseDescription);
}

void UIManager::created() {
  // Toasts are put on this canvas, too, unless the camera is in the enemy's base.
  canvas = battleTopCanvas ? battleTopCanvas : staticCanvas;
  uiManager = *this;
  b_descpriOpen = false;  // what the last scene explained is gone
  b_canSaveDic = false;
}

void UIManager::started() {
  // A dialogue panel that is inactive in the scene is made active and moved off the screen. From
  // then on it is hidden by its place, not by its active flag.
  if (dialoguePannel && !dialoguePannel->activeSelf()) {
    dialoguePannel->setActive(true);
    park(dialoguePannel);
  }
  if (btn_closeDescrip) btn_closeDescrip->onClick.add(*this, [this] { CloseDescription(); });
  // Outside the lobby idleAtStart() doesn't run, so b_canSaveDic stays false and remember()
  // records nothing. `main` is optional and is touched only below this line.
  if (!LobbyManager::me) return;
  start(idleAtStart());
  main->child("btn_Setting")->setSiblingIndex(main->child("btn_UserLevel")->siblingIndex());
}

/// Nothing can be pressed while the lobby puts itself in order, and no panel is remembered. It knows what is
/// open to the player, and whether the story goes on, before anybody has found a button.
Routine UIManager::idleAtStart() {
  constexpr float kInOrder = 0.6f;
  ShowCanvasFreezeMask();
  co_await seconds(kInOrder);
  // While the guide is under way the mask stays up after the wait, and this routine doesn't come
  // back to lower it.
  if (!LobbyGuidePoint::guideDoing) HideCanvasFreezeMask();
  b_canSaveDic = true;
  list_setOpen.clear();
}

void UIManager::frame() {
  placeToasts();
  // CallWaitPannle sets this when there is no waitPannle. Without the return it would log the same
  // error in each frame. Toasts are placed before it, so they don't depend on that panel.
  if (waitIsNull) return;
  const bool isTold = waitBuyPannle && waitBuyPannle->activeSelf();  // and covers everything, too
  const Ref<PlayFabManager> backend = PlayFabManager::me;
  // One reason is enough to show the wait panel, but an active purchase panel or trouble told by
  // the backend hides it. With waitsUnderWay at 1 and waitBuyPannle active the call gets false;
  // once waitBuyPannle is gone, the next frame passes true.
  const bool isBusy = openWait || waitsUnderWay > 0 || (backend && backend->playerWaits());
  CallWaitPannle(isBusy && !isTold && !(backend && backend->tellsTrouble()));
}

// Moves the panel to the top canvas, or to trendCanvas where there is none, so one of the two must
// be set. The panel may come from falseCanvas, where SetClosePannel leaves it, and may be
// inactive.
void UIManager::SetOpenPannelSetSibling(const Ref<Object>& panel, int _siblingIndex) {
  CloseDescription();  // of something below
  remember(panel);
  panel->setParent(battleTopCanvas ? battleTopCanvas->object() : trendCanvas->object());
  panel->setActive(true);
  // 99 is no index here: it puts the panel after all its siblings, and so above them.
  if (_siblingIndex == kOnTop)
    panel->setLastSibling();
  else
    panel->setSiblingIndex(_siblingIndex);
  SetChildOpenPannel(panel);
}

void UIManager::SetClosePannel(const Ref<Object>& panel) {
  // The button is forgotten first, so that close-all doesn't press it on a closed panel. A null
  // button removes nothing, since remember() never stores null.
  std::erase(list_setOpen, backButton(panel));
  if (falseCanvas) panel->setParent(falseCanvas->object());
  park(panel);
}

// A panel is known by its back button, which is stored once, at the place of its first opening.
// Opening it again while it is listed doesn't move it to the end, and that order decides how
// close-all goes through the panels.
void UIManager::remember(const Ref<Object>& panel) {
  if (!LobbyManager::me || !b_canSaveDic) return;
  const Ref<Object> button = backButton(panel);
  if (button && std::ranges::find(list_setOpen, button) == list_setOpen.end()) list_setOpen.push_back(button);
}

// Closes panels by pressing their own back buttons, so that each runs its own closing code.
// Pop-ups that keep their own open flag go first, then the remembered panels from newest to
// oldest, and then the main panel comes back.
void UIManager::SetAllPannelClose() {
  if (!LobbyManager::me) return;
  if (UI_PopShowItem::me && UI_PopShowItem::me->b_iAmOpen) UI_PopShowItem::me->BtnCloseSet();
  if (UI_PopCom::me && UI_PopCom::me->b_iAmOpen) UI_PopCom::me->Leave();  // also with two answers
  const bool showsHeroes = (UI_RoleSet::me && UI_RoleSet::me->iAmOpen) ||
                           (UI_ChBag::me && UI_ChBag::me->iAmOpen) ||
                           (UI_TeamEdit::me && UI_TeamEdit::me->iAmOpen);
  if (UI_AutoIncome::me && UI_AutoIncome::me->iAmOpen) UI_AutoIncome::me->BtnCloseSet();
  // With nothing to close, the main panel isn't replayed and the background stays as it is.
  if (list_setOpen.empty() && !showsHeroes) return;
  // Pressing a button can lead to SetClosePannel, which erases from list_setOpen, so the loop runs
  // over a copy and asks the live list each time. With A, B and C opened in this order, C is
  // pressed first; if that closes B as well, B is skipped and A follows.
  const std::vector<Ref<Object>> opened = list_setOpen;
  for (auto button = opened.rbegin(); button != opened.rend(); ++button) {
    if (std::ranges::find(list_setOpen, *button) == list_setOpen.end()) continue;  // closed by another
    // A button that isn't active ends the whole run: older panels stay listed, and nothing after
    // the loop happens.
    if (!(*button)->active()) return;
    (*button)->get<Button>()->press();
    // Needed for buttons whose action doesn't go through SetClosePannel; they would otherwise be
    // pressed again next time.
    std::erase(list_setOpen, *button);
  }
  for (const Ref<Object>& panel : mainClosePannels) park(panel);
  SetChildOpenPannel(main);
  ResetBGImage();

  // The flags are read afresh, as the presses above may have closed these panels already.
  if (UI_RoleSet::me && UI_RoleSet::me->iAmOpen) UI_RoleSet::me->BtnCloseSet();
  if (UI_ChBag::me && UI_ChBag::me->iAmOpen) UI_ChBag::me->BtnSetColse();
  if (UI_ShowGetTalent::me && UI_ShowGetTalent::me->iAmOpen) UI_ShowGetTalent::me->BtnCloseSet();
  if (UI_TeamEdit::me && UI_TeamEdit::me->iAmOpen) {
    SetChildClosePannel(UI_TeamEdit::me->object());
    UI_TeamEdit::me->BtnCloseSet();
  }
}

// Undoes park(): back to the origin, with animator and sound on. It changes neither the parent nor
// the active flag, so an inactive panel stays inactive.
void UIManager::SetChildOpenPannel(const Ref<Object>& panel) {
  panel->setAnchoredPosition({0, 0});
  replay(*panel);
}

// Unlike SetClosePannel this leaves the panel under its parent and its button in list_setOpen.
void UIManager::SetChildClosePannel(const Ref<Object>& panel) {
  park(panel);
}

// Works with the active flag alone. A parked panel isn't moved back by it.
void UIManager::ActiveTrue(const Ref<Object>& panel) {
  panel->setActive(true);
  replay(*panel);
}

void UIManager::ActiveFalse(const Ref<Object>& panel) {
  panel->setActive(false);
}

void UIManager::SetActiveGoodTrue(const Ref<Object>& panel, float duration) {
  SetChildOpenPannel(panel);
  if (duration == SetActiveGoodFalse::kForEver) return;
  // The panel keeps one timer, added at first use and armed again later.
  Ref<SetActiveGoodFalse> timer = panel->get<SetActiveGoodFalse>();
  if (!timer) timer = panel->add<SetActiveGoodFalse>();
  timer->_duration = duration;
  timer->startTime = true;
}

void UIManager::HideMainPannel() {
  park(main);
}

// Leaves just the child named "mianBG" active. bgCanvas must be set when this is called.
void UIManager::ResetBGImage() {
  for (int i = 0; i < bgCanvas->object().childCount(); ++i) {
    const Ref<Object> background = bgCanvas->object().child(i);
    background->setActive(background->name() == "mianBG");
  }
}

void UIManager::DotWeenActive(const Ref<Object>& object) {
  const Ref<Tween> tween = object->get<Tween>();
  if (!tween) return;
  tween->setEnabled(true);
  tween->restart();
}

void UIManager::RestGrid(const Ref<Object>& panel) {
  panel->setLocalPosition({0, 0, 0});
}

// Puts the panel below its origin by its own height: one that is 400 high goes to y = -400.
void UIManager::RestGridForceY(const Ref<Object>& panel) {
  panel->setLocalPosition({0, -panel->rectSize().y, 0});
}

// Hides a panel by moving it away, not by deactivating it. activeSelf() therefore stays true, and
// a check of that flag doesn't tell whether the panel can be seen.
void UIManager::park(const Ref<Object>& panel) {
  if (const Ref<Animator> animator = panel->get<Animator>()) animator->setEnabled(false);
  if (const Ref<SoundSource> sound = panel->get<SoundSource>()) sound->setEnabled(false);
  Standstill::clock.letGo(panel);
  Standstill::battle.letGo(panel);
  panel->setAnchoredPosition({Canvas::kParked, 0});
}

}  // namespace game
