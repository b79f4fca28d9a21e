/*
 * Checks the texts that rise from fighters and the health bars above them. Tests either call
 * TextBloodManager directly or hurt an enemy and see what it writes; both ways end as children of
 * textAniBox, which shown() reads in their order. The texts disappear with time, so they are read
 * before the world runs on. The fixture starts the battle and waits for the camera in its
 * constructor, because places on the screen depend on where it stands.
 */
#include "battle/hud/text_blood_manager.h"
#include "engine/ui/ui.h"
#include "support/battle_test.h"

namespace game {
namespace {

class FloatingTextsTest : public BattleTest {
 protected:
  FloatingTextsTest() {
    begin("1|0");
    world.run(1);  // until the camera stands still
  }
  // Returns a list of its own, so a test can go through it while the box changes.
  std::vector<Ref<Object>> shown() {
    std::vector<Ref<Object>> all;
    for (int i = 0; i < texts().textAniBox->childCount(); ++i) all.push_back(texts().textAniBox->child(i));
    return all;
  }
  TextBloodManager& texts() { return *TextBloodManager::me; }
};

TEST_F(FloatingTextsTest, FanOut) {
  const Vec3 at{0, 0, 0};
  // Hits at one point take six places in turn, and the seventh is back at the first. The heal
  // after the third hit must not use up a place, or hits[6] would no longer equal hits[0].
  for (int hit = 0; hit < 7; ++hit) {
    texts().BloodTextAni(12.7f, "", at);
    if (hit == 2) texts().HealTextAni(-5, at);  // stands by itself
  }
  texts().BloodTextAni(0, "", at);
  texts().HealTextAni(0, at);
  // Seven hits and one heal; the two calls with 0 write nothing. 12.7 is cut to 12, not rounded to
  // 13.
  EXPECT_EQ(shown().size(), 8u);
  std::vector<Vec2> hits;
  for (const Ref<Object>& text : shown()) {
    if (text->get<Label>()->text == "-12") hits.push_back(text->anchoredPosition());
  }
  ASSERT_EQ(hits.size(), 7u);
  EXPECT_EQ(hits[6], hits[0]);
  for (std::size_t i = 1; i < 6; ++i) EXPECT_GT(glm::distance(hits[i], hits[i - 1]), 10) << i;
  world.run(1.1);
  EXPECT_TRUE(shown().empty());
}

TEST_F(FloatingTextsTest, AHeroSaysOneNameAtATime) {
  const Vec3 one{0, 0, 0}, other{4, 0, 0};
  for (const Vec3& at : {one, other}) texts().TextAni("Block", at, {});
  // Replaces the "Block" at the same point, while the one 4 units away stays. That leaves two
  // names from three calls.
  texts().TextAni("Shield Bash", one, {});
  std::vector<std::string> names;
  for (const Ref<Object>& text : shown()) names.push_back(text->getBelow<Label>()->shownText());
  EXPECT_EQ(names, (std::vector<std::string>{"Block", "Shield Bash"}));
}

TEST_F(FloatingTextsTest, TellEveryHitByItsKind) {
  send(1, {._hpUp_frmWave = 100});
  EnemyAI& enemy = *enemies().at(0);
  enemy.SetDamage(40, 2, {}, HitKind::crit);
  EXPECT_EQ(shown().at(0)->get<Label>()->shownText(), "Critical\n40");
  // A hit that comes with two names writes its number twice, once for each.
  enemy.SetDamage(30, 2, {}, HitKind::skill, {"one", "two"});
  SaveManager::closeBtext = true;  // the player wants no plain numbers
  enemy.SetDamage(20, 2, {});
  // The switch is static and would also silence later tests, so it is set back at once.
  SaveManager::closeBtext = false;
  enemy.SetDamage(0, 2, {});
  std::vector<std::string> all;
  for (const Ref<Object>& text : shown()) all.push_back(text->get<Label>()->shownText());
  EXPECT_EQ(all, (std::vector<std::string>{"Critical\n40", "-30", "-30", "No effect"}));
}

TEST_F(FloatingTextsTest, BarsStayOverTheirFightersInAnyWindow) {
  send(1, {._hpUp_frmWave = 100});
  EnemyAI& enemy = *enemies().at(0);
  enemy.SetDamage(40, 2, {});
  // One window narrower and one wider than usual. The point above the enemy is projected again for
  // each, and the bar has to be within 20 pixels of it.
  for (const Vec2 window : {Vec2(1024, 768), Vec2(1720, 720)}) {
    world.ui().setScreen(window);
    world.run(0.1);
    const Vec2 over(GameManager::gameManager->mainCamera->worldToScreen(enemy.hpPosition->position()));
    Vec2 bar{0, 0};
    ASSERT_TRUE(world.ui().screenPointOf(enemy.hpSlider->object(), bar));
    EXPECT_LT(glm::distance(bar, over), 20) << window.x;
  }
}

}  // namespace
}  // namespace game
