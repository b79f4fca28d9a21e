#include "battle/enemies/enemy_ai.h"

#include "battle/field/game_manager.h"
#include "data/save_manager.h"
#include "engine/base/numbers.h"
#include "rules/enemy_scaling.h"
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

/// What the mode that is played changes about an enemy.
EnemyCircumstances circumstances(const EnemyDataClass& row) {
  const SaveManager& save = *SaveManager::me;
  EnemyCircumstances now;
  if (save.levelMode == LevelMode::Season) {
    now.season = seasonGains(save.seasonEnemyAttIDs, *save.dataSeasonAtt_Enemy, row);
  } else if (save.levelMode == LevelMode::JinJi) {
    now.invadedPlace = save._jinji_sceneType;
    parseNumber((*save.dataJinJiAtt_Map)[now.invadedPlace].string0, now.invasionGain);
  }
  return now;
}

}  // namespace

void EnemyAI::ResetMe(int dataLine, const EnemyInput& input) {
  const EnemyDataClass& row = (*SaveManager::me->dataEnemyM)[dataLine];
  static_cast<EnemyInput&>(*this) = input;
  static_cast<EnemyEngagement&>(*this) = {};
  static_cast<EnemySkills&>(*this) = {};
  static_cast<EnemyStatus&>(*this) = {};

  const ScaledEnemy scaled = scaledEnemy(row, input, circumstances(row));
  static_cast<EnemyStrength&>(*this) = scaled.strength;
  _dataLine = dataLine;
  _hp = _allhp = scaled.hp;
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
