/*
 * Two behaviours that try JAssetBundleMgr out: one opens a bundle with what it needs and puts a
 * copy of an asset under its own object, at once or spread over frames, and the other loads a
 * scene.
 */
#include "content/manifest/bundle_trials.h"

#include "content/manifest/j_asset_bundle_mgr.h"
#include "engine/base/log.h"

namespace game {

BEHAVIOUR(BundleLoader) {
  FIELD(loadBundle);
  ACTION(Start_Async);
}
BEHAVIOUR(Demo_LoadScene) {
  FIELD(bundleName);
  FIELD(assetName);
}

void BundleLoader::Start_Edu() {
  JAssetBundleMgr& bundles = JAssetBundleMgr::Instance();
  const auto bundle = bundles.LoadBundle(loadBundle, true).assetBundle;
  if (!bundle) return log::error("Failed to load AssetBundle!");
  log::info("GetAllAssetNames");
  for (const std::string& name : bundle->names()) log::info(name);
  bundles.Instantiate_GameObject_From_Bundle2Parent(loadBundle, loadBundle, object());
}

Routine BundleLoader::loadAsync() {
  constexpr const char* kBundle = "booster";
  JAssetBundleMgr& bundles = JAssetBundleMgr::Instance();
  const std::vector<std::string> needed = bundles.GetAllDependencies(kBundle);
  progress = 0;
  for (const std::string& name : needed) {
    bundles.LoadBundle(name, false);
    // The needed bundles share the first half: with two of them each adds 0.25, then the bundle
    // itself brings 0.75 and its copy 1.
    progress += 0.5f / float(needed.size());
    co_await nextFrame();
  }
  // The loop above has opened what this one needs, hence false.
  if (!bundles.LoadBundle(kBundle, false).assetBundle) {
    log::error("Failed to load AssetBundle!");
    co_return;
  }
  progress += 0.25f;
  co_await nextFrame();
  bundles.Instantiate_GameObject_From_Bundle2Parent(kBundle, kBundle, object());
  progress += 0.25f;
}

void Demo_LoadScene::started() {
  JAssetBundleMgr::Instance().Load_Scene_From_Bundle(bundleName, assetName, true);
}

}  // namespace game
