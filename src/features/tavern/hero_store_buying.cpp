// Recruiting a hero of the tavern.
#include <algorithm>

#include "backend/ask.h"
#include "backend/calls/hero_store.h"
#include "data/save_manager.h"
#include "features/bag/ui_bag.h"
#include "features/roster/ui_ch_bag.h"
#include "features/roster/ui_deportation_ani.h"
#include "features/roster/ui_role_set.h"
#include "features/roster/ui_team_edit.h"
#include "features/tavern/ui_hero_offer.h"
#include "features/tavern/ui_hero_store.h"
#include "lobby/lobby_guide_point.h"
#include "lobby/ways_to_grow.h"
#include "ui/lg.h"
#include "ui/ui_get_way.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

/// For the weapon that a hero comes with.
std::string SetWeaponKey(const std::string& hero) {
  // Takes the lowest serial that is free, counting from 1. If the hero's weapon line is 7 and
  // "7|0|1" and "7|0|2" exist, the result is "7|0|3"; a gap left by a lost weapon is filled again.
  const SaveManager& save = *SaveManager::me;
  const int row = KeyStrings::GetTankLine(hero);
  const std::string start = std::to_string((*save.dataTankM)[row].weaponLine) + "|0|";
  int serial = 1;
  while (save.dic_WeaKey_Att.contains(start + std::to_string(serial))) ++serial;
  return start + std::to_string(serial);
}

/// The hero stays.
void BuyRole_ErrorSet(const Ref<UI_ChHead>& head, const std::string& reason) {
  // Undoes what PlayFabBuyRole showed in advance. The button is not touched, as LockBtnBuyHero
  // frees it by its own count.
  UI_DeportationAni::me->HideMe();
  showRefusal(reason);
  if (head) head->SetLoadMask(false);
}

// chosen_ is empty before the first choice and after HideLeft, so an empty head is accepted and
// does nothing.
void light(const Ref<UI_ChHead>& head, bool on) {
  if (head) head->object().get<UI_HeroOffer>()->light->setActive(on);
}

}  // namespace

// The old light goes out before chosen_ changes, or it could no longer be found. Choosing the same
// hero twice works too, since the light is switched on last. SetGoldDetail and the check of prices
// read chosen_ and therefore follow.
void UI_HeroStore::SetLeft(const Ref<UI_ChHead>& head) {
  light(chosen_, false);
  chosen_ = head;
  light(chosen_, true);
  tipsBox->setActive(false);
  UI_TeamEdit::me->selectHeadType = HeadPlace::inStore;
  UI_TeamEdit::me->SetLeftDetail(head->chkey, false);
  SetGoldDetail();
  CheckItemEnoughChangeColor();
}

void UI_HeroStore::ChooseFirst() {
  for (const Ref<Object>& place : heroPoints) {
    for (const Ref<UI_ChHead>& head : place->allBelow<UI_ChHead>()) {
      // A recruited hero has been erased from storeList, so his head is passed over even if it
      // still hangs at its place.
      if (std::ranges::count(storeList, head->chkey)) return SetLeft(head);
    }
  }
}

// Needs a chosen hero who still has an entry in dic_heroStoreLine_NeedItem; at() throws otherwise.
// showTalentSlots draws the marks and returns their number in one go.
void UI_HeroStore::SetGoldDetail() {
  const std::string& hero = chosen_->chkey;
  tx_price_talent->text = std::to_string(showTalentSlots(talentMarks->allBelow<Image>(), hero));
  tx_price_talent->color = Lookups::QualityColor(KeyLists::qualityOf(hero));
  const SaveManager& save = *SaveManager::me;
  im_needIcon->sprite = (*save.dataItemM)[save.dic_heroStoreLine_NeedItem.at(hero)].icon;
}

void UI_HeroStore::HideLeft() {
  light(chosen_, false);
  chosen_ = nullptr;
  tipsBox->setActive(true);
  // The sheet on the left also serves the hero details. It is closed from here just while the
  // tavern is open and UI_RoleSet is not, or the details would lose it.
  const bool isMine = Opening && !UI_RoleSet::me->iAmOpen;
  if (isMine) UIManager::uiManager->SetChildClosePannel(UI_Left::me->object());
}

void UI_HeroStore::BuyHeroButton() {
  SaveManager& save = *SaveManager::me;
  UIManager& ui = *UIManager::uiManager;
  const Ref<UI_ChHead> head = chosen_;
  if (!head) return;
  const int letter = save.dic_heroStoreLine_NeedItem.at(head->chkey);
  const int* const letters = save.dic_HaveItems.find(letter);
  // A full roster is reported before a missing letter, so the player isn't sent to look for a
  // letter he could not use yet.
  if (UI_Bag::ChcekHeroIsFull()) return ui.CallPrompt(LG::St("L_roleisfull"), kStrongToast);
  // No entry and a count of 0 mean the same. The player is then shown the ways to get this very
  // letter.
  if (!letters || *letters < 1) {
    ui.CallPrompt(LG::St("L_needitemno"), kPlainToast);
    return UI_GetWay::me->CallSetMe(letter);
  }
  PlayFabBuyRole(head);
}

