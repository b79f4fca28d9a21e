// Levels of all modes, the waves of enemies in them, and the reward boxes for what was reached.
#pragma once

#include <array>
#include <string>

#include "engine/content/table.h"
#include "game.h"

namespace game {

struct DialogueDataClass;

/// A group of enemies that come one after the other.
struct WaveChildDataClass {
  std::string name;      ///< only for the log
  float _delayTime = 0;  ///< seconds from the start of the wave to the first enemy
  int _routeID = 0;
  std::string _enemyLines;  ///< list of enemies; one of them is drawn for the whole group
  int _level = 0;           ///< modes without a layer count only
  float _hpUp = 0;          ///< further hit points, as a fraction
  float _defenUp = 0;       ///< further defence, as a fraction
  int _count = 0;
  float _gapTime = 0;  ///< seconds from one enemy to the next
};
using WaveChildDataClassTable = DataTable<WaveChildDataClass>;
using WaveChildDataClassObject = TableObject<WaveChildDataClass>;

struct WaveDataClass {
  TableRef<WaveChildDataClass> waveChildData;  ///< its groups
  float _waveRate = 0;                         ///< length in seconds
  int _waveGold = 0;                           ///< above 0: carried by the last enemy of the first group
  /// What halts the battle first: "2" opens the pages about skills and bonds, "1" closes them, "3|1" warns,
  /// "4|row" presents an enemy.
  std::string _stopID;
};
using WaveDataClassTable = DataTable<WaveDataClass>;
using WaveDataClassObject = TableObject<WaveDataClass>;

struct LevelDataClass {
  std::string name;        ///< term
  std::string des;         ///< term
  int sceneID = 0;         ///< number of the battle scene and of its map picture
  bool reverse = false;    ///< enemies walk the routes backwards
  bool chaterEnd = false;  ///< last level of its chapter
  int _ticketNeed = 0;     ///< stamina, or tower tickets
  std::string waveData;    ///< "Folder/Table" of its waves
  /// Rewards, "item|count"; "0" for none. A third number is 888 for the first victory only, 777 for what
  /// comes in every hour from then on, else the chance in percent.
  std::array<std::string, 5> items;
  TableRef<DialogueDataClass> dialogueData;  ///< story told in battle, if any
  std::string tip_des;                       ///< read by no code
};
using LevelDataClassTable = DataTable<LevelDataClass>;
using LevelDataClassObject = TableObject<LevelDataClass>;

/// A box of rewards that opens when enough was reached.
struct LevelStageRewardDataClass {
  std::string name;   ///< term
  int _needStar = 0;  ///< stars, or the amount that the table's track counts
  /// Boxes of chapters: the level that must be won, as "chapter|difficulty=level"; chapters count from 0.
  std::string previousLevel;
  std::array<std::string, 5> items;  ///< reward codes
  std::string tip;                   ///< read by no code
};
using LevelStageRewardDataClassTable = DataTable<LevelStageRewardDataClass>;
using LevelStageRewardDataClassObject = TableObject<LevelStageRewardDataClass>;

/// What is wrong with a cell that names a level, "difficulty|number"; empty when nothing is.
std::string mistakeInLevel(const std::string& levelID);

/// One map of the season; the harbour has its own record, HarbourIncomeDataClass.
struct AutoIncomeDataClass {
  std::string name;  ///< read by no code
  std::string item;  ///< number of the battle scene
  float _upPer = 0;  ///< further rewards, as a fraction
};
using AutoIncomeDataClassTable = DataTable<AutoIncomeDataClass>;
using AutoIncomeDataClassObject = TableObject<AutoIncomeDataClass>;

}  // namespace game
