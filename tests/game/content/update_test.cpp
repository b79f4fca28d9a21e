// Content updates against a real web server on the loopback address.
#include "backend/my_gmae_server_path.h"
#include "content/bundle_manager.h"
#include "content/update/file_update_mgr_mul_header.h"
#include "content/update/publishing.h"
#include "engine/content/bundle_file.h"
#include "engine/io/digests.h"
#include "engine/io/files.h"
#include "engine/io/stores.h"
#include "support/file_server.h"
#include "support/world_test.h"
#include "ui/lg.h"

namespace game {
namespace {

// Each test fills the server with publish, starts the updater by offer or begin, and then turns
// frames with until. The static flag b_getInUpdateDirectoryFilesOver is the sign that the updater
// is through, whether it installed something or the player put it off.
class UpdateTest : public WorldTest {
 protected:
  // Both addresses lead to the local server, so a fallback from one to the other stays on this
  // computer too. The flags are static and may still be set by an earlier test, so they are put
  // right before the manager is created.
  UpdateTest() : WorldTest({.bundleFolders = {"assets/bundles"}}) {
    MyGmaeServerPath::svrUrl = MyGmaeServerPath::svrUrlBeifen = server.address();
    LG::b_setLanguageOver = true;
    BundleManager::b_getInUpdateDirectoryFilesOver = false;
    world.create("BundleManager")->add<BundleManager>();
  }

  // Puts the file into the list with its true size and digest, then serves the file and the new
  // list. `file` brings only the manner of serving, such as where to break off; its bytes are
  // replaced. To serve content that contradicts the list, call server.serve after this.
  void publish(const std::string& name, const std::string& bytes, FileServer::File file = {}) {
    published.files[name] = {std::int64_t(bytes.size()), md5(bytes), "com"};
    file.bytes = bytes;
    server.serve("Android/com/" + name, file);
    server.serve("Android/FileCfg.json", {.bytes = published.text()});
  }
  std::string folder() { return world.stores().folder() + "AssetBundles/"; }
  std::string have(const std::string& name) { return readFile(folder() + "com/" + name).value_or("nothing"); }
  // What has been downloaded but not yet installed: downloads gather in AssetBundles.new, while
  // `have` looks into AssetBundles, which is played. Both say "nothing" for a file that doesn't
  // exist.
  std::string arrived(const std::string& name) {
    return readFile(world.stores().folder() + "AssetBundles.new/com/" + name).value_or("nothing");
  }

  /// Frames until something holds, with real time for the server to answer.
  bool until(const std::function<bool()>& holds, int frames = 1500) {
    // The condition is asked before each step, so one that already holds costs no frame, and once
    // more after the last step, so one that comes true just then still counts.
    for (int i = 0; i < frames && !holds(); ++i) {
      world.web().frame(0.01);
      world.frame();
    }
    return holds();
  }
  /// Until the player is asked.
  Ref<FileUpdateView> offer() {
    const Ref<Object> made = world.create("update");
    made->add<FileUpdateMgrMulHeader>();
    const Ref<FileUpdateView> view = made->getBelow<FileUpdateView>();
    // Waits for the text as well as the button, because callers read the text at once. It is
    // EXPECT, since ASSERT can't be used in a function that returns a value; after a timeout the
    // caller goes on with the view.
    EXPECT_TRUE(
        until([&] { return view->btn_okStartDownLoad->object().active() && !view->tx_des->text.empty(); }));
    return view;
  }
  // Only presses the button; the download runs in the frames that the caller turns afterwards.
  Ref<FileUpdateView> begin() {
    const Ref<FileUpdateView> view = offer();
    view->btn_okStartDownLoad->press();
    return view;
  }

