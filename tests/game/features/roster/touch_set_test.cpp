/*
 * Drags the pointer over and beside a hero on his stand and checks that he turns only when
 * grabbed, and faces front again when another is chosen.
 */
#include "app/script/script_player.h"
#include "features/roster/ui_role_set.h"
#include "features/roster/ui_team_edit.h"
#include "support/lobby_test.h"

namespace game {
namespace {

class TouchSetTest : public LobbyTest {};

TEST_F(TouchSetTest, AHeroTurnsUnderThePointer) {
  UI_TeamEdit::me->BtnOpenSet();
  UI_TeamEdit::me->chHeadDic.at("13|1")->DownPointer();
  world.run(1);
  const Object& stand = *UI_RoleSet::me->roleBox;
  const float before = stand.localAngles().y;
  ScriptPlayer player;
  player.play("drag 640,420 to 700,420");
  const float turned = stand.localAngles().y;
  // 60 units should turn him by 90 degrees, 1.5 per unit; the tolerance allows for 10 lost units.
  EXPECT_NEAR(turned, before - 90, 15) << "the pointer moves a little before a drag begins";
  player.play("drag 330,300 to 390,300");
  EXPECT_EQ(stand.localAngles().y, turned) << "beside the hero";
  UI_TeamEdit::me->chHeadDic.at("0|1")->DownPointer();
  EXPECT_NEAR(stand.localAngles().y, before, 0.1f) << "the next one shows his face";
}

}  // namespace
}  // namespace game
