/*
 * Fills the bag's pages with icons of what the player owns and keeps the open page in step with
 * the account. ShowPage selects a page and Refresh redraws it: keysOf lists and orders the keys,
 * makeIcon builds an icon where none is left from before, and showIcon fills it in. Refresh does
 * nothing while iAmOpen is false, so BtnSetInMy sets that first. The red point on the way in
 * compares the boxes held with seenBoxes_, which opening the bag brings up to date.
 */
#include "features/bag/ui_bag.h"

#include <algorithm>

#include "backend/client/account_changed.h"
#include "backend/play_fab_manager.h"
#include "data/save_manager.h"
#include "data/state/items_state.h"
#include "engine/content/description.h"
#include "features/forge/ui_item.h"
#include "features/runes/ui_gem_head.h"
#include "features/runes/ui_rune.h"
#include "features/talents/core_icon.h"
#include "features/weapons/ui_device_head.h"
#include "features/weapons/ui_weapon_edit.h"
#include "features/weapons/ui_weapon_head.h"
#include "lobby/lobby_guide_point.h"
#include "lobby/lobby_manager.h"
#include "rules/forge.h"
#include "rules/hero_store.h"
#include "ui/audio_control.h"
#include "ui/box_parts.h"
#include "ui/lg.h"
#include "ui/sounds.h"
#include "ui/ui_description.h"
#include "ui/ui_gold_exp_pannel.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_com.h"

