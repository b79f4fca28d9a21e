// Short shows of light, sparks and smoke as content describes them.
#pragma once

#include <string>
#include <vector>

#include "engine/base/math.h"

namespace eng {

enum class SpriteForm {
  Spot,
  SoftSquare,
  Ring,
  Star,
  Square,
  Plus,
  Disc,
  Frame,
  RoundedSquare,
  Beam,
  Drop,
  Chevron
};

/// Forward ones lie along the object's forward axis and are one unit long.
enum class Facing { Viewer, Ground, Forward };

/// A handful of equal sprites that begin together. Lengths are world units at scale 1, pairs are values at
/// the beginning and at the end.
struct Emitter {
  SpriteForm form = SpriteForm::Spot;
  float detail = 0.5f;  ///< softness, thickness or number of points
  int count = 1;
  float start = 0, life = 0;  ///< seconds; 0: for ever
  Vec2 size{1, 1};            ///< from the middle to the edge
  Color color;
  Vec2 opacity{1, 1};
  bool isLight = false;  ///< brightens what is behind instead of covering it
  Facing facing = Facing::Viewer;
  float outwards = 0, upwards = 0;  ///< speed
  float weight = 0;                 ///< pulls down
  float spread = 0;                 ///< how far from the middle they begin
  bool repeats = false;             ///< each begins again when it ends, one after the other
};

struct EffectShape {
  std::string name;
  std::vector<Emitter> emitters;
};

}  // namespace eng
