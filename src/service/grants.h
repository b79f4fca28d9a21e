// Giving what tables promise.
#pragma once

#include <string>
#include <vector>

#include "data/account/account.h"
#include "data/account/rewards.h"
#include "data/records/items.h"
#include "rules/rewards.h"

namespace game {

/// Gives a reward, and notes it in `given`.
void grant(Account& account, const Reward& reward, Rewards& given);
Rewards grantAll(Account& account, const std::vector<Reward>& rewards);
/// Gives what one box holds: all of its list, or for a random one an entry of it.
void unpack(Account& account, const ItemDataClass& box, Rewards& given);

/// Adds a talent core, "row|quality".
void addCore(Account& account, const std::string& core);
/// A key for another gem of a kind, from level 1. No gem has it, nor one that was made and not taken.
std::string freeGemKey(const Account& account, int kind, int level);
/// Adds such a gem. Returns its key.
std::string addGem(Account& account, int kind, int level);

/// Counts uses for the reward tracks, such as "buildCount". spend() counts diamonds by itself.
void SaveUseLocalCount(Account& account, const std::string& kind, int times = 1);

}  // namespace game
