/*
 * Runs the panel on which a player pays gold and ink for a proposed weapon entry and then takes it
 * or keeps the old one. CallMe copies the weapon from the detail panel, and SelectSet marks the
 * entry at stake; the requests and the comparison read selectWeaKey, selectAttName and _selectID
 * from there. The proposal comes back from the service as text, is shown beside the old entry on
 * checkPannel, and ends in closeProposal whichever way the player decides. One that was left
 * undecided is put up again when the panel is next opened for that weapon.
 */
#include "features/weapons/ui_weapon_entry_change.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "backend/ask.h"
#include "backend/calls/workshop.h"
#include "data/account/account.h"
#include "data/state/items_state.h"
#include "data/state/weapons_state.h"
#include "data/tables.h"
#include "engine/base/finally.h"
#include "engine/base/palette.h"
#include "engine/base/text.h"
#include "engine/base/value_in.h"
#include "engine/content/description.h"
#include "engine/ui/canvas.h"
#include "features/roster/ui_team_edit.h"
#include "features/weapons/ui_weapon_edit.h"
#include "features/weapons/weapon_growth.h"
#include "features/weapons/weapon_texts.h"
#include "lobby/lobby_manager.h"
#include "rules/item_rows.h"
#include "rules/weapon_entries.h"
#include "ui/audio_control.h"
#include "ui/box_parts.h"
#include "ui/item_cell.h"
#include "ui/lg.h"
#include "ui/resting_button.h"
#include "ui/sounds.h"
#include "ui/ui_effect_manager.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_com.h"

