// The boxes that all features share.
#include "engine/ui/input.h"
#include "features/store/ui_bag.h"
#include "features/store/ui_store.h"
#include "lobby/lobby_guide_point.h"
#include "support/lobby_test.h"
#include "support/panel_samples.h"
#include "ui/ui_description.h"
#include "ui/ui_description_manager.h"
#include "ui/ui_get_way.h"
#include "ui/ui_manager.h"
#include "ui/ui_out_7_day.h"
#include "ui/ui_pop_buy.h"
#include "ui/ui_pop_com.h"
#include "ui/ui_pop_com_need_item.h"
#include "ui/ui_pop_long.h"
#include "ui/ui_pop_show_item.h"
#include "ui/ui_post_manger.h"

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
PANEL(buying) {
  const Ref<Object> slot = world().create("slot");
  const Ref<UI_StoreHead> offer = slot->add<UI_StoreHead>();
  offer->tx_count = world().create("count", slot)->add<Label>();
  offer->tx_count->text = "x5";
  offer->im_icon = world().create("icon", slot)->add<Image>();
  offer->im_icon->sprite = (*SaveManager::me->dataItemM)[43].icon;
  offer->im_qualityBG = world().create("frame", slot)->add<Image>();
  offer->im_qualityBG->sprite = UIManager::GetQualityBgFrID(3);
  UI_PopBuy::me->CallPopBuy(20, 80, {.des = "item_exp_des"}, offer);
}
PANEL(where_to_get) {
  LobbyGuidePoint::me->dic_guideID_Name = {{2, "Adventure"}, {3, "Tasks"}, {28, "Lightspire"}};
  UI_GetWay::me->dic_showID_needLevelLine = {{3, 4}, {28, 20005}};
  UI_GetWay::me->CallSetMe(1);
}

PANEL(notice) {
  PlayFabManager::me->dic_postType_content["postContent"] =
      "Welcome to the Saltwind coast!<br><br>The harbour of Greywater is open again. Gather your crew, hold "
      "the "
      "breakwater, and see what the tide has washed ashore.<br><br>Fair winds!";
  UI_PostManger::me->CallMe("postContent");
}
PANEL(settings) {
  UIManager::uiManager->main->find("btn_Setting")->get<Button>()->press();
}
PANEL(seven_days) {
  const Ref<Object> packs = world().assets().objectTemplate("seven_days");
  const Ref<Object> view = world().copy(packs, UIManager::uiManager->trendCanvas->object());
  const Ref<UI_DailyPackageHead> head = world().create("head")->add<UI_DailyPackageHead>();
  head->btn_buy = head->object().add<Button>();
  SaveManager::me->dataPackM = SaveManager::me->dataItemM;
  for (int day = 1; day <= 7; ++day) {
    view->get<UI_Out7Day>()->SetDayHead(day, (*SaveManager::me->dataItemM)[day + 20].icon, day + 20, 1,
                                        day < 3    ? "getOver"
                                        : day == 3 ? "canGet"
                                                   : "",
                                        head);
  }
}

/// An icon in the lobby, pressed.
void describe(Vec2 place, const std::function<void(UI_Description&)>& fill) {
  const Ref<Object> icon = world().create("icon", UIManager::uiManager->trendCanvas->object());
  icon->setRect({.position = place, .size = {96, 96}});
  fill(icon->add<UI_Description>());
  world().input().movePointer(place + Canvas::kSize / 2.f);
  world().frame();
  UI_DescriptionManager::me->OpenDescription(icon->get<UI_Description>(), false);
}

PANEL(item_description) {
  describe({-200, 100}, [](UI_Description& icon) {
    icon.type = "item";
    icon._line = 20;
    icon.des = LG::St("item_exp_des");
  });
}
PANEL(talent_description_at_the_corner) {
  describe({860, -480}, [](UI_Description& icon) { icon.SetTalentDes(4, 3, 4, "4|4", {}); });
}

}  // namespace
}  // namespace game
