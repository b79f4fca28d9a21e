// Fights battles as players of three kinds do, for tests and for setting the levels' numbers.
#pragma once

#include <vector>

#include "app/script/script_player.h"
#include "battle/field/map_cube.h"

namespace game {

enum class Manner {
  Lazy,    ///< puts everybody for whom there is room beside the base, and waits once the field is full
  Steady,  ///< stands where much of the road is in range, and spends gold on damage
  Clever   ///< also chooses who fits the enemies, buys room, and uses the captain's commands
};

/// Free cells on the ground or raised, the best first: those from which most of the road is in range that
/// nobody watches yet.
std::vector<Ref<MapCube>> goodCells(bool onGround, float range);

class BattlePlayer {
 public:
  BattlePlayer(ScriptPlayer& hands, Manner manner) : hands_(hands), manner_(manner) {}
  /// Until it is won or lost, or at most so many seconds.
  void playToTheEnd(double longest = 900);

 private:
  void placeHeroes();
  std::vector<Ref<TankStatus>> whoComesNext() const;
  std::vector<Ref<MapCube>> cellsFor(const TankStatus& head) const;
  void buyRoom();
  void chooseUpgrade();  ///< of a command, when one is due
  void improveHeroes();
  void useCommands();
  void playClash();
  void press(Vec2 place);

  ScriptPlayer& hands_;
  Manner manner_;
  int room_ = 0;  ///< that a lazy player uses; 0 until the field has been full
};

}  // namespace game
