/*
 * Keeps JSON values as text in the table "shared": dumped on the way in and parsed anew on each
 * read, without a cache.
 */
#include "service/shared_values.h"

#include <nlohmann/json.hpp>

namespace game {

eng::JsonValue sharedValue(Database& database, const char* key) {
  const auto rows = database.run("SELECT value FROM shared WHERE key = ?", {key});
  eng::JsonValue value;
  if (!rows.empty()) *value = eng::Json::parse(rows[0][0]);
  return value;
}

void setSharedValue(Database& database, const char* key, const eng::Json& value) {
  database.run("INSERT OR REPLACE INTO shared(key, value) VALUES(?, ?)", {key, value.dump()});
}

}  // namespace game
