/*
 * Plays small clips on an Animator and checks which events they call, in what order and when
 * states change. The fixture builds a unit with a Relay and, below it, a model with the Animator.
 * An event "Hit" reaches the Relay, which notes its argument in `calls`. `pass` advances the
 * Animator by hand and takes the notes away, so an expectation sees just the events of its own
 * span of time.
 */
#include "engine/anim/animator.h"

#include "engine/content/description.h"
#include "engine/scene/behaviour.h"
#include "engine/scene/object.h"
#include "support/world_test.h"

namespace eng {
namespace {

std::vector<std::string> calls;
// Runs inside an event, while `advance` is still at work; a test can change the Animator there in
// the middle of a clip.
std::function<void(const std::string&)> onCall;

/// The actions that clips call.
class Relay final : public Behaviour {
 public:
  void Hit(std::string with) {
    // Noted before `onCall` runs, so an event that ends the state is itself in the list.
    calls.push_back(with);
    if (onCall) onCall(with);
  }
};

BEHAVIOUR(Relay) {
  ACTION(Hit);
}

using Calls = std::vector<std::string>;

class AnimatorTest : public WorldTest {
 protected:
  // The members below are made before this body runs, so unit and model exist. `onCall` is reset
  // because it may refer to locals of a test that has ended.
  AnimatorTest() {
    calls.clear();
    onCall = nullptr;
    unit_->add<Relay>();
    // "Attack" goes on to "Idle" without a trigger when it ends, while "Dead" belongs to the
    // controller and leads to "Fall" from whatever state is playing.
    animator().controller = std::make_shared<AnimatorController>(AnimatorController{
        .name = "unit",
        .states = {{.name = "Idle", .length = 1, .loop = true, .transitions = {{"Atk", "Attack"}}},
                   {.name = "Attack",
                    .length = 1,
                    .events = {{0, "Hit", "swing"}, {0.25f, "Hit", "shot"}, {1, "Hit", "end"}},
                    .transitions = {{"", "Idle"}}},
                   {.name = "Walk", .length = 0.5f, .loop = true, .events = {{0.25f, "Hit", "step"}}},
                   {.name = "Show",
                    .length = 0.5f,
                    .events = {{0, "on", "card"}, {0.1f, "off", "nobody"}, {0.2f, "Hit", "shown"}}},
                   {.name = "Fall"}},
        .transitions = {{"Dead", "Fall"}}});
  }

  Animator& animator() { return *model_->get<Animator>(); }
  const std::string& state() { return animator().clip()->name; }
  /// What the clips called during so many seconds.
  Calls pass(float seconds) {
    animator().advance(seconds);
    return std::exchange(calls, {});
  }

