// Turns a hero who is looked at in detail.
#pragma once

#include "engine/ui/pointer.h"
#include "game.h"

namespace game {

/// On the place where the hero stands, which needs a collider.
class TouchSet final : public Behaviour, public PointerHandler {
 private:
  bool wantsDrag(const Pointer&) const override { return true; }
  void dragged(const Pointer& pointer) override;
};

}  // namespace game
