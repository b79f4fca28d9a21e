/*
 * Collects flat shapes as quads and draws many of them per call. The painting methods turn local
 * units into pixels with quadFor() and pass the quad to Data::add(), which sorts it into runs that
 * share a shader without changing what lies on top. Glyphs and pictures go into one atlas first;
 * when that is full, the waiting runs are drawn before it is emptied. Each begin() needs its
 * finish() before the next one, as begin() does not drop waiting runs. The last picture's quads
 * stay for copyOfLast() and repeat().
 */
#include "engine/view/painter2d.h"

#include <cstddef>

#include "engine/text/icon_shapes.h"
#include "engine/view/atlas.h"
#include "engine/view/gl.h"
#include "engine/view/glyph_maker.h"
#include "engine/view/painter2d_shader.h"

namespace eng {
namespace {

// The order is fixed: the fragment shader compares these numbers, such as 3 for rays, with the
// lowest two bits of the flags.
enum class Shape : std::uint32_t { Box, Letter, Picture, Rays };

using Rgba = std::array<std::uint8_t, 4>;

/// One shape as the shader reads it.
struct Quad {
  // Four floats in a row make one shader input, such as turn, radius and borderWidth. Moving a
  // field means changing Data::Data() and the shader too.
  Vec2 middle, half;
  Vec2 turn{1, 0};
  float radius = 0, borderWidth = 0;
  float softness = 0, highlight = 0, pie = 1, rays = 0;
  Area clip;
  Vec4 texels{0, 0, 0, 0};
  Rgba from{}, to{}, border{};
  std::uint32_t flags = 0;  ///< shape 2 bits, gradient 2, corners 4, material 2, dashed 1, oval 1
};

Rgba bytes(const Color& color, const Color& tint) {
  // Rounds to the nearest byte: 0.5 gives 127.5 + 0.5, so 128. Alpha is not multiplied in here;
  // the shader does that.
  const auto byte = [](float share) { return std::uint8_t(std::clamp(share, 0.f, 1.f) * 255 + 0.5f); };
  return {byte(color.r * tint.r), byte(color.g * tint.g), byte(color.b * tint.b), byte(color.a * tint.a)};
}

/// Which shader draws a quad: one of the two light ones when it can.
enum class Pass { Box, Letter, Any };
Pass passOf(const Quad& quad) {
  const auto shape = Shape(quad.flags & 3);
  const bool isDashed = (quad.flags >> 10 & 1) != 0;
  // The light shaders have no code for pie or dashes, so these need the full one whatever the
  // shape.
  if (quad.pie < 1 || isDashed) return Pass::Any;
  return shape == Shape::Box ? Pass::Box : shape == Shape::Letter ? Pass::Letter : Pass::Any;
}

Area around(const Quad& quad) {
  // A turned quad is taken as a square as large as its diagonal, which holds it at any angle. The
  // extra pixel makes room for the margin that the vertex shader puts around boxes.
  const float reach = quad.turn == Vec2(1, 0) ? 0 : glm::length(quad.half);
  const Vec2 half = glm::max(quad.half, Vec2(reach)) + quad.softness + 1.f;
  return {quad.middle - half, quad.middle + half};
}

/// Whether nothing is seen through it anywhere in an area.
bool covers(const Quad& quad, const Area& area) {
  const bool isWhole = passOf(quad) == Pass::Box && quad.turn == Vec2(1, 0) && quad.softness == 0 &&
                       quad.from[3] == 255 && quad.to[3] == 255;
  // Corners and border may let something through, so only the rectangle inside them counts: half a
  // width of 100 with radius 8 and border 2 leaves 90.
  const Vec2 half = quad.half - quad.radius - quad.borderWidth;
  const Area whole{glm::max(quad.middle - half, quad.clip.low), glm::min(quad.middle + half, quad.clip.high)};
  return isWhole && glm::all(glm::lessThanEqual(whole.low, area.low)) &&
         glm::all(glm::greaterThanEqual(whole.high, area.high));
}

/// Quads that one shader draws at once.
struct Run {
  Pass pass;
  std::vector<Quad> quads;
  Area area;  ///< around all of them

