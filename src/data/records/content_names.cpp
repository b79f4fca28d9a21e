/*
 * Turns names from table cells into content places made of a bundle, a folder and an asset name.
 * Templates and pictures share one path: the name loses its folder and capitals, and a cell that
 * names nothing gives an empty place. Units and effects have a bundle each, monsters and weapons
 * share one by kind, and the rest lie in fixed bundles.
 */
#include "data/records/content_names.h"

#include "engine/base/text.h"
#include "rules/key_lists.h"

namespace game {

namespace {

bool isNothing(const std::string& name) {
  return name.empty() || name == "0";
}

std::string bare(const std::string& name) {
  // Without a slash, rfind gives npos, and adding 1 wraps it to 0, so the whole name stays.
  // "Role/Hero_A" becomes "hero_a".
  return lowerCase(name.substr(name.rfind('/') + 1));
}

/// The kind in "mn_runner_1" and "we_2_sword", which names the bundle; empty when there is no such part.
std::string kindIn(const std::string& name, std::size_t part) {
  // Parts count from 0: part 1 of "mn_runner_1" is "runner", part 2 of "we_2_sword" is "sword".
  const std::vector<std::string> parts = split(name, '_');
  return part < parts.size() ? parts[part] : "";
}

ContentPlace templateIn(const std::string& bundle, const std::string& name) {
  // Callers build the bundle before this test, so a bundle made from "0" is dropped here.
  return isNothing(name) ? ContentPlace{} : ContentPlace{bundle, "templates", bare(name)};
}

ContentPlace pictureIn(const std::string& bundle, const std::string& name) {
  return isNothing(name) ? ContentPlace{} : ContentPlace{bundle, "sprites", bare(name)};
}

}  // namespace

ContentPlace ContentNames::unit(const std::string& name) {
  return templateIn("role/" + bare(name), name);
}
ContentPlace ContentNames::monster(const std::string& name) {
  return templateIn("monster/mn_" + kindIn(bare(name), 1), name);
}
ContentPlace ContentNames::weapon(const std::string& name) {
  return templateIn("weapon/we_" + kindIn(bare(name), 2), name);
}
ContentPlace ContentNames::effect(const std::string& name) {
  return templateIn("effect/" + bare(name), name);
}
ContentPlace ContentNames::projectile(const std::string& name) {
  return templateIn("battle_com", name);
}
ContentPlace ContentNames::commanderSkill(const std::string& name) {
  return templateIn("battle_mine", name);
}

ContentPlace ContentNames::monsterHead(const std::string& name) {
  return pictureIn("icon/head_monster", name);
}
ContentPlace ContentNames::skillIcon(const std::string& name) {
  return pictureIn("icon/icon_skill", name);
}
ContentPlace ContentNames::weaponIcon(const std::string& name) {
  return pictureIn("icon/icon_weapon", name);
}
ContentPlace ContentNames::deviceIcon(const std::string& name) {
  return pictureIn("icon/icon_dev", name);
}
ContentPlace ContentNames::geniusIcon(const std::string& name) {
  return pictureIn("icon/icon_genius", name);
}
ContentPlace ContentNames::miniMap(const std::string& name) {
  return pictureIn("icon/icon_minimap", name);
}

ContentPlace ContentNames::waves(const std::string& name) {
  if (isNothing(name)) return {};
  const std::vector<std::string> parts = KeyLists::PathStringToPathStringList(lowerCase(name));
  // "Season/Wave_1" leads to table "wave_1" in "data/data_season". A name without a folder is
  // looked up in "data" exactly as written, capitals included.
  if (parts.size() < 2) return {"data", "tables", name};
  return {"data/data_" + parts[0], "tables", parts[1]};
}
ContentPlace ContentNames::battleScene(const std::string& number) {
  return {"scene/lvid" + number, "scenes", "lvid" + number};
}
ContentPlace ContentNames::battleMap(const std::string& number) {
  // Number 12 becomes the picture "id12".
  return miniMap("id" + number);
}

}  // namespace game