namespace game {

namespace {

// Indexed by Page, so the order has to follow that enum.
constexpr const char* kEmptyTexts[] = {"L_bag_noitems", "L_bag_nocores", "L_bag_noweapons", "L_bag_nogems",
                                       "L_bag_nodevices"};

bool isBox(int item) {
  const ItemType type = (*Tables::me->dataItemM)[item].type;
  return type == ItemType::randomBox || type == ItemType::moreBox;
}

void askToOpenAll(int box) {
  const std::string question = LG::St((*Tables::me->dataItemM)[box].des) + " " + LG::St("L_tip_lijiopen");
  // The callback passes the row alone, without a count, although the label tells one box from
  // several.
  UI_PopCom::me->Ask(question, LG::St(owned(box) == 1 ? "L_box_open" : "L_openall"), *UI_Bag::me,
                     [box] { PlayFabManager::me->SaveToServer_OpenBox(box); });
}

/// What the player can do with an item of his.
void SetDescription(UI_Description& icon, int item) {
  const int way = (*Tables::me->dataItemM)[item]._useWay;
  // Set before the return below, so a box can be opened even when its `_useWay` is 0 and it gets
  // no use button.
  if (isBox(item)) icon.opensInstead = [item] { askToOpenAll(item); };
  if (way == 0) return;
  icon.use = [way, item] { LobbyGuidePoint::me->ShowGuide(way, item); };
  icon.useIsLocked = LobbyGuidePoint::isLocked(way);
}

}  // namespace

BEHAVIOUR(UI_Bag) {
  FIELD(tabs);
  FIELD(lists);
  FIELD(gridGemChild);
  FIELD(choiceGrid_InTalentMy);
  FIELD(gridWeapon);
  FIELD(choiceGrid_InMy);
  FIELD(gridDevice);
  FIELD(itemCach);
  FIELD(weaponCach);
  FIELD(deviceCach);
  FIELD(btn_sort);
  FIELD(tx_room);
  FIELD(tx_empty);
  FIELD(btn_break);
  // May be absent, which is why CheckBoxRedPoint tests it.
  FIELD(redPointIn).optional();
  ACTION(BtnSetInMy);
  ACTION(BtnSetColse);
  ACTION(ShowPage);
  ACTION(BtnSort);
}

void UI_Bag::created() {
  OnlyOne::created();
  // Refresh gives up at once while the bag is closed, but the red point is seen from outside and
  // has to follow the account even then.
  accountChanged.add(*this, [this](const AccountParts&) {
    Refresh();
    CheckBoxRedPoint();
  });
  PlayFabManager::boxesOpened.add(*this, CreatLocalAndShowMoreTypeItems);
}

void UI_Bag::started() {
  CheckBoxRedPoint();
}

void UI_Bag::BtnSetInMy() {
  iAmOpen = true;
  UI_GemChoice::me->status = "InBag";
  UIManager::uiManager->SetOpenPannel_LastSibling(object());
  const Ref<UI_GoldExpPannel> resources = LobbyManager::me->goldExpCom;
  // The bag has just become the last sibling, so the resources must move behind it in the order to
  // be drawn above it.
  resources->object().setLastSibling();
  resources->Show_Gold_Diamond();
  AudioControl::me->GoGUIAudioFormChild(sounds::kPanel);
  // Must precede CheckBoxRedPoint: with both counts equal, the point goes out.
  seenBoxes_ = boxesHeld();
  CheckBoxRedPoint();
  ShowPage(kItems);
}

void UI_Bag::BtnSetColse() {
  iAmOpen = false;
  UI_GemChoice::me->status.clear();
  // Marks last for one visit at most, while the icons stay in icons_ to be reused by the next one.
  newItems_.clear();
  LobbyManager::me->ui_WeaponEdit->BtnCloseCheckGoldExpPannel();
  UIManager::uiManager->SetClosePannel(object());
}

void UI_Bag::ShowPage(int page) {
  // Compares with the page before, so it has to run before page_ is overwritten. Staying on the
  // weapons doesn't close their details.
  if (page_ == kWeapons && page != kWeapons) LobbyManager::me->ui_WeaponEdit->BtnCloseCheckGoldExpPannel();
  page_ = Page(page);
  for (int i = 0; i < kPages; ++i) {
    tabs.at(std::size_t(i))->object().get<Image>()->shape = i == page ? "tab on" : "tab";
    lists.at(std::size_t(i))->setActive(i == page);
  }
  btn_sort->object().setActive(page_ == kWeapons || page_ == kDevices);
  tx_room->object().setActive(page_ == kWeapons);
  btn_break->object().setActive(page_ == kCores);
  Refresh();
  // The details of a weapon stand beside the page
  const Keys keys = keysOf(page_);
  // Needs the Refresh above: it made an icon for each key that the same keysOf gives, so `at`
  // finds the first one.
  if (page_ == kWeapons && !keys.empty()) icons_[page_].at(keys[0])->get<UI_WeaponHead>()->OnClick();
}

void UI_Bag::BtnSort() {
  finestFirst_ = !finestFirst_;
  Refresh();
}

// Items come in table order, without gold and without rows whose count is 0; gems keep the order
// of UI_Rune. Cores are sorted finest first, and only weapons and devices obey finestFirst_.
UI_Bag::Keys UI_Bag::keysOf(Page page) const {
  const SaveManager& save = *SaveManager::me;
  Keys keys;
  if (page == kItems) {
    for (int item = 0; item < save.dataItemM->Count(); ++item) {
      const int* const count = save.dic_HaveItems.find(item);
      if (count && *count > 0 && (*save.dataItemM)[item].type != ItemType::gold)
        keys.push_back(std::to_string(item));
    }
  } else if (page == kCores) {
    for (const auto& [key, count] : save.dic_HaveTalentBook) keys.push_back(key);
  } else if (page == kGems) {
    keys = UI_Rune::gems(false);
  } else {
    keys = page == kWeapons ? save.list_BagHaveWeapons : save.list_HaveDevice;
  }
  const auto quality = [](const std::string& key) { return KeyLists::qualityOf(key); };
  if (page == kCores) std::ranges::stable_sort(keys, std::greater(), quality);
  if (page != kWeapons && page != kDevices) return keys;
  // Two stable sorts instead of one reversed list: equal qualities keep their order both ways.
  // Keys a, b, c of quality 2, 5, 2 become b, a, c with the finest first and a, c, b with the
  // finest last.
  if (finestFirst_) {
    std::ranges::stable_sort(keys, std::greater(), quality);
  } else {
    std::ranges::stable_sort(keys, std::less(), quality);
  }
  return keys;
}

void UI_Bag::MarkNew(int item) {
  // Only remembers the row; the red point appears when showIcon next draws it.
  newItems_.insert(item);
}

Ref<Object> UI_Bag::makeIcon(const std::string& key) {
  // The 1 is only a start: Refresh calls showIcon right after, with the count that the player
  // holds.
  if (page_ == kCores) return SetTalentBookDetail(choiceGrid_InTalentMy, key, 1, "inBag").object();
  const Ref<Object> icon = world().copy(page_ == kWeapons   ? weaponCach
                                        : page_ == kDevices ? deviceCach
                                        : page_ == kGems    ? UI_Rune::me->gemHeadPrefab->object()
                                                            : itemCach);
  icon->setActive(true);
  // Once pressed, the item is no longer new to showIcon. Connected here and not in showIcon, which
  // runs again for reused icons and would add a listener each time.
  if (page_ == kItems) icon->get<UI_Item>()->onPress.add(*this, [this](int item) { newItems_.erase(item); });
  return icon;
}

void UI_Bag::showIcon(const Object& icon, const std::string& key) const {
  const SaveManager& save = *SaveManager::me;
  if (page_ == kItems) {
    // keysOf wrote the row as a number, so this can't fail for a key of the items page.
    const int item = std::stoi(key);
    UI_Item& cell = *icon.get<UI_Item>();
    cell.ShowItem(item, save.dic_HaveItems.at(item));
    // A reused icon may still show its point from before. Boxes get it back on each drawing, other
    // items only while they are in newItems_.
    cell.redPoint->setActive(false);
    if (isBox(item) || newItems_.contains(item)) cell.ShowRedPoint();
    SetDescription(*icon.get<UI_Description>(), item);
  } else if (page_ == kCores) {
    showCore(*icon.get<UI_TalentBookItem>(), save.dic_HaveTalentBook.at(key));
  } else if (page_ == kWeapons) {
    icon.get<UI_WeaponHead>()->ShowWeapon(key);
  } else if (page_ == kGems) {
    const Ref<UI_GemHead> gem = icon.get<UI_GemHead>();
    gem->ShowGem(key);
    // Keeps a reference to the head, not the key, so a press opens whatever gem the head shows by
    // then.
    icon.get<UI_Description>()->opensInstead = [gem] { gem->OpenGemDes(); };
  } else if (page_ == kDevices) {
    icon.get<UI_DeviceHead>()->ShowDevice(key);
  }
}

void UI_Bag::Refresh() {
  if (!iAmOpen) return;
  // In the order of Page, whatever the names suggest: gridGemChild holds the items and
  // choiceGrid_InMy the gems.
  const Ref<Object> grids[] = {gridGemChild, choiceGrid_InTalentMy, gridWeapon, choiceGrid_InMy, gridDevice};
  const Keys keys = keysOf(page_);
  // Takes the old icons out and moves those still needed back one by one. With icons a, b, c and
  // keys c, a, d, the icons c and a are reused, d is made, and b is left over for the last loop to
  // destroy.
  OrderedMap<std::string, Ref<Object>> icons = std::exchange(icons_[page_], {});
  for (const std::string& key : keys) {
    const Ref<Object>* const present = icons.find(key);
    const Ref<Object> icon = present ? *present : makeIcon(key);
    icons.erase(key);
    icons_[page_][key] = icon;
    icon->setParent(grids[page_], Keep::Local);
    icon->setLocalScale(Vec3(1));
    // Done for the keys in turn, this leaves the grid in the order of the keys, also for icons
    // that stood elsewhere before.
    icon->setLastSibling();
    showIcon(*icon, key);
  }
  for (const auto& [key, icon] : icons) icon->destroy();
  showReady(btn_break, !keys.empty(), "button secondary");
  tx_empty->text = keys.empty() ? LG::St(kEmptyTexts[page_]) : "";
  tx_room->text = std::to_string(keys.size()) + " / " + std::to_string(kMostSpareWeapons);
}

int UI_Bag::boxesHeld() {
  int boxes = 0;
  for (const auto& [item, count] : ItemsState::me->dic_HaveItems) {
    // An account may hold a row that the table doesn't have; isBox would look it up past the end.
    if (item < Tables::me->dataItemM->Count() && isBox(item)) boxes += count;
  }
  return boxes;
}

void UI_Bag::CheckBoxRedPoint() {
  const int held = boxesHeld();
  // Boxes that were opened no longer count as seen. After seeing 5 and opening 3, seenBoxes_ falls
  // to 2, so one new box makes 3 > 2 and lights the point; against the old 5 it would stay dark.
  seenBoxes_ = std::min(seenBoxes_, held);
  if (redPointIn) redPointIn->setActive(held > seenBoxes_);
}

bool UI_Bag::ChcekWeaponIsFull() {
  return WeaponsState::me->list_BagHaveWeapons.size() > kMostSpareWeapons;
}

bool UI_Bag::ChcekHeroIsFull() {
  return RosterState::me->inBagChList.size() > kMostSpareHeroes;
}

}  // namespace game
