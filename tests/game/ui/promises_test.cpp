// A button in colour does what it says: whoever owns nothing is refused by grey ones only.

#include "app/sample_battle.h"
#include "battle/enemies/enemy_open.h"
#include "battle/field/game_manager.h"
#include "data/state/roster_state.h"
#include "data/tables.h"
#include "engine/ui/ui.h"
#include "support/meet_account.h"
#include "support/seen_texts.h"
#include "support/world_test.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_com.h"
#include "ui/ui_pop_show_item.h"

namespace game {
namespace {

// Plays the real interface with an account that can pay for nothing. The tests open a place,
// collect the buttons drawn in colour and press each one; a refusal after such a press is a
// failure, because the button should have been grey.
class PromisesTest : public WorldTest {
 protected:
  PromisesTest() : WorldTest({.dataFolder = "", .bundleFolders = {"assets/bundles"}}) {
    player.enter("login");
    keptAccount().items.clear();  // stamina, too: no press leads to a battle
    player.play("login sample 1|30");
    // Without attempts left, features that cost an attempt and not an item have to be grey as
    // well.
    meetAccount([](Account& account) { account.attempts.clashes = account.attempts.challenges = 0; });
  }

  // Everything left open by the last press is closed first, pop-ups before panels, so that each
  // button is met in the same state. The second of waiting lets the feature finish opening before
  // anyone looks for buttons.
  void open(Button& feature) {
    UI_PopCom::me->BtnCloseSet();
    UI_PopShowItem::me->BtnCloseSet();
    UIManager::uiManager->CloseDescription();
    UIManager::uiManager->SetAllPannelClose();
    feature.press();
    player.play("wait 1");
  }
  /// Those that the pointer can reach, but for the one that leads out of the game.
  std::vector<Ref<Button>> inColour() {
    std::vector<Ref<Button>> buttons;
    for (const Ref<Button>& button : seen<Button>()) {
      Vec2 point{0, 0};
      world.ui().screenPointOf(button->object(), point);
      const std::vector<Ref<Object>> hits = world.ui().hits(point);
      const Ref<Image> look = button->object().get<Image>();
      // The front hit has to belong to the button's own tree. A label on the button still counts
      // as the button, while a panel lying over it rules it out.
      const bool isOnTop = !hits.empty() && hits.front()->isBelow(button->object());
      if (button->object().name() == "btn_settings" || !button->clickable) continue;
      // Colour is read from the name of the shape: it begins with "button " and is not "button
      // off". Buttons without such an image are passed over.
      if (isOnTop && look && look->shape.starts_with("button ") && look->shape != "button off")
        buttons.push_back(button);
    }
    return buttons;
  }

  void press(Button& button) {
    // Taken before the press, since the press may destroy the button and the path is needed for
    // the messages afterwards.
    const std::string path = button.object().path();
    button.press();
    player.play("wait 0.3");
    // A refusal can show in two ways, as a bad toast or as a text in the pop-up, so both are
    // looked at.
    for (const Ref<Image>& image : seen<Image>()) {
      if (image->shape == "toast bad")
        ADD_FAILURE() << path << ": " << image->object().getBelow<Label>()->text;
    }
    EXPECT_NE(UI_PopCom::me->tx_des->text, LG::St("L_claim_refused")) << path;
  }

  ScriptPlayer player;
};

TEST_F(PromisesTest, OnlyGreyButtonsRefuse) {
  std::size_t pressed = 0;
  for (const char* const place : {"features", "side", "sea"}) {
    for (const Ref<Button>& feature : UIManager::uiManager->main->find(place)->allBelow<Button>(false)) {
      open(*feature);
      // The buttons are collected anew for the condition and again for the press, because pressing
      // and reopening may replace the objects. Only the index lasts from one round to the next,
      // which is why the feature is opened again at the end of each.
      for (std::size_t i = 0; i < inColour().size(); ++i) {
        const Ref<Button> button = inColour()[i];
        press(*button);
        ++pressed;
        player.play("wait 1");
        open(*feature);
      }
    }
  }
  // Without this the test would also pass if no button were ever found.
  EXPECT_GT(pressed, 20);
}

/// So it is for whoever could pay, where something else is in the way.
TEST_F(PromisesTest, ButtonsAreGreyWithoutATeamAndInTheTavern) {
  // Three attempts and 10,000 of every item in the table: whatever is grey now is not grey for its
  // price.
  meetAccount([](Account& account) {
    account.attempts.clashes = 3;
    for (int item = 0; item < Tables::me->dataItemM->Count(); ++item) account.items[item] = 10'000;
  });
  // Runs the script, then checks each visible button of that name. The count makes a button that
  // never appeared a failure, and closing the panels leaves the lobby free for the next script.
  const auto expectGrey = [&](const std::string& script, const char* name) {
    player.play(script + "\nwait 1");
    std::size_t buttons = 0;
    for (const Ref<Button>& button : seen<Button>()) {
      if (button->object().name() != name) continue;
      EXPECT_EQ(button->object().get<Image>()->shape, "button off") << name;
      ++buttons;
    }
    EXPECT_GT(buttons, 0) << name;
    UIManager::uiManager->SetAllPannelClose();
  };
  expectGrey(
      "click btn_tavern\nwait 3\nclick btn_BuyHero\nuntil shown page_tansfer\nwait 5\nclick page_tansfer",
      "btn_active");
  // The team is emptied only after the tavern has been checked, so that the first case has the
  // tavern as its reason and the next three the missing team.
  RosterState::me->inTeamList.clear();
  expectGrey("click btn_battle", "btn_goBattle");
  expectGrey("click btn_clash", "fight");
  expectGrey("click btn_season", "btn_start");
}

/// The same for whoever has spent everything in a battle.
TEST_F(PromisesTest, OnlyGreyButtonsOfABattleRefuse) {
  const auto spendAll = [] { GameManager::gameManager->GoldChange(true, GameManager::gameManager->_gold); };
  // Just beyond the middle: of ten waves, 6 are over.
  const auto passHalf = [] { EnemyOpen::me->_waveOver = EnemyOpen::me->_waveMax / 2 + 1; };
  // The event happens first and the script runs after it, so the panels that the script opens
  // already find the gold spent, the waves passed or the battle won.
  struct Moment {
    const char *battle, *script;
    std::function<void()> happens;
  };
  const Moment moments[] = {
      {"1|5", "drag head 2 to cell 0\nwait 1\ntap cell 0\nwait 0.5\nexpect shown btn_upgrade_1", spendAll},
      {"1|5", "click btn_pause\nwait 0.5", passHalf},
      {"1|5", "wait 3", [] { GameManager::gameManager->VictorySet(); }},
      {"ChongTu", "wait 1\nclick btnStorePannle\nwait 0.5", spendAll},
      {"Season 3", "click btn_pause\nwait 0.5", passHalf},
  };
  for (const Moment& moment : moments) {
    SCOPED_TRACE(std::string(moment.battle) + ": " + moment.script);
    // How many buttons there are is known only once the battle has been prepared, so one round is
    // assumed. Each button then gets a battle of its own, as a press may change everything: with
    // four buttons the battle is entered four times.
    std::size_t buttons = 1;
    for (std::size_t i = 0; i < buttons; ++i) {
      enterBattle(player, moment.battle);
      player.play("until shown btn_pause\nwait 1");
      moment.happens();
      player.play(moment.script);
      buttons = inColour().size();
      // The count is taken again in every round and may have fallen, so the index is checked
      // before it is used.
      if (i < buttons) press(*inColour()[i]);
    }
    EXPECT_GT(buttons, 1);
  }
}

}  // namespace
}  // namespace game
