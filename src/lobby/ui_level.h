// The chapter map.
#pragma once

#include <string>
#include <vector>

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// Shows one chapter of the story at a time, on one of three difficulties.
class UI_Level final : public Behaviour {
 public:
  static Ref<UI_Level> me;

  Ref<Object> pannel_PopLevel;  ///< carries the UI_LevelPop of the story
  Ref<Button> btn_return, btn_goModeReturn;
  Ref<Button> btn_diffNormal, btn_diffHard, btn_diffMare;
  std::vector<Ref<Object>> levels;  ///< a page for each chapter; its buttons are levels

  int _selectDifficulty = 1;  ///< shown now: 1 normal, 2 hard, 3 nightmare
  int _chapterID = 0;         ///< shown now, from 0
  std::string lastKey;        ///< the level of this difficulty that was won first most recently; empty: none

  void BtnSelectDiff(int difficulty);
  void BtnTurnPage(bool next);

 protected:
  void created() override;
};

}  // namespace game
