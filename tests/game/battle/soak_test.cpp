// Battle after battle, half of them broken off in every way a player can: none may find anything that another
// one left. SALTWIND_BATTLES says how many, 12 when it is not set. Other moments: --gtest_random_seed=N.
#include <cstdlib>
#include <nlohmann/json.hpp>
#include <optional>
#include <random>

#include "app/sample_battle.h"
#include "battle/units/tank_ai.h"
#include "engine/base/state_part.h"
#include "engine/io/stores.h"
#include "lobby/lobby_manager.h"
#include "service/local_cloud.h"
#include "service/new_players.h"
#include "support/battle_test.h"
#include "support/own_values.h"

namespace game {
namespace {

struct WayOut {
  enum To { Lobby, Again, Closed } to;  ///< closed is the program
  const char* script;
};

constexpr WayOut kFromTheMiddle[] = {
    {WayOut::Closed, ""},
    {WayOut::Closed, "drag head 1 over cell 11"},
    {WayOut::Closed, "click btn_pause"},
    {WayOut::Again, "click btn_pause\nclick btn_goReBattle"},
    {WayOut::Closed, "click btn_pause\nclick btn_goReBattle"},  // while the map is loading
    {WayOut::Lobby, "click btn_pause\nclick btn_giveUp\nuntil shown btn_lobby\nwait 0.5\nclick btn_lobby"},
    {WayOut::Closed, "click btn_pause\nclick btn_giveUp\nuntil battle.result == lost"},
    // The end comes while a hero hangs in the air.
    {WayOut::Lobby,
     "drag head 1 over cell 11\nuntil shown btn_lobby within 400\nletGo\nwait 0.5\nclick btn_lobby"},
};

constexpr WayOut kFromDefeat[] = {
    {WayOut::Closed, ""},  // while the result is being saved
    {WayOut::Lobby, "until shown btn_lobby\nwait 0.5\nclick btn_lobby"},
};
constexpr WayOut kFromVictory[] = {
    kFromDefeat[0],
    kFromDefeat[1],
    {WayOut::Again, "until shown btn_again\nwait 0.5\nclick btn_again"},
};

class SoakTest : public testing::Test {
 protected:
  SoakTest() { log::setPrinted(false); }
  ~SoakTest() override { log::setPrinted(true); }

  int below(std::size_t end) { return int(random_() % end); }

  void openProgram() {
    forgetTemplates();  // as a new process does
    program_.emplace(WorldSettings{.dataFolder = stores_.folder(), .bundleFolders = {"assets/bundles"}});
    player_.enter("login");
    auto& service = localCloud();
    if (starts_.empty()) {
      Account account = sampleAccount();  // who may try all of these levels again
      for (int level = 0; level < 10; ++level) account.levelStars["1|" + std::to_string(level)] = 3;
      service.setAccount(account);
    }
    service.troubles["SaveLevelOpen"] = service.troubles["LevelFailureReward"] = {.frames = 90};
    player_.play("login");
  }

  static bool isOver() { return GameManager::_victoryID != 0 || Home::hasFallen(); }

  void expectFresh() {
    const Json battle = describeState("battle");
    const Json found{battle["result"], battle["population"], battle["wave"], battle["units"],
                     battle["enemies"]};
    EXPECT_EQ(found, Json({"running", 0, 0, Json::array(), Json::array()}));
    EXPECT_EQ(GameManager::_receviedStarDrag, GameManager::None);
    const Json start{battle["home"], battle["gold"], gameClock().timeScale(), world().roots().size()};
    EXPECT_EQ(starts_.emplace(battle["level"], start).first->second, start);
  }

  /// Withdrawn and left alone, they have what their tables and the player's upgrades gave them.
  void expectNothingStaysOnUnits() {
    GameManager& battle = *GameManager::gameManager;
    std::vector<Ref<TankAI>> units;
    for (const auto& [id, unit] : battle.dicTank) units.push_back(unit);
    for (const Ref<TankAI>& unit : units) unit->myMapCube->DestroyTank(true);
    player_.play("wait 30");
    for (const Ref<TankAI>& unit : units) {
      unit->ResetTank();  // as if it was placed again
      SCOPED_TRACE("row " + std::to_string(unit->_myLine));
      EXPECT_NEAR(unit->_damageWL, unit->_damageSaveWL, 0.01);
      EXPECT_NEAR(unit->_damageYS, unit->_damageSaveYS, 0.01);
      EXPECT_NEAR(unit->_defenWL, unit->_defenSaveWL, 0.01);
      EXPECT_NEAR(unit->_defenYS, unit->_defenSaveYS, 0.01);
      EXPECT_NEAR(std::abs(unit->_upDefenWLP) + std::abs(unit->_upDefenYSP) + std::abs(unit->_offsetDefen) +
                      std::abs(unit->_upHitRateP) + std::abs(unit->_upDodgeP),
                  0, 1e-4);
      EXPECT_FALSE(unit->modelFreeze || unit->wuDi);
    }
  }

  void leave(const WayOut& way) {
    SCOPED_TRACE(way.script);
    for (const auto& root : world().roots()) {
      if (const Ref<EnemyAI> enemy = root->get<EnemyAI>(); enemy && enemy->onField) expectOwnValues(*enemy);
    }
    const std::vector<std::string> box{"buttonOK", "in", "pop_com"};  // a restart may be asked about
    const Ref<GameManager> battle = GameManager::gameManager;
    player_.play(way.script);
    if (way.to == WayOut::Closed) return program_.reset();
    for (int frames = 0; battle; ++frames) {
      if (frames > 3600)
        throw std::runtime_error("level " + LevelsState::me->_getLevelID + " isn't left by " + way.script);
      player_.runFrame();
      if (findSpot(box)) player_.play("click buttonOK in pop_com");
    }
    if (way.to == WayOut::Lobby) player_.play("until shown btn_battle");
  }

  Stores stores_;
  std::optional<World> program_;  ///< while it runs
  ScriptPlayer player_;
  std::mt19937 random_{std::uint32_t(GTEST_FLAG_GET(random_seed))};
  std::map<std::string, Json> starts_;  ///< by level
  log::Listener listener_{[](log::Level level, const std::string& line) {
    if (level == log::Level::Error) ADD_FAILURE() << line;
  }};
};

TEST_F(SoakTest, NoBattleFindsAnythingOfAnother) {
  const char* const wanted = std::getenv("SALTWIND_BATTLES");
  const int battles = wanted ? std::stoi(wanted) : 12;
  for (int i = 0; i < battles && !HasFailure(); ++i) {
    if (!program_) openProgram();
    // Not the first one: it has begun, with its own hero, before the player can place anybody
    if (LobbyManager::me) enterBattle(player_, "1|" + std::to_string(1 + below(9)));
    SCOPED_TRACE("battle " + std::to_string(i) + ", level " + SaveManager::me->_getLevelID);
    player_.play("until shown head 0");
    expectFresh();
    for (const char* drag : {"drag head 2 to cell 4", "drag head 3 to cell 1", "drag head 0 to cell 12"}) {
      if (below(4) > 0) player_.play(drag);
    }
    const int moment = i % 2 ? 30'000 : below(6000);
    for (int frames = 0; !isOver() && frames < moment; ++frames) player_.runFrame();
    if (isOver()) expectNothingStaysOnUnits();
    leave(!isOver()                      ? kFromTheMiddle[below(std::size(kFromTheMiddle))]
          : GameManager::_victoryID == 1 ? kFromVictory[below(std::size(kFromVictory))]
                                         : kFromDefeat[below(std::size(kFromDefeat))]);
  }
}

}  // namespace
}  // namespace game
