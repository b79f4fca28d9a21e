/*
 * Records a won level locally, then reports it to the game service and books the rewards it
 * answers with.
 */
#include "backend/level_result.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "backend/answers.h"
#include "backend/calls/levels.h"
#include "backend/play_fab_manager.h"
#include "data/save_manager.h"
#include "engine/base/log.h"

namespace game {

void saveLevelResult(const std::string& levelID, int stars) {
  SaveManager& save = *SaveManager::me;
  // A level that isn't in the map yet starts at 0; with 3 stored, a win with 1 star leaves 3.
  int& best = save.dic_levelOpen[levelID];
  best = std::max(best, stars);
  SaveManager::saveLevelDataDoing = true;
  *save.serverBackLevelItemArr = Json::array();
  PlayFabManager::me->cloud().call(
      calls::SaveLevelOpen{levelID, stars}, save,
      [](const Json& answer) {
        SaveManager& player = *SaveManager::me;
        *player.serverBackLevelItemArr = answer.at("items");
        for (const Json& entry : *player.serverBackLevelItemArr) {
          player.SetItemToLocalNoTip(wholeIn(entry, "item"), wholeIn(entry, "count"), true, true);
        }
        // Cleared last, so whoever waits for it finds the rewards already booked.
        SaveManager::saveLevelDataDoing = false;
      },
      [](const std::string& reason) {
        log::warning("The level's result isn't saved: " + reason);
        // A failure ends the wait too: the list stays empty, and the local stars are kept.
        SaveManager::saveLevelDataDoing = false;
      });
}

}  // namespace game
