// Panels as the player meets them: opened, closed, remembered, and shown for a time.
#include "battle/field/standstill.h"
#include "engine/sound/sound.h"
#include "engine/sound/sound_shape.h"
#include "lobby/lobby_manager.h"
#include "support/idle_battle.h"
#include "support/ui_test.h"
#include "ui/ui_manager.h"

namespace game {
namespace {

// The manager is built by hand on a bare canvas: trendCanvas takes opened panels and falseCanvas
// takes closed ones, so a test can tell a panel's state from its parent and its position. The
// shared panel starts on neither of them and has no close button, which several tests rely on.
class PanelsTest : public UiTest {
 protected:
  PanelsTest() {
    const auto layer = [&](const char* name) {
      const Ref<Object> made = world.create(name);
      return Ref<Canvas>(made->add<Canvas>());
    };
    const Ref<Object> root = world.create("UI");
    // Kept inactive until the canvases and the overlay are set, so that the manager is first
    // active with all of them in place.
    root->setActive(false);
    ui = root->add<UIManager>();
    ui->staticCanvas = canvas->get<Canvas>();
    ui->trendCanvas = layer("trendCanvas");
    ui->falseCanvas = layer("falseCanvas");
    ui->waitPannle = rectangle("wait", {100, 100});
    ui->waitPannle->setActive(false);
    root->setActive(true);
    // Three children give the sibling indexes a meaning: an opened panel at index 1 stands between
    // bottom and middle, at index 3 it is behind none of them.
    for (const char* name : {"bottom", "middle", "top"}) {
      world.create(name, ui->trendCanvas->object());
    }
  }
  // Both flags are static and outlive the world of one test, so they have to be put back for the
  // next.
  ~PanelsTest() override { UIManager::openWait = UIManager::b_canSaveDic = false; }

  /// What the panel manager expects of a lobby, running long enough for it to remember panels.
  void makeLobby() {
    world.create("LobbyManager")->add<LobbyManager>().setEnabled(false);  // only there, not at work
    ui->bgCanvas = world.create("bgCanvas")->add<Canvas>();
    ui->main = rectangle("0_Main", {100, 100});
    for (const char* name : {"btn_Setting", "btn_UserLevel"}) rectangle(name, {10, 10}, {0, 0}, ui->main);
    world.run(2.1);
  }
  /// A panel that closes itself.
  Ref<Object> closable(const std::string& name) {
    const Ref<Object> made = rectangle(name, {400, 300});
    Button& button = rectangle("btn_close", {10, 10}, {0, 0}, made)->add<Button>();
    // The name is noted before the panel is parked, so closed holds the order in which the buttons
    // were pressed. A panel that is closed through the manager alone leaves no trace there.
    button.onClick.add(ui, [this, made] {
      closed.push_back(made->name());
      ui->SetClosePannel(made);
    });
    return made;
  }
  std::vector<std::string> closed;

