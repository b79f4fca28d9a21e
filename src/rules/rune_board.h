// The board of a rune page: nine positions in three rows, joined along the rows and down the middle.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "rules/named_values.h"

namespace game {

inline constexpr int kRunePages = 5;

/// A page's gems by the names of their positions, "father1" to "father9". These names are stored.
using BoardGems = eng::OrderedMap<std::string, std::string>;
std::string boardPosition(int position);

/// A set is awake when gems that share it stand in one of certain shapes. A gem wakes one set at most.
struct AwakenedSet {
  int awakeSetID = 0;  ///< its row
  std::vector<int> positions;
};
/// One set of five gems, then one of four, then up to three of three gems.
std::vector<AwakenedSet> CheckGemsSet(const BoardGems& gems);
/// Only their rows.
std::vector<int> GetAwakedSetList(const BoardGems& gems);

struct BoardLine {
  int from, to;
};
inline constexpr std::array<BoardLine, 8> kBoardLines{
    {{1, 2}, {2, 3}, {2, 5}, {4, 5}, {5, 6}, {5, 8}, {7, 8}, {8, 9}}};
/// Whether a line is lit, because both its ends belong to one awakened set.
bool isLit(const BoardLine& line, const std::vector<AwakenedSet>& awakened);

/// What a page gives to the heroes who have it.
struct RunePageTotals {
  NamedValues gems;
  NamedValues all;  ///< with the awakened sets
};
/// `gemValues` and `setValues` hold the attributes of each row.
RunePageTotals runePageTotals(const BoardGems& gems, const std::vector<int>& sets,
                              const eng::OrderedMap<int, NamedValues>& gemValues,
                              const eng::OrderedMap<int, NamedValues>& setValues);

}  // namespace game
