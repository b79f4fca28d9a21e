// What waves bring besides enemies.
#include "battle/enemies/enemy_open.h"
#include "battle/field/game_manager.h"
#include "battle/raised_attribute.h"

namespace game {

namespace {

/// Rows of the genius table that act with the waves.
enum Genius { kCrit = 15, kDamage = 18, kHitPoints = 34, kWaveGold = 49, kDamageByGold = 55 };

constexpr int kCritWave = 5, kGoldEvery = 5;
constexpr int kGoldNeeded = 200;  ///< earned since the last step

}  // namespace

void EnemyOpen::GeniusSet() {
  GameManager& battle = *GameManager::gameManager;
  const auto value = [](Genius genius) { return GameManager::geniusDic.at(genius); };
  // Grows by one step each wave, until it has reached the genius' value.
  const auto grow = [&](float& reached, Genius genius, float step, RaisedAttribute attribute, Place place) {
    if (reached >= value(genius)) return;
    reached += step;
    battle.SetAllTankToAtt(attribute, step, true, place);
  };
  if (value(kCrit) > 0 && _waveNow == kCritWave && !genius9IsOver) {
    genius9IsOver = true;
    battle.SetAllTankToAtt(kRaisedCritical, value(kCrit), true, Place::Table);
  }
  grow(_saveGeniDmg, kDamage, 0.01f, kRaisedDamage, Place::Table);
  grow(_saveGeniHP, kHitPoints, 0.02f, kRaisedHitPoints, Place::Ground);
  if (_waveNow % kGoldEvery == 0) battle.GoldChange(false, int(value(kWaveGold)));
  if (battle._allGoldSave - _saveGeniusZhanShuDian >= kGoldNeeded && _saveGeni37DMG < value(kDamageByGold)) {
    _saveGeniusZhanShuDian = battle._allGoldSave;
    grow(_saveGeni37DMG, kDamageByGold, 0.01f, kRaisedDamage, Place::All);
  }
}

}  // namespace game
