// A device in detail, with what can be done to it.
#pragma once

#include <string>

#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "features/weapons/ui_device_head.h"
#include "game.h"

namespace game {

class UI_LockManager;

class UI_DeviceEdit final : public OnlyOne<UI_DeviceEdit> {
 public:
  std::string selectDevKey;
  Ref<UI_DeviceHead> selectDevCom;             ///< the icon that was pressed
  DevicePlace status = DevicePlace::inAllBag;  ///< of that icon

  Ref<Label> tx_title, tx_des, tx_shapeName, tx_level;
  Ref<Image> im_devIcon, im_qualityBG;
  Ref<Label> tx_need;  ///< oil for the next level, and how much there is
  Ref<Object> lvUpObj, ts_levelIsFull;
  Ref<Object> ts_onlyEditOne;  ///< tells that a weapon can have only one of these
  Ref<Object> ef_levelUIp;
  Ref<Button> btn_levelup, btn_down, btn_change, btn_break, btn_reset;
  Ref<UI_LockManager> myLock;

  /// `frmLvup`: shows anew what is open already, after a change.
  void CallAndReset(const Ref<UI_DeviceHead>& device, bool frmLvup);
  /// Closes it, and sets the bar of resources back.
  void BtnCloseCheckGoldExpPannel();
  void LevelUp();
  void BtnDown();
  void BtnChange();
  void CallBreakPop();
  void CallResetPop();
  /// Those for what can be done to the device. A locked one can't be used up.
  void setButtons();

 private:
  void ResetNeedShow(int level);
  /// Shows anew what else shows this device.
  void showOthersAnew();
  /// `isBreak`: for good, else back to level 1.
  Routine breakOrReset(bool isBreak);
  int _heapBuyCount = 0;  ///< devices that were broken up or reset
  RoutineHandle co_efOff;
};

}  // namespace game
