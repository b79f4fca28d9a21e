// The game service as its client meets it: when answers come, and what calls do to the account.
#include "service/local_cloud.h"

#include <nlohmann/json.hpp>

#include "engine/scene/object.h"
#include "support/sources.h"
#include "support/world_test.h"

namespace game {
namespace {

struct Content {
  Sources content{{{"com/data/tables/ItemDataClass/DataItem(Cloud).csv",
                    "name,type,id\n"
                    "gold,gold,\n"
                    "purse,moreBox,0|100=2|3\n"
                    "oil,other,\n"}}};
};

class LocalCloudTest : protected Content, public WorldTest {
 protected:
  LocalCloudTest() : WorldTest({.bundleFolders = {content.folder()}}) {
    Account account;
    account.items = {{0, 5}, {1, 2}};
    cloud.setAccount(account);
  }

  void call(const std::string& function, const Json& arguments = Json::object()) {
    cloud.call(
        function, arguments, owner,
        [this, function](const Json& result) { heard_ += function + ' ' + result.dump() + '\n'; },
        [this, function](const std::string&) { heard_ += function + " failed\n"; });
  }
  /// What came within a frame.
  std::string nextFrame() {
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

TEST_F(LocalCloudTest, AnswersComeLaterAndInOrder) {
  cloud.troubles["GetSetTime"].frames = 3;
  call("GetSetTime");
  call("SaveTaskMain", {{"rc_taskID", "['main|3','daily|1','main|3']"}});
  EXPECT_EQ(cloud.account().taskSteps.at("main|3"), 2);
  EXPECT_EQ(nextFrame(), "");
  EXPECT_EQ(nextFrame(), "");
  EXPECT_EQ(nextFrame(), "GetSetTime \"1\"\nSaveTaskMain \"1\"\n");
}

TEST_F(LocalCloudTest, TroubleReachesTheCaller) {
  cloud.troubles["OpenBox"].refuses = true;
  cloud.troubles["GetPost"].answersNothing = true;
  call("OpenBox", {{"rc_boxLine", "1"}});
  call("GetPost");
  call("NoSuchFunction");
  EXPECT_EQ(nextFrame(), "OpenBox failed\nGetPost null\nNoSuchFunction failed\n");
  EXPECT_EQ(cloud.account().items.at(1), 2) << "a refused call did something";

  call("GetPost");
  owner->destroy();
  EXPECT_EQ(nextFrame(), "");
}

TEST_F(LocalCloudTest, AllBoxesOfARowAreOpenedAtOnce) {
  call("OpenBox", {{"rc_boxLine", "1"}});
  EXPECT_EQ(nextFrame(), R"(OpenBox [{"item":0,"count":200},{"item":2,"count":6}])"
                         "\n");
  EXPECT_EQ(cloud.account().items, (OrderedMap<int, int>{{0, 205}, {1, 0}, {2, 6}}));
  call("OpenBox", {{"rc_boxLine", "1"}});
  EXPECT_EQ(nextFrame(), "OpenBox \"0\"\n");
}

TEST_F(LocalCloudTest, AGiftCodeWorksOnce) {
  for (const char* answer : {R"([{"item":1,"count":2000},{"item":20,"count":100}])", "null"}) {
    call("GMGetGiftPackage", {{"rc_giftID", "salt@gift"}});
    EXPECT_EQ(nextFrame(), std::string("GMGetGiftPackage ") + answer + '\n');
  }
  EXPECT_EQ(cloud.account().items.at(20), 100);
}

}  // namespace
}  // namespace game
