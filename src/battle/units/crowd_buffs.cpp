// What a unit gains from the number of enemies in its range, and of partners.
#include "battle/units/tank_ai.h"

namespace game {

// Adds only the difference to what the last call gave, so repeated calls don't pile up. With a
// _defenSaveWL of 100 and 0.1 for each enemy, going from 2 to 3 enemies adds 30 - 20 = 10, and
// going to 0 then takes off 30.
void Strikes::Buff_RangeEnemyUpDefen(int enemies) {
  TankAI& tank = unit();
  if (!tank.rangeEnemyUpDefenTrue) return;
  const float share = float(enemies) * tank.buff_rangeEnmUpDefen;
  const float physical = tank._defenSaveWL * share, elemental = tank._defenSaveYS * share;
  tank._defenWL += physical - tank._saveRaEnAddDefenWL;
  tank._defenYS += elemental - tank._saveRaEnAddDefenYS;
  tank._saveRaEnAddDefenWL = physical;
  tank._saveRaEnAddDefenYS = elemental;
}

void Strikes::Buff_RangeEnemyUpNormalDamage(int enemies) {
  if (unit().b_skillUpNorDmg) unit()._buff_allNormalDmg = unit()._buff_oneEupNorDmg * float(enemies);
}

void Strikes::Buff_RangeEnemyUpCritValue(int enemies) {
  if (unit().b_rangeRoleSkillUpCrit)
    unit()._buff_allskilUpCrit = unit()._buff_oneEskilUpCrit * float(enemies);
}

void Strikes::Buff_RangeEnemyUpSkillPer(int enemies) {
  TankAI& tank = unit();
  // Written on every call while the switch is on, so it falls back to false once too few enemies
  // remain.
  if (tank.b_enemyCouUpSkillPer) tank.b_mustTriSkill = float(enemies) >= tank._buff_enemyCouUpSkillNeedCou;
}

void Strikes::Buff_RangeTankUpAtkSpeed(int partners) {
  TankAI& tank = unit();
  if (!tank.b_youjunzXingTrue) return;
  const float faster = tank.buff_youjunzXing_Per * float(partners);
  // Fewer partners than at the last call make this difference negative.
  tank._upRatetimeP += faster - tank._saveRaEnUpRateYZZX;
  tank._saveRaEnUpRateYZZX = faster;
}

}  // namespace game
