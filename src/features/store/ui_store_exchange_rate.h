// How the store tells prices that its tables have in units.
#pragma once

#include <string>

#include "game.h"

namespace game {

struct UI_StoreExchangeRate {
  /// "380 diamonds". Where prices are shown in a currency, that of the player's country: "EUR 9.99".
  static std::string GetExchangeRatePrice(int price);
  /// What a price, in Hong Kong dollars, comes to. -1, with a report, when nobody told.
  static std::string GetTurePrice(int price, const std::string& countryCode);
  /// The same by currency, "EUR".
  static std::string FixReFloat(int price, const std::string& cashCode);
  static bool B_EURCounty(const std::string& iso3166Code);
};

}  // namespace game
