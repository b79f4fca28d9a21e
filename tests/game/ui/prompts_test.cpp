// Toasts, waits and masks, with the templates that the game uses.
#include "engine/content/assets.h"
#include "engine/ui/arrange.h"
#include "engine/ui/canvas.h"
#include "support/world_test.h"
#include "ui/ui_manager.h"

namespace game {
namespace {

// Copies the interface from the bundles, so the times, shapes and spacings checked here are those
// that players get. One frame is run so that the interface has started before a test calls it.
class PromptsTest : public WorldTest {
 protected:
  PromptsTest() : WorldTest({.dataFolder = "", .bundleFolders = {"assets/bundles"}}) {
    world.copy(world.assets().objectTemplate("interface"));
    ui = UIManager::uiManager;
    world.frame();
  }

  /// The texts of all toasts that can be seen.
  std::vector<std::string> toasts() {
    // Climbs from the label to the root and stops at the first parent that stands exactly at the
    // parking place. Running out of parents means that the text is not parked.
    const auto isParked = [](Ref<Object> object) {
      while (object && object->anchoredPosition().x != Canvas::kParked) object = object->parent();
      return bool(object);
    };
    std::vector<std::string> texts;
    for (const Ref<Label>& label : ui->staticCanvas->object().allBelow<Label>(false)) {
      if (!isParked(label->object())) texts.push_back(label->text);
    }
    return texts;
  }
  using Texts = std::vector<std::string>;

