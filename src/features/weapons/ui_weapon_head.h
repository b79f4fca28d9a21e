// The icon of a weapon: in the bag, with a hero, and where weapons are chosen to be used up.
#pragma once

#include <string>
#include <vector>

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_WeaponHead final : public Behaviour {
 public:
  std::string weaKey;
  /// Where it is, which decides what a press does: "inTeam" with a hero of the player, "inStore" with one for
  /// sale, "inBag" to choose from for a hero, "inAllBag" in the bag of all, "inLevelUp" and "inJingLian" to
  /// be used up.
  std::string status;
  std::string havedChKey;  ///< the hero who carries it
  int _qualityID = 0, _typeID = 0, _level = 1;
  bool b_lockMe = false;  ///< grey: can't be chosen

  Ref<Label> tx_title, tx_cost, tx_level;
  Ref<Image> weaponIcon, qualityBG;
  std::vector<Ref<Object>> im_jing;  ///< one mark for each refining
  std::vector<Ref<Image>> devSlots;  ///< open device slots: dark while they are free
  Ref<Object> im_lock, redPoint, grayOBJ;
  Ref<Object> selecMeOBJ;  ///< chosen to be used up
  Ref<Label> tx_eatMeExp;  ///< what it brings then
  Ref<Object> ef_change;   ///< plays when the hero gets another weapon

  /// Shows a weapon of the player, as it is now.
  void ShowWeapon(const std::string& key);
  void OnClick();
  void ToLock() { setGray(true); }
  void ToOpen() { setGray(false); }
  void ResetLockStatus();
  void ResetShowJingLianLevelImage();
  void SetDeviceSlot();
  void CallEF_Change();
  /// Gives this weapon to the hero who is selected on the team screen, instead of the one that was pressed
  /// there.
  void ChangeMeToTeam();

 protected:
  void started() override;

 private:
  void setGray(bool gray);
  Routine clickWhenSaved();
};

}  // namespace game
