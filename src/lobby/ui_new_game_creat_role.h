// A new player's first choices.
#pragma once

#include <string>
#include <vector>

#include "engine/anim/animator.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_TalentBookItem;

/// What a new player sees in the place of the lobby: the first hero, for whom two talent cores can be chosen.
/// Leads into the first battle.
class UI_NewGameCreatRole final : public Behaviour {
 public:
  static Ref<UI_NewGameCreatRole> me;

  std::vector<Ref<UI_TalentBookItem>> talentItems;  ///< the cores to choose from
  std::vector<int> talentLines;                     ///< their rows
  std::vector<Ref<UI_TalentBookItem>> selectBox;    ///< the chosen ones; those of scale 0 are still to come
  Ref<Label> tx_name, tx_class, tx_story;           ///< about the hero
  Ref<Image> im_skillIcon1, im_skillIcon2;
  std::shared_ptr<const AnimatorController> creatAnimator;  ///< how the hero moves here
  Ref<Object> view_hero, view_talents;                      ///< one of them is shown

  void AwakeSetMe();
  /// Takes a core, if there is room.
  void SelectTalent(int talentLine);
  void RemoveSelectTalent(int talentLine);

  // Buttons
  void BtnToNext();      ///< from the hero to the cores
  void BtnSelectAuto();  ///< fills up with the recommended cores
  void BtnToCreat();     ///< to the battle, or first to a question when cores are missing

 private:
  void SetTalents();
  void GoToWorld();
  void SetTalentToRole(const std::vector<std::string>& lines);
  /// The candidate of a row; absent when there is none.
  Ref<UI_TalentBookItem> candidate(int talentLine) const;
};

}  // namespace game
