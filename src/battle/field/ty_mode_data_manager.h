// The team that another player fields in a clash.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "backend/calls/clash.h"
#include "engine/scene/only_one.h"
#include "game.h"

namespace game {

/// It also saves the player's own line-up, which others then meet. Shaped like the player's own state: units
/// of the opposing base look here first, by the same keys. One lives for the whole run, empty in battles
/// without such a team.
class TYMode_DataManager final : public OnlyOne<TYMode_DataManager> {
 public:
  std::vector<std::string> inTeamList;
  OrderedMap<std::string, int> dic_ChKey_Level;
  OrderedMap<std::string, int> dic_chKey_mapCubeID;  ///< ground cells by number, raised ones plus 100
  OrderedMap<std::string, std::string> dic_chKey_WeaKey;
  OrderedMap<std::string, OrderedMap<std::string, float>> dic_WeaKey_Att;
  OrderedMap<std::string, OrderedMap<int, std::string>> dic_WeaKey_SlotID_DevKey;
  OrderedMap<std::string, OrderedMap<std::string, float>> dic_DevKey_Att;
  OrderedMap<std::string, OrderedMap<std::string, int>> dic_ChKey_TalentID_QualityID;
  OrderedMap<int, int> dic_TalentLine_Level;
  std::vector<int> list_AddedGeniusLine;
  OrderedMap<std::string, std::string> dic_ChKey_tansfer;
  std::string selectPlayfabID;  ///< that player

  void SetSelectPlayfabID(const std::string& PlyafabID) { selectPlayfabID = PlyafabID; }
  /// Fetches that player's team, before the battle's scene is loaded. `then` runs in any case: without a team
  /// the battle makes one up.
  void SetEnemyBaseData(const Ref<Entity>& owner, const std::function<void()>& then);
  /// Returns whether there is somebody to fight.
  bool Cloud_ToGetThisUserData_OverSet(const calls::PlayerTeam& team);
  void Cloud_SaveNowChongTuTeam();
  /// "cell=hero" for each hero on the field, with cells as in dic_chKey_mapCubeID.
  static CloudList GetNowPlaceTeam();
  /// Nobody: for battles against teams of the table.
  void clear();

 protected:
  void created() override;

 private:
  void ReplaceData_Role(const calls::PlayerTeam& team);
  void ReplaceData_Weapon(const calls::PlayerTeam& team);
  void ReplaceData_Device(const calls::PlayerTeam& team);
  void ReplaceData_Place(const std::vector<std::string>& places);
  void ReplaceData_Genius(const std::vector<int>& rows);
  void ReplaceData_Talent(const std::string& hero, const std::vector<std::string>& cores);
};

}  // namespace game
