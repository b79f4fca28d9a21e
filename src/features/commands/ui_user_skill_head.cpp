/*
 * Shows one command, either as a slot with the player's choice or as an entry of the bag's list. A
 * slot takes its skill from RosterState by _slotID, an entry keeps the one it was given.
 * ChangeSkill opens the bag for this slot, and ToTeam writes an entry's skill into the slot that
 * waits there.
 */
#include "features/commands/ui_user_skill_head.h"

#include "backend/play_fab_manager.h"
#include "data/state/roster_state.h"
#include "data/tables.h"
#include "engine/base/log.h"
#include "engine/content/description.h"
#include "features/commands/command_text.h"
#include "features/commands/ui_user_skill_bag.h"
#include "lobby/ui_level.h"
#include "ui/audio_control.h"
#include "ui/key_strings.h"
#include "ui/lg.h"
#include "ui/sounds.h"
#include "ui/ui_description.h"
#include "ui/ui_effect_manager.h"

namespace game {

BEHAVIOUR(UI_UserSkillHead) {
  FIELD(iAmSlot);
  FIELD(_slotID);
  FIELD(btn_change);
  FIELD(im_icon);
  FIELD(tx_name);
  FIELD(tx_des).optional();
  FIELD(tx_mask).optional();
  FIELD(im_mask).optional();
  FIELD(selectTip).optional();
  FIELD(redPoint);
  ACTION(ChangeSkill);
  ACTION(ToTeam);
}

void UI_UserSkillHead::started() {
  if (iAmSlot) ResetMe(0);
}

void UI_UserSkillHead::frame() {
  // ResetMe brings _mySkillID level with the roster, so the slot is redrawn only when the two
  // differ.
  if (iAmSlot && _mySkillID != inSlot()) ResetMe(0);  // the service knew better
}

int UI_UserSkillHead::inSlot() const {
  return _slotID == 0 ? RosterState::me->_userSkill_ID1 : RosterState::me->_userSkill_ID2;
}

void UI_UserSkillHead::ResetMe(int skill) {
  // A slot ignores the argument, which is why callers pass it 0.
  _mySkillID = iAmSlot ? inSlot() : skill;
  const SkillDataClass row = (*Tables::me->dataSkillM)[_mySkillID];
  im_icon->sprite = row.icon;
  tx_name->text = LG::St(row.skillName);
  const std::string text = commandText(_mySkillID, row);
  if (tx_des) tx_des->text = text;
  if (const auto description = im_icon->object().get<UI_Description>()) description->des = text;
}

// A level above 0 names the story level still to be passed; 0 means that the command is already in
// use. Only the first sets lvLock, by which CheckLock tells the two apart.
void UI_UserSkillHead::LockMe(int level) {
  im_mask->setActive(true);
  btn_change->object().setActive(false);
  selectTip->setActive(level < 1);
  tx_mask->object().setActive(level > 0);
  if (level < 1) return;
  lvLock = true;
  tx_mask->text = KeyStrings::ReplaceF1(LG::St("L_team_tongguanf1"), levelName(level));
}

void UI_UserSkillHead::OpenMe() {
  im_mask->setActive(false);
  btn_change->object().setActive(true);
}

void UI_UserSkillHead::ChangeSkill() {
  redPoint->setActive(false);
  UI_UserSkillBag::me->BtnOpenSet(*this);
}

void UI_UserSkillHead::ShowSelectEF() {
  constexpr int kEffect = 18;
  UIEffectManager::me->CallUIEffectFrmChild(kEffect, im_icon->object(), 1);
  AudioControl::me->GoGUIAudioFormChild(sounds::kBench);
}

void UI_UserSkillHead::ToTeam() {
  const Ref<UI_UserSkillHead> slot = UI_UserSkillBag::me->selectSkillHead;
  // Without a waiting slot nothing is closed or changed.
  if (!slot) return log::error("没有选中的头像");
  UI_UserSkillBag::me->BtnCloseSet();
  (slot->_slotID == 0 ? RosterState::me->_userSkill_ID1 : RosterState::me->_userSkill_ID2) = _mySkillID;
  // Only after the roster was written, because the slot reads its skill from there.
  slot->ResetMe(0);
  slot->ShowSelectEF();
  // Both slots go out together, whichever changed: skills 3 and 7 become "3|7".
  PlayFabManager::me->userSkillIDs =
      std::to_string(RosterState::me->_userSkill_ID1) + "|" + std::to_string(RosterState::me->_userSkill_ID2);
}

}  // namespace game
