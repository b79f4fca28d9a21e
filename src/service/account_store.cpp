/*
 * Keeps a saved game as one row for each record and writes only what differs. Loading reads the
 * player's rows in order of their id and hands each to the part that it names. Storing compares
 * the account part by part, skips the equal ones, and passes the others to one of two overloads of
 * store. Both bring the stored copy along with the rows, so the next comparison starts from there.
 */
#include "service/account_store.h"

#include <nlohmann/json.hpp>

#include "engine/base/log.h"
#include "engine/content/no_such_field.h"
#include "service/saved_game.h"

namespace game {

namespace {

struct StoredAt {
  Database& database;
  std::int64_t player;
  std::string part;
  std::vector<RecordName>& changed;
};

template <class Record>
void put(const StoredAt& place, const std::string& key, const Record& record) {
  Json json;
  kindOf<Record>().write(&record, json);
  // On a conflict just the value changes, so a rewritten record keeps its row and its place when
  // loading.
  place.database.run(
      "INSERT INTO record(player, part, key, value) VALUES(?, ?, ?, ?) "
      "ON CONFLICT DO UPDATE SET value = excluded.value",
      {place.player, place.part, key, json.dump()});
  place.changed.push_back({place.part, key});
}

template <class Key, class Record>
void store(const StoredAt& place, OrderedMap<Key, Record>& stored, const OrderedMap<Key, Record>& now) {
  // Keys are gathered first, so that nothing is erased from the map while it is looped over.
  std::vector<Key> gone;
  for (const auto& [key, record] : stored) {
    if (!now.contains(key)) gone.push_back(key);
  }
  for (const Key& key : gone) {
    place.database.run("DELETE FROM record WHERE player = ? AND part = ? AND key = ?",
                       {place.player, place.part, keyText(key)});
    place.changed.push_back({place.part, keyText(key)});
    stored.erase(key);
  }
  for (const auto& [key, record] : now) {
    const Record* before = stored.find(key);
    if (before && *before == record) continue;
    put(place, keyText(key), record);
    stored[key] = record;
  }
}
// For a part that is a single record: one row under a fixed key, written whole even when one field
// differs.
template <class Record>
void store(const StoredAt& place, Record& stored, const Record& now) {
  put(place, "", now);
  stored = now;
}

}  // namespace

Account loadAccount(Database& database, std::int64_t player) {
  Account account;
  for (const Database::Row& row :
       database.run("SELECT part, key, value FROM record WHERE player = ? ORDER BY id", {player})) {
    if (row[0] == "battles") continue;  // what the first version of the game had in place of the battle log
    try {
      readRecord({row[0], row[1]}, Json::parse(row[2]), account);
    } catch (const NoSuchField&) {
      // A field that is unknown ends the whole load, while other errors cost just their own row.
      throw SavedGameError(SavedGameError::kNewer);
    } catch (const std::exception& error) {
      log::warning("left out of the saved game: " + row[0] + " " + row[1] + ": " + error.what());
    }
  }
  return account;
}

std::vector<RecordName> storeChanges(Database& database, std::int64_t player, Account& stored,
                                     const Account& now) {
  std::vector<RecordName> changed;
  eachAccountPart([&](const auto& part) {
    if (stored.*part.records == now.*part.records) return;
    store(StoredAt{database, player, part.name, changed}, stored.*part.records, now.*part.records);
  });
  return changed;
}

}  // namespace game
