// Keeps banned words out of what players type.
#pragma once

#include <string>
#include <vector>

#include "game.h"

namespace game {

/// On a text input: turns banned words into asterisks while the player types.
class BlockTextManager final : public Behaviour {
 public:
  void OnValueChanged(const std::string& typed);

 protected:
  void started() override;

 private:
  // Only the two ways of writing Chinese have any
  void SetBadWords_CN();
  void SetBadWords_CNTW();

  /// Those of the language in which the player first typed here, the longest first.
  std::vector<std::string> words;
};

}  // namespace game
