// What a button answers to the pointer, besides its click.
#pragma once

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// How a button stands out while the pointer is over it.
enum class ButtonLightType {
  image,   ///< a picture lies under it
  color,   ///< its own picture is tinted
  toChid,  ///< an object lies on it
  none,
};

class UI_ButtonFeedBack final : public Behaviour, public PointerHandler {
 public:
  bool mouseInOut = false;  ///< reacts to the pointer coming and going
  Ref<Object> InAudio;      ///< carries a sound, or is a template that does
  ButtonLightType buttonLightType = ButtonLightType::none;
  Ref<Object> selectImage;
  Color selectColor;
  Ref<Object> selectObj;
  Vec2 toVector2{0, 0};       ///< where selectObj goes on the button
  Vec3 removeV3{4000, 0, 0};  ///< where the highlights are put away

  // When it is released
  Ref<Object> UpAudio;
  bool tweenAniON = true;         ///< its movement starts again
  bool selectLightAniON = false;  ///< the light of the chosen button comes to it
  Ref<Object> obj_selectLight;
  Vec2 v2_selectLigth{0, 0};

 protected:
  void started() override;
  void pointerEntered(const Pointer&) override;
  void pointerLeft(const Pointer&) override;
  void pointerUp(const Pointer& pointer) override;

 private:
  void SelectLightToMe(const Ref<Object>& light, Vec2 place);

  Ref<Image> myImage;
  Color saveColor;
};

/// Shows or hides a set of panels with one press.
class UI_ButtonDisHide final : public Behaviour {
 public:
  std::vector<Ref<Object>> pannels;
  void DisPlayPannel() { switchAll(true); }
  void HidePannel() { switchAll(false); }

 private:
  void switchAll(bool shown);
};

}  // namespace game
