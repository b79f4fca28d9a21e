#include "features/roster/ui_ch_head_point.h"

#include <nlohmann/json.hpp>

#include "backend/calls/roster.h"
#include "backend/play_fab_manager.h"
#include "data/save_manager.h"
#include "engine/base/log.h"
#include "engine/content/description.h"
#include "features/roster/ui_team_edit.h"
#include "rules/item_rows.h"
#include "rules/positions.h"
#include "ui/lg.h"
#include "ui/ui_get_way.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_com.h"

namespace game {

BEHAVIOUR(UI_ChHeadPoint) {
  FIELD(tx_level);
  FIELD(tx_canUnLock);
  FIELD(im_open);
  FIELD(im_locked);
  FIELD(price);
}

void UI_ChHeadPoint::started() {
  object().get<Button>()->onClick.add(*this, [this] { PointerMe(); });
}

void UI_ChHeadPoint::SetStatus() {
  SaveManager& save = *SaveManager::me;
  const int level = positionOffer(_myPointID).storyLevel;
  b_canOpen = !openMe && save.dic_levelOpen.contains("1|" + std::to_string(level));
  im_open->setActive(openMe);
  im_locked->setActive(!openMe);
  price->setActive(b_canOpen);
  tx_canUnLock->text = std::to_string(save.dic_ChPoint_Price[_myPointID]);
  if (openMe) return;
  tx_level->text = b_canOpen ? "" : LG::St("L_tongguan") + levelName(level);
}

void UI_ChHeadPoint::PointerMe() {
  if (openMe)
    UI_TeamEdit::me->AddHead(*this);
  else if (b_canOpen)
    BuyChPoint();
}

void UI_ChHeadPoint::BuyChPoint() {
  UIManager::openWait = true;
  const auto answered = [this](const Json& bought) {
    UIManager::openWait = false;
    UIManager& ui = *UIManager::uiManager;
    if (bought != true) return ui.CallPrompt(LG::St("L_tip_poserror"), 0);
    SaveManager& save = *SaveManager::me;
    save.SetItemToLocal(kGold, std::exchange(save.dic_ChPoint_Price[_myPointID], 0), false, false);
    save.dic_ChPoint_Level[_myPointID] = 1;
    UI_TeamEdit::me->ResetChPoint(_myPointID);
    ui.CallPrompt(LG::St("L_tip_posjs"), 4);
    ui.SetClosePannel(UI_PopCom::me->object());
  };
  const auto failed = [](const std::string&) {
    log::error("链接失败！");
    UIManager::openWait = false;
  };
  PlayFabManager::me->cloud().call(calls::BuyPosition{.rc_chPoint = _myPointID}, *this, answered, failed);
}

}  // namespace game
