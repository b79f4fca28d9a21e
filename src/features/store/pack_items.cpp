/*
 * Fills the cells of packs and cards in the store, and words how long a card lasts. The text of a
 * pack is read into rewards, which go into the cells by position; a weapon or hero also gets a
 * press that opens its panel. Cards pass through the same functions with two cells.
 */
#include "features/store/pack_items.h"

#include "data/state/store_state.h"
#include "engine/ui/arrange.h"
#include "features/roster/ui_pop_role_des.h"
#include "features/store/ui_store.h"
#include "features/weapons/ui_weapon_edit.h"
#include "lobby/lobby_manager.h"
#include "rules/forge.h"
#include "ui/key_strings.h"
#include "ui/lg.h"
#include "ui/reward_cells.h"
#include "ui/ui_description.h"

namespace game {

namespace {

/// Pressing the cell shows the thing in detail.
void leadTo(Object& cell, std::function<void()> show) {
  // A cell may come without a button, so one is added the first time and found again later.
  Ref<Button> button = cell.get<Button>();
  if (!button) button = cell.add<Button>();
  button->onClick.set(*button, std::move(show));
  cell.get<UI_Description>()->setEnabled(false);  // the panel says more
}

void showPacked(Object& cell, const Reward& reward) {
  showReward(cell, reward);
  // Copied out because the press comes after the reference to the reward has ended.
  const int row = reward.row, quality = reward.number;
  if (reward.kind == Reward::Weapon) {
    leadTo(cell,
           [=] { LobbyManager::me->ui_WeaponEdit->CallAndResetWeaponEdit_NotDataNotKey(row, quality); });
  }
  if (reward.kind == Reward::Hero) leadTo(cell, [=] { UI_PopRoleDes::me->CallPopRoleDes(row, quality); });
}

}  // namespace

void showPack(const std::vector<Ref<Object>>& cells, const std::vector<Reward>& rewards) {
  for (std::size_t place = 0; place < cells.size(); ++place) {
    const bool isFilled = place < rewards.size();
    cells[place]->setActive(isFilled);
    if (isFilled) showPacked(*cells[place], rewards[place]);
  }
}

void UI_StoreHead::SetPackItemShow(const std::string& items) {
  constexpr float kCell = 82, kSmallCell = 70;
  const std::vector<Reward> rewards = rewardsIn(items);
  // Cells shrink when more than three rewards meet a slot with fewer than five cells: four rewards
  // in four cells are drawn at 70, three at 82. A slot with five cells keeps 82.
  const bool isCrowded = rewards.size() > 3 && packItems.size() < 5;
  packItems.at(0)->parent()->get<Flow>()->cell = Vec2(isCrowded ? kSmallCell : kCell);
  showPack(packItems, rewards);
}

/// What the card brings.
void UI_StoreHead::AwkSetVIPHeadShow() {
  // At most one flag is true, the one of this card's row: row 1 passes false, true, false.
  const int cut = forgeTimeCut(_myCardLine == 0, _myCardLine == 1, _myCardLine == 2);
  tx_buildCDDownTip->text = KeyStrings::ReplaceF1(LG::St("L_cardjiancd"), std::to_string(cut));
  CardDayGetItemShow(offer().linkageID);
}

void UI_StoreHead::CardDayGetItemShow(const std::string& linkageID) {
  showPack({dayGet_item1, dayGet_item2}, rewardsIn(linkageID));
}

/// How long the card lasts.
void UI_StoreHead::ShowGetDayTip() {
  // A row outside the table throws here. Zero days stand for a card that doesn't end.
  const int days = kCardDays.at(std::size_t(_myCardLine));
  tx_remain->text = days == 0 ? LG::St("L_chixuyongjiu")
                              : KeyStrings::ReplaceF1(LG::St("L_chixuf1tian"), std::to_string(days));
}

/// How long the player still has it.
void UI_StoreHead::ShowRemainDayTip() {
  // A card without an end has no days to count down, so it keeps the words about its length.
  if (kCardDays.at(std::size_t(_myCardLine)) == 0) return ShowGetDayTip();
  const int left = cardDaysLeft(StoreState::me->shopping.cards.at(_myCardLine), gameClock().utcNow());
  tx_remain->text = KeyStrings::ReplaceF1(LG::St("L_shengyuf1tian"), std::to_string(left));
}

}  // namespace game
