// The handbook of what was collected. Heroes, weapons and talents have three places each, for qualities 2 to
// 4 (heroes: classes 1 to 3), which the player awakens for the good of all heroes.
#pragma once

#include <array>
#include <string>

#include "rules/named_values.h"

namespace game {

inline constexpr int kHandbookPlaces = 3, kFirstHandbookQuality = 2;

enum class HandbookStatus { Unreached, Reached, Awakened };
/// Rows of one kind that were collected, to their places 0 to 2 and their status. What is missing is
/// unreached.
using HandbookRows = eng::OrderedMap<int, eng::OrderedMap<int, int>>;
/// By kind: "role", "weapon", "talent", "device", "monster".
using Handbook = eng::OrderedMap<std::string, HandbookRows>;

/// Whether collecting this would fill a place that is still empty.
bool isNewInHandbook(const HandbookRows& rows, int row, int quality);
/// Notes that something was collected. Returns whether anything about it is new.
bool ActiveOne(HandbookRows& rows, int row, int quality);
/// Returns false for places that aren't reached, or awake already.
bool awakenHandbook(HandbookRows& rows, int row, int place);
HandbookStatus handbookStatus(const HandbookRows& rows, int row, int place);
int awakenedPlaces(const HandbookRows& rows);

struct HandbookMilestone {
  int places;  ///< that have to be awake
  const char* attribute;
  float gain;  ///< share
};
/// Throws std::out_of_range for kinds that have none: only heroes, weapons and talents do.
const std::array<HandbookMilestone, 10>& handbookMilestones(const std::string& kind);

/// What all heroes gain: "hpUP", "damage", "critDamageP", "crit" and "defen".
NamedValues handbookBonuses(const Handbook& handbook);

}  // namespace game
