// Words that players can't use in names and messages.
#pragma once

#include <string>
#include <vector>

namespace game {

/// Of a language by its name, the longest first. Only the two Chinese languages have any.
std::vector<std::string> bannedWords(const std::string& language);

}  // namespace game
