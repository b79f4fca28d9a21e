// What a unit can do, put together from hero, weapon, talents and runes when it is built.
#pragma once

#include <string>

#include "game.h"

namespace game {

/// Effects raise and lower these during the battle. Names with `_up` are fractions that add up.
struct TankAttributes {
  float _damageWL = 0, _damageYS = 0;  ///< physical, elemental
  float _zhuDamage = 0;                ///< the larger of the two
  float _upDamageP = 0, _upDamageWLP = 0, _upDamageYSP = 0;
  float _defenWL = 0, _defenYS = 0;
  float _upDefenWLP = 0, _upDefenYSP = 0;
  float _dodge = 0, _upDodgeP = 0;
  float _block = 0, _upBlockP = 0;
  float _upHitRateP = 0;
  float _critDamageP_frmTalent = 0;
  float _radiusSave = 0;               ///< range in world units ...
  float _upRangeP = 0;                 ///< ... and what is added to it for a time or by choices
  float _hpRecover = 0;                ///< hit points every 3 seconds
  float _recoverTime = 0;              ///< seconds since the last ones
  float _penetWLP = 0, _penetYSP = 0;  ///< share of the target's defence that is ignored

  // As they were put together, for effects that start from there
  float _damageSaveWL = 0, _damageSaveYS = 0, _defenSaveWL = 0, _defenSaveYS = 0;
  OrderedMap<std::string, float> dicSaveRaw_attName_att;  ///< for the attribute sheet

  // Electromagnetic and thermal damage: share converted, share added, bonus, penetration
  float _dianCi_Conver = 0, _dianCi_AddTo = 0, _dianCi_Up = 0, _dianCi_penetP = 0;
  float _reNeng_Conver = 0, _reNeng_AddTo = 0, _reNeng_Up = 0, _reNeng_penetP = 0;

  // More damage to enemies that are slowed, corroded, bleeding, stunned, burning, marked; to bosses
  float _upslowDeEnm = 0, _upFuShiDeEnm = 0, _upBleedDeEnm = 0, _upStunDeEnm = 0, _upFireDeEnm = 0,
        _uplingGMarkDeEnmP = 0;
  float _bossKiler_Up = 0;
  int buff_stunAddDmg = 0;  ///< points, to slowed ones
  float _userSkillDmgUp = 0;

  // Skills
  float _upSkillDmgP = 0, _upSkillDmgPDZBF = 0;  ///< damage
  float _upSkillZY = 0;                          ///< strength of what they give
  float _up_BurningDmg = 0, _up_FushiDmg = 0, _up_BleedDmg = 0;
  float _addBurnDra = 0, _addFuShiDra = 0, _addSlowDra = 0;  ///< seconds

  float _upHealMe = 0;  ///< healing received, the more the more it is hurt
  float _suckUP = 0;    ///< share of damage that heals it
};

}  // namespace game
