// What the player sees and presses during a battle, besides the heads of the heroes.
#pragma once

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_WaveTips;

class BattleHud final : public Behaviour {
 public:
  Ref<Object> deployBar;  ///< gets a head for each hero of the team
  Ref<Object> headPrefab;
  Ref<Label> tx_home, tx_pop, waveText, tx_nextWave, tx_speed, tx_callGold;
  Ref<Slider> homeSlider, waveSlider;
  Ref<Button> btn_callWave;
  Ref<Button> btn_addPop;  ///< room for more heroes
  Ref<Label> tx_popPrice;
  Ref<UI_WaveTips> waveTipsPannel;

  /// The next of the speeds that the player may use.
  void ChangeSpeed();
  /// The next wave comes at once and pays gold.
  void CallNextWave();
  void BuyPopulation();

 protected:
  void started() override;
  void frame() override;

 private:
  void showHome();
  void showWave();
  /// Share of the time to the next wave that is over.
  float passedOfWave() const;
  bool canCallWave() const;
  /// Announces a new wave, and the danger when the base is nearly lost.
  void announce();

  int popPrice() const;

  int popBought_ = 0;  ///< how often
  int announcedWave_ = 0;
  float announcedHome_ = 0;
  float homeMost_ = 1;  ///< hit points of the base at first
};

}  // namespace game
