#include "app/sample_battle.h"

#include <stdexcept>

#include "backend/play_fab_manager.h"
#include "battle/field/game_manager.h"
#include "battle/field/level_start.h"
#include "content/bundle_manager.h"
#include "data/save_manager.h"
#include "service/local_cloud.h"

namespace game {

void enterSampleBattle(ScriptPlayer& player, const std::string& levelID) {
  player.enter("login");
  player.play("login sample");
  enterBattle(player, levelID);
}

void enterBattle(ScriptPlayer& player, const std::string& levelID) {
  chooseStoryLevel(levelID);
  BattleLog& battles = dynamic_cast<LocalCloud&>(PlayFabManager::me->cloud()).account().battleLog;
  battles.open[++battles.last] = levelID;  // paid for
  PlayFabManager::me->battleID = battles.last;
  BundleManager::me->GoBattle(SaveManager::me->_sceneID);
  const auto load = BundleManager::operation;
  while (!load->done) player.runFrame();
  if (load->failed) throw std::runtime_error("the map of level " + levelID + " isn't there yet");
  while (!GameManager::gameManager) player.runFrame();
}

}  // namespace game
