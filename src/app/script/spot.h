// Where a script points. Written as
//   btn_ok              the topmost widget of that name, or a thing of the scene
//   btn_ok in UI_Pop    the same, somewhere below UI_Pop
//   cell 3              cell_3, or number 3 of those named "cell", counted from 0
//   640,360             a place on a picture of 1280 x 720, from the upper left corner
// Copies go by the name of what they were copied from.
#pragma once

#include <optional>
#include <span>
#include <string>

#include "game.h"

namespace game {

using Words = std::span<const std::string>;

struct Spot {
  Ref<Object> object;  ///< absent for a place
  Vec2 point{0, 0};    ///< its middle, in canvas units from the lower left corner
};

/// Nothing when it isn't to be seen.
std::optional<Spot> findSpot(Words target);
/// Throws an error that says why it isn't to be seen.
Spot seenSpot(Words target);
/// Throws an error that says why the player can't press it: hidden, covered or switched off.
Spot pressableSpot(Words target);
bool canBePressed(Words target);

}  // namespace game
