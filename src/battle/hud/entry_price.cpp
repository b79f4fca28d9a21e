/*
 * Compares, frame by frame, the price of entering the current level with what the player can pay,
 * and sets button and label to match. An open battle counts as free and payable whatever the level
 * costs.
 */
#include "battle/hud/entry_price.h"

#include "battle/field/battle_reports.h"
#include "data/state/levels_state.h"
#include "data/tables.h"
#include "engine/base/palette.h"
#include "rules/level_rewards.h"
#include "ui/box_parts.h"

namespace game {

BEHAVIOUR(EntryPrice) {
  FIELD(price);
  FIELD(im_item);
  FIELD(tx_count);
}

namespace {

const Color kTooDear = Color::hex(palette::kWarning);

}  // namespace

void EntryPrice::frame() {
  const EntryCost cost = entryCost(LevelsState::me->levelMode, LevelsState::me->_getLevelData);
  const bool isFree = cost.count == 0 || isBattleOpen();
  const bool canPay = isBattleOpen() || canEnterAgain();
  showReady(object().get<Button>(), canPay, "button secondary");
  price->setActive(!isFree);
  // The button has been updated by now, so it stays right while the price is hidden.
  if (isFree) return;
  im_item->sprite = (*Tables::me->dataItemM)[cost.item].icon;
  tx_count->text = std::to_string(cost.count);
  tx_count->color = canPay ? Color() : kTooDear;
}

}  // namespace game
