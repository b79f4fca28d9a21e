#include "rules/growth.h"

#include <algorithm>

namespace game {

HeroGrowth heroGrowth(int level, float defencePerLevel, const std::array<float, 3>& damagePerLevel,
                      ZhuDamage kind) {
  if (level > 50) level = 1;
  const float defence = defencePerLevel * float(level);
  const float damage = float(std::max(level, 0)) * damagePerLevel[level < 30 ? 0 : level < 40 ? 1 : 2];
  return {.defence = defence,
          .hp = defence * 1.2f,
          .physicalDamage = kind == ZhuDamage::YuanSu ? 0 : damage,
          .elementalDamage = kind == ZhuDamage::WuLi ? 0 : damage};
}

}  // namespace game
