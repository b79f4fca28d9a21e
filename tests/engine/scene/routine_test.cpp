/*
 * Checks how long routines wait, where in a frame they go on, and how they end: by themselves, by
 * being stopped, with their owner or by an exception. A Host starts them and the world's frames
 * drive them; starting one runs it up to its first wait that isn't already met. The tests compare
 * counts of frames or a string to which the routines add marks.
 */
#include "engine/base/finally.h"
#include "engine/scene/behaviour.h"
#include "engine/scene/object.h"
#include "support/world_test.h"

namespace eng {
namespace {

class Host : public Behaviour {
 public:
  std::function<void()> atFrame;

 protected:
  void frame() override {
    if (atFrame) atFrame();
  }
};

class RoutineTest : public WorldTest {
 protected:
  Ref<Object> object = world.create("host");
  Ref<Host> host = object->add<Host>();

  /// Frames until the routine has ended.
  int framesOf(const RoutineHandle& routine) {
    // A routine that ends within start() counts as 0 frames.
    int frames = 0;
    for (; routine.running(); ++frames) world.frame();
    return frames;
  }
};

Routine several(int count, Wait wait) {
  for (int i = 0; i < count; ++i) co_await wait;
}

TEST_F(RoutineTest, WaitsTakeTheirTime) {
  // One second has 60 frames. Time left over from a wait counts for the next: 40 * 0.105 s = 4.2
  // s, or 252 frames, where rounding each wait up to 7 frames would give 280. At scale 1.2 a frame
  // is 1.2 / 60 = 0.02 s of game time, and the physics makes one step in each.
  struct {
    const char* name;
    float timeScale;
    std::function<Routine()> routine;
    int frames;
  } const cases[] = {
      {"nothing", 1, [] { return several(0, nextFrame()); }, 0},
      {"next frame", 1, [] { return several(3, nextFrame()); }, 3},
      {"0.6 s", 1, [] { return several(1, seconds(0.6f)); }, 36},
      {"waits add up", 1, [] { return several(40, seconds(0.105f)); }, 252},
      {"at any speed", 2.8f, [] { return several(40, seconds(0.105f)); }, 90},
      {"also those shorter than a frame", 1, [] { return several(300, seconds(0.002f)); }, 36},
      {"no time is a frame", 1, [] { return several(2, seconds(0)); }, 2},
      {"faster game", 2, [] { return several(1, seconds(0.6f)); }, 18},
      {"real time", 2, [] { return several(1, realSeconds(0.6f)); }, 36},
      {"real time while the game stands", 0, [] { return several(2, realSeconds(0.1f)); }, 12},
      {"physics steps", 1.2f, [] { return several(5, nextStep()); }, 5},
      {"met condition", 1, [] { return several(9, until([] { return true; })); }, 0},
  };
  for (const auto& it : cases) {
    SCOPED_TRACE(it.name);
    world.clock.setTimeScale(it.timeScale);
    EXPECT_EQ(framesOf(host->start(it.routine())), it.frames);
  }
  // With game time standing still, even the shortest wait in game seconds never ends.
  world.clock.setTimeScale(0);
  const RoutineHandle standing = host->start(several(1, seconds(0.01f)));
  world.run(1);
  EXPECT_TRUE(standing.running());
}

TEST_F(RoutineTest, StepsHaveTheirPlaceInTheFrame) {
  std::string order;
  // The captures live in this lambda and not in the coroutine, so it must outlive the routines;
  // mark and wait are copied into each of them.
  const auto routine = [&](std::string mark, Wait wait) -> Routine {
    for (int i = 0; i < 2; ++i) {
      co_await wait;
      order += mark;
    }
  };
  bool open = false;
  host->atFrame = [&] { order += "|"; };
  host->start(routine("e", frameEnd()));
  host->start(routine("n", nextFrame()));
  host->start(routine("u", until([&] { return open; })));
  world.frame();
  open = true;
  world.frame();
  // The order within a frame is the frame callback, nextFrame, conditions, frameEnd, whatever was
  // started first. Once open, the condition lets both of its waits pass in the same frame.
  EXPECT_EQ(order, "|ne|nuue");
}

TEST_F(RoutineTest, OneMayStopItselfAndGoOnToItsNextWait) {
  std::string order;
  RoutineHandle self, next;
  self = host->start([&]() -> Routine {
    const Finally freed(*host, [&] { order += "freed "; });
    // Lets start() return first, so that self holds the handle when it is read below.
    co_await nextFrame();
    // Stopping can't cut off code that is running: the routine counts as ended at once but goes on
    // to its next wait, where its locals are freed.
    host->stopRoutines();
    order += "stopped ";
    EXPECT_FALSE(self.running());
    next = host->start(several(2, nextFrame()));
    co_await nextFrame();
    order += "never ";
  });
  world.run(0.1);
  EXPECT_EQ(order, "stopped freed ");
  EXPECT_FALSE(next.running());
}

// Disabling the behaviour leaves its routines running, but deactivating the object ends them, and
// one started then ends at once. Delayed calls survive that and end only with the behaviour
// itself.
TEST_F(RoutineTest, EndsWithItsOwner) {
  bool called = false;
  const auto running = [&] { return host->start(several(99, nextFrame())); };
  RoutineHandle routine = running();
  host->later(0.1f, [&] { called = true; });
  host->setEnabled(false);
  EXPECT_TRUE(routine.running());
  object->setActive(false);
  EXPECT_FALSE(routine.running());
  EXPECT_FALSE(running().running());
  world.run(0.2);
  EXPECT_TRUE(called) << "delayed calls also happen on inactive objects";

  object->setActive(true);
  called = false;
  host->later(0.1f, [&] { called = true; });
  routine = host->start([this]() -> Routine {
    co_await nextFrame();
    // Comes a frame after the start, well before the delayed call is due, so that call must be
    // dropped.
    host->destroyNow();
    EXPECT_FALSE(host);
    co_await nextFrame();
    ADD_FAILURE();
  });
  world.run(0.2);
  EXPECT_FALSE(routine.running());
  EXPECT_FALSE(called);
}

// A routine's exception is reported and ends that routine alone; those waiting for it go on as if
// it had finished. A condition that throws belongs to the waiting routine itself, so there the
// waiting one ends.
TEST_F(RoutineTest, WhoAwaitsAFailedOneGoesOn) {
  const auto failing = []() -> Routine {
    co_await nextFrame();
    throw std::runtime_error("torn");
  };
  const RoutineHandle alone = host->start(failing());
  std::string order;
  host->start([&]() -> Routine {
    co_await ended(alone);
    order += "first ";
    co_await failing();
    order += "second ";
    co_await until([]() -> bool { throw std::runtime_error("no answer"); });
    order += "never ";
  });
  expectError("host (Host): torn");
  expectError("host (Host): torn");
  expectError("host (Host): no answer");
  world.run(0.1);
  EXPECT_EQ(order, "first second ");
}

}  // namespace
}  // namespace eng
