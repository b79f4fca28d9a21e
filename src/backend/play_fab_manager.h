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

  PlayFabManager();
  ~PlayFabManager() override;

  /// For calls that have no operation here.
  Cloud& cloud() { return *cloud_; }

  int _networkReconnectCount =
      0;                        ///< failures in a row, over all calls: a caller tries again up to its limit
  bool b_networkBreak = false;  ///< the player was told that there is no connection
  bool loadingServerOver = false;   ///< the player's state is complete
  bool talentBoxIsGetOver = false;  ///< the talent box that was bought has been entered
  OrderedMap<std::string, std::string> dic_postType_content;  ///< notices: "postContent", "pub_talentBoxPer"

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
  /// Attributes of a device: "_float1", "_float2", "_oneFloat1Att" if it has one, "level".
  static AttributeMap GetDataToSetDevAtt(const Json& device);

 protected:
  void created() override;
  void frame() override;

 private:
  std::unique_ptr<Cloud> cloud_;
};

}  // namespace game
