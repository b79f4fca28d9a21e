// The commander's skills, as the player uses them.
#include "app/script/script_player.h"
#include "battle/enemies/mine.h"
#include "battle/field/standstill.h"
#include "battle/hud/skill_button.h"
#include "battle/hud/ui_alter_choices.h"
#include "battle/hud/ui_role_chat.h"
#include "battle/units/tank_ai.h"
#include "engine/base/random.h"
#include "engine/ui/input.h"
#include "engine/ui/ui.h"
#include "rules/commands.h"
#include "rules/enemy_in_force.h"
#include "support/battle_test.h"

namespace game {
namespace {

using namespace commands;
constexpr int kMurkling = 1;

class CommanderSkillsTest : public BattleTest {
 protected:
  // The two skills are saved before the battle begins, since its buttons are set up from them.
  void beginWith(int first, int second) {
    save._userSkill_ID1 = first;
    save._userSkill_ID2 = second;
    begin("1|0");
    world.run(1);
    world.clock.setTimeScale(1);
  }
  SkillButton& button(std::size_t slot) { return *GameManager::gameManager->skillButtons.at(slot); }
  // Press and release get a frame each, because the interface would miss a button that goes down
  // and up within one. The last frame lets the effect show.
  void tap(Vec2 screen) {
    for (const bool down : {true, false}) {
      world.input().movePointer(screen);
      world.input().pressButton(0, down);
      world.frame();
    }
    world.frame();
  }
  void press(std::size_t slot) {
    Vec2 at{0, 0};
    // A failed assertion leaves press only; the test that called it goes on.
    ASSERT_TRUE(world.ui().screenPointOf(button(slot).object(), at));
    tap(at);
  }
  void tapAt(const Vec3& place) { tap(GameManager::gameManager->mainCamera->worldToScreen(place)); }
  bool isArmed() const { return GameManager::b_userSkillPointer; }
  // An enemy that all but stands still: its goal is 90 units away and its speed 0.1. It can't
  // dodge, and with 1000 health the damage can be read off directly.
  EnemyAI& put(const Vec3& at) {
    EnemyAI& enemy = *EnemyOpen::me->GetWayPointSet(kMurkling, {.waypoints = {at + Vec3(90, 0, 0)}}, at);
    enemy._hp = enemy._allhp = 1000;
    enemy._speed = 0.1f;
    enemy._dodge = 0;
    return enemy;
  }
  // Enemies walk along road_ but not over ground_, which matters for mines.
  const Vec3 ground_{2, 0.3f, 0}, road_{2, 0.1f, 4};
};

TEST_F(CommanderSkillsTest, AShotNeedsAnEnemyAndThenTime) {
  beginWith(kShot, kDrill);
  EnemyAI& enemy = put(ground_);
  press(0);
  tapAt(ground_ + Vec3(12, 0, 0));
  EXPECT_TRUE(isArmed()) << "nobody was hit";
  // 1.2 units beside the enemy still hits, while 12 above didn't. The hit takes 300 of 1000 and
  // halves the speed of 0.1.
  tapAt(enemy.hitPosition->position() + Vec3(1.2f, 0, 0));
  EXPECT_FALSE(isArmed()) << "the cross surrounds it";
  EXPECT_FLOAT_EQ(enemy._hp, 700);
  EXPECT_FLOAT_EQ(speedOf(enemy), 0.05f);

  press(0);
  EXPECT_FALSE(isArmed()) << "locked";
  world.run(button(0).lockTime);
  press(0);
  EXPECT_TRUE(isArmed());
  press(1);
  // The drill has nothing to aim at, so its button arms nothing and merely puts the shot away.
  EXPECT_FALSE(isArmed()) << "the other one works all the time";
}

TEST_F(CommanderSkillsTest, MinesStandUntilTheyExplode) {
  beginWith(kMine, kShot);
  SkillButton& mines = button(0);
  mines._countMax = 1;
  press(1);
  // With the shot armed, this press only disarms; the mine needs the next one.
  press(0);
  EXPECT_FALSE(isArmed()) << "puts the other command away";
  press(0);
  tapAt(ground_);
  EXPECT_TRUE(isArmed()) << "no enemy walks there";
  tapAt(road_);
  // The first number tells how many more can be laid, so it is 0 while the mine lies there and 1
  // again after it has burst.
  EXPECT_EQ(mines.tx_Count->text, "0/1");
  world.run(mines.lockTime + 0.1);
  press(0);
  EXPECT_FALSE(isArmed()) << "no more can stand";

  // At 2.8 units the enemy doesn't set the mine off by touch, but the burst reaches it.
  EnemyAI& enemy = put(road_ + Vec3(2.8f, 0, 0));  // beside it
  press(1);
  tapAt(road_ + Vec3(0, 0.75f, 0));
  world.run(0.3);
  EXPECT_EQ(mines.tx_Count->text, "1/1");
  // 250 damage times 1.5 is 375, so at most 625 health is left; the shot itself may take some
  // more.
  EXPECT_LE(enemy._hp, 1000 - 250 * 1.5f) << "shot at, it explodes harder";
}

TEST_F(CommanderSkillsTest, ExplainThemselvesToAPointerThatRests) {
  beginWith(kShot, kMine);
  Vec2 at{0, 0};
  ASSERT_TRUE(world.ui().screenPointOf(button(0).object(), at));
  world.input().movePointer(at);
  world.run(0.6);
  EXPECT_TRUE(button(0).tip->active());
  press(0);
  EXPECT_TRUE(isArmed()) << "one press is enough, whatever was read";
  EXPECT_FALSE(button(0).tip->active());
}

TEST_F(CommanderSkillsTest, WaitingTimesStandStillWhileTheBattleDoes) {
  beginWith(kMine, kShot);
  press(0);
  tapAt(road_);
  Standstill::battle.hold(world.create("reader"));
  // Twice the waiting time passes during the standstill and none of it counts: afterwards the full
  // time is still needed.
  world.run(button(0).lockTime * 2);
  EXPECT_TRUE(button(0).buttonLock);
  Standstill::battle.reset();
  SaveManager::gamePause = false;
  world.run(button(0).lockTime);
  EXPECT_FALSE(button(0).buttonLock);
}

TEST_F(CommanderSkillsTest, BiggerBarrelsHurtMore) {
  beginWith(kMine, kDrill);
  UI_AlterChoices& choices = *UI_AlterChoices::me;
  // A draw of 0.3 among five choices gives 0.3 * 5 = 1.5, thus index 1, the second.
  constexpr float kSecondOfFive = 0.3f;
  world.random().expect({kSecondOfFive});
  choices.AlterChoiceSet();
  ASSERT_EQ(choices.offers[0].title->text, "Bigger Barrel");
  choices.offers[0].button->press();
  world.run(1);
  Vec2 over{0, 0};
  ASSERT_TRUE(world.ui().screenPointOf(button(0).object(), over));
  world.input().movePointer(over);
  world.run(1);
  // The text has to name the improved values: 150 * 1.35 = 202.5 and 10% * 1.35 = 13.5%.
  EXPECT_EQ(
      button(0).tx_tipDes->text,
      "Bursts when an enemy touches it: 202.5 damage plus 13.5% of health, and 50% slower for 3 s, for all "
      "around. Up to 3 can stand at once.");
  press(0);
  tapAt(road_);
  const EnemyAI& enemy = put(road_);
  world.run(0.5);
  // 150 plus a tenth of 1000 health is 250; times 1.35 that takes 337.5 and leaves 662.5.
  EXPECT_FLOAT_EQ(enemy._hp, 1000 - (150 + 100) * 1.35f);
}

TEST_F(CommanderSkillsTest, HelpersGetWhatTheirImprovementsSay) {
  struct Worth {
    float health, damage, range, strikesBack, stands, wait;
    int holds;
  };
  /// `choice` of the five that a command has; 0 for none.
  const auto worthOf = [this](int command, int choice) {
    const char* const place = command == kDecoy ? "x=3" : "Px=0";
    // Every call begins a new battle, so improvements don't add up from one comparison to the
    // next.
    beginWith(command, kDrill);
    if (choice > 0) {
      // The middle of the choice's fifth: 0.1 for the first, 0.9 for the fifth, well away from the
      // borders where rounding could pick a neighbour.
      world.random().expect({0.2f * float(choice) - 0.1f});
      UI_AlterChoices::me->AlterChoiceSet();
      UI_AlterChoices::me->offers[0].button->press();
      world.run(1);
    }
    press(0);
    tapAt(cell(place).object().position());
    world.run(1);
    const TankAI& unit = *cell(place).tankAI;
    return Worth{unit._allhp,     1 + unit._upDamageP, unit.reach(),       unit.buff_antiTrue_Value,
                 unit._sumonLife, button(0).lockTime,  unit._attackMeCount};
  };
  const Worth decoy = worthOf(kDecoy, 0), turret = worthOf(kTurret, 0);
  EXPECT_EQ(decoy.holds, 5);
  EXPECT_EQ(decoy.stands, 20);
  EXPECT_FLOAT_EQ(worthOf(kDecoy, 1).wait, decoy.wait * 0.8f);
  EXPECT_FLOAT_EQ(worthOf(kDecoy, 2).health, decoy.health * 1.3f);
  EXPECT_EQ(worthOf(kDecoy, 3).holds, 6);
  EXPECT_GT(worthOf(kDecoy, 4).strikesBack, decoy.strikesBack);
  EXPECT_EQ(worthOf(kDecoy, 5).stands, 25);
  // Damage is compared as 1 plus the bonus, so this improvement adds 0.3 to the sum, while health
  // and range are multiplied.
  EXPECT_FLOAT_EQ(worthOf(kTurret, 2).damage, turret.damage + 0.3f);
  EXPECT_FLOAT_EQ(worthOf(kTurret, 3).range, turret.range * 1.15f);
  EXPECT_EQ(worthOf(kTurret, 4).stands, 25);
}

TEST_F(CommanderSkillsTest, DecoysNeedAFreeCellOnTheGround) {
  beginWith(kDecoy, kShot);
  addHero("11|1");
  button(0)._upTankHp = 0.5f;
  const Vec3 free = cell("x=3").object().position(), raised = cell("Px=0").object().position();
  press(0);
  tapAt(raised);
  EXPECT_TRUE(isArmed());
  tapAt(free);
  ASSERT_FALSE(isArmed());
  const Ref<TankAI> decoy = cell("x=3").tankAI;
  ASSERT_TRUE(decoy);
  EXPECT_EQ(decoy->_myLine, kStrawSailor);
  world.run(0.2);
  // The added health isn't there yet at 0.2 s. Measured now and again 0.3 s later, it shows as a
  // factor of 1.5.
  const float before = decoy->_allhp;
  world.run(0.3);
  EXPECT_FLOAT_EQ(decoy->_allhp, before * 1.5f);

  // Unlocked by hand, so that only the taken cell can be the reason for a refusal.
  button(0).buttonLock = false;
  press(0);
  tapAt(free);
  EXPECT_TRUE(isArmed()) << "taken";
  // A decoy stands for 20 s; the reference turns empty once it is destroyed.
  world.run(21);
  EXPECT_FALSE(decoy) << "its time is over";
}

TEST_F(CommanderSkillsTest, AreasReachEverybodyInside) {
  beginWith(kIce, kHealing);
  // The enemies stand 4 and 9 units from the centre, one on each side of the area's border.
  EnemyAI &near = put(ground_ + Vec3(4, 0, 0)), &far = put(ground_ + Vec3(9, 0, 0));
  press(0);
  tapAt(ground_);
  EXPECT_FLOAT_EQ(near._hp, 920);
  EXPECT_TRUE(near.freezStart);
  EXPECT_FLOAT_EQ(far._hp, 1000);

  TankAI& shooter = place("13|1", "Px=0");
  world.run(0.7);
  shooter._hp = shooter._allhp / 2;
  press(1);
  tapAt(shooter.object().position());
  // Half, plus a quarter, plus a first 3%: 0.5 + 0.25 + 0.03 = 0.78.
  EXPECT_FLOAT_EQ(shooter._hp, shooter._allhp * 0.78f) << "a quarter, and a little every second from now on";
  EXPECT_FALSE(world.find("upgrades")->child("window")->active()) << "that tap wasn't for the unit";
}

TEST_F(CommanderSkillsTest, WhoeverTurnsToAHeroPutsTheCommandAway) {
  beginWith(kDecoy, kIce);
  ScriptPlayer player;
  for (const char* const turns : {"click head 0", "drag head 0 to cell 0"}) {
    press(0);
    ASSERT_TRUE(isArmed());
    player.play(turns);
    EXPECT_FALSE(isArmed()) << turns;
    // Lets the click or drag finish before the next round arms the button again.
    player.play("wait 0.5");
  }
}

TEST_F(CommanderSkillsTest, TheFirstThatCanBeUsedAsksForItWhenEnemiesPass) {
  beginWith(kMine, kIce);
  const UI_RoleChat& chat = *UI_RoleChat::me;
  // Lets one enemy pass the reminding spot and returns where the bubble's tail points across the
  // screen, or 0 if nobody speaks. The enemy is killed at once so that it can't cause the next
  // reminder.
  const auto placeOfTail = [&] {
    world.run(6);  // nobody asks twice in a row
    EnemyAI& enemy = put(world.find("remind_0")->position());
    world.run(0.1);
    enemy.SetDamage(1e6f, 100, {});
    return chat.bubble->active() ? chat.bubble->anchoredPosition().x + chat.tail->anchoredPosition().x : 0;
  };
  const float overMines = placeOfTail();
  EXPECT_GT(overMines, 0);
  button(0)._count = button(0)._countMax;  // all of them lie there
  EXPECT_GT(placeOfTail(), overMines) << "over the other one";
  button(1).buttonLock = true;
  // The first command has no mine left and the second is locked, so there is nothing to ask for.
  EXPECT_EQ(placeOfTail(), 0);
}

}  // namespace
}  // namespace game
