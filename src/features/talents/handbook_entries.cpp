/*
 * Turns rows of the game's tables into what the handbook shows: name, text and picture, whether
 * the player met them, and how far their places are awake. handbookEntry and handbookRowsOf choose
 * a table by the kind, while the questions about awakening go through handbookOf to the player's
 * record in TalentsState. Nothing is kept here between calls, so an answer holds until that state
 * changes and has to be asked for again afterwards.
 */
#include "features/talents/handbook_entries.h"

#include <algorithm>

#include "data/state/levels_state.h"
#include "data/state/talents_state.h"
#include "data/tables.h"
#include "engine/base/numbers.h"
#include "features/talents/talent_texts.h"
#include "lobby/ui_level.h"
#include "rules/handbook.h"
#include "rules/levels.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

HandbookEntry heroEntry(int row) {
  const TankDataClass& hero = (*Tables::me->dataTankM)[row];
  return {LG::St(hero.name), LG::St(hero.description), Lookups::GetHeroSprite(hero.headCath)};
}

HandbookEntry weaponEntry(int row) {
  const WeaponDataClass& weapon = (*Tables::me->dataWeaponM)[row];
  // The first trigger is read without a check, so a listed weapon needs at least one.
  const SkillTriggerDataClass& skill = (*Tables::me->dataSkillTriggerWeaponM)[weapon.triggers[0]];
  return {LG::St(weapon.name),
          UIManager::GetFixedSkillDes(LG::St(weapon.description), skill, 1, nullptr, 0, 0, {}, 0),
          Lookups::GetWeaponSprite(weapon.headCath)};
}

/// From the plainest quality to the finest: "10-26%".
std::string rangeOf(const std::string& values, bool isWhole) {
  // The values must run from plainest to finest, as the two ends are taken without sorting, and
  // there must be at least one.
  const std::vector<float> list = KeyLists::StringToFloatList(values);
  const auto text = [isWhole](float value) { return LG::Number(roundTo(isWhole ? value : value * 100, 1)); };
  const std::string lowest = text(list.front()), highest = text(list.back());
  // The rounded texts are compared, not the numbers: 0.1 and 0.26 give "10–26%", but 0.1 and
  // 0.1004 both round to "10" and give a plain "10%".
  return lowest + (lowest == highest ? "" : "–" + highest) + (isWhole ? "" : "%");
}

HandbookEntry deviceEntry(int row) {
  const DeviceDataClass& device = (*Tables::me->dataDeviceM)[row];
  std::string text = KeyStrings::ReplaceF1(LG::St(device.des), rangeOf(device._float1, device.b_isInt));
  // A second effect exists only for a _type2 above 0; its text has its own values and its own flag
  // for whole numbers.
  if (device._type2 > 0) {
    text += "<br>" + LG::St("L_15jihuok") +
            KeyStrings::ReplaceF1(LG::St(device.des2), rangeOf(device._float2, device.b_isInt2));
  }
  return {LG::St(device.name), text, Lookups::GetDeviceSprite(device.icon)};
}

HandbookEntry talentEntry(int row) {
  const TalentDataClass& talent = (*Tables::me->dataTalent)[row];
  return {LG::St(talent.name), talentText(row, talentLevel(row)), talent.icon};
}

HandbookEntry monsterEntry(int row) {
  const EnemyDataClass& monster = (*Tables::me->dataEnemyM)[row];
  return {LG::St(monster.name), LG::St(monster.des), Lookups::GetMonsterSprite(monster.icon)};
}

}  // namespace

HandbookEntry handbookEntry(const std::string& kind, int row) {
  if (kind == "role") return heroEntry(row);
  if (kind == "weapon") return weaponEntry(row);
  if (kind == "device") return deviceEntry(row);
  if (kind == "talent") return talentEntry(row);
  // Monsters are the fallback, so a misspelt kind reads the enemy table instead of failing.
  // handbookRowsOf falls back in the same way.
  return monsterEntry(row);
}

std::vector<int> handbookRowsOf(const std::string& kind) {
  const Tables& tables = *Tables::me;
  const int rows = kind == "role"     ? tables.dataTankM->Count()
                   : kind == "weapon" ? tables.dataWeaponM->Count()
                   : kind == "device" ? tables.dataDeviceM->Count()
                   : kind == "talent" ? tables.dataTalent->Count()
                                      : tables.dataEnemyM->Count();
  std::vector<int> listed;
  for (int row = 0; row < rows; ++row) {
    // Skipped rows leave gaps: the result holds row numbers of the table, not positions in the
    // list.
    if (kind == "role" && (*tables.dataTankM)[row].iAmSummon) continue;
    if (kind == "weapon" && (*tables.dataWeaponM)[row].qualityID == 0) continue;
    listed.push_back(row);
  }
  return listed;
}

bool wasMet(const std::string& kind, int row) {
  if (kind != "monster") return handbookOf(kind).contains(row);
  const std::string& level = (*Tables::me->dataEnemyM)[row].awkHandbookLevel;
  // A level without a "|" counts as not met, whatever dic_levelOpen holds.
  return level.find('|') != std::string::npos && LevelsState::me->dic_levelOpen.contains(level);
}

std::string howToMeet(const std::string& kind, int row) {
  if (kind != "monster") return LG::St("L_handb_notmet");
  const int level = levelNumber((*Tables::me->dataEnemyM)[row].awkHandbookLevel);
  return KeyStrings::ReplaceF1(LG::St("L_tonguanf1"), levelName(level));
}

bool canAwaken(const std::string& kind) {
  return kind == "role" || kind == "weapon" || kind == "talent";
}

const HandbookRows& handbookOf(const std::string& kind) {
  // Lets a kind without a record be answered by reference, without adding an entry to the player's
  // state.
  static const HandbookRows kNothing;
  const HandbookRows* const rows = TalentsState::me->dicHandBook_Type_Line_QIDOrStatus.find(kind);
  return rows ? *rows : kNothing;
}

bool hasReached(const std::string& kind, int row) {
  if (!canAwaken(kind)) return false;
  for (int place = 0; place < kHandbookPlaces; ++place) {
    if (handbookStatus(handbookOf(kind), row, place) == HandbookStatus::Reached) return true;
  }
  return false;
}

int awakenedPlacesOf(const std::string& kind, int row) {
  int awake = 0;
  for (int place = 0; place < kHandbookPlaces; ++place) {
    // The comparison adds 1 for an awakened place and 0 otherwise.
    awake += handbookStatus(handbookOf(kind), row, place) == HandbookStatus::Awakened;
  }
  return awake;
}

std::string handbookFrame(const std::string& kind, int row) {
  if (!wasMet(kind, row)) return "cell";
  int quality = 0;
  // Places run from plain to fine, so the last one awake decides, even if one before it is not:
  // with places 0 and 2 awake the quality is 2 + kFirstHandbookQuality. With none awake it stays
  // 0.
  for (int place = 0; place < kHandbookPlaces; ++place) {
    const bool isAwake = handbookStatus(handbookOf(kind), row, place) == HandbookStatus::Awakened;
    if (isAwake) quality = place + kFirstHandbookQuality;
  }
  return "card quality " + std::to_string(quality);
}

}  // namespace game
