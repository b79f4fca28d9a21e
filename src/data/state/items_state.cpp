/*
 * Changes item counts in memory and tells listeners of each change, and keeps two small ledgers on
 * this computer. Both public setters end in SetItemType, which works out the real difference
 * before it raises itemsChanged. Tutorial pages go to the preferences and followed rows to the
 * save file; SaveManager reads both back once the tables are whole.
 */
#include "data/state/items_state.h"

#include <array>

#include "content/bundle_manager.h"
#include "data/save_manager.h"
#include "data/tables.h"
#include "engine/base/log.h"
#include "engine/io/stores.h"
#include "rules/drops.h"
#include "rules/reward_tracks.h"

namespace game {

namespace {

constexpr char kFollowed[] = "dicFollow_Type_Lines";
constexpr int kTutorialPages = 9;

std::string pageKey(int page) {
  return "NewGameInfo" + std::to_string(page);
}

}  // namespace

void ItemsState::SetItemToLocal(int itemLine, int count, bool add, bool redPoint) {
  SetItemType(itemLine, count, add, redPoint, true);
}

void ItemsState::SetItemToLocalNoTip(int itemLine, int count, bool add, bool redPoint) {
  SetItemType(itemLine, count, add, redPoint, false);
}

void ItemsState::SetItemType(int itemLine, int count, bool add, bool redPoint, bool b_needShowTip) {
  int difference = count;
  // Adding creates the entry if needed, while removing needs one that exists.
  if (add) {
    dic_HaveItems[itemLine] += count;
  } else if (int* held = dic_HaveItems.find(itemLine)) {
    // The difference is what really goes: with 3 held and 5 to remove it is max(-2, 0) - 3 = -3,
    // so 0 remain and listeners hear of -3.
    difference = std::max(*held - count, 0) - *held;
    *held += difference;
  } else {
    log::error("要删除的物品在本地dic中无法找到");
    return;
  }
  // Only an addition above 0 can be news; a removal isn't, whatever the caller asked for.
  itemsChanged({itemLine, difference, add && count > 0 && b_needShowTip, redPoint});
}

std::vector<int>& ItemsState::overRewardList(int track) {
  // The place in this array is the track's number, so its order must match the numbering of the
  // tracks. A number outside it, negative ones included, makes at() throw.
  constexpr std::array<std::vector<int> ItemsState::*, kRewardTracks> kLists{
      &ItemsState::overStarRewardList,     &ItemsState::overChongTuCountRewardList,
      &ItemsState::overJiJinRewardList,    &ItemsState::overBuildCountRewardList,
      &ItemsState::overOpenBoxRewardList,  &ItemsState::overUseMoneyRewardList,
      &ItemsState::overTalentUpRewardList, &ItemsState::overTalentWashRewardList,
      &ItemsState::overRuneUpRewardList,   &ItemsState::overUseDiamondRewardList};
  return this->*kLists.at(std::size_t(track));
}

void ItemsState::FixItemZero() {
  // Runs on SaveManager because this record is a plain struct that can't start routines.
  SaveManager::me->start(FixItemZeroIE());
}

Routine ItemsState::FixItemZeroIE() {
  co_await until([] { return BundleManager::b_getlocalDataOver && Tables::me->dataItemM; });
  const int rows = Tables::me->dataItemM->Count();
  for (int line = 0; line < rows; ++line) dic_HaveItems[line];  // enters 0 where there is nothing
}

bool ItemsState::B_ItemIsFirstItem(const std::vector<int>& code) {
  // The size is tested first because the mark is the third number; shorter codes count as ordinary
  // drops.
  return code.size() >= 3 && isSpecialDrop(code[2]);
}

void ItemsState::SaveNewGameInfoOver(int pageID) {
  // The page number itself is the stored value, so LoadNewGameInfoOver can take any value above 0
  // as a page seen.
  world().stores().preferences.set(pageKey(pageID), pageID);
  if (!std::ranges::count(newGameInfoOver, pageID)) newGameInfoOver.push_back(pageID);
}

void ItemsState::LoadNewGameInfoOver() {
  // Appends without a look for duplicates, so it belongs before any page is saved; AwakeSet calls
  // it once.
  for (int page = 1; page <= kTutorialPages; ++page) {
    const int seen = world().stores().preferences.get<int>(pageKey(page));
    if (seen > 0) newGameInfoOver.push_back(seen);
  }
}

void ItemsState::SaveFollowData(const std::string& type, int line, bool add) {
  // Nothing to change means no write to the file. It also keeps the removal of an unknown type
  // from entering an empty list for it.
  if (FollowDataHaveMe(type, line) == add) return;
  std::vector<int>& lines = dicFollow_Type_Lines[type];
  if (add) {
    lines.push_back(line);
  } else {
    std::erase(lines, line);
  }
  // The whole map is stored under one key, so each change writes the lines of every type.
  world().stores().saveFile.set(kFollowed, dicFollow_Type_Lines);
}

void ItemsState::LoadFollowData() {
  const Store& file = world().stores().saveFile;
  if (file.has(kFollowed)) dicFollow_Type_Lines = file.get<decltype(dicFollow_Type_Lines)>(kFollowed);
}

bool ItemsState::FollowDataHaveMe(const std::string& type, int line) const {
  // Uses find because a question must not add an entry for the type.
  const std::vector<int>* lines = dicFollow_Type_Lines.find(type);
  return lines && std::ranges::count(*lines, line);
}

}  // namespace game
