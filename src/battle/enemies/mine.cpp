/*
 * Lets a mine react to enemies that touch it, either by exploding or by hurting each of them once
 * as they cross. An explosion takes two steps: the contact sets onMine, and the next frame copies
 * the blast, fills in its values and destroys the mine. The blast then waits a moment, hurts and
 * slows all enemies in range and destroys itself. Damage and slowing come from the mine if a unit
 * laid it, otherwise from the skill table.
 */
#include "battle/enemies/mine.h"

#include <algorithm>

#include "battle/around.h"
#include "battle/enemies/enemy_ai.h"
#include "battle/field/game_manager.h"
#include "battle/hit_numbers.h"
#include "battle/hud/skill_button.h"
#include "battle/units/tank_ai.h"
#include "data/tables.h"
#include "rules/commands.h"
#include "rules/damage.h"
#include "ui/audio_control.h"

namespace game {

BEHAVIOUR(Mine) {
  FIELD(mineBullet);
  FIELD(skillEffect);
}
BEHAVIOUR(MineBullet) {
  FIELD(audio).optional();
}

namespace {

constexpr float kDelay = 0.1f;  ///< seconds
constexpr float kRange = 3;     ///< world units
constexpr float kSlowest = 0.01f;
constexpr float kEffectLife = 3;

}  // namespace

void Mine::contactBegan(const Contact& contact) {
  if (contact.other.isTrigger || contact.other.object().layer != kEnemyLayer) return;
  const Ref<EnemyAI> enemy = contact.other.object().get<EnemyAI>();
  if (!enemy || !NotFlyEnemy(*enemy)) return;
  // Several contacts before the next frame only set the same flag, so they cause one explosion.
  b_penetrate ? PenetrateDamage(enemy) : void(onMine = true);
}

bool Mine::NotFlyEnemy(const EnemyAI& enemy) const {
  return enemy.runMode != RunMode::Fly || helpNewGame;
}

void Mine::PenetrateDamage(const Ref<EnemyAI>& enemy) {
  // The list lasts as long as the mine, so an enemy who comes back is not hurt again.
  if (std::ranges::count(list_penetrateOverEnmys, enemy)) return;
  list_penetrateOverEnmys.push_back(enemy);
  enemy->SetDamage(GetCutHuJiaDmg(_damage, enemy->_defenYS + enemy->_addDefenYS), kSureHit, {});
}

void Mine::frame() {
  if (onMine) MineAwake();
}

void Mine::MineAwake() {
  onMine = false;
  GameManager& battle = *GameManager::gameManager;
  const Vec3 here = object().position();
  if (!skillEffect.empty()) battle.InstantiateEffect(skillEffect, kEffectLife, here, {});
  MineBullet& blast = *world().copy(mineBullet, here)->get<MineBullet>();
  blast._upDamageP = _upDamageP;
  blast._upRange = _upRange;
  // A unit that has died since still counts as the one that laid it; only a reference that was
  // never set means the commander.
  if (tankAI || tankAI.gone()) {
    blast.iAmSkill = true;
    blast._damage = _damage;
    blast._slowPercent = _slowPercent - _upSlowPercent;
    blast._slowTime = _slowTime;
  } else {
    const SkillDataClass& skill = (*Tables::me->dataSkillM)[commands::kMine];
    blast._damage = skill.floats[0];
    // The result may fall to 0 or below: 0.3 less 0.4 gives -0.1, for which the blast uses
    // kSlowest.
    blast._slowPercent = skill.floats[1] - _upSlowPercent;
    blast._slowTime = skill.floats[2];
    if (!helpNewGame) giveBackUse();
  }
  // Here the unit must still exist, as it is told about the loss.
  if (tankAI) {
    if (helpNewGame) --tankAI->mineCount;  // robots bring their own
    tankAI->happened(Moment::HelperGone);
  }
  object().destroy();
}

void Mine::giveBackUse() {
  // Only the first button with the mine skill gets its use back.
  for (const Ref<SkillButton>& button : GameManager::gameManager->skillButtons) {
    if (button->_dataLine != commands::kMine) continue;
    --button->_count;
    return button->CountChange();
  }
}

void MineBullet::started() {
  later(kDelay, [this] { Atk(); });
}

void MineBullet::Atk() {
  // An _upRange of 0.5 widens the radius from 3 to 4.5.
  for (const Ref<EnemyAI>& enemy : enemiesAround(object().position(), (1 + _upRange) * kRange)) {
    // The share of hit points is added before the bonus, so _upDamageP raises both. A unit's mine
    // ignores the bonus here.
    const float damage = iAmSkill ? _damage : (_damage + kMineShareOfHp * enemy->_allhp) * (1 + _upDamageP);
    enemy->SetDamage(damage, kSureHit, {});
    enemy->SetSlow(_slowPercent > 0 ? _slowPercent : kSlowest, _slowTime, false);
  }
  if (AudioControl::me) AudioControl::me->GoAuodio(audio);
  object().destroy();
}

}  // namespace game
