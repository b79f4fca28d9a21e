/*
 * Gives a button its answers to the pointer and switches sets of panels. Entering and leaving form
 * a pair chosen by buttonLightType: what one puts on the button the other takes away, and both do
 * nothing unless mouseInOut is set. Releasing does not depend on that switch and has its own
 * sound, movement and light. The panel actions share one routine, which hands the panels to
 * UIManager.
 */
#include "ui/ui_button_feed_back.h"

#include "engine/content/description.h"
#include "lobby/lobby_manager.h"
#include "ui/audio_control.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

void play(const Ref<Object>& sound) {
  if (AudioControl::me) AudioControl::me->GoAuodio(sound);
}

}  // namespace

BEHAVIOUR(UI_ButtonFeedBack) {
  FIELD(mouseInOut);
  FIELD(InAudio).optional();
  FIELD(buttonLightType);
  FIELD(selectImage).optional();
  FIELD(selectColor);
  FIELD(selectObj).optional();
  FIELD(toVector2);
  FIELD(removeV3);
  FIELD(UpAudio).optional();
  FIELD(tweenAniON);
  FIELD(selectLightAniON);
  FIELD(obj_selectLight).optional();
  FIELD(v2_selectLigth);
}

BEHAVIOUR(UI_ButtonDisHide) {
  FIELD(pannels).optional();
  ACTION(DisPlayPannel);
  ACTION(HidePannel);
}

void UI_ButtonFeedBack::started() {
  myImage = object().get<Image>();
  // The tint is read once, so leaving the button brings back this colour even if other code has
  // changed it since.
  if (myImage) saveColor = myImage->tint;
}

void UI_ButtonFeedBack::pointerEntered(const Pointer&) {
  if (!mouseInOut) return;
  play(InAudio);
  if (buttonLightType == ButtonLightType::toChid && selectObj) {
    SelectLightToMe(selectObj, toVector2);
    selectObj->setFirstSibling();
  } else if (buttonLightType == ButtonLightType::color && myImage) {
    myImage->tint = selectColor;
  } else if (buttonLightType == ButtonLightType::image && selectImage) {
    // The picture keeps its own parent and takes over the button's local position, so the two meet
    // only if their parents lie alike.
    selectImage->setLocalPosition(object().localPosition());
  }
}

void UI_ButtonFeedBack::pointerLeft(const Pointer&) {
  if (!mouseInOut) return;
  if (buttonLightType == ButtonLightType::toChid && selectObj) {
    // It remains a child of this button while put away, until another button takes it.
    selectObj->setLocalPosition(removeV3);
  } else if (buttonLightType == ButtonLightType::color && myImage) {
    myImage->tint = saveColor;
  } else if (buttonLightType == ButtonLightType::image && selectImage) {
    selectImage->setLocalPosition(removeV3);
  }
}

void UI_ButtonFeedBack::pointerUp(const Pointer& pointer) {
  pointer.passOn();
  play(UpAudio);
  if (tweenAniON) UIManager::DotWeenActive(object());
  if (selectLightAniON && obj_selectLight) SelectLightToMe(obj_selectLight, v2_selectLigth);
}

void UI_ButtonFeedBack::SelectLightToMe(const Ref<Object>& light, Vec2 place) {
  light->setParent(object(), Keep::Local);
  // Scale and place are set after the change of parent because they are relative to the button.
  light->setLocalScale({1, 1, 1});
  light->setLocalPosition({place, 0});
}

void UI_ButtonDisHide::switchAll(bool shown) {
  bool hasHome = false;
  for (const Ref<Object>& panel : pannels) {
    const bool isHome = panel->name() == "0_Main";
    if (shown)
      UIManager::uiManager->SetChildOpenPannel(panel);
    else
      UIManager::uiManager->SetChildClosePannel(panel);
    if (shown && !isHome) panel->setLastSibling();  // other panels leave the resources on top
    hasHome |= isHome;
  }
  UIManager::uiManager->CloseDescription();
  // The camera is switched once, after the whole set, and only if the home panel was in it.
  if (!hasHome) return;
  if (shown)
    LobbyManager::me->ShowHomeCamera();
  else
    LobbyManager::me->HideHomeCamera();
}

}  // namespace game
