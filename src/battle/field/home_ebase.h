// The base of the opponent, in battles with two bases. Its fall wins the battle.
#pragma once

#include "engine/scene/only_one.h"
#include "game.h"

namespace game {

class Home_EBase final : public OnlyOne<Home_EBase> {
 public:
  using OnlyOne::me;  ///< absent in all other battles
  inline static float _hp = 10, _allhp = 10;

  /// A monster of the player's got through.
  void SetDamage(float damage);

 protected:
  void created() override;
};

}  // namespace game
