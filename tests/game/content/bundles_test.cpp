// Bundles by name: where they come from, how long they stay, and the two other loaders.
#include <nlohmann/json.hpp>

#include "content/bundle_manager.h"
#include "content/manifest/encrypt_sys.h"
#include "content/manifest/j_asset_bundle_mgr.h"
#include "content/scenery/my_pool_manager.h"
#include "engine/content/bundle_file.h"
#include "engine/io/files.h"
#include "engine/io/stores.h"
#include "support/player.h"

namespace game {
namespace {

class BundlesTest : public PlayerTest {
 protected:
  // Names come in the order in which the bundle dictionary yields them, so a test that compares
  // the result has to list every open bundle in exactly that order.
  std::vector<std::string> open() const {
    std::vector<std::string> names;
    for (const auto& [name, bundle] : BundleManager::me->dic_bundle) names.push_back(name);
    return names;
  }
};

// Four bundles are opened by hand and two of them, the lobby's audio and the weapon icons, have to
// be gone after the passes. com/data and the item icons weren't asked for here but are expected
// among the open ones, and the tables still have to hold rows afterwards.
TEST_F(BundlesTest, AReleasePassKeepsWhatTheRunningSceneNeeds) {
  BundleManager& bundles = *BundleManager::me;
  for (const char* name : {"battle_ani", "lobby/lobby_audio", "battle_com", "icon/icon_weapon"})
    bundles.LoadOneAB(name);
  bundles.BreakAB();
  bundles.BreakAB();
  world.run(1);
  EXPECT_EQ(open(), (std::vector<std::string>{"battle_ani", "battle_com", "com/data", "icon/icon_itemcom"}));
  EXPECT_TRUE(save.dataTankM->Count() > 0);
}

// The walk through the update folder takes icon/icon_weapon, one folder down, and leaves out
// a/b/c, two folders down. A name on the resulting list is then read from the update folder, which
// the marker text "new" proves.
TEST_F(BundlesTest, UpdatedFilesComeBeforeThoseOfTheGameOneFolderDeep) {
  const std::string folder = world.stores().folder() + "AssetBundles";
  writeFile(folder + "/icon/icon_weapon", packBundle({{"files/mark.txt", "new"}}));
  writeFile(folder + "/a/b/c", "too deep");
  BundleManager::me->GetPersistentDataPath_HaveFiles(folder);
  EXPECT_EQ(BundleManager::list_inUpdateDirectoryFiles, std::vector<std::string>{"icon/icon_weapon"});
  EXPECT_EQ(BundleManager::me->GetCheckAB("icon/icon_weapon")->bytes("files/mark.txt"), "new");
  EXPECT_TRUE(std::filesystem::exists(BundleManager::me->GetUpDateFilePath("icon/icon_weapon")));
  EXPECT_TRUE(std::filesystem::exists(BundleManager::me->GetOKPath("icon/icon_weapon")));
  // The list is static and outlives this test's world. Left filled, it would send later tests to
  // update files that aren't theirs.
  BundleManager::list_inUpdateDirectoryFiles.clear();
}

TEST_F(BundlesTest, ScenesAreSwitchedAndSwitchedAgain) {
  for (int i = 0; i < 2; ++i) {
    // Raised by hand, so that the check below shows that GoLobby itself lowers it.
    BundleManager::b_loadoing = true;
    BundleManager::me->GoLobby();
    EXPECT_FALSE(BundleManager::b_loadoing);
    // Leaves as soon as the switch has ended. Sixty frames are the limit, and the check after the
    // loop tells an end from a timeout. The second round switches from the lobby to the lobby.
    for (int frame = 0; frame < 60 && BundleManager::operation; ++frame) world.frame();
    EXPECT_FALSE(BundleManager::operation);
    EXPECT_EQ(world.sceneName(), "Lobby");
  }
  BundleManager::me->GoLobby();  // two at once: both end
  world.frame();
  BundleManager::me->GoLobby();
  world.run(2);
  EXPECT_FALSE(BundleManager::operation);
}

// Two loaders hold the same bundle, and the manifest says that "user" needs "needed". The first
// release must leave both cached, since the second loader still holds them; the last release drops
// both, the dependency included.
TEST_F(BundlesTest, OwnersShareABundleAndWhatItNeeds) {
  const std::string folder = world.stores().folder() + "AssetBundles/";
  for (const char* name : {"user", "needed"}) {
    writeFile(folder + name + "/templates/thing.json", R"({"position": [1, 2, 3]})");
  }
  writeFile(folder + "Android/files/AssetBundleManifest.json", R"({"user": ["needed"]})");
  JAssetBundleMgr& bundles = JAssetBundleMgr::Instance();
  // The record of updated files has to name the bundles, the manifest's own "Android" among them,
  // for them to be looked up in the update folder.
  bundles.updateRecordCfg.emplace();
  for (const char* name : {"user", "needed", "Android"}) bundles.updateRecordCfg->files[name] = {};

  EXPECT_EQ(bundles.getFilePathFromStreamingAssetsOrUpdatePath("user"), folder + "user");
  AssetBundleLoaderGround first = bundles.CreateLoaderGround(), second = bundles.CreateLoaderGround();
  EXPECT_TRUE(first.Load_GameObject_From_Bundle("user", "thing"));
  EXPECT_TRUE(second.Load_GameObject_From_Bundle("user", "thing"));
  first.UnLoadInclueDependencies("user");
  EXPECT_TRUE(bundles.HasCach_ab("user") && bundles.HasCach_ab("needed"));
  second.UnLoadInclueDependencies("user");
  EXPECT_FALSE(bundles.HasCach_ab("user") || bundles.HasCach_ab("needed"));
  // Nothing is cached under this name by now, so there is nothing to unload and the answer is
  // false. The next line shows that it can still be loaded afresh.
  EXPECT_FALSE(bundles.UnLoad("user"));
  EXPECT_TRUE(bundles.LoadBundle("user", true).assetBundle);

  AssetBundleLoaderGround ofScene = bundles.CreateLoaderGround();
  // A loader marked like this needs no release call: the switch to the lobby gives up what it
  // loaded.
  ofScene.SetUnload_TrueWhenSceneChange();
  ofScene.LoadBundle("user");
  BundleManager::me->GoLobby();
  world.run(2);
  EXPECT_FALSE(bundles.HasCach_ab("user"));
}

// Encypt changes the file in place and is its own inverse. LoadFile and JStream give the plain
// text but leave the file scrambled, which is why the second Encypt at the end restores it.
TEST_F(BundlesTest, ScramblingTwiceGivesTheFileBack) {
  const std::string file = world.stores().folder() + "plain";
  writeFile(file, "some content");
  EncryptSys::Encypt(file);
  EXPECT_NE(readFile(file), "some content");
  EXPECT_EQ(EncryptSys::LoadFile(file), "some content");
  char buffer[] = "....................";
  // Reads 4 bytes to offset 2 of the buffer: positions 2 to 5 become "some", and the dots before
  // and after stay.
  EXPECT_EQ(JStream(file, std::ios::in).Read(buffer, 2, 4), 4);
  EXPECT_EQ(std::string(buffer, 8), "..some..");
  EncryptSys::Encypt(file);
  EXPECT_EQ(readFile(file), "some content");
}

TEST_F(BundlesTest, ASmallPoolHandsOutItsOwnTemplatesCopies) {
  MyPoolManager& pool = world.create("pool")->add<MyPoolManager>();
  const Ref<Object> a = world.create("a"), b = world.create("b");
  const Ref<Object> first = pool.InstantiatePool(a, {1, 0, 0});
  pool.ReturnPool(first, 0);
  EXPECT_EQ(pool.InstantiatePool(a, {2, 0, 0}), first);
  const Ref<Object> other = pool.InstantiatePool(b, {0, 0, 0});
  // The copy of a is in use again and b's copy is out too, so a pool that mixed up its templates
  // could show it here by handing out b's copy.
  EXPECT_NE(pool.InstantiatePool(a, {3, 0, 0}), other);
  EXPECT_TRUE(other->active());
}

}  // namespace
}  // namespace game
