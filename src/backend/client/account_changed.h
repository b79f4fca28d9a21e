// Hearing of changes in the player's account, and of its end.
#pragma once

#include <set>
#include <string>

#include "engine/base/event.h"

namespace game {

/// Parts of the account by their names, "items" or "tasks".
using AccountParts = std::set<std::string>;
/// An answer of the service has changed these, and all of it is entered.
inline eng::Event<const AccountParts&> accountChanged;
/// The service has begun another day, perhaps of another week, season or invasion: all of it is entered.
inline eng::Event<> dayBegan;
/// The player signs out, or leaves the program: open panels send what they would when they close.
inline eng::Event<> accountIsLeft;

}  // namespace game
