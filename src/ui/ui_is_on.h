// A switch of the settings, which remembers its position.
#pragma once

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_IsOn final : public Behaviour {
 public:
  /// What is stored as "on": 0 silences the sounds of battles and panels, 1 hides damage numbers, 2 takes
  /// upgrades in battle automatically, 3 shows no details of a hero that was bought, 4 silences everything,
  /// 5 the music. The switch itself names what the player gets, so all but 2 are on while nothing is taken
  /// away.
  int _typeID = 0;
  Ref<Toggle> toggle;
  bool b_ON = false;  ///< at the start, when nothing was stored

  /// Takes over and stores the position of the switch.
  void SetIsOn();
  /// Brings all that was stored into force, for scenes without these switches. What wasn't is as at first.
  static void applyStored();

 protected:
  void started() override;

 private:
  /// Between what the switch shows and what is stored.
  bool turned(bool on) const { return on == (_typeID == 2); }
};

}  // namespace game
