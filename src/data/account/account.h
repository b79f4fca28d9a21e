// What the game service keeps of a player: plain records. Its functions change them; the game hears of every
// record that changed, and enters it into SaveManager.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "data/account/rewards.h"
#include "game.h"
#include "rules/handbook.h"
#include "rules/positions.h"

namespace game {

// Heroes, weapons, devices and gems are known by keys, "row|quality|...".

struct OwnedHero {
  int row = 0;
  std::string weapon;                    ///< its key
  OrderedMap<std::string, int> talents;  ///< row to quality
  int runePage = 0;
  std::string classChange;  ///< "At2"; empty for none
  std::string nickName;
  bool isLocked = false;
  bool operator==(const OwnedHero&) const = default;
};

/// Another entry for a weapon, paid for and not taken yet.
struct EntryProposal {
  std::string replaces, name;
  float value = 0;
  bool operator==(const EntryProposal&) const = default;
};

struct OwnedWeapon {
  OrderedMap<std::string, float> attributes;  ///< the level among them
  std::string hero;                           ///< who carries it; empty for the bag
  std::array<std::string, 3> deviceSlots;     ///< as answers tell them; empty for those it lacks
  EntryProposal proposal;
  bool isLocked = false;
  bool operator==(const OwnedWeapon&) const = default;
};

struct OwnedDevice {
  OrderedMap<std::string, float> attributes;  ///< the level among them
  bool isFitted = false;
  bool isLocked = false;
  bool operator==(const OwnedDevice&) const = default;
};

struct OwnedGem {
  int experience = 0;
  bool isFitted = false;
  bool operator==(const OwnedGem&) const = default;
};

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
  std::string day, week;  ///< for which these count: dates, "yyyy-MM-dd"
  int challenges = 0, clashes = 0;
  int challengesOfWeek = 0, clashesOfWeek = 0;  ///< won
  bool operator==(const Attempts&) const = default;
};

/// Battles that were paid for. Their ids count up.
struct BattleLog {
  int last = 0;
  OrderedMap<int, std::string> open;  ///< not over yet: id to level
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
  BattleLog battleLog;
  OrderedMap<std::string, TaskSteps> tasks;  ///< "main|3"
  Handbook handbook;
  OrderedMap<std::string, int> bestResults;  ///< by leaderboard
  Profile profile;
  Attempts attempts;
  HeroStore heroStore;
  std::vector<std::string> giftCodes;  ///< redeemed
  std::string savedTime;               ///< UTC, "yyyy-MM-dd HH:mm:ss"

  bool operator==(const Account&) const = default;
};

}  // namespace game