  Ref<Object> unit_ = world.create("unit");
  // Must stand after `unit_`: members are initialised in the order of their declaration, and the
  // model is created below the unit.
  Ref<Object> model_ = [this] {
    const Ref<Object> model = world.create("model", unit_);
    model->add<Animator>();
    return model;
  }();
};

TEST_F(AnimatorTest, CallsEachEventOnceHoweverLongAFrameIs) {
  animator().play("Attack");
  EXPECT_EQ(pass(0.01f), Calls{"swing"});
  // The time is 0.24 now, just short of the shot at 0.25.
  EXPECT_EQ(pass(0.23f), Calls{});
  EXPECT_EQ(pass(0.01f), Calls{"shot"});
  EXPECT_EQ(pass(1), Calls{"end"});
  EXPECT_EQ(state(), "Idle") << "by itself at the clip's end";

  animator().play("Attack");
  // One second for the whole "Attack", then half a second in "Idle", which is one second long:
  // hence 0.5 below.
  EXPECT_EQ(pass(1.5f), (Calls{"swing", "shot", "end"}));
  EXPECT_FLOAT_EQ(animator().normalizedTime(), 0.5f) << "of the state that followed";

  animator().play("Walk");
  // The clip lasts 0.5 seconds, so these are three rounds with a step in each. normalizedTime
  // counts finished rounds and gives 3, not 0.
  EXPECT_EQ(pass(1.5f), (Calls{"step", "step", "step"}));
  EXPECT_FLOAT_EQ(animator().normalizedTime(), 3);
}

TEST_F(AnimatorTest, AnEventThatLeavesTheStateEndsItsEvents) {
  // Each way is taken within "swing" at time 0. The same `advance` covers 0.3 seconds and would
  // otherwise reach "shot" at 0.25. destroyNow must come last, as the loop can't go on without the
  // Animator.
  const std::function<void()> ways[] = {
      [&] { animator().play("Idle"); },
      [&] { animator().setTrigger("Dead"); },
      [&] { animator().controller = nullptr; },
      [&] { animator().setEnabled(false); },
      [&] { animator().speed = 0; },
      [&] { animator().destroyNow(); },
  };
  for (const auto& leave : ways) {
    const auto controller = animator().controller;
    animator().play("Attack");
    onCall = [&](const std::string& with) {
      if (with == "swing") leave();
    };
    Animator& same = animator();
    same.advance(0.3f);
    EXPECT_EQ(std::exchange(calls, {}), Calls{"swing"});
    if (!model_->get<Animator>()) break;
    // Undoes what the way out may have changed, so that the next one starts from a running
    // Animator.
    same.speed = 1;
    same.controller = controller;
    same.setEnabled(true);
  }
}

TEST_F(AnimatorTest, TriggersStaySetUntilUsed) {
  animator().setTrigger("Atk");
  // No transition waits for this name, so it isn't kept.
  animator().setTrigger("Unknown");
  EXPECT_TRUE(animator().triggerIsSet("Atk"));
  EXPECT_FALSE(animator().triggerIsSet("Unknown"));
  animator().speed = 0;
  EXPECT_EQ(pass(1), Calls{}) << "frozen";
  EXPECT_EQ(state(), "Idle");
  animator().speed = 2;
  // The waiting trigger starts "Attack" at once; 0.2 seconds at double speed are 0.4 of the clip,
  // past "shot" and before "end".
  EXPECT_EQ(pass(0.2f), (Calls{"swing", "shot"})) << "twice as fast";
  EXPECT_FALSE(animator().triggerIsSet("Atk"));

  animator().setTrigger("Atk");
  pass(0.1f);
  EXPECT_TRUE(animator().triggerIsSet("Atk")) << "this state has no use for it";
  animator().resetTrigger("Atk");
  animator().setTrigger("Dead");
  pass(0.1f);
  EXPECT_EQ(state(), "Fall") << "from any state";
}

TEST_F(AnimatorTest, SwitchesDescendantsAndGoesOnAfterAMistake) {
  const Ref<Object> card = world.create("card", model_);
  card->setActive(false);
  animator().play("Show");
  // "off" names an object that doesn't exist. This is reported, and "shown" at 0.2 is still
  // called.
  expectError("Object");
  EXPECT_EQ(pass(5), Calls{"shown"});
  EXPECT_TRUE(card->active());
  EXPECT_FLOAT_EQ(animator().normalizedTime(), 1) << "stays at its end";

  // Switching the model off and on starts the controller again from its first state.
  model_->setActive(false);
  model_->setActive(true);
  EXPECT_EQ(state(), "Idle");
}

TEST_F(AnimatorTest, RunsInRealTimeUnderACanvasOnly) {
  const Ref<Object> widget = world.create("widget", world.create("canvas"));
  widget->setRect({});
  widget->add<Animator>().controller = animator().controller;
  world.clock.setTimeScale(0);
  world.run(0.25);
  EXPECT_NEAR(widget->get<Animator>()->clipTime(), 0.25, 1e-4);
  EXPECT_EQ(animator().clipTime(), 0);
  // The widget ignores the scale and adds 0.25 to its 0.25; the model stood still before and now
  // gets 0.25 twice as fast. Both arrive at 0.5.
  world.clock.setTimeScale(2);
  world.run(0.25);
  EXPECT_NEAR(widget->get<Animator>()->clipTime(), 0.5, 1e-4);
  EXPECT_NEAR(animator().clipTime(), 0.5, 1e-4);
}

}  // namespace
}  // namespace eng
