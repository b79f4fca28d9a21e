// An offer of the store.
#pragma once

#include <string>
#include <vector>

#include "data/records/items.h"
#include "engine/ui/widgets.h"
#include "rules/store.h"

namespace game {

/// Slots are copies of three templates: a plain one, one for packs and diamonds, and a large one. The three
/// cards are slots that stand on their page. None has all of these parts.
struct StoreHeadParts {
  Ref<Label> tx_title, tx_count;
  Ref<Image> im_icon, im_qualityBG;
  Ref<Button> btn_buy;
  Ref<Label> tx_buy;  ///< the price in words; else its picture and number
  Ref<Image> im_needIcon;
  Ref<Label> tx_needCount;
  Ref<Object> limitBox;    ///< how often it can still be bought
  Ref<Label> tx_remain;    ///< of cards: how long they last
  Ref<Object> ob_offMask;  ///< it can't be bought now
  Ref<Label> tx_off;       ///< why, or until when

  std::vector<Ref<Object>> packItems;  ///< what is in a pack
  Ref<Image> bg_bigMall;               ///< fills a large slot
  Ref<Image> im_diamondShow;           ///< a heap of diamonds
  Ref<Object> ob_doubleMark;
  Ref<Object> dayGet_item1, dayGet_item2;  ///< what a card brings each day
  Ref<Label> tx_buildCDDownTip;            ///< how much time it saves at the forge
};

class UI_StoreHead final : public Behaviour, public StoreHeadParts {
 public:
  bool IAmCardHead = false;
  int _myCardLine = 0;

  std::string typeName;       ///< its shop, see rules/store.h
  int _storItLine = 0;        ///< row in the table of the shop
  int _remain = 0;            ///< purchases left; -1: without limit
  std::string doubleKeyName;  ///< the use that the next purchase is doubled for; empty: it isn't
  bool b_cardIsActive = false;

  OfferPlace place() const { return {typeName, _storItLine}; }
  const StoreItemDataClass& offer() const;
  Price price() const;
  bool isOnOffer() const;  ///< of the packs of a chain only one is
  bool isFree() const;     ///< and can be had
  /// It brings this item, and can be bought now.
  bool Sells(int item) const;
  void SetOffer(const std::string& shop, int row);
  void SetPackItemShow(const std::string& items);
  /// What can change: price, purchases left, marks.
  void ResetShow();

 protected:
  void started() override;

 private:
  void showThing();
  void SetBigMallPackImage();
  /// What it costs: in units of a currency, in diamonds, or in another item.
  void HeadChangeToRMB();
  void SetShowLimitItemRemain();
  void SetStoreHeadDoubleMark();
  void AwkSetVIPHeadShow();
  void ShowGetDayTip();
  void ShowRemainDayTip();
  void CardDayGetItemShow(const std::string& linkageID);
};

}  // namespace game
