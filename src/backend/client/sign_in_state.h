// Who plays, on which computer, and what the game service tells before the game begins.
#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/base/event.h"
#include "game.h"

namespace game {

namespace calls {
struct DeviceState;
struct Notices;
}  // namespace calls

/// How the player signed in last on this computer. Kept without the password.
struct RememberedAccount {
  std::string email;    ///< empty: known by another service, or by this computer only
  std::string session;  ///< opens the account; empty after a sign-out, and for those this computer knows
};

struct SignInState {
  inline static Event<int, const std::string&>
      noticeCame;                                      ///< its kind, above 0 when the game is open, and text
  inline static Event<const std::string&> nameChosen;  ///< the player is called that from now on
  inline static Event<> usedElsewhere;                 ///< the account is open on another computer

  inline static std::string language;  ///< the one in force, "English"; empty until it is chosen
  inline static std::string clientAndServerVerison;
  inline static std::string userName, countryCode, playfabID;  ///< the player's

  bool anonymousMode = false;  ///< the account is known by this computer only

  static void SaveAccount(const RememberedAccount& account);
  static std::optional<RememberedAccount> LoadAccount();
  static void ForgetAccount();
  /// The player has to show again who they are, unless this computer is enough.
  static void EndSession();

  /// A key in the save file for what each account on this computer has of its own.
  static std::string ownKey(const std::string& key) { return key + ' ' + playfabID; }

  /// What this computer is known by. Made from its identity once, as its network devices may change.
  static std::string GetDeviceID();
  /// Tells the service on which device the player is.
  void SetLocalDeviceID(const std::string& localDeviceID);
  std::string saveLocalDeviceID;
  /// The newest patch of the program that the service knows; absent until it has heard of the device.
  std::optional<std::string> serverCodeFixVersion;
  /// Whether the account is in use elsewhere, or the service about to close. Every minute.
  void CheckLocalDeviceID();
  /// Reports the versions of program and content, if the player stays for a while.
  void SetUpVersion(const std::string& fixLog);

  int _userAge = 18;              ///< -1: the player hasn't told it
  bool isNotLessAgeTime = false;  ///< minors may not play now
  void GetUserAge(std::function<void()> told);
  void SetUserAge(int age, std::function<void()> kept);
  /// Whether minors may not play at that time of the service, in UTC. False when that can't be read.
  static bool IsBetweenAge18Time(const std::string& serverNowTime);

  /// Notices in the player's language: "postContent", "pub_talentBoxPer".
  OrderedMap<std::string, std::string> dic_postType_content;
  /// Asks for the notice, after which the player's state is loaded.
  void GetServer_GetPost();

  /// `free`: "true" when the name costs nothing, as far as the game knows. The service decides.
  void SetUserName(const std::string& inputName, const std::string& free);

 protected:
  void watchDevice();

 private:
  void CheckLocalDeviceID_OverSet(const calls::DeviceState& state);
  void PostSet(const calls::Notices& notices);
  Routine SetUpVersionIE(std::string fixLog);
  float _serch18AgeGameTime = 0;  ///< seconds since the last look at the device
};

}  // namespace game
