// Templates of what stands and moves in a battle, and its waves, by the names in the tables.
#include "battle/enemies/bullet_ai.h"
#include "battle/field/game_manager.h"
#include "content/bundle_manager.h"
#include "engine/base/text.h"
#include "ui/key_strings.h"
#include "ui/lookups.h"

namespace game {

namespace {

constexpr float kSoon = 0.5f;     ///< seconds until the bundle of a template is closed
constexpr float kKeepsOpen = 99;  ///< until the next release pass

/// Without the folder that some cells still name.
std::string assetName(const std::string& name) {
  return lowerCase(name.substr(name.rfind('/') + 1));
}

/// The kind in "mn_runner_1" and "we_2_sword", which names the bundle; empty when there is no such part.
std::string kindIn(const std::string& name, std::size_t part) {
  const std::vector<std::string> parts = split(name, '_');
  return part < parts.size() ? parts[part] : "";
}

Ref<Object> load(const std::string& bundle, const std::string& name, float unloadDelay) {
  return BundleManager::me->LoadPrefabAB(bundle, name + ".prefab", unloadDelay);
}

/// Loads a template unless the pool has it. Nothing outside a battle.
template <class Load>
Ref<Object> pooled(OrderedMap<std::string, Ref<Object>>& pool, const std::string& name, const Load& load) {
  if (!GameManager::gameManager) return {};
  const Ref<Object>* const known = pool.find(name);
  return known && !known->gone() ? *known : pool[name] = load();
}

}  // namespace

Ref<Object> Lookups::GetRolePrefab(const std::string& name) {
  const std::string asset = assetName(name);
  return load("role/" + asset, asset, kSoon);
}

Ref<Object> Lookups::GetMonsterPrefab(const std::string& name) {
  const std::string asset = assetName(name);
  return pooled(GameManager::dic_enemyPool, asset,
                [&] { return load("monster/mn_" + kindIn(asset, 1), asset, kSoon); });
}

Ref<Object> Lookups::GetBattleEffectPrefab(const std::string& name) {
  const std::string asset = assetName(name);
  return pooled(GameManager::dic_effectPool, asset,
                [&] { return load("effect/" + asset, asset, kKeepsOpen); });
}

Ref<Object> Lookups::GetBulletPrefab(const std::string& name) {
  const std::string asset = assetName(name);
  return pooled(GameManager::dic_bulletPool, asset, [&]() -> Ref<Object> {
    const std::shared_ptr<Bundle> battle = BundleManager::me->dic_bundle["battle_com"];
    const Ref<Object> bullet = battle ? world().assets().objectTemplate(*battle, asset) : Ref<Object>();
    const Ref<BulletAI> flight = bullet ? bullet->get<BulletAI>() : Ref<BulletAI>();
    if (flight && !flight->hitEffectName.empty() && flight->hitEffectName != "0")
      flight->hitEffect = GetBattleEffectPrefab(flight->hitEffectName);
    return bullet;
  });
}

Ref<Object> Lookups::GetWeaPrefab(const std::string& name) {
  if (name == "0") return {};
  const std::string asset = assetName(name);
  return load("weapon/we_" + kindIn(asset, 2), asset, kSoon);
}

TableRef<WaveDataClass> Lookups::GetLevelWaveData(const std::string& path) {
  const std::vector<std::string> parts = split(path, '/');
  if (parts.size() < 2) return nullptr;
  return BundleManager::me->LoadLevelWaveAB("data/data_" + lowerCase(parts[0]),
                                            lowerCase(parts[1]) + ".asset");
}

}  // namespace game
