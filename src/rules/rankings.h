// Leaderboards: what they are called, and what the other players reach on them.
#pragma once

#include <string>

#include "data/records/general.h"
#include "game.h"

namespace game {

struct RankBoard {
  int type;            ///< its number in the game
  const char* name;    ///< by which the service knows it
  const char* result;  ///< the player's best one, in Account::bestResults
  float top;           ///< what takes the first place
};
inline constexpr RankBoard kRankBoards[] = {
    {1, "Rank_XunHuan", "loop", 260},   {3, "Rank_Season", "season", 190},
    {4, "Rank_JinJi_L", "hunt 1", 200}, {5, "Rank_JinJi_M", "hunt 30", 120},
    {6, "Rank_JinJi_H", "hunt 60", 60}, {7, "Rank_ChongTu", "clash", 650},
};
inline constexpr int kLevelBoard = 2;  ///< who has cleared a level; it has no name
inline constexpr int kPlacesCounted = 1000;
inline constexpr int kAvatars = 8;

/// Both are nullptr when there is no such board.
const RankBoard* rankBoard(int type);
const RankBoard* rankBoard(const std::string& name);

/// The reward of a place, from 0, by the board's table: "20|600". Empty when it has none.
std::string rewardOfPlace(const MyDataClassObject& bands, int place);

/// What somebody else has reached, by their standing from 0 for the best to 1. It grows with the player's own
/// result, but so slowly that a better one never costs a place.
int othersResult(const RankBoard& board, float standing, int own);

}  // namespace game
