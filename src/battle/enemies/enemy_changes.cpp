// What makes an enemy weaker or stronger for a time. None acts yet.
#include "battle/enemies/enemy_ai.h"

namespace game {

void EnemyAI::Call_DeBuff_DownDamage(float /*share*/, float /*duration*/) {}
void EnemyAI::Call_DeBuff_DownDefenWL(float /*share*/, float /*duration*/, const std::string& /*key*/) {}
void EnemyAI::Call_DeBuff_DownDefenYS(float /*share*/, float /*duration*/, const std::string& /*key*/) {}
void EnemyAI::Call_DeBuff_DownDefenFuShiP(float /*share*/, float /*duration*/, const std::string& /*key*/) {}
void EnemyAI::Call_DeBuff_DownDefenBurningP(float /*share*/, float /*duration*/, const std::string& /*key*/) {
}
void EnemyAI::Call_DeBuff_LoseEye(float /*share*/, float /*duration*/) {}
void EnemyAI::Call_DeBuff_Silent(float /*duration*/) {}

void EnemyAI::Call_Buff_UpDamage(float /*share*/) {}
void EnemyAI::Call_Buff_SpeedUp(float /*share*/, float /*duration*/) {}
void EnemyAI::Call_Buff_HpRecoverUp(float /*value*/, float /*duration*/) {}
void EnemyAI::Call_Buff_KuangHua(float /*share*/, int /*interval*/) {}
void EnemyAI::Buff_Heal(float /*share*/) {}

}  // namespace game
