/*
 * Shows one weapon in detail and offers what can be done with it. Three ways in, for a weapon of
 * the player, one given by its values, and one known by row and quality, set the status and the
 * weapon, then meet in showAll. The status decides the place of the panel, the owner text, the
 * buttons and whether there is a comparison, so it is set before anything is drawn. When a weapon
 * is chosen for a hero, the first panel reads the weapon held by the second, which therefore has
 * to be loaded earlier.
 */
#include "features/weapons/ui_weapon_edit.h"

#include <algorithm>

#include "backend/play_fab_manager.h"
#include "data/state/roster_state.h"
#include "data/state/weapons_state.h"
#include "data/tables.h"
#include "engine/base/numbers.h"
#include "engine/base/value_in.h"
#include "engine/content/description.h"
#include "features/roster/ui_lock_manager.h"
#include "features/roster/ui_role_set.h"
#include "features/roster/ui_team_edit.h"
#include "features/weapons/device_texts.h"
#include "features/weapons/ui_device_head.h"
#include "features/weapons/ui_weapon_bag.h"
#include "features/weapons/ui_weapon_entry_change.h"
#include "features/weapons/ui_weapon_head.h"
#include "features/weapons/ui_weapon_jing_lian.h"
#include "features/weapons/weapon_growth.h"
#include "lobby/lobby_manager.h"
#include "rules/weapon_entries.h"
#include "rules/weapon_levels.h"
#include "ui/audio_control.h"
#include "ui/lg.h"
#include "ui/sounds.h"
#include "ui/ui_gold_exp_pannel.h"
#include "ui/ui_manager.h"

