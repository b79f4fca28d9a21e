// What player scripts and tests see of a battle.
#include <nlohmann/json.hpp>

#include "battle/enemies/enemy_ai.h"
#include "battle/enemies/enemy_open.h"
#include "battle/field/game_manager.h"
#include "battle/field/home.h"
#include "battle/field/map_cube.h"
#include "battle/units/tank_ai.h"
#include "data/state/levels_state.h"
#include "engine/base/state_part.h"

namespace game {

namespace {

// A fallen home counts as lost even while `_victoryID` is still 0. A victory that was told but not
// yet set still reads as running.
const char* result() {
  if (GameManager::_victoryID == 1) return "won";
  return GameManager::_victoryID == 2 || Home::hasFallen() ? "lost" : "running";
}

// The unit must stand on a cell, as `myMapCube` is used unchecked. A target that is absent or dead
// gives an empty name.
Json unitState(const TankAI& unit) {
  const Ref<Fighter> target = unit.oneTarget;
  return {{"row", unit._myLine},
          {"cell", unit.myMapCube->object().name()},
          {"hp", unit._hp},
          {"target", target && target->alive() ? target->object().name() : ""}};
}

Json enemyState(const EnemyAI& enemy) {
  const Vec3 place = enemy.object().position();
  return {{"row", enemy._dataLine}, {"position", {place.x, place.y, place.z}}, {"hp", enemy._hp}};
}

// The function reads the game manager, the levels' state and the waves without checks, so all
// three must exist whenever it runs.
const StatePart battlePart("battle", [](Json& part) {
  const GameManager& controller = *GameManager::gameManager;
  const LevelsState& save = *LevelsState::me;
  // Both lists start as empty arrays, so their keys are there even when the loops below add
  // nothing.
  part = {{"level", save._getLevelID},
          {"mode", int(save.levelMode)},
          {"result", result()},
          {"home", Home::_hp},
          {"gold", controller._gold},
          {"population", controller._popNow},
          {"wave", EnemyOpen::me->_waveNow},
          {"time", gameClock().gameTime()},
          {"units", Json::array()},
          {"enemies", Json::array()}};
  for (const Ref<MapCube>& cell : controller.mapCubeList) part["units"].push_back(unitState(*cell->tankAI));
  for (const auto& root : world().roots()) {
    // Looks only at root objects, so an enemy placed below another object wouldn't be listed;
    // those not on the field are left out.
    const Ref<EnemyAI> enemy = root->get<EnemyAI>();
    if (enemy && enemy->onField) part["enemies"].push_back(enemyState(*enemy));
  }
});

}  // namespace

}  // namespace game
