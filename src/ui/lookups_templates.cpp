// Templates by the names that tables give them, and how looks are changed.
#include <array>

#include "battle/enemies/bullet_ai.h"
#include "battle/field/game_manager.h"
#include "content/bundle_manager.h"
#include "engine/base/text.h"
#include "ui/key_strings.h"
#include "ui/lookups.h"

namespace game {

namespace {

// Seconds until a bundle is closed after something was loaded from it
constexpr float kSoon = 0.5f, kStaysOpen = 99;

using Pool = OrderedMap<std::string, Ref<Object>>;

/// In lower case, without the folder that older tables name.
std::string plainName(const std::string& name, std::string_view folder) {
  // The folder is compared before the name is put in lower case, so it must be written exactly as
  // given: "Character/MN_Shell_2" becomes "mn_shell_2".
  return lowerCase(name.starts_with(folder) ? name.substr(folder.size()) : name);
}

/// "mn" for part 0 of "mn_shell_2"; empty when there are fewer parts.
std::string partOf(const std::string& name, std::size_t part) {
  const std::vector<std::string> parts = KeyStrings::String__ToStringList(name);
  return part < parts.size() ? parts[part] : "";
}

/// What `load` gives is kept for the run, unless it is nothing.
template <class Load>
Ref<Object> pooled(Pool& pool, const std::string& name, Load load) {
  // The pools are static members, but they are neither read nor filled while there is no
  // GameManager.
  if (!GameManager::gameManager) return {};
  if (const Ref<Object>* known = pool.find(name)) return *known;
  // Runs before this pool is touched, and may fill another one: loading a bullet also asks for its
  // effect.
  const Ref<Object> loaded = load();
  // A failed load isn't remembered, so the next call tries again.
  if (loaded) pool[name] = loaded;
  return loaded;
}

}  // namespace

Ref<Object> Lookups::GetRolePrefab(const std::string& name) {
  const std::string plain = plainName(name, "Character/");
  // Takes no part in pooling and so works outside a battle too, where portraits need it. Bundle
  // and template share one name.
  return BundleManager::me->LoadPrefabAB("role/" + plain, plain, kSoon);
}

Ref<Object> Lookups::GetMonsterPrefab(const std::string& name) {
  const std::string plain = plainName(name, "Character/");
  return pooled(GameManager::dic_enemyPool, plain, [&] {
    // Monsters that differ only behind the second part share a bundle: "mn_shell_2" is the
    // template "mn_shell_2" in "monster/mn_shell".
    return BundleManager::me->LoadPrefabAB("monster/mn_" + partOf(plain, 1), plain, kSoon);
  });
}

Ref<Object> Lookups::GetBattleEffectPrefab(const std::string& name) {
  const std::string plain = plainName(name, "Effect/");
  return pooled(GameManager::dic_effectPool, plain,
                [&] { return BundleManager::me->LoadPrefabAB("effect/" + plain, plain, kStaysOpen); });
}

Ref<Object> Lookups::GetBulletPrefab(const std::string& name) {
  const std::string plain = plainName(name, "Bullet/");
  return pooled(GameManager::dic_bulletPool, plain, [&] {
    // All bullets lie in this one bundle, so only the template's name depends on the argument.
    const std::shared_ptr<Bundle> battle = BundleManager::me->LoadOneAB("battle_com");
    const Ref<Object> loaded = battle ? world().assets().objectTemplate(*battle, plain) : Ref<Object>();
    const Ref<BulletAI> bullet = loaded ? loaded->get<BulletAI>() : Ref<BulletAI>();
    // An empty name or "0" means that the bullet has no effect. Otherwise the effect is put into
    // the template before pooled() keeps it, so later calls get the bullet with its effect and
    // don't repeat this step.
    if (bullet && !bullet->hitEffectName.empty() && bullet->hitEffectName != "0") {
      bullet->hitEffect = GetBattleEffectPrefab(bullet->hitEffectName);
    }
    return loaded;
  });
}

Ref<Object> Lookups::GetWeaPrefab(const std::string& name) {
  // "0" stands for no weapon, so nothing is loaded.
  if (name == "0") return {};
  const std::string plain = plainName(name, "Weapon/");
  // The third part of the name chooses the bundle: "a_b_c_1" is looked for in "weapon/we_c". With
  // fewer parts the bundle name ends at "we_".
  return BundleManager::me->LoadPrefabAB("weapon/we_" + partOf(plain, 2), plain, kSoon);
}

TableRef<WaveDataClass> Lookups::GetLevelWaveData(const std::string& path) {
  if (path.empty()) return nullptr;
  const std::vector<std::string> parts = KeyStrings::PathStringToPathStringList(path);
  if (parts.size() < 2) return nullptr;
  // Only the folder is put in lower case: "Normal/Wave_1" means the table "Wave_1" in
  // "data/data_normal". Parts behind the second are ignored.
  return BundleManager::me->LoadLevelWaveAB("data/data_" + lowerCase(parts[0]), parts[1]);
}

void Lookups::SetImageGray(Image& image, bool gray) {
  image.material = gray ? Material::Gray : Material::Normal;
}

void Lookups::SetImageGrayBlue(Image& image, bool gray) {
  image.material = gray ? Material::GrayBlue : Material::Normal;
}

Ref<Image> Lookups::SetTalentSABCBG(const Ref<Image>& badge, int quality) {
  struct Grade {
    const char* letter;
    Color color;
  };
  // The place in the list is the quality, from 0 for "C" to 4 for "SS".
  constexpr std::array kGrades{Grade{"C", Color::bytes(106, 106, 106)}, Grade{"B", Color::bytes(0, 120, 85)},
                               Grade{"A", Color::bytes(200, 234, 255)},
                               Grade{"S", Color::bytes(247, 223, 255)},
                               Grade{"SS", Color::bytes(255, 245, 160)}};
  if (quality >= 0 && quality < int(kGrades.size())) {
    // The badge must have a Label somewhere below it, since the result is used without a check.
    const Ref<Label> label = badge->object().getBelow<Label>();
    label->text = kGrades[std::size_t(quality)].letter;
    label->color = kGrades[std::size_t(quality)].color;
  }
  badge->tint = QualityColor(quality);
  return badge;
}

}  // namespace game
