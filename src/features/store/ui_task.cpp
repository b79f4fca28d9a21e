/*
 * Hooks two panels up as they are created: each sets its `me`, then has a method called whenever
 * the state reports a count.
 */
#include "features/store/ui_task.h"

#include "data/state/items_state.h"
#include "data/state/tasks_state.h"

namespace game {

void UI_Task::created() {
  me = *this;
  TasksState::tasksCounted.add(*this,
                               [this](const std::vector<std::string>& tasks) { ResetOutTaskShow(tasks); });
}

void UI_ListReward::created() {
  me = *this;
  ItemsState::usesCounted.add(*this, [this] { ResetSetButton(); });
}

}  // namespace game
