// When callbacks run, and what is left of things that have ended.
#include "engine/base/event.h"
#include "engine/scene/behaviour.h"
#include "engine/scene/object.h"
#include "engine/scene/object_maker.h"
#include "support/world_test.h"

namespace eng {
namespace {

// Shared by all witnesses, as the order between objects is what the tests compare.
std::vector<std::string> calls;
std::function<void(const std::string& call)> react;

/// Writes down its callbacks with its object's name. `react` may interfere with them.
class Witness : public Behaviour {
 protected:
  void created() override { note("created"); }
  void started() override { note("started"); }
  void frame() override { note("frame"); }

 private:
  // Writes the call down before reacting, so calls caused by the reaction come after it in the
  // list.
  void note(const std::string& what) {
    calls.push_back(object().name() + " " + what);
    // Hands over a copy, because a reaction may add calls and so move the strings in the list.
    if (react) react(std::string(calls.back()));
  }
};

using Calls = std::vector<std::string>;

class LifeTest : public WorldTest {
 protected:
  LifeTest() {
    // Both are global and outlast a test; an old reaction would refer to variables of a test that
    // is over.
    calls.clear();
    react = {};
  }
  Ref<Object> make(const std::string& name, const Ref<Object>& parent = {}) {
    const Ref<Object> object = world.create(name, parent);
    object->add<Witness>();
    return object;
  }
  /// The calls since the last time.
  Calls taken() { return std::exchange(calls, {}); }
};

// Creation is told at once, even outside a frame. What is made while others start still starts and
// gets its frame in the same round, as b does; what is made during the frame calls, as c is, waits
// for the next round to start.
TEST_F(LifeTest, CallbacksComeInOrder) {
  make("a");
  react = [&](const std::string& call) {
    if (call == "a started") make("b");
    if (call == "a frame") make("c"), react = {};
  };
  EXPECT_EQ(taken(), Calls({"a created"}));
  world.frame();
  EXPECT_EQ(taken(), Calls({"a started", "b created", "b started", "a frame", "c created", "b frame"}));
  world.frame();
  EXPECT_EQ(taken(), Calls({"c started", "a frame", "b frame", "c frame"}));
}

// The first activation of the object brings created(), even with the behaviour disabled; started()
// waits until it is enabled too. Switching the object off and on again later brings neither a
// second time, so the last two frames add just one "lid frame".
TEST_F(LifeTest, InactiveObjectsWaitForTheirFirstActivation) {
  const Ref<Object> box = world.create("box");
  box->setActive(false);
  const Ref<Object> lid = make("lid", box);
  lid->get<Witness>()->setEnabled(false);
  world.frame();
  EXPECT_EQ(taken(), Calls());
  box->setActive(true);
  world.frame();
  EXPECT_EQ(taken(), Calls({"lid created"}));
  lid->get<Witness>()->setEnabled(true);
  world.frame();
  lid->setActive(false);
  world.frame();
  lid->setActive(true);
  world.frame();
  EXPECT_EQ(taken(), Calls({"lid started", "lid frame", "lid frame"}));
}

// The reaction to a's frame changes those still to be called. b and c must be left out, while d,
// switched off and on again, still gets exactly one call.
TEST_F(LifeTest, CallbacksMayChangeWhatIsBeingCalled) {
  make("a");
  const Ref<Object> b = make("b"), c = make("c"), d = make("d");
  world.frame();
  taken();
  react = [&](const std::string& call) {
    if (call != "a frame") return;
    b->setActive(false);
    c->get<Witness>()->destroyNow();
    d->setActive(false);
    d->setActive(true);
  };
  world.frame();
  EXPECT_EQ(taken(), Calls({"a frame", "d frame"}));
}

// destroy() marks the whole subtree as ending but leaves names, parents and components usable
// until the frame is over. A Ref that was never set isn't gone: that word is kept for things that
// existed and ended.
TEST_F(LifeTest, DestroyedThingsStayUntilTheEndOfTheFrame) {
  const Ref<Object> parent = world.create("parent"), child = make("child", parent), other = make("other");
  const Ref<Witness> part = child->get<Witness>();
  parent->destroy();
  EXPECT_TRUE(child->ending());
  EXPECT_EQ(part->object().path(), "parent/child");
  world.frame();
  EXPECT_TRUE(parent.gone() && child.gone() && part.gone());
  EXPECT_FALSE(Ref<Object>().gone());
  EXPECT_NE(other, child);
  EXPECT_EQ(world.roots().size(), 1u);
  EXPECT_THROW(child->name(), Absent);
}

// The first witness ends before any frame and so never starts, and get() then finds the second.
// That one ends itself in its first frame call, so the remaining frames of the 0.1 s add nothing.
TEST_F(LifeTest, WhatIsDestroyedAtOnceNeverStarts) {
  const Ref<Object> object = make("a");
  const Ref<Witness> first = object->get<Witness>();
  first->destroyNow();
  EXPECT_FALSE(first);
  Witness& second = object->add<Witness>();
  EXPECT_EQ(object->get<Witness>(), Ref<Witness>(second));
  react = [&](const std::string& call) {
    if (call == "a frame") object->get<Witness>()->destroyNow();
  };
  world.run(0.1);
  EXPECT_EQ(taken(), Calls({"a created", "a created", "a started", "a frame"}));
  EXPECT_TRUE(object->components().empty());
}

// Using an unset Ref throws inside a's callback. The world reports it with the object's path and
// the behaviour's name and goes on to b.
TEST_F(LifeTest, AFailingCallbackEndsAlone) {
  make("a", world.create("parent"));
  make("b");
  const Ref<Object> missing;
  react = [&](const std::string& call) {
    if (call == "a frame") missing->destroy();
  };
  expectError("parent/a (Witness): Object was never set");
  world.frame();
  EXPECT_EQ(taken().back(), "b frame");
}

// A running event calls those who were listening when it began: b is still heard after clear(),
// and the new listener only from the next event on. The exception ends one listener's call and not
// the event. Once a is destroyed, its listener stays silent.
TEST_F(LifeTest, ListenersChangeTheirListWhileItRuns) {
  const Ref<Object> a = world.create("a"), b = world.create("b");
  Event<int> event;
  std::string heard;
  event.add(a, [&](int value) {
    heard += "a" + std::to_string(value);
    event.clear();
    event.add(a, [&](int) { heard += "new"; });
    throw std::runtime_error("torn");
  });
  event.add(b, [&](int) { heard += "b"; });
  expectError("a: torn");
  event(1);
  EXPECT_EQ(heard, "a1b");
  event(2);
  EXPECT_EQ(heard, "a1bnew");
  a->destroy();
  world.frame();
  event(3);
  EXPECT_EQ(heard, "a1bnew");
}

TEST_F(LifeTest, ASceneReplacesAnotherAsAWhole) {
  const Ref<Object> old = make("old"), kept = make("kept", world.create("lost"));
  kept->keepAlive();
  world.frame();
  taken();
  // By the first creation callback the old scene must be gone and all new roots must be in place,
  // not only those created so far.
  react = [&](const std::string& call) {
    if (call != "first created") return;
    EXPECT_TRUE(old.gone());
    EXPECT_TRUE(world.find("second"));
  };
  // The loader builds its roots outside the world and hands them over in the list; its result
  // tells whether loading succeeded.
  const auto load = world.loadScene("Lobby", [](std::vector<Ref<Object>>& roots) {
    for (const char* name : {"first", "second"}) {
      roots.push_back(ObjectMaker::makeRoot(name));
      roots.back()->add<Witness>();
    }
    return true;
  });
  while (!load->done) world.frame();
  const Calls atLoad = taken();
  // Loading may take several frames, in which the other witnesses still write, so only the last
  // two calls are compared.
  EXPECT_EQ(Calls(atLoad.end() - 2, atLoad.end()), Calls({"first created", "second created"}));
  EXPECT_EQ(world.sceneName(), "Lobby");
  world.frame();
  EXPECT_EQ(taken(), Calls({"first started", "second started", "kept frame", "first frame", "second frame"}));

  // A load that fails is also done, or this loop wouldn't end, and it leaves the present scene as
  // it was.
  const auto failing = world.loadScene("Nowhere", [](auto&) { return false; });
  while (!failing->done) world.frame();
  EXPECT_TRUE(failing->failed);
  EXPECT_TRUE(world.find("first"));
}

}  // namespace
}  // namespace eng
