// Reviews of heroes, and news. Their other authors are invented.
#include "backend/calls/social.h"

#include <algorithm>

#include "data/records/general.h"
#include "data/records/units.h"
#include "data/records/weapons.h"
#include "engine/base/random.h"
#include "engine/base/text.h"
#include "rules/key_lists.h"
#include "rules/reviews.h"
#include "rules/times.h"
#include "service/belongings.h"
#include "service/functions.h"
#include "service/lists.h"
#include "service/other_players.h"
#include "service/tables.h"

namespace game {

namespace {

// An empty time counts as long ago, so it never holds anything up.
bool isRecent(const std::string& time) {
  return !time.empty() && !isOver(timeOf(time), kReviewPause, gameClock().utcNow());
}

// Equal text gives an equal seed, so invented numbers stay the same from call to call. "A" gives 7
// * 131 + 65 = 982. Long texts wrap around, which is harmless in an unsigned type, and the cast
// keeps letters beyond ASCII from counting as negative.
std::uint64_t seedOf(const std::string& text) {
  std::uint64_t seed = 7;
  for (const char letter : text) seed = seed * 131 + std::uint64_t(static_cast<unsigned char>(letter));
  return seed;
}

// A talent the library doesn't know yet counts as level 1: one talent at level 4 and one unknown
// make 5.
int talentLevels(const Account& account, const OwnedHero& hero) {
  int levels = 0;
  for (const auto& [talent, quality] : hero.talents) {
    const TalentGrowth* const growth = account.talents.find(numberIn(talent.substr(0, talent.find('='))));
    levels += growth ? growth->level : 1;
  }
  return levels;
}

/// The player's own hero alone.
calls::PlayerTeam ownHero(const Account& account, int row) {
  calls::PlayerTeam team = teamOf(account);
  // The walk goes over a copy, since entries are erased from the team itself.
  for (const auto& [key, hero] : OrderedMap(team.teamData)) {
    if (KeyLists::rowOf(key) != row) team.teamData.erase(key);
  }
  return team;
}

Announcement somebodysNews(const OtherPlayers& others, Random& luck) {
  const int number = luck.whole(0, kOtherPlayers);
  Announcement news{
      .typeID = luck.whole(0, 6), .userName = others.name(number), ._qualityID = luck.whole(3, 5)};
  const auto weapons = serviceTable(&Tables::dataWeaponM);
  if (news.typeID == 1) {
    // Weapons of quality 0 are drawn again. The table needs at least one other weapon, or this
    // would never end.
    do {
      news._line = luck.whole(0, weapons->Count());
    } while ((*weapons)[news._line].qualityID == 0);
  } else if (news.typeID == 2) {
    news._line = luck.whole(0, serviceTable(&Tables::dataDeviceM)->Count());
  } else if (news.typeID == 3) {
    news._line = luck.whole(0, serviceTable(&Tables::dataTalent)->Count());
  } else if (news.typeID == 0) {
    // Made from the same player's strength, so name and number fit together: level 20 gives 50.
    news._line = 10 + others.strength(number).level * 2;
  } else if (news.typeID == 4) {
    constexpr int kTold = 300;  // the best are the talk of the harbour
    const RankBoard& clashes = *rankBoard(kClashBoard);
    const auto results = others.results(clashes, 0, daysOf(clashes, gameClock().utcNow()));
    // There must be at least kTold results, as the index isn't checked.
    const OtherPlayers::Result& told = results[std::size_t(luck.whole(0, kTold))];
    // The name drawn at the start gives way to that of the player whose result is told.
    news.userName = others.name(told.number);
    news._line = told.value;
  } else {
    news._line = luck.whole(2, serviceTable(&Tables::dataLevelPataM)->Count() + 1);
  }
  return news;
}

}  // namespace

SERVICE_FUNCTION(GetScoreData) {
  const Account& account = service.account();
  const int hero = numberIn(call.rc_get);
  const OtherPlayers others(service.player());
  const std::string* const votedAt = account.social.votedAt.find(hero);
  // True only while the last vote on this hero is recent; after the pause the player may vote
  // again.
  calls::HeroReviews answer{.isVoted = votedAt && isRecent(*votedAt)};
  const auto table = serviceTable<StringStringDataClass>("DataHeroReview");
  for (int row = 0; row < table->Count(); ++row) {
    const StringStringDataClass& written = (*table)[row];
    if (numberIn(written.string0) != hero) continue;
    // The key is hero, '|' and author, just as SaveScoreFeedBack stores it.
    const int* const vote = account.social.votes.find(call.rc_get + '|' + written.string1);
    // Seeded by the author's name, so each review keeps its role and its counts whenever it is
    // shown. The order of the draws is part of that: one more draw in front would change all the
    // numbers.
    Random luck(seedOf(written.string1));
    const int number = luck.whole(0, kOtherPlayers / 2);
    // The player's own vote is added to the invented counts: 0 to up, 1 to down, 2 to neither. -1
    // tells that he hasn't voted.
    answer.reviews.push_back({.userName = written.string1,
                              .term = written.name,
                              .up = luck.whole(3, 260) + (vote && *vote == 0),
                              .down = luck.whole(0, 40) + (vote && *vote == 1),
                              .vote = vote ? *vote : -1,
                              .role = others.hero(number, hero)});
  }
  for (const OwnReview& own : account.social.reviews) {
    if (own.hero != hero) continue;
    answer.reviews.push_back(
        {.userName = account.profile.name, .content = own.text, .role = ownHero(account, hero)});
  }
  return answer;
}

CLOUD_FUNCTION(SaveScoreTalk) {
  const OwnedHero* const hero = account.heroes.find(call.rc_chkey);
  const std::size_t end = call.rc_input.find('|');  // the text can have others
  // "7|good|fast" is the text "good|fast" for row 7, and that row must be the one of the hero
  // named by rc_chkey.
  if (!hero || end == call.rc_input.npos || numberIn(call.rc_input.substr(0, end)) != hero->row) {
    refuse(kNotPossible);
  }
  if (teamLevelOf(account) < kReviewTeamLevel || talentLevels(account, *hero) < kReviewTalentLevels) {
    refuse("L_weidadpltj");
  }
  const std::string text = call.rc_input.substr(end + 1);
  // Length counts UTF-16 units, so a letter of most scripts is 1 and an emoji at least 2.
  if (utf16Length(text) < kShortestReview || utf16Length(text) > kLongestReview) refuse("L_zishutais");
  std::vector<OwnReview>& reviews = account.social.reviews;
  const auto isSame = [&](const OwnReview& own) { return own.hero == hero->row && isRecent(own.written); };
  // Only recent reviews of the same hero count, so older ones never block a new one.
  if (std::ranges::count_if(reviews, isSame) >= kReviewsAtOnce) refuse("L_meitianplxz");
  reviews.push_back({hero->row, text, gameClock().utcNow().text()});
}

CLOUD_FUNCTION(SaveScoreFeedBack) {
  // Each entry is hero, author and vote: "7|name|1" stores vote 1 under "7|name". The times are
  // written in a second loop, because a time set here would make the next entry for the same hero
  // look like a repeated vote and be refused.
  for (const std::string& entry : call.rc_Arr) {
    const std::size_t end = entry.rfind('|');
    if (end == entry.npos) refuse(kNotPossible);
    const int hero = numberIn(entry.substr(0, entry.find('|'))), vote = numberIn(entry.substr(end + 1));
    const std::string* const votedAt = account.social.votedAt.find(hero);
    if (votedAt && isRecent(*votedAt)) refuse("L_jintiandpwb");
    // A vote on a review is final. As votes are stored at once, the same review twice in one call
    // is refused too.
    if (vote < 0 || vote > 2 || account.social.votes.contains(entry.substr(0, end))) refuse("L_wufacfdp");
    account.social.votes[entry.substr(0, end)] = vote;
  }
  const std::string now = gameClock().utcNow().text();
  for (const std::string& entry : call.rc_Arr) {
    account.social.votedAt[numberIn(entry.substr(0, entry.find('|')))] = now;
  }
}

CLOUD_FUNCTION(ChatAddNew) {
  constexpr std::size_t kKept = 5;
  account.social.news.push_back(call.rc_chat);
  // The name comes from the account, whatever the call says.
  account.social.news.back().userName = account.profile.name;
  // One is added at a time, so dropping the oldest keeps the list at five.
  if (account.social.news.size() > kKept) account.social.news.erase(account.social.news.begin());
}

SERVICE_FUNCTION(ChatGet) {
  constexpr int kMost = 3;
  const OtherPlayers others(service.player());
  // The player's own come back once, among the others
  std::vector<Announcement> news = std::exchange(service.account().social.news, {});
  // The time is the seed: two calls at which the clock gives the same text draw the same news.
  Random luck(seedOf(gameClock().utcNow().text()));
  for (int i = luck.whole(0, kMost); i > 0; --i) news.push_back(somebodysNews(others, luck));
  return news;
}

}  // namespace game
