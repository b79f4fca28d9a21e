// What a script waits for or expects. Written as
//   shown NAME          hidden NAME          any target of spot.h
//   text NAME "100"     scene Lobby          battle.gold >= 100
#pragma once

#include "app/script/spot.h"

namespace game {

/// Why it doesn't hold now; empty when it does. Throws when the words are no condition.
std::string whyNot(Words condition);

}  // namespace game
