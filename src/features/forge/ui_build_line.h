// A bench of the forge. It shows the player's record of it as it is at the moment: time goes on by itself.
#pragma once

#include <string>

#include "data/account/workshop.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

struct Rewards;

struct BuildLineParts {
  Ref<Label> tx_number;
  Ref<Image> im_qulity, icon;  ///< frame and picture of what is made
  Ref<Button> btn_product;     ///< shows a weapon in detail
  Ref<Label> tx_what;          ///< what that is, or how things are
  Ref<Label> tx_des;

  // What is there in each state
  Ref<Object> status_making;
  Ref<Label> tx_makingTime, tx_wholeTime;
  Ref<Slider> slider_making;
  Ref<Button> btn_toOver;
  Ref<Label> tx_needReels;
  Ref<Object> status_idleFront;  ///< another bench counts down
  Ref<Label> tx_queued;
  Ref<Object> status_makeOver;
  Ref<Button> btn_takeAll;
  Ref<Object> redPoint;
  Ref<Object> status_readyMake;
  Ref<Button> btn_callSet;
  Ref<Object> status_lock;
  Ref<Button> btn_unlock;
  Ref<Label> tx_unlock;
  Ref<Object> status_waitSever;  ///< the service is asked; `tx_des` says for what

  Ref<Object> chosen;  ///< rings the bench that is set up
};

class UI_BuildLine final : public Behaviour, public BuildLineParts {
 public:
  int _buildLine = 0;  ///< 0 to 3
  bool isDevice = false;
  int _needTimeReel = 0;  ///< to end the job now

  const ForgeLine& dic_thisLineData() const;
  ForgeStatus status() const;
  float secondsLeft() const;
  bool needPoint() const { return status() == ForgeStatus::over; }

  /// `countsDown`: false for a job that shows only how long it takes.
  void AwakeSet(bool countsDown);
  /// The finish button waits a moment before it can be pressed.
  void StartCounting(int seconds);
  void ShowWaiting(bool waits);
  /// It is set up now, and has no button for that meanwhile.
  void SetChosen(bool isChosen);

  void BtnCallSet();
  void BtnToOverMake();
  /// Asks whether the job shall end now, and for what.
  void OverMakeCheckItem();
  /// Ends it now.
  void OverMake();
  void BuildTimeUp(int count);
  void TakeItem();
  void ShowProduct();
  void UnlockPop();

  std::string myType() const { return isDevice ? "device" : "weapon"; }

 private:
  /// What there is in a state, and nothing else.
  void SetStatusActive(ForgeStatus now, bool countsDown);
  void showWhat(ForgeStatus status);
  /// What is made, or waits to be taken.
  void IconReset(ForgeStatus status);
  void showTime();
  void showLock();
  void OverMakeToServer(const FinishPrice& price);
  void Cloud_TakeItemOverSet(const Rewards& taken);

  /// The service learns that time has ended the job.
  void tellOver();

  bool waits_ = false;
  std::string toldOver_;  ///< start of the job that it was last told of
  RoutineHandle co_checkOverMake, counting_;
};

}  // namespace game
