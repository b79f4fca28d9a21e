// The bag, and how rewards are shown.
#include "backend/ask.h"
#include "backend/calls/load.h"
#include "backend/calls/sign_in.h"
#include "features/bag/ui_bag.h"
#include "features/forge/ui_item.h"
#include "features/roster/ui_role_set.h"
#include "features/talents/ui_talent.h"
#include "features/weapons/ui_weapon_edit.h"
#include "lobby/lobby_manager.h"
#include "rules/item_rows.h"
#include "service/belongings.h"
#include "service/grants.h"
#include "support/lobby_test.h"
#include "support/panel_samples.h"
#include "ui/ui_description.h"
#include "ui/ui_pop_show_item.h"

namespace game {
namespace {

// Changes the player's account on the service's side, lets the game hear of it, and then looks at
// the bag and the reward window. The account and save are two separate copies: a change to the
// account reaches save through tellAccount or tellChanges, both of which run the world for a
// moment so that the answer can arrive. Panels are opened with BtnSetInMy before ShowPage chooses
// what they show. The PANEL blocks set up the same windows as samples.
Account& account() {
  return keptAccount();
}

/// Has the game hear of everything that the player owns.
void tellAccount() {
  tell(calls::GetUserItems{}, *PlayFabManager::me);
  world().run(0.2);
}

/// Has it hear of what has changed since.
void tellChanges() {
  tell(calls::GetLocalDeviceID{}, *PlayFabManager::me);
  world().run(0.2);
}

// Rewards are separated by bars, each with a letter for its kind, a row, and a number after the
// equals sign. No letter means an item, and a "d" without a row leaves open which device it will
// be.
constexpr char kEverything[] = "5=100|t12=3|g3=1|w9=2|d=2";

}  // namespace

PANEL(bag_items) {
  tellAccount();
  UI_Bag::me->BtnSetInMy();
  UI_Bag::me->ShowPage(0);
}
PANEL(bag_cores) {
  UI_Bag::me->BtnSetInMy();
  UI_Bag::me->ShowPage(1);
}
PANEL(bag_weapons) {
  UI_Bag::me->BtnSetInMy();
  UI_Bag::me->ShowPage(2);
}
PANEL(mixed_rewards) {
  // Shows what was really granted and not the text, since the open device gets its row in
  // grantAll.
  UI_Bag::CreatLocalAndShowMoreTypeItems(grantAll(account(), rewardsIn(kEverything)));
}

namespace {

using BagTest = LobbyTest;

TEST_F(BagTest, AMixedRewardIsRevealedInOrderAndOwnedAtOnce) {
  tellAccount();
  const Rewards given = grantAll(account(), rewardsIn(kEverything));
  std::vector<Reward> shown = rewardsIn(given);
  std::string explained;
  // Writes one letter for each icon, so order and kind are checked in a single comparison.
  for (const Ref<Object>& icon : UI_PopShowItem::me->CreatIcons(shown))
    explained += icon->get<UI_Description>()->enabled() ? 'x' : '-';
  EXPECT_EQ(explained, "xx--x") << "weapons and gems have panels of their own";
  ASSERT_EQ(shown.size(), 5);
  EXPECT_GE(shown[4].row, 0) << "a device has become a certain one";
  // Which device was drawn isn't fixed, so its row is put back to the open value before the whole
  // list is compared.
  shown[4].row = kAnyDevice;
  EXPECT_EQ(shown, rewardsIn("5=100|t12=3|g3=1|w9=2|d=2"));

  UI_Bag& bag = *UI_Bag::me;
  bag.BtnSetInMy();
  // The account is told again while the bag is open; the grant above has so far changed the
  // service's copy.
  tellAccount();
  EXPECT_EQ(save.dic_HaveItems.at(5), account().items.at(5));
  // Shows each page once, so that the grids are filled before their children are counted.
  for (int page = 0; page < 5; ++page) bag.ShowPage(page);
  EXPECT_EQ(bag.choiceGrid_InTalentMy->childCount(), int(save.dic_HaveTalentBook.size()));
  EXPECT_EQ(bag.gridWeapon->childCount(), int(save.list_BagHaveWeapons.size()));
  EXPECT_TRUE(save.dic_GemKey_Exp.contains(given.gems[0]));
  EXPECT_TRUE(save.dic_DevKey_Att.contains(given.devices[0]));
}

TEST_F(BagTest, ANewHeroIsPresentedBelowTheOtherRewards) {
  tellAccount();
  const std::string hero = "15|4|2|8888888";
  // The hero is already owned when the window presents him. Presenting must not add him a second
  // time, hence the count of 1 below.
  game::addHero(account(), hero, "9|0|8888888");
  tellAccount();
  UI_Bag::CreatLocalAndShowMoreTypeItems({.items = {{kDiamonds, 10}}, .heroes = {hero}});
  EXPECT_TRUE(UI_RoleSet::me->iAmOpen);
  EXPECT_TRUE(UI_PopShowItem::me->b_iAmOpen);
  EXPECT_EQ(std::ranges::count(save.inBagChList, hero), 1);
}

TEST_F(BagTest, OpensWithAWeaponThatIsStillThere) {
  constexpr int kWeapons = 2;
  for (int i = 0; i < 3; ++i) addWeapon(account(), 14 + i, 4);
  tellAccount();
  UI_Bag& bag = *UI_Bag::me;
  bag.BtnSetInMy();
  bag.ShowPage(kWeapons);
  // Remembers the selected weapon, which is then taken from the account while the bag is closed.
  // On reopening, the old key must not be selected any more.
  const std::string first = LobbyManager::me->ui_WeaponEdit->selectWeaKey;
  bag.BtnSetColse();
  ASSERT_TRUE(account().weapons.erase(first));
  tellChanges();
  bag.BtnSetInMy();
  bag.ShowPage(kWeapons);
  EXPECT_TRUE(save.dic_WeaKey_Att.contains(LobbyManager::me->ui_WeaponEdit->selectWeaKey));
}

TEST_F(BagTest, CoresShowHowFarTheirTalentIs) {
  account().talentBooks = {{"12|3", {.count = 1}}};
  tellAccount();
  UI_Bag& bag = *UI_Bag::me;
  // Opens the bag anew for each reading and closes it again. There is a single core, so the first
  // icon found is the right one.
  const auto level = [&] {
    bag.BtnSetInMy();
    bag.ShowPage(1);
    bag.BtnSetColse();
    return bag.choiceGrid_InTalentMy->getBelow<UI_TalentBookItem>()->tx_level->text;
  };
  EXPECT_EQ(level(), "Lv. 1");
  // The level belongs to the talent and is kept apart from the books, so the book "12|3" shows the
  // level of talent 12.
  account().talents[12].level = 4;
  tellChanges();
  EXPECT_EQ(level(), "Lv. 4");
}

TEST_F(BagTest, AnItemIsMarkedAsNewUntilItIsPressed) {
  constexpr int kShards = 48;
  ++account().items[kShards];
  tellAccount();
  UI_Bag& bag = *UI_Bag::me;
  // Looks the cell up afresh each time instead of holding on to one. The item has to be in the
  // bag, as the search result is used unchecked.
  const auto isMarked = [&] {
    const auto cells = bag.gridGemChild->allBelow<UI_Item>();
    const auto cell = std::ranges::find(cells, kShards, [](const auto& each) { return each->_itemLine; });
    return (*cell)->redPoint->activeSelf();
  };
  bag.BtnSetInMy();
  // Owning the item is not enough for a mark; being shown as a reward sets it.
  EXPECT_FALSE(isMarked());
  UI_Bag::CreatLocalAndShowMoreTypeItems({.items = {{kShards, 1}}});
  EXPECT_TRUE(isMarked());
  world.frame();
  for (const Ref<UI_Item>& cell : bag.gridGemChild->allBelow<UI_Item>()) {
    if (cell->_itemLine == kShards) cell->object().get<Button>()->press();
  }
  EXPECT_FALSE(isMarked());
  // Filling the page again must not bring the mark back.
  bag.Refresh();
  EXPECT_FALSE(isMarked());
}

TEST_F(BagTest, BoxesThatCameSinceTheLastLookHaveADot) {
  constexpr int kPurse = 24;
  tellAccount();
  // Replaces all items, so the one cell expected below can be none but the purse.
  account().items = {{kPurse, 1}, {kGold, 5}};
  tellChanges();
  UI_Bag& bag = *UI_Bag::me;
  EXPECT_TRUE(bag.redPointIn->activeSelf());
  bag.BtnSetInMy();
  EXPECT_EQ(bag.gridGemChild->childCount(), 1) << "gold stands above";
  EXPECT_FALSE(bag.redPointIn->activeSelf());
  // One more of a kind that was already seen is enough for the dot.
  ++account().items[kPurse];
  tellChanges();
  EXPECT_TRUE(bag.redPointIn->activeSelf());
}

}  // namespace
}  // namespace game
