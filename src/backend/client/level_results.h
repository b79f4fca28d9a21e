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
  void CheckTickets(LevelMode mode, int difficulty, int dataLine, const Ref<Entity>& owner,
                    std::function<void()> entered, std::function<void()> refused = {});
  /// The term that tells what a battle has cost which the player left by closing the game; empty for none.
  /// Only for the first one who asks.
  std::string takeClosedBattle();
  /// A level of the mode that was played. When the answer is there the player has the rewards, and
  /// `serverBackLevelItemArr` lists them.
  void SaveLevelToData(const std::string& levelID, int stars, int nowXHWave);
  /// Enters a level as won, unless it was won before.
  void SaveDicLevelOpen(const std::string& levelID, int stars);
  /// Asks for what a lost battle gives.
  void SaveToServer_Failure(LevelMode mode, const std::string& levelID, int waveNow, int waveMax);
  /// Pays and rewards a layer of the tower as often without a battle.
  void Server_SaveLevelPata(const std::string& levelID, int sweeps);

  /// Whether the service hasn't answered to the end of a battle of this player yet.
  bool saveLevelDataDoing() const;
  /// Tells what is left from the last time. After a sign-in.
  void tellWaitingResults();

 private:
  void keep(const BattleEnd& end);
  /// `told`: when the player was told to have won or lost.
  void tellEnd(const BattleEnd& end, double told);
  void answered(const BattleEnd& end, const Rewards& won);
  void forget(const BattleEnd& end);
  void store() const;

  std::vector<BattleEnd> waiting_;  ///< oldest first; of all players of this computer
};

}  // namespace game
