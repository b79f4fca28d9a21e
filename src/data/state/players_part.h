// The way to one part of the player's state, for code that doesn't need the others.
#pragma once

namespace game {

/// `ItemsState::me->dic_HaveItems` is the same as `SaveManager::me->dic_HaveItems`, without all headers of
/// the state. Absent (false) until somebody has signed in; using it then throws Absent.
template <class Part>
struct PlayersPart {
  Part& operator*() const;
  Part* operator->() const { return &**this; }
  explicit operator bool() const;
};

}  // namespace game
