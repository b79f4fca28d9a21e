#include "battle/enemies/enemy_ai.h"

#include "battle/field/game_manager.h"
#include "data/save_manager.h"
#include "engine/base/numbers.h"
#include "ui/lookups.h"

namespace game {

BEHAVIOUR(EnemyAI) {
  FIELD(model);
  FIELD(hpPosition);
  FIELD(hitPosition);
  FIELD(bulletStartPositon);
  FIELD(_skillPercent);
  ACTION(AttackTime);
}

namespace {

/// What the season adds to an enemy, by attribute.
OrderedMap<int, float> seasonBonuses(const EnemyDataClass& row) {
  const SaveManager& save = *SaveManager::me;
  OrderedMap<int, float> sums;
  for (int attribute = 0; attribute <= 16; ++attribute) sums[attribute] = 0;
  if (save.levelMode != LevelMode::Season) return sums;
  for (const int id : save.seasonEnemyAttIDs) {
    const GroupSkillDataClass& bonus = (*save.dataSeasonAtt_Enemy)[id];
    if (!SaveManager::GroTargetFactor(bonus.groTarget, row.camp, row.job)) continue;
    sums[bonus._typeID] += bonus._float;
    sums[bonus._type2ID] += bonus._float2;
  }
  return sums;
}

/// What the map of an invasion adds to one attribute: each map raises one.
float invasionBonus(int attribute) {
  const SaveManager& save = *SaveManager::me;
  float bonus = 0;
  if (save.levelMode == LevelMode::JinJi && save._jinji_sceneType == attribute) {
    parseNumber((*save.dataJinJiAtt_Map)[attribute].string0, bonus);
  }
  return bonus;
}

}  // namespace

void EnemyAI::ResetMe(int dataLine, const EnemyInput& input) {
  const EnemyDataClass& row = (*SaveManager::me->dataEnemyM)[dataLine];
  static_cast<EnemyInput&>(*this) = input;
  static_cast<EnemyEngagement&>(*this) = {};
  static_cast<EnemySkills&>(*this) = {};
  static_cast<EnemyStatus&>(*this) = {};

  const float level = row._levelUpPer * float(_level);
  const OrderedMap<int, float> season = seasonBonuses(row);
  const auto defence = [&](float base, int kind) {
    return base * (1 + 0.3f * level + season.at(kind) + season.at(12) + _defenUp_frmWave) * (1 - _cutDamage);
  };
  const auto damage = [&](float base, int kind) {
    return base * (1 + 0.3f * level + season.at(kind) + season.at(11) + invasionBonus(4)) * (1 - _cutDamage);
  };
  EnemyStrength fresh;
  fresh._dataLine = dataLine;
  fresh.thisIsBoss = row.isBoss;
  fresh.zhuDamage = row.zhuDamage;
  fresh.runMode = row.runMode;
  fresh.atkTarget = row.atkTarget;
  fresh.atkMode = row.atkMode;
  fresh._damageWL = fresh._saveDamageWL = damage(row._damageWL, 1);
  fresh._damageYS = fresh._saveDamageYS = damage(row._damageYS, 2);
  fresh._defenWL = fresh._saveDefenWL = defence(row._defenWL, 3);
  fresh._defenYS = fresh._saveDefenYS = defence(row._defenYS, 4);
  fresh._defenWLPer = row._defenWLPer;
  fresh._defenYSPer = row._defenYSPer;
  fresh._defenDianCiP = row._defenDianCiP + season.at(14);
  fresh._defenReNengP = row._defenReNengP + season.at(15);
  fresh._defenCritP = row._defenCritP + invasionBonus(7);
  fresh._defenFushiP = row._defenFushiP + season.at(7) + invasionBonus(3);
  fresh._defenBurningP = row._defenBurningP + season.at(8) + invasionBonus(2);
  fresh._defenSlowP = row._defenSlowP + season.at(9) + invasionBonus(6);
  fresh._defenBleedP = row._defenBleedP + season.at(16) + invasionBonus(3);
  fresh._dodge = row._dodge;
  fresh._speed = fresh._saveSpeed = row._moveSpeed * (1 + season.at(6) + invasionBonus(5));
  fresh._range = row._range;
  fresh._ratetime = fresh._timer = row._rateTime * (1 + season.at(5));
  fresh._hitRate = row._hitRate;
  fresh._giveGold = row._giveGold;
  fresh._giveOre = row._giveOre;
  static_cast<EnemyStrength&>(*this) = fresh;
  _hp = _allhp = row._hp * (1 + 1.2f * level + season.at(10) + _hpUp_frmWave + invasionBonus(0));
  skills = row.skills;

  if (!bullet) bullet = Lookups::GetBulletPrefab(row.bulletPrefab);
  object().get<BoxCollider>()->setEnabled(true);
  object().setPosition(waypoints.at(0));
  if (waypoints.size() > 1) LookAtTarget(waypoints[1]);
  animator = model->get<Animator>();
  animator->resetAllTriggers();
  animator->play("Run");
  showHpSlider(GameManager::gameManager->hpSlider);
  onField = true;
}

}  // namespace game
