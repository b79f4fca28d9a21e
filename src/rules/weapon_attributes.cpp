/*
 * Builds the attributes of a new weapon from the text cells of its row. One table sets the names,
 * their order and the cell that each is read from, so creation and display follow the same list.
 */
#include "rules/weapon_attributes.h"

#include <algorithm>

#include "engine/base/numbers.h"
#include "engine/base/text.h"

namespace game {

namespace {

using Row = WeaponDataClass;

constexpr std::array<WeaponAttribute, 26> kAttributes{{
    {"damageWL", &Row::damageWL},
    {"damageYS", &Row::damageYS},
    {"hitRate", &Row::hitRate},
    {"range", &Row::range},
    {"rangeP"},
    {"ratetime", &Row::ratetime},
    {"ratetimeP"},
    {"hp", &Row::hp},
    {"defenWL", &Row::defenWL},
    {"defenYS", &Row::defenYS},
    {"critP", &Row::critP},
    {"critDamageP", &Row::critDamageP},
    {"dodgeP", &Row::dodgeP},
    {"blockP", &Row::blockP},
    {"hitRateP", &Row::hitRateP},
    {"level"},
    {"penetWLP", &Row::penetWLP},
    {"penetYSP", &Row::penetYSP},
    {"dianciConver"},
    {"dianciAddTo"},
    {"dianciUp"},
    {"dianciPenet"},
    {"renengConver"},
    {"renengAddTo"},
    {"renengUp"},
    {"renengPenet"},
}};

float atQuality(const std::string& cell, int quality) {
  const std::vector<std::string> values = eng::split(cell, '|');
  // A quality past the end takes the last value: "10|20|30" gives 30 for quality 4, and a lone
  // value serves all qualities.
  float value = 0;
  eng::parseNumber(eng::oneLine(values[std::min(std::size_t(quality), values.size() - 1)]), value);
  return value;
}

}  // namespace

const std::array<WeaponAttribute, 26>& weaponAttributes() {
  return kAttributes;
}

NamedValues newWeaponAttributes(const WeaponDataClass& weapon, int quality) {
  NamedValues attributes;
  for (const WeaponAttribute& attribute : kAttributes) {
    attributes[attribute.name] = attribute.cell ? atQuality(weapon.*attribute.cell, quality) : 0;
  }
  // The level has no cell, so the loop has left it at 0, but levels count from 1.
  attributes["level"] = 1;
  return attributes;
}

}  // namespace game
