// The colour and outline of an enemy.
#include "battle/enemies/enemy_ai.h"
#include "ui/textures_manager.h"

namespace game {

namespace {

constexpr float kMarked = 0.09f;  ///< width of an outline
const Color kInRange = Color::hex(0xFF3B30);

}  // namespace

void EnemyAI::RestColor() {
  const TexturesManager* const colors = TexturesManager::me.get();
  const Color plain;
  ChangeColorMethod(!colors || !alive()  ? plain
                    : slowStart          ? colors->buff_Ice
                    : burningStart       ? colors->buff_Bunring
                    : fushiStart         ? colors->buff_FuShi
                    : _paoziYJDamage > 0 ? colors->buff_BaoZi
                                         : plain);
}

void EnemyAI::ChangeOutLineColor() {
  ChangeOutLineColorMethod(kInRange, kMarked);
}

void EnemyAI::ResetOutLineColor() {
  ChangeOutLineColorMethod(saveOutLineColor, _toonWidth);
}

}  // namespace game
