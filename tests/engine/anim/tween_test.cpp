/*
 * Checks movements started by functions on an object, and the Tween component that content uses.
 * The tests let the world's time run and compare values at moments where they are easy to work
 * out. `end_` counts the tweens that told their end, which shows the ones that stopped silently
 * too.
 */
#include "engine/anim/tween.h"

#include "engine/look/look.h"
#include "engine/scene/object.h"
#include "support/world_test.h"

namespace eng {
namespace {

class TweenTest : public WorldTest {
 protected:
  Ref<Object> object_ = world.create("object");
  int ended_ = 0;
  std::function<void()> end_ = [this] { ++ended_; };
};

TEST_F(TweenTest, MovesFromWhereTheObjectIsAndTellsItsEnd) {
  object_->setPosition({1, 0, 0});
  tweenLocalPosition(*object_, {3, 0, 0}, 1, Ease::Linear, end_);
  // Lasts half as long as the movement, so at 0.5 seconds this one has ended and x is halfway from
  // 1 to 3.
  tweenScale(*object_, {0, 0, 0}, 0.5f, Ease::OutBack, end_);
  world.run(0.5);
  EXPECT_NEAR(object_->position().x, 2, 1e-3);
  EXPECT_EQ(object_->localScale(), Vec3(0));
  EXPECT_EQ(ended_, 1);

  tweenPosition(*object_, {2, 9, 0}, 0.1f, Ease::In, end_);
  world.run(2);
  EXPECT_EQ(object_->position(), Vec3(2, 9, 0)) << "the later movement replaced the earlier one";
  // Two and not three: the movement that was replaced didn't call its end.
  EXPECT_EQ(ended_, 2);
}

TEST_F(TweenTest, EndsSilentlyWithItsObject) {
  const Ref<Object> switchedOff = world.create("switched off"), stopped = world.create("stopped");
  for (const Ref<Object>& object : {object_, switchedOff, stopped}) {
    tweenLocalPosition(*object, {6, 0, 0}, 1, Ease::Linear, end_);
  }
  world.run(0.5);
  object_->destroy();
  switchedOff->setActive(false);
  stopTweens(*stopped);
  // Switching off puts the object at its goal at once, yet without a call of `end_`. The stopped
  // one stays where it was, at 3.
  EXPECT_EQ(switchedOff->localPosition(), Vec3(6, 0, 0));
  // A place away from the path, so that a tween still living in the object or in its copy would
  // show.
  switchedOff->setLocalPosition({1, 1, 1});
  switchedOff->setActive(true);
  const Ref<Object> copy = world.copy(switchedOff);
  world.run(1);
  EXPECT_EQ(switchedOff->localPosition(), Vec3(1, 1, 1));
  EXPECT_EQ(copy->localPosition(), Vec3(1, 1, 1));
  EXPECT_NEAR(stopped->localPosition().x, 3, 1e-3);
  EXPECT_EQ(ended_, 0);
}

TEST_F(TweenTest, ContentsTweensRestartPauseAndLoop) {
  object_->add<Model>();
  auto& tween = object_->add<Tween>();
  tween.what = Tween::What::Alpha;
  tween.from = Vec3(0);
  tween.to = Vec3(1);
  tween.duration = 1;
  tween.ease = Ease::Linear;
  tween.restart();
  const auto alphaAfter = [&](double seconds) {
    world.run(seconds);
    return object_->get<Model>()->tint.a;
  };
  EXPECT_NEAR(alphaAfter(0.25), 0.25, 1e-3);
  tween.setPaused(true);
  EXPECT_NEAR(alphaAfter(0.25), 0.25, 1e-3);
  tween.setPaused(false);
  // Long past the end the value stays at `to`.
  EXPECT_EQ(alphaAfter(5), 1);
  EXPECT_FALSE(tween.running());
  object_->setActive(false);
  object_->setActive(true);
  EXPECT_NEAR(alphaAfter(0.5), 0.5, 1e-3) << "switching it on begins again";
  tween.loop = true;
  // 0.5 and 0.75 make 1.25: a quarter of the way back from 1. One second more makes 2.25, a
  // quarter of the way up again.
  EXPECT_NEAR(alphaAfter(0.75), 0.75, 1e-3) << "on its way back";
  EXPECT_NEAR(alphaAfter(1), 0.25, 1e-3);
}

}  // namespace
}  // namespace eng
