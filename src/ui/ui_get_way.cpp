/*
 * Fills a panel for one item with its picture, name, held count and description, then a row for
 * each way of getting it. CallSetMe splits the item's getWay into guide numbers, showWay binds a
 * row to its guide, and CheckSetWayNotOpen gives that row either a reason or a button. A press
 * leaves open rewards, starts the guide and closes the panel. A guide missing from
 * dic_showID_needLevelLine counts as open, so the locks must be entered there before CallSetMe
 * runs.
 */
#include "ui/ui_get_way.h"

#include <algorithm>

#include "data/state/items_state.h"
#include "data/state/store_state.h"
#include "data/tables.h"
#include "engine/content/description.h"
#include "features/harbour/ui_auto_income.h"
#include "features/store/ui_store.h"
#include "lobby/guides/guide_needs.h"
#include "lobby/guides/guide_numbers.h"
#include "lobby/lobby_guide_point.h"
#include "lobby/ui_level.h"
#include "rules/levels.h"
#include "rules/store.h"
#include "rules/times.h"
#include "ui/item_cell.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_com.h"
#include "ui/ui_pop_show_item.h"

namespace game {

namespace {

/// Who goes on from rewards has seen them. A guide would wait until they are left.
void leaveRewards() {
  if (UI_PopShowItem::me->b_iAmOpen) UI_PopShowItem::me->BtnCloseSet();
  if (UI_PopCom::me->destroysGrid->activeSelf()) UI_PopCom::me->BtnCloseSet();
}

/// 0 for other ways than those to the story's battles.
int difficultyOf(int guideID) {
  return guideID == kToAdventure ? 1 : guideID == kToHard ? 2 : guideID == kToNightmare ? 3 : 0;
}

/// All battles or tasks there that give the item do so only once, and did.
bool isSpent(int guideID, int item) {
  if (guideID == kToTasks) return !tasksGive(item);
  if (guideID == kToLightspire) return !lightspireGives(item);
  const int difficulty = difficultyOf(guideID);
  // A negative result of battleWith means that no battle of this difficulty is left for the item.
  // Ways with difficulty 0 are never spent by this test.
  return difficulty > 0 && battleWith(item, difficulty) < 0;
}

/// Empty for other ways than those to a page of the store.
std::string shopOf(int guideID) {
  return guideID == kToMarket        ? kMarket
         : guideID == kToSupplies    ? kSupplies
         : guideID == kToSeasonStore ? kSeasonStore
         : guideID == kToGifts       ? kGiftPacks
                                     : "";
}

/// Nobody knows yet what it will have when the player comes there.
bool marketHasNewGoods() {
  const std::string& since = StoreState::me->shopping.randomShop.since;
  // Goods without a start time, or at least kMarketSeconds old, count as due for renewal.
  return since.empty() || secondsSince(timeOf(since), gameClock().utcNow()) >= kMarketSeconds;
}

/// The store's page doesn't have the item now.
bool isNotOnOffer(int guideID, int item) {
  const std::string shop = shopOf(guideID);
  // Ways outside the store and a market due for new goods are not judged by the present offers, so
  // they stay open.
  if (shop.empty() || (shop == kMarket && marketHasNewGoods())) return false;
  // Page and item must both match on the same offer. With no offers at all below the store, the
  // item counts as not on offer.
  return std::ranges::none_of(
      UI_Store::me->object().allBelow<UI_StoreHead>(),
      [&](const Ref<UI_StoreHead>& offer) { return offer->typeName == shop && offer->Sells(item); });
}

}  // namespace

BEHAVIOUR(UI_GetWay) {
  FIELD(im_quality);
  FIELD(im_head);
  FIELD(tx_name);
  FIELD(tx_des);
  FIELD(tx_haveCount);
  FIELD(tx_notHaveTip);
  FIELD(childWays);
  ACTION(CallSetMe);
  ACTION(BtnCloseSet);
}

void UI_GetWay::CallSetMe(int _itemLine) {
  // Without the lobby's guides nothing happens: the panel isn't even opened.
  if (!LobbyGuidePoint::me) return;
  const ItemDataClass item = (*Tables::me->dataItemM)[_itemLine];
  UIManager::uiManager->SetOpenPannel_LastSibling(object());
  im_quality->sprite = Lookups::GetQualityBg(item.quality);
  im_head->sprite = item.icon;
  tx_name->text = LG::St(item.name);
  tx_name->color = Lookups::QualityColor(int(item.quality));
  tx_haveCount->text =
      LG::St("L_held") + " " + groupedDigits(std::to_string(ItemsState::me->dic_HaveItems[_itemLine]));
  tx_des->text = LG::St(item.des);

  // Both an empty text and "0" mean that there are no ways. The list then stays empty, which hides
  // every row below and leaves the tip.
  const bool hasWays = !item.getWay.empty() && item.getWay != "0";
  tx_notHaveTip->object().setActive(!hasWays);
  const std::vector<int> ways = hasWays ? KeyLists::StringToIntList(item.getWay) : std::vector<int>();
  // Runs over the rows, not the ways: with two ways and four rows the last two rows are hidden,
  // and ways beyond the last row are dropped. A guide without a name hides its own row, while
  // later ways keep theirs.
  for (std::size_t i = 0; i < childWays.size(); ++i) {
    const bool isKnown = i < ways.size() && LobbyGuidePoint::me->dic_guideID_Name.contains(ways[i]);
    childWays[i]->setActive(isKnown);
    if (!isKnown) continue;
    showWay(*childWays[i], ways[i], _itemLine);
    const Ref<Label> waiting = childWays[i]->find("tx_waiting")->get<Label>();
    // Rows are used again for the next item, so an earlier harbour text has to be cleared here.
    waiting->text = "";
    if (ways[i] == kToHarbour && !dic_showID_needLevelLine.contains(kToHarbour)) {
      UI_AutoIncome::TellWaiting(_itemLine, waiting);
    }
  }
}

std::string UI_GetWay::whatOpens(int guideID) const {
  const int* const level = dic_showID_needLevelLine.find(guideID);
  if (!level) return "";
  // Only levels of the campaign have a name to add. The others use the shorter sentence, which
  // takes just the level's number text.
  const bool hasName = kCampaign.has(*level);
  const std::string text =
      KeyStrings::ReplaceF1(LG::St(hasName ? "L_tonguanf1f2" : "L_tonguanf1"), levelName(*level));
  return hasName ? KeyStrings::ReplaceF2(text, LG::St((*Tables::me->dataLevelM)[*level].name)) : text;
}

void UI_GetWay::showWay(const Object& row, int guideID, int item) {
  row.find("tx_wayName")->get<Label>()->text = LobbyGuidePoint::me->dic_guideID_Name.at(guideID);
  const Ref<Button> go = row.find("btn_go")->get<Button>();
  CheckSetWayNotOpen(go, row.find("tx_notOpen")->get<Label>(), guideID, item);
  // Set comes before add, so that a reused row drops the handlers of the item shown before. Guide
  // and item are captured by value, as the row may outlive this call.
  go->onClick.set(*this, [guideID, item] {
    leaveRewards();
    LobbyGuidePoint::me->ShowGuide(guideID, item);
  });
  go->onClick.add(*this, [this] { BtnCloseSet(); });
}

void UI_GetWay::CheckSetWayNotOpen(const Ref<Button>& btn_go, const Ref<Label>& tx_notOpen, int guideID,
                                   int item) const {
  // The order ranks the reasons: a lock comes before a spent way, and that before a missing offer.
  // Each later test runs only while the text is still empty.
  tx_notOpen->text = whatOpens(guideID);
  if (tx_notOpen->text.empty() && isSpent(guideID, item)) tx_notOpen->text = LG::St("L_yilingqu");
  if (tx_notOpen->text.empty() && isNotOnOffer(guideID, item)) tx_notOpen->text = LG::St("L_store_notnow");
  // The scale hides the button while its object stays active, and brings it back when the row is
  // reused for an open way.
  btn_go->object().setLocalScale(Vec3(tx_notOpen->text.empty() ? 1 : 0));
}

void UI_GetWay::BtnCloseSet() {
  UIManager::uiManager->SetClosePannel(object());
}

}  // namespace game
