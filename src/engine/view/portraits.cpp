#include "engine/view/portraits.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/view/target.h"

namespace eng {

namespace {

struct Frame {
  Vec3 middle;
  float height;
};

/// Around the head if there is one, else around everything.
Frame frameOf(const ModelShape& shape) {
  const ModelMesh mesh(shape, 0.5f);
  const std::vector<Mat4> places = mesh.placesIn(nullptr, 0);
  const auto head = std::find_if(mesh.shape.parts.begin(), mesh.shape.parts.end(),
                                 [](const ModelPart& part) { return part.name == "head"; });
  const bool hasHead = mesh.shape.isFigure && head != mesh.shape.parts.end();
  Vec3 low(1e9f), high(-1e9f);
  for (const ModelVertex& vertex : mesh.vertices) {
    if (hasHead && vertex.part != head - mesh.shape.parts.begin()) continue;
    const Vec3 at = Vec3(places[vertex.part] * Vec4(vertex.at, 1));
    low = glm::min(low, at);
    high = glm::max(high, at);
  }
  const Vec3 size = high - low;
  if (!hasHead) return {(low + high) / 2.f, 1.1f * std::max(size.y, glm::length(Vec2(size.x, size.z)))};
  return {Vec3(0, (low.y + high.y) / 2 - size.y * 0.1f, (low.z + high.z) / 2), 1.34f * size.y};
}

}  // namespace

std::shared_ptr<const ModelShape> Portraits::bareShape(const std::string& model) {
  const auto [entry, isNew] = shapes_.try_emplace(model);
  const auto whole = isNew ? find_(model) : nullptr;
  if (whole) {
    const auto bare = std::make_shared<ModelShape>(flattened(*whole, find_));
    std::erase_if(bare->pieces, [&](const ModelPiece& piece) {
      return std::any_of(bare->parts.begin(), bare->parts.end(),
                         [&](const ModelPart& part) { return part.isProp && part.name == piece.part; });
    });
    entry->second = bare;
  }
  return entry->second;
}

Pixels Portraits::make(const std::string& portrait, int width, int height) {
  const std::size_t colon = std::min(portrait.find(':'), portrait.size());
  const auto shape = bareShape(portrait.substr(0, colon));
  if (!shape) return {width, height, std::vector<std::uint8_t>(std::size_t(width) * std::size_t(height) * 4)};

  const Frame frame = frameOf(*shape);
  const float angle = glm::radians(22.f), distance = frame.height / 2 / std::tan(angle / 2);
  Picture picture;
  picture.isPortrait = true;
  picture.camera = glm::lookAtLH(frame.middle + Vec3(0, 0.12f, -1) * distance, frame.middle, Vec3(0, 1, 0));
  picture.projection = glm::perspectiveLH_NO(angle, float(width) / float(height), 0.1f, distance * 3);
  picture.light.towardsSun = {-0.5f, 0.8f, -0.9f};
  picture.models.push_back(
      {.shape = shape,
       .matrix = glm::translate(Mat4(1), frame.middle) * glm::mat4_cast(rotationBy({0, 194, 0})) *
                 glm::translate(Mat4(1), -frame.middle),
       .colors = portrait.substr(std::min(colon + 1, portrait.size()))});

  const Target target(width, height, 0);
  painter_.draw(picture, target.framebuffer(), width, height, Quality::Full);
  return readFramebuffer(target.framebuffer(), width, height);
}

}  // namespace eng
