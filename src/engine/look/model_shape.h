// Low-poly models as content describes them: primitives with named colours, in named parts that clips can
// move.
#pragma once

#include <string>
#include <vector>

#include "engine/base/math.h"
#include "engine/base/ordered_map.h"

namespace eng {

enum class Primitive {
  Box,
  Sphere,
  Dome,
  Cylinder,
  Cone,
  Capsule,
  Torus,
  Disc,
  Octahedron,
  Icosahedron,
  Wedge
};

/// Sizes are full extents in world units, around the middle `at`. Round ones stand upright on their y axis; a
/// dome is the upper half of a sphere, a disc has no height, a wedge falls from its full height behind to
/// nothing in front. Boxes are chamfered.
struct ModelPiece {
  Primitive primitive = Primitive::Box;
  std::string part;  ///< empty: the body
  Vec3 at{0, 0, 0};
  Vec3 angles{0, 0, 0};  ///< degrees
  Vec3 size{1, 1, 1};
  float taper = 1;               ///< of the upper end of boxes, cylinders and wedges; 0: a point
  float chamfer = 0.16f;         ///< share of the shortest side
  int sides = 0;                 ///< of round primitives; 0: as many as look smooth
  bool flat = false;             ///< faceted instead of smooth
  std::string color = "FFFFFF";  ///< RRGGBB, a name of the palette or one of the model's own
  float glow = 0;                ///< shines by itself
};

/// Turned and moved by the clips' tracks, with all that belongs to it. Its pieces are given
/// unturned; then the part is scaled and turned about its pivot and moved by the offset.
struct ModelPart {
  std::string name;
  std::string parent;
  Vec3 pivot{0, 0, 0};  ///< in the model's coordinates
  Vec3 offset{0, 0, 0};
  Vec3 angles{0, 0, 0};  ///< degrees
  Vec3 scale{1, 1, 1};
  bool isProp = false;  ///< held in the hands: left out of portraits
};

struct ModelShape {
  std::string name;
  std::vector<std::string> uses;                ///< models whose pieces, parts and colours come first
  OrderedMap<std::string, std::string> colors;  ///< by name: RRGGBB, or the name of another
  std::vector<ModelPart> parts;
  std::vector<ModelPiece> pieces;
  bool isFigure = false;  ///< gets a rim of light
  bool isGround = false;  ///< others stand on it; it throws no shadow
  Vec2 spot{0, 0};        ///< width and depth of the soft dark spot on the ground below it; 0: none
  bool squareSpot = false;
};

}  // namespace eng
