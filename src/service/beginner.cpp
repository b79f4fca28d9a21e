// What a new player has.
#include "data/records/units.h"
#include "rules/first_choices.h"
#include "rules/item_rows.h"
#include "rules/key_lists.h"
#include "service/belongings.h"
#include "service/new_players.h"
#include "service/tables.h"

namespace game {

Account beginnerAccount() {
  Account account;
  account.items = {{kGold, 1000},    {kExperience, 300}, {kHuntTickets, 30},    {kTowerTickets, 3},
                   {kDiamonds, 100}, {kStamina, 200},    {kRecruitItems[0], 1}, {kTavernBell, 1}};
  account.profile.skills = {0, 1};
  // Positions that cost no gold are open from the start.
  for (int i = 0; i < kPositions; ++i) account.positions[i].isOpen = positionOffer(i).gold == 0;

  // The first battles expect the first three on the team; the others wait.
  const char* const kHeroes[] = {kFirstHero, "26|1|2", "0|1|0", "13|0|3", "25|0|1"};
  constexpr int kInTeam = 3;
  const auto table = serviceTable(&Tables::dataTankM);
  int position = 0;
  for (const std::string hero : kHeroes) {
    // The weapon gets quality 0 and serial 1. addHero writes to this key without looking for a
    // free one, so heroes in the list need different weapon lines, or one would replace the
    // other's weapon.
    const int weapon = (*table)[KeyLists::rowOf(hero)].weaponLine;
    addHero(account, hero, std::to_string(weapon) + "|0|1");
    // The first three go to positions 0, 1 and 2 of team 1.
    if (position < kInTeam) placeHero(account, hero, position++, 1);
  }
  return account;
}

}  // namespace game
