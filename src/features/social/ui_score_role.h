// What players write about a hero.
#pragma once

#include <string>

#include "backend/calls/social.h"
#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_ScoreRole final : public OnlyOne<UI_ScoreRole> {
 public:
  int _selectTank = -1;  ///< the hero's row

  Ref<Image> im_head;
  Ref<Label> tx_name;
  Ref<Object> grid;  ///< the first row is the template
  Ref<Object> im_No;
  Ref<TextInput> input_content;
  Ref<Button> btn_Go;
  Ref<Object> im_FreezInput;  ///< tells who may write, to those who may not

  /// For the hero who is shown in detail.
  void BtnCallMe();
  /// Sends the votes.
  void BtnCloseMe();
  void BtnGoScore();

 private:
  void LoadData();
  void CreatChild(const calls::HeroReviews& reviews);
  void showReview(const Object& row, const calls::HeroReview& review);
  /// The term that tells why this review can't be voted on; empty when it can.
  std::string whyNotVoted(const calls::HeroReview& review) const;
  /// 0 for it, 1 against it, 2 reports it.
  void BtnFeedBack(const calls::HeroReview& review, int type, const Ref<Label>& count);
  void ToServer_ScoreFeedBack();
  bool CheckCanInput() const;

  OrderedMap<std::string, int> dic_userID_type;  ///< votes that weren't sent yet, by author
  bool isVoted_ = false;                         ///< votes for this hero were sent a moment ago
};

}  // namespace game
