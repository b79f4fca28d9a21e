/*
 * Breaks up everything of the chosen qualities for one type: weapons, devices or talent cores.
 * CallMe counts what may go into piles_, one pile per quality, and BtnChoose adds up the piles
 * whose toggles are on. BtnToBreak checks the choice, asks for consent where fine qualities are in
 * it and starts CallBreak, which closes the panel, waits for pending changes to be sent and then
 * asks the service. Its answer comes to broken(), which shows the gain, counts anew and refreshes
 * the open bags.
 */
#include "features/forge/ui_once_break.h"

#include <algorithm>

#include "backend/ask.h"
#include "backend/calls/forge.h"
#include "backend/play_fab_manager.h"
#include "data/records/qualities.h"
#include "data/state/talents_state.h"
#include "data/state/weapons_state.h"
#include "data/tables.h"
#include "engine/base/numbers.h"
#include "engine/content/description.h"
#include "features/bag/ui_break.h"
#include "features/roster/ui_team_edit.h"
#include "features/talents/core_icon.h"
#include "features/talents/ui_talent_home.h"
#include "features/weapons/ui_device_bag.h"
#include "features/weapons/ui_weapon_bag.h"
#include "lobby/lobby_manager.h"
#include "rules/dismantling.h"
#include "rules/item_rows.h"
#include "rules/talents.h"
#include "ui/audio_control.h"
#include "ui/box_parts.h"
#include "ui/gained_items.h"
#include "ui/lg.h"
#include "ui/resting_button.h"
#include "ui/sounds.h"
#include "ui/ui_gold_exp_pannel.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_com.h"

