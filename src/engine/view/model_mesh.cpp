/*
 * Turns the pieces of a flattened model into one list of vertices and one of triangles. All of it
 * is built in the constructor, where each vertex notes its part and colour as numbers. placesIn()
 * and colorsWith() later answer with lists in the same numbering, so a clip or a recolouring needs
 * no new triangles.
 */
#include "engine/view/model_mesh.h"

#include <algorithm>
#include <glm/gtc/matrix_transform.hpp>
#include <stdexcept>

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/content/problem.h"
#include "engine/view/primitives.h"

namespace eng {

ModelMesh::ModelMesh(ModelShape flatShape, float detail) : shape(std::move(flatShape)) {
  // The nameless body must be part 0, since partIndex() also answers 0 for names it can't find. A
  // named piece that gets 0 therefore has no part.
  shape.parts.insert(shape.parts.begin(), ModelPart{});
  for (const ModelPiece& piece : shape.pieces) {
    if (!piece.part.empty() && partIndex(piece.part) == 0) {
      throw std::runtime_error("Model " + shape.name + " has no part " + piece.part);
    }
    if (!colorOf(piece.color, shape.colors)) {
      throw std::runtime_error("Model " + shape.name + " has no colour " + piece.color);
    }
    add(piece, detail);
  }
  if (vertices.empty()) return;
  // Starts from a vertex, not from zero, which may lie outside the model. Rest places and clips
  // are not counted in.
  low = high = vertices.front().at;
  for (const ModelVertex& vertex : vertices) {
    low = glm::min(low, vertex.at);
    high = glm::max(high, vertex.at);
  }
}

void ModelMesh::add(const ModelPiece& piece, float detail) {
  const Surface surface = surfaceOf(piece, detail);
  const Quat rotation = rotationBy(piece.angles);
  float foot = 1e9f, top = -1e9f;
  for (const Surface::Corner& corner : surface.corners) {
    const float height = (rotation * corner.at).y;
    foot = std::min(foot, height);
    top = std::max(top, height);
  }
  // Taken before this piece adds vertices: a surface counts its corners from 0, the model from its
  // first piece.
  const auto first = std::uint32_t(vertices.size());
  for (const std::uint32_t corner : surface.triangles) triangles.push_back(first + corner);
  for (const Surface::Corner& corner : surface.corners) {
    const Vec3 at = rotation * corner.at;
    const Vec3 normal = rotation * corner.normal * 32767.f;
    // Measured after turning the piece, 0 at its foot and 1 at its top. Shade runs from 0.80 * 200
    // = 160 to about 208, which fits a byte. A flat piece gets full light instead of a division by
    // zero.
    const float height = top - foot > 0.001f ? (at.y - foot) / (top - foot) : 1;
    vertices.push_back(
        {.at = piece.at + at,
         .part = partIndex(piece.part),
         .color = colorIndex(piece.color),
         .shade = std::uint8_t((0.80f + 0.24f * height) * 200),
         .glow = std::uint8_t(std::clamp(piece.glow, 0.f, 2.5f) * 100),
         .normal = {std::int16_t(normal.x), std::int16_t(normal.y), std::int16_t(normal.z), 0}});
  }
}

std::uint8_t ModelMesh::partIndex(const std::string& part) const {
  for (std::size_t i = 0; i < shape.parts.size(); ++i) {
    if (shape.parts[i].name == part) return std::uint8_t(i);
  }
  return 0;
}

std::uint8_t ModelMesh::colorIndex(const std::string& color) {
  const auto known = std::find(colorNames_.begin(), colorNames_.end(), color);
  // Worked out before push_back(), which may invalidate the iterator. For a new colour it is the
  // old size, where the colour will stand.
  const auto index = std::size_t(known - colorNames_.begin());
  if (known == colorNames_.end()) colorNames_.push_back(color);
  return std::uint8_t(index);
}

std::vector<Vec3> ModelMesh::colorsWith(std::string_view replaced) const {
  OrderedMap<std::string, std::string> named = shape.colors;
  for (const std::string& change : split(replaced, ';')) {
    const std::size_t equals = change.find('=');
    if (equals == std::string::npos) continue;
    const std::string name = change.substr(0, equals);
    if (!shape.colors.contains(name) && std::ranges::find(colorNames_, name) == colorNames_.end()) {
      log::warning("Model " + shape.name + " has no colour " + name + didYouMean(name, colorNames_));
    }
    named[name] = change.substr(equals + 1);
  }
  std::vector<Vec3> colors;
  for (const std::string& name : colorNames_) {
    colors.push_back(linear(colorOf(name, named).value_or(Color::hex(0xFF00FF))));  // hard to miss
  }
  return colors;
}

std::vector<Mat4> ModelMesh::placesIn(const AnimatorState* clip, float time) const {
  std::vector<Mat4> places(shape.parts.size(), Mat4(1));
  // Parents may come later in the list, so each part walks up by itself; models are only a few parts deep
  for (std::size_t i = 1; i < shape.parts.size(); ++i) {
    std::size_t index = i;
    // Ends at the body, where an empty or unknown parent also leads. The limit of eight steps
    // stops parents that form a circle.
    for (int depth = 0; index != 0 && depth < 8; ++depth) {
      const ModelPart& part = shape.parts[index];
      const Pose rest{.offset = part.pivot + part.offset, .angles = part.angles, .scale = part.scale};
      const Mat4 moved = clip ? placeOf(rest) * placeOf(poseAt(*clip, part.name, time)) : placeOf(rest);
      // Turns and scales about the pivot: with pivot height 2 and scale 2, a point at 3 goes to (3
      // - 2) * 2 + 2 = 4. Parents multiply from the left, so they move what is already moved below
      // them.
      places[i] = glm::translate(moved, -part.pivot) * places[i];
      index = partIndex(part.parent);
    }
  }
  return places;
}

Vec3 linear(const Color& color) {
  const auto channel = [](float value) {
    return value <= 0.04045f ? value / 12.92f : std::pow((value + 0.055f) / 1.055f, 2.4f);
  };
  return {channel(color.r), channel(color.g), channel(color.b)};
}

Mat4 placeOf(const Pose& pose) {
  return glm::translate(Mat4(1), pose.offset) * glm::mat4_cast(rotationBy(pose.angles)) *
         glm::scale(Mat4(1), pose.scale);
}

}  // namespace eng
