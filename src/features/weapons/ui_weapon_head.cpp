/*
 * Draws a weapon's icon from its key and the saved data, and passes a press on it to the panel
 * that its status calls for. ShowWeapon stores the key, quality, type and level first, and the
 * smaller methods for lock, refining marks and device slots read them. While UIManager::toServing
 * is set, a press is held back and repeated afterwards. ChangeMeToTeam exchanges the weapon with
 * the selected hero's: it changes the saved data, queues both moves for the service and only then
 * redraws the team screen.
 */
#include "features/weapons/ui_weapon_head.h"

#include "backend/play_fab_manager.h"
#include "data/records/qualities.h"
#include "data/save_manager.h"
#include "engine/base/finally.h"
#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "engine/base/palette.h"
#include "engine/content/description.h"
#include "engine/io/stores.h"
#include "features/roster/ui_role_set.h"
#include "features/roster/ui_team_edit.h"
#include "features/weapons/ui_weapon_bag.h"
#include "features/weapons/ui_weapon_edit.h"
#include "features/weapons/ui_weapon_jing_lian.h"
#include "lobby/lobby_guide_point.h"
#include "lobby/lobby_manager.h"
#include "lobby/ways_to_grow.h"
#include "rules/weapon_levels.h"
#include "ui/lg.h"
#include "ui/ui_effect_manager.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

RoutineHandle co_devisServerSave;  ///< one at most, of all icons

/// One weapon rings in the hand of the hero on his page.
void Show3DWeaponEf(const std::string& weaKey) {
  constexpr int kNorthStar = 43, kRing = 18;  // row, and effect
  constexpr float kSize = 80;                 // effects on panels are that much smaller
  if (KeyLists::StringToIntList(weaKey).at(0) != kNorthStar) return;
  const Object& stage = *UI_RoleSet::me->roleBox;  // the hero as he was before may still be there
  const Ref<Object> hand = stage.child(stage.childCount() - 1)->find("maHandPoint");
  const Ref<Object> ring = world().copy(UIEffectManager::me->uiEffects.at(kRing), hand);
  ring->setLocalScale(Vec3(kSize));
  ring->setActive(true);
  ring->destroyAfter(2);
}

}  // namespace

BEHAVIOUR(UI_WeaponHead) {
  FIELD(weaponIcon);
  FIELD(qualityBG);
  FIELD(tx_title);
  FIELD(tx_cost);
  FIELD(tx_level);
  FIELD(im_jing).optional();
  FIELD(devSlots).optional();
  FIELD(im_lock).optional();
  FIELD(redPoint).optional();
  FIELD(grayOBJ).optional();
  FIELD(selecMeOBJ).optional();
  FIELD(tx_eatMeExp).optional();
  FIELD(ef_change).optional();
  FIELD(finer).optional();
  ACTION(ChooseAnother);
}

void UI_WeaponHead::started() {
  if (const Ref<Button> button = object().get<Button>()) button->onClick.add(*this, [this] { OnClick(); });
}

void UI_WeaponHead::ShowWeapon(const std::string& key) {
  const SaveManager& save = *SaveManager::me;
  const std::vector<int> parts = KeyLists::StringToIntList(key);
  const WeaponDataClass weapon = (*save.dataWeaponM)[parts.at(0)];
  // The key and the level have to be set before the calls at the end, which look up the lock,
  // marks and slots with them.
  weaKey = key;
  _qualityID = parts.at(1);
  _typeID = weapon.typeID;
  _level = truncated(save.dic_WeaKey_Att.at(key).at("level"));
  weaponIcon->sprite = Lookups::GetWeaponSprite(weapon.headCath);
  qualityBG->sprite = Lookups::GetRoleQualityBGSprite(_qualityID);
  // Switched on again because the feeding list reuses its icons, and an item shown there before
  // has hidden the cost.
  tx_cost->object().setActive(true);
  tx_cost->text = std::to_string(weapon.cost);
  tx_level->text = LG::St("L_level") + std::to_string(_level);
  tx_title->text = LG::St(weapon.name);
  tx_title->color = Lookups::QualityColor(_qualityID);
  ResetLockStatus();
  ResetShowJingLianLevelImage();
  SetDeviceSlot();
  MarkFiner();
}

