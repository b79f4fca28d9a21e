// The gem bench: it makes gems of chips.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// The finest kind of chips of which the player has enough for a gem; 0: none.
int chipsForAGem();

class UI_DiamondBuild final : public OnlyOne<UI_DiamondBuild> {
 public:
  int _itemLine = 0;  ///< the kind of chips that is chosen; 0: none

  Ref<Object> gridReady;         ///< kinds of chips; the first is the template
  Ref<Object> tx_ReadyNoGem;     ///< there are none
  Ref<Label> tx_BuildingTipGem;  ///< how many there are, and how many a gem takes
  Ref<Label> gridText;           ///< what will come of them
  Ref<Button> startButton;
  Ref<Slider> makingPanel;  ///< while gems appear
  Ref<Button> takeAllButton;
  Ref<Object> gridSave;  ///< gems that were made and not taken
  Ref<Object> tx_noMade;

  void ButtonInSet();
  void ButtonExitSet();
  void StartMake();
  void ButtonTakeAll();

 protected:
  void created() override;
  void frame() override;

 private:
  void showChips();
  /// What will come of the chosen chips.
  void ShowMakingDes();
  /// The gems that were made, and what can be done now.
  void SetInSaveBox();

  std::vector<std::string> made_;  ///< keys, as the service keeps them
  std::size_t shown_ = 0;          ///< gems that have appeared
  bool wasAsked_ = false;          ///< the service has told what is there from before
};

}  // namespace game
