// The one shader of the flat painter. Included by painter2d.cpp.
#pragma once

namespace eng {

// Both stages agree on these numbers with painter2d.cpp.
inline constexpr char kQuadVertexShader[] = R"(
layout(location = 0) in vec4 place;   // middle and half the size, in pixels
layout(location = 1) in vec4 turn;    // direction of the shape's x axis; radius and border width
layout(location = 2) in vec4 look;    // softness, highlight, pie, number of rays
layout(location = 3) in vec4 clip;    // lower left and upper right pixel
layout(location = 4) in vec4 texels;  // upper left and lower right corner in the texture
layout(location = 5) in vec4 from;
layout(location = 6) in vec4 to;
layout(location = 7) in vec4 border;
layout(location = 8) in uint flags;

uniform vec2 target;

out vec2 at;  // pixels from the middle of the shape, along its own axes
flat out vec2 half_;
flat out vec4 turn_, look_, clip_, texels_, from_, to_, border_;
flat out uint flags_;

void main() {
  vec2 corner = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.0 - 1.0;
  at = corner * (place.zw + look.x + ((flags & 3u) == 0u ? 1.0 : 0.0));
  vec2 pixel = place.xy + at.x * turn.xy + at.y * vec2(-turn.y, turn.x);
  if (turn.x == 1.0) {  // upright: the hidden part needs no shading
    pixel = clamp(pixel, clip.xy, clip.zw);
    at = pixel - place.xy;
  }
  gl_Position = vec4(pixel / target * 2.0 - 1.0, 0.0, 1.0);
  half_ = place.zw;
  turn_ = turn; look_ = look; clip_ = clip; texels_ = texels;
  from_ = from; to_ = to; border_ = border; flags_ = flags;
}
)";

/// A processor that draws by itself does all that a shader might need, for each pixel. So most shapes have
/// one of their own: ONLY_BOX for those without pie, dashes or rays, ONLY_LETTER.
inline constexpr char kQuadFragmentShader[] = R"(
in vec2 at;
flat in vec2 half_;
flat in vec4 turn_, look_, clip_, texels_, from_, to_, border_;
flat in uint flags_;

uniform sampler2D atlas;

out vec4 color;

const float kPi = 3.14159265;

vec4 premultiplied(vec4 c) { return vec4(c.rgb * c.a, c.a); }
vec4 over(vec4 front, vec4 back) { return front + back * (1.0 - front.a); }

/// Pixels to the edge of the rounded rectangle or the ellipse, negative inside.
float edgeDistance(vec2 p) {
  if ((flags_ & 2048u) != 0u) {
    float away = length(p / half_);  // 1 on the edge
    return away * (away - 1.0) / max(length(p / (half_ * half_)), 0.0001);
  }
  uint corner = p.y > 0.0 ? (p.x < 0.0 ? 1u : 2u) : (p.x < 0.0 ? 4u : 8u);
  float radius = (flags_ >> 4 & corner) != 0u ? min(turn_.z, min(half_.x, half_.y)) : 0.0;
  vec2 q = abs(p) - half_ + radius;
  return min(max(q.x, q.y), 0.0) + length(max(q, 0.0)) - radius;
}

vec4 gradientColor() {
  uint gradient = flags_ >> 2 & 3u;
  float share = gradient == 0u ? 0.5 - 0.5 * at.y / half_.y
              : gradient == 1u ? 0.5 + 0.5 * at.x / half_.x
              : gradient == 2u ? length(at) / max(half_.x, half_.y) : smoothstep(0.45, 1.0, abs(at.x / half_.x));
  return mix(premultiplied(from_), premultiplied(to_), clamp(share, 0.0, 1.0));
}

vec4 box() {
  float edge = edgeDistance(at);
  float softness = look_.x;
  if (softness > 0.0) return gradientColor() * smoothstep(softness, -softness, edge);
  vec4 c = gradientColor();
  float inner = edge + turn_.w;
  float upper = clamp((at.y - half_.y) / max(turn_.z, 2.0) + 1.0, 0.0, 1.0);
  float line = clamp(1.0 - abs(inner + 0.5), 0.0, 1.0);
  c = over(vec4(look_.y * upper * line), c);
  if (turn_.w > 0.0) {
    float band = clamp(0.5 + inner, 0.0, 1.0);
#ifndef ONLY_BOX
    if ((flags_ & 1024u) != 0u) {
      float around = 2.0 * kPi * half_.x;  // of a round one
      // A round one lies on whole pixels, so its radius may be a little less than half of it.
      float along = turn_.z < min(half_.x, half_.y) - 1.0 ? at.x + at.y : atan(at.x, at.y) / (2.0 * kPi) * around;
      band *= step(fract(along / around * floor(around / 7.0)), 0.55);
    }
#endif
    c = over(premultiplied(border_) * band, c);
  }
  return c * clamp(0.5 - edge, 0.0, 1.0);
}

vec4 rays(float turn) {
  float count = look_.w;
  float away = abs(fract(turn * count) - 0.5);  // from the middle of the gap between two rays, in shares
  float pixel = count / (2.0 * kPi * max(length(at), 1.0));
  return gradientColor() * clamp((away - 0.3) / pixel + 0.5, 0.0, 1.0);
}

vec4 texelColor() {
  vec2 share = at / half_ * vec2(0.5, -0.5) + 0.5;
  vec2 texel = mix(texels_.xy, texels_.zw, share) / float(textureSize(atlas, 0).x);
  return texture(atlas, texel) * premultiplied(from_);
}

void main() {
  if (any(lessThan(gl_FragCoord.xy, clip_.xy)) || any(greaterThan(gl_FragCoord.xy, clip_.zw))) discard;
#if defined ONLY_BOX
  color = box();
#elif defined ONLY_LETTER
  color = texelColor();
#else
  float turn = atan(at.x, at.y) / (2.0 * kPi);  // clockwise from the top
  if (look_.z < 1.0 && fract(turn + 1.0) >= look_.z) discard;
  uint shape = flags_ & 3u;
  if (shape == 0u) {
    color = box();
  } else if (shape == 3u) {
    color = rays(turn);
  } else {
    color = texelColor();
    if (shape == 2u) color *= clamp(0.5 - edgeDistance(at), 0.0, 1.0);
  }
#endif
  uint material = flags_ >> 8 & 3u;
  if (material != 0u) {
    float gray = dot(color.rgb, vec3(0.30, 0.59, 0.11));
    color.rgb = material == 1u ? vec3(gray) : gray * vec3(0.78, 0.95, 1.2);
  }
}
)";

}  // namespace eng
