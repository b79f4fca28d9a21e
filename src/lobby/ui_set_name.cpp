#include "lobby/ui_set_name.h"

#include "backend/play_fab_manager.h"
#include "data/state/items_state.h"
#include "data/state/levels_state.h"
#include "engine/content/description.h"
#include "lobby/lobby_manager.h"
#include "rules/item_rows.h"
#include "rules/names.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(UI_SetName) {
  FIELD(inputUserName);
  FIELD(des);
  FIELD(btn_close);
  ACTION(BtnOpenSet);
  ACTION(BtnCloseSet);
  ACTION(BtnSetUserName);
}

void UI_SetName::started() {
  const bool isNameless = PlayFabManager::playfabID.starts_with(PlayFabManager::userName);
  LobbyManager::me->b_newGameCanSetUserName = isNameless;
  const auto& won = LevelsState::me->dic_levelOpen;
  if (!isNameless || !won.contains("1|1") || won.contains("1|2")) return;
  BtnOpenSet();
  btn_close->object().setActive(false);
}

void UI_SetName::BtnOpenSet() {
  const bool isFirst = LobbyManager::me->b_newGameCanSetUserName;
  UIManager::uiManager->SetOpenPannel_LastSibling(object());
  inputUserName->set("");
  des->text = isFirst ? "L_name_first" : "L_tip_quming";
  btn_close->object().setActive(true);
}

void UI_SetName::BtnCloseSet() {
  isAsked = false;
  UIManager::uiManager->SetClosePannel(object());
}

void UI_SetName::BtnSetUserName() {
  const std::string &name = inputUserName->text(), &language = PlayFabManager::language;
  const bool isFree = LobbyManager::me->b_newGameCanSetUserName;
  const NameLimits limits = nameLimits(language);
  std::string fault;
  if (!hasNameLetters(name, language)) {
    fault = LG::St("L_tip_haveerst");
  } else if (!hasNameLength(name, language)) {
    fault = LG::St("L_tip_shortneedst") + std::to_string(limits.least) + " " + LG::St("L_tip_longneedst") +
            std::to_string(limits.most);
  } else if (!isFree && ItemsState::me->dic_HaveItems[kDiamonds] < kRenamePrice) {
    fault = LG::L_tip_no20;
  }
  if (!fault.empty()) return UIManager::uiManager->CallPrompt(fault, kLongToast);
  PlayFabManager::me->SetUserName(name, isFree ? "true" : "false");
}

}  // namespace game
