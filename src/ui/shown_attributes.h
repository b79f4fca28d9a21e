// A unit's attributes as the player reads them, in the lobby and in a battle.
#pragma once

#include <string>
#include <vector>

namespace game {

struct UnitNumbers;

struct ShownAttribute {
  const char* name;  ///< "hp": its row of a sheet is called "att_hp"
  std::string text;
  float value = 0;  ///< as in the text; shares in hundredths
  int change = 0;   ///< since the unit was built: 1 better, -1 worse
};

/// What a hit does with so much damage of one kind, which is `share` higher.
float raised(float damage, float share, const UnitNumbers& unit);

/// "1.8 s", in the player's language.
std::string secondsText(const std::string& number);

/// With all that raises or lowers them at the moment.
std::vector<ShownAttribute> shownAttributes(const UnitNumbers& unit, float hp, int weaponType);

}  // namespace game
