// What the player sees of the opponent, and the way over to the other base.
#pragma once

#include <string>

#include "engine/anim/animator.h"
#include "engine/look/look.h"
#include "engine/ui/canvas.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class TYMode_chHead final : public Behaviour {
 public:
  bool cameraInEnemyBase = false;  ///< the opposing base is shown
  Ref<Canvas> enCanvas;            ///< drawn only then; the controller's `mainCanvas` only otherwise

  /// And back when it is shown already.
  void GoToEnemyBase();
  void GoToMyBase();
  /// The opposing base lost a point.
  void MeHitAni();
  /// `name` is a term, `tankLine` the row of its first unit.
  void showTeam(const std::string& name, int tankLine);

  Ref<Label> tx_enemyName, hp, gold, ore, nowPop;
  Ref<Label> progress;  ///< its waves
  Ref<Slider> slider_hp, slider_progress;
  Ref<Image> im_enemyHead;
  Ref<Animator> hitAni;

 protected:
  void created() override;
  void started() override;
  void frame() override;

 private:
  void lookThrough(const Ref<Camera>& camera);

  Ref<Camera> enCamera, myCamera;
};

}  // namespace game
