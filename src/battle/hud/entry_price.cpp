#include "battle/hud/entry_price.h"

#include "battle/field/battle_reports.h"
#include "data/state/items_state.h"
#include "data/state/levels_state.h"
#include "data/tables.h"
#include "engine/base/palette.h"
#include "engine/base/value_in.h"
#include "rules/level_rewards.h"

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
  price->setActive(cost.count > 0 && !isBattleOpen());
  if (!price->activeSelf()) return;
  im_item->sprite = (*Tables::me->dataItemM)[cost.item].icon;
  tx_count->text = std::to_string(cost.count);
  tx_count->color = cost.count > valueIn(ItemsState::me->dic_HaveItems, cost.item) ? kTooDear : Color();
}

}  // namespace game
