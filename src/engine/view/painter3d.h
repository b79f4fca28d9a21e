// Draws lists of models and effects with light, shadow and fog.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/look/look.h"
#include "engine/view/model_mesh.h"

namespace eng {

struct DrawnModel {
  std::shared_ptr<const ModelShape> shape;
  Mat4 matrix{1};
  std::string colors;  ///< as Model::colors
  Color tint{};
  Color glow{0, 0, 0, 0};
  Color outlineColor{0, 0, 0, 0};
  float outlineWidth = 0;
  bool castsShadow = true;
  const AnimatorState* clip = nullptr;  ///< moves its parts
  float clipTime = 0;
  int holder = -1;  ///< the model before it whose part `heldBy` holds it; the matrix counts from there
  std::string heldBy;
  bool holdsOthers = false;  ///< instead of its own props
};

struct DrawnEffect {
  std::shared_ptr<const EffectShape> kind;
  Mat4 matrix{1};
  Color tint{};
  float age = 0;  ///< seconds
};

/// All that one camera sees.
struct Picture {
  Mat4 camera{1};      ///< from world to view
  Mat4 projection{1};  ///< left-handed: z grows with the distance
  Daylight light;
  bool blurred = false;
  bool isPortrait = false;  ///< nothing behind the models, neither fog nor shadow
  bool isSmall = false;     ///< nobody sees how fine its models are
  std::vector<DrawnModel> models;
  std::vector<DrawnEffect> effects;
};

/// From smooth edges and fine shadows to neither; the two lower ones are for drawing without a graphics card.
enum class Quality { Full, Plain, Fast };

class Painter3d {
 public:
  explicit Painter3d(FindModel find);
  ~Painter3d();

  /// Fills a framebuffer of that size. Models whose description is wrong are logged once and left out.
  void draw(const Picture& picture, unsigned framebuffer, int width, int height, Quality quality);
  /// Only the effects, over what the current framebuffer holds.
  void drawEffects(const Picture& picture);

 private:
  struct Data;
  std::unique_ptr<Data> data_;
};

}  // namespace eng
