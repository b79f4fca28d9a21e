/*
 * Shows the talent cores of the player as items in a grid and keeps the owned counts and the items
 * in step. CreatTalentBook goes through the saved cores once; TalentBookAddMinus then changes one
 * count at a time and makes or removes the item when a core appears or runs out. Both build items
 * with SetTalentBookDetail, which can also make a loose one outside the grid.
 */
#include "features/roster/talent_books.h"

#include "content/bundle_manager.h"
#include "data/save_manager.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "rules/talents.h"
#include "ui/lg.h"
#include "ui/ui_description.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

constexpr int kFragments = 48;  ///< row of the item

}  // namespace

void TalentBooks::CreatTalentBook() {
  for (const auto& [talent, count] : SaveManager::me->dic_HaveTalentBook) {
    SetTalentBookDetail(talent, count, true);
  }
  BundleManager::me->BreakAB();
}

Ref<Object> TalentBooks::SetTalentBookDetail(const std::string& talentKey, int count, bool b_save) {
  SaveManager& save = *SaveManager::me;
  const std::vector<std::string> parts = split(talentKey, '|');
  // The key "12|3" gives row 12 and quality 3. A key without the bar is turned down before
  // anything is copied, so no stray item stays in the grid.
  if (parts.size() < 2) {
    log::error("天赋书的Key错误！" + talentKey);
    return {};
  }
  const Ref<Object> made = world().copy(talentHead, talentBookGrid);
  UI_TalentBookItem& item = *made->get<UI_TalentBookItem>();
  const int line = std::stoi(parts[0]);  // what follows a "=" there doesn't count
  const int quality = std::stoi(parts[1]);
  const TalentDataClass& talent = (*save.dataTalent)[line];
  item._talentLine = line;
  item.qualityID = quality;
  item._typeID = talent._typeID;
  item.talentKey = talentKey;
  item.tx_Title->text = LG::St(talent.name);
  item.tx_Title->color = UIManager::QualityColor(quality);

  if (quality > 1) {
    const int* const level = save.dic_TalentLine_Level.find(line);
    item.tx_level->text = "Lv. " + std::to_string(level ? *level : 1);
    item.tx_Count->text = "x" + std::to_string(count);
    item.im_quality->sprite = UIManager::GetTalentQualityBG(quality);
    item.icon->sprite = talent.icon;
  } else {
    const ItemDataClass& fragments = (*save.dataItemM)[kFragments];
    item.tx_Title->text += LG::L_suipian;
    item.tx_level->text.clear();
    // Fragments show what BreakTalentGetEXP gives for their quality; the count passed in isn't
    // used for them.
    item.tx_Count->text = "x" + std::to_string(BreakTalentGetEXP(quality));
    item.im_quality->tint.a = 0;
    item.icon->sprite = fragments.icon;
    if (const Ref<UI_Description> description = made->getBelow<UI_Description>()) {
      description->des = LG::St(fragments.des);
    }
  }
  item.ResetLockStatus();
  item.im_follow->object().setActive(save.FollowDataHaveMe("talent", line));
  item.status = b_save ? "inTalentBookBag" : "inBag";
  // The copy was made under the grid in either case. One that isn't saved is taken out again, so
  // the caller gets it without a parent and has to place it.
  if (b_save)
    talentBookDic[talentKey] = item;
  else
    made->setParent(nullptr);
  return made;
}

void TalentBooks::TalentBookAddMinus(const std::string& talentKey, bool minus) {
  auto& owned = SaveManager::me->dic_HaveTalentBook;
  int* const count = owned.find(talentKey);
  if (minus && !count) return log::error("无法找到天赋书ID，导致无法减少");
  if (!count) {
    SetTalentBookDetail(talentKey, 1, true);
    owned[talentKey] = 1;
    return;
  }
  *count += minus ? -1 : 1;
  const Ref<UI_TalentBookItem> item = talentBookDic.at(talentKey);
  item->tx_Count->text = std::to_string(*count);
  // From 2 to 1 the item stays. From 1 to 0 it goes, and both maps drop the key, so that a later
  // gain makes a new item.
  if (*count > 0) return;
  item->object().destroy();
  talentBookDic.erase(talentKey);
  owned.erase(talentKey);
}

}  // namespace game
