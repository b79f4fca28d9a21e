#include "app/sample_battle.h"

#include <algorithm>
#include <stdexcept>

#include "battle/field/level_start.h"
#include "battle/field/map_cube.h"
#include "content/bundle_manager.h"
#include "data/save_manager.h"
#include "lobby/lobby_manager.h"

namespace game {

namespace {

void placeTeam() {
  for (const std::string& hero : SaveManager::me->inTeamList) {
    for (const auto& root : world().roots()) {
      const auto cells = root->allBelow<MapCube>();
      const auto free = std::ranges::find_if(cells, [&](const Ref<MapCube>& cell) {
        return !cell->tankAI && cell->CanPlace(SaveManager::me->dic_ChKey_TankLine.at(hero));
      });
      if (free == cells.end()) continue;
      (*free)->BuildTank(hero);
      break;
    }
  }
}

}  // namespace

void enterSampleBattle(ScriptPlayer& player, const std::string& levelID) {
  player.enter("login");
  while (!LobbyManager::me) player.runFrame();
  chooseStoryLevel(levelID);
  BundleManager::me->GoBattle(SaveManager::me->_sceneID);
  const auto load = BundleManager::operation;
  while (!load->done) player.runFrame();
  if (load->failed) throw std::runtime_error("the map of level " + levelID + " isn't there yet");
  player.runFrame();
  placeTeam();
}

}  // namespace game
