// Two pages about skills, which a wave can open.
#pragma once

#include "game.h"

namespace game {

class UI_InfoSkill final : public Behaviour {
 public:
  Ref<Object> skillPannel;  ///< moves when it opens
  Ref<Object> info1, info2;
  bool closeReady = false;  ///< the second page is up: the next press anywhere closes it

  void StartInfoSkill();
  void NextInfo();

 protected:
  void frame() override;
};

}  // namespace game
