// Where the slots of the store come from, and the pages that only list a table.
#include "features/store/ui_store.h"

namespace game {

const StoreItemDataClassObject& UI_Store::GetStoreData(const std::string& typeName) {
  return *((*Tables::me).*offersOf(typeName));
}

Ref<UI_StoreHead> UI_Store::CreatHead(int _storItLine, const std::string& typeName) {
  const StoreItemDataClass& offer = GetStoreData(typeName)[_storItLine];
  const bool isPack = typeName == kGiftPacks;
  const bool isLarge = isPack && offer._needItem == kPriceInUnits && offer._needCount >= 1;
  const Ref<UI_StoreHead>& pattern = isLarge                               ? storeBigMallHeadCach
                                     : isPack || typeName == kDiamondPacks ? storeMallHeadCach
                                                                           : storeHeadCach;
  const Ref<UI_StoreHead> head = world().copy(pattern->object())->get<UI_StoreHead>();
  head->SetOffer(typeName, _storItLine);
  return head;
}

void UI_Store::put(const Ref<UI_StoreHead>& head, const Ref<Object>& grid) {
  head->object().setParent(grid, Keep::Local);
  head->object().setActive(Opening);
  heads_.push_back(head);
}

void UI_Store::fillPage(const std::string& shop, const Ref<Object>& grid) {
  for (int row = 0; row < GetStoreData(shop).Count(); ++row) put(CreatHead(row, shop), grid);
}

/// What is sold for shards: items alone, as in the market.
void UI_Store::RefreshTchip() {
  const StoreItemDataClassObject& offers = GetStoreData(kShardStore);
  for (int row = 0; row < offers.Count(); ++row) {
    if (offers[row].type == StoreItemType::item) put(CreatHead(row, kShardStore), gridTchip);
  }
}

/// Cards have their slots on the page already.
void UI_Store::AwkVIPCardStore() {
  for (const Ref<UI_StoreHead>& card : gridCardPack->allBelow<UI_StoreHead>()) {
    card->SetOffer(kCards, card->_myCardLine);
    heads_.push_back(card);
  }
}

}  // namespace game
