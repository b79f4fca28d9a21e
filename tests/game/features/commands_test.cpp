// The captain's two commands, and the rise of his level.
#include "features/commands/ui_user_skill_bag.h"
#include "lobby/lobby_manager.h"
#include "lobby/ui_user_lv_up.h"
#include "support/lobby_test.h"
#include "support/panel_samples.h"

namespace game {
namespace {

// Opens the list of commands for one of the captain's two slots, presses an entry, and checks save
// as well as what reached the backend. A slot has to be opened with ChangeSkill first, since that
// decides where the pressed command goes.
Ref<UI_UserSkillHead> slot(int id) {
  return UI_UserSkillBag::me->slot->object().parent()->child(id)->get<UI_UserSkillHead>();
}
// The place in the grid is the number of the skill.
Ref<UI_UserSkillHead> listed(int skill) {
  return UI_UserSkillBag::me->grid->child(skill)->get<UI_UserSkillHead>();
}

}  // namespace

PANEL(commands) {
  slot(0)->ChangeSkill();
}
PANEL(captain_level) {
  UI_UserLvUp::me->CallMe(8);
}

namespace {

class CommandsTest : public LobbyTest {
 protected:
  // Gives the second slot a command other than the first one's, so that two entries are in use.
  CommandsTest() { save._userSkill_ID2 = 1; }
};

TEST_F(CommandsTest, OnlyTheChosenSlotChanges) {
  slot(0)->ChangeSkill();
  EXPECT_TRUE(listed(0)->selectTip->active() && listed(1)->selectTip->active()) << "in use";
  EXPECT_TRUE(listed(4)->lvLock) << "level 7 isn't won";
  EXPECT_FALSE(listed(4)->btn_change->object().active());
  listed(2)->btn_change->press();
  EXPECT_EQ(save._userSkill_ID1, 2);
  EXPECT_EQ(save._userSkill_ID2, 1);
  // The backend gets both slots in one text, first slot first.
  EXPECT_EQ(backend.userSkillIDs, "2|1");
  slot(1)->ChangeSkill();
  // Skill 0 left the first slot, so the second may now take it.
  EXPECT_TRUE(listed(0)->btn_change->object().active()) << "free again";
}

TEST_F(CommandsTest, EachNewLevelOpensABoxThatNoticesWaitFor) {
  // One odd and one even level, as the point comes with the even ones.
  for (const int level : {5, 6}) {
    // Set by hand here; closing the window has to clear it, or whatever waits for it would go on
    // waiting.
    LobbyManager::me->userLvUpAniDoing = true;
    UI_UserLvUp::me->CallMe(level);
    EXPECT_EQ(UI_UserLvUp::me->object().anchoredPosition(), Vec2(0, 0));
    EXPECT_EQ(UI_UserLvUp::me->p_getGeniusPoint->activeSelf(), level == 6) << "a point every second level";
    UI_UserLvUp::me->BtnCloseSet();
    EXPECT_FALSE(LobbyManager::me->userLvUpAniDoing);
  }
}

}  // namespace
}  // namespace game