  Ref<UIManager> ui;
};

TEST_F(PromptsTest, ToastsLiveAsLongAsTheirKind) {
  // Each pair is a kind and its seconds, looked at 0.1 s before and after the end: kind 3 is still
  // there at 3.9 s and gone at 4.1 s. A toast that stayed too long would also spoil the check of
  // the next kind.
  for (const auto& [kind, seconds] : {std::pair{0, 1}, {1, 2}, {2, 1}, {3, 4}, {5, 4}, {7, 1}}) {
    ui->CallPrompt("Hello", kind);
    world.run(seconds - 0.1);
    EXPECT_EQ(toasts(), Texts{"Hello"}) << kind;
    world.run(0.2);
    EXPECT_EQ(toasts(), Texts{}) << kind;
  }
  // Toasts have to leave while the game stands still, so their time cannot be that of the scaled
  // clock.
  world.clock.setTimeScale(0);
  ui->CallPrompt("Paused", 0);
  world.run(1.1);
  EXPECT_EQ(toasts(), Texts{});
}

TEST_F(PromptsTest, ToastsShowWhatTheyMeanAndMakeRoomForEachOther) {
  // Finds the copies by the template's name followed by a bracket, in the order of the canvas. It
  // is called again after each change, since a repeated text may bring new copies.
  const auto bodies = [&] {
    std::vector<Ref<Object>> found;
    for (int i = 0; i < ui->staticCanvas->object().childCount(); ++i) {
      const Ref<Object> toast = ui->staticCanvas->object().child(i);
      if (toast->name().starts_with(ui->promptPanel->name() + "(")) found.push_back(toast->child("body"));
    }
    return found;
  };
  ui->CallPrompt("Not enough gold", 0);
  ui->CallPrompt("Position unlocked", 4);
  const std::vector<Ref<Object>> seen = bodies();
  ASSERT_EQ(seen.size(), 2);
  EXPECT_EQ(seen[0]->get<Image>()->shape, "toast bad");
  EXPECT_EQ(seen[1]->get<Image>()->shape, "toast good");
  // The whole height of the first body fits below the position of the second, so the newer toast
  // stands higher.
  EXPECT_LT(seen[0]->position().y + seen[0]->rectSize().y, seen[1]->position().y);

  const Vec3 first = seen[0]->position();
  // The same text three times more: there are still two bodies, and the first one has not been
  // pushed away.
  for (int i = 0; i < 3; ++i) {
    ui->CallPrompt("Position unlocked", 4);
    world.frame();
  }
  EXPECT_EQ(bodies().size(), 2) << "what is said again takes no more room";
  EXPECT_EQ(bodies()[0]->position(), first);
}

TEST_F(PromptsTest, ALongToastOfTheLobbyStaysInTheWindow) {
  const float top = Canvas::kOrigin.y + Canvas::kSize.y / 2;
  ui->pageToasts = world.create("pageToasts");
  ui->pageToasts->setParent(ui->staticCanvas->object());
  ui->pageToasts->setRectSize({805, 100});
  // The place for toasts is set right on the upper edge of the window, where a body that grows
  // with its text would stick out unless it is moved down.
  ui->pageToasts->setPosition({0, top, Canvas::kOrigin.z});
  std::string gained = "Received";
  // Forty rewards make a text of 888 characters, enough for many lines.
  for (int i = 0; i < 40; ++i) gained += " [Weapon Blueprint x2]";
  ui->CallPrompt(gained, kStackedToast);
  world.frame();
  const Ref<Object> body = ui->gainedToast->child("body");
  EXPECT_LE(body->position().y + body->rectSize().y / 2, top);
}

TEST_F(PromptsTest, ToastsOfTheLobbyAreReadToTheEndWhereNothingElseIs) {
  const auto place = [&](const char* name, float y) {
    const Ref<Object> made = world.create(name, ui->staticCanvas->object());
    made->setRect({.position = {0, y}, .size = {800, 100}});
    return made;
  };
  // Two places for the same toast: the one of the home screen is used while nothing covers it, the
  // one of the page otherwise.
  ui->pageToasts = place("pageToasts", 400);
  ui->homeToasts = place("homeToasts", -300);
  ui->CallPrompt("Received", kStackedToast);
  const Ref<Object> received = ui->gainedToast;
  EXPECT_EQ(received->position().y, ui->homeToasts->position().y);
  // The box lies exactly on the home place, and its image makes it something that covers. The
  // toast has to move within a frame although it was already showing.
  const Ref<Object> box = place("box", -300);
  box->add<Image>();
  // The box was created later and would lie in front, so the page's place is brought forward
  // again.
  ui->pageToasts->setLastSibling();
  world.frame();
  EXPECT_EQ(received->position().y, ui->pageToasts->position().y);
  ui->CallPrompt("Locked", kPlainToast);
  world.run(0.1);
  EXPECT_EQ(toasts(), Texts{"Locked"}) << "a page has room for one";
  // With the home place free again there is room for two: the hidden toast returns and stands
  // higher than before, above the newer one.
  box->destroy();
  world.run(0.1);
  EXPECT_EQ(toasts(), (Texts{"Received", "Locked"}));
  EXPECT_GT(received->position().y, ui->homeToasts->position().y) << "it makes room";
  // The plain toast is 1.2 s old by now and over, while the stacked one, though older, can still
  // be read.
  world.run(1);
  EXPECT_EQ(toasts(), Texts{"Received"});
}

TEST_F(PromptsTest, StackedToastsOpenOutAndMakeRoomForTheNext) {
  const Ref<Flow> grid = ui->promptGridPanel->get<Flow>();
  // Three calls in a row share one stack. It starts with narrow spacing and has opened out 0.6 s
  // later.
  for (const char* text : {"1", "2", "3"}) ui->CallPrompt(text, 1);
  world.run(0.1);
  const float closed = grid->spacing.y;
  world.run(0.5);
  EXPECT_GT(grid->spacing.y, closed);
  EXPECT_EQ(toasts(), (Texts{"1", "2", "3"}));

  // A toast that comes after the stack has opened does not join it: the old ones go and the
  // spacing falls back to about its first value.
  ui->CallPrompt("4", 1);
  world.run(0.1);
  EXPECT_EQ(toasts(), Texts{"4"});
  EXPECT_NEAR(grid->spacing.y, closed, 1);
  // The last toast is now 2.2 s old, beyond the 2 s of its kind, and the grid is switched off with
  // it.
  world.run(2.1);
  EXPECT_FALSE(ui->promptGridPanel->active());
}

TEST_F(PromptsTest, APurchaseWaitIsSeenLongEnoughToBeRead) {
  ui->CallWaitBuyPannle(true, "Buying");
  world.run(0.5);
  // A second wait while one is open leaves the text alone but is counted, so the first close below
  // does not end the overlay.
  ui->CallWaitBuyPannle(true, "Something else");
  EXPECT_EQ(toasts(), Texts{"Buying"});
  ui->CallWaitBuyPannle(false);
  world.run(2);
  EXPECT_TRUE(ui->waitBuyPannle->active()) << "the other one goes on";
  // One wait was still open, this makes two, and the two closes end both. The overlay is still
  // there 1.8 s later and gone after 2 s.
  ui->CallWaitBuyPannle(true, "A third");
  ui->CallWaitBuyPannle(false);
  ui->CallWaitBuyPannle(false);
  world.run(1.8);
  EXPECT_TRUE(ui->waitBuyPannle->active());
  world.run(0.2);
  EXPECT_FALSE(ui->waitBuyPannle->active());

  ui->CallWaitBuyPannle(true, "Buying");
  // Forcing it closed waits for nothing, not even for the time to read.
  ui->ForceCloseWaitBuy();
  EXPECT_FALSE(ui->waitBuyPannle->active());

  // Without an overlay there is nothing to show, but the flag must still turn true, since callers
  // wait for it.
  ui->waitBuyPannle = {};
  UIManager::canClosBuyWait = false;
  ui->CallWaitBuyPannle(true, "Buying");
  EXPECT_TRUE(UIManager::canClosBuyWait) << "callers would wait for ever";
}

TEST_F(PromptsTest, TheBlackMaskClearsOnlyAfterItHasClosed) {
  ui->ShowCanvasBlackMask();
  // Hidden in the same moment as it was shown: the mask is still there after 0.5 s and gone after
  // 0.7 s, so closing runs to its end before clearing begins.
  ui->HideCanvasBlackMask();
  world.run(0.5);
  EXPECT_TRUE(ui->black->active());
  world.run(0.2);
  EXPECT_FALSE(ui->black->active());
}

TEST_F(PromptsTest, ABlackMaskRaisedWhileAnotherClearsStays) {
  ui->ShowCanvasBlackMask();
  world.run(0.5);
  ui->HideCanvasBlackMask();
  world.run(0.1);
  // Raised 0.1 s into the clearing. The clearing that was under way must not switch off the new
  // mask when it ends, so a full second is allowed to pass.
  ui->ShowCanvasBlackMask();
  world.run(1);
  EXPECT_TRUE(ui->black->active());
  ui->HideCanvasBlackMask();
  world.run(1);
  EXPECT_FALSE(ui->black->active());
}

TEST_F(PromptsTest, AMissingBusyOverlayIsReportedOnce) {
  // The manager looks at the overlay as it runs, so a missing one could be reported again in every
  // frame. One error is expected, however many frames the run takes.
  ui->waitPannle = {};
  expectError("waitPannle == null");
  world.run(0.1);
}

}  // namespace
}  // namespace game
