/*
 * Changes the values of toggles and sliders and tells of it, and lets buttons act. Clicks count
 * only if takesClick() agrees; then they take the same way as calls from code, through press() or
 * set(). The silent setters do the same work without telling.
 */
#include "engine/ui/widgets.h"

#include "engine/base/numbers.h"
#include "engine/ui/change.h"
#include "engine/ui/presses.h"
#include "engine/ui/ui.h"

namespace eng {

bool PressWidget::catchesPointer() const {
  return !object().get<Image>();
}

void Button::press() {
  tellChange(*this, click, "", onClick);
}

void Button::pointerClicked(const Pointer&) {
  if (takesClick(*this)) press();
}

void Toggle::set(bool on) {
  switchTo(on, true);
}

void Toggle::setSilently(bool on) {
  switchTo(on, false);
}

void Toggle::switchTo(bool on, bool tells) {
  if (on_ == on) return;
  // Set before the others are switched off, so their listeners already find this one on. If A is
  // on and B is pressed, A tells "0" first, then B "1".
  on_ = on;
  if (mark) mark->setActive(on);
  const Ref<Object> parent = object().parent();
  for (int i = 0; on && !group.empty() && parent && i < parent->childCount(); ++i) {
    const Ref<Toggle> other = parent->child(i)->get<Toggle>();
    if (other && other != Ref<Toggle>(this) && other->group == group) other->switchTo(false, tells);
  }
  if (tells) tellChange(*this, change, on ? "1" : "0", onChange, on);
}

void Toggle::pointerClicked(const Pointer&) {
  // In a group a press asks for on, which changes nothing if it is on already.
  if (takesClick(*this)) set(!group.empty() || !on_);
}

void Toggle::workingChanged(bool working) {
  PressWidget::workingChanged(working);
  if (working && mark) mark->setActive(on_);
}

void Slider::set(float value) {
  const float before = value_;
  setSilently(value);
  if (value_ != before) tellChange(*this, change, numberText(value_), onChange, value_);
}

void Slider::setSilently(float value) {
  // std::clamp needs a low end that isn't above the high one, hence the max.
  value_ = std::clamp(whole ? std::round(value) : value, low, std::max(low, high));
}

float Slider::share() const {
  return high > low ? std::clamp((value_ - low) / (high - low), 0.f, 1.f) : 0;
}

void Slider::pointerDown(const Pointer& pointer) {
  if (!movable) return pointer.passOn();
  PressWidget::pointerDown(pointer);
  if (clickable) dragged(pointer);
}

void Slider::dragged(const Pointer& pointer) {
  const float width = object().rectSize().x;
  // Local points start at the pivot: with a width of 200, a pivot of 0.5 and x at 50, this is 150,
  // three quarters of the range.
  const float fromLeft =
      world().ui().screenToLocal(pointer.screen, object()).x + object().rect().pivot.x * width;
  if (width > 0) set(low + (high - low) * fromLeft / width);
}

}  // namespace eng
