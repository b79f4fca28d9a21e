// What the player can do with a unit: improve it for gold, or take it back.
#pragma once

#include "battle/field/map_cube.h"
#include "battle/hud/level_points.h"
#include "engine/ui/widgets.h"
#include "game.h"
#include "ui/ui_tank_att_show.h"

namespace game {

/// Opens beside the unit that was tapped, and shows its values and range.
class UpgradePanel final : public Behaviour {
 public:
  Ref<Label> tx_name;
  Ref<LevelPoints> points;
  Ref<Object> window, btnChetui;
  Ref<UI_TankAttShow> uI_TankAttShow;  ///< beside the window

  /// Of the unit on this cell, or waiting on it: that one can't be withdrawn again.
  void ShowUpgradePanel(const Ref<MapCube>& cell);
  void CloseUpgradePannel();
  void unitLeft(const MapCube& cell);
  void UpgradeTank(int upgrade);
  void DestroyTank();

 protected:
  void started() override;
  void frame() override;

 private:
  /// Opens or closes by a tap on the field.
  void UpgradeTankeCheck_PC();
  /// Not everybody can be taken back.
  void CheckHideCheTuiButton();
  void SetUpgradePannel();
  /// Units under the pointer show that they can be chosen.
  void showPointedAt(bool canChoose);

  Ref<MapCube> cell_;
  Ref<TankAI> pointedAt_;
};

}  // namespace game
