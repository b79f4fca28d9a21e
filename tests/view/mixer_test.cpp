/*
 * Checks how playing voices become samples, and how single tones are made. The mixer tests change
 * the world's sound, hand it over with update() and draw samples with fill() as a device would.
 * They never advance the world's clock, so time passes only by the samples drawn, and each call
 * goes on where the last one ended.
 */
#include "engine/view/mixer.h"

#include "engine/io/files.h"
#include "engine/sound/sound_shape.h"
#include "engine/view/synthesis.h"
#include "support/world_test.h"

namespace eng {
namespace {

std::shared_ptr<const SoundShape> hum(float seconds) {
  return std::make_shared<SoundShape>(
      SoundShape{"hum", 0, {{.length = seconds, .from = 100, .volume = 0.5f, .release = 0.001f}}});
}

class MixerTest : public WorldTest {
 protected:
  /// The loudest sample of the next seconds.
  float loudest(float seconds) {
    const auto count = std::size_t(std::lround(seconds * kSampleRate));
    std::vector<float> samples(2 * count);  // left and right
    mixer.update(world.sound());
    mixer.fill(samples.data(), count);
    // The element found may be negative, as only the comparison uses absolute values, hence the
    // outer abs.
    return std::abs(*std::ranges::max_element(samples, {}, [](float sample) { return std::abs(sample); }));
  }
  Mixer mixer;
};

TEST_F(MixerTest, ASoundIsHeardOnceEvenWhenTheDeviceIsAheadOfTheGame) {
  world.sound().play(hum(0.2f), "MasterVolume", 1, false);
  EXPECT_GT(loudest(0.1f), 0.4f);
  EXPECT_GT(loudest(0.1f), 0.4f);
  EXPECT_EQ(loudest(0.1f), 0) << "the world still lists it, as its clock stands";
}

TEST_F(MixerTest, ALoopGoesOnUntilItIsStopped) {
  const int voice = world.sound().play(hum(0.1f), "MusicVolume", 1, true);
  // The next tenth of a second runs from 0.95 to 1.05 and so crosses a seam of the loop, which
  // repeats every 0.1 seconds.
  loudest(0.95f);
  EXPECT_GT(loudest(0.1f), 0.4f);
  world.sound().stop(voice);
  loudest(0.02f);  // fades, so that it doesn't crackle
  EXPECT_EQ(loudest(0.1f), 0);
}

TEST_F(MixerTest, VolumesCountWhileASoundPlays) {
  world.sound().play(hum(5), "MusicVolume", 0.5f, false);
  const float full = loudest(0.1f);
  // Skips 0.02 seconds after a change, so that samples from before it or from a fade don't count
  // as the loudest.
  const auto later = [&] {
    loudest(0.02f);
    return loudest(0.1f);
  };
  world.sound().setMixer("MusicVolume", -6);
  // -6 decibels are a factor of 10^(-6/20), about 0.501.
  EXPECT_NEAR(later(), full / 2, 0.02f);
  world.sound().setMixer("MusicVolume", -80);
  EXPECT_EQ(later(), 0);
  world.sound().setMixer("MusicVolume", 0);
  world.sound().muted = true;
  EXPECT_EQ(later(), 0);
  world.sound().muted = false;
  EXPECT_NEAR(later(), full, 0.01f);
  world.sound().setMixer("MasterVolume", -80);
  EXPECT_EQ(later(), 0) << "it is for all";
}

TEST_F(MixerTest, VoicesThatKeepTimeChangePlacesAtABar) {
  const int voice = world.sound().play(hum(4), "MusicVolume", 1, true, {.bar = 1});
  loudest(0.5f);
  world.sound().setHeard(voice, false);
  EXPECT_GT(loudest(0.49f), 0.4f) << "until the bar ends";
  loudest(0.5f);
  // The fade fills the bar from 1 to 2 seconds, and this looks at 1.49 to 1.51. Equal power leaves
  // 0.5 * cos(45°), about 0.354, where a straight fade would leave 0.25.
  EXPECT_NEAR(loudest(0.02f), 0.35f, 0.03f) << "half way, with equal power";
  loudest(0.5f);
  EXPECT_EQ(loudest(0.1f), 0);
  world.sound().setHeard(voice, true);
  // Asked for at 2.11 seconds, the voice stays silent until the bar at 3. This stops at 2.96; the
  // fade is over at 4, before the last look at 4.06.
  EXPECT_EQ(loudest(0.85f), 0);
  loudest(1.1f);
  EXPECT_GT(loudest(0.1f), 0.4f);
}

TEST_F(MixerTest, MusicLoopsWithoutAGap) {
  auto piece = std::make_shared<SoundShape>();
  piece->ogg = readFile("assets/bundles/resources/sounds/music/workshop.ogg").value();
  const std::size_t length = Recording(piece->ogg).length();
  ASSERT_EQ(length, 5'292'000u) << "36 bars of 147,000 samples";
  EXPECT_EQ(secondsOf(piece->ogg), 120);
  const int voice = world.sound().play(piece, "MusicVolume", 1, true);
  mixer.update(world.sound());
  std::vector<float> start(2 * 4000), again(start);
  mixer.fill(start.data(), 4000);
  world.sound().setHeard(voice, false);  // runs on in silence
  mixer.update(world.sound());
  std::vector<float> rest(2 * length);
  // 4000 + (length - 8000) + 4000 make one whole round, so that the samples in again are the first
  // of the second round. The voice is heard again 4000 samples before the seam, to be back at full
  // strength there.
  mixer.fill(rest.data(), length - 8000);
  world.sound().setHeard(voice, true);
  mixer.update(world.sound());
  mixer.fill(rest.data(), 4000);
  mixer.fill(again.data(), 4000);
  // Left and right alternate, so starting at 2000 leaves out the first 1000 samples of each side.
  for (std::size_t i = 2000; i < start.size(); ++i) ASSERT_NEAR(start[i], again[i], 1e-4f) << i;
}

TEST(Synthesis, ATonesPitchGlidesAndItsEndsAreSilent) {
  const std::vector<float> samples =
      synthesise({"glide", 1, {{.at = 0.2f, .length = 0.6f, .from = 200, .to = 800}}});
  ASSERT_EQ(samples.size(), std::size_t(kSampleRate));
  const auto rises = [&](float from, float to) {
    int count = 0;
    // Starts one sample late, as i - 1 would wrap around for a from of 0. A tone crosses zero
    // upwards once in each period, so the count over 0.1 seconds is a tenth of its mean pitch.
    for (auto i = std::size_t(from * kSampleRate) + 1; i < std::size_t(to * kSampleRate); ++i) {
      count += samples[i - 1] < 0 && samples[i] >= 0;
    }
    return count;
  };
  EXPECT_EQ(rises(0, 0.2f), 0);
  // The pitch grows by equal ratios, 200 * 4^(t / 0.6): about 225 on average here and 637 in the
  // later window. A straight glide would give 25 and 70 crossings and fail both.
  EXPECT_NEAR(rises(0.2f, 0.3f), 22, 2);
  EXPECT_NEAR(rises(0.65f, 0.75f), 63, 3);
  EXPECT_NEAR(samples[std::size_t(0.2f * kSampleRate) + 1], 0, 0.05f);
  EXPECT_NEAR(samples[std::size_t(0.7999f * kSampleRate)], 0, 0.01f);
}

}  // namespace
}  // namespace eng
