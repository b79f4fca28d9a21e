/*
 * Shows one device in detail and lets it be raised, taken out, exchanged, broken up or reset.
 * CallAndReset remembers the pressed icon, its key and its status, and the status decides which
 * buttons there are and how the panel opens and closes. LevelUp changes the local state at once,
 * notes the new level for the service and then draws everything again through CallAndReset.
 * Closing the panel calls SendChanges.
 */
#include "features/weapons/ui_device_edit.h"

#include "backend/play_fab_manager.h"
#include "data/save_manager.h"
#include "engine/base/numbers.h"
#include "engine/base/value_in.h"
#include "engine/content/description.h"
#include "features/roster/ui_lock_manager.h"
#include "features/roster/ui_team_edit.h"
#include "features/weapons/device_texts.h"
#include "features/weapons/ui_device_bag.h"
#include "features/weapons/ui_weapon_edit.h"
#include "features/weapons/ui_weapon_head.h"
#include "lobby/lobby_manager.h"
#include "rules/device_levels.h"
#include "rules/item_rows.h"
#include "ui/audio_control.h"
#include "ui/box_parts.h"
#include "ui/item_cell.h"
#include "ui/lg.h"
#include "ui/sounds.h"
#include "ui/ui_gold_exp_pannel.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_com.h"

