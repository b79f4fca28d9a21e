// What the player reads about a hero is what he fights with.
#include "battle/units/tank_ai.h"
#include "battle/units/unit_owner.h"
#include "engine/ui/widgets.h"
#include "features/roster/ui_team_edit.h"
#include "support/battle_test.h"
#include "support/lobby_test.h"
#include "ui/shown_attributes.h"
#include "ui/ui_tank_att_show.h"

namespace game {
namespace {

// Compares the attributes that the player reads with those of the unit in battle, and checks how
// changes are marked and followed. This helper picks one attribute by name for the tests below;
// the name must be in the list, and the result points into that list, so the list has to outlive
// it. One test reads the same hero in the lobby and in battle, another builds a unit by hand, and
// the last watches the open sheet.
const ShownAttribute& named(const std::vector<ShownAttribute>& all, const std::string& name) {
  return *std::ranges::find(all, name, [](const ShownAttribute& each) { return std::string(each.name); });
}

class SheetInBattle : public BattleTest {};

TEST_F(SheetInBattle, TellsTheNumbersOfTheLobby) {
  save._userSkill_ID1 = 6;  // all heroes deal more damage
  save.dic_handBookAtt_Float["hpUP"] = 0.1f;
  save.dic_ChKey_TalentID_QualityID["13|1"] = {{"3", 2}};
  // Read before the battle begins, from the same save that the battle then uses.
  const auto lobby = heroWorth("13|1", save.dic_ChKey_Level["13|1"]).attributes;
  begin("1|1");
  TankAI& unit = place("13|1", "Px=0");
  unit._radiusSave = unit.dicSaveRaw_attName_att.at("_range");  // farther from a platform
  const auto battle = shownAttributes(unit, unit._allhp, unit._weaTypeID);
  // Compares by position, so both lists must have the same order.
  for (std::size_t i = 0; i < lobby.size(); ++i) EXPECT_EQ(lobby[i].text, battle[i].text) << lobby[i].name;
}

class SheetInLobby : public LobbyTest {};

TEST_F(SheetInLobby, ColoursOnlyWhatThePlayerSeesChange) {
  UnitNumbers unit;
  unit._ratetime = 2;
  unit._upRatetimeP = 0.25f;
  unit._defenWL = 100.4f;
  // The values without any bonus, against which a change is told. 100.4 against 100 looks the same
  // to the player and counts as none, while _defenYS, never set on the unit, falls below its 5.
  unit.dicSaveRaw_attName_att = {{"_ratetime", 1}, {"_defenWL", 100}, {"_defenYS", 5}};
  const auto shown = shownAttributes(unit, 10, 1);
  EXPECT_EQ(named(shown, "rateTime").text, "0.8 s") << "light arms strike twice";
  EXPECT_EQ(named(shown, "rateTime").change, 1) << "faster is better";
  EXPECT_EQ(named(shown, "defenWL").change, 0);
  EXPECT_EQ(named(shown, "defenYS").change, -1);
  EXPECT_EQ(named(shown, "damageWL").text, "1") << "never less";
}

TEST_F(SheetInLobby, FollowsWhatTheHeroHas) {
  UI_TeamEdit::me->BtnOpenSet();
  UI_TeamEdit::me->chHeadDic.at("13|1")->DownPointer();
  // Finds the label anew at each call and returns its text as it is then.
  const auto health = [] {
    return UI_TankAttShow::me->object().find("att_hp")->child("value")->get<Label>()->text;
  };
  const std::string before = health();
  // Changes only the save and calls nothing on the sheet, which has to notice it by itself while
  // the world runs.
  save.dic_WeaKey_Att[save.dic_chKey_WeaKey["13|1"]]["hp"] += 500;
  world.run(0.5);
  EXPECT_NE(health(), before);
}

}  // namespace
}  // namespace game
