/*
 * Lists the weapons that can be picked, either all spare ones or, for the selected hero, the
 * fitting ones ahead of the greyed others. Both ways in set isForHero_ and then go through open(),
 * which fills the grid with ResetShow and presses the first icon through ChooseFirst. The detail
 * panels of the lobby work closely with it: the grid rings the weapon that the first panel shows
 * and hands that panel its icon again after each redraw. Icons are reused, so a cell doesn't
 * belong to one weapon.
 */
#include "features/weapons/ui_weapon_bag.h"

#include <algorithm>

#include "data/state/weapons_state.h"
#include "data/tables.h"
#include "engine/content/description.h"
#include "features/forge/ui_once_break.h"
#include "features/roster/ui_team_edit.h"
#include "features/tasks/ui_task.h"
#include "features/weapons/ui_weapon_edit.h"
#include "features/weapons/ui_weapon_head.h"
#include "lobby/guides/guide_numbers.h"
#include "lobby/lobby_manager.h"
#include "rules/forge.h"
#include "ui/audio_control.h"
#include "ui/lg.h"
#include "ui/sounds.h"
#include "ui/ui_gold_exp_pannel.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_show_item.h"

namespace game {

namespace {
constexpr float kNarrow = 636, kWide = 1248;
}  // namespace

BEHAVIOUR(UI_WeaponBag) {
  FIELD(bagPannel);
  FIELD(bagGrid);
  FIELD(uI_WeaponHead);
  FIELD(btn_notHaveToGetWay);
  FIELD(btn_breakMore);
  FIELD(obj_nothingFits);
  FIELD(tx_title);
  FIELD(tx_who);
  FIELD(tx_count);
  ACTION(BtnOpenSet);
  ACTION(CloseMe);
}

// The template stays hidden. Icons for the present weapons are made here; ResetShow adds more when
// the bag has grown.
void UI_WeaponBag::started() {
  uI_WeaponHead->object().setActive(false);
  makeIcons(WeaponsState::me->list_BagHaveWeapons.size());
}

// Adds what is missing and removes nothing: with 5 icons and 3 weapons it does nothing, and
// ResetShow hides the last two.
void UI_WeaponBag::makeIcons(std::size_t count) {
  while (std::size_t(bagGrid->childCount()) < count) {
    world().copy(uI_WeaponHead->object(), bagGrid)->setActive(false);
  }
}

void UI_WeaponBag::BtnOpenSet() {
  isForHero_ = false;
  tx_who->text = "";
  open(LG::St("L_lobby_weapons"));
}

// The hero is the one selected in UI_TeamEdit, so that selection has to be made before. types_
// must be set before open(), which sorts by it.
void UI_WeaponBag::CallMe(const std::string& tankWeaTypeID) {
  isForHero_ = true;
  types_ = KeyLists::StringToIntList(tankWeaTypeID);
  tx_who->text = LG::St((*Tables::me->dataTankM)[KeyStrings::GetTankLine(UI_TeamEdit::me->selectChKey)].name);
  open(LG::St("L_weapon_change_title"));
}

void UI_WeaponBag::open(const std::string& title) {
  iAmOpen = true;
  tx_title->text = title;
  UIManager::uiManager->SetOpenPannel_LastSibling(object());
  const Ref<UI_GoldExpPannel> resources = LobbyManager::me->goldExpCom;
  // Moved after the panel among the siblings, so this has to follow the call that puts the panel
  // last.
  resources->object().setLastSibling();
  AudioControl::me->GoGUIAudioFormChild(sounds::kPanel);
  bagPannel->setRectSize({isForHero_ ? kNarrow : kWide, bagPannel->rectSize().y});
  bagGrid->setAnchoredPosition({0, 0});
  ResetShow();
  // The hero's weapon is loaded before the first icon is pressed, because the other panel reads
  // its values to compare with them.
  if (isForHero_) {
    LobbyManager::me->ui_WeaponEditContrast->CallAndResetWeaponEdit(UI_TeamEdit::me->myWeapon, false);
  }
  ChooseFirst();
  // Comes last: ChooseFirst may close the detail panel, and that can switch the bar to experience
  // and gold.
  resources->Show_Gold_Diamond();
}

void UI_WeaponBag::ChooseFirst() {
  const Ref<Object> first = bagGrid->childCount() > 0 ? bagGrid->child(0) : nullptr;
  // ResetShow sorts usable weapons to the front, so the first cell is enough to tell whether there
  // is one to choose.
  const bool canChoose = first && first->activeSelf() && !first->get<UI_WeaponHead>()->b_lockMe;
  if (canChoose) {
    first->get<UI_WeaponHead>()->OnClick();
  } else {
    LobbyManager::me->ui_WeaponEdit->BtnCloseCheckGoldExpPannel();
  }
  obj_nothingFits->setActive(isForHero_ && !canChoose);
  if (isForHero_) LobbyManager::me->ui_WeaponEditContrast->tx_goesBack->setActive(canChoose);
}

void UI_WeaponBag::ResetShow() {
  struct Entry {
    std::string key;
    bool isUsable;
    int quality;
  };
  std::vector<Entry> weapons;
  for (const std::string& key : WeaponsState::me->list_BagHaveWeapons) {
    const std::vector<int> parts = KeyLists::StringToIntList(key);
    const int type = (*Tables::me->dataWeaponM)[parts.at(0)].typeID;
    weapons.push_back({key, !isForHero_ || std::ranges::count(types_, type) > 0, parts.at(1)});
  }
  // Usable before unusable, and among the usable the higher quality first. Unusable ones compare
  // as equal and keep their order: usable 2, unusable 5, usable 4 becomes 4, 2, 5.
  std::ranges::stable_sort(weapons, [](const Entry& a, const Entry& b) {
    return a.isUsable != b.isUsable ? a.isUsable : a.isUsable && a.quality > b.quality;
  });

  makeIcons(weapons.size());
  UI_WeaponEdit& detail = *LobbyManager::me->ui_WeaponEdit;
  for (int i = 0; i < bagGrid->childCount(); ++i) {
    const Ref<Object> cell = bagGrid->child(i);
    cell->setActive(i < int(weapons.size()));
    if (!cell->activeSelf()) continue;
    const Entry& weapon = weapons[std::size_t(i)];
    UI_WeaponHead& icon = *cell->get<UI_WeaponHead>();
    icon.status = isForHero_ ? WeaponPlace::inBag : WeaponPlace::inAllBag;
    icon.ShowWeapon(weapon.key);
    // erase returns 1 for a weapon that was still marked, so the dot shows and the mark is used up
    // in one step. The next redraw shows it without a dot.
    icon.redPoint->setActive(newWeapons_.erase(weapon.key) > 0);
    const bool isInDetail = weapon.key == detail.selectWeaKey;
    icon.selecMeOBJ->setActive(isInDetail);
    if (isInDetail) detail.selectWeaCom = icon;  // the cells change places with every call
    if (weapon.isUsable) {
      icon.ToOpen();
    } else {
      icon.ToLock();
    }
  }
  tx_count->text = std::to_string(weapons.size()) + " / " + std::to_string(kMostSpareWeapons);
  UI_OnceBreak::me->ShowWay(btn_breakMore, UI_OnceBreak::kWeapons);
  btn_notHaveToGetWay->setActive(weapons.empty() && !isForHero_);  // for a hero the box beside has one
  // The weapon in detail may have ceased to exist, for example after breaking up. The first one
  // replaces it, once the cells above are filled.
  const bool isGone =
      !detail.selectWeaKey.empty() && !WeaponsState::me->dic_WeaKey_Att.contains(detail.selectWeaKey);
  if (isGone) ChooseFirst();
}

// Goes by key among the icons below the same parent, so a ring on any other icon there is taken
// off.
void UI_WeaponBag::MarkChosen(const UI_WeaponHead& icon) {
  for (const Ref<UI_WeaponHead>& each : icon.object().parent()->allBelow<UI_WeaponHead>()) {
    each->selecMeOBJ->setActive(each->weaKey == icon.weaKey);
  }
}

void UI_WeaponBag::CloseMe() {
  if (!iAmOpen) return;
  iAmOpen = false;
  // Each panel is closed by its own method, which also sends the changes that are still waiting.
  for (const Ref<UI_WeaponEdit>& panel :
       {LobbyManager::me->ui_WeaponEdit, LobbyManager::me->ui_WeaponEditContrast}) {
    panel->BtnCloseCheckGoldExpPannel();
  }
  UIManager::uiManager->SetClosePannel(object());
  UI_TeamEdit::me->myWeapon->MarkFiner();  // weapons may have been broken up here
}

void UI_WeaponBag::CreatOneWeapon(const std::string& weaKey, bool needGuide) {
  MarkNew(weaKey);
  if (!needGuide) return;
  const Ref<Object> icon = world().copy(uI_WeaponHead->object(), UI_PopShowItem::me->saveGrid);
  // The copy comes from the hidden template and would stay hidden without this.
  icon->setActive(true);
  icon->get<UI_WeaponHead>()->ShowWeapon(weaKey);
  icon->get<UI_WeaponHead>()->b_lockMe = true;
  icon->setLocalScale(Vec3(1.8f));  // the only one in its box
  UI_PopShowItem::me->CallNewGameGuidePop(icon, LG::St("L_qianwangzb"), kToWeapons);
  if (UI_Task::me) UI_Task::me->BtnCloseSet();
}

}  // namespace game
