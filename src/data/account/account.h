// What the game service keeps of a player: plain records. Its functions change them; the game hears of every
// record that changed, and enters it into SaveManager.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "data/account/days.h"
#include "data/account/rewards.h"
#include "data/account/shopping.h"
#include "data/account/social.h"
#include "data/account/workshop.h"
#include "game.h"
#include "rules/handbook.h"
#include "rules/positions.h"

namespace game {

struct OwnedRunePage {
  std::string name;
  OrderedMap<std::string, std::string> gems;  ///< by their places on the board
  std::vector<int> sets;                      ///< awakened, rows
  bool operator==(const OwnedRunePage&) const = default;
};

struct TalentCores {
  int count = 0;
  bool isLocked = false;
  bool operator==(const TalentCores&) const = default;
};

/// How far the player is with a talent, for all heroes.
struct TalentGrowth {
  int experience = 0;
  int level = 1;
  bool operator==(const TalentGrowth&) const = default;
};

struct TeamPosition {
  bool isOpen = false;
  int level = 1;
  std::array<std::string, kTeams> heroes;  ///< by team; empty for nobody
  bool operator==(const TeamPosition&) const = default;
};

struct TaskSteps {
  int count = 0;
  bool isDone = false;
  bool isRewarded = false;
  bool operator==(const TaskSteps&) const = default;
};

struct Profile {
  std::string name;             ///< empty until the player has chosen one
  std::array<int, 2> skills{};  ///< of the commander
  int avatar = 0;
  std::vector<int> avatars{0};
  int age = -1;        ///< -1: not told
  std::string device;  ///< on which the player signed in last
  bool operator==(const Profile&) const = default;
};

/// What comes back with each day or week.
struct Attempts {
  std::string day, week;              ///< for which these count: dates, "yyyy-MM-dd"
  std::vector<std::string> pastDays;  ///< earlier versions noted them here
  int challenges = 0, clashes = 0;
  int challengesOfWeek = 0, clashesOfWeek = 0;  ///< won
  int diamondClashes = 0, goldClashes = 0;      ///< bought today, by what was paid
  int clashPointsToPay = 0;                     ///< of a week that ended in an earlier version
  int clashesToRank = 0;                        ///< entered, without a result on the leaderboard so far
  bool operator==(const Attempts&) const = default;
};

/// What was left of a day, and done on it.
struct PastDay {
  int challenges = 0, clashes = 0, diamondClashes = 0, goldClashes = 0;
  int climbs = 0;  ///< attempts of the season
  int boxes = 0, huntTickets = 0;
  std::vector<int> cards;  ///< whose items were taken
  bool hasGift = false;
  OrderedMap<std::string, TaskSteps> tasks;
  bool operator==(const PastDay&) const = default;
};
struct PastWeek {
  int challenges = 0, clashes = 0;
  int clashPoints = 0;       ///< 0: their place was rewarded, too
  std::vector<int> claimed;  ///< rewards for its clashes
  OrderedMap<std::string, TaskSteps> tasks;
  bool operator==(const PastWeek&) const = default;
};

/// Battles that were paid for. Their ids count up.
struct BattleLog {
  int last = 0;
  OrderedMap<int, std::string> open;  ///< not over yet: id to level
  int hardClash = 0;                  ///< the last clash with a harder opponent
  OrderedMap<int, Rewards> ended;     ///< what the latest ones gave, for a game that didn't hear the answer
  bool operator==(const BattleLog&) const = default;
};

struct HeroOffer {
  int row = 0, quality = 0, disposition = 0;
  int item = 0;  ///< one of it buys the hero
  bool operator==(const HeroOffer&) const = default;
};
struct HeroStore {
  int level = 1;
  std::string refreshed;  ///< UTC
  std::vector<HeroOffer> offers;
  bool operator==(const HeroStore&) const = default;
};

struct Account {
  OrderedMap<int, int> items;  ///< row to count
  OrderedMap<std::string, OwnedHero> heroes;
  OrderedMap<std::string, OwnedWeapon> weapons;
  OrderedMap<std::string, OwnedDevice> devices;
  OrderedMap<std::string, OwnedGem> gems;
  OrderedMap<int, OwnedRunePage> runePages;
  OrderedMap<std::string, TalentCores> talentBooks;
  OrderedMap<int, TalentGrowth> talents;
  OrderedMap<int, TeamPosition> positions;
  OrderedMap<std::string, int> levelStars;  ///< levels won, "1|3" to the stars
  std::vector<std::string> news;            ///< those of them whose news the player hasn't been told yet
  BattleLog battleLog;
  OrderedMap<std::string, TaskSteps> tasks;  ///< "main|3"
  Handbook handbook;
  OrderedMap<std::string, int> bestResults;  ///< by leaderboard
  Profile profile;
  Attempts attempts;
  /// By the days of Attempts and Mondays: a clock that was wrong goes back to them.
  OrderedMap<std::string, PastDay> pastDays;
  OrderedMap<std::string, PastWeek> pastWeeks;
  HeroStore heroStore;
  Forge forge;
  std::vector<int> geniuses;  ///< learnt in the tree of leadership, rows
  Shopping shopping;
  TalentBoxes talentBoxes;
  OrderedMap<std::string, int> uses;  ///< what reward tracks count
  /// Rows whose reward was taken, by reward track, "0" to "9", and of "stage", the boxes of chapters.
  OrderedMap<std::string, std::vector<int>> claimed;
  SignInDays signInDays;
  OrderedMap<std::string, Letter> mails;
  Season season;
  Invasion invasion;
  /// The last ones that the player took part in, by campaign: a clock that was wrong goes back to them.
  OrderedMap<int, Invasion> pastInvasions;
  std::vector<std::string> giftCodes;  ///< redeemed
  Social social;
  std::string savedTime;                ///< since when the harbour earns: UTC, "yyyy-MM-dd HH:mm:ss"
  OrderedMap<int, float> harbourRests;  ///< what was earned by then, and was no whole item or found no room

  bool operator==(const Account&) const = default;
};

}  // namespace game
