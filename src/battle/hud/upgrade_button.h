// One upgrade of the unit that was tapped.
#pragma once

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class MapCube;

class UpgradeButton final : public Behaviour {
 public:
  int _selectInt = 0;  ///< 1 damage, 2 attack speed, 3 range
  Ref<Label> tx_value, tx_price;
  Ref<Label> levelLights;  ///< one for each level that can be bought

  /// As it stands for the unit on this cell.
  void show(const MapCube& cell);
  void SetInt_And_UpGrade();

 private:
  void AwakeLevelLight(int level);
};

}  // namespace game
