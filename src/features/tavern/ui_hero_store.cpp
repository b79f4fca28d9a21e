/*
 * Keeps the tavern's panel in step with the heroes who wait in the save. watchTime looks regularly
 * and, when the time is over, asks the service for others; the bell does the same on demand. Both
 * ways end in UpdateStore, which compares the save with storeList and lets CleanCreatHeadPannel
 * rebuild the heads if they differ. Clearing storeList first forces that rebuild. While
 * aniReferesh is active UpdateStore changes no heads, so SetRefreshLoading(false) has to come
 * before it.
 */
#include "features/tavern/ui_hero_store.h"

#include "backend/ask.h"
#include "backend/calls/load.h"
#include "battle/hud/ui_role_chat.h"
#include "data/records/qualities.h"
#include "data/save_manager.h"
#include "engine/base/value_in.h"
#include "engine/content/description.h"
#include "features/bag/ui_bag.h"
#include "features/roster/ui_team_edit.h"
#include "features/tavern/ui_hero_offer.h"
#include "lobby/lobby_manager.h"
#include "rules/hero_store.h"
#include "rules/item_rows.h"
#include "rules/times.h"
#include "ui/audio_control.h"
#include "ui/box_parts.h"
#include "ui/lg.h"
#include "ui/sounds.h"
#include "ui/ui_effect_manager.h"
#include "ui/ui_gold_exp_pannel.h"
#include "ui/ui_manager.h"

