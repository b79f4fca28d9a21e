// A second loader of bundles, which opens a bundle together with those that the manifest says it needs.
#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "content/update/version_file.h"
#include "engine/content/assets.h"
#include "game.h"

namespace game {

struct AssetBundleInfo {
  int refCount = 0;                     ///< holders, counted by the loaders of the owners below
  std::shared_ptr<Bundle> assetBundle;  ///< none when it could not be opened
};

class AssetBundleLoaderGround;

/// Made at its first use, for the rest of the run. The game itself opens bundles through BundleManager; this
/// one is told what updates brought, and serves development scenes.
class JAssetBundleMgr final : public Behaviour {
 public:
  static JAssetBundleMgr& Instance();

  bool encrypt_assetBundle = false;  ///< bundles are stored scrambled
  std::optional<VersionFileCfg> updateRecordCfg;
  std::map<std::string, AssetBundleInfo> cache_BundleMap;

  bool Is_StreamingAsset(const std::string& name) const;
  std::string getFilePathFromStreamingAssetsOrUpdatePath(const std::string& name) const;
  /// What a bundle needs, on all levels.
  std::vector<std::string> GetAllDependencies(const std::string& name);

  /// Opens a bundle, and first those it needs. Only those enter the cache.
  std::shared_ptr<Bundle> LoadAssetBundle(std::string name, bool dependencies);
  AssetBundleInfo& LoadBundle(const std::string& name, bool dependencies);
  AssetBundleInfo& Load_Scene_From_Bundle(const std::string& name, const std::string& sceneName, bool show);
  Ref<Object> Load_GameObject_From_Bundle(const std::string& name, const std::string& asset);
  SpriteRef LoadSpriteFromBundle(const std::string& name, const std::string& asset);
  Ref<Object> Instantiate_GameObject_From_Bundle2Parent(const std::string& name, const std::string& asset,
                                                        const Ref<Object>& parent);

  /// What was loaded from it stays usable. False when no such bundle is open.
  bool UnLoad(const std::string& name);
  bool HasCach_ab(const std::string& name) const { return cache_BundleMap.contains(name); }
  AssetBundleLoaderGround CreateLoaderGround();

 protected:
  void created() override { object().keepAlive(); }

 private:
  std::shared_ptr<Bundle> open(const std::string& name) const;
  std::optional<std::map<std::string, std::vector<std::string>>> manifest_;
};

/// Remembers which bundles one owner uses, and releases them together.
class AssetBundleLoaderGround {
 public:
  Ref<Object> Load_GameObject_From_Bundle(const std::string& bundle, const std::string& asset);
  Ref<Object> Instantiate_GameObject_From_Bundle(const std::string& bundle, const std::string& asset);
  AssetBundleInfo& LoadBundle(const std::string& bundle);
  void Unload();
  /// Closes a bundle, and what it needs, that no other owner holds.
  void UnLoadInclueDependencies(const std::string& name);
  void ForceUnLoadInclueDependencies(const std::string& name);
  /// Everything used so far goes with the running scene.
  void SetUnload_TrueWhenSceneChange();

 private:
  bool remember(const std::string& bundle);
  std::vector<std::string> _loadedBunlde;
};

}  // namespace game
