// What the player sees and presses during a battle, of base and waves.
#pragma once

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_WaveTips;

class BattleHud final : public Behaviour {
 public:
  Ref<Label> tx_home, waveText, tx_nextWave, tx_callGold;
  Ref<Slider> homeSlider, waveSlider;
  Ref<Button> btn_callWave;
  Ref<UI_WaveTips> waveTipsPannel;

  /// The next wave comes at once and pays gold.
  void CallNextWave();

 protected:
  void frame() override;

 private:
  void showHome();
  void showWave();
  /// Share of the time to the next wave that is over.
  float passedOfWave() const;
  bool canCallWave() const;
  /// Announces a new wave, and the danger when the base is nearly lost.
  void announce();

  int announcedWave_ = 0;
  float announcedHome_ = 0;
  float homeMost_ = 1;  ///< hit points of the base at first
};

}  // namespace game
