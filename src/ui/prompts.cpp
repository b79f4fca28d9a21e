// Toasts, and what keeps input away while the game waits.
#include <algorithm>

#include "battle/field/ty_mode_manager.h"
#include "battle/hud/ty_mode_ch_head.h"
#include "engine/anim/animator.h"
#include "engine/base/log.h"
#include "engine/ui/arrange.h"
#include "engine/ui/ui.h"
#include "ui/audio_control.h"
#include "ui/gained_items.h"
#include "ui/ui_description_manager.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_com.h"

namespace game {

namespace {

constexpr float kFade = 0.3f;               ///< seconds of the black mask, in and out
constexpr float kLeastPurchaseWait = 1.9f;  ///< seconds

/// How a toast comes, how many seconds it stays, and what it looks like.
struct ToastKind {
  const char* trigger;
  float seconds;
  const char* look;
};
ToastKind toastKind(int aniID) {
  switch (aniID) {
    case kStackedToast:
      return {"AwakeNotMove", 2, "good"};
    case kStrongToast:
      return {"AwakeStrong", 1, "info"};
    case kLongToast:
      return {"AwakeLongTime", 4, "bad"};
    case kDoneToast:
      return {"", 1, "good"};
    case kLongDoneToast:
      return {"AwakeLongTime", 4, "good"};
    default:
      return {"", 1, "bad"};
  }
}

/// Earlier toasts make room for a new one, away from the window's edge, and go when they said the same.
void moveOn(const Object& canvas, const std::string& name, const std::string& text) {
  constexpr float kStep = 78;
  for (int i = canvas.childCount(); i-- > 0;) {  // the newest is uppermost
    const Ref<Object> toast = canvas.child(i);
    if (toast->name() != name) continue;
    if (toast->getBelow<Label>()->text == text) return toast->destroy();
    const float away = toast->rect().anchorMin.y == 0 ? 1 : -1;
    if (const Ref<Object> body = toast->child("body"))
      body->setAnchoredPosition(body->rect().position + Vec2(0, away * kStep));
  }
}

void fitHeight(Object& toast) {
  constexpr float kMargin = 50;  // around the text
  const float height = toast.getBelow<Label>()->measured().y + kMargin;
  toast.setRectSize({toast.rectSize().x, std::max(toast.rectSize().y, height)});
}

/// In the lobby a toast wraps rather than leave its place.
void fitInto(const Object& place, Object& toast) {
  constexpr float kBesideText = 76;  // icon and margins
  const float room = place.rectSize().x;
  Label& label = *toast.getBelow<Label>();
  const float most = room - kBesideText;
  float width = label.measured().x;
  if (width > most) {
    width = most;
    label.wraps = true;
    label.object().setRectSize({most, label.object().rectSize().y});
  }
  // In the middle of the window, as far as the place reaches
  const float aside = (room - width - kBesideText) / 2;
  const Vec3 middle = place.position();
  toast.setPosition({std::clamp(Canvas::kOrigin.x, middle.x - aside, middle.x + aside), middle.y, middle.z});
}

void showOnTop(const Ref<Object>& object) {
  object->setLastSibling();
  object->setActive(true);
}

/// Toasts go where the camera looks: in a battle between two bases that may be the enemy's.
Ref<Canvas> toastCanvas() {
  if (TYModeManager::me && TYModeManager::me->ty_chHeadPannel) {
    const Ref<TYMode_chHead> heads = TYModeManager::me->ty_chHeadPannel->get<TYMode_chHead>();
    if (heads && heads->cameraInEnemyBase) return heads->enCanvas;
  }
  return UIManager::canvas;
}

}  // namespace

void UIManager::CallPrompt(const std::string& content, int aniID) {
  if (!promptPanel) return;
  const auto [trigger, seconds, look] = toastKind(aniID);
  const Ref<Object> over = toastCanvas()->object();
  const bool isInLobby = bool(pageToasts);
  if (isInLobby) {  // what is said again takes no more room
    for (const Ref<Object>& earlier : lobbyToasts_) {
      if (earlier && earlier->getBelow<Label>()->text == content) earlier->destroy();
    }
  } else if (aniID != kStackedToast) {
    moveOn(*over, promptPanel->name() + "(Clone)", content);
  }
  const Ref<Object> toast = world().copy(promptPanel, over);
  if (aniID == kStackedToast) gainedToast = toast;
  Label& label = *toast->getBelow<Label>();
  label.text = content;
  fitHeight(*toast);
  if (isInLobby) {
    lobbyToasts_.push_back(toast);
    placeToasts();
  }
  if (const Ref<Object> body = toast->child("body")) {
    body->get<Image>()->shape = std::string("toast ") + look;
    body->child(look)->setActive(true);
  }
  if (std::string_view(look) == "bad" && AudioControl::me) AudioControl::me->GoGUIAudio("refuse");
  toast->setActive(true);
  toast->setLastSibling();

  if (isInLobby) {
    if (aniID == kStackedToast && AudioControl::me) AudioControl::me->GoGUIAudio("getCoins");
  } else if (aniID == kStackedToast && promptGridPanel) {
    if (!promptGridPanel->activeSelf()) {
      showOnTop(promptGridPanel);
      openPromptGrid();
    } else if (prGridRuning) {
      for (int i = 0; i < promptGridPanel->childCount(); ++i) promptGridPanel->child(i)->destroy();
      openPromptGrid();
    }
    toast->setParent(promptGridPanel, Keep::Local);
  }
  if (const Ref<Animator> animator = toast->get<Animator>()) animator->setTrigger(trigger);
  start([toast, life = seconds]() -> Routine {
    co_await realSeconds(life);  // also over the menu of a battle that stands still
    if (toast) toast->destroy();
  });
}

bool UIManager::isHome() const {
  Vec2 point{0, 0};
  if (!homeToasts || !world().ui().screenPointOf(*homeToasts, point)) return false;
  const auto stays = [this](const Ref<Object>& widget) {
    for (const Ref<Object>& mask : {waitPannle, waitBuyPannle, maskCanvas, black}) {
      if (mask && widget->isBelow(*mask)) return false;
    }
    return true;
  };
  return std::ranges::none_of(world().ui().hits(point), stays);
}

/// The newest one stands in the free place of this moment: low on the home panel, where earlier ones make
/// room for it upwards, or over the header of what is open. That has room for one, so there they wait beside
/// the screen until it is gone.
void UIManager::placeToasts() {
  std::erase_if(lobbyToasts_, [](const Ref<Object>& toast) { return !toast; });
  if (lobbyToasts_.empty()) return;
  const Ref<Object> place = isHome() ? homeToasts : pageToasts;
  float taken = 0;
  for (auto toast = lobbyToasts_.rbegin(); toast != lobbyToasts_.rend(); ++toast) {
    if (taken > 0 && place == pageToasts) {
      (*toast)->setAnchoredPosition({Canvas::kParked, 0});
      continue;
    }
    fitInto(*place, **toast);
    fitHeight(**toast);
    (*toast)->setPosition((*toast)->position() + Vec3(0, taken, 0));
    taken += (*toast)->rectSize().y;
  }
}

void UIManager::openPromptGrid() {
  cor_promptGridAni.stop();
  prGridRuning = false;
  cor_promptGridAni = start(promptGridAnimation());
}

/// Stacked toasts begin one over the other and open out, faster the more there are.
Routine UIManager::promptGridAnimation() {
  constexpr int kSteps = 120, kMostFast = 32;
  constexpr float kClosed = -84, kOpen = -8, kFast = 6.7f, kSlow = 0.27f;  // canvas units

  co_await seconds(0.03f);
  if (AudioControl::me) AudioControl::me->GoGUIAudio("getCoins");
  prGridRuning = true;
  const int count = promptGridPanel->childCount();
  const float pace = float(count < 4 ? 8 : count < 8 ? 10 : std::clamp(count, 15, 25)) / 15;
  const int fastSteps = std::min(int(kMostFast * pace), kMostFast);
  float spacing = kClosed;
  for (int step = 0; step < kSteps; ++step) {
    spacing = std::min(spacing + (step < fastSteps ? kFast * pace : kSlow * std::min(pace, 1.f)), kOpen);
    promptGridPanel->get<Flow>()->spacing.y = spacing;
    co_await seconds(0.016f);
  }
  promptGridPanel->setActive(false);
  prGridRuning = false;
}

void UIManager::CallGetItemTip(int itemLine, int count) {
  tellGained({.items = {{itemLine, count}}});
}

void UIManager::CallForcePrompt(const std::string& content) {
  start([this, content]() -> Routine {
    forcePrompt->getBelow<Label>()->text = content;
    SetOpenPannel_LastSibling(forcePrompt);
    co_await seconds(1.5f);
    SetClosePannel(forcePrompt);
  });
}

void UIManager::CallWaitPannle(bool wait) {
  waitIsNull = !waitPannle;
  if (waitIsNull) return log::error("waitPannle == null，会导致黑屏不结束");
  if (wait == waitPannle->activeSelf()) return;
  if (wait)
    showOnTop(waitPannle);
  else
    waitPannle->setActive(false);
}

void UIManager::CallWaitBuyPannle(bool wait, const std::string& des) {
  if (!waitBuyPannle) {
    canClosBuyWait = true;
  } else if (wait) {
    ++buyWaits_;
    canClosBuyWait = false;
    buyWaitEnds.stop();
    buyWaitEnds = later(kLeastPurchaseWait, [this] { WaitBuyCanFalse(); });
    if (waitBuyPannle->activeSelf()) return;
    waitBuyPannle->getBelow<Label>()->text = des;
    showOnTop(waitBuyPannle);
  } else if (waitBuyPannle->activeSelf() && --buyWaits_ == 0) {
    start([this]() -> Routine {
      co_await until([] { return canClosBuyWait; });
      if (buyWaits_ == 0) waitBuyPannle->setActive(false);
    });
  }
}

void UIManager::ForceCloseWaitBuy() {
  canClosBuyWait = true;
  buyWaits_ = 0;
  if (waitBuyPannle) waitBuyPannle->setActive(false);
}

void UIManager::ShowCanvasFreezeMask() {
  log::info("ShowCanvasFreezeMask!!!!!!!!!!!!!");
  if (maskCanvas) showOnTop(maskCanvas);
}

void UIManager::HideCanvasFreezeMask() {
  if (maskCanvas) maskCanvas->setActive(false);
}

void UIManager::ShowCanvasBlackMask() {
  ++blackMasks_;
  start([this]() -> Routine {
    b_blacking = true;
    showOnTop(black);
    black->get<Animator>()->setTrigger("In");
    co_await seconds(kFade);
    b_blacking = false;
  });
}

void UIManager::HideCanvasBlackMask() {
  start([this, raised = blackMasks_]() -> Routine {
    co_await until([this] { return !b_blacking; });
    if (raised != blackMasks_) co_return;  // another one was raised, which is cleared by itself
    black->get<Animator>()->setTrigger("Out");
    co_await seconds(kFade);
    if (raised == blackMasks_) black->setActive(false);
  });
}

void UIManager::CallOverPop(const std::string& des, const std::string& btnName) {
  UI_PopCom::me->CallForcePopCom(des, btnName);
  UI_PopCom::me->buttonOK->onClick.set(*UI_PopCom::me, [] { UI_PopCom::me->BtnCloseSet(); });
}

void UIManager::CloseDescription() {
  if (!std::exchange(b_descpriOpen, false)) return;
  if (UI_DescriptionManager::me) UI_DescriptionManager::me->CloseDescription();
}

}  // namespace game
