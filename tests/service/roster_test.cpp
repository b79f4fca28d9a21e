// Saves of heroes, teams and equipment: what the service accepts, books and keeps.
#include "backend/calls/roster.h"

#include "backend/calls/equipment.h"
#include "backend/calls/items.h"
#include "backend/calls/load.h"
#include "backend/calls/talents.h"
#include "rules/item_rows.h"
#include "rules/key_lists.h"
#include "rules/talents.h"
#include "service/functions.h"
#include "service/new_players.h"
#include "support/service_test.h"

namespace game {
namespace {

// Each test starts from the sample account and compares it after calls. Requests are lists of
// strings with fields parted by "=", while the parts of a key are parted by "|".
class RosterTest : public ServiceTest {
 protected:
  RosterTest() { signIn(sampleAccount()); }

  std::string heroAt(int position, int team) {
    // Teams count from 1 in requests but from 0 in the stored array, so team 2 is read at index 1.
    // An unknown position throws instead of being created.
    return account().positions.at(position).heroes[std::size_t(team - 1)];
  }
  std::string nell() { return "0|1|7"; }     ///< on the first team
  std::string rowan() { return "25|1|10"; }  ///< in the bag
};

TEST_F(RosterTest, AHeroStandsOncePerTeam) {
  const std::string before = heroAt(1, 1);
  // Each entry reads position=hero=team. An empty hero, as in "6==1", frees the place, and one
  // list may change several teams.
  EXPECT_EQ(call(calls::ChangeRoleLocation{{"0=" + rowan() + "=1", "3=" + nell() + "=2", "6==1"}, "1"}),
            nullptr);
  EXPECT_EQ(heroAt(0, 1), rowan());
  EXPECT_EQ(heroAt(3, 2), nell());
  EXPECT_EQ(heroAt(6, 1), "") << "she stood here";

  EXPECT_EQ(call(calls::ChangeRoleLocation{{"2=77|1|1=1"}, "1"}), nullptr);
  EXPECT_EQ(heroAt(2, 1), "") << "who was dismissed meanwhile stands nowhere";

  // The whole account is compared after the refusals, so an entry that would be fine alone must
  // not stick when a later one in its list is refused. Here "1==1" would have emptied position 1.
  const Account now = account();
  EXPECT_EQ(call(calls::ChangeRoleLocation{{"1==1", "2=" + rowan() + "=1"}, "1"}), kNotPossible) << "twice";
  EXPECT_EQ(call(calls::ChangeRoleLocation{{"1=" + nell() + "=7"}, "1"}), "no such place: 1=0|1|7=7");
  EXPECT_EQ(account(), now);
  EXPECT_EQ(heroAt(1, 1), before);
}

TEST_F(RosterTest, PositionsAreRaisedForExperience) {
  Account beginner = beginnerAccount();
  beginner.items[kExperience] = 100;
  signIn(beginner);
  EXPECT_EQ(call(calls::ChangeRoleLevels{{"0=2"}}), kNotPossible) << "before the level that allows it";
  account().levelStars[kClearedToRaise] = 3;
  // Every step on the way is paid: position 0 goes from 1 to 2 for 30, position 1 from 1 to 3 for
  // 30 + 35. That takes 95 of 100, and the 5 left can't pay the next 35.
  EXPECT_EQ(call(calls::ChangeRoleLevels{{"0=2", "1=3"}}), nullptr);
  EXPECT_EQ(account().items[kExperience], 5);  // 30 + 30 + 35
  EXPECT_EQ(account().positions.at(1).level, 3);
  EXPECT_EQ(call(calls::ChangeRoleLevels{{"0=3"}}), "L_noexp") << "too dear";
  EXPECT_EQ(call(calls::ChangeRoleLevels{{"1=1"}}), kNotPossible) << "down";
  EXPECT_EQ(account().items[kExperience], 5);
}

TEST_F(RosterTest, APositionIsBoughtOnce) {
  signIn(beginnerAccount());
  const int price = positionOffer(6).gold;
  // Ten more than the price, so the first refusal can only come from the missing story level, and
  // the 10 left at the end show that the price was taken once.
  account().items[kGold] = price + 10;
  EXPECT_EQ(call(calls::BuyPosition{6}), kNotPossible);
  account().levelStars["1|" + std::to_string(positionOffer(6).storyLevel)] = 1;
  EXPECT_EQ(call(calls::BuyPosition{6}), nullptr);
  EXPECT_EQ(call(calls::BuyPosition{6}), kNotPossible);
  EXPECT_EQ(call(calls::BuyPosition{60}), kNotPossible);
  EXPECT_EQ(account().items[kGold], 10);
}

TEST_F(RosterTest, LocksAndNamesReachWhatTheyMean) {
  account().talentBooks["2=7|3"].count = 1;
  // Entries read kind=key=state, with 0 for heroes, 1 for weapons and 2 for talent books. A key
  // may contain "=" itself: "2=2=7|3=1" is kind 2, key "2=7|3", state 1, so the text has to be cut
  // at its first and last "=". The entry "3=gone=1" names nothing owned and doesn't spoil the
  // others.
  EXPECT_EQ(call(calls::SetLockStatus{{"0=" + nell() + "=1", "2=2=7|3=1", "3=gone=1", "1=17|2|14=1"}}),
            nullptr);
  EXPECT_TRUE(account().heroes.at(nell()).isLocked);
  EXPECT_TRUE(account().talentBooks.at("2=7|3").isLocked);
  EXPECT_TRUE(account().weapons.at("17|2|14").isLocked);
  EXPECT_EQ(call(calls::SetLockStatus{{"1=17|2|14=0"}}), nullptr);
  EXPECT_FALSE(account().weapons.at("17|2|14").isLocked);
  EXPECT_EQ(call(calls::SetRoleNickName{{nell() + "=Old Nell"}}), nullptr);
  // Blank, invisible, tagged, broken or overlong names are refused and leave the old one in place.
  // The empty name is different: it is accepted and takes the nickname away.
  for (const std::string name : {"  ", "\u200B", "<b><b>", "two\nlines", "A name nobody can remember"}) {
    EXPECT_EQ(call(calls::SetRoleNickName{{nell() + "=" + name}}), kNotPossible) << name;
  }
  EXPECT_EQ(account().heroes.at(nell()).nickName, "Old Nell");
  EXPECT_EQ(call(calls::SetRoleNickName{{nell() + "="}}), nullptr) << "her own name again";
}

TEST_F(RosterTest, OnlyBoxesAreOpened) {
  constexpr int kShards = 0, kCase = 27, kRack = 33;
  // Replaces the whole stock, so the counts below depend on nothing in the sample account.
  account().items = {{kShards, 5}, {kCase, 1}, {kRack, 2}, {kGold, 1000}};
  const std::size_t weapons = account().weapons.size();
  // One case is owned and still refused, and so are rows that lie outside the table on either
  // side.
  for (const int row : {kShards, kGold, kCase, 9999, -1}) {
    EXPECT_EQ(call(calls::OpenBox{std::to_string(row)}), kNotPossible) << row;
  }
  // One call opens the whole pile: two racks give two weapons and leave none.
  call(calls::OpenBox{std::to_string(kRack)});
  EXPECT_EQ(account().weapons.size(), weapons + 2);
  EXPECT_EQ(account().items[kRack], 0);
}

TEST_F(RosterTest, TwoDifferentCommandsAreChosen) {
  signIn(beginnerAccount());
  EXPECT_EQ(call(calls::ChangeUserSkillID{"1|0"}), nullptr);
  for (const char* refused : {"0|0", "1|1", "1|2"})  // the last one isn't open yet
    EXPECT_EQ(call(calls::ChangeUserSkillID{refused}), kNotPossible) << refused;
  // The order of the pair is kept, and none of the refused choices has overwritten it.
  EXPECT_EQ(account().profile.skills, (std::array{1, 0}));
}

TEST_F(RosterTest, TalentsAreRaisedForWhatTheyCost) {
  // Raising by two levels takes 100 fragments of 110 and 300 gold of 350. The first step costs 100
  // gold, the second 200. What is left over stays as experience towards the next level.
  account().talents[20] = {.experience = 110, .level = 1};
  account().items[kGold] = 350;
  EXPECT_EQ(call(calls::TalentLevelUp{{"20=3"}}), nullptr);
  EXPECT_EQ(account().talents.at(20), (TalentGrowth{.experience = 10, .level = 3}));
  EXPECT_EQ(account().items[kGold], 50);
  EXPECT_EQ(call(calls::TalentLevelUp{{"20=4"}}), kNotPossible) << "too few fragments";
  EXPECT_EQ(account().talents.at(20).level, 3);
}

// Follows cores between the library and one hero through a single account, so each step builds on
// the one before. A call names what comes out and what goes in, and kNoCore leaves one side open.
// A swap needs neither gold nor a cleared level; taking out without a replacement needs both.
TEST_F(RosterTest, CoresGoIntoFreeSlotsAndComeOutForGold) {
  const std::string none = calls::kNoCore;
  account().talentBooks = {
      {"5|2", {.count = 1}}, {"5=1|3", {.count = 1}}, {"7|4", {.count = 1}}, {"8|2", {.count = 1}}};
  account().items[kGold] = kTakeOutGold;
  account().heroes.at(nell()).talents.clear();  // two free slots
  const auto wash = [this](const std::string& out, const std::string& in) {
    return call(calls::TalentWash{nell(), out, in});
  };
  EXPECT_EQ(wash(none, "5|2"), nullptr);
  // The entry stays in the library with a count of 0, so having a key there doesn't mean owning a
  // core.
  EXPECT_EQ(account().talentBooks.at("5|2").count, 0);
  EXPECT_EQ(wash(none, "5|2"), kNotPossible) << "there was one";
  // "5=1" is a variant of row 5, which the hero already has. Both can't be held at once, but one
  // may replace the other in a single call, as the swap below shows.
  EXPECT_EQ(wash(none, "5=1|3"), "L_thome_notinsamet");
  EXPECT_EQ(wash(none, "7|4"), nullptr);
  EXPECT_EQ(wash(none, "8|2"), kNotPossible) << "no free slot";
  // The gold was just enough for one removal and still pays for the later one, so this swap cost
  // nothing.
  EXPECT_EQ(wash("5|2", "5=1|3"), nullptr) << "in place of its own talent";
  EXPECT_EQ(account().heroes.at(nell()).talents, (OrderedMap<std::string, int>{{"5=1", 3}, {"7", 4}}));

  EXPECT_EQ(wash("7|4", none), "L_needTG22");
  account().levelStars["1|6"] = 1;
  // The core taken out must match in quality, too: the hero holds row 7 at quality 4, not 3.
  EXPECT_EQ(wash("7|3", none), kNotPossible) << "another quality";
  EXPECT_EQ(wash("7|4", none), nullptr);
  // The core goes back into the library, and the count rises from 0 to 1 again.
  EXPECT_EQ(account().talentBooks.at("7|4").count, 1);
  EXPECT_EQ(account().items.at(kGold), 0);
  EXPECT_EQ(wash("5=1|3", none), "L_tip_nogold");
  EXPECT_EQ(account().heroes.at(nell()).talents, (OrderedMap<std::string, int>{{"5=1", 3}}));
}

TEST_F(RosterTest, LeadersLearnNoMoreThanTheirPointsAllow) {
  account().levelStars.clear();
  // All other stars are cleared first, so these seven levels alone decide how many points there
  // are.
  for (int level = 0; level < 7; ++level) account().levelStars["1|" + std::to_string(level)] = 3;
  EXPECT_EQ(call(calls::SaveGenius{{"0", "1"}}), kNotPossible) << "one point at level 3";
  EXPECT_EQ(call(calls::SaveGenius{{"1"}}), kNotPossible) << "nothing before it";
  EXPECT_EQ(call(calls::SaveGenius{{"0"}}), nullptr);
  EXPECT_EQ(account().geniuses, std::vector{0});
  // Each call sends the complete choice, not an addition, so an empty list gives all points back.
  EXPECT_EQ(call(calls::SaveGenius{}), nullptr);
  EXPECT_TRUE(account().geniuses.empty());
}

TEST_F(RosterTest, ANewPlayerChoosesTalentsUntilTheFirstVictory) {
  signIn(beginnerAccount());
  EXPECT_EQ(call(calls::NewGameSelectTalent{{"58", "2"}}), nullptr);
  // The second choice replaces the first instead of adding to it: talent 2 is gone afterwards, and
  // 58, picked both times, is there once.
  EXPECT_EQ(call(calls::NewGameSelectTalent{{"20", "58"}}), nullptr);
  account().levelStars["1|0"] = 1;
  EXPECT_EQ(call(calls::NewGameSelectTalent{{"1", "2"}}), kNotPossible);
  EXPECT_EQ(account().heroes.at("16|2|1").talents, (OrderedMap<std::string, int>{{"20", 2}, {"58", 2}}));
  EXPECT_EQ(account().talents.at(58).experience, 30);
  // Only the order changes here. The request says 1 behind each row, yet the hero's talents keep
  // their quality of 2. A talent she doesn't have, like 33 below, makes the whole list fail.
  EXPECT_EQ(call(calls::ChangeRoleTalent{{"0=1=16|2|1"}, {{"58|1", "20|1"}}}), nullptr);
  EXPECT_EQ(account().heroes.at("16|2|1").talents, (OrderedMap<std::string, int>{{"58", 2}, {"20", 2}}));
  EXPECT_EQ(call(calls::ChangeRoleTalent{{"0=1=16|2|1"}, {{"58|1", "33|4"}}}), kNotPossible);
}

TEST_F(RosterTest, RecruitsComeEveryHalfHourOrForAToken) {
  constexpr int kToken = 54;
  account().items[kToken] = 1;
  // Ignores the answer and returns a copy of the stored offers. The copy is what allows earlier
  // offers to be compared after the store has been refilled.
  const auto offers = [this](const char* isPaid) {
    call(calls::RefeshHeroStoreList{isPaid});
    return account().heroStore.offers;
  };
  const auto wait = [this](double minutes) {
    // Counts from the present game time, so waits add up: 29 and then 1.1 minutes make 30.1, just
    // past the half hour.
    world.clock.setWallClock(gameClock().utcNow().plusSeconds(60 * minutes));
  };
  const std::vector<HeroOffer> first = offers("false");
  ASSERT_EQ(first.size(), 2u);
  EXPECT_NE(first[0].row, first[1].row);
  for (const auto& [key, hero] : account().heroes) {
    for (const HeroOffer& guest : first) EXPECT_NE(KeyLists::rowOf(key), guest.row) << "somebody new";
  }
  wait(29);
  EXPECT_EQ(offers("false"), first);
  wait(1.1);
  const std::vector<HeroOffer> second = offers("false");
  EXPECT_NE(second, first);
  // Paid right after a free change, so the token alone brings the new offers, without any wait.
  const std::vector<HeroOffer> third = offers("true");
  EXPECT_NE(third, second);
  EXPECT_EQ(account().items[kToken], 0);
  EXPECT_EQ(call(calls::RefeshHeroStoreList{"true"}), "L_needitemno");
  // The refused call and the free one that follows both leave the paid offers standing.
  EXPECT_EQ(offers("false"), third);
  // Without special care, a time in the future would keep the store closed until that date. It has
  // to count as due.
  account().heroStore.refreshed = "2199-01-01 00:00:00";  // the clock was wrong
  EXPECT_NE(offers("false"), third);
}

TEST_F(RosterTest, WeaponsChangeHands) {
  const std::string old = account().heroes.at("13|1|3").weapon, bow = "17|2|14", rifle = "18|2|15";
  // Entries read weapon=hero, and "null" puts a weapon back. Both the weapon and the hero record
  // the link, so each side is checked.
  EXPECT_EQ(call(calls::ChangeWeaponLvAndLocation{{bow + "=13|1|3", old + "=null"}, {}}), nullptr);
  EXPECT_EQ(account().heroes.at("13|1|3").weapon, bow);
  EXPECT_EQ(account().weapons.at(old).hero, "");
  EXPECT_EQ(call(calls::ChangeWeaponLvAndLocation{{rifle + "=13|1|3"}, {}}), kNotPossible)
      << "she can't use it";
  // Prepares a second hero of the same row without a weapon, and frees the old weapon on its own
  // side as well. Changing one side alone would leave the two records in disagreement.
  account().weapons[old].hero = account().heroes["13|1|9"].weapon = "";
  account().heroes["13|1|9"].row = 13;
  EXPECT_EQ(call(calls::ChangeWeaponLvAndLocation{{bow + "=13|1|9"}, {}}), kNotPossible)
      << "the one who has it would have none";
  EXPECT_EQ(call(calls::ChangeWeaponLvAndLocation{{bow + "=13|1|9", old + "=13|1|3"}, {}}), nullptr);
  // The swap back names the weapons in the other order. A list is judged by its result, not by the
  // state between two entries, since a hero may not be left without a weapon in the end.
  EXPECT_EQ(call(calls::ChangeWeaponLvAndLocation{{old + "=13|1|9", bow + "=13|1|3"}, {}}), nullptr);

  // A slot is a number, "=" and its content: "null" for empty, a device key, or "freez" for one
  // that can't be used. The device is marked as fitted by hand, so that it agrees with the rifle's
  // slot.
  account().weapons[bow].deviceSlots = {"1=null", "", "0=freez"};
  account().weapons[rifle].deviceSlots = {"1=0|1|1", "", ""};
  account().devices["0|1|1"].isFitted = true;
  EXPECT_EQ(call(calls::ChangeDeviceLvAndLocation{{}, {bow + "=0=0|1|1"}, {}}), kNotPossible)
      << "it is in the rifle";
  // The bow takes the device before the rifle's entry releases it, which works because the whole
  // list is looked at together. The number in front of "=" stays with the slot.
  EXPECT_EQ(call(calls::ChangeDeviceLvAndLocation{{}, {bow + "=0=0|1|1", rifle + "=0=null"}, {}}), nullptr);
  EXPECT_EQ(account().weapons.at(bow).deviceSlots[0], "1=0|1|1");
  EXPECT_EQ(account().weapons.at(rifle).deviceSlots[0], "1=null");
  EXPECT_EQ(call(calls::ChangeDeviceLvAndLocation{{}, {bow + "=2=3|2|2"}, {}}), kNotPossible) << "frozen";
}

TEST_F(RosterTest, DevicesRiseForOil) {
  account().items[kDeviceOil] = 200;
  OwnedDevice& lens = account().devices.at("0|1|1");
  lens.attributes["_oneFloat1Att"] = 0.01f;
  const auto rise = [&](int level) {
    return call(calls::ChangeDeviceLvAndLocation{{}, {}, {"0|1|1=" + std::to_string(level)}});
  };
  EXPECT_EQ(rise(3), nullptr);
  // The two steps cost 42 and 90, which leaves 68 of 200 and is too little for level 4. Being told
  // level 3 again is accepted and costs nothing.
  EXPECT_EQ(account().items[kDeviceOil], 200 - 42 - 90);
  EXPECT_FLOAT_EQ(account().devices.at("0|1|1").attributes.at("_float1"), 0.14f);
  EXPECT_EQ(rise(4), "L_needitemno") << "not enough oil";
  EXPECT_EQ(rise(3), nullptr) << "told again";
  EXPECT_EQ(rise(16), kNotPossible);
  EXPECT_EQ(account().items[kDeviceOil], 200 - 42 - 90);
}

TEST_F(RosterTest, RunePagesHoldOwnGems) {
  const std::string gem = "0|2=1_7_11";
  // The three arguments are names, gems and sets, each by page number. "1=A=B" is cut at the first
  // "=" only, so the name is "A=B". The sets sent along are not believed: [4,2] arrives, and none
  // are stored for a single gem.
  EXPECT_EQ(
      call(calls::ChangeRuneDetail{{"1=A=B"}, Json{{"1", {{"father3", gem}}}}.dump(), R"({"1":[4,2]})"}),
      nullptr);
  EXPECT_TRUE(account().gems.at(gem).isFitted);
  EXPECT_EQ(call(calls::ChangeRoleRuneID{{nell() + "=1"}}), nullptr);
  EXPECT_EQ(call(calls::ChangeRoleRuneID{{nell() + "=2"}}), kNotPossible);
  EXPECT_EQ(account().runePages.at(1), (OwnedRunePage{"A=B", {{"father3", gem}}, {}}))
      << "the sets are worked out";
  EXPECT_EQ(call(calls::ChangeRuneDetail{{}, R"({"1":{"father3":"9|9"}})", "{}"}), kNotPossible);
  // Wrong page numbers and a slot that doesn't exist are refused rather than created.
  for (const char* wrong : {R"({"5":{}})", R"({"-1":{}})", R"({"1":{"father10":""}})"})
    EXPECT_EQ(call(calls::ChangeRuneDetail{{}, wrong, "{}"}), kNotPossible) << wrong;
  EXPECT_EQ(call(calls::ChangeRuneDetail{{"7=A"}, "{}", "{}"}), kNotPossible);
  // A page sent empty takes its gems out, and they must be free for use again. A page that isn't
  // mentioned stays as it is.
  EXPECT_EQ(call(calls::ChangeRuneDetail{{}, R"({"1":{}})", "{}"}), nullptr);
  EXPECT_FALSE(account().gems.at(gem).isFitted);

  // Indexing creates the three records. They share one base key and differ in their serial, and
  // together they complete set 1.
  for (const char* serial : {"_1", "_2", "_3"}) account().gems[gem + serial];
  const Json row{{"father1", gem + "_1"}, {"father2", gem + "_2"}, {"father3", gem + "_3"}};
  EXPECT_EQ(call(calls::ChangeRuneDetail{{}, Json{{"1", row}}.dump(), "{}"}), nullptr);
  EXPECT_EQ(account().runePages.at(1).sets, std::vector{1});

  account().gems.erase(gem + "_2");  // its record was damaged
  // Reading the items works out the sets anew, so the set falls away with its missing gem. The
  // page must still not block later changes, such as naming another one.
  call(calls::GetUserItems{});
  EXPECT_TRUE(account().runePages.at(1).sets.empty());
  EXPECT_EQ(call(calls::ChangeRuneDetail{{"2=B"}, "{}", "{}"}), nullptr);
}

}  // namespace
}  // namespace game
