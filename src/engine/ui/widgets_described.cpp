// The fields of widgets that content sets.
#include "engine/content/description.h"
#include "engine/look/theme.h"
#include "engine/ui/arrange.h"
#include "engine/ui/canvas.h"
#include "engine/ui/widgets.h"

namespace eng {

/// Values that code changes through operations, which tell listeners.
struct WidgetFields {
  // Hands out the member itself, so a write through the reference is a plain assignment: it runs
  // no operation and tells no listener.
  static bool& on(Toggle& toggle) { return toggle.on_; }
  static float& value(Slider& slider) { return slider.value_; }
  static std::string& text(TextInput& input) { return input.text_; }
  // The member is value_ here too, and DropDown registers it under the name "value" further down.
  static int& choice(DropDown& list) { return list.value_; }
};

COMPONENT(Canvas) {
  FIELD(order);
  FIELD(drawn);
}

COMPONENT(Group) {
  FIELD(alpha);
  FIELD(takesPointer);
}

COMPONENT(Label) {
  FIELD(text).term();
  FIELD(size);
  FIELD(color);
  FIELD(bold);
  FIELD(align);
  FIELD(vertical);
  FIELD(wraps);
  FIELD(shrinks);
  FIELD(outline);
  FIELD(outlineColor);
  FIELD(takesPointer);
}

COMPONENT(Image) {
  FIELD(sprite);
  // The only field here that brings a check of its own, as mistakeInShape is handed over with it.
  FIELD(shape).checked(mistakeInShape);
  FIELD(tint);
  FIELD(material);
  FIELD(fill);
  FIELD(fillTowards);
  FIELD(takesPointer);
}

COMPONENT(Button) {
  FIELD(click).action();
  FIELD(clickable);
}

COMPONENT(Toggle) {
  // Named by hand with an accessor, as the member is on_ and is reached through WidgetFields;
  // content still sees the plain name "on".
  it.field("on", WidgetFields::on);
  FIELD(change).action();
  // No other field in these descriptions is marked as optional.
  FIELD(mark).optional();
  FIELD(group);
  FIELD(clickable);
}

COMPONENT(Slider) {
  it.field("value", WidgetFields::value);
  FIELD(low);
  FIELD(high);
  FIELD(whole);
  FIELD(movable);
  FIELD(fillColor);
  FIELD(change).action();
  FIELD(clickable);
}

COMPONENT(TextInput) {
  // Not marked as a term, unlike the placeholder, the text of a label and the options of a
  // drop-down.
  it.field("text", WidgetFields::text);
  FIELD(size);
  FIELD(placeholder).term();
  FIELD(maxLength);
  FIELD(secret);
  FIELD(change).action();
  FIELD(enter).action();
  FIELD(clickable);
}

COMPONENT(DropDown) {
  FIELD(options).term();
  it.field("value", WidgetFields::choice);
  FIELD(size);
  FIELD(change).action();
  FIELD(clickable);
}

COMPONENT(Flow) {
  FIELD(direction);
  FIELD(spacing);
  FIELD(cell);
  FIELD(padding);
  FIELD(columns);
  FIELD(fits);
  FIELD(place);
}

COMPONENT(ScrollArea) {
  FIELD(horizontal);
  FIELD(vertical);
}

}  // namespace eng
