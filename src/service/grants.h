// Gifts as tables write them.
#pragma once

#include <span>
#include <string>

#include "data/account/account.h"
#include "data/account/rewards.h"
#include "data/records/items.h"

namespace game {

/// Gives one entry of a list, and notes it in `given`. What it is: "20" an item's row, "w12" a weapon, "t7" a
/// talent core, "g3" a gem, "d" any device. The number tells how many items, the quality of the others, and
/// the level of a gem. Throws std::invalid_argument for anything else.
void grant(Account& account, const std::string& what, int number, Rewards& given);
/// A whole list: entries end at `separator`, what and number are joined by `joint`: "20=100|w12=3",
/// "5|100=w9|2".
Rewards grantAll(Account& account, const std::string& list, char separator, char joint);

/// Gives what one box holds: all of its list, or for a random one an entry of it.
void unpack(Account& account, const ItemDataClass& box, Rewards& given);
/// The columns of a table that have one reward each, "5|100" or "w9|2"; "0" is none.
Rewards grantCells(Account& account, std::span<const std::string> cells);

/// Adds a talent core, "row|quality".
void addCore(Account& account, const std::string& core);
/// A key for another gem of a kind, from level 1. No gem has it, nor one that was made and not taken.
std::string freeGemKey(const Account& account, int kind, int level);
/// Adds such a gem. Returns its key.
std::string addGem(Account& account, int kind, int level);

/// What reward tracks count, such as "useDiamond". pay() counts diamonds by itself.
void countUse(Account& account, const std::string& kind, int times = 1);

}  // namespace game
