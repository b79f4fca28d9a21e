/*
 * Shows the options in a list that is built afresh at each opening and destroyed at closing. A
 * click on an option closes it and sets the value; one on the curtain only closes it. The list
 * belongs to the outermost canvas, not to the widget, so the widget has to remove it when it stops
 * working.
 */
#include "engine/scene/object.h"
#include "engine/ui/change.h"
#include "engine/ui/presses.h"
#include "engine/ui/ui.h"

namespace eng {
namespace {

constexpr int kMostRows = 8;  // more have to be scrolled

}  // namespace

void DropDown::set(int value) {
  if (value == value_) return;
  // Stored before anyone is told, so a listener that sets the same value again ends at the check
  // above.
  value_ = value;
  tellChange(*this, change, std::to_string(value), onChange, value);
}

void DropDown::pointerClicked(const Pointer&) {
  if (takesClick(*this)) open();
}

void DropDown::workingChanged(bool working) {
  PressWidget::workingChanged(working);
  if (!working) close();
}

void DropDown::close() {
  if (const Ref<Object> list = std::exchange(list_, {})) list->destroy();
}

void DropDown::open() {
  Ref<Object> canvas;  // the outermost one
  for (Ref<Object> above = object(); above; above = above->parent()) {
    if (above->get<Canvas>()) canvas = above;
  }
  if (!canvas || isOpen()) return;

  // The curtain lies over everything and closes the list.
  list_ = world().create("list_curtain", canvas);
  list_->setRect({.size = world().ui().visibleSize()});
  list_->add<Button>().onClick.add(this, [this] { close(); });

  // The list hangs below the widget, or stands on it where there is no room.
  const Vec2 row = object().rectSize();
  // With rows 40 high, 12 options need 320, as only 8 show. The list hangs if the widget's lower
  // edge is at least that high on the screen.
  const float height = row.y * float(std::min(int(options.size()), kMostRows));
  const Vec3 lowerLeft(object().matrix() * Vec4(-object().rect().pivot * row, 0, 1));
  const bool hasRoomBelow = world().ui().worldToScreen(lowerLeft).y >= height;
  const Ref<Object> frame = world().create("frame", list_);
  frame->setRect({.pivot = {0, hasRoomBelow ? 1.f : 0.f}, .size = {row.x, height}});
  frame->setPosition(lowerLeft + Vec3(0, hasRoomBelow ? 0 : row.y, 0));
  frame->add<Image>().shape = "list";
  frame->add<ScrollArea>();

  const Ref<Object> rows = world().create("rows", frame);
  rows->setRect({.anchorMin = {0, 1}, .anchorMax = {1, 1}, .pivot = {0.5f, 1}});
  Flow& flow = rows->add<Flow>();
  flow.cell = row;
  // Makes the rows as high as all options together, which leaves the ScrollArea something to
  // scroll.
  flow.fits = true;
  for (int i = 0; i < int(options.size()); ++i) {
    const Ref<Object> option = world().create("option" + std::to_string(i), rows);
    option->add<Image>().shape = i == value_ ? "list chosen" : "";
    option->add<Button>().onClick.add(this, [this, i] {
      // Closed first, so that listeners to the new value find no list open.
      close();
      set(i);
    });
    const Ref<Object> text = world().create("text", option);
    text->setRect({.anchorMin = {0, 0}, .anchorMax = {1, 1}, .size = {-36, 0}});
    Label& label = text->add<Label>();
    label.text = options[std::size_t(i)];
    label.size = size;
    label.wraps = false;
  }
}

}  // namespace eng
