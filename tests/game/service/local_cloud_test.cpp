// The game service as its client meets it: when answers come, and what calls do to the account.
#include "service/local_cloud.h"

#include <filesystem>
#include <nlohmann/json.hpp>

#include "backend/calls/items.h"
#include "backend/calls/load.h"
#include "backend/calls/sign_in.h"
#include "engine/content/record.h"
#include "engine/scene/object.h"
#include "service/saved_game.h"
#include "support/sources.h"
#include "support/world_test.h"

namespace game {
namespace {

// A call that the service doesn't know, for the test of refusals. The record needs no fields, but
// it needs the type name, which is sent as the name of the function.
struct NoSuchFunction {
  using Answer = void;
};
RECORD(NoSuchFunction) {}

// A base class and not a member, because the files must exist before WorldTest gets their folder.
struct Content {
  Sources content{{{"com/data/tables/ItemDataClass/DataItem(Cloud).csv",
                    "name,type,id\n"
                    "gold,gold,\n"
                    "purse,moreBox,0|100=2|3\n"
                    "oil,other,\n"},
                   {"com/data/tables/StoreItemDataClass/DataStore.csv", "name,type\ngold,item\n"}}};
};

// Content has to stay the first base, since bases are constructed in the order they are listed.
class LocalCloudTest : protected Content, public WorldTest {
 protected:
  LocalCloudTest() : WorldTest({.bundleFolders = {content.folder()}}) {
    Account account;
    account.items = {{0, 5}, {1, 2}};
    cloud.setAccount(account);
  }

  // Writes one line to heard_ for whatever comes: the name of the function with its answer, its
  // refusal or "failed". The tests compare these lines, and so their order too.
  template <class Call>
  void call(const Call& record) {
    const std::string function = TypeInfo::get(typeid(Call)).name;
    cloud.call(
        record, owner,
        [this, function](const CloudReply& reply) {
          heard_ += function + ' ' + (reply.refusal.empty() ? reply.answer->dump() : reply.refusal) + '\n';
        },
        [this, function](const std::string&) { heard_ += function + " failed\n"; });
  }
  /// What came within a frame.
  std::string nextFrame() {
    // Lines from earlier frames are dropped, so a late answer shows up in the frame that brought
    // it.
    heard_.clear();
    world.frame();
    cloud.frame();
    return heard_;
  }

  LocalCloud cloud;
  Ref<Object> owner = world.create("panel");