  bool meets(const Area& other) const {
    // The common area may have large gaps. It only rules a run out quickly; the single quads
    // decide.
    return !overlap(area, other).empty() && std::ranges::any_of(quads, [&](const Quad& quad) {
      return !overlap(around(quad), other).empty();
    });
  }
};

/// A glyph in the atlas.
struct StoredGlyph {
  Atlas::Spot spot;
  int left = 0, top = 0;  ///< from the pen to the upper left pixel
};

/// Glyphs are kept apart by size, outline and the pen's place inside a pixel, all in quarters of pixels.
struct GlyphKey {
  Font font;
  std::uint32_t glyph;
  float size, shift = 0, outline = 0;

  std::uint64_t packed() const {
    // From the top: 4 bits for the font, 28 for the glyph, 16 for the size, 4 for the shift and 12
    // for the outline. Size 12.25 goes in as 49 and shift 0.5 as 2, so sizes must be in quarters
    // already or different ones would share a key.
    return std::uint64_t(font) << 60 | std::uint64_t(glyph) << 32 | std::uint64_t(size * 4) << 16 |
           std::uint64_t(shift * 4) << 12 | std::uint64_t(outline * 4);
  }
};
float quarters(float pixels) {
  return std::round(pixels * 4) / 4;
}

}  // namespace

Area overlap(const Area& a, const Area& b) {
  return {glm::max(a.low, b.low), glm::min(a.high, b.high)};
}

float Painter2d::Place::scale() const {
  // The root of the pixels that one square unit takes, so turning and mirroring don't matter. Four
  // times the width at the same height gives 2.
  return std::sqrt(std::abs(right.x * up.y - right.y * up.x));
}

Area Painter2d::Place::around(const Area& area) const {
  const Vec2 middle = at(area.middle()), half = area.size() / 2.f;
  const Vec2 reach = glm::abs(right) * half.x + glm::abs(up) * half.y;
  return {middle - reach, middle + reach};
}

struct Painter2d::Copy {
  std::vector<Quad> quads;
  int atlasRound;  ///< what it shows is gone from the atlas in the next one
};

struct Painter2d::Data {
  gl::Program boxes{"boxes", kQuadVertexShader, std::string("#define ONLY_BOX\n") + kQuadFragmentShader};
  gl::Program letters{"letters", kQuadVertexShader,
                      std::string("#define ONLY_LETTER\n") + kQuadFragmentShader};
  gl::Program shapes{"flat shapes", kQuadVertexShader, kQuadFragmentShader};
  gl::VertexArray array;
  gl::Buffer buffer;
  Atlas atlas;
  GlyphMaker maker;
  std::unordered_map<std::uint64_t, StoredGlyph> storedGlyphs;
  std::unordered_map<std::string, Atlas::Spot> storedPictures;
  std::map<std::string, Glyph, std::less<>> icons;
  std::vector<Run> runs;
  std::vector<Quad> painted, paintedLast;  ///< all of this picture and of the one before
  bool coversAll = false;
  int atlasRound = 0;
  GLint framebuffer = 0;
  int width = 1, height = 1;

