// Tasks, and the rewards for what was done often.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "features/not_there_yet.h"
#include "game.h"

namespace game {

class UI_TaskChild;

/// Two pages for single tasks, and two for the lists of the day and the week.
class UI_Task final : public OnlyOne<UI_Task> {
 public:
  Ref<UI_TaskChild> ui_taskMain, ui_taskBranch;
  Ref<Object> gridDaily, gridWeek;
  Ref<Object> dailyList, weekList;     ///< what scrolls them
  Ref<UI_TaskChild> ui_TaskChildCach;  ///< template of their rows
  Ref<Button> btn_main, btn_branch, btn_daily, btn_week;
  Ref<Object> redPo_mainPage, redPo_branchPage, redPo_dailyPage, redPo_weekPage;
  Ref<Object> outRedPoint;  ///< on the way into this panel

  void BtnOpenSet();
  void BtnCloseSet();
  void ShowSingle(const std::string& kind);
  void ShowList(const std::string& kind);
  /// Shows the progress of all tasks anew.
  void Refresh();

 protected:
  void created() override;
  void started() override;

 private:
  void fill(const Ref<Object>& grid, const std::string& kind, int tasks);
  void showList(const Ref<Object>& grid);
};

class UI_ListReward final : public OnlyOne<UI_ListReward> {
 public:
  /// Shows anew what can be claimed on the reward tracks.
  void ResetSetButton() { notThereYet("UI_ListReward::ResetSetButton"); }

 protected:
  void created() override;
};

}  // namespace game
