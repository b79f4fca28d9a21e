/*
 * Checks the helpers that take apart the text cells of the game's tables and put texts and numbers
 * together for display. Most cases are plain calls with a fixed answer. Those that look up a hero
 * or a talent run on a player's save, whose tables they change first. Where chance decides, the
 * random numbers are set beforehand, so the result can be given exactly. Bad cells either throw or
 * report an error and return a fallback, and the tests keep the two apart.
 */
#include "ui/key_strings.h"

#include "engine/base/random.h"
#include "support/player.h"

namespace game {
namespace {

using K = KeyStrings;
using Texts = std::vector<std::string>;
using Numbers = std::vector<int>;

class KeyStringsTest : public WorldTest {};
class KeysOfAPlayerTest : public PlayerTest {};

TEST_F(KeyStringsTest, SplitsCells) {
  EXPECT_EQ(KeyLists::StringToIntList("5"), Numbers{5});
  // Empty pieces are skipped, and spaces or a plus sign around a number are accepted.
  EXPECT_EQ(KeyLists::StringToIntList("1|| +2 |-3|"), (Numbers{1, 2, -3}));
  EXPECT_EQ(KeyLists::StringToIntList(""), Numbers{});
  // A piece holding only a space throws, unlike an empty one. The last number doesn't fit an int.
  for (const char* wrong : {"1|x", "1|2.5", "1| ", "+-1", "99999999999"}) {
    EXPECT_THROW(KeyLists::StringToIntList(wrong), std::invalid_argument) << wrong;
  }
  EXPECT_EQ(KeyLists::StringToStringList("a||b"), (Texts{"a", "", "b"}));
  EXPECT_EQ(KeyLists::PathStringToPathStringList("Chapter1/Wave_3"), (Texts{"Chapter1", "Wave_3"}));
  // Even an empty cell gives a list of one empty text, besides the error.
  expectError("该行未填写，请检查");
  EXPECT_EQ(KeyLists::StringEqualToStringList(""), Texts{""});
}

TEST_F(KeysOfAPlayerTest, FindTheHerosRow) {
  EXPECT_EQ(K::GetTankLine("12|3|0"), 12);
  // An entry in the save goes before the number that the key itself begins with.
  save.dic_ChKey_TankLine["12|3|0"] = 7;
  EXPECT_EQ(K::GetTankLine("12|3|0"), 7);
  expectError("格式错误，输入的chkey为：12");
  // Without its further parts the key is refused, although 12 could be read from it.
  EXPECT_EQ(K::GetTankLine("12"), -1);
}

TEST_F(KeyStringsTest, DrawsDistinctValues) {
  Numbers drawn = K::GetRandomInt({4, 5, 6, 7}, 4);
  std::ranges::sort(drawn);
  EXPECT_EQ(drawn, (Numbers{4, 5, 6, 7}));
  EXPECT_EQ(K::GetRandomInt({3, 3, 3}, 2), Numbers{3});  // fewer than asked for, but an end
  // The upper end is left out: from 8 to 10 there are only 8 and 9, so five can't be drawn.
  EXPECT_EQ(K::GetRandomInt(8, 10, 5).size(), 2u);
  EXPECT_EQ(K::GetRandomInt(0, 10, 0), Numbers{});
  // 0.99 of ten values picks 9 and 0 picks the first one.
  world.random().expect({0.99f, 0});
  EXPECT_EQ(K::GetRandomInt(0, 10, 2), (Numbers{9, 0}));
}

TEST_F(KeyStringsTest, DropsOnlyWhatWasNeverSet) {
  const Ref<Object> a = world.create("a"), b = world.create("b");
  std::vector<Ref<Object>> list{a, {}, b, {}, {}};
  // A destroyed object is still a reference that was set, so b has to stay in the list; only the
  // empty references go.
  b->destroy();
  K::UpdateList(list);
  EXPECT_EQ(list, (std::vector{a, b}));
}

TEST_F(KeyStringsTest, RoundsForDisplay) {
  // Halves go to the even digit: 2.25 becomes 2.2 and 2.75 becomes 2.8. The decimals are kept
  // between 0 and 4, so -3 rounds to whole numbers and 9 gives 0.1235.
  struct {
    float input;
    int decimals;
    float result;
  } const cases[] = {
      {2.25f, 1, 2.2f}, {2.75f, 1, 2.8f}, {2.5f, 0, 2}, {-3.5f, -3, -4.f}, {0.123456f, 9, 0.1235f}};
  for (const auto& [input, decimals, result] : cases)
    EXPECT_EQ(K::FloatFixLast(input, decimals), result) << input;
  // The older way cuts here: rounding to three places would give 0.124.
  EXPECT_EQ(K::FloatFixLastOld(0.123786f, 5), 0.123f);
  EXPECT_EQ(K::FloatFixLastOld(2.75f, 1), 2.8f);
}

TEST_F(KeyStringsTest, WritesCountdowns) {
  // Parts of a second are dropped, and hours run on past two digits: 360,000 seconds are 100
  // hours.
  const std::pair<float, const char*> cases[] = {{59.9f, "00:00:59"},    {60, "00:01:00"},
                                                 {3600, "01:00:00"},     {3725.5f, "01:02:05"},
                                                 {360'000, "100:00:00"}, {0, "00:00:00"}};
  for (const auto& [seconds, text] : cases) EXPECT_EQ(K::GetRealTime(seconds), text);
}

TEST_F(KeyStringsTest, FillsDescriptions) {
  // The new text contains the placeholder itself, so replaced text must not be searched again. The
  // tags below are matched in either case but kept as written, an unclosed one is left alone, and
  // "$1" is put in literally.
  EXPECT_EQ(K::ReplaceF1("[f1] of [f1], [f2]", "[f1]%"), "[f1]% of [f1]%, [f2]");
  EXPECT_EQ(K::TweenReplace("<B>old</b> and <b></b>, <b>open", "<b>", "</b>", "$1"),
            "<B>$1</b> and <b>$1</b>, <b>open");
}

TEST_F(KeysOfAPlayerTest, KnowTalentCoresByTheirMostPoints) {
  save.dataTalent = std::make_shared<TalentDataClassObject>();
  // Each row's number equals its most points, so the cases below can use one number for both.
  for (int most = 0; most <= 8; ++most) save.dataTalent->Table.Rows.push_back({._att = "0.1", ._max = most});

  // For 1 to 6 points, then for qualities 0 to 4 with the least that chance gives
  const std::tuple<int, Numbers, Numbers> cases[] = {{1, {3, 3, 3, 3, 3, 3}, {1, 1, 1, 1, 1}},
                                                     {3, {1, 2, 3, 3, 3, 3}, {1, 1, 1, 2, 2}},
                                                     {4, {0, 1, 2, 3, 3, 3}, {1, 2, 3, 4, 4}},
                                                     {5, {0, 0, 1, 2, 3, 3}, {1, 2, 4, 5, 5}},
                                                     {8, {0, 0, 1, 1, 2, 3}, {1, 1, 4, 5, 5}}};
  for (const auto& [most, levels, points] : cases) {
    for (int point = 1; point <= 6; ++point) {
      EXPECT_EQ(K::GetTalentBookLevel(most, point), levels[std::size_t(point - 1)]) << most << " " << point;
    }
    for (int quality = 0; quality < 5; ++quality) {
      // A draw of 0 makes chance give the least points of the quality.
      world.random().expect({0});
      EXPECT_EQ(K::GetTalentQualityReturnMaxPoint(most, quality), points[std::size_t(quality)])
          << most << " " << quality;
    }
  }

  EXPECT_EQ(K::GetTalentQualityReturnPointATT(2, 4), 0.1f);
  save.dataTalent->Table.Rows[2]._att = "1|2|3|4|5.5";
  EXPECT_EQ(K::GetTalentQualityReturnPointATT(2, 4), 5.5f);
  save.dataTalent->Table.Rows[2]._att = "1|2";
  // Two entries are too few for five qualities, so even quality 0, which has one, gets 0.
  expectError("2该核心区间数量少于5个");
  EXPECT_EQ(K::GetTalentQualityReturnPointATT(2, 0), 0);
}

}  // namespace
}  // namespace game
