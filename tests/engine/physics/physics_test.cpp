/*
 * Tests when physics reports contacts and what its queries find. An Ear on each sphere writes the
 * contacts it hears into the fixture's heard_ list; step() and frame() advance the world and hand
 * that list over, so an expectation sees just the words of that one advance. A contact is heard
 * from both sides, and it needs a trigger among the two colliders. Several tests change or destroy
 * objects between steps or inside callbacks and check what is still told. The last one asks
 * queries without stepping at all.
 */
#include "engine/physics/physics.h"

#include "engine/scene/behaviour.h"
#include "engine/scene/object.h"
#include "support/world_test.h"

namespace eng {
namespace {

/// Writes down what it hears: "mine+other" when a contact began, "mine-other" when it ended.
class Ear final : public Behaviour {
 public:
  // Must be set before the first contact, since write() uses it unchecked; sphere() does so.
  std::vector<std::string>* heard = nullptr;
  // Does nothing by default, so contactBegan can call it without asking first.
  std::function<void(const Contact&)> onBegan = [](const Contact&) {};

 protected:
  void contactBegan(const Contact& contact) override {
    // Noted before onBegan runs, so the word stays even if that callback throws.
    write(contact, "+");
    onBegan(contact);
  }
  void contactEnded(const Contact& contact) override { write(contact, "-"); }

 private:
  void write(const Contact& contact, const char* sign) {
    heard->push_back(contact.mine.object().name() + sign + contact.other.object().name());
  }
};

using Words = std::vector<std::string>;

class PhysicsTest : public WorldTest {
 protected:
  /// An object with a sphere of radius 1 and an ear.
  Ref<Object> sphere(const std::string& name, float x, bool isTrigger = false) {
    const Ref<Object> object = world.create(name);
    object->setPosition({x, 0, 0});
    object->add<SphereCollider>().radius = 1;
    object->get<SphereCollider>()->isTrigger = isTrigger;
    object->add<Ear>().heard = &heard_;
    return object;
  }
  /// What was heard in one physics step.
  Words step() {
    world.physics().step();
    // Takes the words and leaves the list empty for the next step.
    return std::exchange(heard_, {});
  }
  Words frame() {
    world.frame();
    return std::exchange(heard_, {});
  }

