/*
 * Plays short scripts against a small canvas scene and checks what they do and which message an
 * impossible command ends with. The fixture builds a panel with widgets, a camera and two map
 * cells, and play() turns an exception from the script into a returned string, so an empty result
 * means the script ran to its end. The press counter is shared by the button's handler, the state
 * part that scripts read as test.*, and the tests themselves, so it has to be reset for each new
 * fixture.
 */
#include "app/script/script_player.h"

#include <nlohmann/json.hpp>

#include "engine/base/state_part.h"
#include "engine/io/files.h"
#include "engine/io/stores.h"
#include "engine/look/look.h"
#include "support/ui_test.h"

namespace game {
namespace {

int presses = 0;
const StatePart part("test", [](Json& json) {
  json = {{"presses", presses}, {"items", {{"20", 50}}}, {"list", {7, 8}}};
});

/// A panel with buttons, one of them covered, and two cells of a map.
class ScriptTest : public UiTest {
 protected:
  ScriptTest() {
    presses = 0;
    button("btn_ok", {0, 0})->onClick.add(panel, [this] {
      ++presses;
      panel->child("tx_title")->get<Label>()->text = "<#FFE664>done</color>";
    });
    button("btn_off", {300, 0})->clickable = false;
    button("btn_hidden", {300, 0})->object().setActive(false);
    button("btn_covered", {-300, 0});
    // Same centre as btn_covered but 150 wide against 100, and added later, so it lies over the
    // whole button.
    rectangle("veil", {150, 150}, {-300, 0})->add<Image>();
    rectangle("tx_title", {200, 40}, {0, 200}, panel)->add<Label>().text = "waiting";
    rectangle("input", {200, 40}, {0, -200}, panel)->add<TextInput>().set("old");
    rectangle("slider", {400, 40}, {0, -300}, panel)->add<Slider>().movable = true;

    const Ref<Object> camera = world.create("camera");
    camera->add<Camera>();
    camera->setPosition({0, 0, -30});
    // Both carry one name, so a script tells them apart by index: cell 0 and cell 1 exist, cell 2
    // does not.
    for (const float x : {-2.f, 2.f}) world.create("cell")->setPosition({x, 6, 0});
  }

  Ref<Button> button(const std::string& name, Vec2 at) {
    return rectangle(name, {100, 100}, at, panel)->add<Button>();
  }
  std::string play(const std::string& script) {
    try {
      ScriptPlayer().play(script, "s");
      return "";
    } catch (const std::exception& error) {
      return error.what();
    }
  }

  Ref<Object> panel = rectangle("UI_Pop", {1200, 800});
};

TEST_F(ScriptTest, PlaysAsAPersonWould) {
  EXPECT_EQ(play(R"(
    expect text tx_title "waiting"   # a comment
    click btn_ok in UI_Pop
    expect text tx_title in UI_Pop "done"
    expect test.presses == 1
    expect test.items.20 >= 50
    expect test.list.1 != 7
    tap 640,360
    expect test.presses > 1
    hold btn_ok 0.5
    type input "a b"
    expect text input "a b"
    drag slider to 900,560
    expect shown cell 1
    expect hidden btn_hidden
  )"),
            "");
  EXPECT_GT(panel->child("slider")->get<Slider>()->value(), 0.9f);
  // The click, the tap at 640,360, which lands on btn_ok at the panel's origin, and the hold.
  EXPECT_EQ(presses, 3);
}

TEST_F(ScriptTest, SaysWhatCantBeDone) {
  const std::pair<const char*, const char*> cases[] = {
      {"click btn_off", "btn_off is switched off"},
      {"click btn_hidden", "btn_hidden is hidden"},
      {"click btn_covered", "btn_covered is covered by Canvas/veil"},
      {"click btn_okay", "there is no btn_okay; did you mean btn_ok?"},
      {"click btn_ok in veil", "btn_ok is hidden or not in veil"},
      {"click cell 2", "no cell 2 is shown"},
      {"expect test.presses == 3", "test.presses is 0"},
      {"expect test.nothing > 3", "test.nothing is null"},
      {"expect shown btn_hidden", "btn_hidden is not shown"},
      {"expect text tx_title \"x\"", "tx_title says \"waiting\""},
      {"until test.presses == 3 within 2", "waited in vain: test.presses is 0"},
      {"dance all night", "there is no command \"dance\""},
      {"wait", "something is missing after \"wait\""},
      {"type btn_ok \"x\"", "btn_ok takes no text"},
  };
  // The newline in front moves the command to the second line, so s:2: also shows that lines are
  // counted from one.
  for (const auto& [line, why] : cases) EXPECT_EQ(play("\n" + std::string(line)), "s:2: " + std::string(why));
}

TEST_F(ScriptTest, WaitsInRealTime) {
  // With game time standing still, a wait measured in it would never end.
  world.clock.setTimeScale(0);
  EXPECT_EQ(play("wait 2.5"), "");
  EXPECT_NEAR(world.clock.realTime(), 2.5, 0.01);
}

TEST_F(ScriptTest, WritesTheStateDocument) {
  Stores stores;
  const std::string file = stores.folder() + "state.json";
  EXPECT_EQ(play("state " + file), "");
  const Json document = Json::parse(readFile(file).value());
  EXPECT_EQ(document["test"]["presses"], 0);
  const Json& shown = document["ui"][0]["below"][0];
  EXPECT_EQ(shown["name"], "UI_Pop");
  // Child 0 is btn_ok. As btn_hidden takes no index, 2 is btn_covered and 3 is tx_title.
  EXPECT_EQ(shown["below"][1], Json({{"name", "btn_off"}, {"off", true}}));
  EXPECT_EQ(shown["below"][3]["text"], "waiting") << "btn_hidden is left out";
}

}  // namespace
}  // namespace game