  Data();
  /// Leaves out what would not be seen.
  void add(const Quad& quad);
  void draw();
  void draw(const Run& run);
  /// Puts pixels into the atlas. When that is full, what was painted so far is drawn and the atlas starts
  /// anew.
  Atlas::Spot store(int pixelsWide, int pixelsHigh, const std::vector<std::uint8_t>& rgba);
  StoredGlyph glyph(const GlyphKey& key);
  const Glyph& icon(std::string_view name);
};

Painter2d::Data::Data() {
  glBindVertexArray(array);
  glBindBuffer(GL_ARRAY_BUFFER, buffer);
  const auto attribute = [](GLuint index, GLenum type, std::size_t offset) {
    glEnableVertexAttribArray(index);
    // Moves on once per quad, not per corner; the vertex shader gets the corners from gl_VertexID.
    glVertexAttribDivisor(index, 1);
    const void* at = reinterpret_cast<const void*>(offset);
    // The flags must arrive as whole numbers to be read bit by bit. Colour bytes take the other
    // way and are scaled to between 0 and 1.
    if (type == GL_UNSIGNED_INT) {
      glVertexAttribIPointer(index, 1, type, sizeof(Quad), at);
    } else {
      glVertexAttribPointer(index, 4, type, type == GL_UNSIGNED_BYTE, sizeof(Quad), at);
    }
  };
  attribute(0, GL_FLOAT, offsetof(Quad, middle));
  attribute(1, GL_FLOAT, offsetof(Quad, turn));
  attribute(2, GL_FLOAT, offsetof(Quad, softness));
  attribute(3, GL_FLOAT, offsetof(Quad, clip));
  attribute(4, GL_FLOAT, offsetof(Quad, texels));
  attribute(5, GL_UNSIGNED_BYTE, offsetof(Quad, from));
  attribute(6, GL_UNSIGNED_BYTE, offsetof(Quad, to));
  attribute(7, GL_UNSIGNED_BYTE, offsetof(Quad, border));
  attribute(8, GL_UNSIGNED_INT, offsetof(Quad, flags));
}

void Painter2d::Data::add(const Quad& quad) {
  // Kept before anything is left out, so that count() and the positions for copyOfLast() don't
  // depend on what is visible.
  painted.push_back(quad);
  const Area area = around(quad);
  if (overlap(area, quad.clip).empty()) return;
  coversAll = coversAll || covers(quad, {{0, 0}, {width, height}});
  // With others of its kind, if nothing painted since lies below it
  constexpr std::ptrdiff_t kLookedAt = 8;
  const Pass pass = passOf(quad);
  Run* run = nullptr;
  // Goes back from the newest run. One with the same shader is taken even where the quad overlaps
  // it, as a run draws its quads in order. An overlapping run of another kind ends the search,
  // because the quad must stay above it. So after a box and a letter on it, a box elsewhere still
  // joins the first box.
  for (auto other = runs.rbegin(); other != runs.rend() && other - runs.rbegin() < kLookedAt; ++other) {
    if (other->pass == pass) run = &*other;
    if (run || other->meets(area)) break;
  }
  if (!run) run = &runs.emplace_back(Run{pass, {}, area});
  run->quads.push_back(quad);
  run->area = {glm::min(run->area.low, area.low), glm::max(run->area.high, area.high)};
}

void Painter2d::Data::draw() {
  if (runs.empty()) return;
  glBindFramebuffer(GL_FRAMEBUFFER, GLuint(framebuffer));  // pictures may have been made elsewhere meanwhile
  glViewport(0, 0, width, height);
  glActiveTexture(GL_TEXTURE0);
  glBindTexture(GL_TEXTURE_2D, atlas.texture());
  glDisable(GL_DEPTH_TEST);
  glDisable(GL_CULL_FACE);
  glEnable(GL_BLEND);
  // The shader gives premultiplied colours, so the front is added as it is.
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  glBindVertexArray(array);
  glBindBuffer(GL_ARRAY_BUFFER, buffer);
  // Without a depth test, this order alone decides what lies on top.
  for (const Run& run : runs) draw(run);
  glDisable(GL_BLEND);
  runs.clear();
}

void Painter2d::Data::draw(const Run& run) {
  const gl::Program& program = run.pass == Pass::Box ? boxes : run.pass == Pass::Letter ? letters : shapes;
  program.use();
  program.set("target", Vec2(width, height));
  program.set("atlas", 0);
  // Gives the same buffer new contents for each run, so the attribute pointers from the
  // constructor still hold.
  glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(run.quads.size() * sizeof(Quad)), run.quads.data(),
               GL_STREAM_DRAW);
  glDrawArraysInstanced(GL_TRIANGLE_STRIP, 0, 4, GLsizei(run.quads.size()));
}

