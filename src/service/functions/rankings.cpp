// Leaderboards: the player among those who are invented.
#include "backend/calls/rankings.h"

#include <algorithm>

#include "backend/calls/levels.h"
#include "engine/base/numbers.h"
#include "engine/base/random.h"
#include "engine/base/value_in.h"
#include "rules/clash.h"
#include "rules/invasion.h"
#include "rules/levels.h"
#include "rules/positions.h"
#include "rules/season.h"
#include "rules/story_growth.h"
#include "service/attempts.h"
#include "service/functions.h"
#include "service/lists.h"
#include "service/other_players.h"
#include "service/played_level.h"

namespace game {

namespace {

/// Enters a result when it beats the one on the board.
bool enter(Account& account, const std::string& board, int result) {
  // An equal result doesn't count as better, so the first of two equal ones returns true and the
  // second false. A board without an entry takes any result, even a negative one.
  int* best = account.bestResults.find(board);
  if (best && *best >= result) return false;
  account.bestResults[board] = result;
  return true;
}

// The boards of the invasion are told by the start of their result's name, which is also the key
// in bestResults.
bool countsHunts(const RankBoard& board) {
  return std::string_view(board.result).starts_with("hunt");
}

/// nullptr for none. Hunts count for one invasion and floors for one season, and the player may not have seen
/// the present one.
const int* ownResult(const Account& account, const RankBoard& board) {
  // The stored result may stem from an earlier invasion or season. It is left in place but treated
  // as absent until the account has moved on to the present one.
  const DateTime now = gameClock().utcNow();
  if (countsHunts(board) && account.invasion.campaign != campaignAt(now)) return nullptr;
  if (board.type == kSeasonBoard && seasonHasBegun(account.season.number, now)) return nullptr;
  return account.bestResults.find(board.result);
}

/// Nobody hunts any more once the invasion is over.
int daysSoFar(const Account& account, const RankBoard& board) {
  const DateTime now = gameClock().utcNow();
  const bool isHunted = countsHunts(board) && account.invasion.campaign == campaignAt(now);
  // While the account is in the present invasion, the days are reckoned from that invasion's own
  // time, which is passed in place of the clock's.
  return daysOf(board, isHunted ? campaignOf(account.invasion, now).state.now : now);
}

// Refuses a level of another mode as well as one the player hasn't reached, so a result can't be
// entered on the wrong board.
void requireReached(const Account& account, const std::string& id, LevelMode mode) {
  const PlayedLevel level = playedLevel(id);
  if (level.mode != mode || !isReached(level, account)) refuse(kNotPossible);
}

/// Positions without a hero have level 1.
int levelOfTeam(const OrderedMap<std::string, calls::FieldedHero>& heroes) {
  PositionLevels levels;
  // The keys of the team are ignored: heroes are numbered 0, 1, 2 in the order they come, and the
  // loop below fills the rest up to kPositions.
  for (const auto& [key, hero] : heroes) levels[int(levels.size())] = hero.level;
  while (levels.size() < kPositions) levels[int(levels.size())] = 1;
  return teamLevel(levels);
}

/// Of heroes, usually. The Lightspire opens after the second chapter, and two floors are like one battle.
int levelToWin(const PlayedLevel& level) {
  // The halving is in whole numbers. Layer 5 of the Lightspire counts as 9 + 5 / 2 = 11 on
  // difficulty 1, and layer 4 gives 11 too.
  constexpr int kToLightspire = 9;
  return level.mode == LevelMode::PaTa ? usualHeroLevel(1, kToLightspire + level.layer / 2)
                                       : usualHeroLevel(level.difficulty, level.layer);
}

}  // namespace

CLOUD_FUNCTION(SaveXHWaveRank) {
  requireReached(account, call.rc_saveLevel, LevelMode::XunHuan);
  return enter(account, "loop", numberIn(call.rc_nowWave));
}

CLOUD_FUNCTION(SaveSeasonRank) {
  requireReached(account, call.rc_saveLevel, LevelMode::Season);
  // Layers count from 0, the board counts floors: whoever reports layer 0 has climbed 1 floor.
  return enter(account, "season", playedLevel(call.rc_saveLevel).layer + 1);
}

CLOUD_FUNCTION(SaveChongTuRank) {
  Attempts& attempts = attemptsNow(account);  // points count by the week
  // A clash has to be open for ranking, and it is used up here, so the same one can't bring points
  // twice.
  if (attempts.clashesToRank < 1) refuse(kNotPossible);
  --attempts.clashesToRank;
  // Unlike the other boards, this one adds up: the score is put on top of the sum so far, and the
  // new sum is returned.
  return account.bestResults["clash"] += clashScore(call.rc_victory == "true");
}

/// Whoever wins a level with a lower team is better.
CLOUD_FUNCTION(SaveTGRank) {
  if (!account.levelStars.contains(call.rc_saveLevel)) refuse(kNotPossible);
  // The team level is stored negated because enter keeps the higher number. A win at level 40 is
  // stored as -40 and beats -45, the one at level 45.
  const bool isBetter = enter(account, "cleared " + call.rc_saveLevel, -numberIn(call.rc_teamLevel));
  // The damage belongs to the win on record, so it changes together with it and isn't compared by
  // itself.
  if (isBetter) account.bestResults["damage " + call.rc_saveLevel] = numberIn(call.rc_allDamage);
  return isBetter;
}

SERVICE_FUNCTION(GetPlayFabRankData) {
  constexpr std::size_t kShown = 100;
  const RankBoard* const board = rankBoard(call.rc_rankName);
  if (!board) refuse(kNotPossible);
  Account& account = service.account();
  attemptsNow(account);  // a week may have ended
  const int* const own = ownResult(account, *board);
  const int days = daysSoFar(account, *board);
  const OtherPlayers others(service.player());
  // Without a result of their own, players see the list as it is for 0.
  std::vector<OtherPlayers::Result> results = others.results(*board, own ? *own : 0, days);
  results.resize(kShown);

  calls::RankList list;
  for (const auto& [number, value] : results) {
    list.Leaderboard.push_back({others.name(number), kOtherId + std::to_string(number), value});
  }
  if (!own) return list;
  list.myPosition = others.placeOf(*board, *own, days);
  // Places count from 0. Someone in place 0 is put at the top, someone in place 99 before the last
  // entry, and the entry pushed beyond 100 is dropped. From place 100 on, the list stays as it is
  // and myPosition alone tells the place.
  if (std::size_t(list.myPosition) < kShown) {
    list.Leaderboard.insert(list.Leaderboard.begin() + list.myPosition, {account.profile.name, kOwnId, *own});
    list.Leaderboard.pop_back();
  }
  return list;
}

SERVICE_FUNCTION(GetRankData) {
  constexpr int kOthers = 8;
  const PlayedLevel battle = playedLevel(call.rc_get);
  const int usual = levelToWin(battle), health = enemyHealth(battle);
  const OtherPlayers others(service.player());
  // The seed depends on the level, its difficulty and the player, so asking again shows the same
  // victories. Level number 10 on difficulty 1 gives (10 * 4 + 1) * 977 = 40,057, plus the
  // player's number. Adding or reordering draws from luck below changes the lists.
  Random luck(std::uint64_t(levelNumber(battle.id) * 4 + battle.difficulty) * 977 +
              std::uint64_t(service.player()));
  std::vector<calls::LevelVictory> victories;
  for (int i = 0; i < kOthers; ++i) {
    // The lower bound matters on early levels: a usual level of 2 with a draw of -2 would give 0,
    // and 1 is used.
    const int number = luck.whole(0, kOtherPlayers), level = std::max(1, usual + luck.whole(-2, 5));
    const auto team = others.team(number, usualStrength(level)).teamData;
    // The damage is 78 to 106 percent of the enemies' health: with 5,000 health, a draw of 80
    // gives 4,000.
    victories.push_back({.userName = others.name(number),
                         .teamLevel = levelOfTeam(team),
                         .allDamage = truncated(float(health) * float(luck.whole(78, 106)) / 100),
                         .lordHead = others.avatar(number),
                         .role = team});
  }
  const Account& account = service.account();
  // This is the record kept by SaveTGRank. It holds the level, negated back here, and the damage,
  // but not the heroes, so the team shown is taken from the account as it is now.
  if (const int* const own = account.bestResults.find("cleared " + call.rc_get)) {
    victories.push_back({.userName = account.profile.name,
                         .teamLevel = -*own,
                         .allDamage = valueIn(account.bestResults, "damage " + call.rc_get),
                         .lordHead = account.profile.avatar,
                         .role = teamOf(account).teamData});
  }
  // The lowest team comes first. The player was added last and the sort is stable, so among equal
  // levels the player stands behind the others.
  std::ranges::stable_sort(victories, {}, &calls::LevelVictory::teamLevel);
  return victories;
}

}  // namespace game
