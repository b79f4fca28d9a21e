// Reading the player's heroes, levels and tasks.
#include <algorithm>
#include <nlohmann/json.hpp>

#include "backend/answers.h"
#include "backend/play_fab_manager.h"
#include "data/save_manager.h"
#include "engine/base/text.h"

namespace game {

void PlayerLoad::LoadServer_HaveRole_Server(const Json& answer) {
  const Json parts = PlayFabManager::jsonToArrayList(answer);
  // Only ever sets the flag; any other value leaves it as it was.
  if (textFrom(parts.at(0)) == "1") SaveManager::itsNewGame = true;
  SaveManager& player = *SaveManager::me;
  const Json heroes = PlayFabManager::jsonStringToHashtable(parts.at(1));
  for (const auto& [key, hero] : heroes.items()) {
    if (hero.contains("talent")) {
      auto& cores = player.dic_ChKey_TalentID_QualityID[key];
      for (const Json& core : hero["talent"]) {
        const std::vector<std::string> idAndQuality = split(textFrom(core), '|');
        // A core reads "id|quality", and the quality is capped at 4: "12|6" stores 4 under "12",
        // while "12|3" stores 3. Without the bar, at(1) throws.
        cores[idAndQuality.at(0)] = std::min(std::stoi(idAndQuality.at(1)), 4);
      }
    }
    player.dic_Ch_RuneID[key] = wholeIn(hero, "runeID");
    if (hero.contains("weaponKey")) player.dic_chKey_WeaKey[key] = textFrom(hero["weaponKey"]);
    if (hero.contains("tansferID")) player.dic_ChKey_tansfer[key] = textFrom(hero["tansferID"]);
    const std::string nickName = textIn(hero, "nickName");
    // A single space counts as no nickname, just like an empty one, and then no entry is made.
    if (!nickName.empty() && nickName != " ") player.dic_ChKey_NickName[key] = nickName;
    if (textIn(hero, "lock") == "1") player.dic_chKey_LockStatus[key] = 1;
    // Set for each hero, as readPositions later walks this table to find those who are in no
    // selected team.
    player.dic_ChKey_TankLine[key] = wholeIn(hero, "tankLine");
  }
}

void PlayerLoad::LoadServer_LevelOpenInfo_OverSet(const Json& answer) {
  const Json levels = PlayFabManager::jsonToArrayList(answer);
  for (const Json& level : levels) {
    const std::string id = textFrom(level.at("levelInfo"));
    // Ids without a bar are dropped. This matters beyond the levels: GetDataFormServer takes an
    // empty dic_levelOpen for a new game.
    if (id.find('|') != id.npos) SaveManager::me->dic_levelOpen[id] = wholeIn(level, "starInfo");
  }
}

void PlayerLoad::LoadServer_GetTaskData_Overset(const Json& answer) {
  // Returns before the old tasks are forgotten, so an answer of null changes nothing.
  if (answer.is_null()) return;
  struct Kind {
    const char* name;
    OrderedMap<int, bool>& done;  ///< true: the reward can be taken
    OrderedMap<int, int>& counts;
  };
  SaveManager& player = *SaveManager::me;
  // Ties the name of each kind in the answer to the two tables of the player that it fills. The
  // tables are held by reference, so the loop writes straight into the player's state.
  const Kind kinds[] = {{"main", player.dic_TaskMain, player.dic_taskMainLine_overCount},
                        {"branch", player.dic_TaskBranch, player.dic_taskBranLine_overCount},
                        {"daily", player.dic_TaskDaily, player.dic_taskDailyLine_overCount},
                        {"week", player.dic_TaskWeek, player.dic_taskWeekLine_overCount}};
  // Has to come before the loop, which only adds or overwrites lines and would leave those that
  // the answer no longer has.
  player.ForgetOldTasks();
  const Json tasks = PlayFabManager::jsonStringToHashtable(answer);
  for (const Kind& kind : kinds) {
    if (!tasks.contains(kind.name)) continue;
    for (const auto& [key, task] : tasks[kind.name].items()) {
      const int line = std::stoi(key);
      // Without a status no entry is made in done, but the count below is stored in any case.
      if (task.contains("status")) kind.done[line] = textFrom(task["status"]) == "1";
      kind.counts[line] = wholeIn(task, "overCount");
    }
  }
}

}  // namespace game
