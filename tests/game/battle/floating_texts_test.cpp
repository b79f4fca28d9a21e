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
  std::vector<Ref<Object>> shown() {
    std::vector<Ref<Object>> all;
    for (int i = 0; i < texts().textAniBox->childCount(); ++i) all.push_back(texts().textAniBox->child(i));
    return all;
  }
  TextBloodManager& texts() { return *TextBloodManager::me; }
};

TEST_F(FloatingTextsTest, NeverLieOnEachOther) {
  const Vec3 at{0, 0, 0}, other{4, 0, 0};
  for (const float damage : {10.f, 11.f, 12.7f, 0.f}) texts().BloodTextAni(damage, "", at);
  texts().HealTextAni(-5, at);
  texts().BloodTextAni(20, "", other);
  const auto all = shown();
  std::vector<std::string> words;
  for (const Ref<Object>& text : all) words.push_back(text->get<Label>()->text);
  EXPECT_EQ(words, (std::vector<std::string>{"-11", "-12", "+5", "-20"})) << "two for each figure";
  EXPECT_GE(all[0]->anchoredPosition().y - all[1]->anchoredPosition().y, 20);
  EXPECT_EQ(all[1]->anchoredPosition().y, all[3]->anchoredPosition().y);
  world.run(1.1);
  EXPECT_TRUE(shown().empty());
  for (const char* name : {"Fan Fire", "Hold Fast"}) texts().TextAni(name, at, {1, 1, 1, 1});
  ASSERT_EQ(shown().size(), 1u) << "one name for each figure";
  EXPECT_EQ(shown()[0]->getBelow<Label>()->text, "Hold Fast");
  for (int enemy = 0; enemy < 30; ++enemy) texts().BloodTextAni(40, "", {float(enemy) * 4, 0, 0});
  EXPECT_LT(shown().size(), 20u) << "a blast among a crowd doesn't cover it";
  texts().BloodTextAni(240, std::nullopt, {0, 0, 12});
  EXPECT_NE(shown().back()->getBelow<Label>()->shownText().find("240"), std::string::npos);
}

TEST_F(FloatingTextsTest, TellEveryHitByItsKind) {
  send(1, {._hpUp_frmWave = 100});
  EnemyAI& enemy = *enemies().at(0);
  enemy.SetDamage(40, 2, {}, HitKind::crit);
  EXPECT_EQ(shown().at(0)->get<Label>()->shownText(), "Critical\n40");
  enemy.SetDamage(30, 2, {}, HitKind::skill, {"one", "two"});
  SaveManager::closeBtext = true;  // the player wants no plain numbers
  enemy.SetDamage(20, 2, {});
  SaveManager::closeBtext = false;
  enemy.SetDamage(0, 2, {});
  std::vector<std::string> all;
  for (const Ref<Object>& text : shown()) all.push_back(text->get<Label>()->shownText());
  EXPECT_EQ(all, (std::vector<std::string>{"-30", "-30", "No effect"}));
}

TEST_F(FloatingTextsTest, BarsStayOverTheirFightersInAnyWindow) {
  send(1, {._hpUp_frmWave = 100});
  EnemyAI& enemy = *enemies().at(0);
  enemy.SetDamage(40, 2, {});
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
