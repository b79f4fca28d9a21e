// Opponents of the clash. Teams of the table stand in for other players.
#include "backend/calls/clash.h"

#include <algorithm>

#include "rules/clash.h"
#include "rules/clash_attempts.h"
#include "rules/item_rows.h"
#include "rules/key_lists.h"
#include "rules/positions.h"
#include "rules/times.h"
#include "service/attempts.h"
#include "service/belongings.h"
#include "service/functions.h"
#include "service/lists.h"
#include "service/tables.h"

namespace game {

namespace {

constexpr int kNormal = 2, kHard = 3;

/// "team|4|2": a row and its difficulty.
std::string idOf(int row, int difficulty) {
  return "team|" + std::to_string(row) + '|' + std::to_string(difficulty);
}

calls::BoughtClashes boughtToday(const Attempts& attempts) {
  return {.useDiamondCount = attempts.diamondClashes, .useGoldCount = attempts.goldClashes};
}

/// Always the same on a day with so many clashes left.
unsigned drawOf(const Attempts& attempts) {
  unsigned draw = unsigned(attempts.clashes);
  for (const char letter : attempts.day) draw = draw * 31 + unsigned(letter);
  return draw;
}

int levelOf(const Account& account, int difficulty) {
  PositionLevels levels;
  for (const auto& [id, position] : account.positions) levels[id] = position.level;
  return opposingUnitLevel(difficulty, teamLevel(levels), *serviceTable(&Tables::dataMyM));
}

OrderedMap<std::string, std::string> weaponFor(int row, int quality) {
  OrderedMap<std::string, std::string> weapon;
  for (const auto& [name, value] : newWeapon(row, quality).attributes) weapon[name] = std::to_string(value);
  for (const char* slot : {"devSlot0", "devSlot1", "devSlot2"}) weapon[slot] = "null";
  return weapon;
}

}  // namespace

CLOUD_FUNCTION(GetEnemyUserData) {
  const Attempts& attempts = attemptsNow(account);
  const unsigned teams = unsigned(serviceTable(&Tables::dataTuYangEnemysM)->Count());
  const unsigned draw = drawOf(attempts);
  const int normal = int(draw % teams), hard = int((draw + 1 + draw / teams % (teams - 1)) % teams);
  calls::ClashRound round{.bought = boughtToday(attempts)};
  round.playerTeamDate[idOf(normal, kNormal)] = {.teamLine = normal, .difficulty = kNormal};
  round.playerTeamDate[idOf(hard, kHard)] = {.teamLine = hard, .difficulty = kHard};
  return round;
}

CLOUD_FUNCTION(GetPlayerTeamData) {
  constexpr int kRaised = 100, kRaisedCells = 6, kGroundCells = 15;  // of the opposing base
  const std::vector<std::string> id = partsOf(call.rc_playfabID, 3, '|');
  const int row = numberIn(id[1]), difficulty = numberIn(id[2]);
  const auto teams = serviceTable(&Tables::dataTuYangEnemysM);
  const bool isKnown = row >= 0 && row < teams->Count() && (difficulty == kNormal || difficulty == kHard);
  if (!isKnown) throw std::invalid_argument("no opponent: " + call.rc_playfabID);

  const auto heroes = serviceTable(&Tables::dataTankM);
  const int level = levelOf(account, difficulty), quality = difficulty - 1;
  calls::PlayerTeam team;
  int raised = 0, ground = 0, population = 0;
  for (const int line : KeyLists::StringToIntList((*teams)[row].tankIDs)) {
    const TankDataClass& hero = (*heroes)[line];
    const bool isRaised = hero.place != Place::Ground;
    const bool hasCell = isRaised ? raised < kRaisedCells : ground < kGroundCells;
    if (!hasCell || opposingBaseIsFull(population, hero.cost)) continue;
    population += opposingPopulation(hero.cost);
    const std::string key = std::to_string(line) + '|' + std::to_string(quality);
    const std::string weapon = std::to_string(hero.weaponLine) + '|' + std::to_string(quality) + '|' + key;
    team.teamData[key] = {.weaponKey = weapon, .level = level};
    team.weaData[weapon] = weaponFor(hero.weaponLine, quality);
    team.chongtu_place.push_back(std::to_string(isRaised ? kRaised + raised++ : ground++) + '=' + key);
  }
  return team;
}

CLOUD_FUNCTION(BuyChongTuCount) {
  const bool inDiamonds = call.rc_useDimaond == "true";
  if (call.rc_buy != "buy" || (!inDiamonds && call.rc_useDimaond != "false")) refuse(kNotPossible);
  Attempts& attempts = attemptsNow(account);
  int& count = inDiamonds ? attempts.diamondClashes : attempts.goldClashes;
  pay(account, inDiamonds ? kDiamonds : kGold, clashPrice(inDiamonds, count));
  ++count;
  ++attempts.clashes;
  return boughtToday(attempts);
}

}  // namespace game
