/*
 * Keeps two sweep buttons in step with the chosen layer, the tickets owned and a short rest after
 * a sweep. PataCheckShowSaoDang opens or locks them; BtnSaoDang starts the countdown and sends the
 * request, whose rewards come back through the towerSwept event. Each of these changes ends in
 * show, which repaints both buttons from the shared state.
 */
#include "lobby/modes/ui_pata_sweep.h"

#include "backend/play_fab_manager.h"
#include "data/state/items_state.h"
#include "data/state/levels_state.h"
#include "engine/base/palette.h"
#include "engine/base/value_in.h"
#include "engine/content/description.h"
#include "rules/item_rows.h"
#include "ui/box_parts.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_show_item.h"

namespace game {

namespace {

constexpr int kMany = 5, kRest = 3;

int ticketsFor(int sweeps) {
  // The price is that of the level which LevelsState holds at the moment: at 2 tickets a sweep,
  // five cost 10.
  return sweeps * LevelsState::me->_getLevelData._ticketNeed;
}

bool canPay(int sweeps) {
  return valueIn(ItemsState::me->dic_HaveItems, kTowerTickets) >= ticketsFor(sweeps);
}

}  // namespace

BEHAVIOUR(UI_PataSweep) {
  FIELD(btn_saodang1);
  FIELD(btn_saodang5);
  ACTION(BtnSaoDang);
}

void UI_PataSweep::started() {
  ItemsState::itemsChanged.add(*this, [this](const ItemChange& change) {
    // Changes of other items don't alter what the buttons show.
    if (change.line == kTowerTickets) show();
  });
  PlayFabManager::towerSwept.add(*this, [](const Rewards& won) {
    UI_PopShowItem::me->CallItemShowCom(rewardsIn(won), "", LG::St("L_queding"), LG::L_tip_saodangover);
  });
}

void UI_PataSweep::PataCheckShowSaoDang(int layer) {
  // Layers below the next one count as won: with 12 next, 11 can be swept and 12 stays locked.
  isOpen_ = layer < LevelsState::me->_pataNextLayer;
  show();
}

void UI_PataSweep::show() {
  show(btn_saodang1->object(), 1);
  show(btn_saodang5->object(), kMany);
}

void UI_PataSweep::show(const Object& button, int count) const {
  // A rest of 0 still blocks the button; only a negative one frees it.
  button.get<Button>()->clickable = isOpen_ && rests_ < 0;
  const std::string name = KeyStrings::ReplaceF2(
      KeyStrings::ReplaceF1(LG::St("L_item_times"), LG::St("L_saodang")), std::to_string(count));
  button.find("text")->get<Label>()->text = rests_ < 0 ? name : std::to_string(rests_);
  button.find("lock")->setActive(!isOpen_);
  button.find("price")->setActive(isOpen_);
  Label& price = *button.find("needCount")->get<Label>();
  price.text = std::to_string(ticketsFor(count));
  price.color = canPay(count) ? Lookups::color_white : Color::hex(palette::kWarning);
  showReady(button.get<Button>(), canPay(count), "button secondary");
}

void UI_PataSweep::BtnSaoDang(int count) {
  if (!canPay(count)) return UIManager::uiManager->CallPrompt(LG::St("L_tip_noghzj"), kPlainToast);
  start(WaitBtnSaoDang());
  PlayFabManager::me->Server_SaveLevelPata(LevelsState::me->_getLevelID, count);
}

Routine UI_PataSweep::WaitBtnSaoDang() {
  // Shows 3, 2, 1 and 0 for a second each. The loop leaves rests_ at -1, and the show after it
  // needs that value to bring back the names and the clicks.
  for (rests_ = kRest; rests_ >= 0; --rests_) {
    show();
    co_await seconds(1);
  }
  show();
}

}  // namespace game
