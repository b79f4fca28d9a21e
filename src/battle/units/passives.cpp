#include "battle/units/passives.h"

#include <algorithm>
#include <array>

#include "data/tables.h"
#include "rules/skills.h"

namespace game {

namespace {

constexpr std::size_t kKinds = 119;
using Load = decltype(PassiveKind::load);

std::array<Load, kKinds> byTypeID() {
  std::array<Load, kKinds> loads{};
  for (const auto& kinds : {kEnemyPassives, kPartnerPassives, kOwnPassives}) {
    for (const PassiveKind& kind : kinds) loads.at(std::size_t(kind.typeID)) = kind.load;
  }
  return loads;
}

}  // namespace

bool isPassive(int typeID) {
  return typeID > 0 && typeID < int(kKinds) &&
         (byTypeID()[std::size_t(typeID)] || actsInBattle(skill(typeID)));
}

void SwitchPassvie(TankAI& unit, int line, float seconds) {
  static const std::array<Load, kKinds> loads = byTypeID();
  if (line == 0) return;
  const PassiveSkillDataClass& row = (*Tables::me->dataPassiveSkillM)[line];
  const EffectStrength strength = effectStrength(row, unit);
  unit.AWGetWeaponZhuDamage();
  const PassiveEffect effect{strength.points, strength.share, seconds};
  if (row._typeID <= 0 || row._typeID >= int(kKinds)) return;
  if (const Load load = loads[std::size_t(row._typeID)]) return load(unit, effect);
  unit.ownEffects.gain(skill(row._typeID), effect.share, effect.seconds);
}

}  // namespace game
