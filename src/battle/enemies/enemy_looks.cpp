// The colour and outline of an enemy, and the signs of what it suffers.
#include "battle/enemies/enemy_ai.h"
#include "engine/scene/pools.h"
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
                    : isSlowed()         ? colors->buff_Ice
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

void EnemyAI::showMark(const std::string& kind, float life, const Ref<Object>& parent, int layer) {
  endMark(kind);
  marks[kind] = CreatEffect(layer > 0 ? kind + std::to_string(layer) : kind, life, parent);
}

void EnemyAI::endMark(const std::string& kind) {
  const Ref<Object>* const mark = marks.find(kind);
  if (mark && *mark && (*mark)->isBelow(object())) world().pools().giveBack(*mark);
}

}  // namespace game
