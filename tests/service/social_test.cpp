// Reviews of heroes, and news.
#include "backend/calls/social.h"

#include "rules/reviews.h"
#include "service/functions.h"
#include "service/new_players.h"
#include "support/service_test.h"

namespace game {
namespace {

class SocialTest : public ServiceTest {
 protected:
  SocialTest() { signIn(sampleAccount()); }
  Json reviews() { return call(calls::GetScoreData{"26"}); }
  Json write(const std::string& text) { return call(calls::SaveScoreTalk{"26|" + text, kHero}); }
  // Starts from the game clock's time, not the wall clock's, and counts in minutes, the unit of
  // kReviewPause.
  void pass(int minutes) { world.clock.setWallClock(gameClock().utcNow().plusSeconds(minutes * 60)); }

  const std::string kHero = "26|2|1";
};

TEST_F(SocialTest, WhoKnowsAHeroMayWriteAboutIt) {
  EXPECT_EQ(write("He holds the road."), "L_weidadpltj");
  // The first text was refused until the team and the hero had grown. From here on the refusals
  // depend on the text and on the pace of writing.
  for (auto& [id, position] : account().positions) position.level = kReviewTeamLevel;
  account().heroes.at(kHero).talents = {{"0", 2}, {"7", 2}};
  account().talents[0].level = 8;
  account().talents[7].level = 4;
  EXPECT_EQ(write("Good"), "L_zishutais");
  const std::size_t before = reviews()["reviews"].size();
  // The text has a separator of its own, so only the first one, after the row, may divide the
  // message. Quotes must come back unchanged too.
  for (int i = 0; i < kReviewsAtOnce; ++i) EXPECT_EQ(write("A|b 'quoted' text"), nullptr);
  EXPECT_EQ(write("One more of them"), "L_meitianplxz");
  const Json all = reviews()["reviews"];
  EXPECT_EQ(all.size(), before + kReviewsAtOnce);
  EXPECT_EQ(all.back()["content"], "A|b 'quoted' text");
  EXPECT_EQ(all.back()["role"]["teamData"].size(), 1u);
  pass(kReviewPause);
  EXPECT_EQ(write("One more of them"), nullptr);
  // kHero belongs to row 26, so he can't stand for a review of row 12.
  EXPECT_EQ(call(calls::SaveScoreTalk{"12|About somebody else", kHero}), kNotPossible);
}

TEST_F(SocialTest, EachReviewTakesOneVote) {
  // Both are copies from before the votes, which gives the old count to compare with.
  const Json first = reviews()["reviews"][0], second = reviews()["reviews"][1];
  const auto vote = [&](const Json& review, const char* type) {
    return call(calls::SaveScoreFeedBack{{"26|" + review["userName"].get<std::string>() + type}});
  };
  EXPECT_EQ(vote(first, "|0"), nullptr);
  EXPECT_EQ(reviews()["reviews"][0]["up"], first["up"].get<int>() + 1);
  EXPECT_EQ(vote(second, "|1"), "L_jintiandpwb");
  // The pause opens the way for the second review, while the first has already had its vote. Type
  // 3 is refused without using up the turn: the next vote succeeds with no further pause.
  pass(kReviewPause);
  EXPECT_EQ(vote(first, "|1"), "L_wufacfdp");
  EXPECT_EQ(vote(second, "|3"), "L_wufacfdp");
  EXPECT_EQ(vote(second, "|1"), nullptr);
}

TEST_F(SocialTest, OthersHearOfThePlayer) {
  call(calls::ChatAddNew{{.typeID = 1, .userName = "Somebody else", ._line = 20, ._qualityID = 4}});
  const Json news = call(calls::ChatGet{});
  EXPECT_EQ(news[0]["userName"], "Marrow");
  std::size_t heard = 0;
  for (int i = 0; i < 20; ++i) {
    pass(1);
    heard += call(calls::ChatGet{}).size();
  }
  EXPECT_GT(heard, 5u);
}

}  // namespace
}  // namespace game
