/*
 * Flattens the scene into lists that a painter can draw without knowing the objects. One walk goes
 * down from every root and carries along what the animators above have done to place, opacity and
 * clip; it stops at canvases. The other goes through the canvases and takes just their effects, in
 * canvas units under a flat projection. Both append to the lists of the picture they are given, so
 * entries from an earlier call stay in it unless the caller has emptied it.
 */
#include "engine/view/scene_view.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/anim/animator.h"
#include "engine/scene/object.h"
#include "engine/scene/world.h"
#include "engine/ui/canvas.h"
#include "engine/ui/ui.h"

namespace eng {

namespace {

/// How large a unit of the scene is on a canvas, about as in a battle.
constexpr float kCanvasUnits = 40;

/// What the animators above an object do to how it is drawn.
struct Moved {
  // From the nearest working animator at or above the object that has a clip. An inner clip
  // replaces an outer one here, while their shifts and opacities add up.
  const AnimatorState* clip = nullptr;
  float time = 0;
  // Outer animators stand on the left of the product, so their movement is applied after that of
  // the inner ones.
  Mat4 shift{1};  ///< from where things are to where they are seen
  float alpha = 1;
  // An index into Picture::models and not a pointer, since the list may move in memory as it
  // grows. -1 while there is none.
  int model = -1;  ///< the nearest one above, among those to be drawn
};

// `moved` is a copy for each call: what an animator changes reaches its own object and those
// below, but not its siblings. An inactive object or a canvas ends the walk for its whole branch.
void collect(const Object& object, Moved moved, Picture& to) {
  if (!object.active() || object.get<Canvas>()) return;
  if (const Ref<Animator> animator = object.get<Animator>(); animator && animator->working()) {
    if (const AnimatorState* clip = animator->clip()) {
      moved.clip = clip;
      moved.time = animator->clipTime();
      const Pose pose = poseAt(*clip, "", moved.time);
      // The pose is given in the object's own units. Going into them, posing and coming back makes
      // it a movement of the world that fits everything below as well. For an object at (5, 0, 0)
      // a turn therefore happens about that point and not about the world's origin. The matrix
      // must have an inverse, so a scale of 0 would spoil the whole branch.
      moved.shift *= object.matrix() * placeOf(pose) * glm::inverse(object.matrix());
      // Multiplied, so a half-faded object in a half-faded parent is drawn at 0.25.
      moved.alpha *= pose.alpha;
    }
  }
  // Taken after the animator's turn, so an object is moved by its own animator too.
  const Mat4 matrix = moved.shift * object.matrix();
  for (const auto& component : object.components()) {
    if (!component->working()) continue;
    if (const Model* model = componentAs<Model>(*component)) {
      to.models.push_back({.shape = model->shape,
                           .matrix = matrix,
                           .colors = model->colors,
                           .tint = model->tint.faded(moved.alpha),
                           .glow = model->glow,
                           .outlineColor = model->outlineColor,
                           .outlineWidth = model->outlineWidth,
                           .castsShadow = model->castsShadow,
                           .clip = moved.clip,
                           .clipTime = moved.time});
      // A held model is placed relative to its parent, without the animators' shift, and names its
      // holder by index. With no model to hold it, `heldBy` has no effect and the model stays
      // where its object is.
      if (!model->heldBy.empty() && moved.model >= 0) {
        DrawnModel& held = to.models.back();
        held.matrix = glm::inverse(object.parent()->matrix()) * object.matrix();
        held.holder = moved.model;
        held.heldBy = model->heldBy;
        to.models[std::size_t(moved.model)].holdsOthers = true;
      }
      // Set only after the check for a holder, or the model would become its own. From here on it
      // is the holder for what is below it.
      moved.model = int(to.models.size()) - 1;
    } else if (const Effect* effect = componentAs<Effect>(*component)) {
      // Effects follow the animators' movement but not their fading: the tint goes over unchanged.
      to.effects.push_back({.kind = effect->kind,
                            .matrix = glm::scale(matrix, Vec3(effect->scale)),
                            .tint = effect->tint,
                            .age = effect->age()});
    } else if (const Light* light = componentAs<Light>(*component)) {
      // There is one light for each picture: the last one found in the walk wins, and with none
      // the picture keeps the light it came with.
      to.light = *light;
    }
  }
  for (int i = 0; i < object.childCount(); ++i) collect(*object.child(i), moved, to);
}

}  // namespace

// Without a camera it returns before anything in the picture is changed.
bool lookAtScene(const World& world, Picture& to) {
  const Ref<Camera> camera = Camera::main();
  if (!camera) return false;
  to.camera = camera->viewMatrix();
  to.projection = camera->projection();
  to.blurred = camera->blurred;
  // Each root starts with a fresh state: no shift, full opacity, no clip and no holder.
  for (const auto& root : world.roots()) collect(*root, {}, to);
  return true;
}

// Animators don't move or fade these effects here; the object's own matrix is used as it is.
void lookAtCanvases(World& world, Picture& to) {
  const Vec2 half = world.ui().visibleSize() / 2.f;
  to.camera = glm::translate(Mat4(1), -Canvas::kOrigin);
  // One canvas unit is one unit of the view, with the canvas origin in the middle: a visible size
  // of 1600 by 900 reaches from -800 to 800 and from -450 to 450. The near plane lies behind the
  // viewer, so parts of an effect on either side of the canvas plane are kept.
  to.projection = glm::orthoLH_NO(-half.x, half.x, -half.y, half.y, -1000.f, 1000.f);
  for (const Ref<Canvas>& canvas : world.ui().canvases()) {
    for (const Ref<Effect>& effect : canvas->object().allBelow<Effect>(false)) {
      if (!effect->working()) continue;
      // Effects are sized in scene units, so they are enlarged for the canvas: a scale of 0.5
      // becomes 20.
      to.effects.push_back(
          {.kind = effect->kind,
           .matrix = glm::scale(effect->object().matrix(), Vec3(effect->scale * kCanvasUnits)),
           .tint = effect->tint,
           .age = effect->age()});
    }
  }
}

}  // namespace eng