namespace game {

namespace {
constexpr int kLegendGlow = 16;
constexpr float kComing = 1;  ///< seconds from the bell to the next heroes

// The order is that of the dictionary. It matters, because UpdateStore compares the lists entry by
// entry, and the index decides on the place.
std::vector<std::string> waitingHeroes() {
  std::vector<std::string> heroes;
  for (const auto& [hero, item] : SaveManager::me->dic_heroStoreLine_NeedItem) heroes.push_back(hero);
  return heroes;
}
}  // namespace

BEHAVIOUR(UI_HeroStore) {
  FIELD(heroPoints);
  FIELD(headTemplate);
  FIELD(tx_tip);
  FIELD(tx_updateTime);
  FIELD(nullTips);
  FIELD(btn_referesh);
  FIELD(aniReferesh);
  FIELD(needTicket);
  FIELD(tx_countDown);
  FIELD(redPoint).optional();
  FIELD(tipsBox);
  FIELD(tx_price_talent).optional();
  FIELD(talentMarks).optional();
  FIELD(btn_BuyHero).optional();
  FIELD(tx_buyHero).optional();
  FIELD(im_needIcon).optional();
  FIELD(tx_buyGold).optional();
  FIELD(btn_buyOverToTeam).optional();
  FIELD(im_storeIcon);
  FIELD(tx_storeLevel);
  FIELD(ts_levelDetailLines);
  FIELD(levelUpGroup);
  FIELD(tx_levelUpNeedGold);
  FIELD(tx_levelUpNeedUserLv);
  FIELD(tx_levelUp);
  FIELD(red_canLevelUp);
  FIELD(im_maskLevelUp);
  ACTION(SetOpening);
  ACTION(BtnRefeshStore);
  ACTION(BuyHeroButton);
  ACTION(BtnBuyOverToTeamClosSet);
  ACTION(BtnLevelUp);
}

void UI_HeroStore::started() {
  // watchTime reads the save at once, so it isn't started without one.
  if (SaveManager::me) start(watchTime());
}

void UI_HeroStore::SetOpening(bool open) {
  if (Opening == open) return;
  // Before Opening changes, since HideLeft closes the sheet on the left just while the tavern
  // counts as open.
  if (!open) HideLeft();
  Opening = open;
  UIManager& ui = *UIManager::uiManager;
  const Ref<UI_GoldExpPannel> resources = LobbyManager::me->goldExpCom;
  if (!open) {
    ui.SetClosePannel(object());
    resources->Show_Gold_Diamond();
    return;
  }
  ui.SetOpenPannel_LastSibling(object());
  resources->object().setLastSibling();
  resources->Show_HeroStoreNeed();
  AudioControl::me->GoGUIAudioFormChild(sounds::kTavern);
  redPoint->setActive(false);
  storeList.clear();  // they greet whoever comes in
  UpdateStore();
  CheckItemEnoughChangeColor();
  ReSetLevelShow();
}

// Cheap enough to be called often: if the same heroes wait, only the time and the hints are
// renewed. The time comes first, so it stays right during a refresh as well.
void UI_HeroStore::UpdateStore() {
  GoCountTimeUp();
  if (aniReferesh->activeSelf()) return;  // they are on their way
  const std::vector<std::string> offers = waitingHeroes();
  nullTips->setActive(offers.empty());
  tipsBox->child("text")->setActive(!offers.empty());
  // Two empty lists don't stop here, so the last recruited hero's place and sheet are cleared too.
  if (offers == storeList && !offers.empty()) return;
  storeList = offers;
  redPoint->setActive(!Opening && !offers.empty());
  // The choice is dropped before its head is destroyed by the routine below.
  HideLeft();
  showPlaces();
  // An earlier run may still be waiting between two heads; both together would fill the same
  // places twice.
  coming_.stop();
  coming_ = start(CleanCreatHeadPannel());
}

Routine UI_HeroStore::CleanCreatHeadPannel() {
  for (const Ref<Object>& place : heroPoints) {
    for (const Ref<UI_ChHead>& head : place->allBelow<UI_ChHead>()) head->object().destroy();
  }
  // A copy, because the routine pauses between heads and storeList may lose an entry meanwhile,
  // which would shift the indices.
  const std::vector<std::string> heroes = storeList;
  // Heroes beyond the number of places are left out.
  for (std::size_t i = 0; i < std::min(heroes.size(), heroPoints.size()); ++i) {
    const Ref<UI_ChHead> head = UI_TeamEdit::me->SetHeadDetail(heroes[i], true);
    head->status = HeadPlace::inStore;
    head->object().setParent(heroPoints[i], Keep::Local);
    head->object().setAnchoredPosition({0, 0});
    head->object().get<UI_HeroOffer>()->Show(heroes[i]);
    // While the tavern is closed the heads are set without sound, choice or pause. Opening is read
    // again for each head, as the player may leave in the middle.
    if (!Opening) continue;
    // The first to come is chosen, unless the player has picked one during the pauses.
    if (!chosen_) SetLeft(head);
    if (i + 1 == heroes.size() && UI_RoleChat::me)
      UI_RoleChat::me->CallLobbyTipsChat(LG::St("L_herst_eatwhat"), head->object(), 1);
    AudioControl::me->GoGUIAudioFormChild(sounds::kHeroJoins);
    if (KeyLists::qualityOf(heroes[i]) >= kLegendary) {
      UIEffectManager::me->CallUIEffectFrmChild(kLegendGlow, head->object(), 4.5f);
      AudioControl::me->GoGUIAudioFormChild(sounds::kFineCore);
    }
    co_await realSeconds(0.2f);
  }
}

void UI_HeroStore::showPlaces() {
  const int level = std::max(1, SaveManager::me->_heroStoreLevel);
  for (int i = 0; i < int(heroPoints.size()); ++i) {
    // Climbs from the present level to the first that offers more than i heroes. If level 1 offers
    // 3 and level 4 is the first with 4, the place with index 3 says 4. A place is open if no
    // climb was needed. The search ends at the highest level.
    int opensAt = level;
    while (opensAt < kHighestStoreLevel && GetHeroCount(opensAt) <= i) ++opensAt;
    const Ref<Object> locked = heroPoints[std::size_t(i)]->child("locked");
    locked->setActive(opensAt > level);
    locked->getBelow<Label>()->text = KeyStrings::ReplaceF1(LG::St("L_herst_opens"), std::to_string(opensAt));
  }
}

void UI_HeroStore::CheckItemEnoughChangeColor() {
  const SaveManager& save = *SaveManager::me;
  const auto has = [&](int item) { return valueIn(save.dic_HaveItems, item) > 0; };
  needTicket->color = has(kTavernBell) ? color_gray : color_red;
  showReady(btn_referesh, has(kTavernBell), "button secondary");
  // The bell's price is shown without a choice too; the letter's depends on the chosen hero.
  if (!chosen_) return;
  const bool isPayable = has(save.dic_heroStoreLine_NeedItem.at(chosen_->chkey));
  tx_buyGold->color = isPayable ? color_normal : color_red;
  // A full roster blocks the button but leaves the price in its normal colour, because the letter
  // isn't what is missing.
  showReady(btn_BuyHero, isPayable && !UI_Bag::ChcekHeroIsFull());
}

// May be zero or negative: of 60 minutes, 45 passed leave 15, and 70 passed leave -10. The sign of
// the difference is ignored. Without a stored time, the full wait of level 1 is given.
int UI_HeroStore::minutesLeft() const {
  const SaveManager& save = *SaveManager::me;
  if (save.saveHeroStoreLocalTime.empty()) return heroStoreMinutes(1);
  const int passed = TimeState::TwoDifferTimeMinutes(save.saveHeroStoreLocalTime, save.GetNowJetTime());
  return save._heroStoreMaxMinutes - std::abs(passed);
}

void UI_HeroStore::GoCountTimeUp() {
  // Shows at least 1, so the label stays sensible between the end of the time and the service's
  // answer.
  const std::string minutes = std::to_string(std::max(1, minutesLeft()));
  tx_updateTime->text = KeyStrings::ReplaceF1(LG::St("L_herst_fzrefresh"), minutes);
}

/// The service decides whether the time is over. Its clock may be up to a minute behind.
Routine UI_HeroStore::watchTime() {
  constexpr float kLook = 10, kAskAgain = 60;
  while (true) {
    UpdateStore();
    const bool isOver = minutesLeft() <= 0;
    if (isOver) tell(calls::RefeshHeroStoreList{}, *this, [this](const calls::ServerTime&) { relieve(); });
    // Once the time is over, a minute passes before the next look, so the service isn't asked
    // again every ten seconds.
    co_await realSeconds(isOver ? kAskAgain : kLook);
  }
}

/// Not in an instant: the player may be about to press "Recruit" for one of those who leave.
void UI_HeroStore::relieve() {
  // A closed panel or an unchanged list needs no farewell, so it is brought up to date at once.
  if (!Opening || waitingHeroes() == storeList) return UpdateStore();
  SetRefreshLoading(true);
  later(kComing, [this] {
    SetRefreshLoading(false);
    UpdateStore();
  });
}

void UI_HeroStore::BtnRefeshStore() {
  const int* const bells = SaveManager::me->dic_HaveItems.find(kTavernBell);
  if (!bells || *bells < 1) return UIManager::uiManager->CallPrompt(LG::St("L_nolingdang"), kPlainToast);
  // Stays on through the delay and the request, so the bell can't be pressed again; both answers
  // end it.
  SetRefreshLoading(true);
  later(kComing, [this] {
    ask(calls::RefeshHeroStoreList{"true"}, *this,
        [this](const calls::ServerTime&) {
          SetRefreshLoading(false);
          storeList.clear();  // chance may bring the same ones
          UpdateStore();
          // Comes last, because SetRefreshLoading(false) has just made the button clickable and
          // restBell locks it again.
          start(restBell());
        },
        {.refused = [this](const std::string& reason) {
          SetRefreshLoading(false);
          // The choice was dropped when the bell rang, and UpdateStore won't make a new one if the
          // same heroes are still there.
          if (Opening) ChooseFirst();
          UpdateStore();  // nobody is shown yet when the player left and came back meanwhile
          showRefusal(reason);
        }});
  });
}

// The heads are hidden and not destroyed, so that a refusal can bring the same ones back.
void UI_HeroStore::SetRefreshLoading(bool isLoading) {
  if (isLoading) HideLeft();
  aniReferesh->setActive(isLoading);
  btn_referesh->clickable = !isLoading;
  nullTips->setActive(!isLoading && storeList.empty());
  tipsBox->child("text")->setActive(!isLoading && !storeList.empty());
  for (const Ref<Object>& place : heroPoints) {
    for (const Ref<UI_ChHead>& head : place->allBelow<UI_ChHead>()) head->object().setActive(!isLoading);
  }
}

Routine UI_HeroStore::restBell() {
  btn_referesh->clickable = false;
  // The bell's price is coloured again at once, as the last bell may just have been spent.
  CheckItemEnoughChangeColor();
  for (int left = 3; left > 0; --left) {
    tx_countDown->text = std::to_string(left);
    co_await realSeconds(1);
  }
  tx_countDown->text = "L_herst_ring";
  btn_referesh->clickable = true;
}

}  // namespace game
