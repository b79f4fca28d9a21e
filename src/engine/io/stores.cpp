/*
 * Holds named values in memory as one JSON object and, for the program that got the folder's lock,
 * on disk too. Reading takes the whole file and replays the added changes over it; a new change
 * goes through the same apply() and is then added at the known end of the changes. When these grow
 * too long, or the store ends, the whole file is written anew and they are removed. Stores has to
 * read its three stores again after trying the lock, because only then is it known who writes.
 */
#include "engine/io/stores.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <filesystem>
#include <nlohmann/json.hpp>

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/io/digests.h"
#include "engine/io/files.h"

// A store is two files: all values, written whole at the end of a run, and beside it the changes since then,
// added at once. A change is a line of JSON with the new values; null stands for a removed key. A line that a
// kill cut off can't be parsed, and is skipped.
namespace eng {
namespace {

constexpr unsigned kOwnerOnly = 0600;
constexpr std::uint64_t kMostChanges = 1 << 20;  ///< bytes, after which the values are written whole

std::string changesOf(const std::string& file) {
  return file + ".changes";
}

// Serves new changes and the replay alike, so memory and a later reading agree. Since null erases,
// null itself can't be kept as a value.
void apply(const Json& changes, Json& values) {
  for (const auto& [key, value] : changes.items()) {
    if (value.is_null()) {
      values.erase(key);
    } else {
      values[key] = value;
    }
  }
}

/// A damaged file is kept under another name, for people to mend.
Json readValues(const std::string& file) {
  const auto text = readFile(file);
  if (!text) return Json::object();
  // With exceptions turned off, a failed parse gives a discarded value, which is no object either
  // and so leads to the rename below.
  Json values = Json::parse(*text, nullptr, false);
  if (values.is_object()) return values;
  log::warning(file + " is damaged: kept as " + file + ".damaged");
  std::rename(file.c_str(), (file + ".damaged").c_str());
  return Json::object();
}

template <class T>
Json toJson(const T& value) {
  return value;
}
// dump() throws on text that isn't UTF-8, so other bytes go into an object with a single base64
// entry. fromJson() tells the two apart by the JSON type.
Json toJson(const std::string& value) {
  return isUtf8(value) ? Json(value) : Json{{"base64", base64(value)}};
}

template <class T>
void fromJson(const Json& json, T& value) {
  json.get_to(value);
}
void fromJson(const Json& json, std::string& value) {
  value =
      json.is_object() ? fromBase64(json.at("base64").get<std::string>()).value() : json.get<std::string>();
}

}  // namespace

// JSON keys are texts: the number 7 is kept under "7", and from_json() turns it back with
// std::stoi.
template <class Key, class Value>
static void to_json(Json& json, const OrderedMap<Key, Value>& map) {
  json = Json::object();
  for (const auto& [key, value] : map) {
    if constexpr (std::same_as<Key, int>) {
      json[std::to_string(key)] = value;
    } else {
      json[key] = value;
    }
  }
}

template <class Key, class Value>
static void from_json(const Json& json, OrderedMap<Key, Value>& map) {
  for (const auto& [key, value] : json.items()) {
    if constexpr (std::same_as<Key, int>) {
      value.get_to(map[std::stoi(key)]);
    } else {
      value.get_to(map[key]);
    }
  }
}

Store::Store(std::string file) : file_(std::move(file)), values_(std::make_unique<Json>(Json::object())) {
  if (!file_.empty()) read(true);
}

void Store::read(bool isOwn) {
  isOwn_ = isOwn;
  *values_ = readValues(file_);
  const std::string changes = readFile(changesOf(file_)).value_or("");
  for (const std::string& line : split(changes, '\n')) {
    const Json change = Json::parse(line, nullptr, false);
    if (change.is_object()) apply(change, *values_);
  }
  // A cut-off last line counts too, so the next change is written behind it.
  changesLength_ = changes.size();
}

Store::~Store() {
  // The length alone can't decide: a store that isn't the owner has counted the other program's
  // changes.
  if (changesLength_ > 0 && isOwn_) rewrite();
}

void Store::rewrite() {
  // The whole file comes first; if that fails, the changes and their length stay as they are. A
  // kill before the removal does no harm, because replaying the same changes over the new values
  // ends in the same state.
  if (!writeFile(file_, values_->dump(2) + "\n", kOwnerOnly)) return log::error(file_ + " can't be written");
  std::remove(changesOf(file_).c_str());
  changesLength_ = 0;
}

void Store::change(const Json& changes) {
  // The line break stands in front, so a change after a cut-off {"a": still starts a line of its
  // own. dump() escapes line breaks inside texts, which keeps each change on one line.
  const std::string line = "\n" + changes.dump();
  apply(changes, *values_);
  if (file_.empty() || !isOwn_) return;
  if (!writeAt(changesOf(file_), changesLength_, line, kOwnerOnly))
    return log::error(file_ + " can't be written");
  changesLength_ += line.size();
  if (changesLength_ > kMostChanges) rewrite();
}

bool Store::has(const std::string& key) const {
  return values_->contains(key);
}

void Store::remove(const std::string& key) {
  if (has(key)) change({{key, nullptr}});
}

void Store::clear() {
  // Gathered into one change first: the values aren't altered while they are walked through, and a
  // single line is written for all keys.
  Json changes = Json::object();
  for (const auto& [key, value] : values_->items()) changes[key] = nullptr;
  change(changes);
}

template <Storable T>
T Store::get(const std::string& key, const T& fallback) const {
  const auto found = values_->find(key);
  if (found == values_->end()) return fallback;
  try {
    // Numbers convert without an exception, so a stored 2.5 read as an int gives 2; a text read as
    // an int throws and ends in the fallback.
    T value{};
    fromJson(*found, value);
    return value;
  } catch (const std::exception& error) {
    log::error("\"" + key + "\" was stored as another type: " + error.what());
    return fallback;
  }
}

template <Storable T>
void Store::set(const std::string& key, const T& value) {
  change({{key, toJson(value)}});
}

// The templates are defined only in this file, so a type added to Storable needs a line here too,
// or its callers don't link. The macro takes variable arguments because OrderedMap<int, bool>
// contains a comma.
#define STORABLE(...)                                                            \
  template __VA_ARGS__ Store::get(const std::string&, const __VA_ARGS__&) const; \
  template void Store::set(const std::string&, const __VA_ARGS__&)
STORABLE(bool);
STORABLE(int);
STORABLE(float);
STORABLE(std::string);
STORABLE(OrderedMap<int, bool>);
STORABLE(OrderedMap<int, int>);
STORABLE(OrderedMap<int, std::string>);
STORABLE(OrderedMap<std::string, int>);
STORABLE(OrderedMap<std::string, std::vector<int>>);
#undef STORABLE

namespace {

std::string folderOf(const std::string& dataFolder) {
  return dataFolder.empty() || dataFolder.ends_with('/') ? dataFolder : dataFolder + "/";
}
std::string fileIn(const std::string& dataFolder, const char* name) {
  return dataFolder.empty() ? "" : folderOf(dataFolder) + name;
}

}  // namespace

/// For one program at a time.
class Stores::Lock {
 public:
  explicit Lock(const std::string& folder) {
    std::error_code failed;  // then nothing can be written there anyway
    std::filesystem::create_directories(folder, failed);
    // O_CLOEXEC keeps started programs from inheriting the descriptor, which would hold the lock
    // after this one has closed it.
    folder_ = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
  }
  ~Lock() {
    if (folder_ >= 0) close(folder_);
  }
  Lock(const Lock&) = delete;
  Lock& operator=(const Lock&) = delete;