// Shows the recruitment before the service has answered. BuyRole_OverSet completes it,
// BuyRole_ErrorSet takes it back.
void UI_HeroStore::PlayFabBuyRole(const Ref<UI_ChHead>& head) {
  head->SetLoadMask(true);
  start(LockBtnBuyHero());
  // A copy, because the answer comes later and the head may have been destroyed by then. The key
  // is enough to find the hero again.
  const std::string hero = head->chkey;
  UIManager::uiManager->CallPrompt(LG::St("L_herst_newrobuying"), kDoneToast);
  if (!SaveManager::b_buyHeroNotShowDetail) {
    // The first number of a hero's key is his row in dataTankM.
    const TankDataClass& row = (*SaveManager::me->dataTankM)[KeyLists::StringToIntList(hero).at(0)];
    UI_DeportationAni::me->ShowMe(UI_DeportationAni::kRecruited, Lookups::GetHeroSmallSprite(row.headCath),
                                  LG::St(row.name), KeyLists::qualityOf(hero));
  }
  ask(calls::BuyRole{hero, SetWeaponKey(hero)}, *this, [this, hero](bool) { BuyRole_OverSet(hero); },
      {.refused = [head](const std::string& reason) { BuyRole_ErrorSet(head, reason); }});
}

// Counts 4, 3, 2, 1 in real seconds, whether or not the answer has come by then.
Routine UI_HeroStore::LockBtnBuyHero() {
  btn_BuyHero->clickable = false;
  for (int left = 4; left > 0; --left) {
    tx_buyHero->text = std::to_string(left);
    co_await realSeconds(1);
  }
  tx_buyHero->text = "L_herst_buyrole";
  btn_BuyHero->clickable = true;
}

void UI_HeroStore::BuyRole_OverSet(const std::string& hero) {
  for (const Ref<Object>& place : heroPoints) {
    for (const Ref<UI_ChHead>& head : place->allBelow<UI_ChHead>()) {
      if (head->chkey == hero) head->object().destroy();
    }
  }
  // Erased by hand so that UpdateStore finds no difference and leaves the others standing: with A,
  // B and C shown and B recruited, A and C match those who still wait. After the last hero the
  // list is empty, and UpdateStore goes on to show that nobody is left.
  std::erase(storeList, hero);
  HideLeft();
  UpdateStore();
  UI_DeportationAni::me->HideMe();
  // Done even if the player has left the tavern meanwhile, as the roster needs the new head; just
  // the choice of what to show next depends on Opening.
  const Ref<UI_ChHead> head = UI_TeamEdit::me->GetNewHero(hero);
  if (!Opening) return;
  if (SaveManager::b_buyHeroNotShowDetail) {
    ChooseFirst();
  } else {
    CloseStoreShowHeroDetail(head);
  }
}

void UI_HeroStore::CloseStoreShowHeroDetail(const Ref<UI_ChHead>& hero) {
  if (Opening) {  // where closing the details leads back
    UI_TeamEdit& team = *UI_TeamEdit::me;
    hero->redPoint->setActive(false);
    // The selection moves from the tavern to the roster before SetLeftDetail fills the sheet,
    // since the hero is one of the player's own now.
    team.selectHeadType = HeadPlace::inCHBag;
    team._selectChPoint = -1;
    team.SetLeftDetail(hero->chkey, false);
    UI_RoleSet::me->BtnOpenSet(false);
  } else {
    // With the tavern closed, the way leads through the hero bag, as if the player had pressed the
    // new head there.
    UI_ChBag::me->BtnSetInMy();
    hero->DownPointer();
  }
  btn_buyOverToTeam->setActive(true);
}

void UI_HeroStore::BtnBuyOverToTeamClosSet() {
  btn_buyOverToTeam->setActive(false);
  // Closed before the tavern, because SetOpening(false) runs HideLeft, which looks at
  // UI_RoleSet::iAmOpen to decide about the sheet. If the tavern was closed already, SetOpening
  // does nothing.
  UI_RoleSet::me->BtnCloseSet();
  SetOpening(false);
  UI_ChBag::me->BtnSetColse();
  LobbyGuidePoint::me->GoTo(kToAPosition);
  if (!aHeroCouldJoin()) UIManager::uiManager->CallPrompt(UI_TeamEdit::WhyFull(), kLongToast);
}

}  // namespace game
