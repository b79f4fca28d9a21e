// What a hero and his things bring into a battle.
#pragma once

#include <string>
#include <vector>

#include "rules/unit_sources.h"
#include "ui/shown_attributes.h"

namespace game {

/// Whose a unit is. For a unit of an opposing base the opponent's team is looked into first.
struct UnitOwner {
  bool isOpponent = false;

  std::string GetWeaKey(const std::string& chKey, const TankDataClass& hero) const;
  /// Without its entries. A weapon that nobody knows gets the attributes of the one the hero comes with.
  NamedValues GetWeaAtt(const std::string& weaKey, int usualWeapon) const;
  /// All but what the battle adds. `hero` and `weapon` have to outlive the result.
  UnitSources sourcesOf(const std::string& chKey, const TankDataClass& hero, const WeaponDataClass& weapon,
                        const std::string& weaKey, const NamedValues& attributes) const;
};

/// What the commander's skills give to all units, as shares by attribute; 0 for those without.
NamedValues commandBonuses();

/// A hero of the player as the next battle would build him.
struct HeroWorth {
  std::vector<ShownAttribute> attributes;
  int population = 0;
  RowValues talents;
  float _lobby_UpSkillDmg = 0, _lobby_UpSkillZY = 0,
        _lobby_upTriSkillPer = 0;  ///< what is added to those of his skills, as shares
};
HeroWorth heroWorth(const std::string& chKey, int level);

}  // namespace game
