/*
 * Binds the columns of items, store offers and sign-in gifts to their records. Where the meaning
 * of a cell depends on another cell of its row, a CheckedByRow object checks it with the whole
 * record at hand. The checks return an empty string when nothing is wrong, else the text of the
 * mistake.
 */
#include "data/records/items.h"

#include <stdexcept>

#include "data/records/reward_checks.h"
#include "engine/base/numbers.h"
#include "engine/base/text.h"
#include "engine/content/record.h"
#include "rules/gems.h"
#include "rules/store.h"

namespace game {

static std::string mistakeInChips(const std::string& id) {
  try {
    // The result is not needed: the call is made for the exception it throws on a malformed id,
    // whose text becomes the mistake.
    gemChipsOf(id);
    return "";
  } catch (const std::invalid_argument& wrong) {
    return wrong.what();
  }
}

/// The minutes of a blueprint's job, or the level that a refining weapon counts as.
static std::string mistakeInNumber(const std::string& id) {
  int number = 0;
  // Zero and negative numbers are refused as well as text, so "20" passes and "0" does not.
  if (parseNumber(id, number) && number > 0) return "";
  return '"' + id + "\" is no number: expected one such as 20";
}

static std::string mistakeInContents(const ItemDataClass& item) {
  // The type decides how id is read, so a new item type whose id is not a list of rewards needs a
  // case of its own here.
  switch (item.type) {
    case ItemType::gemChip:
      return mistakeInChips(item.id);
    case ItemType::bprint:
    case ItemType::bprintHigh:
    case ItemType::weaponDog:
      return mistakeInNumber(item.id);
    case ItemType::timeBox:
      return mistakeInItems(item.id);  // the opened case and its minutes
    default:
      return mistakeInRewards(item.id);
  }
}
static const CheckedByRow<ItemDataClass> checkedContents("id", mistakeInContents);

RECORD(ItemDataClass) {
  FIELD(name).term();
  FIELD(des).term();
  FIELD(icon);
  FIELD(type);
  FIELD(quality);
  FIELD(id);
  FIELD(idTips);
  FIELD(getWay);
  FIELD(_useWay);
  FIELD(tip);
  FIELD(tip_des);
}

static bool isPack(const StoreItemDataClass& offer) {
  return offer.giftPackType != GfitPackType::no;
}
static std::string mistakeInGoods(const StoreItemDataClass& offer) {
  // The pack test comes first: for a pack, _line is a row of DataPack whatever its type says.
  const char* const table = isPack(offer)                         ? "DataPack"
                            : offer.type == StoreItemType::weapon ? "DataWeapon(Cloud)"
                            : offer.type == StoreItemType::talent ? "DataTalent(Cloud)"
                                                                  : "DataItem(Cloud)";
  return missingRow(table, offer._line);
}
static const CheckedByRow<StoreItemDataClass> checkedGoods("_line", mistakeInGoods);
/// Packs of a chain have their place there; cards say what they bring each day.
static std::string mistakeInLinkage(const StoreItemDataClass& offer) {
  // Offers that are no packs hold the items of each day here, not a place in a chain.
  if (!isPack(offer)) return mistakeInItems(offer.linkageID);
  if (offer.giftPackType != GfitPackType::linkagePack || offer.linkageID.empty() || offer.linkageID == "0")
    return "";
  const std::vector<std::string> parts = split(offer.linkageID, '=');
  int place = 0;
  // "smith=1" splits into a chain name and a number and passes; "smith", "=1" and "smith=one" are
  // reported. The place is parsed only to see that it is a number.
  if (parts.size() == 2 && !parts[0].empty() && parseNumber(parts[1], place)) return "";
  return '"' + offer.linkageID + "\" is no place in a chain: expected one such as smith=1";
}
static const CheckedByRow<StoreItemDataClass> checkedLinkage("linkageID", mistakeInLinkage);
static const CheckedByRow<StoreItemDataClass> checkedPrice("_needItem", [](const auto& offer) {
  // kPriceInUnits marks a price in units and is not a row, so it must skip the look-up.
  return offer._needItem == kPriceInUnits ? "" : missingRow("DataItem(Cloud)", offer._needItem);
});

RECORD(StoreItemDataClass) {
  FIELD(name).term();
  FIELD(des).term();
  FIELD(playfabID);
  FIELD(type);
  FIELD(_line);
  FIELD(_count);
  FIELD(quality);
  FIELD(_needItem);
  FIELD(_needCount);
  FIELD(_needUserLv);
  FIELD(_buyLimit);
  FIELD(giftPackType);
  FIELD(_refreshNeedDay);
  FIELD(linkageID);
  FIELD(_prop);
  FIELD(tip);
  FIELD(tip_des);
}

RECORD(DailyPackageDataClass) {
  FIELD(name).term();
  // Columns day1_itemLine to day7_itemLine fill packs[0] to packs[6].
  for (int n = 0; n < 7; ++n) FIELD_AS("day" + std::to_string(n + 1) + "_itemLine", packs[n]).row("DataPack");
  FIELD(tip);
  FIELD(startDay);
  FIELD(endDay);
}

}  // namespace game
