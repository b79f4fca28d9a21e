/*
 * Groups the entries of the effect tables by moment, so that when a moment comes only its entries
 * are looked at and those whose effect the unit owns are called.
 */
#include "battle/units/effects.h"

#include <algorithm>
#include <array>

#include "battle/units/tank_ai.h"

namespace game {

namespace {

using Entries = std::vector<const EffectEntry*>;

std::array<std::span<const EffectEntry>, 4> all() {
  return {kAttackEffects, kShotEffects, kHitEffects, kOtherEffects};
}

std::array<Entries, std::size_t(Moment::Last)> byMoment() {
  std::array<Entries, std::size_t(Moment::Last)> moments;
  // The order of all() decides which entries act first at a moment that several tables share, such
  // as Placed.
  for (const auto& table : all()) {
    for (const EffectEntry& entry : table) moments.at(std::size_t(entry.moment)).push_back(&entry);
  }
  return moments;
}

}  // namespace

bool actsInBattle(EffectID id) {
  return std::ranges::any_of(
      all(), [id](const auto& table) { return std::ranges::count(table, id, &EffectEntry::id) > 0; });
}

void tell(const Ref<TankAI>& unit, Moment moment) {
  if (unit) unit->happened(moment);
}

void TankAI::happened(Moment moment, const Happening& what) {
  // Built once, at the first call, and shared by all units.
  static const auto moments = byMoment();
  for (const EffectEntry* entry : moments[std::size_t(moment)]) {
    if (UnitEffect* const own = ownEffects.find(entry->id)) entry->act(*this, *own, what);
  }
}

}  // namespace game
