// Keeps a part of the lobby locked until a level is won.
#pragma once

#include <string>

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// Lies over the entry. Tells the player which level opens it, and announces it once when that level was won.
class UI_NewGameMask final : public Behaviour {
 public:
  int leveLine = 0;          ///< number of the level, or 20000 and a layer of the tower; 0: always open
  int captainLevel = 0;      ///< that the player needs, too
  std::string modeName;      ///< term for what opens; empty: it isn't announced
  Ref<Object> openRedPoint;  ///< shown then, until the first press; the entry's own one when there is none
  int _guideID = 0;          ///< guide that leads to the entry; 0: none
  int _getWayGuideID = 0;    ///< another way to it
  bool b_needHide = false;   ///< the button is hidden while the entry is locked
  Ref<Object> needHideButton;

  void CallTip();

 protected:
  void started() override;

 private:
  void decide();
  /// Whether the last battle has opened it, or the captain's new level.
  bool CanOpen(const std::string& levelKey) const;
  bool lacksCaptainLevel() const;
  void showNew() const;
  std::string needText() const;
  /// A locked button with words on it is grey and says what opens it.
  void showLocked();
};

}  // namespace game
