#include "backend/client/roster_changes.h"

#include "backend/answers.h"
#include "backend/calls/roster.h"
#include "backend/client/change_batch.h"
#include "backend/play_fab_manager.h"
#include "data/save_manager.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "features/roster/ui_role_set.h"

namespace game {

namespace {

// Seconds in which more may come
constexpr float kMoreNames = 3;
constexpr float kMoreLocks = 2;

/// Whether the hero still stands where it got the talents: "position=team=hero".
bool isInPlace(const std::string& place) {
  const std::vector<std::string> parts = split(place, '=');
  const auto* teams = SaveManager::me->dic_ChPoint_teamIDOrChKey.find(std::stoi(parts.at(0)));
  const std::string* hero = teams ? teams->find(std::stoi(parts.at(1))) : nullptr;
  return hero && *hero == parts.at(2);
}

/// Sends a choice. It stays chosen until the service has stored it.
void sendChoice(std::string& choice, const CloudCall& call, const char* name) {
  PlayFabManager& backend = *PlayFabManager::me;
  backend.cloud().call(
      call, backend,
      [&choice, sent = choice, name](const Json& answer) {
        if (!isYes(answer)) return log::warning(std::string("失败：最新") + name + "到服务返回为false");
        log::info(std::string("保存最新") + name + "到服务器！");
        if (choice == sent) choice.clear();
      },
      [](const std::string& reason) { log::warning("链接失败！" + reason); });
}

}  // namespace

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
  if (teamIsEditChge.sending) return;
  const SaveManager& player = *SaveManager::me;
  CloudList layout;
  for (const auto& [position, teams] : player.dic_ChPoint_teamIDOrChKey) {
    for (const auto& [team, hero] : teams) layout.add(position, hero, team);
  }
  send({.changes = teamIsEditChge,
        .name = "[阵容]",
        .call = calls::ChangeRoleLocation{layout, std::to_string(player._selectTeamID)},
        .stored = [](const Json&) {},
        .save = [this] { SaveToServer_TeamLocation(); }});
}

void RosterChanges::SaveToServer_ChLevel() {
  if (ch_LevelIsEditChge.sending) return;
  send({.changes = ch_LevelIsEditChge,
        .name = "角色[等级]",
        .call = calls::ChangeRoleLevels{listOf(readyDic_chPoint_level)},
        .stored = forgetting(readyDic_chPoint_level),
        .save = [this] { SaveToServer_ChLevel(); },
        .ended =
            [] {
              if (UI_RoleSet::me) UI_RoleSet::me->HideMask_BtnLvUp();
            }});
  if (UI_RoleSet::me) UI_RoleSet::me->ShowMask_BtnLvUp();
}

void RosterChanges::SaveToServer_TalentLevel() {
  if (talent_LevelIsEditChge.sending) return;
  send({.changes = talent_LevelIsEditChge,
        .name = "核心[等级]",
        .call = calls::TalentLevelUp{listOf(readyDic_talentLine_newLevel)},
        .stored = forgetting(readyDic_talentLine_newLevel),
        .save = [this] { SaveToServer_TalentLevel(); }});
}

void RosterChanges::SaveToServer_talentPoint() {
  if (ch_TalentIsEditChge.sending) return;
  ch_TalentIsEditChge.sending = true;
  PlayFabManager::me->start(SaveToServer_talentPointIE());
}

Routine RosterChanges::SaveToServer_talentPointIE() {
  co_await until([this] { return !teamIsEditChge.sending && !ch_LevelIsEditChge.sending; });
  auto& pending = readyDic_ChPointETeamIDEchKey_TalentIDOrPoint;
  calls::ChangeRoleTalent call;
  const auto changes = pending;
  for (const auto& [place, talents] : changes) {
    if (isInPlace(place)) {
      call.rc_mainArray.push_back(place);
      CloudList& list = call.rc_talentPointUseArray.emplace_back();
      for (const auto& [talent, points] : talents) list.push_back(talent + '|' + std::to_string(points));
    } else {
      log::info("_chPoint<0 代表要上传的是未上阵的角色核心信息，取消");
      pending.erase(place);
    }
  }
  if (pending.empty()) {
    ch_TalentIsEditChge = {};
    co_return;
  }
  send({.changes = ch_TalentIsEditChge,
        .name = "角色[核心]",
        .call = call,
        .stored = forgetting(pending),
        .save = [this] { SaveToServer_talentPoint(); }});
}

void RosterChanges::SaveToServer_ChRuneID() {
  if (ch_RuneIsEditChge.sending) return;
  sendOnce({.changes = ch_RuneIsEditChge,
            .name = "角色[符文ID]",
            .call = calls::ChangeRoleRuneID{listOf(readyDic_chKey_runeID)},
            .stored = forgetting(readyDic_chKey_runeID),
            .save = [this] { SaveToServer_ChRuneID(); }});
}

void RosterChanges::SaveToServer_UserSkillID() {
  if (!userSkillIDs.empty()) sendChoice(userSkillIDs, calls::ChangeUserSkillID{userSkillIDs}, "[玩家技能ID]");
}

void RosterChanges::SaveToServer_LordHeadID() {
  if (!lordHeadID.empty()) sendChoice(lordHeadID, calls::ChangeLordHead{lordHeadID}, "[玩家头像]");
}

void RosterChanges::SaveToServer_RoleNickName() {
  if (readyDic_chKey_NickName.empty() || b_nickNameIsChge.sending) return;
  b_nickNameIsChge.sending = true;
  PlayFabManager::me->later(kMoreNames, [this] {
    send({.changes = b_nickNameIsChge,
          .name = "[昵称]",
          .call = calls::SetRoleNickName{listOf(readyDic_chKey_NickName)},
          .stored = forgetting(readyDic_chKey_NickName),
          .save = [this] { SaveToServer_RoleNickName(); }});
  });
}

void RosterChanges::SaveToServer_LockStatus() {
  if (b_lockChge.sending) return;
  if (readyDic_typeID_KeyOrLockStatus.empty()) {
    b_lockChge = false;
    return;
  }
  b_lockChge.sending = true;
  PlayFabManager::me->later(kMoreLocks, [this] {
    CloudList list;
    for (const auto& [type, locks] : readyDic_typeID_KeyOrLockStatus) {
      for (const auto& [key, status] : locks) list.add(type, key, status);
    }
    send({.changes = b_lockChge,
          .name = "[锁定状态]",
          .call = calls::SetLockStatus{list},
          .stored = forgetting(readyDic_typeID_KeyOrLockStatus),
          .save = [this] { SaveToServer_LockStatus(); }});
  });
}

}  // namespace game
