// What there is to see in the world, as pictures to draw.
#pragma once

#include "engine/view/painter3d.h"

namespace eng {

class World;

/// Collects the models, effects and light of all active objects outside the interface, moved as their
/// animators show them. Returns false when no camera works.
bool lookAtScene(const World& world, Picture& to);

/// Collects the effects that play on the canvases.
void lookAtCanvases(World& world, Picture& to);

}  // namespace eng
