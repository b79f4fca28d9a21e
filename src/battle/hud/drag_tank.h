// Carries a hero from the deploy bar onto the map.
#pragma once

#include "battle/hud/place_marks.h"
#include "battle/hud/tank_status.h"
#include "engine/ui/pointer.h"
#include "game.h"

namespace game {

/// Beside the TankStatus of a head.
class Drag_Tank final : public Behaviour, public PointerHandler {
 protected:
  void started() override;
  void frame() override;

 private:
  bool wantsDrag(const Pointer& pointer) const override;
  void dragBegan(const Pointer& pointer) override;
  void dragged(const Pointer& pointer) override;
  void dragEnded(const Pointer& pointer) override;
  /// Says why the hero stays in the bar.
  void pointerDown(const Pointer& pointer) override;

  void follow(Vec2 screen);
  void stopDrag();

  Ref<TankStatus> head_;
  Ref<Object> tankModel_;  ///< follows the pointer
  PlaceMarks marks_;
};

}  // namespace game
