// Telling the game service about battles, which then grants what they give.
#pragma once

#include <string>

#include "backend/cloud.h"
#include "data/enums.h"
#include "game.h"

namespace game {

/// A level that was won.
struct LevelResult {
  CloudCall call;  ///< tells the service
  LevelMode mode;
  std::string levelID;
  int sweeps = 0;  ///< of a layer of the tower that was won before; 0: it was fought
};

struct LevelResults {
  inline static bool saveLevelDataDoing = false;  ///< a result is on its way; ends with every answer
  inline static int stepFailAndRestart = 0;       ///< how far giving up and starting again has come; 2: done

  /// Reports a level of the mode that was played. When the answer is there the player has the rewards, and
  /// `serverBackLevelItemArr` lists them. A result that doesn't arrive is kept, see Rankings.
  void SaveLevelToData(const std::string& levelID, int stars, int nowXHWave);
  /// `sweeps`: pays and rewards a layer of the tower as often without a battle, and shows the rewards.
  void Server_SaveLevelPata(const std::string& levelID, int stars, int sweeps);
  /// Sends a result that was kept.
  void sendAgain(const LevelResult& result);

  /// Has the service take what a battle costs. When it refuses, the player is back at the sign-in.
  void CheckTickets(LevelMode mode, int difficulty, int dataLine);
  /// Asks for what a lost battle gives. The lobby shows it.
  void SaveToServer_Failure(LevelMode mode, const std::string& levelID, int waveNow, int waveMax);

 private:
  void send(const LevelResult& result, bool isAgain);
  int resultsOnTheirWay_ = 0;
};

}  // namespace game
