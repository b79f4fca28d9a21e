// Between the lobby and the battles. The loading screen starts a switch and follows `operation`.
#include "battle/field/game_manager.h"
#include "content/bundle_manager.h"
#include "engine/base/text.h"
#include "ui/key_strings.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

void BundleManager::GoLobby() {
  start(LoadToLobbyIE());
}

void BundleManager::GoBattle(int sceneID) {
  GoBattle("LvID" + std::to_string(sceneID));
}

void BundleManager::GoBattle(const std::string& sceneName) {
  start(LoadToBattleIE(sceneName));
}

Routine BundleManager::LoadToLobbyIE() {
  for (const char* name :
       {"com/ui", "lobby/lobby_other", "lobby/lobby_notbreak", "lobby/lobby_ui", "lobby/lobby_audio",
        "com/audio", "icon/icon_markcom", "com/effect", "com/language"}) {
    LoadOneAB(name);
  }
  dic_bundle["abLobby"] = OpenFromSource("scene/lobby");
  co_await SwitchTo("Lobby");
  if (operation && operation->failed)
    UIManager::CallOverPop(KeyStrings::ReplaceF1(LG::St("L_er_content"), "scene/lobby"), LG::St("L_queding"));
  BreakAB();
  operation = nullptr;
}

Routine BundleManager::LoadToBattleIE(std::string sceneName) {
  LoadOneAB("battle_ui");
  Load_Batlle_Ani_AB();
  LoadOneAB("battle_audio");
  LoadOneAB("battle_com");
  // The last battle may still be putting its own away, when this one is begun again soon.
  const std::shared_ptr<Bundle> scene = OpenFromSource("scene/" + lowerCase(sceneName));
  dic_bundle["battleScene"] = scene;
  const std::shared_ptr<Bundle> canvas = OpenFromSource("battle_canvas");
  co_await SwitchTo(sceneName);
  if (operation && operation->failed) {  // the lobby is still there, but everything in it has left already
    co_await LoadToLobbyIE();
    UIManager::CallOverPop(KeyStrings::ReplaceF1(LG::St("L_er_content"), sceneName), LG::St("L_queding"));
    co_return;
  }
  if (!GameManager::gameManager && canvas) {
    if (const Ref<Object> pattern = world().assets().objectTemplate(*canvas, "battleui.prefab")) {
      const Ref<Object> battleUi = world().copy(pattern);
      while (battleUi && !battleUi->active()) co_await nextFrame();
    }
  }
  FirstInBattleBreakAB(5);
  operation = nullptr;
}

Routine BundleManager::SwitchTo(std::string sceneName) {
  b_loadoing = false;
  const std::shared_ptr<const SceneLoad> load = operation = world().loadScene(sceneName);
  const auto isDone = [load] { return load->done; };
  co_await until(isDone);
}

}  // namespace game
