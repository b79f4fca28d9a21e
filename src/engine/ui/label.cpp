/*
 * Lays out a label's text and keeps the result until the text, the style or the room changes. Text
 * that sticks out is laid out again at smaller scales if it may shrink, then moved down to its
 * vertical place.
 */
#include "engine/content/texts.h"
#include "engine/scene/object.h"
#include "engine/ui/widgets.h"

namespace eng {
namespace {

bool sticksOut(Vec2 text, Vec2 room) {
  constexpr float kOverlap = 1;  // too little to see
  return (room.x > 0 && text.x > room.x + kOverlap) || (room.y > 0 && text.y > room.y + kOverlap);
}

}  // namespace

std::string Label::shownText() const {
  return plainText(world().assets().texts().shown(text));
}

Vec2 Label::measured() const {
  // Brings measured_ up to date, which holds the size before any shrinking.
  layout();
  return measured_;
}

const TextLayout& Label::layout() const {
  const Vec2 room = object().rectSize();
  TextStyle style{
      .size = size, .bold = bold, .color = color, .align = align, .width = room.x, .wraps = wraps};
  // Made before the scale shrinks, or the next call's request wouldn't match it.
  const Request request{style, room, vertical, shrinks};
  const std::string& shown = world().assets().texts().shown(text);
  if (shown == laidOutText_ && request == laidOutFor_) return layout_;
  laidOutText_ = shown;
  laidOutFor_ = request;

  layout_ = layOutText(shown, style);
  measured_ = layout_.size;
  // Goes down to 0.6 in at most eight steps; comparing with 0.61 keeps rounding from adding a
  // ninth.
  while (shrinks && sticksOut(layout_.size, room) && style.scale > 0.61f) {
    style.scale -= 0.05f;
    layout_ = layOutText(shown, style);
  }
  const float share = vertical == Vertical::Top ? 0 : vertical == Vertical::Middle ? 0.5f : 1;
  const float down = (room.y - layout_.size.y) * share;
  for (TextLayout::Letter& letter : layout_.letters) letter.at.y -= down;
  for (TextLayout::Line& line : layout_.lines) line.baseline -= down;
  return layout_;
}

}  // namespace eng
