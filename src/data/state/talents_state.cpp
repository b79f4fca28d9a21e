#include "data/state/talents_state.h"

#include "data/save_manager.h"
#include "engine/base/log.h"
#include "features/roster/ui_team_edit.h"
#include "features/talents/ui_talent_home.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

void TalentsState::AddMiusTalentEXPToLocal(int talentLine, int count, bool add, bool showTip) {
  if (add) {
    dic_TalentLine_HaveExp[talentLine] += count;
  } else if (int* held = dic_TalentLine_HaveExp.find(talentLine)) {
    *held -= count;
  } else {
    log::error("要删除的核心碎片在本地dic中无法找到");
    return;
  }

  if (!UI_TalentHome::me) return;
  if (const auto* head = UI_TalentHome::me->dic_talentLine_headCom.find(talentLine)) (*head)->ResetExpShow();
  if (count > 0 && add && showTip) {
    const std::string& name = (*SaveManager::me->dataTalent)[talentLine].name;
    const std::string what = LG::St(name) + std::string(LG::L_suipian) + "x" + std::to_string(count);
    UIManager::uiManager->CallPrompt(std::string(LG::L_huode) + "<color=#699FFF>[" + what + "]</color>", 1);
  }
}

void TalentsState::SaveHandBookActive_OnlyData(const std::string& type, int line) {
  dicHandBook_Type_Line_QIDOrStatus[type][line];  // enters what is missing
}

void TalentsState::MarkTalentQuality(UI_ChHead& head, bool fromHeroStore) const {
  std::vector<int> qualities;  // of the cores that get a mark
  if (const auto* talents = fromHeroStore ? nullptr : dic_ChKey_TalentID_QualityID.find(head.chkey)) {
    for (const auto& [talent, quality] : *talents) {
      if (quality >= 2) qualities.push_back(std::min(quality, 4));
    }
  }
  std::ranges::sort(qualities);

  std::size_t next = 0;
  for (const Ref<Image>& mark : head.talentQualityMarks->allBelow<Image>()) {
    const bool isShown = next < qualities.size();
    mark->object().setActive(isShown);
    if (isShown) mark->tint = UIManager::QualityColor(qualities[next++]);
  }
}

}  // namespace game
