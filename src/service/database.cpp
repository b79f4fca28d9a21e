#include "service/database.h"

#include <sqlite3.h>
#include <sys/stat.h>
#include <unistd.h>
#include <zlib.h>

#include <cerrno>
#include <filesystem>
#include <stdexcept>
#include <utility>

#include "engine/base/log.h"
#include "service/saved_game.h"

namespace game {

namespace fs = std::filesystem;

namespace {

bool isWritable(const fs::path& file) {
  return access(file.c_str(), W_OK) == 0 && access(file.parent_path().c_str(), W_OK) == 0;
}

/// What players are told; nullptr for mistakes of this program.
const char* reasonOf(sqlite3* connection) {
  switch (sqlite3_errcode(connection) & 0xFF) {
    case SQLITE_BUSY:
    case SQLITE_LOCKED:
      return SavedGameError::kInUse;
    case SQLITE_CORRUPT:
    case SQLITE_NOTADB:
    case SQLITE_ERROR:  // the statements are right, so the tables aren't
      return SavedGameError::kDamaged;
    case SQLITE_FULL:
      return SavedGameError::kDiskFull;
    case SQLITE_READONLY:
      return isWritable(sqlite3_db_filename(connection, "main"))  // so a wrong bit in the file says this
                 ? SavedGameError::kDamaged
                 : SavedGameError::kReadOnly;
    case SQLITE_CANTOPEN:
    case SQLITE_PERM:
      return SavedGameError::kReadOnly;
    case SQLITE_IOERR:  // also where there is no room for the files beside the saved game
      return sqlite3_system_errno(connection) == ENOSPC ? SavedGameError::kDiskFull
                                                        : SavedGameError::kReadOnly;
    default:
      return nullptr;
  }
}

/// "checksum(value)" in statements: another number when a single bit of the value, or its type, is another.
void checksum(sqlite3_context* call, int, sqlite3_value** values) {
  const auto* const bytes = static_cast<const Bytef*>(sqlite3_value_blob(*values));
  const auto size = uInt(sqlite3_value_bytes(*values));
  const auto type = uLong(sqlite3_value_type(*values));
  sqlite3_result_int64(call, std::int64_t(bytes ? crc32(type, bytes, size) : type));
}

/// Called after each change. On a full disk changes stay where they are.
int settleMany(void*, sqlite3* connection, const char* base, int pages) {
  constexpr int kMost = 30;  // which are about nine changes
  if (pages >= kMost)
    sqlite3_wal_checkpoint_v2(connection, base, SQLITE_CHECKPOINT_TRUNCATE, nullptr, nullptr);
  return SQLITE_OK;
}

/// Nobody else can read the files that are made meanwhile.
class OwnerOnly {
 public:
  OwnerOnly() = default;
  ~OwnerOnly() { umask(before_); }
  OwnerOnly(const OwnerOnly&) = delete;
  OwnerOnly& operator=(const OwnerOnly&) = delete;

