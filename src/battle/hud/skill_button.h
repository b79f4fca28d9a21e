// One of the commander's two skills in a battle.
#pragma once

#include "data/records/skills.h"
#include "engine/physics/physics.h"
#include "engine/ui/pointer.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class EnemyAI;
class Mine;
class TankAI;

/// A press arms the skill, the next one on the battlefield fires it there; then it is locked for a while.
/// Only one of them is armed at a time. Some skills work all the time instead.
class SkillButton final : public Behaviour, public PointerHandler {
 public:
  int _slotID = 0;    ///< 0 or 1
  int _dataLine = 0;  ///< row of the skill
  SkillDataClass skillData;
  bool b_isBeiDong = false;  ///< works all the time and can't be used
  bool buttonLock = false;

  // Raised by the upgrades that the player chooses
  std::array<float, 4> floats{};             ///< the skill's own numbers
  float lockTime = 0, saveOldLockTime = 0;   ///< seconds between two uses: now, and by the table
  int _count = 0, _countMax = 0;             ///< uses that last: now, and at most
  bool haveFreez = false;                    ///< freezes instead of slowing
  float _upDamageP = 0, _upSlowPercent = 0;  ///< added shares
  float _upTankHp = 0, _upTankDmg = 0, _upTankRange = 0, _upTankBuffDmg = 0;  ///< to the unit it makes
  int _upAtkCount = 0;  ///< enemies that one holds in addition

  Ref<Label> tx_Count, tx_Timr;
  Ref<Image> icon, lockMask;
  Ref<Object> tip;  ///< says what the skill does by now, and when it can be used again
  Ref<Label> tx_tipName, tx_tipDes, tx_tipReady;

  /// A press would arm it.
  bool isReady() const { return !b_isBeiDong && !buttonLock && _count < _countMax; }
  void CountChange();
  /// No longer armed, and not used either.
  void CancelSkill();
  static void CancelAll();  ///< whichever is armed

 protected:
  void started() override;
  void frame() override;

 private:
  void pointerClicked(const Pointer& pointer) override;
  void pointerEntered(const Pointer& pointer) override;
  void pointerDown(const Pointer& pointer) override;
  void pointerUp(const Pointer& pointer) override;
  void pointerLeft(const Pointer& pointer) override;
  /// Tells what the skill does while the pointer rests on the button or holds it; letting go doesn't arm it
  /// then.
  void explain();
  void arm();
  /// While it is armed.
  void SkillModelPosition();
  void showReach();
  void countDown();
  void showWhetherReady() const;
  void OverSet();  ///< it was used

  // The skills. Each fires at the pointer, or stays armed when there is nothing for it
  void fire();
  void Skill_Juji();
  void Skill_Dilei();
  void Skill_MuOuRen();
  void Skill_PaoTai();
  void Skill_BingDSL();
  void Skill_HuiFuZZ();
  /// Nothing is hit through the interface.
  RayHit aim(LayerMask layers, Triggers triggers = Triggers::Ignore) const;
  /// The one nearest to the middle of the targeting cross; absent when it surrounds nobody.
  Ref<EnemyAI> enemyInCross() const;
  /// Tells the player why nothing happened. Presses on the interface mean something else.
  void missed(const char* why) const;
  void shootMine(Mine& mine);
  void SetMine(Vec3 position, bool b_targetIsEnemy) const;
  void summon(int tankLine, bool onGround, int weaponLevel);
  void UpTank(int tankLine);
  void playAttack() const;

  Ref<Object> skillImage, inSkillImage;  ///< what is seen while it is armed: the pattern, and it
  Ref<Object> clickAudio, attackAudio;   ///< patterns
  float timer = 0;                       ///< seconds since it was locked
  float rested_ = -1;                    ///< real seconds of the pointer; negative: it doesn't
};

}  // namespace game
