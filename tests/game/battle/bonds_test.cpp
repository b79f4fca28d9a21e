// Bonds between heroes of one class or camp, as the battle counts and shows them.
#include "rules/bonds.h"

#include "battle/hud/ui_group_job_mettle.h"
#include "battle/units/tank_ai.h"
#include "support/battle_test.h"

namespace game {
namespace {

TEST(CommonMembers, CountOneForEachUnit) {
  EXPECT_EQ(CompareLists({3, 3}, {3}), 1);
  EXPECT_EQ(CompareLists({3, 3}, {1, 3, 3, 3}), 2);
  EXPECT_EQ(CompareLists({1, 2}, {3}), 0);
}

/// Four medics: two are the first step of their bond, four the second.
class BondsTest : public BattleTest {
 protected:
  BondsTest() {
    for (const char* hero : {"1|1", "3|1", "5|1"}) addHero(hero);
    begin("1|5");
  }
  /// Members on the field, needed ones, and lit steps, as the bar shows them; empty without an icon.
  std::string shown() {
    for (const auto& icon : UI_GroupJobMettle::me->object().allBelow<UI_ActivationAwakeCheck>()) {
      if (icon->icon->sprite->name != "job_7") continue;
      const auto lit =
          std::ranges::count_if(icon->lights, [](const auto& light) { return light->tint.r > 0.5f; });
      return icon->tx_count1->text + icon->tx_count2->text + " " +
             std::to_string(icon->AwakeBall->active() ? lit : 0);
    }
    return "";
  }
  int step() {
    const int* const now = GameManager::gameManager->idJobIndexDic.find(6);
    return now ? *now : -1;
  }
};

TEST_F(BondsTest, BeginRiseAndEndWithTheirMembers) {
  place("0|1", "Px=0");
  const TankAI& medic = *cell("Px=0").tankAI;
  world.frame();
  const float alone = medic._hpRecover;
  const auto gain = [&] {
    world.frame();
    return medic._hpRecover - alone;
  };
  EXPECT_EQ(step(), -1);
  EXPECT_EQ(shown(), "") << "a folded bar shows only bonds that hold";
  const Ref<Object>& redPoint = UI_GroupJobMettle::me->redPoint;
  EXPECT_FALSE(redPoint->activeSelf()) << "nothing new to see";
  place("1|1", "Px=1");
  EXPECT_EQ(step(), 0);
  EXPECT_TRUE(redPoint->activeSelf());
  EXPECT_EQ(shown(), "2/4 1");
  EXPECT_FLOAT_EQ(gain(), 6);
  place("3|1", "Px=2");
  EXPECT_EQ(shown(), "3/4 1");
  place("5|1", "Px=3");
  EXPECT_EQ(step(), 1);
  EXPECT_EQ(shown(), "4/4 2");
  EXPECT_FLOAT_EQ(gain(), 14);

  cell("Px=3").DestroyTank();
  EXPECT_EQ(step(), 0);
  EXPECT_EQ(shown(), "3/4 1");
  cell("Px=2").DestroyTank();
  cell("Px=1").DestroyTank();
  EXPECT_FLOAT_EQ(gain(), 0);
  EXPECT_EQ(step(), -1);
  EXPECT_EQ(shown(), "");
  UI_GroupJobMettle::me->OpenPannel();
  EXPECT_EQ(shown(), "1/2 0") << "open, it shows what is missing";
  cell("Px=0").DestroyTank();
  world.frame();
  EXPECT_EQ(shown(), "");
}

}  // namespace
}  // namespace game
