/*
 * Puts a title and a long text into a panel and opens it; the talent box rates take the same path.
 */
#include "ui/ui_pop_long.h"

#include "backend/play_fab_manager.h"
#include "engine/content/description.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(UI_PopLong) {
  FIELD(tx_title);
  FIELD(tx_des);
  ACTION(ShowGongShi);
  ACTION(BtnCloseSet);
}

void UI_PopLong::CallMe(const std::string& title, const std::string& des) {
  tx_title->text = title;
  tx_des->text = des;
  UIManager::uiManager->SetOpenPannel_LastSibling(object());
}

void UI_PopLong::ShowGongShi() {
  const std::string* const rates = PlayFabManager::me->dic_postType_content.find("pub_talentBoxPer");
  // Without such a post the pointer is null and the panel stays as it is.
  if (rates) CallMe(LG::St("L_gongshi"), *rates);
}

void UI_PopLong::BtnCloseSet() {
  UIManager::uiManager->SetClosePannel(object());
}

}  // namespace game
