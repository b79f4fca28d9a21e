// A cannon on the map that the player fires.
#pragma once

#include <vector>

#include "engine/anim/animator.h"
#include "engine/physics/collider.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class EnemyAI;

/// It loads by itself, and hits all enemies inside its trigger: a lane that turns with it. A click on the
/// cannon turns it a little, a long press turns it on and on.
class BattleCanon final : public Behaviour {
 public:
  static constexpr int kLayer = 14;  ///< "Cannon": of the collider by which it is held

  Ref<Image> im_coolTime;  ///< fills as it loads
  Ref<Button> btn_fire;
  Ref<Object> controls;  ///< the button with its gauge, which stays beside the cannon
  Ref<Animator> animator;
  Ref<Object> effect;  ///< smoke of a shot; absent: none
  Ref<Object> lane;    ///< shows what it would hit

  void Fire();
  bool b_isCoolTime = false;  ///< loaded

 protected:
  void started() override;
  void frame() override;
  void contactBegan(const Contact& contact) override;
  void contactEnded(const Contact& contact) override;

 private:
  void setLoaded(bool loaded);
  void placeControls();
  bool isTurned();         ///< in this frame
  bool isTouched() const;  ///< the pointer is on it
  void FireAniAndEffect();
  static void SetDamage(EnemyAI& enemy);

  std::vector<Ref<EnemyAI>> enemylist;  ///< inside its trigger
  float nowTime = 0;                    ///< seconds that it has loaded
  bool isHeld_ = false;
  float heldFor_ = 0;  ///< seconds since the press
};

}  // namespace game
