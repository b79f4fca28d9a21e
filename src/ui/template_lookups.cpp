// Templates of what stands and moves in a battle, and its waves, by the names in the tables.
#include "battle/enemies/bullet_ai.h"
#include "battle/field/game_manager.h"
#include "content/bundle_manager.h"
#include "data/records/content_names.h"
#include "ui/lookups.h"

namespace game {

namespace {

constexpr float kSoon = 0.5f;     ///< seconds until the bundle of a template is closed
constexpr float kKeepsOpen = 99;  ///< until the next release pass

Ref<Object> load(const ContentPlace& place, float unloadDelay) {
  // A place without a bundle gives an empty reference, and the bundle manager is not asked.
  if (place.bundle.empty()) return {};
  return BundleManager::me->LoadPrefabAB(place.bundle, place.name + ".prefab", unloadDelay);
}

/// Loads a template unless the pool has it. Nothing outside a battle.
template <class Load>
Ref<Object> pooled(OrderedMap<std::string, Ref<Object>>& pool, const std::string& name, const Load& load) {
  // Callers work out the name before this check, but `load` runs only during a battle. A template
  // that is gone is loaded again and replaces its entry under the same name.
  if (!GameManager::gameManager) return {};
  const Ref<Object>* const known = pool.find(name);
  return known && !known->gone() ? *known : pool[name] = load();
}

}  // namespace

Ref<Object> Lookups::GetRolePrefab(const std::string& roleName) {
  return load(ContentNames::unit(roleName), kSoon);
}

Ref<Object> Lookups::GetMonsterPrefab(const std::string& roleName) {
  const ContentPlace place = ContentNames::monster(roleName);
  // The lambda may hold `place` by reference because pooled() calls it before returning and does
  // not keep it.
  return pooled(GameManager::dic_enemyPool, place.name, [&] { return load(place, kSoon); });
}

Ref<Object> Lookups::GetBattleEffectPrefab(const std::string& abName) {
  const ContentPlace place = ContentNames::effect(abName);
  return pooled(GameManager::dic_effectPool, place.name, [&] { return load(place, kKeepsOpen); });
}

Ref<Object> Lookups::GetBulletPrefab(const std::string& abName) {
  const ContentPlace place = ContentNames::projectile(abName);
  return pooled(GameManager::dic_bulletPool, place.name, [&]() -> Ref<Object> {
    // Unlike the other templates, a bullet is taken from a bundle that is already in dic_bundle.
    // If there is none, the result is empty.
    const std::shared_ptr<Bundle> battle = BundleManager::me->dic_bundle[place.bundle];
    const Ref<Object> bullet = battle ? world().assets().objectTemplate(*battle, place.name) : Ref<Object>();
    // The hit effect is attached while the bullet's template is being loaded, so a bullet found in
    // the pool skips this. Both an empty name and "0" mean that there is no effect.
    const Ref<BulletAI> flight = bullet ? bullet->get<BulletAI>() : Ref<BulletAI>();
    if (flight && !flight->hitEffectName.empty() && flight->hitEffectName != "0")
      flight->hitEffect = GetBattleEffectPrefab(flight->hitEffectName);
    return bullet;
  });
}

Ref<Object> Lookups::GetWeaPrefab(const std::string& weaName) {
  // "0" in a table means no weapon, so nothing is looked up.
  return weaName == "0" ? Ref<Object>() : load(ContentNames::weapon(weaName), kSoon);
}

TableRef<WaveDataClass> Lookups::GetLevelWaveData(const std::string& pathAssetName) {
  // A name without a slash is answered with nullptr before it is split into bundle and asset.
  if (pathAssetName.find('/') == std::string::npos) return nullptr;
  const ContentPlace place = ContentNames::waves(pathAssetName);
  return BundleManager::me->LoadLevelWaveAB(place.bundle, place.name + ".asset");
}

}  // namespace game