Atlas::Spot Painter2d::Data::store(int pixelsWide, int pixelsHigh, const std::vector<std::uint8_t>& rgba) {
  if (const auto spot = atlas.add(pixelsWide, pixelsHigh, rgba.data())) return *spot;
  // Waiting quads point at places in the atlas, so they must be drawn before other pixels go
  // there. The new round number then retires older copies. What doesn't fit even into the empty
  // atlas gets an empty spot.
  draw();
  atlas.clear();
  ++atlasRound;
  storedGlyphs.clear();
  storedPictures.clear();
  return atlas.add(pixelsWide, pixelsHigh, rgba.data()).value_or(Atlas::Spot{});
}

StoredGlyph Painter2d::Data::glyph(const GlyphKey& key) {
  if (const auto found = storedGlyphs.find(key.packed()); found != storedGlyphs.end()) return found->second;
  // Shapes count from 1, because icon() takes index 0 for no glyph.
  const GlyphPixels made = key.font == Font::Shapes
                               ? maker.makeShape(iconShapes()[key.glyph - 1].path, key.size)
                               : maker.make(key.font, key.glyph, key.size, key.shift, key.outline);
  std::vector<std::uint8_t> rgba;
  rgba.reserve(made.coverage.size() * 4);
  // The same share in all four channels is premultiplied white, which the shader multiplies by the
  // letter's colour.
  for (const std::uint8_t share : made.coverage) rgba.insert(rgba.end(), 4, share);
  const Atlas::Spot spot = store(made.width, made.height, rgba);
  // Entered only after store(), which may empty this list.
  return storedGlyphs[key.packed()] = {spot, made.left, made.top};
}

const Glyph& Painter2d::Data::icon(std::string_view name) {
  const auto found = icons.find(name);
  // Holds just what iconGlyph() answered and no place in the atlas, so it outlasts an emptied one.
  return found != icons.end() ? found->second : icons.emplace(name, iconGlyph(name)).first->second;
}

Painter2d::Painter2d() : data_(std::make_unique<Data>()) {}
Painter2d::~Painter2d() = default;

void Painter2d::begin(int width, int height) {
  glGetIntegerv(GL_DRAW_FRAMEBUFFER_BINDING, &data_->framebuffer);
  data_->width = width;
  data_->height = height;
  // The picture before becomes the last one, and the list cleared next keeps its memory.
  std::swap(data_->painted, data_->paintedLast);
  data_->painted.clear();
  data_->coversAll = false;
  state = {};
  state.clip = {{0, 0}, {width, height}};
}

void Painter2d::finish() {
  data_->draw();
}

std::size_t Painter2d::count() const {
  return data_->painted.size();
}

bool Painter2d::coversAll() const {
  return data_->coversAll;
}

std::shared_ptr<const Painter2d::Copy> Painter2d::copyOfLast(std::size_t from, std::size_t to) const {
  const auto first = data_->paintedLast.begin();
  return std::make_shared<Copy>(
      Copy{{first + std::ptrdiff_t(from), first + std::ptrdiff_t(to)}, data_->atlasRound});
}

void Painter2d::repeat(const Copy& copy, float alpha) {
  // Other pixels may lie at the copied places by now, so a copy from another round paints nothing,
  // not even its boxes.
  if (copy.atlasRound != data_->atlasRound) return;
  for (Quad quad : copy.quads) {
    // Fading alpha is enough, as these colours are not premultiplied: 200 at 0.5 becomes 100. The
    // factor has to stay between 0 and 1 to fit the byte.
    for (Rgba* color : {&quad.from, &quad.to, &quad.border})
      (*color)[3] = std::uint8_t(float((*color)[3]) * alpha);
    data_->add(quad);
  }
}

