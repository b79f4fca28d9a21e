/*
 * Drives the widgets by calls from code and by simulated clicks and keys, and checks what they
 * report and which state they end in. Most reports are collected in one string of the panel,
 * written both by actions bound by name and by listeners added in code, so that their order shows.
 * Taking the string empties it, and each check sees just what happened since the one before.
 */
#include "engine/content/description.h"
#include "engine/scene/behaviour.h"
#include "support/ui_test.h"

namespace eng {
namespace {

/// What content binds to the widgets of these tests.
class WidgetsTestPanel : public Behaviour {
 public:
  void pressed() { heard += "pressed "; }
  void changed(std::string value) { heard += "changed:" + value + " "; }
  std::string heard;
};
// Makes the methods known under names such as "WidgetsTestPanel.changed", which the tests assign
// to widgets as content would. The new value arrives as text, so a toggle that is turned on sends
// 1.
BEHAVIOUR(WidgetsTestPanel) {
  ACTION(pressed);
  ACTION(changed);
}

class WidgetsTest : public UiTest {
 protected:
  WidgetsTestPanel& panel = rectangle("panel", {800, 800})->add<WidgetsTestPanel>();
  // Bound to the panel's own string, so the panel has to be declared first.
  std::string& heard = panel.heard;

  template <class T>
  T& widget(Vec2 position = {0, 0}) {
    return rectangle("widget", {200, 40}, position, panel.object())->template add<T>();
  }
  std::string take() { return std::exchange(heard, ""); }
};

TEST_F(WidgetsTest, ActionOfContentRunsBeforeTheListeners) {
  Button& button = widget<Button>();
  button.click = "WidgetsTestPanel.pressed";
  button.onClick.add(panel, [&] {
    heard += "first ";
    // The list is changed while it is being called. The round under way still reaches `second`,
    // and the newly added listener waits for the next press.
    button.onClick.clear();
    button.onClick.add(panel, [&] { heard += "next "; });
  });
  button.onClick.add(panel, [&] { heard += "second "; });
  // Calling press directly works even on a button that is inactive and can't be clicked by the
  // pointer.
  button.object().setActive(false);
  button.clickable = false;
  button.press();
  EXPECT_EQ(take(), "pressed first second ");
  button.press();
  EXPECT_EQ(take(), "pressed next ");
}

TEST_F(WidgetsTest, ListenersHearOfRealChangesOnly) {
  Toggle& toggle = widget<Toggle>();
  toggle.change = "WidgetsTestPanel.changed";
  toggle.onChange.add(panel, [&](bool on) { heard += on ? "on " : "off "; });
  toggle.set(false);
  EXPECT_EQ(take(), "");
  toggle.set(true);
  EXPECT_EQ(take(), "changed:1 on ");
  toggle.setSilently(false);
  EXPECT_EQ(take(), "");
  click(toggle.object());
  EXPECT_EQ(take(), "changed:1 on ");

  Slider& slider = widget<Slider>({0, 100});
  slider.change = "WidgetsTestPanel.changed";
  slider.high = 10;
  slider.set(12);
  // 12 was cut to the highest value, 10, and so is 11. The value stays the same and nothing is
  // reported.
  slider.set(11);
  EXPECT_EQ(take(), "changed:10 ");
  click(slider.object());
  EXPECT_EQ(take(), "") << "it is a bar";
  slider.movable = slider.whole = true;
  // The slider is 200 wide, so 48 left of its centre is 52 from its left end. That is 0.26 of 10,
  // and 2.6 is rounded to 3.
  click(pointOf(slider.object()) - Vec2(48, 0));
  EXPECT_EQ(take(), "changed:3 ");

  DropDown& choice = widget<DropDown>({0, 200});
  choice.change = "WidgetsTestPanel.changed";
  choice.setSilently(1);
  // The silent change already made it 1, so the first report is the one for 2.
  choice.set(1);
  choice.set(2);
  EXPECT_EQ(take(), "changed:2 ");
}

TEST_F(WidgetsTest, OneToggleOfAGroupIsOn) {
  Toggle& first = widget<Toggle>();
  Toggle& second = widget<Toggle>({0, 100});
  first.group = second.group = "tabs";
  first.mark = rectangle("mark", {5, 5});
  first.set(true);
  EXPECT_TRUE(first.mark->activeSelf());
  click(second.object());
  // A second click on the toggle that is on must not turn it off, or the group would be left with
  // none.
  click(second.object());
  EXPECT_TRUE(second.isOn());
  EXPECT_FALSE(first.isOn());
  EXPECT_FALSE(first.mark->activeSelf());
}

TEST_F(WidgetsTest, TextIsTypedWhereTheCaretStands) {
  TextInput& input = widget<TextInput>();
  std::string entered;
  input.onEnter.add(panel, [&](const std::string& text) { entered = text; });
  input.maxLength = 6;
  input.set("玛洛");
  EXPECT_FALSE(input.hasFocus());
  click(input.object());
  EXPECT_TRUE(input.hasFocus());
  // The caret stood at the end after the click, so this puts it between the two letters.
  world.input().pressKey("Left");
  world.frame();
  world.input().typeText("a𝄞b");  // takes 4 UTF-16 units
  world.frame();
  // Six UTF-16 units, since 𝄞 takes two of them. The length is full although there are five
  // characters.
  EXPECT_EQ(input.text(), "玛a𝄞b洛");
  world.input().typeText("c");
  world.input().pressKey("Backspace");
  world.frame();
  EXPECT_EQ(input.text(), "玛a𝄞洛") << "the longest length left no room for c";
  // Removes both units of 𝄞 in one step. A key and text queued together keep their order, which
  // may take more than one frame.
  world.input().pressKey("Backspace");
  world.input().typeText("d");
  for (int frame = 0; frame < 2; ++frame) world.frame();
  EXPECT_EQ(input.text(), "玛ad洛") << "the key came first";
  world.input().pressKey("Return");
  world.frame();
  EXPECT_EQ(entered, "玛ad洛");
  EXPECT_FALSE(input.hasFocus());
}

TEST_F(WidgetsTest, TabLeadsToTheNextTextOfAForm) {
  TextInput& address = widget<TextInput>();
  // Inactive, so Tab has to pass over it.
  widget<TextInput>({0, 50}).object().setActive(false);
  TextInput& password = widget<TextInput>({0, 100});
  password.set("lan");
  click(address.object());
  world.input().pressKey("Tab");
  world.frame();
  world.input().typeText("tern");
  world.frame();
  // The caret is placed behind the text that was already there.
  EXPECT_EQ(password.text(), "lantern");
  world.input().pressKey("Tab");
  world.frame();
  // From the last input Tab leads back to the first.
  EXPECT_TRUE(address.hasFocus());
}

TEST_F(WidgetsTest, ListenerMayReplaceTheText) {
  TextInput& input = widget<TextInput>();
  input.onChange.add(panel, [&](const std::string& text) {
    heard += text + " ";
    // This calls the same listener again from within. It ends there, because setting *** a second
    // time is no change.
    input.set("***");
  });
  input.set("bad");
  EXPECT_EQ(take(), "bad *** ");
}

TEST_F(WidgetsTest, DropDownShowsItsOptionsOverEverything) {
  DropDown& choice = widget<DropDown>();
  choice.options = {"English", "简体中文", "繁體中文"};
  Button& covered = widget<Button>({0, -80});
  covered.click = "WidgetsTestPanel.pressed";
  // Each option is as high as the widget, 40, so the second one opens 80 below it, right over the
  // button. The point is taken while the list is still closed.
  const Vec2 secondOption = pointOf(covered.object());

  click(choice.object());
  click(secondOption);
  EXPECT_EQ(choice.value(), 1);
  EXPECT_FALSE(choice.isOpen());

  click(choice.object());
  EXPECT_TRUE(choice.isOpen());
  // A click beside the list closes it without choosing.
  click(Vec2(5, 5));
  EXPECT_FALSE(choice.isOpen());
  EXPECT_EQ(choice.value(), 1);
  // The click on the option must not have reached the button below.
  EXPECT_EQ(take(), "");
  click(covered.object());
  EXPECT_EQ(take(), "pressed ");
}

TEST_F(WidgetsTest, LabelShrinksRatherThanSticksOut) {
  Label& label = widget<Label>();
  label.text = "tabular";
  EXPECT_EQ(label.layout().letters.front().size, 24);
  EXPECT_EQ(label.layout().size, label.measured());
  label.text = "words that need more than their two hundred units";
  label.wraps = false;
  const Vec2 full = label.measured();
  EXPECT_GT(full.x, 300);
  // Shrinking stops at 0.6 of the full size. A text up to about 333 wide can be made to fit the
  // 200 units, a longer one still sticks out.
  EXPECT_NEAR(label.layout().size.x, full.x * 0.6f, 1);
  label.shrinks = false;
  EXPECT_EQ(label.layout().size, full);

  label.wraps = label.shrinks = true;
  label.text = "incomprehensibility";
  EXPECT_EQ(label.layout().lines.size(), 1) << "a word is rather small than broken";
}

}  // namespace
}  // namespace eng
