// The parts of an account, by the names that players' files and the service's answers have for them.
#pragma once

#include <string>
#include <tuple>
#include <vector>

#include "data/account/account.h"
#include "engine/base/json.h"
#include "engine/content/record.h"

namespace game {

/// Records of one kind: a map of them by their keys, or a single one.
template <class Records>
struct AccountPart {
  const char* name;
  Records Account::*records;
  bool isTold = true;  ///< the game hears of it; else only the service needs it
};
template <class Records>
AccountPart(const char*, Records Account::*) -> AccountPart<Records>;
template <class Records>
AccountPart(const char*, Records Account::*, bool) -> AccountPart<Records>;

inline constexpr std::tuple kAccountParts{
    AccountPart{"items", &Account::items},
    AccountPart{"heroes", &Account::heroes},
    AccountPart{"weapons", &Account::weapons},
    AccountPart{"devices", &Account::devices},
    AccountPart{"gems", &Account::gems},
    AccountPart{"runePages", &Account::runePages},
    AccountPart{"talentBooks", &Account::talentBooks},
    AccountPart{"talents", &Account::talents},
    AccountPart{"positions", &Account::positions},
    AccountPart{"levelStars", &Account::levelStars},
    AccountPart{"news", &Account::news},
    AccountPart{"battleLog", &Account::battleLog, false},
    AccountPart{"tasks", &Account::tasks},
    AccountPart{"handbook", &Account::handbook},
    AccountPart{"bestResults", &Account::bestResults, false},
    AccountPart{"profile", &Account::profile},
    AccountPart{"attempts", &Account::attempts},
    AccountPart{"pastDays", &Account::pastDays, false},
    AccountPart{"pastWeeks", &Account::pastWeeks, false},
    AccountPart{"heroStore", &Account::heroStore},
    AccountPart{"forge", &Account::forge},
    AccountPart{"geniuses", &Account::geniuses},
    AccountPart{"shopping", &Account::shopping},
    AccountPart{"talentBoxes", &Account::talentBoxes},
    AccountPart{"uses", &Account::uses},
    AccountPart{"claimed", &Account::claimed},
    AccountPart{"signInDays", &Account::signInDays},
    AccountPart{"mails", &Account::mails},
    AccountPart{"season", &Account::season},
    AccountPart{"invasion", &Account::invasion},
    AccountPart{"pastInvasions", &Account::pastInvasions, false},
    AccountPart{"giftCodes", &Account::giftCodes, false},
    AccountPart{"social", &Account::social, false},
    AccountPart{"savedTime", &Account::savedTime, false},
    AccountPart{"harbourRests", &Account::harbourRests, false},
};
static_assert(memberCount<Account>() == std::tuple_size_v<decltype(kAccountParts)>, "a part isn't stored");

/// Calls `each` with every part, in their order.
template <class Each>
void eachAccountPart(Each&& each) {
  std::apply([&](const auto&... parts) { (each(parts), ...); }, kAccountParts);
}

// The keys of records as texts. Reading throws std::invalid_argument when a text is no key.
inline std::string keyText(const std::string& key) {
  return key;
}
inline std::string keyText(int key) {
  return std::to_string(key);
}
void readKey(const std::string& text, std::string& key);
void readKey(const std::string& text, int& key);

/// A record of an account. The key is empty where a part is a single record.
struct RecordName {
  std::string part, key;
  bool operator==(const RecordName&) const = default;
};

/// Everything that the game hears of.
std::vector<RecordName> toldRecords(const Account& account);

/// How records travel: {"items": {"1": 450}, "heroes": {"16|2|1": null}}. null: it is gone.
Json recordsToJson(const Account& account, const std::vector<RecordName>& names);
/// Enters them, and returns their names. Throws std::invalid_argument when they don't fit.
std::vector<RecordName> readRecords(const Json& records, Account& account);
/// Enters one record, as players' files keep it. Throws NoSuchField when a later version has written it.
void readRecord(const RecordName& name, const Json& value, Account& account);

}  // namespace game
