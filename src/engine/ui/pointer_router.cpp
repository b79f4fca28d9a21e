/*
 * Compares the pointer with what it was a frame ago and turns the difference into calls of
 * PointerHandler. Hover events go to the object under the pointer and all above it; presses,
 * clicks and the wheel climb from an object until a handler keeps them. A press fixes its targets
 * in `pressed_` and `clicked_`, a drag may take them away, and the release empties what is left.
 * Handlers answer through flags in `pointer_`: `passedOn` is reset for each handler that tell()
 * calls, `clicks` for each press that counts.
 */
#include "engine/ui/pointer_router.h"

#include "engine/scene/object.h"
#include "engine/ui/input.h"

namespace eng {
namespace {

constexpr float kDragDistance = 12;   // canvas units
constexpr double kDoubleClick = 0.3;  // seconds

template <class Visit>
void forEachHandler(const Object& object, Visit&& visit) {
  std::vector<Ref<Component>> components;  // visits may add and remove some
  for (const auto& component : object.components()) components.emplace_back(component.get());
  for (const Ref<Component>& component : components) {
    // Checked at each turn, since an earlier visit may have ended this one.
    if (!component || !component->working()) continue;
    if (auto* handler = dynamic_cast<PointerHandler*>(component.get())) visit(*component, *handler);
  }
}

/// The nearest object, upwards, that has a handler.
Ref<Object> nearestHandling(Ref<Object> object) {
  for (; object; object = object->parent()) {
    bool handles = false;
    forEachHandler(*object, [&](Component&, PointerHandler&) { handles = true; });
    if (handles) break;
  }
  return object;
}

bool contains(const std::vector<Ref<Object>>& objects, const Ref<Object>& object) {
  return std::ranges::find(objects, object) != objects.end();
}

}  // namespace

void PointerRouter::frame(const Input& input, const Ref<Object>& over) {
  pointer_.moved = input.pointer() - pointer_.screen;
  pointer_.screen = input.pointer();
  pointer_.over = over;
  pointer_.wheel = input.wheel();
  hover();
  if (pointer_.wheel != 0) tellNearest(over, &PointerHandler::wheelTurned);
  if (input.buttonDown(0)) press();
  // The frame of the release counts as well, so a quick last movement can still become a drag
  // before release() looks for a click.
  if (input.buttonHeld(0) || input.buttonUp(0)) drag();
  if (input.buttonUp(0)) release();
  // Stays set through the frame of the release, so that the whole press counts as ignored.
  if (!input.buttonHeld(0) && !input.buttonUp(0)) ignoresPress_ = false;
}

void PointerRouter::hover() {
  std::vector<Ref<Object>> now;
  for (Ref<Object> object = pointer_.over; object; object = object->parent()) now.push_back(object);
  if (now == under_) return;
  // Stored before the events go out. When the pointer goes from A to its sibling B, A hears that
  // it left and B that it entered; their parent is in both lists and hears nothing.
  const std::vector<Ref<Object>> before = std::exchange(under_, now);
  for (const Ref<Object>& object : before) {
    if (!contains(now, object)) tell(object, &PointerHandler::pointerLeft);
  }
  for (const Ref<Object>& object : now) {
    if (!contains(before, object)) tell(object, &PointerHandler::pointerEntered);
  }
}

bool PointerRouter::isMeantForWhatWas() const {
  // After a click at 10.0 s whose handler emptied `lastClicked_` through showsAnother(), a press
  // at 10.2 s in the same place counts for nothing if anything there has a handler.
  return gameClock().realTime() - lastClick_ < kDoubleClick &&
         glm::distance(pointer_.screen, pointer_.pressedAt) <= kDragDistance &&
         nearestHandling(pointer_.over) != lastClicked_;
}

void PointerRouter::showsAnother(const Object& widget) {
  for (Ref<Object> clicked = lastClicked_; clicked; clicked = clicked->parent()) {
    if (clicked.get() == &widget) lastClicked_ = {};
  }
}

void PointerRouter::press() {
  dragger_ = {};
  ignoresPress_ = isMeantForWhatWas();
  // The last release emptied `pressed_` and `clicked_`, so drag() and release() find nobody to
  // tell.
  if (ignoresPress_) return;
  pointer_.pressedAt = pointer_.screen;
  pointer_.clicks = true;
  pressed_ = pointer_.over;
  clicked_ = nearestHandling(pressed_);
  tellNearest(pressed_, &PointerHandler::pointerDown);
}

void PointerRouter::drag() {
  if (!dragger_ && glm::distance(pointer_.screen, pointer_.pressedAt) > kDragDistance) {
    for (Ref<Object> object = pressed_; object && !dragger_; object = object->parent()) {
      forEachHandler(*object, [&](Component& component, PointerHandler& handler) {
        if (!dragger_ && handler.wantsDrag(pointer_)) dragger_ = component;
      });
    }
    if (!dragger_) return;
    // A press on something else ends here: the finger was meant for what it drags.
    if (Ref<Object>(dragger_->object()) != clicked_) {
      // Emptied here so that release() doesn't send pointerUp a second time.
      tellNearest(std::exchange(pressed_, {}), &PointerHandler::pointerUp);
    }
    clicked_ = {};
    tellDragger(&PointerHandler::dragBegan);
  }
  if (pointer_.moved != Vec2(0)) tellDragger(&PointerHandler::dragged);
}

void PointerRouter::release() {
  // Comes before the click, since a handler of pointerUp may call endsWithoutClick().
  tellNearest(std::exchange(pressed_, {}), &PointerHandler::pointerUp);
  const Ref<Object> clicked = std::exchange(clicked_, {});
  if (clicked && pointer_.clicks && clicked == nearestHandling(pointer_.over)) {
    // Set before the handlers run, as they may call showsAnother(), which has to find it.
    lastClicked_ = clicked;
    lastClick_ = gameClock().realTime();
    tellNearest(clicked, &PointerHandler::pointerClicked);
  }
  tellDragger(&PointerHandler::dragEnded);
  dragger_ = {};
}

bool PointerRouter::tell(const Ref<Object>& object, Event event) const {
  bool kept = false;
  if (!object) return kept;
  forEachHandler(*object, [&](Component& component, PointerHandler& handler) {
    pointer_.passedOn = false;
    guarded(component, [&] { (handler.*event)(pointer_); });
    kept = kept || !pointer_.passedOn;
  });
  return kept;
}

void PointerRouter::tellNearest(Ref<Object> object, Event event) const {
  while (object) {
    const Ref<Object> above = object->parent();  // the event may move the object
    if (tell(object, event)) return;
    object = above;
  }
}

void PointerRouter::tellDragger(Event event) const {
  if (!dragger_ || !dragger_->working()) return;
  guarded(*dragger_, [&] { (dynamic_cast<PointerHandler&>(*dragger_).*event)(pointer_); });
}

}  // namespace eng
