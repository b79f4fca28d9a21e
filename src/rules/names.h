// Names that players give themselves, their teams and their heroes.
#pragma once

#include <string>

namespace game {

inline constexpr int kRenamePrice = 200;  ///< diamonds, once the player has a name

/// Counted in UTF-16 units.
struct NameLimits {
  int least, most;
};
NameLimits nameLimits(const std::string& language);
bool hasNameLength(const std::string& name, const std::string& language);
/// Whether the name can be seen. Some letters would break keys, lists or rich texts.
bool hasNameLetters(const std::string& name, const std::string& language);

}  // namespace game
