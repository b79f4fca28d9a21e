// Talents that boxes can hold, and the choice of the one that the sure core is of.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_RecomendScroll;
class UI_TalentBookItem;

/// Shows all talents on a page for each kind.
class UI_SetBaoDiTalentBag final : public OnlyOne<UI_SetBaoDiTalentBag> {
 public:
  std::vector<Ref<Button>> page_btns;  ///< by the talents' kinds
  Ref<Object> grid;
  Ref<Object> im_selectLight;
  Ref<Label> tx_title, tx_des;
  Ref<Object> obj_tips;  ///< in place of the description while nothing is selected
  Ref<UI_RecomendScroll> ui_RecomendScroll;
  Ref<Button> btn_select, btn_clear;

  static constexpr int kToChoose = -1;
  /// To choose: on the page of the talent that is chosen, or else the one that was open last. A kind of
  /// talents: only to look at them.
  void CallBag(int kind);
  void BtnCloseSet();
  void PageSet(int kind);
  void SelectMe(int talentLine);
  void BtnSelect();
  void BtnClearSelect();

 private:
  void CreatHead(int talentLine);
  void Cloud_SetBaoDiTalent(int talentLine);

  int _selectTalentBoxPage = 0;
  int selected_ = -1;  ///< row
};

}  // namespace game
