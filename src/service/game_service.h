// The game service: knows all players, and changes their accounts as its functions say.
#pragma once

#include <string>

#include "backend/calls/reply.h"
#include "data/account/account_parts.h"
#include "engine/base/json.h"
#include "engine/content/assets.h"
#include "service/database.h"

namespace game {

/// One client at a time. The functions are in service/functions.
class GameService {
 public:
  /// Throws SavedGameError when the file can't be used.
  explicit GameService(const std::string& file, bool isTemporary = false);
  ~GameService();
  /// Copies the file, see SavedCopies, unless it is temporary or nobody has played yet. To be called once the
  /// player is in the game: what may keep players out takes the place of no copy. From then on the file is
  /// copied with each battle and at the end, too, and keeps its place.
  void keepCopy();

  /// Keeps everything that the function did once it returns, and nothing when it refuses or throws:
  /// std::logic_error for a mistake of the client, std::runtime_error for anything else. The reply has no
  /// changes yet.
  CloudReply call(const std::string& function, const Json& arguments);
  /// What the client has to hear of the account: all records that have changed since it was asked last. From
  /// a sign-in until tellEverything() these are none.
  Json takeChanges();
  void tellEverything();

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
  /// To the players of a copy that has taken the place of a damaged file.
  void apologise();
  /// When a program that copies files between computers has put another saved game in the place of the open
  /// one, what is played from then on would be lost.
  void keepPlace();
  /// Goes back to what is stored. `isRead`: what is in memory may differ from it.
  void undo(std::int64_t player, bool isRead);
  /// Until the client hears of them.
  void leaveUntold(const std::vector<RecordName>& changed);

  const std::string file_;
  const bool isTemporary_;
  bool isCopied_ = false;
  Database database_;
  std::shared_ptr<Bundle> tables_;  ///< stay loaded, so that functions find them at once
  std::int64_t player_ = 0;
  Account account_;
  Account stored_;                  ///< as it is in the database
  std::vector<RecordName> untold_;  ///< changed since the client heard of them
  bool isTold_ = false;             ///< the client has the account
};

}  // namespace game
