// Redeems gift codes.
#pragma once

#include <string>

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_GMGiftPackage final : public Behaviour {
 public:
  Ref<TextInput> inputField;
  /// Typed instead of a code, it takes updates from the server in China from the next start on. Empty: off.
  std::string regionWord;

  void BtnGetGMGiftPackge();

 private:
  void redeem(const std::string& code);
};

}  // namespace game
