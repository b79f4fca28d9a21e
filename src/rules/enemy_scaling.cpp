/*
 * Works out an enemy's level and strength for a battle from its table row, its wave and the mode.
 * Difficulty first goes into the group's input, and the season's attributes are summed for the
 * enemy's camp and job. Both then meet in scaledEnemy, where most bonuses are added up as shares
 * before they multiply the basic value. The functions share no state, so callers pass the results
 * on.
 */
#include "rules/enemy_scaling.h"

#include <algorithm>

#include "engine/base/numbers.h"
#include "engine/base/value_in.h"
#include "rules/group_target.h"

namespace game {

namespace {

using namespace season_gain;

/// What an invaded map raises, by its kind. Kind 1 raises nothing.
enum InvasionMap { kMapHitPoints, kMapBurning = 2, kMapCorrosion, kMapDamage, kMapSpeed, kMapSlow, kMapCrit };

// Four times the growth of damage and defence, which take 0.3 of the same level term.
constexpr float kHealthGrowth = 1.2f;

/// Basic healths that a difficulty adds; as many basic defences, too.
float moreHealth(int difficulty) {
  return difficulty == 3 ? 4 : difficulty == 2 ? 2 : 0;
}

}  // namespace

// On difficulty 3 a group without other bonuses gets 4 more basic healths, which makes 5 times the
// health before any growth by level.
EnemyInput enemyInput(const WaveChildDataClass& group, int difficulty) {
  const float more = moreHealth(difficulty);
  return {
      ._level = group._level, ._hpUp_frmWave = group._hpUp + more, ._defenUp_frmWave = group._defenUp + more};
}

int levelsAddedBy(int difficulty) {
  constexpr float kUsualGrowth = 0.1f;  // of an enemy, by the level
  // Health bonus divided by the health that one usual level adds, 0.12: difficulty 2 gives 2 /
  // 0.12, cut to 16 levels, and difficulty 3 gives 33.
  return truncated(moreHealth(difficulty) / (kHealthGrowth * kUsualGrowth));
}

int XunHuanAddLevel(int layer) {
  // The whole division comes first and drops the units: layer 25 gives 20. Together with 4 levels
  // a layer, loopEnemyLevel then reaches 121.
  return layer / 10 * 10;
}

int loopEnemyLevel(int layer) {
  return layer * 4 + XunHuanAddLevel(layer) + 1;
}

int seasonEnemyLevel(int layer) {
  return layer * 5 + 1;
}

int equalEnemyLevel(int teamLevel) {
  // Multiplies before it divides, to keep the tenths until the end: team level 15 gives 255 / 10,
  // cut to 25, and so 29.
  return teamLevel * 17 / 10 + 4;
}

int clashEnemyLevel(int base, int teamLevel) {
  return base + teamLevel * 2;
}

EnemyGains seasonGains(const std::vector<int>& attributes, const GroupSkillDataClassObject& table,
                       const EnemyDataClass& enemy) {
  EnemyGains gains;
  const auto add = [&](int kind, float value) {
    // Gains add up, but a skill is a number that names a row, and the sum of two would name
    // another skill. The first one found stays.
    if (kind != kSkill || !gains.contains(kind)) gains[kind] += value;
  };
  for (const int row : attributes) {
    const GroupSkillDataClass& attribute = table[row];
    // The factor only decides whether the attribute applies; it doesn't scale the gain.
    if (!GroTargetFactor(attribute.groTarget, enemy.camp, enemy.job)) continue;
    add(attribute._typeID, attribute._float);
    add(attribute._type2ID, attribute._float2);
  }
  return gains;
}

int seasonSkill(const EnemyGains& season, const EnemyDataClass& enemy, int wave, int waves) {
  const int skill = truncated(valueIn(season, kSkill));
  // The season's skill needs the third slot empty, and an enemy that has the skill already doesn't
  // get it twice.
  if (enemy.skills[2] != 0 || std::ranges::count(enemy.skills, skill) > 0) return 0;
  const float last = valueIn(season, kLastWaves), first = valueIn(season, kFirstWaves);
  const bool isLate = last > 0 && float(wave) >= float(waves) - last;
  const bool isEarly = first > 0 && float(wave) <= first;
  // Without a limit to the first or last waves, the skill comes in all of them. With both limits,
  // either one is enough.
  return isLate || isEarly || (last <= 0 && first <= 0) ? skill : 0;
}

ScaledEnemy scaledEnemy(const EnemyDataClass& enemy, const EnemyInput& input, const EnemyCircumstances& now) {
  const auto season = [&](int kind) { return valueIn(now.season, kind); };
  const auto map = [&](int kind) { return valueIn(now.invasion, kind); };
  const float growth = enemy._levelUpPer * float(input._level);
  // Cuts damage and defence, but not health.
  const float kept = 1 - input._cutDamage;

  const float hp =
      now.hpFactor * enemy._hp *
      (1 + kHealthGrowth * growth + season(kHitPoints) + input._hpUp_frmWave + map(kMapHitPoints));

  EnemyStrength is;
  const float defence = 1 + 0.3f * growth + season(kDefence) + input._defenUp_frmWave;
  is._defenWL = enemy._defenWL * (defence + season(kPhysicalDefence)) * kept;
  is._defenYS = enemy._defenYS * (defence + season(kElementalDefence)) * kept;
  is._defenWLPer = enemy._defenWLPer;
  is._defenYSPer = enemy._defenYSPer;

  const float damage = 1 + 0.3f * growth + season(kDamage) + map(kMapDamage);
  is._damageWL = enemy._damageWL * (damage + season(kPhysicalDamage)) * kept;
  is._damageYS = enemy._damageYS * (damage + season(kElementalDamage)) * kept;

  is._defenDianCiP = enemy._defenDianCiP + season(kElectric);
  is._defenReNengP = enemy._defenReNengP + season(kThermal);
  is._defenCritP = enemy._defenCritP + map(kMapCrit);
  is._defenFushiP = enemy._defenFushiP + season(kCorrosion) + map(kMapCorrosion);
  is._defenBurningP = enemy._defenBurningP + season(kBurning) + map(kMapBurning);
  is._defenSlowP = enemy._defenSlowP + season(kSlow) + map(kMapSlow);
  // Invaded maps have no kind for bleeding, so the one for corrosion raises both resistances.
  is._defenBleedP = enemy._defenBleedP + season(kBleeding) + map(kMapCorrosion);

  is._ratetime = is._timer = enemy._rateTime * (1 + season(kAttackInterval));
  is._speed = enemy._moveSpeed * (1 + season(kSpeed) + map(kMapSpeed));
  is._dodge = enemy._dodge;
  is._hitRate = enemy._hitRate;
  is._range = enemy._range;
  is._giveGold = enemy._giveGold;
  is._giveOre = enemy._giveOre;
  is.thisIsBoss = enemy.isBoss;
  is.zhuDamage = enemy.zhuDamage;
  is.runMode = enemy.runMode;
  is.atkTarget = enemy.atkTarget;
  is.atkMode = enemy.atkMode;
  return {.strength = is, .hp = hp};
}

float newPlayerHpFactor(int level) {
  constexpr std::array<float, 3> kFactors{0.5f, 0.7f, 0.8f};
  // Levels outside the list, such as the fourth, leave the health as it is.
  return level >= 0 && level < int(kFactors.size()) ? kFactors[std::size_t(level)] : 1;
}

}  // namespace game
