#include "battle/field/battle_factory.h"

#include <array>

#include "battle/enemies/enemy_ai.h"
#include "battle/enemies/enemy_open.h"
#include "battle/enemies/routes.h"
#include "battle/field/game_manager.h"
#include "battle/field/map_cube.h"
#include "data/save_manager.h"
#include "engine/base/log.h"
#include "ui/audio_control.h"
#include "ui/lookups.h"

namespace game {

namespace {

GameManager& battle() {
  return *GameManager::gameManager;
}

}  // namespace

void BattleFactory::CreatMonterToBase(int enemyLine, bool toEBase, int nameMark, int level) {
  // The opposing base has no ways yet.
  if (toEBase) return log::info("no monsters go to an opposing base yet");
  EnemyOpen::me->sendEnemy(enemyLine,
                           {._level = level * (EnemyOpen::me->_upDMG_My + 1),
                            ._cutDamage = 0.75f,
                            ._nameMark = EnemyInput::Mark(nameMark)},
                           GetWaypointManager::kAnyRoute);
}

Ref<Object> BattleFactory::InstantiatePool(EffectPool& pool, const Ref<Object>& pattern, const Vec3& point,
                                           const Ref<Object>& parent) {
  if (!pattern) return {};
  const auto [entry, isNew] = pool.try_emplace(pattern);
  if (isNew) {
    entry->second = world().copy(pattern, point);
  } else if (!entry->second) {
    return {};  // its owner destroyed it
  }
  const Ref<Object>& effect = entry->second;
  effect->setActive(false);  // so that it begins anew
  effect->setActive(true);
  if (parent) {
    effect->setParent(parent);
  } else {
    effect->setLocalPosition(point);
  }
  return effect;
}

Ref<Object> BattleFactory::InstantiateEffectRe(const std::string& path, float life, const Vec3& point,
                                               const Ref<Object>& parent) {
  const std::string name = path.substr(path.rfind('/') + 1);
  const Ref<Object> pattern = Lookups::GetBattleEffectPrefab(name);
  if (!pattern) return {};
  const Ref<Object> effect = parent ? world().copy(pattern, parent) : world().copy(pattern, point);
  if (parent) {
    effect->setLocalScale({1, 1, 1});
    effect->setLocalPosition({0, 0, 0});
  }
  if (const Ref<EffectAudio> sound = effect->get<EffectAudio>()) sound->GoAudio();
  effect->destroyAfter(life);
  return effect;
}

void BattleFactory::InstantiateEffect(const std::string& path, float life, const Vec3& point,
                                      const Ref<Object>& parent) {
  InstantiateEffectRe(path, life, point, parent);
}

}  // namespace game
