/*
 * Collects what the panels changed in the roster and carries it to the service, one kind of change
 * in a call of its own. A kind has an Unsaved, and mostly a map or string with the pending values.
 * Its SaveToServer method returns while a save of that kind is on its way; otherwise it hands the
 * Unsaved, the pending values, a function that makes the call and itself to a ChangeBatch.
 * sendRosterChanges starts all kinds in an order that the service depends on.
 */
#include "backend/client/roster_changes.h"

#include "backend/calls/roster.h"
#include "backend/calls/talents.h"
#include "backend/client/change_batch.h"
#include "backend/client/entered_parts.h"
#include "backend/play_fab_manager.h"
#include "data/state/roster_state.h"
#include "engine/base/log.h"
#include "engine/base/text.h"

namespace game {

namespace {

/// Whether the hero still stands where it got the talents: "position=team=hero".
bool isInPlace(const std::string& place) {
  // For "2=0=7" it looks up position 2, in it team 0, and compares the hero there with "7". An
  // unknown position or team counts as not in place. The text must have three parts, the first two
  // of them numbers, or this throws.
  const std::vector<std::string> parts = split(place, '=');
  const auto* teams = RosterState::me->dic_ChPoint_teamIDOrChKey.find(std::stoi(parts.at(0)));
  const std::string* hero = teams ? teams->find(std::stoi(parts.at(1))) : nullptr;
  return hero && *hero == parts.at(2);
}

/// Sends a choice. It stays chosen until the service has stored it; a newer one goes after it.
template <class Call>
void sendChoice(ChangeBatch::Log log, std::string& choice, Unsaved& change,
                const std::function<void()>& save) {
  // An empty choice means that nothing is pending. While a save is on its way the newer choice
  // just stays in the string.
  if (choice.empty() || change.sending) return;
  const auto callFor = [&choice] { return Call{choice}; };
  // `sent` is a copy of the choice as it leaves, to be compared with what is chosen when the
  // answer comes. If "0|1" was sent and "0|2" chosen meanwhile, the newer one stays and
  // changedSince tells of it; if they are equal, the string is emptied, which marks it as
  // unchanged. `choice` and `change` are held by reference, so they have to outlive the request,
  // as members of RosterChanges do.
  send(ChangeBatch(log, change, save, callFor).then([&choice, &change, sent = choice] {
    change.changedSince = choice != sent;
    if (choice == sent) choice.clear();
  }));
}

// The calls that carry changes, made from what is pending

calls::ChangeRoleLocation Cloud_TeamLocation() {
  // Reads the whole layout from RosterState when the call is made, so there is no map of pending
  // moves that could fall behind it.
  const RosterState& player = *RosterState::me;
  calls::ChangeRoleLocation call{{}, std::to_string(player._selectTeamID)};
  for (const auto& [position, teams] : player.dic_ChPoint_teamIDOrChKey) {
    // The map goes from position to team to hero, but a row of the call has the hero before the
    // team.
    for (const auto& [team, hero] : teams) call.rc_inTeamArray.add(position, hero, team);
  }
  return call;
}

calls::ChangeRoleLevels Cloud_ChLevel(const OrderedMap<int, int>& levels) {
  return {listOf(levels)};
}

calls::TalentLevelUp Cloud_TalentLevel(const OrderedMap<int, int>& levels) {
  return {.rc_newLevels = listOf(levels)};
}

calls::ChangeRoleTalent Cloud_talentPoint(
    const OrderedMap<std::string, OrderedMap<std::string, int>>& heroes) {
  calls::ChangeRoleTalent call;
  // Fills two lists in step: the talents at an index of rc_talentPointUseArray belong to the place
  // at the same index of rc_mainArray. Three points in talent "5" become "5|3".
  for (const auto& [place, talents] : heroes) {
    call.rc_mainArray.push_back(place);
    CloudList& list = call.rc_talentPointUseArray.emplace_back();
    for (const auto& [talent, points] : talents) list.push_back(talent + '|' + std::to_string(points));
  }
  return call;
}

calls::SetRoleNickName Cloud_RoleNickName(const OrderedMap<std::string, std::string>& names) {
  return {listOf(names)};
}

calls::SetLockStatus Cloud_LockStatus(const OrderedMap<int, OrderedMap<std::string, int>>& changed) {
  calls::SetLockStatus call;
  // Flattens the nested map into rows of type, key and status: a locked weapon "12" becomes 1,
  // "12", 1.
  for (const auto& [type, locks] : changed) {
    for (const auto& [key, status] : locks) call.rc_lockArray.add(type, key, status);
  }
  return call;
}

}  // namespace

// The team isn't used: a level belongs to the position, whoever stands there.
void RosterChanges::AddChkeyLevelToReadyDic(int _chPoint, int _level, int) {
  // Assigning true raises changedSince too, which tells a change made during a save from those
  // that the save holds.
  ch_LevelIsEditChge = true;
  readyDic_chPoint_level[_chPoint] = _level;
}

void RosterChanges::AddTalentLevelToReadyDic(int _talentLine, int _newLevel) {
  talent_LevelIsEditChge = true;
  readyDic_talentLine_newLevel[_talentLine] = _newLevel;
}

void RosterChanges::AddChkeyRuneIDToReadyDic(const std::string& chKey, int _runeID) {
  ch_RuneIsEditChge = true;
  readyDic_chKey_runeID[chKey] = _runeID;
}

void RosterChanges::SaveToServer_TeamLocation() {
  if (teamIsEditChge.sending) return;
  send(ChangeBatch(
      {"保存最新[阵容]到服务器！", "保存失败！"}, teamIsEditChge, [this] { SaveToServer_TeamLocation(); },
      Cloud_TeamLocation));
}

void RosterChanges::SaveToServer_ChLevel() {
  if (ch_LevelIsEditChge.sending) return;
  log::info("被转换出来的数组是:" + textOf(listOf(readyDic_chPoint_level)));
  send(ChangeBatch(
      {"保存最新角色[等级]到服务器！", "失败：最新角色等级到服务返回为false"}, ch_LevelIsEditChge,
      [this] { SaveToServer_ChLevel(); }, Cloud_ChLevel, readyDic_chPoint_level));
}

void RosterChanges::SaveToServer_TalentLevel() {
  if (talent_LevelIsEditChge.sending) return;
  log::info("被转换出来的数组是:" + textOf(listOf(readyDic_talentLine_newLevel)));
  send(ChangeBatch(
      {"保存最新核心[等级]到服务器！", "失败：最新核心等级到服务返回为false"}, talent_LevelIsEditChge,
      [this] { SaveToServer_TalentLevel(); }, Cloud_TalentLevel, readyDic_talentLine_newLevel));
}

void RosterChanges::SaveToServer_talentPoint() {
  if (ch_TalentIsEditChge.sending) return;
  auto& pending = readyDic_ChPointETeamIDEchKey_TalentIDOrPoint;
  // A copy to walk through, since entries are erased from the pending map inside the loop.
  const auto changes = pending;
  for (const auto& [place, talents] : changes) {
    if (isInPlace(place)) continue;
    log::info("_chPoint<0 代表要上传的是未上阵的角色核心信息，取消");  // the hero has left the team
    pending.erase(place);
  }
  // With every hero gone from its place there is nothing to send. The flag has to fall here, as no
  // answer will come to lower it.
  if (pending.empty()) {
    ch_TalentIsEditChge = {};
    return;
  }
  // This one is made for the log; the batch gets the maker and the pending map and not this call.
  const calls::ChangeRoleTalent call = Cloud_talentPoint(pending);
  log::info("被转换出来的chPoint_teamid_chKey是：" + textOf(call.rc_mainArray) + "和对应天赋：" +
            textOf(call.rc_talentPointUseArray));
  send(ChangeBatch(
      {"保存最新角色[核心]到服务器！", "失败：最新核心到服务返回为false"}, ch_TalentIsEditChge,
      [this] { SaveToServer_talentPoint(); }, Cloud_talentPoint, pending));
}

void RosterChanges::SaveToServer_ChRuneID() {
  if (ch_RuneIsEditChge.sending) return;
  Unsaved& details = PlayFabManager::me->runeDetailIsChge;  // the service has to know a page before its hero
  // `details` is a reference, so the next check sees what this call has done to it. If
  // changedSince is still up, some page isn't in that save, and the heroes wait: ch_RuneIsEditChge
  // stays up, so sendRosterChanges comes here again.
  if (details) PlayFabManager::me->SaveToServer_RuneDetail();
  if (details.changedSince) return;  // the rest of it goes first, and this with the next save
  send(ChangeBatch(
      {"保存最新角色[符文ID]到服务器！", "失败：最新角色符文ID到服务返回为false"}, ch_RuneIsEditChge,
      [this] { SaveToServer_ChRuneID(); },
      [](const OrderedMap<std::string, int>& pages) { return calls::ChangeRoleRuneID{listOf(pages)}; },
      readyDic_chKey_runeID));
}

void RosterChanges::SaveToServer_UserSkillID() {
  sendChoice<calls::ChangeUserSkillID>(
      {"保存最新[玩家技能ID]到服务器！", "失败：最新[玩家技能ID]到服务返回为false"}, userSkillIDs,
      userSkillChange_, [this] { SaveToServer_UserSkillID(); });
}

void RosterChanges::SaveToServer_LordHeadID() {
  sendChoice<calls::ChangeLordHead>({"保存最新[玩家头像]到服务器！", "失败：最新[玩家头像]到服务返回为false"},
                                    lordHeadID, lordHeadChange_, [this] { SaveToServer_LordHeadID(); });
}

void RosterChanges::SaveToServer_RoleNickName() {
  if (b_nickNameIsChge.sending) return;
  send(ChangeBatch(
      {"保存最新[昵称]到服务器！", "保存失败！"}, b_nickNameIsChge, [this] { SaveToServer_RoleNickName(); },
      Cloud_RoleNickName, readyDic_chKey_NickName));
}

void RosterChanges::SaveToServer_LockStatus() {
  if (b_lockChge.sending) return;
  send(ChangeBatch(
      {"保存最新[锁定状态]到服务器！", "保存失败！"}, b_lockChge, [this] { SaveToServer_LockStatus(); },
      Cloud_LockStatus, readyDic_typeID_KeyOrLockStatus));
}

// Starts the saves one after the other without waiting for answers. A kind whose save is still on
// its way is passed over by its own method and keeps its flag for a later call.
void RosterChanges::sendRosterChanges() {
  // Talents are known by the places of their heroes, which go first
  if (teamIsEditChge) SaveToServer_TeamLocation();
  if (ch_LevelIsEditChge) SaveToServer_ChLevel();
  if (talent_LevelIsEditChge) SaveToServer_TalentLevel();
  if (ch_TalentIsEditChge) SaveToServer_talentPoint();
  if (ch_RuneIsEditChge) SaveToServer_ChRuneID();
  if (b_nickNameIsChge) SaveToServer_RoleNickName();
  if (b_lockChge) SaveToServer_LockStatus();
  // These two need no check of a flag, since sendChoice returns when the string is empty.
  SaveToServer_UserSkillID();
  SaveToServer_LordHeadID();
}

}  // namespace game
