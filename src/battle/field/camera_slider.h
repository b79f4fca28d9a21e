// Leads a camera freely over a large map.
#pragma once

#include "engine/look/look.h"
#include "game.h"

namespace game {

/// For maps that no picture shows whole: on an orthographic camera that looks along z at an area of 3072 by
/// 3072. One finger or the mouse pulls the map, which glides on after a swipe; two fingers or the wheel
/// change how much is seen.
class CameraSlider final : public Behaviour {
 public:
  /// Moves the camera the other way, and holds the view inside the map.
  void Slide(float dx, float dy);
  // To the view's left and lower edge
  void SetPosX(float offset);
  void SetPosY(float offset);
  // More or less of the map is seen
  void ZoomOut(float delta);
  void ZoomIn(float delta);
  /// The map glides on after a swipe between two points of the screen.
  void StartAutoSlide(Vec2 origin, Vec2 end);

 protected:
  void created() override;
  void frame() override;

 private:
  void followOne();
  void followTwo();
  /// Width and height of what is seen.
  Vec2 view() const;

  Ref<Camera> camera;
  RoutineHandle glide_;
  float distanceScale = 0;  ///< between two fingers, when they last moved
  bool touchBeg = false;
  Vec2 touch_beg{0, 0};         ///< where the swipe began
  float timeTouch = 0.000001f;  ///< seconds that it has lasted
};

}  // namespace game
