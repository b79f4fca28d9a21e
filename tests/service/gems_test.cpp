// Gems at the service: they are made, merged and fed, and nothing gets lost on the way.
#include "backend/calls/gems.h"

#include "engine/base/random.h"
#include "rules/item_rows.h"
#include "service/functions.h"
#include "service/grants.h"
#include "service/new_players.h"
#include "support/service_test.h"

namespace game {
namespace {

constexpr int kCloudyChips = 6;

// A signed-in beginner. Tests put gems and items straight into the account and then look at what
// the calls make of them.
class GemsTest : public ServiceTest {
 protected:
  GemsTest() { service->signIn(player); }

  // Though it stands below the constructor, it is set before the constructor's body runs, so the
  // player exists when they sign in.
  const std::int64_t player = service->addPlayer(beginnerAccount());
};

TEST_F(GemsTest, MadeGemsAreKeptUntilTheyAreTaken) {
  account().items[kCloudyChips] = 64;
  const Json made = call(calls::StartMakeDiamond{kCloudyChips, 64});
  // Ten chips make a gem, and what isn't enough for another stays: 64 give six gems and leave 4.
  EXPECT_EQ(made.size(), 6u);
  EXPECT_EQ(account().items.at(kCloudyChips), 4);
  // Only four chips are left, yet the answer is about the gems that wait: these are looked at
  // before the chips.
  EXPECT_EQ(call(calls::StartMakeDiamond{kCloudyChips, 64}), "L_gem_takefirst");
  startAgain();
  service->signIn(player);
  EXPECT_EQ(call(calls::LoadCanMakeGemSave{}), made);
  // Until they are fetched the gems wait apart from the bag, and they outlast a restart there.
  EXPECT_TRUE(account().gems.empty());
  call(calls::GetAllMakedGems{});
  EXPECT_EQ(account().gems.size(), 6u);
  // Fetching again must not add the same six once more.
  call(calls::GetAllMakedGems{});
  EXPECT_EQ(account().gems.size(), 6u);
  // The same order with the same four chips now fails for the chips, since nothing waits any
  // longer.
  EXPECT_EQ(call(calls::StartMakeDiamond{kCloudyChips, 64}), "L_gem_toofew");
  // Gold is an item too, but not one that gems are made of.
  EXPECT_EQ(call(calls::StartMakeDiamond{kGold, 64}), kNotPossible);
}

TEST_F(GemsTest, AMergedGemKeepsItsPlace) {
  const std::string gem = addGem(account(), 3, 4);
  // The flag and the place on the page belong together; merging has to carry both over to the new
  // key.
  account().gems[gem].isFitted = true;
  account().runePages[0].gems["father5"] = gem;
  // A try costs 125. After the first one, which gives 37 back, 161 are left: enough for a second
  // try but not for a third.
  account().items[kRuneEssence] = 249;
  // The first number decides the try, the second how much comes back. 0.71 fails and 0.69 below
  // succeeds, so the chance lies between them.
  chance().expect({0.71f, 0.5f});
  EXPECT_FLOAT_EQ(call(calls::SyntheticDiamondToOne{gem})["failureBack"].get<float>(), 0.3f);
  // 0.3 of 125 is 37.5, and the half is dropped.
  EXPECT_EQ(account().items.at(kRuneEssence), 249 - 125 + 37);

  chance().expect({0.69f});
  const std::string risen = call(calls::SyntheticDiamondToOne{gem})["key"];
  EXPECT_EQ(risen, "3|34=2_10_11_1");
  // A merged gem gets a new key, so the page must name that one, or the place would point to a gem
  // that is gone.
  EXPECT_EQ(account().runePages[0].gems.at("father5"), risen);
  EXPECT_TRUE(account().gems.at(risen).isFitted);
  EXPECT_FALSE(account().gems.contains(gem));
  EXPECT_EQ(call(calls::SyntheticDiamondToOne{risen}), "L_needitemno");
  EXPECT_EQ(call(calls::SyntheticDiamondToOne{gem}), kNotPossible);
}

TEST_F(GemsTest, FedGemsAreGone) {
  const std::string gem = addGem(account(), 0, 1);
  calls::RuneLevelUp feeding{.rc_gemKey = gem, .rc_removeArr = {}, .rc_fatherName = "null"};
  // The keys to be used up are sent with a colon at the end.
  for (int i = 0; i < 10; ++i) feeding.rc_removeArr.push_back(addGem(account(), i, 1) + ":");
  const std::string onBoard = addGem(account(), 5, 1);
  account().gems[onBoard].isFitted = true;
  service->keep();

  const Account before = account();
  // A copy in which only the last of the ten keys is exchanged, so the good order stays as it is
  // for later.
  calls::RuneLevelUp wrong = feeding;
  // Three keys that may not be fed: the gem itself, one that is on a page, and the first of the
  // list a second time, with its colon cut off because the loop adds it again.
  for (const std::string& key :
       {gem, onBoard, feeding.rc_removeArr[0].substr(0, feeding.rc_removeArr[0].size() - 1)}) {
    wrong.rc_removeArr.back() = key + ":";
    EXPECT_EQ(call(wrong), kNotPossible) << key;
  }
  // The other nine keys were good, so this shows that the list is checked to its end before a gem
  // is used up.
  EXPECT_EQ(account(), before);

  EXPECT_EQ(call(feeding), Json({{"key", "0|2=1_7_11_1"}, {"exp", 4}}));
  // Ten of twelve are gone. The fed gem and the one on the page remain.
  EXPECT_EQ(account().gems.size(), 2u);
  EXPECT_EQ(account().gems.at("0|2=1_7_11_1").experience, 4);
}

}  // namespace
}  // namespace game
