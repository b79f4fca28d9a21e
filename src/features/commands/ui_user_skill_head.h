// A command of the captain: in one of his two slots, or in the list from which they are filled.
#pragma once

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_UserSkillHead final : public Behaviour {
 public:
  bool iAmSlot = false;
  int _slotID = 0;  ///< 0 or 1, of a slot
  int _mySkillID = 0;
  bool lvLock = false;  ///< a level has to be won first

  Ref<Button> btn_change;  ///< opens the list, or takes the command into the slot
  Ref<Image> im_icon;
  Ref<Label> tx_name;
  // Only in the list
  Ref<Label> tx_des, tx_mask;
  Ref<Object> im_mask, selectTip;  ///< instead of the button; "in use"
  Ref<Object> redPoint;            ///< it is new

  /// Shows a command; a slot shows what it holds.
  void ResetMe(int skill);
  /// `level`: the story level to be won; 0: it is in use.
  void LockMe(int level);
  void OpenMe();
  void ChangeSkill();
  void ToTeam();
  /// A slot has got its command.
  void ShowSelectEF();

 protected:
  void started() override;
  void frame() override;

 private:
  int inSlot() const;  ///< the command that the player's state has there
};

}  // namespace game
