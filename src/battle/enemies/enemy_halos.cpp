// What units do to all enemies in their range.
#include "battle/enemies/enemy_ai.h"
#include "battle/hud/text_blood_manager.h"
#include "ui/lg.h"

namespace game {

namespace {

// About 31 years, so in practice it is the OFF method that ends a halo.
constexpr float kWhileInside = 1e9f;  ///< seconds

void tell(const EnemyAI& enemy, const char* term) {
  if (TextBloodManager::me) TextBloodManager::me->DebuffTextAni(LG::St(term), enemy.model->position());
}

}  // namespace

void EnemyAI::DeBuffHalo_DownDamage_ON(float share) {
  const bool begins = change(
      "DownDamage", kWhileInside, [&] { _haloDownDamage = share; },
      [this] {
        _haloDownDamage = 0;
        RemoveHaloEffect(saveHaloEffect);
      });
  // Units can repeat ON while the enemy stays inside; the sign and the word come only when the
  // halo begins.
  if (!begins) return;
  saveHaloEffect = CreatHaloEffect("EF_debuff_lightingDwDe", hpPosition);
  tell(*this, "L_weixia");
}

void EnemyAI::DeBuffHalo_DownDamage_OFF() {
  // The name must be the one that ON used. Ending it runs the function given there, which clears
  // the share and gives the sign back.
  deBuffList.end("DownDamage");
}

void EnemyAI::DeBuffHalo_DownDefen_ON(float share) {
  const bool begins = change(
      "DownDefen", kWhileInside, [&] { _haloDownDefen = share; },
      [this] {
        _haloDownDefen = 0;
        RemoveHaloEffect(saveHaloEffect);
      });
  if (!begins) return;
  saveHaloEffect = CreatHaloEffect("EF_debuff_yemu", hpPosition);
  tell(*this, "L_xuruo");
}

void EnemyAI::DeBuffHalo_DownDefen_OFF() {
  deBuffList.end("DownDefen");
}

}  // namespace game
