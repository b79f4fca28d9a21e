// The icon of a weapon: in the bag, with a hero, and where weapons are chosen to be used up.
#pragma once

#include <string>
#include <vector>

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// Where the icon of a weapon is, which decides what a press does.
enum class WeaponPlace {
  inAllBag,  ///< of all weapons
  inBag,     ///< to choose from for a hero
  inTeam,    ///< with a hero of the player
  inStore,   ///< not the player's
  inLevelUp,
  inJingLian,  ///< both: to be used up
};

class UI_WeaponHead final : public Behaviour {
 public:
  std::string weaKey;
  WeaponPlace status = WeaponPlace::inAllBag;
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
  Ref<Object> finer;       ///< there is one in the bag that the hero could carry

  /// Shows a weapon of the player, as it is now.
  void ShowWeapon(const std::string& key);
  void OnClick();
  /// Of a hero's weapon: straight to those that the hero could carry instead.
  void ChooseAnother();
  void ToLock() { setGray(true); }
  void ToOpen() { setGray(false); }
  void ResetLockStatus();
  void ResetShowJingLianLevelImage();
  void SetDeviceSlot();
  void MarkFiner();
  void CallEF_Change();
  /// Gives this weapon to the hero who is selected on the team screen, instead of the one that was pressed
  /// there.
  void ChangeMeToTeam();
  /// Some guides come with the first weapon of a kind, and never again.
  static void ShowGuide(int guide);

 protected:
  void started() override;

 private:
  void setGray(bool gray);
  Routine clickWhenSaved();
};

}  // namespace game
