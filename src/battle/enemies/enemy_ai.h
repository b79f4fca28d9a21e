// An enemy on its way to the base.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "battle/enemies/enemy_engagement.h"
#include "battle/enemies/enemy_skills.h"
#include "battle/fighter.h"
#include "battle/timed_buffs.h"
#include "rules/numbers/enemy_input.h"
#include "rules/numbers/enemy_numbers.h"

namespace game {

class TankAI;

/// How damage is shown over an enemy: plain, critical, with the names of skills, and by its special shares.
enum class HitKind { normal, crit, skill, dianci, reneng, dianciCrti, renengCrit };

/// Put together from one record for each concern. It comes from a pool and may live many times.
class EnemyAI final : public Fighter,
                      public EnemyInput,
                      public EnemyNumbers,
                      public EnemyEngagement,
                      public EnemySkills {
 public:
  // The parts of its template
  Ref<Object> hitPosition;  ///< where shots aim
  Ref<Object> atkEffect;    ///< flashes with each volley
  Ref<Object> awakeAudio, atkAudio, deadAudio;
  Ref<Object> bullet;       ///< absent: the one named in its row
  float _skillPercent = 0;  ///< chance that an attack becomes a skill

  TimedBuffs deBuffList;  ///< effects that end by themselves, each key once at a time

  /// False once it died or arrived at the base: then it only waits to go back to the pool.
  bool onField = false;

  /// Begins a new life as the enemy of that row, where the input says.
  void ResetMe(int dataLine, const EnemyInput& input);

  // Being hurt
  /// Final damage: the attacker has already reckoned with its defence. It may dodge.
  void SetDamage(float damage, float hitRate, const Ref<TankAI>& from, HitKind kind = HitKind::normal,
                 const std::vector<std::string>& hitNames = {});
  /// Hurts all enemies around it, itself included.
  void BoomMe(float damage, float range, const std::string& effect);

  // On its way
  void ToMove();
  void ToStop() { stopMove = true; }
  void StopMoveAndAtk();
  /// After an interruption: it attacks whom it fought, or walks on.
  void CheckHaveAtkTarget();
  /// Against its will, for so many seconds at most. Ignored while that happens already.
  void MoveToPosition(const Vec3& goal, float atMost, float speed);
  /// Leaves whom it fights, and goes up to this unit.
  void turnTo(TankAI& unit);
  /// Forgets whom it fights, and with `clearDebuffs` what slows or stops it.
  void ClearMyAction(bool clearDebuffs);
  /// It can neither walk nor attack.
  bool HaveStopDeBuff() const {
    return flyStart || freezStart || stunStart || moveForce || rearsUp || castStart;
  }

  // Called by its clips
  void Fire();
  void TriggerSkill();
  void SkillAniEnd();

  void ChangeOutLineColor() override;
  void ResetOutLineColor() override;

  // What others do to it. Seconds; a boss bears most of it for half the time. `key`: runs once at a time
  // Movement: a share of its speed that is left, 0 for a stun, exactly 0.02 to hold it
  void SetSlow(float slowPersent, float slowTime, bool freez);
  void Call_DeBuff_Obtuse(float left, float lengthened);
  void Call_Debuff_DoNotMove(float duration);
  void SetFlying();
  void Call_JituiAtk(const Ref<Object>& towards, float stun, float distance);
  void Call_DeBuff_ChuanSong();
  void Call_DeBuff_BuSha(float duration);
  void ClearMoveDeBuff();
  // Weakness
  void Call_DeBuff_DownDamage(float share, float duration);
  void Call_DeBuff_DownDefenWL(float share, float duration, const std::string& key);
  void Call_DeBuff_DownDefenYS(float share, float duration, const std::string& key);
  void Call_DeBuff_DownDefenFuShiP(float share, float duration, const std::string& key);
  void Call_DeBuff_DownDefenBurningP(float share, float duration, const std::string& key);
  void Call_DeBuff_LoseEye(float share, float duration);
  void Call_DeBuff_Silent(float duration);
  void DeBuffHalo_DownDamage_ON(float share);
  void DeBuffHalo_DownDamage_OFF();
  void DeBuffHalo_DownDefen_ON(float share);
  void DeBuffHalo_DownDefen_OFF();
  // Damage over time
  void Call_DeBuff_Burning(float damage, float duration, int mostLayers, float blast, bool addsLayer);
  void Call_DeBuff_Corrosion(float share, float atMost, float duration, bool addsLayer);
  void Call_DeBuff_Bleed(float share, float duration, float atMost);
  void Call_DeBuff_TimeSetDamage(float damage, float duration);
  // Death: explosions of the frozen and of the dead, execution by chance (100: for certain), a mark
  void Call_Debuff_LianHuanBaoSet(float damage, float corrosion, float allDamage);
  void Call_DeBuff_KaiTangYJ(float damage, float duration);
  void Call_DeBuff_PaoZiYJ(float damage, float duration, float growth, float mostGrowth);
  void DeBuff_Thunder(float chance, float allDamage);
  void Call_DeBuff_LingGuang(float duration);
  // Strength, from other enemies
  void Call_Buff_UpDamage(float share);
  void Call_Buff_SpeedUp(float share, float duration);
  void Call_Buff_HpRecoverUp(float value, float duration);
  void Call_Buff_KuangHua(float share, int interval);
  void Buff_Heal(float share);

 protected:
  void created() override;
  void physicsStep() override;
  void frame() override;

 private:
  void SetStartSlider();
  void SetGoldMonsterEffect() { CreatHaloEffect("EF_buff_haveGold", hpPosition); }
  /// Units, or enemies and itself among them, within so many times its sight.
  template <class Who>
  std::vector<Ref<Who>> GetRangeTarget(float rangeUp) const;

  // On its way
  void Move();
  void turnToWay();
  /// Its clips run slower with it, and faster when it attacks faster.
  void setClipSpeed();
  void MoveToPositionUpdate();

  // Fighting units
  void engage();
  bool MoveToTraget(const TankAI& unit);
  void ResetGetPont();
  void MonsterCheckRangeAndUpSpeed();
  void LongMonsterCheckRangeAndAtk();
  /// A clip with its sound; from then on it is so much faster.
  Routine ForceToAni(std::string name, float duration, std::string sound, float faster);
  void TauntEffectToMe();

  // Attacks
  void RateTimeToAttack();
  void Atk();
  bool CheckTargetDead();
  /// It can't attack now; without anybody to attack it walks on.
  bool CheckEnemyListError();
  void MarkToTankMeAtk();
  void SetTargetAndShoot();
  std::vector<Ref<TankAI>> chooseTargets() const;
  void SetDataToBullet(TankAI& unit);
  void SelfEffect();
  /// At those on platforms it shoots once, then it walks on.
  void CheckLongDisShootOverSet();

  // Skills: made ready for a life, then each at its time
  void GetSkill(int skillID);
  void AutoSkill(float interval);
  bool playsSkills() const;  ///< it has a clip for them
  void cast();
  void TriggerSkillNoAction();
  void freezeUnit();
  /// Others of its side, who go on from where it is. `scatter`: how far each may stand away.
  std::vector<Ref<EnemyAI>> summon(int enemyLine, int count, Vec2 (*scatter)(int));
  void HaloUpdate();
  void SetHalo(int skillID);
  void DashTank();
  void LessHpSkill();
  /// Whether it has no hit points left: then it does what it does in death, and dies.
  bool DeadSkill(const Ref<TankAI>& killer);
  void explode();

  // Effects on it, every step
  void DeBuff_SlowStun();
  void DeBuff_Fly();
  void fall();  ///< the end of a throw
  void DelayStun(float delay, float duration);
  void Debuff_DoNotMove();
  void HPRecover();

  // Effects on it, for a time. Those that have a key return false when they were refused
  /// Seconds for which it bears something.
  float borne(float duration) const { return thisIsBoss ? duration / 2 : duration; }
  bool change(const std::string& key, float duration, const std::function<void()>& apply,
              std::function<void()> undo);
  bool raise(float EnemyAI::*value, float amount, const std::string& key, float duration);
  /// One effect for each resistance: a later one replaces that `inForce`.
  void lowerResistance(float EnemyAI::*resistance, std::string EnemyAI::*inForce, float share, float duration,
                       const std::string& key);
  Routine Buff_KuangHua(float share, int interval);
  bool ignoresSlow(float left) const;
  void slow(const Slow& now, const char* mark);
  /// What burns, corrodes or bleeds: every second, until it ends by the given operation.
  Routine suffer(float damage, float duration, void (EnemyAI::*end)());
  float GetCorFrmHpDamage(float share);
  float GetBleedFrmHpDamage(float share, float atMost);
  void endBurning();
  void endCorrosion();
  void endBleeding();
  Routine DeBuff_TimeSetDamage(float damage, int times);
  /// A freeze is over: what was armed explodes.
  void CheckLianHuanShuangBao();
  void DeBuff_LianHuanShuangBao();
  void heal(float amount);
  // The bar of those who are badly hurt
  void BloodChangeToRed();
  void HPColorToBack();

  // Being hurt
  bool Dodge(float hitRate, const Ref<TankAI>& from);
  void PlayHitName(HitKind kind, float damage, const std::vector<std::string>& hitNames);
  void HitActiveSkill();

  // The end
  void Dead(const Ref<TankAI>& killer);
  void DeadInHome();
  void payRewards();
  void GetGoldAction(int gold);
  void DeadSetTankSkill(const Ref<TankAI>& killer);
  void DeadSetAction(const Ref<TankAI>& killer);
  // The shot that killed it throws the body back
  void JiTui_Big() { JiTui(2); }
  void JiTui_Small() { JiTui(1); }
  void JiTui(float distance);
  /// Between two bases it comes back on the other side, once.
  void DeadSet_TYMode();
  void DeadSkillToMe();
  void leaveField();
  void DeadSetEnemyLife();
  void DeadInHomeSetEnemyLife();
  Routine DeadEndIE();

  // Looks
  /// On a part of it until it is removed, or the enemy leaves the field.
  Ref<Object> CreatHaloEffect(const std::string& name, const Ref<Object>& parent);
  void RemoveHaloEffect(const Ref<Object>& effect);
  void showHalo(EnemySkill kind);
  void showRage(bool runsAway);
  /// To the colour of what it suffers.
  void RestColor();
  /// An effect on a part of it. Replaces that of the same kind; each layer has its own look.
  void showMark(const std::string& kind, float life, const Ref<Object>& parent, int layer = 0);
  void endMark(const std::string& kind);
  std::shared_ptr<const AnimatorController> walk_;  ///< how it moves while nothing enrages it
  float size_ = 1;                                  ///< of the model, while nothing does
};

}  // namespace game
