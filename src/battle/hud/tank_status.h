// A hero's head in the deploy bar.
#pragma once

#include <string>

#include "battle/field/map_cube.h"
#include "data/records/units.h"
#include "engine/ui/pointer.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// Ready, locked for a while after the unit left the field, or dead until the end of the battle. It leaves
/// the bar while its unit is on the field.
class TankStatus final : public Behaviour, public PointerHandler {
 public:
  std::string chKey;          ///< the hero
  int _tankLine = 0;          ///< row of the unit
  TankDataClass dataTank;     ///< that row
  int _receviedIdMettle = 0;  ///< its camp: 1 or 2
  int _cost = 0;              ///< population
  bool b_buttonLock = false, b_dead = false;
  Ref<TankAI> tankAI;        ///< its unit, once that has started
  bool iAmBackTank = false;  ///< the unit waits off the field ...
  Ref<MapCube> saveMapcube;  ///< ... on this cell

  Ref<Image> im_head, im_job, im_mettle, im_tansfer, canGoLight, lockMask, selectLight;
  Ref<Object> tooDear;  ///< darkens it while there is too little room
  Ref<Label> tx_cost, level, name, lockCount;

  void SetMarkBox(const std::string& hero);
  /// The unit that started tells what it really takes.
  void ResetCost(int newCost, bool downCost);
  bool isReady() const { return !b_buttonLock && !b_dead; }
  /// Too many units stand on the field for this one.
  bool PopIsMax() const;
  void CheckShowCanUpLight(int emptyPop);

  /// `remainHp` is the share of hit points with which the unit left.
  void ButtonFreezeStart(float remainHp);
  /// No more heroes in this battle.
  void SetOFFMask();

 protected:
  void frame() override;

 private:
  void pointerEntered(const Pointer& pointer) override;
  void pointerLeft(const Pointer& pointer) override;
  void pointerClicked(const Pointer& pointer) override;
  void SetDeadMask();
  void showMask(const std::string& text, const Color& color);

  float timer = 0, lockTime = 0;  ///< seconds
};

}  // namespace game
