// What the stores have on offer.
#include <nlohmann/json.hpp>

#include "backend/calls/load.h"
#include "service/functions.h"

namespace game {

CLOUD_FUNCTION(GetStoreData) {
  return {
      {"randomStoreItem", Json::array()},
      {"lastTime", gameClock().utcNow().text()},
      {"limitDiamondStoreItem", Json::object()},
      {"limitSeasonStoreItem", Json::object()},
      {"limitPackStoreItem", Json::object()},
      {"DataStoreGiftPack", Json::array()},
      {"DataPack", Json::array()},
      {"DataStoreVIPCard", Json::array()},
      {"SpecialHoliday", Json::object()},
  };
}

}  // namespace game