namespace game {

namespace {

constexpr int kRest = 4;  ///< seconds
constexpr int kNewEntryEffect = 11;

// Exactly the price is enough; being one short of either gold or ink blocks the rewrite.
bool canPay() {
  return owned(kGold) >= kRewriteGold && owned(kInk) >= kRewriteInk;
}

/// Refining replaces none.
std::vector<PossibleEntry> GetCanGetEntryList(const std::string& weaKey, int place,
                                              const std::string& replaced) {
  // The key's first number is the row in the weapon table, its second the quality.
  const std::vector<int> key = KeyLists::StringToIntList(weaKey);
  const WeaponDataClass& weapon = (*Tables::me->dataWeaponM)[key.at(0)];
  const AttributeMap& attributes = WeaponsState::me->dic_WeaKey_Att.at(weaKey);
  const WeaponEntryDataClassObject& entries = *UI_WeaponEntryChange::me->DataEntry;
  // An empty name asks for refining: the place is ignored then, and the undecided proposal takes
  // part in the search instead.
  if (replaced.empty()) {
    return possibleRefinings(weapon, key.at(1), attributes, undecidedOf(weaKey), entries);
  }
  return possibleEntries(weapon, key.at(1), attributes, place, replaced, entries);
}

}  // namespace

BEHAVIOUR(UI_WeaponEntryChange) {
  FIELD(DataEntry);
  FIELD(grid);
  FIELD(im_head);
  FIELD(im_Quality);
  FIELD(tx_WeaName);
  FIELD(tx_needItem1);
  FIELD(tx_needItem2);
  FIELD(btn_goChange);
  FIELD(ef_doing);
  FIELD(checkPannel);
  FIELD(tx_checkedEntry);
  FIELD(tx_oldEntry);
  FIELD(sc_checkedEntry);
  FIELD(sc_oldEntry);
  FIELD(canGetShowPannel);
  FIELD(canGetGrid);
  ACTION(BtnCleseMe);
  ACTION(Btn_Cloud_GetNewEntry);
  ACTION(Btn_Cloud_ChangeNewEntry);
  ACTION(BtnPopCancleNewEntry);
  ACTION(BtnShowCanGet);
  ACTION(BtnCloseCanGetShowSet);
}

void UI_WeaponEntryChange::CallMe() {
  const UI_WeaponEdit& detail = *LobbyManager::me->ui_WeaponEdit;
  // SelectSet(0) below reads the first entry with at(), which throws on an empty list, so a weapon
  // without entries is turned away here, before the panel changes.
  if (entriesOf(WeaponsState::me->dic_WeaKey_Att.at(detail.selectWeaKey)).empty()) {
    return UIManager::uiManager->CallPrompt(LG::St("L_entry_nocanuse"), kPlainToast);
  }
  selectWeaKey = detail.selectWeaKey;
  im_head->sprite = detail.weaponIcon->sprite;
  im_Quality->sprite = detail.weaponBigQualityBG->sprite;
  tx_WeaName->text = detail.tx_title->text;
  tx_WeaName->color = detail.tx_title->color;
  UIManager::uiManager->SetOpenPannel_LastSibling(object());
  // Closed first, so that a proposal for the weapon shown before doesn't stay; showUndecided opens
  // it again if this weapon has one.
  UIManager::uiManager->SetChildClosePannel(checkPannel);
  AudioControl::me->GoGUIAudioFormChild(sounds::kBench);
  // Comes before showUndecided, which may return early and then leaves the first entry selected.
  SelectSet(0);
  showUndecided();
}

void UI_WeaponEntryChange::showUndecided() {
  const EntryProposal paid = undecidedOf(selectWeaKey);
  if (paid.name.empty()) return;
  const std::vector<std::string> entries = entriesOf(WeaponsState::me->dic_WeaKey_Att.at(selectWeaKey));
  const auto replaced = std::ranges::find(entries, paid.replaces);
  // The entry that was to be replaced may not be among the weapon's entries; the first one then
  // stays selected and no proposal is shown.
  if (replaced == entries.end()) return;
  // The distance from the start is the place: the third entry gives 2. It has to be selected
  // before the next call, which takes the old side of the comparison from the selection.
  SelectSet(int(replaced - entries.begin()));
  OverSet_GoChangeEntry(paid.name, paid.value);
}

void UI_WeaponEntryChange::BtnCleseMe() {
  UIManager::uiManager->SetClosePannel(object());
}

void UI_WeaponEntryChange::ShowProGress(Slider& bar, int place, const std::string& replaced,
                                        const std::string& entry, float value) const {
  const std::vector<PossibleEntry> can = GetCanGetEntryList(selectWeaKey, place, replaced);
  const auto kind = std::ranges::find(can, raisedBy(entry), &PossibleEntry::type);
  // A kind that isn't among the possible ones has no range to be measured in, so its bar is full.
  bar.set(kind == can.end() ? 1 : entryStrength(*kind, value));
}

void UI_WeaponEntryChange::showEntries() {
  const AttributeMap& weapon = WeaponsState::me->dic_WeaKey_Att.at(selectWeaKey);
  const std::vector<std::string> entries = entriesOf(weapon);
  const int heroLevel = WeaponTexts::levelOfCarrier(selectWeaKey);
  while (grid->childCount() < int(entries.size())) world().copy(grid->child(0), grid);
  // Rows are added but not removed: if four were made for one weapon and the next has three
  // entries, the row at place 3 is hidden.
  for (int place = 0; place < grid->childCount(); ++place) {
    const Ref<Object> row = grid->child(place);
    row->setActive(place < int(entries.size()));
    if (!row->activeSelf()) continue;
    const std::string& entry = entries[std::size_t(place)];
    row->child("text")->get<Label>()->text = WeaponTexts::gain(entry, weapon.at(entry), heroLevel);
    // The entry is passed twice, as the one that goes and the one that is measured, so its bar
    // tells how good it is among all that could stand in its place.
    ShowProGress(*row->child("sc_progress")->get<Slider>(), place, entry, entry, weapon.at(entry));
    row->child("chosen")->setActive(place == _selectID);
    // The place is captured by value, so each row keeps its own number after the loop has moved
    // on.
    row->get<Button>()->onClick.set(*this, [this, place] { SelectSet(place); });
  }
}

void UI_WeaponEntryChange::SelectSet(int place) {
  _selectID = place;
  // Read from the attributes at every call, so calling it again with the same place after a
  // rewrite picks up the name that stands there by then.
  selectAttName = entriesOf(WeaponsState::me->dic_WeaKey_Att.at(selectWeaKey)).at(std::size_t(place));
  showCost(*tx_needItem1, kGold, kRewriteGold);
  showCost(*tx_needItem2, kInk, kRewriteInk);
  showReady(btn_goChange, canPay());
  showEntries();
}

void UI_WeaponEntryChange::Btn_Cloud_GetNewEntry() {
  if (!canPay()) return UIManager::uiManager->CallPrompt(LG::St("L_needitemno"), kPlainToast);
  UI_TeamEdit::SendChanges();  // the service has to know them first
  // The entry goes out both by name and by place, the place as text: the third one is sent as "2".
  ask(calls::WeaponEntryChange_GetOne{selectWeaKey, selectAttName, std::to_string(_selectID)}, *this,
      [this](const std::string& entry) { start(showNewEntry(entry)); });
}

// The text is taken by value because the routine still needs it after its first wait, when the
// caller's reference may be gone.
Routine UI_WeaponEntryChange::showNewEntry(std::string entry) {
  co_await CallEffect();
  // A reply such as "name|12.5" gives the name and 12.5. Without the bar at(1) throws, and without
  // a number stof does.
  const std::vector<std::string> nameAndValue = split(entry, '|');
  AudioControl::me->GoGUIAudioFormChild(sounds::kMerged);
  OverSet_GoChangeEntry(nameAndValue.at(0), std::stof(nameAndValue.at(1)));
}

Routine UI_WeaponEntryChange::CallEffect() {
  constexpr float kWork = 0.4f;
  // With the comparison closed, the effect strikes the selected row; with a proposal already on
  // show, it strikes that one, since a further try replaces it.
  const Object& replaced = isHidden(*checkPannel) ? *grid->child(_selectID) : tx_checkedEntry->object();
  UIManager::uiManager->ShowCanvasFreezeMask();
  AudioControl::me->GoGUIAudioFormChild(sounds::kWorking);
  ef_doing->setPosition(replaced.position());
  ef_doing->setActive(true);
  // Takes back the effect and the mask together when the routine ends; a mask left up would keep
  // the whole screen blocked.
  const Finally over(*this, [this] {
    ef_doing->setActive(false);
    UIManager::uiManager->HideCanvasFreezeMask();
  });
  co_await realSeconds(kWork);
}

void UI_WeaponEntryChange::OverSet_GoChangeEntry(const std::string& entry, float value) {
  const float old = WeaponsState::me->dic_WeaKey_Att.at(selectWeaKey).at(selectAttName);
  const int heroLevel = WeaponTexts::levelOfCarrier(selectWeaKey);
  tx_checkedEntry->text = WeaponTexts::gain(entry, value, heroLevel);
  // Both bars are measured with the same place and the same replaced entry, so their lengths can
  // be compared.
  ShowProGress(*sc_checkedEntry, _selectID, selectAttName, entry, value);
  tx_oldEntry->text = WeaponTexts::gain(selectAttName, old, heroLevel);
  ShowProGress(*sc_oldEntry, _selectID, selectAttName, selectAttName, old);
  // Draws the costs and the button again from what the player owns now. It comes before the rest
  // below, because it sets the look of the same button.
  SelectSet(_selectID);
  UIManager::uiManager->SetChildOpenPannel(checkPannel);
  // A further proposal can arrive while the last rest still runs; two routines would then work on
  // one button.
  resting_.stop();
  resting_ = start(restButton(*this, btn_goChange, kRest, "L_weapon_propose"));
}

void UI_WeaponEntryChange::Btn_Cloud_ChangeNewEntry() {
  // The proposal itself isn't sent: the request names only the weapon and the entry to give up.
  ask(calls::WeaponEntryChange_SetNewEntry{selectWeaKey, selectAttName}, *this,
      [this] { OverSet_WeaponEntryChange_SetNewEntry(); });
}

void UI_WeaponEntryChange::OverSet_WeaponEntryChange_SetNewEntry() {
  AudioControl::me->GoGUIAudioFormChild(sounds::kFitted);
  closeProposal();
  // The selected place now holds another entry, so selectAttName has to be read again before the
  // next request uses it.
  SelectSet(_selectID);
  UIEffectManager::me->CallUIEffectFrmChild(kNewEntryEffect, grid->child(_selectID), 1);
}

void UI_WeaponEntryChange::BtnPopCancleNewEntry() {
  // Giving up a proposal needs a second yes, while taking one goes straight to the service.
  UI_PopCom::me->Ask(LG::St("L_entry_fangqi"), LG::St("L_queding"), *this, [this] { CancleNewEntry(); });
}

void UI_WeaponEntryChange::CancleNewEntry() {
  ask(calls::WeaponEntryChange_KeepOld{selectWeaKey}, *this, [this] { closeProposal(); });
}

/// A weapon of the highest level gets no other one.
void UI_WeaponEntryChange::closeProposal() {
  UIManager::uiManager->SetChildClosePannel(checkPannel);
  const Ref<UI_WeaponEdit> detail = LobbyManager::me->ui_WeaponEdit;
  // Done for either decision, so the detail panel beneath shows the weapon as it is now.
  detail->CallAndResetWeaponEdit(detail->selectWeaCom, true);
  if (!whyNotRewritten(selectWeaKey).empty()) BtnCleseMe();
}

void UI_WeaponEntryChange::BtnShowCanGet() {
  ShowCanGetEntrys(selectWeaKey, _selectID, selectAttName);
}

void UI_WeaponEntryChange::ShowCanGetEntrys(const std::string& weaKey, int place,
                                            const std::string& replaced) {
  std::vector<WeaponLine> lines;
  const int heroLevel = WeaponTexts::levelOfCarrier(weaKey);
  for (const PossibleEntry& entry : GetCanGetEntryList(weaKey, place, replaced)) {
    // A kind without skills makes one line with its lowest and highest value; a kind with three
    // skills makes three lines and no range.
    if (entry.skills.empty()) {
      lines.push_back({.text = WeaponTexts::ReturnAttCNName(entry.type),
                       .value = WeaponTexts::FloatFix(entry.type, entry.lowest) + " - " +
                                WeaponTexts::FloatFix(entry.type, entry.highest),
                       .color = Color::hex(palette::kAccent)});
    }
    for (const int skill : entry.skills) {
      lines.push_back({.text = WeaponTexts::GetEntryAttDes("skill", float(skill), heroLevel),
                       .color = Color::hex(0xC8A279)});
    }
  }
  WeaponTexts::show(*canGetGrid, lines);
  UIManager::uiManager->SetOpenPannel_LastSibling(canGetShowPannel);
}

void UI_WeaponEntryChange::BtnCloseCanGetShowSet() {
  UIManager::uiManager->SetClosePannel(canGetShowPannel);
}

}  // namespace game
