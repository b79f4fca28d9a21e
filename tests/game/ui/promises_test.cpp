// A button in colour does what it says: whoever owns nothing is refused by grey ones only.

#include "app/script/script_player.h"
#include "engine/ui/ui.h"
#include "support/meet_account.h"
#include "support/seen_texts.h"
#include "support/world_test.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_com.h"
#include "ui/ui_pop_show_item.h"

namespace game {
namespace {

class PromisesTest : public WorldTest {
 protected:
  PromisesTest() : WorldTest({.dataFolder = "", .bundleFolders = {"assets/bundles"}}) {
    player.enter("login");
    keptAccount().items.clear();  // stamina, too: no press leads to a battle
    player.play("login sample 1|30");
    meetAccount([](Account& account) { account.attempts.clashes = account.attempts.challenges = 0; });
  }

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
      const bool isOnTop = !hits.empty() && hits.front()->isBelow(button->object());
      if (button->object().name() == "btn_settings" || !button->clickable) continue;
      if (isOnTop && look && look->shape.starts_with("button ") && look->shape != "button off")
        buttons.push_back(button);
    }
    return buttons;
  }

  ScriptPlayer player;
};

TEST_F(PromisesTest, OnlyGreyButtonsRefuse) {
  std::size_t pressed = 0;
  for (const char* const place : {"features", "side", "sea"}) {
    for (const Ref<Button>& feature : UIManager::uiManager->main->find(place)->allBelow<Button>(false)) {
      open(*feature);
      for (std::size_t i = 0; i < inColour().size(); ++i) {
        const Ref<Button> button = inColour()[i];
        const std::string path = button->object().path();
        button->press();
        player.play("wait 0.3");
        for (const Ref<Image>& image : seen<Image>()) {
          if (image->shape == "toast bad")
            ADD_FAILURE() << path << ": " << image->object().getBelow<Label>()->text;
        }
        ++pressed;
        player.play("wait 1");
        open(*feature);
      }
    }
  }
  EXPECT_GT(pressed, 20);
}

}  // namespace
}  // namespace game
