#include "features/talents/ui_talent_book_bag.h"

#include <algorithm>

#include "data/state/talents_state.h"
#include "data/tables.h"
#include "engine/content/description.h"
#include "features/roster/ui_team_edit.h"
#include "features/talents/talent_texts.h"
#include "features/talents/ui_talent.h"
#include "ui/audio_control.h"
#include "ui/lg.h"
#include "ui/ui_description.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

constexpr int kKinds = 5, kPressSound = 4;

struct Core {
  std::string key;
  int row, quality, kind;
};

void empty(const Object& grid) {
  for (int i = grid.childCount() - 1; i >= 0; --i) {
    const Ref<Object> old = grid.child(i);
    old->setParent(nullptr);
    old->destroy();
  }
}

}  // namespace

BEHAVIOUR(UI_TalentBookBag) {
  FIELD(dataRecommend);
  FIELD(grid);
  FIELD(readyGrid).optional();
  FIELD(pages);
  FIELD(ts_selectLight);
  FIELD(obj_goGetTalent);
  FIELD(most);
  FIELD(usesUp);
  FIELD(plainest);
}

void UI_TalentBookBag::created() {
  pages->onChange.add(*this, [this](int page) { SelectChoicePannelPage(pageIDs_.at(std::size_t(page))); });
}

void UI_TalentBookBag::fillPages() {
  pageIDs_ = {kAll};
  pages->options = {LG::St("L_core_all")};
  const auto add = [this](int id, const std::string& name) {
    pageIDs_.push_back(id);
    pages->options.push_back(name);
  };
  if (!hero.empty()) add(kRecommended, LG::St("L_core_recommended"));
  for (int kind = 0; kind < kKinds; ++kind) add(kind, LG::St("L_core_kind" + std::to_string(kind)));
  add(kFinestFirst, LG::St("L_core_finest"));
  add(kPlainestFirst, LG::St("L_core_plainest"));
}

void UI_TalentBookBag::OpenMeAndActiveAllBooks() {
  chosen_.clear();
  recommended_.clear();
  if (!hero.empty()) {
    const TankDataClass& row = (*Tables::me->dataTankM)[UIManager::StringToIntList(hero).at(0)];
    for (const int line : UIManager::StringToIntList(row.recomLines)) {
      recommended_.push_back((*dataRecommend)[line]._talentLine);
    }
  }
  fillPages();
  pages->setSilently(0);
  SelectChoicePannelPage(kAll);
  changed();
}

bool UI_TalentBookBag::isRecommended(int talentLine) const {
  return std::ranges::count(recommended_, talentLine) > 0;
}

void UI_TalentBookBag::SelectChoicePannelPage(int id) {
  std::vector<Core> cores;
  for (const auto& [key, count] : TalentsState::me->dic_HaveTalentBook) {
    const int row = std::stoi(key), quality = std::stoi(UIManager::StringToStringList(key).at(1));
    const int kind = (*Tables::me->dataTalent)[row]._typeID;
    const bool isKind = id >= 0 && id < kKinds;
    const bool isShown = id == kRecommended ? isRecommended(row) : !isKind || kind == id;
    if (count > 0 && quality >= plainest && isShown) cores.push_back({key, row, quality, kind});
  }
  std::ranges::stable_sort(cores, [this, id](const Core& a, const Core& b) {
    if (id == kPlainestFirst) return a.quality < b.quality;
    const bool aSuits = isRecommended(a.row), bSuits = isRecommended(b.row);
    return aSuits != bSuits && id != kFinestFirst ? aSuits : a.quality > b.quality;
  });

  ts_selectLight->setParent(object(), Keep::Local);
  ts_selectLight->setActive(false);
  empty(*grid);
  grid->setAnchoredPosition({0, 0});
  for (const Core& core : cores) {
    addTo(grid, core.key)->button->onClick.add(*this, [this, key = core.key] { UpBook(key); });
  }
  obj_goGetTalent->setActive(cores.empty() && id == kAll);
  showCounts();
}

Ref<UI_TalentBookItem> UI_TalentBookBag::addTo(const Ref<Object>& place, const std::string& talentKey) {
  const Ref<Object> made = UI_TeamEdit::me->SetTalentBookDetail(talentKey, 1, false);
  made->setParent(place, Keep::Local);
  made->setLocalScale(Vec3(1));
  UI_TalentBookItem& core = *made->get<UI_TalentBookItem>();
  core.status = "inTalentBookBag";  // holding it explains it
  core.button->object().get<UI_Description>()->SetTalentDes(core._talentLine, talentLevel(core._talentLine),
                                                            core.qualityID, talentKey, nullptr);
  return core;
}

void UI_TalentBookBag::showCounts() {
  for (const Ref<UI_TalentBookItem>& core : grid->allBelow<UI_TalentBookItem>()) {
    const int* const owned = TalentsState::me->dic_HaveTalentBook.find(core->talentKey);
    const auto taken = readyGrid ? std::ranges::count(chosen_, core->talentKey) : 0;
    const int left = (owned ? *owned : 0) - int(taken);
    core->tx_Count->text = "x" + std::to_string(left);
    core->object().setActive(left > 0);
    if (readyGrid || !std::ranges::count(chosen_, core->talentKey)) continue;
    ts_selectLight->setParent(core->button->object(), Keep::Local);
    ts_selectLight->setAnchoredPosition({0, 0});
    ts_selectLight->setActive(true);
  }
}

void UI_TalentBookBag::UpBook(const std::string& talentKey) {
  AudioControl::me->GoGUIAudioFormChild(kPressSound);
  const int* const lock = TalentsState::me->dic_talentID_LockStatus.find(talentKey);
  if (usesUp && lock && *lock == 1) {
    return UIManager::uiManager->CallPrompt(LG::St("L_islockcanun"), kPlainToast);
  }
  if (!readyGrid) {
    chosen_ = {talentKey};
  } else if (int(chosen_.size()) < most) {
    chosen_.push_back(talentKey);
    addTo(readyGrid, talentKey)->button->onClick.add(*this, [this, talentKey] { DownBook(talentKey); });
  } else {
    return;
  }
  showCounts();
  changed();
}

void UI_TalentBookBag::DownBook(const std::string& talentKey) {
  const auto place = std::ranges::find(chosen_, talentKey);
  if (place == chosen_.end()) return;
  chosen_.erase(place);
  for (const Ref<UI_TalentBookItem>& core : readyGrid->allBelow<UI_TalentBookItem>()) {
    if (core->talentKey != talentKey) continue;
    core->object().setParent(nullptr);
    core->object().destroy();
    break;
  }
  showCounts();
  changed();
}

}  // namespace game
