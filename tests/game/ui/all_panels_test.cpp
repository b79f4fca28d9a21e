// Every registered panel in windows of several sizes: nothing may log an error, no text may stick out or lie
// over another, and all that can be pressed is pressed. To look at them:
//
//   PANEL_PICTURES=folder ./build/dev/game_tests --gtest_filter='*AllPanels*'
#include <cstdlib>
#include <filesystem>
#include <set>

#include "engine/content/texts.h"
#include "engine/ui/arrange.h"
#include "engine/ui/input.h"
#include "engine/ui/ui.h"
#include "engine/view/view.h"
#include "support/lobby_test.h"
#include "support/panel_samples.h"
#include "support/seen_texts.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {
namespace {

// Opens each sample panel in a lobby of its own, at each of these sizes, and checks it as a player
// would meet it. In English all is done: look() checks the texts, then a toast is raised over the
// panel, and at last everything within reach is pressed. Other languages get only look(), as they
// change the texts. A further test collects the windows of the lobby and fails for each that no
// sample opens. The widths must differ, because the names of the pictures tell only the width.
constexpr Vec2 kSizes[] = {{1280, 720}, {1920, 1080}, {1024, 768}};

/// One panel in a lobby that speaks one language from its start, as much is only written once.
class PanelInLobby : public LobbyTest {
 public:
  PanelInLobby(const PanelSample& sample, const std::string& language)
      : LobbyTest(language), sample_(sample) {}

  // Returned by value, as the list is still needed after this lobby is gone.
  std::vector<std::string> languages() { return world.assets().texts().languages(); }

  void look() {
    // Taken before the panel opens. If the same labels are seen afterwards, the sample has opened
    // nothing, and the checks of the texts would only look at the bare lobby.
    const std::vector<Ref<Label>> before = seen<Label>();
    for (const Vec2 size : kSizes) {
      SCOPED_TRACE(std::to_string(int(size.x)) + " wide");
      // Set before the panel opens, so that it is laid out for this size.
      world.ui().setScreen(size);
      open();
      EXPECT_FALSE(seen<Label>() == before) << "nothing has opened";
      expectTextsToFit();
      expectTextsToKeepApart();
      takePicture(size);
    }
  }

  // Called after look(), so that the toast can't get into its pictures or its checks of the texts.
  void expectToastsToKeepOff() {
    for (const Vec2 size : kSizes) {
      world.ui().setScreen(size);
      open();
      expectToastsToCoverNoButton();
    }
  }

  void pressAll() {
    // Needs the panel open already, as expectToastsToKeepOff() leaves it. The list is made once
    // and holds paths, not widgets, because a press may close or rebuild the panel. open() brings
    // it back for the next path.
    for (const std::string& path : pressable()) {
      SCOPED_TRACE(path);
      press(path);
      open();
    }
  }

 private:
  // GoogleTest wants a body in each test class. With an empty one the object can be made by hand
  // inside another test, where GoogleTest doesn't call SetUp() or TearDown() for it.
  void TestBody() override {}

  void open() {
    // A description left open by the last press would lie over the panel.
    UIManager::uiManager->CloseDescription();
    sample_.open();
    world.run(2);
  }

  /// What the pointer can reach now, by path.
  std::vector<std::string> pressable() {
    std::vector<std::string> paths;
    for (const Ref<PressWidget>& widget : seen<PressWidget>()) {
      Vec2 point{0, 0};
      world.ui().screenPointOf(widget->object(), point);
      const std::vector<Ref<Object>> hits = world.ui().hits(point);
      // Counts only what a press at its middle would reach: the first hit must belong to the
      // widget, so buttons under something else are left out.
      if (!widget->clickable || hits.empty() || !hits[0]->isBelow(widget->object())) continue;
      paths.push_back(widget->object().path());
      const Ref<Button> button = widget->object().get<Button>();
      // A button without any handler is reported here, but stays in the list.
      EXPECT_FALSE(button && button->click.empty() && button->onClick.empty())
          << paths.back() << " does nothing";
    }
    return paths;
  }

