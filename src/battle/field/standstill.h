// Who stops a battle holds it, and only the last holder lets it go on.
#pragma once

#include <vector>

#include "game.h"

namespace game {

class Standstill {
 public:
  /// Enemies, units and waves wait while somebody reads; the picture and the interface move on.
  static Standstill battle;
  /// Game time stands still.
  static Standstill clock;

  /// An object holds once, however often it says so, until it lets go, is hidden or is gone: nothing stands
  /// still for a reason that nobody can see.
  void hold(const Ref<Object>& holder);
  void letGo(const Ref<Object>& holder);
  bool isHeld() const { return !holders_.empty(); }
  /// Notices those that are hidden or gone, in every frame of a battle.
  void frame() { letGo({}); }
  /// A new scene begins.
  void reset();

 private:
  explicit Standstill(void (*apply)(bool stands)) : apply_(apply) {}

  void (*apply_)(bool stands);
  std::vector<Ref<Object>> holders_;
};

}  // namespace game
