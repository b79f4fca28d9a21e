// The chapter map.
#pragma once

#include <string>
#include <vector>

#include "data/state/levels_state.h"
#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_LevelBtnSelect;

/// Shows one chapter of the story at a time, on one of three difficulties. The lobby's home.
class UI_Level final : public OnlyOne<UI_Level> {
 public:
  Ref<Object> pannel_PopLevel;      ///< carries the UI_LevelPop of the story
  std::vector<Ref<Object>> levels;  ///< a page for each chapter; its first child has the levels
  std::vector<Ref<Object>> views;   ///< where the camera stands for each chapter
  Ref<Label> tx_chapterName;
  Ref<Object> opening;    ///< shown until the first level of a chapter is won:
  Ref<Label> tx_opening;  ///< how the chapter begins
  Ref<Button> btn_previous, btn_next;
  Ref<Button> btn_starReward, btn_chongCountReward;  ///< to the rewards for stars and for clashes
  Ref<Button> btn_diffNormal, btn_diffHard, btn_diffMare;
  Ref<Object> tip_diffHard, tip_diffMare;  ///< shown on that difficulty
  Ref<Label> tx_battle, tx_battleCost;     ///< on the button that leads to the next level
  Ref<Object> nowLight;                    ///< template of the light on the next level
  Ref<Object> pannel_Star;                 ///< template of the stars below a level

  int _selectDifficulty = 1;  ///< shown now: 1 normal, 2 hard, 3 nightmare
  int _chapterID = 0;         ///< shown now, from 0
  std::string lastKey;        ///< of this difficulty's levels the one won last for the first time; or empty

  void BtnSelectDiff(int difficulty);
  void BtnTurnPage(bool next);
  /// Opens the next level to win on this difficulty. Once all are won it leads on: to a difficulty that isn't
  /// won, then to the tower, and from its last floor to the Endless Tide.
  void BtnNextLevel();
  /// Turns to the page of a level.
  void ShowPageOf(int line);
  /// Puts the one light on a level.
  void CreatLightToMe(const UI_LevelBtnSelect& level);
  /// As players know a level: chapter and place in it, "2-1".
  std::string LevelNumber(int line) const;

 protected:
  void created() override;
  void started() override;

 private:
  Routine awakeSet();
  Routine changeDifficulty(int difficulty);
  void showDifficulty();
  /// Finds the last level of each chapter.
  void SetChapterStatusDic();
  void SetLastKey();
  /// Shows anew which levels are open and won. No page is left open.
  void SetAllPoint();
  /// Opens the page of the next level to win; the last page when all are won.
  void GoToLastLevel();
  int chapterOf(int line) const;
  void showChapter(int chapter);
  /// With how the chapter begins.
  void SetChapterName();
  void CheckBtnActive();
  bool ChapterIsOpen() const;
  std::string idOf(int line) const;  ///< on the difficulty shown
  bool isWon(int line) const { return LevelsState::me->dic_levelOpen.contains(idOf(line)); }
  std::vector<Ref<UI_LevelBtnSelect>> buttonsOf(int chapter) const;
  /// To be won next on the difficulty shown; the last one when all are won.
  Ref<UI_LevelBtnSelect> nextLevel() const;

  std::vector<int> dic_chapterID_NeedLevelLine;  ///< last level of each chapter
  Ref<Object> selectLight;
};

/// What the player knows a battle by: "2-2" for a story level, or the floor of the tower. Others have
/// nothing.
std::string levelName(int level);

}  // namespace game
