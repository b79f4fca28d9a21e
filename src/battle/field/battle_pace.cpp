/*
 * Sets how fast the battle's clock runs, and stops it on request. Each speed goes through apply(),
 * which notes the scale, sets the clock unless it is held, and stores the choice; GetGameSpeed()
 * reads that choice back and applies it again. A pause is a hold on `Standstill::clock` in the
 * name of the revert button.
 */
#include "battle/field/battle_pace.h"

#include "battle/field/game_manager.h"
#include "battle/field/home.h"
#include "battle/field/standstill.h"
#include "data/state/run_state.h"
#include "engine/io/stores.h"

namespace game {

namespace {

constexpr const char* kSavedSpeed = "gameSpeed";
// These numbers are what the preferences store, so changing one alters the meaning of saved
// choices. `Four` is 3, not 4.
enum Speed { One = 1, Two = 2, Four = 3 };

void apply(BattlePace& battle, float scale, Speed speed) {
  battle._saveTimeScale = scale;
  // During a hold only the note and the preference change, so choosing a speed doesn't set the
  // clock running.
  if (!Standstill::clock.isHeld()) gameClock().setTimeScale(scale);
  world().stores().preferences.set(kSavedSpeed, int(speed));
}

}  // namespace

// Waits again for as long as the last wait was paused: 5 seconds with a pause of 2 add 2 more,
// until a wait passes without a pause.
Routine battleSeconds(float time) {
  do {
    const float before = GameManager::gameManager->pausedTime;
    co_await seconds(time);
    time = GameManager::gameManager->pausedTime - before;
  } while (time > 0);
}

void BattlePace::SetTimeGameOne() {
  apply(*this, _setTimeScale, One);
}
void BattlePace::SetTimeGameTwo() {
  apply(*this, 2.3f, Two);
}
void BattlePace::SetTimeGameFour() {
  apply(*this, 2.8f, Four);
}

void BattlePace::TwoTimesGame() {
  twoTimesButton->isOn() ? SetTimeGameTwo() : SetTimeGameOne();
}

void BattlePace::FourTimesGame() {
  fourTimesButton->isOn() ? SetTimeGameFour() : SetTimeGameOne();
}

void BattlePace::GetGameSpeed() {
  const int speed = world().stores().preferences.get<int>(kSavedSpeed);
  if (twoTimesButton) twoTimesButton->setSilently(speed == Two);
  if (fourTimesButton) fourTimesButton->setSilently(speed == Four);
  if (speed == Two) {
    SetTimeGameTwo();
  } else if (speed == Four) {
    SetTimeGameFour();
  } else {
    // Any other stored number ends here and is overwritten with 1.
    SetTimeGameOne();
  }
}

void BattlePace::TimeStop() {
  const bool isOver = GameManager::isDecided() || Home::hasFallen();  // the result would lie over the button
  if (isOver || RunState::gamePause || Standstill::clock.isHeld()) return;
  btn_timeRevert->setActive(true);
  Standstill::clock.hold(btn_timeRevert);
}

void BattlePace::TimeRevert() {
  btn_timeRevert->setActive(false);
  Standstill::clock.letGo(btn_timeRevert);
}

void BattlePace::ChangeZoomBtnImage(bool b_needBig) {
  b_zoomNeedBig = !b_needBig;
  im_zoomSamll->setActive(b_needBig);
  im_zoomBig->setActive(!b_needBig);
}

}  // namespace game
