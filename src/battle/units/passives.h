// What a unit's skills do: each loads up to three effects into the unit just before its shot leaves.
#pragma once

#include <span>

#include "battle/units/tank_ai.h"

namespace game {

/// Loads one row of the passive effects; 0 is none. Most act with the shot and end with it, some stay with
/// the unit for the rest of the battle.
void SwitchPassvie(TankAI& unit, int line, float seconds);
/// Whether anything comes of this kind of effect.
bool isPassive(int typeID);

// ---- The kinds of effects. One that only acts at certain moments needs no row here, but in effects.h

/// The numbers of one effect.
struct PassiveEffect {
  int points;
  float share;
  float seconds;
  /// Both as damage: points, and a share of the unit's own.
  float damage(const TankAI& unit) const { return float(points) + share * unit._zhuDamage; }
  /// The same with a share of the unit's hit points.
  float ofHitPoints(const TankAI& unit) const { return float(points) + share * unit._allhp; }
};

struct PassiveKind {
  int typeID;  ///< in the table of passive effects
  void (*load)(TankAI& unit, const PassiveEffect& effect);
};
extern const std::span<const PassiveKind> kEnemyPassives;    ///< hurt and hinder enemies
extern const std::span<const PassiveKind> kPartnerPassives;  ///< help whom the shot reaches
extern const std::span<const PassiveKind> kOwnPassives;      ///< change how the unit itself fights

}  // namespace game