namespace {

Vec4 texelsOf(const Atlas::Spot& spot) {
  return {spot.x, spot.y, spot.x + spot.width, spot.y + spot.height};
}

/// What all shapes have in common.
Quad quadFor(const Painter2d::State& state, const Area& area, Shape shape, const Color& from) {
  Quad quad;
  const auto& [origin, right, up] = state.place;
  const Vec2 scale(glm::length(right), glm::length(up));
  quad.middle = state.place.at(area.middle());
  quad.half = area.size() * 0.5f * scale;
  // A width scaled to nothing has no direction; the quad then stays upright, without a division by
  // zero.
  if (scale.x > 0) quad.turn = right / scale.x;
  quad.clip = state.clip;
  quad.pie = state.pie;
  quad.from = quad.to = bytes(from, state.tint);
  quad.flags = std::uint32_t(shape) | std::uint32_t(state.material) << 8;
  return quad;
}

bool isUpright(const Quad& quad) {
  return quad.turn == Vec2(1, 0);
}

/// Edges between pixels look blurred.
void snapToPixels(Quad& quad) {
  // Edges at 10.4 and 20.3 go to 10 and 20, which gives middle 15 and half 5. Both are rounded by
  // themselves, so the size may change by a pixel.
  const Vec2 low = glm::round(quad.middle - quad.half), high = glm::round(quad.middle + quad.half);
  quad.middle = (low + high) * 0.5f;
  quad.half = (high - low) * 0.5f;
}

}  // namespace

void Painter2d::box(const Area& area, const Fill& fill) {
  if (area.empty()) return;
  Quad quad = quadFor(state, area, Shape::Box, fill.from);
  const float scale = state.place.scale();
  quad.to = bytes(fill.to, state.tint);
  quad.border = bytes(fill.border, state.tint);
  // The limit is a share of the shorter side: with mostRadius 0.5, a box of 40 by 20 pixels gets a
  // radius of 10 at most.
  quad.radius = std::min(fill.radius * scale, fill.mostRadius * 2 * std::min(quad.half.x, quad.half.y));
  quad.softness = fill.softness * scale;
  quad.highlight = fill.highlight;
  // A border that is wanted never vanishes: 0.3 pixels become 1.
  quad.borderWidth = fill.borderWidth > 0 ? std::max(1.f, std::round(fill.borderWidth * scale)) : 0;
  quad.flags |= std::uint32_t(fill.gradient) << 2 | std::uint32_t(fill.corners) << 4 |
                std::uint32_t(fill.dashed) << 10 | std::uint32_t(fill.oval) << 11;
  if (isUpright(quad) && fill.softness == 0) snapToPixels(quad);
  data_->add(quad);
}

void Painter2d::shape(const Area& area, const Style& style, bool isLit) {
  for (const Layer& layer : style.layers) {
    const Area place{area.low + layer.low, area.high + layer.high};
    if (layer.rays > 0) {
      rays(place, layer.rays, layer.fill.from, layer.fill.to);
    } else {
      box(place, layer.fill);
    }
  }
  if (isLit && !style.layers.empty()) {
    const Color light{1, 1, 1, 0.08f};
    box(area, {.from = light, .to = light, .radius = style.layers.back().fill.radius});
  }
}

void Painter2d::rays(const Area& area, int count, const Color& from, const Color& to) {
  Quad quad = quadFor(state, area, Shape::Rays, from);
  quad.to = bytes(to, state.tint);
  quad.flags |= std::uint32_t(Gradient::Outwards) << 2;
  quad.rays = float(count);
  data_->add(quad);
}

