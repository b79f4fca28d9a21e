// The client of the game service: sign-in state, saves, and what the service last said.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "backend/cloud.h"
#include "data/state/weapons_state.h"

namespace game {

/// One lives for the whole run.
class PlayFabManager final : public Behaviour {
 public:
  static Ref<PlayFabManager> me;
  static std::string language;  ///< the one in force; empty until it is chosen
  static std::string clientAndServerVerison;
  static std::string userName, userGroup, countryCode;  ///< the player's

  PlayFabManager();
  ~PlayFabManager() override;

  /// For calls that have no operation here.
  Cloud& cloud() { return *cloud_; }

  Ref<Object> saveManagerCach;  ///< template of the player's state

  int _networkReconnectCount =
      0;                        ///< failures in a row, over all calls: a caller tries again up to its limit
  bool b_networkBreak = false;  ///< the player was told that there is no connection
  bool loadingServerOver = false;   ///< the player's state is complete
  bool talentBoxIsGetOver = false;  ///< the talent box that was bought has been entered
  OrderedMap<std::string, std::string> dic_postType_content;  ///< notices: "postContent", "pub_talentBoxPer"

  /// Fetches the notices in the player's language.
  void GetServer_GetPost();
  /// Fills the player's state after the sign-in, one call after the other; then sets `loadingServerOver`.
  void StartGetData();
  /// Ends the player's state and this object, and goes back to the sign-in.
  void ErrorToRetrun(bool wasPlaying);
  /// Tells the player that there is no connection, and goes back to the sign-in.
  void NetWorkErroPop();

  /// Counts events of tasks, "main|3".
  void SaveToServer_Task(const std::vector<std::string>& saveType_saveLine);
  /// Opens all boxes of an item row and shows what was in them.
  void SaveToServer_OpenBox(int itemLine);
  void SaveToServer_WeaponLvAndLocation();
  void SaveToServer_DeviceLvAndLocation();

  // Answers may hold JSON as text. What is neither a table nor a list gives an empty one.
  static Json jsonStringToHashtable(const Json& answer);
  static Json jsonToArrayList(const Json& answer);
  /// Attributes of a weapon: those of SaveManager::list_weaAttName, then what else the record holds.
  static AttributeMap GetDataToSetWeaAtt(const Json& weapon);
  /// Attributes of a device: "_float1", "_float2", "_oneFloat1Att" if it has one, "level".
  static AttributeMap GetDataToSetDevAtt(const Json& device);

 protected:
  void created() override;
  void frame() override;

 private:
  Routine GetDataFormServer();
  // What each answer tells is entered into the player's state
  void LoadServer_HaveRole_Server(const Json& answer);
  void LoadServer_HaveItems_OverSet(const Json& answer);
  void LoadServer_LevelOpenInfo_OverSet(const Json& answer);
  void LoadServer_GetTaskData_Overset(const Json& answer);

  int _getServerCount = 0;  ///< answers that this load has entered
  std::unique_ptr<Cloud> cloud_;
};

}  // namespace game
