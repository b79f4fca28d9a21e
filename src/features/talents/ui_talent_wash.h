// Talent cores go into the slots of heroes and come out again.
#pragma once

#include <string>

#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// Asks which core goes into the slot that was pressed. The player's cores are listed anew at each opening:
/// those that suit the hero first, then the finest.
class UI_TalentWash final : public OnlyOne<UI_TalentWash> {
 public:
  bool b_Opening = false;       ///< meanwhile a long press opens nothing
  std::string readyWashTalent;  ///< key of the chosen core; empty: none

  Ref<Image> im_targtRole;
  Ref<Label> tx_des, tx_nullTip;
  Ref<Object> bookGrid;
  Ref<Object> obj_goGetTalent;  ///< shown when there is no core at all
  Ref<Object> ts_selectLight;   ///< the ring around the chosen core
  Ref<Button> btn_goWash;

  void OpenSetHead();
  void BtnReadyTalentBackBag();
  void SelectOneTalentBook(const std::string& talentKey);
  void BtnGoWash();
  /// Asks whether to take the selected core out of its slot.
  void BtnDown();

 private:
  void listCores();
  void addCore(const std::string& talentKey, int count);
  /// "empty" for no core.
  void wash(const std::string& comesOut, const std::string& goesIn);
};

}  // namespace game
