// Rewriting one of a weapon's entries: the player pays for a proposal, and then takes or leaves it.
#pragma once

#include <string>

#include "data/account/belongings.h"
#include "data/records/weapons.h"
#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_WeaponEntryChange final : public OnlyOne<UI_WeaponEntryChange> {
 public:
  std::string selectWeaKey;
  std::string selectAttName;  ///< the entry that is rewritten

  TableRef<WeaponEntryDataClass> DataEntry;
  Ref<Object> grid;                ///< a row for each entry; the first is the template
  Ref<Image> im_head, im_Quality;  ///< the weapon
  Ref<Label> tx_WeaName;
  Ref<Label> tx_needItem1, tx_needItem2;  ///< gold and ink
  Ref<Button> btn_goChange;
  Ref<Object> ef_doing;     ///< strikes out the entry or the proposal that another one replaces
  Ref<Object> checkPannel;  ///< the proposal beside what it would replace
  Ref<Label> tx_checkedEntry, tx_oldEntry;
  Ref<Slider> sc_checkedEntry, sc_oldEntry;
  Ref<Object> canGetShowPannel, canGetGrid;  ///< what can come

  /// For the weapon that is shown in detail.
  void CallMe();
  void BtnCleseMe();
  void Btn_Cloud_GetNewEntry();
  void Btn_Cloud_ChangeNewEntry();
  void BtnPopCancleNewEntry();
  void BtnShowCanGet();
  /// What can come at a place of a weapon's entries, instead of another one or beside all.
  void ShowCanGetEntrys(const std::string& weaKey, int place, const std::string& replaced);
  void BtnCloseCanGetShowSet();

 private:
  void showEntries();
  void SelectSet(int place);
  /// The proposal that was paid for before the player left.
  void showUndecided();
  Routine showNewEntry(std::string entry);
  /// Nothing can be pressed meanwhile.
  Routine CallEffect();
  /// Shows a proposal beside what it would replace.
  void OverSet_GoChangeEntry(const std::string& entry, float value);
  /// How strong an entry is for its kind, among those that can come in place of another.
  void ShowProGress(Slider& bar, int place, const std::string& replaced, const std::string& entry,
                    float value) const;
  void OverSet_WeaponEntryChange_SetNewEntry();
  void CancleNewEntry();
  void closeProposal();

  int _selectID = 0;  ///< place of the entry that is rewritten
  RoutineHandle resting_;
};

}  // namespace game
