// What later versions have added.
#pragma once

#include <stdexcept>

namespace eng {

/// Thrown by readers that end at the first mistake, for a name that isn't known here.
struct NoSuchField : std::invalid_argument {
  using invalid_argument::invalid_argument;
};

}  // namespace eng
