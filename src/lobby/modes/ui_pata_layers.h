// The layers of the tower and of the endless loop.
#pragma once

#include <string>

#include "data/enums.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_PataButton;

/// A column of layers beside the UI_LevelPop of the same object, which shows the one that is chosen.
class UI_PataLayers final : public Behaviour {
 public:
  LevelMode settingMode = LevelMode::PaTa;
  Ref<Object> btn_PataCach;  ///< template of a layer
  Ref<Object> btnGrid;
  Ref<Object> layerSelectLight;
  Ref<Label> tx_highest;  ///< how far the player is
  // Of the loop alone
  Ref<Object> btn_callRank;
  Ref<Toggle> toggle_reBattle;

  /// Fills the column, once, and chooses the next layer to win.
  void AwakeSetPata();
  void BtnSetToMe(const Ref<UI_PataButton>& button);
  /// Whether the loop stays in the layer that was chosen, or goes on to the next one.
  void ToggleSetXunHuan(bool again);

 private:
  struct Column {
    int first, next, last;
  };
  Column columnNow() const;
  std::string nameOf(int layer) const;
  void SelectLightToMe(const Ref<Object>& button);
  Routine SetPaTaGridToTargetLayer(int row);
};

}  // namespace game
