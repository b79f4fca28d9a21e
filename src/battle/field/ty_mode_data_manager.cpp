#include "battle/field/ty_mode_data_manager.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "backend/answers.h"
#include "backend/play_fab_manager.h"
#include "battle/field/game_manager.h"
#include "battle/field/map_cube.h"
#include "data/tables.h"
#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "engine/content/description.h"
#include "rules/clash.h"
#include "ui/key_strings.h"

namespace game {

BEHAVIOUR(TYMode_DataManager) {}

namespace {

/// The row that a key begins with, when the table has it.
template <class Table>
bool isKnown(const std::string& key, const Table& table) {
  int row = -1;
  return parseNumber(key.substr(0, key.find_first_of("|=")), row) && row >= 0 && row < table.Count();
}

const Json& memberOf(const Json& record, const char* name) {
  static const Json nothing = Json::object();
  return record.contains(name) ? record[name] : nothing;
}

}  // namespace

void TYMode_DataManager::created() {
  OnlyOne::created();
  object().keepAlive();
}

void TYMode_DataManager::clear() {
  inTeamList.clear();
  list_AddedGeniusLine.clear();
  for (auto* numbers : {&dic_ChKey_Level, &dic_chKey_mapCubeID}) numbers->clear();
  for (auto* texts : {&dic_chKey_WeaKey, &dic_ChKey_tansfer}) texts->clear();
  for (auto* attributes : {&dic_WeaKey_Att, &dic_DevKey_Att}) attributes->clear();
  dic_WeaKey_SlotID_DevKey.clear();
  dic_ChKey_TalentID_QualityID.clear();
  dic_TalentLine_Level.clear();
}

bool TYMode_DataManager::Cloud_ToGetThisUserData_OverSet(const Json& re) {
  clear();
  try {
    ReplaceData_Role(re.at("teamData"), memberOf(re, "weaData"));
    ReplaceData_Place(memberOf(re, "chongtu_place"));
    ReplaceData_Device(memberOf(re, "devData"));
    ReplaceData_Genius(memberOf(re, "lordData"));
  } catch (const std::exception& error) {
    log::warning("the team of " + selectPlayfabID + " can't be read: " + error.what());
    clear();
  }
  return !inTeamList.empty();
}

void TYMode_DataManager::ReplaceData_Role(const Json& team, const Json& weapons) {
  const Tables& save = *Tables::me;
  for (const auto& [hero, role] : team.items()) {
    const std::string weapon = textFrom(role.at("weaponKey"));
    if (!isKnown(hero, *save.dataTankM) || !isKnown(weapon, *save.dataWeaponM) || !weapons.contains(weapon)) {
      log::warning("an opponent's hero can't be fielded: " + hero);
      continue;
    }
    inTeamList.push_back(hero);
    dic_chKey_WeaKey[hero] = weapon;
    dic_ChKey_Level[hero] = wholeFrom(role.at("level"));
    dic_WeaKey_Att[weapon] = PlayFabManager::GetDataToSetWeaAtt(weapons[weapon]);
    dic_WeaKey_SlotID_DevKey[weapon] = PlayFabManager::GetSlotIDSlotKey(weapons[weapon]);
    ReplaceData_Talent(hero, memberOf(role, "talent"));
    if (const std::string change = textIn(role, "tansferID"); !change.empty())
      dic_ChKey_tansfer[hero] = change;
  }
}

/// Talents are "12=5|3|4": row 12, quality 3, level 4. "un" is level 1. Whoever is first tells the level of a
/// talent that several have.
void TYMode_DataManager::ReplaceData_Talent(const std::string& hero, const Json& talents) {
  OrderedMap<std::string, int>& qualities = dic_ChKey_TalentID_QualityID[hero];
  for (const Json& entry : talents) {
    const std::vector<std::string> parts = KeyStrings::StringToStringList(textFrom(entry));
    if (parts.size() < 2 || !isKnown(parts[0], *Tables::me->dataTalent)) continue;
    const int row = KeyStrings::StringToIntList(KeyStrings::StringEqualToStringList(parts[0]).at(0)).at(0);
    float level = 1;
    if (parts.size() > 2) parseNumber(parts[2], level);
    if (!qualities.contains(std::to_string(row))) qualities[std::to_string(row)] = std::stoi(parts[1]);
    if (!dic_TalentLine_Level.contains(row)) dic_TalentLine_Level[row] = int(std::max(level, 1.f));
  }
}

void TYMode_DataManager::ReplaceData_Place(const Json& places) {
  std::vector<int> taken;
  for (const Json& place : places) {
    const std::vector<std::string> parts = KeyStrings::StringEqualToStringList(textFrom(place));
    const int cell = std::stoi(parts.at(0));
    if (std::ranges::count(taken, cell)) continue;
    if (!std::ranges::count(inTeamList, parts.at(1))) {
      log::warning("Error !inTeamList.Contains(chKey) " + parts[1]);
      continue;
    }
    taken.push_back(cell);
    dic_chKey_mapCubeID[parts[1]] = cell;
  }
}

void TYMode_DataManager::ReplaceData_Device(const Json& devices) {
  if (devices.empty()) return dic_WeaKey_SlotID_DevKey.clear();
  for (const auto& [key, device] : devices.items()) {
    if (isKnown(key, *Tables::me->dataDeviceM)) {
      dic_DevKey_Att[key] = PlayFabManager::GetDataToSetDevAtt(device);
    }
  }
}

void TYMode_DataManager::ReplaceData_Genius(const Json& lord) {
  for (const Json& entry : memberOf(lord, "genius")) {
    const int row = wholeFrom(entry);
    const bool isNew = !std::ranges::count(list_AddedGeniusLine, row);
    if (isNew && row >= 0 && row < Tables::me->dataGeniusM->Count()) list_AddedGeniusLine.push_back(row);
  }
}

std::vector<std::string> TYMode_DataManager::GetNowPlaceTeam() {
  std::vector<std::string> entries;
  for (const Ref<MapCube>& cell : GameManager::gameManager->mapCubeList) {
    if (!cell->tankAI || cell->mapeCubeName.empty()) continue;
    const int number = std::stoi(KeyStrings::StringEqualToStringList(cell->mapeCubeName).at(1));
    const bool isRaised = cell->mapeCubeName.find('P') != std::string::npos;
    entries.push_back(std::to_string(isRaised ? number + kRaisedCell : number) + "=" + cell->tankAI->chKey);
  }
  return entries;
}

}  // namespace game
