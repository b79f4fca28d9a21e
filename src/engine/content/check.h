// Finds all mistakes in the sources of the bundles in one run, before players do.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/content/problem.h"

namespace eng {

/// Names of the bundles below a folder of sources, such as "com/data". A bundle is a folder that holds
/// "templates", "scenes", "tables" or others of its kinds.
std::vector<std::string> findBundles(const std::string& folder);

/// Loads everything, as the game would with all bundles open, and looks closer at what the values stand for:
/// terms, rows, actions. Sorted by place. Needs a world.
std::vector<Problem> checkBundles(const std::string& folder);

}  // namespace eng
