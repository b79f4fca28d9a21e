// Signing in through other services that know the player.
#pragma once

#include <functional>
#include <optional>
#include <string>

#include "backend/calls/sign_in.h"
#include "game.h"

namespace game {

/// Whoever publishes the game can set some up; none is shipped. The game service has to know each by the same
/// name, see service/provider_proofs.h.
struct SignInProvider {
  std::string button;  ///< its term
  /// Lets the player sign in there, anew if they already are. `over` hears of a proof for the game service,
  /// of an empty one when the player left, or of nothing when it failed.
  std::function<void(std::function<void(const std::optional<std::string>& proof)> over)> signIn;
};

struct LoginDataManager {
  inline static OrderedMap<std::string, SignInProvider> providers;
  /// With what the sign-in scene begins, once. From the lobby the player goes there.
  inline static std::optional<calls::LoginWithProvider> loginResult;
};

/// A button for each provider, made from the child "btn_provider".
class ProviderButtons final : public Behaviour {
 protected:
  void started() override;
};

}  // namespace game
