/*
 * Turns a server's answer about another player's team into tables keyed by hero, weapon and
 * device, and sends the player's own line-up the other way. SetEnemyBaseData asks for the team and
 * hands the answer to Cloud_ToGetThisUserData_OverSet, which empties the tables and fills them
 * anew. Heroes are read first, because they decide which weapons are looked up and whose places
 * count. Heroes, weapons, devices, talents and genius rows that the game's own tables don't have
 * are left out on the way.
 */
#include "battle/field/ty_mode_data_manager.h"

#include <algorithm>

#include "backend/ask.h"
#include "battle/field/game_manager.h"
#include "battle/field/map_cube.h"
#include "battle/units/tank_ai.h"
#include "data/state/owned_weapons.h"
#include "data/tables.h"
#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "engine/content/description.h"
#include "rules/clash.h"
#include "rules/key_lists.h"
#include "rules/talents.h"

namespace game {

BEHAVIOUR(TYMode_DataManager) {}

namespace {

/// The row that a key begins with, when the table has it.
template <class Table>
bool isKnown(const std::string& key, const Table& table) {
  // A key without either sign is parsed whole, since substr then runs to its end. For "12|3" the
  // row is 12, which counts as known when the table has at least 13 rows. Starting at -1 keeps an
  // unparsed key from passing as row 0.
  int row = -1;
  return parseNumber(key.substr(0, key.find_first_of("|=")), row) && row >= 0 && row < table.Count();
}

}  // namespace

void TYMode_DataManager::created() {
  OnlyOne::created();
  object().keepAlive();
}

// Leaves selectPlayfabID as it is, so the chosen opponent outlasts the team. An empty inTeamList
// is what tells TYModeManager to use a list or chance instead. A new table has to be emptied here
// too, or a hero of the last opponent would lend its data to the next.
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

// The result of the filling is dropped here, because the battle goes on either way and later looks
// at inTeamList itself.
void TYMode_DataManager::SetEnemyBaseData(const Ref<Entity>& owner, const std::function<void()>& then) {
  const auto arrived = [this, then](const calls::PlayerTeam& team) {
    Cloud_ToGetThisUserData_OverSet(team);
    then();
  };
  const auto failed = [then](const std::string&) {
    log::error("服务器出错获取[敌方数据]失败！");
    then();
  };
  // A refusal and a lost connection end alike: both log and continue, so the caller never waits
  // for a team that won't come.
  ask(calls::GetPlayerTeamData{selectPlayfabID, "chongtu"}, owner, arrived,
      {.refused = failed, .lost = failed});
}

bool TYMode_DataManager::Cloud_ToGetThisUserData_OverSet(const calls::PlayerTeam& team) {
  clear();
  // Must precede the weapons, which follow dic_chKey_WeaKey, and the places, which are checked
  // against inTeamList.
  ReplaceData_Role(team);
  ReplaceData_Weapon(team);
  ReplaceData_Device(team);
  ReplaceData_Place(team.chongtu_place);
  ReplaceData_Genius(team.lordData.genius);
  log::info("敌方玩家数据获取完毕!");
  return !inTeamList.empty();
}

// Each cell in mapCubeList must have a unit on it, since its chKey is read straight away.
CloudList TYMode_DataManager::GetNowPlaceTeam() {
  CloudList team;
  for (const Ref<MapCube>& cell : GameManager::gameManager->mapCubeList) {
    const std::string& name = cell->mapeCubeName;
    // Takes what follows the "=", or the whole name when there is none, because npos + 1 wraps to
    // 0. Cell 7 is saved as 7 on the ground and as 107 when raised, which BuildTank_UserTeam takes
    // apart again.
    const int number = std::stoi(name.substr(name.find('=') + 1));
    team.add(cell->isGround() ? number : number + kRaisedCell, cell->tankAI->chKey);
  }
  return team;
}

void TYMode_DataManager::Cloud_SaveNowChongTuTeam() {
  tell(calls::SaveSpecialModeTeam{GetNowPlaceTeam(), "chongtu"}, *this);
}

void TYMode_DataManager::ReplaceData_Role(const calls::PlayerTeam& team) {
  for (const auto& [key, hero] : team.teamData) {
    // A hero needs its weapon among those sent and a row in both tables. The first test is what
    // lets ReplaceData_Weapon use at() without throwing.
    if (!team.weaData.contains(hero.weaponKey) || !isKnown(key, *Tables::me->dataTankM) ||
        !isKnown(hero.weaponKey, *Tables::me->dataWeaponM)) {
      log::warning("an opponent's hero can't be fielded: " + key);
      continue;
    }
    inTeamList.push_back(key);
    dic_chKey_WeaKey[key] = hero.weaponKey;
    dic_ChKey_Level[key] = hero.level;
    ReplaceData_Talent(key, hero.talent);
    // A hero without one gets no entry, so a lookup tells the two apart.
    if (!hero.tansferID.empty()) dic_ChKey_tansfer[key] = hero.tansferID;
  }
}

// Walks the accepted heroes instead of the weapons sent, so a weapon that nobody fielded carries
// is not stored.
void TYMode_DataManager::ReplaceData_Weapon(const calls::PlayerTeam& team) {
  for (const auto& [hero, key] : dic_chKey_WeaKey) {
    const OwnedWeapon& weapon = team.weaData.at(key);
    dic_WeaKey_Att[key] = GetDataToSetWeaAtt(weapon);
    dic_WeaKey_SlotID_DevKey[key] = GetSlotIDSlotKey(weapon);
  }
}

// Unlike weapons, devices are taken whether or not one of the weapons holds them.
void TYMode_DataManager::ReplaceData_Device(const calls::PlayerTeam& team) {
  for (const auto& [key, device] : team.devData) {
    if (isKnown(key, *Tables::me->dataDeviceM)) dic_DevKey_Att[key] = device.attributes;
  }
}

void TYMode_DataManager::ReplaceData_Genius(const std::vector<int>& rows) {
  for (const int row : rows) {
    // Drops repeats and keeps the order of arrival: 4, 9, 4 becomes 4, 9.
    const bool isNew = !std::ranges::count(list_AddedGeniusLine, row);
    if (isNew && row >= 0 && row < Tables::me->dataGeniusM->Count()) list_AddedGeniusLine.push_back(row);
  }
}

/// Whoever is first tells the level of a talent that several have.
void TYMode_DataManager::ReplaceData_Talent(const std::string& hero, const std::vector<std::string>& cores) {
  for (const std::string& core : cores) {
    if (!isKnown(core, *Tables::me->dataTalent)) continue;
    const FieldedCore talent = fieldedCore(core);
    // The entry arises with the first known talent, so a hero without any has none. Within one
    // hero the first quality of a talent stays. The row is text here but a number in
    // dic_TalentLine_Level.
    OrderedMap<std::string, int>& carried = dic_ChKey_TalentID_QualityID[hero];
    const std::string row = std::to_string(talent.row);
    if (!carried.contains(row)) carried[row] = talent.quality;
    if (!dic_TalentLine_Level.contains(talent.row)) dic_TalentLine_Level[talent.row] = talent.level;
  }
}

void TYMode_DataManager::ReplaceData_Place(const std::vector<std::string>& places) {
  std::vector<int> taken;
  for (const std::string& place : places) {
    const std::vector<std::string> parts = KeyLists::StringEqualToStringList(place);
    // An entry reads "cell=hero", and at() throws when a part is missing.
    const int cell = std::stoi(parts.at(0));
    if (std::ranges::count(taken, cell)) continue;
    if (!std::ranges::count(inTeamList, parts.at(1))) {
      log::error("Error !inTeamList.Contains(chKey) " + parts[1]);
      continue;
    }
    // The cell counts as taken after its hero was accepted, so an entry with a stranger doesn't
    // block it. Of "5=a" and "5=b", with both in the team, a gets the cell and b gets none from
    // that entry.
    taken.push_back(cell);
    dic_chKey_mapCubeID[parts[1]] = cell;
  }
}

}  // namespace game
