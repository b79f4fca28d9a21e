// The client of the game service: who plays, what changed, and what the service last said.
#pragma once

#include <memory>
#include <string>

#include "backend/client/equipment_changes.h"
#include "backend/client/growth_data.h"
#include "backend/client/level_results.h"
#include "backend/client/lobby_services.h"
#include "backend/client/player_load.h"
#include "backend/client/questions.h"
#include "backend/client/rankings.h"
#include "backend/client/roster_changes.h"
#include "backend/client/sign_in_state.h"
#include "backend/cloud.h"
#include "engine/scene/only_one.h"

namespace game {

/// One lives from each sign-in to the next, put together from one record for each concern.
class PlayFabManager final : public OnlyOne<PlayFabManager>,
                             public SignInState,
                             public Questions,
                             public PlayerLoad,
                             public RosterChanges,
                             public EquipmentChanges,
                             public LevelResults,
                             public Rankings,
                             public LobbyServices,
                             public GrowthData {
 public:
  PlayFabManager();
  ~PlayFabManager() override;

  Cloud& cloud() { return *cloud_; }

  /// Sends what the player has changed. Happens by itself twice a second, so that a crash costs next to
  /// nothing, and when the program closes.
  void sendUnsaved();

  /// Saves what the player has changed and goes back to the sign-in. `frmSignOut`: which then waits for the
  /// player. Until its scene is there this object is still found, but not enabled: it hears nothing new.
  void ErrorToRetrun(bool frmSignOut);
  /// The same for a player who wants it: not before all is saved. The game looks busy meanwhile.
  void ReturnOnceSaved(bool frmSignOut);
  /// Tells the player something that leads back to the sign-in, whatever they do.
  void popBeforeSignIn(const std::string& text, const char* button = "L_queding",
                       const char* title = "L_thishi");
  /// The same when there is no connection.
  void NetWorkErroPop();
  /// And after a long time without input.
  void NetWorkOfflineLongPop();

 protected:
  void created() override;
  void frame() override;
  void applicationPaused(bool paused) override;

 private:
  void showFarewell();
  Routine returnOnceSavedIE(bool frmSignOut);

  std::unique_ptr<Cloud> cloud_;
  float sinceSent_ = 0;  ///< seconds since changes were sent
  struct Farewell {
    std::string text, button, title;
  };
  Farewell farewell_;  ///< tells why the player has to sign in again; empty: nothing is wrong
};

}  // namespace game
