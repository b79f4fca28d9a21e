// The forge, and what is merged or taken apart.
#include "backend/calls/forge.h"

#include "data/records/weapons.h"
#include "rules/dismantling.h"
#include "rules/item_rows.h"
#include "service/belongings.h"
#include "service/functions.h"
#include "service/grants.h"
#include "service/new_players.h"
#include "service/tables.h"
#include "service/task_steps.h"
#include "support/service_test.h"

namespace game {
namespace {

// Item keys. forge() writes the blueprint it is given into one of the last two fields of an order,
// the master one into the very last. The device order further down spells out kCase as the text
// 27, so the two have to agree.
constexpr int kBlueprint = 13, kMaster = 14, kCase = 27;

// A beginner with enough for a few jobs, on a clock that stands still until a test moves it. The
// helpers send the same calls as the game does, so a refusal comes back as a text in place of an
// object or null.
class ForgeTest : public ServiceTest {
 protected:
  ForgeTest() {
    world.clock.setWallClock(evening);
    signIn(beginnerAccount());
    account().levelStars = {{"1|1", 1}, {"1|20019", 1}};
    account().items = {{kGold, 1000}, {kAlloy, 100}, {kBlueprint, 5}, {kMaster, 5}, {kCase, 2}};
    // Without this the first job would be ready after a minute, and the tests that wait 120
    // minutes would find it done too early.
    countTask(account(), TaskType::buildWeapon);  // the first weapon was forged long ago
  }
  // Counts from the evening, not from the last call: pass(119) and then pass(120) moves the clock
  // by one minute. Negative values set it back before the start.
  void pass(float minutes) { world.clock.setWallClock(evening.plusSeconds(60. * minutes)); }
  // forge(0) sends the order "0|0|0|13|null", and forge(0, kMaster, 1) sends "0|0|0|null|14" with
  // "1" as the alloy.
  Json forge(int line, int blueprint = kBlueprint, int alloy = 0) {
    const std::string item = std::to_string(blueprint);
    const std::string start = std::to_string(line) + "|0|0|";
    return call(calls::Build{"weapon", start + (blueprint == kMaster ? "null|" + item : item + "|null"),
                             std::to_string(alloy)});
  }
  Json take(int line, const char* type = "weapon") {
    return call(calls::TakeBuildItem{type, std::to_string(line)});
  }
  // A reference into the signed-in account, so whatever has to outlast a restart or a collection
  // must be copied from it.
  ForgeLine& line(int number) { return account().forge.weapon[std::size_t(number)]; }
  // Set before the constructor's body runs, which already needs it for the clock.
  const DateTime evening = DateTime::of({2026, 3, 28, 22, 0, 0});
};

TEST_F(ForgeTest, AJobGoesOnWhileTheGameIsClosed) {
  // The price is taken at the start: 100 gold, one blueprint and the three alloy that were put in.
  EXPECT_EQ(forge(0, kBlueprint, 3), nullptr);
  EXPECT_EQ(account().items[kGold], 900);
  EXPECT_EQ(account().items[kAlloy], 97);
  EXPECT_EQ(account().items[kBlueprint], 4);
  EXPECT_EQ(account().forge.sureCount, 13);
  EXPECT_EQ(forge(0), kNotPossible) << "busy";
  // Copies, since they are compared only after the restart and after the bench has been emptied.
  const std::string made = line(0).overKey;
  const OwnedWeapon weapon = line(0).weapon;
  const std::int64_t player = service->player();
  startAgain();
  service->signIn(player);
  // Two hours is the whole wait, and the limit itself counts: 119 minutes are refused, 120 are
  // enough.
  pass(119);
  EXPECT_EQ(take(0), "L_tip_budtakeerr");
  pass(120);
  const std::string key = take(0)["weapons"][0];
  // The key in the bag is the one from the bench with one more part, so cutting at the last bar
  // must give back overKey.
  EXPECT_EQ(key.substr(0, key.rfind('|')), made);
  EXPECT_EQ(account().weapons.at(key), weapon) << "as it was shown from the start";
  // stoi stops at the first bar and so reads just the row, by which the handbook is kept.
  EXPECT_TRUE(account().handbook.at("weapon").contains(std::stoi(made)));
  EXPECT_EQ(take(0), "L_tip_budtakeerr") << "once";
  EXPECT_EQ(forge(0), nullptr);
}

TEST_F(ForgeTest, TheStoryHardlyWaitsForItsWeapon) {
  // Takes back what the constructor counted, so that this job is the first one again.
  account().tasks.clear();
  const auto isCounted = [this] { return account().tasks.contains("main|5"); };
  forge(0);
  EXPECT_FALSE(isCounted()) << "it is only begun";
  pass(1);
  // One minute was enough for the first weapon. The task counts here, before the weapon is taken
  // from the bench.
  EXPECT_EQ(call(calls::BuildFinish{"weapon", "0", "false", "0", "0"}), nullptr);
  EXPECT_TRUE(isCounted());
  take(0);
  forge(0);
  // The second job has the usual wait, so the short one is given once.
  pass(119);
  EXPECT_EQ(take(0), "L_tip_budtakeerr");
}

TEST_F(ForgeTest, AWrongClockStopsNoBench) {
  forge(0);
  forge(1);
  // Half an hour before the start the job has 150 minutes to go, more than it ever takes, and
  // still it simply waits for its old end.
  pass(-30);  // set right
  EXPECT_EQ(take(0), "L_tip_budtakeerr");
  pass(120);
  EXPECT_TRUE(take(0).contains("weapons"));
  pass(-1'000'000);
  EXPECT_TRUE(take(1).contains("weapons")) << "it was years ahead";
}

TEST_F(ForgeTest, LinesOpenByVictoriesOrDiamonds) {
  EXPECT_EQ(forge(2), kNotPossible);
  account().levelStars["1|20044"] = 1;
  EXPECT_EQ(forge(2), nullptr);
  // Diamonds don't open this weapon line, whatever the player holds; the device line below can be
  // bought.
  EXPECT_EQ(call(calls::UnlockBuildLine{"weapon", "3"}), kNotPossible);

  const calls::Build open{"device", "2|0|0|27|null", "0"};
  EXPECT_EQ(call(open), kNotPossible);
  // One short of the price, to show that 300 is the exact limit.
  account().items[kDiamonds] = 299;
  EXPECT_EQ(call(calls::UnlockBuildLine{"device", "2"}), "L_tip_no20");
  account().items[kDiamonds] = 300;
  EXPECT_EQ(call(calls::UnlockBuildLine{"device", "2"}), nullptr);
  // The refusal is the general one and not that for missing diamonds, so an open line is noticed
  // before the price is looked at.
  EXPECT_EQ(call(calls::UnlockBuildLine{"device", "2"}), kNotPossible) << "twice";
  EXPECT_EQ(call(open), nullptr);
  pass(60);
  EXPECT_EQ(take(2, "device")["devices"].size(), 1u);
  // One of two is gone: the order that was refused while the line was closed cost nothing.
  EXPECT_EQ(account().items[kCase], 1);
}

TEST_F(ForgeTest, ReelsAndDiamondsShortenAJob) {
  forge(0);
  // Leaves five of the 120 minutes. A reel takes off one minute, so the two used next leave three.
  pass(115);
  account().items[kTimeReels] = 3;
  EXPECT_EQ(call(calls::BuildTimeUp{"2", "weapon", "0"}), nullptr);
  EXPECT_EQ(account().items[kTimeReels], 1);
  account().items[kDiamonds] = 1;
  const calls::BuildFinish finish{"weapon", "0", "true", "0", "0"};
  EXPECT_EQ(call(finish), "L_tip_no20") << "three minutes are left, for one reel and two diamonds";
  // The reel stays although it could have been used, because the whole price is checked before
  // anything is taken.
  EXPECT_EQ(account().items[kTimeReels], 1);
  account().items[kDiamonds] = 5;
  EXPECT_EQ(call(finish), nullptr);
  EXPECT_EQ(account().items[kTimeReels], 0);
  // One reel covers one of the three minutes, and the other two cost a diamond each: 5 - 2 = 3.
  EXPECT_EQ(account().items[kDiamonds], 3);
  EXPECT_TRUE(take(0).contains("weapons"));
}

TEST_F(ForgeTest, GivesWhatTheHandbookLacks) {
  constexpr int kLacking = 40;
  const int rows = serviceTable(&Tables::dataWeaponM)->Count();
  // Enters each weapon but one at quality 4, so the master blueprint has a single gap to fill.
  for (int row = 0; row < rows; ++row)
    if (row != kLacking) ActiveOne(account().handbook["weapon"], row, 4);
  account().items = {{kGold, 10'000}, {kAlloy, 100}, {kMaster, 5}};
  EXPECT_EQ(forge(0, kMaster, 1), nullptr);
  EXPECT_EQ(line(0).overKey, std::to_string(kLacking) + "|4");
  // The handbook still lacks row 40 here, as nothing has been taken yet. The second bench must
  // look at the first one to avoid making it twice.
  EXPECT_EQ(forge(1, kMaster, 1), nullptr);
  EXPECT_NE(line(1).overKey, line(0).overKey) << "that one is under way";

  // Puts the counter just below its limit. The next job reaches it, which makes quality 4 certain
  // and starts the count anew at 0.
  account().forge.sureCount = 1189;
  // Long enough for this weapon too. If it weren't taken, the bench would stay busy and the
  // counter would not move.
  pass(480);
  take(0);
  forge(0, kMaster, 1);
  EXPECT_EQ(account().forge.sureCount, 0);
  EXPECT_TRUE(line(0).overKey.ends_with("|4"));
}

TEST_F(ForgeTest, AFullBagKeepsTheWeaponOnItsBench) {
  forge(0);
  pass(120);
  // Runs once more than the limit, so the bag is over it and not merely full.
  for (int i = 0; i <= kMostSpareWeapons; ++i) addWeapon(account(), 14, 1);
  EXPECT_EQ(take(0), "L_tip_bagfull");
  // Breaking up quality 1 makes room, and the count shows that all the added weapons went. The one
  // on the bench was never lost.
  EXPECT_EQ(call(calls::WeaponBreakMore{{"1"}})["count"], kMostSpareWeapons + 1);
  EXPECT_TRUE(take(0).contains("weapons"));
}

TEST_F(ForgeTest, FiveDevicesBecomeOne) {
  std::vector<std::string> keys;
  for (int i = 0; i < 6; ++i) keys.push_back(addDevice(account(), 1));
  // The first four keys are fixed and the test picks the fifth: 3 repeats a key, 4 is the locked
  // device and 5 is free.
  const auto merge = [&](int last) {
    return call(calls::DeviceSynthetic{keys[0], keys[1], keys[2], keys[3], keys[std::size_t(last)]});
  };
  const Account before = account();
  EXPECT_EQ(merge(3), kNotPossible) << "one of them twice";
  EXPECT_EQ(account(), before);
  account().devices.at(keys[4]).isLocked = true;
  EXPECT_EQ(merge(4), "L_islockcanun");
  const std::string made = merge(5)["devices"][0];
  // The digit after the first bar is the quality: five of quality 1 make one of quality 2.
  EXPECT_EQ(made[made.find('|') + 1], '2');
  // What is left is the new device and the locked one.
  EXPECT_EQ(account().devices.size(), 2u);
}

TEST_F(ForgeTest, OnlyWhatIsFreeIsBrokenUp) {
  // Four weapons of which just one may go: the others are locked, raised to level 2, or of quality
  // 2, which isn't asked for.
  const std::string kept = addWeapon(account(), 14, 0), gone = addWeapon(account(), 15, 0),
                    raised = addWeapon(account(), 16, 0), finer = addWeapon(account(), 17, 2);
  account().weapons.at(kept).isLocked = true;
  account().weapons.at(raised).attributes["level"] = 2;
  const std::string inGone = addDevice(account(), 3);
  // A fitted device is noted twice, by its own flag and in the slots of its weapon, so a test that
  // sets one has to set the other.
  account().devices.at(inGone).isFitted = true;
  account().weapons.at(gone).deviceSlots = {"1=" + inGone};
  const std::size_t weapons = account().weapons.size();
  const Json broken = call(calls::WeaponBreakMore{{"0", "1"}});
  EXPECT_EQ(broken["items"]["5"], scrapOf(0)) << "heroes keep theirs";
  // The count includes the weapons that heroes carry, so it also proves that those were left
  // alone.
  EXPECT_EQ(account().weapons.size(), weapons - 1);
  EXPECT_FALSE(account().weapons.contains(gone));
  EXPECT_FALSE(account().devices.at(inGone).isFitted) << "it goes back into the bag";

  const std::string fitted = addDevice(account(), 0), locked = addDevice(account(), 0);
  addDevice(account(), 0);
  account().devices.at(fitted).isFitted = true;
  account().devices.at(locked).isLocked = true;
  // Of the three devices of quality 0 only the plain one is broken. The one that came back from
  // the weapon has quality 3 and isn't meant.
  EXPECT_EQ(call(calls::DeviceBreakMore{{"0"}})["items"]["46"], oilOf(0, 1));
  EXPECT_TRUE(account().devices.contains(fitted) && account().devices.contains(locked));

  for (const char* core : {"3|0", "3|0", "4|0", "3|2"}) addCore(account(), core);
  // Asks for quality 0 of row 3, which fits two of the four cores. They bring 10 experience each,
  // and 4|0 and 3|2 stay.
  EXPECT_EQ(call(calls::TalentBreakMore{{"0"}, "3"})["count"], 2);
  EXPECT_EQ(account().talents[3].experience, 20);
  EXPECT_EQ(account().talentBooks.at("4|0").count, 1);
}

}  // namespace
}  // namespace game
