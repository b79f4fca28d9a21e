// Panels as the player meets them: opened, closed, remembered, and shown for a time.
#include "engine/anim/animator.h"
#include "engine/sound/sound.h"
#include "engine/sound/sound_shape.h"
#include "support/ui_test.h"
#include "ui/ui_manager.h"

namespace game {
namespace {

class PanelsTest : public UiTest {
 protected:
  PanelsTest() {
    const auto layer = [&](const char* name) {
      const Ref<Object> made = world.create(name);
      return Ref<Canvas>(made->add<Canvas>());
    };
    const Ref<Object> root = world.create("UI");
    root->setActive(false);
    ui = root->add<UIManager>();
    ui->staticCanvas = canvas->get<Canvas>();
    ui->trendCanvas = layer("trendCanvas");
    ui->falseCanvas = layer("falseCanvas");
    ui->waitPannle = rectangle("wait", {100, 100});
    ui->waitPannle->setActive(false);
    root->setActive(true);
    for (const char* name : {"bottom", "middle", "top"}) {
      world.create(name, ui->trendCanvas->object());
    }
  }
  ~PanelsTest() override { UIManager::openWait = false; }

  Ref<UIManager> ui;
  Ref<Object> panel = rectangle("panel", {800, 500});
};

TEST_F(PanelsTest, OpenInTheMiddleOfThePanelsCanvasAndParkActive) {
  panel->setActive(false);
  ui->SetOpenPannel(panel);
  EXPECT_EQ(panel->parent(), Ref<Object>(ui->trendCanvas->object()));
  EXPECT_EQ(panel->siblingIndex(), 1);
  EXPECT_EQ(panel->anchoredPosition(), Vec2(0, 0));
  EXPECT_TRUE(panel->active());

  ui->SetOpenPannel_LastSibling(panel);
  EXPECT_EQ(panel->siblingIndex(), 3);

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
  ui->SetClosePannel(panel);
  EXPECT_FALSE(sound.playing());
  ui->SetChildOpenPannel(panel);
  EXPECT_TRUE(sound.playing());
}

TEST_F(PanelsTest, TimedOnesAreParkedAfterTheirTime) {
  ui->SetActiveGoodTrue(panel, 2.2f);
  world.run(1);
  ui->SetActiveGoodTrue(panel, 2.2f);  // goes on counting
  world.run(1.1);
  EXPECT_EQ(panel->anchoredPosition().x, 0);
  world.run(0.2);
  EXPECT_EQ(panel->anchoredPosition().x, 8000);

  ui->SetActiveGoodTrue(panel, 99);
  world.run(5);
  EXPECT_EQ(panel->anchoredPosition().x, 0);
}

TEST_F(PanelsTest, TheBusyOverlayFollowsItsFlag) {
  UIManager::openWait = true;
  world.frame();
  EXPECT_TRUE(ui->waitPannle->active());
  UIManager::openWait = false;
  world.frame();
  EXPECT_FALSE(ui->waitPannle->active());
}

}  // namespace
}  // namespace game
