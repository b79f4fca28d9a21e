/*
 * Turns the widgets of an object into shapes, pictures, icons and letters for the 2D painter. The
 * public draw finds the kind of widget and passes it to the overload for it; images go on to the
 * one for sprites, and labels, inputs and drop-downs end in the one for laid out text. WidgetLook
 * brings the area and the state of the moment, and findStyle gives the style for a name put
 * together from that state. Clip, tint and material live in the painter's shared state, so whoever
 * changes them here puts them back.
 */
#include "engine/view/widget_painter.h"

#include "engine/base/palette.h"
#include "engine/content/texts.h"
#include "engine/scene/object.h"

namespace eng {
namespace {

// In canvas units, like all lengths here; the arrow of a drop-down keeps the same distance from
// the right edge.
constexpr float kPadding = 18;  ///< left and right of texts in widgets

/// The part of an area that is so wide or high, in its middle.
Area middleOf(const Area& area, Vec2 size) {
  return {area.middle() - size / 2.f, area.middle() + size / 2.f};
}

/// Icons and letters without a colour of their own take that of the shape around.
Color inked(const Color& own, const Color& ink) {
  // Pure white stands for no colour, so only exactly 1, 1, 1 is replaced, and the alpha goes along
  // into the new colour.
  return own.r == 1 && own.g == 1 && own.b == 1 ? ink.faded(own.a) : own;
}

}  // namespace

void WidgetPainter::draw(Component& widget, const WidgetLook& look) {
  if (const auto* image = componentAs<Image>(widget)) return draw(*image, look);
  if (const auto* label = componentAs<Label>(widget)) return draw(*label, look);
  if (const auto* slider = componentAs<Slider>(widget)) return draw(*slider, look);
  if (const auto* toggle = componentAs<Toggle>(widget)) return draw(*toggle, look);
  if (const auto* input = componentAs<TextInput>(widget)) return draw(*input, look);
  if (const auto* dropDown = componentAs<DropDown>(widget)) return draw(*dropDown, look);
}

// The image's own shape goes before that of its sprite. Being off goes before being on, but only
// for shapes whose name starts with "button"; others look the same when off. A shape without an
// "on" style falls back to its plain one.
const Style* WidgetPainter::styleOf(const Image& image, const WidgetLook& look) {
  const std::string& shape = image.shape.empty() && image.sprite ? image.sprite->shape : image.shape;
  if (shape.empty()) return nullptr;
  if (look.isOff && shape.starts_with("button")) return findStyle("button off");
  const Style* on = look.isOn ? findStyle(shape + " on") : nullptr;
  return on ? on : findStyle(shape);
}

void WidgetPainter::draw(const Image& image, const WidgetLook& look) {
  // The whole state is kept and put back at the end, so that tint, material, pie and clip of one
  // image don't reach the next widget.
  const Painter2d::State before = painter_.state;
  Painter2d::State& state = painter_.state;
  const bool hasPicture = image.sprite && image.sprite->shape.empty();
  const Color color{image.tint.r, image.tint.g, image.tint.b};  // of the picture, or else of the shape
  state.tint.a *= image.tint.a;
  // Without a picture the image's tint colours the shape: red, green and blue are replaced, while
  // the alpha keeps what was multiplied into it. With a picture the shape keeps its colours and
  // the tint goes to the picture.
  if (!hasPicture) state.tint = {color.r, color.g, color.b, state.tint.a};
  state.material = image.material;
  const float share = std::clamp(image.fill, 0.f, 1.f);
  if (image.fillTowards == Image::Fill::Clockwise) {
    state.pie = share;
  } else if (share < 1) {
    // The clip cuts off what isn't filled. With a fill of 0.25 upwards the part ends at (1, 0.25),
    // so the full width and the lowest quarter stay.
    const Vec2 end = image.fillTowards == Image::Fill::Up ? Vec2(1, share) : Vec2(share, 1);
    state.clip = overlap(state.clip, state.place.around(look.area.part({0, 0}, end)));
  }
  const Style* style = styleOf(image, look);
  if (style) painter_.shape(look.area, *style, look.isLit);
  if (hasPicture) {
    // Set only after the shape is drawn, so that just the picture turns gray; the shape has its
    // own "off" style.
    if (look.isOff) state.material = Material::Gray;
    // The style's pointer counts as a yes or no here. Only glyphs take the ink of the shape
    // around; pictures keep the image's tint.
    draw(*image.sprite, look.area, style, look.isTile,
         image.sprite->glyph.empty() ? color : inked(color, look.ink));
  }
  state = before;
}

// A sprite with PNG data is drawn from it, else as a portrait, else as a glyph. Pixels are handed
// over as a function under a name, which therefore has to differ wherever the pixels do, as with
// the size in the names of portraits.
void WidgetPainter::draw(const Sprite& sprite, const Area& area, bool hasShape, bool isOnTile,
                         const Color& color) {
  // Sprites of one name can come from different bundles.
  const auto name = [&] {
    return sprite.name + '@' + std::to_string(reinterpret_cast<std::uintptr_t>(&sprite));
  };
  // Leaves a rim of the shape visible around the picture.
  const Area inside = hasShape ? area.grown(-3) : area;
  if (!sprite.png.empty()) {
    painter_.picture(
        inside, name(), [&] { return readPng(sprite.png); }, color, hasShape ? 12 : 0);
  } else if (!sprite.portrait.empty()) {
    // Its longer side grows in steps, so that few sizes are made while it moves.
    const Vec2 pixels = inside.size() * painter_.state.place.scale();
    // At 100 by 50 pixels the longer side goes up to 128, and the shorter one follows in
    // proportion to 64. The least value of 1 keeps the division below from dividing by zero.
    const float longer = std::max({pixels.x, pixels.y, 1.f}), step = std::ceil(longer / 32) * 32;
    const int width = int(std::lround(pixels.x * step / longer));
    const int height = int(std::lround(pixels.y * step / longer));
    // A very thin area can round to nothing: 100 by 0.3 pixels would give a height of 0.
    if (width < 1 || height < 1) return;
    painter_.picture(
        inside, name() + '/' + std::to_string(width) + 'x' + std::to_string(height),
        [&] { return makePortrait_(sprite, width, height); }, color, hasShape ? 12 : 0);
  } else {
    const float room = std::min(area.size().x, area.size().y);
    const Style* tile = sprite.tint.empty() ? nullptr : findStyle("tile " + sprite.tint);
    // On a tile already there the glyph needs no second one. It gets its own tint, halfway to
    // white: 0.2 becomes 0.6.
    if (tile && isOnTile) {
      const Color own = parseColor(sprite.tint).value_or(color);
      const Color light{(own.r + 1) / 2, (own.g + 1) / 2, (own.b + 1) / 2, color.a};
      return painter_.icon(sprite.glyph, area.middle(), room * 0.8f, light);
    }
    // With a tile of its own the glyph takes the tile's ink, and the colour passed in doesn't
    // count.
    if (tile) painter_.shape(area, *tile);
    painter_.icon(sprite.glyph, area.middle(), tile || hasShape ? room * 0.6f : room,
                  tile ? tile->ink : color);
  }
}

// Letters are placed from the upper left corner of the area. All outlines come first, in a loop of
// their own, so that none covers the letter beside it. When off, even letters with a colour of
// their own take that of the look.
void WidgetPainter::draw(const TextLayout& layout, const WidgetLook& look, float outline,
                         const Color& around) {
  const Vec2 corner(look.area.low.x, look.area.high.y);
  if (outline > 0) {
    for (const TextLayout::Letter& letter : layout.letters) {
      painter_.letter(letter.font, letter.glyph, letter.size, corner + letter.at,
                      around.faded(letter.color.a), outline);
    }
  }
  for (const TextLayout::Letter& letter : layout.letters) {
    painter_.letter(letter.font, letter.glyph, letter.size, corner + letter.at,
                    look.isOff ? look.text.faded(letter.color.a) : inked(letter.color, look.text));
  }
}

void WidgetPainter::draw(const Label& label, const WidgetLook& look) {
  draw(label.layout(), look, label.outline, label.outlineColor);
}

void WidgetPainter::draw(const TextInput& input, const WidgetLook& look) {
  painter_.shape(look.area, *findStyle(input.hasFocus() ? "input on" : "input"), look.isLit);
  const Area before = painter_.state.clip;
  Area& clip = painter_.state.clip;
  // Text longer than the field ends 6 units before its edges. The caret is drawn under the same
  // clip, which is put back only after it.
  clip =
      overlap(clip, painter_.state.place.around({look.area.low + Vec2(6, 0), look.area.high - Vec2(6, 0)}));
  draw(input.layout(), look);
  if (look.caretShows && input.hasFocus()) {
    const Vec2 middle(look.area.low.x + input.caretX(), look.area.middle().y);
    const Vec2 size(3, input.size * 1.15f);
    painter_.shape({middle - size / 2.f, middle + size / 2.f}, *findStyle("caret"));
  }
  clip = before;
}

void WidgetPainter::draw(const DropDown& dropDown, const WidgetLook& look) {
  const Style& style = *findStyle(look.isOff ? "button off" : "button secondary");
  painter_.shape(look.area, style, look.isLit);
  // A value outside the options, such as -1, leaves the text out but still shows the arrow.
  if (dropDown.value() >= 0 && dropDown.value() < int(dropDown.options.size())) {
    const std::string& option =
        world().assets().texts().shown(dropDown.options[std::size_t(dropDown.value())]);
    TextLayout layout = layOutText(option, {.size = dropDown.size, .color = style.text});
    // Heights grow upwards and letters start at the top, so the shift is negative for text lower
    // than the area: 20 in 40 gives -10, which centres it.
    const Vec2 shift(kPadding, (layout.size.y - look.area.size().y) / 2);
    for (TextLayout::Letter& letter : layout.letters) letter.at += shift;
    draw(layout, look);
  }
  painter_.icon(dropDown.isOpen() ? "chevron-up" : "chevron-down",
                {look.area.high.x - kPadding - dropDown.size / 2, look.area.middle().y}, dropDown.size * 1.2f,
                style.ink);
}

void WidgetPainter::draw(const Slider& slider, const WidgetLook& look) {
  // One that can be moved has a thin track behind its knob; one that can't is a bar that fills the
  // whole height.
  const float height = slider.movable ? std::min(9.f, look.area.size().y) : look.area.size().y;
  const Area track = middleOf(look.area, {look.area.size().x, height});
  painter_.shape(track, *findStyle("track"));
  const float end = track.low.x + track.size().x * slider.share();
  if (slider.share() > 0) {
    // A small share still shows, as the filled part is at least as long as it is high: at 1% of a
    // track 200 long and 9 high it is 9 long, not 2. A share of 0 shows nothing.
    const Area filled{track.low, {std::max(end, track.low.x + height), track.high.y}};
    painter_.shape(filled, barStyle(slider.fillColor));
  }
  if (slider.movable) {
    // The area around the end has no width, so this is a square of 30 centred on it, which sticks
    // out by 15 at either end of the track.
    painter_.shape(middleOf({{end, track.low.y}, {end, track.high.y}}, Vec2(30)), *findStyle("knob"),
                   look.isLit);
  }
}

void WidgetPainter::drawBar(const ScrollArea& scrollArea, const WidgetLook& look) {
  if (!scrollArea.vertical || scrollArea.object().childCount() == 0) return;
  const Object& content = *scrollArea.object().child(0);
  const float room = look.area.size().y, length = content.rectSize().y;
  // Also keeps the division by length - room below from reaching zero.
  if (length <= room) return;
  // The content's position is that of its pivot; the rest of its length above that leads to its
  // upper edge.
  const float top = content.localPosition().y + (1 - content.rect().pivot.y) * length;
  const float hidden = std::clamp((top - look.area.high.y) / (length - room), 0.f, 1.f);
  // With a room of 100, a length of 400 and the content's top 150 above the area's, hidden is 0.5.
  // The bar would be 25 long but gets the least length of 36, and starts 0.5 * 64 = 32 below the
  // top.
  const float bar = std::max(room * room / length, 36.f);
  constexpr float kWide = 8, kBeside = 2;
  const Vec2 corner(look.area.high.x + kBeside, look.area.high.y - hidden * (room - bar));
  painter_.shape({corner - Vec2(0, bar), corner + Vec2(kWide, 0)}, *findStyle("scroll bar"));
}

void WidgetPainter::draw(const Toggle& toggle, const WidgetLook& look) {
  // With a picture of its own it changes that one's shape.
  if (toggle.object().get<Image>()) return;
  const Vec2 size = look.area.size();
  // The proportions alone decide: 60 by 30 is a switch, as 60 is more than 42, and 30 by 30 is a
  // check box.
  const bool isSwitch = size.x > size.y * 1.4f;
  const std::string shape = std::string(isSwitch ? "switch" : "check") + (toggle.isOn() ? " on" : "");
  const Style& style = *findStyle(shape);
  painter_.shape(look.area, style, look.isLit);
  if (isSwitch) {
    const float half = size.y / 2;
    // The knob's middle stays half the height away from the end it is at: in 60 by 30 it stands at
    // 15 when off and at 45 when on.
    const Vec2 middle(toggle.isOn() ? look.area.high.x - half : look.area.low.x + half, look.area.middle().y);
    painter_.shape(middleOf({middle, middle}, Vec2(size.y * 0.75f)), *findStyle(shape + " knob"));
  } else if (toggle.isOn()) {
    painter_.icon("check", look.area.middle(), size.y * 0.8f, style.ink);
  }
}

}  // namespace eng
