// Heroes change class and leave; what is locked or in use is never used up.
#include "backend/calls/heroes.h"

#include "backend/calls/workshop.h"
#include "rules/item_rows.h"
#include "service/functions.h"
#include "service/new_players.h"
#include "support/service_test.h"

namespace game {
namespace {

// An account with heroes, weapons and teams, whose items are replaced by a short list. So a test
// can compare the whole list before and after.
class HeroesTest : public ServiceTest {
 protected:
  HeroesTest() {
    signIn(sampleAccount());
    // The gold is just what the three steps of one path cost together, so a single piece less
    // stops the last step.
    account().items = {{kGold, 28000}, {kEmblem, 60}, {63, 10}, {64, 10}, {65, 10}};
  }
  // Answers true when the step is taken, otherwise a text that says why not.
  Json change(const char* step) { return call(calls::Tansfer{rowan, step}); }

  static constexpr int kEmblem = 56;     ///< of blades
  const std::string rowan = "25|1|10";   ///< in the bag
  const std::string kestrel = "12|2|2";  ///< on the first team
};

TEST_F(HeroesTest, AClassIsChangedStepByStepAndGivenBack) {
  // Kept to show at the end that giving a class back returns everything, to the last item.
  const OrderedMap<int, int> before = account().items;
  EXPECT_EQ(change("At2"), kNotPossible) << "without the first step";
  EXPECT_EQ(change("At1"), true);
  EXPECT_EQ(account().items.at(kEmblem), 55);
  EXPECT_EQ(change("At1"), kNotPossible) << "again";
  // Once one path is begun the other is closed, for its first step as well as for its second.
  EXPECT_EQ(change("Bt1"), kNotPossible) << "the other path";
  EXPECT_EQ(change("Bt2"), kNotPossible);
  EXPECT_EQ(change("At2"), true);
  // What is left after two steps is exactly the price of the third, so this makes it one short.
  account().items[kGold] -= 1;
  EXPECT_EQ(change("At3"), "L_tip_nogold");
  // The refused step left the class where it was, and it can be tried again.
  EXPECT_EQ(account().heroes.at(rowan).classChange, "At2");
  account().items[kGold] += 1;
  EXPECT_EQ(change("At3"), true);
  EXPECT_EQ(account().items.at(kGold), 0);
  // A step that doesn't exist is answered with its name, unlike one that is merely not open.
  EXPECT_EQ(change("At4"), "no class change: At4");

  const Json back = call(calls::TansferReset{rowan});
  // The answer names the new total of 60 and not what was added to it.
  EXPECT_EQ(back["items"][std::to_string(kEmblem)], 60);
  EXPECT_EQ(account().items, before);
  EXPECT_EQ(account().heroes.at(rowan).classChange, "");
  // Without a class there is nothing to give back, so nothing can be paid out twice.
  EXPECT_EQ(call(calls::TansferReset{rowan}), kNotPossible);
  EXPECT_EQ(change("Bt1"), true) << "both paths are open again";
}

TEST_F(HeroesTest, WhoLeavesGivesBackWhatWasPutIntoThem) {
  account().heroes.at(rowan).talents = {{"5=1", 3}, {"7", 2}};
  // Read now, because the hero who names the weapon is gone afterwards.
  const std::string plain = account().heroes.at(rowan).weapon;
  // Spends five emblems, without which the 60 further down would prove nothing.
  ASSERT_EQ(change("At1"), true);
  const Json back = call(calls::TalentDeportation{rowan, ""});
  // A talent and its level are joined into the key of a core: "5=1" at level 3 becomes 5=1|3.
  EXPECT_EQ(back["cores"], Json({"5=1|3", "7|2"}));
  EXPECT_EQ(account().talentBooks.at("5=1|3").count, 1);
  EXPECT_EQ(account().items.at(kEmblem), 60);
  EXPECT_FALSE(account().heroes.contains(rowan));
  EXPECT_FALSE(account().weapons.contains(plain)) << "the one that everybody comes with";

  // Two heroes whose weapons are improved by one, each in another way. Either is enough for the
  // weapon to stay behind.
  for (const auto& [hero, better] : {std::pair{"19|0|11", "level"}, {"15|0|12", "jinglian"}}) {
    const std::string weapon = account().heroes.at(hero).weapon;
    account().weapons.at(weapon).attributes[better] += 1;
    // Somebody without talents gives an empty list and not null.
    EXPECT_EQ(call(calls::TalentDeportation{hero, ""})["cores"], Json::array());
    ASSERT_TRUE(account().weapons.contains(weapon)) << "one with more " << better;
    // The weapon must forget its hero, or it would count as carried by somebody who has left.
    EXPECT_EQ(account().weapons.at(weapon).hero, "");
  }
}

TEST_F(HeroesTest, NobodyLeavesWhoIsLockedOrOnATeam) {
  const auto dismissed = [this](const std::string& hero) { return call(calls::TalentDeportation{hero, ""}); };
  EXPECT_EQ(dismissed(kestrel), "L_dep_notdep");
  // Moves the hero from the first team to the last place of another, so looking through the first
  // team alone isn't enough.
  account().positions.at(1).heroes[0] = "";
  account().positions.at(4).heroes[5] = kestrel;
  EXPECT_EQ(dismissed(kestrel), "L_dep_notdep") << "on the sixth";
  // This hero is on no team, so the lock alone keeps them.
  account().heroes.at(rowan).isLocked = true;
  EXPECT_EQ(dismissed(rowan), "L_dep_needunlock");
  EXPECT_TRUE(account().heroes.contains(rowan));
  EXPECT_EQ(dismissed("99|1|1"), kNotPossible);
}

TEST_F(HeroesTest, NothingIsUsedUpThatIsLockedOrInUse) {
  const std::string bow = "17|2|14", rifle = "18|2|15", worn = account().heroes.at(kestrel).weapon;
  // Offers one weapon to raise the bow with. The answer for one in use differs from that for a
  // locked one.
  const auto feed = [&](const std::string& weapon) { return call(calls::WeaponLevelUp{bow, {weapon}}); };
  EXPECT_EQ(feed(worn), kNotPossible);
  account().weapons.at(rifle).isLocked = true;
  EXPECT_EQ(feed(rifle), "L_islockcanun");
  // One device is locked and the other fitted, and each reason has its own answer.
  account().devices.at("0|1|1").isLocked = true;
  account().devices.at("3|2|2").isFitted = true;
  EXPECT_EQ(call(calls::DeviceBreakOrReset{"0|1|1", "true"}), "L_islockcanun");
  EXPECT_EQ(call(calls::DeviceBreakOrReset{"3|2|2", "true"}), "L_dvinnotbreak");
  // Neither refusal used up a device.
  EXPECT_EQ(account().devices.size(), 2u);
}

}  // namespace
}  // namespace game
