// What hurts an enemy after the hit that brought it, and what bursts out of it when it dies. None acts yet.
#include "battle/enemies/enemy_ai.h"

namespace game {

void EnemyAI::Call_DeBuff_Burning(float /*damage*/, float /*duration*/, int /*mostLayers*/, float /*blast*/,
                                  bool /*addsLayer*/) {}
void EnemyAI::Call_DeBuff_Corrosion(float /*share*/, float /*atMost*/, float /*duration*/,
                                    bool /*addsLayer*/) {}
void EnemyAI::Call_DeBuff_Bleed(float /*share*/, float /*duration*/, float /*atMost*/) {}
void EnemyAI::Call_DeBuff_TimeSetDamage(float /*damage*/, float /*duration*/) {}

void EnemyAI::Call_Debuff_LianHuanBaoSet(float /*damage*/, float /*corrosion*/, float /*allDamage*/) {}
/// A freeze is over: what was armed explodes.
void EnemyAI::CheckLianHuanShuangBao() {}
void EnemyAI::Call_DeBuff_KaiTangYJ(float /*damage*/, float /*duration*/) {}
void EnemyAI::Call_DeBuff_PaoZiYJ(float /*damage*/, float /*duration*/, float /*growth*/,
                                  float /*mostGrowth*/) {}
void EnemyAI::DeBuff_Thunder(float /*chance*/, float /*allDamage*/) {}
void EnemyAI::Call_DeBuff_LingGuang(float /*duration*/) {}

}  // namespace game
