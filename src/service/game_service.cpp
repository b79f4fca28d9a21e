#include "service/game_service.h"

#include <algorithm>
#include <filesystem>
#include <nlohmann/json.hpp>
#include <stdexcept>

#include "engine/base/log.h"
#include "service/account_store.h"
#include "service/functions.h"
#include "service/letters.h"
#include "service/saved_game.h"
#include "service/task_steps.h"

namespace game {

namespace {

/// A file that is suddenly empty or gone isn't a new one when there are copies of it.
const std::string& withContent(const std::string& file) {
  std::error_code missing;
  const bool isEmpty = std::filesystem::file_size(file, missing) == 0 || missing;
  if (isEmpty && SavedCopies(file).newest()) throw SavedGameError(SavedGameError::kDamaged);
  return file;
}

struct Refusal {
  std::string term;
};

}  // namespace

std::map<std::string, CloudFunction>& cloudFunctions() {
  static std::map<std::string, CloudFunction> functions;
  return functions;
}

void refuse(const std::string& term) {
  throw Refusal{term};
}

GameService::GameService(const std::string& file, bool isTemporary)
    : file_(file),
      isTemporary_(isTemporary),
      database_(withContent(file), isTemporary),
      tables_(world().assets().openByName("com/data")) {
  database_.checkWhole();
  const bool isNewer = isOfNewerVersion(database_);
  if (!isNewer) makeTables();
  if (!isTemporary && SavedCopies(file).knowMoreThan(database_)) {
    throw SavedGameError(SavedGameError::kDamaged);
  }
  if (isNewer) throw SavedGameError(SavedGameError::kNewer);
  apologise();
}

GameService::~GameService() {
  if (isCopied_) keepCopy();
}

void GameService::keepPlace() {
  if (!isCopied_ || !player_ || !database_.isReplaced()) return;
  // One that came before may be what the player wants, but not all that a program puts here again and again
  constexpr int kMost = 9;
  std::string other = file_ + ".other";
  for (int i = 2; i <= kMost && std::filesystem::exists(other); ++i)
    other = file_ + ".other" + std::to_string(i);
  database_.takeBack(other);
  log::warning("Another file had taken the place of the saved game. It is kept as " + other);
  database_.transaction([this] {
    deliverLetter(account_, "mail_other_game", "other game " + gameClock().utcNow().text());
    keep();
  });
}

void GameService::keepCopy() {
  if (isTemporary_) return;
  isCopied_ = true;
  try {
    keepPlace();
    // One that was deleted while it was open is still whole, and the copy all that stays of it
    if (database_.run("SELECT count(*) FROM player")[0][0] == "0") return;
    SavedCopies(file_).keep(database_, gameClock().localNow().text().substr(0, 10));
  } catch (const std::exception& error) {
    log::warning(std::string("The saved game can't be copied: ") + error.what());
  }
}

void GameService::makeTables() {
  database_.transaction([this] {
    database_.run(
        "CREATE TABLE IF NOT EXISTS player(id INTEGER PRIMARY KEY, device TEXT UNIQUE, email TEXT UNIQUE "
        "COLLATE NOCASE, "
        "password TEXT)");
    database_.run(
        "CREATE TABLE IF NOT EXISTS record(id INTEGER PRIMARY KEY, player INTEGER, part TEXT, key TEXT, "
        "value TEXT, UNIQUE(player, part, key))");
    // Texts that open an account beside its password, as their digests: "session", "recovery", and who
    // the player is elsewhere: "provider" and its name
    database_.run(
        "CREATE TABLE IF NOT EXISTS secret(player INTEGER, kind TEXT, digest TEXT, "
        "PRIMARY KEY(player, kind))");
    // What belongs to all players, as JSON
    database_.run("CREATE TABLE IF NOT EXISTS shared(key TEXT PRIMARY KEY, value TEXT)");
    // All that stands in no other index has its checksum in one, so that checkWhole() sees each wrong bit
    for (const auto& [table, column] :
         {std::pair("record", "value"), {"player", "password"}, {"secret", "digest"}, {"shared", "value"}}) {
      const std::string name = table;
      database_.run(("DROP INDEX IF EXISTS " + name + "_again").c_str());  // had all of it a second time
      database_.run(
          ("CREATE INDEX IF NOT EXISTS " + name + "_sum ON " + name + "(checksum(" + column + "))").c_str());
    }
    // These had tables of their own once
    if (!database_.run("SELECT name FROM sqlite_master WHERE name = 'genius'").empty()) {
      database_.run(
          "INSERT OR IGNORE INTO record(player, part, key, value) "
          "SELECT player, 'geniuses', '', replace(taken, '''''', '') FROM genius");
      database_.run("DROP TABLE genius");
      database_.run("DROP TABLE IF EXISTS clash_bought");
    }
    database_.run(("PRAGMA user_version = " + std::to_string(kSavedGameVersion)).c_str());
  });
}

void GameService::apologise() {
  if (database_.run("SELECT key FROM shared WHERE key = 'isCopy'").empty()) return;
  database_.transaction([this] {
    for (const Database::Row& player : database_.run("SELECT id FROM player")) {
      const std::int64_t id = std::stoll(player[0]);
      Account stored = loadAccount(database_, id), now = stored;
      deliverApology(now);
      storeChanges(database_, id, stored, now);
    }
    database_.run("DELETE FROM shared WHERE key = 'isCopy'");
  });
}

CloudReply GameService::call(const std::string& function, const Json& arguments) {
  const auto entry = cloudFunctions().find(function);
  if (entry == cloudFunctions().end()) throw std::logic_error("the service has no function " + function);
  keepPlace();
  CloudReply reply;
  const std::int64_t before = player_;
  bool isWriting = false, isBattle = false;
  try {
    database_.transaction([&] {
      reply.answer = entry->second(*this, arguments);
      if (player_ && player_ == before) countGrowth(account_, stored_);
      isWriting = true;
      isBattle = account_.battleLog != stored_.battleLog;
      keep();
    });
    if (isBattle && isCopied_) keepCopy();  // it begins or ends, and the player waits anyway
  } catch (const Refusal& refusal) {
    undo(before, false);
    reply.refusal = refusal.term;
  } catch (...) {
    undo(before, isWriting);
    throw;
  }
  return reply;
}

void GameService::undo(std::int64_t player, bool isRead) {
  if (isRead || player != player_) {
    const bool wasTold = isTold_ && player == player_;
    const std::vector<RecordName> changed = untold_;
    signIn(player);
    if (wasTold) {
      tellEverything();
      leaveUntold(changed);  // some of these may be gone
    }
    return;
  }
  eachAccountPart([this](const auto& part) {
    if (account_.*part.records != stored_.*part.records) account_.*part.records = stored_.*part.records;
  });
}

Json GameService::takeChanges() {
  const Json changes = recordsToJson(account_, untold_);
  untold_.clear();
  return changes;
}

void GameService::tellEverything() {
  isTold_ = true;
  untold_ = toldRecords(account_);
}

std::int64_t GameService::addPlayer(const Account& account) {
  database_.run("INSERT INTO player DEFAULT VALUES");
  const std::int64_t player = database_.lastRow();
  Account nothing;
  storeChanges(database_, player, nothing, account);
  return player;
}

void GameService::signIn(std::int64_t player) {
  player_ = player;
  account_ = stored_ = loadAccount(database_, player);
  untold_.clear();
  isTold_ = false;
}

void GameService::keep() {
  if (!player_) return;
  const std::vector<RecordName> changed = storeChanges(database_, player_, stored_, account_);
  if (isTold_) leaveUntold(changed);
}

void GameService::leaveUntold(const std::vector<RecordName>& changed) {
  for (const RecordName& name : changed) {
    if (std::ranges::find(untold_, name) == untold_.end()) untold_.push_back(name);
  }
}

Account& GameService::account() {
  if (!player_) throw std::runtime_error("nobody is signed in");
  return account_;
}

}  // namespace game
