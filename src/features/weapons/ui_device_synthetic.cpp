/*
 * Runs the bench where devices of one quality are merged into one. Presses in the list and in the
 * places change ready_, and ResetShow then draws both anew from ready_ and WeaponsState, so ready_
 * alone tells what is placed. BtnDevSysnthetic checks the choice and starts merge(), which sends
 * the keys to the service; the reply reaches showMerged, which empties the places. While merging_
 * runs, presses that would change the choice or close the page are ignored.
 */
#include "features/weapons/ui_device_synthetic.h"

#include <algorithm>

#include "backend/ask.h"
#include "backend/calls/forge.h"
#include "data/state/weapons_state.h"
#include "data/tables.h"
#include "engine/base/finally.h"
#include "engine/base/numbers.h"
#include "engine/content/description.h"
#include "features/roster/ui_team_edit.h"
#include "features/runes/ui_diamond_synthetic.h"
#include "features/social/ui_chat_barrage.h"
#include "features/weapons/ui_device_bag.h"
#include "features/weapons/ui_device_head.h"
#include "rules/dismantling.h"
#include "ui/audio_control.h"
#include "ui/box_parts.h"
#include "ui/filled_list.h"
#include "ui/lg.h"
#include "ui/sounds.h"
#include "ui/ui_effect_manager.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_com.h"

