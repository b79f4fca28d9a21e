// What belongs to all players, as JSON under text keys. Some of it only the owner of the service writes, into
// the table "shared" of its file:
//
//   "operators"  [1, 5]: players who may change what all see
//   "bans"       {"<player's id>": {"<reason>": ["<until when>"]}}; without a time for good
#pragma once

#include "engine/base/json_value.h"
#include "service/database.h"

namespace game {

/// null when there is nothing under that key.
eng::JsonValue sharedValue(Database& database, const char* key);
void setSharedValue(Database& database, const char* key, const eng::Json& value);

}  // namespace game
