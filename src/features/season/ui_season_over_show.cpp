/*
 * Shows the result of a finished season and hands out what it earned. UI_Season passes the record
 * to CallMe, which fills the labels and opens the panel; the button then asks the service for the
 * rewards, and its answer closes the panel and shows them in the bag's pop-up. Closing it without
 * taking them leaves the record as it is.
 */
#include "features/season/ui_season_over_show.h"

#include "backend/ask.h"
#include "backend/calls/season.h"
#include "engine/base/log.h"
#include "engine/content/description.h"
#include "features/bag/ui_bag.h"
#include "rules/rankings.h"
#include "rules/season.h"
#include "ui/item_cell.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(UI_SeasonOverShow) {
  FIELD(tx_highLayer);
  FIELD(tx_highUserPer);
  FIELD(tx_myRank);
  FIELD(tx_rankRewardDiamond);
  FIELD(tx_getQ4DeviceBox);
  FIELD(tx_haveQ4DeviceCount);
  FIELD(tx_get);
  ACTION(GetServer_GetDeviceAndDiamond);
  ACTION(BtnCloseSet);
}

void UI_SeasonOverShow::CallMe(const SeasonEnd& seasonOverGet) {
  const SeasonEnd& end = seasonOverGet;
  tx_highLayer->text = std::to_string(end.floors);
  tx_highUserPer->text = KeyStrings::ReplaceF1(
      LG::St("L_season_beaten"), std::to_string(GetHighUserPerDes(end.floors, end.place, chance())));
  // Places count from 0, so place 0 reads as 1. A negative place means outside the counted ones
  // and reads as their number with a plus.
  tx_myRank->text = end.place < 0 ? std::to_string(kPlacesCounted) + "+" : std::to_string(end.place + 1);
  tx_rankRewardDiamond->text = groupedDigits(std::to_string(end.diamonds));
  tx_getQ4DeviceBox->text = std::to_string(end.newDevices);
  tx_haveQ4DeviceCount->text =
      KeyStrings::ReplaceF1(LG::St("L_season_owndevices"), std::to_string(end.ownDevices));
  tx_get->text = end.diamonds + end.newDevices > 0 ? "L_lingqu" : "L_queding";
  UIManager::uiManager->SetOpenPannel_LastSibling(object());
}

void UI_SeasonOverShow::GetServer_GetDeviceAndDiamond() {
  ask(calls::SeasonOverGetAndReturnItem{}, *this, [this](const Rewards& rewards) {
    for (const std::string& device : rewards.devices) log::info("获取装置" + device);
    // Closed only once the answer is there, and before the rewards are shown, so that they don't
    // open behind this panel.
    BtnCloseSet();
    UI_Bag::CreatLocalAndShowMoreTypeItems(rewards);
  });
}

void UI_SeasonOverShow::BtnCloseSet() {
  UIManager::uiManager->SetClosePannel(object());
}

}  // namespace game
