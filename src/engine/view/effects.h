// What effects look like at each moment.
#pragma once

#include <vector>

#include "engine/view/painter3d.h"
#include "engine/view/sprites.h"

namespace eng {

/// Adds the sprites of an effect at its age, turned to a camera.
void addEffect(const DrawnEffect& effect, const Mat4& camera, std::vector<Sprite3d>& to);

}  // namespace eng
