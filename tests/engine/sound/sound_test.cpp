/*
 * One sound source is started, restarted, switched off, looped and destroyed in turn, with the
 * world's time advanced by hand between the checks.
 */
#include "engine/sound/sound.h"

#include "engine/scene/object.h"
#include "engine/sound/sound_shape.h"
#include "support/world_test.h"

namespace eng {
namespace {

class SoundTest : public WorldTest {};

TEST_F(SoundTest, SourcesPlayUntilTheirSoundEndsOrTheyStop) {
  const Ref<Object> object = world.create("bell");
  auto& source = object->add<SoundSource>();
  source.play();
  EXPECT_FALSE(source.playing()) << "has no sound yet";
  // The first tone ends at 0.1 + 0.4 = 0.5 seconds and the second at 0.2, so the whole sound lasts
  // 0.5.
  source.shape =
      std::make_shared<SoundShape>(SoundShape{.tones = {{.at = 0.1f, .length = 0.4f}, {.length = 0.2f}}});

  source.play();
  world.run(0.4);
  EXPECT_TRUE(source.playing());
  source.play();
  EXPECT_EQ(world.sound().voices().size(), 1u) << "from the start, not twice";
  // Now 0.8 seconds after the first start but 0.4 after the second, which is the one that counts.
  world.run(0.4);
  EXPECT_TRUE(source.playing());
  world.run(0.2);
  EXPECT_FALSE(source.playing());

  source.loop = source.playsAtOnce = true;
  object->setActive(false);
  source.play();
  EXPECT_FALSE(source.playing()) << "switched off";
  object->setActive(true);
  // Activation starts it through playsAtOnce, and the loop carries it past its 0.5 seconds.
  world.run(5);
  EXPECT_TRUE(source.playing());
  object->destroy();
  world.frame();
  EXPECT_TRUE(world.sound().voices().empty());
}

}  // namespace
}  // namespace eng
