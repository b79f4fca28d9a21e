// A hero in detail: large in the middle, beside its values.
#pragma once

#include <string>

#include "engine/look/look.h"
#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "features/not_there_yet.h"
#include "features/roster/ui_left.h"
#include "game.h"

namespace game {

class UI_LockManager;

class UI_RoleSet final : public OnlyOne<UI_RoleSet> {
 public:
  bool iAmOpen = false;
  HeroView frmId = HeroView::Team;  ///< from where the hero is looked at

  Ref<Camera> Camera3D;                          ///< draws instead of the lobby's own while this is open
  Ref<Object> roleBox;                           ///< the place in front of it where heroes are shown
  Ref<Object> gridRole;                          ///< holds the heads of the team meanwhile
  Ref<Object> box_LvUpAndReset, obj_levelIsMax;  ///< raises the hero's position, or tells that it can't rise
  Ref<UI_LockManager> myLock;

  /// Shows the hero that is selected on the team screen. `frmChHead`: another one than before.
  void BtnOpenSet(bool frmChHead);
  void BtnCloseSet();

  /// Shows the hero of a row, alone, on `roleBox`. Absent when the row has no model.
  Ref<Object> Show3DRole(int tankLine);
  void ShowHideLevelUpBox(bool show);
  /// Takes the heroes that stand in the lobby back, out of sight.
  void NPCToMe() { notThereYet("UI_RoleSet::NPCToMe"); }

 private:
  /// Puts the panel away from which the hero was chosen. The heads of the hero's team stay in view.
  void coverOthers();

  OrderedMap<int, Ref<Object>> dic_tankLine_GameObj;  ///< models by rows, made when they are first shown
  int _selectTankLine = -1;
  Ref<Object> fromPannel;  ///< comes back when this closes
};

class UI_PopRoleDes final : public Behaviour {
 public:
  inline static Ref<UI_PopRoleDes> me;

  /// Describes a row of the hero table as it is at some quality.
  void CallPopRoleDes(int /*tankLine*/, int /*qualityID*/) { notThereYet("UI_PopRoleDes::CallPopRoleDes"); }
};

}  // namespace game
