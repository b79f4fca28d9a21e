/*
 * Keeps opened bundles by name, so that they are shared until released. A release only drops the
 * manager's own reference; whoever else holds the bundle keeps it alive. Downloaded files are put
 * ahead of the usual folders, and each change of folders empties the cache, since its bundles may
 * come from the old ones. Bundles go one by one, after a delay if wanted, or in a slow pass that
 * spares those named by staysOpen.
 */
#include "content/bundle_manager.h"

#include <filesystem>

#include "battle/field/game_manager.h"
#include "data/save_manager.h"
#include "engine/base/log.h"
#include "engine/content/library.h"
#include "engine/io/files.h"
#include "engine/io/stores.h"
#include "lobby/lobby_manager.h"

namespace game {

BEHAVIOUR(BundleManager) {}

bool BundleManager::b_loadoing = false;
bool BundleManager::b_getlocalDataOver = false;
std::shared_ptr<const SceneLoad> BundleManager::operation;
std::vector<std::string> BundleManager::list_inUpdateDirectoryFiles;
bool BundleManager::b_getInUpdateDirectoryFilesOver = false;

namespace {

/// Whether a release pass leaves a bundle open: those that everything uses, and a few of the running scene.
bool staysOpen(const std::string& name) {
  // Matches anywhere in the name: "com/data" stays open, and so does "icon/icon_itemcom".
  if (name.find("com") != std::string::npos) return true;
  return LobbyManager::me ? name == "lobby/lobby_audio" || name == "lobby/lobby_notbreak"
                          : name == "battle_audio" || name == "battle_ani";
}

}  // namespace

void BundleManager::created() {
  OnlyOne::created();
  object().keepAlive();
}

std::shared_ptr<Bundle> BundleManager::LoadOneAB(const std::string& name) {
  const auto known = dic_bundle.find(name);
  // Whatever opening returns is stored, even null, so a failed name isn't tried again until its
  // entry is erased.
  return known != dic_bundle.end() ? known->second : dic_bundle[name] = OpenFromSource(name);
}

std::shared_ptr<Bundle> BundleManager::OpenFromSource(const std::string& name) const {
  return world().assets().openByName(name);
}

std::string BundleManager::GetOKPath(const std::string& name) {
  return world().settings().bundleFolders.at(0) + "/" + name;
}

void BundleManager::GetPersistentDataPath_HaveFiles(const std::string& folder) {
  b_getInUpdateDirectoryFilesOver = false;
  updateFilePath = folder;
  list_inUpdateDirectoryFiles.clear();
  std::vector<std::string> below;
  for (const std::string& name : listFolder(updateFilePath)) {
    if (!std::filesystem::is_directory(GetUpDateFilePath(name))) {
      list_inUpdateDirectoryFiles.push_back(name);
      continue;
    }
    // Goes one folder deep: files there are listed as "folder/file", after those at the top, and
    // anything deeper is ignored.
    for (const std::string& file : listFolder(GetUpDateFilePath(name))) {
      const std::string path = name + "/" + file;
      if (!std::filesystem::is_directory(GetUpDateFilePath(path))) below.push_back(path);
    }
  }
  list_inUpdateDirectoryFiles.insert(list_inUpdateDirectoryFiles.end(), below.begin(), below.end());
  // Without downloaded files both the folders and the cache stay as they are.
  if (!list_inUpdateDirectoryFiles.empty()) {
    std::vector<std::string> folders{updateFilePath};
    folders.insert(folders.end(), world().settings().bundleFolders.begin(),
                   world().settings().bundleFolders.end());
    dynamic_cast<Library&>(world().assets()).setFolders(folders);
    dic_bundle.clear();
  }
  b_getInUpdateDirectoryFilesOver = true;
}

void BundleManager::ClearAllDwonLoadFiles() {
  for (const char* folder : {"AssetBundles", "AssetBundles.new"}) {
    std::error_code failed;
    // With an error code this doesn't throw, so a folder that can't be deleted doesn't keep the
    // other from being tried.
    std::filesystem::remove_all(world().stores().folder() + folder, failed);
    if (failed) log::error("Old updates can't be deleted: " + failed.message());
  }
  list_inUpdateDirectoryFiles.clear();
  dic_bundle.clear();
  dynamic_cast<Library&>(world().assets()).setFolders(world().settings().bundleFolders);
}

void BundleManager::BreakAB_Path(const std::string& name, float _delay) {
  if (!dic_bundle.contains(name)) return;
  if (_delay > 0) {
    // The name is copied because the caller's string may be gone when the delay is over.
    later(_delay, [this, name] { dic_bundle.erase(name); });
  } else {
    dic_bundle.erase(name);
  }
}

void BundleManager::BreakAB() {
  if (!co_breakAB.running()) co_breakAB = start(releasePass());
}

Routine BundleManager::releasePass() {
  // The names are copied because dic_bundle can change during the waits, which would break a loop
  // over it. Bundles opened after this point aren't touched by the pass.
  std::vector<std::string> names;
  for (const auto& [name, bundle] : dic_bundle) names.push_back(name);
  co_await seconds(0.1f);
  for (const std::string& name : names) {
    if (staysOpen(name)) continue;
    // Spreads the releases out: 30 bundles take at least 0.4 seconds with the first wait. Those
    // that stay open cost no time.
    co_await seconds(0.01f);
    dic_bundle.erase(name);
  }
}

void BundleManager::FirstInBattleBreakAB(float _delay) {
  co_breakBattleAB.stop();
  // A new call replaces the waiting one. Whether a battle is running and undecided is checked when
  // the delay ends, not now.
  co_breakBattleAB = later(_delay, [this] {
    const bool isFighting = GameManager::gameManager && SaveManager::me && SaveManager::me->inBattle;
    if (isFighting && GameManager::_victoryID < 1) BreakAB();
  });
}

}  // namespace game
