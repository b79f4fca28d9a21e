#include "service/saved_game.h"

#include <sys/stat.h>

#include <filesystem>

#include "engine/base/log.h"
#include "engine/io/files.h"
#include "engine/io/stores.h"
#include "engine/scene/world.h"
#include "service/database.h"

namespace game {

namespace fs = std::filesystem;

namespace {

constexpr std::size_t kMostCopies = 7;
constexpr std::string_view kEnding = ".db";

/// SQLite keeps the last changes in files of their own.
constexpr const char* kParts[] = {"", "-wal", "-shm"};

/// For GameService, which apologises. An early copy has no place for it.
void markAsCopy(const std::string& file) {
  try {
    Database(file).run("INSERT OR REPLACE INTO shared(key, value) VALUES('isCopy', 'true')");
  } catch (const std::runtime_error& error) {
    eng::log::warning(error.what());
  }
}

}  // namespace

std::string savedGameFile() {
  return eng::world().stores().folder() + "service.db";
}

SavedCopies::SavedCopies(const std::string& file)
    : file_(file), folder_((fs::path(file).parent_path() / "copies/").string()) {}

std::string SavedCopies::copyOf(const std::string& day) const {
  return folder_ + day + std::string(kEnding);
}

void SavedCopies::keep(Database& database, const std::string& day) const {
  const std::string copy = copyOf(day), part = copy + ".part";
  const mode_t before = umask(077);
  std::error_code failed;
  fs::create_directories(folder_, failed);
  fs::remove(part, failed);
  try {
    database.run("VACUUM INTO ?", {part});
    fs::rename(part, copy);
  } catch (const std::exception& error) {
    eng::log::warning(std::string("The saved game can't be copied: ") + error.what());
    fs::remove(part, failed);  // progress may need the room
    umask(before);
    return;
  }
  umask(before);
  std::vector<std::string> copies = eng::listFolder(folder_);
  std::erase_if(copies, [](const std::string& name) { return !name.ends_with(kEnding); });
  // Later ones were made while the clock was wrong. They would be taken for the newest for ever.
  const std::string today = day + std::string(kEnding);
  while (!copies.empty() && copies.back() > today) {
    fs::remove(folder_ + copies.back(), failed);
    copies.pop_back();
  }
  while (copies.size() > kMostCopies) {
    fs::remove(folder_ + copies.front(), failed);
    copies.erase(copies.begin());
  }
}

std::optional<std::string> SavedCopies::newest() const {
  std::vector<std::string> copies = eng::listFolder(folder_);
  for (auto name = copies.rbegin(); name != copies.rend(); ++name) {
    if (!name->ends_with(kEnding)) continue;
    try {
      Database(folder_ + *name).checkWhole();
      return name->substr(0, name->size() - kEnding.size());
    } catch (const std::runtime_error&) {
      continue;  // as damaged as the file itself
    }
  }
  return std::nullopt;
}

void SavedCopies::restore(const std::optional<std::string>& day) const {
  std::error_code failed;
  const std::string part = file_ + ".part";
  if (day && !fs::copy_file(copyOf(*day), part, fs::copy_options::overwrite_existing, failed)) {
    const bool isFull = failed == std::errc::no_space_on_device;
    fs::remove(part, failed);
    throw SavedGameError(isFull ? SavedGameError::kDiskFull : SavedGameError::kReadOnly);
  }
  if (day) markAsCopy(part);
  for (const char* ending : kParts) {
    fs::remove(file_ + ".damaged" + ending, failed);
    fs::rename(file_ + ending, file_ + ".damaged" + ending, failed);
  }
  if (fs::exists(file_)) throw SavedGameError(SavedGameError::kReadOnly);
  if (day) {
    fs::rename(part, file_);
  } else {
    const Database empty(file_);  // without a file the copies would be offered again
  }
}

}  // namespace game
