/*
 * Shows one offer, a row of one shop, in whichever layout the slot has. SetOffer ties the slot to
 * its row and draws what stays the same: name, icon, contents. ResetShow then draws what changes
 * with the account and the day, and is called again by the store for that alone. It first counts
 * what is left into _remain, on which the mask, the double mark, isFree and Sells all rely. A
 * press hands the slot to UI_Store, which does the buying.
 */
#include "features/store/ui_store_head.h"

#include "content/bundle_manager.h"
#include "data/state/items_state.h"
#include "data/state/levels_state.h"
#include "data/state/store_state.h"
#include "engine/base/palette.h"
#include "engine/base/value_in.h"
#include "engine/content/description.h"
#include "features/store/ui_store.h"
#include "features/store/ui_store_exchange_rate.h"
#include "rules/rewards.h"
#include "rules/store.h"
#include "ui/box_parts.h"
#include "ui/item_cell.h"
#include "ui/key_strings.h"
#include "ui/lg.h"
#include "ui/lookups.h"
#include "ui/ui_description.h"
#include "ui/ui_description_manager.h"

namespace game {

namespace {

const Color kTooExpensive = Color::hex(palette::kWarning);

int held(int item) {
  return valueIn(ItemsState::me->dic_HaveItems, item);
}

// Layouts differ, so a part that this one lacks is passed over.
void show(const Ref<Object>& part, bool shown) {
  if (part) part->setActive(shown);
}

}  // namespace

BEHAVIOUR(UI_StoreHead) {
  FIELD(tx_title).optional();
  FIELD(tx_count).optional();
  FIELD(im_icon).optional();
  FIELD(im_qualityBG).optional();
  FIELD(btn_buy).optional();
  FIELD(tx_buy).optional();
  FIELD(im_needIcon).optional();
  FIELD(tx_needCount).optional();
  FIELD(limitBox).optional();
  FIELD(tx_remain).optional();
  FIELD(ob_offMask).optional();
  FIELD(tx_off).optional();
  FIELD(packItems).optional();
  FIELD(bg_bigMall).optional();
  FIELD(im_diamondShow).optional();
  FIELD(ob_doubleMark).optional();
  FIELD(dayGet_item1).optional();
  FIELD(dayGet_item2).optional();
  FIELD(tx_buildCDDownTip).optional();
  FIELD(IAmCardHead);
  FIELD(_myCardLine);
}

void UI_StoreHead::started() {
  // The slot itself is passed, not its offer: the store reads place and price at the press, so a
  // slot that was given another row sells the new one.
  if (btn_buy) btn_buy->onClick.add(*this, [this] { UI_Store::me->CallWashPop(*this); });
}

const StoreItemDataClass& UI_StoreHead::offer() const {
  // Looked up at each call, so the shop and row must have been set by SetOffer.
  return UI_Store::GetStoreData(typeName)[_storItLine];
}

Price UI_StoreHead::price() const {
  return priceOf(typeName, offer(), *Tables::me->dataMyM);
}

bool UI_StoreHead::isOnOffer() const {
  const std::string chain = chainPlaceOf(offer()).linkageType;
  if (chain.empty()) return true;
  const StoreItemDataClassObject& packs = UI_Store::GetStoreData(kGiftPacks);
  // Of a chain one row at a time is on offer. The slot is on offer when that row is its own; packs
  // outside a chain always are.
  return packOnOffer(chain, packs, StoreState::me->shopping, gameClock().utcNow()) == _storItLine;
}

bool UI_StoreHead::isFree() const {
  // Uses the count from the last ResetShow. kNoLimit differs from 0 and so passes as available.
  return price().count == 0 && _remain != 0 && isOnOffer();
}

bool UI_StoreHead::Sells(int item) const {
  if (_remain == 0 || !isOnOffer()) return false;
  const StoreItemDataClass& sold = offer();
  // Outside the packs the offer is the item itself; a pack sells whatever its contents include.
  if (typeName != kGiftPacks) return sold.type == StoreItemType::item && sold._line == item;
  return haveItem(rewardsIn((*Tables::me->dataPackM)[sold._line].id), item);
}

void UI_StoreHead::SetOffer(const std::string& shop, int row) {
  // Both are set before anything else, since offer() and all that is drawn below read them.
  typeName = shop;
  _storItLine = row;
  showThing();
  const StoreItemDataClass& sold = offer();
  if (typeName == kGiftPacks) SetPackItemShow((*Tables::me->dataPackM)[sold._line].id);
  if (IAmCardHead) AwkSetVIPHeadShow();
  // Such a layout serves both kinds of offer: a diamond picture or the pack's items, never both.
  // It must have at least one pack item, whose parent is switched. Row 3 of the diamond packs
  // shows "diamondshow_3".
  if (im_diamondShow) {
    const bool isDiamonds = typeName == kDiamondPacks;
    im_diamondShow->object().setActive(isDiamonds);
    packItems.at(0)->parent()->setActive(!isDiamonds);
    if (isDiamonds)
      im_diamondShow->sprite = Lookups::GetDiamondShowSprite("diamondshow_" + std::to_string(row));
  }
  if (bg_bigMall && typeName == kGiftPacks) SetBigMallPackImage();
  ResetShow();
}

void UI_StoreHead::SetBigMallPackImage() {
  // Pictures go by row, 12 giving "bg_bingMall_12.png", so moving a pack in the table means
  // renaming its picture.
  const std::string picture = "bg_bingMall_" + std::to_string(_storItLine) + ".png";
  bg_bigMall->sprite = BundleManager::me->LoadHeadSpriteAB("lobby/once_pack", picture);
}

void UI_StoreHead::showThing() {
  const StoreItemDataClass& sold = offer();
  const Tables& tables = *Tables::me;
  // The frame starts from the offer's own quality; plain items replace it with theirs below.
  SpriteRef icon, frame = Lookups::GetQualityBg(sold.quality);
  std::string name, description;
  // The type decides which table _line points into: weapons, talents or items.
  if (sold.type == StoreItemType::weapon) {
    const WeaponDataClass& weapon = (*tables.dataWeaponM)[sold._line];
    name = LG::St(weapon.name);
    icon = Lookups::GetWeaponSprite(weapon.headCath);
  } else if (sold.type == StoreItemType::talent) {
    const TalentDataClass& talent = (*tables.dataTalent)[sold._line];
    name = LG::St(talent.name);
    icon = talent.icon;
    tx_title->color = Lookups::QualityColor(int(sold.quality));
    description = UI_DescriptionManager::GetTalentDes(talent, sold._line, 1, int(sold.quality));
  } else {
    name = LG::St(sold.name);
    // A pack's line belongs to the table of packs, so it must not be looked up among items. Its
    // icon stays empty.
    if (typeName != kGiftPacks) {
      const ItemDataClass& item = (*tables.dataItemM)[sold._line];
      icon = item.icon;
      frame = Lookups::GetQualityBg(item.quality);
    }
  }
  tx_title->text = name;
  tx_count->text = groupedDigits(std::to_string(sold._count));
  if (im_icon) im_icon->sprite = icon;
  if (im_qualityBG) im_qualityBG->sprite = frame;
  if (const Ref<UI_Description> tip = object().getBelow<UI_Description>(); tip && im_icon) {
    if (sold.type == StoreItemType::item) {
      tip->type = "item";
      tip->_line = sold._line;
      description = UI_DescriptionManager::GetItemDes(sold._line);
    } else if (description.empty()) {
      description = LG::St(sold.des);
    }
    tip->des = description;
  }
}

void UI_StoreHead::ResetShow() {
  // The store refreshes all its slots, and one without a shop has no offer to look up.
  if (typeName.empty()) return;
  // Counting comes first: the double mark below is hidden when nothing is left.
  SetShowLimitItemRemain();
  HeadChangeToRMB();
  SetStoreHeadDoubleMark();
}

/// Diamonds are told in words where there is room for them.
void UI_StoreHead::HeadChangeToRMB() {
  const StoreItemDataClass& sold = offer();
  const Price price = this->price();
  const bool isInUnits = sold._needItem == kPriceInUnits && sold._needCount > 0;
  // A count of 0 isn't free when the offer is priced in units and a currency is shown: the button
  // then tells the amount in that currency.
  const bool isFree = price.count == 0 && !(isInUnits && showsCurrency(*Tables::me->dataMyM));
  const bool inWords = isFree || isInUnits || (typeName == kGiftPacks && price.item == kDiamonds);
  show(tx_buy->object(), inWords);
  show(im_needIcon->object(), !inWords);
  show(tx_needCount->object(), !inWords);
  // With a price of 60 and 45 held, the text takes the warning colour and the button isn't ready;
  // 60 held is enough. A count of 0 that isn't free passes here as payable.
  const bool isPayable = isFree || held(price.item) >= price.count;
  showReady(btn_buy, isPayable, isFree ? "button primary" : "button secondary");
  const Color color = isPayable ? Color() : kTooExpensive;
  if (inWords) {
    tx_buy->text = isFree      ? LG::St("L_free")
                   : isInUnits ? UI_StoreExchangeRate::GetExchangeRatePrice(sold._needCount)
                               : inDiamonds(price.count);
    tx_buy->color = color;
    return;
  }
  im_needIcon->sprite = (*Tables::me->dataItemM)[price.item].icon;
  tx_needCount->text = groupedDigits(std::to_string(price.count));
  tx_needCount->color = color;
}

void UI_StoreHead::SetShowLimitItemRemain() {
  const StoreItemDataClass& sold = offer();
  const Shopping& shopping = StoreState::me->shopping;
  const bool isInMarket = typeName == kMarket;
  if (IAmCardHead) {
    b_cardIsActive = cardRuns(_myCardLine, shopping, gameClock().utcNow());
    // A running card counts as sold out, so the mask covers it; one that has run out can be bought
    // without limit.
    _remain = b_cardIsActive ? 0 : kNoLimit;
    if (b_cardIsActive) {
      ShowRemainDayTip();
    } else {
      ShowGetDayTip();
    }
  } else {
    // The market lists a row once for each piece: with rows 4, 7, 4 there are two left of row 4,
    // one of row 7 and none of row 9.
    _remain = isInMarket ? int(std::ranges::count(shopping.randomShop.rows, _storItLine))
                         : purchasesLeft(place(), sold, shopping, gameClock().utcNow());
    show(limitBox, _remain != kNoLimit && typeName != kDiamondPacks);
    if (tx_remain) tx_remain->text = KeyStrings::ReplaceF1(LG::St("L_store_left"), std::to_string(_remain));
  }
  const bool lacksLevel = LevelsState::me->_userLevel < sold._needUserLv;
  // Too low a level overrides the count, cards included, so the mask shows and neither isFree nor
  // Sells offers the thing.
  if (lacksLevel) _remain = 0;
  show(ob_offMask, _remain == 0);
  if (_remain != 0 || !tx_off) return;
  if (lacksLevel) {
    // The box was filled before the level was looked at and would still tell what is left.
    show(limitBox, false);
    tx_off->text = KeyStrings::ReplaceF1(LG::St("L_needs_captain"), std::to_string(sold._needUserLv));
    return;
  }
  std::optional<int> days;  // the market's goods may never come back
  if (!isInMarket) days = daysUntilBack(place(), sold, shopping, gameClock().utcNow());
  const std::string inDays = days ? std::to_string(*days) : "";
  // The first case that fits wins. Without a day of return a pack is the player's for good, and
  // other goods are sold out. With one, 1 or less reads as tomorrow, and 3 is told as a number of
  // days.
  tx_off->text = IAmCardHead                       ? LG::St("L_store_yours") + "<br>" + tx_remain->text
                 : !days && typeName == kGiftPacks ? LG::St("L_store_yours")
                 : !days                           ? LG::St("L_store_soldout")
                 : *days <= 1                      ? LG::St("L_store_tomorrow")
                                                   : KeyStrings::ReplaceF1(LG::St("L_store_indays"), inDays);
}

void UI_StoreHead::SetStoreHeadDoubleMark() {
  if (!ob_doubleMark) return;
  // Asked anew at each refresh, as a use of the doubling or a new day can change the answer. An
  // empty name means that nothing is doubled.
  if (typeName == kDiamondPacks)
    doubleKeyName = doubleUse(offer()._count, ItemsState::me->dic_SaveUse_Count, gameClock().utcNow());
  ob_doubleMark->setActive(!doubleKeyName.empty() && _remain != 0);
  if (doubleKeyName.empty()) return;
  ob_doubleMark->find("tx_title1")->get<Label>()->text = "200%";
  // The name of the use tells the two kinds apart: with "_doubleDay_" in it the second line is the
  // daily text, otherwise that of a first purchase.
  const bool isFirst = doubleKeyName.find("_doubleDay_") == std::string::npos;
  ob_doubleMark->find("tx_title2")->get<Label>()->text =
      LG::St(isFirst ? "L_store_shouc2bei" : "L_store_jinri2bei");
}

}  // namespace game
