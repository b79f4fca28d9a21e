// A unit of the player or of an opposing base.
#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "battle/fighter.h"
#include "battle/timed_buffs.h"
#include "battle/units/tank_senses.h"
#include "battle/units/tank_summons.h"
#include "battle/units/unit_effects.h"
#include "data/records/units.h"
#include "data/records/weapon_types.h"
#include "rules/numbers/unit_numbers.h"

namespace game {

class BulletAI;
class MapCube;
class TankStatus;
class WeaponAnimator;

/// Put together from one record for each concern. A cell builds it; withdrawn it waits off the field, as it
/// is.
class TankAI final : public Fighter,
                     public UnitNumbers,
                     public TankSenses,
                     public TankSummons,
                     public UnitEffects {
 public:
  // Who it is
  std::string chKey;               ///< the hero
  std::string weaKey;              ///< its weapon
  int _myLine = 0;                 ///< row of the unit table; some rows behave in their own way
  TankDataClass receivedTankData;  ///< that row ...
  Job myjob = Job::zhanDun;        ///< ... and some of it
  Place myPlace = Place::Table;
  Camp myCamp = Camp::A;
  int _weaLine = 0, _weaTypeID = 0;
  int _myStar = 0;
  bool b_isAt = false, b_isBt = false;  ///< changed class along the first or second path

  // Where it is
  Ref<MapCube> myMapCube;
  Ref<TankStatus> myHeadBtn;   ///< its head in the deploy bar; absent for summons
  bool b_iAmBackTank = false;  ///< withdrawn

  // The parts of its template
  Ref<Object> enemyPoint;  ///< its children are places for enemies who attack it
  Ref<Object> readyEfPosition, maHandPoint, offHandPoint;
  Ref<Object> selfEffect;  ///< flashes with each shot
  float _scalePer = 0;     ///< its size for each unit of range; 0: as it is
  Ref<Object> tankTalkAudio, readyHitAudio, skillTallkAudio;  ///< patterns
  bool b_useMyAnimator = false;                               ///< whatever weapon it holds
  Ref<SphereCollider> range;                                  ///< senses who comes near

  // Life
  /// Puts its attributes together from hero, weapon and what the player brings into the battle.
  void GetSetAtt();
  void AWGetWeaponZhuDamage();  ///< what skills are shares of, as it is now
  /// Ready on its cell, as good as new.
  void ResetTank();
  /// Off the field, until it is placed again.
  void withdraw();
  bool IAmBackTank() const;  ///< it waits off the field
  bool PlaceInGround() const;
  bool PlaceIsCanTable() const { return myPlace != Place::Ground; }
  bool PlaceIsCanGround() const { return myPlace != Place::Table; }
  /// The hero changed class to this, "At1" to "Bt3"; empty if it never did.
  std::string TansferLv() const;
  bool TansferIs(const std::string& tansferLv) const { return TansferLv() == tansferLv; }
  bool TansferIsAt() const { return TansferLv().starts_with('A'); }
  bool TansferIsBt() const { return TansferLv().starts_with('B'); }

  TimedBuffs buffList;  ///< effects that end by themselves
  float gainedHp = 0;   ///< share of its hit points that came with gains of all (BattleLineUp)
  OneShot everyShot;    ///< what all its shots carry, whatever skills load into some

  /// Lets the effects that it owns act.
  void happened(Moment moment, const Happening& what = {});

  // Who is near
  float reach() const { return _radiusSave * (1 + _upRangeP); }  ///< its range now, in world units
  bool B_HaveEnemyInMyRange() const { return !enemylist.empty() && enemylist.front(); }
  /// How many of a kind there are up to this distance.
  int GetRangeCount(float distance, Kind kind) const;
  void OnTriggerEnemyChangeBuff();
  void OnTriggerTankChangeBuff();

  // Holding enemies
  void ToTaunt();
  int AttackMeCount() const;      ///< enemies that it holds
  bool AttackMeCountMax() const;  ///< it can't hold more
  void RemoveMeFromEnemy();

  bool hasRifle() const { return _weaTypeID == kSniperRifle; }
  /// One hero turns critical chance into damage, and never gets faster.
  bool neverCritical() const { return _myLine == 19; }
  bool canAttackFaster() const { return !neverCritical() && !onlyCasts(); }
  /// All that changes the critical chance for a time or for good: that hero gets damage for it.
  void gainCrit(float chance);
  // Attacks
  float RateTimeFormula() const;  ///< seconds from one attack to the next
  float NextAtkTime() const;      ///< what lasts until the next attack lasts so long
  float RateTimeChange() const;   ///< length of the clips of its attacks, as a factor
  /// The clips of its attacks call this when the shot leaves. `triggerID` is the skill, 0 for a plain attack.
  void Atk(int triggerID);
  void TriggerSkill();  ///< the same for the skill that is ready
  void SkillAniEnd();   ///< the clip of a skill is over
  void AgainAtk();      ///< the next attack comes at once
  float GetAllDamage() const;
  using Targets = std::vector<Ref<Fighter>>;
  Targets targetlist() const;  ///< enemies in range, or else partners
  // Of these
  Ref<Fighter> GetLongDisTarget() const;
  Ref<Fighter> GetNearDisTarget() const;
  /// Sends a projectile with what the unit carries now.
  void SetDataToBullet(int triggerID, const Ref<Fighter>& target, ShotKind kind);
  /// The end of one of its projectiles, with what is seen of it.
  void DestroyBullet(int triggerID, const Ref<Object>& hitEffect, const Vec3& at, BulletAI& bullet,
                     float trailLife);
  void ResetTriggerAll();

  void healItself(float hitPoints);  ///< and the statistics count it
  /// A heal raises the hit points. What another unit does never hurts. A higher hit rate is dodged less.
  void SetDamage(float damage, bool heal, float hitRate, bool frmTankDmg);
  void breakShield();
  /// So badly hurt that nothing can freeze or stun it.
  bool B_HaveYaunSDunDefen() const;

  // What the player sees and hears
  void ChangeOutLineColor() override;
  void ResetOutLineColor() override;
  void showPointedAt();                    ///< a press would choose it
  void setInvulnerable(bool now);          ///< in its last stand nothing hurts it
  void ShowDXRangeMesh(bool show = true);  ///< how far away others must stay from one that fights alone
  void CloseDXRangeMesh() { ShowDXRangeMesh(false); }
  void floatText(const std::string& text, const Color& color);
  void TextAniTalent(const std::string& text);
  void TextAniDevice(const std::string& text);
  void TextAniOnece(const std::string& text);              ///< once, until it is placed anew
  void TextAniGroup(const std::string& text);              ///< of a bond
  void sayTalent(int row, const std::string& count = "");  ///< the name of what acts
  void sayDevice(int row);
  /// Perhaps it says something about it.
  void CallRoleChat(RoleChatTrigger chatTrigger) const;
  void SetStarUp();

 protected:
  void started() override;
  void physicsStep() override;  ///< all that it does: so it does the same at any speed of the game
  void frame() override;
  void contactBegan(const Contact& contact) override;
  void contactEnded(const Contact& contact) override;

 private:
  // These work on all of the unit
  friend SkillCasts;
  friend TimedEffects;
  friend Strikes;
  friend UnitDebuffs;
  friend Bonds;
  friend Summoning;

  // Life
  void GetSetBullet();
  void GetSetMyWeaponAndAnimator();
  void useWeapon(const WeaponAnimator& weapon);
  void StartIdle(float time);  ///< then it senses who is near
  void ResetHpSlider();
  void AwakeGetBuff();
  void AWSaveEnmeyPointV3();
  void RebackEnmeyPoints();
  void SaveRawAttData();
  void HPRecover();
  void endBrokenSkill();   ///< whose clip was broken off: its end will never come
  bool firstCreat = true;  ///< it was never ready before
  float skillPassed_ = 0;  ///< seconds since a skill's clip began
  std::unordered_map<Ref<Object>, Vec3> dic_enemyPoint;  ///< where the places for enemies belong
  Ref<Slider> zsSlider;                                  ///< of its bar: the charge of a skill

  // Who is near
  bool EnemyInRange(const EnemyAI& enemy) const;
  bool TankInRange() const;  ///< partners matter to it
  bool GroundInRange(const Object& cell) const;

  // Whom to attack
  /// Fills shootList. False when there is nobody to shoot at.
  bool chooseTargets(int triggerID, ShotKind& kind);
  // Of a skill, or else of the weapon
  Target GetTarget(int triggerID) const;
  AttackMode GetAtkMode(int triggerID) const;
  Ref<Fighter> mainTarget(Target rule, const Targets& from);
  /// The first of this kind, from farther away if need be; or else the first of all.
  Ref<Fighter> preferred(RunMode mode, const Targets& from) const;
  static Ref<Fighter> GetMinHpLine(const Targets& from);
  void GetLineRangeEnemy();
  void CheckAtkAddOne(const Targets& from);

  void LookAtTargetUpdate();
  void NorMomalLook();
  void UPTaunt();
  void FirstTaunt(const EnemyAI& enemy);
  bool HaveFlyMonster() const;

  // Rows of the unit table that help partners
  bool isHealer() const { return _myLine <= 5 && !onlyCasts(); }
  bool isTimedHealer() const { return _myLine == 4 || _myLine == 5; }
  bool onlyCasts() const { return _myLine == 2; }  ///< it never attacks without a skill
  bool IAmZhiLiao();                               ///< somebody needs its help
  /// The unit itself is one of them once it helped somebody. Absent without any.
  Ref<TankAI> weakestPartner() const;
  bool LookAtPartnerTank();  ///< turns to the one who is hurt most; false when nobody is
  void HealCheckMyPartnerIsDead();

  // Attacks
  static constexpr float kHeld = -99;  ///< keeps the timer from coming due
  void UPRateTimeToAttack();
  void UPHealPartner();
  void Fire();
  void startAttack();
  void startSkill();
  void takeCountedSkill();  ///< the bar is empty from now on
  void putOff(int due);     ///< another skill won the roll: this one comes after the next attack
  void shootSkill(int triggerID);
  bool CheckListError();  ///< there is nobody to attack
  bool EnemyHpIsZero();
  void play(const std::string& trigger);
  void ToReady();
  void EndNextToIdle();
  void endSkill();
  void StartReloadBullet();
  Routine ReloadBullet();
  void CallHuanDasn();      ///< shows a ring over its head
  void CountDownHuanDan();  ///< fills it, every frame
  Ref<Object> reloadRing_;
  float reloadTime_ = 0;  ///< seconds since it began
  // Skills that come with plain attacks
  void StartCounting();
  bool IsAtkAlwaysAtk() const;  ///< one of them takes the place of the shot
  void SetAtkAlwaysAtk();
  void SetAtkBuff();
  void shootSlot(const SkillSlot& slot, ShotKind kind);
  void SetOneBullet(const SkillSlot& slot);
  void BackAtt();  ///< what a skill loaded into a shot ends with it

  // Shots
  void SetTargetAndShoot(int triggerID, ShotKind kind);
  void GetDamage(Fighter& target);
  void Play_ReadyHitAudio();
  void SelfEffect();
  void CallReadyEffect(int triggerID);
  void CallWeaReadyEffect();

  // Being hit. Chances that fail pile up until they succeed.
  void SetHeal(float amount);
  bool Buff_HitWudi();
  bool Dodge(float hitRate);
  bool Block();
  float Shield(float damage);
  void AntiDamage();
  void wasHurt();
  void die();

  // Looks
  void HPColorToRed();
  void HPColorToBack();
  void PlayJunmIn();
  Ref<Object> rangeMesh_duxing;
  int _roleChatMinHpCount = 0;  ///< times that it complained about wounds
  RoutineHandle flashes_, rises_;
};

}  // namespace game
