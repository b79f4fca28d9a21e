// The row that is selected in the handbook, in detail.
#pragma once

#include <string>
#include <vector>

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_RecomendScroll;

class UI_HandBookDetail final : public Behaviour {
 public:
  std::string kind;  ///< see handbook_entries.h
  int row = -1;

  Ref<Image> im_card, im_portrait, im_picture;
  Ref<Label> tx_entryName, tx_sort, tx_des;
  Ref<Object> skills;  ///< of a hero, three
  Ref<Object> suits;   ///< for whom a talent is good
  Ref<UI_RecomendScroll> ui_RecomendScroll;
  Ref<Object> awakening;  ///< around the places
  Ref<Object> notMet;     ///< in its place until the player has had one
  std::vector<Ref<Object>>
      qualityButtons;  ///< the places, each with "tx_what", "canAwake", "lockMe" and "over"
  Ref<Button> btn_followWith;

  void Show(const std::string& itsKind, int itsRow);
  /// Marks a talent for the player, or takes the mark away.
  void FollowMe();

 private:
  void showSkills();
  /// The places to awaken.
  void ResetLeftQulaityBtn();
  void showFollowed();
};

}  // namespace game
