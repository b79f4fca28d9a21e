// How an enemy is hurt.
#include <algorithm>

#include "battle/around.h"
#include "battle/enemies/enemy_ai.h"
#include "battle/field/dashboard.h"
#include "battle/field/game_manager.h"
#include "battle/hud/text_blood_manager.h"
#include "battle/hud/ui_hp_slider.h"
#include "battle/units/effects.h"
#include "data/state/run_state.h"
#include "engine/base/random.h"
#include "rules/damage.h"
#include "ui/lg.h"

namespace game {

namespace {

// Carries a hit from its arrival to its result. SetDamage sorts out hits that do nothing or miss,
// shows the number, takes the hit points and lets DeadSkill decide whether this was the end. Only
// survivors go on to the red bar and the skill for low health. BoomMe sends an explosion back
// through the same path for the enemies around.
constexpr float kBadlyHurt = 0.45f;  ///< share of hit points
const Color dianCiColor = Color::hex(0x50BEFF), reNengColor = Color::hex(0xFAEA37);

}  // namespace

void EnemyAI::SetDamage(float damage, float hitRate, const Ref<TankAI>& from, HitKind kind,
                        const std::vector<std::string>& hitNames) {
  // Keeps an enemy that has already fallen from being killed, and paid for, a second time.
  if (!onField || !alive()) return;
  if (damage <= 0) {
    if (TextBloodManager::me) TextBloodManager::me->DebuffTextAni(LG::L_dixiao, model->position());
    return;
  }
  if (Dodge(hitRate, from)) return;
  PlayHitName(kind, damage, hitNames);
  ChangeColor();
  // Runs after the damage was worked out, so the layers it adds do not alter this hit.
  HitActiveSkill();
  _hp -= damage;
  // Records the whole hit without its fraction, even beyond the points that were left: 30.7
  // against 10 counts as 30.
  Dashboard::SaveStatData_Damage(from, int(damage));
  if (DeadSkill(from)) return;
  BloodChangeToRed();
  LessHpSkill();
}

bool EnemyAI::Dodge(float hitRate, const Ref<TankAI>& from) {
  if (!dodgesHit(*this, hitRate, chance().whole(1, 100))) return false;
  if (TextBloodManager::me) TextBloodManager::me->DebuffTextAni(LG::L_weimingz, model->position());
  tell(from, Moment::Missed);
  return true;
}

// A critical hit passes no name at all, while a plain one passes an empty name. A skill hit shows
// the full damage once for each name, so two names give two texts and an empty list gives none.
// closeBtext mutes only the normal kind.
void EnemyAI::PlayHitName(HitKind kind, float damage, const std::vector<std::string>& hitNames) {
  const Ref<TextBloodManager>& texts = TextBloodManager::me;
  if (!texts) return;
  const Vec3 over = hpPosition->position();
  switch (kind) {
    case HitKind::normal:
      if (!RunState::closeBtext) texts->BloodTextAni(damage, "", over);
      break;
    case HitKind::crit:
      texts->BloodTextAni(damage, std::nullopt, over);
      break;
    case HitKind::skill:
      for (const std::string& name : hitNames) texts->BloodTextAni(damage, name, over);
      break;
    case HitKind::dianci:
      texts->BloodTextAni(damage, "", over, dianCiColor);
      break;
    case HitKind::reneng:
      texts->BloodTextAni(damage, "", over, reNengColor);
      break;
    case HitKind::dianciCrti:
      texts->BloodTextAni(damage, std::nullopt, over, dianCiColor);
      break;
    case HitKind::renengCrit:
      texts->BloodTextAni(damage, std::nullopt, over, reNengColor);
      break;
  }
}

void EnemyAI::HitActiveSkill() {
  GameManager::gameManager->AddZhenFenLayer(*this);
  // Builds up only while _paoziYJDamage is set, and stops at the cap: 0.25 plus 0.1 with a cap of
  // 0.3 gives 0.3.
  if (_paoziYJDamage > 0) _paoziUpDamage = std::min(_paoZiYJ_MaxPer, _paoziUpDamage + _layerAddDamagePer);
}

void EnemyAI::BloodChangeToRed() {
  if (hpSlider && hpShare() <= kBadlyHurt) hpSlider->object().get<UI_HpSlider>()->BloodChangeToRed();
}

void EnemyAI::HPColorToBack() {
  if (hpSlider && hpShare() >= kBadlyHurt) hpSlider->object().get<UI_HpSlider>()->BloodChangeToReset();
}

// An enemy that explodes on its death is already off the field, so SetDamage passes over it.
// Neighbours killed here may explode in turn; the chain ends because each has left the field
// before its own burst.
void EnemyAI::BoomMe(float damage, float range, const std::string& effect) {
  CreatEffect(effect, 1, object().position());
  for (const Ref<EnemyAI>& enemy : enemiesAround(object().position(), range)) enemy->SetDamage(damage, 1, {});
}

}  // namespace game
