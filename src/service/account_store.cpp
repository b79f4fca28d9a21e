#include "service/account_store.h"

#include <nlohmann/json.hpp>
#include <tuple>

#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "engine/content/record.h"
#include "service/saved_game.h"
#include "service/strict_reader.h"

namespace game {

RECORD(OwnedHero) {
  FIELD(row);
  FIELD(weapon);
  FIELD(talents);
  FIELD(runePage);
  FIELD(classChange);
  FIELD(nickName);
  FIELD(isLocked);
}
RECORD(OwnedWeapon) {
  FIELD(attributes);
  FIELD(hero);
  FIELD(deviceSlots);
  FIELD(isLocked);
}
RECORD(OwnedDevice) {
  FIELD(attributes);
  FIELD(isFitted);
  FIELD(isLocked);
}
RECORD(OwnedGem) {
  FIELD(experience);
  FIELD(isFitted);
}
RECORD(OwnedRunePage) {
  FIELD(name);
  FIELD(gems);
  FIELD(sets);
}
RECORD(TalentCores) {
  FIELD(count);
  FIELD(isLocked);
}
RECORD(TalentGrowth) {
  FIELD(experience);
  FIELD(level);
}
RECORD(TeamPosition) {
  FIELD(isOpen);
  FIELD(level);
  FIELD(heroes);
}
RECORD(TaskSteps) {
  FIELD(count);
  FIELD(isDone);
  FIELD(isRewarded);
}
RECORD(Profile) {
  FIELD(name);
  FIELD(skills);
  FIELD(avatar);
  FIELD(avatars);
  FIELD(age);
  FIELD(device);
}
RECORD(Attempts) {
  FIELD(day);
  FIELD(week);
  FIELD(challenges);
  FIELD(clashes);
  FIELD(challengesOfWeek);
  FIELD(clashesOfWeek);
}
RECORD(HeroOffer) {
  FIELD(row);
  FIELD(quality);
  FIELD(disposition);
  FIELD(item);
}
RECORD(HeroStore) {
  FIELD(level);
  FIELD(refreshed);
  FIELD(offers);
}

namespace {

template <class Records>
struct Part {
  const char* name;
  Records Account::*records;
};
template <class Records>
Part(const char*, Records Account::*) -> Part<Records>;

/// The names are in players' files.
constexpr std::tuple kParts{
    Part{"items", &Account::items},
    Part{"heroes", &Account::heroes},
    Part{"weapons", &Account::weapons},
    Part{"devices", &Account::devices},
    Part{"gems", &Account::gems},
    Part{"runePages", &Account::runePages},
    Part{"talentBooks", &Account::talentBooks},
    Part{"talents", &Account::talents},
    Part{"positions", &Account::positions},
    Part{"levelStars", &Account::levelStars},
    Part{"battles", &Account::battles},
    Part{"tasks", &Account::tasks},
    Part{"handbook", &Account::handbook},
    Part{"bestResults", &Account::bestResults},
    Part{"profile", &Account::profile},
    Part{"attempts", &Account::attempts},
    Part{"heroStore", &Account::heroStore},
    Part{"giftCodes", &Account::giftCodes},
    Part{"savedTime", &Account::savedTime},
};

std::string keyText(const std::string& key) {
  return key;
}
std::string keyText(int key) {
  return std::to_string(key);
}
void readKey(const std::string& text, std::string& key) {
  key = text;
}
void readKey(const std::string& text, int& key) {
  if (!parseNumber(text, key)) throw std::runtime_error("no number: " + text);
}

struct Place {
  Database& database;
  std::int64_t player;
  const char* part;
};

template <class Record>
void put(const Place& place, const std::string& key, const Record& record) {
  Json json;
  kindOf<Record>().write(&record, json);
  place.database.run(
      "INSERT INTO record(player, part, key, value) VALUES(?, ?, ?, ?) "
      "ON CONFLICT DO UPDATE SET value = excluded.value",
      {place.player, place.part, key, json.dump()});
}

template <class Key, class Record>
void storeChanges(const Place& place, OrderedMap<Key, Record>& stored, const OrderedMap<Key, Record>& now) {
  std::vector<Key> gone;
  for (const auto& [key, record] : stored) {
    if (!now.contains(key)) gone.push_back(key);
  }
  for (const Key& key : gone) {
    place.database.run("DELETE FROM record WHERE player = ? AND part = ? AND key = ?",
                       {place.player, place.part, keyText(key)});
    stored.erase(key);
  }
  for (const auto& [key, record] : now) {
    const Record* before = stored.find(key);
    if (before && *before == record) continue;
    put(place, keyText(key), record);
    stored[key] = record;
  }
}
template <class Record>
void storeChanges(const Place& place, Record& stored, const Record& now) {
  put(place, "", now);
  stored = now;
}

template <class Key, class Record>
void enter(OrderedMap<Key, Record>& records, const std::string& key, const Json& value) {
  Key known{};
  readKey(key, known);
  StrictReader reader;
  Record record{};
  kindOf<Record>().read(value, &record, reader);
  records[known] = std::move(record);
}
template <class Record>
void enter(Record& record, const std::string&, const Json& value) {
  StrictReader reader;
  Record read{};
  kindOf<Record>().read(value, &read, reader);
  record = std::move(read);
}

/// Members that this version doesn't know are what later versions added.
bool isOfLaterVersion(const std::exception& error) {
  return std::string_view(error.what()).find("has no such field") != std::string_view::npos;
}

}  // namespace

Account loadAccount(Database& database, std::int64_t player) {
  Account account;
  const auto load = [&](const auto& part) {
    for (const Database::Row& row :
         database.run("SELECT key, value FROM record WHERE player = ? AND part = ? ORDER BY id",
                      {player, part.name})) {
      try {
        enter(account.*part.records, row[0], Json::parse(row[1]));
      } catch (const std::exception& error) {
        if (isOfLaterVersion(error)) throw SavedGameError(SavedGameError::kNewer);
        log::warning(std::string("left out of the saved game: ") + part.name + " " + row[0] + ": " +
                     error.what());
      }
    }
  };
  std::apply([&](const auto&... parts) { (load(parts), ...); }, kParts);
  return account;
}

void storeChanges(Database& database, std::int64_t player, Account& stored, const Account& now) {
  const auto store = [&](const auto& part) {
    if (stored.*part.records == now.*part.records) return;
    storeChanges(Place{database, player, part.name}, stored.*part.records, now.*part.records);
  };
  std::apply([&](const auto&... parts) { (store(parts), ...); }, kParts);
}

}  // namespace game
