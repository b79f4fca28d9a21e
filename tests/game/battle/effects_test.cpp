// What skills, talents, devices and geniuses do to the unit that has them, moment by moment.
#include <map>
#include <random>

#include "battle/raised_attribute.h"
#include "battle/units/tank_ai.h"
#include "support/skills_battle.h"

namespace game {
namespace {

// Helpers that make one effect visible. Units are placed without chances of their own, and the
// waiting helpers stop in the frame in which an attack or skill is counted, so that a test can
// read attributes before the next one changes them.
class EffectsTest : public SkillsTest {
 protected:
  /// A unit that always has this effect of a skill, and plain attacks once a second.
  TankAI& placeWithSkill(int typeID, float share, int points = 0, const std::string& cellName = "Px=0") {
    const PassiveSkillDataClass effect{._typeID = typeID, ._float = share, ._int = points};
    TankAI& unit = placeWith(skill(TriggerIs::always, 0, effect, 99), cellName);
    // Without critical hits, dodges and blocks the numbers in the tests are exact. Tests that need
    // one of them set it themselves afterwards.
    unit._crit = unit._dodge = unit._block = 0;
    return unit;
  }
  template <class Condition>
  void soon(Condition isTrue) {
    // Five seconds of game time is the limit. A condition that never comes true then fails the
    // check below instead of hanging the test.
    const double end = world.clock.gameTime() + 5;
    while (!isTrue() && world.clock.gameTime() < end) world.frame();
    EXPECT_TRUE(isTrue());
  }
  void nextAttack(const TankAI& unit) {
    // Waits for the counter to change, which tells that an attack was counted, not that its hit
    // has landed. Tests that look at the consequences run the world a little longer.
    const int before = unit.myUpDmgCount;
    soon([&] { return unit.myUpDmgCount != before; });
  }
  /// The next attack is a skill instead.
  void nextSkill(TankAI& unit, bool isOverAtOnce = true) {
    // Skill IDs count from 1 and slots from 0, so ID 5 is slot 4. The assignment also puts the
    // other fields of the slot's data back to their defaults.
    unit.slots[4].data = {.noAni = isOverAtOnce};
    unit.callSkillIDList = {5};
    unit.b_mustTriSkill = true;
    // Cleared first, so that a 5 left from an earlier skill isn't taken for the new one.
    unit.re_triggerID = 0;
    soon([&] { return unit.re_triggerID == 5; });
  }
  // The third argument is 100 where a hit has to land. Tests that want a dodge pass 0 there and
  // raise _dodge instead.
  void hurt(TankAI& unit, float damage) { unit.SetDamage(damage, false, 100, false); }
};

// ---- Skills

TEST_F(EffectsTest, DamageGrowsWhileEnemiesAreNear) {
  TankAI& unit = placeWithSkill(27, 0.01f);
  const float before = unit._upDamageP;
  EnemyAI& enemy = enemyBefore(unit);
  world.run(7.5);
  // The share of 0.01 is added about once a second. After 7.5 seconds that is 6 or 7 steps, and
  // the tolerance accepts both.
  EXPECT_NEAR(unit._upDamageP, before + 0.065f, 0.006f);
  enemy._hp = 1;
  enemy.SetDamage(10, 100, {});
  world.run(3);
  // The gain goes faster than it came: three seconds after the enemy's death at most one step of
  // 0.01 may be left.
  EXPECT_NEAR(unit._upDamageP, before, 0.011f);
}

TEST_F(EffectsTest, EnemiesInRangeMakeStronger) {
  TankAI& unit = placeWithSkill(48, 0.1f);
  const float defence = unit._defenWL;
  enemyBefore(unit);
  EnemyAI& second = enemyBefore(unit);
  // The shares of two enemies are added up before they multiply the defence, giving 1.2. When one
  // falls it is 1.1 of the original value, so nothing is left over from the earlier product.
  EXPECT_FLOAT_EQ(unit._defenWL, defence * 1.2f);
  second.SetDamage(2e6f, 100, {});
  world.run(0.1);
  EXPECT_FLOAT_EQ(unit._defenWL, defence * 1.1f);

  TankAI& striker = placeWithSkill(91, 0.1f);
  const float damage = striker._upDamageP;
  enemyBefore(striker);
  enemyBefore(striker);
  // This effect counts the enemies when the unit attacks: two of them at 0.1 give 0.2.
  nextAttack(striker);
  EXPECT_FLOAT_EQ(striker._upDamageP, damage + 0.2f);

  TankAI& caster = placeWithSkill(90, 0.1f);
  enemyBefore(caster);
  enemyBefore(caster);
  // The skill must still be going on when _crit is read, hence false. _crit was set to 0 on
  // placing, so the 0.2 comes from the two enemies alone.
  nextSkill(caster, false);
  EXPECT_FLOAT_EQ(caster._crit, 0.2f);
}

TEST_F(EffectsTest, ACrowdMakesSkillsCertain) {
  // Here the whole number matters and the share is 0: it is how many enemies make a crowd. One
  // isn't enough, the second is.
  TankAI& unit = placeWithSkill(109, 0, 2);
  enemyBefore(unit);
  EXPECT_FALSE(unit.b_mustTriSkill);
  enemyBefore(unit);
  EXPECT_TRUE(unit.b_mustTriSkill);
}

TEST_F(EffectsTest, UnitsOnTheFieldMakeFaster) {
  const TankAI& unit = placeWithSkill(101, 0.05f);
  const float alone = unit._upRatetimeP;
  // The partner is moved 80 units away to show that distance doesn't count. Removing it takes back
  // exactly what it gave.
  place("9|1", "Px=1").object().setPosition(unit.object().position() + Vec3(80, 0, 0));
  EXPECT_FLOAT_EQ(unit._upRatetimeP, alone + 0.05f) << "wherever they stand";
  cell("Px=1").DestroyTank();
  EXPECT_FLOAT_EQ(unit._upRatetimeP, alone);
}

TEST_F(EffectsTest, SkillChanceGrowsUntilASkillFires) {
  TankAI& unit = placeWithSkill(72, 0.05f);
  enemyBefore(unit);
  const float before = unit._addTriSkillPer;
  nextAttack(unit);
  nextAttack(unit);
  // Two attacks without a skill add 0.05 each. The skill then takes back the whole sum and not
  // just the last step.
  EXPECT_FLOAT_EQ(unit._addTriSkillPer, before + 0.1f);
  nextSkill(unit);
  EXPECT_FLOAT_EQ(unit._addTriSkillPer, before);
}

TEST_F(EffectsTest, HitsAreAnswered) {
  TankAI& dodger = placeWithSkill(75, 0.5f);
  const float damage = dodger._damageWL;
  // A dodge of 10 is far above certainty, and the hit is sent with 0 as its third argument, so it
  // is dodged.
  dodger._dodge = 10;
  dodger.SetDamage(10, false, 0, false);
  // The bonus is cut to a whole number: a damage of 101 would gain 50, not 50.5.
  EXPECT_FLOAT_EQ(dodger._damageWL, damage + std::trunc(damage / 2));

  PassiveSkillDataClass recovery{._typeID = 77, ._float = 0.1f};
  TankAI& unit = placeWith(skill(TriggerIs::always, 0, recovery, 99));
  unit._hp = unit._allhp;
  unit._block = unit._dodge = 0;
  hurt(unit, 0.5f * unit._allhp);
  world.run(2.5);
  // The hit leaves half of the health, and three portions of a tenth have come back after 2.5
  // seconds: 0.5 + 0.3 = 0.8.
  EXPECT_NEAR(unit._hp / unit._allhp, 0.8f, 0.01f);
}

TEST_F(EffectsTest, CriticalHitsLeadToMore) {
  TankAI& unit = placeWithSkill(76, 0.3f);
  const float before = unit._upDamageP;
  enemyBefore(unit);
  unit._crit = 1;
  nextAttack(unit);
  // The bonus follows from the hit and not from the start of the attack, so the hit gets time to
  // land.
  world.run(0.5);
  EXPECT_FLOAT_EQ(unit._upDamageP, before + 0.3f);

  TankAI& second = placeWithSkill(106, 0.4f);
  enemyBefore(second);
  EnemyAI& other = enemyBefore(second);
  other.object().setPosition(other.object().position() + Vec3(0, 0, 3));
  const float hp = other._hp;
  second._crit = 1;
  nextAttack(second);
  world.run(0.7);
  EXPECT_LT(other._hp, hp);
}

TEST_F(EffectsTest, AttacksShield) {
  TankAI& unit = placeWithSkill(108, 0.5f, 30);
  enemyBefore(unit);
  soon([&] { return unit._offsetDefen > 0; });
  // The whole number is the percentage and the share is the duration: 30 becomes 0.3 for half a
  // second. Attacks are a second apart, so no new shield hides the end of this one after 0.6
  // seconds.
  EXPECT_FLOAT_EQ(unit._offsetDefen, 0.3f);
  world.run(0.6);
  EXPECT_FLOAT_EQ(unit._offsetDefen, 0);
}

// ---- Talents, as a core gives them

class TalentsTest : public EffectsTest {
 protected:
  // Puts a single talent into the save and starts a battle with it. The table row and the hero's
  // talents are changed before begin, so that the unit is built with them. The chances are cleared
  // last, after the unit had a second to settle.
  TankAI& placeWithTalent(int row, float value, const std::string& hero = "13|1",
                          const std::string& cellName = "Px=0") {
    // The table keeps its values as text, so the number is written in that form.
    save.dataTalent->Table.Rows[std::size_t(row)]._att = std::to_string(value);
    save.dic_ChKey_TalentID_QualityID[hero][std::to_string(row) + "=a"] = 0;
    if (!std::ranges::count(save.inTeamList, hero)) addHero(hero);
    begin("1|0");
    world.clock.setTimeScale(1);
    TankAI& unit = place(hero, cellName);
    world.run(1);
    unit._crit = unit._dodge = unit._block = 0;
    return unit;
  }
};

TEST_F(TalentsTest, ThornsHurtWhoIsNear) {
  TankAI& unit = placeWithTalent(13, 0.1f);
  EnemyAI& enemy = enemyBefore(unit);
  // Holds back the unit's own attacks, so that whatever the enemy loses comes from the thorns.
  unit._timer = -100;
  const float before = enemy._hp;
  int answers = 0;
  for (int i = 0; i < 200; ++i) {
    const float hp = enemy._hp;
    // Refilled before each hit, so that 200 hits don't wear the unit down.
    unit._hp = unit._allhp;
    hurt(unit, 1);
    answers += enemy._hp < hp;
  }
  // An answer comes half of the time. With 200 hits the standard deviation is about 7, so a
  // tolerance of 30 is more than four of them and chance hardly ever breaks the test.
  EXPECT_NEAR(answers, 100, 30);
  EXPECT_NEAR(before - enemy._hp, float(answers) * unit._allhp * 0.05f, 100);
}

TEST_F(TalentsTest, CriticalHitsHealByChance) {
  // A value of 1 makes the healing certain, so one critical hit is enough to see it.
  TankAI& unit = placeWithTalent(52, 1);
  enemyBefore(unit);
  unit._crit = 1;
  unit._hp = 0.5f * unit._allhp;
  nextAttack(unit);
  world.run(0.5);
  // Starting from 0.5, the healing has to be more than 4 percent of full health.
  EXPECT_GT(unit._hp, 0.54f * unit._allhp);
}

TEST_F(TalentsTest, FasterSkillsAreDamageOnTheGround) {
  TankAI& unit = placeWithTalent(60, 0.5f, "17|1", "x=3");
  const float before = unit._upDamageP;
  unit._upSkillEFP += 0.2f;
  unit.ResetTank();
  // Half of the added 0.2 becomes damage. This is worked out in ResetTank, so the second 0.2
  // changes nothing until the next reset. The total is then 0.4 * 0.5 = 0.2, which replaces the
  // first 0.1 and isn't added to it.
  EXPECT_FLOAT_EQ(unit._upDamageP, before + 0.1f);
  unit._upSkillEFP += 0.2f;
  world.run(0.1);
  EXPECT_FLOAT_EQ(unit._upDamageP, before + 0.1f);
  unit.ResetTank();
  EXPECT_FLOAT_EQ(unit._upDamageP, before + 0.2f);
}

// ---- Each effect of a talent, device, genius or disposition, at its moment

class OwnEffectsTest : public EffectsTest {
 protected:
  // The battle is already running when a test starts. Tests that need another hero add it and call
  // begin again before they place anyone.
  OwnEffectsTest() { begin("1|0"); }

