/*
 * Follows gems from feeding and merging to the board, where they wake sets and light lines. A
 * gem's key carries its row and three set numbers; CheckGemsSet reads these by position and
 * returns the awakened sets, which isLit and the page totals then build on.
 */
#include <gtest/gtest.h>

#include <algorithm>

#include "rules/gems.h"
#include "rules/rune_board.h"

namespace game {
namespace {

TEST(Gems, RiseByOthers) {
  GemLevel gem{};
  for (int i = 0; i < 10; ++i) gem = feedGem(gem, GetWeaGiveExp(GemLevel{}));
  EXPECT_EQ(gem.level, 3);
  EXPECT_EQ(gem.experience, 4);
  EXPECT_EQ(GemLevelUpNeedExp(4), 7);

  // The highest level takes 174 experience in all; the 5 beyond it are kept and not lost.
  const GemLevel highest = feedGem({}, 174 + 5);
  EXPECT_EQ(highest.level, kHighestGemLevel);
  EXPECT_EQ(highest.experience, 5);
}

TEST(Gems, MergingGetsHarder) {
  EXPECT_EQ(GetNeedCount(2), 20);
  EXPECT_EQ(GetSuccessPer(10), 0.05f);
  EXPECT_EQ(GetSuccessPer(11), 0);
  // 0.3 of 125 is 37.5, and the refund is cut to 37.
  EXPECT_EQ(refundedEssence(0.3f, 125), 37);
}

TEST(Gems, KeysTellRowsAndSets) {
  const GemKey gem = gemKeyOf("3|25=7_0_12_4");
  EXPECT_EQ(gem.kind, 3);
  EXPECT_EQ(gem.row, 25);
  EXPECT_EQ(gem.sets, (std::array{7, 0, 12}));
  EXPECT_EQ(gem.serial, 4);
  // A key needs all three sets. The serial may be left out, as on the boards below, but a fifth
  // part is refused.
  for (const char* text : {"", "3", "3|25", "3|25=7_0", "x|25=7_0_0", "3|25=7_0_0_1_2"}) {
    EXPECT_THROW(gemKeyOf(text), std::invalid_argument) << text;
  }
}

/// Gems of one kind on some positions, "1235", added to a board.
void put(BoardGems& board, const std::string& positions, const std::string& sets) {
  // Each digit is a position from 1 to 9. A second call adds to the same board and replaces a gem
  // only where the positions meet.
  for (const char position : positions) board[boardPosition(position - '0')] = "0|0=" + sets;
}
std::vector<int> rowsOf(const std::vector<AwakenedSet>& awakened) {
  std::vector<int> rows;
  for (const AwakenedSet& set : awakened) rows.push_back(set.awakeSetID);
  return rows;
}

TEST(RuneBoard, SetsWakeInTheirShapes) {
  struct Case {
    const char* positions;
    const char* sets;
    std::vector<int> awakened;
  };
  // The three set numbers stand for shapes of three, four and five gems. The bigger shape goes
  // first and uses up its gems: 12345 with 7_8_9 wakes only 9, though 123 alone would do for 7. In
  // 1234567 the two gems left over make no shape.
  const Case kCases[] = {
      {"12345", "0_0_9", {9}},   {"24568", "0_0_9", {9}}, {"12568", "0_0_9", {}},
      {"1235", "0_8_0", {8}},    {"1235", "7_0_0", {7}},  {"123789", "7_0_0", {7, 7}},
      {"12345", "7_8_9", {9}},   {"123", "0_8_9", {}},    {"123456789", "7_0_0", {7, 7, 7}},
      {"1234567", "7_0_9", {9}}, {"", "7_8_9", {}},
  };
  for (const Case& each : kCases) {
    BoardGems board;
    put(board, each.positions, each.sets);
    EXPECT_EQ(rowsOf(CheckGemsSet(board)), each.awakened) << each.positions << ' ' << each.sets;
  }
  BoardGems two;
  put(two, "789", "5_0_0");
  put(two, "123", "6_0_0");
  // The set on 123 comes first although it was put down last.
  EXPECT_EQ(rowsOf(CheckGemsSet(two)), (std::vector{6, 5}));
}

TEST(RuneBoard, LinesLightWithinAnAwakenedSet) {
  BoardGems board;
  put(board, "12345", "0_0_9");
  // This gem belongs to another set, so the lines that reach it must stay dark.
  put(board, "6", "1_0_0");
  const auto awakened = CheckGemsSet(board);
  std::vector<int> lit;
  for (std::size_t line = 0; line < kBoardLines.size(); ++line) {
    if (isLit(kBoardLines[line], awakened)) lit.push_back(int(line) + 1);
  }
  EXPECT_EQ(lit, (std::vector{1, 2, 3, 4}));
}

TEST(RuneBoard, PagesAddUpGemsAndSets) {
  const BoardGems board{{"father1", "0|2=1_0_0"}, {"father2", "0|2=1_0_0_2"}};
  // Row 2 gives 100 to each of the two gems. The awakened set is passed in by hand, and its "hp "
  // with a space is a key of its own, so 0.05 is not added to the 200 points.
  const RunePageTotals totals = runePageTotals(board, {1}, {{2, {{"hp", 100}}}}, {{1, {{"hp ", 0.05f}}}});
  EXPECT_EQ(totals.gems, (NamedValues{{"hp", 200}}));
  EXPECT_EQ(totals.all, (NamedValues{{"hp", 200}, {"hp ", 0.05f}}));
}

}  // namespace
}  // namespace game
