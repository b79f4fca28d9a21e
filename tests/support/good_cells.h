// Where players who know the maps put their heroes.
#pragma once

#include <string>
#include <vector>

namespace game {

/// The best first. `map` is the number of the scene.
inline std::vector<std::string> goodCells(int map, bool onGround) {
  switch (map) {
    case 1:
      return onGround ? std::vector<std::string>{"x=3", "x=4"}
                      : std::vector<std::string>{"Px=4", "Px=1", "Px=0", "Px=2", "Px=5"};
    case 2:
      return onGround ? std::vector<std::string>{"x=14", "x=6"}
                      : std::vector<std::string>{"Px=4", "Px=1", "Px=3", "Px=2", "Px=0"};
    default:
      return onGround ? std::vector<std::string>{"x=6", "x=5"}
                      : std::vector<std::string>{"Px=5", "Px=4", "Px=1", "Px=2", "Px=3"};
  }
}

}  // namespace game
