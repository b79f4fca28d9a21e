// What fighters are worth without all that was done to them.
#pragma once

#include <gtest/gtest.h>

#include "battle/enemies/enemy_ai.h"
#include "data/save_manager.h"
#include "rules/enemy_in_force.h"
#include "rules/enemy_scaling.h"

namespace game {

/// Ends everything that works on an enemy of the story, and compares it with its table.
inline void expectOwnValues(EnemyAI& enemy) {
  SCOPED_TRACE("enemy of row " + std::to_string(enemy._dataLine));
  for (const char* const key :
       {"downDamage", "debuff_downDefenWL", "PoJia", "debuff_downDefenYS", "ShenTou", "jinpao", "jinpaoFuShi",
        "DownHitRate", "silent", "upDamage", "Buff_SpeedUp", "Buff_HpRecoverUp", "deBuff_LingGuang",
        "DownDamage", "DownDefen", "kaiTangYJ", "paoZiYJ"}) {
    enemy.deBuffList.end(key);
  }
  enemy.ClearMoveDeBuff();
  // Must be read before the next line clears rearsUp: an enemy that still rears up doesn't count
  // as angry.
  const bool isAngry = enemy.angerOver && !enemy.rearsUp;
  enemy.notMoveStart = enemy.rearsUp = enemy.castStart = enemy.dashStart = false;

  const EnemyDataClass& row = (*SaveManager::me->dataEnemyM)[enemy._dataLine];
  const EnemyStrength own = scaledEnemy(row, enemy, {}).strength;
  // Some gain for the rest of their lives
  const bool raged = enemy._minHpSkillTypeID != EnemySkill::None && !enemy.haveMinHpSkill;
  // The factor that a skill for low health leaves behind once it is used: 1.5 for a
  // _minHpSkillFloat of 0.5, and 1 if the enemy has another skill or hasn't used it yet.
  const auto gain = [&](EnemySkill skill) {
    return raged && enemy._minHpSkillTypeID == skill ? 1 + enemy._minHpSkillFloat : 1;
  };
  // Anger changes only the speed expected here: twofold for row 1, by a fifth for the others.
  const float anger = isAngry ? (enemy._dataLine == 1 ? 2 : 1.2f) : 1;
  EXPECT_FLOAT_EQ(speedOf(enemy), own._speed * gain(EnemySkill::Sprint) * anger);
  // Both gains multiply: an Enrage of 0.5 and a frenzy of 0.2 give 1.5 * 1.2 = 1.8 times the
  // damage of either kind.
  const float damage = gain(EnemySkill::Enrage) * (1 + enemy._frenzyDamage);
  EXPECT_FLOAT_EQ(damageOf(enemy, ZhuDamage::WuLi), own._damageWL * damage);
  EXPECT_FLOAT_EQ(damageOf(enemy, ZhuDamage::YuanSu), own._damageYS * damage);
  // This field holds the share that is added, not a factor, so 1 is taken off: 0.5 for a factor of
  // 1.5, and 0 without Fury.
  EXPECT_FLOAT_EQ(enemy._upRatetimeP, gain(EnemySkill::Fury) - 1);

  for (const auto value :
       {&EnemyStrength::_downDefenWL, &EnemyStrength::_downDefenYS, &EnemyStrength::_upHitRateP,
        &EnemyStrength::_defenFushiP, &EnemyStrength::_defenBurningP, &EnemyStrength::_hpRecover}) {
    EXPECT_NEAR(enemy.*value, own.*value, 1e-5);
  }
  EXPECT_FALSE(enemy.silent || enemy.lingGMarkStart || enemy._kaiTYJDamage > 0 || enemy._paoziYJDamage > 0);
}

}  // namespace game
