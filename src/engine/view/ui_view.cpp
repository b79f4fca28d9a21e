#include "engine/view/ui_view.h"

#include "engine/anim/animator.h"
#include "engine/look/look.h"
#include "engine/scene/object.h"
#include "engine/ui/input.h"
#include "engine/ui/ui.h"
#include "engine/view/window.h"

namespace eng {
namespace {

constexpr double kPressTime = 0.08;  ///< seconds until a pressed button is at its smallest
constexpr float kPressedScale = 0.96f;

Pose poseOf(const Ref<Animator>& animator) {
  const AnimatorState* clip = animator && animator->working() ? animator->clip() : nullptr;
  return clip ? poseAt(*clip, "", animator->clipTime()) : Pose{};
}

/// The state of an animator that isn't played by the game: what has gone is still seen through it.
const AnimatorState* vanishingOf(const Ref<Animator>& animator) {
  if (!animator || !animator->controller) return nullptr;
  const auto& states = animator->controller->states;
  const auto state = std::ranges::find(states, "Vanish", &AnimatorState::name);
  return state == states.end() ? nullptr : &*state;
}

/// Something in a picture that doesn't vanish at once.
struct Shown {
  Ref<const Object> object;
  std::shared_ptr<const AnimatorController> controller;  ///< keeps the clip
  const AnimatorState* vanishing;
  std::size_t from, to;  ///< its shapes, by the painter's count
};

struct Gone {
  Shown shown;
  std::shared_ptr<const Painter2d::Copy> copy;
  double since;
};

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
  void findLit(const Ui& ui);
  /// Draws what was there a moment ago. Only the picture knows of it, so nothing has to wait for it.
  void drawGone();
  /// Makes a button that is held a little smaller.
  void shrink(const Button& button, const Area& area);

  Painter2d painter;
  WidgetPainter widgets;
  double now = 0, lastNow = 0;  ///< real time of this picture and the one before
  std::vector<Shown> shown, shownLast;
  std::vector<Gone> gone;
  Ref<Object> lit;  ///< what would be pressed now
  Vec2 litAt{-1};   ///< where the pointer was when that was found, and when
  double litSince = 0;
  Ref<Object> held;  ///< the pressed button
  double heldSince = 0;
};

UiView::UiView(MakePortrait makePortrait) : data_(std::make_unique<Data>(std::move(makePortrait))) {}
UiView::~UiView() = default;

void UiView::draw(int width, int height) {
  const Ui& ui = world().ui();
  data_->lastNow = std::exchange(data_->now, world().clock.realTime());
  std::swap(data_->shown, data_->shownLast);
  data_->shown.clear();
  data_->findLit(ui);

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
  data_->drawGone();
  painter.finish();
}

bool UiView::coversAll() const {
  return data_->painter.coversAll();
}

void UiView::Data::findLit(const Ui& ui) {
  constexpr double kLasts = 0.05;  // seconds: it asks the whole interface
  const Vec2 pointer = world().input().pointer();
  if (pointer == litAt && now > litSince && now - litSince < kLasts) return;
  litAt = pointer;
  litSince = now;
  const auto hits = ui.hits(pointer);
  const Ref<PressWidget> under = hits.empty() ? Ref<PressWidget>() : hits.front()->getAbove<PressWidget>();
  lit = under && under->clickable ? Ref<Object>(under->object()) : Ref<Object>();
  // What fills the window closes what lies on it, and would flash at each of its edges
  if (lit && lit->rectSize().x >= Canvas::kSize.x && lit->rectSize().y >= Canvas::kSize.y) lit = {};
}

void UiView::Data::drawGone() {
  const auto isShown = [&](const Shown& one) {
    return std::ranges::find(shown, one.object, &Shown::object) != shown.end();
  };
  // Of several only the one that lay over the others: they would shine through it. What it holds goes with
  // it.
  const Shown* last = nullptr;
  for (const Shown& one : shownLast) {
    if (one.from < one.to && !isShown(one) && (!last || one.from >= last->to)) last = &one;
  }
  if (last) gone.push_back({*last, painter.copyOfLast(last->from, last->to), lastNow});
  // Between two scenes there is nothing else to see. Pages that cover everything do without a camera, too.
  if (!Camera::main() && painter.count() == 0) {
    for (Gone& one : gone) one.since = now;
  }
  std::erase_if(gone, [&](const Gone& one) {
    return now - one.since >= one.shown.vanishing->length || isShown(one.shown);
  });
  for (const Gone& one : gone) {
    painter.repeat(*one.copy, poseAt(*one.shown.vanishing, "", float(now - one.since)).alpha);
  }
}

void UiView::Data::draw(const Object& object, const WidgetLook& above) {
  if (isHidden(object) || !object.hasRect()) return;
  const Painter2d::State before = painter.state;
  Painter2d::State& state = painter.state;
  const Ref<Animator> animator = object.get<Animator>();
  const Pose pose = poseOf(animator);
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
    look.isTile = style->isTile;
  }
  if (look.isOff) look.ink = look.text = findStyle("button off")->ink;
  const AnimatorState* const vanishing = vanishingOf(animator);
  const std::size_t place = shown.size();
  if (vanishing) shown.push_back({object, animator->controller, vanishing, painter.count(), 0});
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
  if (vanishing) shown[place].to = painter.count();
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
