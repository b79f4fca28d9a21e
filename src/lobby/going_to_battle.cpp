// From a level that was chosen into its battle.
#include <algorithm>

#include "backend/client/questions.h"
#include "backend/play_fab_manager.h"
#include "battle/field/ty_mode_data_manager.h"
#include "content/bundle_manager.h"
#include "data/state/levels_state.h"
#include "data/state/roster_state.h"
#include "data/state/run_state.h"
#include "data/tables.h"
#include "engine/base/finally.h"
#include "lobby/lobby_manager.h"
#include "lobby/ui_loading.h"
#include "rules/level_rewards.h"
#include "rules/missing_items.h"
#include "ui/key_strings.h"
#include "ui/lg.h"
#include "ui/ui_get_way.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_com.h"

namespace game {

namespace {

// True when the row of each hero has Place::Table. An empty team would give true as well, but
// CheckTicAndGoBattle turns that away before asking.
bool B_TeamNotHaveZhanShi() {
  return std::ranges::none_of(RosterState::me->inTeamList, [&](const std::string& hero) {
    return (*Tables::me->dataTankM)[KeyStrings::GetTankLine(hero)].place != Place::Table;
  });
}

/// The warning for such a team, in the player's language.
std::string GetNoZhanShiDes() {
  const std::string& language = PlayFabManager::language;
  if (language == "Chinese (Taiwan)")
    return "<color=#FF746C>您的陣容中沒有<color=#FFD290>地面士兵</color>。"
           "如果沒有地面部隊的封鎖和遏制，戰鬥將非常困難。你想堅持你目前的陣容參戰嗎?</color>";
  if (language == "Chinese")
    return "<color=#FF746C>您的阵容里没有<color=#FFD290>地面单位</color>，"
           "如果没有地面单位的阻挡和牵制，战斗会变的非常困难, 您要坚持使用当前阵容进入战斗吗?</color>";
  if (language == "Spanish (Mexico)")
    return "No hay <color=#FFD290>soldados de tierra</color> en tu equipo. "
           "La batalla sería muy difícil sin el bloqueo y la contención de las fuerzas terrestres. "
           "¿Quieres apegarte a tu lista actual de cara a la batalla?";
  if (language == "Portuguese (Brazil)")
    return "Não há <color=#FFD290>soldados de solo</color> em sua equipe. "
           "A batalha seria muito difícil sem o bloqueio e contenção das forças terrestres. "
           "Você quer manter sua lista atual indo para a batalha?";
  // A language not matched above gets the English text.
  return "<color=#FF746C>There are no <color=#FFD290>ground soldiers</color> in your lineup. "
         "Without the blockade and containment of ground units, combat would be very difficult. "
         "Do you want to stick to your current roster going into battle?</color>";
}

// Takes the place of scene 0. A battle that comes with 0 also has its opponent's data fetched
// first, in UseTicketGoBattle.
constexpr int kClashScene = 17;

/// Whether a scene's bundle is there and unbroken, before anything is paid for the battle.
bool hasScene(const std::string& bundle) {
  const auto opened = BundleManager::me->LoadOneAB(bundle);
  // The part from the slash on names the file: scene/lvid17 gives scenes/lvid17.json. The bundle's
  // name must therefore contain a slash.
  const std::string scene = "scenes" + bundle.substr(bundle.find('/')) + ".json";
  return opened && !opened->bytes(scene).empty();
}

}  // namespace

void LobbyManager::SetBattleMode(int layout) {
  RunState::me->ModeSet(layout);
}

void LobbyManager::CheckTicAndGoBattle(int sceneID, LevelMode levelMode, const LevelDataClass& levelData,
                                       int difficulty, int dataLine) {
  // Entering has two phases: isEntering_ covers the wait for the service and for the opponent's
  // data, goingToBattle_ the routine after that. A second call in either phase is ignored, so the
  // ticket isn't asked for twice.
  if (goingToBattle_.running() || isEntering_) return;
  if (const std::string map = "scene/lvid" + std::to_string(sceneID ? sceneID : kClashScene);
      !hasScene(map)) {
    return UIManager::CallOverPop(KeyStrings::ReplaceF1(LG::St("L_er_content"), map), LG::St("L_queding"));
  }
  if (!CanGoBattle(levelMode, levelData)) {
    return tellWhyNot(levelMode, entryCost(levelMode, levelData).item);
  }
  const Battle battle{sceneID, levelMode, difficulty, dataLine};
  // Season battles start without the question about ground soldiers.
  if (levelMode != LevelMode::Season && B_TeamNotHaveZhanShi()) {
    warnAndGo(battle);
  } else {
    UseTicketGoBattle(battle);
  }
}

bool LobbyManager::CanGoBattle(LevelMode levelMode, const LevelDataClass& levelData) {
  return !RosterState::me->inTeamList.empty() && LevelsState::me->canPayFor(levelMode, levelData);
}

// Follows the order of CanGoBattle: once the team has heroes, only the cost can be the reason, and
// what remains is to tell used-up attempts from a missing item.
void LobbyManager::tellWhyNot(LevelMode levelMode, int needItemLine) {
  if (RosterState::me->inTeamList.empty()) return showRefusal("L_team_empty");
  if (LevelsState::me->attemptsOf(levelMode))
    return UIManager::uiManager->CallPrompt(LG::L_tip_nocount, kPlainToast);
  UI_GetWay::me->CallSetMe(needItemLine);
  UIManager::uiManager->CallPrompt(LG::St(missingItemTerm(needItemLine)), kPlainToast);
}

void LobbyManager::warnAndGo(const Battle& battle) {
  // The battle is copied into the answer, since the caller's own is gone by the time the player
  // decides.
  UI_PopCom::me->Ask(GetNoZhanShiDes(), LG::St("L_zhandou"), *this,
                     [this, battle] { UseTicketGoBattle(battle); });
}

void LobbyManager::UseTicketGoBattle(const Battle& battle) {
  TYMode_DataManager::me->clear();  // of the last opponent
  isEntering_ = true;
  // Runs once the service has let the player in. A battle with a scene of its own starts at once;
  // with scene 0 the opponent's data is fetched first, and go follows. Both lambdas hold copies of
  // the battle because they can outlive this call.
  const auto entered = [this, battle] {
    const auto go = [this, battle] {
      // Cleared right before the routine starts, so goingToBattle_ takes over the guard without a
      // gap.
      isEntering_ = false;
      goingToBattle_ = start(CheckDataSaveAndGoBattleIE(battle.sceneID ? battle.sceneID : kClashScene));
    };
    if (battle.sceneID) return go();
    TYMode_DataManager::me->SetEnemyBaseData(*this, go);
  };
  // The last argument clears the flag when the service refuses; otherwise no battle could be
  // entered afterwards.
  PlayFabManager::me->CheckTickets(battle.levelMode, battle._difficulty, battle._dataLine, *this, entered,
                                   [this] { isEntering_ = false; });
}

/// The service should know the team before the battle begins.
Routine LobbyManager::CheckDataSaveAndGoBattleIE(int sceneID) {
  PlayFabManager::me->sendUnsaved();
  {
    ++UIManager::waitsUnderWay;
    // Takes the wait back when this block is left, which is before the scene begins to load.
    const Finally over(*this, [] { --UIManager::waitsUnderWay; });
    co_await until([] { return !PlayFabManager::me->teamIsEditChge.sending; });
  }
  co_await LoadToSceneIE(sceneID);
}

Routine LobbyManager::LoadToSceneIE(int sceneID) {
  LevelsState::me->inBattle = true;
  LevelsState::me->_sceneID = sceneID;
  UIManager::uiManager->ShowCanvasFreezeMask();
  UIManager::uiManager->SetOpenPannel_LastSibling(ui_loading->object());
  // Gives the loading panel a frame to appear before the loading starts.
  co_await nextFrame();
  ui_loading->LoadBattle(sceneID, 0.1f);
}

}  // namespace game
