// Where content updates come from.
#pragma once

#include <string>

#include "game.h"

namespace game {

/// Stands in the login scene, before the downloader, and chooses the servers of the player's region. A server
/// is any web server with the folder that `tools/pack` publishes.
class MyGmaeServerPath final : public Behaviour {
 public:
  inline static std::string svrUrl, svrUrlBeifen;  ///< the usual one and its stand-in; empty: no updates
  inline static std::string storeUrl;              ///< the page from which the game itself is updated
  inline static std::string countyCode;            ///< "DE"; empty when this computer doesn't tell

  // Settings of the scene: addresses, each with a folder of its own. Regions without one take the first.
  std::string server;
  std::string mainland, asia, southEastAsia, southEastAsiaFast, americas, brazil, europe;
  std::string store;

  /// Of a locale such as "zh_Hans_CN.UTF-8"; empty for "C" and the like.
  static std::string countryIn(const std::string& locale);
  static std::string GetCountry();
  static bool B_AsiaCounty(const std::string& code);
  static bool B_isBrazilAndMexico(const std::string& code);
  static bool B_EURCounty(const std::string& code);
  static bool B_DongNanYaCounty(const std::string& code);

 protected:
  void created() override;
};

}  // namespace game
