// What the player can do with a unit on the field: improve it for gold, or take it back.
#pragma once

#include <vector>

#include "battle/field/map_cube.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// Opens beside the unit that was tapped, and shows its range.
class UpgradePanel final : public Behaviour {
 public:
  // One for each upgrade: damage, attack speed, range
  std::vector<Ref<Button>> buttons;
  std::vector<Ref<Label>> prices, levels;
  Ref<Label> tx_name;
  Ref<Object> window;

  /// Counted from 1.
  void Upgrade(int _selectInt);
  void Withdraw();
  void Close();

 protected:
  void started() override;
  void frame() override;

 private:
  void open(const Ref<MapCube>& cell);
  void showUpgrades();

  Ref<MapCube> cell_;   ///< absent while closed
  Ref<Object> circle_;  ///< shows the range
};

}  // namespace game
