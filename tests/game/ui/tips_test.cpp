// What guides the player: picture tips, bubbles, and the ring around the next button.
#include "battle/field/game_manager.h"
#include "engine/content/assets.h"
#include "engine/io/stores.h"
#include "lobby/lobby_guide_point.h"
#include "lobby/lobby_manager.h"
#include "support/panel_samples.h"
#include "support/player.h"
#include "ui/info_bubble_tip.h"
#include "ui/info_image_tip.h"
#include "ui/lg.h"
#include "ui/ui_click_tip.h"
#include "ui/ui_manager.h"

namespace game {
namespace {

// Works on the interface of a battle, whose manager holds the one picture tip that all these tests
// share. Whether a tip is open is read from the pause flag, which goes up with it and comes down
// after the last press.
class TipsTest : public PlayerTest {
 protected:
  TipsTest() {
    world.copy(world.assets().objectTemplate("interface_battle"));
    world.frame();
    tip = UIManager::uiManager->infoImageTip;
  }
  // The flag is static: a test that ends with a tip open would leave the next one paused.
  ~TipsTest() override { SaveManager::gamePause = false; }

  /// Opens a tip with as many captions and pictures and reads it. Returns how many presses that takes.
  int read(int id, std::size_t captions, std::size_t pictures) {
    // Only the numbers of captions and pictures matter here, so the same text is repeated and the
    // pictures are empty.
    tip->deses.assign(captions, "L_queding");
    tip->sprites.assign(pictures, nullptr);
    tip->object().setActive(true);
    tip->CallMe(id, "");
    EXPECT_TRUE(SaveManager::gamePause);
    int presses = 0;
    // Nine presses at most, so that a tip that never ends fails the test and does not hang it.
    for (; SaveManager::gamePause && presses < 9; ++presses) tip->btn_Next->press();
    EXPECT_FALSE(tip->object().active());
    return presses;
  }

  Ref<InfoImageTip> tip;
};

PANEL(picture_tip) {
  // The id -1 is not remembered when the tip is read.
  UIManager::uiManager->CallInfoImageTip("UI/InfoImage1-1", -1, "");
}

TEST_F(TipsTest, PictureTipsPauseTheBattleAndAreRememberedOnceRead) {
  EXPECT_EQ(read(5, 3, 3), 3);
  EXPECT_EQ(read(5, 4, 4), 4);
  EXPECT_EQ(read(-1, 1, 1), 1);
  EXPECT_EQ(read(6, 3, 2), 2) << "the last caption has no picture";
  EXPECT_EQ(read(7, 0, 0), 1);
  // Tip 5 was read twice but is kept once, and -1 is no id to keep. Tip 6 is missing because it
  // had more captions than pictures, while 7, with neither, is over after one press and counts as
  // read.
  EXPECT_EQ(save.newGameInfoOver, (std::vector<int>{5, 7}));
}

TEST_F(TipsTest, PictureTipsComeFromTheirBundle) {
  // The last argument asks for the pointing hand of the first place. The caption and the picture
  // come from the named bundle, not from this call.
  UIManager::uiManager->CallInfoImageTip("UI/InfoImage1-1", -1, "1-1");
  EXPECT_EQ(tip->myDes->text, LG::St("L_info_place"));
  EXPECT_TRUE(tip->myImage->sprite);
  EXPECT_EQ(tip->object().anchoredPosition().x, 0);
  EXPECT_TRUE(tip->battleClickAction->active());
  tip->btn_Next->press();
  EXPECT_FALSE(tip->battleClickAction->active()) << "the hand belongs to the first picture";
}

TEST_F(TipsTest, WhoeverTriesABattleAgainIsNotTaughtAgain) {
  // The first round has to pause and must not yet have stored the mark. Reading the tip to its end
  // stores it, so the second round finds the mark and goes on without a pause.
  for (const bool isFirst : {true, false}) {
    InfoImageTip::showInBattleOnce("UI/InfoImage1-2", "seen");
    EXPECT_EQ(SaveManager::gamePause, isFirst);
    EXPECT_EQ(world.stores().saveFile.has("seen"), !isFirst) << "the game may be closed before it was read";
    while (SaveManager::gamePause) tip->btn_Next->press();
  }
}

TEST_F(TipsTest, BubblesCloseByThemselves) {
  gameClock().setTimeScale(0);  // also while a battle is paused
  // Asked to stay 3.5 s, it is still there at 3.6 s and gone at 3.9 s, so it needs a moment after
  // its time to disappear.
  InfoBubbleTip::me->CallMe("Here!", {300, 100}, 3.5f);
  world.run(3.6);
  EXPECT_TRUE(InfoBubbleTip::me->object().active());
  world.run(0.3);
  EXPECT_FALSE(InfoBubbleTip::me->object().active());
}

TEST_F(TipsTest, ARingMarksAButtonUntilItIsPressed) {
  const Ref<LobbyManager> lobby = world.create("lobby")->add<LobbyManager>();
  lobby->setEnabled(false);  // only there, not at work
  // The template of the ring is set by hand, as the lobby is switched off and only lends it to the
  // guide.
  lobby->m_tipsImage = world.assets().objectTemplate("M_TipsImage");
  const Ref<LobbyGuidePoint> guide = world.create("guide")->add<LobbyGuidePoint>();
  const Ref<Object> parent = world.create("copy", UIManager::uiManager->staticCanvas->object());
  const Ref<Object> button = world.create("btn_go", parent);
  button->add<Button>();
  const Ref<UI_ClickTip> pointer = button->add<UI_ClickTip>();
  world.frame();
  // The pointer has entered itself with the guide within one frame, and the ring has become a
  // child of the button.
  ASSERT_EQ(guide->clickSave.size(), 1);
  EXPECT_EQ(button->childCount(), 1);
  const Ref<Object> another = world.create("btn_stay", parent);
  another->add<Button>();
  another->add<UI_ClickTip>();
  world.frame();
  EXPECT_EQ(another->childCount(), 0) << "one ring is enough";

  button->get<Button>()->press();
  // The press takes away the ring and the component that asked for it, but not the button. A Ref
  // turns false once its target is gone, which is how the last two checks tell them apart.
  world.frame();
  EXPECT_EQ(button->childCount(), 0);
  EXPECT_FALSE(pointer);
  EXPECT_TRUE(button);
}

}  // namespace
}  // namespace game
