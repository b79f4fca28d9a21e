// The panel itself, and the list of what can be used up.
#include "features/weapons/ui_weapon_jing_lian.h"

#include <algorithm>

#include "backend/client/questions.h"
#include "data/save_manager.h"
#include "engine/base/value_in.h"
#include "engine/content/description.h"
#include "features/weapons/ui_device_head.h"
#include "features/weapons/ui_weapon_bag.h"
#include "features/weapons/ui_weapon_edit.h"
#include "features/weapons/ui_weapon_head.h"
#include "features/weapons/weapon_growth.h"
#include "lobby/lobby_manager.h"
#include "rules/weapon_entries.h"
#include "ui/audio_control.h"
#include "ui/lg.h"
#include "ui/sounds.h"
#include "ui/ui_gold_exp_pannel.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_com.h"

namespace game {

namespace {

constexpr int kMostOfAnItem = 15;   ///< pieces that are shown
constexpr float kItemSize = 0.62f;  ///< of an item's picture, beside a weapon's

/// It looks at the first slot only.
bool B_WeaHaveDevice(const std::string& weaKey) {
  const auto* const slots = SaveManager::me->dic_WeaKey_SlotID_DevKey.find(weaKey);
  // No record, no slots, or a first slot whose text ends in "null" all count as having no device.
  return slots && !slots->empty() && !slots->begin()->second.ends_with("null");
}

/// Sorts by level up to 97, by quality from then on.
bool comesFirst(const WeaponExperience& a, const WeaponExperience& b, int order) {
  // The four orders in use: 0 is level rising, 1 level falling, 98 quality rising and 99 quality
  // falling.
  const bool byQuality = order > 90, ascending = order == 0 || order == 98;
  const int first = byQuality ? a.quality : a.level, second = byQuality ? b.quality : b.level;
  // Both comparisons are strict, as sorting requires: equal pieces must not come before each
  // other.
  return ascending ? first < second : first > second;
}

}  // namespace

BEHAVIOUR(UI_WeaponJingLian) {
  FIELD(tx_title);
  FIELD(tx_who);
  FIELD(btn_modes);
  FIELD(im_head);
  FIELD(im_Quality);
  FIELD(tx_WeaName);
  FIELD(tx_type);
  FIELD(group_LevelUp);
  FIELD(tx_weaLevel);
  FIELD(tx_newLevel);
  FIELD(tx_allExp);
  FIELD(tx_progressExp);
  FIELD(scro_expProgress);
  FIELD(attGrid);
  FIELD(tx_lastLevel);
  FIELD(tx_needItemGold);
  FIELD(btn_levelUp);
  FIELD(group_JingLian);
  FIELD(im_jing);
  FIELD(entryGrid);
  FIELD(tx_needItem1);
  FIELD(btn_goChange);
  FIELD(btn_canGetShow);
  FIELD(grid);
  FIELD(btn_sorts);
  FIELD(tx_needCheck);
  FIELD(tx_selectCout);
  FIELD(obj_noFood);
  FIELD(tx_noFood);
  FIELD(btn_getFood);
  FIELD(tx_tipEngouthDogWea);
  FIELD(ts_showLevelUpOver);
  FIELD(attGrid_result);
  FIELD(tx_resultLevel);
  FIELD(obj_openDeviceSlot);
  FIELD(devSlostHeads);
  ACTION(CallMe);
  ACTION(BtnCleseMe);
  ACTION(SetWeaChoicePannelPage);
  ACTION(Btn_Cloud_LevelUp);
  ACTION(Btn_Cloud_ChangeNewEntry);
  ACTION(BtnShowCanGet);
  ACTION(BtnCloseResult);
}

WeaponExperience UI_WeaponJingLian::weapon() const {
  // Worked out from the key at each call, so it follows the weapon as it grows.
  return experienceOf(selectWeaKey);
}

void UI_WeaponJingLian::CallMe(int typeID) {
  const UI_WeaponEdit& detail = *LobbyManager::me->ui_WeaponEdit;
  if (detail.selectWeaKey.empty()) return;
  // Type 1 is refining, which can be refused; any other type is feeding and isn't checked here.
  const std::string why = typeID == 1 ? whyNotRefined(detail.selectWeaKey) : "";
  if (!why.empty()) return showRefusal(why);
  // Set only after the refusal above, so that a refused change of mode leaves an open panel as it
  // was.
  isRefining_ = typeID == 1;
  selectWeaKey = detail.selectWeaKey;
  im_head->sprite = detail.weaponIcon->sprite;
  im_Quality->sprite = detail.weaponBigQualityBG->sprite;
  tx_WeaName->text = detail.tx_title->text;
  tx_WeaName->color = detail.tx_title->color;
  tx_type->text = detail.tx_type->text;
  tx_title->text = LG::St(isRefining_ ? "L_weapon_refine" : "L_weapon_feed");
  tx_who->text = detail.tx_owner->text;
  for (std::size_t mode = 0; mode < btn_modes.size(); ++mode) {
    // Button 1 stands for refining. While feeding, button 0 gives false == false and is on, and
    // button 1 gives true == false and is off.
    const bool isOn = (mode == 1) == isRefining_;
    btn_modes[mode]->object().get<Image>()->shape = isOn ? "tab on" : "tab";
  }
  group_LevelUp->setActive(!isRefining_);
  group_JingLian->setActive(isRefining_);

  UIManager::uiManager->SetOpenPannel_LastSibling(object());
  // The panel has just been made the last sibling and would lie over the resources, so they are
  // moved behind it in the order, which draws them on top.
  LobbyManager::me->goldExpCom->object().setLastSibling();
  LobbyManager::me->goldExpCom->Show_Gold_Diamond();
  AudioControl::me->GoGUIAudioFormChild(sounds::kBench);
  _saveHeapExp = NowWeaponHeapAllExp(weapon());
  findFood();
  // Sorts and draws what findFood has gathered, so it has to come second. The order chosen last is
  // kept from one opening to the next.
  SetWeaChoicePannelPage(_selectPageID);
}

void UI_WeaponJingLian::BtnCleseMe() {
  co_ani.stop();
  UIManager::uiManager->SetClosePannel(object());
  // With the bag open the player returns there, and it is drawn anew because weapons may have been
  // used up.
  if (UI_WeaponBag::me->iAmOpen) return UI_WeaponBag::me->ResetShow();
  LobbyManager::me->ui_WeaponEdit->object().setLastSibling();  // it darkens the resources again
}

void UI_WeaponJingLian::findFood() {
  const SaveManager& save = *SaveManager::me;
  const int quality = weapon().quality;
  const int* const refined = save.dic_weaKey_JingLianLevel.find(selectWeaKey);
  // Marks that were set go with the old list. It is emptied before the early return below, so a
  // fully refined weapon shows an empty list and the reason for it.
  food_.clear();
  tx_tipEngouthDogWea->setActive(false);
  if (isRefining_ && refined && *refined >= kHighestRefineLevel) return;
  // Weapons in a hero's hand aren't offered, since ChangeMeToTeam takes them off this list.
  for (const std::string& key : save.list_BagHaveWeapons) {
    if (key == selectWeaKey) continue;
    // Refining takes any other weapon of the same quality. Feeding takes every quality, but leaves
    // out weapons that are locked or have a device in the first slot.
    const WeaponExperience worth = experienceOf(key);
    const int* const lock = save.dic_weaKey_LockStatus.find(key);
    // Those that are locked can be seen for refining, but not chosen
    const bool isFood =
        isRefining_ ? worth.quality == quality : !(lock && *lock == 1) && !B_WeaHaveDevice(key);
    if (isFood) food_.push_back({.key = key, .worth = worth});
  }
  if (!isRefining_) CreatDogWeapon();
}

void UI_WeaponJingLian::showGrown() {
  const Ref<UI_WeaponEdit> detail = LobbyManager::me->ui_WeaponEdit;
  // The icon is renewed before the detail panel, which is then filled from it; there may be no
  // icon selected.
  if (detail->selectWeaCom) detail->selectWeaCom->ShowWeapon(selectWeaKey);
  detail->CallAndResetWeaponEdit(detail->selectWeaCom, true);
  // What was used up has to leave the list, so it is gathered again instead of drawn again.
  findFood();
  SetWeaChoicePannelPage(_selectPageID);
}

void UI_WeaponJingLian::CreatDogWeapon() {
  const SaveManager& save = *SaveManager::me;
  for (const auto& [row, count] : save.dic_HaveItems) {
    // A row that the item table doesn't have can't be looked up and is passed over.
    if (row >= save.dataItemM->Count()) continue;
    const ItemDataClass& item = (*save.dataItemM)[row];
    if (item.type != ItemType::weaponDog || count < 1) continue;
    // Of 20 pieces 15 are listed and the hint appears; with exactly 15 it stays off.
    if (count > kMostOfAnItem) tx_tipEngouthDogWea->setActive(true);
    const int quality = int(item.quality);
    // Row 7 with quality 3 becomes "item=7|3". showItem reads the row back from it, and chosenKeys
    // hands it on as it is.
    const Food piece{.key = "item=" + std::to_string(row) + '|' + std::to_string(quality),
                     .worth = {.quality = quality, .level = std::stoi(item.id)}};
    // Each piece gets a place of its own, so that pieces can be chosen one by one. The level comes
    // from the item's id, which therefore has to begin with a number.
    food_.insert(food_.end(), std::size_t(std::min(count, kMostOfAnItem)), piece);
  }
}

void UI_WeaponJingLian::SetWeaChoicePannelPage(int order) {
  _selectPageID = order;
  // In the order of btn_sorts, which may not have more buttons than there are numbers here.
  constexpr std::array kOrders{0, 1, 98, 99};
  for (std::size_t i = 0; i < btn_sorts.size(); ++i) {
    btn_sorts[i]->object().get<Image>()->shape = kOrders[i] == order ? "tab on" : "tab";
  }
  // Stable, so equal pieces keep their order: sorted by level and then by quality, they stay in
  // order of level within a quality. The marks move along with the pieces.
  std::ranges::stable_sort(
      food_, [order](const Food& a, const Food& b) { return comesFirst(a.worth, b.worth, order); });
  grid->setAnchoredPosition({0, 0});
  // Has to come before showChosen, which expects a cell for each piece.
  showFood();
  showChosen();
}

void UI_WeaponJingLian::showFood() {
  obj_noFood->setActive(food_.empty());
  grid->parent()->child("empty_places")->setActive(!food_.empty());  // they would lie behind the text
  const int refined = valueIn(WeaponsState::me->dic_weaKey_JingLianLevel, selectWeaKey);
  // An empty list for feeding has one reason; for refining, the highest level is told apart from
  // having no weapon that fits.
  tx_noFood->text = !isRefining_                     ? "L_weapon_nofood"
                    : refined >= kHighestRefineLevel ? "L_jingl_ismax"
                                                     : "L_weapon_norefining";
  btn_getFood->setActive(!isRefining_);
  const Ref<Object> icon = UI_WeaponBag::me->uI_WeaponHead->object();
  while (grid->childCount() < int(food_.size())) world().copy(icon, grid);
  // Cell i shows food_[i], and a press finds its piece by that number. Cells beyond the list are
  // hidden and kept for later.
  for (int i = 0; i < grid->childCount(); ++i) {
    const Ref<Object> cell = grid->child(i);
    cell->setActive(i < int(food_.size()));
    if (!cell->activeSelf()) continue;
    const Food& food = food_[std::size_t(i)];
    UI_WeaponHead& head = *cell->get<UI_WeaponHead>();
    head.status = isRefining_ ? WeaponPlace::inJingLian : WeaponPlace::inLevelUp;
    // Set for weapons as well, because the cell may have shown a smaller item before.
    head.weaponIcon->object().setLocalScale(Vec3(food.isItem() ? kItemSize : 1));
    if (food.isItem()) {
      showItem(head, food);
    } else {
      head.ShowWeapon(food.key);
    }
  }
}

void UI_WeaponJingLian::showItem(UI_WeaponHead& icon, const Food& food) {
  // From "item=7|3" the part after the sign is "7|3", and its first number is the row.
  const int row = KeyLists::StringToIntList(food.key.substr(food.key.find('=') + 1)).at(0);
  const ItemDataClass& item = (*SaveManager::me->dataItemM)[row];
  icon.weaKey = food.key;
  icon._qualityID = food.worth.quality;
  icon._level = food.worth.level;
  icon.weaponIcon->sprite = item.icon;
  icon.qualityBG->sprite = Lookups::GetRoleQualityBGSprite(food.worth.quality);
  icon.tx_level->text = LG::St("L_level") + std::to_string(food.worth.level);
  icon.tx_cost->object().setActive(false);
  icon.tx_title->text = LG::St(item.name);
  icon.tx_title->color = Lookups::QualityColor(food.worth.quality);
  // An item's key has no record among the weapons, so these three calls clear the lock, marks and
  // slots that an earlier weapon left in the cell.
  icon.ResetLockStatus();
  icon.ResetShowJingLianLevelImage();
  icon.SetDeviceSlot();
}

int UI_WeaponJingLian::chosen() const {
  return int(std::ranges::count_if(food_, &Food::isChosen));
}

int UI_WeaponJingLian::AllSelectWeaGiveExp() const {
  int experience = 0;
  for (const Food& food : food_) experience += food.isChosen ? GetWeaGiveExp(food.worth) : 0;
  return experience;
}

CloudList UI_WeaponJingLian::chosenKeys() const {
  CloudList keys;
  // Follows the order of the list; two chosen pieces of one item give the same key twice.
  for (const Food& food : food_) {
    if (food.isChosen) keys.push_back(food.key);
  }
  return keys;
}

std::string UI_WeaponJingLian::whyNotChosen(const Food& food) const {
  // A chosen piece can always be put back, whatever limits are reached.
  if (food.isChosen) return "";
  if (valueIn(SaveManager::me->dic_weaKey_LockStatus, food.key) == 1) return "L_islockcanun";
  const int refined = valueIn(SaveManager::me->dic_weaKey_JingLianLevel, selectWeaKey);
  // Refining takes as many as this quality and refine level need; feeding has one fixed limit.
  const int most = isRefining_ ? CheckItemNeed(weapon().quality, refined)._needSameQ : kMostFedAtOnce;
  if (chosen() >= most) return "L_wufaxzgengduo";
  // Tries out feeding with what is chosen so far. The new piece isn't counted, so the last one
  // accepted may bring more than the highest level needs.
  const bool isFull =
      !isRefining_ && feedWeapon(weapon(), AllSelectWeaGiveExp()).after.level >= kHighestWeaponLevel;
  return isFull ? "L_levelisfullnotup" : "";
}

void UI_WeaponJingLian::choose(const Ref<UI_WeaponHead>& icon) {
  // Relies on the cells standing in the same order as food_, as showFood lays them out.
  Food& food = food_.at(std::size_t(icon->object().siblingIndex()));
  const std::string why = whyNotChosen(food);
  if (!why.empty()) return UIManager::uiManager->CallPrompt(LG::St(why), kPlainToast);
  food.isChosen = !food.isChosen;
  showChosen();
}

void UI_WeaponJingLian::ClickMeToJingLian(const Ref<UI_WeaponHead>& icon) {
  const Food& food = food_.at(std::size_t(icon->object().siblingIndex()));
  // The question comes only before marking a weapon of level 2 or more that may be chosen. Putting
  // one back, a level 1 weapon and a refusal go straight to choose, which also tells the reason.
  if (food.isChosen || icon->_level < 2 || !whyNotChosen(food).empty()) return choose(icon);
  UI_PopCom::me->Ask(LG::St("L_jingl_notnweac"), LG::St("L_queding"), *this, [this, icon] {
    // The icon may be gone by the time the player answers. The piece is looked up again in choose,
    // not kept from before the question.
    if (icon) choose(icon);
  });
}

void UI_WeaponJingLian::showChosen() {
  for (int i = 0; i < int(food_.size()); ++i) {
    const Food& food = food_[std::size_t(i)];
    const UI_WeaponHead& icon = *grid->child(i)->get<UI_WeaponHead>();
    icon.selecMeOBJ->setActive(food.isChosen);
    // What a piece brings matters only for feeding, so the parent that holds the label is hidden
    // while refining.
    icon.tx_eatMeExp->object().parent()->setActive(food.isChosen && !isRefining_);
    icon.tx_eatMeExp->text = "+" + std::to_string(GetWeaGiveExp(food.worth)) + "EXP";
  }
  const bool offersRefining = isRefining_ || whyNotRefined(selectWeaKey).empty();
  // The button for refining is only dimmed: it can still be pressed, and CallMe then shows why it
  // is refused.
  btn_modes.at(1)->object().getBelow<Label>()->color = offersRefining ? Color() : Color::hex(0x8694A8);
  if (isRefining_) {
    SetJingLianDetail();
  } else {
    SetLevelUpDetail();
  }
}

}  // namespace game
