// The handbook of all that was collected.
#pragma once

#include <string>

#include "features/not_there_yet.h"
#include "game.h"

namespace game {

class UI_HandBook final : public Behaviour {
 public:
  inline static Ref<UI_HandBook> me;

  /// Enters a row of "role", "monster", "weapon", "device" or "talent" as collected at a quality.
  void ActiveOne(const std::string& /*type*/, int /*line*/, int /*quality*/) {
    notThereYet("UI_HandBook::ActiveOne");
  }
};

}  // namespace game
