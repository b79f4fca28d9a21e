/*
 * Finds the season of a time and its rules, and makes the random draws for a try. Seasons are
 * equal stretches of ticks counted from one fixed Monday, so nothing about them has to be stored.
 * Rules come as copies of table rows, while draws are row numbers into the table that was passed
 * in. All chance comes from the caller's generator, so the order of calls decides what is drawn.
 */
#include "rules/season.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "data/records/qualities.h"
#include "data/records/talents.h"
#include "rules/key_lists.h"

namespace game {

namespace {

constexpr std::int64_t kLength = kSeasonDays * 86'400 * eng::DateTime::kSecond;
constexpr int kRules = 3;

eng::DateTime firstDay() {
  return eng::DateTime::of({2024, 1, 1, 0, 0, 0});  // a Monday
}

std::vector<int> rowsOf(const GroupSkillDataClassObject& table) {
  std::vector<int> rows(std::size_t(table.Count()));
  std::iota(rows.begin(), rows.end(), 0);
  return rows;
}

}  // namespace

// Times before the first day are raised to it and give 1. Midnight of 29 January 2024, 28 days
// later, is the first moment of season 2.
int seasonOf(eng::DateTime utc) {
  return int(std::max<std::int64_t>(0, utc.ticks - firstDay().ticks) / kLength) + 1;
}

// The end of a season is also the first tick of the next one, as the division in seasonOf has it.
eng::DateTime seasonOverTime(int season) {
  return {firstDay().ticks + season * kLength};
}

bool seasonHasBegun(int known, eng::DateTime utc) {
  return seasonOf(utc) != known;
}

std::vector<GroupSkillDataClass> seasonRules(const GroupSkillDataClassObject& table, int season) {
  const int seasons = table.Count() / kRules;
  if (seasons == 0 || season < 1) return {};
  // Each season takes three rows in a run, and the table starts over when it is used up: with 9
  // rows, season 4 gets rows 0 to 2 again. Rows left over after the last full three are not
  // reached.
  const auto first = table.Table.Rows.begin() + (season - 1) % seasons * kRules;
  return {first, first + kRules};
}

OrderedMap<int, int> costsByRules(const std::vector<GroupSkillDataClass>& rules) {
  OrderedMap<int, int> costs;
  for (const GroupSkillDataClass& rule : rules) {
    // The sign turns because the map holds extra cost: 2 less population is stored as -2. A later
    // rule for the same hero replaces an earlier one.
    if (rule._typeID == kCheaperHero) costs[int(rule._float)] = -int(rule._float2);
  }
  return costs;
}

void addGainsByRules(const std::vector<GroupSkillDataClass>& rules, std::vector<int>& drawn) {
  for (const GroupSkillDataClass& rule : rules) {
    const int gain = int(rule._float);
    if (rule._typeID >= kMonstersGain && std::ranges::count(drawn, gain) == 0) drawn.push_back(gain);
  }
}

int GetEnemyLine(int nextFloor, int previous, eng::Random& luck) {
  // Rows 0 to 14 come before floor 49, 9 to 24 before floor 99, and 14 to 29 from there on. Every
  // range has several rows, so the loop below can always find one other than the previous.
  const int first = nextFloor < 49 ? 0 : nextFloor < 99 ? 9 : 14, last = first + (first == 0 ? 14 : 15);
  int row = previous;
  while (row == previous) row = luck.whole(first, last + 1);
  return row;
}

std::vector<int> drawMonsterGains(int nextFloor, const GroupSkillDataClassObject& table, eng::Random& luck) {
  constexpr int kSkill = 13;  // enemies have room for one more
  const std::size_t count = nextFloor < 49 ? 1 : 2;
  std::vector<int> left = rowsOf(table), drawn;
  while (drawn.size() < count && !left.empty()) {
    const int row = left[std::size_t(luck.whole(0, int(left.size())))];
    drawn.push_back(row);
    const bool isSkill = table[row]._typeID == kSkill;
    // A drawn row can't come twice, and one skill takes all other skills out with it. A table that
    // runs dry gives fewer gains than asked for.
    std::erase_if(left,
                  [&](int other) { return other == row || (isSkill && table[other]._typeID == kSkill); });
  }
  return drawn;
}

std::vector<int> drawStrengths(const GroupSkillDataClassObject& table, const std::function<bool(int)>& fits,
                               eng::Random& luck) {
  constexpr std::size_t kOffers = 4;
  constexpr int kTests = 8, kMostForAllMelee = 2;
  std::vector<int> left = rowsOf(table), drawn;
  int forAllMelee = 0;
  while (drawn.size() < kOffers && !left.empty()) {
    const auto draw = [&] { return left[std::size_t(luck.whole(0, int(left.size())))]; };
    int row = draw();
    // The redraws are limited, and the last row is kept even if it doesn't fit. Without the limit,
    // a team that no strength suits would never get its offers.
    for (int test = 0; test < kTests && (forAllMelee >= kMostForAllMelee || !fits(row)); ++test) row = draw();
    if (table[row].groTarget == GroTarget::All_jinzhan) ++forAllMelee;
    drawn.push_back(row);
    std::erase(left, row);
  }
  return drawn;
}

float talentOfStrength(const GroupSkillDataClass& strength, const TalentDataClass& talent) {
  // Fractions are dropped and at least one level counts: 2.7 gives 2, 0.4 gives 1.
  const float levels = std::max(std::trunc(strength._float), 1.f);
  return KeyLists::StringToFloatList(talent._oneLvAtt).at(kEpic) * levels;
}

int GetHighUserPerDes(int floors, int place, eng::Random& luck) {
  constexpr struct {
    int floors, low, high;  ///< won at most; percent
  } kBands[] = {{3, 8, 20}, {10, 23, 37}, {20, 38, 49}, {30, 50, 59}, {60, 60, 79}, {100, 80, 89}};
  constexpr int kNearlyAll = 99, kFirstPlaces = 100;
  if (place >= 0 && place < kFirstPlaces) return kNearlyAll;
  // The first band that is wide enough counts, so they must stay in rising order: 12 floors pass 3
  // and 10 and draw from 38 to 49.
  for (const auto& band : kBands) {
    if (floors <= band.floors) return luck.whole(band.low, band.high + 1);
  }
  return kNearlyAll;
}

}  // namespace game
