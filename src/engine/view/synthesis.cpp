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
      return 4 * std::abs(phase - 0.5f) - 1;
    case Tone::Wave::Square:
      return phase < 0.5f ? 0.6f : -0.6f;  // as loud as the others
    case Tone::Wave::Saw:
      return 1.2f * phase - 0.6f;
    case Tone::Wave::Noise:
      break;
  }
  return 0;
}

void add(const Tone& tone, std::vector<float>& samples) {
  const auto first = std::size_t(tone.at * kSampleRate);
  const auto count = std::size_t(tone.length * kSampleRate);
  const float glide =
      std::pow(tone.to / tone.from, 1 / float(count));  // for each sample, so that steps sound even
  float frequency = tone.from, phase = 0, noise = 0;
  Random random;
  for (std::size_t i = 0; i < count && first + i < samples.size(); ++i) {
    phase += frequency / kSampleRate;
    if (phase >= 1) {
      phase -= 1;
      noise = random.between(-1, 1);  // a new value each round: the frequency sets how dark the noise is
    }
    const float time = float(i) / kSampleRate;
    const float swell = std::min({1.f, time / tone.attack, (tone.length - time) / tone.release});
    const float value = tone.wave == Tone::Wave::Noise ? noise : waveAt(tone.wave, phase);
    samples[first + i] += value * swell * tone.volume;
    frequency *= glide;
  }
}

}  // namespace

std::vector<float> synthesise(const SoundShape& shape) {
  std::vector<float> samples(std::size_t(shape.duration() * kSampleRate));
  for (const Tone& tone : shape.tones) add(tone, samples);
  return samples;
}

}  // namespace eng
