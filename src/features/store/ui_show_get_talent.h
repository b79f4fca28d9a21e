// The show of what a talent box held.
#pragma once

#include "engine/scene/behaviour.h"
#include "features/not_there_yet.h"
#include "game.h"

namespace game {

class UI_ShowGetTalent final : public Behaviour {
 public:
  inline static Ref<UI_ShowGetTalent> me;
  bool iAmOpen = false;
  void BtnCloseSet() { notThereYet("UI_ShowGetTalent::BtnCloseSet"); }
};

}  // namespace game
