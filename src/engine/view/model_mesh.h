// Described models as triangles, ready for the graphics memory.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/anim/controller.h"
#include "engine/base/math.h"
#include "engine/look/whole_model.h"

namespace eng {

struct ModelVertex {
  Vec3 at;
  std::uint8_t part;
  std::uint8_t color;
  std::uint8_t shade;      ///< painted light from the foot of each piece to its top, times 200
  std::uint8_t glow;       ///< times 100
  std::int16_t normal[4];  ///< times 32767; the last is unused
};

struct ModelMesh {
  /// From a flattened shape. `detail` 1 is for figures of about 100 pixels.
  ModelMesh(ModelShape flatShape, float detail);

  /// The pieces' colours after "name=RRGGBB;..." replaced named ones, in linear light.
  std::vector<Vec3> colorsWith(std::string_view replaced) const;
  /// Where a clip has moved each part; all at rest without one.
  std::vector<Mat4> placesIn(const AnimatorState* clip, float time) const;

  std::vector<ModelVertex> vertices;
  std::vector<std::uint32_t> triangles;
  Vec3 low{0}, high{0};  ///< the corners of the space it takes
  ModelShape shape;      ///< its first part is the body, without a name

 private:
  std::uint8_t colorIndex(const std::string& color);
  std::uint8_t partIndex(const std::string& part) const;
  void add(const ModelPiece& piece, float detail);

  std::vector<std::string> colorNames_;  ///< names or RRGGBB, as the pieces have them
};

/// From sRGB to linear light.
Vec3 linear(const Color& color);
Mat4 placeOf(const Pose& pose);

}  // namespace eng
