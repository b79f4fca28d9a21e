// What it costs to fight the same battle again.
#pragma once

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// On a button that begins the battle anew. Nothing is shown while that is free.
class EntryPrice final : public Behaviour {
 public:
  Ref<Object> price;
  Ref<Image> im_item;
  Ref<Label> tx_count;  ///< red while the player has less

 protected:
  void frame() override;
};

}  // namespace game
