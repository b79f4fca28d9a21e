// Shows what the player has won, and reads the codes of rewards.
#pragma once

#include <deque>
#include <functional>
#include <string>
#include <vector>

#include "engine/ui/widgets.h"
#include "game.h"
#include "ui/lg.h"

namespace game {

/// Rewards are texts in table cells and answers of the game service:
///   "3|100"        100 of item 3
///   "w3|2"         weapon 3 of quality 2
///   "t5|1"         talent core 5 of quality 1
///   "d4|3"         device 4 of quality 3
///   "g0|2=1_7_11"  a gem: its kind, its row and its sets, of which the first is shown
/// Codes without a "|" show nothing.
class UI_PopShowItem final : public Behaviour {
 public:
  static Ref<UI_PopShowItem> me;

  Ref<Button> buttonOK, btn_BG;
  Ref<Label> tx_title, tx_des;
  Ref<Object> itemCach, effectIcon;  ///< templates: a reward, and the place of one that is still to come
  Ref<Object> saveGrid;              ///< where icons wait
  Ref<Object> destroysGrid, effectGrid;
  bool b_iAmOpen = false;

  // What is to be shown while the box is open waits until the player has left it.

  /// The usual way: reveals rewards one after the other. The box can't be left before the last.
  void CallItemShowCom(const std::vector<std::string>& itemList, const std::string& des,
                       const std::string& btnName, const std::string& title = LG::L_gongxihuode);

  /// One icon, from the part of a code before the "|" and the one after it. A gem's code comes whole.
  Ref<Object> SetIconSprite(const std::string& itemID, const std::string& count = "");
  /// Leaves out what can't be read, with a report.
  std::vector<Ref<Object>> CreatIcons(const std::vector<std::string>& itemList);
  /// Icons are out of sight until they make their entrance.
  static void ShowAniAndAudio(const Object& icon);

  // Reveal icons that are there already
  void CallGetObjectShow(const std::vector<Ref<Object>>& icons, const std::string& des,
                         const std::string& btnName, const std::string& title = LG::L_gongxihuode);
  void CallGetObjectShow(const Ref<Object>& icon, const std::string& des, const std::string& btnName,
                         const std::string& title = LG::L_gongxihuode);
  /// The button also starts a guide in the lobby.
  void CallNewGameGuidePop(const Ref<Object>& icon, const std::string& btnName, int _guideID);

  /// Keeps places free until the talent box has been opened; then the icons follow.
  void CallGetObjectPrioShow(int _count, const std::string& title = LG::L_gongxihuode);
  void CallGetObjectShow(const std::vector<Ref<Object>>& icons, const std::string& btnName);

  void BtnCloseSet();

 protected:
  void started() override;

 private:
  void inTurn(std::function<void()> show);
  void open(const std::string& title, const std::string& des);
  void showButton(const std::string& btnName);
  Routine reveal(std::vector<Ref<Object>> icons);
  void scrollToLast();
  Routine revealOne(Ref<Object> icon);
  Routine keepPlaces(int count);

  std::deque<std::function<void()>> waiting_;
};

}  // namespace game
