/*
 * Turns records of an Account into JSON and back, by walking kAccountParts. listKeys, write and
 * read have two overloads each: one for an OrderedMap, whose records are known by their keys, and
 * one for a member that is a single record and has an empty key. The names from toldRecords can go
 * to recordsToJson, and readRecords enters such JSON by handing each record to readRecord.
 */
#include "data/account/account_parts.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "data/strict_reader.h"
#include "engine/base/numbers.h"
#include "engine/content/no_such_field.h"

namespace game {

void readKey(const std::string& text, std::string& key) {
  key = text;
}
void readKey(const std::string& text, int& key) {
  if (!parseNumber(text, key)) throw std::invalid_argument("no number: " + text);
}

namespace {

template <class Key, class Record>
void listKeys(const OrderedMap<Key, Record>& records, const std::string& part, std::vector<RecordName>& to) {
  for (const auto& [key, record] : records) to.push_back({part, keyText(key)});
}
template <class Record>
void listKeys(const Record&, const std::string& part, std::vector<RecordName>& to) {
  to.push_back({part, ""});
}

/// null when there is none.
template <class Key, class Record>
void write(const OrderedMap<Key, Record>& records, const std::string& text, Json& to) {
  Key key{};
  readKey(text, key);
  if (const Record* record = records.find(key)) kindOf<Record>().write(record, to);
}
template <class Record>
void write(const Record& record, const std::string&, Json& to) {
  kindOf<Record>().write(&record, to);
}

// Fills a fresh record, so that a throw while reading leaves the one in the account as it was.
template <class Record>
Record recordOf(const Json& value) {
  Record record{};
  StrictReader reader;
  kindOf<Record>().read(value, &record, reader);
  return record;
}
template <class Key, class Record>
void read(const Json& value, const std::string& text, OrderedMap<Key, Record>& records) {
  Key key{};
  readKey(text, key);
  if (value.is_null()) {
    records.erase(key);
  } else {
    // The right side runs first, so a value that doesn't fit adds no empty record under the key.
    records[key] = recordOf<Record>(value);
  }
}
template <class Record>
void read(const Json& value, const std::string&, Record& record) {
  record = recordOf<Record>(value);
}

}  // namespace

std::vector<RecordName> toldRecords(const Account& account) {
  std::vector<RecordName> names;
  eachAccountPart([&](const auto& part) {
    if (part.isTold) listKeys(account.*part.records, part.name, names);
  });
  return names;
}

Json recordsToJson(const Account& account, const std::vector<RecordName>& names) {
  Json records = Json::object();
  eachAccountPart([&](const auto& part) {
    for (const RecordName& name : names) {
      // operator[] makes a null entry before write runs. write leaves it alone when the map lacks
      // the key, and so null tells that the record is gone.
      if (part.isTold && name.part == part.name)
        write(account.*part.records, name.key, records[part.name][name.key]);
    }
  });
  return records;
}

std::vector<RecordName> readRecords(const Json& records, Account& account) {
  std::vector<RecordName> names;
  for (const auto& [part, values] : records.items()) {
    for (const auto& [key, value] : values.items()) {
      names.push_back({part, key});
      // {"items": {"1": 450, "2": null}} sets item 1 to 450 and erases item 2. When one record
      // throws, those before it stay entered.
      readRecord(names.back(), value, account);
    }
  }
  return names;
}

void readRecord(const RecordName& name, const Json& value, Account& account) {
  bool isKnown = false;
  // Parts that the game isn't told of are accepted here, too.
  eachAccountPart([&](const auto& part) {
    if (name.part != part.name) return;
    read(value, name.key, account.*part.records);
    isKnown = true;
  });
  if (!isKnown) throw NoSuchField("accounts have no " + name.part);
}

}  // namespace game
