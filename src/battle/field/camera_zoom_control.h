// Leads the battle's camera closer to the field, and over it.
#pragma once

#include "engine/look/look.h"
#include "game.h"

namespace game {

/// On the main camera, which looks along z. The wheel, two fingers and a button switch between the overview
/// and a close look; there a swipe moves the camera. Battles with two bases do without.
class CameraZoomControl final : public Behaviour {
 public:
  bool lockCamera = true;  ///< until the battle has opened, and while the camera comes closer or goes back
  bool zoomOver = false;   ///< it is close

  void ZoomToBig();
  void ZoomToSmall();
  /// The button: to the other of the two, unless the camera is on its way.
  void BtnCameraZoomChange();

 protected:
  void started() override;
  void frame() override;

 private:
  /// `towards` is a place of the picture, from -1 to 1, that stays in view.
  void zoom(bool closer, Vec2 towards = {0, 0});
  void followWheel();
  void followFingers();
  /// Two fingers have moved apart.
  static bool isEnlarge(Vec2 old1, Vec2 old2, Vec2 new1, Vec2 new2);
  void followSwipe();
  /// `way` is that of the pointer.
  void pan(Vec2 way);

  bool awakeOver = false;
  bool moving = false;    ///< a swipe has set it in motion
  Vec3 startV3{0, 0, 0};  ///< the overview
  float _zoomFloat = 0;   ///< half the way down to the close look
  Vec2 touchFirst{0, 0};
  Vec2 oldPosition1{0, 0}, oldPosition2{0, 0};  ///< of two fingers, a frame ago
  bool isSwiping_ = false;
};

}  // namespace game
