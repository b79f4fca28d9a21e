// Whatever the player pays for makes a hero better: his class changes, and the cores that are recommended to
// him. And nothing is worth so much that there is no choice.
#include <set>

#include "rules/first_choices.h"
#include "support/drill.h"

namespace game {
namespace {

constexpr float kSeconds = 60;
constexpr float kRare = 5 * kSeconds;  ///< some need luck, or many kills
constexpr float kLuck = 0.25f;         ///< of so short a time; in ten minutes it is 0.08

/// What is gained against a drill without: shares of what was there, added up.
float gainOf(const Drilled& with, const Drilled& without) {
  return with.damage / without.damage - 1 + (with.healed - without.healed) / 30 +
         (without.lost - with.lost) / without.lost +
         (without.lostBeside - with.lostBeside) / without.lostBeside + 4 * (with.stopped - without.stopped) +
         with.weakened - without.weakened + with.reach / without.reach - 1;
}

class WorthTest : public DrillTest, public testing::WithParamInterface<Job> {
 protected:
  template <class Try>
  void eachHero(Try tryOut) {
    for (int row = 0; row < save.dataTankM->Count(); ++row) {
      const TankDataClass hero = (*save.dataTankM)[row];
      if (!hero.iAmSummon && hero.job == GetParam()) tryOut(row, hero);
    }
  }
};

TEST_P(WorthTest, ClassChangesMakeNobodyWeaker) {
  eachHero([this](int row, const TankDataClass& hero) {
    for (const int weapon : KeyStrings::StringToIntList(hero.weaTypeID)) {
      equip = [&](const std::string& key) {  // with the plain weapon of this type
        const std::string own = std::to_string(weapon) + "|0|1";
        save.dic_chKey_WeaKey[key] = own;
        save.dic_WeaKey_Att[own] = save.GetNewWeaAttDic(weapon);
      };
      const Drilled without = drill(row, "", kSeconds);
      for (const char* const step : {"At1", "At3", "Bt1", "Bt3"}) {
        const Drilled with = drill(row, step, kSeconds);
        EXPECT_FALSE(with == without && drill(row, step, kRare) == drill(row, "", kRare))
            << hero.name << " gains nothing by " << step;
        EXPECT_GT(gainOf(with, without), -kLuck) << hero.name << " is weaker after " << step;
      }
    }
  });
}

TEST_P(WorthTest, RecommendedCoresAreAGain) {
  // Without enemies; with helpers, whom enemies that stand still never meet
  const std::set<int> unseen{7, 16, 40, 56};
  eachHero([&](int row, const TankDataClass& hero) {
    const auto drillWith = [&](int core, float seconds) {
      equip = [&](const std::string& key) {
        save.dic_ChKey_TalentID_QualityID.clear();
        if (core >= 0) save.dic_ChKey_TalentID_QualityID[key] = {{std::to_string(core) + "=1", 4}};
      };
      return drill(row, "", seconds);
    };
    const Drilled without = drillWith(-1, kSeconds);
    for (const int core : KeyStrings::StringToIntList(hero.recomLines)) {
      const Drilled with = drillWith(core, kSeconds);
      const std::string& name = (*save.dataTalent)[core].name;
      EXPECT_GT(gainOf(with, without), -kLuck) << name << " makes " << hero.name << " weaker";
      if (unseen.contains(core) || with != without) continue;
      EXPECT_FALSE(drillWith(core, kRare) == drillWith(-1, kRare))
          << name << " does nothing for " << hero.name;
    }
  });
}

/// The core that a new player is advised to choose first, for the hero and the rifle that he begins with.
TEST_F(BattleTest, TheFirstCoreIsAGain) {
  constexpr int kRecommended = 20;
  const std::string mara = kFirstHero;
  const auto damageASecond = [&](const OrderedMap<std::string, int>& cores) {
    save.inTeamList.clear();
    for (const std::string& hero : {mara, std::string("26|1"), std::string("0|1")}) addHero(hero);
    const int rifle = (*save.dataTankM)[KeyStrings::StringToIntList(mara).at(0)].weaponLine;
    save.dic_WeaKey_Att[save.dic_chKey_WeaKey[mara]]["skill"] = float((*save.dataWeaponM)[rifle].triggers[0]);
    save.dic_ChKey_TalentID_QualityID[mara] = cores;
    begin("1|0");
    const TankAI& unit = place(mara, "Px=0");
    place("26|1", "x=3");
    place("0|1", "Px=1");
    world.run(1);
    return unit.GetAllDamage() / unit.RateTimeFormula();
  };
  const float without = damageASecond({});
  EXPECT_GT(damageASecond({{std::to_string(kRecommended), kChosenCoreQuality}}), 1.03f * without);
}

class DevicesTest : public DrillTest {};

/// Each is worth its slot to somebody who has played for a week. Left out are those against flying, shooting,
/// bleeding, corroded or marked enemies and bosses, and for electric and thermal damage: none of that is in a
/// drill.
TEST_F(DevicesTest, SuitSomebodyOfTheUsualTeam) {
  constexpr int kFinest = 4, kWhalersBlade = 15;
  const std::set<int> unseen{2,  3,  5,  6,  7,  8,  10, 11, 12, 13, 16,
                             27, 29, 30, 34, 35, 36, 37, 40, 41, 42, 44};
  std::map<int, Drilled> without;
  for (int row = 0; row < save.dataDeviceM->Count(); ++row) {
    const auto isAGain = [&](int hero) {
      const int weapon = hero == 25 ? kWhalersBlade : (*save.dataTankM)[hero].weaponLine;
      const auto fight = [&](bool isFitted) {
        equip = [&](const std::string& key) {
          arm(key, weapon);
          if (isFitted) fit(key, row, kFinest);
        };
        return drill(hero, "", kSeconds);
      };
      if (!without.contains(hero)) without[hero] = fight(false);
      const Drilled with = fight(true);
      return with != without[hero] && gainOf(with, without[hero]) > -kLuck;
    };
    EXPECT_TRUE(unseen.contains(row) ||
                std::ranges::any_of(std::array{25, 13, 9, 26, 0, 14, 10, 16}, isAGain))
        << (*save.dataDeviceM)[row].name;
  }
}

class LeadershipTest : public DrillTest {};

TEST_F(LeadershipTest, NoFirstStepIsTheOnlySensibleOne) {
  constexpr float kMost = 1.15f;
  for (const int hero : {13, 26}) {
    equip = {};
    const Drilled without = drill(hero, "", kSeconds);
    for (int row = 0; row < save.dataGeniusM->Count(); ++row) {
      if ((*save.dataGeniusM)[row]._layer > 0) continue;
      equip = [&](const std::string&) { save.list_AddedGeniusLine = {row}; };
      EXPECT_LT(drill(hero, "", kSeconds).damage / without.damage, kMost) << (*save.dataGeniusM)[row].name;
    }
  }
}

INSTANTIATE_TEST_SUITE_P(OfClass, WorthTest,
                         testing::Values(Job::zhanDun, Job::zhanJian, Job::sheQiang, Job::sheJu, Job::teHuo,
                                         Job::teBing, Job::zhiYi, Job::zhiBu));

}  // namespace
}  // namespace game
