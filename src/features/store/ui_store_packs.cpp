// Gift packs, and chains of them.
#include <algorithm>

#include "features/store/ui_store.h"

namespace game {

void UI_Store::AwkGiftPackStore() {
  const std::map<GfitPackType, Ref<Object>> grids{{GfitPackType::foreverPack, gridForeverPack},
                                                  {GfitPackType::dayPack, gridDayPack},
                                                  {GfitPackType::weekPack, gridWeekPack},
                                                  {GfitPackType::offer136Pack, gridOffer136Pack},
                                                  {GfitPackType::linkagePack, gridForeverPack}};
  const StoreItemDataClassObject& packs = GetStoreData(kGiftPacks);
  for (int row = 0; row < packs.Count(); ++row) {
    const StoreItemDataClass& pack = packs[row];
    const auto grid = grids.find(pack.giftPackType);
    if (grid == grids.end()) continue;  // the first one has a page of its own
    const bool isForDiamonds = pack._needItem == kDiamonds && chainPlaceOf(pack).linkageType.empty();
    put(CreatHead(row, kGiftPacks), isForDiamonds ? gridDiamondPack : grid->second);
  }
}

/// Of each chain the pack that is on offer now; the next one takes its place.
void UI_Store::LinkagePackAwake() {
  for (const Ref<UI_StoreHead>& head : heads_) {
    if (head && head->typeName == kGiftPacks) head->object().setActive(Opening && head->isOnOffer());
  }
}

}  // namespace game