void UI_WeaponHead::MarkFiner() {
  // Only the icon of a hero's weapon can carry the mark; the test for a finer one isn't made for
  // the others.
  if (finer) finer->setActive(status == WeaponPlace::inTeam && hasFinerWeapon(havedChKey));
}

void UI_WeaponHead::OnClick() {
  if (b_lockMe) return;
  if (UI_TeamEdit::me && UI_TeamEdit::me->b_ChChoiceIsOpen) {
    return UIManager::uiManager->CallPrompt(LG::St("L_dangqyemiannoto"), kPlainToast);
  }
  if (UIManager::toServing) {
    // The handle is shared by all icons, so while one press waits, further ones are dropped,
    // whichever icon they hit.
    if (!co_devisServerSave.running()) co_devisServerSave = start(clickWhenSaved());
    return;
  }
  if (redPoint) redPoint->setActive(false);
  LobbyManager& lobby = *LobbyManager::me;
  // Where weapons are used up, a press only chooses, and the detail panel stays as it is.
  if (status == WeaponPlace::inJingLian) return UI_WeaponJingLian::me->ClickMeToJingLian(*this);
  if (status == WeaponPlace::inLevelUp) return UI_WeaponJingLian::me->ClickMeToLevelUp(*this);
  // Remembered as the weapon that those in the bag are compared with: a later press on an inBag
  // icon shows this one in the contrast panel.
  if (status == WeaponPlace::inTeam) lobby.secInTeamWeapon = *this;
  if (status == WeaponPlace::inBag || status == WeaponPlace::inAllBag) UI_WeaponBag::me->MarkChosen(*this);
  if (status == WeaponPlace::inBag)
    lobby.ui_WeaponEditContrast->CallAndResetWeaponEdit(lobby.secInTeamWeapon, false);
  lobby.ui_WeaponEdit->CallAndResetWeaponEdit(*this, false);
}

void UI_WeaponHead::ChooseAnother() {
  // Taken before the click, to match what OnClick is about to meet. If the press has to wait, the
  // detail panel isn't filled yet, so the choice of weapons isn't opened, and the repeated click
  // ends with the details.
  const bool opens = !UIManager::toServing && !UI_TeamEdit::me->b_ChChoiceIsOpen;
  OnClick();
  if (opens) LobbyManager::me->ui_WeaponEdit->BtnChangeWeapon();
}

Routine UI_WeaponHead::clickWhenSaved() {
  ++UIManager::waitsUnderWay;
  const Finally done(*this, [] { --UIManager::waitsUnderWay; });
  co_await until([] { return !UIManager::toServing; });
  // Given back before the click is repeated, so that OnClick can start a new wait if sending has
  // begun again.
  co_devisServerSave = {};
  OnClick();
}

void UI_WeaponHead::setGray(bool gray) {
  // The flag is what stops presses, so it is set even for an icon that has no grey cover.
  b_lockMe = gray;
  if (grayOBJ) grayOBJ->setActive(gray);
}

void UI_WeaponHead::ResetLockStatus() {
  if (!im_lock) return;
  const int* const lock = SaveManager::me->dic_weaKey_LockStatus.find(weaKey);
  // A weapon without a record counts as unlocked, and so does any value other than 1.
  im_lock->setActive(lock && *lock == 1);
}

void UI_WeaponHead::ResetShowJingLianLevelImage() {
  const int* const level = SaveManager::me->dic_weaKey_JingLianLevel.find(weaKey);
  // Level 3 lights the marks 0, 1 and 2; a weapon that has no record lights none.
  for (std::size_t i = 0; i < im_jing.size(); ++i) im_jing[i]->setActive(level && int(i) < *level);
}