  Words heard_;
};

TEST_F(PhysicsTest, ReportsContactsWhateverMadeThem) {
  const Ref<Object> parent = world.create("parent");
  const Ref<Object> a = sphere("a", 0, true);
  const Ref<Object> b = sphere("b", 5);
  b->setParent(parent);
  const auto volume = [](const Ref<Object>& object) { return object->get<SphereCollider>(); };
  EXPECT_EQ(step(), Words{});

  // Each begin makes the two meet and each end parts them. The radii add up to 2 and the centres
  // lie 5 apart, so moving b to 2 makes them just touch, which counts. A radius of 4 reaches b in
  // the same way, since 4 + 1 = 5, and a scale of 4 along y alone does too, because the largest
  // axis sets a sphere's size.
  const struct {
    const char* what;
    std::function<void()> begin, end;
  } cases[] = {
      {"the trigger moves",
       [&] {
         a->setPosition({4, 0, 0});
       },
       [&] {
         a->setPosition({0, 0, 0});
       }},
      {"the other moves",
       [&] {
         b->setPosition({2, 0, 0});
       },
       [&] {
         b->setPosition({5, 0, 0});
       }},
      {"its parent moves",
       [&] {
         parent->setPosition({-3, 0, 0});
       },
       [&] {
         parent->setPosition({0, 0, 0});
       }},
      {"it grows", [&] { volume(a)->radius = 4; }, [&] { volume(a)->radius = 1; }},
      {"its object grows",
       [&] {
         a->setLocalScale({1, 4, 1});
       },
       [&] {
         a->setLocalScale({1, 1, 1});
       }},
      {"its centre moves", [&] { volume(b)->center.x = -4; }, [&] { volume(b)->center.x = 5000; }},
  };
  for (const auto& [what, begin, end] : cases) {
    begin();
    EXPECT_EQ(step(), (Words{"a+b", "b+a"})) << what;
    // A contact that lasts is not told again.
    EXPECT_EQ(step(), Words{}) << "told once: " << what;
    end();
    EXPECT_EQ(step(), (Words{"a-b", "b-a"})) << what;
  }

  // The last case left b's centre 5000 away; this brings it back to x = 1, touching a, before the
  // switches are tried.
  volume(b)->center.x = -4;
  step();
  // Clearing the trigger flag ends the contact too, since two solid colliders report nothing.
  const struct {
    const char* what;
    std::function<void(bool on)> set;
  } switches[] = {
      {"a collider", [&](bool on) { volume(a)->setEnabled(on); }},
      {"an object", [&](bool on) { b->setActive(on); }},
      {"a parent", [&](bool on) { parent->setActive(on); }},
      {"the trigger flag", [&](bool on) { volume(a)->isTrigger = on; }},
  };
  for (const auto& [what, set] : switches) {
    set(false);
    Words ends = step();
    // The order of the ends is left open here, while that of the beginnings is checked.
    std::ranges::sort(ends);
    EXPECT_EQ(ends, (Words{"a-b", "b-a"})) << what;
    set(true);
    EXPECT_EQ(step(), (Words{"a+b", "b+a"})) << what;
  }
}

TEST_F(PhysicsTest, IgnoresSolidPairsAndItsOwnObject) {
  const Ref<Object> a = sphere("a", 0);
  // The spheres overlap, being 1.5 apart with radii of 1, but neither is a trigger.
  sphere("b", 1.5f);
  a->add<BoxCollider>().isTrigger = true;
  // Small enough to lie inside a's own sphere and to stay clear of b, which begins at x = 0.5. The
  // one overlap with a trigger is therefore within a single object.
  a->get<BoxCollider>()->size = {0.1f, 0.1f, 0.1f};
  EXPECT_EQ(step(), Words{});
}

TEST_F(PhysicsTest, ReportsEndsBeforeAnythingIsReleased) {
  sphere("a", 0, true);
  // Different ways to lose a collider, at once or later. The ears read both names when a contact
  // ends, so both objects must still exist at that moment.
  const std::function<void(Object&)> ways[] = {
      [](Object& b) { b.destroy(); },
      [](Object& b) { b.get<Collider>()->destroy(); },
      [](Object& b) { b.get<Collider>()->destroyNow(); },
      [](Object& b) {
        b.setActive(false);
        b.destroy();
      },
  };
  world.clock.setTimeScale(0);  // no physics steps come to help
  for (const auto& destroy : ways) {
    const Ref<Object> b = sphere("b", 1);
    step();
    destroy(*b);
    EXPECT_EQ(heard_, Words{}) << "never inside the operation";
    // The end comes with the frame although time stands still, and both sides hear it, b included.
    Words ends = frame();
    std::ranges::sort(ends);
    EXPECT_EQ(ends, (Words{"a-b", "b-a"}));
    // The end was told already, so a later step must not repeat it.
    EXPECT_EQ(step(), Words{});
  }
}

TEST_F(PhysicsTest, CallbacksMayChangeWhatIsReported) {
  const Ref<Object> trigger = sphere("t", 0, true);
  sphere("a", 0);
  const Ref<Object> b = sphere("b", 0), c = sphere("c", 0);
  // Acts on the first contact only, while those with b and c are still waiting to be told. The
  // spheres it adds are solid, so they bring no contacts of their own.
  trigger->get<Ear>()->onBegan = [&](const Contact& contact) {
    if (contact.other.object().name() != "a") return;
    b->get<Collider>()->destroyNow();
    c->setActive(false);
    for (int i = 0; i < 100; ++i) sphere("new", 50);  // physics' own lists grow
    throw std::runtime_error("ends this callback only");
  };
  expectError("ends this callback only");
  // The exception ends t's callback, and a still hears its side.
  EXPECT_EQ(step(), (Words{"t+a", "a+t"})) << "b and c went before their turn";
  c->setActive(true);
  // Once active again c begins a new contact, while b, whose collider is destroyed, stays silent.
  EXPECT_EQ(step(), (Words{"t+c", "c+t"}));
}

TEST_F(PhysicsTest, WhatAStepMakesStartsBeforeItsContacts) {
  class Ball final : public Behaviour {
   public:
    std::string story;

   protected:
    void started() override { story += "started "; }
    void contactBegan(const Contact&) override { story += "hit "; }
  };
  class Thrower final : public Behaviour {
   public:
    Ref<Object> ball;

   protected:
    void physicsStep() override {
      // Throws once; later steps leave the ball alone.
      if (ball) return;
      // The namespace is needed, since plain world would mean the fixture's member here.
      ball = eng::world().create("ball");
      ball->add<SphereCollider>();
      ball->add<Ball>();
    }
  };
  sphere("t", 0, true);
  auto& thrower = world.create("thrower")->add<Thrower>();
  for (int i = 0; i < 2; ++i) world.frame();  // as long as one step
  // The ball is made in the middle of a step, at the place of t. It must be started before that
  // contact reaches it.
  EXPECT_EQ(thrower.ball->get<Ball>()->story, "started hit ");
}

TEST_F(PhysicsTest, TellsATriggerOfTheOldestFirst) {
  const Ref<Object> a = sphere("a", 0), b = sphere("b", 0);
  sphere("c", 0);
  sphere("t", 0, true);
  // Switching b off and on before the first step doesn't cost it its place between a and c: the
  // order follows age, not the last activation.
  b->setActive(false);
  b->setActive(true);
  EXPECT_EQ(step(), (Words{"a+t", "t+a", "b+t", "t+b", "c+t", "t+c"}));

  // Both switches fall between two steps, so the overlap looks unbroken, yet the contact ends and
  // begins anew.
  a->setActive(false);
  a->setActive(true);
  EXPECT_EQ(step(), (Words{"a-t", "t-a", "a+t", "t+a"})) << "what came again begins again";
}

TEST_F(PhysicsTest, AnswersQueriesBetweenSteps) {
  const Ref<Object> far = sphere("far", 20), near = sphere("near", 10);
  sphere("trigger", 5, true);
  near->layer = 13;
  // A second collider on the same object, so near can be found twice.
  near->add<BoxCollider>().size = {1, 9, 1};
  // Serves both kinds of result: ray hits, which hold a collider, and plain references to
  // colliders.
  const auto names = [](const auto& found) {
    Words words;
    for (const auto& entry : found) {
      if constexpr (requires { entry.collider; }) {
        words.push_back(entry.collider->object().name());
      } else {
        words.push_back(entry->object().name());
      }
    }
    return words;
  };
  const Physics& physics = world.physics();
  // Not of length 1 on purpose: distances and limits are still measured in world units.
  const Vec3 right(2, 0, 0);

  // Reaches from x = 0.5 to 19.5, so it touches far, which begins at 19. The trigger lies inside
  // as well but is left out unless asked for.
  EXPECT_EQ(names(physics.overlapSphere({10, 0, 0}, 9.5f)), (Words{"far", "near", "near"}));
  EXPECT_EQ(names(physics.overlapSphere({10, 0, 0}, 9.5f, layerBit(13))), (Words{"near", "near"}));
  // Ends at 5.5 and 8.5, so it meets the trigger, which ends at 6, and misses near, which begins
  // at 9.
  EXPECT_EQ(names(physics.overlapSphere({7, 0, 0}, 1.5f, kAllLayers, Triggers::Include)), Words{"trigger"});

  // Sorted by distance: near's sphere at 9, its box at 9.5, then far at 19.
  EXPECT_EQ(names(physics.rayAll({0, 0, 0}, right)), (Words{"near", "near", "far"}));
  EXPECT_EQ(names(physics.rayAll({0, 0, 0}, right, 9.2f)), Words{"near"}) << "the box begins at 9.5";
  EXPECT_EQ(names(physics.rayAll({0, 0, 0}, right, 100, ~layerBit(13), Triggers::Include)),
            (Words{"trigger", "far"}));
  // At a height of 4 the ray passes over the sphere and meets the box, which reaches up to 4.5.
  const RayHit hit = physics.ray({0, 4, 0}, right);
  EXPECT_EQ(hit.collider, Ref<Collider>(near->get<BoxCollider>()));
  EXPECT_EQ(hit.point, Vec3(9.5f, 4, 0));
  EXPECT_FLOAT_EQ(hit.distance, 9.5f);

  // No step follows these changes, so the queries must notice them by themselves.
  near->setPosition({0, 50, 0});
  far->get<Collider>()->setEnabled(false);
  // A ray that meets nothing gives a hit without a collider.
  EXPECT_FALSE(physics.ray({0, 0, 0}, right).collider);
  EXPECT_EQ(names(physics.overlapSphere({0, 50, 0}, 0.1f)), (Words{"near", "near"}));
}

}  // namespace
}  // namespace eng
