// Tasks, and the rewards for what was done often.
#pragma once

#include <string>
#include <vector>

#include "features/not_there_yet.h"
#include "game.h"

namespace game {

class UI_Task final : public Behaviour {
 public:
  inline static Ref<UI_Task> me;
  /// Shows the progress of some tasks anew: "main|3", "daily|1".
  void ResetOutTaskShow(const std::vector<std::string>& /*tasks*/) {
    notThereYet("UI_Task::ResetOutTaskShow");
  }

 protected:
  void created() override;
};

class UI_ListReward final : public Behaviour {
 public:
  inline static Ref<UI_ListReward> me;
  /// Shows anew what can be claimed on the reward tracks.
  void ResetSetButton() { notThereYet("UI_ListReward::ResetSetButton"); }

 protected:
  void created() override;
};

}  // namespace game
