// The harbour: the player sees what waits there, and unloads it.
#include "rules/harbour.h"

#include "engine/base/text.h"
#include "features/harbour/ui_auto_income.h"
#include "rules/item_rows.h"
#include "support/lobby_test.h"
#include "support/panel_samples.h"
#include "ui/ui_get_way.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_com.h"

namespace game {
namespace {

/// The last collection was so long ago.
void beAway(int minutes) {
  Account& account = dynamic_cast<LocalCloud&>(PlayFabManager::me->cloud()).account();
  account.savedTime = gameClock().utcNow().plusSeconds(-60. * minutes).text();
}

}  // namespace

PANEL(harbour) {
  beAway(400);
  UI_AutoIncome::me->GetCheckAutoIncome();
}
PANEL(harbour_rates) {
  beAway(1);
  UI_AutoIncome::me->GetCheckAutoIncome();
  UI_AutoIncome::me->OpenDetail();
}
PANEL(not_enough_stamina) {
  beAway(30);
  UI_GetWay::me->CallSetMe(kStamina);
}

namespace {

using HarbourPanelTest = LobbyTest;

TEST_F(HarbourPanelTest, AsksBeforeSomethingIsLostAndUnloadsOnce) {
  Account& account = dynamic_cast<LocalCloud&>(backend.cloud()).account();
  account.items[kStamina] = save.dic_HaveItems[kStamina] = 195;
  EXPECT_EQ(harbourLimit(kStamina), save._tiliMax);
  EXPECT_EQ(harbourLimit(kTowerTickets), save._pataTicketMax);
  beAway(30);
  UI_AutoIncome& harbour = *UI_AutoIncome::me;
  harbour.GetCheckAutoIncome();
  world.run(2);
  EXPECT_EQ(harbour.dic_cangetItem_count.at(kStamina), 30);

  harbour.btn_GetItem->press();
  ASSERT_TRUE(UI_PopCom::me->b_iAmOpen);
  EXPECT_NE(UI_PopCom::me->tx_des->text.find("[195/200]"), std::string::npos);
  EXPECT_EQ(account.items[kStamina], 195) << "not yet";
  UI_PopCom::me->buttonOK->press();
  world.run(1);
  EXPECT_EQ(account.items[kStamina], 200);
  EXPECT_FALSE(harbour.btn_GetItem->clickable);

  harbour.BtnCloseSet();
  harbour.GetCheckAutoIncome();
  world.run(2);
  EXPECT_TRUE(harbour.tip_null->activeSelf());
}

}  // namespace
}  // namespace game
