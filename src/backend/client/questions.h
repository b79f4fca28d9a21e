// What the game has asked its service and isn't answered yet.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "backend/cloud.h"

namespace game {

struct Account;

/// What else may come of a question than its answer.
struct Otherwise {
  std::function<void(const std::string& term)> refused = {};  ///< in place of the toast that tells the reason
  /// The service can't be reached; in place of the way back to the sign-in.
  std::function<void(const std::string& reason)> lost = {};
  std::string doing = {};  ///< told over everything when the answer takes long; empty: nothing is
};

/// Tells the player why something isn't possible: for a moment, or longer when there is more to read.
void showRefusal(const std::string& termOrText);

struct Question {
  CloudCall call;
  Ref<Entity> owner;  ///< hears of it, if it is still there
  std::function<void(const Json& answer)> answered;
  Otherwise otherwise;
  bool isAwaited = false;  ///< by the player
};

class Questions {
 public:
  Questions();
  ~Questions();

  /// The player's account as the service last told it. SaveManager also holds what the service doesn't know
  /// yet.
  const std::unique_ptr<Account> known;

  /// A failure is followed by more attempts, after pauses that grow.
  void send(const Question& question);
  /// Tries again at once what has failed: there may be no time for pauses.
  void hurry();
  /// Whether the player waits for an answer.
  bool playerWaits() const;
  bool allAreAnswered() const { return open_.empty(); }
  /// Tells the player why the service can't work, as soon as no other box is open, and offers what helps:
  /// another try of all that the player waits for, or the sign-in.
  void showTrouble(const std::string& reason);
  /// Whether he reads that, or has to answer another box before.
  bool tellsTrouble() const;

 protected:
  void tellTrouble();  ///< each frame

 private:
  using Open = std::shared_ptr<const Question>;
  // `_networkReconnectCount`: how often it has failed
  void attempt(const Open& question, std::size_t _networkReconnectCount);
  void heard(const Open& question, const CloudReply& reply);
  void failed(const Open& question, std::size_t _networkReconnectCount, const std::string& reason);
  void close(const Open& question);
  Routine tellDoing(Open question);
  bool isLate(const Open& question) const;
  /// What the game tells by itself builds on what it told before, so it waits for what is late.
  bool isBehind(const Open& question) const;
  Routine attemptAfter(float pause, Open question, std::size_t _networkReconnectCount);

  std::vector<Open> open_;
  std::vector<Open> late_;     ///< that nobody waits for, since the saved game couldn't be written
  std::vector<Open> pausing_;  ///< until their next attempt
  std::vector<Open> failed_;   ///< wait until the player lets them be tried again
  std::string trouble_;        ///< the reason; empty for none
};

}  // namespace game
