/*
 * Puts bought monsters on the road to either base and plays effects with their sound. Monsters go
 * through the same GetWayPointSet as those of the waves, while effects are copied from templates
 * and remove themselves after their time.
 */
#include "battle/field/battle_factory.h"

#include "battle/enemies/enemy_open.h"
#include "battle/enemies/enemy_open_ebase.h"
#include "battle/enemies/routes.h"
#include "battle/field/effect_audio.h"
#include "engine/base/log.h"
#include "rules/numbers/enemy_input.h"
#include "ui/lookups.h"

namespace game {

namespace {

constexpr float kBoughtWeaker = 0.75f;  ///< share of its strength that a monster lacks when it was bought

}  // namespace

void BattleFactory::CreatMonterToBase(int enemyLine, bool toEBase, int nameMark, int level) {
  // Generic, because the two sides' waves are reached through different classes. With _upDMG_My at
  // 1, a monster bought at level 5 is sent at level 10.
  const auto send = [&](auto& waves) {
    waves.GetWayPointSet(enemyLine,
                         {._level = level * (waves._upDMG_My + 1),
                          ._cutDamage = kBoughtWeaker,
                          ._nameMark = EnemyInput::Mark(nameMark)},
                         Ways::kAnyRoute);
  };
  toEBase ? send(*EnemyOpenEBase::me) : send(*EnemyOpen::me);
}

Ref<Object> BattleFactory::InstantiateEffectRe(const std::string& path, float life, const Vec3& point,
                                               const Ref<Object>& parent) {
  // Keeps what follows the last slash, so "a/b/boom" looks up "boom". Without a slash rfind gives
  // npos, and adding 1 wraps to 0, which keeps the whole name.
  const Ref<Object> pattern = Lookups::GetBattleEffectPrefab(path.substr(path.rfind('/') + 1));
  if (!pattern) return {};
  const Ref<Object> effect = parent ? world().copy(pattern, parent) : world().copy(pattern, point);
  // Below a parent `point` is not used: the effect sits at the parent's origin in its own full
  // size.
  if (parent) {
    effect->setLocalScale({1, 1, 1});
    effect->setLocalPosition({0, 0, 0});
  }
  Play_ObjAudio(*effect);
  effect->destroyAfter(life);
  return effect;
}

void BattleFactory::InstantiateEffect(const std::string& path, float life, const Vec3& point,
                                      const Ref<Object>& parent) {
  InstantiateEffectRe(path, life, point, parent);
}

}  // namespace game
