// The opponent of a battle between two bases.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/only_one.h"
#include "game.h"

namespace game {

/// Fills the opposing base with units, one after the other, and buys monsters that march on the player's.
/// They are the team that TYMode_DataManager holds, else those of a list, else drawn by chance.
class TYModeManager final : public OnlyOne<TYModeManager> {
 public:
  using OnlyOne::me;            ///< absent in all other battles
  Ref<Object> ty_chHeadPannel;  ///< carries the TYMode_chHead

  int _gold = 0, _ore = 0;  ///< earned by the opponent
  int _popNow = 0;          ///< population taken by the opposing units ...
  int _popMax = 0;          ///< ... and what the panel tells as its limit

  int _tankLevelEbase = 1;           ///< of units without a hero
  std::vector<int> choiceTankLines;  ///< rows of those still to come; the fallen stand at its end

  void ChangeGold(bool minus, int _gold);
  void OreChange(bool minus, int _count);
  /// Gives ore to both sides and says so, once for each type.
  void AllUserGetORE(int _type, int _addCount);
  /// Of all bought monsters, those of the player too.
  static int StoreMonsterLevel();

 protected:
  void created() override;
  void started() override;
  void physicsStep() override;

 private:
  Routine Init();
  void SetEbaseDiff();
  void SetTankID();
  /// A mixed team by chance. Some may be in it twice.
  void SetRandomList();
  void showTeam() const;
  void SetMapCubeStatus();

  // Units
  bool B_RoleCountMax() const { return _roleCount >= _roleCountMax; }
  bool PopIsMax(int tankLine) const;
  void StartTankAI();
  void StartTankAI_UserTeam();
  void BuildTank(int tankLine);
  void BuildTank_UserTeam(int mapCubeID, int tankLine, const std::string& chKey);

  // Monsters
  void BuyMonster();
  void CheckAndCreatBuyMonster();
  int BuyWho() const;

  static constexpr float _rangeTimeSetRole = 2, _rangeTime = 6;  ///< seconds between units, and purchases

  bool isReady_ = false;  ///< the field is there
  bool b_userTeam = false;
  std::size_t _mapU = 0, _mapD = 0;       ///< raised cells used so far, and those on the ground; none twice
  int _roleCount = 0, _roleCountMax = 0;  ///< units that came, and those that will at most
  std::size_t _userTeamChild = 0;         ///< members of another player's team that had their turn
  bool b_popIsMax = false;                ///< no more will come
  float _timerSetRole = 0;                ///< seconds since the last one

  int _style = 0;                      ///< 0 buys early and little, 2 late and much
  float _buyPer = 0.3f;                ///< chance that it buys
  std::vector<int> storeMonterIDList;  ///< enemies on offer
  float _timer = 0;                    ///< seconds since it last thought of buying
  std::vector<int> getOreOverList;     ///< types of ore that were given
};

}  // namespace game
