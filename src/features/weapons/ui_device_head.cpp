/*
 * Draws one device, or one slot of a weapon, and sends a click on it to the right place.
 * ShowDevice draws a device by its key and SetSlotDataAndShow a slot from its text; both use
 * showKey, which takes row and quality out of the key and keeps them for others to read. The
 * status decides what a click does: open the bag or the device's panel, fit the device in, or move
 * it for synthesis. For a loose device the owner sets the status before calling ShowDevice.
 */
#include "features/weapons/ui_device_head.h"

#include "data/state/weapons_state.h"
#include "data/tables.h"
#include "engine/base/numbers.h"
#include "engine/base/text.h"
#include "engine/content/description.h"
#include "features/weapons/device_texts.h"
#include "features/weapons/ui_device_bag.h"
#include "features/weapons/ui_device_edit.h"
#include "features/weapons/ui_device_synthetic.h"
#include "features/weapons/ui_weapon_edit.h"
#include "lobby/lobby_manager.h"
#include "rules/weapon_levels.h"
#include "ui/lg.h"
#include "ui/ui_description.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(UI_DeviceHead) {
  FIELD(_mySlotID);
  // The parts from here on may be absent from an icon, but showKey still needs the level, icon and
  // quality, and a slot needs closedSlot and the shape as well.
  FIELD(tx_level).optional();
  FIELD(tx_title).optional();
  FIELD(im_icon).optional();
  FIELD(im_qualityBG).optional();
  FIELD(im_shapeBG).optional();
  FIELD(im_lock).optional();
  FIELD(redPoint).optional();
  FIELD(grayOBJ).optional();
  FIELD(obj_close).optional();
  FIELD(closedSlot).optional();
}

void UI_DeviceHead::started() {
  if (const Ref<Button> button = object().get<Button>()) button->onClick.add(*this, [this] { OnClick(); });
}

void UI_DeviceHead::ShowDevice(const std::string& key) {
  // Comes first, because the lines below use the _devLine, _qualityID and devKey that it sets.
  showKey(key, WeaponsState::me->dic_DevKey_Att.at(key).at("level"));
  const DeviceDataClass& row = (*Tables::me->dataDeviceM)[_devLine];
  im_shapeBG->sprite = Lookups::DeviceShapeBG(row.shapeID);
  if (tx_title) {
    tx_title->text = LG::St(row.name);
    tx_title->color = Lookups::QualityColor(_qualityID);
  }
  if (obj_close) obj_close->setActive(status == DevicePlace::readySyn);
  ResetLockStatus();
  explain();
}

/// Elsewhere a click opens the device's panel, and this has nothing to add.
void UI_DeviceHead::explain() {
  const Ref<UI_Description> description = object().get<UI_Description>();
  if (!description) return;
  // In these three places a click moves the device, so its text is offered by the description,
  // which can also lead on to the device's panel.
  const bool isMovedByClick =
      status == DevicePlace::inBag || status == DevicePlace::synBag || status == DevicePlace::readySyn;
  description->b_lock = !isMovedByClick;
  if (!isMovedByClick) return;
  description->des = DeviceTexts::Describe(WeaponsState::me->dic_DevKey_Att.at(devKey), devKey);
  description->heldHere = [] { return true; };
  description->opensInstead = [this] { UI_DeviceEdit::me->CallAndReset(*this, false); };
}

void UI_DeviceHead::showKey(const std::string& key, float level) {
  const std::vector<int> parts = KeyLists::StringToIntList(key);
  devKey = key;
  // A key with the numbers 12 and 3 means table row 12 and quality 3. `at` throws when either is
  // lacking.
  _devLine = parts.at(0);
  _qualityID = parts.at(1);
  _myLevel = truncated(level);
  im_icon->sprite = Lookups::GetDeviceSprite((*Tables::me->dataDeviceM)[_devLine].icon);
  im_qualityBG->shape = "cell quality " + std::to_string(_qualityID);
  tx_level->text = LG::St("L_level") + std::to_string(_myLevel);
}

