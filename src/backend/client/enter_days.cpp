// Entering what days bring: claimed rewards, gifts for signing in, letters, the season.
#include "backend/client/entered_parts.h"
#include "engine/base/numbers.h"

namespace game {

namespace {

// A track named by a number has its own list, and a name that parseNumber rejects means the stage
// rewards: "3" gives overRewardList(3). The result is a reference, so callers change the player's
// list in place.
std::vector<int>& claimedList(SaveManager& player, const std::string& track) {
  int number = 0;
  return parseNumber(track, number) ? player.overRewardList(number) : player.overStageRewardList;
}
void enterClaimed(SaveManager& player, const std::string& track, const std::vector<int>& rows) {
  claimedList(player, track) = rows;
}
// The list stays, but empty: nothing on this track counts as claimed any longer.
void removeClaimed(SaveManager& player, const std::string& track) {
  claimedList(player, track).clear();
}
// This object is there for its constructor, which registers both functions for the part; nothing
// in this file calls them.
const EnteredPart claimed(&Account::claimed, enterClaimed, removeClaimed);

/// The gifts for signing in.
void LoadServerGetDay_Overset(SaveManager& player, const SignInDays& days) {
  player.signInDays = days;
}
const EnteredPart signInDays(&Account::signInDays, LoadServerGetDay_Overset);

void enterLetter(SaveManager& player, const std::string& key, const Letter& letter) {
  player.dic_newsKey_status[key] = letter.status;
}
void removeLetter(SaveManager& player, const std::string& key) {
  player.dic_newsKey_status.erase(key);
}
const EnteredPart letters(&Account::mails, enterLetter, removeLetter);

void enterSeason(SaveManager& player, const Season& season) {
  player.hasSeasonData = season;
}
const EnteredPart season(&Account::season, enterSeason);

}  // namespace

}  // namespace game
