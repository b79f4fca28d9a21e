// One reward of a track.
#pragma once

#include "data/records/levels.h"
#include "engine/anim/animator.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_ListRewardChild final : public Behaviour {
 public:
  enum Status { kNotYet, kReached, kClaimed };

  int typeID = 0, myDataLine = 0;  ///< track and row
  Status statusID = kNotYet;

  Ref<Label> tx_inDes;   ///< how much is needed
  Ref<Object> im_star;   ///< of stars
  Ref<Image> im_ring;    ///< around it
  Ref<Object> iconGrid;  ///< three cells
  Ref<Button> btn_complet;
  Ref<Object> tx_over, tx_notComplet;  ///< instead of the button
  Ref<Object> child_yuanLight;         ///< around a reward that waits
  Ref<Animator> mainBranchAni;         ///< plays while it is claimed

  /// `count`: how far the player is.
  void SetStatusAndItems(int track, int line, const LevelStageRewardDataClass& reward, int count);
  void BtnComplet();

 private:
  void SetStatusShow();
  void OverSet();

  bool compeletActing = false;  ///< the reward is being claimed
};

}  // namespace game
