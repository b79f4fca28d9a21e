// Changes to heroes, teams, talents and locks, saved together when a panel closes.
#pragma once

#include <string>

#include "backend/client/unsaved.h"
#include "game.h"

namespace game {

/// Panels change SaveManager at once and note here what the game service has to learn. A newer value replaces
/// the noted one.
struct RosterChanges {
  Unsaved teamIsEditChge;  ///< who stands where; the whole layout is sent
  Unsaved ch_LevelIsEditChge, talent_LevelIsEditChge, ch_TalentIsEditChge, ch_RuneIsEditChge;
  Unsaved b_nickNameIsChge, b_lockChge;

  OrderedMap<int, int> readyDic_chPoint_level;         ///< position to level
  OrderedMap<int, int> readyDic_talentLine_newLevel;   ///< talent row to level
  OrderedMap<std::string, int> readyDic_chKey_runeID;  ///< hero to rune page
  OrderedMap<std::string, std::string> readyDic_chKey_NickName;
  /// 0 heroes, 1 weapons, 2 talent cores, 3 devices: key to 1 (locked) or 0.
  OrderedMap<int, OrderedMap<std::string, int>> readyDic_typeID_KeyOrLockStatus;
  /// "position=team=hero" to its talents and their points.
  OrderedMap<std::string, OrderedMap<std::string, int>> readyDic_ChPointETeamIDEchKey_TalentIDOrPoint;
  std::string userSkillIDs, lordHeadID;  ///< "0|1" and "3"; empty: unchanged

  void AddChkeyLevelToReadyDic(int _chPoint, int _level, int _teamID);
  void AddTalentLevelToReadyDic(int _talentLine, int _newLevel);
  void AddChkeyRuneIDToReadyDic(const std::string& chKey, int _runeID);

  void SaveToServer_TeamLocation();
  void SaveToServer_ChLevel();
  void SaveToServer_TalentLevel();
  void SaveToServer_talentPoint();
  void SaveToServer_ChRuneID();
  void SaveToServer_UserSkillID();
  void SaveToServer_LordHeadID();
  void SaveToServer_RoleNickName();
  void SaveToServer_LockStatus();
  /// All of these that have changed.
  void sendRosterChanges();

 private:
  Unsaved userSkillChange_, lordHeadChange_;  ///< of the two choices
};

}  // namespace game
