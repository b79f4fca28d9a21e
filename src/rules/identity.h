// Identity numbers of Chinese citizens, and the names that go with them.
#pragma once

#include <string>

#include "engine/scene/clock.h"

namespace game {

/// Of Chinese characters only.
bool IsChinaName(const std::string& text);
/// The numbers of today with their check character, as in GB 11643.
bool CheckIdCard18(const std::string& number);
/// The older ones with 15 digits.
bool CheckIdCard15(const std::string& number);

/// Full years of the holder of a number that is right.
int ageOf(const std::string& number, const eng::DateTime& now);

}  // namespace game
