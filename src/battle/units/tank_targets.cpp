// Whom a unit shoots at.
#include <algorithm>

#include "battle/around.h"
#include "battle/enemies/bullet_ai.h"
#include "battle/enemies/enemy_ai.h"
#include "battle/field/game_manager.h"
#include "battle/units/tank_ai.h"
#include "engine/base/random.h"
#include "engine/physics/physics.h"
#include "rules/skills.h"

namespace game {

namespace {

constexpr float kSector = 120;  ///< degrees

// False for null and for partners too, since the cast yields null for both.
bool moves(const Ref<Fighter>& target, RunMode mode) {
  const auto* const enemy = dynamic_cast<const EnemyAI*>(target.get());
  return enemy && enemy->runMode == mode;
}

}  // namespace

// Partners are offered only while no enemy is in range. The result is a separate list, so later
// changes to enemylist or tankList do not alter it.
TankAI::Targets TankAI::targetlist() const {
  return enemylist.empty() ? Targets(tankList.begin(), tankList.end())
                           : Targets(enemylist.begin(), enemylist.end());
}

Ref<Fighter> TankAI::GetMinHpLine(const Targets& from) {
  Ref<Fighter> weakest;
  for (const Ref<Fighter>& target : from) {
    // The strict comparison keeps the earlier target when two have the same share. Null entries
    // are skipped, and a list without usable ones gives null.
    if (target && (!weakest || target->hpShare() < weakest->hpShare())) weakest = target;
  }
  return weakest;
}

Ref<Fighter> TankAI::GetLongDisTarget() const {
  return farthest(targetlist(), object().position());
}

Ref<Fighter> TankAI::GetNearDisTarget() const {
  return nearest(targetlist(), object().position());
}

// Unlike GetMinHpLine(), leaves out units that have been taken back, as tankList can still hold
// them.
Ref<TankAI> TankAI::weakestPartner() const {
  Ref<TankAI> weakest;
  for (const Ref<TankAI>& unit : tankList) {
    if (!unit || unit->IAmBackTank()) continue;
    if (!weakest || unit->hpShare() < weakest->hpShare()) weakest = unit;
  }
  return weakest;
}

// Prefers the first target if it moves in the wanted way, then any such enemy within reach(), and
// finally the first target whatever it is. An empty list gives null without searching the
// surroundings.
Ref<Fighter> TankAI::preferred(RunMode mode, const Targets& from) const {
  if (from.empty()) return {};
  if (moves(from.front(), mode)) return from.front();
  for (const Ref<EnemyAI>& enemy : enemiesAround(object().position(), reach())) {
    if (enemy->runMode == mode) return enemy;
  }
  return from.front();
}

// Finds the single main target. For enemies, an attacker in atkMeTarget usually comes before the
// rule's own choice.
Ref<Fighter> TankAI::mainTarget(Target rule, const Targets& from) {
  switch (rule) {
    case Target::me:
      return *this;
    case Target::partnerMinHp:
      // Adds the unit to its own list so that it can be the weakest one itself. It stays there,
      // which is why OnTriggerTankChangeBuff() subtracts it.
      if (!std::ranges::count(tankList, Ref<TankAI>(*this))) tankList.push_back(*this);
      return weakestPartner();
    case Target::partnerNeedHelp: {
      const Ref<TankAI> needy = GameManager::gameManager->needHelpTank;
      // A partner in need counts only if it is in this unit's tankList; otherwise the unit helps
      // itself.
      return needy && std::ranges::count(tankList, needy) ? needy : Ref<TankAI>(*this);
    }
    case Target::longDisEnemy:
      // Stored even when atkMeTarget is returned instead, so longdisTarget stays up to date.
      longdisTarget = GetLongDisTarget();
      return atkMeTarget ? Ref<Fighter>(atkMeTarget) : longdisTarget;
    case Target::nearDisEnemy:
      neardisTarget = GetNearDisTarget();
      return atkMeTarget ? Ref<Fighter>(atkMeTarget) : neardisTarget;
    default:
      // This preference goes by the movement mode alone and does not look at atkMeTarget, while
      // flyKiler accepts an attacker that flies.
      if (fashiKiler) return preferred(RunMode::LongGround, from);
      if (flyKiler) return moves(atkMeTarget, RunMode::Fly) ? atkMeTarget : preferred(RunMode::Fly, from);
      return atkMeTarget || from.empty() ? Ref<Fighter>(atkMeTarget) : from.front();
  }
}

// A skill may leave the choice to the weapon by naming weaponTarget; trigger 0 does so by
// definition. GetAtkMode() follows the same pattern.
Target TankAI::GetTarget(int triggerID) const {
  const Target own = triggerID == 0 ? Target::weaponTarget : slotOf(triggerID).data.target;
  return own == Target::weaponTarget ? weaTarget : own;
}

AttackMode TankAI::GetAtkMode(int triggerID) const {
  const AttackMode own = triggerID == 0 ? AttackMode::weaponMode : slotOf(triggerID).data.atkMode;
  return own == AttackMode::weaponMode ? weaAtkMode : own;
}

// Sets oneTarget, the projectile's movement and effect, and shootList. The caller must have
// emptied shootList, as most cases only append. Returns false if nobody is left to shoot at.
bool TankAI::chooseTargets(int triggerID, ShotKind& kind) {
  const Target rule = GetTarget(triggerID);
  const AttackMode mode = GetAtkMode(triggerID);
  const bool helps = helpsPartners(rule);
  // Taken before mainTarget(), which may add the unit to tankList; this copy does not show that
  // addition.
  const Targets from = targetlist();

  // Defaults for the cases below, which override only what differs.
  bullet_MoveID = BulletAI::Straight;
  bullet_AtkID = helps ? BulletAI::Unit : BulletAI::One;
  oneTarget = mainTarget(rule, from);
  switch (mode) {
    case AttackMode::myRange:
      if (rule == Target::me) {
        shootList.assign(tankList.begin(), tankList.end());
        // Removed and appended again, so the unit is in the list exactly once and last, whether or
        // not tankList held it.
        std::erase(shootList, Ref<Fighter>(*this));
        shootList.push_back(*this);
        kind = ShotKind::Partners;
      } else {
        shootList = from;
      }
      break;
    case AttackMode::targetRange: {
      const bool aims = myjob == Job::sheQiang || myjob == Job::sheJu;
      bullet_MoveID = aims ? BulletAI::Straight : BulletAI::Thrown;
      bullet_AtkID = BulletAI::Explosion;
      shootList.push_back(oneTarget);
      break;
    }
    case AttackMode::inLine:
      // The two modes can differ only if a skill sets its own. Such a skill keeps the sticky
      // projectile of its weapon.
      if (weaAtkMode == AttackMode::followDelayRange) bullet_MoveID = BulletAI::Sticky;
      GetLineRangeEnemy();
      break;
    case AttackMode::sectorRange:
      if (weaAtkMode == AttackMode::followDelayRange) bullet_MoveID = BulletAI::Sticky;
      for (const Ref<Fighter>& target : from) {
        // A sector of 120 degrees ahead of the model with twice the radius: a _radiusSave of 4
        // reaches 8.
        if (target && BattleQueries::SectorAttack(target->object(), *model, kSector, 2 * _radiusSave)) {
          shootList.push_back(target);
        }
      }
      break;
    case AttackMode::followDelayRange:
      bullet_MoveID = BulletAI::Sticky;
      bullet_AtkID = BulletAI::Explosion;
      shootList.push_back(atkMeTarget ? Ref<Fighter>(atkMeTarget) : oneTarget);
      break;
    case AttackMode::pingPong:
      bullet_AtkID = BulletAI::Bounce;
      shootList.push_back(oneTarget);
      CheckAtkAddOne(from);
      break;
    default:
      shootList.push_back(oneTarget);
      // Healing a chosen partner stays with that one; other rules may gain a further target.
      if (rule != Target::partnerMinHp && rule != Target::partnerNeedHelp) CheckAtkAddOne(from);
  }
  // mainTarget() can return null and the cases append it unchecked, so nulls are cleared here in
  // one place.
  std::erase_if(shootList, [](const Ref<Fighter>& target) { return !target; });
  return !shootList.empty();
}

// Needs at least two candidates. With atkAddOneTrue the weakest is added, which may be the main
// target again and then gets a second projectile; otherwise listeners to Moment::Aims decide,
// using the roll.
void TankAI::CheckAtkAddOne(const Targets& from) {
  if (from.size() < 2) return;
  if (atkAddOneTrue) {
    const Ref<Fighter> weakest = GetMinHpLine(from);
    shootList.push_back(weakest ? weakest : from[1]);
  } else {
    happened(Moment::Aims, {.targets = &from, .roll = chance().unit()});
  }
}

// Casts a ray ahead of the model and adds each enemy it meets. The height is fitted to the first
// enemy in range; without one it is 0.8 above the model.
void TankAI::GetLineRangeEnemy() {
  float height = 0.8f;
  if (B_HaveEnemyInMyRange()) {
    const EnemyAI& first = *enemylist.front();
    height = first.object().position().y + 1;  // birds are reached there, too, and who walks below them
    if (first.hitPosition) height = std::min(height, first.hitPosition->position().y);
    // From world height to height above the model: an enemy at 2 with its hit point at 2.5 and a
    // model at 0.5 gives min(3, 2.5) - 0.5 = 2, so the ray starts at 2.5.
    height -= model->position().y;
  }
  const Vec3 from = model->position() + Vec3(0, height, 0);
  const LayerMask enemies = layerBit(kEnemyLayer);
  for (const RayHit& hit : world().physics().rayAll(from, model->forward(), reach() + 1, enemies)) {
    if (const Ref<EnemyAI> enemy = hit.collider->object().get<EnemyAI>()) shootList.push_back(enemy);
  }
}

}  // namespace game
