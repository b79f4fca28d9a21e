/*
 * Puts the icon of a talent core into a grid, with its count, status and description. The roster
 * panel builds the icon, so UI_TeamEdit::me must exist.
 */
#include "features/store/core_icon.h"

#include "data/state/talents_state.h"
#include "features/roster/ui_team_edit.h"
#include "ui/ui_description.h"

namespace game {

UI_TalentBookItem& addCoreIcon(const Ref<Object>& grid, const std::string& key, int count,
                               const std::string& status) {
  const Ref<Object> made = UI_TeamEdit::me->SetTalentBookDetail(key, count, false);
  made->setParent(grid, Keep::Local);
  made->setLocalScale(Vec3(1));
  UI_TalentBookItem& core = *made->get<UI_TalentBookItem>();
  // A talent without an entry has no level yet and is described at level 1.
  const int* const level = TalentsState::me->dic_TalentLine_Level.find(core._talentLine);
  core.status = status;
  core.tx_Count->text = "x" + std::to_string(count);
  core.button->object().get<UI_Description>()->SetTalentDes(core._talentLine, level ? *level : 1,
                                                            core.qualityID, key, nullptr);
  return core;
}

}  // namespace game
