// What the player owns, as the game reads it after a sign-in.
#include <nlohmann/json.hpp>

#include "backend/calls/equipment.h"
#include "backend/calls/load.h"
#include "service/functions.h"
#include "service/lists.h"

namespace game {

namespace {

const char kNothing[] = "0";  // where the client expects a record or list

std::string flag(bool set) {
  return set ? "1" : "0";
}

/// Each record under its key.
template <class Map, class Describe>
Json byKey(const Map& records, Describe describe) {
  Json all = Json::object();
  for (const auto& [key, record] : records) {
    if constexpr (std::is_same_v<std::remove_cvref_t<decltype(key)>, int>) {
      all[std::to_string(key)] = describe(record);
    } else {
      all[key] = describe(record);
    }
  }
  return all;
}

Json attributesOf(const OrderedMap<std::string, float>& attributes) {
  Json record = Json::object();
  for (const auto& [name, value] : attributes) record[name] = value;
  return record;
}

Json heroRecord(const OwnedHero& hero) {
  Json talents = Json::array();
  for (const auto& [row, quality] : hero.talents) talents.push_back(row + '|' + std::to_string(quality));
  Json record{{"tankLine", hero.row}, {"talent", talents}, {"runeID", hero.runePage}};
  if (!hero.weapon.empty()) record["weaponKey"] = hero.weapon;
  if (!hero.classChange.empty()) record["tansferID"] = hero.classChange;
  if (!hero.nickName.empty()) record["nickName"] = hero.nickName;
  record["lock"] = flag(hero.isLocked);
  return record;
}

Json weaponRecord(const OwnedWeapon& weapon) {
  Json record = attributesOf(weapon.attributes);
  record["location"] = weapon.hero.empty() ? "bag" : weapon.hero;
  for (std::size_t slot = 0; slot < weapon.deviceSlots.size(); ++slot) {
    const std::string& device = weapon.deviceSlots[slot];
    if (!device.empty()) record["devSlot" + std::to_string(slot)] = device;
  }
  record["lock"] = flag(weapon.isLocked);
  return record;
}

Json deviceRecord(const OwnedDevice& device) {
  Json record = attributesOf(device.attributes);
  record["location"] = device.isFitted ? "team" : "bag";
  record["lock"] = flag(device.isLocked);
  return record;
}

Json gemRecord(const OwnedGem& gem) {
  return {{"exp", gem.experience}, {"position", gem.isFitted ? "team" : "bag"}};
}

Json runePageRecord(const OwnedRunePage& page) {
  Json places = Json::object();
  for (const auto& [place, gem] : page.gems) places[place] = gem;
  return {{"name", page.name}, {"pos", places}, {"awakeSet", page.sets}};
}

Json positionRecord(int position, const TeamPosition& record) {
  Json json{{"price", record.isOpen ? 0 : positionOffer(position).gold}, {"chLevel", record.level}};
  for (int team = 1; team <= kTeams; ++team) {
    json["team" + std::to_string(team)] = {{"chKey", record.heroes[std::size_t(team - 1)]}};
  }
  return json;
}

Json accountRecord(const Account& account) {
  const Profile& profile = account.profile;
  Json positions = Json::object();
  for (const auto& [position, record] : account.positions) {
    positions[std::to_string(position)] = positionRecord(position, record);
  }
  Json record{
      {"chPoint", positions},
      {"userSkill", std::to_string(profile.skills[0]) + '|' + std::to_string(profile.skills[1])},
      {"lordHead", std::to_string(profile.avatar)},
      {"lordHeadHaveIDArr", profile.avatars},
  };
  if (!profile.name.empty()) record["userName"] = profile.name;
  return record;
}

Json talentBookList(const OrderedMap<std::string, TalentCores>& books) {
  Json list = Json::array();
  for (const auto& [key, owned] : books) {
    list.push_back({{"talentKey", key}, {"count", owned.count}, {"lock", flag(owned.isLocked)}});
  }
  return list;
}

Json handbookRecord(const HandbookRows& rows) {
  return byKey(rows, [](const OrderedMap<int, int>& places) {
    return byKey(places, [](int status) { return status; });
  });
}

Json talentRecord(const OrderedMap<int, TalentGrowth>& talents) {
  return {{"exp", byKey(talents, [](const TalentGrowth& talent) { return talent.experience; })},
          {"level", byKey(talents, [](const TalentGrowth& talent) { return talent.level; })}};
}

}  // namespace

CLOUD_FUNCTION(LoadHaveRole) {
  const bool isNew = account.levelStars.empty();
  return {flag(isNew), byKey(account.heroes, heroRecord)};
}

CLOUD_FUNCTION(GetUserItems) {
  return Json::array({
      itemList(account.items), talentBookList(account.talentBooks), byKey(account.gems, gemRecord),
      accountRecord(account), byKey(account.runePages, runePageRecord), byKey(account.weapons, weaponRecord),
      kNothing,  // forges
      byKey(account.devices, deviceRecord),
      account.handbook.empty() ? Json(kNothing) : byKey(account.handbook, handbookRecord),
      kNothing,  // uses
      kNothing,  // season
      talentRecord(account.talents),
      kNothing,  // news
      kNothing,  // country
  });
}

CLOUD_FUNCTION(GetHaveWeaponsData) {
  return byKey(account.weapons, weaponRecord);
}

CLOUD_FUNCTION(GetLevelOpenData) {
  Json levels = Json::array();
  for (const auto& [level, stars] : account.levelStars) {
    levels.push_back({{"levelInfo", level}, {"starInfo", stars}});
  }
  return levels;
}

}  // namespace game
