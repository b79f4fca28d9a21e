/*
 * Opens bundles by name and keeps them in one cache that all owners share. A request goes from
 * LoadBundle() to LoadAssetBundle(), which uses the manifest to open the needed bundles first, and
 * open() then picks the installed or the updated file and unscrambles it if required. Each
 * AssetBundleLoaderGround lists the bundles of one owner and closes them through the same cache.
 * Holders are counted on the cache entries, so a bundle must be loaded before it can be counted.
 */
#include "content/manifest/j_asset_bundle_mgr.h"

#include <nlohmann/json.hpp>

#include "content/bundle_manager.h"
#include "content/manifest/encrypt_sys.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/io/files.h"
#include "engine/io/stores.h"

namespace game {

BEHAVIOUR(JAssetBundleMgr) {
  FIELD(encrypt_assetBundle);
}

namespace {

constexpr char kManifestBundle[] = "Android", kManifest[] = "files/AssetBundleManifest.json";

/// Lies in a scene and closes bundles when the scene ends.
class UnloadWithScene final : public Behaviour {
 public:
  // Shared with the owner's loader, so bundles it remembers after this watch was made are closed
  // too.
  std::shared_ptr<const std::vector<std::string>> bundles;
  Ref<JAssetBundleMgr> manager;

 protected:
  // Acts only on being switched off; the manager may already be gone by then.
  void workingChanged(bool working) override {
    if (working || !manager) return;
    for (const std::string& bundle : *bundles) manager->UnLoad(bundle);
  }
};

}  // namespace

Ref<Object> AssetBundleInfo::LoadGameObject(const std::string& assetName) const {
  return assetBundle ? world().assets().objectTemplate(*assetBundle, assetName) : Ref<Object>();
}

Ref<JAssetBundleMgr> JAssetBundleMgr::_Instance;

// Relies on created() running inside add(), since that is what sets _Instance before it is
// dereferenced.
JAssetBundleMgr& JAssetBundleMgr::Instance() {
  if (!_Instance) world().create("JAssetBundleMgr")->add<JAssetBundleMgr>();
  return *_Instance;
}

void JAssetBundleMgr::created() {
  object().keepAlive();
  // The first one made stays the instance; a later one doesn't replace it.
  if (!_Instance) _Instance = *this;
}

// Without an update record every file counts as installed with the game.
bool JAssetBundleMgr::Is_StreamingAsset(const std::string& name) const {
  return !updateRecordCfg || !updateRecordCfg->files.contains(name);
}

std::string JAssetBundleMgr::getFilePathFromStreamingAsset(const std::string& name) const {
  return BundleManager::GetOKPath(name);
}

std::string JAssetBundleMgr::getFilePathFromUpdatePath(const std::string& name) const {
  return world().stores().folder() + "AssetBundles/" + name;
}

std::string JAssetBundleMgr::getFilePathFromStreamingAssetsOrUpdatePath(const std::string& name) const {
  return Is_StreamingAsset(name) ? getFilePathFromStreamingAsset(name) : getFilePathFromUpdatePath(name);
}

std::shared_ptr<Bundle> JAssetBundleMgr::open(const std::string& name) const {
  return encrypt_assetBundle ? LoadEncyptBundle(name)
                             : world().assets().open(getFilePathFromStreamingAssetsOrUpdatePath(name));
}

// Bundles are opened by path, so the unscrambled bytes first go to a file under "plain/" and that
// one is opened. A source that can't be read throws from LoadFile() instead of giving an empty
// bundle.
std::shared_ptr<Bundle> JAssetBundleMgr::LoadEncyptBundle(const std::string& name) const {
  log::info((Is_StreamingAsset(name) ? "LoadFromMemory StreamingAsset" : "LoadFromMemory .net api") + name);
  const std::string plain = world().stores().folder() + "plain/" + name;
  writeFile(plain, EncryptSys::LoadFile(getFilePathFromStreamingAssetsOrUpdatePath(name)));
  return world().assets().open(plain);
}

const JAssetBundleMgr::Manifest& JAssetBundleMgr::manifest() {
  if (!_manifest) {
    // Set before the attempt, so when the bundle is absent or its text is no JSON object, an empty
    // manifest stays and later calls don't try again.
    _manifest.emplace();
    if (const auto bundle = open(kManifestBundle)) {
      // With false as the last argument a parse error gives a discarded value, which is no object,
      // instead of throwing.
      const Json json = Json::parse(bundle->bytes(kManifest), nullptr, false);
      if (json.is_object()) *_manifest = json.get<Manifest>();
    }
  }
  return *_manifest;
}

// Walks the manifest depth first and lists each needed bundle once, after the first one found to
// need it. If a needs b and c, and b needs c and a, the result for a is b, c.
std::vector<std::string> JAssetBundleMgr::GetAllDependencies(const std::string& name) {
  std::vector<std::string> all;
  const std::function<void(const std::string&)> add = [&](const std::string& user) {
    const auto known = manifest().find(user);
    if (known == manifest().end()) return;
    for (const std::string& needed : known->second) {
      // Skipping the asked bundle and those already listed also ends the walk when bundles need
      // each other in a circle.
      if (needed == name || std::ranges::find(all, needed) != all.end()) continue;
      all.push_back(needed);
      add(needed);
    }
  };
  add(name);
  return all;
}

std::shared_ptr<Bundle> JAssetBundleMgr::LoadAssetBundle(std::string name, bool dependencies) {
  name = lowerCase(name);
  log::info("assetBundleName=>" + name);
  if (dependencies) {
    // The list already covers all levels, so each is opened directly. An entry whose bundle could
    // not be opened counts as cached too, and isn't tried again until UnLoad() removes it.
    for (const std::string& needed : GetAllDependencies(name)) {
      if (!HasCach_ab(needed)) cache_BundleMap[needed].assetBundle = open(needed);
    }
  }
  return open(name);
}

// The entry is kept under the name as given, though the file is opened in lower case, so later
// calls must spell it the same way. The returned reference holds until that entry is unloaded.
AssetBundleInfo& JAssetBundleMgr::LoadBundle(const std::string& name, bool dependencies) {
  if (!HasCach_ab(name)) {
    // Opened before the entry is made: if opening throws, no entry is left behind.
    const auto opened = LoadAssetBundle(name, dependencies);
    cache_BundleMap[name].assetBundle = opened;
  }
  return cache_BundleMap[name];
}

AssetBundleInfo& JAssetBundleMgr::Load_Scene_From_Bundle(const std::string& name,
                                                         const std::string& sceneName, bool show) {
  // With show false this only opens the bundles and leaves the running scene alone.
  AssetBundleInfo& info = LoadBundle(lowerCase(name), true);
  if (show) world().loadScene(sceneName);
  return info;
}

Ref<Object> JAssetBundleMgr::Instantiate_GameObject_From_Bundle2Parent(const std::string& name,
                                                                       const std::string& asset,
                                                                       const Ref<Object>& parent) {
  return world().copy(Load_GameObject_From_Bundle(name, asset), parent);
}

bool JAssetBundleMgr::UnLoad(const std::string& name) {
  // Drops the cache's hold whatever refCount says; the bundle object itself lives on while
  // somebody else shares it.
  if (!cache_BundleMap.erase(name)) return false;
  log::info("Unload assetBundle=>" + name);
  return true;
}

void JAssetBundleMgr::countRef(const std::string& name, int difference) {
  // Looks the name up instead of indexing, because indexing would add an empty entry that passes
  // for a cached bundle.
  const auto known = cache_BundleMap.find(name);
  if (known != cache_BundleMap.end()) known->second.refCount += difference;
}

// Leaves the bundle itself out; the caller counts that with AddBundleRef().
void JAssetBundleMgr::AddAssetBundleloadRef(const std::string& name) {
  for (const std::string& needed : GetAllDependencies(lowerCase(name))) AddBundleRef(needed);
}

AssetBundleLoaderGround JAssetBundleMgr::CreateLoaderGround() {
  return {};
}

// True only the first time, which lets an owner count as one holder however often it loads.
bool AssetBundleLoaderGround::remember(const std::string& bundle) {
  if (std::ranges::count(*_loadedBunlde, bundle)) return false;
  _loadedBunlde->push_back(bundle);
  return true;
}

Ref<Object> AssetBundleLoaderGround::Load_GameObject_From_Bundle(const std::string& bundle,
                                                                 const std::string& asset) {
  JAssetBundleMgr& bundles = JAssetBundleMgr::Instance();
  // Loading comes first, since counting ignores names that have no cache entry yet.
  const Ref<Object> loaded = bundles.Load_GameObject_From_Bundle(bundle, asset);
  if (remember(bundle)) {
    bundles.AddBundleRef(bundle);
    bundles.AddAssetBundleloadRef(bundle);
  }
  return loaded;
}

Ref<Object> AssetBundleLoaderGround::Instantiate_GameObject_From_Bundle(const std::string& bundle,
                                                                        const std::string& asset) {
  return world().copy(Load_GameObject_From_Bundle(bundle, asset));
}

JAssetBundleMgr::SoundRef AssetBundleLoaderGround::Load_Audio_From_Bundle(const std::string& bundle,
                                                                          const std::string& asset) {
  remember(bundle);
  return JAssetBundleMgr::Instance().Load_Audio_From_Bundle(bundle, asset);
}

AssetBundleInfo& AssetBundleLoaderGround::LoadBundle(const std::string& bundle) {
  remember(bundle);
  return JAssetBundleMgr::Instance().LoadBundle(bundle, true);
}

// Closes the remembered bundles whatever their counts, but not the ones they need.
void AssetBundleLoaderGround::Unload() {
  for (const std::string& bundle : *_loadedBunlde) JAssetBundleMgr::Instance().UnLoad(bundle);
}

void AssetBundleLoaderGround::UnLoadInclueDependencies(const std::string& name) {
  JAssetBundleMgr& bundles = JAssetBundleMgr::Instance();
  std::vector<std::string> released = bundles.GetAllDependencies(lowerCase(name));
  released.push_back(name);
  for (const std::string& bundle : released) {
    const auto known = bundles.cache_BundleMap.find(bundle);
    // Each gives up one holder and closes when none is left: a shared bundle at 2 drops to 1 and
    // stays, and the next release brings 0 and closes it.
    if (known != bundles.cache_BundleMap.end() && --known->second.refCount < 1) bundles.UnLoad(bundle);
  }
  std::erase(*_loadedBunlde, name);
}

// Ignores the counts, so bundles that other owners still hold are closed as well.
void AssetBundleLoaderGround::ForceUnLoadInclueDependencies(const std::string& name) {
  JAssetBundleMgr& bundles = JAssetBundleMgr::Instance();
  for (const std::string& needed : bundles.GetAllDependencies(lowerCase(name))) bundles.UnLoad(needed);
  bundles.UnLoad(name);
  std::erase(*_loadedBunlde, name);
}

void AssetBundleLoaderGround::SetUnload_TrueWhenSceneChange() {
  // The watching object isn't kept alive, so it ends with the scene and is switched off then.
  UnloadWithScene& watch = world().create("bundles of the scene")->add<UnloadWithScene>();
  watch.bundles = _loadedBunlde;
  watch.manager = JAssetBundleMgr::Instance();
}

}  // namespace game
