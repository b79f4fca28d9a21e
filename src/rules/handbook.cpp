/*
 * Records what a player collected as a status for each place of a row, and turns the awakened
 * places into bonuses for heroes. A place moves from Unreached through Reached, set by ActiveOne,
 * to Awakened, set by awakenHandbook, and does not go back. The bonuses are computed afresh from
 * the number of awakened places, so nothing but the statuses has to be stored.
 */
#include "rules/handbook.h"

#include <stdexcept>

namespace game {

namespace {

using Milestones = std::array<HandbookMilestone, 10>;
struct HandbookPart {
  const char* name;
  Milestones milestones;
};
constexpr HandbookPart kKinds[] = {
    {"role",
     {{{10, "hpUP", 0.02f},
       {20, "hpUP", 0.02f},
       {30, "hpUP", 0.02f},
       {40, "defen", 0.05f},
       {50, "damage", 0.01f},
       {60, "damage", 0.01f},
       {70, "damage", 0.01f},
       {80, "crit", 0.01f},
       {90, "crit", 0.01f},
       {100, "critDamageP", 0.05f}}}},
    {"weapon",
     {{{22, "crit", 0.01f},
       {44, "crit", 0.01f},
       {66, "critDamageP", 0.05f},
       {88, "hpUP", 0.02f},
       {110, "hpUP", 0.02f},
       {132, "hpUP", 0.02f},
       {154, "defen", 0.05f},
       {176, "damage", 0.01f},
       {198, "damage", 0.01f},
       {220, "damage", 0.02f}}}},
    {"talent",
     {{{21, "damage", 0.01f},
       {42, "damage", 0.01f},
       {63, "damage", 0.01f},
       {84, "damage", 0.01f},
       {105, "crit", 0.01f},
       {126, "crit", 0.01f},
       {147, "critDamageP", 0.05f},
       {168, "hpUP", 0.02f},
       {189, "hpUP", 0.02f},
       {210, "defen", 0.05f}}}},
};

}  // namespace

// A row that was not entered is new whatever the quality. Once it is there, a quality outside the
// three places finds no status and counts as not new.
bool isNewInHandbook(const HandbookRows& rows, int row, int quality) {
  const eng::OrderedMap<int, int>* const places = rows.find(row);
  if (!places) return true;
  const int* const status = places->find(quality - kFirstHandbookQuality);
  return status && HandbookStatus(*status) == HandbookStatus::Unreached;
}

bool ActiveOne(HandbookRows& rows, int row, int quality) {
  // Has to be asked before rows[row], which enters the row.
  const bool isNew = !rows.contains(row);
  eng::OrderedMap<int, int>& places = rows[row];
  for (int place = 0; place < kHandbookPlaces; ++place) places[place];  // enters what is missing
  // Such a quality has no place to fill, but the row stays entered, so it is new only the first
  // time.
  if (quality < kFirstHandbookQuality || quality >= kFirstHandbookQuality + kHandbookPlaces) return isNew;
  int& status = places[quality - kFirstHandbookQuality];
  if (HandbookStatus(status) != HandbookStatus::Unreached) return isNew;
  status = int(HandbookStatus::Reached);
  return true;
}

bool awakenHandbook(HandbookRows& rows, int row, int place) {
  if (handbookStatus(rows, row, place) != HandbookStatus::Reached) return false;
  rows[row][place] = int(HandbookStatus::Awakened);
  return true;
}

HandbookStatus handbookStatus(const HandbookRows& rows, int row, int place) {
  const eng::OrderedMap<int, int>* const places = rows.find(row);
  const int* const status = places ? places->find(place) : nullptr;
  return status ? HandbookStatus(*status) : HandbookStatus::Unreached;
}

int awakenedPlaces(const HandbookRows& rows) {
  int count = 0;
  for (const auto& [row, places] : rows) {
    for (const auto& [place, status] : places) count += HandbookStatus(status) == HandbookStatus::Awakened;
  }
  return count;
}

const std::array<HandbookMilestone, 10>& handbookMilestones(const std::string& kind) {
  for (const HandbookPart& each : kKinds) {
    // Compares the text, not the pointers, because kind is a std::string.
    if (each.name == kind) return each.milestones;
  }
  throw std::out_of_range("the handbook has no milestones for \"" + kind + "\"");
}

NamedValues handbookBonuses(const Handbook& handbook) {
  NamedValues bonuses{{"hpUP", 0}, {"damage", 0}, {"critDamageP", 0}, {"crit", 0}, {"defen", 0}};
  for (const HandbookPart& kind : kKinds) {
    const HandbookRows* const rows = handbook.find(kind.name);
    const int awakened = rows ? awakenedPlaces(*rows) : 0;
    for (const HandbookMilestone& milestone : kind.milestones) {
      // Milestones add up: 25 awakened places of heroes pass those at 10 and 20, which gives hpUP
      // 0.02 + 0.02 = 0.04.
      if (awakened >= milestone.places) bonuses[milestone.attribute] += milestone.gain;
    }
  }
  return bonuses;
}

}  // namespace game
