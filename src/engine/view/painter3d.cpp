/*
 * Draws a picture's models, ground spots, outlines and effects with OpenGL. Each call first sorts
 * out what is in sight, groups equal models into batches and packs their matrices and colours into
 * one texture, from which the draws take their data by an instance number. If there are shadows,
 * they come next, as the scene needs both their map and the sun's matrix. The scene then goes
 * straight to the window or through a target of its own, and a vignette ends all but portraits.
 * Instances point into the picture and the model store, so they serve only the draw that prepared
 * them.
 */
#include "engine/view/painter3d.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/view/effects.h"
#include "engine/view/model_store.h"
#include "engine/view/shaders3d.h"
#include "engine/view/sprites.h"
#include "engine/view/target.h"

namespace eng {

namespace {

struct Settings {
  int samples;
  float resolution;
  int shadowSize;  ///< 0: none
  int shadowTaps;
  bool litAtCorners;  ///< instead of at each pixel
  float detail;       ///< of the models
};
// Indexed by the number of the Quality, so the rows must keep the order of that enum. Fast draws
// 0.7 × 0.7, about half of the pixels, and enlarges the result.
constexpr Settings kSettings[] = {
    {4, 1, 4096, 3, false, 1.4f},  // Full
    {0, 1, 1024, 1, true, 0.8f},   // Plain
    {0, 0.7f, 0, 0, true, 0.7f},   // Fast
};

/// Instances of one model that lie next to each other in the table.
struct Batch {
  StoredModel* stored;
  // Index into `instances`, which is also the place of the batch's first entry in the table.
  int first;
  int count;
  int casters;  ///< how many of them throw a shadow; they come first
};

// One model that is in sight. `middle` and `radius` are a ball around it in the world, and
// `distance` is how deep that middle lies in the view.
struct Instance {
  const DrawnModel* drawn;
  StoredModel* stored;
  Mat4 matrix;
  bool castsShadow;
  Vec3 middle;
  float radius;
  float distance;
};

// The first three columns are the model's axes in the world. The longest of them keeps a ball
// large enough when a model is stretched unevenly.
float largestScale(const Mat4& matrix) {
  return std::max({glm::length(Vec3(matrix[0])), glm::length(Vec3(matrix[1])), glm::length(Vec3(matrix[2]))});
}

/// Whether a ball may be seen by a camera, or throw a shadow on what is seen.
bool isSeen(const Mat4& camera, const Vec3& middle, float radius) {
  // A point is on the picture while x and y lie between -w and w, so the rows w + x, w - x, w + y
  // and w - y of the matrix are its four side planes. Near and far are not tested.
  const Vec4 w(camera[0][3], camera[1][3], camera[2][3], camera[3][3]);
  for (int axis = 0; axis < 2; ++axis) {
    const Vec4 side(camera[0][axis], camera[1][axis], camera[2][axis], camera[3][axis]);
    for (const Vec4& plane : {w + side, w - side}) {
      // The plane isn't normalized, so its length goes to the other side. Twice the radius leaves
      // room for shadows that fall into the picture: a ball of radius 1 stays with its middle 1.5
      // outside and goes at 2.5.
      if (glm::dot(plane, Vec4(middle, 1)) < -2 * radius * glm::length(Vec3(plane))) return false;
    }
  }
  return true;
}

/// What both stages of the models' shader begin with.
std::string lightShader(int shadowTaps, bool atCorners) {
  return "#define SHADOW_TAPS " + std::to_string(shadowTaps) + (atCorners ? "\n#define AT_CORNERS\n" : "\n") +
         shaders::kLight;
}
// Both settings are compiled in, so each pair of them needs a program of its own.
struct LitProgram : gl::Program {
  LitProgram(int shadowTaps, bool atCorners)
      : Program("models", lightShader(shadowTaps, atCorners) + shaders::kModelVertex,
                lightShader(shadowTaps, atCorners) + shaders::kModelFragment) {}
};

}  // namespace

struct Painter3d::Data {
  explicit Data(FindModel find) : store(std::move(find)) {
    // The buffer has to be bound once before a texture can refer to it. The link then lasts:
    // fillTable gives the buffer new contents without touching the texture.
    glBindBuffer(GL_TEXTURE_BUFFER, tableBuffer);
    glBindTexture(GL_TEXTURE_BUFFER, tableTexture);
    glTexBuffer(GL_TEXTURE_BUFFER, GL_RGBA32F, tableBuffer);
  }

