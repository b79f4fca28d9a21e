// What player scripts and tests see of the game: one JSON document, to which each feature adds a part.
#pragma once

#include <functional>
#include <string>

#include "engine/base/json.h"

namespace eng {

/// Make a static one in the source file of what it describes:
///   const StatePart battle("battle", [](Json& part) { part["gold"] = GameManager::me->gold; });
class StatePart {
 public:
  /// Called whenever somebody looks. A part that uses something absent is null.
  using Describe = std::function<void(Json& part)>;
  StatePart(const std::string& name, Describe describe);
};

/// All parts, sorted by name.
Json describeState();
/// One part; null when there is none of that name.
Json describeState(const std::string& part);

}  // namespace eng
