// A switch of the settings, which remembers its position.
#pragma once

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_IsOn final : public Behaviour {
 public:
  /// What it does while it is on: 0 silences the sounds of battles and panels, 1 hides damage numbers,
  /// 2 chooses upgrades in battle by itself, 3 shows no details of a hero that was bought, 4 silences
  /// everything, 5 the music.
  int _typeID = 0;
  Ref<Toggle> toggle;
  bool b_ON = false;  ///< at the start, when no position was stored

  /// Takes over and stores the position of the switch.
  void SetIsOn();

 protected:
  void started() override;

 private:
  void apply(bool on) const;
};

}  // namespace game
