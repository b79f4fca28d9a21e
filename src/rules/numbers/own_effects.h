// The effects that a unit owns: what its skills, talents, devices and other sources let it do.
#pragma once

#include <algorithm>
#include <list>

namespace game {

/// Where an effect comes from: skills and devices by their kind, the others by the row of their table.
struct EffectID {
  enum Source { Skill, Talent, Device, Genius, Bond, Disposition } source;
  int number;
  friend bool operator==(const EffectID&, const EffectID&) = default;
};
constexpr EffectID skill(int typeID) {
  return {EffectID::Skill, typeID};
}
constexpr EffectID talent(int row) {
  return {EffectID::Talent, row};
}
constexpr EffectID device(int kind) {
  return {EffectID::Device, kind};
}
constexpr EffectID genius(int row) {
  return {EffectID::Genius, row};
}
constexpr EffectID bond(int kind) {
  return {EffectID::Bond, kind};
}
constexpr EffectID disposition(int number) {
  return {EffectID::Disposition, number};
}

struct UnitEffect {
  EffectID id;
  float value = 0, value2 = 0;  ///< how strong it is, and what else it was given
  float state = 0, state2 = 0;  ///< what it remembers: a time, a chance that grew, what it has added
};

/// A value of 0 is none. References to them stay valid as long as the unit lives.
class OwnEffects {
 public:
  /// One that is there already gets the new values, and keeps its state.
  UnitEffect& gain(EffectID id, float value, float value2 = 0) {
    auto own = std::ranges::find(all_, id, &UnitEffect::id);
    if (own == all_.end()) own = all_.insert(own, UnitEffect{id});
    own->value = value;
    own->value2 = value2;
    return *own;
  }
  /// Absent when it hasn't got it.
  UnitEffect* find(EffectID id) {
    const auto own = std::ranges::find(all_, id, &UnitEffect::id);
    return own == all_.end() || own->value == 0 ? nullptr : &*own;
  }
  bool has(EffectID id) const { return valueOf(id) != 0; }
  /// 0 when it hasn't got it.
  float valueOf(EffectID id) const {
    const auto own = std::ranges::find(all_, id, &UnitEffect::id);
    return own == all_.end() ? 0 : own->value;
  }

 private:
  std::list<UnitEffect> all_;
};

}  // namespace game
