// One task: what is to be done, how far it is, and what it brings.
#pragma once

#include <optional>
#include <string>
#include <utility>

#include "data/account/rewards.h"
#include "data/records/tasks.h"
#include "engine/anim/animator.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class RewardClaim;

class UI_TaskChild final : public Behaviour {
 public:
  std::string thisType;  ///< "main", "branch", "daily" or "week"
  int myDataLine = 0;    ///< row of the task; main and branch tasks come one after the other

  Ref<Label> tx_inDes, tx_count;
  Ref<Label> tx_story, tx_number;
  Ref<Slider> slider;
  Ref<Image> miniMap;  ///< where the task leads
  Ref<Image> im_kind;  ///< or what it is about
  Ref<Object> iconGrid;
  Ref<Button> btn_complet, btn_ok;
  Ref<Object> tx_over;          ///< instead of the buttons when the reward was taken
  Ref<Object> child_yuanLight;  ///< around a task whose reward waits
  Ref<Animator> mainBranchAni;  ///< plays while a reward is claimed

  void ResetTask();
  /// Begins the dialogue of a task that is still to be done, if it has one, and a step of it was just made.
  void GetDialogue();
  /// Takes the reward.
  void BtnComplet();
  /// Leads to where the task is done.
  void BtnOK();

  enum class State { Hidden, Doing, Done, Rewarded };
  State state() const { return state_; }
  /// Which battle brings it, while it is hidden.
  std::string whenItComes() const;

 private:
  const TaskDataClass& task() const;
  Routine CheckSaving(RewardClaim claim);
  void GetTaskItems(const Rewards& given);
  void showPlace();
  void showKind();

  State state_ = State::Hidden;
  using Step = std::pair<int, int>;  ///< task and count
  Step step_;
  std::optional<Step> told_;  ///< the one before
  bool savingTask = false;
};

}  // namespace game
