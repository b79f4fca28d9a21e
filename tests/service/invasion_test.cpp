// The invasion: it goes on by itself, and the player decides it.
#include "backend/calls/invasion.h"

#include <set>

#include "backend/calls/levels.h"
#include "backend/calls/rankings.h"
#include "rules/invasion.h"
#include "rules/item_rows.h"
#include "service/functions.h"
#include "service/new_players.h"
#include "support/service_test.h"

namespace game {
namespace {

// Seconds in a day, as a double so that half and quarter days come out exactly.
constexpr double kDay = 86400;

/// How much of the base a player keeps who hits the nearest invader so often a day.
int baseLeft(int number, int hitsADay) {
  // Plays a whole campaign by the rules alone, without a service. The state is worked out anew
  // from the list of hits each time, so that list is all that has to be kept.
  const Campaign campaign = makeCampaign(number, 30);
  std::vector<InvaderHit> own;
  DateTime now = campaignBegin(number);
  // Thirteen days of hits. With none a day the loop doesn't run, so the division below never meets
  // a zero.
  for (int hit = 0; hit < 13 * hitsADay; ++hit) {
    // Spreads the hits evenly: two a day come twelve hours apart.
    now = now.plusSeconds(kDay / hitsADay);
    const CampaignState state = campaignState(campaign, own, now);
    if (state.isOver()) break;
    // Both lists have the same order, so one index serves for both. The first invader that is
    // still on its way gets the hit.
    for (std::size_t i = 0; i < state.invaders.size(); ++i) {
      if (!state.invaders[i].isOnItsWay()) continue;
      own.push_back({campaign.invaders[i].point,
                     hitOn(campaign.invaders[i].point, campaign.invaders[i].health), now.text()});
      break;
    }
  }
  const CampaignState end = campaignState(campaign, own, campaignBegin(number).plusSeconds(13.1 * kDay));
  EXPECT_TRUE(end.isOver()) << "the last days are for rewards";
  return end.baseHealth;
}

TEST(InvasionRules, TheBaseStandsOnlyWithThePlayer) {
  int heldByOneHitADay = 0;
  // Thirty campaigns, as one alone could be lucky. Without hits the base always falls, with two a
  // day it always stands, and with one it holds in at least 26 of them.
  for (int number = 50; number < 80; ++number) {
    EXPECT_EQ(baseLeft(number, 0), 0) << number;
    EXPECT_GT(baseLeft(number, 2), 0) << number;
    heldByOneHitADay += baseLeft(number, 1) > 0 ? 1 : 0;
  }
  EXPECT_GT(heldByOneHitADay, 25);
}

TEST(InvasionRules, WhoIsSeenHasAPlaceAlone) {
  for (int number = 50; number < 60; ++number) {
    const Campaign campaign = makeCampaign(number, 30);
    // Looks every five hours, so that the moments fall at changing times of the day.
    for (int hours = 0; hours < 11 * 24; hours += 5) {
      const DateTime now = campaignBegin(number).plusSeconds(3600. * hours);
      std::set<int> places;
      for (const Invader& invader : campaign.invaders) {
        const double days = invader.arrival.secondsSince(now) / kDay;
        // Invaders are seen during the seven days before they arrive.
        const bool isSeen = days > 0 && days <= 7;
        // The place is the point modulo 14. insert() gives false for a place that is taken, and it
        // isn't reached for those who aren't seen.
        EXPECT_TRUE(!isSeen || places.insert(invader.point % 14).second) << number;
      }
    }
  }
}

// A player on the third day of campaign 60 with tickets enough for all fights. Tests move between
// days with goTo(), read the invaders from the service and fight them through the calls for
// tickets and results.
class InvasionTest : public ServiceTest {
 protected:
  InvasionTest() {
    signIn(sampleAccount());
    account().items[kHuntTickets] = 1000;
    account().items[kDiamonds] = 1000;
    goTo(3);
  }
  // Days count from the beginning of campaign 60. A campaign lasts 14, so goTo(15) is in number
  // 61, and negative days lead to earlier ones.
  void goTo(double day) { world.clock.setWallClock(campaignBegin(60).plusSeconds(day * kDay)); }
  // Asking also brings the account up to date with the campaign of the day, so some tests call
  // this just for that.
  Json invaders() { return call(calls::GetJinJiData{})["mowu"]; }
  // Gives null when nobody has that point.
  Json invader(int point) {
    for (const Json& each : invaders()) {
      if (each["_point"] == point) return each;
    }
    return {};
  }
  /// The nearest one.
  Json target() {
    // Skips the dead and those who have arrived, and stays null when nobody is left. Loops that
    // hunt to the end rely on this.
    Json nearest;
    for (const Json& each : invaders()) {
      const int minutes = each["_remainMinutes"];
      if (each["_remainHp"] > 0 && minutes > 0 && (nearest.is_null() || minutes < nearest["_remainMinutes"]))
        nearest = each;
    }
    return nearest;
  }
  // Tickets come first, as they give the number of the battle that the result must name. Only the
  // row and the point of the invader are used, so an older answer will do.
  void fight(const Json& invader) {
    const std::string row = std::to_string(invader["_dataLine"].get<int>());
    const int battle = call(calls::CheckTickets{"6", "1", row});
    const std::string level = "1|" + std::to_string(60000 + invader["_dataLine"].get<int>());
    EXPECT_TRUE(call(calls::SaveLevelJinJi{battle, level, 3, "", invader["_point"]}).is_object());
  }
};

TEST_F(InvasionTest, AVictoryHurtsTheInvaderOnceAndForAll) {
  const Json before = target();
  fight(before);
  const Json after = invader(before["_point"]);
  EXPECT_LT(after["_remainHp"], before["_remainHp"]);
  EXPECT_EQ(account().bestResults["hunt 1"], 1);
  startAgain();
  service->signIn(1);
  // The whole answer is equal after the restart: the damage was kept and not counted a second
  // time.
  EXPECT_EQ(invader(before["_point"]), after);

  Json other = before;
  // Keeps the point but names the other row, so the battle is won against enemies who don't belong
  // to this invader. It is accepted and hurts nobody here.
  other["_dataLine"] = before["_dataLine"] == 0 ? 1 : 0;
  fight(other);
  EXPECT_EQ(invader(before["_point"]), after) << "the enemies of somebody else";
}

TEST_F(InvasionTest, SpoilsAndPlacesAreClaimedOnce) {
  EXPECT_EQ(call(calls::GetJinJiEndReward{}), kNotPossible) << "it goes on";
  EXPECT_EQ(call(calls::JinJiGetMonsterDeadBoxReward{}), kNotPossible);
  // Four fights a day until the end, enough to hold the base and to earn spoils.
  for (double day = 3.1; day < 13; day += 0.25) {
    goTo(day);
    if (const Json next = target(); !next.is_null()) fight(next);
  }
  // The campaign is decided by now, but the next hasn't begun. Only between the two can a place be
  // claimed.
  goTo(13.5);
  EXPECT_FALSE(call(calls::JinJiGetMonsterDeadBoxReward{})["items"].empty());
  EXPECT_EQ(call(calls::JinJiGetMonsterDeadBoxReward{}), kNotPossible);
  // Sets a high result by hand, so that the place is sure to be below 200.
  account().bestResults["hunt 1"] = 150;
  const Json end = call(calls::GetJinJiEndReward{});
  EXPECT_LT(end["rank1_position"], 200);
  EXPECT_FALSE(end["given"]["items"].empty());
  // A second claim is told that it was done, while one in a running campaign is refused as not
  // possible.
  EXPECT_EQ(call(calls::GetJinJiEndReward{}), "L_yilingqu");
  goTo(15);
  EXPECT_EQ(call(calls::GetJinJiEndReward{}), kNotPossible) << "the next one";
  // The account moves on to the new campaign with this question, and only then are the old hits
  // and results cleared.
  invaders();
  EXPECT_TRUE(account().invasion.hits.empty());
  EXPECT_FALSE(account().bestResults.contains("hunt 1")) << "places are won anew";
}

TEST_F(InvasionTest, NobodyArrivesWhoHasDied) {
  constexpr int kArrival = 3, kGreatArrival = 4;  // kinds of news
  for (double day = 3; day < 13; day += 0.5) {
    goTo(day);
    if (const Json next = target(); !next.is_null()) fight(next);
    const Json all = call(calls::GetJinJiData{});
    // Collected from the same answer as the news, so both show the same moment.
    std::set<int> dead;
    for (const Json& each : all["mowu"]) {
      EXPECT_GE(each["_remainHp"], 0);
      if (each["_remainHp"] == 0) dead.insert(each["_point"].get<int>());
    }
    for (const Json& news : all["rizhi"]) {
      const bool arrived = news["_typeID"] == kArrival || news["_typeID"] == kGreatArrival;
      // An arrival may be told only of somebody who still lives.
      EXPECT_FALSE(arrived && dead.contains(news["_pointID"].get<int>())) << news;
    }
  }
}

TEST_F(InvasionTest, NobodyHuntsAfterItsEnd) {
  const auto place = [this] { return call(calls::GetPlayFabRankData{"Rank_JinJi_L"})["myPosition"]; };
  // Hunts every tenth of a day until nobody is left to fight.
  for (double day = 3; !target().is_null(); goTo(day += 0.1)) fight(target());
  const Json atTheEnd = place();
  goTo(13.5);
  // The place must not slip after the hunt, or the reward would be for another one than the player
  // saw.
  EXPECT_EQ(place(), atTheEnd);
  EXPECT_EQ(call(calls::GetJinJiEndReward{})["rank1_position"], atTheEnd);
}

TEST_F(InvasionTest, NobodyMeetsABaseThatHasFallen) {
  for (int campaign = 61; campaign < 71; ++campaign) {
    // The player looks in for the first time on day 12.5 of each campaign. Left without hits the
    // base would fall, but whoever comes so late still finds it standing.
    world.clock.setWallClock(campaignBegin(campaign).plusSeconds(12.5 * kDay));
    EXPECT_GT(call(calls::GetJinJiData{})["home"][0]["_remainHp"], 0) << campaign;
  }
  EXPECT_EQ(call(calls::GetJinJiEndReward{}), kNotPossible);
  // Day 13.5 of campaign 70, the last one of the loop. It was seen but not fought in, which has an
  // answer of its own.
  goTo(10 * 14 + 13.5);
  EXPECT_EQ(call(calls::GetJinJiEndReward{}), "L_invasion_nohits");
}

TEST_F(InvasionTest, WhoLostTheBaseSeesThePlacesAsOftenAsTheyLike) {
  // Looks in on day 3, so the player is there from early on, and without a single hit the base
  // falls by the end.
  invaders();
  goTo(13.5);
  ASSERT_EQ(call(calls::GetJinJiData{})["home"][0]["_remainHp"], 0);
  // With nothing to hand out the answer stays the same, and it never turns into the one for a
  // claimed reward.
  for (int i = 0; i < 2; ++i) {
    const Json end = call(calls::GetJinJiEndReward{});
    ASSERT_TRUE(end.is_object()) << end;
    EXPECT_TRUE(end["given"]["items"].empty());
  }
}

TEST_F(InvasionTest, WhatIsLeftBehindWaits) {
  Json next = target();
  const int point = next["_point"];
  // Fights the same invader until it is dead and another becomes the nearest, which leaves one
  // reward unclaimed.
  while (next["_point"] == point) {
    fight(next);
    next = target();
  }
  const std::string row = std::to_string(next["_dataLine"].get<int>()),
                    level = std::to_string(60000 + next["_dataLine"].get<int>());
  // Begun now but finished only after the jump, in a much later campaign.
  const int battle = call(calls::CheckTickets{"6", "1", row, next["_point"]});
  EXPECT_TRUE(hasInvasionReward(account().invasion, world.clock.utcNow()));

  goTo(60);
  EXPECT_TRUE(call(calls::SaveLevelJinJi{battle, "1|" + level, 3, "", next["_point"]}).is_object())
      << "it still pays";
  // The account hasn't moved on yet, so the reward is still found among the old hits.
  EXPECT_TRUE(hasInvasionReward(account().invasion, world.clock.utcNow()));
  invaders();
  EXPECT_TRUE(account().invasion.hits.empty()) << "what was fought ended long ago";
  // The hits are gone but not the reward: it was put aside when they were cleared.
  EXPECT_TRUE(hasInvasionReward(account().invasion, world.clock.utcNow()));
  EXPECT_FALSE(call(calls::JinJiGetMonsterDeadBoxReward{})["items"].empty());
  EXPECT_EQ(call(calls::JinJiGetMonsterDeadBoxReward{}), kNotPossible);
  EXPECT_FALSE(hasInvasionReward(account().invasion, world.clock.utcNow()));
}

TEST_F(InvasionTest, WhatWasNotClaimedIsPutAsideOnce) {
  // Earns spoils all the way and claims none of them.
  for (double day = 3; day < 13; goTo(day += 0.25)) {
    if (const Json next = target(); !next.is_null()) fight(next);
  }
  goTo(15);
  invaders();
  // A copy, to compare with after one more change of campaign.
  const OrderedMap<int, int> left = account().invasion.left;
  EXPECT_GT(left.size(), 1u);
  // Nothing was won in the campaign between, so moving on again must not put the same spoils aside
  // twice.
  goTo(29);
  invaders();
  EXPECT_EQ(account().invasion.left, left);
}

TEST_F(InvasionTest, AWrongClockEndsNothing) {
  const Json next = target();
  while (target()["_point"] == next["_point"]) fight(next);
  const Invasion before = account().invasion;
  const int hunts = account().bestResults["hunt 1"];
  // A wrong clock may run ahead or behind, and each round starts from the campaign that the last
  // one came back to.
  for (const double wrong : {60., -2000., 20.}) {
    goTo(wrong);
    invaders();
    // In the wrong campaign the player has no hits, but those of the real one must be kept
    // somewhere until the clock is right.
    EXPECT_TRUE(account().invasion.hits.empty());
    goTo(4);
    invaders();
    EXPECT_EQ(account().invasion.hits, before.hits) << wrong;
    EXPECT_EQ(account().bestResults["hunt 1"], hunts);
  }
  EXPECT_FALSE(call(calls::JinJiGetMonsterDeadBoxReward{})["items"].empty());
  // The spoils could be found among what was put aside and among the hits that came back. They are
  // paid for only one of the two.
  EXPECT_EQ(call(calls::JinJiGetMonsterDeadBoxReward{}), kNotPossible) << "once";
}

TEST_F(InvasionTest, TicketsGetDearerByTheDay) {
  // The price rises with each purchase of the day, 320 for all four, and each brings ten tickets.
  for (const int price : {20, 50, 100, 150}) {
    const int diamonds = account().items[kDiamonds];
    call(calls::BuyJinJiCount{});
    EXPECT_EQ(account().items[kDiamonds], diamonds - price);
  }
  EXPECT_EQ(account().items[kHuntTickets], 1040);
  goTo(4);
  call(calls::BuyJinJiCount{});
  // On the next day the first purchase costs 20 again.
  EXPECT_EQ(account().items[kDiamonds], 1000 - 320 - 20);
}

}  // namespace
}  // namespace game
