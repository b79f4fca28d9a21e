/*
 * Makes small pictures of single models on a transparent background. A model's shape is freed of
 * its props once and kept, then measured to place the camera, drawn by the shared painter into a
 * target that lives for one call, and read back as pixels.
 */
#include "engine/view/portraits.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/view/target.h"

namespace eng {

namespace {

/// Which part of a model is shown, and from where.
struct Frame {
  Vec3 middle;
  float height;
  float turn = 194;  ///< degrees; nearly towards the viewer
  float tilt = 0;    ///< lays long things across the picture
  Vec3 from{0, 0.12f, -1};
};

/// `aspect`: the picture's width as a share of its height.
Frame frameOf(const ModelShape& shape, float aspect) {
  // A coarse mesh, only for measuring, with its parts placed as they are without a clip.
  const ModelMesh mesh(shape, 0.5f);
  const std::vector<Mat4> places = mesh.placesIn(nullptr, 0);
  const std::vector<ModelPart>& parts = mesh.shape.parts;
  const auto head = std::ranges::find(parts, "head", &ModelPart::name);
  // A thing without arms is nearly all head, and shown whole
  const auto isArm = [](const ModelPart& part) { return part.name.starts_with("arm"); };
  const bool hasHead = shape.isFigure && head != parts.end() && std::ranges::any_of(parts, isArm);
  Vec3 low(1e9f), high(-1e9f);
  // Widens the limits by the corners that `counts` accepts. They aren't reset between calls, so a
  // second one adds to the first.
  const auto meet = [&](const auto& counts) {
    for (const ModelVertex& vertex : mesh.vertices) {
      const Vec3 at = Vec3(places[vertex.part] * Vec4(vertex.at, 1));
      if (!counts(vertex, at)) continue;
      low = glm::min(low, at);
      high = glm::max(high, at);
    }
  };
  meet([&](const ModelVertex& vertex, const Vec3&) {
    return !hasHead || vertex.part == head - parts.begin();
  });
  const Vec3 size = high - low;
  if (hasHead) {
    // Taken from the head alone, before the arms widen the limits. The middle lies a tenth of the
    // head's height lower, to make room for the shoulders.
    const float middle = (low.y + high.y) / 2 - size.y * 0.1f, depth = (low.z + high.z) / 2, chin = low.y;
    // Hands that are raised beside the head fit in, too, as broad hats do
    meet([&](const ModelVertex& vertex, const Vec3& at) { return at.y > chin && isArm(parts[vertex.part]); });
    const float width = high.x - low.x;
    // The largest need wins: a head 1 high and 1 wide with hands that make it 1.5 wide gives 1.34,
    // 1.07 and, in a square picture, 1.71.
    return {Vec3((low.x + high.x) / 2, middle, depth),
            std::max({1.34f * size.y, 1.07f * size.x, 1.14f * width / aspect})};
  }
  if (shape.isGround) {  // a map, which fills the picture
    const float height = std::min(size.x / aspect, size.z) * 0.7f;
    return {.middle = (low + high) / 2.f, .height = height, .turn = 0, .from = {0, 0.85f, -0.53f}};
  }
  // The diagonal over the ground is used, so that the thing fits however it is turned.
  Frame frame{(low + high) / 2.f, 1.1f * std::max(size.y, glm::length(Vec2(size.x, size.z)))};
  if (shape.isFigure) {  // seen nearly from the front, but wings from above: they are thin
    frame.height = 1.2f * std::max(size.y, (0.97f * size.x + 0.25f * size.z) / aspect);
    const auto isWing = [](const ModelPart& part) { return part.name.starts_with("wing"); };
    if (std::ranges::any_of(parts, isWing)) {
      frame.height *= 0.86f;
      frame.from = {0, 0.75f, -0.66f};
    }
    return frame;
  }
  // Things that are long along z are turned to show their side.
  if (size.z > 1.5f * size.x) frame.turn = 75;
  if (std::max(size.y, size.z) > 2 * size.x) frame.tilt = size.y > size.z ? 40 : -30;
  return frame;
}

}  // namespace

std::shared_ptr<const ModelShape> Portraits::bareShape(const std::string& model) {
  // An unknown model leaves an empty entry, so it is searched for only once.
  const auto [entry, isNew] = shapes_.try_emplace(model);
  const auto whole = isNew ? find_(model) : nullptr;
  if (whole) {
    // A copy, as the shape that was found is shared and must keep its props. Only the props'
    // pieces go; the parts stay.
    const auto bare = std::make_shared<ModelShape>(flattened(*whole, find_));
    for (const ModelPart& part : bare->parts) {
      if (part.isProp)
        std::erase_if(bare->pieces, [&](const auto& piece) { return piece.part == part.name; });
    }
    entry->second = bare;
  }
  return entry->second;
}

Pixels Portraits::make(const std::string& model, const std::string& colors, int width, int height) {
  const auto shape = bareShape(model);
  // All bytes are zero, so the picture is wholly transparent.
  if (!shape) return {width, height, std::vector<std::uint8_t>(std::size_t(width) * std::size_t(height) * 4)};

  const Frame frame = frameOf(*shape, float(width) / float(height));
  // From here the frame's height just fills the angle of view: a height of 2 gives 1 / tan(11°),
  // about 5.1.
  const float angle = glm::radians(22.f), distance = frame.height / 2 / std::tan(angle / 2);
  Picture picture;
  picture.isPortrait = true;
  picture.isSmall = height < 112;
  picture.camera = glm::lookAtLH(frame.middle + frame.from * distance, frame.middle,
                                 rotationBy({0, 0, frame.tilt}) * Vec3(0, 1, 0));
  picture.projection = glm::perspectiveLH_NO(angle, float(width) / float(height), 0.1f, distance * 3);
  picture.light.towardsSun = {-0.5f, 0.8f, -0.9f};
  // Moved to the origin, turned and moved back, so that the model turns around the middle of the
  // frame and stays in view.
  picture.models.push_back(
      {.shape = shape,
       .matrix = glm::translate(Mat4(1), frame.middle) * glm::mat4_cast(rotationBy({0, frame.turn, 0})) *
                 glm::translate(Mat4(1), -frame.middle),
       .colors = colors});

  const Target target(width, height, 0);
  painter_.draw(picture, target.framebuffer(), width, height, Quality::Full);
  return readFramebuffer(target.framebuffer(), width, height);
}

}  // namespace eng
