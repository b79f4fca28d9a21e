// Class changes: two paths of three steps, "At1" to "At3" and "Bt1" to "Bt3". A hero takes one of the paths,
// step by step, and can start over.
#pragma once

#include <string>

#include "data/records/units.h"
#include "engine/base/ordered_map.h"

namespace game {

/// 1 to 3, and 0 for a hero without a change.
int tierOf(const std::string& step);
/// Whether a hero at `now` (empty: no change yet) can take a step next.
bool isNextStep(const std::string& now, const std::string& step);
/// Whether a hero at `now` has taken a step.
bool hasTaken(const std::string& now, const std::string& step);

/// The skill that a step brings a hero: its row among those of class changes. 0: there is no such step.
int skillOfStep(const TankDataClass& hero, const std::string& step);

/// Items, by their rows, that a step takes for heroes of a class.
eng::OrderedMap<int, int> costOfStep(const TansferNeedDataClassObject& needs, int jobID,
                                     const std::string& step);
/// What all steps up to `now` have cost together.
eng::OrderedMap<int, int> costUpTo(const TansferNeedDataClassObject& needs, int jobID,
                                   const std::string& now);

}  // namespace game