// An empty text is a closed slot, "1=null" an open one of shape 1 without a device, and "1=" with
// a known key a filled one. The status starts as isSlot and becomes inTeam only in the last case.
void UI_DeviceHead::SetSlotDataAndShow(const std::string& slot,
                                       const OrderedMap<std::string, AttributeMap>& devices) {
  closedSlot->setActive(slot.empty());
  im_shapeBG->object().setActive(!slot.empty());
  status = DevicePlace::isSlot;
  // Clears what an earlier device left behind, since others tell a free slot by its empty key.
  devKey.clear();
  const std::vector<std::string> parts = split(slot, '=');
  // "null" is not among the devices, so a free slot gives no device here, and neither does a key
  // that isn't known.
  const AttributeMap* const device = parts.size() < 2 ? nullptr : devices.find(parts[1]);
  for (const Ref<Object>& part : {Ref<Object>(im_icon->object()), Ref<Object>(im_qualityBG->object()),
                                  Ref<Object>(tx_level->object())}) {
    part->setActive(device);
  }
  if (slot.empty()) {
    closedSlot->getBelow<Label>()->text = LG::St("L_level") + std::to_string(levelOfSlot(_mySlotID));
    // Leaves before the shape is read: an empty text has no number, and std::stoi would throw.
    return;
  }
  _slotShapeID = std::stoi(parts[0]);
  im_shapeBG->sprite = Lookups::DeviceShapeBG(_slotShapeID);
  if (!device) return;
  status = DevicePlace::inTeam;
  showKey(parts[1], device->at("level"));
}

void UI_DeviceHead::ShowSlotAnew() {
  const WeaponsState& save = *WeaponsState::me;
  // Reads the slot's text from the state, so a change must have been written there before this is
  // called.
  SetSlotDataAndShow(save.dic_WeaKey_SlotID_DevKey.at(weapon().selectWeaKey).at(_mySlotID),
                     save.dic_DevKey_Att);
}

UI_WeaponEdit& UI_DeviceHead::weapon() const {
  // A slot belongs to the weapon panel it lies in; an icon outside of any uses the lobby's.
  const Ref<UI_WeaponEdit> around = object().getAbove<UI_WeaponEdit>();
  return around ? *around : *LobbyManager::me->ui_WeaponEdit;
}

void UI_DeviceHead::OnClick() {
  // The mark goes away with any click, even one that leads nowhere.
  if (redPoint) redPoint->setActive(false);
  if (status == DevicePlace::inBattle) return UI_DeviceEdit::me->CallAndReset(*this, false);
  if (status == DevicePlace::synBag) return UI_DeviceSynthetic::me->UpToSyn(devKey);
  if (status == DevicePlace::readySyn) return UI_DeviceSynthetic::me->DownToSynBag(devKey);
  const bool isOfSlot = status == DevicePlace::inTeam || status == DevicePlace::isSlot;
  // The slots of a weapon in the store can be looked at but not used.
  if (isOfSlot && weapon().status == WeaponPlace::inStore) return;
  // isOfSlot is tested first, because icons that aren't slots may have no closedSlot. The prompt
  // names the level that the slot needs.
  if (isOfSlot && closedSlot->activeSelf()) {
    const std::string level = std::to_string(levelOfSlot(_mySlotID));
    return UIManager::uiManager->CallPrompt(KeyStrings::ReplaceF1(LG::St("L_slot_closed"), level),
                                            kLongToast);
  }
  // By now the slot is open: a free one asks the bag for a choice, and a filled one shows its
  // device. A device in that choice goes straight into the slot.
  if (status == DevicePlace::isSlot) {
    UI_DeviceBag::me->CallMe(*this);
  } else if (status == DevicePlace::inBag) {
    UI_DeviceBag::me->FitIn(devKey);
  } else if (status == DevicePlace::inTeam || status == DevicePlace::inAllBag) {
    UI_DeviceEdit::me->CallAndReset(*this, false);
  }
}

void UI_DeviceHead::ResetLockStatus() {
  if (!im_lock) return;
  const int* const lock = WeaponsState::me->dic_devKey_LockStatus.find(devKey);
  // Having no entry counts as unlocked, as does any value but 1.
  im_lock->setActive(lock && *lock == 1);
}

void UI_DeviceHead::setGray(bool gray) {
  if (grayOBJ) grayOBJ->setActive(gray);
  // A grey icon takes no clicks either, and gets them back when it is no longer grey.
  if (const Ref<Button> button = object().get<Button>()) button->clickable = !gray;
}

}  // namespace game
