/*
 * Finds what lies under the pointer, passes pointer and keys on, and brings the layout to rest.
 * frame() looks for widgets in the drawn canvases, falls back on a collider when there are none,
 * and hands the front one to the PointerRouter; what is typed goes to `focus` after that, so a
 * press can choose who gets it. The lists of canvases and flows in `data_` may hold some that are
 * gone or don't work, so both are sifted before use.
 */
#include "engine/ui/ui.h"

#include "engine/base/log.h"
#include "engine/look/look.h"
#include "engine/physics/physics.h"
#include "engine/scene/object.h"
#include "engine/ui/input.h"
#include "engine/ui/ui_data.h"

namespace eng {
namespace {

// Visits a parent before its children and these from first to last, so hits() has to turn the list
// round to get the topmost first. Children are tried even where their parent's rectangle doesn't
// hold the point, since they may stick out of it.
void collectHits(Object& object, Vec2 point, std::vector<Ref<Object>>& found) {
  if (isHidden(object)) return;
  bool catches = false;
  for (const auto& component : object.components()) {
    const Widget* const widget = component->asWidget();
    if (!widget || !widget->working()) continue;
    // Leaves out the whole branch, this object included.
    if (widget->shutsOut(point)) return;
    catches = catches || widget->catchesPointer();
  }
  if (catches && rectContains(object, point)) found.emplace_back(object);
  for (int i = 0; i < object.childCount(); ++i) collectHits(*object.child(i), point, found);
}

Ref<Object> colliderUnder(Vec2 screen) {
  const Ref<Camera> camera = Camera::main();
  if (!camera) return {};
  Vec3 from, direction;
  camera->rayThrough(screen, from, direction);
  const RayHit hit = world().physics().ray(from, direction);
  return hit.collider ? Ref<Object>(hit.collider->object()) : Ref<Object>();
}

/// An upright box in the plane of the canvases.
struct Box {
  Vec2 low, high;

  static Box around(const Object& object) {
    const Vec2 size = object.rectSize();
    // Starts inside out, so that the first corner sets both ends. All four corners are needed
    // because the matrix may turn the rectangle.
    Box box{Vec2(std::numeric_limits<float>::infinity()), Vec2(-std::numeric_limits<float>::infinity())};
    for (const Vec2 share : {Vec2(0, 0), Vec2(1, 0), Vec2(0, 1), Vec2(1, 1)}) {
      const Vec2 corner(object.matrix() * Vec4((share - object.rect().pivot) * size, 0, 1));
      box = {glm::min(box.low, corner), glm::max(box.high, corner)};
    }
    return box;
  }
  // Boxes that don't meet give a low end above the high one, which empty() recognises.
  Box cutBy(const Box& other) const { return {glm::max(low, other.low), glm::min(high, other.high)}; }
  bool empty() const { return low.x >= high.x || low.y >= high.y; }
};

}  // namespace

Ui::Ui() : data_(std::make_unique<Data>()) {}
Ui::~Ui() = default;

void Ui::setScreen(Vec2 pixels) {
  const Vec2 scale = pixels / Canvas::kSize;
  // The smaller scale decides, so one side shows just kSize and the other at least that. If kSize
  // were 1000 by 500, a window of 3000 by 1000 would have the scales 3 and 2 and show 1500 by 500.
  data_->visible = pixels / std::min(scale.x, scale.y);
}

Vec2 Ui::visibleSize() const {
  return data_->visible;
}

std::vector<Ref<Canvas>> Ui::canvases() const {
  std::vector<Ref<Canvas>> drawn;
  for (const Ref<Canvas>& canvas : data_->canvases) {
    if (canvas && canvas->working() && canvas->drawn) drawn.push_back(canvas);
  }
  std::ranges::stable_sort(drawn, {}, [](const Ref<Canvas>& canvas) { return canvas->order; });
  return drawn;
}

bool Ui::pointerIsOverUi() const {
  return data_->pointerIsOverWidget || data_->pointer.ignoresPress();
}

std::vector<Ref<Object>> Ui::hits(Vec2 screen) const {
  std::vector<Ref<Object>> found;
  for (const Ref<Canvas>& canvas : canvases())
    collectHits(canvas->object(), Vec2(screenToWorld(screen)), found);
  std::ranges::reverse(found);
  return found;
}

bool Ui::screenPointOf(const Object& widget, Vec2& screen) const {
  Box seen = Box::around(widget).cutBy({-data_->visible / 2.f, data_->visible / 2.f});
  bool isOnCanvas = false;
  for (const Object* object = &widget; object; object = object->parent().get()) {
    if (isHidden(*object)) return false;
    // Holds for the widget itself too, and nested scroll areas each cut away their part.
    if (object->get<ScrollArea>()) seen = seen.cutBy(Box::around(*object));
    if (const Ref<Canvas> canvas = object->get<Canvas>()) {
      if (!canvas->drawn) return false;
      isOnCanvas = true;
    }
  }
  if (!isOnCanvas || seen.empty()) return false;
  screen = worldToScreen(Vec3((seen.low + seen.high) / 2.f, 0));
  return true;
}

Vec3 Ui::screenToWorld(Vec2 screen) const {
  return Canvas::kOrigin + Vec3(screen - data_->visible / 2.f, 0);
}

Vec2 Ui::worldToScreen(const Vec3& point) const {
  return Vec2(point - Canvas::kOrigin) + data_->visible / 2.f;
}

Vec2 Ui::screenToLocal(Vec2 screen, const Object& rectangle) const {
  return toLocal(rectangle, Vec2(screenToWorld(screen)));
}

void Ui::showsAnother(const Object& widget) {
  data_->pointer.showsAnother(widget);
}

void Ui::frame() {
  Input& input = world().input();
  if (input.buttonDown(0)) focus = {};  // a press on a text input gives it back
  const std::vector<Ref<Object>> widgets = hits(input.pointer());
  data_->pointerIsOverWidget = !widgets.empty();
  data_->pointer.frame(input, widgets.empty() ? colliderUnder(input.pointer()) : widgets.front());

  if (focus && !input.typed().empty()) focus->type(input.typed());
  if (!focus) return;
  for (const std::string& key : input.keysDown()) {
    // Asked again for each key: Escape drops the focus, and after Tab the remaining keys go to the
    // next input.
    if (focus) focus->key(key);
  }
  input.takeKeys();
}

void Ui::layOut() {
  std::vector<Ref<Flow>>& flows = data_->flows;
  std::erase_if(flows, [](const Ref<Flow>& flow) {
    if (flow && flow->working()) return false;
    if (flow) flow->isListed_ = false;
    return true;
  });
  // Inner ones mostly began to work later than outer ones, so most rounds settle all at once. What depends on
  // each other without end stops here and goes on in the next frame.
  constexpr int kMostRounds = 10, kToldAfter = 60;
  const Flow* moved = nullptr;
  int round = 0;
  do {
    moved = nullptr;
    // Each round asks every flow, from the last to the first, even after one has moved something;
    // `moved` ends as the last that did.
    for (std::size_t i = flows.size(); i-- > 0;) moved = flows[i]->layOut() ? flows[i].get() : moved;
  } while (moved && ++round < kMostRounds);
  if (!moved) {
    data_->restlessFrames = 0;
  } else if (++data_->restlessFrames == kToldAfter) {
    // Told once in a restless stretch, since the count equals kToldAfter only once until a call
    // that comes to rest resets it.
    log::error(moved->object().path() +
               " never comes to rest: two Flows want another size for the same widget");
  }
}

}  // namespace eng
