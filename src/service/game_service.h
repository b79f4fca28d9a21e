// The game service: knows all players, and changes their accounts as its functions say.
#pragma once

#include <string>

#include "engine/base/json.h"
#include "engine/content/assets.h"
#include "service/account.h"
#include "service/database.h"

namespace game {

/// One client at a time. The functions are in service/functions.
class GameService {
 public:
  /// Throws SavedGameError when the file can't be used. One that can is copied once a day.
  explicit GameService(const std::string& file, bool isTemporary = false);

  /// Keeps everything that the function did once it returns, and nothing when it throws: std::logic_error for
  /// a mistake of the client, std::runtime_error for anything else.
  Json call(const std::string& function, const Json& arguments);

  Database& database() { return database_; }
  std::int64_t addPlayer(const Account& account);
  void signIn(std::int64_t player);
  /// 0 when nobody is signed in.
  std::int64_t player() const { return player_; }
  /// Of the player who is signed in. Throws std::runtime_error when nobody is.
  Account& account();
  /// Stores what was changed in the account outside of a function. For tests.
  void keep();

 private:
  /// Those that the file doesn't have yet.
  void makeTables();

  Database database_;
  std::shared_ptr<Bundle> tables_;  ///< stay loaded, so that functions find them at once
  std::int64_t player_ = 0;
  Account account_;
  Account stored_;  ///< as it is in the database
};

}  // namespace game
