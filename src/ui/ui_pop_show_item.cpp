/*
 * Reveals won rewards one after the other in a box that serves one request at a time. Icons are
 * made in saveGrid and move to a visible grid when their turn comes. Requests pass through
 * inTurn(), which runs them at once or queues them while b_iAmOpen is set; BtnCloseSet() clears
 * the box and starts the next. The routines do the timed part, and closing stops them.
 */
#include "ui/ui_pop_show_item.h"

#include "backend/play_fab_manager.h"
#include "engine/anim/animator.h"
#include "engine/base/finally.h"
#include "engine/content/description.h"
#include "engine/sound/sound.h"
#include "engine/ui/input.h"
#include "engine/ui/ui.h"
#include "lobby/lobby_guide_point.h"
#include "ui/audio_control.h"
#include "ui/box_parts.h"
#include "ui/reward_cells.h"
#include "ui/sounds.h"
#include "ui/ui_description.h"
#include "ui/ui_effect_manager.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

constexpr float kBeforeFirst = 0.6f, kBeforeEffect = 0.05f, kAfterEffect = 0.055f;  ///< seconds

/// Each reward comes with the same burst, whatever its quality.
void UIEffectFrmQuality(const Ref<Object>& icon) {
  constexpr int kBurst = 17;
  UIEffectManager::me->CallUIEffectFrmChild(kBurst, icon, 2);
  AudioControl::me->GoGUIAudioFormChild(sounds::kReward);
}

}  // namespace

Ref<UI_PopShowItem> UI_PopShowItem::me;

BEHAVIOUR(UI_PopShowItem) {
  FIELD(buttonOK);
  FIELD(btn_BG);
  FIELD(tx_title);
  FIELD(tx_des);
  FIELD(itemCach);
  FIELD(effectIcon);
  FIELD(saveGrid);
  FIELD(destroysGrid);
  FIELD(effectGrid);
  ACTION(BtnCloseSet);
}

void UI_PopShowItem::started() {
  me = *this;
}

void UI_PopShowItem::frame() {
  // Collects presses over the frames until the reveal routine clears the flag.
  isHurried_ |= world().input().buttonDown(0);
}

Ref<Object> UI_PopShowItem::SetIconSprite(const Reward& reward) {
  const Ref<Object> icon = world().copy(itemCach, saveGrid);
  try {
    showReward(*icon, reward);
    if (reward.kind == Reward::Weapon || reward.kind == Reward::Gem)
      icon->get<UI_Description>()->setEnabled(false);  // their own panels say more now
  } catch (...) {
    // A half-filled copy would otherwise stay behind in saveGrid when the error goes on to the
    // caller.
    icon->destroy();
    throw;
  }
  return icon;
}

std::vector<Ref<Object>> UI_PopShowItem::CreatIcons(const std::vector<Reward>& itemList) {
  std::vector<Ref<Object>> icons;
  for (const Reward& reward : itemList) {
    // Guarded one by one, so a reward that fails doesn't stop the rest. The result can then be
    // shorter than the list.
    guarded(*this, [&] { icons.push_back(SetIconSprite(reward)); });
  }
  return icons;
}

void UI_PopShowItem::CallItemShowCom(const std::vector<Reward>& itemList, const std::string& des,
                                     const std::string& btnName, const std::string& title) {
  // The icons are made right away, even if the box is open and their reveal has to wait in the
  // queue.
  CallGetObjectShow(CreatIcons(itemList), des, btnName, title);
}

void UI_PopShowItem::CallGetObjectShow(const std::vector<Ref<Object>>& icons, const std::string& des,
                                       const std::string& btnName, const std::string& title) {
  // Captures copies, since the function may run long after the caller's arguments are gone.
  inTurn([=, this] {
    CallGetOpenSet(title, des);
    CallGetObjectShow(icons, btnName);
  });
}

void UI_PopShowItem::inTurn(std::function<void()> show) {
  if (b_iAmOpen)
    waiting_.push_back(std::move(show));
  else
    show();
}

// Neither queues nor opens the box: it continues one that is open already, as
// CallGetObjectPrioShow() leaves it, and brings back the button hidden there.
void UI_PopShowItem::CallGetObjectShow(const std::vector<Ref<Object>>& icons, const std::string& btnName) {
  CallGetCloseSet(btnName);
  start(CallGetObjectShowMoreIE(icons));
}

void UI_PopShowItem::CallGetObjectShow(const Ref<Object>& icon, const std::string& des,
                                       const std::string& btnName, const std::string& title) {
  inTurn([=, this] {
    CallGetOpenSet(title, des);
    CallGetCloseSet(btnName);
    start(CallGetObjectShowIE(icon));
  });
}