 private:
  const mode_t before_ = umask(077);
};

}  // namespace

Database::Database(const std::string& file, bool isTemporary) : file_(file), isTemporary_(isTemporary) {
  open();
}

void Database::open() {
  const OwnerOnly files;
  std::error_code failed;  // then the file can't be opened either
  fs::create_directories(fs::path(file_).parent_path(), failed);
  // SQLite would leave files beside it that stay shut when the player has made this one writable
  if (fs::exists(file_, failed) && !isWritable(file_)) throw SavedGameError(SavedGameError::kReadOnly);
  try {
    check(sqlite3_open(file_.c_str(), &connection_));
    check(sqlite3_create_function(connection_, "checksum", 1, SQLITE_UTF8 | SQLITE_DETERMINISTIC, nullptr,
                                  checksum, nullptr, nullptr));
    constexpr int kPatience = 500;  // milliseconds: of two starts at once, neither may keep out both
    sqlite3_busy_timeout(connection_, kPatience);
    run(isTemporary_ ? "PRAGMA synchronous = OFF" : "PRAGMA synchronous = NORMAL");
    run("PRAGMA locking_mode = EXCLUSIVE");
    run("PRAGMA journal_mode = WAL");
    sqlite3_wal_hook(connection_, settleMany, nullptr);
  } catch (...) {
    close();
    throw;
  }
}

Database::~Database() {
  close();
}

void Database::close() {
  for (const auto& [text, statement] : statements_) sqlite3_finalize(statement);
  statements_.clear();
  sqlite3_close(std::exchange(connection_, nullptr));
}

void Database::fail() const {
  const std::string details = file_ + ": " + sqlite3_errmsg(connection_);
  const char* const reason = reasonOf(connection_);
  if (!reason) throw std::runtime_error(details);
  eng::log::warning(details);
  throw SavedGameError(reason);
}

void Database::check(int result) const {
  if (result != SQLITE_OK) fail();
}

void Database::checkWhole() {
  const std::string found = run("PRAGMA integrity_check(1)")[0][0];
  if (found == "ok") return;
  eng::log::warning(file_ + ": " + found);
  throw SavedGameError(SavedGameError::kDamaged);
}

bool Database::isReplaced() const {
  if (!connection_) return false;
  int hasMoved = 0;
  sqlite3_file_control(connection_, "main", SQLITE_FCNTL_HAS_MOVED, &hasMoved);
  return hasMoved != 0 && fs::exists(file_);
}

void Database::takeBack(const std::string& other) {
  const std::string part = file_ + ".part";
  fs::remove(part);
  try {
    const OwnerOnly files;
    run("VACUUM INTO ?", {part});
  } catch (...) {
    std::error_code failed;
    fs::remove(part, failed);  // progress may need the room
    throw;
  }
  fs::rename(file_, other);
  fs::rename(part, file_);
  close();
  fs::remove(file_ + "-wal");  // SQLite leaves it to a file that was replaced, and it would spoil this one
  open();
}

sqlite3_stmt* Database::prepare(const char* text) {
  if (!connection_) open();  // the disk was full when it was put back
  const auto found = statements_.find(text);
  if (found != statements_.end()) return found->second;
  sqlite3_stmt* statement = nullptr;
  check(sqlite3_prepare_v2(connection_, text, -1, &statement, nullptr));
  return statements_[text] = statement;
}

std::vector<Database::Row> Database::run(const char* text, std::initializer_list<Value> values) {
  sqlite3_stmt* statement = prepare(text);
  int place = 0;
  for (const Value& value : values) {
    ++place;
    if (const auto* number = std::get_if<std::int64_t>(&value)) {
      check(sqlite3_bind_int64(statement, place, *number));
    } else {
      const std::string_view bytes = std::get<std::string_view>(value);
      check(sqlite3_bind_text(statement, place, bytes.data(), int(bytes.size()), SQLITE_TRANSIENT));
    }
  }
  std::vector<Row> rows;
  int result = SQLITE_OK;
  while ((result = sqlite3_step(statement)) == SQLITE_ROW) {
    Row& row = rows.emplace_back();
    for (int column = 0; column < sqlite3_column_count(statement); ++column) {
      const auto* cell = reinterpret_cast<const char*>(sqlite3_column_text(statement, column));
      row.emplace_back(cell ? cell : "", std::size_t(sqlite3_column_bytes(statement, column)));
    }
  }
  sqlite3_reset(statement);
  if (result != SQLITE_DONE) fail();
  return rows;
}

std::int64_t Database::lastRow() const {
  return sqlite3_last_insert_rowid(connection_);
}

void Database::transaction(const std::function<void()>& work) {
  run("BEGIN IMMEDIATE");
  try {
    work();
    run("COMMIT");
  } catch (...) {
    if (!sqlite3_get_autocommit(connection_)) run("ROLLBACK");
    throw;
  }
}

void Database::settle() {
  if (!connection_) return;
  sqlite3_wal_checkpoint_v2(connection_, nullptr, SQLITE_CHECKPOINT_TRUNCATE, nullptr, nullptr);
}

}  // namespace game
