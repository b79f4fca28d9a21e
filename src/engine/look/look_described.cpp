// What content says about looks.
#include "engine/base/palette.h"
#include "engine/content/assets.h"
#include "engine/content/problem.h"
#include "engine/content/record.h"
#include "engine/look/effect_shape.h"
#include "engine/look/look.h"
#include "engine/look/theme.h"
#include "engine/look/whole_model.h"
#include "engine/text/fonts.h"
#include "engine/text/icon_names.h"

namespace eng {

COMPONENT(Model) {
  FIELD(shape);
  // The Sprite's colours below go through the same check, so a change to that rule reaches both.
  FIELD(colors).checked(mistakeInColors);
  FIELD(tint);
  FIELD(glow);
  FIELD(outlineColor);
  FIELD(outlineWidth);
  FIELD(castsShadow);
}

// The age is left out because it is state of the running effect, set to 0 whenever the effect
// begins to work.
COMPONENT(Effect) {
  FIELD(kind);
  FIELD(tint);
  FIELD(scale);
}

COMPONENT(Camera) {
  FIELD(order);
  FIELD(fieldOfView);
  FIELD(orthographicSize);
  FIELD(near);
  FIELD(far);
  FIELD(blurred);
}

// These fields are inherited from Daylight; Light adds none of its own.
COMPONENT(Light) {
  FIELD(sun);
  FIELD(sky);
  FIELD(ground);
  FIELD(fog);
  FIELD(towardsSun);
  FIELD(strength);
  FIELD(ambient);
  FIELD(fogFrom);
  FIELD(fogTo);
}

// An empty result means no mistake. An empty name passes as well, so a sprite may go without a
// glyph; an unknown one gives a message that ends with what didYouMean() finds among the icon
// names.
static std::string mistakeInGlyph(const std::string& name) {
  return name.empty() || iconGlyph(name).index
             ? ""
             : "there is no icon \"" + name + '"' + didYouMean(name, iconNames());
}
// Follows the same convention: empty text passes as no tint given.
static std::string mistakeInTint(const std::string& color) {
  return color.empty() || parseColor(color) ? "" : '"' + color + "\" is no colour";
}

// No RECORD, which would miss `png`: that comes from a file of its own.
ENG_DESCRIBE(Sprite) {
  FIELD(name);
  FIELD(glyph).checked(mistakeInGlyph);
  FIELD(tint).checked(mistakeInTint);
  FIELD(portrait).asset(AssetType::Model);
  FIELD(colors).checked(mistakeInColors);
  FIELD(shape).checked(mistakeInShape);
}

RECORD(EffectShape) {
  FIELD(name);
  FIELD(emitters);
}

RECORD(Emitter) {
  FIELD(form);
  FIELD(detail);
  FIELD(count);
  FIELD(start);
  FIELD(life);
  FIELD(size);
  FIELD(color);
  FIELD(opacity);
  FIELD(isLight);
  FIELD(facing);
  FIELD(outwards);
  FIELD(upwards);
  FIELD(weight);
  FIELD(spread);
  FIELD(repeats);
}

// `parts` and `pieces` hold the two records described below.
RECORD(ModelShape) {
  FIELD(name);
  FIELD(uses).asset(AssetType::Model);
  FIELD(colors);
  FIELD(parts);
  FIELD(pieces);
  FIELD(isFigure);
  FIELD(isGround);
  FIELD(spot);
  FIELD(squareSpot);
}

RECORD(ModelPart) {
  FIELD(name);
  FIELD(parent);
  FIELD(pivot);
  FIELD(offset);
  FIELD(angles);
  FIELD(scale);
  FIELD(isProp);
}

RECORD(ModelPiece) {
  FIELD(primitive);
  FIELD(part);
  FIELD(at);
  FIELD(angles);
  FIELD(size);
  FIELD(taper);
  FIELD(chamfer);
  FIELD(sides);
  FIELD(flat);
  // Not checked by itself: the name may be one of the model's own colours, which can't be judged
  // from this text alone.
  FIELD(color);
  FIELD(glow);
}

}  // namespace eng
