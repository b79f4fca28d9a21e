// A second loader of bundles, which opens a bundle together with those that the manifest says it needs.
#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <type_traits>
#include <vector>

#include "content/update/version_file.h"
#include "engine/content/assets.h"
#include "game.h"

namespace game {

struct AssetBundleInfo {
  int refCount = 0;                     ///< holders, counted by the loaders of the owners below
  std::shared_ptr<Bundle> assetBundle;  ///< none when it could not be opened

  Ref<Object> LoadGameObject(const std::string& assetName) const;
};

class AssetBundleLoaderGround;

/// One for the whole run: that of a scene, or made at its first use. The game itself opens bundles through
/// BundleManager; this one is told what updates brought, and serves development scenes. The manifest is
/// files/AssetBundleManifest.json in the bundle "Android": {"user": ["needed"]}.
class JAssetBundleMgr final : public Behaviour {
 public:
  using Manifest = std::map<std::string, std::vector<std::string>>;  ///< bundle to those it needs itself
  using SoundRef = std::shared_ptr<const SoundShape>;

  static JAssetBundleMgr& Instance();

  bool encrypt_assetBundle = false;  ///< bundles are stored scrambled
  std::optional<VersionFileCfg> updateRecordCfg;
  std::map<std::string, AssetBundleInfo> cache_BundleMap;

  /// Whether a file came with the game, not with an update.
  bool Is_StreamingAsset(const std::string& name) const;
  std::string getFilePathFromStreamingAsset(const std::string& name) const;
  std::string getFilePathFromUpdatePath(const std::string& name) const;
  std::string getFilePathFromStreamingAssetsOrUpdatePath(const std::string& name) const;
  const Manifest& manifest();
  /// What a bundle needs, on all levels.
  std::vector<std::string> GetAllDependencies(const std::string& name);

  /// Opens a bundle, and first those it needs. Only those enter the cache.
  std::shared_ptr<Bundle> LoadAssetBundle(std::string name, bool dependencies);
  std::shared_ptr<Bundle> LoadEncyptBundle(const std::string& name) const;
  AssetBundleInfo& LoadBundle(const std::string& name, bool dependencies);
  AssetBundleInfo& Load_Scene_From_Bundle(const std::string& name, const std::string& sceneName, bool show);

  /// A template (Ref<Object>), SpriteRef or SoundRef; absent when there is none.
  template <class Asset>
  Asset LoadAssetFromBundle(const std::string& name, const std::string& asset);
  Ref<Object> Load_GameObject_From_Bundle(const std::string& name, const std::string& asset) {
    return LoadAssetFromBundle<Ref<Object>>(name, asset);
  }
  SoundRef Load_Audio_From_Bundle(const std::string& name, const std::string& asset) {
    return LoadAssetFromBundle<SoundRef>(name, asset);
  }
  SpriteRef LoadSpriteFromBundle(const std::string& name, const std::string& asset) {
    return LoadAssetFromBundle<SpriteRef>(name, asset);
  }
  Ref<Object> Instantiate_GameObject_From_Bundle(const std::string& name, const std::string& asset) {
    return Instantiate_GameObject_From_Bundle2Parent(name, asset, {});
  }
  Ref<Object> Instantiate_GameObject_From_Bundle2Parent(const std::string& name, const std::string& asset,
                                                        const Ref<Object>& parent);

  /// What was loaded from it stays usable. False when no such bundle is open.
  bool UnLoad(const std::string& name);
  bool HasCach_ab(const std::string& name) const { return cache_BundleMap.contains(name); }

  // Counts who holds an open bundle
  void AddBundleRef(const std::string& name) { countRef(name, 1); }
  void SubBundleRef(const std::string& name) { countRef(name, -1); }
  void AddAssetBundleloadRef(const std::string& name);  ///< of all that a bundle needs

  AssetBundleLoaderGround CreateLoaderGround();

 protected:
  void created() override;

 private:
  static Ref<JAssetBundleMgr> _Instance;
  std::shared_ptr<Bundle> open(const std::string& name) const;
  void countRef(const std::string& name, int difference);
  std::optional<Manifest> _manifest;
};

/// Remembers which bundles one owner uses, and releases them together.
class AssetBundleLoaderGround {
 public:
  Ref<Object> Load_GameObject_From_Bundle(const std::string& bundle, const std::string& asset);
  Ref<Object> Instantiate_GameObject_From_Bundle(const std::string& bundle, const std::string& asset);
  JAssetBundleMgr::SoundRef Load_Audio_From_Bundle(const std::string& bundle, const std::string& asset);
  AssetBundleInfo& LoadBundle(const std::string& bundle);
  void Unload();
  /// Closes a bundle, and what it needs, that no other owner holds.
  void UnLoadInclueDependencies(const std::string& name);
  void ForceUnLoadInclueDependencies(const std::string& name);
  /// Everything this owner uses goes with the running scene.
  void SetUnload_TrueWhenSceneChange();

 private:
  bool remember(const std::string& bundle);
  std::shared_ptr<std::vector<std::string>> _loadedBunlde =
      std::make_shared<std::vector<std::string>>();  ///< also seen by who closes them with the scene
};

template <class Asset>
Asset JAssetBundleMgr::LoadAssetFromBundle(const std::string& name, const std::string& asset) {
  const auto& bundle = LoadBundle(name, true).assetBundle;
  if (!bundle) return {};
  if constexpr (std::is_same_v<Asset, Ref<Object>>) {
    return world().assets().objectTemplate(*bundle, asset);
  } else if constexpr (std::is_same_v<Asset, SpriteRef>) {
    return world().assets().sprite(*bundle, asset);
  } else {
    return world().assets().soundShape(*bundle, asset);
  }
}

}  // namespace game
