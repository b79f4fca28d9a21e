// Progress through the levels, the level about to be fought, and the data of each mode.
#pragma once

#include <string>
#include <vector>

#include "data/account/days.h"
#include "data/account/rewards.h"
#include "data/enums.h"
#include "data/records/levels.h"
#include "data/state/players_part.h"
#include "game.h"
#include "rules/levels.h"

namespace game {

/// How often a mode was played, and may still be.
struct DayCounts {
  int remainCount = 0;  ///< attempts left today
  int weekCount = 0;    ///< victories of this week
};

/// A level's id is its chapter and number joined by "|". Numbers from 10000 are the weekly challenge, from
/// 20000 the tower, from 40000 the endless loop, from 50000 the season.
struct LevelsState {
  inline static constexpr PlayersPart<LevelsState> me{};

  OrderedMap<std::string, int> dic_levelOpen;  ///< cleared levels and their stars
  OrderedMap<std::string, int> dic_levelID_TeamLevel;
  int _oneLvNeedStar = kStarsForLevel;  ///< stars for each player level
  int _userLevel = 1;
  int _pataNextLayer = 0, _xunhuanNextLayer = 0, _seasonNextLayer = 0;
  int _waveXunHuan = 0;          ///< current wave of the endless loop
  int _waveXunHuanSaveOver = 0;  ///< best wave on record

  // The level chosen, and the one before
  std::string _getLevelID;
  LevelDataClass _getLevelData;
  TableRef<WaveDataClass> getWave;  ///< its waves
  LevelMode levelMode = LevelMode::Normal;
  int _difficult = 0;  ///< 1 normal, 2 hard, 3 nightmare
  int _sceneID = 0;
  bool firstLevel = false;  ///< it was never won before
  std::string _lastGetLevelID;
  int _lastDifficult = 0;  ///< of the story: the islands show it again
  LevelMode lastSelectLevelMode = LevelMode::Normal;
  bool b_lastLevelIsFail = false;
  int _failGuideID = 0;                        ///< guide to run in the lobby after a defeat; 0 none
  OrderedMap<std::string, int> getLevelItems;  ///< its rewards: code to count, see rules/level_rewards.h
  bool b_levelHavePerItem = false;             ///< one of them comes by chance
  Rewards serverBackLevelItemArr;              ///< granted for the last victory
  std::string saveChatDetail;                  ///< hero chat to play in the lobby, "4|2"
  bool inBattle = false;

  // Monster invasion
  int _jinjiMode_EnemyPointID = 0, _jinjiMode_EnemyLevel = 0, _jinji_monsterLevel = 0, _jinji_sceneType = 0;
  Invasion hasInvasionData;

  // Season and endless loop
  int _seasonMapDataLine = 0;
  std::vector<int> seasonEnemyAttIDs, _seasonRoleAttID;
  std::vector<std::string> seasonRoleAttIDDes;
  bool b_xhReBattle = false;  ///< the same layer again
  Season hasSeasonData;

  DayCounts hasChongTuData, hasChallData;  ///< clash and challenge
  /// "challengeWeek": the harbour whose turn it is. Empty until the game service told it.
  OrderedMap<std::string, int> weekPlayModeData;

  /// Levels that were won for the first time, until the lobby has told what that changed. It waits while the
  /// player is led to what helps after a defeat.
  std::vector<std::string> news;
  /// Those that the lobby tells now. The service hears of it once the player has been led through, so whoever
  /// closes the game before that is told again.
  std::vector<std::string> newsBeingTold;
  bool isNews(const std::string& levelID) const;
  bool isLedAfterDefeat() const { return _failGuideID > 0; }

  /// Of modes that count them; nullptr for the others.
  const DayCounts* attemptsOf(LevelMode mode) const;
  /// An attempt of today is left, or the player has what a battle takes.
  bool canPayFor(LevelMode mode, const LevelDataClass& level) const;
  int GetAllStar() const;
  int GetAllStar_Challenge() const;
  /// Stars above the present player level, with some added.
  int GetReMainStar(int _addStar) const;
  /// Raises the player level to what the stars give. True when it rose.
  bool AwakeSetUserLevel();
  void GetNextPataLayer();
  void GetNextXunHuanLayer();
  void GetNextSeasonLayer();
};

}  // namespace game
