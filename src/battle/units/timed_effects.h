// What makes a unit stronger for a time. Shots of partners, talents and bonds call these.
#pragma once

#include <functional>
#include <string>

#include "game.h"

namespace game {

class TankAI;
struct OneShot;

/// Each has a key, and is refused while another one of it runs; 99 seconds never end (see TimedBuffs). Shares
/// are fractions of what the unit has.
struct TimedEffects {
  using Key = const std::string&;

  // Attributes
  void Call_Buff_UpDamage(float share, float seconds, Key key);
  void Call_Buff_UpCountDamage(int points, int attacks, Key key);
  /// Damage that grows every two seconds while enemies are in range; both are shares of the hit points.
  void Call_Buff_HPToDamage(float step, float most, Key key);
  void Call_Buff_UpSkillDmg(float share, float seconds, Key key);
  void Call_Buff_UpSkillEFP(float share, float seconds, Key key);
  void Call_Buff_UpAtkSpeed(float share, float seconds, Key key);
  void Call_Buff_UpCrit(float chance, float seconds, Key key);
  void Call_Buff_UpCritDmg(float share, float seconds, Key key);
  void Call_Buff_SetHitRateAndCrit(float hitRate, float seconds, Key key);
  void Call_Buff_UpRange(float share, float seconds, Key key);
  void Call_Buff_UpDodge(float share, float seconds);
  void Call_Buff_UpHp(float share, float seconds);
  /// Physical and elemental, or only one of them.
  enum class Defence { Both = 0, Physical = 1, Elemental = 2 };
  void Call_Buff_UpDefen(float share, float seconds, Defence kind, Key key);
  void Call_Buff_OffsetDefen(float share, float seconds, Key key);

  // Protection and healing
  void Call_Buff_WuDi(float seconds);
  void Call_Buff_Block(float chance, float seconds, int triggerID);  ///< skills add up
  void Call_Buff_ShieldAll(float hitPoints, float seconds);          ///< the next one has to wait for its end
  void Call_Buff_UpHPRecover(float healASecond, float seconds, Key key);
  /// Lives on the damage that it deals: a share of it, and points with each hit.
  void Call_Buff_SuckBlood(float share, int points, float seconds);

  // Effects that all its shots have for a time; each lasts `effect` seconds on an enemy
  void Buff_GetSlowStunFreeze(float speedLeft, float effect, float seconds, Key key);
  void Buff_GetBurning(float damage, float effect, float seconds, Key key);
  void Buff_GetCorrosionTrue(float share, float effect, float seconds, Key key);

  // Attacks
  void Call_Buff_BackAttack(int damage);
  void Call_Buff_ForceTaunt();
  void Call_Buff_WeakHalo(float seconds, float share, Key key);
  void Call_Buff_KaiTang();
  void Call_Skill_Atk5Count(float weakerEachTime, int attacks);

  // In layers that add up, shown on its bar
  void AddBuffLayer(int kind);
  void RemoveBuffLayer(int kind);
  void showLayers();  ///< all of them, on a bar that may have been another unit's
  void Call_LayerBuff_CritRate(float speed, float chance, float damage, float seconds);
  void Call_LayerBuff_SuckDmg(float damage, float skills, float hitRate, float seconds);
  void Call_LayerBuff_Rate(float speed, float seconds);
  void Call_LayerBuff_CritDamage(float chance, float seconds);

 private:
  TankAI& unit();
  void giveToShots(Key key, float seconds, const std::function<void(OneShot&)>& give, void (*take)(OneShot&));
  Routine Buff_UpCountDamage(int attacks, std::string key);
  Routine Buff_HPToDamage(float step, float most, std::string key);
  Routine Buff_UpHPRecover(float healASecond, int times);
  Routine Skill_Atk5Count(float weakerEachTime, int attacks);
  /// Ends the buff of the layers before; it runs anew with one more. Returns how many there are.
  float nextLayer(int kind, const std::string& key);
};

}  // namespace game
