/*
 * Picks the address of the game service, and a second one to stand in for it, by the country in
 * the system's locale. A setting in the save file goes before the country, and a region without an
 * address of its own uses the common `server`.
 */
#include "backend/my_gmae_server_path.h"

#include <cstdlib>

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/content/description.h"
#include "engine/io/stores.h"

namespace game {

BEHAVIOUR(MyGmaeServerPath) {
  FIELD(server);
  FIELD(mainland);
  FIELD(asia);
  FIELD(southEastAsia);
  FIELD(southEastAsiaFast);
  FIELD(americas);
  FIELD(brazil);
  FIELD(europe);
  FIELD(store);
}

namespace {

// The length check keeps out an empty code, which find() would report at position 0 of any list.
bool isIn(const std::string& code, std::string_view list) {
  return code.size() == 2 && list.find(code) != list.npos;
}

}  // namespace

bool MyGmaeServerPath::B_AsiaCounty(const std::string& code) {
  return isIn(
      code,
      "AF AM AZ BH BD BT BN KH CX CC IO GE HK IN IR IL JP JO KZ KW KG LA LB MO MY MV MN MM NP KP OM PK "
      "PS QA SA KR LK SY TW TJ TR TM AE UZ YE");
}
bool MyGmaeServerPath::B_isBrazilAndMexico(const std::string& code) {
  return isIn(code, "BR MX");
}
bool MyGmaeServerPath::B_EURCounty(const std::string& code) {
  return isIn(code, "AT BE BG HR CY CZ DK EE FI FR DE GR HU IE IT LV LT LU MT NL PL PT RO SK SI ES SE GB RU");
}
bool MyGmaeServerPath::B_DongNanYaCounty(const std::string& code) {
  return isIn(code, "SG ID TH VN PH MY");
}

// Drops the encoding and modifier, then takes the first part made of two capitals:
// "zh_Hant_HK.UTF-8" gives "HK", and "C.UTF-8" gives an empty string.
std::string MyGmaeServerPath::countryIn(const std::string& locale) {
  for (const std::string& part : split(locale.substr(0, locale.find_first_of(".@")), '_')) {
    const auto isCapital = [](char letter) { return letter >= 'A' && letter <= 'Z'; };
    if (part.size() == 2 && std::ranges::all_of(part, isCapital)) return part;
  }
  return "";
}

std::string MyGmaeServerPath::GetCountry() {
  // The first variable that isn't empty decides, even when it names no country: with LC_ALL set to
  // "C", LANG isn't looked at.
  for (const char* variable : {"LC_ALL", "LANG"}) {
    const char* const locale = std::getenv(variable);
    if (locale && *locale) return countryIn(locale);
  }
  return "";
}

void MyGmaeServerPath::created() {
  countyCode = GetCountry();
  log::info("设备登陆国家" + countyCode);
  const auto choose = [this](const std::string& usual, const std::string& standIn) {
    const auto address = [this](const std::string& own) {
      const std::string& chosen = own.empty() ? server : own;
      // Adds the closing slash where it is missing; an empty address stays empty and doesn't
      // become "/".
      return chosen.empty() || chosen.ends_with('/') ? chosen : chosen + '/';
    };
    svrUrl = address(usual);
    svrUrlBeifen = address(standIn);
  };
  if (world().stores().saveFile.get("useBeiJingURL", 0) == 1) {
    choose(mainland, mainland);
  } else if (B_AsiaCounty(countyCode)) {
    // The order of the branches matters for MY, which is also in B_DongNanYaCounty(): it gets
    // `asia`.
    choose(asia, southEastAsiaFast);
  } else if (B_isBrazilAndMexico(countyCode)) {
    choose(brazil, americas);
  } else if (B_EURCounty(countyCode)) {
    choose(europe, americas);
  } else if (B_DongNanYaCounty(countyCode)) {
    choose(southEastAsia, southEastAsiaFast);
  } else {
    // Also the choice when the locale names no country.
    choose(americas, southEastAsiaFast);
  }
  storeUrl = store;
}

}  // namespace game