namespace game {

namespace {
constexpr float fixXV3 = 150;  ///< further right than when it is alone
// Heights: of the list of values, and of the button below that takes some of it
constexpr float kValues = 424, kRewriting = 54;

/// Names the player's heroes who can carry such a weapon, as many as there is room for.
std::string whomItFits(int weaponType) {
  // Several heroes can share a row, and each row is named once. With three fitting rows the text
  // has two names and an ellipsis; with none it is the plain text for a weapon in the bag.
  constexpr std::size_t kRoom = 2;
  std::vector<int> rows;
  for (const auto& [chKey, row] : RosterState::me->dic_ChKey_TankLine) {
    const std::string& types = (*Tables::me->dataTankM)[row].weaTypeID;
    const bool canCarry = std::ranges::count(KeyLists::StringToIntList(types), weaponType) > 0;
    if (canCarry && std::ranges::count(rows, row) == 0) rows.push_back(row);
  }
  if (rows.empty()) return LG::St("L_weapon_inbag");
  std::string names;
  for (std::size_t i = 0; i < std::min(rows.size(), kRoom); ++i)
    names += (i > 0 ? LG::St("L_list_comma") : "") + LG::St((*Tables::me->dataTankM)[rows[i]].name);
  return KeyStrings::ReplaceF1(LG::St("L_weapon_fits"), names + (rows.size() > kRoom ? "…" : ""));
}

std::string heroName(const std::string& chKey) {
  return LG::St((*Tables::me->dataTankM)[KeyStrings::GetTankLine(chKey)].name);
}
}  // namespace

BEHAVIOUR(UI_WeaponEdit) {
  FIELD(IAmConstrat);
  FIELD(bg_right);
  FIELD(shade);
  FIELD(attGrid);
  FIELD(tx_owner);
  FIELD(tx_title);
  FIELD(tx_type);
  FIELD(tx_cost);
  FIELD(tx_level);
  FIELD(tx_atkMode);
  FIELD(tx_target);
  FIELD(levelBetter);
  FIELD(levelWorse);
  FIELD(costBetter);
  FIELD(costWorse);
  FIELD(im_atkModeContrast);
  FIELD(im_targetContrast);
  FIELD(weaponIcon);
  FIELD(weaponBigQualityBG);
  FIELD(im_jing);
  FIELD(devSlots);
  FIELD(mask_slots);
  FIELD(ef_change);
  FIELD(myLock);
  FIELD(btn_change);
  FIELD(btn_changeGo);
  FIELD(btn_levelup);
  FIELD(btn_jingLian);
  FIELD(btn_entryChange);
  FIELD(btn_close);
  FIELD(tx_goesBack);
  ACTION(BtnCloseCheckGoldExpPannel);
  ACTION(BtnChangeWeapon);
  ACTION(ChangeMeToTeam);
  ACTION(BtnLevelUp);
  ACTION(BtnJingLian);
  ACTION(BtnEntryChange);
}

// The number of a slot is its position in devSlots. SetDeviceSlot and CallEF_Change count the same
// way.
void UI_WeaponEdit::started() {
  for (std::size_t slot = 0; slot < devSlots.size(); ++slot) devSlots[slot]->_mySlotID = int(slot);
}

// Asked each frame, so that slowSave_ can follow how long the save takes. The masks are set again
// each time and so also follow slots that appear or vanish.
void UI_WeaponEdit::frame() {
  if (!PlayFabManager::me) return;
  slowSave_.isUnderWay(PlayFabManager::me->device_LvLocationIsChge) ? ShowMask_Slot() : HideMask_Slot();
}

// Depends on status, so it gives the right answer once the way in has set that. Null means that
// there is nothing to compare with, as for the second panel itself.
Ref<UI_WeaponEdit> UI_WeaponEdit::other() const {
  return !IAmConstrat && status == WeaponPlace::inBag ? LobbyManager::me->ui_WeaponEditContrast : nullptr;
}

void UI_WeaponEdit::open() {
  UIManager::uiManager->SetOpenPannel_LastSibling(object());
  // From either bag the panel stands beside the list: it moves 150 to the right, without the
  // shade. The second panel isn't moved.
  const bool isBesideOther = status == WeaponPlace::inBag || status == WeaponPlace::inAllBag;
  const bool isAlone = !IAmConstrat && !isBesideOther;
  shade->setActive(isAlone);
  btn_close->setLocalScale(Vec3(isAlone ? 1 : 0));  // close-all still presses it
  if (!IAmConstrat) bg_right->setAnchoredPosition({isBesideOther ? fixXV3 : 0, 0});
  AudioControl::me->GoGUIAudioFormChild(sounds::kBench);
  attGrid->setAnchoredPosition({0, 0});
}

// A key such as "12|3" means row 12 of dataWeaponM and quality 3. The attributes have to contain
// "level"; its fraction is cut off, so 4.9 is shown as level 4.
void UI_WeaponEdit::setWeapon(const std::string& key, const AttributeMap& attributes) {
  const std::vector<int> parts = KeyLists::StringToIntList(key);
  selectWeaKey = key;
  attName_attSave = attributes;
  _selectWeaLine = parts.at(0);
  _selectQualityID = parts.at(1);
  _selectTypeID = (*Tables::me->dataWeaponM)[_selectWeaLine].typeID;
  _selectWeaLevel = truncated(attributes.at("level"));
}

// A missing icon leaves the panel as it is. With `frmAni` the values are drawn again without
// open(), so the panel keeps its place, the list isn't scrolled back and no sound plays.
void UI_WeaponEdit::CallAndResetWeaponEdit(const Ref<UI_WeaponHead>& icon, bool frmAni) {
  if (!icon) return;
  const WeaponsState& save = *WeaponsState::me;
  selectWeaCom = icon;
  // The second panel shows what a hero carries, whatever the icon says. This must precede open()
  // and other(), which both go by the status.
  status = IAmConstrat ? WeaponPlace::inTeam : icon->status;
  setWeapon(icon->weaKey, save.dic_WeaKey_Att.at(icon->weaKey));
  if (!frmAni) open();

  const Ref<UI_WeaponEdit> carried = other();
  // A weapon to choose from is in the bag and has no carrier, so the level is taken from the hero
  // whose weapon it is compared with. Both sets of values are then worked out for the same hero.
  const int heroLevel = levelOfCarrier(carried ? carried->selectWeaKey : selectWeaKey);
  std::vector<WeaponLine> shown =
      SetWeaATT(attName_attSave, _selectTypeID, carried ? &carried->attName_attSave : nullptr,
                carried ? carried->_selectTypeID : 0, heroLevel);
  showAll(std::move(shown), save.dic_WeaKey_SlotID_DevKey.find(selectWeaKey), save.dic_DevKey_Att);
  myLock->ResetLockStatus(selectWeaKey);
}

// Everything comes from the arguments, since the weapon needn't be in WeaponsState. The status
// inStore also leaves out the comparison, the owner, the lock and the buttons.
void UI_WeaponEdit::CallAndResetWeaponEdit_InputData(const std::string& weaKey, const AttributeMap& weapon,
                                                     const OrderedMap<std::string, AttributeMap>& devices,
                                                     const OrderedMap<int, std::string>& slots) {
  status = WeaponPlace::inStore;
  setWeapon(weaKey, weapon);
  open();
  showAll(SetWeaATT(weapon, _selectTypeID), &slots, devices);
}

void UI_WeaponEdit::CallAndResetWeaponEdit_NotDataNotKey(int weaLine, int quality) {
  status = WeaponPlace::inStore;
  // Makes a key in the usual form, so row 12 of quality 3 gives "12|3", with level 1 as the one
  // attribute. Without slots, each place is drawn from an empty text.
  setWeapon(std::to_string(weaLine) + '|' + std::to_string(quality), {{"level", 1}});
  open();
  showAll(SetWeaATT_NotData(weaLine, quality), nullptr, {});
}

void UI_WeaponEdit::showAll(std::vector<WeaponLine> shown, const OrderedMap<int, std::string>* slots,
                            const OrderedMap<std::string, AttributeMap>& devices) {
  // The slots come first, because SetDevATT reads the keys and qualities that this leaves in the
  // icons. The lines of the devices are then added below those of the weapon, before the list is
  // drawn.
  SetDeviceSlot(slots, devices);
  SetDevATT(devices, shown);
  show(*attGrid, shown);
  ShowBase();
  ResetShowJingLianLevelImage();
  SetBtnActive();
}

void UI_WeaponEdit::ShowBase() {
  const WeaponDataClass weapon = (*Tables::me->dataWeaponM)[_selectWeaLine];
  tx_title->text = LG::St(weapon.name);
  tx_type->text = Lookups::WeaponTypeName(weapon.typeID);
  tx_atkMode->text = ReturnAtkModeCNName(weapon.atkMode);
  tx_target->text = ReturnTargetCNName(weapon.target);
  tx_cost->text = std::to_string(weapon.cost);
  tx_level->text = std::to_string(_selectWeaLevel) + "<#9DB3C9>/" + std::to_string(kHighestWeaponLevel);
  weaponIcon->sprite = Lookups::GetWeaponSprite(weapon.headCath);
  weaponBigQualityBG->sprite = Lookups::GetWeaBigQualityBgFrID(_selectQualityID);
  const std::string* hero = nullptr;
  // The map leads from hero to weapon, so the carrier is found by searching it. Null afterwards
  // means that nobody carries it.
  for (const auto& [chKey, weaKey] : RosterState::me->dic_chKey_WeaKey) {
    if (weaKey == selectWeaKey) hero = &chKey;
  }
  if (status == WeaponPlace::inStore)
    tx_owner->text.clear();
  else if (hero)
    tx_owner->text = KeyStrings::ReplaceF1(LG::St("L_weapon_owner"), heroName(*hero));
  else  // who chooses for a hero is only offered what that one can carry
    tx_owner->text = status == WeaponPlace::inBag ? LG::St("L_weapon_inbag") : whomItFits(weapon.typeID);

  const Ref<UI_WeaponEdit> carried = other();
  // With nothing to compare, the weapon is set against itself, which turns all six marks off.
  // Otherwise a higher level is better and a lower cost is better: level 12 against 10 and cost 3
  // against 4 light both marks for better.
  const int level = carried ? carried->_selectWeaLevel : _selectWeaLevel;
  const WeaponDataClass theirs = carried ? (*Tables::me->dataWeaponM)[carried->_selectWeaLine] : weapon;
  levelBetter->setActive(_selectWeaLevel > level);
  levelWorse->setActive(_selectWeaLevel < level);
  costBetter->setActive(weapon.cost < theirs.cost);
  costWorse->setActive(weapon.cost > theirs.cost);
  im_atkModeContrast->setActive(weapon.atkMode != theirs.atkMode);
  im_targetContrast->setActive(weapon.target != theirs.target);
}

void UI_WeaponEdit::ResetShowJingLianLevelImage() {
  const int* const refined = WeaponsState::me->dic_weaKey_JingLianLevel.find(selectWeaKey);
  // No entry means not refined. A weapon shown from the store gets no marks, since the map holds
  // the refinings of the player's own weapons. At level 2 the first two marks are on.
  const int level = refined && status != WeaponPlace::inStore ? *refined : 0;
  for (std::size_t i = 0; i < im_jing.size(); ++i) im_jing[i]->setActive(int(i) < level);
}

void UI_WeaponEdit::SetDeviceSlot(const OrderedMap<int, std::string>* slots,
                                  const OrderedMap<std::string, AttributeMap>& devices) {
  const int open = weaponSlots(_selectWeaLevel);
  for (int i = 0; i < int(devSlots.size()); ++i) {
    // A slot that the level hasn't opened gets the empty text, even if something is stored for it.
    // With two open, slots 0 and 1 are looked up and slot 2 isn't.
    const std::string* const slot = slots && i < open ? slots->find(i) : nullptr;
    devSlots[std::size_t(i)]->SetSlotDataAndShow(slot ? *slot : "", devices);
  }
}

void UI_WeaponEdit::SetDevATT(const OrderedMap<std::string, AttributeMap>& devices,
                              std::vector<WeaponLine>& lines) const {
  for (const Ref<UI_DeviceHead>& icon : devSlots) {
    // Closed and free slots have no key and add no line. For the others `devices` must contain the
    // key.
    if (icon->devKey.empty()) continue;
    lines.push_back({.text = DeviceTexts::DevDes(devices.at(icon->devKey), icon->devKey),
                     .color = Lookups::QualityColor(icon->_qualityID)});
  }
}

void UI_WeaponEdit::SetBtnActive() {
  // Here the weapon is the player's and isn't being picked for a hero; only then can it be worked
  // on, and just in the first panel.
  const bool isMine = status == WeaponPlace::inTeam || status == WeaponPlace::inAllBag;
  const bool changes = isMine && !IAmConstrat;
  btn_change->object().setActive(status == WeaponPlace::inTeam && !IAmConstrat);
  btn_changeGo->object().setActive(status == WeaponPlace::inBag);
  // The rules answer with a reason against it, so an empty one means that the button may be shown.
  // The same holds for the two below.
  btn_levelup->object().setActive(changes && whyNotFed(selectWeaKey).empty());
  btn_jingLian->object().setActive(changes && whyNotRefined(selectWeaKey).empty());
  const bool canRewrite = changes && whyNotRewritten(selectWeaKey).empty();
  btn_entryChange->object().setActive(canRewrite);
  Object& values = *attGrid->parent();
  // The button for rewriting takes its height from the list: 424 - 54 = 370 while it is there, 424
  // otherwise.
  values.setRectSize({values.rectSize().x, canRewrite ? kValues - kRewriting : kValues});
  myLock->object().setActive(status != WeaponPlace::inStore);
  // The second panel leaves its hint alone, because UI_WeaponBag::ChooseFirst switches it and a
  // redraw would undo that.
  if (!IAmConstrat) tx_goesBack->setActive(false);
}

// Masks and slots belong together by index, so there must be a slot for every mask. A hidden slot
// isn't covered.
void UI_WeaponEdit::coverSlots(bool covered) {
  for (std::size_t i = 0; i < mask_slots.size(); ++i) {
    mask_slots[i]->setActive(covered && devSlots[i]->object().activeSelf());
  }
}

// One effect serves all slots, so it is moved to the slot before it is switched on. `slot` is an
// index into devSlots.
void UI_WeaponEdit::CallEF_Change(int slot) {
  ef_change->setPosition(devSlots.at(std::size_t(slot))->object().position());
  ef_change->setActive(true);
  later(1, [this] { ef_change->setActive(false); });
}

// Changes of the team are sent on every close. The bar is set back by the first panel alone, and
// not after a weapon of the store; which resources it shows depends on whether the role page is
// open.
void UI_WeaponEdit::BtnCloseCheckGoldExpPannel() {
  UI_TeamEdit::SendChanges();
  UI_GoldExpPannel& resources = *LobbyManager::me->goldExpCom;
  if (!IAmConstrat && status != WeaponPlace::inStore)
    UI_RoleSet::me->iAmOpen ? resources.Show_Exp_Gold() : resources.Show_Gold_Diamond();
  UIManager::uiManager->SetClosePannel(object());
}

void UI_WeaponEdit::BtnChangeWeapon() {
  const int hero = KeyStrings::GetTankLine(UI_TeamEdit::me->selectChKey);
  // Closed before the bag opens: CallMe chooses its first weapon, which is shown in this same
  // panel, and closing afterwards would take that away.
  BtnCloseCheckGoldExpPannel();
  UI_WeaponBag::me->CallMe((*Tables::me->dataTankM)[hero].weaTypeID);
}

// The icon does the exchange, so selectWeaCom has to belong to the weapon shown. The bag renews it
// whenever its cells are filled again.
void UI_WeaponEdit::ChangeMeToTeam() {
  selectWeaCom->ChangeMeToTeam();
}

// Shares its page with BtnJingLian; the number tells the page which of the two buttons was
// pressed.
void UI_WeaponEdit::BtnLevelUp() {
  UI_WeaponJingLian::me->CallMe(0);
}

void UI_WeaponEdit::BtnJingLian() {
  UI_WeaponJingLian::me->CallMe(1);
}

void UI_WeaponEdit::BtnEntryChange() {
  UI_WeaponEntryChange::me->CallMe();
}

}  // namespace game
