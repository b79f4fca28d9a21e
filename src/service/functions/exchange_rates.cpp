// What the store's prices, which are in Hong Kong dollars, come to in other currencies.
#include <nlohmann/json.hpp>

#include "backend/calls/items.h"
#include "data/records/items.h"
#include "engine/base/numbers.h"
#include "rules/store.h"
#include "service/functions.h"
#include "service/shared_values.h"
#include "service/tables.h"

namespace game {

namespace {

/// Of one Hong Kong dollar, until an operator tells newer ones.
const Json& firstRates() {
  static const Json rates{{"USD", 0.128}, {"EUR", 0.118}, {"MXN", 2.35}, {"BRL", 0.69}};
  return rates;
}

bool isOperator(GameService& service) {
  const JsonValue operators = sharedValue(service.database(), "operators");
  return service.player() && std::ranges::find(*operators, Json(service.player())) != operators->end();
}

}  // namespace

/// {"HKD78": {"USD": "9.98", ...}, ...}: each price of the stores.
SERVICE_FUNCTION(GetExchangeRate) {
  const JsonValue told = sharedValue(service.database(), "exchangeRates");
  const Json& rates = told->is_null() ? firstRates() : *told;
  calls::GetExchangeRate::Answer prices;
  for (const char* store : {"DataStoreMoney", "DataStoreVIPCard", "DataStoreGiftPack"}) {
    for (const StoreItemDataClass& offer : serviceTable<StoreItemDataClass>(store)->Table.Rows) {
      if (offer._needItem != kPriceInUnits) continue;
      OrderedMap<std::string, std::string>& price = prices["HKD" + std::to_string(offer._needCount)];
      for (const auto& [currency, rate] : rates.items())
        price[currency] = fixedText(offer._needCount * rate.get<double>(), 2);
    }
  }
  return prices;
}

/// Takes what an exchange-rate service says about Hong Kong dollars.
SERVICE_FUNCTION(SetExchangeRate) {
  if (!isOperator(service)) refuse(kNotPossible);
  const Json told = Json::parse(call.rc_new, nullptr, false);
  const Json rates = told.is_object() ? told.value("conversion_rates", Json()) : Json();
  const auto isRate = [](const Json& rate) { return rate.is_number() && rate.get<double>() > 0; };
  if (!rates.is_object() || rates.empty() || !std::ranges::all_of(rates, isRate)) refuse(kNotPossible);
  setSharedValue(service.database(), "exchangeRates", rates);
}

}  // namespace game
