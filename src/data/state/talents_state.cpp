/*
 * Changes talent fragments and handbook entries in memory, and announces the fragment changes.
 */
#include "data/state/talents_state.h"

#include "engine/base/log.h"

namespace game {

void TalentsState::AddMiusTalentEXPToLocal(int talentLine, int count, bool add, bool showPrompt) {
  if (add) {
    dic_TalentLine_HaveExp[talentLine] += count;
  } else if (int* held = dic_TalentLine_HaveExp.find(talentLine)) {
    *held -= count;
  } else {
    log::error("要删除的核心碎片在本地dic中无法找到");
    return;
  }
  // Listeners get the signed change: removing 5 of 3 leaves -2 and reports -5. Only a real gain
  // can ask for a prompt.
  talentExpChanged(talentLine, add ? count : -count, count > 0 && add && showPrompt);
}

void TalentsState::SaveHandBookActive_OnlyData(const std::string& type, int line) {
  dicHandBook_Type_Line_QIDOrStatus[type][line];  // enters what is missing
}

}  // namespace game
