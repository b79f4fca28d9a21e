// The boxes that all features share.
#include "features/store/ui_store.h"
#include "lobby/lobby_guide_point.h"
#include "support/lobby_test.h"
#include "support/panel_samples.h"
#include "ui/ui_description.h"
#include "ui/ui_description_manager.h"
#include "ui/ui_get_way.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_buy.h"
#include "ui/ui_pop_com.h"
#include "ui/ui_pop_com_need_item.h"
#include "ui/ui_pop_long.h"
#include "ui/ui_pop_show_item.h"

namespace game {
namespace {

const std::vector<std::string> kRewards = {"1|3200", "20|60", "w17|2", "t2|3", "g3|31=2_10_11"};

PANEL(message) {
  UI_PopCom::me->CallPopCom("The last wave of this level has never been beaten. Go there anyway?",
                            "Go there");
}
PANEL(message_two_buttons) {
  UI_PopCom::me->CallPopComTwoButton("Break down <color=gold>7 items</color>? This can't be undone.",
                                     "Dismantle", "Keep", "Dismantle");
}
PANEL(message_forced) {
  UIManager::CallOverPop(LG::St("L_tip_networker"), LG::St("L_queding"));
}
PANEL(message_rewards) {
  UI_PopCom::me->CallItemShow(kRewards, "In this box:", LG::St("L_queding"), "Harbour chest");
}
PANEL(rewards) {
  UI_PopShowItem::me->CallItemShowCom(kRewards, "", LG::St("L_queding"));
}
PANEL(many_rewards) {
  UI_PopShowItem::me->CallItemShowCom(std::vector<std::string>(24, "8|12500"), "From 24 boxes",
                                      LG::St("L_queding"));
}
PANEL(needed_items) {
  UI_PopComNeedItem::me->CallNeedItemCom("12|5", "", "7|1", "1|99000", "", "Raises Ysmay to the second rank.",
                                         LG::St("L_jihuo"), "Promotion");
}
PANEL(long_text) {
  std::string text;
  for (int i = 1; i <= 40; ++i)
    text += "Core " + std::to_string(i) + ": 2.5% in every box, 5% in large ones.<br>";
  UI_PopLong::me->CallMe(LG::St("L_gongshi"), text);
}
PANEL(where_to_get) {
  LobbyGuidePoint::me->dic_guideID_Name = {{2, "Adventure"}, {3, "Tasks"}, {28, "Lightspire"}};
  UI_GetWay::me->dic_showID_needLevelLine = {{3, 4}, {28, 20005}};
  UI_GetWay::me->CallSetMe(1);
}

}  // namespace
}  // namespace game
