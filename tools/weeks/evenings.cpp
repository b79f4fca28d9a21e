/*
 * Plays a player's evenings: chooses battles, fights them in forked processes, reports them to the
 * service and looks after the account in between. play() drives it all: wanted() lists battles
 * from the account and today_, fightAll() fills in how they ended, and tell() enters and reports
 * them one after another. Children work on their own copy of the account, so the player gains only
 * what tell() repeats for them. today_ starts anew each evening, while defeats_, last_ and the
 * counts of tries last as long as the object.
 */
#include "evenings.h"

#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <memory>
#include <stdexcept>

#include "../balance/limits.h"
#include "../balance/one_battle.h"
#include "backend/calls/invasion.h"
#include "backend/calls/levels.h"
#include "backend/calls/season.h"
#include "backend/play_fab_manager.h"
#include "data/records/levels.h"
#include "deep.h"
#include "habits.h"
#include "lobby/ui_new_game_mask.h"
#include "rules/challenge.h"
#include "rules/item_rows.h"
#include "rules/modes.h"
#include "rules/season.h"
#include "service/local_cloud.h"
#include "service/tables.h"
#include "ui/ui_manager.h"

namespace game::weeks {

namespace {

constexpr int kTowerFloors = 60;
constexpr int kStaminaOf[] = {0, 10, 15, 20};  ///< about, by difficulty

constexpr int kTriesHard = 4, kTriesNightmare = 9;  ///< levels of the story that are won before

/// As for enterBattle().
std::string placeOf(const Fight& fight) {
  const std::string number = std::to_string(fight.number);
  switch (fight.mode) {
    case LevelMode::Normal:
      return std::to_string(fight.battle.difficulty) + "|" + number;
    case LevelMode::PaTa:
      return "PaTa " + number;
    case LevelMode::Season:
      // More than a name: prepareTry() also writes the drawn gains into the game's state. It
      // therefore has to run in the process that fights, after the account has been entered.
      return prepareTry(fight.number, fight.battle.seed);
    case LevelMode::Challenge:
      return "Challenge " + number;
    case LevelMode::JinJi:
      return "JinJi " + number;
    case LevelMode::XunHuan:
      return "XunHuan " + number;
    default:
      return "ChongTu 2|" + number;
  }
}

/// The level as the service keeps it.
std::string levelID(const Fight& fight) {
  // A story level has the same name in both places, such as "2|7" for number 7 on difficulty 2.
  // The other modes are kept under "1|", with their number added to the first row of the mode.
  if (fight.mode == LevelMode::Normal) return placeOf(fight);
  return "1|" + std::to_string(modeRow(fight.mode).levels.first + fight.number);
}

calls::CheckTickets entryOf(const Fight& fight) {
  calls::CheckTickets entry{.rc_modeID = std::to_string(modeRow(fight.mode).serviceID),
                            .rc_difficulty = std::to_string(fight.battle.difficulty),
                            .rc_dataLine = std::to_string(fight.number)};
  entry.rc_enemyPoint = fight.point;
  return entry;
}

/// With other luck each time.
void seekLimits(Fight& fight, ScriptPlayer& hands) {
  // Each search gets the next seed, so a battle with seed 1042 is searched with 1043, 1044 and
  // 1045. The copy is put back at the end, so that the real fight starts with its own seed and
  // without traces of the searches.
  const balance::Battle battle = fight.battle;
  for (float& limit : fight.limits) {
    ++fight.battle.seed;
    balance::seekLimit(fight.battle, hands);
    limit = fight.battle.strongest;
  }
  fight.battle = battle;
}

/// In a process of its own.
void fightOne(Fight& fight, const Account& account, ScriptPlayer& hands) {
  constexpr unsigned kStuck = 240;  // seconds of the computer's
  constexpr double kLongest = 900, kLongestLoop = 300;
  // Unless it is handled, the alarm ends the process, so a battle that hangs can't keep the parent
  // waiting in fightAll() for ever.
  alarm(kStuck);
  try {
    balance::enterAccount(account);
    balance::goToBattle(hands, placeOf(fight));
    if (fight.seeksLimits) seekLimits(fight, hands);
    balance::fight(fight.battle, hands, fight.mode == LevelMode::XunHuan ? kLongestLoop : kLongest);
    hands.play("wait 1");  // the service hears of it
    const Account& after = dynamic_cast<LocalCloud&>(PlayFabManager::me->cloud()).account();
    fight.rounds = highestLayer(after.levelStars, kLoop) + 1;
    // Written last, when the result is complete: play() counts a battle without it as broken off.
    fight.battle.isOver = true;
  } catch (const std::exception&) {  // told as one that broke off
  }
}

}  // namespace

Evenings::Evenings(Player& player, ScriptPlayer& hands, Manner manner, const Options& options)
    : player_(player), hands_(hands), manner_(manner), options_(options) {
  for (const Ref<UI_NewGameMask>& mask : UIManager::uiManager->object().allBelow<UI_NewGameMask>(true)) {
    opens_[mask->modeName] = mask->leveLine;
  }
}

bool Evenings::isOpen(const std::string& mode) const {
  // at() throws for a mode that no mask in the lobby names.
  return player_.hasWon(opens_.at(mode));
}

std::vector<Fight> Evenings::wanted(int day) {
  constexpr int kMostTries = 2, kLoopEvery = 3;  // days
  constexpr int kLessons = 4;                    // defeats in one battle, after which anybody thinks about it
  std::vector<Fight> fights;
  // Counted down by wantStory() as it adds battles, so that those of several difficulties don't
  // want more together than the player has.
  int stamina = player_.has(kStamina);
  const auto want = [&](LevelMode mode, int number, int difficulty = 1) {
    fights.push_back(
        {.mode = mode, .number = number, .battle = {.difficulty = difficulty, .manner = manner_}});
  };
  const auto wantStory = [&](int difficulty) {
    // Levels count from 0, so the number of those won is also the number of the next one. A higher
    // difficulty goes only as far as the one below it: with 12 levels won there, 11 is the last
    // that may be tried.
    const int next = player_.levelsWon(difficulty);
    const int reached = difficulty == 1 ? kStoryLevels : player_.levelsWon(difficulty - 1);
    const bool isTired = today_[{LevelMode::Normal, difficulty}].lost >= kMostTries;
    if (next >= reached || isTired || stamina < kStaminaOf[difficulty]) return;
    stamina -= kStaminaOf[difficulty];
    want(LevelMode::Normal, next, difficulty);
    const auto defeats = defeats_.find({difficulty, next});
    if (defeats != defeats_.end() && defeats->second >= kLessons)
      fights.back().battle.manner = Manner::Clever;
  };
  const auto mayTry = [&](LevelMode mode, int times) {
    const Tries& evening = today_[{mode, 1}];
    return evening.fought < times && evening.lost < times;
  };
  const Attempts& attempts = player_.account().attempts;
  const DateTime now = gameClock().utcNow();
  // The order of these steps is the order of preference, and it matters because play() keeps just
  // the first two battles of the list.
  wantStory(1);
  if (isOpen("L_chall_title") && isChallengeDay(now) && attempts.challenges > 0 &&
      today_[{LevelMode::Challenge, 1}].lost == 0) {
    // Each week has its own stretch of kHarbourLevels levels. The search goes to the first one not
    // won, but stops at the last of the stretch, so it never reaches into the next week's.
    const int first = challengeWeek(now) * kHarbourLevels;
    int next = first;
    while (next < first + kHarbourLevels - 1 && player_.hasWon(kChallenge.first + next)) ++next;
    want(LevelMode::Challenge, next);
  }
  if (isOpen("L_lobby_season") && player_.account().season.attempts > 0 &&
      mayTry(LevelMode::Season, kSeasonAttempts))
    want(LevelMode::Season, player_.floorsWon(kSeasonClimb));
  if (isOpen("L_lobby_invasion") && mayTry(LevelMode::JinJi, kMostTries)) wantInvader(fights);
  if (isOpen("L_lobby_clash") && attempts.clashes > 0 && mayTry(LevelMode::ChongTu, 1))
    want(LevelMode::ChongTu, 0);
  if (isOpen("L_lobby_tower") && player_.floorsWon(kTower) < kTowerFloors &&
      today_[{LevelMode::PaTa, 1}].lost == 0 && player_.has(kTowerTickets) > 2)
    want(LevelMode::PaTa, player_.floorsWon(kTower));
  if (player_.hasWon(kTriesHard)) wantStory(2);
  if (player_.hasWon(kTriesNightmare)) wantStory(3);
  if (isOpen("L_lobby_loop") && day % kLoopEvery == 0 && mayTry(LevelMode::XunHuan, 1))
    want(LevelMode::XunHuan, player_.floorsWon(kLoop));
  return fights;
}

void Evenings::wantInvader(std::vector<Fight>& fights) const {
  const auto map = player_.answer(calls::GetJinJiData{});
  if (!map) return;
  // Points into the answer, so `map` has to live until the fight has been added.
  const calls::InvaderRecord* best = nullptr;
  // Invaders that the player dares to fight come before the others. Among those the strongest is
  // best, among the others the weakest: with strongestInvader_ at 5, rows 3, 5, 7 and 8 are
  // preferred in the order 5, 3, 7, 8.
  const auto isBetter = [&](const calls::InvaderRecord& one) {
    const bool dares = one._dataLine <= strongestInvader_;
    if (!best) return true;
    const bool daresBest = best->_dataLine <= strongestInvader_;
    return dares == daresBest ? dares == (one._dataLine > best->_dataLine) : dares;
  };
  for (const calls::InvaderRecord& one : map->mowu) {
    if (one._remainHp > 0 && one._remainMinutes > 0 && isBetter(one)) best = &one;
  }
  if (!best) return;
  fights.push_back({.mode = LevelMode::JinJi, .number = best->_dataLine, .point = best->_point});
  fights.back().battle.manner = manner_;
}

void Evenings::fightAll(std::vector<Fight>& fights) {
  // There must be at least one fight, as mmap() refuses a length of 0. play() stops before that.
  const std::size_t size = fights.size() * sizeof(Fight);
  // Shared and inherited through fork(), so what a child writes into its Fight is seen here.
  // Ordinary memory would be copied for the child, and its results lost.
  void* const memory = mmap(nullptr, size, PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
  if (memory == MAP_FAILED) throw std::runtime_error("no memory");
  auto* const shared = static_cast<Fight*>(memory);
  std::ranges::uninitialized_copy(fights, std::span(shared, fights.size()));
  const Account account = player_.account();
  int running = 0;
  for (Fight& fight : std::span(shared, fights.size())) {
    // The result was already filled in by play(), so no process is needed.
    if (fight.isKnown) continue;
    ++running;
    if (fork() != 0) continue;
    fightOne(fight, account, hands_);
    // Leaves without running destructors or exit handlers and without flushing output that was
    // buffered before the fork; all of that belongs to the parent.
    _exit(0);
  }
  while (running-- > 0) wait(nullptr);
  // Only after every child has been waited for are the results complete. They are copied before
  // the memory goes.
  fights.assign(shared, shared + fights.size());
  munmap(memory, size);
}

void Evenings::tellVictory(const Fight& fight, int battle) {
  const std::string level = levelID(fight);
  const int stars = fight.battle.stars;
  switch (fight.mode) {
    case LevelMode::PaTa:
      player_.ask(calls::SaveLevelPata{battle, level, stars});
      break;
    case LevelMode::Season:
      player_.ask(calls::SaveLevelSeason{battle, level, "0"});
      break;
    case LevelMode::JinJi:
      player_.ask(calls::SaveLevelJinJi{battle, level, stars, "5", fight.point});
      break;
    case LevelMode::ChongTu:
      player_.ask(calls::SaveLevelChongTu{battle, level});
      break;
    // Story and challenge levels end here. Rounds of the loop don't come this way, as tell()
    // reports them itself.
    default:
      player_.ask(calls::SaveLevelOpen{battle, level, stars});
  }
}

bool Evenings::tell(const Fight& fight) {
  // The attempt is taken before the entry is asked for, so it is spent even when the service then
  // says no.
  if (fight.mode == LevelMode::Season) player_.ask(calls::MinusSeasonCount{});
  // The entry's answer is the battle's number, which each report has to name.
  std::optional<int> battle = player_.answer(entryOf(fight));
  if (!battle) return false;
  if (fight.mode == LevelMode::XunHuan) {  // each round is entered and told
    // Starts at the round that was entered and goes up to `rounds`, which is left out: from 12
    // with 15 rounds, it tells 12, 13 and 14. Each report needs the number of its own entry, and a
    // refused one ends the loop.
    for (Fight round = fight; battle && round.number < fight.rounds;
         battle = player_.answer(entryOf(round))) {
      player_.ask(calls::SaveLevelXunHuan{*battle, levelID(round), std::to_string(round.number)});
      ++round.number;
    }
  } else if (fight.battle.stars > 0) {
    tellVictory(fight, *battle);
  } else {
    player_.ask(calls::LevelFailureReward{.rc_battle = *battle,
                                          .rc_modeID = entryOf(fight).rc_modeID,
                                          .rc_saveLevel = levelID(fight),
                                          .rc_waveNow = "5",
                                          .rc_waveMax = "8"});
  }
  return true;
}

void Evenings::repeatWonLevels(double seconds) {
  constexpr double kBattle = 130;  // seconds
  if (const int floor = player_.floorsWon(kTower); floor > 0) {
    const auto rows = serviceTable<LevelDataClass>("DataLevelPaTa(Cloud)");
    // Floors count from 0, so the last one won is at floor - 1. With 7 tickets and a need of 2
    // this makes 3 sweeps; max() keeps a need of 0 from dividing by zero.
    const int sweeps = player_.has(kTowerTickets) / std::max(1, (*rows)[floor - 1]._ticketNeed);
    const std::string level = "1|" + std::to_string(kTower.first + floor - 1);
    if (sweeps > 0) player_.ask(calls::SaveLevelPata{0, level, 0, std::to_string(sweeps)});
  }
  const int difficulty = player_.levelsWon(3) > 0 ? 3 : player_.levelsWon(2) > 0 ? 2 : 1;
  // Nothing is fought here; the stars are simply filled in. The battles go round the last eight
  // levels won: with 20 won, that is 19 down to 12, then 19 again. 300 seconds allow three of
  // them, and seconds below zero none.
  for (int i = 0; i * kBattle < seconds; ++i) {
    Fight fight{.number = std::max(0, player_.levelsWon(difficulty) - 1 - i % 8)};
    fight.battle.difficulty = difficulty;
    fight.battle.stars = difficulty == 1 ? 3 : 1;  // at most
    if (!tell(fight)) break;
  }
}

void Evenings::play(int day) {
  constexpr double kLookingAfterThings = 480, kBetween = 45, kWatched = 0.7;  // of a battle, at x2 and x4
  constexpr int kFreshEvery = 3;                                              // days
  constexpr std::size_t kAtOnce = 2;  // battles, before things are looked after again
  const double end = 60 * options_.minutes;
  const DateTime begin = gameClock().utcNow();
  double time = kLookingAfterThings;
  today_.clear();
  for (int round = 0; time < end; ++round) {
    // The game's clock follows the evening, so that whatever depends on the time moves on between
    // rounds.
    gameClock().setWallClock(begin.plusSeconds(time));
    lookAfterEverything(player_);
    spendDiamonds(player_);
    std::vector<Fight> fights = wanted(day);
    if (fights.empty()) break;
    fights.resize(std::min(fights.size(), kAtOnce));
    for (Fight& fight : fights) {
      // Seed 1 on day 3 in round 2 gives 1122. A day has 40 seeds to itself, so rounds beyond that
      // would share those of the next day.
      fight.battle.seed = options_.seed * 1000 + day * 40 + round;
      // Limits are sought for the first try of a story level alone, as firstTries_ keeps no
      // others.
      fight.seeksLimits = options_.seeksLimits && fight.mode == LevelMode::Normal &&
                          !defeats_.contains({fight.battle.difficulty, fight.number});
      // Story, tower and season are fought afresh each time. The other modes are really fought
      // every third day; in between they take over the result of their last battle, if there was
      // one.
      const bool isRoutine = fight.mode != LevelMode::Normal && fight.mode != LevelMode::PaTa &&
                             fight.mode != LevelMode::Season && day % kFreshEvery != 0;
      const auto last = last_.find(fight.mode);
      if (!isRoutine || last == last_.end()) continue;
      fight.battle = last->second.battle;
      fight.rounds = last->second.rounds;
      fight.isKnown = true;
    }
    fightAll(fights);
    for (const Fight& fight : fights) {
      // A battle whose turn comes after the end is dropped, although it has been fought: it is
      // neither counted nor told.
      if (time >= end) break;
      const int difficulty = fight.battle.difficulty;
      const bool isLost = fight.battle.stars == 0;
      last_[fight.mode] = fight;
      Tries& track = today_[{fight.mode, difficulty}];
      ++track.fought;
      track.lost += isLost;
      broken_ += !fight.battle.isOver;
      if (fight.mode == LevelMode::Season) {
        // Floor 37 goes to entry 3, and floors from 90 on share the last entry.
        Tries& depth = deepTries_[std::min(std::size_t(fight.number / 10), deepTries_.size() - 1)];
        ++depth.fought;
        depth.lost += isLost;
      }
      if (!tell(fight)) {
        track.lost = track.fought = 99;  // not again today
        continue;
      }
      time += fight.battle.seconds * kWatched + kBetween;
      if (fight.mode == LevelMode::JinJi)
        strongestInvader_ = std::clamp(fight.number + (isLost ? -1 : 1), 0, 9);
      if (fight.mode != LevelMode::Normal) continue;
      // The entry is made before the defeat is added, so that a victory leaves one too, with 0.
      // That is how later tries know that they aren't the first.
      const bool isFirst = defeats_.try_emplace({difficulty, fight.number}).second;
      defeats_[{difficulty, fight.number}] += isLost;
      if (isFirst)
        firstTries_[std::size_t(difficulty - 1)][std::size_t(fight.number)] = {day, isLost, fight.limits};
    }
  }
  // The last battle may have run past the end. The rest is then negative, which leaves the tower's
  // sweeps but no repeated levels.
  repeatWonLevels(end - time);
  lookAfterEverything(player_);
  spendDiamonds(player_);
  spendGold(player_);
  lookAfterEverything(player_);
}

}  // namespace game::weeks
