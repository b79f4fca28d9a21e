// Players and what is kept of them.
#include <nlohmann/json.hpp>

#include "backend/calls/items.h"
#include "backend/calls/sign_in.h"
#include "engine/content/record.h"
#include "engine/io/files.h"
#include "rules/item_rows.h"
#include "service/functions.h"
#include "service/new_players.h"
#include "service/saved_game.h"
#include "service/shared_values.h"
#include "support/service_test.h"

namespace game {
namespace calls {
// A call made for these tests, without arguments or an answer, that always fails halfway through
// its work.
struct LoseHalfAReward {
  using Answer = void;
};
RECORD(LoseHalfAReward) {}
}  // namespace calls

CLOUD_FUNCTION(LoseHalfAReward) {
  // Both changes are made before the throw, so there is something to undo: gold that was added and
  // heroes that were lost.
  account.items[kGold] += 500;
  account.heroes.clear();
  throw std::runtime_error("the other half is missing");
}

namespace {

class AccountsTest : public ServiceTest {};

TEST_F(AccountsTest, ADeviceKeepsItsPlayer) {
  EXPECT_EQ(call(calls::SetUserAge{"30"}), "nobody is signed in");
  // The flag says whether an unknown device may get a new player. Without it the call only looks
  // for one.
  EXPECT_EQ(call(calls::LoginWithDeviceID{"this one", false}), "User not found");
  const Json created = call(calls::LoginWithDeviceID{"this one", true});
  EXPECT_EQ(created["newlyCreated"], true);
  EXPECT_GE(created["playerID"].get<std::string>().size(), 7u);

  // A changed number, a removed entry and a new attribute: each kind of change has to come back
  // after the restart. The copy is taken by value, so later changes to the account cannot reach
  // it.
  account().items[kGold] = 7;
  account().heroes.erase("13|0|3");
  account().weapons["0|0|1"].attributes["damageWL"] = 0.1f;
  call(calls::SetUserAge{"30"});
  const Account kept = account();
  startAgain();
  const Json known = call(calls::LoginWithDeviceID{"this one", true});
  EXPECT_EQ(known["newlyCreated"], false);
  EXPECT_EQ(known["playerID"], created["playerID"]);
  EXPECT_EQ(account(), kept);

  // Registering an address makes a second player with a fresh account, and the one of the device
  // is not touched by it.
  EXPECT_NE(call(calls::RegisterUser{"mara@harbour.net", "lantern"})["playerID"], created["playerID"]);
  EXPECT_EQ(account(), beginnerAccount());

  // The saved game was taken to another computer, or this one has another network device
  EXPECT_EQ(call(calls::LoginWithDeviceID{"a new one", true})["playerID"], created["playerID"]);
  // The unknown device was given the first device's player with everything kept, not the one that
  // was registered by address in between.
  EXPECT_EQ(account(), kept);
}

TEST_F(AccountsTest, NewcomersAreWelcomed) {
  // Signs in the given account and asks for its notices. Asking does not mark them as read, so the
  // call can be repeated until NoticeRead is sent.
  const auto isWelcomed = [this](const Account& player) {
    signIn(player);
    return !call(calls::GetPost{})["postContent"].empty();
  };
  EXPECT_TRUE(isWelcomed(beginnerAccount()));
  EXPECT_FALSE(call(calls::GetPost{})["postContent"].empty()) << "nobody has read it";
  call(calls::NoticeRead{});
  EXPECT_TRUE(call(calls::GetPost{})["postContent"].empty());
  EXPECT_FALSE(isWelcomed(sampleAccount())) << "plays since before there were notices";
}

TEST_F(AccountsTest, WhoeverRunsTheServiceCanLockAccounts) {
  const std::string id = call(calls::LoginWithDeviceID{"this one", true})["playerID"];
  // Writes a ban for this player, as a reason with the time it ends, starts the service again and
  // signs in. The answer carries the bans that still hold.
  const auto ban = [&](const char* until) {
    setSharedValue(service->database(), "bans", {{id, {{"Sold his anchor", {until}}}}});
    startAgain();
    return call(calls::LoginWithDeviceID{"this one", true})["ban"];
  };
  EXPECT_EQ(ban("2999-01-01 00:00:00"), Json({{"Sold his anchor", {"2999-01-01 00:00:00"}}}));
  // A banned player gets an answer but is not signed in, so the next call is refused.
  EXPECT_EQ(call(calls::SetUserAge{"30"}), "nobody is signed in");
  // This ban ended long ago: the answer lists none, and calls work again.
  EXPECT_EQ(ban("2001-01-01 00:00:00"), Json::object());
  EXPECT_EQ(call(calls::SetUserAge{"30"}), nullptr);
}

TEST_F(AccountsTest, NewPlayersAreCountedByTheDay) {
  const int most = call(calls::GetSetLimitRegisterRemain{"get"});
  // "minus" takes one place and returns what is left, while "get" only reads.
  EXPECT_EQ(call(calls::GetSetLimitRegisterRemain{"minus"}), most - 1);
  EXPECT_EQ(call(calls::GetSetLimitRegisterRemain{"get"}), most - 1);
  // 86,400 s later it is another day, and the full number is back without anyone setting it.
  world.clock.setWallClock(world.clock.utcNow().plusSeconds(86400));
  EXPECT_EQ(call(calls::GetSetLimitRegisterRemain{"get"}), most);
}

TEST_F(AccountsTest, EmailsAndPasswords) {
  const std::string taken = "Email address not available", wrong = "Invalid email address or password";
  const Json player = call(calls::RegisterUser{"mara@harbour.net", "lantern"})["playerID"];
  // Addresses are compared without regard to capitals, so this is the one already taken. The
  // password four lines on is compared exactly.
  EXPECT_EQ(call(calls::RegisterUser{"Mara@harbour.net", "anchor"}), taken);
  // Five characters are too few for a password; the six of "anchor" are accepted below.
  EXPECT_EQ(call(calls::RegisterUser{"nell@harbour.net", "short"}), wrong);
  EXPECT_EQ(call(calls::SendRecoveryEmail{"nell@harbour.net"}), "User not found") << "no letter comes";
  startAgain();
  EXPECT_EQ(call(calls::LoginWithEmailAddress{"nell@harbour.net", "lantern"}), "User not found");
  EXPECT_EQ(call(calls::LoginWithEmailAddress{"mara@harbour.net", "Lantern"}), wrong);
  EXPECT_EQ(call(calls::LoginWithEmailAddress{"mara@harbour.net", "lantern"})["playerID"], player);

  // A player without an address. The address added next must lead to this same player, and a
  // second one is refused because the first is already linked.
  const Json anonymous = call(calls::LoginWithDeviceID{"this one", true})["playerID"];
  EXPECT_EQ(call(calls::AddEmailAddress{"mara@harbour.net", "anchor"}), taken);
  EXPECT_TRUE(call(calls::AddEmailAddress{"nell@harbour.net", "anchor"}).is_string());
  EXPECT_EQ(call(calls::AddEmailAddress{"pip@harbour.net", "anchor"}),
            "User already linked to a different account");
  EXPECT_EQ(call(calls::LoginWithEmailAddress{"nell@harbour.net", "anchor"})["playerID"], anonymous);
  // Looks through the raw bytes of the saved file: the password must not stand there as it was
  // typed.
  EXPECT_EQ(readFile(file)->find("anchor"), std::string::npos);
}

TEST_F(AccountsTest, TheFirstNameIsFree) {
  call(calls::RegisterUser{"marrow@harbour.net", "lantern"});
  EXPECT_EQ(call(calls::SetUserName{"Marrow", "true", "English"}), nullptr);
  // A profile of another player that is not valid JSON. The search for taken names passes over all
  // profiles and must not fail at it.
  service->database().run("INSERT INTO record(player, part, key, value) VALUES(9, 'profile', '', '{]')");
  call(calls::LoginWithDeviceID{"this one", true});
  // Each case builds on the one before, so their order matters. The first accepted name costs
  // nothing, the second takes 200 of the 300 diamonds, and the 100 left are too few for a third.
  // Refused names leave the diamonds as they were.
  const struct {
    std::string name;
    bool accepted;
    int diamonds;  ///< afterwards
  } cases[] = {
      {"Marrow", false, 300}, {"a:b", false, 300},         {"Al", false, 300},
      {"Wren", true, 300},    {"Wren of Skye", true, 100}, {"Wren again", false, 100},
  };
  account().items[kDiamonds] = 300;
  for (const auto& [name, accepted, diamonds] : cases) {
    // An empty answer means that the name was accepted; a refusal is a text.
    EXPECT_EQ(call(calls::SetUserName{name, "true", "English"}).is_null(), accepted) << name;
    EXPECT_EQ(account().items[kDiamonds], diamonds) << name;
  }
  EXPECT_EQ(call(calls::SetUserName{"Wren of Skye", "true", "English"}), "L_tip_nameisown");
}

TEST_F(AccountsTest, AFailedCallChangesNothing) {
  call(calls::LoginWithDeviceID{"this one", true});
  const Account before = account();
  EXPECT_EQ(call(calls::LoseHalfAReward{}), "the other half is missing");
  // Checked in memory first and, after a restart, in the file, as half a reward could be left
  // behind in either.
  EXPECT_EQ(account(), before);
  startAgain();
  call(calls::LoginWithDeviceID{"this one", true});
  EXPECT_EQ(account(), before);
}

/// Players see prices in their currency; only operators say what it is worth.
TEST_F(AccountsTest, ExchangeRates) {
  // Nobody is signed in here: prices can be asked for by anyone, and there are rates before any
  // have been set.
  EXPECT_EQ(call(calls::GetExchangeRate{})["HKD78"]["USD"], "9.98");
  call(calls::LoginWithDeviceID{"this one", true});
  const calls::SetExchangeRate rates{R"({"result": "success", "conversion_rates": {"HKD": 1, "USD": 0.5}})"};
  EXPECT_EQ(call(rates), kNotPossible);
  // The players are numbered from 1, so this makes the one who just signed in an operator.
  service->database().run("INSERT INTO shared VALUES('operators', '[1]')");
  // An operator too is refused when a rate is not a number, and the good rates sent next still go
  // through.
  EXPECT_EQ(call(calls::SetExchangeRate{R"({"conversion_rates": {"USD": "much"}})"}), kNotPossible);
  EXPECT_EQ(call(rates), nullptr);
  startAgain();
  // 118 at a rate of 0.5 is 59.00. The restart shows that the rates were saved.
  EXPECT_EQ(call(calls::GetExchangeRate{})["HKD118"]["USD"], "59.00");
}

TEST_F(AccountsTest, AFileThatItCantUseIsLeftAlone) {
  // The fixture's own service still has this file open, so a second one has to refuse it.
  EXPECT_THROW(GameService{file}, std::runtime_error)
      << "two programs would overwrite what the other has saved";
  // SQLite keeps this number for the program that owns the file. A version far above the service's
  // own means that it cannot know the layout.
  service->database().run("PRAGMA user_version = 99");
  EXPECT_THROW(startAgain(), std::runtime_error);

  // 5000 letters are no database. The service has to give up without writing, so the file is
  // compared as a whole afterwards.
  const std::string damaged = world.stores().folder() + "damaged.db", text(5000, 'x');
  writeFile(damaged, text);
  EXPECT_THROW(GameService{damaged}, std::runtime_error);
  EXPECT_EQ(readFile(damaged), text);
}

TEST_F(AccountsTest, DevicesThatLevelsMadeWorseAreMended) {
  call(calls::LoginWithDeviceID{"this one", true});
  const std::string hotHead = "39|0|1", lens = "0|0|1";
  // Mending happens at sign-in, so the values are planted in a signed-in account and the same
  // device signs in again. The first device has to come down from 16.8 to below 14 and keep its
  // level, while the second is in order and must stay as it is.
  account().devices[hotHead].attributes = {
      {"_float1", 16.8f}, {"_float2", 0.08f}, {"_oneFloat1Att", 0.7f}, {"level", 5}};
  account().devices[lens].attributes = {
      {"_float1", 0.5f}, {"_float2", 0.04f}, {"_oneFloat1Att", 0.1f}, {"level", 2}};
  call(calls::LoginWithDeviceID{"this one", true});
  EXPECT_LT(account().devices.at(hotHead).attributes.at("_float1"), 14);
  EXPECT_EQ(account().devices.at(hotHead).attributes.at("level"), 5);
  EXPECT_FLOAT_EQ(account().devices.at(lens).attributes.at("_float1"), 0.5f);
}

TEST_F(AccountsTest, WeaponsOfEarlierGamesStrikeAsOftenAsTheyDid) {
  call(calls::LoginWithDeviceID{"this one", true});
  const std::string twinGuns = "3|0|1";
  // The old value is put in two places, the weapon itself and the copy that lies in the forge.
  // Sign-in doubles both, from 0.9 to 1.8; a copy left out would come back from the forge with the
  // old value.
  account().weapons[twinGuns].attributes["ratetime"] = 0.9f;
  account().forge.weapon[0] = {.overKey = "3|0", .weapon = account().weapons[twinGuns]};
  call(calls::LoginWithDeviceID{"this one", true});
  EXPECT_EQ(account().weapons.at(twinGuns).attributes.at("ratetime"), 1.8f);
  EXPECT_EQ(account().forge.weapon[0].weapon.attributes.at("ratetime"), 1.8f);
}

TEST_F(AccountsTest, TasksThatAskForLessThanBeforeAreOver) {
  call(calls::LoginWithDeviceID{"this one", true});
  const std::string hardBattles = "main|24", weaponLevel = "main|33", positionLevel = "main|41";
  // The first task has a count but is not marked as done, although 9 is enough by now. The second
  // has already been rewarded, and signing in must not take that back.
  account().tasks = {{hardBattles, {.count = 9}},
                     {"main|0", {.count = 1, .isDone = true, .isRewarded = true}}};
  // The task for the weapon's level is not in the list at all, so sign-in has to add it from what
  // the account has reached.
  account().weapons.begin()->second.attributes["level"] = 19;
  call(calls::LoginWithDeviceID{"this one", true});
  EXPECT_TRUE(account().tasks[hardBattles].isDone);
  EXPECT_TRUE(account().tasks[weaponLevel].isDone);
  EXPECT_TRUE(account().tasks["main|0"].isRewarded);
  EXPECT_FALSE(account().tasks.contains(positionLevel)) << "not reached";
}

TEST_F(AccountsTest, OlderContentThanThePlayerHasUsedIsTold) {
  const calls::LoginWithDeviceID signIn{"this one", true};
  call(signIn);
  // No table has an entry 999. A weapon, a gem and a talent are tried in turn, and each is removed
  // before the next, so every refusal has a single cause.
  account().weapons["999|0|1"] = {};
  EXPECT_EQ(call(signIn), SavedGameError::kNewer);
  account().weapons.erase("999|0|1");
  account().gems["0|999=1_0_0"] = {};
  EXPECT_EQ(call(signIn), SavedGameError::kNewer);
  account().gems.erase("0|999=1_0_0");
  OwnedHero& hero = account().heroes.begin()->second;
  hero.talents["999"] = 1;
  EXPECT_EQ(call(signIn), SavedGameError::kNewer);
  hero.talents.erase("999");
  // With all three gone the same player signs in as before, so the refusals have neither replaced
  // nor spoiled the account.
  EXPECT_EQ(call(signIn)["newlyCreated"], false);
}

}  // namespace
}  // namespace game
