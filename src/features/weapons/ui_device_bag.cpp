/*
 * Shows the loose devices in a grid and moves devices between that bag and the slots of a weapon.
 * BtnOpenSet shows the whole bag and CallMe the choice for one slot; weaTypeID_ tells the two
 * apart, and both pass through open to ResetShow. FitIn and DownToBag change the state through
 * putInto, which also notes the change for the service, and then draw the weapon again. FitIn
 * relies on the slot that CallMe has remembered.
 */
#include "features/weapons/ui_device_bag.h"

#include <algorithm>

#include "backend/play_fab_manager.h"
#include "data/state/items_state.h"
#include "data/state/weapons_state.h"
#include "data/tables.h"
#include "engine/content/description.h"
#include "features/forge/ui_once_break.h"
#include "features/roster/ui_team_edit.h"
#include "features/weapons/ui_device_edit.h"
#include "features/weapons/ui_device_head.h"
#include "features/weapons/ui_weapon_edit.h"
#include "features/weapons/ui_weapon_head.h"
#include "lobby/lobby_guide_point.h"
#include "lobby/lobby_manager.h"
#include "rules/device_levels.h"
#include "rules/item_rows.h"
#include "ui/audio_control.h"
#include "ui/box_parts.h"
#include "ui/filled_list.h"
#include "ui/item_cell.h"
#include "ui/lg.h"
#include "ui/sounds.h"
#include "ui/ui_effect_manager.h"
#include "ui/ui_get_way.h"
#include "ui/ui_gold_exp_pannel.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

// Stands in a slot's text where a device's key would be, as in "2=null" for a free slot of shape
// 2.
const char kNone[] = "null";
constexpr int kFittedEffect = 19;

struct LooseDevice {
  std::string key;
  bool fits;
  int quality;
};

/// Those that fit into a slot first, the finest first. `weaTypeID` -1: there is no slot, all do.
std::vector<LooseDevice> Sort(int devShapeID, int weaTypeID) {
  std::vector<LooseDevice> devices;
  for (const std::string& key : WeaponsState::me->list_HaveDevice) {
    // The first number of a key is the device's table row, the second its quality.
    const std::vector<int> parts = KeyLists::StringToIntList(key);
    const bool fits =
        weaTypeID < 0 || fitsSlot((*Tables::me->dataDeviceM)[parts.at(0)], devShapeID, weaTypeID);
    devices.push_back({key, fits, parts.at(1)});
  }
  // Devices that don't fit keep their order in the list, as do equals. Fitting ones of quality 2
  // and 5 and a misfit of quality 6 come out as 5, 2, 6.
  std::ranges::stable_sort(devices, [](const LooseDevice& a, const LooseDevice& b) {
    return a.fits != b.fits ? a.fits : a.fits && a.quality > b.quality;
  });
  return devices;
}

}  // namespace

BEHAVIOUR(UI_DeviceBag) {
  FIELD(bagGrid);
  FIELD(headDeviceCach);
  FIELD(btn_notHaveToGetWay);
  FIELD(btn_breakMore);
  FIELD(tx_title);
  FIELD(im_shape);
  FIELD(btn_wash);
  FIELD(tx_about);
  FIELD(foot);
  FIELD(tx_hold);
  ACTION(BtnOpenSet);
  ACTION(CloseMe);
  ACTION(GetDevices);
  ACTION(CallWashPop);
}

void UI_DeviceBag::created() {
  OnlyOne::created();
  // The template itself must not show up as an icon; ResetShow hands it to fillList for the cells.
  headDeviceCach->object().setActive(false);
}

void UI_DeviceBag::BtnOpenSet() {
  // Has to be set before open, because ResetShow chooses the mode by it. _shapeID may still be
  // that of an earlier slot, but Sort ignores it when the type is negative.
  weaTypeID_ = -1;
  im_shape->object().setActive(false);
  btn_wash->object().setActive(false);
  foot->setActive(true);
  tx_title->text = LG::St("L_lobby_devices");
  open();
}

void UI_DeviceBag::CallMe(const Ref<UI_DeviceHead>& slot) {
  slot_ = slot;
  weaTypeID_ = slot->weapon()._selectTypeID;
  _shapeID = slot->_slotShapeID;
  _slotID = slot->_mySlotID;
  isNullSlot = slot->devKey.empty();
  im_shape->object().setActive(true);
  im_shape->sprite = Lookups::DeviceShapeBG(_shapeID);
  // Only a free slot can be given another shape, so the button is hidden when a device is in it.
  btn_wash->object().setActive(isNullSlot);
  showReady(btn_wash, owned(kSlotFile) > 0, "button secondary");
  foot->setActive(false);
  tx_title->text = LG::St("L_device_choose");
  open();
}

void UI_DeviceBag::open() {
  iAmOpen = true;
  UIManager::uiManager->SetOpenPannel_LastSibling(object());
  AudioControl::me->GoGUIAudioFormChild(sounds::kPanel);
  bagGrid->setAnchoredPosition({0, 0});
  ResetShow();
}

