// The controller of the login scene.
#pragma once

#include <string>

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class LoginCheck final : public Behaviour {
 public:
  static Ref<LoginCheck> me;

  bool b_closeUpDate = true;                ///< no content update: the game plays what it was installed with
  bool b_lobbyAndDataNotUseBundle = false;  ///< for developers: tables come from the built-in content
  Ref<Object> idleBar, loginPannel;         ///< "waiting for the network"; where a player signs in by hand
  Ref<Object> bundleManagerCach;            ///< template of the bundle manager
  Ref<Label> tx_serverVersion;

  // What the content update reports
  std::string downCheckVersionLog, downUpdateLog;
  int _downLoadCount = 0, _downLoadAllSpeed = 0;  ///< samples, and the sum of their bytes a second

  /// Shows the version of the content, "yyyy/MM/dd HH:mm:ss".
  void SetServerVison(const std::string& serverVison);
  /// Deletes all that updates brought, and this computer's settings. UIManager::openWait is set meanwhile.
  void ClearAllDwonLoadFiles();
  void StopIdleCheck();
  void ClearLoginPannel(bool b_clear);

 protected:
  void created() override;
  void started() override;

 private:
  Routine signIn();
  Routine clearDownloads();
};

/// Where content updates come from: addresses that end in "/".
struct MyGmaeServerPath {
  inline static std::string svrUrl, svrUrlBeifen;  ///< the usual one and its stand-in
  inline static std::string storeUrl;              ///< the page from which the game itself is updated
};

}  // namespace game