  /// False while another program has it. Some disks know no locks: there everybody gets it.
  bool take() {
    // Once taken it stays taken. Only EWOULDBLOCK means that somebody else has it; any other
    // error, also that of a folder that couldn't be opened, counts as taken.
    return isTaken_ = isTaken_ || flock(folder_, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK;
  }
  bool isTaken() const { return isTaken_; }

 private:
  int folder_ = -1;
  bool isTaken_ = false;
};

Stores::Stores(const std::string& dataFolder)
    : lock_(dataFolder.empty() ? nullptr : std::make_unique<Lock>(dataFolder)),
      preferences(fileIn(dataFolder, "preferences.json")),
      saveFile(fileIn(dataFolder, "save.json")),
      credentials(fileIn(dataFolder, "credentials.json")),
      folder_(folderOf(dataFolder)),
      isTemporary_(dataFolder.empty()) {
  takeOver();
}

void Stores::takeOver() {
  if (!lock_ || lock_->isTaken()) return;
  const bool isOwn = lock_->take();
  // Reading after the lock was tried picks up what the other program wrote until then. Values set
  // here without owning the files are lost by it.
  for (Store* const store : {&preferences, &saveFile, &credentials}) store->read(isOwn);
}

Stores::~Stores() {
  std::error_code ignored;
  if (isTemporary_ && !folder_.empty()) std::filesystem::remove_all(folder_, ignored);
}

const std::string& Stores::folder() {
  if (folder_.empty()) {
    // mkdtemp() fills in the six X in place, so the text must be writable. This happens at the
    // first call only; later ones return the same folder, which the destructor removes.
    std::string made = (std::filesystem::temp_directory_path() / "saltwind-XXXXXX").string();
    if (!mkdtemp(made.data())) throw std::runtime_error("no temporary folder can be made");
    folder_ = made + "/";
  }
  return folder_;
}

}  // namespace eng
