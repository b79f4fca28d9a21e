/*
 * Builds small trees of rectangles, lets the world run for a frame or longer and compares where
 * the layout and scrolling components have put or sized them. Positions are measured from the
 * centre of the parent with y upwards, so the top edge of a parent 100 high lies at 50. Flow
 * settles within one frame, whereas a ScrollArea moves its content over time and needs the world
 * to run on.
 */
#include "support/ui_test.h"

namespace eng {
namespace {

class ArrangeTest : public UiTest {
 protected:
  std::vector<Vec2> positions(const Ref<Object>& parent) {
    std::vector<Vec2> all;
    for (int i = 0; i < parent->childCount(); ++i) all.emplace_back(parent->child(i)->localPosition());
    return all;
  }
};

TEST_F(ArrangeTest, FlowPlacesChildrenInOrder) {
  using enum Flow::Direction;
  using enum Flow::Place;
  struct Case {
    const char* what;
    std::function<void(Flow&)> set;
    std::vector<Vec2> positions;  ///< of children that measure 20 x 10, 20 x 10 and 40 x 20 in 100 x 100
  };
  // In the column the top edge is 50, so the first child, 10 high, has its centre at 45, the next
  // at 35, and the one 20 high at 30 - 10 = 20. At the end of a row the widths add up to 80, so
  // the first begins at 50 - 80 = -30 and is centred at -20.
  const Case cases[] = {
      {"column", [](Flow&) {}, {{0, 45}, {0, 35}, {0, 20}}},
      {"spacing may be negative", [](Flow& it) { it.spacing.y = -5; }, {{0, 45}, {0, 40}, {0, 30}}},
      {"row", [](Flow& it) { it.direction = Row, it.spacing.x = 2; }, {{-40, 0}, {-18, 0}, {14, 0}}},
      {"at the end", [](Flow& it) { it.direction = Row, it.place = End; }, {{-20, 0}, {0, 0}, {30, 0}}},
      {"grid",
       [](Flow& it) {
         // The padding leaves 90 units, room for two cells of 40, so the third child begins a new
         // row, 30 lower. Children are centred in their cells, at -45 + 20 = -25 for the first.
         it.direction = Grid, it.cell = {40, 30}, it.padding = 5;
       },
       {{-25, 30}, {15, 30}, {-25, 0}}},
      {"columns",
       [](Flow& it) {
         // Three rows of 20 make 60, which in the middle of 100 reach from 30 down to -30.
         it.direction = Grid, it.cell = {20, 20}, it.columns = 1, it.place = Middle;
       },
       {{0, 20}, {0, 0}, {0, -20}}},
  };
  for (const Case& each : cases) {
    const Ref<Object> parent = rectangle("parent", {100, 100});
    each.set(parent->add<Flow>());
    // They start at 7, 7, which is no expected position, so a flow that did nothing would be
    // noticed.
    for (const Vec2 size : {Vec2(20, 10), Vec2(20, 10), Vec2(40, 20)})
      rectangle("child", size, {7, 7}, parent);
    world.frame();
    EXPECT_EQ(positions(parent), each.positions) << each.what;
    parent->destroy();
  }
}

TEST_F(ArrangeTest, OnlyInactiveChildrenLoseTheirPlace) {
  const Ref<Object> parent = rectangle("parent", {100, 100});
  parent->add<Flow>();
  for (int i = 0; i < 3; ++i) rectangle("child", {20, 20}, {0, 0}, parent);
  parent->child(0)->setActive(false);
  parent->child(1)->setLocalScale({0, 0, 0});
  world.frame();
  // The child of scale 0 still takes the place from 50 to 30, which leaves 30 to 10 for this one.
  EXPECT_EQ(parent->child(2)->localPosition().y, 20);
  parent->child(0)->setActive(true);
  // Order among the siblings decides the place, so the former last child now has to come out on
  // top.
  parent->child(2)->setFirstSibling();
  world.frame();
  EXPECT_EQ(parent->child(0)->localPosition().y, 40);
}

TEST_F(ArrangeTest, ContentGrowsWithTheTextInside) {
  const Ref<Object> list = rectangle("list", {300, 0});
  Flow& flow = list->add<Flow>();
  flow.fits = true;
  flow.padding = 10;
  const Ref<Object> line = rectangle("line", {280, 0}, {0, 0}, list);
  // A flow without children still fits its object to the label on the same object. The list
  // outside then fits to that new height, in the same frame.
  line->add<Flow>().fits = true;
  Label& label = line->add<Label>();
  label.text = "short";
  world.frame();
  const float one = line->rectSize().y;
  EXPECT_GT(one, 24);
  // The width stays as it was set; the height is the line plus a padding of 10 above and below.
  EXPECT_EQ(list->rectSize(), Vec2(300, one + 20));
  label.text = "so long that it takes a second line";
  world.frame();
  EXPECT_EQ(line->rectSize(), Vec2(280, 2 * one));
  EXPECT_EQ(list->rectSize().y, 2 * one + 20);
}

TEST_F(ArrangeTest, ACellOfTheListDecidesOverTheLine) {
  const Ref<Object> list = rectangle("list", {300, 300});
  // The cell wants a height of 40 while the line would fit itself to its text. The cell must win,
  // or the two would resize the line in turn.
  list->add<Flow>().cell = {280, 40};
  const Ref<Object> line = rectangle("line", {280, 0}, {0, 0}, list);
  line->add<Flow>().fits = true;
  line->add<Label>().text = "a text";
  world.run(2);  // while both wanted another size, each frame took ten times as long
  EXPECT_EQ(line->rectSize(), Vec2(280, 40));
}

TEST_F(ArrangeTest, ContentComesBackIntoBounds) {
  struct Case {
    const char* what;
    Vec2 size, pivot, thrownTo, rest;
  };
  // With the pivot at the top edge, content 900 high in an area of 300 may rest between 150, where
  // its start meets the upper edge, and 900 - 150 = 750, where its end meets the lower one. A
  // position of 400 lies between these and is kept, while the content returns sideways to 0.
  const Case cases[] = {
      {"above the end", {300, 900}, {0.5f, 1}, {0, 2000}, {0, 750}},
      {"below the start", {300, 900}, {0.5f, 1}, {0, -500}, {0, 150}},
      {"aside", {300, 900}, {0.5f, 1}, {2500, 400}, {0, 400}},
      {"short content rests at its pivot", {300, 100}, {0.5f, 1}, {0, -100}, {0, 150}},
  };
  for (const Case& each : cases) {
    const Ref<Object> area = rectangle("area", {300, 300});
    area->add<ScrollArea>();
    const Ref<Object> content = rectangle("content", each.size, {0, 0}, area);
    // Sets the pivot together with the position, since the position refers to the pivot.
    content->setRect({.pivot = each.pivot, .position = each.thrownTo, .size = each.size});
    world.frame();
    EXPECT_FALSE(isAt(content->anchoredPosition(), each.rest)) << each.what << ": eases, doesn't jump";
    world.run(1);
    EXPECT_TRUE(isAt(content->anchoredPosition(), each.rest)) << each.what;
    area->destroy();
  }
}

TEST_F(ArrangeTest, ThrownContentGlidesOn) {
  const Ref<Object> area = rectangle("area", {300, 300});
  area->add<ScrollArea>();
  // The centre at -1350 puts the upper edge at -1350 + 1500 = 150, the top of the area.
  const Ref<Object> content = rectangle("content", {300, 3000}, {0, -1350}, area);
  movePointer(kMiddle);
  press();
  // Several moves, so that the content has a speed when it is released.
  for (int i = 0; i < 5; ++i) movePointer(world.input().pointer() + Vec2(0, 20));
  const float atRelease = content->anchoredPosition().y;
  release();
  world.run(2);
  EXPECT_GT(content->anchoredPosition().y, atRelease + 50);

  const float before = content->anchoredPosition().y;
  world.input().turnWheel(1);
  world.run(2);
  // One step of the wheel moves the content by 120 units, against the direction of the drag above.
  EXPECT_NEAR(content->anchoredPosition().y, before - 120, 5);

  world.input().turnWheel(-5);
  world.run(0.1);
  // Set while the wheel's movement is still under way, which has to end here instead of carrying
  // the new position off.
  content->setAnchoredPosition({0, -1350});
  world.run(1);
  EXPECT_NEAR(content->anchoredPosition().y, -1350, 1) << "a new list begins at its top";
}

}  // namespace
}  // namespace eng
