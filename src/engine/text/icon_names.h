// What icons are called, to find what a wrong name meant.
#pragma once

#include <string>
#include <vector>

namespace eng {

/// Of our own shapes and of the icon font.
std::vector<std::string> iconNames();

}  // namespace eng