void UI_DeviceBag::ResetShow() {
  const std::vector<LooseDevice> devices = Sort(_shapeID, weaTypeID_);
  fillList(bagGrid, headDeviceCach->object(), devices.size(), [&](const Object& cell, std::size_t i) {
    UI_DeviceHead& icon = *cell.get<UI_DeviceHead>();
    // The status goes first, because ShowDevice uses it to decide what the icon's description
    // does.
    icon.status = weaTypeID_ < 0 ? DevicePlace::inAllBag : DevicePlace::inBag;
    icon.ShowDevice(devices[i].key);
    if (devices[i].fits) {
      icon.ToOpen();
    } else {
      icon.ToLock();
    }
  });
  UI_OnceBreak::me->ShowWay(btn_breakMore, UI_OnceBreak::kDevices);
  btn_notHaveToGetWay->setActive(devices.empty());
  tx_hold->setActive(weaTypeID_ >= 0 && !devices.empty());
  // Fitting devices are sorted to the front, so if the first doesn't fit, none does.
  const bool noneFits = !devices.empty() && !devices[0].fits;
  tx_about->text = weaTypeID_ < 0 ? "L_device_about" : noneFits ? "L_device_nofit" : "";
}

void UI_DeviceBag::GetDevices() {
  constexpr int kCase = 27, kFirstOpenCase = 30, kLastOpenCase = 32;
  const auto isOpenCase = [](const auto& item) {
    return item.first >= kFirstOpenCase && item.first <= kLastOpenCase && item.second > 0;
  };
  // One case with a number from 30 to 32 and a count above 0 is enough to lead to the bag.
  if (std::ranges::any_of(ItemsState::me->dic_HaveItems, isOpenCase)) {
    LobbyGuidePoint::me->ShowGuide(kToBag);
  } else {
    UI_GetWay::me->CallSetMe(kCase);
  }
}

void UI_DeviceBag::CloseMe() {
  UI_TeamEdit::SendChanges();
  iAmOpen = false;
  // The bar of resources is set back only when the whole bag was open, not after a choice for a
  // slot.
  if (weaTypeID_ < 0) LobbyManager::me->goldExpCom->Show_Gold_Diamond();
  UIManager::uiManager->SetClosePannel(object());
}

bool UI_DeviceBag::B_HaveOnlyEquipOnesDev(int devLine) const {
  if (!(*Tables::me->dataDeviceM)[devLine].b_onlyEquipOne) return false;
  return std::ranges::any_of(slot_->weapon().devSlots, [&](const Ref<UI_DeviceHead>& slot) {
    // The slot being filled is left out, since its device is about to be replaced. The test for an
    // empty key matters because an emptied slot icon keeps its old _devLine.
    return slot->_mySlotID != _slotID && !slot->devKey.empty() && slot->_devLine == devLine;
  });
}

// Changes one slot in the state and notes each part of the change for the service. If slot 1 holds
// "2=A" and gets B, A joins the bag, B leaves it, the slot becomes "2=B" and the service is told
// "1=B". With kNone the old device only moves out.
void UI_DeviceBag::putInto(int slotID, const std::string& devKey) {
  PlayFabManager& backend = *PlayFabManager::me;
  const std::string& weapon = slot_->weapon().selectWeaKey;
  // A reference into the state, so the assignment further down changes the weapon itself.
  std::string& slot = WeaponsState::me->dic_WeaKey_SlotID_DevKey.at(weapon).at(slotID);
  const std::vector<std::string> shapeAndDevice = KeyLists::StringEqualToStringList(slot);
  if (const std::string& old = shapeAndDevice.at(1); old != kNone) {
    // Keeps a device from being listed in the bag twice.
    if (std::ranges::count(WeaponsState::me->list_HaveDevice, old) == 0)
      WeaponsState::me->list_HaveDevice.push_back(old);
    backend.AddDevLocationToReadyDic(old, "bag");
  }
  if (devKey != kNone) {
    std::erase(WeaponsState::me->list_HaveDevice, devKey);
    backend.AddDevLocationToReadyDic(devKey, "team");
  }
  slot = shapeAndDevice[0] + "=" + devKey;
  backend.AddDevToWeaponReadyDic(weapon, std::to_string(slotID) + "=" + devKey);
}

void UI_DeviceBag::showWeaponAnew() {
  UI_WeaponEdit& weapon = slot_->weapon();
  weapon.selectWeaCom->SetDeviceSlot();
  weapon.CallAndResetWeaponEdit(weapon.selectWeaCom, true);
  slot_->ShowSlotAnew();
  // The team's values depend on this weapon only while it is worn there.
  if (weapon.status == WeaponPlace::inTeam) UI_TeamEdit::me->ResetAtt(UI_TeamEdit::me->selectChKey);
}

void UI_DeviceBag::FitIn(const std::string& devKey) {
  if (B_HaveOnlyEquipOnesDev(KeyLists::StringToIntList(devKey).at(0))) {
    return UIManager::uiManager->CallPrompt(LG::St("L_tip_notsamezb"), kPlainToast);
  }
  putInto(_slotID, devKey);
  showWeaponAnew();
  CloseMe();
  // The bag may have been opened from the device's panel by BtnChange; that panel would go on
  // showing the device that was just replaced.
  UI_DeviceEdit::me->BtnCloseCheckGoldExpPannel();
  AudioControl::me->GoGUIAudioFormChild(sounds::kFitted);
  UIEffectManager::me->CallUIEffectFrmChild(kFittedEffect, slot_->object(), Vec3(0), 0.6f, 1);
}

// Works without the bag being open: it sets slot_ itself, because putInto and showWeaponAnew both
// take the weapon from it.
void UI_DeviceBag::DownToBag(const Ref<UI_DeviceHead>& slot) {
  slot_ = slot;
  putInto(slot->_mySlotID, kNone);
  showWeaponAnew();
}

}  // namespace game
