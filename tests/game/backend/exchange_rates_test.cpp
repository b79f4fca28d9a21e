// The operator's panel, from the web service that knows the rates to the stores' prices.
#include "app/script/script_player.h"
#include "backend/exchange_rata_api.h"
#include "backend/play_fab_manager.h"
#include "service/game_service.h"
#include "service/saved_game.h"
#include "support/file_server.h"
#include "support/world_test.h"

namespace game {
namespace {

class ExchangeRatesTest : public WorldTest {
 protected:
  ExchangeRatesTest() : WorldTest({.bundleFolders = {"assets/bundles"}}) {}
};

TEST_F(ExchangeRatesTest, OnlyAnOperatorSendsThem) {
  FileServer rates;
  rates.serve("v6/0123/latest/HKD", {.bytes = R"({"conversion_rates": {"USD": 0.5}})"});
  for (const bool isOperator : {false, true}) {
    // Written straight into the saved game's shared table, before the scene is entered. Without
    // this row the upload is refused, as the first round shows.
    if (isOperator)
      GameService(savedGameFile(), true).database().run("INSERT INTO shared VALUES('operators', '[1]')");
    ScriptPlayer player;
    player.enter("operator");
    ExchangeRata_API& panel = *world.findComponent<ExchangeRata_API>();
    // The address goes in without its last character, and the key below becomes part of the path
    // served above.
    panel.server = rates.address().substr(0, rates.address().size() - 1);
    panel.key = "0123";
    // Has to be announced before the click that causes it.
    if (!isOperator) expectError("汇率上传失败");
    player.play("click btn_refresh\nwait 1");
    EXPECT_EQ(panel.tx_btnName->text, isOperator ? "L_rates_refreshed" : "L_rates_refreshing");
    EXPECT_EQ(panel.tx_time->text.empty(), !isOperator);
    // The second round must enter the scene without the manager of the first, so it is destroyed
    // and the world given a moment.
    PlayFabManager::me->object().destroy();
    world.run(0.1);
  }
}

}  // namespace
}  // namespace game