namespace game {

namespace {
constexpr float kEffect = 3;  ///< seconds

/// A term; empty when a device can rise from this level.
std::string whyNotRaised(int quality, int level) {
  // The highest level is tested first, so no price is asked for a level beyond it. Below it,
  // owning exactly the oil that is needed is enough.
  if (level >= kHighestDeviceLevel) return "L_levelisfullnotup";
  return owned(kDeviceOil) < LevelUpNeed(quality, level) ? "L_needitemno" : "";
}
}  // namespace

BEHAVIOUR(UI_DeviceEdit) {
  FIELD(tx_title);
  FIELD(tx_des);
  FIELD(tx_shapeName);
  FIELD(tx_level);
  FIELD(im_devIcon);
  FIELD(im_qualityBG);
  FIELD(tx_need);
  FIELD(lvUpObj);
  FIELD(ts_levelIsFull);
  FIELD(ts_onlyEditOne);
  FIELD(ef_levelUIp);
  FIELD(btn_levelup);
  FIELD(btn_down);
  FIELD(btn_change);
  FIELD(btn_break);
  FIELD(btn_reset);
  FIELD(myLock);
  ACTION(BtnCloseCheckGoldExpPannel);
  ACTION(LevelUp);
  ACTION(BtnDown);
  ACTION(BtnChange);
  ACTION(CallBreakPop);
  ACTION(CallResetPop);
}

void UI_DeviceEdit::CallAndReset(const Ref<UI_DeviceHead>& device, bool frmLvup) {
  const SaveManager& save = *SaveManager::me;
  selectDevCom = device;
  selectDevKey = device->devKey;
  status = device->status;
  // The key must be known to the state, as `at` throws otherwise.
  const AttributeMap& attributes = save.dic_DevKey_Att.at(selectDevKey);
  const DeviceDataClass& row = (*save.dataDeviceM)[device->_devLine];
  const int level = truncated(attributes.at("level"));

  // A refresh after a level-up skips all this; the panel is open already and must not be opened or
  // heard a second time.
  if (!frmLvup) {
    if (status == DevicePlace::inBattle)
      UIManager::uiManager->SetChildOpenPannel(object());
    else
      UIManager::uiManager->SetOpenPannel_LastSibling(object());
    // There may be no lobby around this panel, and then there is no bar to switch to oil either.
    const Ref<UI_GoldExpPannel> resources = LobbyManager::me ? LobbyManager::me->goldExpCom : nullptr;
    if (resources) resources->Show_SetDIYNoneANI(kDeviceOil, 0, 0);
    AudioControl::me->GoGUIAudioFormChild(sounds::kDeviceBench);
  }
  im_devIcon->sprite = Lookups::GetDeviceSprite(row.icon);
  im_qualityBG->shape = "cell quality " + std::to_string(device->_qualityID);
  tx_title->text = LG::St(row.name);
  tx_title->color = Lookups::QualityColor(device->_qualityID);
  tx_shapeName->text = DeviceTexts::GetShapeName(row.shapeID);
  tx_level->text = LG::St("L_level") + std::to_string(level) + " / " + std::to_string(kHighestDeviceLevel);
  ts_onlyEditOne->setActive(row.b_onlyEquipOne);
  // Has to run before the next two calls: the description and ResetNeedShow both ask whether
  // btn_levelup is active.
  setButtons();
  tx_des->text = DeviceTexts::DevDesBR(attributes, selectDevKey, btn_levelup->object().activeSelf());
  ResetNeedShow(level);
  myLock->ResetLockStatus(selectDevKey);
}

void UI_DeviceEdit::setButtons() {
  // A device in a weapon can be raised, taken out, exchanged and reset; one in the whole bag can
  // be raised, broken up and reset. Anywhere else the panel is only for reading.
  const bool isInWeapon = status == DevicePlace::inTeam, isInBag = status == DevicePlace::inAllBag;
  btn_levelup->object().setActive(isInWeapon || isInBag);
  btn_down->object().setActive(isInWeapon);
  btn_change->object().setActive(isInWeapon);
  btn_break->object().setActive(isInBag);
  btn_reset->object().setActive(isInWeapon || isInBag);
  // Level 1 is what a reset leads to, so there is nothing to undo there.
  btn_reset->clickable = selectDevCom->_myLevel > 1;
  const bool isFree = valueIn(SaveManager::me->dic_devKey_LockStatus, selectDevKey) != 1;
  showReady(btn_break, isFree, "button danger");
  showReady(btn_reset, isFree, "button secondary");
  myLock->object().setActive(status != DevicePlace::inBattle);
}

void UI_DeviceEdit::ResetNeedShow(int level) {
  const bool isHighest = level >= kHighestDeviceLevel, canRise = btn_levelup->object().activeSelf();
  // At most one of the two is shown: the price below the highest level, the note at it. Where the
  // device can't be raised at all, both are hidden.
  lvUpObj->setActive(canRise && !isHighest);
  ts_levelIsFull->setActive(canRise && isHighest);
  showCost(*tx_need, kDeviceOil, LevelUpNeed(selectDevCom->_qualityID, level));
  showReady(btn_levelup, whyNotRaised(selectDevCom->_qualityID, level).empty());
}

void UI_DeviceEdit::BtnCloseCheckGoldExpPannel() {
  UI_TeamEdit::SendChanges();
  if (LobbyManager::me) LobbyManager::me->goldExpCom->Show_Gold_Diamond();
  // Must match the way CallAndReset opened the panel: as a child in battle, on its own elsewhere.
  if (status == DevicePlace::inBattle)
    UIManager::uiManager->SetChildClosePannel(object());
  else
    UIManager::uiManager->SetClosePannel(object());
}

void UI_DeviceEdit::LevelUp() {
  SaveManager& save = *SaveManager::me;
  AttributeMap& device = save.dic_DevKey_Att.at(selectDevKey);
  const int level = truncated(device.at("level"));
  // Level and oil are checked here once more, and the player is told what stands in the way.
  if (const std::string why = whyNotRaised(selectDevCom->_qualityID, level); !why.empty())
    return UIManager::uiManager->CallPrompt(LG::St(why), kPlainToast);

  // The price is that of the level before the rise: going from 4 to 5 costs LevelUpNeed for 4. The
  // state and the service then get the same new level.
  save.SetItemToLocal(kDeviceOil, LevelUpNeed(selectDevCom->_qualityID, level), false, false);
  setDeviceLevel(device, level + 1);
  PlayFabManager::me->AddDevLevelUpReadyDic(selectDevKey, level + 1);

  AudioControl::me->GoGUIAudioFormChild(sounds::kWorking);
  // Switching it off and on starts the effect from the beginning when it is still running.
  ef_levelUIp->setActive(false);
  ef_levelUIp->setActive(true);
  // The earlier timer would cut the new effect short: after clicks at 0 and 2 seconds it now ends
  // at 5 and not at 3.
  co_efOff.stop();
  co_efOff = later(kEffect, [this] { ef_levelUIp->setActive(false); });
  // Comes before CallAndReset, because the icon's _myLevel is brought up to date here and
  // setButtons reads it. After a rise from 1 to 2 this makes the reset clickable.
  showOthersAnew();
  CallAndReset(selectDevCom, true);
}

void UI_DeviceEdit::showOthersAnew() {
  // In a weapon the device also counts for the weapon's panel, so that is drawn along with the
  // slot. Elsewhere the icon alone is enough.
  if (status == DevicePlace::inTeam) {
    UI_WeaponEdit& weapon = selectDevCom->weapon();
    weapon.CallAndResetWeaponEdit(weapon.selectWeaCom, true);
    selectDevCom->ShowSlotAnew();
  } else {
    selectDevCom->ShowDevice(selectDevKey);
  }
}

void UI_DeviceEdit::BtnDown() {
  UI_DeviceBag::me->DownToBag(selectDevCom);
  BtnCloseCheckGoldExpPannel();
  // Comes after the closing, which has just set the bar to gold and diamonds.
  LobbyManager::me->goldExpCom->Show_YunTie();
}

void UI_DeviceEdit::BtnChange() {
  UI_DeviceBag::me->CallMe(selectDevCom);
}

}  // namespace game
