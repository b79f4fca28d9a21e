// Turns described sounds into samples.
#pragma once

#include <vector>

#include "engine/sound/sound_shape.h"

namespace eng {

inline constexpr int kSampleRate = 44100;

/// One channel; as long as the shape says. The same shape always sounds the same.
std::vector<float> synthesise(const SoundShape& shape);

}  // namespace eng
