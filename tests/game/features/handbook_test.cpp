// The handbook: what was reached is awakened there, for the good of all heroes.
#include "features/talents/ui_hand_book.h"
#include "features/talents/ui_hand_book_detail.h"
#include "support/lobby_test.h"
#include "support/panel_samples.h"

namespace game {
namespace {

/// Nine hero places are awake, one more is reached, and a talent is known.
void fillHandbook() {
  // The numbers are 0 for not reached, 1 for reached and 2 for awakened. Rows 0, 2 and 9 hold
  // three awakened places each, which makes the nine.
  auto& handbook = TalentsState::me->dicHandBook_Type_Line_QIDOrStatus;
  handbook = {{"role",
               {{0, {{0, 2}, {1, 2}, {2, 2}}},
                {2, {{0, 2}, {1, 2}, {2, 2}}},
                {9, {{0, 2}, {1, 2}, {2, 2}}},
                {13, {{0, 1}, {1, 0}, {2, 0}}}}},
              {"talent", {{12, {{0, 2}, {1, 1}, {2, 0}}}}},
              {"device", {{3, {}}}}};
  // The places were written directly, so the change has to be announced before marks and sums can
  // follow it.
  TalentsState::handbookChanged();
}

// Picks the row's head on the page as a press would. If no head has that row, the selection stays
// as it was.
void open(const std::string& kind, int row) {
  UI_HandBook& panel = *UI_HandBook::me;
  panel.BtnOpenSet();
  panel.BtnPageSet(kind);
  for (const Ref<UI_HandBookHead>& head : panel.pages->allBelow<UI_HandBookHead>()) {
    if (head->status == kind && head->_line == row) panel.ResetLeft(head);
  }
}

}  // namespace

PANEL(handbook) {
  fillHandbook();
  open("role", 13);
}
PANEL(handbook_talents) {
  fillHandbook();
  open("talent", 12);
}
PANEL(handbook_devices) {
  fillHandbook();
  open("device", 3);
}

namespace {

class HandbookPanelTest : public LobbyTest {
 protected:
  HandbookPanelTest() { fillHandbook(); }
  Account& account = keptAccount();
  UI_HandBook& panel = *UI_HandBook::me;
};

TEST_F(HandbookPanelTest, AwakeningMakesAllHeroesStrongerAtOnce) {
  // fillHandbook fills the lobby's side alone; without this copy the service would not know the
  // place as reached.
  account.handbook = save.dicHandBook_Type_Line_QIDOrStatus;
  open("role", 13);
  EXPECT_EQ(panel.GetAwkCount("role"), 9);
  panel.BtnAwakeQuality(0);
  // The second press finds the place awakened and must not count again: nine and one make ten.
  panel.BtnAwakeQuality(0);
  panel.BtnAwakeQuality(1);  // not reached
  EXPECT_EQ(panel.GetAwkCount("role"), 10);
  EXPECT_EQ(save.dic_handBookAtt_Float.at("hpUP"), 0.02f);
  // Awakenings are collected while the panel is open, and closing it sends them.
  panel.BtnCloseSet();
  world.run(0.5);
  EXPECT_EQ(handbookStatus(account.handbook["role"], 13, 0), HandbookStatus::Awakened);
  EXPECT_TRUE(backend.readyDic_handBookType_LineOrqID.empty());
}

TEST_F(HandbookPanelTest, NewsAreMarkedUntilTheyArePressed) {
  const Ref<Object> page = panel.pageButtons[0]->object().child("redPoint");
  // The mark on the page is still there before the last row is opened, and goes after it.
  for (const int row : {0, 2, 9, 13}) {
    EXPECT_TRUE(page->activeSelf());
    open("role", row);
  }
  EXPECT_FALSE(page->activeSelf());
  EXPECT_TRUE(panel.redPoint_Out->activeSelf()) << "a talent is new, too";
  ActiveOne(save.dicHandBook_Type_Line_QIDOrStatus["role"], 13, 3);
  TalentsState::handbookChanged();
  EXPECT_TRUE(page->activeSelf());
}

TEST_F(HandbookPanelTest, WhatTheServiceRefusesIsPutRight) {
  ActiveOne(account.handbook["role"], 13, 0);  // nothing is reached there
  open("role", 13);
  panel.BtnAwakeQuality(0);
  panel.BtnCloseSet();
  world.run(0.5);
  // A refused awakening must leave the queue too, or it would go on waiting there.
  EXPECT_TRUE(backend.readyDic_handBookType_LineOrqID.empty());
}

TEST_F(HandbookPanelTest, WhatIsUnknownKeepsItsSecret) {
  // The sample knows row 3 of the devices but not row 5, so no detail may show.
  open("device", 5);
  EXPECT_FALSE(panel.detail->object().activeSelf());
  open("talent", 5);
  EXPECT_TRUE(panel.detail->object().activeSelf()) << "talents are only grey";
  EXPECT_FALSE(panel.detail->awakening->activeSelf());
  panel.detail->FollowMe();
  EXPECT_TRUE(panel.selectHead->im_follow->activeSelf());
  EXPECT_TRUE(save.FollowDataHaveMe("talent", 5));
}

}  // namespace
}  // namespace game
