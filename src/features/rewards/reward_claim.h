// How rows of tasks and reward tracks claim what they bring.
#pragma once

#include <functional>

#include "backend/ask.h"
#include "data/account/rewards.h"
#include "engine/anim/animator.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// A row celebrates for two seconds, and then what the service gave is named.
class RewardClaim {
 public:
  /// `panel` lives as long as the lobby; `over` runs at the end.
  RewardClaim(Behaviour& panel, const Ref<Button>& button, const Ref<Animator>& celebration,
              std::function<void(const Rewards& given)> over);

  /// `refusal`: what the log tells when the service says no.
  template <class Call>
  void send(const Call& call, const char* refusal) const {
    ask(call, panel_, [claim = *this](const Rewards& given) { claim.given(given); },
        {.refused = [refusal](const std::string&) { refused(refusal); }});
  }

 private:
  void given(const Rewards& rewards) const;
  static void refused(const char* refusal);

  Ref<Behaviour> panel_;
  Ref<Button> button_;
  Ref<Animator> celebration_;
  std::function<void(const Rewards& given)> over_;
  double began_;
};

}  // namespace game
