// The bag of devices that are in no weapon: all of them, or those to choose from for a slot.
#pragma once

#include <string>

#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_DeviceHead;

class UI_DeviceBag final : public OnlyOne<UI_DeviceBag> {
 public:
  bool iAmOpen = false;
  int _slotID = 0, _shapeID = 0;  ///< the slot that gets a device
  bool isNullSlot = false;        ///< it was free

  Ref<Object> bagGrid;
  Ref<UI_DeviceHead> headDeviceCach;  ///< the template of all icons of devices
  Ref<Object> btn_notHaveToGetWay;    ///< shown when there is no device at all
  Ref<Button> btn_breakMore;
  Ref<Label> tx_title;
  Ref<Image> im_shape;
  Ref<Button> btn_wash;  ///< gives a free slot another shape
  Ref<Label> tx_about;   ///< what devices are for; of a slot: that none of them fits
  Ref<Object> foot;      ///< what can be done to many of them
  Ref<Object> tx_hold;   ///< how to read about one that is to be chosen

  /// All of them, from the lobby.
  void BtnOpenSet();
  /// Those that fit into a slot first, the finest first; the others are grey.
  void CallMe(const Ref<UI_DeviceHead>& slot);
  void CloseMe();
  /// To the bag when a case waits there to be opened, else tells where to get one.
  void GetDevices();
  /// Shows what is in the bag now.
  void ResetShow();

  /// Puts a device into the slot. What was in it goes into the bag.
  void FitIn(const std::string& devKey);
  /// Takes the device out of a slot.
  void DownToBag(const Ref<UI_DeviceHead>& slot);
  void CallWashPop();

 protected:
  void created() override;

 private:
  void open();
  /// A weapon can have only one such device, and has it in another slot.
  bool B_HaveOnlyEquipOnesDev(int devLine) const;
  void putInto(int slotID, const std::string& devKey);
  void showWeaponAnew();
  void WeaponDevWash();

  int weaTypeID_ = -1;       ///< -1: all are shown
  Ref<UI_DeviceHead> slot_;  ///< the icon that was pressed
};

}  // namespace game
