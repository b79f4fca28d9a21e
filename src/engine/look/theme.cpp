/*
 * Builds the named looks of widgets from stacked layers, each a rectangle with a fill, a border
 * and offsets. Small helpers take a Layer by value and return a changed copy, so that they nest,
 * as in lowered(blurred(...)). Functions that return a Style stack such layers, and makeStyles
 * puts them under their names into one map, which is built at its first use and kept from then on.
 * findStyle reads this map and also adds to it: a tile of a new colour is made when it is first
 * asked for. mistakeInShape goes through the same map, so a new entry there needs no second list.
 */
#include "engine/look/theme.h"

#include "engine/base/palette.h"
#include "engine/content/problem.h"

namespace eng {
namespace {

// Lengths are canvas units. Shapes are written from back to front.

constexpr Color kWhite, kNone{0, 0, 0, 0};
constexpr Color kShade = Color::hex(0x0C1424);
constexpr Color kSand = Color::hex(palette::kText), kDark = Color::hex(0x1C2C14);
constexpr Color kLine = Color::hex(palette::kAccent, 0.32f);

// Width counts only together with a colour. `{kLine}` alone therefore gives a line of 1.5 without
// a highlight, and an omitted Edge gives no border.
struct Edge {
  Color color = kNone;
  float width = 1.5f;
  float highlight = 0;
};

// The base of nearly all layers here. Offsets stay zero, so it covers exactly the widget's
// rectangle until lowered or grown moves its corners.
Layer plate(Color top, Color bottom, float radius, Edge edge = {}) {
  return {.fill = {.from = top,
                   .to = bottom,
                   .radius = radius,
                   .border = edge.color,
                   .borderWidth = edge.color == kNone ? 0 : edge.width,
                   .highlight = edge.highlight}};
}
Layer plate(std::uint32_t top, std::uint32_t bottom, float radius, Edge edge = {}) {
  return plate(Color::hex(top), Color::hex(bottom), radius, edge);
}
Layer plate(Color color, float radius) {
  return plate(color, color, radius);
}
Layer blurred(Color color, float radius, float width) {
  Layer layer = plate(color, radius);
  layer.fill.softness = width;
  return layer;
}
// Moves both corners alike, so the size stays the same. Subtracting goes down because y grows
// upwards.
Layer lowered(Layer layer, float by) {
  layer.low.y -= by;
  layer.high.y -= by;
  return layer;
}
// Pushes each side out by `by`: a widget 100 wide grown by 5 is drawn 110 wide. The radius grows
// too, 15 to 20, so that the outline keeps an even distance at the corners. A negative `by`
// shrinks, which levelStone uses for its inner discs.
Layer grown(Layer layer, float by) {
  layer.low -= by;
  layer.high += by;
  layer.fill.radius += by;
  return layer;
}
Layer towards(Gradient gradient, Layer layer) {
  layer.fill.gradient = gradient;
  return layer;
}
Layer withCorners(std::uint8_t corners, Layer layer) {
  layer.fill.corners = corners;
  return layer;
}
// Has to come first in a style's layers, as it would cover the others otherwise.
Layer shadow(float radius, float down = 6, float width = 15, float strength = 0.45f) {
  return lowered(blurred(kShade.faded(strength), radius, width), down);
}

// A share of 0 gives `a` and 1 gives `b`, and alpha is mixed as well. From 0.2 to 0.6 a share of
// 0.5 gives 0.4. The share isn't clamped, so keep it from 0 to 1.
Color mix(const Color& a, const Color& b, float share) {
  const auto between = [share](float x, float y) { return x + (y - x) * share; };
  return {between(a.r, b.r), between(a.g, b.g), between(a.b, b.b), between(a.a, b.a)};
}

// The colours of "panel", but at 0.94 opacity, so that a little of the scene shows through.
Style hud(float radius) {
  return {{shadow(radius), plate(Color::hex(0x2F4660, 0.94f), Color::hex(palette::kPanel, 0.94f), radius,
                                 {kLine, 1.5f, 0.09f})}};
}
/// With a dark lower edge that makes it look thick.
Style button(std::uint32_t top, std::uint32_t bottom, Color border, float highlight, std::uint32_t lip,
             float depth, Color ink = kWhite) {
  // The lip is a plate of the same size behind the face, moved down by `depth`. Only that much of
  // it shows below: 4.5 units for "button primary", 3 for "button secondary". Icons and letters
  // share `ink`.
  return {{lowered(plate(Color::hex(lip), 15), depth), plate(top, bottom, 15, {border, 1.5f, highlight})},
          ink,
          ink};
}
/// Holds an item: the border tells its quality, and the icon takes a light shade of it.
Style cell(const Color& quality) {
  // The upper colour takes half of the quality and the lower one 0.15, so the cell darkens
  // downwards but keeps its tint. The `{}` for letters is a default Color, the same as kWhite; it
  // is not the transparent kNone, which would let the shape below decide.
  return {{shadow(15, 3, 8, 0.4f), plate(mix(Color::hex(0x2B3D57), quality, 0.5f),
                                         mix(Color::hex(0x22304A), quality, 0.15f), 15, {quality, 3, 0.12f})},
          mix(quality, kWhite, 0.65f),
          {},
          true};
}
/// Behind a portrait.
Style card(const Color& quality) {
  return {{shadow(15),
           towards(Gradient::Outwards, plate(mix(Color::hex(0x2B3D57), quality, 0.6f),
                                             mix(Color::hex(0x22304A), quality, 0.25f), 15, {quality, 3}))},
          mix(quality, kWhite, 0.65f)};
}
Style tooltip(const Color& border) {
  return {{shadow(12, 6, 18, 0.6f), plate(0x2C3D57, 0x1C273C, 12, {border})}};
}
/// Behind an icon.
Style tile(const Color& color) {
  // The power darkens weak channels more than strong ones, so the lower colour is deeper and not
  // just dimmer: 1 becomes 0.7, while 0.5 becomes about 0.23.
  const auto deeper = [](float channel) { return 0.7f * std::pow(channel, 1.6f); };
  const Color low{deeper(color.r), deeper(color.g), deeper(color.b), color.a};
  Style style{{shadow(18, 4, 9, 0.4f), plate(color, low, 18, {Color{1, 1, 1, 0.2f}, 1.5f, 0.2f})}};
  // Limits the radius of 18 to 0.22 of the shorter side, so a tile of 40 gets 8.8 and the full 18
  // needs about 82. The shadow must have the same limit, or its corners wouldn't match those of
  // the plate.
  for (Layer& layer : style.layers) layer.fill.mostRadius = 0.22f;
  return style;
}
/// A flat stone on the ground, seen from above at a slant.
Style levelStone(std::uint32_t rim, std::uint32_t side, std::uint32_t ring, std::uint32_t top,
                 std::uint32_t bottom, Color ink = kWhite) {
  // Sets `oval` even when `by` is 0, so each layer of the stone has to go through here to become
  // an ellipse.
  const auto disc = [](Layer layer, float by) {
    layer = grown(layer, by);
    layer.fill.oval = true;
    return layer;
  };
  // From back to front: the shadow, the side, the rim, the ring and the top. Each covers the
  // middle of the one before. The side shows 9 units below the rim, the rim is seen 7 wide, and
  // the ring 4 wide, from -7 to -11.
  return {{disc(shadow(0, 14, 14, 0.5f), 2), lowered(disc(plate(Color::hex(side), 0), 0), 9),
           disc(plate(Color::hex(rim), 0), 0), disc(plate(Color::hex(ring), 0), -7),
           disc(plate(top, bottom, 0), -11)},
          ink,
          ink};
}
Style toast(const Color& color) {
  // The strip is rounded only on the left. On a toast 200 wide it reaches from 0 to 170 and the
  // face from 6 to 200. Ending early keeps the strip's square right corners from sticking out
  // behind the face's round ones, yet it still fills the gaps at the face's left corners.
  Layer strip = withCorners(kTopLeft | kLowLeft, plate(color, 12));
  Layer face = towards(Gradient::Right, plate(Color::hex(0x151E30), Color::hex(palette::kPanel), 12));
  strip.high.x = -30;  // only its left edge shows
  face.low.x = 6;
  return {{shadow(12), strip, face}, color};
}
Style rewards() {
  // Both ends have the same colour and differ in alpha only, so the rays fade out without a change
  // of hue.
  Layer rays = plate(Color::hex(0xFFE9A8, 0.42f), Color::hex(0xFFE9A8, 0), 0);
  rays.rays = 16;
  return {
      {shadow(21, 9, 24, 0.55f), towards(Gradient::Outwards, plate(0x4A6F92, 0x1B2740, 21, {kLine})), rays}};
}

/// Lie around a level stone.
Style levelRings() {
  // Without a fill only the border is drawn, so the stone stays visible inside. The outer ring is
  // the fainter one, which makes the glow fade outwards.
  const auto ring = [](float by, float strength) {
    Layer layer = grown(plate(kNone, kNone, 0, {Color::hex(palette::kGold, strength), 3}), by);
    layer.fill.oval = true;
    return layer;
  };
  return {{ring(30, 0.35f), ring(15, 0.7f)}};
}

std::map<std::string, Style, std::less<>> makeStyles() {
  // std::less<> lets findStyle search with a string_view without making a string. Names are
  // matched as a whole: "button on" is an entry of its own and inherits nothing from another. A
  // radius of 100 stands for fully round, as mostRadius holds it to half of the shorter side.
  std::map<std::string, Style, std::less<>> all = {
      // Surfaces
      {"plain", {{plate(kWhite, 0)}}},
      {"panel", {{shadow(15), plate(0x2F4660, palette::kPanel, 15, {kLine, 1.5f, 0.09f})}}},
      {"window", {{shadow(21, 9, 24, 0.55f), plate(0x2F4660, palette::kPanel, 21, {kLine, 1.5f, 0.09f})}}},
      {"header", {{withCorners(kTopLeft | kTopRight, plate(0x446783, 0x30475F, 21, {kLine, 1.5f, 0.09f}))}}},
      {"hud", hud(15)},
      {"flash", {{plate(kWhite, 15)}}},
      {"chip", hud(24)},
      {"well", {{plate(Color::hex(palette::kWell, 0.6f), 15)}}},
      {"inset", {{plate(Color::hex(0x000000, 0.15f), 10)}, kNone, kNone}},
      {"row", {{plate(Color::hex(palette::kWell, 0.4f), 9)}}},
      {"line", {{plate(kLine, 0)}}},
      {"vignette", {{towards(Gradient::Outwards, plate(kShade.faded(0), kShade.faded(0.6f), 0))}}},
      {"loading", {{towards(Gradient::Outwards, plate(0x33506C, 0x141D2E, 0))}}},
      {"shade", {{plate(kShade.faded(0.6f), 0)}}},
      {"dusk", {{plate(kShade.faded(0), kShade.faded(0.7f), 0)}}},
      {"tooltip", tooltip(kLine)},
      {"rewards", rewards()},
      {"ribbon", {{towards(Gradient::Sides, plate(Color::hex(0xE2A63B), Color::hex(0xE2A63B, 0), 0))}}},
      {"bubble", {{shadow(12, 4, 9, 0.4f), plate(0xFFEEA1, 0xFFD244, 12)}, kDark, kDark}},
      {"speech",
       {{shadow(18, 4, 9, 0.4f), plate(0xFFF8E8, 0xFFF8E8, 18)},
        Color::hex(palette::kPanel),
        Color::hex(palette::kPanel)}},

      // Buttons
      {"button primary", button(0xC9F584, 0x9BD84C, Color::hex(0xDCFFA6), 0.5f, 0x55812A, 4.5f, kDark)},
      {"button secondary", button(0x456781, palette::kPanelLit, Color::hex(0x5F8FB0), 0.14f, 0x1B2739, 3)},
      {"button secondary on", button(0x5F93B6, 0x3E6987, Color::hex(palette::kAccent), 0.2f, 0x1B2739, 3)},
      {"button on", button(0x5F93B6, 0x3E6987, Color::hex(palette::kAccent), 0.2f, 0x1B2739, 3)},
      {"button danger", button(0xFF966E, 0xC4503A, Color::hex(0xFFC0A4), 0.3f, 0x7A2C1C, 4.5f)},
      {"button off", button(0x323E52, 0x323E52, Color::hex(0x46546B), 0, 0x1B2739, 3, Color::hex(0x8694A8))},
      {"tab", {{}, kSand, kSand}},
      {"tab on", {{plate(0x52809F, 0x3B607C, 12, {Color::hex(0x6CA6CB), 1.5f, 0.05f})}}},

      // Cells of items and heroes
      {"cell", {{plate(Color::hex(0x1D283E), 15)}}},
      {"cell empty",
       {{{.fill = {.from = Color::hex(0x1D283E),
                   .to = Color::hex(0x1D283E),
                   .radius = 15,
                   .border = kLine,
                   .borderWidth = 1.5f,
                   .dashed = true}}}}},
      {"card foot", {{withCorners(kLowLeft | kLowRight, plate(0x1F2838, 0x182031, 12))}}},
      {"cooldown", {{plate(kShade.faded(0.72f), 15)}}},
      {"gem", {{plate(kWhite.faded(0.3f), kWhite.faded(0.06f), 15, {kWhite, 3})}}},
      {"cell chosen", {{grown(plate(kNone, kNone, 15, {kWhite, 3}), 5)}}},

      // Levels on the map
      {"level", levelStone(0xD9CDB2, 0x8F826C, 0xF4F8FA, 0x4A94C4, 0x245E8C)},
      {"level next", levelStone(0xD9CDB2, 0x8F826C, 0xFFFDF0, 0xFFDE6B, 0xFFB52B, kDark)},
      {"level locked", levelStone(0x8B93A0, 0x596272, 0x6E7787, 0x5F6878, 0x4B5465, Color::hex(0xD4DBE4))},

      {"level rings", levelRings()},

      // Parts of widgets
      {"ring", {{plate(kNone, kNone, 100, {Color::hex(palette::kAccent), 12})}}},
      {"ring full", {{plate(kNone, kNone, 100, {Color::hex(palette::kGold), 12})}}},
      {"ring chosen", {{grown(plate(kNone, kNone, 100, {kWhite, 4}), 9)}}},
      {"round empty",
       {{{.fill = {.from = Color::hex(0x1D283E),
                   .to = Color::hex(0x1D283E),
                   .radius = 100,
                   .border = Color::hex(palette::kAccent, 0.6f),
                   .borderWidth = 3,
                   .dashed = true}}}}},
      {"ring empty", {{plate(kNone, kNone, 100, {Color::hex(0x1D283E), 12})}}},
      {"track", {{plate(0x111828, 0x141D2E, 6)}}},
      {"caret", {{plate(Color::hex(palette::kAccent), 0)}}},
      {"knob", {{shadow(100, 3, 6, 0.5f), plate(0xFFFFFF, 0xD0E2F0, 100)}}},
      {"input", {{plate(palette::kWell, palette::kWell, 12, {kLine})}}},
      {"input on", {{plate(palette::kWell, palette::kWell, 12, {Color::hex(palette::kAccent), 3})}}},
      {"switch", {{plate(palette::kWell, palette::kWell, 100, {kLine})}}},
      {"switch knob", {{plate(Color::hex(0x92A1BA), 100)}}},
      {"switch on", {{plate(0x95D04A, 0xAEE865, 100)}}},
      {"switch on knob", {{plate(kWhite, 100)}}},
      {"check", {{plate(palette::kWell, palette::kWell, 9, {kLine, 3})}}},
      {"check on", {{plate(0xB8EB70, 0x9BD84C, 9)}, kDark, kDark}},
      {"list", {{shadow(12, 9, 18, 0.6f), plate(0x1B2739, 0x1B2739, 12, {kLine})}}},
      {"list chosen", {{plate(Color::hex(palette::kPanelLit), 0)}}},
      {"scroll bar", {{plate(Color::hex(0x6699C0), 5)}}},

      // Marks
      {"red dot", {{plate(0xF2483F, 0xF2483F, 100, {Color::hex(0x1B2536), 3})}}},
      {"count", {{plate(Color::hex(0x141D2E), 100)}}},
      {"spoken name", {{plate(Color::hex(0x141D2E, 0.82f), 100)}}},
      {"toast good", toast(Color::hex(palette::kConfirm))},
      {"toast bad", toast(Color::hex(palette::kWarning))},
      {"toast info", toast(Color::hex(palette::kAccent))},
  };
  // Each quality gets three styles, numbered from 0 by its place in kQualityColors: "cell quality
  // 0", "card quality 0", "tooltip quality 0". Reordering that array changes what these names look
  // like.
  for (int quality = 0; quality < int(std::size(kQualityColors)); ++quality) {
    const Color color = Color::hex(kQualityColors[quality]);
    all["cell quality " + std::to_string(quality)] = cell(color);
    all["card quality " + std::to_string(quality)] = card(color);
    all["tooltip quality " + std::to_string(quality)] = tooltip(color);
  }
  return all;
}

// Not const, because findStyle adds tiles. Being a local static, it is made at the first call and
// doesn't depend on the order in which globals are set up.
std::map<std::string, Style, std::less<>>& styles() {
  static std::map<std::string, Style, std::less<>> all = makeStyles();
  return all;
}

}  // namespace

// The pointer stays valid while the program runs normally: entries of a std::map don't move when
// others are added, and nothing here erases one.
const Style* findStyle(std::string_view name) {
  const auto found = styles().find(name);
  if (found != styles().end()) return &found->second;
  if (!name.starts_with("tile ")) return nullptr;
  // Skips the five characters of "tile ". The result is stored under the full name, so the next
  // lookup ends at the find above. An unknown colour stores nothing and gives nullptr.
  const std::optional<Color> color = parseColor(name.substr(5));
  return color ? &(styles()[std::string(name)] = tile(*color)) : nullptr;
}

std::vector<std::string> styleNames() {
  std::vector<std::string> names;
  for (const auto& [name, style] : styles()) {
    // Tiles are in the map only if somebody asked for them, so listing them would make the result
    // depend on earlier lookups.
    if (!name.starts_with("tile ")) names.push_back(name);
  }
  return names;
}

// An empty name means that no shape was chosen, which is fine. Checking a valid tile name also
// creates that tile.
std::string mistakeInShape(const std::string& name) {
  if (name.empty() || findStyle(name)) return "";
  return "there is no shape \"" + name + '"' + didYouMean(name, styleNames());
}

Style barStyle(const Color& color) {
  // Lighter above, slightly darker below: a channel of 0.5 becomes 0.64 at the top. The radius of
  // 6 is that of "track", so both have the same corners.
  return {{plate(mix(color, kWhite, 0.28f), mix(color, kShade, 0.1f), 6)}};
}

}  // namespace eng
