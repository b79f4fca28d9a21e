// A device in detail, with what can be done to it.
#pragma once

#include <string>

#include "features/not_there_yet.h"
#include "game.h"

namespace game {

class UI_DeviceHead final : public Behaviour {
 public:
  std::string status;  ///< where it is: "inBag", "inTeam", "inBattle", "synBag", "readySyn"
};

class UI_DeviceEdit final : public Behaviour {
 public:
  inline static Ref<UI_DeviceEdit> me;
  void CallAndReset(const Ref<UI_DeviceHead>& /*device*/, bool /*frmLvup*/) {
    notThereYet("UI_DeviceEdit::CallAndReset");
  }
};

}  // namespace game
