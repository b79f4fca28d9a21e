// What leaves a unit with each of its shots, and how a shot ends.
#include "battle/enemies/bullet_ai.h"
#include "battle/enemies/enemy_ai.h"
#include "battle/units/tank_ai.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "rules/damage.h"
#include "ui/audio_control.h"

namespace game {

namespace {

constexpr float kCompany = 5;   ///< distance at which a unit is no longer alone
constexpr float kFlash = 0.5f;  ///< seconds
constexpr float kWeaponFlash = 1;

}  // namespace

// One full shot: choose targets, play what accompanies it, send a projectile to each target, then
// report. Without targets it ends before any sound or effect. chooseTargets() takes kind by
// reference and can change it to ShotKind::Partners, which then holds for the steps below.
void TankAI::SetTargetAndShoot(int triggerID, ShotKind kind) {
  shootList.clear();
  if (!chooseTargets(triggerID, kind)) return;
  // Settled before the projectiles are made, so that it is current for this shot: fewer than two
  // units within a distance of 5.
  if (duxingTrue) buff_duxing = GetRangeCount(kCompany, Kind::Units) < 2;
  if (kind != ShotKind::Always) Play_ReadyHitAudio();
  SelfEffect();
  CallReadyEffect(triggerID);
  CallWeaReadyEffect();
  for (const Ref<Fighter>& target : shootList) SetDataToBullet(triggerID, target, kind);

  // Counts the entries in shootList, including targets that SetDataToBullet() skipped because they
  // could not be hit.
  happened(Moment::HitsCounted, {.count = int(shootList.size()), .skill = triggerID});
  happened(Moment::TargetsKnown, {.targets = &shootList, .amount = b_damageYS});
}

void TankAI::SetDataToBullet(int triggerID, const Ref<Fighter>& target, ShotKind kind) {
  if (!target || !target->NoOnBoxCollider()) return;
  // Works out the values for this one target in the unit itself, so it must run before the copy
  // below, and again for each target.
  GetDamage(*target);
  const Ref<Object> pattern = kind == ShotKind::Extra ? bulletEmpty : bullet;
  BulletAI& shot = *world().copy(pattern, bulletStartPositon->position())->get<BulletAI>();
  // Copies only the ShotLoad part. The changes that follow touch the projectile alone, so bonuses
  // do not pile up from shot to shot: a _slowTime of 2 with a bonus of 0.5 becomes 3 each time.
  static_cast<ShotLoad&>(shot) = *this;
  shot._slowTime *= 1 + _talentBuff_LianDaiSf;
  shot._critDamageP += _critDamageP_frmTalent;
  shot._hitRate *= 1 + _upHitRateP;
  shot._devBuff_MaiChongF1 *= NextAtkTime();
  if (thunderMaxTrue) {
    shot._thunderFloat = 100;
    shot.thunderTrue = true;
  }
  shot.moveID = bullet_MoveID;
  shot.atkID = bullet_AtkID;
  shot.typeID = int(kind);
  shot.in_triggerID = triggerID;
  shot.SetTarget(target, *this);
}

void TankAI::GetDamage(Fighter& target) {
  EnemyAI* const enemy = dynamic_cast<EnemyAI*>(&target);
  if (isHeal) {
    // The two bonuses add up before they multiply: 100 with 0.2 and 0.1 heals 130, not 132.
    _damageGo_normal = b_damageYS * (1 + _upDamageP + _upDamageYSP);
  } else if (!enemy) {
    // A target that is no enemy takes no normal damage from a unit that does not heal.
    _damageGo_normal = 0;
  } else {
    const ShotEffects special = loadShot(*this, *enemy, enemy->hpShare(), chance().unit());
    if (special.capture > 0) enemy->Call_DeBuff_BuSha(special.capture);
    if (!special.ambush) return;
    TextAniDevice("L_b_ansha");
    CreatEffect("EF_ready_anSha", kFlash, model);
  }
}

float TankAI::GetAllDamage() const {
  return game::GetAllDamage(*this);
}

// Overwrites the OneShot part with everyShot, which discards what was changed there for a single
// shot.
void TankAI::BackAtt() {
  static_cast<OneShot&>(*this) = everyShot;
}

// ---- What is seen of it

void TankAI::Play_ReadyHitAudio() {
  if (AudioControl::me) AudioControl::me->GoAuodio(readyHitAudio);
}

void TankAI::SelfEffect() {
  if (!selfEffect) return;
  if (_scalePer > 0) selfEffect->setLocalScale(Vec3(_radiusSave * _scalePer));
  selfEffect->setActive(false);  // begins anew
  selfEffect->setActive(true);
  // An earlier timer would end the new flash too soon: with shots at 0 and 0.3 seconds, the effect
  // would vanish at 0.5 instead of 0.8.
  flashes_.stop();
  flashes_ = later(kFlash, [this] { selfEffect->setActive(false); });
}

void TankAI::CallReadyEffect(int triggerID) {
  // Trigger 0 is the plain weapon shot, which has no skill slot to look up.
  if (triggerID == 0) return;
  const SkillSlot& slot = slotOf(triggerID);
  if (!slot.rdyEffect) return;
  if (slot.data.readyEf_life == 0) log::error("该readyEffect没有填写持续时间，请检查");
  if (!readyEfPosition) return log::error("该角色readyEffect挂点为空，请挂接");
  const Ref<Object> effect = CreatEffect(slot.rdyEffect, slot.data.readyEf_life, readyEfPosition->position());
  effect->setRotation(readyEfPosition->rotation());
}

void TankAI::CallWeaReadyEffect() {
  if (weaReadyEffect) CreatEffect(weaReadyEffect, kWeaponFlash, weaEFPoint ? weaEFPoint : model);
}

// The skill's own hit effect and its duration replace those of the projectile if the slot has one.
// The projectile is removed after trailLife whether or not an effect was made.
void TankAI::DestroyBullet(int triggerID, const Ref<Object>& hitNormalEF, const Vec3& hitPos, BulletAI& shot,
                           float trailLife) {
  const SkillSlot* const skill = triggerID == 0 ? nullptr : &slotOf(triggerID);
  const bool hasOwn = skill && skill->hitEffect;
  const float life = hasOwn ? skill->data.hitEf_life : shot._hitLife;
  if (hasOwn && life <= 0) log::error("该特效没填持续时间，这会导致播不出来");
  if (const Ref<Object> effect = CreatEffect(hasOwn ? skill->hitEffect : hitNormalEF, life, hitPos)) {
    const Vec3 here = object().position();
    // Faces the unit at the height of the hit, so the effect turns sideways but does not tilt.
    effect->lookAt({here.x, hitPos.y, here.z});
    if (hasOwn && haveRangeEffect) SetAreaDamage(*effect);
  }
  shot.object().destroyAfter(trailLife);
}

}  // namespace game
