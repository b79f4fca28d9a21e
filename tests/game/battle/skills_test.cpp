// When units' skills fire, and what they do to others.
#include "battle/units/passives.h"
#include "battle/units/tank_ai.h"
#include "engine/base/numbers.h"
#include "rules/enemy_in_force.h"
#include "support/skills_battle.h"

namespace game {
namespace {

TEST_F(SkillsTest, HelpWhomTheyReachForATime) {
  // `during` isn't the same sum for every type. Some shares multiply the old value (50 * 1.2 = 60,
  // or a dodge of 0.1 doubled by a share of 1), some are added to it (0.1 + 0.2 = 0.3), and the
  // shield takes its share of the full health (0.1 * 1000 = 100).
  struct Case {
    int typeID;
    float TankAI::*attribute;
    float before, share, during;
  };
  for (const Case& c : {Case{14, &TankAI::_defenYS, 50, 0.2f, 60},
                        {15, &TankAI::_upDamageP, 0.1f, 0.2f, 0.3f},
                        {16, &TankAI::_upRatetimeP, 0, 0.5f, 0.5f},
                        {17, &TankAI::_crit, 0.1f, 0.1f, 0.2f},
                        {18, &TankAI::_upRangeP, 0, 0.2f, 0.2f},
                        {20, &TankAI::_dodge, 0.1f, 1, 0.2f},
                        {21, &TankAI::_allhp, 1000, 0.1f, 1100},
                        {22, &TankAI::use_shieldAll_Value, 0, 0.1f, 100},
                        {29, &TankAI::_upBlockP, 0.1f, 0.2f, 0.3f},
                        {67, &TankAI::_defenWL, 50, 0.2f, 60},
                        {70, &TankAI::_critDamageP, 1.5f, 0.5f, 2}}) {
    // The help comes every 5 seconds and lasts 2. The values are read 0.2 seconds after it comes
    // due and again 2.2 later, when it is over and the next one hasn't come.
    SkillTriggerDataClass help = skill(TriggerIs::timeEvery, 5, {._typeID = c.typeID, ._float = c.share}, 2);
    help.target = Target::me;
    TankAI& unit = placeWith(help);
    // Full health is set before the case's own attribute, because case 21 tests _allhp itself and
    // case 22 is measured against it.
    unit._allhp = unit._hp = 1000;
    unit.*c.attribute = c.before;
    enemyBefore(unit);
    while (unit.slots[0].nowTime > 0) world.frame();
    world.run(0.2);
    EXPECT_FLOAT_EQ(unit.*c.attribute, c.during) << "type " << c.typeID;
    world.run(2.2);
    EXPECT_FLOAT_EQ(unit.*c.attribute, c.before) << "type " << c.typeID;
  }
}

TEST_F(SkillsTest, HinderWhomTheyHit) {
  struct Case {
    int typeID;
    // Tells from the enemy's state that the effect has begun. Types 13 and 33 share one test, as
    // both slow it down.
    bool (*acts)(const EnemyAI& enemy);
  };
  using Enemy = const EnemyAI&;
  for (const Case& c : {Case{2, [](Enemy enemy) { return enemy.burningStart; }},
                        {3, [](Enemy enemy) { return enemy.stunStart; }},
                        {4, [](Enemy enemy) { return enemy.freezStart; }},
                        {10, [](Enemy enemy) { return !enemy.onField; }},
                        {11, [](Enemy enemy) { return enemy._downDamage > 0; }},
                        {12, [](Enemy enemy) { return enemy.flyStart; }},
                        {13, [](Enemy enemy) { return slowedTo(enemy) < 1; }},
                        {26, [](Enemy enemy) { return enemy.fushiStart; }},
                        {33, [](Enemy enemy) { return slowedTo(enemy) < 1; }},
                        {41, [](Enemy enemy) { return enemy._downDefenWL > 0; }},
                        {42, [](Enemy enemy) { return enemy._downDefenYS > 0; }},
                        {45, [](Enemy enemy) { return enemy.lingGMarkStart; }},
                        {46, [](Enemy enemy) { return enemy.moveForce; }}}) {
    SkillTriggerDataClass hit = skill(TriggerIs::atkEvery, 1, {._typeID = c.typeID, ._float = 0.5f}, 3);
    hit.target = Target::weaponTarget;
    EnemyAI& enemy = enemyBefore(placeWith(hit));
    enemy._hp = 0.1f * enemy._allhp;
    bool acted = false;
    // Looks after each frame and stops at the first sign, since an effect may be over again soon.
    // An effect that doesn't show within 600 frames fails.
    for (int frames = 0; !acted && frames < 600; ++frames) {
      world.frame();
      acted = c.acts(enemy);
    }
    EXPECT_TRUE(acted) << "type " << c.typeID;
  }
}

TEST_F(SkillsTest, LetTheDyingExplode) {
  SkillTriggerDataClass boom = skill(TriggerIs::timeEvery, 1, {._typeID = 44, ._float = 0.5f}, 2);
  boom.target = Target::me;
  TankAI& unit = placeWith(boom);
  const EnemyAI& enemy = enemyBefore(unit);
  // The skill comes due every second, so it has fired by now and the unit is ready to explode when
  // it dies.
  world.run(3);
  // The blast grows with the unit's full health. With 100000 and a share of 0.5 it has to cost the
  // enemy more than 10000, far beyond what a normal attack does.
  unit._allhp = 1e5f;
  const float before = enemy._hp;
  unit.SetDamage(1e9f, false, 2, false);
  EXPECT_LT(enemy._hp, before - 1e4f);
}

TEST_F(SkillsTest, ComeAfterSoManyAttacks) {
  const TankAI& unit = placeWithStrike(3);
  // nextHits writes one character for each hit, a dot for a plain one and an s for the strike:
  // three plain attacks, then the strike takes the fourth.
  EXPECT_EQ(nextHits(unit, enemyBefore(unit), 12), "...s...s...s");
}

TEST_F(SkillsTest, AreNotLostWhenAnotherWinsItsRoll) {
  TankAI& unit = placeWithStrike(3);
  // A skill that may be rolled on any attack. Skill numbers count from 1, so this slot is number 5
  // in callSkillIDList and re_triggerID.
  unit.slots[4].data = {.triggerIs = TriggerIs::attacking, .target = Target::weaponTarget, .noAni = true};
  unit.slots[5] = unit.slots[0];  // a weapon's, due at the same time
  const EnemyAI& enemy = enemyBefore(unit);
  // Both strikes come due after the third attack. One fires on the fourth hit; the other is kept,
  // lets one plain attack pass and fires on the sixth.
  EXPECT_EQ(nextHits(unit, enemy, 10), "...s.s..s.");
  while (!unit.countIsMaxCallSkill) world.frame();
  // Forces the roll to fall on skill 5 just when a strike is due. The strike that was passed over
  // must still come within the next three hits.
  unit.callSkillIDList = {5};
  unit.b_mustTriSkill = true;
  while (unit.countIsMaxCallSkill) world.frame();
  unit.callSkillIDList.clear();
  const std::string hits = nextHits(unit, enemy, 3);
  EXPECT_NE(hits.find('s'), hits.npos) << hits;
}

TEST_F(SkillsTest, WaitUntilTheirHeroHasReloaded) {
  TankAI& unit = placeWithStrike(6);
  unit.reloadBullet = true;
  unit.buff_reloadBullet_Duration = 1;
  // The pauses for reloading neither count as attacks nor use up the strike: it still follows each
  // six plain hits.
  EXPECT_EQ(nextHits(unit, enemyBefore(unit), 14), "......s......s");
}

TEST_F(SkillsTest, AllShotsOfABurstLeaveThoughAnotherSkillIsDue) {
  // A share of 0 changes nothing by itself. The skill is there to come due during the burst and
  // compete with its remaining shots.
  TankAI& unit = placeWith(skill(TriggerIs::atkEvery, 2, {._typeID = 15, ._float = 0}, 0));
  unit.reloadBullet = true;
  unit.buff_reloadBullet_Duration = 3;
  // The clip of three is smaller than the burst of five, so the burst also has to get past a
  // reload of 3 seconds.
  unit.shootCount = 3;
  const EnemyAI& enemy = enemyBefore(unit);
  const float before = unit._upDamageP;
  unit.Call_Skill_Atk5Count(0.1f, 5);
  int hits = 0;
  // Compares the enemy's health before and after each frame and counts the falls, until the burst
  // has ended. Two hits within one frame would count as one.
  for (float hp = enemy._hp; unit.skillTime; hp = enemy._hp) {
    world.frame();
    if (enemy._hp < hp) ++hits;
  }
  EXPECT_EQ(hits, 5);
  // The weakening is added and taken back in floats, so a tiny rest may remain.
  EXPECT_NEAR(unit._upDamageP, before, 1e-4) << "each was weaker, the next attack isn't";
}

TEST_F(SkillsTest, AWeaponsAddToThoseOfItsHero) {
  TankAI& unit = placeWith({});
  // A passive is switched on by its row number, so the row is appended first and then named as the
  // last one.
  const auto gain = [&](int typeID, float share) {
    save.dataPassiveSkillM->Table.Rows.push_back({._typeID = typeID, ._float = share});
    SwitchPassvie(unit, save.dataPassiveSkillM->Count() - 1, TimedBuffs::kForever);
  };
  for (const int typeID : {5, 24, 25, 52, 62}) {
    gain(typeID, 0.5f);
    gain(typeID, 0.25f);
  }
  // Each gain is truncated before they are summed, which can differ from taking 0.75 at once: a
  // _zhuDamage of 103 gives 51 + 25 = 76, not 77.
  const int points = truncated(0.5f * unit._zhuDamage) + truncated(0.25f * unit._zhuDamage);
  EXPECT_EQ(unit._fashiKlier_addDmg, points);
  EXPECT_EQ(unit._flyKlier_addDmg, points);
  for (const float share : {unit._suckUP, unit._suckPercen, unit._uplingGMarkDeEnmP})
    EXPECT_FLOAT_EQ(share, 0.75f);
}

TEST_F(SkillsTest, MakeTheirHeroBetterForGood) {
  struct Case {
    int typeID;
    float TankAI::*attribute;
  };
  TankAI& unit = placeWith({});
  const auto gain = [&](int typeID) {
    save.dataPassiveSkillM->Table.Rows.push_back({._typeID = typeID, ._float = 0.5f});
    SwitchPassvie(unit, save.dataPassiveSkillM->Count() - 1, TimedBuffs::kForever);
  };
  for (const auto& [typeID, attribute] : {Case{47, &TankAI::_bossKiler_Up},
                                          {78, &TankAI::buff_hitWudi_Per},
                                          {94, &TankAI::buff_reAtkUpCrit},
                                          {102, &TankAI::_upTriSkillPer},
                                          {103, &TankAI::_dodge},
                                          {110, &TankAI::_upslowDeEnm},
                                          {110, &TankAI::_upBleedDeEnm},
                                          {111, &TankAI::_buff_backAtkOneWeaUpDamage},
                                          {112, &TankAI::buff_antiTrue_Value}}) {
    // One unit collects all the passives, so each is measured from the value just before it. Type
    // 110 is listed twice because it raises two attributes, and its second gain builds on the
    // first.
    const float before = unit.*attribute;
    gain(typeID);
    EXPECT_FLOAT_EQ(unit.*attribute, before + 0.5f) << "type " << typeID;
  }
  gain(71);
  EXPECT_GT(unit.buff_stunAddDmg, 0);
}

TEST_F(SkillsTest, GiveAllShotsAnEffectForATime) {
  SkillTriggerDataClass strike = skill(TriggerIs::atkEvery, 2, {._typeID = 9, ._float = 1}, 0);
  strike.target = Target::weaponTarget;  // what such a skill loads into its shot ends with that
  TankAI& unit = placeWith(strike);
  const EnemyAI& enemy = enemyBefore(unit);
  unit.Buff_GetSlowStunFreeze(0.5f, 2, 5, "pitch");
  unit.Buff_GetBurning(1, 2, 5, "oil");
  unit.Buff_GetCorrosionTrue(0.1f, 2, 5, "acid");
  // The three effects are given for 5 seconds. At 4.5 they still mark the enemy; at 9.5 the last
  // marked shots have worn off as well.
  world.run(4.5);
  EXPECT_TRUE(enemy.slowStart() && enemy.burningStart && enemy.fushiStart);
  world.run(5);
  EXPECT_FALSE(enemy.slowStart() || enemy.burningStart || enemy.fushiStart);
}

TEST_F(SkillsTest, LeaveSomeEffectsToAllLaterShots) {
  SkillTriggerDataClass strike = skill(TriggerIs::atkEvery, 1, {._typeID = 23, ._float = 0.01f}, 0.5f);
  strike.target = Target::weaponTarget;
  TankAI& unit = placeWith(strike);
  const EnemyAI& enemy = enemyBefore(unit);
  while (!enemy.stunStart) world.frame();
  // The skill isn't counted any more, so it can't come due again. The loop below waits until a due
  // one has fired and its stun is over; a stun after that can stem from a plain attack alone.
  unit.slots[0].atkCMax = SkillSlot::kNotCounted;
  while (unit.countIsMaxCallSkill || enemy.stunStart) world.frame();
  // The effect gets three more attacks to show itself.
  const int before = unit.myUpDmgCount;
  while (!enemy.stunStart && unit.myUpDmgCount < before + 3) world.frame();
  EXPECT_TRUE(enemy.stunStart) << "a plain attack stuns, too";
}

TEST_F(SkillsTest, ALastStandSavesOnceInAWhile) {
  SkillTriggerDataClass stand = skill(TriggerIs::heroHp_1P, 0, {._typeID = 19}, 4);
  stand.target = Target::me;
  stand.CD = 60;
  TankAI& unit = placeWith(stand);
  enemyBefore(unit);
  unit._hp = 30;
  // The 500 would kill a unit with 30 left. The skill catches it and leaves exactly 1.
  unit.SetDamage(500, false, 100, false);
  EXPECT_EQ(unit._hp, 1);
  world.run(3.5);
  unit.SetDamage(500, false, 100, false);
  EXPECT_EQ(unit._hp, 1) << "nothing hurts it for 4 seconds";
  // By now 7.5 seconds have passed since the rescue: its 4 seconds are over, but its cooldown of
  // 60 isn't, so the same blow kills.
  world.run(4);
  unit.SetDamage(500, false, 100, false);
  EXPECT_FALSE(unit.alive());
}

TEST_F(SkillsTest, WoundsCallForHelp) {
  SkillTriggerDataClass shield =
      skill(TriggerIs::myHP_EveryDownPer, 0.2f, {._typeID = 22, ._float = 0.1f}, 99);
  shield.target = Target::me;
  TankAI& unit = placeWith(shield);
  // _lastTriSkillHP is the health from which losses are counted. It has to be set along with the
  // others, or the first wound would be measured from the unit's old health.
  unit._hp = unit._allhp = unit._lastTriSkillHP = 1000;
  // No wound may be dodged or blocked, as the sums below depend on each one.
  unit._dodge = unit._block = 0;
  enemyBefore(unit);
  unit.SetDamage(200, false, 100, false);
  // A fifth of 1000 is 200, and a loss of exactly 200 isn't enough: it has to be more.
  EXPECT_FALSE(unit.countIsMaxCallSkill);
  // Healing 50 brings 800 up to 850 and the next 50 bring it back to 800, which is again a loss of
  // 200. One point more makes 201 and calls the skill.
  unit.SetDamage(50, true, 0, false);
  unit.SetDamage(50, false, 100, false);
  EXPECT_FALSE(unit.countIsMaxCallSkill) << "what was healed doesn't count";
  unit.SetDamage(1, false, 100, false);
  EXPECT_TRUE(unit.countIsMaxCallSkill);
  world.run(2);
  // The shield is a tenth of the full 1000.
  EXPECT_FLOAT_EQ(unit.use_shieldAll_Value, 100);
}

TEST_F(SkillsTest, WoundsCountFromTheLastSkillThatTheyCalled) {
  TankAI& unit = placeWith(skill(TriggerIs::myHP_EveryDownPer, 0.2f, {._typeID = 22, ._float = 0.1f}, 99));
  // The number of the skill as re_triggerID gives it, one more than its index in slots.
  constexpr int kOfWeapon = 5;
  unit.slots[1].data = {};
  unit.slots[kOfWeapon - 1].data = {.triggerIs = TriggerIs::myHP_EveryDownPer, ._tiFloat = 0.1f};
  unit._hp = unit._allhp = unit._lastTriSkillHP = 1000;
  unit._dodge = unit._block = 0;
  // 210 exceeds both limits, 200 and 100, and the skill in the earlier slot is taken.
  unit.SetDamage(210, false, 100, false);
  EXPECT_EQ(unit.re_triggerID, 1);
  // Counted from 790, a loss of 110 is over the weapon's 100 but under the hero's 200.
  unit.SetDamage(110, false, 100, false);
  EXPECT_EQ(unit.re_triggerID, kOfWeapon);
  // Counted from 680, 95 is under both limits, so nothing fires. Were losses kept for each skill
  // apart, the first would stand at 110 + 95 = 205 and fire.
  unit.SetDamage(95, false, 100, false);
  EXPECT_EQ(unit.re_triggerID, kOfWeapon) << "205 since the first one fired, but 95 since the other";
}

TEST_F(SkillsTest, WoundsCountAnewAfterAReturn) {
  SkillTriggerDataClass shield =
      skill(TriggerIs::myHP_EveryDownPer, 0.2f, {._typeID = 22, ._float = 0.1f}, 99);
  shield.target = Target::me;
  TankAI& unit = placeWith(shield);
  unit._hp = unit._allhp = unit._lastTriSkillHP = 1000;
  unit._dodge = unit._block = 0;
  unit.SetDamage(800, false, 100, false);
  // Takes the unit off the field. The same object comes back below, which is why `unit` can be
  // used on.
  cell("Px=0").DestroyTank(true);
  // The loss of 800 made the skill due. That is cleared, so that the last line sees just the new
  // wound.
  unit.countIsMaxCallSkill = false;
  place("13|1", "Px=0");
  // 250 is more than a fifth of 1000 if counted from the health at the return. Counted from the
  // 200 left before it, the wound wouldn't show as a loss.
  unit.SetDamage(250, false, 100, false);
  EXPECT_TRUE(unit.countIsMaxCallSkill);
}

TEST_F(SkillsTest, ABrokenOffClipLeavesNobodyMute) {
  SkillTriggerDataClass strike = skill(TriggerIs::atkEvery, 3, {._typeID = 9, ._float = 10}, 0);
  strike.target = Target::weaponTarget;
  // The skill has to play its clip, which can then be broken off halfway.
  strike.noAni = false;
  TankAI& unit = placeWith(strike);
  enemyBefore(unit);
  for (int frames = 0; !unit.skillTime && frames < 1200; ++frames) world.frame();
  ASSERT_TRUE(unit.skillTime);
  // Leaves the clip while the skill still waits for it. Attacks must go on all the same, and the
  // count of attacks shows it.
  unit.animator->setTrigger("Ready");
  const int before = unit.myUpDmgCount;
  world.run(9);
  EXPECT_GT(unit.myUpDmgCount, before);
}

/// Heroes and skills as they are in the game.
class HeroSkillsTest : public SkillsTest {
 protected:
  // Begins a new battle with a team of two, the hero and "13|1", which tests can place as company.
  // Units from an earlier call in the same test belong to a battle that is over. Without critical
  // hits and dodges, the results hang less on luck.
  TankAI& placeHero(const std::string& hero, const std::string& cellName) {
    save.inTeamList.clear();
    addHero(hero);
    addHero("13|1");
    begin("1|0");
    world.clock.setTimeScale(1);
    TankAI& unit = place(hero, cellName);
    unit._crit = unit._dodge = 0;
    world.run(1);
    return unit;
  }
};

TEST_F(HeroSkillsTest, HealersHeal) {
  placeHero("0|1", "Px=1");
  TankAI& hurt = place("13|1", "Px=0");
  world.run(1);
  hurt._hp = 100;
  EnemyAI& enemy = enemyBefore(hurt);
  world.run(5);
  EXPECT_GT(hurt._hp, 130);

  enemy.SetDamage(1e9f, 2, {});
  hurt._hp = 100;
  // Without its own recovery, whatever the hurt unit gains has to come from the healer.
  hurt._hpRecover = 0;
  world.run(20);
  EXPECT_GT(hurt._hp, 100) << "also while no enemy is near";
}

TEST_F(HeroSkillsTest, HealersAloneHealNobody) {
  for (const char* healer : {"0|1", "5|1"}) {
    TankAI& unit = placeHero(healer, "Px=1");
    unit._hp = 100;
    unit._hpRecover = 0;
    world.run(15);
    // Neither heals itself: with no recovery and no company, the health stays exactly where it
    // was.
    EXPECT_EQ(unit._hp, 100) << healer;
  }
}

TEST_F(HeroSkillsTest, HealersWhoFindNobodyHurtLoseTheTime) {
  TankAI& corin = placeHero("5|1", "Px=1");
  place("13|1", "Px=0");
  enemyBefore(corin);
  // Calls the second skill by hand, at a moment when both heroes have full health and there is
  // nothing to heal.
  corin.re_triggerID = 2;
  corin._timer = 0;
  corin.ForcedCallSkill();
  EXPECT_FALSE(corin.skillTime);
  // The skill doesn't start, yet the attack timer falls a whole interval below zero, so the hero
  // pays for the attempt.
  EXPECT_FLOAT_EQ(corin._timer, -corin.NextAtkTime());
}

TEST_F(HeroSkillsTest, HitsHealWhoLivesOnThem) {
  TankAI& dagan = placeHero("17|1", "x=3");
  dagan._hp = 100;
  enemyBefore(dagan);
  world.run(5);
  EXPECT_GT(dagan._hp, 101);
}

TEST_F(HeroSkillsTest, BlocksAreAnswered) {
  TankAI& ulf = placeHero("28|1", "x=3");
  EnemyAI& enemy = enemyBefore(ulf);
  ulf._ratetime = 1;
  ulf._timer = -100;  // no attacks of his own
  // Certain to block the next blow.
  ulf._block = 1;
  world.run(0.5);
  const float before = enemy._hp;
  // Read before the answer, to see that any change of strength made for that blow is taken back.
  const float damage = ulf._damageWL;
  ulf.SetDamage(10, false, 0, false);
  world.run(1);
  EXPECT_LT(enemy._hp, before);
  EXPECT_FLOAT_EQ(ulf._damageWL, damage);

  ulf._block = 1;
  ulf.SetDamage(10, false, 0, false);
  // Marks a skill as due while the answer to the block is still under way. The end of the answer
  // must not clear it.
  ulf.countIsMaxCallSkill = true;
  world.run(1);
  EXPECT_TRUE(ulf.countIsMaxCallSkill) << "a skill that comes due meanwhile isn't lost";
}

TEST_F(HeroSkillsTest, MinesAndHelpersCome) {
  const TankAI& garrick = placeHero("6|1", "Px=0");
  while (garrick.mineCount < 2 && world.clock.gameTime() < 100) world.frame();
  EXPECT_EQ(garrick.mineCount, 2);
  // Given so much health that it survives the mines and the shots on its way.
  send(kMurkling, {._hpUp_frmWave = 1e3f});
  const Ref<EnemyAI> walker = enemies().back();
  // The greatest loss within a single frame. It sets a mine's blast apart from the hero's ordinary
  // shots, which add up over time but are weaker one by one.
  float worst = 0;  // hit
  const auto walkOn = [&] {
    const float before = walker->_hp;
    world.frame();
    worst = std::max(worst, before - walker->_hp);
  };
  for (int frames = 0; garrick.mineCount >= 2 && frames < 3600; ++frames) walkOn();
  EXPECT_LT(garrick.mineCount, 2) << "they lie where enemies walk";
  // The count may fall before the blast has done its damage, so a few more frames are watched.
  for (int frames = 0; frames < 12; ++frames) walkOn();
  EXPECT_GT(worst, 3 * garrick._zhuDamage);

  const TankAI& pip = placeHero("2|1", "Px=0");
  world.run(8);
  EXPECT_EQ(pip.mineCount, 0) << "a crab carries its own";
  world.run(1);
  EnemyAI& met = enemyBefore(pip);
  // Put at the start of the first route.
  met.object().setPosition(GetWaypointManager::me->GetOne(0).front());
  const float before = met._hp;
  world.run(20);
  EXPECT_LT(met._hp, before);

  TankAI& selka = placeHero("18|1", "Px=0");
  enemyBefore(selka);
  // Asks anew each time, as the battle's helper changes when one comes or leaves.
  const auto helper = [] { return GameManager::gameManager->summonRole; };
  for (int i = 0; i < 40 && !helper(); ++i) world.run(0.5);
  ASSERT_TRUE(helper());
  EXPECT_TRUE(helper()->iAmSumon);
  // Turns empty when this helper is gone, which ends the loop below even if another has come by
  // then.
  const Ref<TankAI> first = helper();
  // Gained while the first helper is still there, so its leaving is what brings the 0.2. The usual
  // value is read after the gain, to leave out anything that it changes at once.
  selka.ownEffects.gain(talent(40), 0.2f);  // what she gains when one leaves
  const float usual = selka._upSkillEFP;
  for (int frames = 0; first && frames < 900; ++frames) world.frame();
  EXPECT_FALSE(first);
  EXPECT_NEAR(selka._upSkillEFP, usual + 0.2f, 1e-4);
}

TEST_F(HeroSkillsTest, ClassChangesGiveWaysToFight) {
  // The class change is written into the save before placeHero begins the battle, so that the hero
  // enters it already changed.
  const auto placeChanged = [this](const std::string& hero, const char* step, const char* cell) -> TankAI& {
    save.dic_ChKey_tansfer[hero] = step;
    return placeHero(hero, cell);
  };

  const TankAI& ulf = placeChanged("28|1", "At1", "x=2");
  EXPECT_GT(ulf._block, 0);
  EXPECT_GE(ulf._upDamageP, 1.2f * ulf._block) << "blocks make him strike harder";

  const TankAI& garrick = placeChanged("6|1", "Bt2", "Px=0");
  enemyBefore(garrick);
  // The rise of the count within one frame. Snares laid one after the other would give 1 each
  // time; 2 means that they came together.
  int laid = 0;  // at once
  for (int frames = 0; laid < 2 && frames < 3600; ++frames) {
    const int before = garrick.mineCount;
    world.frame();
    laid = garrick.mineCount - before;
  }
  EXPECT_EQ(laid, 2) << "snares come with a skill";

  const TankAI& vesna = placeChanged("8|1", "Bt1", "Px=0");
  enemyBefore(vesna);
  world.run(5);
  EXPECT_TRUE(vesna.buff_duxing);
  // Moved to 2 units beside her, since the distance between the cells may be too great to count as
  // company.
  place("13|1", "Px=1").object().setPosition(vesna.object().position() + Vec3(2, 0, 0));
  world.run(5);
  EXPECT_FALSE(vesna.buff_duxing) << "she has company";

  const TankAI& bryn = placeChanged("40|1", "Bt3", "Px=0");
  enemyBefore(bryn);
  world.run(24);
  EXPECT_GE(bryn._lingNgLayer, 3);
  // Each layer adds 0.008 damage: three make 0.024.
  EXPECT_NEAR(bryn._upDamageP, 0.008f * float(bryn._lingNgLayer), 0.001f);

  TankAI& rowan = placeChanged("25|1", "At1", "x=3");
  const EnemyAI& one = enemyBefore(rowan);
  const EnemyAI& other = enemyBefore(rowan);
  rowan._timer = -100;  // no attacks of his own
  rowan._weaTypeID = 1;
  rowan._block = 1;
  rowan.SetDamage(10, false, 0, false);
  EXPECT_LT(one._hp, one._allhp);
  // Two enemies stand before him and one blocked blow is answered: both have to be hurt by it.
  EXPECT_LT(other._hp, other._allhp);
}

/// Clips are slower than attacks that come in quick succession.
TEST_F(HeroSkillsTest, FastFightersKeepTheCriticalChanceOfAShotUntilItLeaves) {
  const auto placeChanged = [this](const std::string& hero, const char* cell, float faster) -> TankAI& {
    save.dic_ChKey_tansfer[hero] = "Bt3";
    TankAI& unit = placeHero(hero, cell);
    // Raised after placing, to make attacks come faster than their clips can play.
    unit._upRatetimeP = faster;
    enemyBefore(unit);
    return unit;
  };
  // Watches for a change of _damageGo_zhenshi as the sign of a new shot. It gives up after 600
  // frames, and the check that follows then decides.
  const auto waitForShot = [this](const TankAI& unit) {
    const float before = unit._damageGo_zhenshi;
    for (int frames = 0; unit._damageGo_zhenshi == before && frames < 600; ++frames) world.frame();
  };

  const TankAI& cass = placeChanged("42|1", "Px=0", 0.4f);
  for (int frames = 0; !cass.skillTime && frames < 3600; ++frames) world.frame();
  ASSERT_TRUE(cass.skillTime);
  waitForShot(cass);
  // placeHero set the chance to 0, so all of it comes from the skill, and it must still be there
  // when the shot is made.
  EXPECT_GT(cass._crit, 0.1f);
  while (cass.skillTime) world.frame();
  EXPECT_FLOAT_EQ(cass._crit, 0) << "plain attacks gain nothing";

  TankAI& ulf = placeChanged("28|1", "x=3", 1.2f);
  ulf._timer = -100;  // no attacks of his own
  ulf._block = 1;
  ulf.SetDamage(10, false, 0, false);
  waitForShot(ulf);
  // The answer to the block brings its own critical chance. It has to last until the blow and be
  // gone a second later.
  EXPECT_GT(ulf._crit, 0.5f);
  world.run(1);
  EXPECT_FLOAT_EQ(ulf._crit, 0);
}

}  // namespace
}  // namespace game
