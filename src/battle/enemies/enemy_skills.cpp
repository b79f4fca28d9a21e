// What the skills of an enemy do, each at its time.
#include <algorithm>

#include "battle/enemies/enemy_ai.h"
#include "battle/enemies/enemy_open.h"
#include "battle/field/game_manager.h"
#include "battle/field/map_cube.h"
#include "battle/hit_numbers.h"
#include "battle/units/tank_ai.h"
#include "data/tables.h"
#include "engine/base/random.h"
#include "rules/enemy_in_force.h"

namespace game {

namespace {

constexpr int kBoarder = 26;                         ///< enemy row of the reinforcements
constexpr int kSplitsInto = 2;                       ///< enemies
constexpr float kCastTime = 0.1f;                    ///< seconds, without a clip
constexpr float kHaloReach = 1.5f, kBlastReach = 2;  ///< times its sight
constexpr float kBlast = 0.75f;                      ///< share of the strength that its table gives
constexpr float kDashDamage = 2;
// Haste lasts a little less than the time between two pulses, so it runs out just before the next
// one renews it.
constexpr float kPulse = 2, kHaste = 1.9f;  ///< of halos, in seconds
constexpr float kStunChance = 0.2f;

bool canBeFrozen(const Ref<MapCube>& cell) {
  return cell && cell->tankAI && !cell->tankAI->sneak;
}

}  // namespace

// Sorts a skill by when it acts: in pulses, at intervals, at low health or at death. Except for
// halos, each of these has one set of fields, so a second skill of the same sort overwrites the
// first.
void EnemyAI::GetSkill(int skillID) {
  if (skillID == 0) return;
  const PassiveSkillDataClass& skill = (*Tables::me->dataEnemySkillM)[skillID];
  const auto kind = EnemySkill(skill._typeID);
  const float strength = skill._float, time = float(skill._int);
  switch (kind) {
    case EnemySkill::None:
      break;
    case EnemySkill::HasteHalo:
    case EnemySkill::MendHalo:
    case EnemySkill::HurtHalo:
      showHalo(kind);
      [[fallthrough]];
    case EnemySkill::StunHalo:
      haveHalo = true;
      break;
    case EnemySkill::Dash:
      dashTime = strength;
      dashStart = true;
      showMark("EF_buff_speedUpM", kUntilItEnds, model);
      break;
    case EnemySkill::Frenzy:
      Call_Buff_KuangHua(strength, skill._int);
      buffKuangHuaTrue = true;
      break;
    case EnemySkill::Freeze:
    case EnemySkill::Rally:
    case EnemySkill::Reinforce:
    case EnemySkill::Split: {
      const bool summons = kind == EnemySkill::Reinforce || kind == EnemySkill::Split;
      haveTriggerSkill = true;
      _triggerTypeID = kind;
      _triggerFloat = strength;
      // Those who summon wait twice as long as the table says: 10 becomes 20 seconds.
      _triggerTime = summons ? 2 * time : time;
      break;
    }
    case EnemySkill::Sprint:
    case EnemySkill::Enrage:
    case EnemySkill::Fury:
      haveMinHpSkill = true;
      _minHpSkillTypeID = kind;
      _minHpSkillFloat = strength;
      // The table gives percent: 30 means below 0.3 of its health.
      _minHpSkillTrigger = time / 100;
      break;
    case EnemySkill::Spawn:
    case EnemySkill::Detonate:
      deadSkill = true;
      _deadTypeID = kind;
      // For an explosion this is a factor, so 2 becomes 1.5. For Spawn it is the row of the
      // enemies to come and must stay as it is.
      _deadSkillFloat = kind == EnemySkill::Detonate ? strength * kBlast : strength;
      _deSkillInt = skill._int;
      break;
  }
}

// ---- Every so many seconds

bool EnemyAI::playsSkills() const {
  // Tells whether the animator has a transition for this trigger. If not, cast has to act without
  // a clip.
  return std::ranges::count(animator->controller->transitions, "Skill1", &Transition::trigger) > 0;
}

void EnemyAI::AutoSkill(float interval) {
  if (freezStart) return;
  _autoTime += gameClock().delta();
  // In flight, when pushed or rearing up, the time still counts and the skill comes right
  // afterwards. Frost stops the clock itself.
  if (_autoTime < interval || flyStart || moveForce || rearsUp) return;
  _autoTime = 0;
  // The clock is already back at zero, so a skill that falls due during a stun is lost, not
  // delayed.
  if (!stunStart) cast();
}

void EnemyAI::cast() {
  castStart = true;
  // Has to come before the trigger is set, since it resets all triggers.
  StopMoveAndAtk();
  playsSkills() ? animator->setTrigger("Skill1") : TriggerSkillNoAction();
}

void EnemyAI::TriggerSkillNoAction() {
  TriggerSkill();
  later(kCastTime, [this] { SkillAniEnd(); });
}

void EnemyAI::SkillAniEnd() {
  // CheckHaveAtkTarget clears castStart, so a skill that was interrupted doesn't choose the next
  // action a second time when its end arrives late.
  if (!onField || !castStart) return;  // interrupted
  animator->resetAllTriggers();
  CheckHaveAtkTarget();
}

void EnemyAI::TriggerSkill() {
  if (!onField || !castStart || !haveTriggerSkill) return;
  if (_triggerTypeID == EnemySkill::Freeze) freezeUnit();
  if (_triggerTypeID == EnemySkill::Rally) {
    CreatEffect("EF_buff_langHouM", 1, model);
    for (const Ref<EnemyAI>& enemy : GetRangeTarget<EnemyAI>(kHaloReach)) {
      enemy->Call_Buff_UpDamage(_triggerFloat);
    }
  }
  // The range in which each one appears to the side: 0 to 2 for the first, 0.5 to 2.5 for the
  // second.
  const auto wide = [](int i) { return Vec2(float(i) / 2, float(i) / 2 + 2); };
  if (_triggerTypeID == EnemySkill::Reinforce) summon(kBoarder, int(_triggerFloat), wide);
  if (_triggerTypeID == EnemySkill::Split) summon(int(_triggerFloat), kSplitsInto, wide);
}

void EnemyAI::freezeUnit() {
  const GameManager& battle = *GameManager::gameManager;
  const std::vector<Ref<MapCube>>& cells = iAmEbase ? battle.mapCubeList_E : battle.mapCubeList;
  if (cells.empty()) return;
  Ref<MapCube> cell = cells[std::size_t(chance().whole(0, int(cells.size())))];
  // If the chosen place has no unit, nobody is frozen. Only a sneaking unit passes the frost on,
  // to the first one in the list that can be frozen.
  if (!cell || !cell->tankAI) return;
  if (!canBeFrozen(cell)) {
    const auto other = std::ranges::find_if(cells, canBeFrozen);
    if (other == cells.end()) return;
    cell = *other;
  }
  CreatEffect("EF_hit_bossIce", 2, cell->tankAI->object().position());
  cell->tankAI->Call_DeBuff_Frezz(_triggerFloat);
}

std::vector<Ref<EnemyAI>> EnemyAI::summon(int enemyLine, int count, Vec2 (*scatter)(int)) {
  EnemyInput input = *this;  // of its level and side, on its way
  // Summoned enemies bring no gold of their own, or a long fight would pay without end.
  input._waveGold = 0;
  std::vector<Ref<EnemyAI>> all;
  for (int i = 0; i < count; ++i) {
    const Vec2 range = scatter(i);
    const float aside = chance().between(range.x, range.y);
    // They are scattered along one slanting line: 2 aside means 2 in x and 1 in z.
    const Vec3 at = object().position() + Vec3(aside, 0, aside / 2);
    if (const Ref<EnemyAI> one = EnemyOpen::me->GetWayPointSet(enemyLine, input, at)) all.push_back(one);
  }
  return all;
}

// ---- All the time, for all around it

void EnemyAI::HaloUpdate() {
  _timhalo += gameClock().delta();
  if (_timhalo <= kPulse) return;
  _timhalo = 0;
  for (const int skill : skills) {
    // The field is asked for before each skill, in case the one before took this enemy off it.
    if (skill != 0 && onField) SetHalo(skill);
  }
}

void EnemyAI::SetHalo(int skillID) {
  const PassiveSkillDataClass& skill = (*Tables::me->dataEnemySkillM)[skillID];
  const auto kind = EnemySkill(skill._typeID);
  const float strength = skill._float;
  // The face "E" marks halos that strike units; others help the enemies around.
  if (skill.face != "E") {
    if (kind != EnemySkill::HasteHalo && kind != EnemySkill::MendHalo) return;
    for (const Ref<EnemyAI>& enemy : GetRangeTarget<EnemyAI>(kHaloReach)) {
      kind == EnemySkill::HasteHalo ? enemy->Call_Buff_SpeedUp(strength, kHaste) : enemy->Buff_Heal(strength);
    }
  } else if (kind == EnemySkill::HurtHalo || kind == EnemySkill::StunHalo) {
    // Both kinds of damage count: a strength of 0.5 with 100 and 50 gives 75. A stun uses the
    // strength as its own value instead, and each unit gets its own roll.
    const float damage = strength * (damageOf(*this, ZhuDamage::WuLi) + damageOf(*this, ZhuDamage::YuanSu));
    for (const Ref<TankAI>& unit : GetRangeTarget<TankAI>(kHaloReach)) {
      if (!unit) continue;  // gone with another one
      if (kind == EnemySkill::HurtHalo) {
        unit->SetDamage(damage, false, kSureHit, false);
      } else if (chance().unit() < kStunChance) {
        unit->Call_DeBuff_Stun(strength);
      }
    }
  }
}

// ---- Once

void EnemyAI::DashTank() {
  dashStart = false;
  endMark("EF_buff_speedUpM");
  TankAI& unit = *listTank.front();
  CreatEffect("EF_hit_chongFeng", 0.5f, unit.model->position());
  unit.Call_DeBuff_Stun(dashTime);
  // The defence comes off before doubling: 100 against 40 gives 120. When the defence is as high
  // or higher, the unit is only stunned.
  const float damage = kDashDamage * (damageOf(*this, ZhuDamage::WuLi) - unit._defenWL);
  if (damage > 0) unit.SetDamage(damage, false, 0, false);
}

void EnemyAI::LessHpSkill() {
  if (!haveMinHpSkill || !alive() || hpShare() >= _minHpSkillTrigger) return;
  // Spent before it acts, so healing above the limit and falling below it again doesn't bring it
  // back.
  haveMinHpSkill = false;
  const float more = 1 + _minHpSkillFloat;
  if (_minHpSkillTypeID == EnemySkill::Sprint) {
    _speed *= more;
  } else if (_minHpSkillTypeID == EnemySkill::Enrage) {
    _damageWL *= more;
    _damageYS *= more;
    _defenYS *= more;
  } else {
    // Attacks grow quicker by this share of their time; setClipSpeed divides by what is left, so
    // 0.2 plays the clip 1.25 times as fast.
    _upRatetimeP += _minHpSkillFloat;
  }
  showRage(_minHpSkillTypeID == EnemySkill::Sprint);
}

// Returns false and does nothing while it lives. Otherwise the skill comes before Dead, because it
// still needs the place, way and side of this enemy.
bool EnemyAI::DeadSkill(const Ref<TankAI>& killer) {
  if (alive()) return false;
  if (deadSkill && _deadTypeID == EnemySkill::Detonate) {
    explode();
  } else if (deadSkill) {
    // Closer than other summons: up to 0.2 aside for the first, 0.2 to 1.2 for the second.
    const auto close = [](int i) { return Vec2(float(i) / 5, float(i) + 0.2f); };
    for (const Ref<EnemyAI>& one : summon(int(_deadSkillFloat), _deSkillInt, close)) {
      // Without this, a row that spawns itself would never die out.
      if (one->_deadTypeID == EnemySkill::Spawn) one->deadSkill = false;  // one generation only
      one->CheckHaveAtkTarget();
    }
  }
  Dead(killer);
  return true;
}

void EnemyAI::explode() {
  CreatEffect("EF_ready_zibaoM", 0.8f, object().position());
  // The 0.75 of kBlast is already in _deadSkillFloat from GetSkill and must not be applied again:
  // a damage of 100 and a stored 1.5 make 150.
  const float damage = damageOf(*this, ZhuDamage::YuanSu) * _deadSkillFloat;
  for (const Ref<TankAI>& unit : GetRangeTarget<TankAI>(kBlastReach)) {
    // A unit can be gone by its turn, after the blast has hit those before it.
    if (unit) unit->SetDamage(damage, false, kSureHit, false);
  }
}

}  // namespace game
