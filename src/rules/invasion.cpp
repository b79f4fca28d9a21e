/*
 * Rebuilds a whole invasion from a few stored values instead of saving its progress. makeCampaign
 * draws the invaders and the hits of other players from a seed, campaignState replays them
 * together with the player's own hits up to a moment, and campaignOf joins both for a player's
 * record. The reward functions read that result. Plan and state list the invaders in the same
 * order, and code here pairs them by index.
 */
#include "rules/invasion.h"

#include <algorithm>
#include <cmath>

#include "engine/base/numbers.h"
#include "engine/base/random.h"
#include "rules/times.h"

namespace game {

namespace {

constexpr int kDays = 14, kFightingDays = 13;  ///< the rest is for claiming what it brought
constexpr double kDaySeconds = 86400;
constexpr int kInvaders = 20;
// Points that share a place lie 14 apart: place 3 has points 3, 17, 31 and 45.
constexpr int kPlaces = 14;  ///< two on each of seven isles; four points share one
constexpr int kSeenDays = 7;
constexpr int kOthers = 1000;  ///< players who take part, the strongest ones

const DateTime kFirst = DateTime::of({2024, 1, 1, 0, 0, 0});

int roundedTo(int step, float value) {
  return truncated(value / float(step)) * step;
}

/// One of the points that share a place, and no other invader has.
int choosePoint(int place, const std::vector<Invader>& taken, Random& luck) {
  std::vector<int> free;
  for (int point = place; point < kInvasionPoints; point += kPlaces) {
    if (std::ranges::count(taken, point, &Invader::point) > 0) continue;
    // A great invader's point wins at once in about 60% of the draws; otherwise it still joins the
    // free points for the even draw below.
    if (B_isBigMonster(point) && luck.unit() < 0.6f) return point;
    free.push_back(point);
  }
  return free[std::size_t(luck.whole(0, int(free.size())))];
}

// Picks the highest listed level that is not above the given one: 17.9 is cut to 17 and gives row
// 2, level 15. Anything below 5 falls back to row 0.
int rowFor(float level) {
  const auto above = std::ranges::upper_bound(kInvaderLevels, truncated(level));
  return std::max(0, int(above - std::begin(kInvaderLevels)) - 1);
}

/// Hits of others until shortly before it arrives, which take a share of its health.
std::vector<InvaderStrike> planStrikes(const Invader& invader, DateTime from, float share, Random& luck) {
  std::vector<int> players(6);
  for (int& player : players) player = luck.whole(0, kOthers);
  const int count = luck.whole(10, 17);
  // Ends the hits an hour before arrival, so the invader has to arrive more than an hour after
  // `from`.
  const double seconds = invader.arrival.secondsSince(from) - 3600;
  std::vector<InvaderStrike> strikes;
  float weights = 0;
  for (int i = 0; i < count; ++i) {
    strikes.push_back({.time = from.plusSeconds(std::floor(seconds * double(luck.unit()))),
                       .by = players[std::size_t(luck.whole(0, int(players.size())))],
                       .damage = luck.whole(50, 151)});
    weights += float(strikes.back().damage);
  }
  for (InvaderStrike& strike : strikes) {
    // The drawn damages were only weights. A weight of 100 out of 1000, with share 0.8 and health
    // 5000, becomes a hit of 400; cutting to whole numbers may leave the sum slightly below the
    // share.
    strike.damage = truncated(float(strike.damage) / weights * share * float(invader.health));
  }
  std::ranges::stable_sort(strikes, {}, &InvaderStrike::time);
  return strikes;
}

InvaderFate fateOf(const Invader& invader, const std::vector<InvaderHit>& own, DateTime now) {
  InvaderFate fate{.health = invader.health,
                   .minutesLeft = std::max(0, wholeMinutes(now, invader.arrival)),
                   .strikes = {}};
  std::vector<InvaderStrike> strikes;
  for (const InvaderStrike& strike : invader.others) {
    if (strike.time <= now) strikes.push_back(strike);
  }
  for (const InvaderHit& hit : own) {
    if (hit.point == invader.point) strikes.push_back({timeOf(hit.time), kOwnHit, hit.damage});
  }
  // Merges both sources by time, which decides who slays the invader. At equal times the others go
  // first, since they were added first and the sort is stable.
  std::ranges::stable_sort(strikes, {}, &InvaderStrike::time);
  for (InvaderStrike& strike : strikes) {
    // Stopping here makes the last strike kept the deadly one; campaignState reads the time of
    // death from it.
    if (fate.isDead()) break;
    // Cuts the last hit to the health that is left, so health ends at exactly 0 and the strikes
    // add up to what was lost.
    strike.damage = std::min(strike.damage, fate.health);
    fate.health -= strike.damage;
    fate.strikes.push_back(strike);
  }
  return fate;
}

}  // namespace

int campaignAt(DateTime utc) {
  // Floor rather than a cast, so that times before the first campaign get negative numbers instead
  // of sharing number 0.
  return int(std::floor(utc.secondsSince(kFirst) / (kDays * kDaySeconds)));
}

DateTime campaignBegin(int number) {
  return kFirst.plusSeconds(number * kDays * kDaySeconds);
}

bool B_isBigMonster(int point) {
  return point >= 25 && point <= 55 && point % 5 == 0;
}

int hitOn(int point, int health) {
  return truncated(float(health) * (B_isBigMonster(point) ? 0.12f : 0.25f));
}

Campaign makeCampaign(int number, int strength) {
  // The seed depends on the number alone, so the same number and strength rebuild the same
  // campaign. Adding, removing or reordering draws below would change campaigns that are already
  // running.
  Random luck(std::uint64_t(number + 1000) * 7919);
  std::vector<int> places;
  for (int place = 0; place < kPlaces; ++place) places.push_back(place);
  // Shuffles the places, so that the first 14 invaders each get a different one.
  for (int i = kPlaces; i > 1; --i) {
    std::swap(places[std::size_t(i - 1)], places[std::size_t(luck.whole(0, i))]);
  }

  const DateTime begin = campaignBegin(number);
  // This is 0.65 days. An invader that reuses a place comes 14 gaps, about 9 days, after the one
  // before it there, which is longer than the 7 days it is seen.
  constexpr double kGap = kFightingDays * kDaySeconds / kInvaders;
  Campaign campaign{.watchedFrom = begin};
  int danger = 0;
  for (int i = 0; i < kInvaders; ++i) {
    Invader invader;
    // Those that share a place are never seen at the same time
    invader.point = choosePoint(places[std::size_t(i % kPlaces)], campaign.invaders, luck);
    const bool isGreat = B_isBigMonster(invader.point);
    // Uses only the last fifth of each gap, which keeps the arrivals in order and inside the
    // fighting days.
    invader.arrival = begin.plusSeconds(std::floor(kGap * (i + 0.8 + 0.2 * double(luck.unit()))));
    invader.row = rowFor(float(strength) * (isGreat ? luck.between(0.9f, 1.3f) : luck.between(0.5f, 1.1f)));
    invader.health =
        roundedTo(100, float(600 + 60 * invader.level()) * (isGreat ? 4 : 1) * luck.between(0.8f, 1.2f));
    invader.damage = roundedTo(10, isGreat ? luck.between(900, 1300) : luck.between(350, 650));
    // Every third invader gets a share above 1, so the others slay it without the player. The
    // remaining shares stay below 1 and leave some health for the player to take.
    const bool othersManage = i % 3 == 2;
    const float share = othersManage ? luck.between(1.05f, 1.4f)
                        : isGreat    ? luck.between(0.72f, 0.93f)
                                     : luck.between(0.5f, 0.9f);
    if (!othersManage) danger += invader.damage;
    const DateTime seen = invader.arrival.plusSeconds(-kSeenDays * kDaySeconds);
    invader.others = planStrikes(invader, std::max(begin, seen), share, luck);
    campaign.invaders.push_back(std::move(invader));
  }
  constexpr float kBearable = 0.9f;
  // The base can bear only 90% of the damage of those whom the others don't stop, so the player
  // has to stop some of them.
  campaign.baseHealth = roundedTo(100, kBearable * float(danger));
  return campaign;
}

bool CampaignState::isOver() const {
  return baseHealth < 1 || std::ranges::none_of(invaders, &InvaderFate::isOnItsWay);
}

// Relies on the invaders being in order of arrival. When one brings the base down before `now`,
// the whole state is computed again for the moment of its arrival, so later strikes and arrivals
// don't count. The repeat ends there, as that arrival is no longer before `now`.
CampaignState campaignState(const Campaign& campaign, const std::vector<InvaderHit>& own, DateTime now) {
  CampaignState state{.baseHealth = campaign.baseHealth, .invaders = {}};
  DateTime end;  // of the last invader, by death or arrival
  for (const Invader& invader : campaign.invaders) {
    // Less than a whole minute counts as arrived. The fate is then taken at the arrival, so other
    // players' later strikes can't change it.
    const bool isThere = wholeMinutes(now, invader.arrival) < 1;
    const InvaderFate& fate =
        state.invaders.emplace_back(fateOf(invader, own, isThere ? invader.arrival : now));
    end = std::max(end, fate.isDead() ? fate.strikes.back().time : invader.arrival);
    if (!isThere || fate.isDead()) continue;
    constexpr float kUnwatched = 0.5f;  // is left at least
    // Those that came before the first look can't push the base below half: one with 1000 health
    // keeps at least 500.
    const int least =
        invader.arrival < campaign.watchedFrom ? truncated(kUnwatched * float(campaign.baseHealth)) : 0;
    state.baseHealth = std::max(least, state.baseHealth - invader.damage);
    // Nothing happens after the fall
    if (state.baseHealth == 0 && invader.arrival < now) return campaignState(campaign, own, invader.arrival);
  }
  state.now = std::min(now, end);
  return state;
}

int RunningCampaign::healthAt(int point) const {
  const auto invader = std::ranges::find(plan.invaders, point, &Invader::point);
  return invader == plan.invaders.end() ? 0
                                        : state.invaders[std::size_t(invader - plan.invaders.begin())].health;
}

RunningCampaign campaignOf(const Invasion& own, DateTime now) {
  RunningCampaign running{.plan = makeCampaign(own.campaign, own.strength), .state = {}};
  if (!own.since.empty()) running.plan.watchedFrom = timeOf(own.since);
  // Stops the clock at the start of the next campaign, so an old record shows its final state.
  running.state = campaignState(running.plan, own.hits, std::min(now, campaignBegin(own.campaign + 1)));
  return running;
}

std::vector<int> waitingSpoils(const Invasion& own, const RunningCampaign& running) {
  std::vector<int> points;
  for (std::size_t i = 0; i < running.plan.invaders.size(); ++i) {
    const int point = running.plan.invaders[i].point;
    const bool wasHit = std::ranges::count(own.hits, point, &InvaderHit::point) > 0;
    const bool isTaken = std::ranges::count(own.claimedBoxes, point) > 0;
    if (running.state.invaders[i].isDead() && wasHit && !isTaken) points.push_back(point);
  }
  return points;
}

bool hasInvasionReward(const Invasion& own, DateTime now) {
  // Asked first, as these two answers need no rebuilt campaign.
  if (!own.left.empty()) return true;
  if (own.hits.empty()) return false;
  const RunningCampaign running = campaignOf(own, now);
  const bool hasEndReward = !own.isRewarded && running.state.isOver() && running.state.baseHealth > 0;
  return hasEndReward || !waitingSpoils(own, running).empty();
}

int huntTicketsBought(const Invasion& own, DateTime now) {
  // The stored count belongs to its day, so it reads as 0 on another day without being reset.
  return own.day == dayOf(now) ? own.boughtTickets : 0;
}

int huntTicketPrice(int bought) {
  // The prices run 20, 50, 100, 150 and so on.
  return bought < 1 ? 20 : 50 * bought;
}

}  // namespace game
