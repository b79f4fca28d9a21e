// The game service inside the program, with one account in memory.
#pragma once

#include <deque>
#include <map>
#include <optional>
#include <string>

#include "backend/cloud.h"
#include "engine/base/json_value.h"
#include "service/account.h"

namespace game {

class LocalCloud final : public Cloud {
 public:
  /// The sample account, unless a test has set another.
  Account& account();
  void setAccount(Account account) { account_ = std::move(account); }

  /// What goes wrong with a function, for tests of whoever calls it.
  struct Trouble {
    int frames = 1;               ///< until the answer comes; later answers wait behind it
    bool refuses = false;         ///< fails without having done anything
    bool drops = false;           ///< does it, but the answer is lost: fails after some seconds
    bool answersNothing = false;  ///< does it, but answers null
  };
  std::map<std::string, Trouble> troubles;

  void call(const CloudCall& call, const Ref<Entity>& owner, Answered answered, Failed failed) override;
  void frame() override;

 private:
  struct Reply {
    Ref<Entity> owner;
    JsonValue result;
    std::string failure;  ///< empty: it worked
    Answered answered;
    Failed failed;
    int dueFrame;
  };
  Json run(const std::string& function, const Json& arguments);

  std::deque<Reply> replies_;
  std::map<int, JsonValue> unheard_;  ///< answers that got lost, by the number of the call
  std::optional<Account> account_;
};

}  // namespace game
