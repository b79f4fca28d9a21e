// What a unit can do when it is built.
#include <algorithm>

#include "battle/field/game_manager.h"
#include "battle/units/tank_ai.h"
#include "data/save_manager.h"
#include "ui/key_strings.h"

namespace game {

namespace {

/// 0 for attributes that aren't there.
float valueOf(const AttributeMap& attributes, const std::string& name) {
  const float* const value = attributes.find(name);
  return value ? *value : 0;
}

}  // namespace

void TankAI::GetSetAtt() {
  const SaveManager& save = *SaveManager::me;
  weaKey = save.dic_chKey_WeaKey.at(chKey);
  _weaLine = KeyStrings::StringToIntList(weaKey).at(0);
  const WeaponDataClass& weaponRow = (*save.dataWeaponM)[_weaLine];
  const AttributeMap& weapon = save.dic_WeaKey_Att.at(weaKey);
  const int* const level = save.dic_ChKey_Level.find(chKey);
  _level = level ? *level : 1;
  const AttributeMap growth = save.AWGetLevelUpAtt(_myLine, _level);
  const AttributeMap& forever = GameManager::dic_foreverAtt_Float;

  const TankDataClass& row = receivedTankData;
  _hp = _allhp = _lastTriSkillHP =
      (row.hp + valueOf(weapon, "hp")) * (1 + valueOf(growth, "hpUP") + valueOf(forever, "hpUP"));
  const float damage = 1 + valueOf(forever, "damage");
  _damageWL = _damageSaveWL =
      std::max((valueOf(weapon, "damageWL") + valueOf(growth, "damageWL")) * damage, 1.f);
  _damageYS = _damageSaveYS =
      std::max((valueOf(weapon, "damageYS") + valueOf(growth, "damageYS")) * damage, 1.f);
  _zhuDamage = std::max(_damageWL, _damageYS);
  const float defence = 1 + valueOf(growth, "defenUP") + valueOf(forever, "defen");
  _defenWL = _defenSaveWL = (row.defenWL + valueOf(weapon, "defenWL")) * defence;
  _defenYS = _defenSaveYS = (row.defenYS + valueOf(weapon, "defenYS")) * defence;

  _ratetime = valueOf(weapon, "ratetime");
  _upRatetimeP = valueOf(weapon, "ratetimeP") + valueOf(forever, "rateTimeP");
  _radiusSave = valueOf(weapon, "range") * (1 + valueOf(weapon, "rangeP"));
  _hitRate = valueOf(weapon, "hitRate") / 100 * (1 + valueOf(weapon, "hitRateP"));
  if (_hitRate <= 0) _hitRate = 1;
  _crit = valueOf(weapon, "critP") + valueOf(forever, "crit");
  _critDamageP = 1.5f + valueOf(weapon, "critDamageP") + valueOf(forever, "critDamageP");
  _dodge = row._dodge + valueOf(weapon, "dodgeP");
  _block = row._block + valueOf(weapon, "blockP");
  _penetWLP = valueOf(weapon, "penetWLP");
  _penetYSP = valueOf(weapon, "penetYSP");
  _attackMeCount = _attackMeCountSave = row.atkMeCount;
  _popCost = row.cost + weaponRow.cost;

  _weaTypeID = weaponRow.typeID;
  weaTarget = weaponRow.target;
  weaAtkMode = weaponRow.atkMode;
  targetLong = weaTarget == Target::longDisEnemy;
}

}  // namespace game
