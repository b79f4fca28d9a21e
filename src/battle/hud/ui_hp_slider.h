// The bar of hit points over a unit or enemy.
#pragma once

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// Sits beside the slider that holds the value. Its second child is a slider that follows a loss slowly,
/// behind the picture of what is left.
class UI_HpSlider final : public Behaviour {
 public:
  Ref<Image> blood;      ///< what is left
  Ref<Slider> zsSlider;  ///< charge of a skill, or the time left to a summon
  Color redBlood;        ///< its colour when little is left

  void BloodChangeToRed() { blood->tint = redBlood; }
  void BloodChangeToReset() { blood->tint = saveBlood; }

 protected:
  void created() override;

 private:
  Color saveBlood;
};

}  // namespace game
