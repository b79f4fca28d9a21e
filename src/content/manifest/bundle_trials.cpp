#include "content/manifest/bundle_trials.h"

#include "content/manifest/j_asset_bundle_mgr.h"
#include "engine/base/log.h"

namespace game {

BEHAVIOUR(BundleLoader) {
  FIELD(loadBundle);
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

void Demo_LoadScene::started() {
  JAssetBundleMgr::Instance().Load_Scene_From_Bundle(bundleName, assetName, true);
}

}  // namespace game
