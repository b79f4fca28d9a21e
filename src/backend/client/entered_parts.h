// How the service's records of the player's account are entered into SaveManager.
//
//   const EnteredPart positions(&Account::positions, enterPosition, removePosition);
//
// `enter` and `remove` replace and never add, and show nothing. What the player has changed and the service
// doesn't know yet keeps its value.
#pragma once

#include <functional>
#include <string>

#include "data/account/account_parts.h"
#include "data/save_manager.h"

namespace game {

class EnteredPart {
 public:
  template <class Key, class Record>
  EnteredPart(OrderedMap<Key, Record> Account::*part, void (*enter)(SaveManager&, const Key&, const Record&),
              void (*remove)(SaveManager&, const Key&))
      : EnteredPart(nameOf(part), [=](SaveManager& player, const Account& known, const std::string& text) {
          Key key{};
          readKey(text, key);
          if (const Record* record = (known.*part).find(key)) {
            enter(player, key, *record);
          } else {
            remove(player, key);
          }
        }) {}
  template <class Record>
  EnteredPart(Record Account::*part, void (*enter)(SaveManager&, const Record&))
      : EnteredPart(nameOf(part), [=](SaveManager& player, const Account& known, const std::string&) {
          enter(player, known.*part);
        }) {}

 private:
  using Enter = std::function<void(SaveManager& player, const Account& known, const std::string& key)>;
  EnteredPart(const std::string& name, Enter enter);

  template <class Records>
  static std::string nameOf(Records Account::*records) {
    std::string name;
    eachAccountPart([&](const auto& part) {
      if constexpr (std::is_same_v<decltype(part.records), Records Account::*>) {
        if (part.records == records) name = part.name;
      }
    });
    return name;
  }
};

/// Enters what a reply of the service tells, all of it, and then tells whoever shows it.
void enterChanges(const Json& changes);
/// Everything once more, after the player's own changes were dropped.
void enterKnownAccount();

}  // namespace game