  /// A unit without anything of its own, and calm: attacks come only when told.
  TankAI& calmUnit() {
    TankAI& unit = place("13|1", "Px=0");
    world.clock.setTimeScale(1);
    world.run(1);
    // Assigns to the TankSkills part of the unit alone. The rest of the unit stays, and the lines
    // below give it round numbers.
    static_cast<TankSkills&>(unit) = {};
    unit._hp = unit._allhp = 1000;
    unit._damageWL = unit._damageSaveWL = unit._zhuDamage = 100;
    unit._damageYS = unit._damageSaveYS = 1;
    unit._defenWL = unit._defenYS = 50;
    unit._crit = unit._dodge = unit._block = unit._upDamageP = unit._upRatetimeP = 0;
    // Keeps the next attack of its own out of the time that the tests run.
    unit._ratetime = 1000;
    return unit;
  }
};

TEST_F(OwnEffectsTest, ChangeAttributesForATime) {
  using Act = void (*)(TankAI&);
  const Act hit = [](TankAI& unit) { unit.SetDamage(10, false, 100, false); };
  // Leaves 250 of 1000, which is low enough for the effects of badly hurt units.
  const Act wound = [](TankAI& unit) { unit.SetDamage(750, false, 100, false); };
  const Act heal = [](TankAI& unit) { unit.SetDamage(10, true, 0, false); };
  // The dodge is raised for this one hit and then cleared, so that later cases are hit as usual.
  // Blocking works the same way.
  const Act dodge = [](TankAI& unit) {
    unit._dodge = 10;
    unit.SetDamage(10, false, 0, false);
    unit._dodge = 0;
  };
  const Act block = [](TankAI& unit) {
    unit._block = 10;
    unit.SetDamage(10, false, 0, false);
    unit._block = 0;
  };
  const Act attack = [](TankAI& unit) { unit.happened(Moment::AttackBegins); };
  // Three hits multiply the value: talents 61 and 62 turn 0.1 into 0.3.
  const Act castAtMany = [](TankAI& unit) { unit.happened(Moment::HitsCounted, {.count = 3, .skill = 1}); };
  const Act miss = [](TankAI& unit) { unit.happened(Moment::Missed); };
  const Act lose = [](TankAI& unit) { unit.happened(Moment::HelperGone); };
  // Four kills together give the value once: 0.2, not 0.8.
  const Act kill4 = [](TankAI& unit) {
    for (int i = 0; i < 4; ++i) unit.happened(Moment::Killed);
  };
  // One row of the table: the effect and its value, what sets it off, the attribute to watch, the
  // expected change and how long it lasts. With 0 seconds, or with 100 and more, the end isn't
  // tested.
  struct Case {
    EffectID id;
    float value;
    Act act;
    float TankAI::*attribute;
    float change, seconds;
  };
  TankAI& unit = calmUnit();
  for (const Case& c : std::initializer_list<Case>{
           {talent(12), 0.2f, block, &TankAI::_upDamageP, 0.2f, 6},
           {talent(36), 0.2f, block, &TankAI::_upRangeP, 0.2f, 1200},
           {device(31), 0.2f, block, &TankAI::_defenWL, 10, 10},
           {device(30), 0.2f, dodge, &TankAI::_upRatetimeP, 0.2f, 6},
           {device(27), 0.2f, heal, &TankAI::_defenYS, 10, 8},
           {device(28), 0.15f, heal, &TankAI::_damageWL, 1, 0},
           {talent(23), 0.2f, wound, &TankAI::_crit, 0.2f, 0},
           {talent(24), 0.2f, wound, &TankAI::_upSkillDmgPDZBF, 0.2f, 0},
           {talent(25), 0.2f, wound, &TankAI::_upSkillEFPJianHua, 0.2f, 0},
           {disposition(1), 0.05f, wound, &TankAI::_offsetDefen, 0.05f, 0},
           {talent(15), 0.2f, hit, &TankAI::_houfaDmgUpP, 0.2f, 0},
           {talent(16), 0.2f, lose, &TankAI::_fuchouDmgUpP, 0.2f, 0},
           {talent(40), 0.2f, lose, &TankAI::_upSkillEFP, 0.2f, 9.6f},
           {talent(29), 0.2f, miss, &TankAI::_upDamageP, 0.2f, 1200},
           {talent(48), 0.2f, miss, &TankAI::_upHitRateP, 0.2f, 1200},
           {talent(54), 0.2f, kill4, &TankAI::_upRatetimeP, 0.2f, 10},
           {talent(55), 0.2f, kill4, &TankAI::_crit, 0.2f, 10},
           {talent(61), 0.1f, castAtMany, &TankAI::_upSkillDmgP, 0.3f, 8},
           {talent(62), 0.1f, castAtMany, &TankAI::_upRatetimeP, 0.3f, 10},
           {talent(41), 0.1f, attack, &TankAI::_crit, 0.1f, 0},
           {talent(44), 1, attack, &TankAI::_upDamageP, 0.6f, 1200},
           {device(36), 1, attack, &TankAI::_critDamageP, 0.5f, 6},
           {device(26), 0.2f, attack, &TankAI::_upDamageP, 0.2f, 1200},
           {bond(12), 1, attack, &TankAI::_upDamageP, 0.5f, 1200},
           {talent(50), 0.1f, [](TankAI& one) { one.happened(Moment::PartnersChanged, {.count = 2}); },
            &TankAI::_critDamageP_frmTalent, 0.2f, 0}}) {
    // All cases share one unit, so the health that a wound took is given back first.
    unit._hp = unit._allhp;
    unit.ownEffects.gain(c.id, c.value);
    // Read after the effect is gained, so that only what the act changes is measured.
    const float before = unit.*c.attribute;
    c.act(unit);
    EXPECT_NEAR(unit.*c.attribute, before + c.change, 1e-4) << "effect " << c.id.source << " " << c.id.number;
    if (c.seconds > 0 && c.seconds < 100) {
      world.run(c.seconds + 0.1);
      EXPECT_NEAR(unit.*c.attribute, before, 1e-4) << "effect " << c.id.source << " " << c.id.number;
    }
    // A value of 0 takes the effect away. Otherwise it would answer the acts of the following
    // cases too.
    unit.ownEffects.gain(c.id, 0);
  }
}

TEST_F(OwnEffectsTest, GroupsAreStruckAgain) {
  TankAI& unit = calmUnit();
  // The unit now has 1 of the first kind of damage and 100 of the second.
  std::swap(unit._damageWL, unit._damageYS);
  unit.ownEffects.gain(talent(21), 0.5f);
  unit.ownEffects.gain(talent(65), 0.1f);
  std::vector<Ref<Fighter>> hit;
  for (int i = 0; i < 3; ++i) {
    EnemyAI& enemy = enemyBefore(unit);
    // These calls report 0, 1 and 2 targets. The one after the loop is the first with three.
    unit.happened(Moment::TargetsKnown, {.targets = &hit, .amount = 100});
    hit.push_back(enemy);
  }
  const EnemyAI& enemy = dynamic_cast<EnemyAI&>(*hit.front());
  const float before = enemy._hp;
  unit.happened(Moment::TargetsKnown, {.targets = &hit, .amount = 100});
  // The second strike comes later, so the effect needs its own copy of the targets. Emptying the
  // list at once proves that it has one.
  hit.clear();  // the list is the caller's
  EXPECT_TRUE(enemy.bleedStart);
  world.run(0.7);
  const float bled = enemy._hp;
  world.run(0.2);
  // The strike falls between 0.7 and 0.9 seconds after the report, and 0.5 of the amount of 100 is
  // 50.
  EXPECT_LE(enemy._hp, bled - 50);
  EXPECT_LT(bled, before + 1);
}

TEST_F(OwnEffectsTest, AFirstEnemyMakesADuel) {
  TankAI& unit = calmUnit();
  unit.weaAtkMode = AttackMode::targetRange;
  unit.ownEffects.gain(genius(59), 0.25f);
  std::string damage;
  // Writes down the damage after each arrival and each death, so that one text at the end shows
  // the whole course.
  const auto note = [&] { damage += std::to_string(int(unit._damageWL)) + " "; };
  std::vector<Ref<EnemyAI>> enemies;
  for (int i = 0; i < 3; ++i) {
    enemies.push_back(enemyBefore(unit));
    note();
  }
  for (const Ref<EnemyAI>& enemy : enemies) {
    enemy->SetDamage(2e6f, 100, {});
    world.run(0.1);
    note();
  }
  // The first enemy raises 100 to 125, and the next two add nothing. With its death the bonus ends
  // and doesn't pass on to those who remain.
  EXPECT_EQ(damage, "125 125 125 100 100 100 ");
}

TEST_F(OwnEffectsTest, HitsAndBlocksAreAnswered) {
  TankAI& unit = calmUnit();
  const EnemyAI& enemy = enemyBefore(unit);
  unit.buff_antiHalo = unit.buff_antiBlockHalo = true;
  unit.buff_antiTrue_Value = 0.2f;
  const auto answer = [&](float block) {
    const float before = enemy._hp;
    unit._hp = unit._allhp;
    unit._block = block;
    unit.SetDamage(10, false, 100, false);
    // The answer is 0.2 of a damage of 100, not of the 10 that hit the unit. A block adds a second
    // answer of 20.
    return std::round(before - enemy._hp);
  };
  EXPECT_EQ(answer(0), 20);
  EXPECT_EQ(answer(10), 40) << "blocked: once for the hit and once for the block";
}

TEST_F(OwnEffectsTest, TheNextShieldWaitsForTheEndOfTheFirst) {
  TankAI& unit = calmUnit();
  const auto hit = [&](float damage) { unit.SetDamage(damage, false, 100, false); };
  unit._offsetDefen = 0.5f;
  hit(40);
  EXPECT_EQ(unit._hp, 980) << "half of it was softened";
  unit._offsetDefen = 0;
  unit._hp = 1000;
  unit.Call_Buff_ShieldAll(100, 8);
  // Ignored while the first shield stands, although it is the larger one.
  unit.Call_Buff_ShieldAll(150, 8);
  EXPECT_EQ(unit.use_shieldAll_Value, 100);
  hit(120);
  // The shield takes 100 of the 120, and 20 get through.
  EXPECT_EQ(unit._hp, 980);
  EXPECT_FALSE(unit.shieldEffectSave) << "nobody sees one that is broken";
  // Refused although the first shield is broken: its 8 seconds have to pass before another one can
  // start.
  unit.Call_Buff_ShieldAll(50, 8);
  EXPECT_EQ(unit.use_shieldAll_Value, 0);
  world.run(8.1);
  unit.Call_Buff_ShieldAll(50, 8);
  EXPECT_EQ(unit.use_shieldAll_Value, 50);
}

TEST_F(OwnEffectsTest, MarshalsPartnersTurnOnlyToWhomTheyReach) {
  addHero("16|1");
  // The fixture's battle began before this hero was in the team, so it is started anew.
  begin("1|0");
  TankAI& unit = calmUnit();
  unit.ownEffects.gain(talent(70), 0.3f);
  TankAI &near = place("9|1", "Px=1"), &far = place("16|1", "Px=2");
  world.run(1);
  EnemyAI& enemy = enemyBefore(unit);
  near.object().setPosition(enemy.object().position() + Vec3(3, 0, 0));
  far.object().setPosition(enemy.object().position() + Vec3(14, 0, 0));
  // With a reach of 5 the unit 14 away can't get at the enemy, while the one 3 away can.
  far._radiusSave = 5;
  near._upDamageP = far._upDamageP = 0;
  world.run(0.2);
  // When the skill was aimed at the unit itself, there is no enemy to pass on to the partners.
  unit.shootList = {unit};
  unit.happened(Moment::TimedSkillLeft);
  EXPECT_FALSE(near.atkMeTarget) << "a skill for himself";
  unit.shootList = {enemy};
  unit.happened(Moment::TimedSkillLeft);
  EXPECT_EQ(near.atkMeTarget, Ref<EnemyAI>(enemy));
  EXPECT_FALSE(far.atkMeTarget);
  EXPECT_FLOAT_EQ(near._upDamageP, 0.3f);
  // The damage goes to both partners, in reach or not. It is 0.3 after two reports, so it doesn't
  // pile up.
  EXPECT_FLOAT_EQ(far._upDamageP, 0.3f);
}

TEST_F(OwnEffectsTest, WhoStandsOnTheFieldGains) {
  GameManager& battle = *GameManager::gameManager;
  TankAI& first = calmUnit();
  first._hp = 500;
  // Remembers the damage of a fresh partner, who is then withdrawn and so misses all the raises
  // below.
  const float damage = place("9|1", "Px=1")._upDamageP;
  cell("Px=1").DestroyTank(true);
  for (int wave = 0; wave < 5; ++wave) {
    battle.SetAllTankToAtt(kRaisedDamage, 0.01f, true, Place::Table);
    battle.SetAllTankToAtt(kRaisedHitPoints, 0.02f, true, Place::All);
    // Meant for units on the ground. If it reached this one, its damage would be up by 5 and not
    // by 0.05.
    battle.SetAllTankToAtt(kRaisedDamage, 1, true, Place::Ground);
  }
  EXPECT_NEAR(first._upDamageP, 0.05f, 1e-4);
  // Five raises of 2 percent count from the original 1000. Compounded they would give about 1104.
  EXPECT_NEAR(first._allhp, 1100, 0.1);
  EXPECT_NEAR(first._hp, 550, 0.1) << "the bar is as full as before";
  EXPECT_NEAR(place("9|1", "Px=1")._upDamageP, damage, 1e-4) << "who comes later doesn't";
}

TEST_F(OwnEffectsTest, NothingMakesHitsOfAnselCritical) {
  addHero("19|1");
  begin("1|0");
  TankAI& ansel = place("19|1", "Px=0");
  world.clock.setTimeScale(1);
  world.run(1);
  // What would raise this hero's critical chance becomes damage instead. The test sends it through
  // several ways, a growing talent, a wound, a bought upgrade and a timed buff, and _crit has to
  // stay at 0.
  ASSERT_TRUE(ansel.neverCritical());
  const float damage = ansel._upDamageP;
  ansel.ownEffects.gain(talent(41), 0.04f);  // grows until a critical hit
  ansel.ownEffects.gain(talent(23), 0.2f);   // while badly hurt
  float most = 0;
  for (int attack = 0; attack < 100; ++attack) {
    ansel.happened(Moment::AttackBegins);
    most = std::max(most, ansel._upDamageP - damage);
  }
  // The highest value is seven steps of 0.04, or 28 points, each worth buff_critToDamage_Per.
  // Without an end a hundred attacks would reach 4 instead of 0.28.
  EXPECT_NEAR(most, 0.28f * 100 * ansel.buff_critToDamage_Per, 0.01f) << "it ends as for others";
  ansel._hp = 0.2f * ansel._allhp;
  ansel.happened(Moment::Hurt);
  GameManager::gameManager->_gold = 1000;
  cell("Px=0").UpAttribute(3);
  // Proves that the upgrade was really bought. Otherwise the check of _crit would say nothing
  // about it.
  EXPECT_LT(GameManager::gameManager->_gold, 1000);
  ansel.Call_Buff_SetHitRateAndCrit(0.1f, 9, "aim");
  EXPECT_EQ(ansel._crit, 0);
}

TEST_F(OwnEffectsTest, HealAndHurtWithTime) {
  TankAI& unit = calmUnit();
  unit._hp = 500;
  unit.ownEffects.gain(device(46), 1);
  world.run(6.2);
  // The device gives back 20 of 1000 in this time. It is then removed, so that it doesn't blur the
  // loss measured next.
  EXPECT_NEAR(unit._hp, 520, 1);
  unit.ownEffects.gain(device(46), 0);
  unit.ownEffects.gain(talent(31), 0.1f);
  unit._dodge = 0.5f;
  world.run(1.6);
  EXPECT_NEAR(unit._hp, 420, 1);
  EXPECT_NEAR(unit._fuzuoyDmgAdd, 48, 1);
  unit._hp = 100;
  world.run(1.6);
  // The next loss of 100 would take the last health, so it is left out, and the gain that goes
  // with it stays at 48.
  EXPECT_NEAR(unit._hp, 100, 1) << "it doesn't kill itself";
  EXPECT_NEAR(unit._fuzuoyDmgAdd, 48, 1);
}

// ---- What holds a unit

TEST_F(OwnEffectsTest, FreezesAndStunsHoldForWholeSeconds) {
  TankAI& unit = calmUnit();
  // Freezes the unit and returns how many whole seconds it was held, giving up after 30. If the
  // stun of 60 seconds counted as well, the unit would be held far longer than the freeze.
  const auto held = [&](float seconds) {
    unit.Call_DeBuff_Frezz(seconds);
    const double start = world.clock.gameTime();
    unit.Call_DeBuff_Stun(60);  // ignored while it is frozen
    while (unit.modelFreeze && world.clock.gameTime() < start + 30) world.frame();
    // The 0.1 makes up for the frame in which the loop stops: 2.95 still counts as 3.
    return int(world.clock.gameTime() - start + 0.1);
  };
  EXPECT_EQ(held(3), 3);
  // Fractions of a second are dropped, so 2.9 holds for 2.
  EXPECT_EQ(held(2.9f), 2);
  unit.ownEffects.gain(device(57), 0.3f);
  // The device protects below 0.3 of full health: 250 of 1000 isn't frozen, 350 is.
  unit._hp = 250;
  EXPECT_EQ(held(3), 0);
  unit._hp = 350;
  EXPECT_EQ(held(3), 3);

  unit.Call_DeBuff_Stun(10);
  unit.CleanDeBuff();
  world.run(1.1);
  unit.Call_DeBuff_Frezz(10);
  // Withdrawn in the middle of a freeze, the unit has to let go of it at once. With its animation
  // still stopped it would come back motionless.
  cell("Px=0").DestroyTank();
  EXPECT_FALSE(unit.modelFreeze);
  EXPECT_GT(unit.animator->speed, 0);
}

// ---- Nothing stays

/// All that effects change, as one text.
std::string attributes(const TankAI& unit) {
  // Related fields are added into one entry, and the result is a text, so that a failed comparison
  // shows the names of the values that differ.
  std::string all;
  for (const auto& [name, value] : std::initializer_list<std::pair<const char*, float>>{
           {"damage", unit._damageWL + unit._damageYS},
           {"more damage", unit._upDamageP + unit._upDamageWLP + unit._upDamageYSP},
           {"defence", unit._defenWL + unit._defenYS},
           {"more defence", unit._upDefenWLP + unit._upDefenYSP},
           {"offset", unit._offsetDefen},
           {"critical", unit._crit + unit._upCritP},
           {"critical damage", unit._critDamageP},
           {"speed", unit._upRatetimeP},
           {"skills", unit._upSkillDmgP + unit._upSkillDmgPDZBF + unit._upSkillEFP + unit._upSkillEFPJianHua},
           {"skill chance", unit._upTriSkillPer},
           {"dodge", unit._dodge + unit._upDodgeP},
           {"block", unit._upBlockP},
           {"hit rate", unit._upHitRateP},
           {"range", unit.reach()},
           {"recovery", unit._hpRecover},
           {"health", unit._allhp}}) {
    char text[60];
    // Two decimals hide rounding errors of repeated adding and taking away. The small addition
    // keeps a value just below zero from being printed as -0.00, which would differ from 0.00 as
    // text.
    std::snprintf(text, sizeof text, "%s %.2f, ", name, double(value) + 0.0001);
    all += text;
  }
  return all;
}

TEST_F(EffectsTest, AfterAnyBattleUnitsAreAsTheirTablesMakeThem) {
  // The steps depend on the test seed, so a failed run can be repeated with the same one.
  std::mt19937 random{std::uint32_t(GTEST_FLAG_GET(random_seed))};
  // Gives a number from 0 to end - 1, so end must not be 0.
  const auto below = [&](std::size_t end) { return int(random() % end); };
  save.inTeamList.clear();
  const std::vector<std::string> heroes{"11|1|1", "13|1|2", "8|1|0", "16|1|3",
                                        "9|1|1",  "15|1|1", "0|1|2", "7|1|1"};
  for (const std::string& hero : heroes) {
    addHero(hero);
    // Talent numbers from 0 to 70 are drawn at random. The index after the equals sign keeps the
    // keys apart when a number is drawn twice.
    for (int i = 0; i < 12; ++i)
      save.dic_ChKey_TalentID_QualityID[hero][std::to_string(below(71)) + "=" + std::to_string(i)] = 4;
  }
  begin("1|9");
  GameManager& battle = *GameManager::gameManager;
  // Enough for all heroes to stand on the field together.
  battle._popMax = 100;
  std::map<std::string, std::string> fresh;
  const std::vector<std::string> raised{"Px=0", "Px=1", "Px=2", "Px=3", "Px=4", "Px=5"}, ground{"x=5", "x=6"};
  // Puts the hero on the first free cell of its kind and returns null when all of them are taken.
  // The number before the first bar finds its row in the unit table, which tells whether it
  // belongs on the ground.
  const auto placeOne = [&](const std::string& hero) {
    const bool onGround = (*save.dataTankM)[std::stoi(hero)].place == Place::Ground;
    for (const std::string& name : onGround ? ground : raised) {
      if (!cell(name).tankAI) return &place(hero, name);
    }
    return static_cast<TankAI*>(nullptr);
  };
  // Ends because a withdrawn unit leaves mapCubeList. The list is read anew each time and not
  // iterated, since it shrinks meanwhile.
  const auto withdrawAll = [&] {
    while (!battle.mapCubeList.empty()) battle.mapCubeList.front()->DestroyTank(true);
  };
  std::vector<Ref<TankAI>> units;
  for (const std::string& hero : heroes) {  // each alone, before anything happens to it
    TankAI* const unit = placeOne(hero);
    ASSERT_TRUE(unit) << hero;
    world.run(1);
    withdrawAll();
    world.run(0.1);
    // This is the state that the unit must return to, whatever happens to it in the steps below.
    fresh[hero] = attributes(*unit);
    units.push_back(*unit);
  }
  for (int step = 0; step < 250; ++step) {
    TankAI& unit = *units[std::size_t(below(units.size()))];
    // A unit off the field returns as soon as its button is ready. One on the field is withdrawn
    // in a third of the cases, held in two ninths and hurt in the rest.
    if (unit.b_iAmBackTank) {
      if (unit.myHeadBtn->isReady()) placeOne(unit.chKey);
    } else if (below(3) == 0) {
      unit.myMapCube->DestroyTank(true);
    } else if (below(3) == 0) {
      below(2) ? unit.Call_DeBuff_Stun(2) : unit.Call_DeBuff_Frezz(3);
    } else {
      unit.SetDamage(unit._allhp * 0.4f, false, float(below(2)), false);
    }
    // Every fourth step, which is every two seconds, one more enemy comes.
    if (step % 4 == 0) send(below(20), {._level = 5});
    world.run(0.5);
  }
  withdrawAll();
  for (const Ref<EnemyAI>& enemy : enemies()) enemy->SetDamage(1e9f, 100, {});
  // Lets short effects run out. Those that last 1200 seconds don't end in this time, so
  // withdrawing or resetting the unit has to remove them.
  world.run(40);
  for (const Ref<TankAI>& unit : units) unit->ResetTank();  // as if it was placed again
  for (const Ref<TankAI>& unit : units) EXPECT_EQ(attributes(*unit), fresh[unit->chKey]) << unit->chKey;
}

}  // namespace
}  // namespace game
