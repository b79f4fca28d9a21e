#include "rules/rune_board.h"

#include <algorithm>
#include <string_view>

#include "engine/base/text.h"
#include "rules/gems.h"

namespace game {

namespace {

// The shapes in which three, four and five gems of a set wake it, as the numbers of their positions. The
// first that fits counts.
constexpr std::string_view
    countOrSet1PartDic = "123 456 789 125 235 578 589 458 568 245 256 258",
    countOrSet2PartDic = "1235 1258 1245 2356 5789 4578 5689 2568 2456 1256 2458 4568",
    countOrSet3PartDic =
        "12345 12356 45789 45689 12456 23568 12578 23456 12458 12589 24578 25689 45678 25789 12358 24589 "
        "56789 24568";

struct Shapes {
  std::size_t set;  ///< place of such sets in a gem's key
  int most;         ///< sets of this size that can be awake at once
  std::string_view positions;
};
constexpr Shapes kShapes[] = {
    {2, 1, countOrSet3PartDic}, {1, 1, countOrSet2PartDic}, {0, 3, countOrSet1PartDic}};

bool has(const std::vector<int>& positions, int position) {
  return std::ranges::find(positions, position) != positions.end();
}

}  // namespace

std::string boardPosition(int position) {
  return "father" + std::to_string(position);
}

std::vector<AwakenedSet> CheckGemsSet(const BoardGems& gems) {
  std::array<GemKey, 10> free{};  // by position; without sets where there is no gem, or one that woke a set
  for (int position = 1; position <= 9; ++position) {
    const std::string* const key = gems.find(boardPosition(position));
    if (key && !key->empty()) free[std::size_t(position)] = gemKeyOf(*key);
  }

  std::vector<AwakenedSet> awakened;
  for (const Shapes& shapes : kShapes) {
    int count = 0;
    for (const std::string& shape : eng::split(shapes.positions, ' ')) {
      const auto setAt = [&](char digit) { return free[std::size_t(digit - '0')].sets[shapes.set]; };
      const int set = setAt(shape[0]);
      if (set == 0 || !std::ranges::all_of(shape, [&](char digit) { return setAt(digit) == set; })) continue;
      AwakenedSet& entry = awakened.emplace_back(AwakenedSet{set, {}});
      for (const char digit : shape) {
        entry.positions.push_back(digit - '0');
        free[std::size_t(digit - '0')] = {};
      }
      if (++count == shapes.most) break;
    }
  }
  return awakened;
}

std::vector<int> GetAwakedSetList(const BoardGems& gems) {
  std::vector<int> rows;
  for (const AwakenedSet& awakened : CheckGemsSet(gems)) rows.push_back(awakened.awakeSetID);
  return rows;
}

bool isLit(const BoardLine& line, const std::vector<AwakenedSet>& awakened) {
  return std::ranges::any_of(awakened, [&](const AwakenedSet& set) {
    return has(set.positions, line.from) && has(set.positions, line.to);
  });
}

RunePageTotals runePageTotals(const BoardGems& gems, const std::vector<int>& sets,
                              const eng::OrderedMap<int, NamedValues>& gemValues,
                              const eng::OrderedMap<int, NamedValues>& setValues) {
  RunePageTotals totals;
  for (const auto& [position, key] : gems) {
    for (const auto& [name, value] : gemValues.at(gemKeyOf(key).row)) totals.gems[name] += value;
  }
  totals.all = totals.gems;
  for (const int set : sets) {
    for (const auto& [name, value] : setValues.at(set)) totals.all[name] += value;
  }
  return totals;
}

}  // namespace game