  FileServer server;
  // Carries the game's own version, since an update for another one isn't played. The date is the
  // one that later lists have to exceed.
  VersionFileCfg published{FileUpdateMgr::applicationVersion, "2026/01/02 10:00:00", {}};
};

// The large file breaks off after 1000 of its 5000 bytes. What arrived stays in the download
// folder, and nothing is installed until the rest is there.
TEST_F(UpdateTest, FetchesWhatChangedAndGoesOnWhereADownloadBroke) {
  const std::string large(5000, 'x');
  publish("large", large, {.breaksAfter = 1000});
  publish("small", "tiny");
  const Ref<FileUpdateView> view = begin();
  ASSERT_TRUE(until([&] { return view->retryDownloadFileBtn->object().active(); }));
  EXPECT_EQ(arrived("small"), "tiny");
  EXPECT_EQ(arrived("large").size(), 1000u);
  EXPECT_EQ(have("small"), "nothing") << "half an update is never played";
  EXPECT_FALSE(BundleManager::b_getInUpdateDirectoryFilesOver);

  // Same bytes, hence the same digest in the list, but served whole this time.
  publish("large", large);
  view->retryDownloadFileBtn->press();
  ASSERT_TRUE(until([] { return BundleManager::b_getInUpdateDirectoryFilesOver; }));
  EXPECT_EQ(have("large"), large);
  EXPECT_EQ(have("small"), "tiny");
  // Continues at byte 1000, the number already on disk. The upper end is the file's size, one past
  // its last byte, 4999. As the last request of all, it also shows that the small file wasn't
  // fetched again after it.
  EXPECT_EQ(server.requests().back(), "GET Android/com/large bytes=1000-5000");
  EXPECT_EQ(BundleManager::list_inUpdateDirectoryFiles,
            (std::vector<std::string>{"FileCfg.json", "UpdateRecordCfg.json", "com/large", "com/small"}));
}

TEST_F(UpdateTest, OffersWhatIsLeftOfABrokenUpdate) {
  // 7 << 20 bytes are 7 MB. With a quarter stored as done, 0.75 * 7 = 5.25 remain, shown as
  // 5.250MB. The file itself is never served, because the test ends at the question.
  published.files["huge"] = {7 << 20, "digest", ""};
  server.serve("Android/FileCfg.json", {.bytes = published.text()});
  world.stores().preferences.set("progressFileDown", 0.25f);
  EXPECT_NE(offer()->tx_des->text.find("5.250MB"), std::string::npos);
}

TEST_F(UpdateTest, AFileWithWrongContentIsFetchedOnceMoreThenThePlayerIsAsked) {
  publish("data", "right");
  // Served after publish, so the list keeps the digest of "right". Both words have five letters:
  // the size agrees, and only the digest gives the wrong one away.
  server.serve("Android/com/data", {.bytes = "wrong"});
  const Ref<FileUpdateView> view = begin();
  ASSERT_TRUE(until([&] { return view->retryDownloadFileBtn->object().active(); }));
  // The first fetch and a single repetition. The rejected bytes are then removed, so that a later
  // attempt can't continue from them.
  EXPECT_EQ(std::ranges::count(server.requests(), "GET Android/com/data"), 2);
  EXPECT_EQ(arrived("data"), "nothing");
  EXPECT_FALSE(BundleManager::b_getInUpdateDirectoryFilesOver);

  view->btn_later->press();  // the game goes on with what it has
  EXPECT_TRUE(BundleManager::b_getInUpdateDirectoryFilesOver);
  EXPECT_TRUE(BundleManager::list_inUpdateDirectoryFiles.empty());
}

// One request and three repetitions make the four that are counted. The updater is created by hand
// here, because offer waits for the start button, and without a list there is nothing to start.
TEST_F(UpdateTest, ALostServerIsTriedThreeTimesMoreBeforeThePlayerHearsOfIt) {
  server.serve("Android/FileCfg.json", {.status = 500});
  const Ref<Object> made = world.create("update");
  made->add<FileUpdateMgrMulHeader>();
  const Ref<FileUpdateView> view = made->getBelow<FileUpdateView>();
  ASSERT_TRUE(until([&] { return view->retryBtn->object().active(); }));
  EXPECT_EQ(server.requests().size(), 4u);
}

/// What `pack --publish` writes, texts included, replaces what came with the game.
TEST_F(UpdateTest, PublishedContentIsPlayed) {
  const std::string bundles = world.stores().folder() + "packed", site = world.stores().folder() + "site";
  SourceFiles resources = sourceFiles("assets/bundles/resources");
  const std::string texts = resources["texts.csv"], title = "L_login_title,Saltwind";
  // Without the title in the texts, replace would be given npos as its position and throw.
  ASSERT_NE(texts.find(title), texts.npos);
  // Works on a fresh copy of the original texts at each call, so the second title replaces the
  // original one and needn't look for the first.
  const auto titled = [&](const std::string& name) {
    return std::string(texts).replace(texts.find(title), title.size(), "L_login_title," + name);
  };
  resources["texts.csv"] = titled("Calm seas");
  writeFile(bundles + "/resources", packBundle(resources));
  writeFile(bundles + "/com/data", packBundle({{"files/word.txt", "new"}}));
  VersionFileCfg list = listBundles(bundles, FileUpdateMgr::applicationVersion, "2026/01/02 10:00:00");
  // A later date alone doesn't make a new version: for unchanged bundles the list keeps the
  // earlier date, and players aren't sent after the same content again.
  EXPECT_EQ(listBundles(bundles, FileUpdateMgr::applicationVersion, "2026/03/01 10:00:00").files_version,
            list.files_version)
      << "nothing changed";
  // Takes the list by reference, so calling it again after the list was replaced publishes the
  // newer one.
  const auto serveSite = [&] {
    publishBundles(bundles, list, site);
    for (const char* file : {"Android/FileCfg.json", "Android/resources", "Android/com/data"})
      server.serve(file, {.bytes = readFile(site + "/" + file).value()});
  };
  serveSite();

  begin();
  ASSERT_TRUE(until([] { return BundleManager::b_getInUpdateDirectoryFilesOver; }));
  EXPECT_EQ(LG::St("L_login_title"), "Calm seas");
  EXPECT_EQ(BundleManager::me->LoadOneAB("com/data")->bytes("files/word.txt"), "new");

  // Another one, before the program ends
  resources["texts.csv"] = titled("Fog");
  writeFile(bundles + "/resources", packBundle(resources));
  list = listBundles(bundles, FileUpdateMgr::applicationVersion, "2026/01/03 10:00:00");
  serveSite();
  // Lowered again as at a fresh start. The wait below is for the text itself, which has to change
  // although the first update's texts were already loaded in this run.
  BundleManager::b_getInUpdateDirectoryFilesOver = false;
  begin();
  ASSERT_TRUE(until([] { return LG::St("L_login_title") == "Fog"; }));
}

// The second list has a newer date but the same sizes and digests, so there is nothing to
// download. Only the list on disk has to be replaced, without the button being pressed.
TEST_F(UpdateTest, WhatDiffersInItsDateAloneIsTakenOverWithoutAQuestion) {
  publish("data", "same");
  begin();
  ASSERT_TRUE(until([] { return BundleManager::b_getInUpdateDirectoryFilesOver; }));

  BundleManager::b_getInUpdateDirectoryFilesOver = false;
  published.files_version = "2026/01/03 10:00:00";
  // Called for the list that it serves, now with the new date; the file's entry stays the same.
  publish("data", "same");
  // Not through offer, which would wait for a question that mustn't come.
  const Ref<Object> made = world.create("update");
  made->add<FileUpdateMgrMulHeader>();
  const auto isNewest = [&] {
    return readFile(folder() + "FileCfg.json").value_or("").find(published.files_version) !=
           std::string::npos;
  };
  ASSERT_TRUE(until(isNewest));
  EXPECT_EQ(have("data"), "same");
}

TEST_F(UpdateTest, WhatTheDiskHasNoRoomForIsNotBegun) {
  // 2 to the 55th bytes, 32768 TB, are more than a disk holds. The cast comes before the shift,
  // because an int is too narrow to be shifted that far.
  published.files["huge"] = {std::int64_t(1) << 55, "digest", ""};
  server.serve("Android/FileCfg.json", {.bytes = published.text()});
  const Ref<Object> made = world.create("update");
  made->add<FileUpdateMgrMulHeader>();
  const Ref<FileUpdateView> view = made->getBelow<FileUpdateView>();
  ASSERT_TRUE(until([&] { return view->retryBtn->object().active(); }));
  EXPECT_NE(view->msgText->text.find("more room on the disk"), std::string::npos);
  // Stands for the remains of an earlier download. Written only once the message is up, so that
  // pressing "later" is what has to remove it.
  writeFile(world.stores().folder() + "AssetBundles.new/com/small", "it had room before");
  view->btn_later->press();
  EXPECT_TRUE(BundleManager::b_getInUpdateDirectoryFilesOver);
  EXPECT_EQ(arrived("small"), "nothing") << "saved games need the room";
}

/// Otherwise it is deleted, and the installed content counts.
TEST_F(UpdateTest, OnlyAWholeAndNewerUpdateOfThisGameIsPlayed) {
  const std::string installed = world.stores().folder() + "installed";
  writeFile(installed + "/FileCfg.json", VersionFileCfg{"1.1", "2026/02/01 10:00:00", {}}.text());
  struct Case {
    const char *application, *version, *bytes;
    bool isPlayed;
  };
  for (const Case& update :
       {Case{"1.1", "2026/03/01 10:00:00", "whole", true}, Case{"1.1", "2026/03/01 10:00:00", "who", false},
        Case{"1.0", "2026/03/01 10:00:00", "whole", false},
        Case{"1.1", "2026/01/01 10:00:00", "whole", false}}) {
    const VersionFileCfg list{update.application, update.version, {{"data", {5, md5("whole"), "com"}}}};
    // Written anew in each round, since a refused update is deleted from the folder. The list
    // claims the size and digest of "whole" in every case, whatever bytes lie here.
    writeFile(folder() + "com/data", update.bytes);
    writeFile(folder() + "FileCfg.json", list.text());
    UpdateFolder updates(world.stores().folder(), {installed});
    EXPECT_EQ(updates.current("1.1").files_version, update.isPlayed ? update.version : "2026/02/01 10:00:00");
    EXPECT_EQ(have("data"), update.isPlayed ? "whole" : "nothing");
  }
}

/// Between the two steps that put a new update in the place of the old one.
TEST_F(UpdateTest, APowerCutWhileInstallingLosesNothing) {
  const VersionFileCfg list{"1.1", "2026/03/01 10:00:00", {{"data", {3, md5("new"), "com"}}}};
  const std::string arrivedHere = world.stores().folder() + "AssetBundles.new/";
  writeFile(arrivedHere + "com/data", "new");
  writeFile(arrivedHere + "FileCfg.json", list.text());
  EXPECT_EQ(UpdateFolder(world.stores().folder(), {}).current("1.1").files_version, list.files_version);
  EXPECT_EQ(have("data"), "new");
}

// The country follows an underscore, and an encoding after a dot or a modifier after @ is cut off.
// In zh_Hans_CN the script in the middle mustn't be taken for it. Locales without a country give
// an empty string.
TEST(RegionTest, ServersAreChosenByTheCountryOfTheLocale) {
  for (const auto& [locale, country] : std::map<std::string, std::string>{{"en_GB.UTF-8", "GB"},
                                                                          {"zh_Hans_CN", "CN"},
                                                                          {"de_DE@euro", "DE"},
                                                                          {"C.UTF-8", ""},
                                                                          {"POSIX", ""},
                                                                          {"", ""}}) {
    EXPECT_EQ(MyGmaeServerPath::countryIn(locale), country) << locale;
  }
}

TEST_F(UpdateTest, NamesThatLeaveTheFolderAreRefused) {
  const auto list = [](const std::string& name, const std::string& folder) {
    return R"({"app_version":"1.0","files_version":"1 1","files":{")" + name +
           R"(":{"size":1,"md5":"x","fatherFolder":")" + folder + R"("}}})";
  };
  // A harmless name passes first, which proves that the handmade JSON is well formed and that the
  // refusals below are due to the names.
  EXPECT_TRUE(VersionFileCfg::json2Cfg(list("data", "com")));
  // Names and folders come from the server and become paths on disk. Refused are steps to the
  // parent, separators and drive letters, and also the names of the two lists that the updater
  // itself keeps beside the downloads, which a download would overwrite.
  for (const auto& [name, in] :
       std::vector<std::pair<std::string, std::string>>{{"../data", ""},
                                                        {"data", ".."},
                                                        {"a/b", ""},
                                                        {"C:x", ""},
                                                        {"FileCfg.json", ""},
                                                        {"UpdateRecordCfg.json", ""}}) {
    // Announced before each call, because every refusal reports an error of its own.
    expectError("version file");
    EXPECT_FALSE(VersionFileCfg::json2Cfg(list(name, in))) << name;
  }
}

}  // namespace
}  // namespace game
