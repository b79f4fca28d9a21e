// The message box that the whole game shares.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/ui/widgets.h"
#include "game.h"
#include "rules/rewards.h"
#include "ui/lg.h"

namespace game {

/// Ask() is enough for most questions. Else the box shows texts and buttons, and the caller sets what
/// `buttonOK` does, and closes the box in it. Another call replaces what is shown.
class UI_PopCom final : public Behaviour {
 public:
  static Ref<UI_PopCom> me;

  Ref<Button> buttonOK, buttonOther;
  Ref<Button> btn_close, btn_closeSmall, btn_BG;  ///< leave the box; btn_BG is what lies behind it
  Ref<Label> tx_title, tx_des;
  Ref<Label> tx_desTop;      ///< above the rewards
  Ref<Object> destroysGrid;  ///< the rewards
  bool b_iAmOpen = false;

  /// The button closes the box and does `agreed`, unless `owner` is gone by then.
  void Ask(const std::string& question, const std::string& btnName, const Ref<Entity>& owner,
           std::function<void()> agreed, const std::string& title = LG::St("L_thishi"));
  void CallPopCom(const std::string& des, const std::string& btnName,
                  const std::string& title = LG::St("L_thishi"));
  void CallPopComTwoButton(const std::string& des, const std::string& btnNameA, const std::string& btnNameB,
                           const std::string& title = LG::St("L_thishi"));
  /// Can only be left through its button.
  void CallForcePopCom(const std::string& des, const std::string& btnName,
                       const std::string& title = LG::St("L_thishi"));
  /// Shows rewards. The button closes the box.
  void CallItemShow(const std::vector<Reward>& itemList, const std::string& des, const std::string& btnName,
                    const std::string& title);
  void BtnCloseSet();
  /// Closes the box, unless only its button may.
  void Leave();

 protected:
  void started() override;

 private:
  enum class Ways { Plain, TwoButtons, Forced };  ///< to leave the box
  void CallGetOpenSet(Ways ways, const std::string& des, const std::string& btnName,
                      const std::string& title);
};

}  // namespace game
