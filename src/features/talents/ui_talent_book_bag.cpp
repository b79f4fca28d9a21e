/*
 * Lists the player's talent cores for a hero, by page, and keeps track of the chosen one.
 * OpenMeAndActiveAllBooks needs hero to be set: it works out the recommended talents, builds the
 * pages and picks the first one. Each page change or Refresh ends in SelectChoicePannelPage, which
 * filters, sorts and rebuilds the icons, then fires changed. Choosing an icon only moves the light
 * and fires changed, without a rebuild.
 */
#include "features/talents/ui_talent_book_bag.h"

#include <algorithm>

#include "data/state/talents_state.h"
#include "data/tables.h"
#include "engine/content/description.h"
#include "engine/ui/ui.h"
#include "features/talents/core_icon.h"
#include "features/talents/ui_talent.h"
#include "rules/key_lists.h"
#include "rules/talents.h"
#include "ui/audio_control.h"
#include "ui/filled_list.h"
#include "ui/lg.h"
#include "ui/sounds.h"
#include "ui/ui_description.h"

namespace game {

namespace {

// Kinds use their own number as page ID, so this has to stay below the IDs of the special pages.
constexpr int kKinds = 5;

// One stack of equal cores with its key already taken apart, so that sorting need not parse it
// again.
struct Core {
  std::string key;
  int row, quality, kind;
};

}  // namespace

BEHAVIOUR(UI_TalentBookBag) {
  FIELD(dataRecommend);
  FIELD(grid);
  FIELD(pages);
  FIELD(ts_selectLight);
  FIELD(obj_goGetTalent);
}

void UI_TalentBookBag::created() {
  // The drop-down reports a position, which pageIDs_ turns into the page's ID.
  pages->onChange.add(*this, [this](int page) { SelectChoicePannelPage(pageIDs_.at(std::size_t(page))); });
}

// IDs and options have to grow together, since a position in one stands for the same position in
// the other. The IDs run -1, 101, 0 to 4, 98, 99, so kind 2 is at position 4.
void UI_TalentBookBag::fillPages() {
  pageIDs_ = {kAll};
  pages->options = {LG::St("L_core_all")};
  const auto add = [this](int id, const std::string& name) {
    pageIDs_.push_back(id);
    pages->options.push_back(name);
  };
  add(kRecommended, LG::St("L_core_recommended"));
  for (int kind = 0; kind < kKinds; ++kind) add(kind, LG::St("L_core_kind" + std::to_string(kind)));
  add(kFinestFirst, LG::St("L_core_finest"));
  add(kPlainestFirst, LG::St("L_core_plainest"));
}

void UI_TalentBookBag::OpenMeAndActiveAllBooks() {
  recommended_.clear();
  const TankDataClass& row = (*Tables::me->dataTankM)[KeyLists::StringToIntList(hero).at(0)];
  for (const int line : KeyLists::StringToIntList(row.recomLines))
    recommended_.push_back((*dataRecommend)[line]._talentLine);
  fillPages();
  const auto* const carried = TalentsState::me->dic_ChKey_TalentID_QualityID.find(hero);
  // The recommended page is worth opening only for a core that the player has, that is of
  // sufficient quality and whose talent the hero doesn't carry yet.
  const bool hasSuitable = std::ranges::any_of(TalentsState::me->dic_HaveTalentBook, [&](const auto& core) {
    const int talent = std::stoi(core.first);
    return core.second > 0 && GetTalentQuality(core.first) >= kPlainestCore && isRecommended(talent) &&
           !(carried && carriesTalent(*carried, talent));
  });
  // Set silently because Refresh lists the page right after; the change handler would build it a
  // second time.
  pages->setSilently(hasSuitable ? int(std::ranges::find(pageIDs_, kRecommended) - pageIDs_.begin()) : 0);
  Refresh();
}

void UI_TalentBookBag::Refresh() {
  selectTalentBook.clear();
  SelectChoicePannelPage(pageIDs_.at(std::size_t(pages->value())));
}

bool UI_TalentBookBag::isRecommended(int talentLine) const {
  return std::ranges::count(recommended_, talentLine) > 0;
}

void UI_TalentBookBag::SelectChoicePannelPage(int id) {
  std::vector<Core> cores;
  for (const auto& [key, count] : TalentsState::me->dic_HaveTalentBook) {
    const int row = std::stoi(key), quality = GetTalentQuality(key);
    const int kind = (*Tables::me->dataTalent)[row]._typeID;
    const bool isKind = id >= 0 && id < kKinds;
    // Only the recommended page and the kinds filter by talent. The IDs -1, 98 and 99 let
    // everything through and differ in the order alone.
    const bool isShown = id == kRecommended ? isRecommended(row) : !isKind || kind == id;
    if (count > 0 && quality >= kPlainestCore && isShown) cores.push_back({key, row, quality, kind});
  }
  // Suitable cores come first, then the higher quality: a suitable one of quality 3 stands before
  // another of quality 5. On the finest-first page quality alone counts and the 5 leads. The sort
  // is stable, so equal cores keep their stored order.
  std::ranges::stable_sort(cores, [this, id](const Core& a, const Core& b) {
    if (id == kPlainestFirst) return a.quality < b.quality;
    const bool aSuits = isRecommended(a.row), bSuits = isRecommended(b.row);
    return aSuits != bSuits && id != kFinestFirst ? aSuits : a.quality > b.quality;
  });

  // The light may sit inside an icon of the old list. It is moved out before the grid is emptied,
  // or it would go with that icon.
  ts_selectLight->setParent(object(), Keep::Local);
  emptyList(grid);
  grid->setAnchoredPosition({0, 0});
  for (const Core& core : cores) {
    const int count = TalentsState::me->dic_HaveTalentBook.at(core.key);
    const Ref<Button> icon = SetTalentBookDetail(grid, core.key, count, "inTalentBookBag").button;
    // The key is copied into the handler, since the list of cores ends with this call.
    icon->onClick.add(*this, [this, key = core.key] { Choose(key); });
    icon->object().get<UI_Description>()->b_lock = true;  // the panel itself explains the chosen one
  }
  obj_goGetTalent->setActive(cores.empty());
  // A choice that the new page doesn't list is dropped before the light is placed and listeners
  // are told.
  if (std::ranges::count(cores, selectTalentBook, &Core::key) == 0) selectTalentBook.clear();
  SelectLightIn();
  changed();
}

void UI_TalentBookBag::ShowPageOf(int talentLine) {
  const auto isIt = [talentLine](const Ref<UI_TalentBookItem>& core) {
    return core->_talentLine == talentLine;
  };
  const bool hasIt = std::ranges::any_of(TalentsState::me->dic_HaveTalentBook, [&](const auto& core) {
    return core.second > 0 && GetTalentQuality(core.first) >= kPlainestCore &&
           std::stoi(core.first) == talentLine;
  });
  // Does nothing if the player has no such core or the page already shows it, so the page isn't
  // changed without need.
  if (!hasIt || std::ranges::any_of(grid->allBelow<UI_TalentBookItem>(), isIt)) return;
  const int kind = (*Tables::me->dataTalent)[talentLine]._typeID;
  // Not silent this time: the change handler has to list the new page.
  pages->set(int(std::ranges::find(pageIDs_, kind) - pageIDs_.begin()));
  world().ui().layOut();  // they can be pressed at once
}

void UI_TalentBookBag::SelectLightIn() {
  // Off first, so that it stays hidden when nothing is chosen or no icon has the key.
  ts_selectLight->setActive(false);
  for (const Ref<UI_TalentBookItem>& core : grid->allBelow<UI_TalentBookItem>()) {
    if (core->talentKey != selectTalentBook) continue;
    ts_selectLight->setParent(core->button->object(), Keep::Local);
    ts_selectLight->setAnchoredPosition({0, 0});
    ts_selectLight->setActive(true);
  }
}

void UI_TalentBookBag::Choose(const std::string& talentKey) {
  selectTalentBook = talentKey;
  SelectLightIn();
  AudioControl::me->GoGUIAudioFormChild(sounds::kHint);
  changed();
}

}  // namespace game
