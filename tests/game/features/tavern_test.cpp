// The tavern: heroes are chosen, recruited and shown.
#include "backend/ask.h"
#include "backend/calls/load.h"
#include "features/roster/ui_role_set.h"
#include "features/roster/ui_team_edit.h"
#include "features/tavern/ui_hero_store.h"
#include "lobby/guides/lobby_guides.h"
#include "rules/item_rows.h"
#include "support/lobby_test.h"
#include "support/panel_samples.h"

PANEL(tavern) {
  game::SaveManager& save = *game::SaveManager::me;
  save._heroStoreLevel = 7;
  save._userLevel = 22;
  // A key is made of row, quality, disposition and a running number, and its value is the item
  // that pays for the hero. So "7|3|2|1" is row 7 with quality 3 and disposition 2, paid with item
  // 51.
  save.dic_heroStoreLine_NeedItem = {{"33|4|1|1", 52}, {"7|3|2|1", 51}, {"13|2|0|1", 51}, {"25|0|3|1", 50}};
  game::UI_HeroStore& tavern = *game::UI_HeroStore::me;
  // Closing first makes sure that the opening after it is a real one, which takes up the offers
  // just written.
  tavern.SetOpening(false);
  tavern.SetOpening(true);
  tavern.SetLeft(tavern.heroPoints[0]->allBelow<game::UI_ChHead>().back());
}
PANEL(empty_tavern) {
  game::SaveManager::me->dic_heroStoreLine_NeedItem.clear();
  game::UI_HeroStore::me->SetOpening(false);
  game::UI_HeroStore::me->SetOpening(true);
}

namespace game {
namespace {

class TavernTest : public LobbyTest {
 protected:
  TavernTest() {
    Account& account = keptAccount();
    // The two offers are equal on purpose: only the running number tells them apart, as "7|3|2|1"
    // and "7|3|2|2".
    account.heroStore = {.level = 1,
                         .refreshed = world.clock.utcNow().text(),
                         .offers = {{.row = 7, .quality = 3, .disposition = 2, .item = 51},
                                    {.row = 7, .quality = 3, .disposition = 2, .item = 51}}};
    // Pays for one of the two heroes. A test that recruits both must add another.
    account.items[51] = 1;
    account.items[kGold] = 700;
    account.levelStars["1|40"] = 20;
    tell(calls::GetUserItems{}, backend);
    world.run(1);
    // The game must have taken over the account before the tavern opens. `tavern` can be used here
    // because member initializers run before the body of the constructor.
    tavern.SetOpening(true);
    world.run(1);
  }
  // Looks the head up anew each time, since a recruit changes who stands at a place.
  Ref<UI_ChHead> head(int place) { return tavern.heroPoints[std::size_t(place)]->getBelow<UI_ChHead>(); }

