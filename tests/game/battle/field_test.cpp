// Heroes between the deploy bar and the map, and what the player pays for.
#include "app/script/script_player.h"
#include "battle/field/dashboard.h"
#include "battle/field/map_cube_parent.h"
#include "battle/field/map_region.h"
#include "battle/field/ty_mode_manager.h"
#include "battle/hud/skill_button.h"
#include "battle/hud/ui_add_population.h"
#include "battle/hud/ui_alter_choices.h"
#include "battle/hud/upgrade_button.h"
#include "battle/hud/upgrade_panel.h"
#include "battle/units/tank_ai.h"
#include "engine/base/random.h"
#include "engine/ui/input.h"
#include "support/battle_test.h"
#include "ui/lg.h"

namespace game {
namespace {

// Key of the hero that many of these tests place. The same string is the chKey of its head in the
// bar and its entry in the damage statistics, and the hero fits the cells below "TableCells".
constexpr char kShooter[] = "13|1";

// Fixture for battles on the real field. Tests act in two ways: by calling the cell or widget
// directly, which checks the rule behind it, or through the script player, whose drags and clicks
// also have to get through the interface.
class FieldTest : public BattleTest {
 protected:
  // Looked up anew at every call, because several tests begin a second battle and a kept reference
  // would still mean the first manager.
  GameManager& battle() { return *GameManager::gameManager; }
  // Searches the deploy bar first and then everything below the battle's own object, so a head
  // that has moved out of the bar can still be found. It returns a reference and therefore throws
  // when no head has the key.
  TankStatus& head(const std::string& hero) {
    for (const Ref<Object> place : {battle().selectTankPanel, Ref<Object>(battle().object())}) {
      for (const Ref<TankStatus>& found : place->allBelow<TankStatus>()) {
        if (found->chKey == hero) return *found;
      }
    }
    throw std::runtime_error("no head of " + hero);
  }
  // Takes seconds of game time, while world.run counts unscaled ones: at a time scale of 2,
  // runGame(14) runs the world for 7 seconds. The scale is read once, before the run starts.
  void runGame(float seconds) { world.run(seconds / world.clock.timeScale()); }

