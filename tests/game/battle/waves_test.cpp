// When waves come, and what they bring.
#include <set>

#include "battle/field/smear_move.h"
#include "battle/hud/ui_wave_tips.h"
#include "battle/units/tank_ai.h"
#include "support/battle_test.h"

namespace game {
namespace {

constexpr int kMite = 0, kMurkling = 1, kSkitter = 2, kSlowBoss = 12;

class WavesTest : public BattleTest {
 protected:
  // One wave with a single group. `enemies` lists table rows divided by "|", and `rate` is the
  // time until the next wave.
  static WaveDataClass wave(const std::string& enemies, int count = 1, float rate = 30) {
    auto group = std::make_shared<WaveChildDataClassObject>();
    group->Table.Rows = {{._enemyLines = enemies, ._count = count, ._gapTime = 0.1f}};
    return {.waveChildData = group, ._waveRate = rate};
  }
  /// The first map with these waves, in game time.
  void beginWith(const std::vector<WaveDataClass>& waves, int difficulty = 1) {
    chooseStoryLevel("1|1");
    save._difficult = difficulty;
    // Put in between choosing the level and entering it, so that the battle starts with these
    // waves. A new table is made, and the rows of the old one aren't touched.
    save.getWave = std::make_shared<WaveDataClassObject>();
    save.getWave->Table.Rows = waves;
    enter(1);
    // At this scale the seconds that the world runs are also seconds of the game.
    world.clock.setTimeScale(1);
  }
  /// Game seconds until something is the case.
  template <class Condition>
  double until(Condition condition) {
    // Gives up after 200 seconds, so a condition that never comes true returns about 200 and fails
    // a check for a shorter time instead of hanging. It is looked at once a frame, and one that
    // already holds gives 0.
    const double before = world.clock.gameTime();
    while (!condition() && world.clock.gameTime() < before + 200) world.frame();
    return world.clock.gameTime() - before;
  }
  double untilWave(int number) {
    return until([=] { return EnemyOpen::me->_waveNow == number; });
  }
};

TEST_F(WavesTest, TheFirstOneComesOnTime) {
  struct Case {
    bool opened;  ///< level "1|5"
    int difficulty, waves, seconds, row;
  };
  // `row` is where the waves begin: the third case starts from row 3 of six, which leaves 6 - 3 =
  // 3 to come. With only four waves the harder battle starts from row 0 and keeps all four.
  for (const Case& c :
       {Case{false, 1, 6, 12, 0}, {true, 1, 6, 22, 0}, {true, 2, 6, 32, 3}, {true, 3, 4, 22, 0}}) {
    // Both branches are cast to void because assigning and erasing give different types, which ?:
    // can't join.
    c.opened ? void(save.dic_levelOpen["1|5"] = 3) : void(save.dic_levelOpen.erase("1|5"));
    beginWith(std::vector(std::size_t(c.waves), wave("0")), c.difficulty);
    EXPECT_NEAR(untilWave(1), c.seconds, 0.5);
    EXPECT_EQ(EnemyOpen::me->_startPosition, c.row);
    EXPECT_EQ(EnemyOpen::me->_waveMax, c.waves - c.row);
  }
}

TEST_F(WavesTest, AMarkShowsTheirWholeWay) {
  beginWith({wave("0"), wave("0")});
  const auto mark = [this]() -> Ref<SmearMove> {
    for (const auto& root : world.roots()) {
      if (root->get<SmearMove>() && root->active()) return root->get<SmearMove>();
    }
    return {};
  };
  until(mark);
  const Ref<SmearMove> first = mark();
  ASSERT_TRUE(first);
  Vec3 last{};
  // The mark is gone when the loop ends, so its place is noted in each frame while it lives.
  until([&] {
    if (first) last = first->object().position();
    return !first;
  });
  EXPECT_LT(glm::distance(last, GetWaypointManager::me->GetOne(0).back()), 1);
}

TEST_F(WavesTest, TheNextOneCanBeCalledInTheLastPartOfAWave) {
  beginWith({wave("12"), wave("12"), wave("12")});
  GameManager& battle = *GameManager::gameManager;
  untilWave(1);
  // At 21 of the wave's 30 seconds, which leaves about 9 that the player can skip.
  EXPECT_NEAR(until([&] { return battle.advanceButton->active(); }), 21, 0.5);
  const int gold = battle._gold;
  battle.ToNextWave();
  EXPECT_EQ(battle._gold, gold + 20);
  // Left alone, it would have taken those 9 seconds.
  EXPECT_LT(untilWave(2), 1.5);
  EXPECT_NE(battle.waveTipsPannel->waveText->text.find("2<"), std::string::npos) << "it is announced";
  EXPECT_FALSE(battle.advanceButton->active());
  untilWave(3);
  // If the button never shows, until() runs to its limit of 200, and that passes here.
  EXPECT_GT(until([&] { return battle.advanceButton->active(); }), 35) << "the last one has none";
}

TEST_F(WavesTest, TheLastEnemyOfAListNeverComes) {
  beginWith({wave("0|1|2")});
  std::set<int> kinds;
  WaveDataClass many = wave("0|1|2");
  // Forty rows with the same list give each kind that can be picked ample chance to turn up, so a
  // missing one is no accident.
  many.waveChildData->Table.Rows.resize(40, many.waveChildData->Table.Rows[0]);
  beginWith({many});
  untilWave(1);
  world.run(1);
  for (const auto& enemy : enemies()) kinds.insert(enemy->_dataLine);
  EXPECT_EQ(kinds, (std::set{kMite, kMurkling}));
}

TEST_F(WavesTest, AnOpeningWayHoldsItsWaveBack) {
  beginWith({wave("0", 1, 2), wave("0", 1, 2), wave("0", 1, 2)});
  WayWarEvent& event = world.create("event")->add<WayWarEvent>();
  event.b_haveEvent = true;
  event._waveInt = 1;
  event._delayTime = 3;
  event._eventLifeTime = 5;
  event.blockObject = world.create("barrier");
  untilWave(1);
  // The wave's own 2 seconds, then 3 of delay and 5 of the event's life.
  EXPECT_NEAR(untilWave(2), 2 + 8, 0.5);
  EXPECT_FALSE(event.blockObject->active());
  EXPECT_NEAR(untilWave(3), 2, 0.5) << "only once";
}

TEST_F(WavesTest, NewEnemiesArePresentedAndDangerAnnounced) {
  std::vector<WaveDataClass> waves{wave("0", 1, 2), wave("0", 1, 2), wave("0", 1, 2)};
  // A wave with such an entry comes 3 seconds later than its rate says, whichever of the two kinds
  // it is.
  waves[1]._stopID = "4|2";
  waves[2]._stopID = "3|1";
  beginWith(waves);
  untilWave(1);
  EXPECT_NEAR(untilWave(2), 2 + 3, 0.5);
  EXPECT_TRUE(world.find("EnemyNewPannel"));
  EXPECT_NEAR(untilWave(3), 2 + 3, 0.5);
}

TEST_F(WavesTest, GeniusesGrowWithTheWaves) {
  addHero("11|1");
  beginWith(std::vector(4, wave("0", 1, 1)));
  GameManager::geniusDic[18] = 0.02f;
  GameManager::geniusDic[34] = 0.02f;
  const TankAI& shooter = place("13|1", "Px=0");
  const TankAI& shield = place("11|1", "x=2");
  // Noted before any wave has come, to compare with at the end.
  const float damage = shooter._upDamageP, hp = shield._allhp;
  untilWave(4);
  world.run(0.1);
  // Four waves bring one step of growth: damage gains 0.02 as a sum, while health is multiplied by
  // 1.02.
  EXPECT_FLOAT_EQ(shooter._upDamageP, damage + 0.02f);
  EXPECT_FLOAT_EQ(shield._allhp, hp * 1.02f);
}

TEST_F(WavesTest, VictoryWaitsForTheLastEnemy) {
  beginWith({wave("0", 1, 2), wave("12", 1, 2)});
  untilWave(2);
  world.run(10);
  EXPECT_TRUE(EnemyOpen::me->WaveIsMax());
  // No more waves are due, yet the battle goes on while their enemies live.
  EXPECT_EQ(GameManager::_victoryID, 0);
  for (const auto& enemy : enemies()) enemy->SetDamage(1e9f, 2, {});
  // Victory is noticed by the running battle, so it needs a few frames after the last death.
  world.run(0.1);
  EXPECT_EQ(GameManager::_victoryID, 1);
}

}  // namespace
}  // namespace game