namespace game {

namespace {

constexpr int kWorkingEffect = 0;
// The effect is asked for much longer than the wait of 1 second, so it is merge() that ends it,
// not its own time.
constexpr float kWork = 1, kKept = 99;  ///< seconds

}  // namespace

BEHAVIOUR(UI_DeviceSynthetic) {
  FIELD(slots);
  FIELD(synBagGrid);
  FIELD(obj_tip);
  FIELD(tx_tip);
  FIELD(tx_hold);
  FIELD(tx_becomes);
  FIELD(btn_merge);
  ACTION(PageToMeSet);
  ACTION(BtnReadyDeviceBackBag);
  ACTION(BtnDevSysnthetic);
}

// Each opening starts with free places and no new device. Both are cleared before ResetShow, which
// reads them.
void UI_DeviceSynthetic::PageToMeSet() {
  ready_.clear();
  newest_.clear();
  UIManager::uiManager->SetOpenPannel_LastSibling(object());
  AudioControl::me->GoGUIAudioFormChild(sounds::kPanel);
  synBagGrid->setAnchoredPosition({0, 0});
  ResetShow();
}

// The bag below is drawn again when it is open, since merging changes which devices there are.
void UI_DeviceSynthetic::BtnReadyDeviceBackBag() {
  if (merging_.running()) return;
  UIManager::uiManager->SetClosePannel(object());
  if (UI_DeviceBag::me->iAmOpen) UI_DeviceBag::me->ResetShow();
}

void UI_DeviceSynthetic::ResetShow() {
  std::vector<std::string> devices;
  for (const std::string& key : WeaponsState::me->list_HaveDevice) {
    const bool isReady = std::ranges::count(ready_, key) > 0;
    // The level is cut to a whole number, so 1.9 still counts as 1 and 2 doesn't. Devices in a
    // place are left out, so that none can be chosen twice.
    if (!isReady && truncated(WeaponsState::me->dic_DevKey_Att.at(key).at("level")) <= 1)
      devices.push_back(key);
  }
  // Lowest quality first; devices of the same quality keep their order from list_HaveDevice.
  std::ranges::stable_sort(devices, {}, KeyLists::qualityOf);
  const auto newest = std::ranges::find(devices, newest_);
  // Brings the newest to the front and leaves the order of the others: a, b, c with b as the
  // newest becomes b, a, c.
  if (newest != devices.end()) std::rotate(devices.begin(), newest, newest + 1);

  const Ref<Object> icon = UI_DeviceBag::me->headDeviceCach->object();
  fillList(synBagGrid, icon, devices.size(), [&](const Object& cell, std::size_t i) {
    UI_DeviceHead& head = *cell.get<UI_DeviceHead>();
    head.status = DevicePlace::synBag;
    head.ShowDevice(devices[i]);
    head.ToOpen();
    head.redPoint->setActive(head.devKey == newest_);
  });
  // The places are filled without gaps. When the second of three devices is taken back, the third
  // moves into its place and the third place is hidden.
  for (std::size_t place = 0; place < slots.size(); ++place) {
    slots[place]->object().setActive(place < ready_.size());
    if (place >= ready_.size()) continue;
    slots[place]->status = DevicePlace::readySyn;
    slots[place]->ShowDevice(ready_[place]);
    world().ui().showsAnother(slots[place]->object());
  }
  obj_tip->setActive(ready_.empty());
  tx_hold->setActive(!ready_.empty() || !devices.empty());
  ShowTalentTipsRefresh();
}

// True for no devices as well: all_of doesn't call the test then, so ready_[0] isn't read.
bool UI_DeviceSynthetic::B_SameQuality() const {
  return std::ranges::all_of(ready_, [this](const std::string& key) {
    return KeyLists::qualityOf(key) == KeyLists::qualityOf(ready_[0]);
  });
}

void UI_DeviceSynthetic::ShowTalentTipsRefresh() {
  const bool isFull = int(ready_.size()) == kMergedDevices, isSame = B_SameQuality();
  showReady(btn_merge, isFull && isSame);
  // Emptied first, because the two early returns below would otherwise leave the text of an
  // earlier choice.
  tx_becomes->text = "";
  if (!isSame) {
    tx_tip->text = LG::St("L_tip_needsameq");
    tx_tip->color = Lookups::color_red;
    return;
  }
  tx_tip->text = isFull ? LG::St("L_tip_cansyn")
                        : std::to_string(ready_.size()) + " / " + std::to_string(kMergedDevices);
  tx_tip->color = isFull ? Lookups::color_green : Lookups::color_white;
  // From here on ready_[0] is needed.
  if (ready_.empty()) return;
  const int quality = mergedQuality(KeyLists::qualityOf(ready_[0]));
  tx_becomes->text = KeyStrings::ReplaceF1(
      LG::St("L_device_becomes"), Lookups::QualityName(quality, Lookups::TalentQualityName(quality)));
}

void UI_DeviceSynthetic::UpToSyn(const std::string& devKey) {
  const int* const lock = WeaponsState::me->dic_devKey_LockStatus.find(devKey);
  if (merging_.running()) return;
  // A device without an entry has a null lock and counts as unlocked.
  if (lock && *lock == 1) return showRefusal("L_islockcanun");
  if (int(ready_.size()) >= kMergedDevices) return showRefusal("L_tip_full");
  ready_.push_back(devKey);
  ResetShow();
}

void UI_DeviceSynthetic::DownToSynBag(const std::string& devKey) {
  if (merging_.running()) return;
  std::erase(ready_, devKey);
  ResetShow();
}

void UI_DeviceSynthetic::BtnDevSysnthetic() {
  if (merging_.running()) return;
  if (int(ready_.size()) < kMergedDevices) return showRefusal("L_tip_countno");
  if (!B_SameQuality()) return showRefusal("L_tip_qualityno");
  const int quality = KeyLists::qualityOf(ready_[0]);
  // Where merging yields a higher quality it starts at once. At a quality that merging can't
  // raise, the player is asked first, and the merge starts from the answer.
  if (mergedQuality(quality) > quality) {
    merging_ = start(merge());
  } else {
    UI_PopCom::me->Ask(LG::St("L_device_legendary"), LG::St("L_device_merge_go"), *this,
                       [this] { merging_ = start(merge()); });
  }
}

Routine UI_DeviceSynthetic::merge() {
  UIManager::uiManager->ShowCanvasFreezeMask();
  // Takes off the mask and the effects when the routine is left, so neither has to be undone at a
  // certain step below.
  const Finally over(*this, [] {
    UIManager::uiManager->HideCanvasFreezeMask();
    UIEffectManager::me->DestroyAllUIEffect();
  });
  AudioControl::me->GoGUIAudioFormChild(sounds::kWorking);
  for (const Ref<UI_DeviceHead>& slot : slots) {
    UIEffectManager::me->CallUIEffectFrmChild(kWorkingEffect, slot->object(), kKept);
  }
  UI_TeamEdit::SendChanges();  // the service has to know them first
  // Reads five places by index, which is why BtnDevSysnthetic refuses to start with fewer than
  // kMergedDevices.
  const calls::DeviceSynthetic call{ready_[0], ready_[1], ready_[2], ready_[3], ready_[4]};
  co_await seconds(kWork);
  ask(call, *this, [this](const Rewards& merged) { showMerged(merged.devices.at(0)); });
}

void UI_DeviceSynthetic::showMerged(const std::string& devKey) {
  // Set before ResetShow, which puts this device first and gives it the red dot. ready_ is emptied
  // before it too, or the merged devices would be drawn in their places again.
  newest_ = devKey;
  ready_.clear();
  ResetShow();
  AudioControl::me->GoGUIAudioFormChild(sounds::kMerged);
  UI_DiamondSynthetic::me->CallSysntheticEffect();
  UI_ChatBarrage::me->TellMade(2, devKey);
  // The first number of the key is the row in dataDeviceM, the second the quality.
  const std::vector<int> parts = KeyLists::StringToIntList(devKey);
  const std::string name = LG::St((*Tables::me->dataDeviceM)[parts.at(0)].name);
  UIManager::uiManager->CallPrompt(LG::St("L_chenggonghecheng") + Lookups::QualityName(parts.at(1), name),
                                   kStrongToast);
}

}  // namespace game
