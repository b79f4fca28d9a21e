// What may be done only so often a day on this computer.
#pragma once

#include <string>

#include "engine/io/stores.h"
#include "game.h"

namespace game {

/// A new day begins anew only when the limit was reached: fewer times than that are carried over.
struct DailyLimit {
  std::string countKey, dayKey;  ///< in the save file
  int most;

  bool isReached() const { return times() >= most && saveFile().get(dayKey, "") == today(); }
  void count() const {
    saveFile().set(countKey, times() >= most ? 0 : times() + 1);
    saveFile().set(dayKey, today());
  }

 private:
  int times() const { return saveFile().get(countKey, 0); }
  static Store& saveFile() { return world().stores().saveFile; }
  static std::string today() { return gameClock().localNow().text().substr(0, 10); }
};

}  // namespace game
