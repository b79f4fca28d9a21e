// The guides of the lobby, by their numbers. Tasks, items, dialogues and newly opened features name them.
#pragma once

#include <string>
#include <vector>

#include "lobby/guides/guide_numbers.h"
#include "lobby/guides/guide_target.h"

namespace game {

/// One way through the lobby. Each step gets a ring as soon as it can be pressed, or the steward leads.
struct LobbyGuide {
  int id;                 ///< of several with the same one the first counts that `isFor` the player
  const char* name = "";  ///< term of the place it leads to, for "where to get it"; empty: it leads to none
  std::vector<GuideTarget> steps;
  bool (*isFor)() = nullptr;  ///< nullptr: for everybody
  /// Only the present step can be pressed, and the steward says why: the table "des_guide<id>" has a row for
  /// each step, with its term or nothing new. A shorter way of the same number has its last rows.
  bool isForced = false;
  bool (*helps)() = nullptr;         ///< whether what it leads to can be done now; nullptr: always
  std::string (*lacks)() = nullptr;  ///< tells what the player lacks for it; empty: nothing
  /// Another number once the player has done it, wherever: then the rings go. nullptr: they wait to be
  /// pressed.
  int (*done)() = nullptr;
};

const std::vector<LobbyGuide>& lobbyGuides();
/// nullptr when there is none.
const LobbyGuide* findGuide(int id);
/// With what the steward says there.
std::vector<GuideTarget> stepsOf(const LobbyGuide& guide);

}  // namespace game