  Ref<UIManager> ui;
  Ref<Object> panel = rectangle("panel", {800, 500});
};

TEST_F(PanelsTest, OpenInTheMiddleOfThePanelsCanvasAndParkActive) {
  // Inactive at first, so that the last check of this group proves that opening also activates.
  panel->setActive(false);
  ui->SetOpenPannel(panel);
  EXPECT_EQ(panel->parent(), Ref<Object>(ui->trendCanvas->object()));
  EXPECT_EQ(panel->siblingIndex(), 1);
  EXPECT_EQ(panel->anchoredPosition(), Vec2(0, 0));
  EXPECT_TRUE(panel->active());

  ui->SetOpenPannel_LastSibling(panel);
  EXPECT_EQ(panel->siblingIndex(), 3);

  // Closing does not deactivate: the panel moves to the other canvas and 8000 to the side, and its
  // object stays active.
  ui->SetClosePannel(panel);
  EXPECT_EQ(panel->parent(), Ref<Object>(ui->falseCanvas->object()));
  EXPECT_EQ(panel->anchoredPosition(), Vec2(8000, 0));
  EXPECT_TRUE(panel->active());
}

TEST_F(PanelsTest, ReplayTheirSoundWhenTheyOpen) {
  SoundSource& sound = panel->add<SoundSource>();
  sound.shape = std::make_shared<SoundShape>(SoundShape{.name = "open", .length = 1});
  ui->SetOpenPannel(panel);
  EXPECT_TRUE(sound.playing());
  // Closing has to silence the source, or the next check would pass on the sound still playing
  // from the first opening.
  ui->SetClosePannel(panel);
  EXPECT_FALSE(sound.playing());
  ui->SetChildOpenPannel(panel);
  EXPECT_TRUE(sound.playing());
}

TEST_F(PanelsTest, StopTheBattleUntilTheLastOfThemCloses) {
  // An unusual speed, so that the end of the test shows the saved scale coming back and not simply
  // 1.
  makeIdleBattle()._saveTimeScale = 2.3f;
  const Ref<Object> menu = rectangle("menu", {10, 10}), tip = rectangle("tip", {10, 10});
  // The menu holds the clock twice but is closed once below. The time still runs again at the end,
  // so a holder counts once however often it asks.
  for (const Ref<Object>& holder : {panel, menu, menu, tip}) Standstill::clock.hold(holder);
  ui->SetClosePannel(menu);
  ui->SetClosePannel(canvas);  // which never stopped it
  EXPECT_EQ(world.clock.timeScale(), 0);
  // The tip is switched off without being closed. The next frame of the clock has to drop it,
  // otherwise closing the panel would not be enough to let time run.
  tip->setActive(false);
  Standstill::clock.frame();
  EXPECT_EQ(world.clock.timeScale(), 0);
  ui->SetClosePannel(panel);
  EXPECT_EQ(world.clock.timeScale(), 2.3f);
}

TEST_F(PanelsTest, AreClosedTogetherNewestFirst) {
  makeLobby();
  const Ref<Object> bag = closable("bag"), store = closable("store"), tasks = closable("tasks");
  ui->HideMainPannel();
  // The main panel is moved away by hand. Closing everything brings it back only if something was
  // open, so here it stays at 8000.
  ui->SetAllPannelClose();
  EXPECT_EQ(ui->main->anchoredPosition().x, 8000) << "nothing was open";

  // The bag is opened twice yet closed once, and after the tasks: a second opening neither adds it
  // again nor makes it the newest. The store is closed by the manager, so its button is never
  // pressed.
  for (const Ref<Object>& opened : {bag, store, tasks, bag, panel}) ui->SetOpenPannel(opened);
  ui->SetClosePannel(store);
  ui->SetAllPannelClose();
  EXPECT_EQ(closed, (std::vector<std::string>{"tasks", "bag"}));
  EXPECT_EQ(ui->main->anchoredPosition().x, 0);
  EXPECT_TRUE(ui->list_setOpen.empty());
}

TEST_F(PanelsTest, OneThatCannotBeClosedStopsTheRest) {
  makeLobby();
  const Ref<Object> bag = closable("bag"), tasks = closable("tasks");
  ui->SetOpenPannel(bag);
  ui->SetOpenPannel(tasks);
  // The newest panel has lost its way to close. Closing all stops there and does not skip to the
  // bag, so both stay in the list.
  tasks->child("btn_close")->setActive(false);
  ui->SetAllPannelClose();
  EXPECT_TRUE(closed.empty());
  EXPECT_EQ(ui->list_setOpen.size(), 2);
}

TEST_F(PanelsTest, TimedOnesAreParkedAfterTheirTime) {
  ui->SetActiveGoodTrue(panel, 2.2f);
  world.run(1);
  // At 2.1 s in all the panel still stands, at 2.3 s it is parked. Had the second call begun the
  // count again, it would have stayed until 3.2 s.
  ui->SetActiveGoodTrue(panel, 2.2f);  // goes on counting
  world.run(1.1);
  EXPECT_EQ(panel->anchoredPosition().x, 0);
  world.run(0.2);
  EXPECT_EQ(panel->anchoredPosition().x, 8000);

  // A parked panel can be shown again, and nothing left of the first count may park it early.
  ui->SetActiveGoodTrue(panel, 99);
  world.run(5);
  EXPECT_EQ(panel->anchoredPosition().x, 0);
}

TEST_F(PanelsTest, TheBusyOverlayFollowsItsFlag) {
  // The flag is static and nobody calls the manager: it has to notice the change by itself within
  // one frame.
  UIManager::openWait = true;
  world.frame();
  EXPECT_TRUE(ui->waitPannle->active());
  UIManager::openWait = false;
  world.frame();
  EXPECT_FALSE(ui->waitPannle->active());
}

}  // namespace
}  // namespace game
