// Tasks: what to do next, and what it brings.
#pragma once

#include <string>

#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_TaskChild;

/// Two pages for single tasks, and two for the lists of the day and the week. The lobby also shows the
/// present task of the story.
class UI_Task final : public OnlyOne<UI_Task> {
 public:
  Ref<UI_TaskChild> ui_taskMain, ui_taskBranch;
  Ref<Object> gridDaily, gridWeek;
  Ref<Object> dailyList, weekList;     ///< what scrolls them
  Ref<UI_TaskChild> ui_TaskChildCach;  ///< template of their rows
  Ref<Button> btn_main, btn_branch, btn_daily, btn_week;
  Ref<Object> redPo_mainPage, redPo_branchPage, redPo_dailyPage, redPo_weekPage;

  // On the lobby
  Ref<Object> outRedPoint;             ///< on the way into this panel
  Ref<Button> btn_inTask;              ///< has the present task of the story
  Ref<Label> tx_outDes;                ///< names it
  Ref<Object> normalPoint, overPoint;  ///< whether it is still to be done

  void BtnOpenSet();
  /// The same from the lobby's line, at the task of the story that it names.
  void BtnSetFirstPage();
  void BtnCloseSet();
  void ShowSingle(const std::string& kind);
  void ShowList(const std::string& kind);
  /// Shows the progress of all tasks anew.
  void ResetOutTaskShow();

 protected:
  void created() override;
  void started() override;

 private:
  void fill(const Ref<Object>& grid, const std::string& kind, int tasks);
  void showList(const Ref<Object>& list, const Ref<Object>& grid);
  void CheckCloseRedPoint();
  void showOutside();
  void OutShowToGreen(const std::string& outDes);  ///< the reward waits
  void OutShowToWhite(const std::string& outDes);
  Routine watchDay();
};

}  // namespace game
