// Items, heroes, weapons and runes in memory.
#include <nlohmann/json.hpp>

#include "engine/content/texts.h"
#include "features/roster/ui_team_edit.h"
#include "rules/growth.h"
#include "service/local_cloud.h"
#include "support/idle_battle.h"
#include "support/lobby_test.h"
#include "ui/ui_manager.h"

namespace game {
namespace {

// Calls the state methods of save directly and reads the result from its public maps, mostly
// without any interface. Where real balance numbers would get in the way, a test swaps in small
// tables of its own before it calls the formula. Errors that a call should log are announced with
// expectError before that call. The toast helpers work as a pair: addInterface() has to run first,
// because toasts() searches below the canvas that it creates.
class HoldingsTest : public PlayerTest {
 protected:
  /// What toasts have said since the last call.
  std::vector<std::string> toasts() {
    std::vector<std::string> said;
    for (const Ref<Label>& label : canvas_->allBelow<Label>()) {
      said.push_back(label->text);
      // Destroying a label once it is read keeps the next call from returning it again.
      label->object().destroy();
    }
    world.frame();
    return said;
  }

  void addInterface() {
    canvas_ = world.create("Canvas");
    Canvas& canvas = canvas_->add<Canvas>();
    UIManager& ui = world.create("UIManager")->add<UIManager>();
    UIManager::canvas = canvas;
    // The panel is created without a parent, so its own label is not below the canvas and toasts()
    // doesn't count it.
    ui.promptPanel = world.create("toast");
    ui.promptPanel->add<Label>();
    ui.waitPannle = world.create("busy");
  }

