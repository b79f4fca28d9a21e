// What a rune page gives to the heroes who wear it.
#pragma once

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_Rune_AttShow final : public Behaviour {
 public:
  Ref<Object> attGrid, setGrid;  ///< lines of attributes, boxes of awakened sets; the first is the template
  Ref<Label> tx_setCount;
  Ref<Object> tx_noAtt, tx_noSet;  ///< tell how to get some

  void ResetRuneAttShow(int page);

 private:
  void SetsShow(int page);
};

}  // namespace game
