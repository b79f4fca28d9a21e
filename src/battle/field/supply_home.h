// What the player defends in the endless loop.
#pragma once

#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// Enemies walk round and round there, and each takes a point when it passes. The battle is lost with the
/// last one.
class SupplyHome final : public OnlyOne<SupplyHome> {
 public:
  using OnlyOne::me;          ///< absent in all other battles
  int _hp = 0, _allhp = 100;  ///< points, now and at most

  /// `heal` repairs it instead.
  void SetDamage(int damage, bool heal);

  // The scene gives these
  Ref<Object> hpPosition;  ///< over which the bar floats
  Ref<Object> homeSlider;  ///< pattern of the bar

 protected:
  void created() override;
  void started() override;
  void frame() override;

 private:
  Routine CreatHpSlider();
  void showHp();

  Ref<Slider> hpSlider;
  Ref<Label> tx_hp;
};

}  // namespace game
