// How projectiles hurt those whom they hit.
#include "battle/enemies/bullet_ai.h"
#include "battle/enemies/enemy_ai.h"
#include "battle/units/tank_ai.h"
#include "data/tables.h"
#include "engine/base/random.h"
#include "rules/damage.h"
#include "rules/shots.h"
#include "ui/lg.h"

namespace game {

// A shot without a living unit can't be critical. A critical hit replaces everything below,
// including the separate hits for the special shares.
void BulletAI::SetDamage(EnemyAI& enemy) {
  if (tankAI && isCrit(*this, *tankAI, enemy, enemy.hpShare(), chance().whole(1, 100)))
    return critical(enemy);
  const float normal = NormalDamage(*this, enemy._hp, _allDamage);
  // A plain shot reports its damage even when it is 0; a skill does so above 0, together with the
  // names of its passives.
  if (in_triggerID < 1) {
    enemy.SetDamage(normal, _hitRate, tankAI);
  } else if (normal > 0) {
    enemy.SetDamage(normal, _hitRate, tankAI, HitKind::skill, HitNames());
  }
  if (_damageGo_dianCi > 0) enemy.SetDamage(_damageGo_dianCi, _hitRate, tankAI, HitKind::dianci);
  if (_damageGo_reNeng > 0) enemy.SetDamage(_damageGo_reNeng, _hitRate, tankAI, HitKind::reneng);
  if (tankAI) tankAI->SuckBloodHalo(_allDamage);
}

void BulletAI::critical(EnemyAI& enemy) {
  const float damage = CritDamageNormal(*this, enemy._hp, _allDamage);
  enemy.SetDamage(damage, _hitRate, tankAI, HitKind::crit);
  const float special = CritDamageSpecal(*this);
  if (special > 0) {
    // Both special shares arrive as one number with one label; if the shot has both, dianCi
    // decides the label.
    enemy.SetDamage(special, _hitRate, tankAI,
                    _damageGo_dianCi > 0 ? HitKind::dianciCrti : HitKind::renengCrit);
  }
  tankAI->SuckBloodHalo(0);
  const float roll = chance().unit();
  if (buff_critAdd_Damage > 0) IsCritAddOneDamage(enemy, damage + special);
  tankAI->happened(Moment::Critical, {.amount = damage + special, .roll = roll});
}

// With a trigger chance of 0.2 and an _upTriSkillPer of 0.5, the odds are 0.3. A
// buff_critAdd_Damage of 0.5 on a critical total of 200 then adds a hit of 100. It goes straight
// to the enemy's SetDamage(), so it can't set off another critical.
void BulletAI::IsCritAddOneDamage(EnemyAI& enemy, float damage) {
  if (chance().unit() > buff_critAddTrigger_Per * (1 + tankAI->_upTriSkillPer)) return;
  enemy.SetDamage(buff_critAdd_Damage * damage, _hitRate, tankAI, HitKind::skill, {LG::St("L_linggct")});
}

// Skips unused slots, whose id is 0, and passives whose table name is empty or "0". The rest keep
// the order of their slots.
std::vector<std::string> BulletAI::HitNames() const {
  std::vector<std::string> names;
  for (const int passive : {re_pID1, re_pID2, re_pID3}) {
    const std::string name = passive == 0 ? "" : LG::St((*Tables::me->dataPassiveSkillM)[passive].hitName);
    if (!name.empty() && name != "0") names.push_back(name);
  }
  return names;
}

}  // namespace game
