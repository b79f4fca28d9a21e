// The way to the game service inside the program.
#pragma once

#include <deque>
#include <map>
#include <optional>
#include <string>

#include "backend/cloud.h"
#include "engine/base/json_value.h"
#include "service/game_service.h"

namespace game {

class LocalCloud final : public Cloud {
 public:
  /// Of the player who is signed in, or else of the newest. Without one there is a beginner, or the sample
  /// player where nothing is kept. Tests may change it.
  Account& account();
  /// Signs in a new player of this computer who has this, in place of the sample account.
  void setAccount(const Account& account);

  /// What goes wrong with a function, for tests of whoever calls it.
  struct Trouble {
    int frames = 1;        ///< until the answer comes; later answers wait behind it
    bool refuses = false;  ///< fails without having done anything
    std::string reason = "the service doesn't answer";
    bool drops = false;                ///< does it, but the answer is lost: fails after some seconds
    std::optional<JsonValue> answers;  ///< does it, but answers this
    int calls = 0;                     ///< that meet it; 0: all
  };
  std::map<std::string, Trouble> troubles;

  void call(const CloudCall& call, const Ref<Entity>& owner, Answered answered, Failed failed) override;
  void frame() override;
  void letGo() override;

 private:
  struct Delivery {
    Ref<Entity> owner;
    CloudReply reply;
    std::string failure;  ///< empty: it worked
    Answered answered;
    Failed failed;
    int dueFrame;
  };
  GameService& service();
  CloudReply run(const CloudCall& call);

  std::deque<Delivery> deliveries_;
  std::map<int, CloudReply> unheard_;  ///< replies that got lost, by the number of the call
  std::optional<GameService> service_;
  float untilSettled_ = 0;  ///< seconds until what was changed is moved into the saved game's own file
  float untilCopy_ = 0;     ///< seconds until the saved game is copied, once the player is in the game
};

}  // namespace game
