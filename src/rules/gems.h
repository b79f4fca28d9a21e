// Gems: their keys, their levels, and what raises them.
#pragma once

#include <array>
#include <string>

#include "data/records/runes.h"

namespace game {

inline constexpr int kHighestGemLevel = 10;
inline constexpr int kFeedingGem = 18;   ///< the kind that only serves other gems
inline constexpr int kMostGemsFed = 10;  ///< at once

/// What chips are good for, from the `id` of their item: "10|1".
struct GemChips {
  int count = 0;  ///< for one gem
  int level = 0;  ///< of the gem
};
/// Throws std::invalid_argument for anything else.
GemChips gemChipsOf(const std::string& id);

/// "3|25=7_0_0_2". A gem that rises gets another key.
struct GemKey {
  int kind = 0;               ///< row of the kinds
  int row = 0;                ///< row of the gems, which tells level and strength
  std::array<int, 3> sets{};  ///< of three, four and five gems; 0: none
  int serial = 0;             ///< tells equal gems apart; the key can lack it
};
/// Throws std::invalid_argument for anything else.
GemKey gemKeyOf(const std::string& key);
/// The key of a gem without its serial number.
std::string GetGemAddSetDataGemLvID(const Rune_GemAddSetDataClassObject& kinds, int kind, int level);

/// Experience from the level below to this one.
int GemLevelUpNeedExp(int level);
struct GemLevel {
  int level = 1;
  int experience = 0;  ///< within the level; at the highest, what was too much
};
/// What a gem brings to another one that it is fed to.
int GetWeaGiveExp(const GemLevel& gem);
GemLevel feedGem(const GemLevel& gem, int experience);

// Raising a gem by one level at once, with rune essence and luck
/// The chance.
float GetSuccessPer(int targetLevel);
/// The essence.
int GetNeedCount(int targetLevel);
/// Essence that comes back for a share of what was paid.
int refundedEssence(float share, int paid);

}  // namespace game
