// Hit points as a bar: over units and enemies, and of the base.
#pragma once

#include "engine/base/palette.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

inline const Color kCharging = Color::hex(palette::kAccent);  ///< of a charge that isn't full

/// Beside the Slider that others set. What was lost stays visible for a moment.
class UI_HpSlider final : public Behaviour {
 public:
  Ref<Slider> zsSlider;     ///< a second value inside the bar, such as a charge
  Ref<Object> whiteSlider;  ///< covers what was lost
  Color redBlood = Color::hex(0xF0402A);

  /// The look of somebody who needs help, until it is reset.
  void BloodChangeToRed();
  void BloodChangeToReset();

 protected:
  void created() override;
  void frame() override;

 private:
  Ref<Slider> blood;
  Color saveBlood;
  float before_ = 0;  ///< share that the bar still seems to have
};

}  // namespace game
