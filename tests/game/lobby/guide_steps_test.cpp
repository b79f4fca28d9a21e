// Guides name the buttons of all panels: whoever renames one finds out here.
#include "app/script/script_player.h"
#include "backend/play_fab_manager.h"
#include "engine/ui/input.h"
#include "engine/ui/ui.h"
#include "lobby/guides/lobby_guides.h"
#include "rules/item_rows.h"
#include "rules/weapon_levels.h"
#include "service/local_cloud.h"
#include "support/meet_account.h"
#include "support/world_test.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_com.h"

namespace game {
namespace {

class GuideStepsTest : public testing::Test {
 protected:
  GuideStepsTest() {
    player.enter("login");
    gameClock().setWallClock(DateTime::of({2024, 1, 3, 12, 0, 0}));  // a day of challenges
    Account& account = keptAccount();
    for (int item = 1; item < 60; ++item) account.items[item] = 500;
    for (const int tickets : {kStamina, kTowerTickets, kHuntTickets})
      account.items[tickets] = 0;  // no battles
    account.talents[0].experience = 500;
    account.profile.skills = {0, 1};
    auto& [gem, owned] = *account.gems.begin();
    account.runePages[0].gems["father1"] = gem;
    owned.isFitted = true;
    for (auto& [key, weapon] : account.weapons)
      LevelUpAndToAttData(weapon.attributes, 10);  // the first has a slot
    account.shopping.cards[0] = {.until = gameClock().utcNow().plusSeconds(86400).text()};
    account.savedTime = gameClock().utcNow().plusSeconds(-36000).text();
    player.play("login sample 1|38\nwait 3");
  }

  /// Whether a step is there. The last one may lead into a battle.
  bool take(const GuideTarget& step, bool isLast) {
    Ref<Object> widget;
    for (float left = step.patience; !(widget = step.seen()) && left > 0; left -= 0.1f)
      player.play("wait 0.1");
    Vec2 point{0, 0};
    if (!widget || !world.ui().screenPointOf(*widget, point)) return false;
    if (isLast) return true;
    world.input().movePointer(point);
    world.input().pressButton(0, true);
    world.input().pressButton(0, false);
    player.play("wait 0.5");
    return true;
  }

  World world{{.dataFolder = "", .bundleFolders = {"assets/bundles"}}};
  ScriptPlayer player;
};

TEST_F(GuideStepsTest, AreThereForWhoeverHasEverything) {
  for (const LobbyGuide& guide : lobbyGuides()) {
    if (guide.lacks && !guide.lacks().empty()) continue;
    SCOPED_TRACE(guide.id);
    const std::vector<GuideTarget> steps = stepsNow(guide);
    for (const GuideTarget& step : steps) {
      if (take(step, &step == &steps.back())) continue;
      ADD_FAILURE() << "no step " << &step - steps.data() << ' ' << step.name;
      break;
    }
    if (UI_PopCom::me->b_iAmOpen) UI_PopCom::me->BtnCloseSet();
    UIManager::uiManager->SetAllPannelClose();
    player.play("wait 1");
  }
}

}  // namespace
}  // namespace game
