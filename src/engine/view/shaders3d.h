// The programs of the 3D picture, for painter3d.cpp. Light is linear until it is written as sRGB.
#pragma once

namespace eng::shaders {

/// How light falls on a model. It begins both stages: with AT_CORNERS it is worked out at each corner, which
/// costs a processor that draws by itself half as much as at each pixel.
inline constexpr const char* kLight = R"(
uniform vec3 eye;
uniform vec3 towardsSun;
uniform vec3 sun;
uniform vec3 sky;
uniform vec3 ground;

struct Lit { vec3 inShadow, inSun; };  // linear

Lit lit(vec3 at, vec3 n, vec3 albedo, vec4 glowAndRim) {
  vec3 toEye = eye - at;
  float edge = 1.0 - max(dot(n, toEye) / length(toEye), 0.0);
  vec3 rim = glowAndRim.a * vec3(0.0865, 0.1429, 0.25) * edge * edge * edge;
  vec3 inShadow = albedo * mix(ground, sky, 0.5 + 0.5 * n.y) + glowAndRim.rgb + rim;
  return Lit(inShadow, inShadow + albedo * sun * max(dot(n, towardsSun), 0.0));
}

vec3 srgb(vec3 c) {
  c = clamp(c, 0.0, 1.0);
  vec3 a = sqrt(c), b = sqrt(a);
  return 0.662002687 * a + 0.684122060 * b - 0.323583601 * sqrt(b) - 0.0225411470 * c;
}
)";

/// Models: what moves a vertex is in one table. It begins with three entries for each instance: where its
/// places and colours start and whether it has a rim; its tint; its glow.
inline constexpr const char* kModelVertex = R"(
layout(location = 0) in vec3 at;
layout(location = 1) in uvec4 kind;  // part, colour, shade, glow
layout(location = 2) in vec3 normal;
uniform samplerBuffer table;
uniform int firstInstance;
uniform mat4 camera;
uniform mat4 sunCamera;
uniform vec2 shift;  // on the screen, for outlines
out vec3 worldAt;
out vec3 worldNormal;
out vec4 albedo;
out vec4 glowAndRim;
out vec3 sunAt;
out vec3 inShadow;
out vec4 inSun;

void main() {
  int instance = (firstInstance + gl_InstanceID) * 3;
  vec4 starts = texelFetch(table, instance);
  vec4 tint = texelFetch(table, instance + 1);
  int place = int(starts.x) + int(kind.x) * 3;
  vec4 x = texelFetch(table, place), y = texelFetch(table, place + 1), z = texelFetch(table, place + 2);
  vec4 local = vec4(at, 1);
  worldAt = vec3(dot(x, local), dot(y, local), dot(z, local));
  worldNormal = normalize(vec3(dot(x.xyz, normal), dot(y.xyz, normal), dot(z.xyz, normal)));
  vec3 color = texelFetch(table, int(starts.y) + int(kind.y)).rgb * tint.rgb;
  albedo = vec4(color * float(kind.z) / 200.0, tint.a);
  glowAndRim = vec4(color * float(kind.w) / 100.0 + texelFetch(table, instance + 2).rgb, starts.z);
  sunAt = (sunCamera * vec4(worldAt + worldNormal * 0.05, 1)).xyz * 0.5 + 0.5;
  gl_Position = camera * vec4(worldAt, 1);
  gl_Position.xy += shift;
#ifdef AT_CORNERS
  Lit colors = lit(worldAt, worldNormal, albedo.rgb, glowAndRim);
  inShadow = srgb(colors.inShadow);
  inSun = vec4(srgb(colors.inSun), tint.a);
#endif
}
)";

/// SHADOW_TAPS is the width of the shadow's filter, 0 for no shadow. Each tap mixes four neighbours by
/// itself, so they stand apart.
inline constexpr const char* kModelFragment = R"(
in vec3 worldAt;
in vec3 worldNormal;
in vec4 albedo;
in vec4 glowAndRim;
in vec3 sunAt;
in vec3 inShadow;
in vec4 inSun;
uniform vec3 fog;  // linear, but not with AT_CORNERS
uniform vec2 fogRange;
uniform sampler2DShadow shadowMap;
out vec4 result;

float sunlight() {
#if SHADOW_TAPS == 0
  return 1.0;
#else
  vec2 texel = 1.0 / vec2(textureSize(shadowMap, 0));
  float sum = 0.0;
  for (int y = 0; y < SHADOW_TAPS; ++y) {
    for (int x = 0; x < SHADOW_TAPS; ++x) {
      vec2 offset = vec2(x, y) - float(SHADOW_TAPS - 1) / 2.0;
      sum += texture(shadowMap, vec3(sunAt.xy + offset * 1.6 * texel, sunAt.z));
    }
  }
  return sum / float(SHADOW_TAPS * SHADOW_TAPS);
#endif
}

void main() {
#ifdef AT_CORNERS
  float distance = 1.0 / gl_FragCoord.w;  // along the view, which needs no place
#else
  float distance = length(eye - worldAt);
#endif
  float far = clamp((distance - fogRange.x) / (fogRange.y - fogRange.x), 0.0, 1.0);
#ifdef AT_CORNERS
  vec4 color = inSun;
#if SHADOW_TAPS > 0
  color.rgb = mix(inShadow, color.rgb, sunlight());
#endif
  color.rgb = mix(color.rgb, fog, far);
#else
  Lit colors = lit(worldAt, normalize(worldNormal), albedo.rgb, glowAndRim);
  vec4 color = vec4(srgb(mix(mix(colors.inShadow, colors.inSun, sunlight()), fog, far)), albedo.a);
#endif
  result = vec4(color.rgb * color.a, color.a);
}
)";

