// The colour and outline of an enemy, and the signs of what it suffers.
#include "battle/enemies/enemy_ai.h"
#include "battle/hud/text_blood_manager.h"
#include "engine/scene/pools.h"
#include "ui/lg.h"
#include "ui/textures_manager.h"

namespace game {

namespace {

constexpr float kMarked = 0.09f;  ///< width of an outline
constexpr float kGrown = 1.12f;   ///< in its rage
const Color kInRange = Color::hex(0xFF3B30), kEnragedTint = Color::hex(0xFF9A8A);

}  // namespace

// Only one tint shows at a time, the first that fits: an enemy that is slowed and burning looks
// icy. Call it after the fields that it reads have changed.
void EnemyAI::RestColor() {
  const TexturesManager* const colors = TexturesManager::me.get();
  const Color plain = enraged ? kEnragedTint : Color();
  ChangeColorMethod(!colors || !alive()  ? plain
                    : slowStart()        ? colors->buff_Ice
                    : burningStart       ? colors->buff_Bunring
                    : fushiStart         ? colors->buff_FuShi
                    : _paoziYJDamage > 0 ? colors->buff_BaoZi
                                         : plain);
}

void EnemyAI::ChangeOutLineColor() {
  ChangeOutLineColorMethod(kInRange, kMarked);
}

void EnemyAI::ResetOutLineColor() {
  // An enraged enemy keeps the outline of a marked one, so taking the mark away changes nothing on
  // it.
  enraged ? ChangeOutLineColorMethod(kInRange, kMarked)
          : ChangeOutLineColorMethod(saveOutLineColor, _toonWidth);
}

Ref<Object> EnemyAI::CreatHaloEffect(const std::string& name, const Ref<Object>& parent) {
  return CreatEffect(name, kUntilItEnds, parent);
}

void EnemyAI::RemoveHaloEffect(const Ref<Object>& effect) {
  // Effects come from pools. One that no longer hangs below this enemy may already serve
  // elsewhere, so it is left alone.
  if (effect && effect->isBelow(object())) world().pools().giveBack(effect);
}

void EnemyAI::showHalo(EnemySkill kind) {
  CreatHaloEffect(kind == EnemySkill::HasteHalo  ? "EF_buff_jiashuM"
                  : kind == EnemySkill::MendHalo ? "EF_buff_huifuM"
                                                 : "EF_buff_dusuM",
                  object());
}

void EnemyAI::showRage(bool runsAway) {
  if (TextBloodManager::me) {
    TextBloodManager::me->TextAni(LG::St(runsAway ? "L_jisu" : "L_fennu"), model->position(), Color());
  }
  // Running away is only a sign for one second; size, tint and outline stay as they are.
  if (runsAway) return showMark("EF_buff_speedUpM", 1, model);
  // Has to be set before the two calls at the end, which both read it.
  enraged = true;
  // Counted from size_ and not from the present scale, so a repeated call doesn't make it grow
  // further.
  model->setLocalScale(Vec3(size_ * kGrown));
  CreatHaloEffect("EF_buff_fennuM", object());
  RestColor();
  ResetOutLineColor();
}

void EnemyAI::showMark(const std::string& kind, float life, const Ref<Object>& parent, int layer) {
  // The old mark goes first, since the next line overwrites the only reference kept here.
  endMark(kind);
  // The layer picks the effect but isn't part of the key: layer 3 of "X" plays "X3" and is kept as
  // "X", so that the next layer replaces it.
  marks[kind] = CreatEffect(layer > 0 ? kind + std::to_string(layer) : kind, life, parent);
}

void EnemyAI::endMark(const std::string& kind) {
  if (const Ref<Object>* const mark = marks.find(kind)) RemoveHaloEffect(*mark);
}

}  // namespace game
