/*
 * Builds a sound by adding its tones into one buffer, so tones that overlap are mixed. Each tone
 * runs an oscillator whose phase advances sample by sample while the frequency glides, and an
 * envelope shapes its loudness. The sum isn't limited here, so loud tones that overlap can go
 * beyond 1.
 */
#include "engine/view/synthesis.h"

#include "engine/base/random.h"

namespace eng {
namespace {

/// `phase` counts rounds, from 0 to below 1.
float waveAt(Tone::Wave wave, float phase) {
  switch (wave) {
    case Tone::Wave::Sine:
      return std::sin(phase * 6.2831853f);
    case Tone::Wave::Triangle:
      // Starts at 1, passes 0 at a quarter and reaches -1 at half a round.
      return 4 * std::abs(phase - 0.5f) - 1;
    case Tone::Wave::Square:
      return phase < 0.5f ? 0.6f : -0.6f;  // as loud as the others
    case Tone::Wave::Saw:
      return 1.2f * phase - 0.6f;
    case Tone::Wave::Noise:
      // Noise doesn't follow from the phase: add() keeps a random value for it and doesn't ask
      // here.
      break;
  }
  return 0;
}

// Adds to what is there and leaves out what would lie beyond the end of the buffer.
void add(const Tone& tone, std::vector<float>& samples) {
  const auto first = std::size_t(tone.at * kSampleRate);
  const auto count = std::size_t(tone.length * kSampleRate);
  // A factor for each sample makes equal steps for the ear.
  const float glide = tone.to > 0 ? std::pow(tone.to / tone.from, 1 / float(count)) : 1;
  // Without a release of its own a tone fades over its whole length.
  const float release = tone.release > 0 ? tone.release : tone.length;
  float frequency = tone.from, phase = 0, noise = 0;
  Random random;
  for (std::size_t i = 0; i < count && first + i < samples.size(); ++i) {
    phase += frequency / kSampleRate;
    if (phase >= 1) {
      // Takes off one round instead of starting at 0: the rest carries over, and the pitch stays
      // exact although a round is seldom a whole number of samples.
      phase -= 1;
      noise = random.between(-1, 1);  // once a round: low frequencies make dark noise
    }
    const float time = float(i) / kSampleRate;
    // The small share keeps an attack of 0 from dividing by zero; the tone then starts at full
    // loudness. With an attack of 0.01 it starts at about 0.05 and is full after 0.01 seconds.
    const float rise = std::min(1.f, (time + 0.0005f) / (tone.attack + 0.0005f));
    // Stays at 1 until the release begins, then falls to 0 at the end. It is squared below: with a
    // length of 1 and a release of 0.2, at 0.9 seconds half is left, which gives a quarter of the
    // volume.
    const float fall = std::min(1.f, (tone.length - time) / release);
    const float value = tone.wave == Tone::Wave::Noise ? noise : waveAt(tone.wave, phase);
    samples[first + i] += value * tone.volume * rise * fall * fall;
    // From 200 to 800 the tone passes 400 halfway, one octave on each side.
    frequency *= glide;
  }
}

}  // namespace

// The buffer starts as silence, which the adding relies on.
std::vector<float> synthesise(const SoundShape& shape) {
  std::vector<float> samples(std::size_t(shape.duration() * kSampleRate));
  for (const Tone& tone : shape.tones) add(tone, samples);
  return samples;
}

}  // namespace eng
