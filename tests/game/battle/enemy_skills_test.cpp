// What the skills of enemies do, and when.
#include "battle/units/tank_ai.h"
#include "rules/enemy_in_force.h"
#include "support/battle_test.h"

namespace game {
namespace {

// Row numbers of save.dataEnemyM; row 26 is the kind that Reinforce brings.
constexpr int kMite = 0, kMurkling = 1, kBoarder = 26;

// A test describes one skill, putWith() adds it to the table and spawns a murkling that has it,
// and the test then runs time or deals damage and reads the result from the enemy, its neighbours
// or the unit. The stats are set after the spawn, so the expected numbers don't depend on the
// tables. Rows added to the skill table stay there for the rest of the test.
class EnemySkillsTest : public BattleTest {
 protected:
  EnemySkillsTest() {
    addHero("11|1");
    begin("1|0");
    world.clock.setTimeScale(1);
  }
  /// A murkling with this skill alone and round numbers, on a long way.
  EnemyAI& putWith(PassiveSkillDataClass skill, const Vec3& at = {0, 0, -60}, EnemyInput input = {}) {
    // Count() is read before the row is appended, so it is the index the new skill is about to
    // get. A 0 stands for no skill.
    save.dataEnemyM->Table.Rows[kMurkling].skills = {save.dataEnemySkillM->Count(), 0, 0};
    save.dataEnemySkillM->Table.Rows.push_back(std::move(skill));
    EnemyAI& enemy = put(at, std::move(input));
    // The skills are taken up at the spawn, so the row can be emptied right after it. Otherwise a
    // later put() would give its enemy the same skill.
    save.dataEnemyM->Table.Rows[kMurkling].skills = {};
    return enemy;
  }
  EnemyAI& put(const Vec3& at, EnemyInput input = {}) {
    // The first point is where it stands, so _index 1 makes it head for the second one at once.
    input.waypoints = {at, at + Vec3(900, 0, 0)};
    input._index = 1;
    EnemyAI& enemy = *EnemyOpen::me->GetWayPointSet(kMurkling, input, at);
    enemy._hp = enemy._allhp = 1000;
    // Slow enough to count as standing still, so distances between enemies hold over several
    // seconds.
    enemy._speed = 0.01f;
    enemy._range = 4;
    enemy._damageWL = 40;
    enemy._damageYS = 20;
    // Without dodge and armour neither luck nor the table changes the damage.
    enemy._dodge = enemy._defenWL = enemy._defenYS = 0;
    return enemy;
  }
  /// Who doesn't fight, beside the enemies.
  TankAI& target(const Vec3& away) {
    TankAI& unit = place("11|1", "x=2");
    world.run(0.7);
    unit.SetDamage(1e9f, false, 0, true);
    unit._damageWL = unit._defenWL = unit._defenYS = unit._dodge = unit._block = 0;
    unit._hp = unit._allhp = 1000;
    unit.buff_antiHalo = false;
    // With no attackers allowed, enemies beside it don't start a fight. Tests that want one raise
    // this number again.
    unit._attackMeCount = 0;
    // The unit's place brought down to the ground, plus the given offset. Tests put their enemies
    // here after calling target().
    place_ = unit.object().position() * Vec3(1, 0, 1) + away;
    return unit;
  }
  Vec3 place_{0, 0, 0};
};

// sortOf spawns an enemy with a skill and reads which kind of slot it filled: by time, by low
// health or at death. Haloes, dashes and frenzies give a dash sign, as they don't compete for a
// slot. Two skills of one sort on the same enemy would leave one without effect, so no letter may
// come up twice.
TEST_F(EnemySkillsTest, EverySkillInTheTableActsAndNoneHidesAnother) {
  const auto sortOf = [&](int row) {
    const EnemyAI& enemy = putWith((*save.dataEnemySkillM)[row]);
    if (enemy.haveTriggerSkill) return 'T';
    if (enemy.haveMinHpSkill) return 'H';
    if (enemy.deadSkill) return 'D';
    return enemy.haveHalo || enemy.dashStart || enemy.buffKuangHuaTrue ? '-' : '?';
  };
  // Counted before the loop, because sortOf adds a row at each call and the loop would otherwise
  // never reach the end.
  const int rows = save.dataEnemySkillM->Count();
  for (int row = 1; row < rows; ++row) {
    // A copy, since sortOf appends to the same table and may move its rows.
    const PassiveSkillDataClass skill = (*save.dataEnemySkillM)[row];
    const auto kind = EnemySkill(skill._typeID);
    EXPECT_NE(sortOf(row), '?') << "skill " << row << " of enemies does nothing";
    // Checked in both directions: these two haloes need the face E, and other kinds must not have
    // it.
    EXPECT_EQ(skill.face == "E", kind == EnemySkill::HurtHalo || kind == EnemySkill::StunHalo) << row;
    const bool holds = kind == EnemySkill::Freeze || kind == EnemySkill::StunHalo || kind == EnemySkill::Dash;
    // An implication: kinds that don't hold units pass with any _float, while a hold of 0.5 would
    // fail.
    EXPECT_TRUE(!holds || skill._float >= 1) << row << ": units are held for whole seconds";
  }
  for (int row = 0; row < save.dataEnemyM->Count(); ++row) {
    std::string sorts;
    for (const int skill : (*save.dataEnemyM)[row].skills) {
      const char sort = skill == 0 ? '-' : sortOf(skill);
      if (sort == '-') continue;
      EXPECT_EQ(sorts.find(sort), std::string::npos) << "enemy " << row << " has two of one sort";
      sorts += sort;
    }
  }
}

// Rally with _int 5 comes after 5 seconds, and _float 0.5 lifts the neighbour's damage from 40 to
// 60. A stun from 4 to 6 covers the turn at 5, which is lost, so the next is at 10. A freeze or a
// silence of 3 seconds only stops the clock, and 5 + 3 gives 8.
TEST_F(EnemySkillsTest, ThoseWithATimeComeEverySoOften) {
  struct Case {
    const char* what;
    void (*hinder)(EnemyAI&);
    double first;  ///< seconds until it rallies the others
  };
  for (const Case& c : {Case{"free", [](EnemyAI&) {}, 5},
                        {"a stun at its turn costs it",
                         [](EnemyAI& one) { one.later(4, [&one] { one.SetSlow(0, 2, false); }); }, 10},
                        {"frozen, its clock stands", [](EnemyAI& one) { one.SetSlow(0.01f, 3, true); }, 8},
                        {"silenced too", [](EnemyAI& one) { one.Call_DeBuff_Silent(3); }, 8}}) {
    EnemyAI& enemy = putWith({._typeID = int(EnemySkill::Rally), ._float = 0.5f, ._int = 5});
    EnemyAI& other = put({3, 0, -60});
    c.hinder(enemy);
    world.run(c.first - 0.2);
    EXPECT_EQ(damageOf(other, ZhuDamage::WuLi), 40) << c.what;
    // The two checks fall 0.2 seconds before the expected time and 0.7 after it.
    world.run(0.9);
    EXPECT_EQ(damageOf(other, ZhuDamage::WuLi), 60) << c.what;
    world.run(0.5);
    EXPECT_GT(speedOf(enemy), 0) << c.what << ": walks on";
    // Both have to go, or the old one would rally the neighbour of the next case.
    for (EnemyAI* const one : {&enemy, &other}) one->SetDamage(1e6f, 2, {});
  }
}

// The same _int 5 that means 5 seconds for Rally means 10 here: one enemy at 9.8, three at 10.8,
// as _float 2 brings two. They take the level and the way of the caller, but not its 50 gold.
TEST_F(EnemySkillsTest, HelpComesTwiceAsSeldomAndIsOfTheSameLevel) {
  EnemyAI& enemy = putWith({._typeID = int(EnemySkill::Reinforce), ._float = 2, ._int = 5}, {0, 0, -60},
                           {._level = 10, ._waveGold = 50});
  world.run(9.8);
  EXPECT_EQ(EnemyOpen::_enemyLife, 1);
  world.run(1);
  ASSERT_EQ(EnemyOpen::_enemyLife, 3);
  for (const Ref<EnemyAI>& one : enemies()) {
    if (one.get() == &enemy) continue;
    EXPECT_EQ(one->_dataLine, kBoarder);
    EXPECT_EQ(one->_level, 10);
    EXPECT_EQ(one->_waveGold, 0) << "paid once";
    EXPECT_EQ(one->waypoints, enemy.waypoints);
  }
}

TEST_F(EnemySkillsTest, TheBadlyHurtRageOnce) {
  for (const EnemySkill kind : {EnemySkill::Sprint, EnemySkill::Enrage, EnemySkill::Fury}) {
    EnemyAI& enemy = putWith({._typeID = int(kind), ._float = 0.5f, ._int = 30});
    enemy._speed = 4;
    enemy._defenYS = 10;
    // Four stats, each divided by its base, so the sum is 1 + 1 + 1 + 0 = 3 before the rage, and a
    // gain of a half in one of them shows as 0.5.
    const auto gains = [&] {
      return speedOf(enemy) / 4 + damageOf(enemy, ZhuDamage::WuLi) / 40 + enemy._defenYS / 10 +
             enemy._upRatetimeP;
    };
    // This leaves 300 of 1000, exactly the 30 percent of _int, which isn't low enough yet. The
    // next point of damage starts the rage, and the one after it must not add a second gain.
    // Enrage gains 1 in sum, the other two 0.5.
    enemy.SetDamage(700, 2, {});
    EXPECT_FLOAT_EQ(gains(), 3) << int(kind);
    enemy.SetDamage(1, 2, {});
    const float once = kind == EnemySkill::Enrage ? 4 : 3.5f;
    EXPECT_FLOAT_EQ(gains(), once) << int(kind);
    enemy.SetDamage(1, 2, {});
    EXPECT_FLOAT_EQ(gains(), once) << int(kind);
  }
}

TEST_F(EnemySkillsTest, HaloesReachThoseAround) {
  EnemyAI& drummer = putWith({._typeID = int(EnemySkill::HasteHalo), ._float = 0.3f});
  EnemyAI& second = putWith({._typeID = int(EnemySkill::HasteHalo), ._float = 0.3f}, {1, 0, -60});
  EnemyAI &near = put({3, 0, -60}), &far = put({7, 0, -60});
  world.run(2.1);
  // Two drummers don't add up: 0.01 becomes 0.013, not 0.016, and they hasten themselves as well.
  // The far one is 7 and 6 away from them.
  for (EnemyAI* const one : {&drummer, &second, &near}) EXPECT_FLOAT_EQ(speedOf(*one), 0.013f);
  EXPECT_FLOAT_EQ(speedOf(far), 0.01f);

  EnemyAI& eel = putWith({._typeID = int(EnemySkill::MendHalo), ._float = 0.05f}, {0, 0, -90});
  eel._hp = 500;
  world.run(2.1);
  // One mending of 5 percent of 1000 has come by now. Under the silence, 4 more seconds bring
  // nothing.
  EXPECT_FLOAT_EQ(eel._hp, 550);
  eel.Call_DeBuff_Silent(9);
  world.run(4);
  EXPECT_FLOAT_EQ(eel._hp, 550);
}

// The unit's health is filled up between the parts, so the halo and the blast are each seen as a
// loss of 30. A burster explodes when killed, and also in place of its first attack, which takes
// it off the field and out of the count.
TEST_F(EnemySkillsTest, UnitsAreHurtBySomeHaloesAndByThoseWhoExplode) {
  TankAI& unit = target({2, 0, 0});
  EnemyAI& imp = putWith({._typeID = int(EnemySkill::HurtHalo), ._float = 0.5f, .face = "E"}, place_);
  world.run(2.1);
  EXPECT_FLOAT_EQ(unit._hp, 970);
  imp.SetDamage(1e6f, 2, {});
  EXPECT_FLOAT_EQ(unit._hp, 970);

  unit._hp = 1000;
  putWith({._typeID = int(EnemySkill::Detonate), ._float = 2}, place_).SetDamage(1e6f, 2, {});
  EXPECT_FLOAT_EQ(unit._hp, 970) << "killed";
  EnemyAI& burster = putWith({._typeID = int(EnemySkill::Detonate), ._float = 2}, place_);
  burster._speed = 4;
  unit._attackMeCount = 5;
  world.run(4);
  EXPECT_FLOAT_EQ(unit._hp, 940) << "instead of its first attack";
  EXPECT_FALSE(burster.onField);
  EXPECT_EQ(EnemyOpen::_enemyLife, 0);
}

// _float is the row of the offspring and _int their number. They count in _enemyLife at the moment
// of death, so a battle can't seem won before they appear: with the first two still there, the
// second jelly takes the count from 3 to 4.
TEST_F(EnemySkillsTest, WhoComesOutOfTheDeadCountsBeforeTheyDo) {
  for (int i = 0; i < 2; ++i) {
    EnemyAI& jelly = putWith({._typeID = int(EnemySkill::Spawn), ._float = kMite, ._int = 2});
    const int others = EnemyOpen::_enemyLife - 1;
    jelly.SetDamage(1e6f, 2, {});
    EXPECT_EQ(EnemyOpen::_enemyLife, others + 2);
  }
  int kills = 2;
  // Two jellies and four mites make 6 kills. The bound of 20 ends the loop should the offspring
  // breed too.
  for (; EnemyOpen::_enemyLife > 0 && kills < 20; ++kills) enemies().front()->SetDamage(1e6f, 2, {});
  EXPECT_EQ(kills, 6);
}

// The dasher moves at twice its speed until the dash is spent. The dash alone finishes the unit
// with 80 health, and the enemy must then walk at its normal 2 instead of staying in a fight with
// someone who is gone.
TEST_F(EnemySkillsTest, ADashMayKill) {
  TankAI& unit = target({4, 0, 0});
  EnemyAI& hornback = putWith({._typeID = int(EnemySkill::Dash), ._float = 1}, place_);
  hornback._speed = 2;
  EXPECT_FLOAT_EQ(speedOf(hornback), 4) << "until then";
  unit._attackMeCount = 1;
  unit._hp = 80;
  world.run(3);
  EXPECT_TRUE(unit.IAmBackTank());
  EXPECT_FLOAT_EQ(speedOf(hornback), 2);
  EXPECT_FALSE(hornback.startAttack);
}

// The unit's death blow makes it strike back, which kills the burster, and the blast reaches the
// unit while it is already dying. Its population cost must still be given back once, not twice.
TEST_F(EnemySkillsTest, AUnitDiesOnlyOnce) {
  TankAI& thorny = target({2, 0, 0});
  GameManager& battle = *GameManager::gameManager;
  const int population = battle._popNow;
  // Read while the unit is still on the field.
  const int cost = thorny._popCost;
  thorny.buff_antiHalo = true;
  thorny.buff_antiTrue_Value = 100;
  thorny._zhuDamage = 1000;
  EnemyAI& burster = putWith({._typeID = int(EnemySkill::Detonate), ._float = 1000}, place_);
  world.run(0.1);
  thorny.SetDamage(1e6f, false, 0, false);
  EXPECT_FALSE(burster.onField);
  EXPECT_EQ(battle._popNow, population - cost);
}

}  // namespace
}  // namespace game
