// Whatever a table promises to a hero has an effect somewhere: a row without one is found here.
#include <set>

#include "battle/units/passives.h"
#include "engine/base/text.h"
#include "engine/content/texts.h"
#include "rules/unit_assembly.h"
#include "service/tables.h"
#include "support/battle_test.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {
namespace {

/// What is asked for while units of all weapons are put together.
std::set<std::pair<int, int>> askedByAssembly() {
  // Assembly notes in this list the effects it looks up, so a bare hero is enough to learn them.
  // Thirteen weapon types in two attack modes make 26 units.
  std::vector<EffectID> asked;
  for (int type = 0; type <= 12; ++type) {
    for (const AttackMode mode : {AttackMode::one, AttackMode::targetRange}) {
      const TankDataClass hero{.place = Place::All};
      const WeaponDataClass weapon{.typeID = type, .cost = 3, .atkMode = mode};
      UnitSources from{.hero = hero, .heroLine = 1, .weapon = weapon};
      from.talents = {{34, 1}};
      from.asked = &asked;
      UnitNumbers unit;
      assembleUnit(unit, from);
    }
  }
  // Those units ask for much the same, and the set keeps each pair of source and number once.
  std::set<std::pair<int, int>> all;
  for (const EffectID& id : asked) all.emplace(id.source, id.number);
  return all;
}

class TablesActTest : public BattleTest {
 protected:
  // An effect counts as working if either assembly asks for it or the battle acts on it. What
  // assembly asks for is the same for every row, so it is gathered once, at the first call.
  void expectEffect(EffectID id, const std::string& row) {
    static const auto asked = askedByAssembly();
    if (id == device(57)) return;  // whatever wants to stop a unit asks for it
    EXPECT_TRUE(asked.contains({id.source, id.number}) || actsInBattle(id)) << row << " does nothing";
  }
};

TEST_F(TablesActTest, TalentsDevicesAndGeniuses) {
  // Those that the field, its waves and its clock ask for
  const std::set<int> ofTheField{7, 14, 15, 18, 27, 34, 35, 48, 49, 50, 55};
  // A talent is known by its row, while a device below is known by the two type numbers written in
  // its row. Mixing these up would check the wrong effects without any error.
  for (int row = 0; row < save.dataTalent->Count(); ++row)
    expectEffect(talent(row), (*save.dataTalent)[row].name);
  for (const DeviceDataClass& row : save.dataDeviceM->Table.Rows) {
    expectEffect(device(row._type1), row.name);
    expectEffect(device(row._type2), row.name + ", from level 15 on");
  }
  // The geniuses left out are used elsewhere: numbers 18 and 34, for example, grow with the waves.
  for (int row = 0; row < save.dataGeniusM->Count(); ++row)
    if (!ofTheField.contains(row)) expectEffect(genius(row), (*save.dataGeniusM)[row].name);
}

TEST_F(TablesActTest, Skills) {
  const auto& effects = *save.dataPassiveSkillM;
  // Row 0 is passed over. The row number only serves the message; what must be known is the type
  // written in the row.
  for (int row = 1; row < effects.Count(); ++row)
    EXPECT_TRUE(isPassive(effects[row]._typeID)) << "effect " << row << " of skills does nothing";
}

TEST_F(TablesActTest, WhoNeverAttacksHoldsWeaponsThatActByThemselves) {
  constexpr int kPip = 2;
  // Takes a row of the weapons' trigger table and says whether that skill is set off by attacking.
  // A unit that never attacks would never set it off.
  const auto countsAttacks = [&](int skill) {
    const TriggerIs kind = (*save.dataSkillTriggerWeaponM)[skill].triggerIs;
    return kind == TriggerIs::attacking || kind == TriggerIs::atkEvery ||
           kind == TriggerIs::attackingAlwaysBuff || kind == TriggerIs::attackingAlwaysAtk;
  };
  const auto entries = serviceTable<WeaponEntryDataClass>("DataEntry");
  // The weapon types this hero may hold; weapons of other types are of no interest here.
  const std::vector<int> types = KeyLists::StringToIntList((*save.dataTankM)[kPip].weaTypeID);
  for (const WeaponDataClass& weapon : save.dataWeaponM->Table.Rows) {
    if (!std::ranges::count(types, weapon.typeID)) continue;
    EXPECT_FALSE(countsAttacks(weapon.triggers[0])) << weapon.name;
    for (const std::string& entry : split(weapon.entrysHigh, '|')) {
      // std::stoi throws on empty text, so an empty piece must not reach it.
      if (entry.empty()) continue;
      const WeaponEntryDataClass& row = (*entries)[std::stoi(entry)];
      if (row.type != WeaponEntry::skill) continue;
      for (const std::string& list : row.areas) {
        // An empty list stands for no skills and is never handed to the parser.
        for (const int skill : list.empty() ? std::vector<int>() : KeyLists::StringToIntList(list))
          EXPECT_FALSE(countsAttacks(skill)) << weapon.name << " with skill " << skill;
      }
    }
  }
}

TEST_F(TablesActTest, ASkillOfAnyNumberReachesItsUnit) {
  constexpr int kNew = 5000;
  begin("1|0");
  TankAI& unit = place("13|1", "Px=0");
  auto& rows = save.dataPassiveSkillM->Table.Rows;
  // Appended at the end, so that no existing row changes its number.
  rows.push_back({._typeID = kNew, ._float = 0.5f});
  // The unit is given the row's place in the table, but must hold the effect under its type, 5000.
  // A fixed-size store of effects would have no room for such a number.
  SwitchPassvie(unit, int(rows.size()) - 1, 3);
  EXPECT_TRUE(unit.ownEffects.has(skill(kNew)));
  // The next user of this table must not find the invented row.
  rows.pop_back();
}

TEST_F(TablesActTest, DescriptionsOfSkillsTellAllTheirNumbers) {
  for (const std::string& language : world.assets().texts().languages()) {
    LG::SetLanguage(language);
    for (const auto& table :
         {save.dataSkillTriggerM, save.dataSkillTriggerWeaponM, save.dataSkillTriggerTansfer}) {
      for (const SkillTriggerDataClass& row : table->Table.Rows) {
        const std::string text =
            UIManager::GetFixedSkillDes(LG::St(row.description), row, 1, nullptr, 0, 0, {}, 0);
        // A "[f" that is left over is a placeholder that no number has replaced.
        EXPECT_EQ(text.find("[f"), std::string::npos) << row.description << ": " << text;
      }
    }
  }
}

TEST_F(TablesActTest, Bonds) {
  begin("1|0");
  TankAI& unit = place("13|1", "Px=0");
  world.run(1);
  // Adds up what bonds may raise, so one comparison serves them all, whichever of these numbers a
  // bond changes.
  const auto sum = [&] {
    return unit._upDamageP + unit._upDamageWLP + unit._upDamageYSP + unit._crit + unit._upRatetimeP +
           unit._hpRecover + unit._upDefenWLP + unit._upSkillEFP;
  };
  const float before = sum();
  for (int row = 1; row < save.dataGroupSkillM->Count(); ++row) {
    // Each call replaces the bond before it, which is why all are compared with the same `before`.
    // If something stayed behind, the empty list at the end would show it.
    unit.SetGroupSkill({row});
    EXPECT_GT(sum(), before + 0.01f) << "bond " << row;
  }
  unit.SetGroupSkill({});
  EXPECT_NEAR(sum(), before, 1e-4);
}

}  // namespace
}  // namespace game
