/*
 * Moves, presses and releases a simulated pointer and checks which widget or collider hears of it.
 * Buttons write their names into one shared string and a Witness writes down the events it gets,
 * so the order of the calls is checked along with their receivers. Quick presses are treated
 * specially, so tests that click several times let 0.3 seconds pass where the next press should
 * count as a new one. The last test feeds the input directly and checks how queued events are
 * spread over frames.
 */
#include "engine/look/look.h"
#include "engine/physics/collider.h"
#include "engine/scene/behaviour.h"
#include "support/ui_test.h"

namespace eng {
namespace {

/// Writes down what it hears. Passes on what is not among `keeps`.
class Witness : public Behaviour, public PointerHandler {
 public:
  std::string heard;
  std::string keeps = "down up click";
  bool drags = false;

 private:
  void note(const std::string& event, const Pointer& pointer) {
    heard += event + " ";
    // An event is passed on unless its name is part of `keeps`. The default keeps neither entering
    // and leaving nor the parts of a drag, so these reach the handlers outside too.
    if (keeps.find(event) == keeps.npos) pointer.passOn();
  }
  void pointerEntered(const Pointer& pointer) override { note("enter", pointer); }
  void pointerLeft(const Pointer& pointer) override { note("leave", pointer); }
  void pointerDown(const Pointer& pointer) override { note("down", pointer); }
  void pointerUp(const Pointer& pointer) override { note("up", pointer); }
  void pointerClicked(const Pointer& pointer) override { note("click", pointer); }
  // While this is false, a drag is offered to the handlers further out, such as a scroll area.
  bool wantsDrag(const Pointer&) const override { return drags; }
  void dragBegan(const Pointer& pointer) override { note("begin", pointer); }
  void dragged(const Pointer& pointer) override { note("drag", pointer); }
  void dragEnded(const Pointer& pointer) override { note("end", pointer); }
};

class PointerTest : public UiTest {
 protected:
  Ref<Object> button(const std::string& name, Ref<Object> parent = {}, Vec2 position = {0, 0}) {
    const Ref<Object> made = rectangle(name, {100, 40}, position, parent);
    made->add<Image>();
    // Names are appended in the order of the clicks, each followed by a blank, so expected strings
    // end in a blank too.
    made->add<Button>().onClick.add(made, [this, name] { clicked += name + " "; });
    return made;
  }
  std::string clicked;
};

TEST_F(PointerTest, TopmostWidgetTakesThePress) {
  struct Case {
    const char* what;
    std::function<void(Object& panel, Object& upper)> change;
    std::string clicked;
  };
  const Case cases[] = {
      {"later siblings lie over earlier ones", [](Object&, Object&) {}, "upper "},
      {"inactive", [](Object&, Object& upper) { upper.setActive(false); }, "lower "},
      {"scale 0",
       [](Object& panel, Object&) {
         panel.setLocalScale({0, 0, 1});
       },
       "lower "},
      {"parked",
       [](Object& panel, Object&) {
         panel.setAnchoredPosition({Canvas::kParked, 0});
       },
       "lower "},
      {"lets the pointer through", [](Object&, Object& upper) { upper.get<Image>()->takesPointer = false; },
       "lower "},
      {"guarded group", [](Object& panel, Object&) { panel.add<Group>().takesPointer = false; }, "lower "},
      {"outside its scroll area",
       [](Object& panel, Object&) {
         panel.add<ScrollArea>();
         // A flat area high above the point of the click, so nothing of the panel can be hit
         // there.
         panel.setRectSize({300, 10});
         panel.setAnchoredPosition({0, 50});
       },
       "lower "},
      {"canvas not drawn", [](Object& panel, Object&) { panel.add<Canvas>().drawn = false; }, "lower "},
      {"disabled buttons still cover", [](Object&, Object& upper) { upper.get<Button>()->clickable = false; },
       ""},
      {"turned and scaled",
       [](Object& panel, Object&) {
         // A quarter turn at half scale makes the upper button 20 wide and 50 high. The click 20
         // units beside the centre misses it by 10 and meets the lower one, which reaches 50 to
         // each side.
         panel.setLocalAngles({0, 0, 90});
         panel.setLocalScale({0.5f, 0.5f, 1});
       },
       "lower "},
  };
  for (const Case& each : cases) {
    clicked.clear();
    // The lower button is made first, so the panel with the upper one covers it until the case
    // changes something.
    const Ref<Object> lower = button("lower");
    const Ref<Object> panel = rectangle("panel", {300, 200});
    const Ref<Object> upper = button("upper", panel);
    each.change(*panel, *upper);
    world.run(0.3);  // no double click
    click(kMiddle + Vec2(20, 0));
    EXPECT_EQ(clicked, each.clicked) << each.what;
    lower->destroy();
    panel->destroy();
    // Lets the destroyed widgets go before the next case builds its own in the same place.
    world.frame();
  }
}

TEST_F(PointerTest, HigherCanvasesComeFirst) {
  const Ref<Object> other = world.create("Popups");
  // Below the order of the canvas on which `front` is placed. The order is changed later, while
  // both buttons stay where they are.
  other->add<Canvas>().order = -1;
  button("behind", other);
  button("front");
  click(kMiddle);
  other->get<Canvas>()->order = 1;
  world.run(0.3);
  click(kMiddle);
  EXPECT_EQ(clicked, "front behind ");
}

TEST_F(PointerTest, ADoubleClickDoesNotPressWhatTheFirstOneOpened) {
  const Ref<Object> opener = button("opener");
  const Ref<Object> box = button("box");
  // Made after the opener, the box lies over it as soon as it is active, so the second click lands
  // on the box and must be ignored.
  box->setActive(false);
  opener->get<Button>()->onClick.add(box, [box] { box->setActive(true); });
  click(kMiddle);
  click(kMiddle);
  EXPECT_EQ(clicked, "opener ");
  world.run(0.3);
  click(kMiddle);
  EXPECT_EQ(clicked, "opener box ");
  click(kMiddle);
  EXPECT_EQ(clicked, "opener box box ") << "the same button takes quick presses";
}

TEST_F(PointerTest, ADoubleClickDoesNotReachWhatLiesBehindAButtonThatGoes) {
  const Ref<Object> closing = button("closing");
  closing->get<Button>()->onClick.add(closing, [closing] { closing->setActive(false); });
  click(kMiddle);
  press();
  // The button is already hidden, but the quick second press still counts as being over the UI, so
  // the world behind it doesn't get it. After 0.3 seconds the same place is free.
  EXPECT_TRUE(world.ui().pointerIsOverUi());
  release();
  world.run(0.3);
  press();
  EXPECT_FALSE(world.ui().pointerIsOverUi());
}

TEST_F(PointerTest, ADoubleClickDoesNotPressWhatTheCellShowsNext) {
  const Ref<Object> cell = rectangle("cell", {120, 60});
  const Ref<Object> taken = button("taken", cell);
  // The button itself stays, so a quick second press would normally count. showsAnother tells the
  // UI that the cell now stands for something else, and the press is dropped as if another button
  // had appeared.
  taken->get<Button>()->onClick.add(cell, [&] { world.ui().showsAnother(*cell); });
  click(kMiddle);
  click(kMiddle);
  EXPECT_EQ(clicked, "taken ");
  world.run(0.3);
  click(kMiddle);
  EXPECT_EQ(clicked, "taken taken ");
}

TEST_F(PointerTest, EventsGoToTheNearestThatKeepsThem) {
  Witness& outer = rectangle("outer", {300, 300})->add<Witness>();
  const Ref<Object> inside = rectangle("inside", {100, 100}, {0, 0}, outer.object());
  inside->add<Image>();
  Witness& inner = inside->add<Witness>();
  // This replaces the default, so the inner one now passes on even the press and the click. The
  // outer one hears all but the release.
  inner.keeps = "up";
  click(kMiddle);
  movePointer({0, 0});
  EXPECT_EQ(inner.heard, "enter down up click leave ");
  EXPECT_EQ(outer.heard, "enter down click leave ");
}

TEST_F(PointerTest, ReleaseElsewhereIsNoClick) {
  const Ref<Object> pressed = button("pressed");
  // The text reaches 25 units to each side and its button 50, so the pointer can leave the text
  // and still be on the button.
  const Ref<Object> text = rectangle("text", {50, 30}, {0, 0}, pressed);
  text->add<Label>().takesPointer = true;
  button("other", {}, {200, 0});
  movePointer(kMiddle);
  press();
  EXPECT_TRUE(pressed->get<Button>()->isHeld());
  movePointer(kMiddle + Vec2(40, 0));  // from its text to its border
  release();
  EXPECT_EQ(clicked, "pressed ");
  press();
  movePointer(kMiddle + Vec2(200, 0));
  release();
  // The other button is under the release but never had the press, so neither of them is clicked.
  EXPECT_EQ(clicked, "pressed ");
  EXPECT_FALSE(pressed->get<Button>()->isHeld());
}

TEST_F(PointerTest, DragsScrollInsteadOfPressing) {
  const Ref<Object> area = rectangle("area", {300, 300});
  area->add<ScrollArea>();
  // The list's centre at -300 puts its upper edge at the top of the area, and the row, 300 above
  // that centre, in the middle of the screen.
  const Ref<Object> list = rectangle("list", {300, 900}, {0, -300}, area);
  const Ref<Object> row = button("row", list, {0, 300});
  Witness& witness = row->add<Witness>();
  movePointer(pointOf(row));
  press();
  movePointer(world.input().pointer() + Vec2(0, 12));
  EXPECT_EQ(list->anchoredPosition().y, -300) << "12 units are no drag yet";
  movePointer(world.input().pointer() + Vec2(0, 50));
  // The list follows the last 50 units alone. The first 12 are not made up for when the drag
  // begins.
  EXPECT_EQ(list->anchoredPosition().y, -250);
  EXPECT_EQ(witness.heard, "enter down leave up ") << "the press ended when the drag began";
  release();
  EXPECT_EQ(clicked, "");
}

TEST_F(PointerTest, NearestHandlerThatWantsItGetsTheDrag) {
  const Ref<Object> area = rectangle("area", {300, 300});
  area->add<ScrollArea>();
  const Ref<Object> list = rectangle("list", {300, 900}, {0, -300}, area);
  Witness& head = button("head", list, {0, 300})->add<Witness>();
  // The head lies nearer to the pointer than the scroll area, so the area gets nothing and the
  // list stays where it is.
  head.drags = true;
  movePointer(pointOf(head.object()));
  press();
  movePointer(world.input().pointer() + Vec2(0, 100));
  release();
  // Here the release is heard when the button really goes up, before the end of the drag. When
  // another handler takes the drag, as in the test above, it is heard at once.
  EXPECT_EQ(head.heard, "enter down leave begin drag up end ");
  EXPECT_EQ(list->anchoredPosition().y, -300);
}

TEST_F(PointerTest, CollidersHearWhereNoWidgetIs) {
  world.create("camera")->add<Camera>();
  const Ref<Object> cell = world.create("cell");
  cell->setPosition({0, 0, 20});
  cell->add<BoxCollider>().size = {4, 4, 4};
  Witness& witness = cell->add<Witness>();
  world.frame();
  click(kMiddle);
  EXPECT_EQ(witness.heard, "enter down up click ");
  EXPECT_FALSE(world.ui().pointerIsOverUi());
  button("over it");
  click(kMiddle);
  // The button takes the pointer from the collider, which hears that it has left and nothing of
  // the second click.
  EXPECT_EQ(witness.heard, "enter down up click leave ");
  EXPECT_TRUE(world.ui().pointerIsOverUi());
}

TEST_F(PointerTest, FailingHandlerLeavesTheOthers) {
  const Ref<Object> made = rectangle("button", {100, 100});
  made->add<Button>().onClick.add(made, [] { throw std::runtime_error("broken listener"); });
  made->get<Button>()->onClick.add(made, [this] { clicked = "yes"; });
  // Has to be announced before the click, because the error is reported while the listeners run.
  expectError("broken listener");
  click(made);
  EXPECT_EQ(clicked, "yes");
}

TEST_F(PointerTest, PointOfAWidgetIsWhereItCanBeSeen) {
  const Ref<Object> area = rectangle("area", {300, 300});
  area->add<ScrollArea>();
  const Ref<Object> list = rectangle("list", {300, 900}, {0, -300}, area);
  const Ref<Object> half = rectangle("half", {100, 100}, {0, 150}, list);
  const Ref<Object> out = rectangle("out", {100, 100}, {0, -300}, list);
  // Its centre now lies on the upper edge of the area, at -300 + 450 = 150. Visible is what
  // reaches from 100 to 150, and the middle of that is 125.
  half->setAnchoredPosition({0, 450});
  EXPECT_EQ(pointOf(half), kMiddle + Vec2(0, 125));
  Vec2 point;
  // At -300 - 300 = -600 it lies wholly outside the area, so there is no point to give, and the
  // result says so.
  EXPECT_FALSE(world.ui().screenPointOf(*out, point));
  area->setLocalScale({0, 0, 0});
  EXPECT_FALSE(world.ui().screenPointOf(*half, point));
}

TEST_F(PointerTest, WiderWindowShowsMoreAtTheSides) {
  world.ui().setScreen({1600, 600});  // 2880 x 1080 units
  EXPECT_TRUE(isAt(world.ui().visibleSize(), {2880, 1080}));
  const Ref<Object> beside = button("beside", {}, {-1200, 0});
  // The left edge is 1440 units from the centre, so a button at -1200 appears at 240. Pointer
  // positions count in these units, not in pixels of the window.
  EXPECT_TRUE(isAt(pointOf(beside), {240, 540}));
  click(Vec2(240, 540));
  EXPECT_EQ(clicked, "beside ");
  EXPECT_TRUE(isAt(world.ui().screenToLocal({250, 530}, *beside), {10, -10}));
}

TEST(Input, EachPressHasItsOwnFrame) {
  World world;
  Input& input = world.input();
  // All five events are queued before the first frame. Taken at once they would cancel out: the
  // press would be over before a frame could see it.
  input.movePointer({5, 5});
  input.pressButton(0, true);
  input.movePointer({50, 5});
  input.pressButton(0, false);
  input.pressButton(1, true);
  struct Frame {
    float x;
    int touches;
    bool down, held, up, rightDown;
  };
  // The first frame stops after the press, at 5. The second takes the move to 50 and the release,
  // and the touch is still listed there. The right button waits for the third and makes no touch.
  for (const Frame& expected :
       {Frame{5, 1, true, true, false, false}, Frame{50, 1, false, false, true, false},
        Frame{50, 0, false, false, false, true}, Frame{50, 0, false, false, false, false}}) {
    world.frame();
    EXPECT_EQ(input.pointer().x, expected.x);
    EXPECT_EQ(input.touches().size(), std::size_t(expected.touches));
    EXPECT_EQ(input.buttonDown(0), expected.down);
    EXPECT_EQ(input.buttonHeld(0), expected.held);
    EXPECT_EQ(input.buttonUp(0), expected.up);
    EXPECT_EQ(input.buttonDown(1), expected.rightDown);
  }
}

}  // namespace
}  // namespace eng
