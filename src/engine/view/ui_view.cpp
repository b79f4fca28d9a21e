#include "engine/view/ui_view.h"

#include "engine/anim/animator.h"
#include "engine/scene/object.h"
#include "engine/ui/input.h"
#include "engine/ui/ui.h"
#include "engine/view/window.h"

namespace eng {
namespace {

constexpr double kPressTime = 0.08;  ///< seconds until a pressed button is at its smallest
constexpr float kPressedScale = 0.96f;

Pose poseOf(const Object& object) {
  const Ref<Animator> animator = object.get<Animator>();
  const AnimatorState* clip = animator && animator->working() ? animator->clip() : nullptr;
  return clip ? poseAt(*clip, "", animator->clipTime()) : Pose{};
}

/// Where an object's own units lie, from those of its parent. Turns about x and y only make it look narrow.
Painter2d::Place placeIn(const Painter2d::Place& parent, const Object& object, const Pose& pose) {
  const Quat& rotation = object.localRotation();
  const Vec3 scale = object.localScale() * pose.scale;
  const Vec3 angles = glm::radians(pose.angles);
  const Vec2 turn(std::cos(angles.z), std::sin(angles.z));
  const Vec2 right = Vec2(rotation * Vec3(turn * std::cos(angles.y), 0)) * scale.x;
  const Vec2 up = Vec2(rotation * Vec3(Vec2(-turn.y, turn.x) * std::cos(angles.x), 0)) * scale.y;
  return {parent.at(Vec2(object.localPosition() + pose.offset)), parent.right * right.x + parent.up * right.y,
          parent.right * up.x + parent.up * up.y};
}

}  // namespace

struct UiView::Data {
  explicit Data(MakePortrait makePortrait) : widgets(painter, std::move(makePortrait)) {}

  /// Draws an object and all below it.
  void draw(const Object& object, const WidgetLook& above);
  /// Makes a button that is held a little smaller.
  void shrink(const Button& button, const Area& area);

  Painter2d painter;
  WidgetPainter widgets;
  double now = 0;
  Ref<Object> lit;   ///< what would be pressed now
  Ref<Object> held;  ///< the pressed button
  double heldSince = 0;
};

UiView::UiView(MakePortrait makePortrait) : data_(std::make_unique<Data>(std::move(makePortrait))) {}
UiView::~UiView() = default;

void UiView::draw(int width, int height) {
  const Ui& ui = world().ui();
  data_->now = world().clock.realTime();
  const auto hits = ui.hits(world().input().pointer());
  const Ref<PressWidget> under = hits.empty() ? Ref<PressWidget>() : hits.front()->getAbove<PressWidget>();
  data_->lit = under && under->clickable ? Ref<Object>(under->object()) : Ref<Object>();

  Painter2d& painter = data_->painter;
  painter.begin(width, height);
  const float scale = pixelsPerUnit(width, height);
  const Vec2 corner = Vec2(width, height) / 2.f - Vec2(Canvas::kOrigin) * scale;  // of the world's x and y
  for (const Ref<Canvas>& canvas : ui.canvases()) {
    const Ref<Object> parent = canvas->object().parent();
    const Mat4 above = parent ? parent->matrix() : Mat4(1);
    painter.state.place = {corner + Vec2(above[3]) * scale, Vec2(above[0]) * scale, Vec2(above[1]) * scale};
    data_->draw(canvas->object(), {.caretShows = std::fmod(data_->now, 1) < 0.5});
  }
  painter.finish();
}

void UiView::Data::draw(const Object& object, const WidgetLook& above) {
  if (isHidden(object) || !object.hasRect()) return;
  const Painter2d::State before = painter.state;
  Painter2d::State& state = painter.state;
  const Pose pose = poseOf(object);
  state.place = placeIn(state.place, object, pose);
  state.tint.a *= pose.alpha;
  const Vec2 size = object.rectSize(), low = -object.rect().pivot * size;
  WidgetLook look = above;
  look.area = {low, low + size};
  look.isLit = lit == Ref<const Object>(object);
  look.isOn = false;

  const Image* image = nullptr;
  const ScrollArea* scrollArea = nullptr;
  for (const auto& component : object.components()) {
    if (!component->asWidget() || !component->working()) continue;
    if (const auto* canvas = componentAs<Canvas>(*component); canvas && !canvas->drawn) state.tint.a = 0;
    if (const auto* group = componentAs<Group>(*component)) state.tint.a *= group->alpha;
    if (const auto* area = componentAs<ScrollArea>(*component)) scrollArea = area;
    if (const auto* button = componentAs<Button>(*component)) shrink(*button, look.area);
    if (const auto* toggle = componentAs<Toggle>(*component)) look.isOn = toggle->isOn();
    if (const auto* pressed = componentAs<PressWidget>(*component)) look.isOff = !pressed->clickable;
    if (const auto* picture = componentAs<Image>(*component)) image = picture;
  }
  const Style* style = image ? WidgetPainter::styleOf(*image, look) : nullptr;
  if (style && style->ink.a > 0) {
    look.ink = style->ink;
    look.text = style->text;
  }
  if (look.isOff) look.ink = look.text = findStyle("button off")->ink;
  if (state.tint.a > 0) {
    for (const auto& component : object.components()) {
      if (component->asWidget() && component->working()) widgets.draw(*component, look);
    }
    if (scrollArea) state.clip = overlap(state.clip, state.place.around(look.area));
    if (!state.clip.empty()) {
      for (int i = 0; i < object.childCount(); ++i) draw(*object.child(i), look);
    }
    state.clip = before.clip;
    if (scrollArea) widgets.drawBar(*scrollArea, look);
  }
  state = before;
}

void UiView::Data::shrink(const Button& button, const Area& area) {
  if (!button.isHeld()) {
    if (held == Ref<const Object>(button.object())) held = {};
    return;
  }
  if (held != Ref<const Object>(button.object())) {
    held = button.object();
    heldSince = now;
  }
  const float share = std::min(float((now - heldSince) / kPressTime), 1.f);
  const float scale = 1 + (kPressedScale - 1) * share;
  Painter2d::Place& place = painter.state.place;
  place.origin = place.at(area.middle() * (1 - scale));
  place.right *= scale;
  place.up *= scale;
}

}  // namespace eng
