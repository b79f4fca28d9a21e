// Shows what the player has won.
#pragma once

#include <deque>
#include <functional>
#include <string>
#include <vector>

#include "engine/ui/widgets.h"
#include "game.h"
#include "ui/lg.h"
#include "ui/reward_cells.h"

namespace game {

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

  /// The usual way: reveals rewards one after the other. The box can't be left before the last; a press
  /// brings all that are still to come.
  void CallItemShowCom(const std::vector<Reward>& itemList, const std::string& des,
                       const std::string& btnName, const std::string& title = LG::L_gongxihuode);

  Ref<Object> SetIconSprite(const Reward& reward);
  /// Leaves out what can't be shown, with a report.
  std::vector<Ref<Object>> CreatIcons(const std::vector<Reward>& itemList);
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
  void frame() override;

 private:
  void inTurn(std::function<void()> show);
  void CallGetOpenSet(const std::string& title, const std::string& des);
  /// Shows the button that closes the box.
  void CallGetCloseSet(const std::string& btnName);
  Routine CallGetObjectShowMoreIE(std::vector<Ref<Object>> icons);
  void scrollToLast();
  Routine CallGetObjectShowIE(Ref<Object> icon);
  /// Keeps places until the talent box has been opened.
  Routine CallGetObjectShowIE(int count);

  std::deque<std::function<void()>> waiting_;
  bool isHurried_ = false;  ///< the player has pressed since the first reward came
};

}  // namespace game
