// All commands of the captain, to choose those for the next battles.
#pragma once

#include "engine/scene/only_one.h"
#include "features/commands/ui_user_skill_head.h"

namespace game {

class UI_UserSkillBag final : public OnlyOne<UI_UserSkillBag> {
 public:
  Ref<Object> grid, headCach;             ///< what holds the commands, and the pattern of one
  Ref<UI_UserSkillHead> slot;             ///< tells that there is a new command
  Ref<UI_UserSkillHead> selectSkillHead;  ///< the slot to be filled

  void BtnOpenSet(const Ref<UI_UserSkillHead>& forSlot);
  void BtnCloseSet();

 protected:
  void started() override;

 private:
  void CreatHead(int skill);
  /// Marks what is in use.
  void CheckLock();
};

}  // namespace game
