/*
 * Drives a row of counter boxes from one table that pairs labels with item rows. Show functions
 * hide the boxes and activate the wanted ones; for boxes of a fixed item that doesn't renew the
 * text, which is the work of LocalResetGoldExpShow. Their icons are set once in started. The three
 * free boxes get icon and count when items are chosen, and chosenItems_ keeps the choice for later
 * refreshes.
 */
#include "ui/ui_gold_exp_pannel.h"

#include "data/state/items_state.h"
#include "data/state/run_state.h"
#include "data/tables.h"
#include "engine/base/value_in.h"
#include "rules/item_rows.h"
#include "ui/item_cell.h"

namespace game {

namespace {

struct Counter {
  Ref<Label> UI_GoldExpPannel::*label;
  int item;  ///< 0: chosen by a panel
};
using Bar = UI_GoldExpPannel;
// A label left out of this table would be neither filled nor hidden. The free boxes are listed
// with 0 so that hideAll and shownBoxes reach them too.
constexpr Counter kCounters[] = {
    {&Bar::tx_gold, kGold},
    {&Bar::tx_diamond, kDiamonds},
    {&Bar::tx_exp, kExperience},
    {&Bar::tx_yuntie, 8},
    {&Bar::tx_yuntieCHJ, 12},
    {&Bar::tx_pijiu50, 50},
    {&Bar::tx_pijiu51, 51},
    {&Bar::tx_pijiu52, 52},
    {&Bar::tx_cTuTicks, kHuntTickets},
    {&Bar::tx_pTaTicks, kTowerTickets},
    {&Bar::tx_refreshJ, 16},
    {&Bar::tx_refreshT, 53},
    {&Bar::tx_tili, kStamina},
    {&Bar::tx_refreshHero, 54},
    {&Bar::tx_diy1, 0},
    {&Bar::tx_diy2, 0},
    {&Bar::tx_diy3, 0},
    {&Bar::tx_runeExp, 7},
    {&Bar::tx_talenKeyG, 36},
    {&Bar::tx_timeReel, 43},
    {&Bar::tx_tiliOut, kStamina},
};

std::string countText(int item, const std::string& count) {
  const RunState& player = *RunState::me;
  // Tickets and stamina are shown against their maximum, such as "5/30", without grouped digits.
  if (item == kTowerTickets) return count + '/' + std::to_string(player._pataTicketMax);
  if (item == kStamina) return count + '/' + std::to_string(player._tiliMax);
  return groupedDigits(count);
}

void showIcon(const Label& label, int item) {
  const TableRef<ItemDataClass>& items = Tables::me->dataItemM;
  const Ref<Object> icon = label.object().parent()->find("icon");
  if (items && icon) icon->get<Image>()->sprite = (*items)[item].icon;
}

}  // namespace

BEHAVIOUR(UI_GoldExpPannel) {
  FIELD(tx_gold);
  FIELD(tx_diamond);
  FIELD(tx_exp);
  FIELD(tx_yuntie);
  FIELD(tx_yuntieCHJ);
  FIELD(tx_pijiu50);
  FIELD(tx_pijiu51);
  FIELD(tx_pijiu52);
  FIELD(tx_cTuTicks);
  FIELD(tx_pTaTicks);
  FIELD(tx_refreshJ);
  FIELD(tx_refreshT);
  FIELD(tx_diy1);
  FIELD(tx_diy2);
  FIELD(tx_diy3);
  FIELD(tx_runeExp);
  FIELD(tx_talenKeyG);
  FIELD(tx_tili);
  FIELD(tx_refreshHero);
  FIELD(tx_timeReel);
  FIELD(tx_tiliOut);
  FIELD(dotAni);
}

void UI_GoldExpPannel::started() {
  for (const Counter& counter : kCounters) {
    if (counter.item != 0) showIcon(*(this->*counter.label), counter.item);
  }
}

void UI_GoldExpPannel::LocalResetGoldExpShow() {
  const auto show = [](const Ref<Label>& label, int item) {
    // Leaves the text as it is, so the pass over the table skips the free boxes, which are filled
    // from chosenItems_ afterwards.
    if (item == 0) return;
    label->text = countText(item, std::to_string(valueIn(ItemsState::me->dic_HaveItems, item)));
  };
  for (const Counter& counter : kCounters) show(this->*counter.label, counter.item);
  show(tx_diy1, chosenItems_[0]);
  show(tx_diy2, chosenItems_[1]);
  show(tx_diy3, chosenItems_[2]);
}

void UI_GoldExpPannel::Show_SetDIY(int itemLine1, int itemLine2, int itemLine3) {
  Show_SetDIYNoneANI(itemLine1, itemLine2, itemLine3);
  dotAni->restart();
}

void UI_GoldExpPannel::Show_TalentBoxKeys() {
  constexpr int kCoreShards = 48;
  Show_SetDIY(kCoreShards, 0, 0);
  // Has to follow Show_SetDIY, which hides all boxes of the bar first.
  for (const Ref<Label>& label : {tx_talenKeyG, tx_diamond}) label->object().parent()->setActive(true);
}

void UI_GoldExpPannel::Show_SetDIYNoneANI(int itemLine1, int itemLine2, int itemLine3) {
  hideAll();
  // Remembered so that a refresh can renew these counts. showOnly doesn't reset it, so hidden free
  // boxes go on being refreshed.
  chosenItems_ = {itemLine1, itemLine2, itemLine3};
  const std::pair<Ref<Label>, int> boxes[] = {
      {tx_diy1, itemLine1}, {tx_diy2, itemLine2}, {tx_diy3, itemLine3}};
  for (const auto& [label, item] : boxes) {
    // The first box is drawn whatever its item is; 0 skips only the other two. With 4, 0, 0 just
    // the first one appears.
    if (item == 0 && label != tx_diy1) continue;
    label->text = countText(item, std::to_string(ItemsState::me->dic_HaveItems.at(item)));
    showIcon(*label, item);
    label->object().parent()->setActive(true);
  }
}

// Together with showBoxes this saves and restores the bar: take the list before changing the
// boxes, and hand it back later. Restoring plays no animation.
std::vector<Ref<Object>> UI_GoldExpPannel::shownBoxes() const {
  std::vector<Ref<Object>> boxes;
  for (const Counter& counter : kCounters) {
    const Ref<Object> box = (this->*counter.label)->object().parent();
    if (counter.label != &Bar::tx_tiliOut && box->activeSelf()) boxes.push_back(box);
  }
  return boxes;
}

void UI_GoldExpPannel::showBoxes(const std::vector<Ref<Object>>& boxes) {
  hideAll();
  for (const Ref<Object>& box : boxes) box->setActive(true);
}

void UI_GoldExpPannel::showOnly(std::initializer_list<Ref<Label>> labels) {
  hideAll();
  for (const Ref<Label>& label : labels) label->object().parent()->setActive(true);
  dotAni->restart();
}

void UI_GoldExpPannel::hideAll() {
  for (const Counter& counter : kCounters) {
    // The label beside the bar shares the table for its icon and count, but must stay visible.
    if (counter.label != &Bar::tx_tiliOut) (this->*counter.label)->object().parent()->setActive(false);
  }
}

}  // namespace game
