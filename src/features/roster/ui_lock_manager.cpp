/*
 * Shows and toggles the lock of one item, whose kind is _typeID and whose identity is key.
 * ResetLockStatus() reads the state from the save data; ClickMe() flips it, writes it to the save
 * and to the changes kept in PlayFabManager, and then refreshes the other views that depend on it.
 * ResetLockStatus() has to come before a press, because it supplies the key that is written.
 */
#include "features/roster/ui_lock_manager.h"

#include <array>

#include "backend/calls/roster.h"
#include "backend/play_fab_manager.h"
#include "data/save_manager.h"
#include "engine/content/description.h"
#include "features/forge/ui_once_break.h"
#include "features/roster/ui_role_set.h"
#include "features/talents/ui_talent.h"
#include "features/weapons/ui_device_bag.h"
#include "features/weapons/ui_device_edit.h"
#include "features/weapons/ui_weapon_bag.h"
#include "features/weapons/ui_weapon_edit.h"
#include "features/weapons/ui_weapon_head.h"
#include "lobby/lobby_manager.h"
#include "ui/ui_description.h"
#include "ui/ui_description_manager.h"

namespace game {

namespace {

OrderedMap<std::string, int>& locksOf(int typeID) {
  SaveManager& save = *SaveManager::me;
  // The order is the type number: 0 heroes, 1 weapons, 2 talent cores, 3 devices. Any other number
  // makes at() throw.
  const std::array locks{&save.dic_chKey_LockStatus, &save.dic_weaKey_LockStatus,
                         &save.dic_talentID_LockStatus, &save.dic_devKey_LockStatus};
  return *locks.at(std::size_t(typeID));
}

}  // namespace

BEHAVIOUR(UI_LockManager) {
  FIELD(_typeID);
  FIELD(im_lock).optional();
  FIELD(im_unLock).optional();
}

void UI_LockManager::started() {
  object().get<Button>()->onClick.add(*this, [this] { ClickMe(); });
}

void UI_LockManager::ResetLockStatus(const std::string& newKey) {
  key = newKey;
  // A key without an entry counts as unlocked, and looking it up with find() adds none.
  const int* const status = locksOf(_typeID).find(key);
  show(status && *status == 1);
}

void UI_LockManager::show(bool locked) {
  b_lock = locked;
  if (im_lock) im_lock->setActive(locked);
  if (im_unLock) im_unLock->setActive(!locked);
}

void UI_LockManager::ClickMe() {
  show(!b_lock);
  PlayFabManager& backend = *PlayFabManager::me;
  backend.b_lockChge = true;
  // Assignment runs from right to left, so the save and the waiting change get the same value. The
  // bool is stored as 1 or 0, which is what ResetLockStatus() compares with.
  backend.readyDic_typeID_KeyOrLockStatus[_typeID][key] = locksOf(_typeID)[key] = b_lock;
  const calls::LockType type{_typeID};
  if (type == calls::LockType::Hero) UI_RoleSet::me->ShowWhetherHeStays();
  if (type == calls::LockType::Weapon && LobbyManager::me->ui_WeaponEdit->selectWeaCom) {
    LobbyManager::me->ui_WeaponEdit->selectWeaCom->ResetLockStatus();
    UI_OnceBreak::me->ShowWay(UI_WeaponBag::me->btn_breakMore, UI_OnceBreak::kWeapons);
  }
  if (type == calls::LockType::Device && UI_DeviceEdit::me->selectDevCom) {
    UI_DeviceEdit::me->selectDevCom->ResetLockStatus();
    UI_DeviceEdit::me->setButtons();
    UI_OnceBreak::me->ShowWay(UI_DeviceBag::me->btn_breakMore, UI_OnceBreak::kDevices);
  }
  if (type == calls::LockType::Talent) {
    const Ref<UI_Description> core = UI_DescriptionManager::me->selectCom;
    // The item sits on the parent of its description, so the refresh goes one step up.
    if (core) core->object().parent()->get<UI_TalentBookItem>()->ResetLockStatus();
  }
}

}  // namespace game
