// A weapon in detail, with what can be done to it. The lobby has two of these: beside the second one, which
// shows what a hero carries, the first compares.
#pragma once

#include <string>
#include <vector>

#include "backend/client/slow_save.h"
#include "engine/ui/widgets.h"
#include "features/weapons/ui_weapon_head.h"
#include "features/weapons/weapon_texts.h"
#include "game.h"

namespace game {

class UI_DeviceHead;
class UI_LockManager;

struct WeaponEditParts {
  Ref<Object> bg_right;  ///< the panel itself, without what lies behind it
  Ref<Object> shade;     ///< darkens what lies behind; a press on it closes
  Ref<Object> attGrid;   ///< lines of what the weapon has
  Ref<Label> tx_owner, tx_title, tx_type, tx_cost, tx_level, tx_atkMode, tx_target;
  Ref<Object> levelBetter, levelWorse, costBetter, costWorse;  ///< than the other weapon
  Ref<Object> im_atkModeContrast, im_targetContrast;           ///< differ from the other weapon
  Ref<Image> weaponIcon, weaponBigQualityBG;
  std::vector<Ref<Object>> im_jing;  ///< a mark for each refining
  std::vector<Ref<UI_DeviceHead>> devSlots;
  std::vector<Ref<Object>> mask_slots;  ///< cover them while changes are being saved
  Ref<Object> ef_change;                ///< plays over a slot with another shape
  Ref<UI_LockManager> myLock;
  Ref<Button> btn_change, btn_changeGo;  ///< for another weapon; gives the hero this one
  Ref<Button> btn_levelup, btn_jingLian, btn_entryChange;
  Ref<Object> btn_close;    ///< gone beside a page, which would be left with a hole
  Ref<Object> tx_goesBack;  ///< tells what happens to the weapon that the hero carries
};

class UI_WeaponEdit final : public Behaviour, public WeaponEditParts, public WeaponTexts {
 public:
  bool IAmConstrat = false;  ///< shows what the other one compares with

  std::string selectWeaKey;                    ///< the weapon; what others own has a key, too
  WeaponPlace status = WeaponPlace::inAllBag;  ///< of its icon
  Ref<UI_WeaponHead> selectWeaCom;             ///< the icon that was pressed
  int _selectWeaLine = 0, _selectQualityID = 0, _selectTypeID = 0, _selectWeaLevel = 1;
  AttributeMap attName_attSave;  ///< what the weapon has

  /// `frmAni`: shows anew what is open already, after a change.
  void CallAndResetWeaponEdit(const Ref<UI_WeaponHead>& icon, bool frmAni);
  /// A weapon of somebody else, from its values, those of its devices, and its slots.
  void CallAndResetWeaponEdit_InputData(const std::string& weaKey, const AttributeMap& weapon,
                                        const OrderedMap<std::string, AttributeMap>& devices,
                                        const OrderedMap<int, std::string>& slots);
  /// A new weapon of a row, as nobody owns it.
  void CallAndResetWeaponEdit_NotDataNotKey(int weaLine, int quality);
  /// Closes it, and sets the bar of resources back.
  void BtnCloseCheckGoldExpPannel();

  void BtnChangeWeapon();
  void ChangeMeToTeam();
  void BtnLevelUp();
  void BtnJingLian();
  void BtnEntryChange();

  // Device slots, 0 to 2
  /// While a save of devices takes long.
  void ShowMask_Slot() { coverSlots(true); }
  void HideMask_Slot() { coverSlots(false); }
  void CallEF_Change(int slot);

 protected:
  void started() override;
  void frame() override;

 private:
  void open();
  void setWeapon(const std::string& key, const AttributeMap& attributes);
  /// Its lines, and what fits into its slots.
  void showAll(std::vector<WeaponLine> lines, const OrderedMap<int, std::string>* slots,
               const OrderedMap<std::string, AttributeMap>& devices);
  void ShowBase();
  void ResetShowJingLianLevelImage();
  void SetDeviceSlot(const OrderedMap<int, std::string>* slots,
                     const OrderedMap<std::string, AttributeMap>& devices);
  /// A line for what each device does.
  void SetDevATT(const OrderedMap<std::string, AttributeMap>& devices, std::vector<WeaponLine>& lines) const;
  void SetBtnActive();
  void coverSlots(bool covered);
  /// The weapon to compare with; nothing for the second panel and for weapons that nobody chooses from.
  Ref<UI_WeaponEdit> other() const;

  SlowSave slowSave_;  ///< of devices
};

}  // namespace game
