/*
 * Splits a cell at each "|" and reports the first part that doesn't parse as a number from 0 to
 * 12, so "1|13" fails at 13.
 */
#include "data/records/weapon_types.h"

#include "engine/base/numbers.h"
#include "engine/base/text.h"

namespace game {

std::string mistakeInWeaponTypes(const std::string& types) {
  if (types == "all") return "";
  for (const std::string& type : eng::split(types, '|')) {
    int number = -1;
    if (!eng::parseNumber(type, number) || number < 0 || number >= kWeaponTypes)
      return "there is no weapon type " + type + ", only 0 to " + std::to_string(kWeaponTypes - 1);
  }
  return "";
}

}  // namespace game
