/*
 * Turns each sprite into two triangles in the scene and draws all of them with a single call. The
 * constructor describes the vertex layout once; each draw then fills the same buffer anew. Nothing
 * is sorted here: later sprites are blended over earlier ones, so the order of the list counts.
 * The fragment program works out each form from the corner coordinates, so no textures are needed.
 */
#include "engine/view/sprites.h"

#include <cstddef>

#include "engine/view/shaders3d.h"

namespace eng {

namespace {
// Goes to the graphics card as it is. Its fields must fit the locations in kSpriteVertex and the
// attributes set in the constructor.
struct Vertex {
  Vec3 at;
  Vec2 corner;
  Vec4 color;
  Vec2 kind;
};
}  // namespace

SpritePainter::SpritePainter() : program_("sprites", shaders::kSpriteVertex, shaders::kSpriteFragment) {
  glBindVertexArray(layout_);
  // Must be bound before the attributes are described: the layout remembers for each of them the
  // buffer that is bound at that moment.
  glBindBuffer(GL_ARRAY_BUFFER, vertices_);
  const auto attribute = [](GLuint index, int count, std::size_t offset) {
    glEnableVertexAttribArray(index);
    glVertexAttribPointer(index, count, GL_FLOAT, GL_FALSE, sizeof(Vertex), reinterpret_cast<void*>(offset));
  };
  attribute(0, 3, offsetof(Vertex, at));
  attribute(1, 2, offsetof(Vertex, corner));
  attribute(2, 4, offsetof(Vertex, color));
  attribute(3, 2, offsetof(Vertex, kind));
}

void SpritePainter::draw(const std::vector<Sprite3d>& sprites, const Mat4& camera) {
  if (sprites.empty()) return;
  std::vector<Vertex> vertices;
  vertices.reserve(sprites.size() * 6);
  for (const Sprite3d& sprite : sprites) {
    const Color& c = sprite.color;
    // Colours are multiplied by their alpha to suit the blending below. Orange (1, 0.5, 0) at 0.5
    // becomes (0.5, 0.25, 0, 0.5) and lets half of the background through. As light its alpha is
    // 0, so the background stays whole and the colour is added to it.
    const Vec4 color(c.r * c.a, c.g * c.a, c.b * c.a, sprite.isLight ? 0 : c.a);
    // The corners run from -1 to 1, so a sprite is twice as wide as `right` is long. The same
    // numbers go to the fragment program as the place within the form.
    for (const Vec2 corner : {Vec2(-1, -1), Vec2(1, -1), Vec2(1, 1), Vec2(-1, -1), Vec2(1, 1), Vec2(-1, 1)}) {
      vertices.push_back({sprite.at + sprite.right * corner.x + sprite.up * corner.y, corner, color,
                          Vec2(float(sprite.form), sprite.detail)});
    }
  }
  program_.use();
  program_.set("camera", camera);
  glBindVertexArray(layout_);
  glBindBuffer(GL_ARRAY_BUFFER, vertices_);
  // Asks for new storage each time, so the driver needn't wait for an earlier draw that still
  // reads the old one.
  glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(vertices.size() * sizeof(Vertex)), vertices.data(),
               GL_STREAM_DRAW);
  glEnable(GL_BLEND);
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  glEnable(GL_DEPTH_TEST);
  // Sprites are hidden by nearer things but leave no depth themselves. Otherwise the clear corners
  // of one would cut holes into those drawn behind it later.
  glDepthMask(GL_FALSE);
  // Seen from both sides, as `right` and `up` may turn a sprite either way.
  glDisable(GL_CULL_FACE);
  glDrawArrays(GL_TRIANGLES, 0, GLsizei(vertices.size()));
  // Clearing the depth obeys this mask too, so leaving it off would keep the next picture from
  // being emptied.
  glDepthMask(GL_TRUE);
}

}  // namespace eng
