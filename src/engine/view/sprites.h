// Flat pictures inside the 3D scene: soft spots, rings, stars and smoke.
#pragma once

#include <vector>

#include "engine/look/effect_shape.h"
#include "engine/view/gl.h"

namespace eng {

struct Sprite3d {
  SpriteForm form = SpriteForm::Spot;
  float detail = 0.5f;  ///< softness, thickness or number of points
  Vec3 at{0};
  Vec3 right{1, 0, 0}, up{0, 1, 0};  ///< from the middle to the right and upper edge
  Color color;
  bool isLight = false;  ///< brightens what is behind instead of covering it
};

class SpritePainter {
 public:
  SpritePainter();
  /// Into the current framebuffer, over what is there, hidden by what is nearer.
  void draw(const std::vector<Sprite3d>& sprites, const Mat4& camera);

 private:
  gl::Program program_;
  gl::VertexArray layout_;
  gl::Buffer vertices_;
};

}  // namespace eng
