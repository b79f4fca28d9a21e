/*
 * Keeps an update in three neighbouring folders: the one in use, the one being filled and, during
 * the exchange, the one before. install() completes the new folder and writes its list last, so a
 * list there means that the update is whole. replace() then swaps the folders by renaming, and
 * current() finishes a swap that was interrupted. What the game was installed with serves as the
 * base for files that an update needn't bring.
 */
#include "content/update/update_folder.h"

#include <filesystem>

#include "engine/base/log.h"
#include "engine/io/digests.h"
#include "engine/io/files.h"

namespace game {

namespace fs = std::filesystem;

namespace {

std::optional<VersionFileCfg> listIn(const std::string& folder) {
  const auto text = eng::readFile(folder + '/' + kFileCfg);
  return text ? VersionFileCfg::json2Cfg(*text) : std::nullopt;
}

}  // namespace

UpdateFolder::UpdateFolder(const std::string& dataFolder, std::vector<std::string> installedFolders)
    : path_(dataFolder + "AssetBundles"),
      incoming_(path_ + ".new"),
      old_(path_ + ".old"),
      installedFolders_(std::move(installedFolders)) {}

VersionFileCfg UpdateFolder::installed() const {
  // The first folder with a readable list decides; without one the list is empty.
  for (const std::string& folder : installedFolders_) {
    if (auto list = listIn(folder)) return *list;
  }
  return {};
}

bool UpdateFolder::holds(const std::string& folder, const VersionFileCfg& list) const {
  const VersionFileCfg own = installed();
  return std::ranges::all_of(list.files, [&](const auto& entry) {
    const auto& [name, file] = entry;
    const FileInFoForUpdate* const known = own.files.find(name);
    // A file that the installed game has with the same digest may be absent from the folder. The
    // others are read and digested in full, which takes time for large ones.
    return (known && known->md5 == file.md5) || eng::md5OfFile(folder + '/' + file.pathOf(name)) == file.md5;
  });
}

VersionFileCfg UpdateFolder::current(const std::string& applicationVersion) {
  // Its list is written last: the update was complete, and only its folder wasn't in place yet.
  if (listIn(incoming_)) replace();
  const VersionFileCfg own = installed();
  const auto updated = listIn(path_);
  // An update counts only if it was made for this game version, is newer than the installed
  // content and has its files intact. Otherwise its folder is removed below.
  if (updated && updated->app_version == applicationVersion && updated->files_version > own.files_version &&
      holds(path_, *updated))
    return *updated;
  std::error_code failed;
  if (fs::exists(path_, failed)) {
    eng::log::warning("The last content update is of no use any more: it is broken, or older than the game");
    fs::remove_all(path_, failed);
  }
  return own;
}

std::uint64_t UpdateFolder::lackingRoom(const VersionFileCfg& fetched) const {
  constexpr std::uint64_t kForSavedGames = 16 << 20;
  std::uint64_t needed = kForSavedGames;
  std::error_code failed;
  for (const auto& [name, file] : fetched.files) {
    const auto arrived = fs::file_size(incoming_ + '/' + file.pathOf(name), failed);
    // Of 100 MB with 60 here, 40 are still needed. The limit keeps an overlong file from making
    // the unsigned difference wrap around.
    needed += std::uint64_t(file.size) - (failed ? 0 : std::min(std::uint64_t(file.size), arrived));
  }
  // Asks about the parent, since the folder itself may not exist yet. If the room can't be found
  // out, 0 is returned and the download isn't held up.
  const fs::space_info disk = fs::space(fs::path(path_).parent_path(), failed);
  return failed || disk.available >= needed ? 0 : needed - disk.available;
}

void UpdateFolder::giveRoomBack() {
  std::error_code failed;
  fs::remove_all(incoming_, failed);
}

bool UpdateFolder::install(const VersionFileCfg& published, const VersionFileCfg& fetched) {
  std::error_code failed;
  std::vector<fs::path> wanted;
  for (const auto& [name, file] : published.files) {
    const fs::path arrived = wanted.emplace_back(incoming_ + '/' + file.pathOf(name));
    if (fetched.files.find(name)) continue;
    // Clears a leftover from an earlier try, as a link can't be made where a file already lies.
    fs::remove(arrived, failed);
    if (eng::md5OfFile(path_ + '/' + file.pathOf(name)) != file.md5) continue;  // the installed one will do
    fs::create_directories(arrived.parent_path(), failed);
    fs::create_hard_link(path_ + '/' + file.pathOf(name), arrived, failed);  // takes no room
    if (failed) fs::copy_file(path_ + '/' + file.pathOf(name), arrived, failed);
  }
  // Collected first and removed afterwards, so that the folder doesn't change while it is walked
  // through.
  std::vector<fs::path> others;  // of an update that never ended
  for (const auto& entry : fs::recursive_directory_iterator(incoming_, failed)) {
    if (entry.is_regular_file() && std::ranges::find(wanted, entry.path()) == wanted.end())
      others.push_back(entry.path());
  }
  for (const fs::path& file : others) fs::remove(file, failed);
  // The order matters: each part runs only if the one before succeeded, so the list is written
  // only for a complete folder. If the swap then fails, current() tries it again at the next
  // start.
  return holds(incoming_, published) && eng::writeFile(incoming_ + '/' + kUpdateRecordCfg, fetched.text()) &&
         eng::writeFile(incoming_ + '/' + kFileCfg, published.text()) && replace();
}

bool UpdateFolder::replace() {
  std::error_code failed;
  // Must be gone first, because a folder can't be renamed onto one that has files in it.
  fs::remove_all(old_, failed);
  fs::rename(path_, old_, failed);  // there may be none
  // Sets failed anew, so a missing folder in the line before doesn't count as an error.
  fs::rename(incoming_, path_, failed);
  if (failed) eng::log::error("The content update can't be put in its place: " + failed.message());
  const bool isDone = !failed;
  // Puts the former update back in its place when the new one couldn't be moved there.
  if (!isDone) fs::rename(old_, path_, failed);
  fs::remove_all(old_, failed);
  return isDone;
}

}  // namespace game
