// Leaderboards: what they are called, and what the other players reach on them.
#pragma once

#include <string>
#include <vector>

#include "data/records/general.h"
#include "engine/scene/clock.h"
#include "game.h"
#include "rules/rewards.h"

namespace game {

struct RankBoard {
  int type;            ///< its number in the game
  const char* name;    ///< by which the service knows it
  const char* result;  ///< the player's best one, in Account::bestResults
  float top;           ///< what takes the first place
  int aDay = 0;        ///< at most, on a board that begins anew with each season, week or invasion
};
inline constexpr RankBoard kRankBoards[] = {
    {1, "Rank_XunHuan", "loop", 1000},     {3, "Rank_Season", "season", 66, 3},
    {4, "Rank_JinJi_L", "hunt 1", 70, 6},  {5, "Rank_JinJi_M", "hunt 30", 55, 6},
    {6, "Rank_JinJi_H", "hunt 60", 40, 6}, {7, "Rank_ChongTu", "clash", 130, 20},
};
inline constexpr int kLevelBoard = 2;  ///< who has cleared a level; it has no name
inline constexpr int kLoopBoard = 1, kSeasonBoard = 3, kClashBoard = 7;
inline constexpr int kPlacesCounted = 1000;
inline constexpr int kAvatars = 8;

/// Both are nullptr when there is no such board.
const RankBoard* rankBoard(int type);
const RankBoard* rankBoard(const std::string& name);

/// The row of a board's rewards that a place, from 0, belongs to; -1 for none.
int bandOfPlace(const MyDataClassObject& bands, int place);
/// What that row brings.
std::vector<Reward> rewardsOfPlace(const MyDataClassObject& bands, int place);

/// For how many days a board has counted, with the present one. 0 when it never begins anew.
int daysOf(const RankBoard& board, eng::DateTime utc);
/// The same when its season or week is over. An invasion can end sooner.
int allDaysOf(const RankBoard& board);
/// What somebody else has reached by then, by their standing from 0 for the best to 1. It grows with the
/// player's own result, but so slowly that a better one never costs a place.
int othersResult(const RankBoard& board, float standing, int own, int days);

/// Other players have terms for names, so that everybody reads them in their own language: this and a number.
/// "player_name_7|2" is the second of that name.
inline constexpr char kOtherName[] = "player_name_";
inline constexpr int kOtherNames = 312;

}  // namespace game