  void prepare(const Picture& picture, float detail);
  /// Also for those that hang on a moving part of another.
  Mat4 matrixOf(const Picture& picture, const DrawnModel& drawn, float detail);
  void fillTable(const std::vector<Instance>& instances);
  void drawShadows(const Picture& picture, int size);
  void drawScene(const Picture& picture, const Settings& settings);
  void drawElsewhere(const Picture& picture, GLuint framebuffer, int width, int height,
                     const Settings& settings);
  void drawBatch(const gl::Program& program, const Batch& batch, int count);
  void drawOutlines(const Picture& picture);
  void drawSpots(const Picture& picture);
  void drawEffects(const Picture& picture);
  const Target& target(int width, int height, int samples);

  ModelStore store;
  SpritePainter sprites;
  gl::Program shadow{"shadow", shaders::kModelVertex, shaders::kShadowFragment};
  gl::Program outline{"outline", shaders::kModelVertex, shaders::kPlainFragment};
  gl::Program vignette{"vignette", shaders::kVignetteVertex, shaders::kVignetteFragment};
  std::map<std::pair<int, bool>, LitProgram> lit;  ///< by the width of the shadow's filter; at corners
  gl::Buffer tableBuffer;
  gl::Texture tableTexture;
  ShadowMap shadowMap;
  // Has no attributes, but OpenGL's core profile wants some vertex array bound for each draw.
  gl::VertexArray nothing;
  std::map<std::array<int, 3>, Target> targets;  ///< by width, height and samples

