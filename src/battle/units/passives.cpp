/*
 * Turns one row of the passive table into changes on a unit. SwitchPassvie() works out the
 * strength of the row, then looks up its kind in a map that loadOf() builds once from the three
 * lists.
 */
#include "battle/units/passives.h"

#include <map>

#include "data/tables.h"
#include "rules/skills.h"

namespace game {

namespace {

using Load = decltype(PassiveKind::load);

/// What loads an effect of skills into a shot; nullptr for those that act in another way.
Load loadOf(int typeID) {
  static const std::map<int, Load> loads = [] {
    std::map<int, Load> all;
    for (const auto& kinds : {kEnemyPassives, kPartnerPassives, kOwnPassives}) {
      for (const PassiveKind& kind : kinds) all[kind.typeID] = kind.load;
    }
    return all;
  }();
  const auto found = loads.find(typeID);
  return found == loads.end() ? nullptr : found->second;
}

}  // namespace

bool isPassive(int typeID) {
  return typeID > 0 && (loadOf(typeID) || actsInBattle(skill(typeID)));
}

void SwitchPassvie(TankAI& unit, int line, float seconds) {
  if (line == 0) return;
  const PassiveSkillDataClass& row = (*Tables::me->dataPassiveSkillM)[line];
  const EffectStrength strength = effectStrength(row, unit);
  unit.AWGetWeaponZhuDamage();
  const PassiveEffect effect{strength.points, strength.share, seconds};
  if (row._typeID <= 0) return;
  // A loader has precedence. Kinds without one go to the unit's own effects, which receive the
  // share and the seconds but not the points.
  if (const Load load = loadOf(row._typeID)) return load(unit, effect);
  unit.ownEffects.gain(skill(row._typeID), effect.share, effect.seconds);
}

}  // namespace game
