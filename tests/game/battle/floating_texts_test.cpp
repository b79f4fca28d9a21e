#include "battle/hud/text_blood_manager.h"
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

TEST_F(FloatingTextsTest, FanOutAtOnePlace) {
  const Vec3 at{0, 0, 0};
  for (int i = 0; i < 7; ++i) {
    texts().BloodTextAni(12.7f, "", at);
    texts().HealTextAni(-5, at);
  }
  texts().BloodTextAni(0, "", at);
  const auto all = shown();
  ASSERT_EQ(all.size(), 14u);
  EXPECT_EQ(all[0]->get<Label>()->text, "-12");
  EXPECT_EQ(all[1]->get<Label>()->text, "+5");
  EXPECT_NE(all[2]->anchoredPosition(), all[0]->anchoredPosition());
  EXPECT_EQ(all[12]->anchoredPosition(), all[0]->anchoredPosition());
  world.run(1.1);
  EXPECT_TRUE(shown().empty());
}

TEST_F(FloatingTextsTest, TellEveryHitByItsKind) {
  send(1, {._hpUp_frmWave = 100});
  EnemyAI& enemy = *enemies().at(0);
  enemy.SetDamage(40, 2, {}, HitKind::Crit);
  enemy.SetDamage(30, 2, {}, HitKind::Skill, {"one", "two"});
  SaveManager::closeBtext = true;  // the player wants no plain numbers
  enemy.SetDamage(20, 2, {});
  SaveManager::closeBtext = false;
  enemy.SetDamage(0, 2, {});
  std::vector<std::string> all;
  for (const Ref<Object>& text : shown()) all.push_back(text->get<Label>()->shownText());
  EXPECT_EQ(all, (std::vector<std::string>{"Critical 40", "-30", "-30", "No effect"}));
}

}  // namespace
}  // namespace game
