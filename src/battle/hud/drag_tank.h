// Carries a hero from the deploy bar onto the map.
#pragma once

#include "battle/hud/place_marks.h"
#include "battle/hud/tank_status.h"
#include "engine/ui/pointer.h"
#include "game.h"

namespace game {

/// Beside the TankStatus of a head. The battle's controller looks at the cells and builds the unit.
class Drag_Tank final : public Behaviour, public PointerHandler {
 protected:
  void started() override;
  void frame() override;

 private:
  bool wantsDrag(const Pointer& pointer) const override;
  void dragBegan(const Pointer& pointer) override;
  void dragEnded(const Pointer& pointer) override;

  void SetDraggedPosition(Vec2 screen);
  /// Ends the preview. Nothing is placed unless the drag's state says so afterwards.
  void DestroyDrags();

  Ref<TankStatus> head_;
  Ref<Object> tankModel;  ///< follows the pointer; absent without a drag
  PlaceMarks marks_;
};

}  // namespace game
