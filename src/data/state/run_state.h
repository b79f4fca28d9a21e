// Choices and marks of this run of the program, and the battle that runs or comes next.
#pragma once

#include <string>

#include "data/records/enemies.h"
#include "data/state/players_part.h"
#include "game.h"

namespace game {

struct RunState {
  inline static constexpr PlayersPart<RunState> me{};

  inline static int battleMode = 0;        ///< 1 two bases, 3 endless loop, else standard
  inline static bool gamePause = false;    ///< units, enemies and waves stand still
  inline static bool ty_withList = false;  ///< the opponent of a two-base battle is the fixed one below
  inline static TuYangEnemysDataClass ty_tuyangData;

  inline static std::string lobbyRoleKey;        ///< the hero who stands in the lobby
  inline static bool closeBtext = false;         ///< no floating damage numbers
  inline static bool b_autoAlterChoice = false;  ///< buys population in battle as soon as there is gold
  inline static bool b_buyHeroNotShowDetail = false;
  inline static bool audioStop = false;
  inline static bool b_fpsIsLow = false;     ///< a slow computer: the lobby leaves out what only decorates
  inline static bool itsNewGame = false;     ///< the account had no heroes yet
  int _tiliMax = 200, _pataTicketMax = 100;  ///< caps shown beside the counts

  void ModeSet(int layout) { battleMode = layout; }
};

}  // namespace game