void Painter2d::picture(const Area& area, const std::string& name, const std::function<Pixels()>& make,
                        const Color& tint, float radius) {
  auto& stored = data_->storedPictures;
  auto found = stored.find(name);
  if (found == stored.end()) {
    Pixels pixels = make();
    for (std::size_t i = 0; i < pixels.rgba.size(); ++i) {  // the shader blends premultiplied colours
      // Index i | 3 is the alpha of the same pixel, which the loop leaves alone: 200 with alpha
      // 128 becomes 100.
      if (i % 4 != 3) pixels.rgba[i] = std::uint8_t(pixels.rgba[i] * pixels.rgba[i | 3] / 255);
    }
    const Atlas::Spot spot = data_->store(pixels.width, pixels.height, pixels.rgba);
    found = stored.emplace(name, spot).first;
  }
  Quad quad = quadFor(state, area, Shape::Picture, tint);
  quad.texels = texelsOf(found->second);
  const auto& [origin, right, up] = state.place;
  // Turning the quad round and swapping its left and right texels shows the same mirrored picture.
  // With right at (-1, 0) the turn becomes (1, 0), so it counts as upright and is snapped below.
  if (right.x * up.y < right.y * up.x) {  // mirrored
    quad.turn = -quad.turn;
    std::swap(quad.texels.x, quad.texels.z);
  }
  quad.radius = radius * state.place.scale();
  quad.flags |= std::uint32_t(kAllCorners) << 4;
  if (isUpright(quad)) snapToPixels(quad);
  data_->add(quad);
}

namespace {

/// Shows a stored glyph pixel by pixel; `quad.middle` is where its pen stands.
Quad withGlyph(Quad quad, const StoredGlyph& glyph) {
  const Vec2 pixels(glyph.spot.width, glyph.spot.height);
  // From the pen to the glyph's middle, with y upwards: left 1, top 9 and 8 by 10 pixels give (1 +
  // 4, 9 - 5) = (5, 4).
  const Vec2 offset = Vec2(glyph.left, glyph.top) + Vec2(pixels.x, -pixels.y) * 0.5f;
  quad.middle += quad.turn * offset.x + Vec2(-quad.turn.y, quad.turn.x) * offset.y;
  quad.half = pixels * 0.5f;
  quad.texels = texelsOf(glyph.spot);
  return quad;
}

}  // namespace

void Painter2d::letter(Font font, std::uint32_t glyph, float size, Vec2 pen, const Color& color,
                       float outline) {
  const float scale = state.place.scale();
  if (size * scale < 2) return;  // a speck: also what is scaled to nothing
  Quad quad = quadFor(state, {pen, pen}, Shape::Letter, color);
  GlyphKey key{font, glyph, quarters(size * scale)};
  if (outline > 0) key.outline = std::max(1.f, quarters(outline * scale));
  if (isUpright(quad)) {
    quad.middle.y = std::round(quad.middle.y);
    // Up to 30 pixels, letters stand at quarter pixels: 10.3 becomes 10.25, shown at 10 with a
    // glyph made for shift 0.25. Larger ones take whole pixels and so need one glyph instead of up
    // to four.
    const float x = key.size > 30 ? std::round(quad.middle.x) : quarters(quad.middle.x);
    quad.middle.x = std::floor(x);
    key.shift = x - quad.middle.x;
  }
  // The glyph is fetched before add(). If that empties the atlas, this quad is not yet among those
  // drawn early.
  data_->add(withGlyph(quad, data_->glyph(key)));
}

void Painter2d::icon(std::string_view name, Vec2 middle, float size, const Color& color) {
  const float pixelSize = std::round(size * state.place.scale());
  if (pixelSize < 2) return;
  const Glyph& icon = data_->icon(name);
  if (icon.index == 0) return;
  // This is a copy, so the shifts below don't reach the kept glyph.
  StoredGlyph stored = data_->glyph({icon.font, icon.index, pixelSize});
  // The icon font's drawings lie well in their square; those of others are put into the middle.
  if (icon.font == Font::Icons) {
    // At 16 pixels this shifts the glyph 8 to the left and 6 down from the middle.
    stored.left -= int(pixelSize / 2);
    stored.top -= int(std::round(pixelSize * 0.375f));
  } else {
    stored.left = -stored.spot.width / 2;
    // A height of 7 gives top 4, and withGlyph() takes off 3.5. The glyph's middle then lies half
    // a pixel higher, which keeps its edges on whole pixels.
    stored.top = (stored.spot.height + 1) / 2;
  }
  Quad quad = quadFor(state, {middle, middle}, Shape::Letter, color);
  if (isUpright(quad)) quad.middle = glm::round(quad.middle);
  data_->add(withGlyph(quad, stored));
}

}  // namespace eng
