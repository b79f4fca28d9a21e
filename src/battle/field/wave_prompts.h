// Tells the player what comes, and lets the next wave come early.
#pragma once

#include <string>

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_EnemyNewPannel;
class UI_InfoSkill;
class UI_WaveTips;

struct WavePrompts {
  float _nowNextfillAmount = 0;  ///< share of the time to the next wave that is over
  RoutineHandle co_warning;

  /// Shows the time in which the next wave can be called.
  Routine NextWaveButtonTimr(float time);
  void ToNextWave();
  /// Marks glide along a way.
  void MarkSmear(int routeID);
  Routine MarkSmearIE(int routeID, int count);
  void MarkSmearCreat(int routeID) const;
  /// One line over the field, in place of the last one. `aniType`: 0 "Awake", 1 "Up", else "3".
  void CallWarning(const std::string& des, const Color& color, float life, int aniType);

  /// A ring around what the player should press next, until that happens.
  Ref<Object> ShowGuideLight(const Ref<Object>& target) const;

  // The scene gives these
  Ref<Object> nowLight;       ///< pattern of that ring
  Ref<Object> advanceButton;  ///< calls the next wave
  Ref<Object> smear;          ///< pattern of a mark
  Ref<Object> t_warning;
  Ref<UI_WaveTips> waveTipsPannel;        ///< announces a wave
  Ref<UI_InfoSkill> skillInfoPannel;      ///< explains skills
  Ref<UI_EnemyNewPannel> EnemyNewPannel;  ///< presents a kind of enemy
};

}  // namespace game
