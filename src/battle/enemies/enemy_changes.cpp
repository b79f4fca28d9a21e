// What makes an enemy weaker or stronger for a time.
#include <algorithm>

#include "battle/enemies/enemy_ai.h"
#include "battle/hud/text_blood_manager.h"
#include "ui/key_strings.h"
#include "ui/lg.h"

namespace game {

namespace {

// Changes an enemy's values for a time and heals or enrages it. Timed effects go through change or
// raise into the shared deBuffList, where a string key names each one; both refuse an enemy that
// is off the field. Effects that must replace their predecessor end its key first. Healing writes
// the hit points directly, and the frenzy is a routine whose gains are not taken back here.
constexpr float kStronger = 20;  ///< seconds for which one lifts another's damage
constexpr float kCalm = 5;       ///< seconds before a frenzy begins
constexpr int kFrenzySteps = 10;

/// Beside its bar.
void showSign(const EnemyAI& enemy, const char* name, bool on) {
  if (enemy.hpSlider) enemy.hpSlider->object().child(name)->setActive(on);
}

}  // namespace

// The apply step may capture by reference because the caller's variables still exist then. The
// undo step runs later, so it has to capture its values by copy.
bool EnemyAI::change(const std::string& key, float duration, const std::function<void()>& apply,
                     std::function<void()> undo) {
  return onField && deBuffList.run(*this, key, duration, apply, std::move(undo));
}

// The pointer to a member lets one path serve both defences and the recovery rate.
bool EnemyAI::raise(float EnemyAI::*value, float amount, const std::string& key, float duration) {
  return onField && deBuffList.add(*this, value, amount, key, duration);
}

// ---- Weaker

void EnemyAI::Call_DeBuff_DownDamage(float share, float duration) {
  // The change and its mark get the same borne duration, so they run out together. The mark
  // appears only if the change was taken up.
  const bool begins = change(
      "downDamage", borne(duration), [&] { _downDamage = share; }, [this] { _downDamage = 0; });
  if (begins) showMark("EF_debuff_downDmg", borne(duration), hpPosition);
}

void EnemyAI::Call_DeBuff_DownDefenWL(float share, float duration, const std::string& key) {
  if (raise(&EnemyAI::_downDefenWL, share, key, borne(duration))) {
    showMark("EF_debuff_downDeWL", borne(duration), hpPosition);
  }
}

void EnemyAI::Call_DeBuff_DownDefenYS(float share, float duration, const std::string& key) {
  if (raise(&EnemyAI::_downDefenYS, share, key, borne(duration))) {
    showMark("EF_debuff_downDeYS", borne(duration), hpPosition);
  }
}

// Allows one lowering for each resistance, even when callers use different keys: inForce remembers
// the key to end before the next begins. The change is relative, so 0.5 lowered by 0.2 gives 0.3,
// and the undo adds 0.2 again instead of writing back an old value.
void EnemyAI::lowerResistance(float EnemyAI::*resistance, std::string EnemyAI::*inForce, float share,
                              float duration, const std::string& key) {
  deBuffList.end(this->*inForce);
  change(
      key, duration,
      [&] {
        this->*resistance -= share;
        this->*inForce = key;
      },
      [this, resistance, inForce, share] {
        this->*resistance += share;
        (this->*inForce).clear();
      });
}

void EnemyAI::Call_DeBuff_DownDefenFuShiP(float share, float duration, const std::string& key) {
  lowerResistance(&EnemyAI::_defenFushiP, &EnemyAI::downFuShiKey, share, duration, key);
}

void EnemyAI::Call_DeBuff_DownDefenBurningP(float share, float duration, const std::string& key) {
  lowerResistance(&EnemyAI::_defenBurningP, &EnemyAI::downBurningKey, share, duration, key);
}

void EnemyAI::Call_DeBuff_LoseEye(float share, float duration) {
  if (!onField) return;
  showMark("EF_debuff_loseEye", borne(duration), hitPosition);
  change(
      "DownHitRate", borne(duration),
      [&] {
        // Subtracted rather than assigned, so that other changes to the hit rate survive both this
        // step and its undo.
        _upHitRateP -= share;
        showSign(*this, "blind", true);
      },
      [this, share] {
        _upHitRateP += share;
        showSign(*this, "blind", false);
      });
}

void EnemyAI::Call_DeBuff_Silent(float duration) {
  if (!onField) return;
  // Ending the running silence first lets the new duration take its place. The helper below is
  // copied into both steps, since the undo needs it after this call has returned.
  deBuffList.end("silent");
  showMark("EF_debuff_chenMo", borne(duration), hitPosition);
  const auto set = [this](bool on) {
    silent = on;
    showSign(*this, "silent", on);
  };
  change(
      "silent", borne(duration), [set] { set(true); }, [set] { set(false); });
}

// ---- Stronger

void EnemyAI::Call_Buff_UpDamage(float share) {
  if (buffKuangHuaTrue) return;
  deBuffList.end("upDamage");
  const bool begins = change(
      "upDamage", kStronger, [&] { _upDamage = share; }, [this] { _upDamage = 0; });
  if (begins) showMark("EF_buff_upDmgM", kStronger, hitPosition);
}

void EnemyAI::Call_Buff_SpeedUp(float share, float duration) {
  change(
      "Buff_SpeedUp", duration, [&] { _speedUp = share; }, [this] { _speedUp = 0; });
}

void EnemyAI::Call_Buff_HpRecoverUp(float value, float duration) {
  raise(&EnemyAI::_hpRecover, value, "Buff_HpRecoverUp", duration);
}

// Time counts only while the enemy is hurt and has a recovery rate. With _hpRecover at 5 it gains
// 5 points about once a second; the timer restarts from zero, so any time beyond the second is
// dropped.
void EnemyAI::HPRecover() {
  if (_hp >= _allhp || _hpRecover <= 0) return;
  _recoverTime += gameClock().delta();
  if (_recoverTime < 1) return;
  _recoverTime = 0;
  heal(_hpRecover);
}

void EnemyAI::Buff_Heal(float share) {
  heal(_allhp * share);
}

// Caps the result at _allhp: 95 of 100 healed by 10 gives 100. An enemy without a bar is not
// healed at all.
void EnemyAI::heal(float amount) {
  if (!onField || !hpSlider) return;
  _hp = std::min(_hp + amount, _allhp);
  showHp();
  HPColorToBack();
}

void EnemyAI::Call_Buff_KuangHua(float share, int interval) {
  if (onField) start(Buff_KuangHua(share, interval));
}

Routine EnemyAI::Buff_KuangHua(float share, int interval) {
  // Taken once, before the first step, so growth is linear and not compounded. With _allhp at 1000
  // and a share of 0.1, each step adds 100, and ten steps lead to 2000 with _frenzyDamage up by 1.
  // At an interval of 3, the steps fall at 5, 8 and so on up to 32 seconds.
  const float hp = _allhp * share;
  co_await seconds(kCalm);
  for (int step = 1; step <= kFrenzySteps; ++step) {
    _frenzyDamage += share;
    _allhp += hp;
    // Both values rise by the same amount, so a wounded enemy still lacks as many points as
    // before.
    _hp += hp;
    CreatEffect("EF_buff_kuangHua", 1, hitPosition);
    if (TextBloodManager::me) {
      const std::string text = KeyStrings::ReplaceF1(LG::St("L_kuanghf1"), std::to_string(step));
      TextBloodManager::me->TextAni(text, object().position(), Color());
    }
    co_await seconds(float(interval));
  }
}

}  // namespace game