void UI_WeaponHead::SetDeviceSlot() {
  const auto* const slots = SaveManager::me->dic_WeaKey_SlotID_DevKey.find(weaKey);
  for (std::size_t i = 0; i < devSlots.size(); ++i) {
    // A slot is shown only if the weapon's level opens it and a record exists. Where the level
    // gives two slots, 0 and 1 are looked up, and a record for 2 is passed over.
    const std::string* const slot = slots && int(i) < weaponSlots(_level) ? slots->find(int(i)) : nullptr;
    devSlots[i]->object().setActive(slot);
    if (!slot) continue;
    // The first part is the number of the shape, the second the key of the device.
    const std::vector<std::string> shapeAndDevice = KeyLists::StringEqualToStringList(*slot);
    devSlots[i]->sprite = Lookups::DeviceShapeBG(std::stoi(shapeAndDevice.at(0)));
    // A device key without attributes means that nothing is fitted. Quality is read from the key
    // only when there is a device.
    const bool isFree = !SaveManager::me->dic_DevKey_Att.contains(shapeAndDevice.at(1));
    devSlots[i]->tint =
        isFree ? Color::hex(palette::kWell) : Lookups::QualityColor(KeyLists::qualityOf(shapeAndDevice[1]));
  }
}

void UI_WeaponHead::CallEF_Change() {
  ef_change->setActive(true);
  later(1, [this] { ef_change->setActive(false); });
}

void UI_WeaponHead::ChangeMeToTeam() {
  SaveManager& save = *SaveManager::me;
  UI_TeamEdit& team = *UI_TeamEdit::me;
  UI_WeaponBag& bag = *UI_WeaponBag::me;
  // These are copies on purpose of order: the map entry behind oldKey is overwritten below, while
  // both keys are still needed after that.
  const std::string hero = team.selectChKey, newKey = weaKey, oldKey = save.dic_chKey_WeaKey.at(hero);
  bag.CloseMe();

  // Keeps the old weapon from standing in the bag list twice; if it is there already, that is
  // logged and the exchange goes on.
  if (std::ranges::count(save.list_BagHaveWeapons, oldKey) == 0) {
    save.list_BagHaveWeapons.push_back(oldKey);
  } else {
    log::info("背包中已有该武器，不可卸载");
  }
  // Removes every occurrence of the key. Finding none is only logged, too.
  if (std::erase(save.list_BagHaveWeapons, newKey) == 0) log::info("背包中没有该武器，不可装备");
  save.dic_chKey_WeaKey[hero] = newKey;
  // Both halves of the exchange are queued: the old weapon goes to "null", meaning no hero, and
  // the new one to this hero.
  PlayFabManager::me->AddWeaponLocationToReadyDic(oldKey, "null");
  PlayFabManager::me->AddWeaponLocationToReadyDic(newKey, hero);

  team.SetLeftDetail(hero, false);
  team.CallEF_WeaponChange();
  team.ResetAllCostShow();
  if (UI_RoleSet::me->iAmOpen) {
    UI_RoleSet::me->BtnOpenSet(false);
    Show3DWeaponEf(newKey);
  }
  const bool isLegendary = KeyLists::qualityOf(newKey) == kLegendary;
  // The guide to the entries comes only for a legendary weapon whose hero is in the team list.
  if (isLegendary && std::ranges::count(save.inTeamList, hero) > 0) ShowGuide(kToEntries);
}

void UI_WeaponHead::ShowGuide(int guide) {
  const std::string flag = "showguide_" + std::to_string(guide);
  Store& flags = world().stores().saveFile;
  // A guide that has never been shown has no flag and reads as 0. Guide 7, for example, is kept
  // under "showguide_7" in the save file.
  if (flags.get(flag, 0) > 0) return;
  flags.set(flag, 1);
  LobbyGuidePoint::me->ShowGuide(guide);
}

}  // namespace game
