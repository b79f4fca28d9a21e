// JSON values by name only: include <nlohmann/json.hpp> in source files that work with them.
#pragma once
#include <nlohmann/json_fwd.hpp>

namespace eng {
/// Keeps its members in the order they were written, which the game relies on.
using Json = nlohmann::ordered_json;
}  // namespace eng
