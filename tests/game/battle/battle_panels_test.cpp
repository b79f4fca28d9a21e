// What is written over a battle fits into its place, in every language.
#include "battle/field/dashboard.h"
#include "battle/hud/setting_panel.h"
#include "battle/hud/skill_button.h"
#include "battle/hud/ui_enemy_new_pannel.h"
#include "battle/hud/ui_info_skill.h"
#include "battle/hud/ui_job_met_des.h"
#include "battle/hud/ui_stat_data.h"
#include "engine/content/texts.h"
#include "engine/ui/input.h"
#include "engine/ui/ui.h"
#include "support/battle_test.h"
#include "support/seen_texts.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {
namespace {

using BattlePanelsTest = BattleTest;

TEST_F(BattlePanelsTest, HoldTheirTexts) {
  for (const std::string& language : world.assets().texts().languages()) {
    SCOPED_TRACE(language);
    // Chosen before begin, so that the battle is set up in this language from the start.
    LG::SetLanguage(language);
    begin("1|9");
    GameManager& battle = *GameManager::gameManager;
    place("13|1", "Px=0");
    SkillButton& command = *battle.skillButtons.at(0);
    Vec2 over{0, 0};
    ASSERT_TRUE(world.ui().screenPointOf(command.object(), over));
    // The tip is shown while the pointer rests on the button, so the pointer is moved there once
    // and stays during all the skills.
    world.input().movePointer(over);
    for (int row = 0; row < save.dataSkillM->Count(); ++row) {
      // One button is made to show each skill of the table in turn. Its row, data and floats have
      // to change together, or the tip would mix the words of one skill with the numbers of
      // another.
      command._dataLine = row;
      command.skillData = (*save.dataSkillM)[row];
      command.floats = command.skillData.floats;
      world.run(1);
      EXPECT_TRUE(command.tip->active());
      expectTextsToFit();
    }
    // Takes the pointer off the button, so that its tip doesn't lie over the panels that are now
    // checked for texts that overlap.
    world.input().movePointer({0, 0});
    battle.skillInfoPannel->object().setActive(true);
    battle.skillInfoPannel->StartInfoSkill();
    for (int enemy = 0; enemy < save.dataEnemyM->Count(); ++enemy) {
      battle.EnemyNewPannel->OpenEnemyNewPannel(enemy);
      world.frame();
      expectTextsToFit();
      expectTextsToKeepApart();
    }
    battle.skillInfoPannel->NextInfo();
    UI_JobMetDes& bonds = *UIManager::uiManager->jobMettleDesPannel->get<UI_JobMetDes>();
    for (const Ref<UI_JobMetDesIcon>& bond : bonds.icons) {
      bonds.SetDesAndLight(*bond);
      world.frame();
      expectTextsToFit();
      expectTextsToKeepApart();
    }
    // Statistics, settings and a damaged Home are brought up together and checked at once, so
    // their texts must also keep clear of each other.
    world.find("statistics")->get<UI_StatData>()->BtnCallStatDataPannel();
    SettingPanel::me->OpenPanel();
    Home::me->SetDamage(100);
    world.run(3);
    expectTextsToFit();
    expectTextsToKeepApart();
  }
}

TEST_F(BattlePanelsTest, SkillsAreExplainedBesideTheStatistics) {
  begin("1|5");
  const Ref<Object> dashboard = world.find("dashboard");
  dashboard->get<Dashboard>()->BtnONDashBoard();
  const Ref<UI_InfoSkill> skills = GameManager::gameManager->skillInfoPannel;
  skills->object().setActive(true);
  skills->StartInfoSkill();
  world.run(1);
  const Ref<Object> statistics = dashboard->find("panel");
  // The distance is signed, so the statistics must lie to the right of the skills. Taking both
  // positions as centres, two panels 300 and 500 wide don't overlap if they are at least (300 +
  // 500) / 2 = 400 apart.
  const float between = world.ui().worldToScreen(statistics->position()).x -
                        world.ui().worldToScreen(skills->object().position()).x;
  EXPECT_GE(between, (statistics->rectSize().x + skills->object().rectSize().x) / 2);
}

}  // namespace
}  // namespace game
