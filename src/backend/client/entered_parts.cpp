/*
 * Carries the account from the service's records into what the player has. EnteredPart objects
 * register an enter function by part name; changes are first read into the known account, then the
 * function of each changed part runs. A part that throws is logged and the rest go on. Listeners
 * hear accountChanged after the loop, and dayBegan after that if the day differs.
 */
#include "backend/client/entered_parts.h"

#include <nlohmann/json.hpp>

#include "backend/client/account_changed.h"
#include "backend/play_fab_manager.h"
#include "engine/base/log.h"

namespace game {

namespace {

using Enter = std::function<void(SaveManager&, const Account&, const std::string&)>;

// Made on first use, because EnteredPart objects in other files register while statics are being
// initialised, in no fixed order between files.
std::map<std::string, Enter>& entries() {
  static std::map<std::string, Enter> all;
  return all;
}

/// What nobody can use, as its row is gone from the tables, doesn't keep the player from the rest.
void attempt(const std::string& what, const std::function<void()>& enter) {
  try {
    enter();
  } catch (const std::exception& error) {
    log::error(what + " can't be used: " + error.what());
  }
}

/// Sets what the player has to what the service knows.
void LoadServer_HaveItems_OverSet(const std::vector<RecordName>& names) {
  // Without a SaveManager nothing is entered or announced, though the known account is already up
  // to date by then.
  if (names.empty() || !SaveManager::me) return;
  SaveManager& player = *SaveManager::me;
  AccountParts parts;
  for (const RecordName& name : names) {
    const auto entry = entries().find(name.part);
    if (entry == entries().end()) {
      log::error("The part \"" + name.part + "\" of the account has no EnteredPart: add one to a file " +
                 "src/backend/client/enter_*.cpp");
      continue;
    }
    attempt(name.key.empty() ? name.part : name.part + ' ' + name.key,
            [&] { entry->second(player, *PlayFabManager::me->known, name.key); });
    parts.insert(name.part);
  }
  player.sortHeroes();
  // Comes after the loop, so that gems and pages told in the same answer are both in place.
  if (parts.contains("runePages")) attempt("the gems", [&] { player.AwakeGetGemAttAndAllAtt(); });
  accountChanged(parts);
}

}  // namespace

EnteredPart::EnteredPart(const std::string& name, Enter enter) {
  // A second registration under the same name replaces the first.
  entries()[name] = std::move(enter);
}

void enterChanges(const Json& changes) {
  if (changes.empty()) return;
  Account& known = *PlayFabManager::me->known;
  // A copy, since readRecords in the next line changes the known account itself.
  const std::string before = known.attempts.day;
  LoadServer_HaveItems_OverSet(readRecords(changes, known));
  if (known.attempts.day != before) dayBegan();
}

void enterKnownAccount() {
  LoadServer_HaveItems_OverSet(toldRecords(*PlayFabManager::me->known));
}

}  // namespace game
