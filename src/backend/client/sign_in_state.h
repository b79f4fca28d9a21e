// Who plays, on which computer, and what the game service tells before the game begins.
#pragma once

#include <optional>
#include <string>

#include "engine/base/json.h"
#include "game.h"

namespace game {

struct SignInState {
  inline static std::string language;  ///< the one in force, "English"; empty until it is chosen
  inline static std::string clientAndServerVerison;
  inline static std::string userName, userGroup, countryCode, playfabID;  ///< the player's
  inline static bool b_openTollemar = false;  ///< battles load what mends their scene

  bool anonymousMode = false;         ///< the account is known by this computer only
  std::string list_Account_password;  ///< the remembered account
  bool b_linkCheckOver = false, b_facebookLinkOver = false, b_googleLinkOver = false, b_emailLinkOver = false;

  std::string saveLocalDeviceID;
  std::optional<std::string> serverCodeFixVersion;  ///< absent until the service has heard of the device

  int _userAge = 18;
  bool isNotLessAgeTime = false;  ///< minors may not play now
  bool saveAgeDoing = false, b_needIDCard = false;

  /// Notices in the player's language: "postContent", "pub_talentBoxPer".
  OrderedMap<std::string, std::string> dic_postType_content;
  void GetServer_GetPost();

  void SaveAccount(const std::string& account, const std::string& password);
  std::string LoadAccount();
  /// Tells the service on which device the player is; empty: this one.
  void SetLocalDeviceID(const std::string& deviceID);
  std::string GetDeviceID();
  /// Whether the account is in use elsewhere. Every minute.
  void CheckLocalDeviceID();
  float _serch18AgeGameTime = 0;  ///< seconds since then
  /// Reports the versions of program and content.
  void SetUpVersion(const std::string& fixLog);
  void GetUserAge();
  void SetUserAge(int age);
  static bool IsBetweenAge18Time(const std::string& serverNowTime);
  /// `free`: "true" when the name costs nothing, as far as the game knows.
  void SetUserName(const std::string& name, const std::string& free);

 protected:
  void watchDevice();

 private:
  void enterNotices(const Json& answer);
};

}  // namespace game
