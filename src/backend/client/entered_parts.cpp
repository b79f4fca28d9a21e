#include "backend/client/entered_parts.h"

#include <nlohmann/json.hpp>

#include "backend/client/account_changed.h"
#include "backend/play_fab_manager.h"
#include "lobby/lobby_manager.h"

namespace game {

namespace {

using Enter = std::function<void(SaveManager&, const Account&, const std::string&)>;

std::map<std::string, Enter>& entries() {
  static std::map<std::string, Enter> all;
  return all;
}

void enter(const std::vector<RecordName>& names) {
  if (names.empty() || !SaveManager::me) return;
  SaveManager& player = *SaveManager::me;
  const OrderedMap<int, int> before = player.dic_HaveItems;
  AccountParts parts;
  for (const RecordName& name : names) {
    entries().at(name.part)(player, PlayFabManager::me->known, name.key);
    parts.insert(name.part);
  }
  player.sortHeroes();
  const auto isOfRunes = [](const RecordName& name) { return name.part == "runePages"; };
  if (std::ranges::any_of(names, isOfRunes)) player.AwakeGetGemAttAndAllAtt();
  if (LobbyManager::me && player.dic_HaveItems != before) LobbyManager::me->LocalResetGoldExpShow();
  accountChanged(parts);
}

}  // namespace

EnteredPart::EnteredPart(const std::string& name, Enter enter) {
  entries()[name] = std::move(enter);
}

void enterChanges(const Json& changes) {
  if (!changes.empty()) enter(readRecords(changes, PlayFabManager::me->known));
}

void enterKnownAccount() {
  enter(toldRecords(PlayFabManager::me->known));
}

}  // namespace game
