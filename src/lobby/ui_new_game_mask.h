// Keeps a part of the lobby locked until a level is won.
#pragma once

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// Lies over the entry. Tells the player which level opens it.
class UI_NewGameMask final : public Behaviour {
 public:
  int leveLine = 0;        ///< number of the level, or 20000 and a layer of the tower; 0: always open
  int _guideID = 0;        ///< guide that leads to the entry; 0: none
  int _getWayGuideID = 0;  ///< another way to it

  void CallTip();

 protected:
  void started() override;
};

}  // namespace game
