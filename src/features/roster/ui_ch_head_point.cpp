/*
 * Presents one empty team position and handles a press on it. SetStatus() derives from openMe and
 * the opened levels whether the position is open, for sale or locked, and PointerMe() acts on
 * those same flags, so SetStatus() has to run again after openMe changes. A purchase passes a gold
 * check and a question before BuyChPoint() asks the backend.
 */
#include "features/roster/ui_ch_head_point.h"

#include "backend/ask.h"
#include "backend/calls/roster.h"
#include "data/state/items_state.h"
#include "data/state/levels_state.h"
#include "data/state/roster_state.h"
#include "engine/content/description.h"
#include "features/roster/ui_team_edit.h"
#include "lobby/ui_level.h"
#include "rules/item_rows.h"
#include "rules/missing_items.h"
#include "rules/positions.h"
#include "ui/item_cell.h"
#include "ui/lg.h"
#include "ui/ui_get_way.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_com.h"

namespace game {

BEHAVIOUR(UI_ChHeadPoint) {
  FIELD(tx_level);
  FIELD(tx_canUnLock);
  FIELD(im_open);
  FIELD(im_locked);
  FIELD(price);
}

void UI_ChHeadPoint::started() {
  object().get<Button>()->onClick.add(*this, [this] { PointerMe(); });
}

void UI_ChHeadPoint::SetStatus() {
  const int level = positionOffer(_myPointID).storyLevel;
  // The key is "1|" followed by the level from the position's offer, so level 12 is looked up as
  // "1|12".
  b_canOpen = !openMe && LevelsState::me->dic_levelOpen.contains("1|" + std::to_string(level));
  im_open->setActive(openMe);
  im_locked->setActive(!openMe);
  price->setActive(b_canOpen);
  tx_canUnLock->text = groupedDigits(RosterState::me->dic_ChPoint_Price[_myPointID]);
  if (openMe) return;
  tx_level->text = b_canOpen ? "" : LG::St("L_tongguan") + levelName(level);
}

void UI_ChHeadPoint::PointerMe() {
  if (openMe)
    UI_TeamEdit::me->AddHead(*this);
  else if (b_canOpen)
    askToBuy();
}

void UI_ChHeadPoint::askToBuy() {
  const int gold = RosterState::me->dic_ChPoint_Price[_myPointID];
  if (ItemsState::me->dic_HaveItems[kGold] < gold) {
    UI_GetWay::me->CallSetMe(kGold);
    return UIManager::uiManager->CallPrompt(LG::St(missingItemTerm(kGold)), kPlainToast);
  }
  const std::string question = KeyStrings::ReplaceF1(LG::St("L_team_buyposition"), groupedDigits(gold));
  UI_PopCom::me->Ask(question, LG::St("L_jiesuo"), *this, [this] { BuyChPoint(); });
}

void UI_ChHeadPoint::BuyChPoint() {
  // The reset and the toast sit in the callback handed to ask(), so the position does not change
  // at the moment of the press.
  ask(calls::BuyPosition{.rc_chPoint = _myPointID}, *this, [this] {
    UI_TeamEdit::me->ResetChPoint(_myPointID);
    UIManager::uiManager->CallPrompt(LG::St("L_tip_posjs"), kDoneToast);
  });
}

}  // namespace game
