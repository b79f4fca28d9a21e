// Tints and cells that battle objects share.
#pragma once

#include <memory>

#include "engine/look/model_shape.h"
#include "game.h"

namespace game {

class TexturesManager final : public Behaviour {
 public:
  static Ref<TexturesManager> me;

  // Tints of fighters that were hit or suffer something
  Color hit, buff_Ice, buff_Bunring, buff_FuShi, buff_BaoZi;
  /// What a map cell looks like: one tagged "InGround", and any other.
  std::shared_ptr<const ModelShape> mapcube_dimian, mapcube_taizi;

 protected:
  void started() override;
};

}  // namespace game
