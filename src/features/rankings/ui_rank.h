// The leaderboards.
#pragma once

#include <string>
#include <vector>

#include "backend/calls/rankings.h"
#include "data/records/general.h"
#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// Boards go by the numbers of rules/rankings.h.
class UI_Rank final : public OnlyOne<UI_Rank> {
 public:
  int _nowType = 0;

  std::vector<Ref<Button>> btn_boards;
  Ref<Label> tx_level;  ///< on the button for the board of cleared levels
  Ref<Label> tx_bigTitle, tx_titleRankName, tx_titleFirst;
  Ref<Object> tx_titleCaptain;  ///< beside that of the places
  Ref<Object> grid;             ///< rows of a board; the first is the template
  Ref<Object> grid_TG;          ///< the same for the board of cleared levels
  Ref<Object> im_No;
  Ref<Object> myRankBox;
  Ref<Label> tx_myRank, tx_myName;
  Ref<Image> im_myHead;
  Ref<Button> btn_callReward;
  Ref<Object> rewardPannel, gridReward;  ///< what places bring; the first row is the template
  Ref<Label> tx_rankRewrdTip;
  TableRef<MyDataClass> dataRankReward_Season, dataRankReward_ChongTu, dataRankReward_JinJiL,
      dataRankReward_JinJiM, dataRankReward_JinJiH;

  void BtnCallMe(int typeID);
  void BtnCloseMe();
  void BtnCallReward();
  void BtnCloseReward();

 protected:
  void created() override;

 private:
  TableRef<MyDataClass> rewardsOf(int type) const;
  void SetTitle();
  void GetMeMakeRankData();
  void ToServer_GetRank(int typeID);
  void SetDataAndShow(const calls::RankList& list);
  void SetShowMyRank(int place);
  void CreatNormalChild(const calls::RankList& list);
  void CreatTGChild(const std::vector<calls::LevelVictory>& victories);
  void CreatReward();
};

}  // namespace game
