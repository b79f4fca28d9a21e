// One of the commander's two skills in a battle.
#pragma once

#include "data/records/skills.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// What its shots and units are made of, raised by the upgrades that the player chooses.
class SkillButton final : public Behaviour {
 public:
  int _dataLine = 0;  ///< row of the skill
  SkillDataClass skillData;
  bool b_isBeiDong = false;  ///< works all the time and can't be used

  std::array<float, 4> floats{};             ///< the skill's own numbers
  float lockTime = 0, saveOldLockTime = 0;   ///< seconds between two uses: now, and by the table
  int _count = 0, _countMax = 0;             ///< uses that last: now, and at most
  bool haveFreez = false;                    ///< freezes instead of slowing
  float _upDamageP = 0, _upSlowPercent = 0;  ///< added shares
  float _upTankHp = 0, _upTankDmg = 0, _upTankRange = 0, _upTankBuffDmg = 0;  ///< to the unit it makes
  int _upAtkCount = 0;  ///< enemies that one holds in addition

  Ref<Label> tx_Count;
  Ref<Image> icon;

  void CountChange();
};

}  // namespace game
