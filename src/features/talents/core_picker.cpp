#include "features/talents/core_picker.h"

#include <algorithm>

#include "data/state/talents_state.h"
#include "engine/content/description.h"
#include "features/roster/ui_team_edit.h"
#include "features/talents/talent_texts.h"
#include "ui/audio_control.h"
#include "ui/lg.h"
#include "ui/ui_description.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

constexpr int kPlainest = 2;  ///< those of lower qualities are only fragments
constexpr int kChooseSound = 8;

void clear(const Ref<Object>& grid) {
  while (grid->childCount() > 0) {
    const Ref<Object> old = grid->child(0);
    old->setParent(nullptr);
    old->destroy();
  }
}

bool isLocked(const std::string& core) {
  const int* const lock = TalentsState::me->dic_talentID_LockStatus.find(core);
  return lock && *lock == 1;
}

}  // namespace

BEHAVIOUR(CorePicker) {
  FIELD(coreGrid);
  FIELD(slots);
  FIELD(tx_noCore);
}

int qualityOfCore(const std::string& core) {
  return UIManager::StringToIntList(core.substr(core.find('|') + 1)).at(0);
}

void CorePicker::List(int places, const std::function<bool(int row, int quality)>& willDo) {
  places_ = std::size_t(places);
  listed_.clear();
  chosen_.clear();
  for (const auto& [core, count] : TalentsState::me->dic_HaveTalentBook) {
    const int quality = qualityOfCore(core);
    if (count > 0 && quality >= kPlainest && willDo(std::stoi(core), quality)) listed_.push_back(core);
  }
  std::ranges::stable_sort(listed_, std::greater(), qualityOfCore);
  coreGrid->setAnchoredPosition({0, 0});
  showAll();
}

Ref<Object> CorePicker::addIcon(const std::string& core, int count, const Ref<Object>& parent) {
  const Ref<Object> made = UI_TeamEdit::me->SetTalentBookDetail(core, count, false);
  made->setParent(parent, Keep::Local);
  made->setLocalScale(Vec3(1));
  UI_TalentBookItem& icon = *made->get<UI_TalentBookItem>();
  icon.status = "readyForUse";
  icon.button->object().get<UI_Description>()->SetTalentDes(icon._talentLine, talentLevel(icon._talentLine),
                                                            icon.qualityID, core, nullptr);
  return made;
}

void CorePicker::showAll() {
  clear(coreGrid);
  for (const std::string& core : listed_) {
    const int left = TalentsState::me->dic_HaveTalentBook.at(core) - int(std::ranges::count(chosen_, core));
    const Ref<UI_TalentBookItem> icon = addIcon(core, left, coreGrid)->get<UI_TalentBookItem>();
    const bool isOut = left == 0 || isLocked(core);
    UIManager::SetImageGray(*icon->icon, isOut);
    UIManager::SetImageGray(*icon->im_quality, isOut);
    icon->button->onClick.add(*this, [this, core] { choose(core); });
  }
  tx_noCore->setActive(listed_.empty());
  for (std::size_t i = 0; i < slots.size(); ++i) {
    clear(slots[i]);
    slots[i]->parent()->setActive(i < places_);  // with its frame
    if (i >= chosen_.size()) continue;
    const Ref<Object> icon = addIcon(chosen_[i], 1, slots[i]);
    icon->setAnchoredPosition({0, 0});
    icon->get<UI_TalentBookItem>()->tx_Count->text.clear();
    icon->get<UI_TalentBookItem>()->button->onClick.add(*this, [this, i] { takeBack(i); });
  }
  changed();
}

void CorePicker::choose(const std::string& core) {
  const auto refuse = [](const char* term) { UIManager::uiManager->CallPrompt(LG::St(term), kPlainToast); };
  if (isLocked(core)) return refuse("L_islockcanun");
  if (chosen_.size() >= places_) return refuse("L_tip_full");
  if (std::ranges::count(chosen_, core) >= TalentsState::me->dic_HaveTalentBook.at(core)) return;
  chosen_.push_back(core);
  AudioControl::me->GoGUIAudioFormChild(kChooseSound);
  showAll();
}

void CorePicker::takeBack(std::size_t place) {
  if (place >= chosen_.size()) return;
  chosen_.erase(chosen_.begin() + std::ptrdiff_t(place));
  showAll();
}

}  // namespace game
