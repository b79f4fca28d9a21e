#include "features/talents/ui_talent_home.h"

#include "data/save_manager.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

void UI_TalentHome::created() {
  me = *this;
  TalentsState::talentExpChanged.add(*this, [this](int talentLine, int difference, bool isNews) {
    if (const auto* head = dic_talentLine_headCom.find(talentLine)) (*head)->ResetExpShow();
    if (!isNews) return;
    const std::string& name = (*SaveManager::me->dataTalent)[talentLine].name;
    const std::string what = LG::St(name) + std::string(LG::L_suipian) + "x" + std::to_string(difference);
    UIManager::uiManager->CallPrompt(std::string(LG::L_huode) + "<color=#699FFF>[" + what + "]</color>",
                                     kStackedToast);
  });
}

}  // namespace game
