#include "data/records/items.h"

#include "engine/content/record.h"

namespace game {

RECORD(ItemDataClass) {
  FIELD(name).term();
  FIELD(des).term();
  FIELD(icon);
  FIELD(type);
  FIELD(quality);
  FIELD(id);
  FIELD(idTips);
  FIELD(getWay);
  FIELD(_useWay);
  FIELD(tip);
  FIELD(tip_des);
}

RECORD(StoreItemDataClass) {
  FIELD(name).term();
  FIELD(des).term();
  FIELD(playfabID);
  FIELD(type);
  FIELD(_line);
  FIELD(_count);
  FIELD(quality);
  FIELD(_needItem);
  FIELD(_needCount);
  FIELD(_needUserLv);
  FIELD(_buyLimit);
  FIELD(giftPackType);
  FIELD(_refreshNeedDay);
  FIELD(linkageID);
  FIELD(_prop);
  FIELD(tip);
  FIELD(tip_des);
}

RECORD(DailyPackageDataClass) {
  FIELD(name).term();
  for (int n = 0; n < 7; ++n) FIELD_AS("day" + std::to_string(n + 1) + "_itemLine", packs[n]).row("DataPack");
  FIELD(tip);
  FIELD(startDay);
  FIELD(endDay);
}

}  // namespace game
