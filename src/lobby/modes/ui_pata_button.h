// A layer of the tower or the endless loop, in the column beside its levels.
#pragma once

#include <string>

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_PataButton final : public Behaviour {
 public:
  enum class State { Won, Next, Locked };

  Ref<Label> tx_layer, tx_state;
  Ref<Image> im_state;

  int _myLayer = 0;
  bool lockMe = false;

  void SetPaTaButton(int layer, const std::string& name, State state);
};

}  // namespace game
