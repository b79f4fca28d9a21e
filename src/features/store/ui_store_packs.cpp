// Gift packs, and chains of them.
#include <algorithm>

#include "data/state/store_state.h"
#include "features/store/ui_store.h"

namespace game {

namespace {

/// Its last pack stays on its place, covered, until the store is filled anew.
bool isSoldOut(const std::string& chain, const StoreItemDataClassObject& packs) {
  const Shopping& shopping = StoreState::me->shopping;
  const DateTime now = gameClock().utcNow();
  const int row = packOnOffer(chain, packs, shopping, now);
  return purchasesLeft({kGiftPacks, row}, packs[row], shopping, now) == 0;
}

}  // namespace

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
    const std::string chain = chainPlaceOf(pack).linkageType;
    if (!chain.empty() && isSoldOut(chain, packs)) continue;
    const bool isForDiamonds = pack._needItem == kDiamonds && chain.empty();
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
