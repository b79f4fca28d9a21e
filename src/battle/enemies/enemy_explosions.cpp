// What waits in an enemy: explosions for its thaw or death, the strike that ends it, and the mark.
#include "battle/around.h"
#include "battle/enemies/enemy_ai.h"
#include "battle/hit_numbers.h"
#include "engine/base/random.h"

namespace game {

namespace {

// Around somebody who thaws
constexpr float kThaws = 0.2f;  ///< seconds before it explodes
constexpr float kFrostRange = 10;
constexpr float kFrostCorrodes = 2.4f;  ///< seconds

}  // namespace

// ---- The frozen

void EnemyAI::Call_Debuff_LianHuanBaoSet(float damage, float corrosion, float allDamage) {
  _freezLianHuanBaoDMG = damage;
  _freezLianHuanBaoFuShiPer = corrosion;
  _tankAllDamage = allDamage;
}

// Goes on only while this enemy is frozen and a corrosion share above zero waits in it. The field
// is asked for again after the delay, because the enemy can leave it within that 0.2 seconds.
void EnemyAI::CheckLianHuanShuangBao() {
  if (!freezStart || _freezLianHuanBaoFuShiPer <= 0) return;
  later(kThaws, [this] {
    if (onField) DeBuff_LianHuanShuangBao();
  });
}

void EnemyAI::DeBuff_LianHuanShuangBao() {
  CreatEffect("EF_hit_IceLianHuan", 2, object().position());
  // The values are copied first, because the share is then put to zero, which keeps
  // CheckLianHuanShuangBao from setting off another explosion until a new share is set.
  const float damage = _freezLianHuanBaoDMG, corrosion = _freezLianHuanBaoFuShiPer, most = _tankAllDamage;
  _freezLianHuanBaoFuShiPer = 0;
  for (const Ref<EnemyAI>& enemy : enemiesAround(object().position(), kFrostRange)) {
    enemy->SetDamage(damage, kSureHit, {});
    enemy->Call_DeBuff_Corrosion(corrosion, most, kFrostCorrodes, false);
  }
}

// ---- The dying

void EnemyAI::DeBuff_Thunder(float chance, float allDamage) {
  if (!onField || !hpSlider) return;
  // The less health is left, the likelier the strike. With a chance of 0.5 and 40% health left the
  // limit is 0.6 * 0.5 = 0.3, and a higher roll ends it here. kForCertain skips the roll.
  if (int(chance) != kForCertain && eng::chance().unit() > (1 - hpShare()) * chance) return;
  // An ordinary enemy is brought down to 1 health and then hit for 1, so that it dies by way of
  // SetDamage like others. A boss keeps its health and takes twice allDamage.
  if (!thisIsBoss) _hp = 1;
  SetDamage(thisIsBoss ? 2 * allDamage : 1, kSureHit, {});
}

void EnemyAI::Call_DeBuff_KaiTangYJ(float damage, float duration) {
  deBuffList.end("kaiTangYJ");
  // The first function refers to the parameters and is good only during this call. The second runs
  // later, so it holds nothing but this.
  const bool begins = change(
      "kaiTangYJ", duration, [&] { _kaiTYJDamage = damage; }, [this] { _kaiTYJDamage = 0; });
  if (begins) showMark("EF_debuff_kaitangYJ", duration, hitPosition);
}

void EnemyAI::Call_DeBuff_PaoZiYJ(float damage, float duration, float growth, float mostGrowth) {
  _layerAddDamagePer = growth;
  _paoZiYJ_MaxPer = mostGrowth;
  deBuffList.end("paoZiYJ");
  const bool begins = change(
      "paoZiYJ", duration, [&] { _paoziYJDamage = damage * (1 + _paoziUpDamage); },
      [this] {
        _paoziYJDamage = 0;
        // RestColor reads _paoziYJDamage, so the damage has to be zero before it, or the tint
        // would stay.
        RestColor();
      });
  if (!begins) return;
  RestColor();
  showMark("EF_debuff_paozi", duration, hitPosition);
}

// ---- The mark

void EnemyAI::Call_DeBuff_LingGuang(float duration) {
  deBuffList.end("deBuff_LingGuang");
  const bool begins = change(
      "deBuff_LingGuang", duration, [this] { lingGMarkStart = true; }, [this] { lingGMarkStart = false; });
  if (begins) showMark("EF_debuff_lingguangMark", duration, object());
}

}  // namespace game