  // The picture being drawn
  Mat4 camera{1}, sunCamera{1};
  std::vector<Batch> opaque, transparent;
  std::vector<Instance> instances;
};

Painter3d::Painter3d(FindModel find) : data_(std::make_unique<Data>(std::move(find))) {}
// Stands here because the pointer can only delete Data where that type is complete.
Painter3d::~Painter3d() = default;

void Painter3d::draw(const Picture& picture, unsigned framebuffer, int width, int height, Quality quality) {
  const Settings& settings = kSettings[int(quality)];
  if (data_->targets.size() > 16) data_->targets.clear();  // many sizes, as while a window is being resized
  data_->prepare(picture, settings.detail);
  if (settings.shadowSize > 0 && !picture.isPortrait) data_->drawShadows(picture, settings.shadowSize);
  // A copy takes a processor as long as the shadows. Only the window itself is sure to have depths, too.
  const bool isWindow = framebuffer == 0;
  // Of the three qualities only Plain passes here: Full has several samples and Fast a lower
  // resolution, and both need a copy at the end.
  if (isWindow && settings.samples == 0 && settings.resolution == 1 && !picture.blurred) {
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glViewport(0, 0, width, height);
    data_->drawScene(picture, settings);
  } else {
    data_->drawElsewhere(picture, framebuffer, width, height, settings);
  }
  glDisable(GL_DEPTH_TEST);
  if (picture.isPortrait) return;
  data_->vignette.use();
  glEnable(GL_BLEND);
  // For colours that are already multiplied by their alpha.
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  glDisable(GL_CULL_FACE);
  glBindVertexArray(data_->nothing);
  // Four strips of four corners. With no attributes bound, the shader can tell them apart only by
  // the numbers of corner and instance.
  glDrawArraysInstanced(GL_TRIANGLE_STRIP, 0, 4, 4);
}

/// On a target of its own, from which it is copied smoothed, enlarged or blurred.
void Painter3d::Data::drawElsewhere(const Picture& picture, GLuint framebuffer, int width, int height,
                                    const Settings& settings) {
  const Target* drawn = &target(int(float(width) * settings.resolution),
                                int(float(height) * settings.resolution), settings.samples);
  glBindFramebuffer(GL_FRAMEBUFFER, drawn->framebuffer());
  glViewport(0, 0, drawn->width(), drawn->height());
  drawScene(picture, settings);
  if (picture.blurred) {  // down in halves and up again, which mixes neighbours at each step
    // For 800 × 600 this goes through 400 × 300, 200 × 150, 100 × 75 and back. The way up finds
    // the same targets as the way down, as they have the same size and samples.
    for (const int part : {2, 4, 8, 4, 2}) {
      const Target& next = target(width / part, height / part, 0);
      drawn->copyTo(next.framebuffer(), next.width(), next.height());
      drawn = &next;
    }
  }
  drawn->copyTo(framebuffer, width, height);
  // What follows, such as the vignette, belongs on the destination at its full size and not on the
  // last target.
  glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
  glViewport(0, 0, width, height);
}

void Painter3d::drawEffects(const Picture& picture) {
  glDepthFunc(GL_ALWAYS);  // the scene may have left its depths in the window
  data_->drawEffects(picture);
  glDepthFunc(GL_LEQUAL);
}

void Painter3d::Data::drawEffects(const Picture& picture) {
  std::vector<Sprite3d> shown;
  for (const DrawnEffect& effect : picture.effects) addEffect(effect, picture.camera, shown);
  sprites.draw(shown, picture.projection * picture.camera);
}

// Must run before the other steps, which all read what it fills: the camera, `instances`, both
// lists of batches and the table. Left out are models without a shape, with no alpha, that the
// store can't give, or out of sight.
void Painter3d::Data::prepare(const Picture& picture, float detail) {
  camera = picture.projection * picture.camera;
  instances.clear();
  for (const DrawnModel& drawn : picture.models) {
    if (!drawn.shape || drawn.tint.a <= 0) continue;
    StoredModel* stored = store.get(drawn.shape, detail);
    if (!stored) continue;
    const ModelMesh& mesh = stored->mesh;
    const Mat4 matrix = matrixOf(picture, drawn, detail);
    const Vec3 middle = Vec3(matrix * Vec4((mesh.low + mesh.high) / 2.f, 1));
    // Half the diagonal of the mesh's box: a box of 2 × 2 × 1 has a diagonal of 3, thus a radius
    // of 1.5, or 3 at a scale of 2.
    const float radius = glm::length(mesh.high - mesh.low) / 2 * largestScale(matrix);
    const float distance = (camera * Vec4(middle, 1)).w;
    if (!isSeen(camera, middle, radius)) continue;
    // The ground never throws a shadow, nor does it get the finer mesh below. That one depends on
    // the ball's share of the picture's height: with a projection[1][1] of 2, a radius of 1 is
    // enough when nearer than about 6.7.
    const bool casts = drawn.castsShadow && !mesh.shape.isGround;
    // What fills much of the picture is looked at closely
    if (casts && !picture.isSmall && radius * picture.projection[1][1] > 0.3f * distance)
      stored = store.get(drawn.shape, detail * 2.5f);
    instances.push_back({&drawn, stored, matrix, casts, middle, radius, distance});
  }
  // Small things first, as they hide parts of the large ones; what is transparent last and from far to near
  const auto order = [](const Instance& a, const Instance& b) {
    const bool aClear = a.drawn->tint.a < 1, bClear = b.drawn->tint.a < 1;
    // If just one of the two is transparent, the other goes first.
    if (aClear || bClear) return aClear && bClear ? a.distance > b.distance : bClear;
    if (a.stored != b.stored) {
      const Vec3 aSize = a.stored->mesh.high - a.stored->mesh.low,
                 bSize = b.stored->mesh.high - b.stored->mesh.low;
      // Compares the diagonals of the meshes, without the scale of the instances. Different models
      // of equal size are told apart by their address, as otherwise their instances could mix and
      // fall into many small batches.
      const float difference = glm::dot(aSize, aSize) - glm::dot(bSize, bSize);
      return difference != 0 ? difference < 0 : a.stored < b.stored;
    }
    // drawShadows draws only the first `casters` of a batch, so these have to lead it.
    return a.castsShadow > b.castsShadow;
  };
  std::stable_sort(instances.begin(), instances.end(), order);
  opaque.clear();
  transparent.clear();
  for (std::size_t i = 0; i < instances.size(); ++i) {
    const Instance& instance = instances[i];
    const bool isClear = instance.drawn->tint.a < 1;
    std::vector<Batch>& batches = isClear ? transparent : opaque;
    // Transparent models each get a batch of their own, to keep their order by distance and to be
    // drawn twice one by one. Sorted as A, A, B and a clear A, the batches are A from 0 with two,
    // B from 2 with one, and the clear A from 3.
    if (isClear || batches.empty() || batches.back().stored != instance.stored) {
      batches.push_back({instance.stored, int(i), 0, 0});
    }
    ++batches.back().count;
    batches.back().casters += instance.castsShadow;
  }
  fillTable(instances);
}

// A held model's matrix counts from a part of its holder, so it is multiplied by that part's place
// at the holder's moment of animation and then by the holder's matrix. That matrix is taken as it
// stands, even if the holder is held itself, so it must already lead to the world.
Mat4 Painter3d::Data::matrixOf(const Picture& picture, const DrawnModel& drawn, float detail) {
  if (drawn.holder < 0) return drawn.matrix;
  const DrawnModel& holder = picture.models[std::size_t(drawn.holder)];
  StoredModel* const stored = store.get(holder.shape, detail);
  if (!stored) return holder.matrix * drawn.matrix;
  const auto& parts = stored->mesh.shape.parts;
  const auto part = std::ranges::find(parts, drawn.heldBy, &ModelPart::name);
  // A name that no part has means the first part.
  const std::size_t place = part == parts.end() ? 0 : std::size_t(part - parts.begin());
  return holder.matrix * stored->mesh.placesIn(holder.clip, holder.clipTime)[place] * drawn.matrix;
}

// The table starts with three entries for each instance: where its matrices and colours begin, its
// tint, and its glow. Colours and matrices follow. With two instances of a model of four colours
// and two parts, the colours begin at 6, the first one's matrices at 10 and the second's at 16.
void Painter3d::Data::fillTable(const std::vector<Instance>& drawn) {
  std::vector<Vec4> table(drawn.size() * 3);
  std::map<std::pair<StoredModel*, std::string_view>, float> colorStarts;
  for (std::size_t i = 0; i < drawn.size(); ++i) {
    const DrawnModel& model = *drawn[i].drawn;
    StoredModel& stored = *drawn[i].stored;
    // Instances with the same model and colours share one list. The start is noted before the
    // colours are added.
    const auto [colors, isNew] = colorStarts.try_emplace({&stored, model.colors}, float(table.size()));
    if (isNew) {
      for (const Vec3& color : stored.colors(model.colors)) table.emplace_back(color, 1);
    }
    // Only now, after the colours, is the table's size the place where the matrices will begin.
    table[i * 3] = Vec4(float(table.size()), colors->second, stored.mesh.shape.isFigure, 0);
    table[i * 3 + 1] = Vec4(linear(model.tint), model.tint.a);
    table[i * 3 + 2] = Vec4(linear(model.glow) * model.glow.a, 0);
    const std::vector<Mat4> places = stored.mesh.placesIn(model.clip, model.clipTime);
    for (std::size_t part = 0; part < places.size(); ++part) {
      // A matrix of zeros draws all corners of the part at one point, so nothing of it shows,
      // while the parts after it keep their places.
      const bool isHidden = model.holdsOthers && stored.mesh.shape.parts[part].isProp;
      // Transposed, the last row is always 0, 0, 0, 1 and can be left out, which makes three
      // entries for a part instead of four.
      const Mat4 rows = isHidden ? Mat4(0) : glm::transpose(drawn[i].matrix * places[part]);
      table.insert(table.end(), {rows[0], rows[1], rows[2]});
    }
  }
  glBindBuffer(GL_TEXTURE_BUFFER, tableBuffer);
  glBufferData(GL_TEXTURE_BUFFER, GLsizeiptr(table.size() * sizeof(Vec4)), table.data(), GL_STREAM_DRAW);
}

// The program must be in use already. `count` may be less than the batch holds, as for shadows.
void Painter3d::Data::drawBatch(const gl::Program& program, const Batch& batch, int count) {
  // OpenGL counts the instances of each draw from 0, so the shader has to be told where the batch
  // begins.
  program.set("firstInstance", batch.first);
  glBindVertexArray(batch.stored->layout);
  glDrawElementsInstanced(GL_TRIANGLES, GLsizei(batch.stored->mesh.triangles.size()), GL_UNSIGNED_INT,
                          nullptr, count);
}

// Fits the sun's camera around the balls of all casters and draws their depths. The light must not
// come exactly along z, which serves as the upward direction here.
void Painter3d::Data::drawShadows(const Picture& picture, int size) {
  // The sun's view covers all that throws a shadow, in whole steps so that moving figures don't make it
  // tremble
  const Mat4 turned = glm::lookAtLH(Vec3(0), -picture.light.towardsSun, Vec3(0, 0, 1));
  Vec3 low(1e9f), high(-1e9f);
  for (const Instance& instance : instances) {
    if (!instance.castsShadow) continue;
    const Vec3 middle = Vec3(turned * Vec4(instance.middle, 1));
    low = glm::min(low, middle - instance.radius);
    high = glm::max(high, middle + instance.radius);
  }
  // Without casters the limits are still crossed. A box at the origin takes their place, and the
  // extra 4 below keeps it from being empty, which the projection would divide by.
  if (low.x > high.x) low = high = Vec3(0);
  // Casters from 5.5 to 13 give a box from 0 to 16, which stays the same while their edges move
  // within 4 to 8 and 12 to 16.
  low = glm::floor(low / 4.f) * 4.f - 4.f;
  high = glm::ceil(high / 4.f) * 4.f;
  sunCamera = glm::orthoLH_NO(low.x, high.x, low.y, high.y, low.z, high.z) * turned;

  shadowMap.begin(size);
  glEnable(GL_DEPTH_TEST);
  glEnable(GL_CULL_FACE);
  glFrontFace(GL_CW);  // the world is left-handed
  glEnable(GL_POLYGON_OFFSET_FILL);
  // Pushes the depths a little away from the sun, so that lit surfaces don't shadow themselves.
  glPolygonOffset(1.5f, 2);
  glActiveTexture(GL_TEXTURE0);
  glBindTexture(GL_TEXTURE_BUFFER, tableTexture);
  shadow.use();
  shadow.set("camera", sunCamera);
  // Transparent models are in the other list and throw no shadow.
  for (const Batch& batch : opaque) {
    if (batch.casters > 0) drawBatch(shadow, batch, batch.casters);
  }
  glDisable(GL_POLYGON_OFFSET_FILL);
}

// Draws into the framebuffer and viewport that the caller has bound. Blended things come after the
// opaque ones, since they need the colours and depths behind them.
void Painter3d::Data::drawScene(const Picture& picture, const Settings& settings) {
  const Daylight& light = picture.light;
  const Color& behind = light.fog;
  if (picture.isPortrait) {
    glClearColor(0, 0, 0, 0);
  } else {
    glClearColor(behind.r, behind.g, behind.b, 1);
  }
  // Clearing obeys the stencil's mask, and the outlines count on a stencil full of zeros.
  glStencilMask(255);
  glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
  glEnable(GL_DEPTH_TEST);
  glDepthFunc(GL_LEQUAL);
  glEnable(GL_CULL_FACE);
  glFrontFace(GL_CW);
  glDisable(GL_BLEND);

  // Portraits had no shadow pass, so the map holds nothing of theirs.
  const int taps = picture.isPortrait ? 0 : settings.shadowTaps;
  const gl::Program& program =
      lit.try_emplace({taps, settings.litAtCorners}, taps, settings.litAtCorners).first->second;
  program.use();
  program.set("camera", camera);
  program.set("sunCamera", sunCamera);
  // The last column of the inverse is where the view's origin lies in the world.
  program.set("eye", Vec3(glm::inverse(picture.camera)[3]));
  program.set("towardsSun", glm::normalize(light.towardsSun));
  program.set("sun", linear(light.sun) * light.strength);
  program.set("sky", linear(light.sky) * light.ambient);
  program.set("ground", linear(light.ground) * light.ambient);
  program.set("fog", settings.litAtCorners ? Vec3(light.fog.r, light.fog.g, light.fog.b) : linear(light.fog));
  // Portraits get a fog that begins a million units away.
  program.set("fogRange", picture.isPortrait ? Vec2(1e6f, 2e6f) : Vec2(light.fogFrom, light.fogTo));
  program.set("table", 0);
  program.set("shadowMap", 1);
  glActiveTexture(GL_TEXTURE1);
  glBindTexture(GL_TEXTURE_2D, shadowMap.texture());
  glActiveTexture(GL_TEXTURE0);
  glBindTexture(GL_TEXTURE_BUFFER, tableTexture);
  // A processor that draws by itself begins with what it has at a flush, while the rest is being prepared
  constexpr std::size_t kAtOnce = 100'000;  // corners
  std::size_t corners = 0;
  for (const Batch& batch : opaque) {
    drawBatch(program, batch, batch.count);
    corners += batch.stored->mesh.triangles.size() * std::size_t(batch.count);
    if (corners < kAtOnce) continue;
    glFlush();
    corners = 0;
  }
  if (!picture.isPortrait) drawSpots(picture);
  glEnable(GL_CULL_FACE);
  drawOutlines(picture);

  // Spots and outlines used other programs. The values set above stay with this one.
  program.use();
  for (const Batch& batch : transparent) {  // first its depth, so that it doesn't show its own inside
    glColorMask(GL_FALSE, GL_FALSE, GL_FALSE, GL_FALSE);
    drawBatch(program, batch, 1);
    glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
    // Passes where the depth equals the one just written, because the comparison is GL_LEQUAL.
    // Blending is still on from drawOutlines.
    drawBatch(program, batch, 1);
  }
  drawEffects(picture);
}

// Lays a soft dark patch under each model whose shape asks for one, whatever the quality.
void Painter3d::Data::drawSpots(const Picture& picture) {
  std::vector<Sprite3d> spots;
  for (const Instance& instance : instances) {
    const ModelShape& shape = instance.stored->mesh.shape;
    if (shape.spot.x <= 0) continue;
    const Mat4& matrix = instance.matrix;
    Sprite3d& spot = spots.emplace_back();
    spot.form = shape.squareSpot ? SpriteForm::SoftSquare : SpriteForm::Spot;
    // Slightly above the model's origin, so that it doesn't flicker against ground at the same
    // height.
    spot.at = Vec3(matrix[3]) + Vec3(0, 0.03f, 0);
    // Half the spot's width along the model's own x axis, and below half its depth along z, so the
    // spot turns and grows with the model.
    spot.right = Vec3(matrix[0]) * shape.spot.x / 2.f;
    spot.up = Vec3(matrix[2]) * shape.spot.y / 2.f;
    spot.color = Color{0.06f, 0.09f, 0.16f, 0.45f * instance.drawn->tint.a};
  }
  sprites.draw(spots, picture.projection * picture.camera);
}

void Painter3d::Data::drawOutlines(const Picture& picture) {
  // Marks where the model is, then draws it around there, moved a little each way
  glEnable(GL_BLEND);
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  glEnable(GL_STENCIL_TEST);
  outline.use();
  outline.set("camera", camera);
  // Scales the shift as the projection does, so that an outline is as wide across as it is high in
  // pictures of any aspect.
  const Vec2 toScreen(picture.projection[0][0], picture.projection[1][1]);
  int mark = 0;  // each has its own: clearing them all takes a processor as long as two of the ways
  for (std::size_t i = 0; i < instances.size(); ++i) {
    const DrawnModel& drawn = *instances[i].drawn;
    if (drawn.outlineWidth <= 0 || drawn.outlineColor.a <= 0) continue;
    // The instance's own index leads to its entry in the table, whichever batch it belongs to.
    const Batch alone{instances[i].stored, int(i), 1, 0};
    // Runs from 1 to 255 and then from 1 again; 0 is left to pixels without a mark.
    mark = mark % 255 + 1;
    glStencilFunc(GL_ALWAYS, mark, 255);
    glStencilOp(GL_KEEP, GL_KEEP, GL_REPLACE);
    glColorMask(GL_FALSE, GL_FALSE, GL_FALSE, GL_FALSE);
    outline.set("shift", Vec2(0));
    drawBatch(outline, alone, 1);
    glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
    // Draws only outside the model. The operation is still GL_REPLACE, so each pixel of the
    // outline gets the mark as well and the other ways don't blend over it again.
    glStencilFunc(GL_NOTEQUAL, mark, 255);
    const Color& color = drawn.outlineColor;
    outline.set("color", Vec4(color.r * color.a, color.g * color.a, color.b * color.a, color.a));
    for (int way = 0; way < 6; ++way) {
      // Steps of 60 degrees, in radians.
      const float angle = float(way) * 1.0472f;
      outline.set("shift", Vec2(std::cos(angle), std::sin(angle)) * toScreen * drawn.outlineWidth);
      drawBatch(outline, alone, 1);
    }
  }
  glDisable(GL_STENCIL_TEST);
}

// Makes a target only if there is none of that kind yet. References stay valid while others are
// added, which drawElsewhere needs as it holds one and asks for the next.
const Target& Painter3d::Data::target(int width, int height, int samples) {
  return targets.try_emplace({width, height, samples}, width, height, samples).first->second;
}

}  // namespace eng
