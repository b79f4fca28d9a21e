// Turns described sounds into samples.
#pragma once

#include <vector>

#include "engine/sound/recording.h"
#include "engine/sound/sound_shape.h"

namespace eng {

/// One channel; as long as the shape says. The same shape always sounds the same.
std::vector<float> synthesise(const SoundShape& shape);

}  // namespace eng
