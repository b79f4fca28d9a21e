// The icon of a device, and the slot of a weapon that it can be in.
#pragma once

#include <string>

#include "data/state/weapons_state.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_WeaponEdit;

/// Where the icon of a device is, which decides what a press does.
enum class DevicePlace {
  inAllBag,  ///< of all devices
  inBag,     ///< to choose from for a slot
  inTeam,    ///< in a slot
  isSlot,    ///< a free one: no device
  inBattle,  ///< among what was won
  synBag,    ///< to choose from for a merge
  readySyn,  ///< to be merged
};

class UI_DeviceHead final : public Behaviour {
 public:
  DevicePlace status = DevicePlace::inAllBag;
  std::string devKey;  ///< empty for a free slot
  int _devLine = 0, _qualityID = 0, _myLevel = 1;
  int _mySlotID = 0, _slotShapeID = 0;  ///< of a slot

  Ref<Label> tx_level, tx_title;
  Ref<Image> im_icon, im_qualityBG;
  Ref<Image> im_shapeBG;  ///< the shape of the device or the slot
  Ref<Object> im_lock, redPoint, grayOBJ;
  Ref<Object> obj_close;   ///< a press takes it back
  Ref<Object> closedSlot;  ///< tells which level opens it

  /// Shows a device of the player, as it is now.
  void ShowDevice(const std::string& key);
  /// Shows a slot from its text, "shape=device"; empty when it isn't open. The device is one of `devices`.
  void SetSlotDataAndShow(const std::string& slot, const OrderedMap<std::string, AttributeMap>& devices);
  /// Shows a slot as it is now. A weapon that has just got one shows it twice.
  void ShowSlotAnew();
  void OnClick();
  /// Of a slot: the details of the weapon that has it. Two weapons are shown while they are compared.
  UI_WeaponEdit& weapon() const;
  void ToLock() { setGray(true); }
  void ToOpen() { setGray(false); }
  void ResetLockStatus();

 protected:
  void started() override;

 private:
  void explain();
  void setGray(bool gray);
  void showKey(const std::string& key, float level);
};

}  // namespace game