  UI_HeroStore& tavern = *UI_HeroStore::me;
};

TEST_F(TavernTest, ARecruitIsShownAndLeadsToTheTeam) {
  EXPECT_FALSE(tavern.tipsBox->active()) << "the first one is chosen";
  head(1)->DownPointer();
  tavern.btn_BuyHero->press();
  world.run(2);
  EXPECT_TRUE(std::ranges::count(save.inBagChList, "7|3|2|2"));
  EXPECT_EQ(save.dic_ChKey_Level.at("7|3|2|2"), 1);
  EXPECT_TRUE(save.dic_WeaKey_Att.contains(save.dic_chKey_WeaKey.at("7|3|2|2")));
  EXPECT_EQ(tavern.storeList, std::vector<std::string>{"7|3|2|1"});
  EXPECT_TRUE(UI_RoleSet::me->iAmOpen);
  tavern.btn_buyOverToTeam->get<Button>()->press();
  EXPECT_FALSE(tavern.Opening);
  EXPECT_FALSE(UI_RoleSet::me->iAmOpen);
  EXPECT_TRUE(UI_TeamEdit::me->iAmOpen);
}

TEST_F(TavernTest, TheStewardsWayLeadsToARecruit) {
  UIManager::uiManager->SetAllPannelClose();
  world.run(1);
  // The guide is followed as a player would: each step has to find its widget only after the click
  // before it has had four seconds to take effect. The assertion stops the test before a missing
  // widget is used.
  for (const GuideTarget& step : findGuide(38)->steps) {
    const Ref<Object> widget = step.seen();
    ASSERT_TRUE(widget);
    clickOn(*widget);
    world.run(4);
  }
  // Nobody picked a hero, so the way takes the first offer, which is chosen when the tavern opens.
  EXPECT_TRUE(std::ranges::count(save.inBagChList, "7|3|2|1"));
  EXPECT_TRUE(UI_TeamEdit::me->iAmOpen);
}

TEST_F(TavernTest, FromARecruitAllWaysLeadBack) {
  const auto recruit = [this](int place) {
    head(place)->DownPointer();
    tavern.BuyHeroButton();
    world.run(4);
    EXPECT_TRUE(UI_RoleSet::me->iAmOpen);
  };
  const Vec2 here{0, 0};
  recruit(0);
  UI_RoleSet::me->BtnCloseSet();
  EXPECT_TRUE(tavern.Opening);
  EXPECT_EQ(tavern.object().anchoredPosition(), here);
  EXPECT_FALSE(tavern.tipsBox->active()) << "the one who still waits is chosen";

  // The first recruit used up the only item 51. Both sides need a new one: the service, which
  // decides, and the save, which the panel reads.
  keptAccount().items[51] = 1;
  save.dic_HaveItems[51] = 1;
  // The hero who is left still stands at place 1. The others do not move up when place 0 becomes
  // empty.
  recruit(1);
  UIManager::uiManager->SetAllPannelClose();
  EXPECT_FALSE(tavern.Opening);
  EXPECT_FALSE(UI_RoleSet::me->iAmOpen);
  EXPECT_NE(tavern.object().anchoredPosition(), here);
  EXPECT_TRUE(UIManager::uiManager->main->active());
}

TEST_F(TavernTest, WhoeverCannotBePaidStays) {
  head(0)->DownPointer();
  // Only the service forgets the offers, so the game still shows two heroes and asks for one that
  // is gone. After the refusal both must remain, without the mask of loading.
  keptAccount().heroStore.offers.clear();  // others came meanwhile
  tavern.btn_BuyHero->press();
  world.run(2);
  EXPECT_TRUE(tavern.Opening);
  EXPECT_EQ(tavern.storeList.size(), 2u);
  EXPECT_FALSE(head(0)->maskLoad->active());
  EXPECT_FALSE(std::ranges::count(save.inBagChList, "7|3|2|1"));
}

TEST_F(TavernTest, TheLevelRisesForGold) {
  save._userLevel = 3;
  tavern.ReSetLevelShow();
  EXPECT_TRUE(tavern.red_canLevelUp->active());
  keptAccount().items[kGold] = 9000;
  keptAccount().levelStars["1|40"] = 60;
  // A rise costs 600, so 9000 becomes 8400 when the three quick presses count as one. Had each of
  // them paid, 7200 would be left.
  for (int press = 0; press < 3; ++press) {  // whoever can't wait still pays for one level
    tavern.BtnLevelUp();
    world.run(0.3);
  }
  world.run(2);
  EXPECT_EQ(tavern.tx_storeLevel->text, "Lv. 2");
  EXPECT_EQ(save._heroStoreMaxMinutes, 28);
  EXPECT_EQ(save.dic_HaveItems[kGold], 8400);
  EXPECT_FALSE(tavern.red_canLevelUp->active()) << "the next one needs a higher captain";
  tavern.BtnLevelUp();
  world.run(2);
  EXPECT_EQ(tavern.tx_storeLevel->text, "Lv. 2");
}

}  // namespace
}  // namespace game
