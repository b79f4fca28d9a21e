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
/// Whether a name is too short or too long.
bool B_LengthNot(const std::string& name, const std::string& language);
/// Whether it can't be seen, or has letters that would break keys, lists or rich texts.
bool B_InputNameNot(const std::string& name, const std::string& language);

}  // namespace game
