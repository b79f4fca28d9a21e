/*
 * Keeps the list of all commands from which the player fills a slot. The heads are made once in
 * started, locked or marked as new by the story's progress. BtnOpenSet remembers the slot in
 * selectSkillHead, where a head of the list finds it when chosen, and CheckLock renews the masks
 * on each opening.
 */
#include "features/commands/ui_user_skill_bag.h"

#include "data/save_manager.h"
#include "engine/content/description.h"
#include "lobby/guides/guide_numbers.h"
#include "lobby/new_marks.h"
#include "rules/commands.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(UI_UserSkillBag) {
  FIELD(grid);
  FIELD(headCach);
  FIELD(slot).optional();
  ACTION(BtnCloseSet);
}

namespace {

// The form of the keys in dic_levelOpen: level 5 is "1|5".
std::string storyLevel(int level) {
  return "1|" + std::to_string(level);
}

}  // namespace

void UI_UserSkillBag::started() {
  for (int skill = 0; skill < SaveManager::me->dataSkillM->Count(); ++skill) CreatHead(skill);
}

void UI_UserSkillBag::CreatHead(int skill) {
  const SkillDataClass row = (*SaveManager::me->dataSkillM)[skill];
  UI_UserSkillHead& head = *world().copy(headCach, grid)->get<UI_UserSkillHead>();
  // Gives the head its _mySkillID, which CheckLock and BtnCloseSet read later.
  head.ResetMe(skill);
  const int level = row._needLevelOpen;
  // A level of 0 or less asks for nothing. A locked command leaves here and is neither announced
  // nor marked.
  if (level > 0 && !SaveManager::me->dic_levelOpen.contains(storyLevel(level))) return head.LockMe(level);
  if (level > 0 && SaveManager::me->isNews(storyLevel(level))) {
    const std::string news = KeyStrings::ReplaceF1(LG::St("L_unlocklingzhujf1"), LG::St(row.skillName));
    UIManager::ReadyTipBillborad(news, skill == commands::kDecoy ? kToDecoy : 0);
    markAsNew(row.skillName);
  }
  // Also true for a mark set earlier, until BtnCloseSet notes the name as seen; the news itself
  // need not be fresh.
  if (!isMarkedAsNew(row.skillName)) return;
  head.redPoint->setActive(true);
  slot->redPoint->setActive(true);
}

void UI_UserSkillBag::BtnOpenSet(const Ref<UI_UserSkillHead>& forSlot) {
  selectSkillHead = forSlot;
  UIManager::uiManager->SetOpenPannel_LastSibling(object());
  CheckLock();
}

void UI_UserSkillBag::BtnCloseSet() {
  for (const Ref<UI_UserSkillHead>& head : grid->allBelow<UI_UserSkillHead>()) {  // all were read
    head->redPoint->setActive(false);
    noteAsSeen((*SaveManager::me->dataSkillM)[head->_mySkillID].skillName);
  }
  slot->redPoint->setActive(false);
  UIManager::uiManager->SetClosePannel(object());
}

void UI_UserSkillBag::CheckLock() {
  const SaveManager& save = *SaveManager::me;
  for (const Ref<UI_UserSkillHead>& head : grid->allBelow<UI_UserSkillHead>()) {
    const int skill = head->_mySkillID;
    head->ResetMe(skill);
    // The story's lock goes first and keeps its level text. A command in either slot gets
    // LockMe(0), which leaves lvLock alone, so it opens again on a later visit once it is out of
    // the slots.
    if (head->lvLock)
      head->LockMe((*save.dataSkillM)[skill]._needLevelOpen);
    else if (skill == save._userSkill_ID1 || skill == save._userSkill_ID2)
      head->LockMe(0);
    else
      head->OpenMe();
  }
}

}  // namespace game
