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
    bool answersNothing = false;  ///< null instead of its answer
  };
  std::map<std::string, Trouble> troubles;

  void frame() override;

 protected:
  void send(const std::string& function, const Json& arguments, const Ref<Entity>& owner, Answered answered,
            Failed failed) override;

 private:
  struct Reply {
    Ref<Entity> owner;
    JsonValue result;
    std::string failure;  ///< empty: it worked
    Answered answered;
    Failed failed;
    int dueFrame;
  };
  std::deque<Reply> replies_;
  std::optional<Account> account_;
};

}  // namespace game