namespace game {

namespace {

constexpr int kRest = 6;  ///< seconds

// A key without an entry counts as unlocked; only the value 1 locks.
bool isLocked(const OrderedMap<std::string, int>& locks, const std::string& key) {
  const int* const lock = locks.find(key);
  return lock && *lock == 1;
}

int levelOf(const AttributeMap& attributes) {
  return truncated(attributes.at("level"));
}

}  // namespace

BEHAVIOUR(UI_OnceBreak) {
  FIELD(toggles);
  FIELD(tx_counts);
  FIELD(tx_des);
  FIELD(tx_gives);
  FIELD(im_gives);
  FIELD(btn_goBreak);
  ACTION(CallMe);
  ACTION(BtnClseMe);
  ACTION(BtnChoose);
  ACTION(BtnToBreak);
}

// The count comes first because it decides whether the panel opens at all. The toggles are cleared
// silently, so that BtnChoose runs once at the end rather than for each of them.
void UI_OnceBreak::CallMe(int typeID) {
  CallSetCount(typeID);
  if (_canBreakCount == 0) return UIManager::uiManager->CallPrompt(LG::St("L_break_nothave"), kPlainToast);
  UIManager::uiManager->SetOpenPannel_LastSibling(object());
  AudioControl::me->GoGUIAudioFormChild(sounds::kPanel);
  for (const Ref<Toggle>& toggle : toggles) toggle->setSilently(false);
  CallSetDes(typeID);
  BtnChoose();
}

// Counts on its own and leaves piles_ and _typeID alone, so a button can be updated while the
// panel shows another type.
void UI_OnceBreak::ShowWay(const Ref<Button>& way, int typeID) {
  const bool hasAny = std::ranges::any_of(pilesOf(typeID), [](const Pile& pile) { return pile.count > 0; });
  showReady(way, hasAny, "button secondary");
}

void UI_OnceBreak::CallSetDes(int typeID) {
  // The type is the index here, so the names must keep the order of kWeapons, kDevices and kCores.
  constexpr const char* kNames[] = {"L_wuqi", "L_zhuangzhi", "L_hexin"};
  tx_des->text = KeyStrings::ReplaceF1(LG::St("L_break_selctype"), LG::St(kNames[typeID]));
  im_gives->object().setActive(typeID != kCores);
  if (typeID != kCores)
    im_gives->sprite = (*Tables::me->dataItemM)[typeID == kWeapons ? kScrap : kDeviceOil].icon;
}

void UI_OnceBreak::BtnClseMe() {
  UIManager::uiManager->SetClosePannel(object());
}

// Row 0 is a valid choice, which is why "none" is -1 and callers test for >= 0.
int UI_OnceBreak::chosenTalent() {
  const UI_TalentHome& library = *UI_TalentHome::me;
  return library.b_iAmOpen ? library._selectLine : -1;
}

std::vector<UI_OnceBreak::Pile> UI_OnceBreak::pilesOf(int typeID) const {
  const WeaponsState& weapons = *WeaponsState::me;
  const TalentsState& talents = *TalentsState::me;
  // One pile for each toggle. A quality without a toggle makes at() throw instead of writing past
  // the end.
  std::vector<Pile> piles(toggles.size());
  const auto add = [&piles](const std::string& key, int count, int gives) {
    Pile& pile = piles.at(std::size_t(GetTalentQuality(key)));  // in the same place of all keys
    pile.count += count;
    // The gain is per piece: 3 copies that give 10 each add 3 to the count and 30 to the gain.
    pile.gives += count * gives;
  };

  // Weapons and devices are listed piece by piece, so each key counts as 1. What a weapon gives
  // depends on its quality alone, what a device gives also on its level.
  if (typeID == kWeapons) {
    for (const std::string& key : weapons.list_BagHaveWeapons) {
      if (isLocked(weapons.dic_weaKey_LockStatus, key) || !isPlainWeapon(weapons.dic_WeaKey_Att.at(key)))
        continue;
      add(key, 1, scrapOf(KeyLists::qualityOf(key)));
    }
  } else if (typeID == kDevices) {
    for (const std::string& key : weapons.list_HaveDevice) {
      if (isLocked(weapons.dic_devKey_LockStatus, key)) continue;
      add(key, 1, oilOf(KeyLists::qualityOf(key), levelOf(weapons.dic_DevKey_Att.at(key))));
    }
  } else {
    const int chosen = chosenTalent();
    // Cores are kept as a key with a number of copies, so a whole stack goes into the pile at
    // once. A lock on the key keeps back all its copies.
    for (const auto& [key, count] : talents.dic_HaveTalentBook) {
      const bool isOther = chosen >= 0 && std::stoi(key) != chosen;
      if (isOther || isLocked(talents.dic_talentID_LockStatus, key)) continue;
      add(key, count, BreakTalentGetEXP(GetTalentQuality(key)));
    }
  }
  return piles;
}

// Stores type, talent and piles for the steps that follow; BtnChoose and CallBreak work from
// these. It has to run again whenever the possessions change. A quality with nothing to break
// can't be switched on by the player.
void UI_OnceBreak::CallSetCount(int typeID) {
  _typeID = typeID;
  _selectTalent = chosenTalent();
  piles_ = pilesOf(typeID);
  _canBreakCount = 0;
  for (std::size_t quality = 0; quality < piles_.size(); ++quality) {
    tx_counts[quality]->text = std::to_string(piles_[quality].count);
    toggles[quality]->clickable = piles_[quality].count > 0;
    _canBreakCount += piles_[quality].count;
  }
}

// Works from the stored piles without counting again. With 4 pieces giving 20 in one chosen
// quality and 1 piece giving 15 in another, it shows 5 and 35. With nothing chosen the line of the
// gain is hidden.
void UI_OnceBreak::BtnChoose() {
  Pile chosen;
  for (std::size_t quality = 0; quality < piles_.size(); ++quality) {
    if (!toggles[quality]->isOn()) continue;
    chosen.count += piles_[quality].count;
    chosen.gives += piles_[quality].gives;
  }
  showReady(btn_goBreak, chosen.count > 0, "button danger");
  tx_gives->object().parent()->setActive(chosen.count > 0);
  tx_gives->text = KeyStrings::ReplaceF2(
      KeyStrings::ReplaceF1(LG::St(_typeID == kCores ? "L_break_gives_cores" : "L_break_gives"),
                            std::to_string(chosen.count)),
      std::to_string(chosen.gives));
}

void UI_OnceBreak::BtnToBreak() {
  const auto goes = [this](int quality) { return toggles.at(std::size_t(quality))->isOn(); };
  // Two reasons for an empty choice get different texts: there are pieces but no quality is on, or
  // there is nothing to break.
  if (GetIsOnList().empty()) {
    return UIManager::uiManager->CallPrompt(LG::St(_canBreakCount > 0 ? "L_break_choose" : "L_break_nothave"),
                                            kPlainToast);
  }
  if (!goes(kEpic) && !goes(kLegendary)) return void(start(CallBreak()));
  // With both fine qualities chosen, the legendary text wins. CallBreak starts only from the
  // answer to the question.
  UI_PopCom::me->Ask(LG::St(goes(kLegendary) ? "L_break_tipq4" : "L_break_tipq3"), LG::St("L_fenjie"), *this,
                     [this] { start(CallBreak()); });
}

CloudList UI_OnceBreak::GetIsOnList() const {
  CloudList qualities;
  // The place of a toggle is its quality: with the first and third on, the list is "0", "2".
  for (std::size_t quality = 0; quality < toggles.size(); ++quality) {
    if (toggles[quality]->isOn()) qualities.push_back(std::to_string(quality));
  }
  return qualities;
}

/// The service has to know first what is locked or fitted. Until then the panel may show other things.
Routine UI_OnceBreak::CallBreak() {
  // Copied before the first wait, because the player may open the panel for another type while
  // this routine is suspended, which changes the toggles, _typeID and _selectTalent.
  const CloudList qualities = GetIsOnList();
  const int type = _typeID;
  const std::string talent = std::to_string(_selectTalent);
  BtnClseMe();
  start(restButton(*this, btn_goBreak, kRest, "L_fenjie"));
  UI_TeamEdit::SendChanges();
  // Team changes are sent just above; the request waits until neither these nor a change of locks
  // is still on its way.
  const auto isTold = [] { return !PlayFabManager::me->b_lockChge.sending && !UIManager::toServing; };
  co_await until(isTold);
  const auto over = [this](const calls::BrokenUp& up) { broken(up); };
  const Otherwise otherwise{.doing = LG::St("L_breaking")};
  if (type == kWeapons) ask(calls::WeaponBreakMore{qualities}, *this, over, otherwise);
  if (type == kDevices) ask(calls::DeviceBreakMore{qualities}, *this, over, otherwise);
  // Only cores send a talent along; "-1" stands for no single one chosen.
  if (type == kCores) ask(calls::TalentBreakMore{qualities, talent}, *this, over, otherwise);
}

// The service has the last word on what went, so its count may be 0 although the panel had counted
// some. The toggles are cleared and the piles counted again, since the old ones still hold what
// was just broken up. Only bags that are open are redrawn.
void UI_OnceBreak::broken(const calls::BrokenUp& broken) {
  if (broken.count == 0) UIManager::uiManager->CallPrompt(LG::St("L_break_nothave"), kPlainToast);
  showGained({.items = broken.items}, broken.talentPieces);
  for (const Ref<Toggle>& toggle : toggles) toggle->setSilently(false);
  CallSetCount(_typeID);
  BtnChoose();
  if (UI_WeaponBag::me->iAmOpen) UI_WeaponBag::me->ResetShow();
  if (UI_DeviceBag::me->iAmOpen) UI_DeviceBag::me->ResetShow();
  if (UI_TalentHome::me->b_iAmOpen) UI_TalentHome::me->Refresh();
  UI_Break::me->ToBackBag();
  if (_typeID != kCores) LobbyManager::me->goldExpCom->Show_Exp();
}

}  // namespace game
