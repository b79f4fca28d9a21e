// How a unit is hurt and healed, and how it dies.
#include <algorithm>

#include "battle/field/dashboard.h"
#include "battle/field/game_manager.h"
#include "battle/field/map_cube.h"
#include "battle/field/ty_mode_manager.h"
#include "battle/hud/text_blood_manager.h"
#include "battle/units/tank_ai.h"
#include "data/records/weapon_types.h"
#include "data/state/run_state.h"
#include "engine/base/random.h"
#include "engine/scene/pools.h"
#include "rules/protection.h"
#include "ui/audio_control.h"

namespace game {

// Runs a hit through its stages in a fixed order: strike back, immunity, dodge, block, shield,
// offset, loss of hit points, reactions, death. Healing branches off before the frmTankDmg check,
// so units can heal this one, while damage flagged as coming from a unit is dropped.
void TankAI::SetDamage(float damage, bool heal, float hitRate, bool frmTankDmg) {
  if (!alive() || IAmBackTank()) return;
  if (heal) return SetHeal(damage);
  if (frmTankDmg) return;
  // Evaluated anew at each call, because AntiDamage() and Block() act on enemies in the middle of
  // the hit and can end this unit's own life.
  const auto isGone = [this] { return !alive() || IAmBackTank(); };
  if (buff_antiHalo) AntiDamage();
  if (isGone()) return;  // whom it struck back at took it along
  // The order matters: a hit that is ignored makes no dodge roll and reports no Moment::Dodged.
  if (Buff_HitWudi() || wuDi || Dodge(hitRate)) return;
  if (Block()) damage = afterBlock(*this, damage, hitRate);
  if (isGone()) return;
  if (use_shieldAll_Value > 0) {
    damage = Shield(damage);
    if (damage <= 0) return;
  }
  if (damage > 0 && TextBloodManager::me && !RunState::closeBtext) {
    // Shows the damage left after block and shield but before afterOffset(); the statistics below
    // get the value after it.
    TextBloodManager::me->AtkTankTextAni(damage, hpPosition->position());
  }
  ChangeColor();
  damage = afterOffset(*this, damage);
  _hp -= damage;
  Dashboard::SaveStatData_Bear(*this, int(damage));
  showHp();
  HPColorToRed();
  // Comes before the check for death, so the reactions to being hurt run for the fatal hit as
  // well.
  if (damage > 0) wasHurt();
  GameManager::gameManager->AddChuNuLayer(*this);
  if (!alive()) die();
}

void TankAI::healItself(float hitPoints) {
  SetDamage(hitPoints, true, 0, false);
  Dashboard::SaveStatData_Heal(*this, int(hitPoints));
}

void TankAI::SetHeal(float amount) {
  if (!hpSlider) return;
  // The bonus is applied before the cap: 50 of 70 hit points, healed by 20 with buff_healUp 0.5,
  // gives min(80, 70) = 70. A unit already at or above its maximum keeps its value.
  if (_hp < _allhp) _hp = std::min(_hp + amount * (1 + buff_healUp), _allhp);
  showHp();
  HPColorToBack();
  HealLastTriSkillHP(amount);
  happened(Moment::Healed, {.amount = amount});
  if (TextBloodManager::me) TextBloodManager::me->HealTextAni(-amount, hpPosition->position());
}

void TankAI::wasHurt() {
  Check_HP_1P_Skill();
  Check_HP_Eve5Per_Skill();
  happened(Moment::Hurt);
  GameManager::gameManager->CallToPartnerHPMinBuff(hpShare(), *this);
}

// The self-explosion and the message to the summoner come first, while the unit still stands on
// its cell; removal from the cell is the last step.
void TankAI::die() {
  if (selfBoomTrue) SelfBoom(buff_selfBoom_Value);
  if (iAmSumon) tell(iAmSumonFrmTank, Moment::HelperGone);
  if (AudioControl::me && !myMapCube->iAmEbase) AudioControl::me->GoGUIAudio("chetui");
  groundBoxList.clear();
  const bool iAmEbase = myMapCube->iAmEbase;
  if (iAmEbase && !iAmSumon) TYModeManager::me->choiceTankLines.push_back(_myLine);
  iAmSumon ? myMapCube->RemoveTank() : myMapCube->DestroyTank();
}

bool TankAI::Buff_HitWudi() {
  if (!ignoresHit(*this, chance().unit())) return false;
  floatText("L_b_mianyi", Color());
  return true;
}

bool TankAI::Dodge(float hitRate) {
  if (!dodgesHit(*this, hitRate, chance().whole(1, 100))) return false;
  floatText("L_b_sanbi", Color());
  happened(Moment::Dodged);
  return true;
}

bool TankAI::Block() {
  if (!blocksHit(*this, chance().unit())) return false;
  floatText("L_b_block", Color());
  if (AudioControl::me) AudioControl::me->GoGUIAudio("block");
  // A block answers in one of two ways: light arms with the buff hit the whole range at once,
  // others start a BackAttack() unless a skill is due.
  if (backAttackHalo && !freezBackAttack) {
    if (_buff_backAtkOneWeaUpDamage > 0 && _weaTypeID == kLightArms) {
      CreatEffect("EF_ready_xuanFeng", 1, model->position());
      HitRangeEnemy(0);
    } else if (!countIsMaxCallSkill) {  // a skill that is due comes first
      start(BackAttack());
    }
  }
  if (buff_antiBlockHalo) AntiDamage();
  happened(Moment::Blocked);
  return true;
}

// A positive remainder means that the shield is used up, so it is broken here and the rest goes on
// to the unit. Otherwise SetDamage() stops, with no text, statistics or hurt reactions.
float TankAI::Shield(float damage) {
  const float left = afterShield(*this, damage);
  if (left > 0) breakShield();
  return left;
}

void TankAI::breakShield() {
  use_shieldAll_Value = 0;
  // The effect goes back to the pool only while it still hangs below this unit. The reference is
  // cleared either way, so a later call cannot return it twice.
  if (shieldEffectSave && shieldEffectSave->isBelow(object())) world().pools().giveBack(shieldEffectSave);
  shieldEffectSave = nullptr;
}

void TankAI::AntiDamage() {
  if (enemylist.empty()) return;
  // A summoned unit strikes back by its maximum hit points instead of its attack, and does not
  // report Moment::StrikesBack.
  if (iAmSumon) return RangeAtkEnemy_TrueDmg(_allhp * buff_antiTrue_Value);
  if (buff_antiTrue_Value > 0) RangeAtkEnemy_TrueDmg(buff_antiTrue_Value * _zhuDamage * (1 + _upDamageP));
  happened(Moment::StrikesBack);
}

bool TankAI::B_HaveYaunSDunDefen() const {
  // A limit of 0 means no such effect. With 0.3, the defence holds at a share of 0.3 and below.
  const float limit = ownEffects.valueOf(_devBuff_YuanSDun);
  return limit > 0 && hpShare() <= limit;
}

}  // namespace game
