// Bodies that others link while the team screen is being written.
#include "engine/content/description.h"
#include "features/roster/ui_lock_manager.h"
#include "features/roster/ui_role_set.h"
#include "features/roster/ui_team_edit.h"

namespace game {

// These register no fields and no actions, because the braces are empty.
BEHAVIOUR(UI_ChHead) {}
BEHAVIOUR(UI_TeamEdit) {}
BEHAVIOUR(UI_RoleSet) {}
BEHAVIOUR(UI_LockManager) {}

// Each body returns at once, so calling it changes nothing, whichever page, key or flag is passed;
// the parameters are unnamed as they go unused.
void UI_ChHead::started() {}
void UI_TeamEdit::created() {}
void UI_TeamEdit::started() {}
void UI_TeamEdit::BtnCloseSet() {}
void UI_TeamEdit::SelectChoicePannelPage(int) {}
void UI_LockManager::started() {}
void UI_LockManager::ResetLockStatus(const std::string&) {}
void UI_RoleSet::created() {}
void UI_RoleSet::BtnOpenSet(bool) {}
void UI_RoleSet::BtnCloseSet() {}

}  // namespace game
