// Who comes into a unit's range, and who leaves it.
#include <algorithm>
#include <glm/geometric.hpp>

#include "battle/enemies/enemy_ai.h"
#include "battle/field/map_cube.h"
#include "battle/units/tank_ai.h"

namespace game {

namespace {

// Units that place something on ground cells
constexpr int kWholeRange = 6, kNearOnly = 18;

}  // namespace

bool TankAI::EnemyInRange(const EnemyAI& enemy) const {
  return enemy.runMode != RunMode::Fly || tauntFly || !PlaceInGround();
}

bool TankAI::caresForPartners() const {
  const Job job = receivedTankData.job;
  return job == Job::zhiYi || job == Job::zhiBu || buff_chuNuHalo || _talentBuff_WZYiXin > 0 ||
         b_rangeRoleSkillUpCrit;
}

bool TankAI::GroundInRange(const Object& cell) const {
  if (cell.tag != MapCube::kGround) return false;
  if (_myLine == kWholeRange && !b_skillTriCallMine) return true;
  if (_myLine != kNearOnly && !b_skillTriCallMine) return false;
  const float reach = std::max(_radiusSave * (b_skillTriCallMine ? 2 : 0.6f), 7.6f);
  return glm::distance(cell.position(), object().position()) < reach;
}

void TankAI::contactBegan(const Contact& contact) {
  if (contact.other.isTrigger || !contact.mine.isTrigger) return;
  Object& other = contact.other.object();
  if (other.layer == kEnemyLayer) {
    const Ref<EnemyAI> enemy = other.get<EnemyAI>();
    if (!enemy || !EnemyInRange(*enemy)) return;
    enemylist.push_back(enemy);
    if (receivedTankData.place != Place::Table || enemy->runMode == RunMode::Fly) ToTaunt();
    if (buff_weakHalo) DebuffHalo_Weak(*enemy, true, buff_weak_Value);
    OnTriggerEnemyChangeBuff();
    if (danDaTrue && enemylist.size() == 1) GeniusBuff_DanDa(true);
    DevBuff_HaoLing();
  } else if (other.layer == kUnitLayer) {
    const Ref<TankAI> unit = other.get<TankAI>();
    if (!unit || !caresForPartners() || std::ranges::count(tankList, unit)) return;
    tankList.push_back(unit);
    OnTriggerTankChangeBuff();
  } else if (GroundInRange(other)) {
    groundBoxList.push_back(other.get<BoxCollider>());
  }
}

void TankAI::contactEnded(const Contact& contact) {
  if (contact.other.isTrigger || !contact.mine.isTrigger) return;
  const Object& other = contact.other.object();
  if (const Ref<EnemyAI> enemy = other.get<EnemyAI>()) {
    if (std::erase(enemylist, enemy) == 0) return;
    if (atkMeTarget == enemy) atkMeTarget = nullptr;
    if (buff_weakHalo) DebuffHalo_Weak(*enemy, false, buff_weak_Value);
    OnTriggerEnemyChangeBuff();
    if (danDaTrue && enemylist.size() != 1) GeniusBuff_DanDa(false);
  } else if (const Ref<TankAI> unit = other.get<TankAI>()) {
    if (std::erase(tankList, unit) > 0) OnTriggerTankChangeBuff();
  } else {
    std::erase(groundBoxList, other.get<BoxCollider>());
  }
}

void TankAI::OnTriggerEnemyChangeBuff() {
  const int enemies = int(enemylist.size());
  Buff_RangeEnemyUpDefen(enemies);
  TalentBuffAtk_JieZDaShi(enemies);
  TalentBuffSkill_CaiJue(enemies);
  Buff_RangeEnemyUpNormalDamage(enemies);
  Buff_RangeEnemyUpCritValue(enemies);
  Buff_RangeEnemyUpSkillPer(enemies);
}

void TankAI::OnTriggerTankChangeBuff() {
  constexpr int kMost = 10;
  const int partners = std::min(int(tankList.size()), kMost);
  TalentBuffSkill_WZYiXin(partners);
  Buff_RangeTankUpAtkSpeed(partners);
}

}  // namespace game
