// What units do to all enemies in their range, and what enemies do to all around them.
#include "battle/enemies/enemy_ai.h"
#include "battle/hit_numbers.h"
#include "battle/hud/text_blood_manager.h"
#include "battle/units/tank_ai.h"
#include "data/tables.h"
#include "engine/base/random.h"
#include "rules/enemy_in_force.h"
#include "ui/lg.h"

namespace game {

namespace {

constexpr float kWhileInside = 1e9f;        ///< seconds
constexpr float kPulse = 2, kHaste = 1.9f;  ///< seconds
constexpr float kReach = 1.5f;              ///< times its sight
constexpr float kStunChance = 0.2f;

void tell(const EnemyAI& enemy, const char* term) {
  if (TextBloodManager::me) TextBloodManager::me->DebuffTextAni(LG::St(term), enemy.model->position());
}

}  // namespace

void EnemyAI::HaloUpdate() {
  _timhalo += gameClock().delta();
  if (_timhalo <= kPulse) return;
  _timhalo = 0;
  for (const int skill : skills) {
    if (skill != 0 && onField) SetHalo(skill);
  }
}

void EnemyAI::SetHalo(int skillID) {
  const PassiveSkillDataClass& skill = (*Tables::me->dataEnemySkillM)[skillID];
  const auto kind = EnemySkill(skill._typeID);
  const float strength = skill._float;
  if (skill.face != "E") {
    if (kind != EnemySkill::HasteHalo && kind != EnemySkill::MendHalo) return;
    for (const Ref<EnemyAI>& enemy : GetRangeTarget<EnemyAI>(kReach)) {
      kind == EnemySkill::HasteHalo ? enemy->Call_Buff_SpeedUp(strength, kHaste) : enemy->Buff_Heal(strength);
    }
  } else if (kind == EnemySkill::HurtHalo || kind == EnemySkill::StunHalo) {
    const float damage = strength * (damageOf(*this, ZhuDamage::WuLi) + damageOf(*this, ZhuDamage::YuanSu));
    for (const Ref<TankAI>& unit : GetRangeTarget<TankAI>(kReach)) {
      if (!unit) continue;  // gone with another one
      if (kind == EnemySkill::HurtHalo) {
        unit->SetDamage(damage, false, kSureHit, false);
      } else if (chance().unit() < kStunChance) {
        unit->Call_DeBuff_Stun(strength);
      }
    }
  }
}

void EnemyAI::DeBuffHalo_DownDamage_ON(float share) {
  const bool begins = change(
      "DownDamage", kWhileInside, [&] { _haloDownDamage = share; },
      [this] {
        _haloDownDamage = 0;
        RemoveHaloEffect(saveHaloEffect);
      },
      share);
  if (!begins) return;
  saveHaloEffect = CreatHaloEffect("EF_debuff_lightingDwDe", hpPosition);
  tell(*this, "L_weixia");
}

void EnemyAI::DeBuffHalo_DownDamage_OFF() {
  deBuffList.end("DownDamage");
}

void EnemyAI::DeBuffHalo_DownDefen_ON(float share) {
  const bool begins = change(
      "DownDefen", kWhileInside, [&] { _haloDownDefen = share; },
      [this] {
        _haloDownDefen = 0;
        RemoveHaloEffect(saveHaloEffect);
      },
      share);
  if (!begins) return;
  saveHaloEffect = CreatHaloEffect("EF_debuff_yemu", hpPosition);
  tell(*this, "L_xuruo");
}

void EnemyAI::DeBuffHalo_DownDefen_OFF() {
  deBuffList.end("DownDefen");
}

}  // namespace game
