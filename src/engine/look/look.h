// What is seen of the 3D scene, as plain state: kept headless too, drawn by the view.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/math.h"
#include "engine/content/assets.h"
#include "engine/scene/component.h"

namespace eng {

/// A low-poly model made of primitives, described in content.
class Model final : public Component {
 public:
  std::shared_ptr<const ModelShape> shape;
  /// Colours that replace the shape's named ones, "camp=2FD0C0;hair=E2AB44".
  std::string colors;
  Color tint;              ///< multiplies all colours; alpha below 1 makes it transparent
  Color glow{0, 0, 0, 0};  ///< added, for hits and marks
  Color outlineColor{0, 0, 0, 0};
  float outlineWidth = 0;  ///< world units
  bool castsShadow = true;
  /// Drawn in the place of this part of the model above it, as a clip moves it there. Parts of that model
  /// which are props are then left out.
  std::string heldBy;
};

/// A short show of sparks, rings, beams or smoke. Starts again when its object is switched off and on.
class Effect final : public Component {
 public:
  std::shared_ptr<const EffectShape> kind;
  Color tint;
  float scale = 1;
  /// Seconds since it began: real ones under a canvas, else game time.
  float age() const { return age_; }
  void advance(float seconds) override { age_ += seconds; }

 protected:
  void workingChanged(bool working) override { age_ = working ? 0 : age_; }

 private:
  float age_ = 0;
};

/// The one with the highest order that works draws the scene.
class Camera final : public Component {
 public:
  int order = 0;
  float fieldOfView = 28;  ///< degrees, vertical
  float orthographicSize =
      0;  ///< half of the height that is seen, as large from near as from far; 0: by angle
  float near = 1, far = 400;
  bool blurred = false;  ///< the picture is softened, behind large panels

  /// Canvas units from the lower left corner; z is the distance, negative behind the camera.
  Vec3 worldToScreen(const Vec3& point) const;
  /// The line of sight through a point of the screen.
  void rayThrough(Vec2 screen, Vec3& from, Vec3& direction) const;
  Mat4 viewMatrix() const;
  Mat4 projection() const;

  /// The one that draws now, or absent.
  static Ref<Camera> main();

 protected:
  void workingChanged(bool working) override;
};

/// What lights the scene: the sun, the sky, and fog, whose colour is behind everything.
struct Daylight {
  Color sun = Color::hex(0xFFE2B8), sky = Color::hex(0x9DBDF0), ground = Color::hex(0x8A7472);
  Color fog = Color::hex(0x5A7F9C);
  Vec3 towardsSun{-0.52f, 1, -0.42f};  ///< from the viewer's left
  float strength = 1.28f, ambient = 0.60f;
  float fogFrom = 56, fogTo = 100;  ///< world units
};

class Light final : public Component, public Daylight {};

}  // namespace eng
