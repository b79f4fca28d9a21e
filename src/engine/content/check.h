// Finds all mistakes in the sources of the bundles in one run, before players do.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/content/problem.h"

namespace eng {

/// Loads everything, as the game would with all bundles open, and looks closer at what the values stand for:
/// terms, rows, actions. Sorted by place. Needs a world.
std::vector<Problem> checkBundles(const std::string& folder);

}  // namespace eng
