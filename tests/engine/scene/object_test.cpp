// The tree, placement, copies and pools of objects.
#include "engine/scene/object.h"

#include "engine/content/description.h"
#include "engine/scene/behaviour.h"
#include "engine/scene/pools.h"
#include "support/world_test.h"

namespace eng {
namespace {

// Has one field for each way of copying: plain values, references into and out of the copied tree,
// a list, and two that aren't copied.
class Unit : public Behaviour {
 public:
  int health = 10;
  int births = 0;
  Ref<Object> weapon, enemy;
  std::vector<Ref<Unit>> crew;
  std::function<void()> listener;

 protected:
  void created() override { ++births; }
};

// Names the fields that a copy takes over. births and listener are left out, so in a copy they
// begin with their initial values.
BEHAVIOUR(Unit) {
  FIELD(health);
  FIELD(weapon);
  FIELD(enemy);
  FIELD(crew);
}

class ObjectTest : public WorldTest {
 protected:
  // Members are initialized in this order, so root exists before its children are created.
  Ref<Object> root = world.create("root");
  Ref<Object> a = world.create("a", root), b = world.create("b", root), c = world.create("c", root);

  std::string children() {
    std::string names;
    for (int i = 0; i < root->childCount(); ++i) names += root->child(i)->name();
    return names;
  }
};

// Compares part by part with a tolerance, since turning and scaling round the floats.
void expectNear(const Vec3& value, const Vec3& expected) {
  for (int i = 0; i < 3; ++i) EXPECT_NEAR(value[i], expected[i], 1e-3f) << "part " << i;
}

TEST_F(ObjectTest, SiblingsKeepAnOrder) {
  a->setLastSibling();
  EXPECT_EQ(children(), "bca");
  a->setSiblingIndex(1);
  EXPECT_EQ(children(), "bac");
  c->setFirstSibling();
  EXPECT_EQ(children(), "cba");
  // An index beyond the end means the last place.
  b->setSiblingIndex(99);
  EXPECT_EQ(children(), "cab");
  c->setParent(a);
  EXPECT_EQ(children(), "ab");
  // find() searches the whole subtree, child() only the direct children; c now hangs below a.
  EXPECT_EQ(root->find("c"), c);
  EXPECT_FALSE(root->child("c"));
  // c is below a, so this would close a circle.
  EXPECT_THROW(a->setParent(c), std::invalid_argument);
  EXPECT_THROW(root->child(2), std::out_of_range);
}

// The root turns local z into world x and doubles it, so (0, 0, 1) lies at 10 + 2 = 12. Leaving
// the parent keeps the place, and the scale of 2 moves into a itself. Keep::Local keeps the
// numbers instead: local x = 12 becomes 24 along negative z.
TEST_F(ObjectTest, AnotherParentKeepsThePlaceOrTheValues) {
  root->setPosition({10, 0, 0});
  root->setLocalAngles({0, 90, 0});
  root->setLocalScale({2, 2, 2});
  a->setLocalPosition({0, 0, 1});
  expectNear(a->position(), {12, 0, 0});
  expectNear(a->forward(), {1, 0, 0});
  a->setParent({});
  expectNear(a->position(), {12, 0, 0});
  expectNear(a->localScale(), {2, 2, 2});
  a->setParent(root, Keep::Local);
  expectNear(a->localPosition(), {12, 0, 0});
  expectNear(a->position(), {10, 0, -24});
  root->setLocalScale({0, 0, 0});  // hidden but alive: nothing becomes infinite
  a->setPosition({1, 2, 3});
  expectNear(a->localPosition(), {0, 0, 0});
}

TEST_F(ObjectTest, AnglesComeBackAsTheyWere) {
  // At 90 degrees about x, the other two turns share an axis and many angles give the same
  // rotation; those that were set must still come back.
  for (const Vec3 angles : {Vec3(0, 0, 0), Vec3(30, 170, 80), Vec3(340, 20, 200), Vec3(90, 40, 0)}) {
    a->setLocalAngles(angles);
    const Quat turned = a->localRotation();
    expectNear(a->localAngles(), angles);
    // A quaternion and its negative are the same rotation, hence the absolute value.
    EXPECT_NEAR(std::abs(glm::dot(turned, a->localRotation())), 1, 1e-5f);
  }
  a->setPosition({0, 0, 0});
  a->lookAt({0, 0, -5});
  expectNear(a->forward(), {0, 0, -1});
  expectNear(a->localAngles(), {0, 180, 0});
}

TEST_F(ObjectTest, RectanglesHangInTheirParents) {
  root->setRect({.size = {1000, 500}});
  const Ref<Object> panel = world.create("panel", root), label = world.create("label", panel);
  // The anchors span the full width and the lower half of the root, and size adds to that: 1000 -
  // 100 = 900 and 250 + 0. The pivot (0, 0) puts the panel's position at its lower left corner.
  panel->setRect({.anchorMin = {0, 0}, .anchorMax = {1, 0.5f}, .pivot = {0, 0}, .size = {-100, 0}});
  EXPECT_EQ(panel->rectSize(), Vec2(900, 250));
  expectNear(panel->position(), {-500, -250, 0});
  // Hangs from the panel's upper right corner, which lies at (-500 + 900, -250 + 250) = (400, 0).
  label->setRect({.anchorMin = {1, 1}, .anchorMax = {1, 1}, .position = {-10, -20}});
  expectNear(label->position(), {390, -20, 0});
  // The wider root moves the panel's left edge to -600 and makes it 1100 wide, so its right edge
  // is at 500 and the label follows to 490.
  root->setRectSize({1200, 500});
  expectNear(label->position(), {490, -20, 0});
  label->setLocalPosition({8000, 0, 0});
  expectNear(label->localPosition(), {8000, 0, 0});
  // Keeps the place: -600 + 8000 = 7400, now seen from the root's center.
  label->setParent(root);
  expectNear(label->localPosition(), {7400, -250, 0});
  a->setPosition({5, 6, 7});
  a->setParent(panel);
  expectNear(a->position(), {5, 6, 7});
  EXPECT_TRUE(a->hasRect());
}

// References to things inside the copied tree must lead to their counterparts in the copy, also
// within lists, while b lies outside and stays the same. births is 1 and not 2, because the copy
// counts only its own creation.
TEST_F(ObjectTest, CopiesPointIntoThemselves) {
  Unit& unit = a->add<Unit>();
  const Ref<Object> gun = world.create("gun", a);
  unit.health = 3;
  unit.weapon = gun;
  unit.enemy = b;
  unit.crew = {gun->add<Unit>(), unit};
  unit.listener = [] {};
  gun->setActive(false);
  a->setLocalPosition({1, 2, 3});

  const Ref<Object> copy = world.copy(a, c);
  EXPECT_EQ(copy->path(), "root/c/a(Clone)");
  expectNear(copy->localPosition(), {1, 2, 3});
  const Ref<Unit> copied = copy->get<Unit>();
  EXPECT_EQ(copied->health, 3);
  EXPECT_EQ(copied->births, 1);
  EXPECT_EQ(copied->weapon, copy->child("gun"));
  EXPECT_FALSE(copied->weapon->activeSelf());
  EXPECT_EQ(copied->enemy, b);
  EXPECT_EQ(copied->crew.at(0), copied->weapon->get<Unit>());
  EXPECT_EQ(copied->crew.at(1), copied);
  EXPECT_FALSE(copied->listener);
}

TEST_F(ObjectTest, PoolsUseCopiesAgain) {
  Pools& pools = world.pools();
  a->add<Unit>();
  pools.preload("battle", a, 2);
  // A second preload fills up to two copies and doesn't add two more: with the root, there are
  // three roots.
  pools.preload("battle", a, 2);
  EXPECT_EQ(world.roots().size(), 3u);
  const Ref<Object> first = pools.take("battle", a, {1, 0, 0});
  EXPECT_TRUE(first->active());
  expectNear(first->position(), {1, 0, 0});
  first->get<Unit>()->health = 1;
  pools.giveBackAfter(first, 0.1f);
  // Returning the object early must also cancel the timed return, or that would take it from its
  // next user.
  pools.giveBack(first);
  EXPECT_FALSE(first->active());
  EXPECT_EQ(pools.take("battle", a, {2, 0, 0}, b), first);
  EXPECT_EQ(first->parent(), b);
  world.run(0.5);
  EXPECT_TRUE(pools.inUse("battle", first)) << "the timed return ended with the early one";
  // A pool doesn't reset or create anew; whoever takes an object finds it as it was left.
  EXPECT_EQ(first->get<Unit>()->health, 1);
  EXPECT_EQ(first->get<Unit>()->births, 1);

  pools.giveBackAfter(first, 0.1f);
  world.run(0.2);
  EXPECT_FALSE(pools.inUse("battle", first));
  // A copy destroyed while it lies in the pool must not be handed out again.
  first->destroy();
  world.frame();
  EXPECT_TRUE(pools.take("battle", a, {}));
  pools.giveBack(a);
  EXPECT_TRUE(a->active()) << "not from a pool";
}

}  // namespace
}  // namespace eng
