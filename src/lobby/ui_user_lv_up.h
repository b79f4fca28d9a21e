// Tells the captain that his level rose.
#pragma once

#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// Notices and guides wait until it is closed.
class UI_UserLvUp final : public OnlyOne<UI_UserLvUp> {
 public:
  Ref<Label> tx_oldLv, tx_newLv;
  Ref<Object> p_getGeniusPoint;  ///< shown when the level brings a point of leadership
  Ref<Object> whenPoint;         ///< which levels do; shown when this one does not

  /// The last level that the player has read of; 0 for none. It is kept: the game may be closed before he
  /// has.
  static int toldLevel();
  static void noteTold(int level);

  void CallMe(int level);
  void BtnCloseSet();
};

}  // namespace game
