// Whatever the player pays for makes a hero better: his class changes, the skills of his weapons, and the
// cores that are recommended to him. And nothing is worth so much that there is no choice.
#include <set>

#include "rules/first_choices.h"
#include "support/drill.h"

namespace game {
namespace {

constexpr float kSeconds = 60;
constexpr float kRare = 5 * kSeconds;  ///< some need luck, or many kills
constexpr float kLuck = 0.25f;         ///< of so short a time; in ten minutes it is 0.08
constexpr float kLessLuck = 0.18f;     ///< of twice the time

/// What is gained against a drill without: shares of what was there, added up.
float gainOf(const Drilled& with, const Drilled& without) {
  const auto less = [](float now, float before) { return before > 0 ? 1 - now / before : 0; };
  return with.damage / without.damage - 1 + (with.healed - without.healed) / 30 +
         less(with.lost, without.lost) + less(with.lostBeside, without.lostBeside) +
         4 * (with.stopped - without.stopped) + with.weakened - without.weakened +
         with.reach / without.reach - 1;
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
    for (const int weapon : KeyLists::StringToIntList(hero.weaTypeID)) {
      equip = [&](const std::string& key) {  // with the plain weapon of this type
        const std::string own = std::to_string(weapon) + "|0|1";
        save.dic_chKey_WeaKey[key] = own;
        save.dic_WeaKey_Att[own] = save.GetNewWeaAttDic(weapon);
      };
      const Drilled without = drill(row, "", kSeconds);
      for (const char* const step : {"At1", "At3", "Bt1", "Bt3"}) {
        const Drilled with = drill(row, step, kSeconds);
        if (with != without && gainOf(with, without) > -kLuck) continue;
        const Drilled longWith = drill(row, step, kRare), longWithout = drill(row, "", kRare);
        EXPECT_NE(longWith, longWithout) << hero.name << " gains nothing by " << step;
        EXPECT_GT(gainOf(longWith, longWithout), -kLuck / 2) << hero.name << " is weaker after " << step;
      }
    }
  });
}

TEST_P(WorthTest, SkillsOfWeaponsAreAGainForWhoeverCarriesThem) {
  constexpr int kBoss = 12, kShooter = 4, kBird = 5;
  constexpr int kForGroundCells = 60;  ///< for who heals at once; nobody stands there in a drill
  eachHero([this](int row, const TankDataClass& hero) {
    const std::vector<int> types = KeyLists::StringToIntList(hero.weaTypeID);
    std::set<std::string> tried;
    for (int weapon = 0; weapon < save.dataWeaponM->Count(); ++weapon) {
      const WeaponDataClass held = (*save.dataWeaponM)[weapon];
      if (held.triggers[0] == 0 || !std::ranges::count(types, held.typeID)) continue;
      if (!tried.insert((*save.dataSkillTriggerWeaponM)[held.triggers[0]].name).second) continue;
      const auto fight = [&](bool hasSkill, float seconds) {
        equip = [&](const std::string& key) {
          arm(key, weapon);
          if (!hasSkill) save.dic_WeaKey_Att[save.dic_chKey_WeaKey[key]].erase("skill");
        };
        return drill(row, "", seconds);
      };
      const Drilled with = fight(true, 2 * kSeconds), without = fight(false, 2 * kSeconds);
      EXPECT_TRUE(gainOf(with, without) > -kLessLuck ||
                  gainOf(fight(true, 2 * kRare), fight(false, 2 * kRare)) > -kLessLuck / 2)
          << hero.name << " is weaker by the skill of " << held.name;
      if (with != without || held.triggers[0] == kForGroundCells) continue;
      lane.enemies = {kBoss, kShooter, kBird};
      EXPECT_NE(fight(true, kSeconds), fight(false, kSeconds))
          << hero.name << " gains nothing by the skill of " << held.name;
      lane = {};
    }
  });
}

