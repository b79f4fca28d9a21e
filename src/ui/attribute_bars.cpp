#include "ui/attribute_bars.h"

#include <algorithm>
#include <cmath>

#include "data/tables.h"
#include "ui/key_strings.h"

namespace game {

namespace {

constexpr float kGrowth = 3;    ///< what levels and equipment make of the best row
constexpr float kMostHeld = 8;  ///< enemies

using Best = OrderedMap<std::string, float>;

/// The best of each attribute in the tables: of heroes, and of the weapons that they come with.
Best bestRows() {
  const Tables& save = *Tables::me;
  Best best;
  const auto meet = [&](const char* name, float value) { best[name] = std::max(best[name], value); };
  for (const TankDataClass& hero : save.dataTankM->Table.Rows) {
    if (hero.iAmSummon) continue;
    meet("hp", hero.hp);
    meet("defenWL", hero.defenWL);
    meet("defenYS", hero.defenYS);
  }
  const auto first = [](const std::string& cell) {
    const std::vector<float> values = KeyStrings::StringToFloatList(cell);
    return values.empty() ? 0 : values[0];
  };
  for (const WeaponDataClass& weapon : save.dataWeaponM->Table.Rows) {
    if (weapon.qualityID > 0) continue;
    meet("damageWL", first(weapon.damageWL));
    meet("damageYS", first(weapon.damageYS));
    if (const float interval = first(weapon.ratetime); interval > 0) meet("rateTime", 1 / interval);
  }
  return best;
}

}  // namespace

float shareOfBest(const ShownAttribute& attribute) {
  const std::string name = attribute.name;
  if (name == "atkMeCount") return attribute.value / kMostHeld;
  static const Best best = bestRows();
  const float* const most = best.find(name);
  if (!most || *most <= 0 || attribute.value <= 0) return 0;
  const float value = name == "rateTime" ? 1 / attribute.value : attribute.value;
  // The root keeps differences visible at the first level, and leaves room up to the last
  return std::min(std::sqrt(value / (*most * kGrowth)), 1.f);
}

}  // namespace game
