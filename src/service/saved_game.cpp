/*
 * Keeps numbered copies of the saved game in a folder beside it and puts one back when the file is
 * damaged. The name of a copy holds all that is known about it: its number, its day and whether it
 * belongs to an earlier game. keep() writes at most one a day and thins out old ones, newest()
 * looks for the last that is whole, and restore() exchanges the file. Nothing may have the saved
 * game open during restore(), because its parts are renamed one by one.
 */
#include "service/saved_game.h"

#include <sys/stat.h>

#include <algorithm>
#include <filesystem>
#include <regex>
#include <utility>

#include "engine/base/log.h"
#include "engine/io/files.h"
#include "engine/io/stores.h"
#include "engine/scene/world.h"
#include "service/database.h"

namespace game {

namespace fs = std::filesystem;

namespace {

constexpr std::size_t kMostCopies = 7;
const std::string kEnding = ".db", kOfEarlierGame = ".before.db";

/// SQLite keeps the last changes in files of their own.
constexpr const char* kParts[] = {"", "-wal", "-shm"};

/// Accounts are loaded without the records that can't be read. Rows without an id are those of a table that
/// has forgotten what its first column is.
bool canReadAll(Database& database) {
  // The version is asked first: a newer one may have other tables, on which the queries below
  // would throw.
  return !isOfNewerVersion(database) &&
         database.run("SELECT id FROM record WHERE id IS NULL OR NOT json_valid(value) LIMIT 1").empty() &&
         database.run("SELECT id FROM player WHERE id IS NULL LIMIT 1").empty();
}

/// For GameService, which apologises. An early copy has no place for it.
void markAsCopy(const std::string& file) {
  try {
    // The Database lives only for this statement, so the file is closed again before restore()
    // renames it.
    Database(file).run("INSERT OR REPLACE INTO shared(key, value) VALUES('isCopy', 'true')");
  } catch (const std::runtime_error& error) {
    eng::log::warning(error.what());
  }
}

}  // namespace

bool isOfNewerVersion(Database& database) {
  return std::stoi(database.run("PRAGMA user_version")[0][0]) > kSavedGameVersion;
}

std::string savedGameFile() {
  return eng::world().stores().folder() + "service.db";
}

SavedCopies::SavedCopies(const std::string& file)
    : file_(file), folder_((fs::path(file).parent_path() / "copies/").string()) {}

std::vector<SavedCopy> SavedCopies::all() const {
  std::vector<SavedCopy> copies;
  for (const std::string& name : eng::listFolder(folder_)) {
    // Nine digits at most keep std::stoi within an int. Unfinished ".part" files don't match and
    // so never count as copies.
    static const std::regex form(R"((?:(\d{1,9})_)?(\d{4}-\d\d-\d\d)(\.before)?\.db)");
    std::smatch parts;
    if (!std::regex_match(name, parts, form)) continue;
    const int number = parts[1].matched ? std::stoi(parts[1]) : 0;  // once they had none
    copies.push_back({name, number, parts[2], parts[3].matched});
  }
  // Copies of an earlier game come first, then the lower numbers, so the newest copy of this game
  // is last. Equal numbers stay in the order of the folder.
  std::ranges::stable_sort(
      copies, {}, [](const SavedCopy& copy) { return std::pair(!copy.isOfEarlierGame, copy.number); });
  return copies;
}

void SavedCopies::keep(Database& database, const std::string& day) const {
  std::vector<SavedCopy> copies = all();
  // On the same day the last copy is overwritten. One of an earlier game never is, even if it is
  // from today.
  const bool isAnother = copies.empty() || copies.back().isOfEarlierGame || copies.back().day != day;
  if (isAnother) {
    int last = 0;
    // Searches all copies, because those of an earlier game stand in front and can have the
    // highest number.
    for (const SavedCopy& copy : copies) last = std::max(last, copy.number);
    std::string number = std::to_string(last + 1);
    // Fills up to five digits, 12 becoming "00012". The minimum keeps the unsigned subtraction
    // from wrapping around with longer numbers.
    number.insert(0, 5 - std::min(number.size(), std::size_t(5)), '0');
    copies.push_back({number + '_' + day + kEnding, last + 1, day});
  }
  const std::string copy = folder_ + copies.back().name, part = copy + ".part";
  // Until it is set back, the folder and the file that SQLite creates are open to their owner
  // alone.
  const mode_t before = umask(077);
  std::error_code failed;
  fs::create_directories(folder_, failed);
  // VACUUM INTO fails on a file that has content, such as one left by a crash.
  fs::remove(part, failed);
  bool isKept = false;
  try {
    // Both checks come before anything is written, so a damaged game can't take the place of a
    // better copy.
    database.checkWhole();
    if (knowMoreThan(database)) throw SavedGameError(SavedGameError::kDamaged);
    database.settle();  // so that the next copy can't know less, whatever a crash leaves of the file
    database.run("VACUUM INTO ?", {part});
    isKept = eng::writeFile(copy, eng::readFile(part).value_or(""), 0600);  // which waits for the disk
    if (!isKept) eng::log::warning("The saved game can't be copied to " + copy);
  } catch (const std::exception& error) {
    eng::log::warning(std::string("The saved game can't be copied: ") + error.what());
  }
  fs::remove(part, failed);  // progress may need the room
  umask(before);
  // Old copies go only after a new one is written, so a failure costs none of them.
  if (!isKept) return;
  // Those of an earlier game leave the list here, not the folder: they neither count among the
  // seven nor get deleted. With nine others the first two go.
  std::erase_if(copies, &SavedCopy::isOfEarlierGame);
  for (std::size_t i = 0; i + kMostCopies < copies.size(); ++i) fs::remove(folder_ + copies[i].name, failed);
}

std::optional<SavedCopy> SavedCopies::newest() const {
  const std::vector<SavedCopy> copies = all();
  // Goes from the back, so copies of an earlier game are tried only when none of this one is
  // whole.
  for (auto copy = copies.rbegin(); copy != copies.rend(); ++copy) {
    try {
      Database(folder_ + copy->name).checkWhole();
      return *copy;
    } catch (const std::runtime_error&) {
      continue;  // as damaged as the file itself
    }
  }
  return std::nullopt;
}

bool SavedCopies::knowMoreThan(Database& database) const {
  // When everything in the game can be read there is nothing to gain, and no copy is opened.
  if (canReadAll(database)) return false;
  const std::optional<SavedCopy> copy = newest();
  if (!copy) return false;
  Database last(folder_ + copy->name);
  return canReadAll(last);
}

void SavedCopies::restore(const std::optional<SavedCopy>& copy) const {
  std::error_code failed;
  const std::string part = file_ + ".part";
  // Copied beside the file first, so that a full disk leaves the saved game where it was.
  if (copy && !fs::copy_file(folder_ + copy->name, part, fs::copy_options::overwrite_existing, failed)) {
    const bool isFull = failed == std::errc::no_space_on_device;
    fs::remove(part, failed);
    throw SavedGameError(isFull ? SavedGameError::kDiskFull : SavedGameError::kReadOnly);
  }
  if (copy) {
    markAsCopy(part);
  } else {
    // A new game begins. The copies so far are marked as those of an earlier one, which keep()
    // neither overwrites nor deletes.
    for (const SavedCopy& old : all()) {
      const std::string name = old.name.substr(0, old.name.size() - kEnding.size()) + kOfEarlierGame;
      if (!old.isOfEarlierGame) fs::rename(folder_ + old.name, folder_ + name, failed);
    }
  }
  // The three parts move together, since a "-wal" left behind could be taken for changes to the
  // new file. Errors are passed over because parts may be missing; the check below looks at the
  // file itself.
  for (const char* ending : kParts) {
    fs::remove(file_ + ".damaged" + ending, failed);
    fs::rename(file_ + ending, file_ + ".damaged" + ending, failed);
  }
  if (fs::exists(file_)) throw SavedGameError(SavedGameError::kReadOnly);
  if (copy) {
    fs::rename(part, file_);
  } else {
    const Database empty(file_);  // without a file the copies would be offered again
  }
}

}  // namespace game
