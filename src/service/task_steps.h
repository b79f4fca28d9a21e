// The service counts by itself what tasks ask for.
#pragma once

#include <string>

#include "data/account/account.h"
#include "data/enums.h"

namespace game {

/// Counts something that the player has done, in every task that waits for it.
void countTask(Account& account, TaskType type, const std::string& id = "0", int times = 1);
/// Counts what an account shows by its growth, such as levels and who carries what: what has changed since
/// `before`.
void countGrowth(Account& account, const Account& before);
/// Tasks may ask for less than they did when the player last played, or for what has long been reached.
void finishReachedTasks(Account& account);

}  // namespace game
