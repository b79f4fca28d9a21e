/*
 * Lets the player pick cores they hold for a number of slots. List filters and sorts them and
 * makes one icon for each; a press there leads to UpBook, a press on a filled slot to DownBook.
 * Both edit chosen_ and then call showAll, which redraws counts and slots and ends with changed().
 * TalentsState is only read, so the choice lives in chosen_ alone.
 */
#include "features/talents/core_picker.h"

#include <algorithm>

#include "backend/client/questions.h"
#include "data/state/talents_state.h"
#include "engine/content/description.h"
#include "features/talents/core_icon.h"
#include "rules/talents.h"
#include "ui/audio_control.h"
#include "ui/filled_list.h"
#include "ui/lg.h"
#include "ui/lookups.h"
#include "ui/sounds.h"

namespace game {

namespace {

constexpr char kStatus[] = "readyForUse";  ///< a press chooses it

// A core without an entry counts as unlocked.
bool B_IsLock(const std::string& core) {
  const int* const lock = TalentsState::me->dic_talentID_LockStatus.find(core);
  return lock && *lock == 1;
}

}  // namespace

BEHAVIOUR(CorePicker) {
  FIELD(coreGrid);
  FIELD(slots);
  FIELD(tx_noCore);
}

void CorePicker::List(int places, const std::function<bool(int row, int quality)>& willDo) {
  places_ = std::size_t(places);
  listed_.clear();
  chosen_.clear();
  for (const auto& [core, count] : TalentsState::me->dic_HaveTalentBook) {
    const int quality = GetTalentQuality(core);
    if (count > 0 && quality >= kPlainestCore && willDo(std::stoi(core), quality)) listed_.push_back(core);
  }
  // Best quality first; stable, so cores of equal quality keep the order of the state.
  std::ranges::stable_sort(listed_, std::greater(), GetTalentQuality);
  coreGrid->setAnchoredPosition({0, 0});
  emptyList(coreGrid);
  for (const std::string& core : listed_) {
    // The count of 0 is a filler that showAll overwrites below.
    SetTalentBookDetail(coreGrid, core, 0, kStatus).button->onClick.add(*this, [this, core] {
      UpBook(core);
    });
  }
  showAll();
}

/// The listed icons stay as long as the list, so that one takes quick presses.
void CorePicker::showAll() {
  for (std::size_t i = 0; i < listed_.size(); ++i) {
    const std::string& core = listed_[i];
    // Three held and two chosen leave "x1".
    const int left = TalentsState::me->dic_HaveTalentBook.at(core) - int(std::ranges::count(chosen_, core));
    // Child i must belong to listed_[i], so the grid is emptied first and filled in the order of
    // that list.
    const UI_TalentBookItem& icon = *coreGrid->child(int(i))->get<UI_TalentBookItem>();
    icon.tx_Count->text = "x" + std::to_string(left);
    const bool isOut = left == 0 || B_IsLock(core);
    Lookups::SetImageGray(*icon.icon, isOut);
    Lookups::SetImageGray(*icon.im_quality, isOut);
  }
  tx_noCore->setActive(listed_.empty());
  for (std::size_t i = 0; i < slots.size(); ++i) {
    emptyList(slots[i]);
    slots[i]->parent()->setActive(i < places_);  // with its frame
    if (i >= chosen_.size()) continue;
    UI_TalentBookItem& icon = SetTalentBookDetail(slots[i], chosen_[i], 1, kStatus);
    icon.object().setAnchoredPosition({0, 0});
    icon.tx_Count->text.clear();
    // The place is bound, not the core, because one core can fill several slots. Places shift
    // after an erase, and rebuilding the slots binds them anew.
    icon.button->onClick.add(*this, [this, i] { DownBook(i); });
  }
  changed();
}

void CorePicker::UpBook(const std::string& core) {
  if (B_IsLock(core)) return showRefusal("L_lockingcanun");
  if (chosen_.size() >= places_) return showRefusal("L_tip_full");
  // When every copy is already chosen the press is ignored without a message.
  if (std::ranges::count(chosen_, core) >= TalentsState::me->dic_HaveTalentBook.at(core)) return;
  chosen_.push_back(core);
  AudioControl::me->GoGUIAudioFormChild(sounds::kFitted);
  showAll();
}

void CorePicker::DownBook(std::size_t place) {
  // A place past the end must not reach erase.
  if (place >= chosen_.size()) return;
  chosen_.erase(chosen_.begin() + std::ptrdiff_t(place));
  showAll();
}

}  // namespace game