/// Only the depth counts.
inline constexpr const char* kShadowFragment = "void main() {}";

// One colour for all that is covered, without light, fog or conversion to sRGB. So the caller has
// to give it as it should be stored, and multiplied by its alpha if it is blended as the other
// programs' results are: half-transparent white is (0.5, 0.5, 0.5, 0.5). It reads nothing from the
// vertex stage, so it can follow any of the vertex programs here.
inline constexpr const char* kPlainFragment = R"(
uniform vec4 color;
out vec4 result;
void main() { result = color; }
)";

/// Flat pictures in the scene: soft spots, rings, stars, smoke.
inline constexpr const char* kSpriteVertex = R"(
layout(location = 0) in vec3 at;
layout(location = 1) in vec2 corner;
layout(location = 2) in vec4 color;
layout(location = 3) in vec2 kind;  // form, its detail
uniform mat4 camera;
out vec2 place;
out vec4 tint;
flat out int form;
flat out float detail;
void main() {
  gl_Position = camera * vec4(at, 1);
  place = corner;
  tint = color;
  form = int(kind.x);
  detail = kind.y;
}
)";

/// The forms of SpriteForm in their order.
inline constexpr const char* kSpriteFragment = R"(
in vec2 place;
in vec4 tint;
flat in int form;
flat in float detail;
out vec4 result;

float edge(float distance) {  // 1 inside, 0 outside, soft over a pixel
  return clamp(0.5 - distance / max(fwidth(distance), 0.0001), 0.0, 1.0);
}
float roundedSquare(vec2 p, float radius) {
  vec2 q = abs(p) - (1.0 - radius);
  return length(max(q, 0.0)) + min(max(q.x, q.y), 0.0) - radius;
}

void main() {
  float r = length(place);
  float cover = 0.0;
  if (form == 0) {  // soft spot
    float inner = max(1.0 - r, 0.0);
    cover = inner * inner * (3.0 - 2.0 * inner);
  } else if (form == 1) {  // soft square
    vec2 inner = smoothstep(0.0, detail, 1.0 - abs(place));
    cover = inner.x * inner.y;
  } else if (form == 2) {  // ring, as thick as the detail
    cover = edge(abs(r - 1.0 + detail) - detail);
  } else if (form == 3) {  // star with that many points
    float slice = 3.14159265 / detail;
    float turn = abs(mod(atan(place.x, place.y), 2.0 * slice) - slice) / slice;
    cover = edge(r - mix(0.3, 1.0, turn * turn));
  } else if (form == 4) {  // square
    cover = edge(max(abs(place.x), abs(place.y)) - 1.0);
  } else if (form == 5) {  // plus
    vec2 p = abs(place);
    cover = edge(min(max(p.x - 1.0, p.y - 0.36), max(p.x - 0.36, p.y - 1.0)));
  } else if (form == 6) {  // disc
    cover = edge(r - 1.0);
  } else if (form == 7) {  // frame of a rounded square
    cover = edge(abs(roundedSquare(place, 0.22) + detail) - detail);
  } else if (form == 8) {  // rounded square
    cover = edge(roundedSquare(place, 0.22));
  } else if (form == 9) {  // beam, softer towards its sides
    cover = (1.0 - abs(place.x)) * smoothstep(1.0, 0.7, abs(place.y));
  } else if (form == 10) {  // drop with its tip above
    float side = dot(vec2(abs(place.x), place.y - 1.0), vec2(0.893, 0.449));
    cover = edge(place.y > -0.1 ? side : length(place - vec2(0.0, -0.38)) - 0.62);
  } else {  // chevron that points up, as thick as the detail
    float across = abs(place.y - 0.45 + 0.9 * abs(place.x)) / 1.345;
    cover = edge(max(across - detail, abs(place.x) - 0.92));
  }
  result = tint * cover;
}
)";

/// Darkens the borders of the picture, where the interface lies.
inline constexpr const char* kVignetteVertex = R"(
out vec2 place;
const vec4 strips[4] = vec4[](vec4(-1, 0.72, 1, 1), vec4(-1, -1, 1, -0.7), vec4(-1, -0.7, -0.84, 0.72),
                              vec4(0.84, -0.7, 1, 0.72));  // the middle stays as it is
void main() {
  vec4 strip = strips[gl_InstanceID];
  place = vec2((gl_VertexID & 1) == 0 ? strip.x : strip.z, gl_VertexID < 2 ? strip.y : strip.w);
  gl_Position = vec4(place, 0, 1);
}
)";
inline constexpr const char* kVignetteFragment = R"(
in vec2 place;
out vec4 result;
void main() {
  float top = smoothstep(0.72, 1.0, place.y), bottom = smoothstep(-0.7, -1.0, place.y);
  float sides = smoothstep(0.8, 1.25, length(place * vec2(0.8, 0.6)));
  float dark = 1.0 - (1.0 - 0.5 * top) * (1.0 - 0.45 * bottom) * (1.0 - 0.5 * sides);
  result = vec4(vec3(0.09, 0.13, 0.2) * dark, dark);
}
)";

}  // namespace eng::shaders
