/*
 * Turns touches and the wheel into moves and zooms of an orthographic camera over a bounded map.
 * While one finger is down, its movement goes to Slide in every frame; its release hands the whole
 * swipe to StartAutoSlide, whose routine goes on calling Slide at a falling speed. Slide is also
 * what keeps the view within the map, by way of SetPosX and SetPosY, while the zooms change only
 * orthographicSize. Input counts only once GameManager reports the opening camera movement as
 * over.
 */
#include "battle/field/camera_slider.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "battle/field/game_manager.h"
#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "engine/ui/input.h"
#include "engine/ui/ui.h"

namespace game {

BEHAVIOUR(CameraSlider) {}

namespace {

constexpr float max_allow_width = 3072, max_allow_height = 3072;
constexpr float kClosest = 150;    ///< half of the height that is seen
constexpr float kWheelZoom = 500;  ///< a second, while fingers move
constexpr float kWheelStep = 40;
constexpr float maxtime = 3, kSlowdown = 10;  ///< of a glide
constexpr float kTap = 0.01f;                 ///< seconds; anything shorter isn't a swipe
constexpr float kNoTime = 0.000001f;

}  // namespace

void CameraSlider::created() {
  camera = object().get<Camera>();
  if (!camera) log::error("need camera component");
}

void CameraSlider::frame() {
  if (!camera || !GameManager::gameManager || !GameManager::gameManager->cameraStartAniOver) return;
  // Added before the touches are read, so the frame in which the finger lifts still counts towards
  // the swipe's time.
  if (touchBeg) timeTouch += gameClock().delta();
  const Input& input = world().input();
  if (input.wheel() != 0) input.wheel() > 0 ? ZoomIn(kWheelStep) : ZoomOut(kWheelStep);
  if (input.touches().size() == 2) return followTwo();
  // With any number of fingers but two the old distance is void. Three or more do nothing else.
  distanceScale = 0;
  if (input.touches().size() == 1) followOne();
}

void CameraSlider::followOne() {
  const Input::Touch& touch = world().input().touches()[0];
  Slide(touch.moved.x, touch.moved.y);
  if (touch.phase == Input::Phase::Began) {
    // A new touch catches the map while it is still gliding.
    glide_.stop();
    touch_beg = touch.position;
    timeTouch = kNoTime;
    touchBeg = true;
  } else if (touch.phase == Input::Phase::Ended) {
    touchBeg = false;
    StartAutoSlide(touch_beg, touch.position);
  }
}

void CameraSlider::followTwo() {
  touchBeg = false;
  const auto& touches = world().input().touches();
  const auto any = [&](Input::Phase phase) {
    return std::ranges::count(touches, phase, &Input::Touch::phase) > 0;
  };
  const float distance = glm::distance(touches[0].position, touches[1].position);
  if (any(Input::Phase::Began)) distanceScale = distance;
  if (!any(Input::Phase::Moved)) return;
  const float step = gameClock().delta() * kWheelZoom;
  if (distance > distanceScale) ZoomOut(step);
  if (distance < distanceScale) ZoomIn(step);
  distanceScale = distance;
}

// orthographicSize is half the height, and the width follows from the screen's shape: size 150 on
// a screen twice as wide as high gives 600 by 300.
Vec2 CameraSlider::view() const {
  const Vec2 screen = world().ui().visibleSize();
  return {2 * camera->orthographicSize * screen.x / screen.y, 2 * camera->orthographicSize};
}

// Subtracting makes the map follow the finger. The position is the view's centre, so it stops half
// a view from each edge: with a view 600 wide, x stays between 300 and 2772.
void CameraSlider::Slide(float dx, float dy) {
  object().setPosition(object().position() - Vec3(dx, dy, 0));
  const Vec3 at = object().position();
  const Vec2 seen = view();
  if (at.x <= seen.x / 2) SetPosX(0);
  if (at.x >= max_allow_width - seen.x / 2) SetPosX(max_allow_width - seen.x);
  if (at.y <= seen.y / 2) SetPosY(0);
  if (at.y >= max_allow_height - seen.y / 2) SetPosY(max_allow_height - seen.y);
}

void CameraSlider::SetPosX(float offset) {
  const Vec3 at = object().position();
  object().setPosition({offset + view().x / 2, at.y, at.z});
}

void CameraSlider::SetPosY(float offset) {
  const Vec3 at = object().position();
  object().setPosition({at.x, offset + view().y / 2, at.z});
}

void CameraSlider::ZoomOut(float delta) {
  camera->orthographicSize += delta;
  const Vec2 screen = world().ui().visibleSize();
  // Solves view().x == max_allow_width for the size. On a screen of 1920 by 1080 the limit is 1080
  // * 3072 * 0.5 / 1920 = 864.
  if (view().x >= max_allow_width) camera->orthographicSize = screen.y * max_allow_width * 0.5f / screen.x;
}

void CameraSlider::ZoomIn(float delta) {
  camera->orthographicSize = std::max(camera->orthographicSize - delta, kClosest);
}

void CameraSlider::StartAutoSlide(Vec2 origin, Vec2 end) {
  if (timeTouch < kTap) return;
  glide_.stop();
  const Vec2 way = end - origin;
  // 300 units in 0.2 seconds give a speed of 15, which kSlowdown uses up in 1.5 seconds. Above 30,
  // maxtime ends the glide first. The routine multiplies the speed by the whole way, not by a unit
  // vector, so a longer swipe gains twice.
  const float speed = glm::length(way) / timeTouch / 100;
  const auto place = [](Vec2 at) { return "(" + numberText(at.x) + ", " + numberText(at.y) + ")"; };
  log::info("slide map ,speed = " + numberText(speed) + "  touchTime=" + numberText(timeTouch) + " posended" +
            place(end) + "  beg" + place(origin));
  timeTouch = kNoTime;
  glide_ = start([this, way, speed]() -> Routine {
    float now = speed;
    for (float elapsed = 0; elapsed < maxtime && now >= 0;) {
      co_await nextFrame();
      const float delta = gameClock().delta();
      elapsed += delta;
      now -= kSlowdown * delta;
      if (now >= 0) Slide(delta * now * way.x, delta * now * way.y);
    }
  });
}

}  // namespace game
