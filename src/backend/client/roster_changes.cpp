#include "backend/client/roster_changes.h"

#include "backend/calls/roster.h"
#include "backend/calls/talents.h"
#include "backend/client/change_batch.h"
#include "backend/client/entered_parts.h"
#include "backend/play_fab_manager.h"
#include "data/state/roster_state.h"
#include "engine/base/text.h"

namespace game {

namespace {

/// Whether the hero still stands where it got the talents: "position=team=hero".
bool isInPlace(const std::string& place) {
  const std::vector<std::string> parts = split(place, '=');
  const auto* teams = RosterState::me->dic_ChPoint_teamIDOrChKey.find(std::stoi(parts.at(0)));
  const std::string* hero = teams ? teams->find(std::stoi(parts.at(1))) : nullptr;
  return hero && *hero == parts.at(2);
}

/// Sends a choice. It stays chosen until the service has stored it; a newer one goes after it.
template <class Call>
void sendChoice(std::string& choice, Unsaved& change, const std::function<void()>& save) {
  if (choice.empty() || change.sending) return;
  const auto callFor = [&choice] { return Call{choice}; };
  send(ChangeBatch(change, save, callFor).then([&choice, &change, sent = choice] {
    change.changedSince = choice != sent;
    if (choice == sent) choice.clear();
  }));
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
  const RosterState& player = *RosterState::me;
  CloudList layout;
  for (const auto& [position, teams] : player.dic_ChPoint_teamIDOrChKey) {
    for (const auto& [team, hero] : teams) layout.add(position, hero, team);
  }
  const calls::ChangeRoleLocation call{layout, std::to_string(player._selectTeamID)};
  send(ChangeBatch(
      teamIsEditChge, [this] { SaveToServer_TeamLocation(); }, [&call] { return call; }));
}

void RosterChanges::SaveToServer_ChLevel() {
  if (ch_LevelIsEditChge.sending) return;
  send(ChangeBatch(
      ch_LevelIsEditChge, [this] { SaveToServer_ChLevel(); },
      [](const OrderedMap<int, int>& levels) { return calls::ChangeRoleLevels{listOf(levels)}; },
      readyDic_chPoint_level));
}

void RosterChanges::SaveToServer_TalentLevel() {
  if (talent_LevelIsEditChge.sending) return;
  send(ChangeBatch(
      talent_LevelIsEditChge, [this] { SaveToServer_TalentLevel(); },
      [](const OrderedMap<int, int>& levels) { return calls::TalentLevelUp{.rc_newLevels = listOf(levels)}; },
      readyDic_talentLine_newLevel));
}

void RosterChanges::SaveToServer_talentPoint() {
  if (ch_TalentIsEditChge.sending) return;
  auto& pending = readyDic_ChPointETeamIDEchKey_TalentIDOrPoint;
  const auto changes = pending;
  for (const auto& [place, talents] : changes) {
    if (!isInPlace(place)) pending.erase(place);  // the hero has left the team
  }
  const auto callFor = [](const auto& heroes) {
    calls::ChangeRoleTalent call;
    for (const auto& [place, talents] : heroes) {
      call.rc_mainArray.push_back(place);
      CloudList& list = call.rc_talentPointUseArray.emplace_back();
      for (const auto& [talent, points] : talents) list.push_back(talent + '|' + std::to_string(points));
    }
    return call;
  };
  if (pending.empty()) {
    ch_TalentIsEditChge = {};
  } else {
    send(ChangeBatch(
        ch_TalentIsEditChge, [this] { SaveToServer_talentPoint(); }, callFor, pending));
  }
}

void RosterChanges::SaveToServer_ChRuneID() {
  if (ch_RuneIsEditChge.sending) return;
  Unsaved& details = PlayFabManager::me->runeDetailIsChge;  // the service has to know a page before its hero
  if (details) PlayFabManager::me->SaveToServer_RuneDetail();
  if (details.changedSince) return;  // the rest of it goes first, and this with the next save
  send(ChangeBatch(
      ch_RuneIsEditChge, [this] { SaveToServer_ChRuneID(); },
      [](const OrderedMap<std::string, int>& pages) { return calls::ChangeRoleRuneID{listOf(pages)}; },
      readyDic_chKey_runeID));
}

void RosterChanges::SaveToServer_UserSkillID() {
  sendChoice<calls::ChangeUserSkillID>(userSkillIDs, userSkillChange_,
                                       [this] { SaveToServer_UserSkillID(); });
}

void RosterChanges::SaveToServer_LordHeadID() {
  sendChoice<calls::ChangeLordHead>(lordHeadID, lordHeadChange_, [this] { SaveToServer_LordHeadID(); });
}

void RosterChanges::SaveToServer_RoleNickName() {
  if (b_nickNameIsChge.sending) return;
  send(ChangeBatch(
      b_nickNameIsChge, [this] { SaveToServer_RoleNickName(); },
      [](const OrderedMap<std::string, std::string>& names) { return calls::SetRoleNickName{listOf(names)}; },
      readyDic_chKey_NickName));
}

void RosterChanges::SaveToServer_LockStatus() {
  if (b_lockChge.sending) return;
  using Locks = OrderedMap<int, OrderedMap<std::string, int>>;
  const auto callFor = [](const Locks& changed) {
    CloudList list;
    for (const auto& [type, locks] : changed) {
      for (const auto& [key, status] : locks) list.add(type, key, status);
    }
    return calls::SetLockStatus{list};
  };
  send(ChangeBatch(
      b_lockChge, [this] { SaveToServer_LockStatus(); }, callFor, readyDic_typeID_KeyOrLockStatus));
}

void RosterChanges::sendRosterChanges() {
  // Talents are known by the places of their heroes, which go first
  if (teamIsEditChge) SaveToServer_TeamLocation();
  if (ch_LevelIsEditChge) SaveToServer_ChLevel();
  if (talent_LevelIsEditChge) SaveToServer_TalentLevel();
  if (ch_TalentIsEditChge) SaveToServer_talentPoint();
  if (ch_RuneIsEditChge) SaveToServer_ChRuneID();
  if (b_nickNameIsChge) SaveToServer_RoleNickName();
  if (b_lockChge) SaveToServer_LockStatus();
  SaveToServer_UserSkillID();
  SaveToServer_LordHeadID();
}

}  // namespace game
