// Chooses how many units of an offer to buy.
#pragma once

#include "data/records/items.h"
#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_StoreHead;

/// The store gives `btn_buy` its action, sends the purchase, and closes the box when it is done.
class UI_PopBuy final : public OnlyOne<UI_PopBuy> {
 public:
  static int _selectBuyCount;  ///< 1 while the box is closed

  Ref<Label> tx_titile, tx_name, tx_des, tx_itemCount, tx_selectCount;
  Ref<Label> tx_haveCount;  ///< how many the player has of what is sold
  Ref<Image> im_quality, im_head;
  Ref<Image> im_needItemHead;  ///< what it is paid with
  Ref<Label> tx_needCount;     ///< the whole price, and what the player holds
  Ref<Button> btn_buy, btn_add, btn_addMax, btn_minus;

  void CallPopBuy(int _needItemID, int _oneNeedCount, const StoreItemDataClass& data,
                  const Ref<UI_StoreHead>& uI_StoreHead);
  void CloseSet();

 protected:
  void started() override;

 private:
  void Add();
  void AddMax();
  void Minus();
  void choose(int count);
  void ResetCountShow();
  void ResetAddMinusStausShow();
  int held() const;  ///< of what it is paid with
  bool canBuy(int count) const;

  int _needItemID = 0;
  int _oneNeedCount = 1;
  int _remain = 1;  ///< purchases left
};

}  // namespace game
