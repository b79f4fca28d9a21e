// What the store's panel is made of: a record for each of its concerns.
#pragma once

#include <vector>

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_StoreHead;

struct StorePages {
  Ref<Object> pages, pageButtons;  ///< in the same order
  Ref<Button> btn_pageInput;       ///< leads to the page that is shown first
  Ref<Button> btn_buyDiamond;      ///< leads to the free diamonds
  Ref<Object> redPoin_Parent;      ///< on the way into the store
  // Templates of slots
  Ref<UI_StoreHead> storeHeadCach, storeMallHeadCach, storeBigMallHeadCach;
  // Pages of single things
  Ref<Object> gridDiamond, gridSeason, gridMoney, gridCardPack;
  Ref<Object> redPoin_Money;        ///< diamonds wait
  Ref<Object> redPoin_HuoDongPage;  ///< so do rewards, on the way to their tracks
};

/// Goods that change.
struct MarketPage {
  Ref<Object> gridOther;
  Ref<Label> tx_makingTime;  ///< until others come
  Ref<Button> btn_refresh;
};

/// Boxes of talent cores, the bar that fills until one is sure, and what is sold for shards.
struct CoresPage {
  Ref<Object> gridTchip;
  Ref<Slider> slider_baodi;
  Ref<Label> tx_baodiCount, tx_baodiGetName;
  Ref<Image> im_baodiGetItem;
  Ref<Object> redPoin_Talent;  ///< a box is free
};

struct PackPages {
  Ref<Object> packPages, packButtons;  ///< in the same order
  Ref<Object> gridDayPack, gridWeekPack, gridOffer136Pack, gridForeverPack, gridDiamondPack;
  Ref<Object> redPoin_DayFreeOut;  ///< a free pack waits
};

struct FirstPackPage {
  Ref<Button> btn_goFirstPayPack;             ///< leads to the page
  Ref<Object> redPoint_firstPack;             ///< on it: the pack can be had
  Ref<Button> btn_frmFirstPayGoToBuyDiamond;  ///< what has to be done before; below the words that tell it
  Ref<Button> btn_firstPackGet;
  Ref<Button> btn_firstGift;  ///< on the lobby: does both
  Ref<Object> obj_firstPackGetOver;
  std::vector<Ref<Object>> firstPackItems;  ///< what is in it
};

struct FundButtons {
  Ref<Button> btn_buyJiJin, btn_buyTalentUpJiJin;
  Ref<Object> obj_jiJinOver, obj_talentUpJiJinOver;  ///< in their place when the fund is owned
  Ref<Label> tx_deepNotOpen;                         ///< when the second one can't pay yet
};

}  // namespace game
