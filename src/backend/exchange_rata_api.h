// For operators: tells the game service what a Hong Kong dollar is worth in other currencies.
#pragma once

#include <string>

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// Asks a web service for the rates and sends them on as they come.
class ExchangeRata_API final : public Behaviour {
 public:
  Ref<Label> tx_time;     ///< when they were last sent
  Ref<Label> tx_btnName;  ///< on the button

  // Settings of the scene
  std::string server, key;  ///< address of the web service, and the key it gave out

  void RefreshRate();

 protected:
  void started() override;

 private:
  void Import();
  /// Needs an account of its own, which the owner of the service makes an operator's.
  void LoadServer_upDataToSerVer(const std::string& json);
  void UpData(const std::string& json);
  void showTime();
};

}  // namespace game
