/*
 * Shows up to five prices in items and readies the button if the player holds enough of each.
 * CallNeedItemCom() fills the cells, collects the items in needItemIDs and turns the resource bar
 * to the first three. BtnCloseSet() gives the bar back what it showed before, so the box has to be
 * closed through it.
 */
#include "ui/ui_pop_com_need_item.h"

#include "data/state/items_state.h"
#include "engine/content/description.h"
#include "lobby/lobby_manager.h"
#include "rules/rewards.h"
#include "ui/box_parts.h"
#include "ui/item_cell.h"
#include "ui/ui_gold_exp_pannel.h"
#include "ui/ui_manager.h"

namespace game {

namespace {
constexpr Color kTooFew = Color::hex(0xFF7D51);
}

Ref<UI_PopComNeedItem> UI_PopComNeedItem::me;

BEHAVIOUR(UI_PopComNeedItem) {
  FIELD(buttonOK);
  FIELD(btn_close);
  FIELD(btn_BG);
  FIELD(tx_title);
  FIELD(tx_des);
  FIELD(iconGrid);
  ACTION(BtnCloseSet);
}

void UI_PopComNeedItem::started() {
  me = *this;
}

void UI_PopComNeedItem::CallNeedItemCom(const std::string& item1, const std::string& item2,
                                        const std::string& item3, const std::string& item4,
                                        const std::string& item5, const std::string& des,
                                        const std::string& btnName, const std::string& title) {
  UIManager::uiManager->SetOpenPannel_LastSibling(object());
  tx_title->text = title;
  tx_des->text = des;
  setCaption(buttonOK, btnName);

  ResetIconSprite();
  needItemIDs.clear();
  bool hasAll = true;
  int place = 0;
  for (const std::string* code : {&item1, &item2, &item3, &item4, &item5}) {
    for (const auto& [item, count] : itemsIn(*code)) {
      SetIconSprite(place, item, count);
      needItemIDs.push_back(item);
      hasAll = hasAll && owned(item) >= count;
    }
    // Counts empty codes too: with the first and third given, cells 0 and 2 are filled, while
    // needItemIDs holds them at 0 and 1.
    ++place;
  }
  showReady(buttonOK, hasAll);
  if (needItemIDs.empty()) return;
  UI_GoldExpPannel& bar = *LobbyManager::me->goldExpCom;
  // Kept from the first opening; a second call before closing would otherwise save the bar as this
  // box had changed it.
  if (barBefore_.empty()) barBefore_ = bar.shownBoxes();
  const auto shown = [this](std::size_t i) { return i < needItemIDs.size() ? needItemIDs[i] : 0; };
  bar.Show_SetDIY(shown(0), shown(1), shown(2));
}

void UI_PopComNeedItem::ResetIconSprite() {
  for (int place = 0; place < iconGrid->childCount(); ++place) iconGrid->child(place)->setActive(false);
}

void UI_PopComNeedItem::SetIconSprite(int _child, int _itemID, int _count) {
  if (_count < 1) return;
  const Ref<Object> cell = iconGrid->child(_child);
  cell->setActive(true);
  showItem(*cell, _itemID, _count);
  // Set in both cases, because cells are used again and may still have the warning colour.
  cell->find("tx_count")->get<Label>()->color = owned(_itemID) < _count ? kTooFew : Color();
}

void UI_PopComNeedItem::BtnCloseSet() {
  if (!barBefore_.empty()) LobbyManager::me->goldExpCom->showBoxes(std::exchange(barBefore_, {}));
  UIManager::uiManager->SetClosePannel(object());
}

}  // namespace game
