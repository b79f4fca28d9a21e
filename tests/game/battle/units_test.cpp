/*
 * Tries how placed units attack, reload, hide, heal and die. The fixture begins a level, a test
 * places its units, and enemies are then set at chosen spots around them and kept there. Running
 * the world lets units and enemies find each other, so some time has to pass between placing an
 * enemy and asking who holds or sees whom. Numbers of a unit are overwritten after it is placed,
 * since placing gives it its own.
 */
#include "battle/enemies/bullet_ai.h"
#include "battle/hud/ui_hp_slider.h"
#include "battle/units/tank_ai.h"
#include "engine/look/look.h"
#include "support/battle_test.h"

namespace game {
namespace {

constexpr int kMurkling = 1;

/// A raised cell with one unit, and enemies that stand where the test wants them.
class UnitsTest : public BattleTest {
 protected:
  UnitsTest() { begin("1|0"); }

  /// `way` leads from the unit to the enemy, seen in the direction in which the unit looks.
  EnemyAI& enemyAt(const TankAI& unit, const Vec3& way, RunMode mode = RunMode::Ground) {
    const auto before = enemies();
    send(kMurkling);
    const auto all = enemies();
    // The new enemy is the one not found in `before`, so those set up earlier stay as they are.
    EnemyAI& enemy =
        **std::ranges::find_if(all, [&](const auto& one) { return !std::ranges::count(before, one); });
    // It outlives the test's shots, stays where it is put and evades nothing.
    enemy._hp = enemy._allhp = 1e6f;
    enemy._speed = 0;
    enemy._dodge = 0;
    enemy.runMode = mode;
    // Turned by the way the model looks at this moment: {0, 0, 4} is four ahead, {0, 0, -6} six
    // behind. Turning the unit later doesn't move the enemy.
    enemy.object().setPosition(unit.object().position() + unit.model->rotation() * way);
    return enemy;
  }
};

TEST_F(UnitsTest, AttacksComeInRhythmAtAnySpeed) {
  TankAI& unit = place("13|1", "Px=0");
  world.run(0.1);
  // Only the TankSkills part is reset; the rest of the unit stays as placed.
  static_cast<TankSkills&>(unit) = {};  // they take the place of attacks
  unit._ratetime = 4;                   // twin guns strike twice in it
  unit._upRatetimeP = 0;
  enemyAt(unit, {0, 0, 4});
  struct Case {
    float timeScale, bonus, interval;
  };
  // Two strikes in 4 seconds are 2 apart, and a bonus of 1 halves that. With -0.95 the division 2
  // / 0.05 would give 40; the expected 20 is what -0.9 gives, so slowing has a limit. The time
  // scale changes nothing, as game time is measured.
  for (const Case& c : {Case{1.2f, 0, 2}, {1.2f, 1, 1}, {2.8f, 0, 2}, {1.2f, -0.95f, 20}}) {
    world.clock.setTimeScale(c.timeScale);
    unit._upRatetimeP = c.bonus;
    const auto nextAttack = [&] {
      for (const int before = unit.myUpDmgCount; unit.myUpDmgCount == before;) world.frame();
      return world.clock.gameTime();
    };
    // The first attack only starts the measuring: how much of the interval had already passed when
    // the bonus changed is unknown.
    const double first = nextAttack();
    EXPECT_NEAR(nextAttack() - first, c.interval, c.timeScale / 60 + 0.02)  // a frame and a step
        << "time scale " << c.timeScale << ", bonus " << c.bonus;
  }
}

TEST_F(UnitsTest, AMagazineHoldsSixAttacks) {
  TankAI& unit = place("13|1", "Px=0");
  unit._ratetime = 1;
  unit.reloadBullet = true;
  unit.buff_reloadBullet_Duration = 2.5f;  // whole seconds count
  enemyAt(unit, {0, 0, 4});
  world.clock.setTimeScale(1);
  // At two strikes a second six attacks take about 3 seconds. Without a reload there would be
  // about ten by now.
  world.run(5);
  EXPECT_EQ(unit.myUpDmgCount, 6);
  world.run(2.5);
  EXPECT_GT(unit.myUpDmgCount, 6);

  while (unit._timer > -50) world.frame();  // it reloads
  const int before = unit.myUpDmgCount;
  // The reload runs out while the unit is frozen. A second remains after that, in which it must
  // attack again.
  unit.Call_DeBuff_Frezz(4);  // longer than it reloads
  world.run(5);
  EXPECT_GT(unit.myUpDmgCount, before);
}

TEST_F(UnitsTest, WeaponsPickTheirTargets) {
  TankAI& unit = place("13|1", "Px=0");
  world.run(1);
  unit._ratetime = 1000;  // attacks only when told
  // With this interval the unit won't attack by itself, so `shootList` holds just what the call of
  // Atk below has chosen.
  unit._timer = 0;
  // They come one by one, with a little time between, so that the order in `enemylist` is known:
  // first, behind, beside. Their distances are 5, 6 and about 3.6, so the first one is neither the
  // nearest nor the farthest.
  EnemyAI& first = enemyAt(unit, {0, 0, 5});
  world.run(0.1);
  EnemyAI& behind = enemyAt(unit, {0, 0, -6});
  world.run(0.1);
  EnemyAI& beside = enemyAt(unit, {2, 0, 3});
  world.run(0.1);
  ASSERT_EQ(unit.enemylist.size(), 3);

  struct Case {
    AttackMode mode;
    Target target;
    std::vector<EnemyAI*> hit;
    BulletAI::Hit kind = BulletAI::One;
  };
  for (const Case& c : {Case{AttackMode::one, Target::firstEnemy, {&first}},
                        {AttackMode::one, Target::longDisEnemy, {&behind}},
                        {AttackMode::one, Target::nearDisEnemy, {&beside}},
                        {AttackMode::targetRange, Target::firstEnemy, {&first}, BulletAI::Explosion},
                        {AttackMode::followDelayRange, Target::firstEnemy, {&first}, BulletAI::Explosion},
                        {AttackMode::pingPong, Target::firstEnemy, {&first}, BulletAI::Bounce},
                        {AttackMode::inLine, Target::firstEnemy, {&first}},
                        {AttackMode::sectorRange, Target::firstEnemy, {&first, &beside}},
                        {AttackMode::myRange, Target::firstEnemy, {&first, &behind, &beside}}}) {
    unit.weaAtkMode = c.mode;
    unit.weaTarget = c.target;
    // Sector and line depend on where the unit looks. Seen towards `first`, `beside` is about 34
    // degrees off and within the sector, but not on the line.
    unit.LookAtTarget(first.object().position());
    unit.Atk(0);
    std::vector<EnemyAI*> hit;
    for (const auto& target : unit.shootList) hit.push_back(dynamic_cast<EnemyAI*>(target.get()));
    // Comparing the lists checks the order of the targets too.
    EXPECT_EQ(hit, c.hit) << "mode " << int(c.mode) << ", target " << int(c.target);
    EXPECT_EQ(unit.bullet_AtkID, c.kind) << "mode " << int(c.mode);
  }
}

TEST_F(UnitsTest, FlyingEnemiesPassUnitsOnTheGround) {
  addHero("11|1");
  // The fixture's battle began before this hero was added, so another one is needed.
  begin("1|0");
  TankAI& shield = place("11|1", "x=2");
  TankAI& shooter = place("13|1", "Px=0");
  world.run(1);
  enemyAt(shield, {0, 0, 2}, RunMode::Fly);
  enemyAt(shooter, {0, 0, 2}, RunMode::Fly);
  world.run(0.1);
  EXPECT_TRUE(shield.enemylist.empty());
  EXPECT_FALSE(shooter.enemylist.empty());
}

TEST_F(UnitsTest, HideUntilAnEnemyIsAlone) {
  TankAI& unit = place("13|1", "Px=0");
  world.run(1);
  const EnemyAI& held = enemyAt(unit, {0, 0, 2}, RunMode::Fly);
  world.run(0.1);
  ASSERT_EQ(unit.AttackMeCount(), 1);
  unit.SneakMe(true);
  // Hiding frees the enemy at once, and it doesn't take hold again though it stays just as near.
  EXPECT_TRUE(held.listTank.empty());
  world.run(3);
  EXPECT_TRUE(held.listTank.empty());
  enemyAt(unit, {0, 0, -6}, RunMode::Fly);
  world.run(2.5);
  EXPECT_FALSE(unit.sneak);
  EXPECT_EQ(unit.enemylist.size(), 2) << "also the one who was there before";
}

TEST_F(UnitsTest, RecoverWhileNobodyIsNear) {
  TankAI& unit = place("13|1", "Px=0");
  unit._hp = unit._allhp - 20;
  unit._hpRecover = 5;
  unit._talentBuff_hpRecover = 10;
  world.run(2.6);  // 3 seconds of the game
  EXPECT_FLOAT_EQ(unit._hp, unit._allhp - 5);
  enemyAt(unit, {0, 0, 4});
  // Five are missing now. They are regained with an enemy in sight, and health ends exactly at its
  // maximum.
  world.run(2.6);
  EXPECT_FLOAT_EQ(unit._hp, unit._allhp);
}

TEST_F(UnitsTest, BarsThatAreUsedAgainTellOfTheirNewUnit) {
  constexpr int kGale = 5;
  const auto layers = [](const TankAI& unit) {
    const Ref<Object> mark = unit.hpSlider->object().find("buff_5");
    return mark->activeSelf() ? mark->getBelow<Label>()->text : "";
  };
  TankAI& first = place("13|1", "Px=0");
  world.run(1);
  first.AddBuffLayer(kGale);
  first.AddBuffLayer(kGale);
  const Ref<Slider> bar = first.hpSlider;
  const Color charging = bar->object().get<UI_HpSlider>()->zsSlider->fillColor;
  bar->object().get<UI_HpSlider>()->zsSlider->fillColor = Color();  // it was full
  cell("Px=0").DestroyTank();

  const TankAI& second = place("9|1", "Px=1");
  // Unless the very same bar came back, the checks below would prove nothing.
  ASSERT_EQ(second.hpSlider, bar);
  EXPECT_EQ(layers(second), "");
  EXPECT_EQ(bar->object().get<UI_HpSlider>()->zsSlider->fillColor, charging);
  // This brings back the unit that `first` refers to, with a bar of its own; the layers belong to
  // the unit and not to the bar.
  place("13|1", "Px=0");
  EXPECT_EQ(layers(first), "2") << "it has them still";
}

TEST_F(UnitsTest, MarksThatAreUsedAgainLookLikeNew) {
  const auto ice = [](const TankAI& unit) { return unit.model->find("ice")->get<Model>(); };
  TankAI& first = place("13|1", "Px=0");
  TankAI& second = place("9|1", "Px=1");
  world.run(1);
  first.Call_DeBuff_Frezz(1);
  const Ref<Model> mark = ice(first);
  // The outline is changed while the ice is on the unit, so the mark would carry it to the next
  // one.
  first.ChangeOutLineColor();  // the player looks at somebody's range
  world.run(1.5);
  second.Call_DeBuff_Frezz(1);
  ASSERT_EQ(ice(second), mark);
  EXPECT_EQ(mark->outlineWidth, 0);
}

TEST_F(UnitsTest, TheDeadLeaveTheirCellAndTheirHeadIsLocked) {
  TankAI& unit = place("13|1", "Px=0");
  world.run(1);
  EnemyAI& enemy = enemyAt(unit, {0, 0, 2}, RunMode::Fly);
  world.run(0.1);
  unit.ToTaunt();
  ASSERT_EQ(unit.AttackMeCount(), 1);

  unit._hp = 30;
  // Far more than the 30 that are left; the last argument is what keeps it from hurting. The next
  // hit takes exactly 30, and health of zero is death.
  unit.SetDamage(500, false, 1, true);
  EXPECT_TRUE(unit.alive()) << "units don't hurt each other";
  unit.SetDamage(30, false, 1, false);
  EXPECT_FALSE(unit.alive());
  EXPECT_TRUE(enemy.listTank.empty());
  EXPECT_FALSE(cell("Px=0").tankAI);
  EXPECT_TRUE(unit.myHeadBtn->b_buttonLock);

  unit.SetDamage(100, true, 0, false);
  EXPECT_FALSE(unit.alive()) << "it can't be healed any more";
  place("13|1", "Px=0");
  EXPECT_FLOAT_EQ(unit._hp, unit._allhp);

  cell("Px=0").DestroyTank();
  // Taken off its cell, the unit is alive but out of play, and even this much must not count.
  unit.SetDamage(1e6f, false, 1, false);
  EXPECT_TRUE(unit.alive()) << "a late shot hurt it off the field";
}

}  // namespace
}  // namespace game
