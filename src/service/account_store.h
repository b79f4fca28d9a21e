// How accounts are kept in the service's database: a row for each record.
#pragma once

#include "data/account/account_parts.h"
#include "service/database.h"

namespace game {

/// A record that can't be read is left out, and stays in the file. Throws SavedGameError when a later version
/// of the game has written it.
Account loadAccount(Database& database, std::int64_t player);
/// Writes the records that differ between the account as it is `stored` and `now`, and makes `stored` equal.
/// Returns their names.
std::vector<RecordName> storeChanges(Database& database, std::int64_t player, Account& stored,
                                     const Account& now);

}  // namespace game
