// What the harbour earns while the player is away.
#pragma once

namespace game {

inline constexpr int kShortestIncome = 3, kLongestIncome = 480;  ///< minutes since the last collection
inline constexpr int _oneUpPer = 2;                              ///< percent for each star

/// Tickets, stamina, emblems and medals don't grow with stars.
bool growsWithStars(int item);
/// Whole items, and what is none yet.
struct HarbourStock {
  int whole = 0;
  float rest = 0;
};
/// `rate` is what three minutes bring without stars; `rest` was left by the last collection. Nothing comes
/// before three minutes have passed, and no more is kept than the longest time brings.
HarbourStock harbourIncome(int item, float rate, int minutes, int stars, float rest = 0);
/// How many of the minutes since the last collection brought something.
int countedMinutes(int minutes);
/// What an hour brings, as the player reads it: never less than 1.
int shownHourlyIncome(int item, float rate, int stars);

/// Minutes until there is one of it, when so many have passed; 0 when there is. -1: it won't come in time.
int minutesToFirst(int item, float rate, int minutes, int stars, float rest);

/// The most that the harbour fills up to; 0 for what has no limit.
int harbourLimit(int item);
/// How many more of an item the harbour hands over to a player who has some.
int harbourRoom(int item, int held);

/// How much a ship carries after so many minutes.
enum class Cargo { Less, Normal, More };
Cargo cargoAfter(int minutes);

}  // namespace game
