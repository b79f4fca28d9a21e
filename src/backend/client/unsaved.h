// Changes that the player made and the game service doesn't have yet.
#pragma once

namespace game {

/// One kind of them. Panels set it to true with every change and save when they close:
///
///   backend.SaveToServer_RuneDetail();
///   co_await until([] { return !PlayFabManager::me->runeDetailIsChge.sending; });
///
/// It falls when the service has stored everything. What was refused stays, and goes with the next save.
struct Unsaved {
  bool changed = false;
  bool changedSince = false;  ///< while a save was on its way, which so doesn't hold everything
  bool sending = false;       ///< a save is on its way; ends with every answer

  Unsaved& operator=(bool value) {
    changed = changedSince = value;
    return *this;
  }
  operator bool() const { return changed; }
};

}  // namespace game
