/*
 * Lets the player pick a number of units of a store offer and keeps price and buttons in step with
 * it. CallPopBuy() stores what a unit costs and how many purchases are left, copies texts and
 * pictures from the offer, then picks 1. The plus, maximum and minus buttons end in choose(),
 * which redraws the price and greys out what can't be done. The count stays in the static
 * _selectBuyCount.
 */
#include "ui/ui_pop_buy.h"

#include "data/state/items_state.h"
#include "data/tables.h"
#include "engine/content/description.h"
#include "features/store/ui_store_head.h"
#include "ui/item_cell.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

void Gray_Light_Btn(bool b_gray, const Ref<Button>& btn) {
  Lookups::SetImageGrayBlue(*btn->object().get<Image>(), b_gray);
  btn->clickable = !b_gray;
}

}  // namespace

int UI_PopBuy::_selectBuyCount = 1;

BEHAVIOUR(UI_PopBuy) {
  FIELD(tx_titile);
  FIELD(tx_name);
  FIELD(tx_des);
  FIELD(tx_haveCount);
  FIELD(tx_itemCount);
  FIELD(tx_selectCount);
  FIELD(im_quality);
  FIELD(im_head);
  FIELD(im_needItemHead);
  FIELD(tx_needCount);
  FIELD(btn_buy);
  FIELD(btn_add);
  FIELD(btn_addMax);
  FIELD(btn_minus);
  ACTION(CloseSet);
}

void UI_PopBuy::started() {
  btn_add->onClick.add(*this, [this] { Add(); });
  btn_addMax->onClick.add(*this, [this] { AddMax(); });
  btn_minus->onClick.add(*this, [this] { Minus(); });
}

void UI_PopBuy::CallPopBuy(int needItemID, int oneNeedCount, const StoreItemDataClass& data,
                           const Ref<UI_StoreHead>& uI_StoreHead) {
  _needItemID = needItemID;
  _oneNeedCount = oneNeedCount;
  // A limit below 1 stands for no limit, so kMostPurchases takes the place of the offer's own
  // remainder.
  _remain = data._buyLimit >= 1 ? uI_StoreHead->_remain : kMostPurchases;
  tx_name->text = LG::St(data.name);
  tx_name->color = Lookups::QualityColor(int(data.quality));
  tx_des->text = LG::St(data.des);
  const bool isItem = data.type == StoreItemType::item;
  tx_haveCount->text = isItem ? LG::St("L_held") + " " +
                                    groupedDigits(std::to_string(ItemsState::me->dic_HaveItems[data._line]))
                              : "";
  tx_itemCount->text = uI_StoreHead->tx_count->text;
  im_quality->sprite = uI_StoreHead->im_qualityBG->sprite;
  im_head->sprite = uI_StoreHead->im_icon->sprite;
  im_needItemHead->sprite = (*Tables::me->dataItemM)[needItemID].icon;
  // Has to follow the three assignments above, because the price and the button states are worked
  // out from them.
  choose(1);
  UIManager::uiManager->SetOpenPannel_LastSibling(object());
}

int UI_PopBuy::held() const {
  return ItemsState::me->dic_HaveItems[_needItemID];
}

bool UI_PopBuy::canBuy(int count) const {
  // With 100 held at 30 each, 3 units cost 90 and pass, 4 cost 120 and fail, even if more
  // purchases are left.
  return held() >= _oneNeedCount * count && count <= _remain;
}

void UI_PopBuy::Add() {
  if (canBuy(_selectBuyCount + 1)) choose(_selectBuyCount + 1);
}

void UI_PopBuy::AddMax() {
  // The division drops the rest: 250 held at 60 each gives 4, cut to 3 if 3 are left. Holding 50
  // gives 0, which is raised to 1.
  choose(std::max(std::min(held() / _oneNeedCount, _remain), 1));
}

void UI_PopBuy::Minus() {
  choose(std::max(_selectBuyCount - 1, 1));
}

void UI_PopBuy::choose(int count) {
  _selectBuyCount = count;
  ResetCountShow();
  ResetAddMinusStausShow();
}

void UI_PopBuy::ResetCountShow() {
  const int price = _oneNeedCount * _selectBuyCount;
  tx_selectCount->text = std::to_string(_selectBuyCount);
  showNeed(*tx_needCount, price, held());
}

void UI_PopBuy::ResetAddMinusStausShow() {
  const int count = _selectBuyCount;
  const bool more = canBuy(count + 1);
  Gray_Light_Btn(!more, btn_add);
  Gray_Light_Btn(!more, btn_addMax);
  Gray_Light_Btn(!more && (count == 1 || !canBuy(count)), btn_minus);
  Gray_Light_Btn(!canBuy(count), btn_buy);
}

void UI_PopBuy::CloseSet() {
  _selectBuyCount = 1;
  UIManager::uiManager->SetClosePannel(object());
}

}  // namespace game
