/*
 * Rates an attribute against the best that heroes and basic weapons have in the tables. The bests
 * are gathered at the first call that needs them and kept from then on, so the tables have to be
 * loaded by then, and later changes to them don't show. UI_HeroStore::me has to exist too, as it
 * decides the scale.
 */
#include "ui/attribute_bars.h"

#include <algorithm>

#include "data/tables.h"
#include "features/tavern/ui_hero_store.h"
#include "rules/key_lists.h"
#include "rules/unit_assembly.h"

namespace game {

namespace {

constexpr float kRoom = 1.5f, kGrowth = 4;  ///< above the best row; what levels and equipment make of it
constexpr float kMostHeld = 8;              ///< enemies

/// The best of each attribute in the tables: of heroes, and of the weapons that they come with.
OrderedMap<std::string, float> ReadyStoreAttSlider() {
  const Tables& save = *Tables::me;
  OrderedMap<std::string, float> best;
  const auto SaveTankBiggerAttToDic = [&](const char* name, float value) {
    best[name] = std::max(best[name], value);
  };
  for (const TankDataClass& hero : save.dataTankM->Table.Rows) {
    if (hero.iAmSummon) continue;
    SaveTankBiggerAttToDic("hp", hero.hp);
    SaveTankBiggerAttToDic("defenWL", hero.defenWL);
    SaveTankBiggerAttToDic("defenYS", hero.defenYS);
  }
  const auto first = [](const std::string& cell) {
    const std::vector<float> values = KeyLists::StringToFloatList(cell);
    return values.empty() ? 0 : values[0];
  };
  for (const WeaponDataClass& weapon : save.dataWeaponM->Table.Rows) {
    if (weapon.qualityID > 0) continue;
    SaveTankBiggerAttToDic("damageWL", first(weapon.damageWL));
    SaveTankBiggerAttToDic("damageYS", first(weapon.damageYS));
    // The tables give the time between shots, where less is better. Its inverse lets the same
    // maximum serve: 0.5 counts as 2. An interval of 0 can't be inverted.
    if (const float interval = GetRateTime(weapon.typeID, first(weapon.ratetime), 0); interval > 0)
      SaveTankBiggerAttToDic("rateTime", 1 / interval);
  }
  return best;
}

}  // namespace

float shareOfBest(const ShownAttribute& attribute) {
  const std::string name = attribute.name;
  if (name == "atkMeCount") return attribute.value / kMostHeld;
  static const OrderedMap<std::string, float> dic_attName_Max = ReadyStoreAttSlider();
  const float* const most = dic_attName_Max.find(name);
  if (!most || *most <= 0 || attribute.value <= 0) return 0;
  const float value = name == "rateTime" ? 1 / attribute.value : attribute.value;
  // With a best hp of 1000 a bar is full at 1000 * 1.5 * 4 = 6000, or at 1500 while the store is
  // open. So 750 hp gives 0.125 or 0.5.
  return value / (*most * kRoom * (UI_HeroStore::me->Opening ? 1 : kGrowth));
}

}  // namespace game
