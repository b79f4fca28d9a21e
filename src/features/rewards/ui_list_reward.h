// The reward tracks: what the player does often is rewarded, step by step.
#pragma once

#include <string>
#include <vector>

#include "data/records/general.h"
#include "data/records/levels.h"
#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"
#include "rules/reward_tracks.h"

namespace game {

class UI_ListRewardChild;

/// Shows one track at a time. Tracks are numbered from 0 to 9, see rules/reward_tracks.h.
class UI_ListReward final : public OnlyOne<UI_ListReward> {
 public:
  std::vector<TableRef<LevelStageRewardDataClass>> tables;  ///< rewards by track
  TableRef<StringStringDataClass> dataTrackEnd;             ///< until when each track runs

  std::vector<Ref<Button>> trackButtons;  ///< with the progress, "tx_now", and a "redPoint"

  Ref<Image> im_track;
  Ref<Label> tx_des, tx_count;
  Ref<Slider> slider;
  Ref<Button> btn_buyJiJin;  ///< buys the fund that opens the track
  Ref<Object> grid;
  Ref<UI_ListRewardChild> ui_childCach;  ///< template of the rows

  /// Opens the panel with a track.
  void CallMe(int typeID);
  void BtnCloseSet();
  /// Buys the fund of the track that is shown.
  void BtnBuyFund();
  /// Shows on all buttons how far the tracks are.
  void ResetSetButton();
  /// Whether a reward waits on the track.
  bool CheckStarRewardRedPoint(int track) const;
  /// Whether one waits on a track that has no button of its own on the chapter map.
  bool isWaiting() const;

  /// Has a claim wait when there were too many. Tells the player.
  bool mayClaim();
  void showTrack();
  static TrackCounts counts();

 protected:
  void created() override;
  void started() override;
  void frame() override;

 private:
  bool isShown(int track) const;
  void ResetStarRewardBtn(int track, const Ref<Button>& button);
  /// The row that the player is on the way to, or the last one.
  int nextRow(int track) const;

  int track_ = 0;
  bool iAmOpen_ = false;
  std::vector<Ref<Object>> otherResources_;  ///< that the bar showed before

  // Against claims in quick succession
  int heapBuyCount = 0;
  bool fixLimiting = false;
  float heapTime = 0, heapTimePar = 0;  ///< seconds
};

}  // namespace game
