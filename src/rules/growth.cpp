/*
 * Turns a level into bonuses: flat gains for a hero, a fraction for a weapon.
 */
#include "rules/growth.h"

#include <algorithm>

#include "engine/base/log.h"
#include "rules/key_lists.h"

namespace game {

HeroGrowth heroGrowth(const TankDataClass& hero, int level, float defencePerLevel) {
  if (level > 50) level = 1;
  const float defence = defencePerLevel * float(level);

  std::vector<float> gains = KeyLists::StringToFloatList(hero.upDmg);  // below level 30, from 30, from 40
  if (gains.size() < 3) {
    log::error("该角色的攻击成长幅度未填写3个值");
    gains.assign(3, 0);
  }
  // The band's gain counts for the whole level, not just for the part above 30 or 40: gains of 1,
  // 2 and 3 give level 35 a damage of 35 * 2 = 70.
  const float damage = float(std::max(level, 0)) * gains[level < 30 ? 0 : level < 40 ? 1 : 2];
  return {.defenUP = defence,
          .hpUP = defence * 1.2f,
          .damageWL = hero.zhu == ZhuDamage::YuanSu ? 0 : damage,
          .damageYS = hero.zhu == ZhuDamage::WuLi ? 0 : damage};
}

float weaponGrowth(float level) {
  return level * (level < 20 ? 0.04f : level < 40 ? 0.06f : 0.08f);
}

}  // namespace game
