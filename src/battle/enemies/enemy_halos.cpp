// What units do to all enemies in their range, and what enemies do to all around them.
#include "battle/enemies/enemy_ai.h"
#include "battle/hud/text_blood_manager.h"
#include "engine/scene/pools.h"
#include "ui/lg.h"

namespace game {

namespace {

constexpr float kWhileInside = 1e9f;  ///< seconds

void tell(const EnemyAI& enemy, const char* term) {
  if (TextBloodManager::me) TextBloodManager::me->DebuffTextAni(LG::St(term), enemy.model->position());
}

void endEffect(const Ref<Object>& effect, const Object& enemy) {
  if (effect && effect->isBelow(enemy)) world().pools().giveBack(effect);
}

}  // namespace

/// Every two seconds, for each of its skills that is a halo. None acts yet.
void EnemyAI::HaloUpdate() {}

void EnemyAI::DeBuffHalo_DownDamage_ON(float share) {
  const bool begins = change(
      "DownDamage", kWhileInside, [&] { _haloDownDamage = share; },
      [this] {
        _haloDownDamage = 0;
        endEffect(saveHaloEffect, object());
      });
  if (!begins) return;
  saveHaloEffect = CreatEffect("EF_debuff_lightingDwDe", kUntilItEnds, hpPosition);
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
        endEffect(saveHaloEffect, object());
      });
  if (!begins) return;
  saveHaloEffect = CreatEffect("EF_debuff_yemu", kUntilItEnds, hpPosition);
  tell(*this, "L_xuruo");
}

void EnemyAI::DeBuffHalo_DownDefen_OFF() {
  deBuffList.end("DownDefen");
}

}  // namespace game
