// What the player reads on the screen now: no text sticks out of its place or lies over another.
#pragma once

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <utility>
#include <vector>

#include "engine/ui/ui.h"
#include "game.h"

namespace game {

/// All widgets of a kind that are to be seen, the lowest first.
template <class Kind>
std::vector<Ref<Kind>> seen() {
  std::vector<Ref<Kind>> found;
  for (const Ref<Canvas>& canvas : world().ui().canvases()) {
    for (const Ref<Kind>& widget : canvas->object().allBelow<Kind>(false)) {
      Vec2 point{0, 0};
      if (world().ui().screenPointOf(widget->object(), point)) found.push_back(widget);
    }
  }
  return found;
}

inline void expectTextsToFit() {
  for (const Ref<Label>& label : seen<Label>()) {
    const Vec2 room = label->object().rectSize(), text = label->layout().size;
    EXPECT_TRUE(text.x <= room.x + 1 && text.y <= room.y + 1)
        << label->object().path() << ": \"" << label->text << "\" takes " << text.x << " x " << text.y
        << " of " << room.x << " x " << room.y;
    EXPECT_EQ(label->text.find("[f"), std::string::npos) << label->object().path() << ": " << label->text;
  }
}

/// Two corners on the screen, in canvas units.
struct Seen {
  Vec2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};
  bool holds(Vec2 point) const {
    return point.x >= low.x && point.y >= low.y && point.x <= high.x && point.y <= high.y;
  }
};

/// The letters of a label. Nothing for one that a scroll area cuts.
inline Seen lettersOf(const Label& label) {
  Seen letters;
  Vec2 point{0, 0};
  const Vec2 middle = world().ui().worldToScreen(label.object().position());
  if (!world().ui().screenPointOf(label.object(), point) || glm::distance(point, middle) > 1) return letters;
  const Vec2 corner = middle + label.object().rectSize() * Vec2(-0.5f, 0.5f);
  for (const TextLayout::Letter& letter : label.layout().letters) {
    letters.low = glm::min(letters.low, corner + letter.at);
    letters.high = glm::max(letters.high, corner + letter.at + letter.size * Vec2(0.45f, 0.6f));
  }
  return letters;
}

/// A picture between two texts hides the lower one.
inline void expectTextsToKeepApart() {
  struct Drawn {
    const Label* label;
    Seen area;
  };
  std::vector<Drawn> drawn;
  for (const Ref<Widget>& widget : seen<Widget>()) {
    const Label* const label = dynamic_cast<const Label*>(widget.get());
    const Image* const image = dynamic_cast<const Image*>(widget.get());
    if (image && (image->sprite || !image->shape.empty())) {
      const Vec2 middle = world().ui().worldToScreen(image->object().position());
      const Vec2 half = image->object().rectSize() / 2.f;
      drawn.push_back({nullptr, {middle - half, middle + half}});
    }
    if (!label) continue;
    const Seen letters = lettersOf(*label);
    for (std::size_t i = drawn.size(); i-- > 0;) {
      if (!drawn[i].label) continue;
      const Vec2 low = glm::max(letters.low, drawn[i].area.low),
                 high = glm::min(letters.high, drawn[i].area.high);
      if (high.x - low.x < 2 || high.y - low.y < 2) continue;
      const bool isHidden =
          std::any_of(drawn.begin() + std::ptrdiff_t(i), drawn.end(),
                      [&](const Drawn& over) { return !over.label && over.area.holds((low + high) / 2.f); });
      EXPECT_TRUE(isHidden) << label->object().path() << ": \"" << label->text << "\" lies over "
                            << drawn[i].label->object().path() << ": \"" << drawn[i].label->text << '"';
    }
    drawn.push_back({label, letters});
  }
}

}  // namespace game
