// The box at the end of a chapter, on the chapter map.
#pragma once

#include "data/account/rewards.h"
#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// Opens when a level of the chapter is won on the difficulty that is shown. Before and after, it tells what
/// is in it.
class UI_LevelStageReward final : public OnlyOne<UI_LevelStageReward> {
 public:
  Ref<Image> im_box;
  Ref<Object> redPoint;
  Ref<Object> redPointPrevious, redPointNext;     ///< on the ways to other chapters: a box waits there
  std::vector<Ref<Object>> redPointDifficulties;  ///< the same on the ways to other difficulties

  /// Shows the box of a chapter, from 0, on a difficulty, from 1.
  void ReSetMe(int chapterID, int diff);
  void BtnCheckGet();

 protected:
  void created() override;

 private:
  enum class Status { Locked, Open, Claimed };
  Status statusOf(int row) const;
  void CheckStatus();
  void showWaiting();
  void showContent() const;
  void SaveToServer_OpenStageBox();
  static Routine GetLevelStageReward_OverSet(Rewards found);

  int chapter_ = 0, difficulty_ = 1;
  int selectDataLine = -1;  ///< row of the box; -1: the chapter has none
  Status status_ = Status::Locked;
  bool isOpening_ = false;
};

}  // namespace game
