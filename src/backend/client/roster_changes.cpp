#include "backend/client/roster_changes.h"

#include "features/not_there_yet.h"

namespace game {

void RosterChanges::AddChkeyLevelToReadyDic(int position, int level, int) {
  ch_LevelIsEditChge = true;
  readyDic_chPoint_level[position] = level;
}

void RosterChanges::AddTalentLevelToReadyDic(int talentLine, int level) {
  talent_LevelIsEditChge = true;
  readyDic_talentLine_newLevel[talentLine] = level;
}

void RosterChanges::AddChkeyRuneIDToReadyDic(const std::string& chKey, int runeID) {
  ch_RuneIsEditChge = true;
  readyDic_chKey_runeID[chKey] = runeID;
}

void RosterChanges::SaveToServer_TeamLocation() {
  notThereYet("PlayFabManager::SaveToServer_TeamLocation");
}

void RosterChanges::SaveToServer_ChLevel() {
  notThereYet("PlayFabManager::SaveToServer_ChLevel");
}

void RosterChanges::SaveToServer_TalentLevel() {
  notThereYet("PlayFabManager::SaveToServer_TalentLevel");
}

void RosterChanges::SaveToServer_talentPoint() {
  notThereYet("PlayFabManager::SaveToServer_talentPoint");
}

void RosterChanges::SaveToServer_ChRuneID() {
  notThereYet("PlayFabManager::SaveToServer_ChRuneID");
}

void RosterChanges::SaveToServer_UserSkillID() {
  notThereYet("PlayFabManager::SaveToServer_UserSkillID");
}

void RosterChanges::SaveToServer_LordHeadID() {
  notThereYet("PlayFabManager::SaveToServer_LordHeadID");
}

void RosterChanges::SaveToServer_RoleNickName() {
  notThereYet("PlayFabManager::SaveToServer_RoleNickName");
}

void RosterChanges::SaveToServer_LockStatus() {
  notThereYet("PlayFabManager::SaveToServer_LockStatus");
}

}  // namespace game