void UI_PopShowItem::CallNewGameGuidePop(const Ref<Object>& icon, const std::string& btnName, int _guideID) {
  inTurn([=, this] {
    // Passes through inTurn() a second time, but the box is still closed at this point, so it runs
    // at once. The action set below then replaces the plain closing that it gave the button.
    CallGetObjectShow(icon, "", btnName);
    buttonOK->onClick.set(*this, [this, _guideID] {
      LobbyGuidePoint::me->ShowGuide(_guideID);  // which waits until nothing is shown here any more
      BtnCloseSet();
    });
  });
}

void UI_PopShowItem::CallGetObjectPrioShow(int _count, const std::string& title) {
  inTurn([=, this] {
    CallGetOpenSet(title, "");
    buttonOK->object().setActive(false);
    start(CallGetObjectShowIE(_count));
  });
}

void UI_PopShowItem::CallGetOpenSet(const std::string& title, const std::string& des) {
  b_iAmOpen = true;
  btn_BG->setEnabled(false);
  UIManager::uiManager->SetOpenPannel_LastSibling(object());
  destroysGrid->setActive(true);
  tx_title->text = title;
  showAnew(tx_title->object());
  tx_des->text = des;
}

void UI_PopShowItem::CallGetCloseSet(const std::string& btnName) {
  setCaption(buttonOK, btnName);
  showAnew(buttonOK->object());
  buttonOK->onClick.set(*this, [this] { BtnCloseSet(); });
}

Routine UI_PopShowItem::CallGetObjectShowMoreIE(std::vector<Ref<Object>> icons) {
  buttonOK->object().setLocalScale(Vec3(0));
  UIManager::uiManager->ShowCanvasFreezeMask();
  // Undoes the mask and the button's zero size at whatever point the routine ends; otherwise the
  // player would be stuck in the box.
  const Finally canLeave(*this, [this] {
    UIManager::uiManager->HideCanvasFreezeMask();
    buttonOK->object().setLocalScale(Vec3(1));
  });
  co_await seconds(kBeforeFirst);
  isHurried_ = false;  // the press that opened it, or a second one
  for (const Ref<Object>& icon : icons) {
    icon->setParent(destroysGrid, Keep::Local);
    scrollToLast();
    UIManager::DotWeenActive(icon);
    // Unhurried, an icon takes 0.05 + 0.055 seconds, so ten take about a second. After a press the
    // remaining ones come without waits and without the burst, but still with their own animation
    // and sound.
    if (!isHurried_) {
      co_await seconds(kBeforeEffect);
      UIEffectFrmQuality(icon);
    }
    ShowAniAndAudio(*icon);
    if (!isHurried_) co_await seconds(kAfterEffect);
  }
}

void UI_PopShowItem::scrollToLast() {
  // The sizes read below must already include the icon that was just added.
  world().ui().layOut();
  const float hidden = destroysGrid->rectSize().y - destroysGrid->parent()->rectSize().y;
  // Content 900 high in a parent of 500 hides 400 and moves by 200, which brings the lower edges
  // together if it was centred.
  if (hidden > 0) destroysGrid->setLocalPosition({0, hidden / 2, 0});
}

Routine UI_PopShowItem::CallGetObjectShowIE(Ref<Object> icon) {
  co_await seconds(kBeforeFirst);
  effectGrid->setActive(true);  // in the middle, as large as it is
  icon->setParent(effectGrid, Keep::Local);
  UIManager::DotWeenActive(icon);
  ShowAniAndAudio(*icon);
}

Routine UI_PopShowItem::CallGetObjectShowIE(int count) {
  effectGrid->setActive(true);
  for (int i = 0; i < count; ++i) world().copy(effectIcon, effectGrid);
  co_await until([] { return PlayFabManager::me->talentBoxIsGetOver; });
  ClearDesGrid(effectGrid);
}

void UI_PopShowItem::ShowAniAndAudio(const Object& icon) {
  if (const Ref<Animator> animator = icon.get<Animator>()) {
    // Switching off and on and dropping a pending trigger make the entrance start afresh, also on
    // an icon that has played it before.
    animator->setEnabled(false);
    animator->setEnabled(true);
    animator->resetTrigger("Awake");
    animator->setTrigger("Awake");
  }
  if (const Ref<SoundSource> sound = icon.get<SoundSource>()) sound->play();
}

void UI_PopShowItem::BtnCloseSet() {
  // Must be cleared before next() runs, because a waiting request may call inTurn() again and
  // would only queue itself anew.
  b_iAmOpen = false;
  stopRoutines();
  UIManager::uiManager->SetClosePannel(object());
  ClearDesGrid(destroysGrid);
  ClearDesGrid(effectGrid);
  // While requests wait, saveGrid still holds the icons they are going to reveal.
  if (waiting_.empty()) return ClearDesGrid(saveGrid);
  // Taken out of the queue before it runs, so the queue can change meanwhile without touching the
  // running function.
  const std::function<void()> next = std::move(waiting_.front());
  waiting_.pop_front();
  next();
}

}  // namespace game