  ScriptPlayer player;
};

// The levels belong to the hero, not to the cell: it is upgraded on one platform, taken away, and
// placed on another with the same levels and values.
TEST_F(FieldTest, AHeroComesBackWithItsUpgrades) {
  begin("1|0");
  TankAI& unit = place(kShooter, "Px=0");
  battle()._gold = 1000;
  const float damage = unit._damageWL, range = unit._radiusSave;
  cell("Px=0").UpAttribute(1);
  cell("Px=0").UpAttribute(3);
  // The row is one below the number given to UpAttribute: attribute 1, damage, is read from row 0
  // and attribute 3, range, from row 2.
  const float upDamage = (*save.upAttributesDataM)[0]._upDamage,
              upRange = (*save.upAttributesDataM)[2]._upRange;
  EXPECT_FLOAT_EQ(unit._damageWL, damage * (1 + upDamage));

  cell("Px=0").DestroyTank();
  EXPECT_FALSE(head(kShooter).isReady());
  EXPECT_EQ(battle()._popNow, 0);
  // 14 and then 2 more game seconds enclose the moment when the head is ready again: not yet after
  // 14, but by 16.
  runGame(14);
  EXPECT_FALSE(head(kShooter).isReady());
  runGame(2);
  EXPECT_TRUE(head(kShooter).isReady());

  // Compares addresses: the same TankAI object is used again, which is why the reference taken
  // before DestroyTank can still be read below.
  EXPECT_EQ(&place(kShooter, "Px=1"), &unit);
  EXPECT_EQ(cell("Px=1").levelDamage, 1);
  EXPECT_FLOAT_EQ(unit._damageWL, damage * (1 + upDamage));
  EXPECT_NEAR(unit._radiusSave, range * (1 + upRange), 0.02f * range) << "the height counts once";
}

TEST_F(FieldTest, UpgradesAndPassingBonusesDontMeet) {
  begin("1|0");
  TankAI& unit = place(kShooter, "Px=0");
  battle()._gold = 1000;
  const float damage = unit._damageWL, range = unit.reach();
  // The passing bonuses come before the upgrades on purpose: an upgrade that started from the
  // already raised value would build the bonus into the lasting one.
  unit.Call_Buff_UpCountDamage(50, 1, "dodDmg");
  unit.Call_Buff_UpRange(0.2f, 5, "upNormal");
  cell("Px=0").UpAttribute(1);
  cell("Px=0").UpAttribute(3);
  const float upDamage = (*save.upAttributesDataM)[0]._upDamage,
              upRange = (*save.upAttributesDataM)[2]._upRange;
  // The flat 50 stays outside the percentage. With a base of 100 and an upgrade of 10 %, the
  // result is 160; 165 would mean that the upgrade had raised the bonus too.
  EXPECT_FLOAT_EQ(unit._damageWL, damage * (1 + upDamage) + 50);
  EXPECT_FLOAT_EQ(unit.reach(), range * (1 + upRange) * 1.2f);
  ++unit.myUpDmgCount;
  // Six game seconds outlast the 5 of the range bonus. What remains has to be exactly the upgraded
  // value, neither the base nor a trace of the bonus.
  runGame(6);
  EXPECT_FLOAT_EQ(unit._damageWL, damage * (1 + upDamage));
  EXPECT_FLOAT_EQ(unit.reach(), range * (1 + upRange));
}

TEST_F(FieldTest, UpgradesGetDearerUntilTheThird) {
  begin("1|0");
  place(kShooter, "Px=0");
  battle()._gold = 1000;
  std::vector<int> paid;
  // Each price is measured as the gold that disappears. The first three calls take 25, 40 and 55,
  // and the fourth takes nothing because the third level is the last, although 880 gold are left.
  for (int i = 0; i < 4; ++i) {
    const int before = battle()._gold;
    cell("Px=0").UpAttribute(1);
    paid.push_back(before - battle()._gold);
  }
  EXPECT_EQ(paid, (std::vector{25, 40, 55, 0}));

  // One gold short: the refused call must neither raise the level nor take anything. If it took
  // gold, the single coin added afterwards would not be enough for the second call, and the
  // balance would not end at exactly 0.
  battle()._gold = cell("Px=0").upgradeCost(2) - 1;
  cell("Px=0").UpAttribute(2);
  EXPECT_EQ(cell("Px=0").levelRatetime, 0);
  ++battle()._gold;
  cell("Px=0").UpAttribute(2);
  EXPECT_EQ(cell("Px=0").levelRatetime, 1);
  EXPECT_EQ(battle()._gold, 0);
}

TEST_F(FieldTest, AnUpgradeBringsWhatItsButtonSays) {
  begin("1|0");
  place(kShooter, "Px=0");
  battle()._gold = 1000;
  battle().upgradeTankPanel->ShowUpgradePanel(cell("Px=0"));
  world.frame();
  for (const Ref<UpgradeButton>& button : battle().upgradeTankPanel->window->allBelow<UpgradeButton>()) {
    const std::string offer = button->tx_value->text, arrow = "→ ";
    // Keeps what follows the arrow, so an offer like "120 → 132" promises "132". The arrow takes
    // several bytes, which is no trouble since find and size both count bytes.
    const std::string promised = offer.substr(offer.find(arrow) + arrow.size());
    button->SetInt_And_UpGrade();
    world.frame();
    // Position 0 means that the new text starts with the promised value: what stood to the right
    // of the arrow is now the current value on the left. The first three characters are compared.
    EXPECT_EQ(button->tx_value->text.find(promised.substr(0, 3)), 0u) << offer;
  }
}

TEST_F(FieldTest, RoomIsBoughtByItselfAndItsChoicesWait) {
  begin("1|5");  // reads the switches
  SaveManager::b_autoAlterChoice = true;
  // Exactly the prices of the first three purchases. Each one adds 4 to the limit, which makes the
  // 12 expected below.
  battle()._gold = 100 + 150 + 200;
  const int room = battle()._popMax;
  UI_AddPopulation::me->AddPopulation();
  EXPECT_EQ(battle()._popMax, room) << "no press is needed";
  runGame(4);
  EXPECT_EQ(battle()._popMax, room + 12);
  const UI_AlterChoices& choices = *UI_AlterChoices::me;
  // The three purchases left three choices waiting. Every round opens one and answers it, and the
  // button that calls them has to stay until the third is answered.
  for (int opening = 1; opening <= 3; ++opening) {
    EXPECT_TRUE(choices.btn_callAlter->object().active()) << opening;
    choices.btn_callAlter->press();
    choices.offers[0].button->press();
    EXPECT_FALSE(choices.isChoosing());
  }
  EXPECT_FALSE(choices.btn_callAlter->object().active());
}

TEST_F(FieldTest, PopulationGetsDearer) {
  begin("1|5");
  const int cap = battle()._popMax;
  battle()._gold = 100 + 150 + 200;
  // Three calls use up the 450 gold at 100, 150 and 200. The fourth finds nothing left and must
  // change neither the gold nor the limit.
  for (int i = 0; i < 4; ++i) UI_AddPopulation::me->AddPopulation();
  EXPECT_EQ(battle()._gold, 0);
  EXPECT_EQ(battle()._popMax, cap + 12);
}

TEST_F(FieldTest, EveryPurchaseEarnsAChoice) {
  begin("1|5");
  battle()._gold = 100 + 150;
  UI_AddPopulation::me->PopNotEnoughTips(4);
  world.run(0.6);
  EXPECT_TRUE(UI_AddPopulation::me->tipsPopulationPannel->active());
  for (int i = 0; i < 2; ++i) UI_AddPopulation::me->AddPopulation();
  EXPECT_FALSE(UI_AddPopulation::me->tipsPopulationPannel->active()) << "there is room now";
  UI_AlterChoices& choices = *UI_AlterChoices::me;
  // Whether the panel is open is told by its place: x is 0 when it is open, and anything else
  // counts as closed.
  const auto isOpen = [&] { return choices.pannel->anchoredPosition().x == 0; };
  // Answering the first choice has to close the panel rather than go straight on to the second,
  // which waits until the button calls it.
  choices.offers[0].button->press();
  EXPECT_FALSE(isOpen());
  choices.btn_callAlter->press();
  EXPECT_TRUE(isOpen()) << "the second one isn't lost";
}

TEST_F(FieldTest, AUnitAndAChoiceNeverHideEachOther) {
  begin("1|5");
  player.play("drag head 2 to cell 0\nwait 0.5");
  UI_AlterChoices::me->AlterChoiceSet();
  battle().upgradeTankPanel->ShowUpgradePanel(cell("Px=0"));
  // The choice was opened first and the unit's panel after it, so the click can raise the level
  // only if the choice doesn't cover the button.
  player.play("wait 0.5\nclick btn_upgrade_1");
  EXPECT_EQ(cell("Px=0").levelDamage, 1) << "the unit is in front";
  // Now the other way round: a choice that opens while the unit's panel is shown has to close that
  // panel.
  UI_AlterChoices::me->offers[0].button->press();
  UI_AlterChoices::me->AlterChoiceSet();
  EXPECT_FALSE(battle().upgradeTankPanel->window->active());
}

TEST_F(FieldTest, EveryUpgradeOfACommanderSkillIsOffered) {
  begin("1|5");
  UI_AlterChoices& choices = *UI_AlterChoices::me;
  const int skill = choices.skills[0]->_dataLine;
  std::string last;
  // Runs to the end without stopping, so that last holds the final row that upgrades this skill.
  for (const AlterChoiceDataClass& row : BundleManager::me->GetAletrChoicesData()->Table.Rows) {
    if (row.alterType == AlterType::UserSkill && row._skillD == skill) last = LG::St(row.name);
  }
  // A draw this close to 1 lands on the last candidate. A range that ended one row too early would
  // offer another name.
  world.random().expect({0.99f});
  choices.AlterChoiceSet();
  EXPECT_EQ(choices.offers[0].title->text, last);
}

TEST_F(FieldTest, AHeroDroppedOnTheInterfaceStaysInTheBar) {
  begin("1|5");
  player.play("click btn_cameraZoom\nwait 2\ndrag head 2 to head 1\nwait 0.2");
  // mapCubeList holds the cells on which the player's heroes stand, so an empty list means that
  // the drop placed nobody.
  EXPECT_TRUE(battle().mapCubeList.empty());
}

TEST_F(FieldTest, TheUpgradesStayOpenWhileOthersComeAndGo) {
  begin("1|5");
  place(kShooter, "Px=0");
  place("0|1", "Px=1");
  UpgradePanel& panel = *battle().upgradeTankPanel;
  panel.ShowUpgradePanel(cell("Px=0"));
  // Another unit appears and another hero leaves while the panel belongs to Px=0. Neither may
  // close it or turn it to a different cell, which the upgrade bought below confirms.
  battle().CreatOneTank(35, cell("x=8"), 1, 1, 0);
  cell("Px=1").DestroyTank();
  EXPECT_TRUE(panel.window->active());
  battle()._gold = 1000;
  panel.window->getBelow<UpgradeButton>()->SetInt_And_UpGrade();
  // The sum of the three levels is tested because it doesn't matter which attribute the first
  // button found stands for.
  EXPECT_EQ(cell("Px=0").levelDamage + cell("Px=0").levelRatetime + cell("Px=0").levelRange, 1);
  cell("Px=0").DestroyTank();
  EXPECT_FALSE(panel.window->active());
}

TEST_F(FieldTest, HeroesNeedRoom) {
  begin("1|0");
  // One less than the hero costs. For a cost of 5 the limit is 4, and the drag is refused;
  // MaxPopAdd(1) makes it 5, and the same drag fills the room to the last place.
  battle()._popMax = head(kShooter)._cost - 1;
  player.play("drag head 0 to cell 0");
  EXPECT_TRUE(battle().mapCubeList.empty());
  battle().MaxPopAdd(1);
  player.play("drag head 0 to cell 0");
  EXPECT_EQ(battle().mapCubeList.size(), 1u);
  EXPECT_EQ(battle()._popNow, battle()._popMax);
}

TEST_F(FieldTest, CellsWhereADraggedHeroFitsLightUp) {
  addHero("11|1");
  begin("1|0");
  const auto cells = [this](const char* kind) { return int(world.find(kind)->allBelow<MapCube>().size()); };
  // The two heroes need different kinds of ground. The number of effects has to equal the number
  // of cells of the fitting kind, so a light on a wrong cell or a dark fitting one is noticed.
  for (const auto& [hero, fitting] : {std::pair{"11|1", "GroundCells"}, {kShooter, "TableCells"}}) {
    const int number = head(hero).object().siblingIndex();
    player.play("drag head " + std::to_string(number) + " over cell 0\nwait 0.1");
    EXPECT_EQ(MapCubeParent::me->object().allBelow<Effect>().size(), std::size_t(cells(fitting))) << hero;
    // Lets the lights go out before the next hero is dragged; leftovers would be added to its
    // count.
    player.play("letGo\nwait 0.1");
  }
}

TEST_F(FieldTest, WhereNoPopulationIsShownARefusalTellsIt) {
  begin("1|1");
  UI_AddPopulation& widget = *UI_AddPopulation::me;
  widget.PopNotEnoughTips(4);
  const std::string text = widget.tipsPopulationPannel->getBelow<Label>()->text;
  // Reads as 0 of 20 places taken and 4 wanted. The spaces on both sides keep "10/20" or "40" from
  // matching.
  EXPECT_NE(text.find(" 0/20, 4 "), std::string::npos) << text;
}

TEST_F(FieldTest, ABattleLeftInMidDragLeavesNothing) {
  begin("1|0");
  player.play("drag head 0 over cell 0");
  EXPECT_EQ(GameManager::_receviedStarDrag, GameManager::Dragging);
  begin("1|0");
  // The drag state is static and outlives the battle, so beginning a new one has to reset it.
  // Otherwise the new battle would start in the middle of a drag.
  EXPECT_EQ(GameManager::_receviedStarDrag, GameManager::None);
  player.play(R"(
    letGo
    drag head 0 to cell 0
    expect battle.population > 0
    tap cell 0
    until shown btnChetui
    click btnChetui
    expect battle.population == 0)");
}

TEST_F(FieldTest, BattlesCanBeLeftAtAnyMoment) {
  // Twelve battles go twice through six levels, each left after a longer time, from 0 up to 33
  // seconds. By turns they end after a tap on the hero, in the middle of a drag, or after the
  // pause button, and the next one must start with no population and not paused.
  for (int i = 0; i < 12; ++i) {
    begin("1|" + std::to_string(i % 6));
    EXPECT_EQ(battle()._popNow, 0);
    EXPECT_FALSE(SaveManager::gamePause);
    player.play("letGo\ndrag head 0 to cell 0");
    ASSERT_EQ(battle().mapCubeList.size(), 1u) << "battle " << i;
    world.run(3 * i);
    if (i % 3 == 0) player.play("tap cell 0");
    if (i % 3 == 1) player.play("drag head 2 over cell 1");
    if (i % 3 == 2) player.play("click btn_pause");
  }
}

TEST_F(FieldTest, GeniusesAndCommanderSkillsHelpFromTheStart) {
  // Everything is put into the save before begin, because the bonuses are collected when the
  // battle starts.
  save.list_AddedGeniusLine = {14, 50};
  save._userSkill_ID1 = 6;
  save._userSkill_ID2 = 7;
  save.dic_handBookAtt_Float["damage"] = 0.05f;
  begin("1|0");
  const auto& geniuses = *save.dataGeniusM;
  EXPECT_EQ(battle()._gold, 100 + int(geniuses[14]._float));
  EXPECT_FLOAT_EQ(GameManager::_upGoldGet, 1 + geniuses[50]._float);
  // Two sources share the key "damage", the handbook's 0.05 and the skill's first number. They
  // have to add up instead of the later one replacing the earlier.
  EXPECT_FLOAT_EQ(GameManager::dic_foreverAtt_Float["damage"], 0.05f + (*save.dataSkillM)[6].floats[0]);
  EXPECT_FLOAT_EQ(GameManager::dic_foreverAtt_Float["defen"], (*save.dataSkillM)[7].floats[0]);

  // In this mode the skills give nothing. Collecting again must also take away what the first
  // collection left under "defen"; a key that is no longer there reads as 0 too.
  save.levelMode = LevelMode::ChongTu;
  BattleBonuses::GetUserSKillAttUp();
  EXPECT_EQ(GameManager::dic_foreverAtt_Float["defen"], 0);
}

TEST_F(FieldTest, EveryPurchaseOffersAnUpgradeOfASkill) {
  save._userSkill_ID2 = 6;  // always on: it can't get better
  begin("1|5");
  UI_AlterChoices& choices = *UI_AlterChoices::me;
  SkillButton& sniper = *choices.skills[0];
  sniper.lockTime = sniper.saveOldLockTime = 10;
  battle()._gold = 100;
  UI_AddPopulation::me->AddPopulation();
  EXPECT_TRUE(choices.offers[0].button->object().active());
  // The second skill can't be improved, so only the first has something to offer and the second
  // button stays hidden.
  EXPECT_FALSE(choices.offers[1].button->object().active());
  EXPECT_EQ(choices._alterCount, 0);
  player.play("click choiceButton1");

  // Set back to 10, because the choice just taken may have changed it. Halving gives 5, then 2.5,
  // which is held at 3, and from there it stays at 3.
  sniper.lockTime = 10;
  for (const float expected : {5.f, 3.f, 3.f}) {
    choices.SelectDown(sniper, 1, 0.5f);
    EXPECT_EQ(sniper.lockTime, expected);
  }
}

TEST_F(FieldTest, OpposingUnitsAreMadeFromTheirRow) {
  begin("1|0");
  // The opponent's manager is made by hand and entered as me, so that the cell has somebody to
  // give the population back to.
  TYModeManager& opponent = world.create("opponent")->add<TYModeManager>();
  TYModeManager::me = opponent;
  opponent._popNow = 9;
  MapCube& place = cell("x=3");
  place.iAmEbase = true;
  // The cell remembers what was paid for its unit. Destroying it returns these 4, which takes the
  // opponent from 9 to 5, while the player's own count stays at 0.
  place._popPaid = 4;
  constexpr int kGunner = 13;
  place.BuildTank((*save.dataTankM)[kGunner], false, kGunner, {});
  EXPECT_EQ(save.dic_ChKey_TankLine.at(place.tankAI->chKey), kGunner);
  EXPECT_TRUE(battle().mapCubeList.empty());
  EXPECT_EQ(battle()._popNow, 0);
  world.run(1);

  place.DestroyTank();
  EXPECT_FALSE(place.tankAI);
  EXPECT_EQ(opponent._popNow, 5);
}

TEST_F(FieldTest, EachHitOnTheBaseBringsAHelperWhileThereIsRoom) {
  isOnOwnMap = true;
  begin("1|6");
  // Each round is one hit. The first four bring a helper each, and the fifth finds no room, so the
  // count stays at 4.
  for (const std::size_t helpers : {1u, 2u, 3u, 4u, 4u}) {
    Home::me->SetDamage(1);
    world.run(1);
    std::vector<Ref<TankAI>> all;
    for (const auto& cell : MapCubeParent::me->groundMapCubeParent->allBelow<MapCube>())
      if (cell->tankAI) all.push_back(cell->tankAI);
    // Has to stop the test on a wrong count: back() on an empty list is undefined.
    ASSERT_EQ(all.size(), helpers);
    EXPECT_FLOAT_EQ(all.back()->buff_antiTrue_Value, 0.05f);
  }
}

TEST_F(FieldTest, TheStatisticsTellOfThisBattle) {
  begin("1|0");
  TankAI& unit = place(kShooter, "Px=0");
  world.run(1);
  // Without dodging, blocking or defence, the full 30 arrive and no chance is involved.
  unit._dodge = unit._block = unit._offsetDefen = 0;
  unit.SetDamage(30, false, 100, false);
  EXPECT_EQ(Dashboard::dicStatData_chKey_Bear.at(kShooter), 30);
  begin("1|0");
  // The table is static, so the second begin has to empty it; otherwise the damage of the battle
  // before would be counted again.
  EXPECT_TRUE(Dashboard::dicStatData_chKey_Bear.empty());
}

TEST_F(FieldTest, TheSeasonTellsWhatItChanges) {
  chooseStoryLevel("1|5");
  save.levelMode = LevelMode::Season;
  save.seasonEnemyAttIDs = {1, 11};  // the second needs two lines
  save.seasonRoleAttIDDes = {"L_hud_full", "L_hud_taken", "L_hud_off"};
  enter(1);
  world.run(1);
  const Ref<Object> effects = world.find("seasonAttShowPannel");
  EXPECT_EQ(effects->childCount(), 4);
  for (const Ref<Label>& text : effects->allBelow<Label>()) {
    // The letters are laid out at the label's own size, which means that no text had to be shrunk
    // to fit.
    EXPECT_EQ(text->layout().letters.at(0).size, text->size) << text->shownText();
  }
  world.find("dashboard")->get<Dashboard>()->BtnONDashBoard();
  world.run(0.1);
  EXPECT_LT(effects->anchoredPosition().y, -world.find("belowButtons")->rectSize().y) << "both can be read";
  // Pretends that a hero is being dragged. The texts then have to become narrower than 60, so that
  // the cells behind them can be reached.
  GameManager::_receviedStarDrag = GameManager::Dragging;
  world.run(0.1);
  EXPECT_LT(effects->rectSize().x, 60) << "cells below the texts could take nobody";
}

TEST_F(FieldTest, AStrengthOfTheSeasonHelpsThoseItIsFor) {
  constexpr int kForJuno = 4, kForTheOtherCamp = 5;
  // The same hero is placed under both strengths. The first has to reach it and the second must
  // not, which a test with only the first could not tell from a strength given to everybody.
  for (const int strength : {kForJuno, kForTheOtherCamp}) {
    chooseStoryLevel("1|5");
    save.levelMode = LevelMode::Season;
    save._seasonRoleAttID = {strength};
    enter(1);
    const EffectID gain = talent((*save.dataSeasonAtt_Role)[strength]._typeID);
    EXPECT_EQ(place(kShooter, "Px=0").ownEffects.has(gain), strength == kForJuno);
  }
}

TEST_F(FieldTest, TheEndlessLoopShowsWhatWasWon) {
  chooseStoryLevel("1|5");
  save.levelMode = LevelMode::XunHuan;
  enter(1);
  // The same item twice, 3 and then 2: the box has to show one entry with 5, not two entries.
  battle().SetGetededItem(1, 3);
  battle().SetGetededItem(1, 2);
  EXPECT_TRUE(battle().getedBox->active());
  ASSERT_EQ(battle().grid_xhGetedItems->childCount(), 1);
  EXPECT_EQ(battle().grid_xhGetedItems->child(0)->find("tx_count")->get<Label>()->text, "5");
}

TEST(BattleMoney, IsWrittenShort) {
  // Values below 10,000 stay as they are. Above that one decimal is kept, so 12,340 becomes 12.3K,
  // and a zero after the point is dropped, so 10,000 is 10K.
  for (const auto& [value, text] :
       {std::pair{9999, "9999"}, {10'000, "10K"}, {12'340, "12.3K"}, {1'000'000, "1M"}}) {
    EXPECT_EQ(BattleMoney::ToThousand(value), text);
  }
}

TEST_F(FieldTest, ThePlatformBeforeAGroundCellIsNotInTheWayOfAShield) {
  constexpr int kShield = 11, kGunner = 13;
  chooseStoryLevel("1|3");
  enter(2);
  world.run(1);  // until the camera stands still
  // A point one unit along z from the centre of the platform, turned into a place on the screen.
  // The pointer stays there for both heroes, so a different cell can only come from the hero.
  const Vec3 top = cell("Px=4").object().position() + Vec3(0, 0, 1);
  world.input().movePointer(Vec2(battle().mainCamera->worldToScreen(top)));
  world.frame();
  for (const auto& [hero, there] : {std::pair(kShield, "x=2"), std::pair(kGunner, "Px=4")}) {
    // Names the hero directly instead of dragging its head; CheckPlace then picks the cell under
    // the pointer for that hero.
    GameManager::_receviedTankLine = hero;
    battle().CheckPlace();
    EXPECT_EQ(battle().touchMapCube->object().name(), there);
    EXPECT_FALSE(battle().canNotPlace);
  }
}

TEST_F(FieldTest, APictureOfAMapHasTheGatesThatAreUsed) {
  // Both pictures are asked for the same map 14, so a difference in the name can only come from
  // the row of the level.
  const auto picture = [&](int level) {
    return Lookups::GetMiniMapSprite(miniMapName(14, (*save.dataLevelM)[level]))->portrait;
  };
  EXPECT_EQ(picture(39), "map_id14") << "its waves come through both";
  EXPECT_EQ(picture(0), "map_id14_gate");
}

TEST_F(FieldTest, MapsLookLikeTheRegionWhereTheBattleIs) {
  /// Its light, and whether land and picture have this colour.
  const auto isAt = [this](const std::string& region, const std::string& grass) {
    // The same scene is entered each time, so light and colours can only differ through the level
    // chosen before.
    enter(1);
    const auto lights = world.find("regions")->allBelow<Light>(false);
    EXPECT_EQ(lights.empty() ? "" : lights.at(0)->object().name(), region);
    for (const std::string& colors :
         {world.find("islandWest")->get<Model>()->colors, MapRegion::pictureOf("id1")->colors}) {
      // With an empty colour the search is for "grass=" alone, so the plain map must not name any
      // grass colour at all.
      EXPECT_EQ(colors.find("grass=" + grass) != std::string::npos, !grass.empty()) << region;
    }
  };
  chooseStoryLevel("1|3");
  isAt("", "");
  chooseLevel((*save.dataLevelChallengeM)[15], "1|10015", LevelMode::Challenge);
  isAt("ice", "C3D2DF");
  // In this mode the region comes from the save, so the value has to be there before the level is
  // chosen and entered.
  save._jinji_sceneType = 7;
  chooseLevel((*save.dataLevelJinJiMoWuM)[0], "1|60000", LevelMode::JinJi);
  isAt("sand", "CCB884");
}

}  // namespace
}  // namespace game