TEST_P(WorthTest, RecommendedCoresAreAGain) {
  // Without enemies; with helpers, whom enemies that stand still never meet; with faster skills; when healed
  const std::set<int> unseen{7, 16, 40, 56, 60, 68};
  const auto shows = [this](int core, int hero) {  // on its page
    const std::string& heroes = (*save.dataTalent)[core].recomLines;
    return heroes == kEveryHero || std::ranges::count(KeyLists::StringToIntList(heroes), hero) > 0;
  };
  eachHero([&](int row, const TankDataClass& hero) {
    const auto drillWith = [&](int core, float seconds) {
      equip = [&](const std::string& key) {
        save.dic_ChKey_TalentID_QualityID.clear();
        if (core >= 0) save.dic_ChKey_TalentID_QualityID[key] = {{std::to_string(core) + "=1", 4}};
      };
      return drill(row, "", seconds);
    };
    const Drilled without = drillWith(-1, kSeconds);
    const std::vector<int> own = KeyLists::StringToIntList(hero.recomLines);
    for (int core = 0; core < save.dataTalent->Count(); ++core) {
      const std::string& name = (*save.dataTalent)[core].name;
      const bool isOwn = std::ranges::count(own, core) > 0, isShown = shows(core, row);
      EXPECT_TRUE(isShown || !isOwn) << name << " is recommended to " << hero.name
                                     << ", who isn't on its page";
      if (!isOwn && !isShown) continue;
      const Drilled with = drillWith(core, kSeconds);
      EXPECT_GT(gainOf(with, without), -kLuck) << name << " makes " << hero.name << " weaker";
      constexpr float kTooStrong = 2.5f;  // times the damage
      if (with.damage > kTooStrong * without.damage) {
        EXPECT_LT(drillWith(core, kRare).damage, kTooStrong * drillWith(-1, kRare).damage)
            << name << " makes " << hero.name << " too strong";
      }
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
    const int rifle = (*save.dataTankM)[KeyLists::StringToIntList(mara).at(0)].weaponLine;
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

/// Somebody who has a use for these rows of a table, and when.
struct Use {
  int hero, weapon;
  Lane lane;
  std::vector<int> rows;
  int core = -1;
  const char* entry = "";  ///< of his weapon: an added kind of damage
};

const Lane kHit, kBirds{.enemies = {5}}, kAllKinds{.enemies = {12, 4, 5, 1}, .isHelped = true},
    kFight{.enemies = {19, 4, 5, 13, 7}, .isFight = true};
constexpr int kChainWound = 65;

class EachRowTest : public DrillTest {
 protected:
  /// Each row acts for whom it suits, makes nobody weaker, and isn't the only sensible choice. `give` gives
  /// it to a hero. Returns what was tried.
  std::set<int> tryAll(const std::vector<Use>& uses, float mostDamage,
                       const std::function<void(const std::string& hero, int row)>& give,
                       const std::function<std::string(int row)>& name) {
    std::set<int> tried;
    float gained = 0;
    for (const Use& use : uses) {
      const auto fight = [&](int row) {
        lane = use.lane;
        equip = [&](const std::string& key) {
          arm(key, use.weapon);
          if (*use.entry) save.dic_WeaKey_Att[save.dic_chKey_WeaKey[key]][use.entry] = 0.14f;
          save.dic_ChKey_TalentID_QualityID.clear();
          if (use.core >= 0) save.dic_ChKey_TalentID_QualityID[key] = {{std::to_string(use.core) + "=1", 4}};
          if (row >= 0) give(key, row);
        };
        return drill(use.hero, "", kSeconds);
      };
      const Drilled without = fight(-1);
      for (const int row : use.rows) {
        const Drilled with = fight(row);
        EXPECT_FALSE(with == without) << name(row) << " does nothing";
        EXPECT_GT(gainOf(with, without), -kLuck) << name(row) << " is no gain";
        EXPECT_LT(with.damage / without.damage, mostDamage) << name(row) << " is too strong";
        tried.insert(row);
        gained += gainOf(with, without);
      }
    }
    EXPECT_GT(gained / float(tried.size()), 0.05f) << "luck evens out, so all together they are a gain";
    return tried;
  }
};

TEST_F(EachRowTest, DevicesAreWorthTheirSlot) {
  constexpr int kFinest = 4;
  const std::vector<Use> uses{
      {25, 15, kHit, {14, 17, 21, 25, 32, 33, 46}},
      {25, 15, kFight, {29, 30, 37, 44}},
      {13, 3, kAllKinds, {0, 1, 2, 3, 13, 26, 27, 34}},
      {13, 3, kBirds, {16}},
      {13, 3, kFight, {12}},
      {16, 5, kAllKinds, {35, 36}},
      {26, 0, kHit, {4, 24, 28, 47, 48, 49}},
      {21, 0, kHit, {18, 20}},
      {14, 7, kHit, {9, 39, 40}},
      {29, 6, kHit, {10, 31}},
      {44, 6, kHit, {11}, kChainWound},
      {9, 6, kHit, {5, 6}, -1, "dianciAddTo"},
      {9, 6, kHit, {7, 8}, -1, "renengAddTo"},
      {0, 10, kHit, {15, 22, 43, 45}},
      {15, 8, kHit, {38}},
      {8, 5, kHit, {41}},
      {16, 18, kHit, {42}},
      {30, 1, kHit, {19, 23}},
  };
  const auto name = [&](int row) { return (*save.dataDeviceM)[row].name; };
  const auto fitted = [&](const std::string& hero, int row) { fit(hero, row, kFinest); };
  EXPECT_EQ(int(tryAll(uses, 1.6f, fitted, name).size()), save.dataDeviceM->Count())
      << "a new device needs a line above";
}

/// What acts in a fight of its own. Others only add to an attribute, to gold or to room, or act with the
/// waves. Blood Groove, at the end of its branch, gives half as much damage again.
TEST_F(EachRowTest, LeadershipIsWorthItsPoints) {
  const std::vector<Use> uses{
      {25, 15, kHit, {21, 40, 46, 51, 59}},
      {13, 3, kHit, {17, 39, 56, 60}},
      {16, 5, kHit, {16}},
      {14, 7, kHit, {41, 47, 52, 54}},
      {29, 6, kHit, {42}},
      {15, 8, kHit, {43}},
      {11, 0, kHit, {53}},
      {0, 10, kHit, {57}},
  };
  const auto name = [&](int row) { return (*save.dataGeniusM)[row].name; };
  tryAll(
      uses, 1.4f, [&](const std::string&, int row) { save.list_AddedGeniusLine = {row}; }, name);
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
