// Reading what is for sale: the answers of "GetStoreData" and "RefeshHeroStoreList".
#include <nlohmann/json.hpp>

#include "backend/answers.h"
#include "backend/play_fab_manager.h"
#include "data/save_manager.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "rules/times.h"

namespace game {

namespace {

/// Purchases left, by the row of the store.
OrderedMap<int, int> remainsFrom(const Json& lines) {
  // Builds a fresh map, so that assigning it drops the rows which are no longer in the answer.
  OrderedMap<int, int> remains;
  for (const auto& [line, count] : lines.items()) remains[std::stoi(line)] = wholeFrom(count);
  return remains;
}

/// Equal offers differ in the last number of their keys.
std::string newOfferKey(const Json& offer, const OrderedMap<std::string, int>& others) {
  // The key begins with the three properties, each followed by a bar: tankLine 3, quality 2 and
  // disposition 1 give "3|2|1|".
  std::string start;
  for (const char* part : {"tankLine", "quality", "disposition"}) {
    start += std::to_string(wholeIn(offer, part)) + '|';
  }
  constexpr int kRange = 100, kStep = 50;
  std::string key;
  // The empty key forces the first draw, which starts from 0. Each collision moves the range up by
  // 50, so the draws start from 50, then 100 and so on. The range thus leaves the taken numbers
  // behind, and the loop ends however many equal offers there are.
  for (int least = 0; key.empty() || others.contains(key); least += kStep) {
    key = start + std::to_string(chance().whole(least, least + kRange));
  }
  return key;
}

}  // namespace

void PlayerLoad::GetServer_GetStoreData_OverSet(const Json& answer) {
  const Json store = PlayFabManager::jsonStringToHashtable(answer);
  SaveManager& player = *SaveManager::me;
  player.saveRandomStoreLastTime = SaveManager::JSTimeFixToCsharpTime(textFrom(store.at("lastTime")));
  // The lines are appended below, so those of the former store have to go first.
  player.list_RandomStoreLines.clear();
  for (const Json& line : store.at("randomStoreItem"))
    player.list_RandomStoreLines.push_back(wholeFrom(line));
  player.dic_DiaLimitStoreLine_Remain = remainsFrom(store.at("limitDiamondStoreItem"));
  player.dic_SeasonLimitStoreLine_Remain = remainsFrom(store.at("limitSeasonStoreItem"));
  // Cleared because the loop assigns kind by kind, and a kind that is gone would otherwise stay.
  player.dic_GiftPackLimitStoreLine_Remain.clear();
  for (const auto& [kind, lines] : store.at("limitPackStoreItem").items()) {
    player.dic_GiftPackLimitStoreLine_Remain[kind] = remainsFrom(lines);
  }
  // If the member is missing, the former card data stay, unlike the four members below, which
  // become null.
  if (store.contains("vipCardData")) player.has_vipCardData = store["vipCardData"];
  player.ArrDataStoreGiftPack = store.value("DataStoreGiftPack", Json());
  player.ArrDataPack = store.value("DataPack", Json());
  player.ArrDataStoreVIPCard = store.value("DataStoreVIPCard", Json());
  player.hasSpecialHoliday = store.value("SpecialHoliday", Json());
  // Set last, when all the fields above are in place, as at() may throw on the way.
  player.storeDataGetOver = true;
  log::info("store data Ok");
}

void PlayerLoad::Cloud_LoadHeroStore_OverSet(const Json& answer) {
  // Leaves the whole state untouched, the clock difference included.
  if (answer.is_null()) return log::info("酒馆：obj为NULL或者是新账号");
  const Json store = PlayFabManager::jsonStringToHashtable(answer);
  SaveManager& player = *SaveManager::me;
  player.saveHeroStoreLocalTime = SaveManager::JSTimeFixToCsharpTime(textFrom(store.at("lastTime")));
  player._heroStoreMaxMinutes = wholeIn(store, "maxMinutes");
  player._heroStoreLevel = wholeIn(store, "level");
  player.serverNowTime = SaveManager::JSTimeFixToCsharpTime(textFrom(store.at("nowTime")));
  player.serverWeek = wholeIn(store, "nowWeek");
  // Compares the service's time with the local clock, so serverNowTime must have been set just
  // above.
  player.jetLagMinutes = nearestMinutes(timeOf(player.serverNowTime), gameClock().localNow());
  log::info("获取时差：" + std::to_string(player.jetLagMinutes));
  for (const Json& offer : store.at("getArray")) {
    // Each offer is entered before the key of the next is drawn. Otherwise two equal offers could
    // get the same key, and one would replace the other.
    const std::string key = newOfferKey(offer, player.dic_heroStoreLine_NeedItem);
    player.dic_heroStoreLine_NeedItem[key] = wholeIn(offer, "needItem");
  }
  log::info("酒馆：数据获取完毕");
}

}  // namespace game