  /// The player reads what he presses, also while he is told something.
  void expectToastsToCoverNoButton() {
    UIManager::uiManager->CallPrompt("Not enough machine oil. The next level takes 1 200", kStackedToast);
    world.run(0.3);
    const Ref<Object> toast = UIManager::uiManager->gainedToast->child("body");
    const Vec2 half = toast->rectSize() / 2.f, middle = world.ui().worldToScreen(toast->position());
    // Feels along the bottom, the middle and the top of the toast in steps of 16, since a button
    // may lie under any part of it.
    for (float x = -half.x; x <= half.x; x += 16) {
      for (const float y : {-half.y, 0.f, half.y}) {
        const std::vector<Ref<Object>> hits = world.ui().hits(middle + Vec2(x, y));
        const Ref<PressWidget> below = hits.empty() ? nullptr : hits[0]->getAbove<PressWidget>();
        // Something as wide as the whole canvas is a curtain behind a panel, not a button that the
        // player reads.
        const bool isCurtain = below && below->object().rectSize().x >= Canvas::kSize.x;
        EXPECT_TRUE(!below || !below->clickable || isCurtain) << below->object().path();
        // One covered button is enough; the next points would report the same one again.
        if (HasFailure()) return;
      }
    }
  }

  void press(const std::string& path) {
    for (const Ref<PressWidget>& widget : seen<PressWidget>()) {
      // Looks the widget up anew. A path that an earlier press has taken away is passed over
      // without a failure.
      if (widget->object().path() != path) continue;
      Vec2 point{0, 0};
      world.ui().screenPointOf(widget->object(), point);
      world.input().movePointer(point);
      world.input().pressButton(0, true);
      world.input().pressButton(0, false);
      // Leaves the loop too, as the press may have changed the widgets that were listed.
      return world.run(1);
    }
  }

  void takePicture(Vec2 size) {
    const char* const folder = std::getenv("PANEL_PICTURES");
    if (!folder) return;
    std::filesystem::create_directories(folder);
    // The 0 keeps a driver that is already set. This has to come before the View is made.
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    View view(world, {.width = int(size.x), .height = int(size.y)});
    view.savePicture(std::string(folder) + '/' + sample_.name + '_' + world.assets().texts().language() +
                     '_' + std::to_string(int(size.x)) + ".png");
  }

  // Only a reference, so the sample must outlive the lobby.
  const PanelSample& sample_;
};

class AllPanels : public testing::TestWithParam<PanelSample> {};

TEST_P(AllPanels, FitAndWork) {
  std::vector<std::string> languages;
  {
    // The block ends this lobby before the one for the next language starts.
    PanelInLobby panel(GetParam(), "English");
    languages = panel.languages();
    panel.look();
    panel.expectToastsToKeepOff();
    panel.pressAll();
  }
  for (const std::string& language : languages) {
    if (language == "English") continue;
    SCOPED_TRACE(language);
    PanelInLobby(GetParam(), language).look();
  }
}

/// Windows of the lobby, by their paths on whatever canvas they are.
class LobbyWindows : public LobbyTest {
 public:
  std::set<std::string> windows(bool onlySeen) {
    std::set<std::string> paths;
    for (const Ref<Image>& image : UIManager::uiManager->object().allBelow<Image>(true)) {
      Vec2 point{0, 0};
      // With onlySeen, windows without a point on the screen are left out; without it, hidden ones
      // count too.
      if (image->shape != "window" || (onlySeen && !world.ui().screenPointOf(image->object(), point)))
        continue;
      const std::string path = image->object().path();
      // Drops the first two parts of the path: "a/b/c/d" becomes "c/d". A path with fewer than two
      // slashes stays whole, as npos + 1 is 0.
      paths.insert(path.substr(path.find('/', path.find('/') + 1) + 1));
    }
    return paths;
  }
  std::set<std::string> openedBy(const PanelSample& sample) {
    for (int i = 0; i < 2; ++i) {  // some only get ready the first time
      sample.open();
      world.run(1);
    }
    return windows(true);
  }

 private:
  void TestBody() override {}
};

TEST(PanelSamples, LeaveNoWindowOut) {
  std::set<std::string> left = LobbyWindows().windows(false);
  for (const PanelSample& sample : panelSamples()) {
    // A new lobby for each sample, so that no window left open by an earlier one is counted for
    // it.
    const std::set<std::string> opened = LobbyWindows().openedBy(sample);
    std::erase_if(left, [&](const std::string& window) {  // some have left the panel in which they were
      // A window that was moved out of its panel has a shorter path when it is open. So
      // "panel/box/window" also counts as opened by "box/window".
      return std::ranges::any_of(opened, [&](const std::string& path) { return window.ends_with(path); });
    });
  }
  for (const std::string& window : left) ADD_FAILURE() << window << " has no PANEL";
}

// The name of the sample becomes the name of the test, so names must be unique and fit for
// GoogleTest.
INSTANTIATE_TEST_SUITE_P(, AllPanels, testing::ValuesIn(panelSamples()),
                         [](const auto& sample) { return sample.param.name; });

}  // namespace
}  // namespace game
