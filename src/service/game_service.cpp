#include "service/game_service.h"

#include <filesystem>
#include <nlohmann/json.hpp>
#include <stdexcept>

#include "service/account_store.h"
#include "service/functions.h"
#include "service/saved_game.h"

namespace game {

namespace {

constexpr int kVersion = 1;  ///< of the tables and of the records in them. New fields need no new version.

/// A file that is suddenly empty isn't a new one when there are copies of it.
const std::string& withContent(const std::string& file) {
  std::error_code missing;
  if (std::filesystem::file_size(file, missing) == 0 && !missing && SavedCopies(file).newest())
    throw SavedGameError(SavedGameError::kDamaged);
  return file;
}

struct Refusal {
  Json answer;
};

}  // namespace

std::map<std::string, CloudFunction>& cloudFunctions() {
  static std::map<std::string, CloudFunction> functions;
  return functions;
}

void refuse(const Json& answer) {
  throw Refusal{answer};
}

GameService::GameService(const std::string& file, bool isTemporary)
    : database_(withContent(file), isTemporary), tables_(world().assets().openByName("com/data")) {
  database_.checkWhole();
  const std::string version = database_.run("PRAGMA user_version")[0][0];
  if (version != "0" && version != std::to_string(kVersion)) throw SavedGameError(SavedGameError::kNewer);
  makeTables();
  const bool isNew = database_.run("SELECT count(*) FROM player")[0][0] == "0";
  if (!isTemporary && !isNew) SavedCopies(file).keep(database_, gameClock().localNow().text().substr(0, 10));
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
    // Texts that open an account beside its password, as their digests: "session" and "recovery"
    database_.run(
        "CREATE TABLE IF NOT EXISTS secret(player INTEGER, kind TEXT, digest TEXT, "
        "PRIMARY KEY(player, kind))");
    // What belongs to all players, as JSON
    database_.run("CREATE TABLE IF NOT EXISTS shared(key TEXT PRIMARY KEY, value TEXT)");
    database_.run(("PRAGMA user_version = " + std::to_string(kVersion)).c_str());
  });
}

Json GameService::call(const std::string& function, const Json& arguments) {
  const auto entry = cloudFunctions().find(function);
  if (entry == cloudFunctions().end()) throw std::logic_error("the service has no function " + function);
  Json answer;
  const std::int64_t before = player_;
  try {
    database_.transaction([&] {
      answer = entry->second(*this, arguments);
      keep();
    });
  } catch (const Refusal& refusal) {
    signIn(before);
    answer = refusal.answer;
  } catch (...) {
    signIn(before);
    throw;
  }
  return answer;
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
}

void GameService::keep() {
  if (player_) storeChanges(database_, player_, stored_, account_);
}

Account& GameService::account() {
  if (!player_) throw std::runtime_error("nobody is signed in");
  return account_;
}

}  // namespace game
