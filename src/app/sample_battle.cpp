/*
 * Turns a battle described in words into a running one. battleFrom sorts the words into a
 * SampleBattle, and enterBattle picks a choose function by its mode; these write the choice into
 * the shared SaveManager. Waves and map that were asked for then replace the chosen ones, the
 * battle is entered in the account's log, and frames run until the map is loaded and its
 * GameManager exists. All of this needs a player who has signed in.
 */
#include "app/sample_battle.h"

#include <algorithm>
#include <optional>
#include <stdexcept>

#include "backend/play_fab_manager.h"
#include "battle/field/game_manager.h"
#include "battle/field/level_start.h"
#include "battle/field/ty_mode_data_manager.h"
#include "content/bundle_manager.h"
#include "data/battle_layout.h"
#include "data/save_manager.h"
#include "engine/base/numbers.h"
#include "engine/base/random.h"
#include "engine/base/text.h"
#include "rules/invasion.h"
#include "rules/key_lists.h"
#include "rules/levels.h"
#include "rules/loop_layers.h"
#include "rules/modes.h"
#include "service/local_cloud.h"
#include "service/other_players.h"
#include "service/played_level.h"
#include "ui/lookups.h"

namespace game {

namespace {

struct SampleBattle {
  std::string mode;
  int difficulty = 1;  ///< of a level
  int number = 0;      ///< of a level, a layer, or an opponent in the clash
  int scene = 0;       ///< 0: the level's own
  std::string waves;
};

/// A mode whose levels are taken one after the other.
std::optional<LevelMode> climbNamed(const std::string& name) {
  if (name == "PaTa") return LevelMode::PaTa;
  if (name == "Season") return LevelMode::Season;
  if (name == "JinJi") return LevelMode::JinJi;
  return name == "Challenge" ? std::optional(LevelMode::Challenge) : std::nullopt;
}

// Tells words apart by their form alone, so their order doesn't matter: "ChongTu 3|7 LvID2" gives
// that mode, difficulty 3, number 7 and scene 2. When two words fill the same field, the later one
// wins, and a plain number fills the same field as the second half of "3|7".
SampleBattle battleFrom(const std::string& text) {
  constexpr std::string_view kMap = "lvid";
  SampleBattle battle;
  for (const std::string& word : split(text, ' ')) {
    const std::string small = lowerCase(word);
    // Empty words come from doubled spaces or from the one that ScriptPlayer::battle leaves at the
    // end.
    if (word.empty() || parseNumber(word, battle.number)) continue;
    if (word.find('|') != word.npos) {
      // at() throws when one of the two numbers is missing.
      const std::vector<int> level = KeyLists::StringToIntList(word);
      battle.difficulty = level.at(0);
      battle.number = level.at(1);
    } else if (word.find('/') != word.npos) {
      battle.waves = word;
    } else if (word == "ChongTu" || word == "XunHuan" || climbNamed(word)) {
      // The map's prefix is compared in lower case, so "lvid7" does as well as "LvID7"; the names
      // of modes must be written exactly.
      battle.mode = word;
    } else if (!small.starts_with(kMap) || !parseNumber(small.substr(kMap.size()), battle.scene)) {
      throw std::runtime_error("\"" + word + "\" is no level, mode, map or table of waves");
    }
  }
  return battle;
}

/// Against one of the teams that stand in for other players.
void chooseClash() {
  SaveManager& save = *SaveManager::me;
  const auto& teams = *save.dataTuYangEnemysM;
  SaveManager::ty_withList = true;
  SaveManager::ty_tuyangData = teams[chance().whole(0, teams.Count())];
  save.ModeSet(kTwoBases);
  chooseLevel((*save.dataLevelChongTuM)[0], kClashLevel, LevelMode::ChongTu);
}

/// Fetches what another captain fields on a difficulty that the clash offers: 2 or 3.
void chooseOpponent(ScriptPlayer& player, int difficulty, int captain) {
  TYMode_DataManager& opponent = *TYMode_DataManager::me;
  // The ID has the captain before the difficulty, the other way round from the script: "3|7"
  // becomes kOtherId followed by "7|3".
  opponent.SetSelectPlayfabID(kOtherId + std::to_string(captain) + '|' + std::to_string(difficulty));
  // The callback holds a reference to this local, so the function stays here, running frames,
  // until the answer has come.
  bool isThere = false;
  opponent.SetEnemyBaseData(opponent, [&isThere] { isThere = true; });
  while (!isThere) player.runFrame();
}

void chooseLayer(int layer) {
  SaveManager& save = *SaveManager::me;
  save._xunhuanNextLayer = layer;
  save.ModeSet(kEndlessLoop);
  // Levels of the loop are numbered on from kLoop.first, so layer 12 becomes "1|" with kLoop.first
  // + 12. The difficulty is fixed at 1, whatever the words said.
  const std::string levelID = "1|" + std::to_string(kLoop.first + layer);
  chooseLevel(loopLevel(*save.dataLevelXunHuanM, layer), levelID, LevelMode::XunHuan, layer);
}

void chooseClimb(LevelMode mode, int difficulty, int layer) {
  SaveManager& save = *SaveManager::me;
  // The row holds what differs between these modes: the layout, the first level's number, the
  // table as a pointer to a member of SaveManager, and which of its rows belongs to a layer. Only
  // Season and JinJi need a further field set.
  const ModeRow& row = modeRow(mode);
  save.ModeSet(row.layout);
  if (mode == LevelMode::Season) save._seasonNextLayer = layer;
  if (mode == LevelMode::JinJi) save._jinji_monsterLevel = kInvaderLevels[layer];
  const std::string levelID = std::to_string(difficulty) + '|' + std::to_string(row.levels.first + layer);
  chooseLevel((*(save.*row.table))[row.rowOf(layer)], levelID, mode, layer);
}

}  // namespace

void enterSampleBattle(ScriptPlayer& player, const std::string& battle) {
  player.enter("login");
  // Needs the login scene, whose buttons the command presses, and comes back once the lobby is
  // open.
  player.play("login sample");
  enterBattle(player, battle);
}

void enterBattle(ScriptPlayer& player, const std::string& battle) {
  const SampleBattle wanted = battleFrom(battle);
  if (!TYMode_DataManager::me) throw std::runtime_error("nobody has signed in: \"login\" comes first");
  // Comes before the choice, since chooseOpponent fills this same object.
  TYMode_DataManager::me->clear();
  if (wanted.mode == "ChongTu") {
    chooseClash();
    // Difficulty 1, the default, keeps the team that chooseClash drew, and the number is then
    // ignored.
    if (wanted.difficulty > 1) chooseOpponent(player, wanted.difficulty, wanted.number);
  } else if (wanted.mode == "XunHuan") {
    chooseLayer(wanted.number);
  } else if (const auto climb = climbNamed(wanted.mode)) {
    chooseClimb(*climb, wanted.difficulty, wanted.number);
  } else {
    chooseStoryLevel(std::to_string(wanted.difficulty) + '|' + std::to_string(wanted.number));
  }
  SaveManager& save = *SaveManager::me;
  // Comes after the choice of a level, so that the waves asked for take the place of its own. The
  // check below covers both sources.
  if (!wanted.waves.empty()) save.getWave = Lookups::GetLevelWaveData(wanted.waves);
  if (!save.getWave) throw std::runtime_error("there are no waves " + wanted.waves);
  if (wanted.scene > 0) save._sceneID = wanted.scene;
  BattleLog& battles = dynamic_cast<LocalCloud&>(PlayFabManager::me->cloud()).account().battleLog;
  // The battle gets the next number and its level's ID in the account's log, and battleID carries
  // that same number for what follows.
  battles.open[++battles.last] = save._getLevelID;  // paid for
  PlayFabManager::me->battleID = battles.last;

  BundleManager::me->GoBattle(save._sceneID);
  // Taken after GoBattle, which starts the loading.
  const auto load = BundleManager::operation;
  while (!load->done) player.runFrame();
  // A finished load isn't enough: the battle counts as entered only when its GameManager is there,
  // which can take further frames.
  if (load->failed)
    throw std::runtime_error("the map LvID" + std::to_string(save._sceneID) + " isn't there yet");
  while (!GameManager::gameManager) player.runFrame();
}

}  // namespace game
