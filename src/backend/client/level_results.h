// Telling the game service about battles, which then grants what they give.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "data/account/rewards.h"
#include "data/enums.h"
#include "engine/base/event.h"
#include "game.h"

namespace game {

/// How a battle ended.
struct BattleEnd {
  std::string player;  ///< the account's id
  int battle = 0;      ///< the id that its entry got
  LevelMode mode = LevelMode::Normal;
  std::string level;
  bool isLost = false;
  int stars = 0;
  int wavesOver = 0, waves = 0;  ///< of a lost battle
  int loopWave = 0;
  int seasonMap = 0;
  int monsterLevel = 0, monsterPoint = 0;  ///< of the invasion
};

/// What the service doesn't know yet is kept in the save file and told again, also after the next sign-in.
struct LevelResults {
  static constexpr float kPatience = 5;  ///< seconds until a result that isn't saved is told to be late
  inline static Event<const Rewards&> towerSwept;  ///< and what that gave

  int battleID = 0;  ///< of the battle that was entered last; 0 once its end was told

  /// Has the service take what a battle costs. `entered` runs when the battle may begin; else the player is
  /// told why not, and `refused` runs.
  void CheckTickets(LevelMode levelMode, int _difficulty, int _dataLine, const Ref<Entity>& owner,
                    std::function<void()> entered, std::function<void()> refused = {});
  /// The term that tells what a battle has cost which the player left by closing the game; empty for none.
  /// Only for the first one who asks.
  std::string takeClosedBattle();
  /// A level of the mode that was played. When the answer is there the player has the rewards, and
  /// `serverBackLevelItemArr` lists them.
  void SaveLevelToData(const std::string& levelID, int _star, int _nowXHWave);
  /// Enters a level as won, unless it was won before.
  void SaveDicLevelOpen(const std::string& levelID, int _star);
  /// Asks for what a lost battle gives.
  void SaveToServer_Failure(LevelMode mode, const std::string& levelID, int _waveNow, int _waveMax);
  /// Pays and rewards a layer of the tower as often without a battle.
  void Server_SaveLevelPata(const std::string& levelID, int _saoDangCount);

  /// Whether the service hasn't answered to the end of a battle of this player yet.
  bool saveLevelDataDoing() const;
  /// Tells what is left from the last time. After a sign-in.
  void UseDroppedData_Level();

 private:
  /// Keeps a result until the service has it, and tells it.
  void SaveDroppedData_Level(const BattleEnd& end);
  /// `told`: when the player was told to have won or lost.
  void tellEnd(const BattleEnd& end, double told);
  void answered(const BattleEnd& end, const Rewards& won);
  void forget(const BattleEnd& end);
  void store() const;

  /// Results that the service hasn't got yet, oldest first; of all players of this computer.
  std::vector<BattleEnd> list_DroppedSaveLevelID_Star;
};

}  // namespace game
