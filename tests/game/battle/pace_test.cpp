// The speed buttons change how long a battle takes, and nothing else.
#include "battle/field/battle_pace.h"
#include "battle/units/tank_ai.h"
#include "engine/base/random.h"
#include "rules/enemy_in_force.h"
#include "support/skills_battle.h"

namespace game {
namespace {

/// Of a quarter of an hour of game time; the last three are averages over it.
struct Deeds {
  double attacks = 0, damage = 0, bonus = 0, faster = 0, speedLeft = 0;
};

class PaceTest : public SkillsTest {
 protected:
  Deeds fight(void (BattlePace::*chooseSpeed)()) {
    begin("1|0");
    GameManager& battle = *GameManager::gameManager;
    (battle.*chooseSpeed)();
    EnemyOpen::me->stopRoutines();  // no waves
    chance().setSeed(3);
    std::vector<Ref<TankAI>> units;
    for (std::size_t i = 0; i < save.inTeamList.size(); ++i) {
      units.push_back(place(save.inTeamList[i], "Px=" + std::to_string(i)));
      units.back()->object().setPosition(units.front()->object().position() + Vec3(float(i), 0, 0));
    }
    world.run(1);
    EnemyAI& enemy = enemyBefore(*units.front());
    enemy.waypoints = {{900, 0, 0}};  // it never arrives
    Deeds deeds;
    constexpr double kSeconds = 900;
    for (const double end = world.clock.gameTime() + kSeconds; world.clock.gameTime() < end;) {
      world.frame();
      const double share = double(world.clock.delta()) / kSeconds;
      deeds.damage += double(enemy._allhp - enemy._hp);
      enemy._hp = enemy._allhp;
      deeds.speedLeft += share * double(slowedTo(enemy));
      for (const Ref<TankAI>& unit : units) {
        deeds.bonus += share * double(unit->_upDamageP);
        deeds.faster += share * double(unit->_upRatetimeP + unit->_upSkillEFP);
      }
    }
    for (const Ref<TankAI>& unit : units) deeds.attacks += unit->myUpDmgCount;
    return deeds;
  }
};

TEST_F(PaceTest, EverySpeedFightsTheSameBattle) {
  save.inTeamList.clear();
  // A chant, layers that grow, slows, fire, a pause in bursts of shots
  for (const char* const hero : {"4|1", "40|1", "16|1", "14|1", "13|1"}) addHero(hero);
  save.dic_ChKey_tansfer["40|1"] = "Bt3";
  const Deeds usual = fight(&BattlePace::SetTimeGameOne);
  ASSERT_GT(usual.attacks, 1500);
  ASSERT_LT(usual.speedLeft, 0.95);
  for (const auto speed : {&BattlePace::SetTimeGameTwo, &BattlePace::SetTimeGameFour}) {
    const Deeds fast = fight(speed);
    EXPECT_NEAR(fast.attacks / usual.attacks, 1, 0.02);
    EXPECT_NEAR(fast.damage / usual.damage, 1, 0.05);
    EXPECT_NEAR(fast.bonus / usual.bonus, 1, 0.05);
    EXPECT_NEAR(fast.faster / usual.faster, 1, 0.05);
    EXPECT_NEAR(fast.speedLeft / usual.speedLeft, 1, 0.05);
  }
}

}  // namespace
}  // namespace game