 private:
  std::string heard_;
};

/// Beside it, one wrong bit after a crash costs all that came later.
TEST_F(LocalCloudTest, ChangesReachTheSavedGameItselfWhenThePlayerRests) {
  // The write-ahead log of SQLite, where changes go before they reach the database file.
  const std::string beside = savedGameFile() + "-wal";
  call(calls::OpenBox{"1"});
  nextFrame();
  EXPECT_GT(std::filesystem::file_size(beside), 0);
  // Frames without a call are the rest in which the log is moved over; its size must then be 0.
  for (int frame = 0; frame < 70; ++frame) nextFrame();
  EXPECT_EQ(std::filesystem::file_size(beside), 0);
}

TEST_F(LocalCloudTest, AnswersComeLaterAndInOrder) {
  // Just the first call is slow. The second could be answered sooner but must wait behind it, so
  // two frames bring nothing and the third brings both.
  cloud.troubles["GetSetTime"].frames = 3;
  call(calls::GetSetTime{"saveNow"});
  call(calls::SaveTaskMain{});
  EXPECT_EQ(nextFrame(), "");
  EXPECT_EQ(nextFrame(), "");
  const std::string both = nextFrame();
  EXPECT_TRUE(both.starts_with("GetSetTime {")) << both;
  EXPECT_TRUE(both.ends_with("}\nSaveTaskMain null\n")) << both;
}

TEST_F(LocalCloudTest, TroubleReachesTheCaller) {
  cloud.troubles["OpenBox"].refuses = true;
  cloud.troubles["GetPost"].answers = JsonValue();
  call(calls::OpenBox{"1"});
  call(calls::GetPost{});
  // Announced before the call that causes it.
  expectError("the service has no function NoSuchFunction");
  call(NoSuchFunction{});
  EXPECT_EQ(nextFrame(), "OpenBox failed\nGetPost null\nNoSuchFunction L_tip_poserror\n");
  EXPECT_EQ(cloud.account().items.at(1), 2) << "a refused call did something";

  call(calls::GetPost{});
  // Once the owner is gone, its callbacks must not run, even though the call was sent while it
  // lived.
  owner->destroy();
  EXPECT_EQ(nextFrame(), "");
}

// Traced: two purses turn 5 gold into 205 and bring 6 oil. Another purse makes it 305 and 9, but
// that answer is lost, so the next one has to tell these numbers, along with the new hero.
TEST_F(LocalCloudTest, EachAnswerTellsWhatTheLastOnesDidnt) {
  const auto changes = [this](const auto& record) {
    // Stays "lost" when no answer comes within the frame.
    std::string told = "lost";
    cloud.call(
        record, owner, [&told](const CloudReply& reply) { told = reply.changes->dump(); },
        [](const std::string&) {});
    world.frame();
    cloud.frame();
    return told;
  };
  EXPECT_EQ(changes(calls::OpenBox{"1"}), "{}") << "the game doesn't know the account yet";
  const std::string all = changes(calls::GetUserItems{});
  EXPECT_NE(all.find(R"("items":{"0":205,"1":0,"2":6})"), std::string::npos) << all;
  cloud.account().items[1] = 1;
  cloud.troubles["OpenBox"] = {.drops = true, .calls = 1};
  EXPECT_EQ(changes(calls::OpenBox{"1"}), "lost");
  // There is no such gem, so this must not appear among the changes.
  cloud.account().gems.erase("none");
  cloud.account().heroes["16|2|1"].row = 16;
  world.run(11);
  cloud.frame();
  EXPECT_EQ(changes(calls::GetSetTime{"saveNow"}).substr(0, 60),
            R"({"items":{"1":0,"0":305,"2":9},"heroes":{"16|2|1":{"row":16,)");
  // What was removed is told as null, or the game would keep it.
  cloud.account().heroes.clear();
  EXPECT_EQ(changes(calls::GetSetTime{"saveNow"}), R"({"heroes":{"16|2|1":null}})");
}

// One call opens both purses: 2 * 100 gold and 2 * 3 oil. The count stays in the account as 0, and
// a further call is refused.
TEST_F(LocalCloudTest, AllBoxesOfARowAreOpenedAtOnce) {
  call(calls::OpenBox{"1"});
  EXPECT_EQ(nextFrame(),
            R"(OpenBox {"items":{"0":200,"2":6},"devices":[],"weapons":[],"cores":[],"gems":[],"heroes":[]})"
            "\n");
  EXPECT_EQ(cloud.account().items, (OrderedMap<int, int>{{0, 205}, {1, 0}, {2, 6}}));
  call(calls::OpenBox{"1"});
  EXPECT_EQ(nextFrame(), "OpenBox L_tip_poserror\n");
}

TEST_F(LocalCloudTest, AGiftCodeWorksOnce) {
  for (const char* answer :
       {R"({"items":{"1":2000,"20":100},"devices":[],"weapons":[],"cores":[],"gems":[],"heroes":[]})",
        "L_libaoisgeted"}) {
    call(calls::GMGetGiftPackage{"salt@gift"});
    EXPECT_EQ(nextFrame(), std::string("GMGetGiftPackage ") + answer + '\n');
  }
  call(calls::GMGetGiftPackage{"gift@salt"});
  EXPECT_EQ(nextFrame(), "GMGetGiftPackage L_nomingling\n");
  // Still the 100 from the first time: neither the repeated nor the unknown code added to it.
  EXPECT_EQ(cloud.account().items.at(20), 100);
}

TEST(CloudLists, ArriveAsTheyWereSent) {
  // Checked in both directions. The empty list is written as one empty string, and quotes and
  // backslashes inside a text get a backslash before them, while commas stay as they are.
  const struct {
    CloudList list;
    std::string text;
  } cases[] = {
      {{}, "['']"},
      {{"main|3"}, "['main|3']"},
      {{"3=16|2|1=1", "it's", "\\','"}, R"(['3=16|2|1=1','it\'s','\\\',\''])"},
  };
  for (const auto& [list, text] : cases) {
    EXPECT_EQ(textOf(list), text);
    EXPECT_EQ(cloudListFrom(text), list);
  }
  EXPECT_EQ(textOf(CloudLists{{"t1|2", "t2|0"}, {"t5|1"}}), "[['t1|2','t2|0'],['t5|1']]");
  EXPECT_EQ(cloudListsFrom("[['t1|2','t2|0'],['t5|1']]"), (CloudLists{{"t1|2", "t2|0"}, {"t5|1"}}));
  // Each of these breaks the form in another way, such as a missing bracket, a comma with nothing
  // after it or text after the end. They must throw and not yield the part that could be read.
  for (const char* wrong : {"", "a", "['a'", "['a',]", "['a']x", "['a''b']"}) {
    EXPECT_THROW(cloudListFrom(wrong), std::invalid_argument) << wrong;
  }
}

}  // namespace
}  // namespace game
