// Tells the captain that his level rose.
#pragma once

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// Notices and guides wait until it is closed.
class UI_UserLvUp final : public Behaviour {
 public:
  inline static Ref<UI_UserLvUp> me;

  Ref<Label> tx_oldLv, tx_newLv;
  Ref<Object> p_getGeniusPoint;  ///< there is a point of leadership, too

  void CallMe(int level);
  void BtnCloseSet();

 protected:
  void created() override;
};

}  // namespace game