 private:
  Ref<Object> canvas_;
};

// The third argument adds when true and removes when false. Removing stops at zero: 3 - 5 leaves
// 0, and adding 2 then gives 2, not 0. Removing an item without an entry logs an error and creates
// no entry.
TEST_F(HoldingsTest, CountsItems) {
  save.dic_HaveItems = {{5, 3}};
  save.SetItemToLocal(5, 5, false, false);
  EXPECT_EQ(save.dic_HaveItems[5], 0);
  save.SetItemToLocal(5, 2, true, false);
  EXPECT_EQ(save.dic_HaveItems[5], 2);
  expectError("要删除的物品在本地dic中无法找到");
  save.SetItemToLocal(6, 1, false, false);
  EXPECT_FALSE(save.dic_HaveItems.contains(6));

  // Afterwards the map has as many entries as the item table has rows, and the count that was
  // already held stays.
  save.FixItemZero();
  world.frame();
  EXPECT_EQ(int(save.dic_HaveItems.size()), save.dataItemM->Count());
  EXPECT_EQ(save.dic_HaveItems[5], 2);

  save.AddMiusTalentEXPToLocal(4, 1, true, false);
  save.AddMiusTalentEXPToLocal(4, 3, false, false);
  EXPECT_EQ(save.dic_TalentLine_HaveExp[4], -2);  // unlike items
}

TEST_F(HoldingsTest, TellsWhatArrived) {
  addInterface();
  GameManager& battle = makeIdleBattle();
  save.SetItemToLocal(1, 30, true, false);
  // The name is looked up through the texts, so the expectation holds in whichever language is
  // chosen.
  const std::string gold = world.assets().texts().text((*save.dataItemM)[1].name);
  const std::vector<std::string> said = toasts();
  ASSERT_EQ(said.size(), 1u);
  EXPECT_NE(said[0].find("[" + gold + " x30]</color>"), std::string::npos) << said[0];

  GameManager::_victoryID = 1;  // a decided battle lists what was won, but says nothing more
  save.SetItemToLocal(1, 30, true, false);
  save.SetItemToLocalNoTip(1, 30, true, false);
  EXPECT_TRUE(toasts().empty());
  // 30 + 30 from the two calls after the victory; the 30 that came before it are not in the list.
  EXPECT_EQ(battle.dic_Xh_itemLine_Count[1], 60);
  // The field is static and would outlive this test, so it goes back to undecided.
  GameManager::_victoryID = 0;
}

// Damage is the level times one of the three values in upDmg: 29 * 1 = 29, 30 * 2 = 60, 40 * 3 =
// 120. Defence is twice the level and health 2.4 times the level, so level 10 gives 20 and 24.
// Level 51 gets the same growth as level 1.
TEST_F(HoldingsTest, HeroesGrowAsTheTablesSay) {
  auto heroes = std::make_shared<TankDataClassObject>();
  heroes->Table.Rows = {{.zhu = ZhuDamage::WuLi, .upDmg = "1|2|3"},
                        {.zhu = ZhuDamage::YuanSu, .upDmg = "1|2|3"},
                        {.zhu = ZhuDamage::All, .upDmg = "1|2"}};
  save.dataTankM = heroes;
  auto constants = std::make_shared<MyDataClassObject>();
  // Thirteen rows make row 12 the last one, whose count of 2 the expected defence and health rest
  // on.
  constants->Table.Rows.resize(13);
  constants->Table.Rows[12]._count = 2;
  save.dataMyM = constants;

  const std::tuple<int, float, float, float> cases[] = {
      {1, 1, 2, 2.4f},   {10, 10, 20, 24},    {29, 29, 58, 69.6f}, {30, 60, 60, 72},
      {40, 120, 80, 96}, {50, 150, 100, 120}, {51, 1, 2, 2.4f},
  };
  for (const auto& [level, damage, defence, hp] : cases) {
    const HeroGrowth growth = save.AWGetLevelUpAtt((*heroes)[0], level);
    EXPECT_FLOAT_EQ(growth.damageWL, damage) << level;
    EXPECT_FLOAT_EQ(growth.damageYS, 0) << level;
    EXPECT_FLOAT_EQ(growth.defenUP, defence) << level;
    EXPECT_FLOAT_EQ(growth.hpUP, hp) << level;
  }
  // The kind of hero decides which damage field is filled; the other one stays 0.
  EXPECT_EQ(save.AWGetLevelUpAtt((*heroes)[1], 10).damageYS, 10);
  EXPECT_EQ(save.AWGetLevelUpAtt((*heroes)[1], 10).damageWL, 0);
  // With two values instead of three the damage is 0, even at level 10, where the first value
  // alone would do.
  expectError("该角色的攻击成长幅度未填写3个值");
  EXPECT_EQ(save.AWGetLevelUpAtt((*heroes)[2], 10).damageWL, 0);
}

TEST_F(HoldingsTest, HeroesKeepTheirPathsAndMarks) {
  EXPECT_EQ(save.GetTansferList("0|1", "At2").size(), 3u);
  EXPECT_TRUE(save.GetTansferList("0|1", "Ct1").empty());

  UI_ChHead& head = world.create("head")->add<UI_ChHead>();
  head.chkey = "0|1";
  head.talentQualityMarks = world.create("marks");
  for (int i = 0; i < 4; ++i) world.create("mark", head.talentQualityMarks)->add<Image>();
  // Reads the marks in the order of the grid. A visible mark whose tint matches none of the
  // qualities 1 to 4 also counts as 0.
  const auto marks = [&] {  // qualities by colour; 0: hidden
    std::vector<int> shown;
    for (const Ref<Image>& mark : head.talentQualityMarks->allBelow<Image>()) {
      int quality = 0;
      for (int q = 1; q < 5; ++q) {
        if (mark->object().activeSelf() && mark->tint == Lookups::QualityColor(q)) quality = q;
      }
      shown.push_back(quality);
    }
    return shown;
  };
  // Qualities 4, 3, 1 and 3 become 3, 3, 4: the 1 gets no mark, the rest are sorted upwards, and
  // the mark left over is hidden.
  save.dic_ChKey_TalentID_QualityID["0|1"] = {{"a", 4}, {"b", 3}, {"c", 1}, {"d", 3}};
  head.MarkTalentQuality(false);
  EXPECT_EQ(marks(), (std::vector{3, 3, 4, 0}));
  head.MarkTalentQuality(true);
  EXPECT_EQ(marks(), (std::vector{0, 0, 0, 0}));

  // The map ends up with just the heroes of the team and the bag; the number before the bar
  // becomes the value, so "13|1" gives 13.
  save.inTeamList = {"13|1"};
  save.inBagChList = {"9|1"};
  save.DeleteUselessData();
  EXPECT_EQ(save.dic_ChKey_TankLine, (OrderedMap<std::string, int>{{"13|1", 13}, {"9|1", 9}}));
}

TEST_F(HoldingsTest, NewWeaponsHaveTheFirstValuesOfTheirRow) {
  const AttributeMap weapon = save.GetNewWeaAttDic(0);
  EXPECT_EQ(weapon.size(), save.list_weaAttName.size());
  EXPECT_EQ(weapon.at("damageWL"), 36);
  EXPECT_EQ(weapon.at("ratetime"), 1.8f);
  // A new weapon starts at level 1 although the attribute string for the level is "0", so this
  // value can't come from that string.
  EXPECT_EQ(weapon.at("level"), 1);
  EXPECT_EQ(weapon.at("dianciUp"), 0);
  EXPECT_EQ(save.GetWeaponDataAttString("hp", 0), "120|134|151|170|192");
  EXPECT_EQ(save.GetWeaponDataAttString("level", 0), "0");
}

TEST_F(HoldingsTest, RuneAttributesAreNamedInEveryLanguage) {
  Texts& texts = world.assets().texts();
  for (const std::string& language : texts.languages()) {
    texts.choose(language);
    save.AwakeGetGemAttNames();  // two equal names are an error in the log
    EXPECT_FALSE(save.gemAttNamas[0].empty()) << language;
  }
  // These names belong to the last language of the loop. The attributes below are keyed by the
  // displayed name, so they have to be read after the last choice.
  const std::string health = save.gemAttNamas[10], share = save.gemAttNamas[11], range = save.gemAttNamas[12];
  // Each of the three is written differently: 12.9 loses its decimals, 0.125 becomes 12.5% under
  // the name of plain health, and 0.256 is rounded to 0.26.
  const AttributeMap attributes{{health, 12.9f}, {share, 0.125f}, {range, 0.256f}};
  EXPECT_EQ(save.GetGemDes(health, attributes), health + ": +12");
  EXPECT_EQ(save.GetGemDes(share, attributes), health + ": +12.5%");
  EXPECT_EQ(save.GetGemDes(range, attributes), range + ": +0.26");
}

TEST_F(HoldingsTest, RevealsForgedGemsOneAfterTheOther) {
  save.list_CanMakeGemSave = {"1|1", "2|1", "3|1"};
  save.StartMakingDiamond();
  std::vector<std::string> revealed;
  const double start = world.clock.gameTime();
  // The limit of one second ends the loop even if makingEnd never comes.
  while (!save.makingEnd && world.clock.gameTime() < start + 1) {
    world.frame();
    // Taking the flag back to false makes each reveal count once, however many frames pass until
    // the next.
    if (std::exchange(save.makingGem, false)) revealed.push_back(save.makingGemKey);
  }
  EXPECT_EQ(revealed, (std::vector<std::string>{"1|1", "2|1", "3|1"}));
  EXPECT_NEAR(world.clock.gameTime() - start, 0.39, 0.02);

  // The first run left this true, and the check at the end needs to see that a stopped run doesn't
  // set it.
  save.makingEnd = false;
  save.list_CanMakeGemSave = {"4|1", "5|1"};
  save.StartMakingDiamond();
  world.run(0.2);
  save.StopMakingDiamond();
  // Time in which a run that wasn't really stopped would go on to "5|1".
  world.run(0.2);
  EXPECT_EQ(save.makingGemKey, "4|1");
  EXPECT_FALSE(save.makingEnd);
}

}  // namespace
}  // namespace game
