// Words that players can't use in names and messages.
#pragma once

#include <string>
#include <vector>

#include "game.h"

namespace game {

/// For the name of a language; longer words come first. Only the two Chinese languages have any.
std::vector<std::string> bannedWords(const std::string& language);

/// On a text input: turns banned words into asterisks while the player types.
class BlockTextManager final : public Behaviour {
 public:
  void OnValueChanged(const std::string& typed);

 protected:
  void started() override;

 private:
  /// Those of the language in which the player first typed here.
  std::vector<std::string> words;
};

}  // namespace game
