// Tints that battle objects share.
#pragma once

#include "game.h"

namespace game {

class TexturesManager final : public Behaviour {
 public:
  static Ref<TexturesManager> me;

  // Tints of fighters that were hit or suffer something
  Color hit, buff_Ice, buff_Bunring, buff_FuShi, buff_BaoZi;

 protected:
  void started() override;
};

}  // namespace game
