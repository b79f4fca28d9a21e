// What is seen of an enemy: effects on it, its colour and its outline.
#include "battle/enemies/enemy_ai.h"
#include "engine/look/look.h"
#include "engine/scene/pools.h"
#include "ui/lookups.h"
#include "ui/textures_manager.h"

namespace game {

namespace {

constexpr float kFlash = 0.12f;  ///< seconds
constexpr float kMarked = 0.09f;
const Color kInRange = Color::hex(0xFF3B30);

}  // namespace

Ref<Object> EnemyAI::CreatEffect(const std::string& path, float life, const Vec3& at) {
  const Ref<Object> pattern = path.empty() ? Ref<Object>() : Lookups::GetBattleEffectPrefab(path);
  if (!pattern) return {};
  const Ref<Object> made = world().pools().take("battlePool", pattern, at);
  world().pools().giveBackAfter(made, life);
  return made;
}

Ref<Object> EnemyAI::CreatEffect(const std::string& path, float life, const Ref<Object>& parent) {
  return path.empty() ? Ref<Object>() : CreatEffect(Lookups::GetBattleEffectPrefab(path), life, parent);
}

Ref<Object> EnemyAI::CreatEffect(const Ref<Object>& pattern, float life, const Ref<Object>& parent) {
  if (!pattern || !onField) return {};
  Pools& pools = world().pools();
  const Ref<Object> made = pools.take("battlePool", pattern, parent->position(), parent);
  std::erase_if(effects, [this](const Ref<Object>& effect) { return !effect || !effect->isBelow(object()); });
  effects.push_back(made);
  if (life != kUntilItEnds) pools.giveBackAfter(made, life);
  return made;
}

void EnemyAI::clearEffects() {
  for (const Ref<Object>& effect : effects) {
    if (effect && effect->isBelow(object())) world().pools().giveBack(effect);
  }
  effects.clear();
}

void EnemyAI::ChangeColorMethod(const Color& color) {
  model->get<Model>()->tint = color;
}

void EnemyAI::flashOfHit() {
  if (!TexturesManager::me) return;
  ChangeColorMethod(TexturesManager::me->hit);
  later(kFlash, [this] { RestColor(); });
}

void EnemyAI::RestColor() {
  const TexturesManager* const colors = TexturesManager::me.get();
  const Color plain = Color::hex(0xFFFFFF);
  ChangeColorMethod(!colors || !alive()  ? plain
                    : slowStart          ? colors->buff_Ice
                    : burningStart       ? colors->buff_Bunring
                    : fushiStart         ? colors->buff_FuShi
                    : _paoziYJDamage > 0 ? colors->buff_BaoZi
                                         : plain);
}

void EnemyAI::ChangeOutLineColor() {
  Model& look = *model->get<Model>();
  look.outlineColor = kInRange;
  look.outlineWidth = kMarked;
}

void EnemyAI::ResetOutLineColor() {
  Model& look = *model->get<Model>();
  look.outlineColor = saveOutLineColor;
  look.outlineWidth = _toonWidth;
}

}  // namespace game
