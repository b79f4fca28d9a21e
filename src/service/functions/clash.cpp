// Opponents of the clash, and the teams of other players.
#include "backend/calls/clash.h"

#include <algorithm>
#include <cstdlib>
#include <nlohmann/json.hpp>
#include <utility>

#include "rules/clash.h"
#include "rules/clash_attempts.h"
#include "rules/item_rows.h"
#include "rules/key_lists.h"
#include "rules/times.h"
#include "rules/weapon_levels.h"
#include "service/account_store.h"
#include "service/attempts.h"
#include "service/belongings.h"
#include "service/functions.h"
#include "service/grants.h"
#include "service/lists.h"
#include "service/other_players.h"
#include "service/shared_values.h"
#include "service/tables.h"

namespace game {

namespace {

// Draws an opponent for each difficulty from a number that depends on the day and the clashes
// fought, and answers with another account's saved team or with an invented player. The identifier
// of an opponent carries what is needed to build the team again, so nothing is stored between
// drawing opponents and asking for one's team. Saved teams lie in one shared value under the
// player's number, with cells and hero keys only. Drawing opponents also pays out the points of
// past weeks, and bought clashes are counted by currency because each count sets its own next
// price.
constexpr int kNormal = 2, kHard = 3;
constexpr int kAsGood = 5;                    ///< levels more or less
constexpr char kSavedTeams[] = "clashTeams";  ///< shared: {"<player's id>": ["<cell>=<hero>"]}
constexpr char kSavedId[] = "player";         ///< ids are this, who it is and the difficulty

calls::BoughtClashes boughtToday(const Attempts& attempts) {
  return {.useDiamondCount = attempts.diamondClashes, .useGoldCount = attempts.goldClashes};
}

/// Always the same until another clash is fought.
unsigned drawOf(const Attempts& attempts) {
  // A bought clash raises both its own count and the clashes left, so the two cancel out and
  // buying doesn't change the opponents.
  const int fought = kClashesADay + attempts.diamondClashes + attempts.goldClashes - attempts.clashes;
  unsigned draw = unsigned(fought);
  // Mixing in the day gives other opponents on a new day even when equally many clashes were
  // fought. The unsigned product may wrap around, which is well defined.
  for (const char letter : attempts.day) draw = draw * 31 + unsigned(letter);
  return draw;
}

int levelOf(const Account& account, int difficulty) {
  return opposingUnitLevel(difficulty, teamLevelOf(account), *serviceTable(&Tables::dataMyM));
}

/// Their heroes are as good as the difficulty says, whatever they have reached elsewhere.
TeamStrength strengthFor(const Account& account, int difficulty) {
  const int level = levelOf(account, difficulty);
  // Normal difficulty gives quality 1 and hard gives 2. The device slots follow from the weapon
  // level that is usual at this level.
  return {.level = level, .quality = difficulty - 1, .deviceSlots = weaponSlots(usualWeaponLevel(level))};
}

/// Gives heroes cells of the opposing base, as far as there is room. The others stay at home.
void place(calls::PlayerTeam& team) {
  constexpr int kRaisedCells = 6, kGroundCells = 15;  // of the opposing base
  const auto heroes = serviceTable(&Tables::dataTankM);
  // Heroes with a cell are collected apart, so that replacing teamData at the end drops the others
  // and it agrees with chongtu_place.
  OrderedMap<std::string, calls::FieldedHero> placed;
  int raised = 0, ground = 0, population = 0;
  for (const auto& [key, hero] : team.teamData) {
    const TankDataClass& row = (*heroes)[KeyLists::rowOf(key)];
    const bool isRaised = row.place != Place::Ground;
    const bool hasCell = isRaised ? raised < kRaisedCells : ground < kGroundCells;
    // A hero who doesn't fit is passed over without ending the loop, because a later one may need
    // the other kind of cell or cost less. The order of teamData thus decides who is placed first.
    if (!hasCell || opposingBaseIsFull(population, row.cost)) continue;
    population += opposingPopulation(row.cost);
    placed[key] = hero;
    // Ground cells count up from 0 and raised ones from kRaisedCell: the third raised hero stands
    // on kRaisedCell + 2.
    team.chongtu_place.push_back(std::to_string(isRaised ? kRaisedCell + raised++ : ground++) + '=' + key);
  }
  team.teamData = placed;
}

// The id is the public one, which goes into the opponent's identifier and is compared again when
// the team is asked for.
struct SavedTeam {
  std::string id, name;
  int level;
  calls::PlayerTeam team;
};

/// What other accounts of this service have last fielded.
std::vector<SavedTeam> savedTeams(GameService& service) {
  std::vector<SavedTeam> teams;
  const JsonValue saved = sharedValue(service.database(), kSavedTeams);
  for (const auto& [player, places] : saved->items()) {
    const int number = numberIn(player);
    if (number == service.player()) continue;
    // The account is loaded anew each time, so level and heroes are those it has now and not those
    // at the time of saving.
    const Account account = loadAccount(service.database(), number);
    const std::string id = publicID(number), name = account.profile.name;
    // An account without a name appears under the first seven characters of its id.
    SavedTeam team{.id = id,
                   .name = name.empty() ? id.substr(0, 7) : name,
                   .level = teamLevelOf(account),
                   .team = placedTeamOf(account, places)};
    // A team of which no hero is left would be an empty opponent, so it is passed over.
    if (!team.team.teamData.empty()) teams.push_back(std::move(team));
  }
  return teams;
}

std::vector<int> rowsOf(const calls::PlayerTeam& team) {
  std::vector<int> rows;
  for (const auto& [key, hero] : team.teamData) rows.push_back(KeyLists::rowOf(key));
  return rows;
}

void payPlace(Account& account, int points, const OtherPlayers& others, calls::ClashRound& round) {
  if (points <= 0) return;
  const RankBoard& board = *rankBoard(kClashBoard);
  const int place = others.placeOf(board, points, allDaysOf(board));
  const auto bands = serviceTable<MyDataClass>("DataRankReward_ChongTu");
  for (const Reward& reward : rewardsOfPlace(*bands, place)) grant(account, reward, round.rankItemArr);
  // The place is told only when the list holds a reward. If several weeks are paid at once, a
  // later one replaces the place of an earlier one.
  if (!round.rankItemArr.items.empty()) round.lastPlace = place;
}

void payPastWeeks(Account& account, const OtherPlayers& others, calls::ClashRound& round) {
  // The points are set to 0 as they are read, so a further call finds nothing to pay. The same
  // goes for the past weeks below.
  payPlace(account, std::exchange(account.attempts.clashPointsToPay, 0), others, round);
  for (auto& [monday, week] : account.pastWeeks) {
    const bool isOver = monday < account.attempts.week;  // else the clock was ahead
    if (isOver) payPlace(account, std::exchange(week.clashPoints, 0), others, round);
  }
}

}  // namespace

SERVICE_FUNCTION(GetEnemyUserData) {
  Account& account = service.account();
  const Attempts& attempts = attemptsNow(account);
  const OtherPlayers others(service.player());
  const unsigned draw = drawOf(attempts), teams = unsigned(serviceTable(&Tables::dataTuYangEnemysM)->Count());
  calls::ClashRound round{.bought = boughtToday(attempts)};
  payPastWeeks(account, others, round);
  const std::vector<SavedTeam> saved = savedTeams(service);
  for (const int difficulty : {kNormal, kHard}) {
    const int teamLine = int((draw + unsigned(difficulty)) % teams);
    const int level = levelOf(account, difficulty);
    // Each difficulty filters its own copy, because its level differs and the full list is needed
    // again for the next one.
    std::vector<SavedTeam> fitting = saved;
    // At level 40, teams of levels 35 to 45 remain.
    std::erase_if(fitting, [&](const SavedTeam& each) { return std::abs(each.level - level) > kAsGood; });
    // Of the difficulties 2 and 3 one is even, so for each draw only one can meet another account:
    // normal on even draws, hard on odd ones.
    const bool isTheirTurn = (draw + unsigned(difficulty)) % 2 == 0;  // or one would never meet others
    if (isTheirTurn && !fitting.empty()) {
      // The lowest bit of the draw is already settled by whose turn it is. Halving drops it, or a
      // list of even length would offer each difficulty only half of its teams.
      const SavedTeam& met = fitting[draw / 2 % fitting.size()];
      round.playerTeamDate[std::string(kSavedId) + '|' + met.id + '|' + std::to_string(difficulty)] = {
          .userName = met.name, .heroes = rowsOf(met.team), .teamLine = teamLine, .difficulty = difficulty};
      continue;
    }
    const unsigned number = (draw * 31 + unsigned(difficulty) * 389) % kOtherPlayers;
    calls::ClashOpponent& opponent =
        round.playerTeamDate[kOtherId + std::to_string(number) + '|' + std::to_string(difficulty)];
    opponent = {.userName = others.name(int(number)), .teamLine = teamLine, .difficulty = difficulty};
    // GetPlayerTeamData builds the team by the same steps from number and difficulty, so both have
    // to change together or the heroes listed here would not be those that are fought.
    calls::PlayerTeam team = others.team(int(number), strengthFor(account, difficulty));
    place(team);
    // Only after place(), which removes the heroes that found no cell.
    opponent.heroes = rowsOf(team);
  }
  return round;
}

SERVICE_FUNCTION(GetPlayerTeamData) {
  const Account& account = service.account();
  const bool isClash = call.rc_getType == "chongtu";
  if (call.rc_playerid == kOwnId && !isClash) return teamOf(account);
  // In the clash an id has a third part, the difficulty.
  const std::vector<std::string> id = partsOf(call.rc_playerid, isClash ? 3 : 2, '|');
  if (isClash && id[0] == kSavedId) {
    for (const SavedTeam& saved : savedTeams(service)) {
      if (saved.id == id[1]) return saved.team;
    }
    refuse(kNotPossible);  // it has changed since
  }
  // Other modes have no difficulty; kNormal only lets the check below pass.
  const int number = numberIn(id[1]), difficulty = isClash ? numberIn(id[2]) : kNormal;
  // partsOf takes the separator away, while kOtherId ends with it, so it is added again to
  // compare.
  const bool isKnown = id[0] + '|' == kOtherId && number >= 0 && number < kOtherPlayers &&
                       (difficulty == kNormal || difficulty == kHard);
  if (!isKnown) throw std::invalid_argument("no such player: " + call.rc_playerid);

  const OtherPlayers others(service.player());
  if (!isClash) return others.team(number, others.strength(number));
  calls::PlayerTeam team = others.team(number, strengthFor(account, difficulty));
  place(team);
  return team;
}

SERVICE_FUNCTION(SaveSpecialModeTeam) {
  if (call.rc_type != "chongtu") refuse(kNotPossible);
  Json places = Json::array();
  for (const std::string& place : call.rc_teamArray) {
    const std::vector<std::string> cellAndHero = partsOf(place, 2);
    numberIn(cellAndHero[0]);  // refuses what is none
    // An entry for a hero that the account doesn't have is left out, and the rest of the team is
    // still saved.
    if (service.account().heroes.contains(cellAndHero[1])) places.push_back(place);
  }
  JsonValue saved = sharedValue(service.database(), kSavedTeams);
  (*saved)[std::to_string(service.player())] = places;
  // The value holds the teams of all players, so it is read whole, changed in one entry and
  // written back whole.
  setSharedValue(service.database(), kSavedTeams, *saved);
}

CLOUD_FUNCTION(BuyChongTuCount) {
  const bool inDiamonds = call.rc_useDimaond == "true";
  if (call.rc_buy != "buy" || (!inDiamonds && call.rc_useDimaond != "false")) refuse(kNotPossible);
  Attempts& attempts = attemptsNow(account);
  int& count = inDiamonds ? attempts.diamondClashes : attempts.goldClashes;
  // The price depends on how many were bought in this currency before, so it is taken before the
  // count rises.
  pay(account, inDiamonds ? kDiamonds : kGold, inDiamonds ? NeedDimond(count) : NeedGold(count));
  ++count;
  ++attempts.clashes;
  return boughtToday(attempts);
}

}  // namespace game
