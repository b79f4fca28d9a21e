// What skills, talents, devices and geniuses do to the unit that has them, moment by moment.
#include "support/skills_battle.h"

namespace game {
namespace {

class EffectsTest : public SkillsTest {
 protected:
  /// A unit that always has this effect of a skill, and plain attacks once a second.
  TankAI& placeWithSkill(int typeID, float share, int points = 0, const std::string& cellName = "Px=0") {
    const PassiveSkillDataClass effect{._typeID = typeID, ._float = share, ._int = points};
    TankAI& unit = placeWith(skill(TriggerIs::always, 0, effect, 99), cellName);
    unit._crit = unit._dodge = unit._block = 0;
    return unit;
  }
  template <class Condition>
  void soon(Condition isTrue) {
    const double end = world.clock.gameTime() + 5;
    while (!isTrue() && world.clock.gameTime() < end) world.frame();
    EXPECT_TRUE(isTrue());
  }
  void nextAttack(const TankAI& unit) {
    const int before = unit.myUpDmgCount;
    soon([&] { return unit.myUpDmgCount != before; });
  }
  /// The next attack is a skill instead.
  void nextSkill(TankAI& unit) {
    unit.slots[4].data = {.noAni = true};
    unit.callSkillIDList = {5};
    unit.b_mustTriSkill = true;
    unit.re_triggerID = 0;
    soon([&] { return unit.re_triggerID == 5; });
  }
  void hurt(TankAI& unit, float damage) { unit.SetDamage(damage, false, 100, false); }
};

// ---- Skills

TEST_F(EffectsTest, DamageGrowsWhileEnemiesAreNear) {
  TankAI& unit = placeWithSkill(27, 0.01f);
  const float before = unit._upDamageP;
  EnemyAI& enemy = enemyBefore(unit);
  world.run(7.5);
  EXPECT_NEAR(unit._upDamageP, before + 0.065f, 0.006f);
  enemy._hp = 1;
  enemy.SetDamage(10, 100, {});
  world.run(3);
  EXPECT_NEAR(unit._upDamageP, before, 0.011f);
}

TEST_F(EffectsTest, EnemiesInRangeMakeStronger) {
  TankAI& unit = placeWithSkill(48, 0.1f);
  const float defence = unit._defenWL;
  enemyBefore(unit);
  EnemyAI& second = enemyBefore(unit);
  EXPECT_FLOAT_EQ(unit._defenWL, defence * 1.2f);
  second.SetDamage(2e6f, 100, {});
  world.run(0.1);
  EXPECT_FLOAT_EQ(unit._defenWL, defence * 1.1f);

  TankAI& striker = placeWithSkill(91, 0.1f);
  const float damage = striker._upDamageP;
  enemyBefore(striker);
  enemyBefore(striker);
  nextAttack(striker);
  EXPECT_FLOAT_EQ(striker._upDamageP, damage + 0.2f);

  TankAI& caster = placeWithSkill(90, 0.1f);
  enemyBefore(caster);
  enemyBefore(caster);
  nextSkill(caster);
  EXPECT_FLOAT_EQ(caster._crit, 0.2f);
}

TEST_F(EffectsTest, ACrowdMakesSkillsCertain) {
  TankAI& unit = placeWithSkill(109, 0, 2);
  enemyBefore(unit);
  EXPECT_FALSE(unit.b_mustTriSkill);
  enemyBefore(unit);
  EXPECT_TRUE(unit.b_mustTriSkill);
}

TEST_F(EffectsTest, PartnersOnTheFieldMakeFaster) {
  TankAI& unit = placeWithSkill(101, 0.05f);
  EXPECT_FLOAT_EQ(unit._upRatetimeP, 0) << "the test has set it";
  place("9|1", "Px=1");
  world.run(0.1);
  EXPECT_FLOAT_EQ(unit._upRatetimeP, 0.05f);
}

TEST_F(EffectsTest, SkillChanceGrowsUntilASkillFires) {
  TankAI& unit = placeWithSkill(72, 0.05f);
  enemyBefore(unit);
  const float before = unit._addTriSkillPer;
  nextAttack(unit);
  nextAttack(unit);
  EXPECT_FLOAT_EQ(unit._addTriSkillPer, before + 0.1f);
  nextSkill(unit);
  EXPECT_FLOAT_EQ(unit._addTriSkillPer, before);
}

TEST_F(EffectsTest, HitsAreAnswered) {
  TankAI& dodger = placeWithSkill(75, 0.5f);
  const float damage = dodger._damageWL;
  dodger._dodge = 10;
  dodger.SetDamage(10, false, 0, false);
  EXPECT_FLOAT_EQ(dodger._damageWL, damage + std::trunc(damage / 2));

  PassiveSkillDataClass recovery{._typeID = 77, ._float = 0.1f};
  TankAI& unit = placeWith(skill(TriggerIs::always, 0, recovery, 99));
  unit._hp = unit._allhp;
  unit._block = unit._dodge = 0;
  hurt(unit, 0.5f * unit._allhp);
  world.run(2.5);
  EXPECT_NEAR(unit._hp / unit._allhp, 0.8f, 0.01f);
}

TEST_F(EffectsTest, CriticalHitsLeadToMore) {
  TankAI& unit = placeWithSkill(76, 0.3f);
  const float before = unit._upDamageP;
  enemyBefore(unit);
  unit._crit = 1;
  nextAttack(unit);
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
  EXPECT_FLOAT_EQ(unit._offsetDefen, 0.3f);
  world.run(0.6);
  EXPECT_FLOAT_EQ(unit._offsetDefen, 0);
}

// ---- Talents, as a core gives them

class TalentsTest : public EffectsTest {
 protected:
  TankAI& placeWithTalent(int row, float value, const std::string& hero = "13|1",
                          const std::string& cellName = "Px=0") {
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
  unit._timer = -100;
  const float before = enemy._hp;
  int answers = 0;
  for (int i = 0; i < 200; ++i) {
    const float hp = enemy._hp;
    unit._hp = unit._allhp;
    hurt(unit, 1);
    answers += enemy._hp < hp;
  }
  EXPECT_NEAR(answers, 100, 30);
  EXPECT_NEAR(before - enemy._hp, float(answers) * unit._allhp * 0.05f, 100);
}

TEST_F(TalentsTest, CriticalHitsHealByChance) {
  TankAI& unit = placeWithTalent(52, 1);
  enemyBefore(unit);
  unit._crit = 1;
  unit._hp = 0.5f * unit._allhp;
  nextAttack(unit);
  world.run(0.5);
  EXPECT_GT(unit._hp, 0.54f * unit._allhp);
}

TEST_F(TalentsTest, FasterSkillsAreDamageOnTheGround) {
  TankAI& unit = placeWithTalent(60, 0.5f, "17|1", "x=3");
  const float before = unit._upDamageP;
  unit._upSkillEFP += 0.2f;
  unit.ResetTank();
  EXPECT_FLOAT_EQ(unit._upDamageP, before + 0.1f);
}

}  // namespace
}  // namespace game
