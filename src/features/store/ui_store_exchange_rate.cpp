/*
 * Turns a table price into the text a button shows. Where currencies aren't shown it becomes
 * diamonds; otherwise the country picks a prefix and a currency code, and the amount is looked up
 * among prices that were told beforehand. Nothing is multiplied by a rate: a price that wasn't
 * told can't be converted.
 */
#include "features/store/ui_store_exchange_rate.h"

#include <algorithm>
#include <array>

#include "backend/play_fab_manager.h"
#include "data/state/store_state.h"
#include "data/tables.h"
#include "engine/base/log.h"
#include "rules/store.h"
#include "ui/item_cell.h"

namespace game {

namespace {

struct Currency {
  const char* country;
  const char* prefix;
  const char* code;
};
// The row without a country answers for a player whose country code is empty: dollars.
constexpr Currency kCurrencies[] = {
    {"", "$ ", "USD"}, {"US", "$ ", "USD"}, {"MX", "Mex$ ", "MXN"}, {"BR", "R$ ", "BRL"}};
constexpr Currency kEuro{"", "EUR ", "EUR"};

// Null means that the price stays the number from the table. The result points to constants, so it
// may be kept.
const Currency* currencyOf(const std::string& countryCode) {
  if (UI_StoreExchangeRate::B_EURCounty(countryCode)) return &kEuro;
  const auto found = std::ranges::find(kCurrencies, countryCode, &Currency::country);
  return found == std::end(kCurrencies) ? nullptr : found;
}

}  // namespace

std::string UI_StoreExchangeRate::GetExchangeRatePrice(int price) {
  const MyDataClassObject& general = *Tables::me->dataMyM;
  if (!showsCurrency(general)) return inDiamonds(diamondsFor(price, general));
  const std::string& country = PlayFabManager::countryCode;
  const Currency* const currency = currencyOf(country);
  // Countries without a row get the plain number: 8 reads "¥ 8" in CN and "HKD 8" in JP, while FR
  // gets "EUR " and the amount that was told.
  const std::string prefix = currency ? currency->prefix : country == "CN" ? "¥ " : "HKD ";
  return prefix + GetTurePrice(price, country);
}

std::string UI_StoreExchangeRate::GetTurePrice(int price, const std::string& countryCode) {
  const Currency* const currency = currencyOf(countryCode);
  return currency ? FixReFloat(price, currency->code) : std::to_string(price);
}

std::string UI_StoreExchangeRate::FixReFloat(int price, const std::string& cashCode) {
  // Two lookups: a price of 8 is sought under "HKD8", and there under the currency code. A miss in
  // either ends in the same report and "-1".
  const std::string key = "HKD" + std::to_string(price);
  const auto* const prices = StoreState::me->has_exchangeRate.find(key);
  const std::string* const text = prices ? prices->find(cashCode) : nullptr;
  if (!text) log::error(key + "的价格Key不存在,无法换算为其他货币价格");
  return text ? *text : "-1";
}

bool UI_StoreExchangeRate::B_EURCounty(const std::string& iso3166Code) {
  static constexpr std::array kCountries{"AT", "BE", "BG", "HR", "CY", "CZ", "DK", "EE", "FI", "FR",
                                         "DE", "GR", "HU", "IE", "IT", "LV", "LT", "LU", "MT", "NL",
                                         "PL", "PT", "RO", "SK", "SI", "ES", "SE", "GB"};
  return std::ranges::find(kCountries, iso3166Code) != kCountries.end();
}

}  // namespace game
