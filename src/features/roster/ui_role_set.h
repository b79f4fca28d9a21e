// A hero in detail: large on a stage, beside his values and what he carries.
#pragma once

#include <string>

#include "backend/client/slow_save.h"
#include "engine/look/look.h"
#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "features/roster/ui_left.h"
#include "game.h"

namespace game {

class UI_LockManager;

class UI_RoleSet final : public OnlyOne<UI_RoleSet> {
 public:
  bool iAmOpen = false;
  HeroView frmId = HeroView::Team;  ///< from where the hero is looked at, and where closing leads

  Ref<Camera> Camera3D;        ///< draws instead of the lobby's own while this is open
  Ref<Object> roleBox;         ///< the place in front of it where heroes are shown
  Ref<Object> light_island;    ///< behind the right column, where pieces of it would show between the boxes
  Ref<Object> gridRole;        ///< holds the heads of the team meanwhile
  Ref<Object> besideHero;      ///< buttons that make room for wide pages
  Ref<UI_LockManager> myLock;  ///< these three are among them
  Ref<Button> btn_depor;
  Ref<Object> box_LvUpAndReset, obj_levelIsMax;  ///< raises the hero's position, or tells that it can't rise
  Ref<Label> tx_levelNow, tx_levelNext;
  Ref<Label> tx_levelGain;  ///< what the next level brings
  // Over the button that raises the position, and over the choice of a rune page
  Ref<Object> mask_btnLvUp, mask_roleRune;

  /// Shows the hero that is selected on the team screen. `frmChHead`: another one than before.
  void BtnOpenSet(bool frmChHead);
  void BtnCloseSet();
  /// This hero stands in the lobby from now on.
  void BtnMeToLobby();

  /// Shows the hero of a row, alone, on `roleBox`, with the weapon that he comes with.
  void Show3DRole(int tankLine);
  void ShowHideLevelUpBox(bool show);
  /// The button that lets the hero go is grey while he has to stay.
  void ShowWhetherHeStays();

  // While a save of levels, or of rune pages, takes long
  void ShowMask_BtnLvUp() { mask_btnLvUp->setActive(true); }
  void HideMask_BtnLvUp() { mask_btnLvUp->setActive(false); }
  void ShowMask_BtnInRune() { mask_roleRune->setActive(true); }
  void HideMask_BtnInRune() { mask_roleRune->setActive(false); }

  /// Wide pages leave the hero the right side of the screen.
  void MakeRoom(bool isPageWide);

 protected:
  void started() override;
  void frame() override;

 private:
  /// Puts the panel away from which the hero was chosen. The heads of the hero's team stay in view.
  void coverOthers();
  void takeHeads();
  void fitRing();
  void stepBack();
  void showHero();

  Ref<Object> fromPannel;  ///< comes back when this closes
  SlowSave levels_, runePages_;
  Vec3 cameraPlace_{0, 0, 0}, front_{0, 0, 0};
  std::string onStage_;  ///< the hero and his weapon
};

}  // namespace game
