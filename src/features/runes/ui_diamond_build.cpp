#include "data/state/runes_state.h"
#include "features/runes/ui_rune.h"

namespace game {

void UI_DiamondBuild::created() {
  OnlyOne::created();
  RunesState::makingStopped.add(*this, [this] { startSlider = false; });
}

}  // namespace game
