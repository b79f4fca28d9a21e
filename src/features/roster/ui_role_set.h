// A hero in detail.
#pragma once

#include "features/not_there_yet.h"
#include "game.h"

namespace game {

class UI_RoleSet final : public Behaviour {
 public:
  inline static Ref<UI_RoleSet> me;

  bool iAmOpen = false;

  /// Shows the hero that is selected in the team editor.
  void BtnOpenSet(bool /*frmChHead*/) { notThereYet("UI_RoleSet::BtnOpenSet"); }
  void BtnCloseSet() { notThereYet("UI_RoleSet::BtnCloseSet"); }
  /// Takes the heroes that stand in the lobby back, out of sight.
  void NPCToMe() { notThereYet("UI_RoleSet::NPCToMe"); }
};

class UI_PopRoleDes final : public Behaviour {
 public:
  inline static Ref<UI_PopRoleDes> me;

  /// Describes a row of the hero table as it is at some quality.
  void CallPopRoleDes(int /*tankLine*/, int /*qualityID*/) { notThereYet("UI_PopRoleDes::CallPopRoleDes"); }
};

}  // namespace game
