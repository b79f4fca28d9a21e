/*
 * Turns chips into gems at a bench and shows them coming out one by one. The service answers a
 * start with the keys of all the new gems at once: made_ holds them, and shown_ counts how many
 * the player has seen. RunesState then sets the pace, as frame() picks up its flags and raises
 * shown_, while its makingStopped event shows all the gems at once. SetInSaveBox() redraws the
 * panel from these two values after each such change. A new start is refused until the gems have
 * been taken.
 */
#include "features/runes/ui_diamond_build.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "backend/ask.h"
#include "backend/calls/gems.h"
#include "data/state/items_state.h"
#include "data/state/runes_state.h"
#include "data/tables.h"
#include "engine/content/description.h"
#include "features/runes/ui_gem_head.h"
#include "features/runes/ui_rune.h"
#include "rules/gems.h"
#include "ui/audio_control.h"
#include "ui/box_parts.h"
#include "ui/filled_list.h"
#include "ui/item_cell.h"
#include "ui/lg.h"
#include "ui/reward_cells.h"
#include "ui/sounds.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_show_item.h"

namespace game {

namespace {

/// Rows of the items, with how many there are.
std::vector<std::pair<int, int>> ownedChips() {
  std::vector<std::pair<int, int>> chips;
  const auto& items = *Tables::me->dataItemM;
  for (int row = 0; row < items.Count(); ++row) {
    // A kind may have no entry or a count of zero; both mean that the player has none.
    const int* const count = ItemsState::me->dic_HaveItems.find(row);
    if (items[row].type == ItemType::gemChip && count && *count > 0) chips.emplace_back(row, *count);
  }
  return chips;
}

}  // namespace

int chipsForAGem() {
  // Row 0 stands for "none", as it does in _itemLine. Rows come in rising order and a later one
  // overwrites an earlier one, so the highest wins: if a gem takes 10 chips, 25 in row 40 and 6 in
  // row 41 give 40.
  int finest = 0;
  for (const auto& [row, count] : ownedChips()) {
    if (count >= gemChipsOf((*Tables::me->dataItemM)[row].id).count) finest = row;
  }
  return finest;
}

BEHAVIOUR(UI_DiamondBuild) {
  FIELD(gridReady);
  FIELD(tx_ReadyNoGem);
  FIELD(tx_BuildingTipGem);
  FIELD(gridText);
  FIELD(startButton);
  FIELD(makingPanel);
  FIELD(takeAllButton);
  FIELD(gridSave);
  FIELD(tx_noMade);
  ACTION(ButtonInSet);
  ACTION(ButtonExitSet);
  ACTION(StartMake);
  ACTION(ButtonTakeAll);
}

void UI_DiamondBuild::created() {
  OnlyOne::created();
  RunesState::makingStopped.add(*this, [this] {
    shown_ = made_.size();
    SetInSaveBox();
  });
}

void UI_DiamondBuild::ButtonInSet() {
  UI_GemChoice::me->status = "inDiamondSave";
  UIManager::uiManager->SetOpenPannel_LastSibling(object());
  AudioControl::me->GoGUIAudioFormChild(sounds::kPanel);
  const std::vector<std::pair<int, int>> chips = ownedChips();
  _itemLine = chipsForAGem();
  // When no kind is enough for a gem, the last one owned is chosen all the same, so that the panel
  // can show how many there are against how many it takes.
  if (_itemLine == 0 && !chips.empty()) _itemLine = chips.back().first;
  SetInSaveBox();
  if (wasAsked_) return;
  ask(calls::LoadCanMakeGemSave{}, *this, [this](const std::vector<std::string>& gems) {
    // Set only by an answer, so a request that got none is made again at the next opening.
    wasAsked_ = true;
    made_ = gems;
    shown_ = made_.size();
    SetInSaveBox();
  });
}

void UI_DiamondBuild::ButtonExitSet() {
  UI_GemChoice::me->status = "InRune";
  UIManager::uiManager->SetClosePannel(object());
  UI_Rune::me->Refresh();
}

void UI_DiamondBuild::showChips() {
  const auto& items = *Tables::me->dataItemM;
  const std::vector<std::pair<int, int>> chips = ownedChips();
  fillList(gridReady, gridReady->child(0), chips.size(), [&](const Object& cell, std::size_t i) {
    const auto [row, count] = chips[i];
    cell.find("im_icon")->get<Image>()->sprite = items[row].icon;
    cell.find("tx_count")->get<Label>()->text = groupedDigits(count);
    cell.find("tx_title")->get<Label>()->text = LG::St(items[row].name);
    cell.find("chosen")->setActive(row == _itemLine);
    cell.get<Button>()->onClick.set(*this, [this, row = row] {
      _itemLine = row;
      showChips();
    });
  });
  tx_ReadyNoGem->setActive(chips.empty());
  ShowMakingDes();
}

void UI_DiamondBuild::ShowMakingDes() {
  gridText->text = tx_BuildingTipGem->text = "";
  showReady(startButton, false);
  if (_itemLine == 0) return;
  const GemChips needs = gemChipsOf((*Tables::me->dataItemM)[_itemLine].id);
  // Whole division: 25 chips at 10 a gem make 2 gems, and the other 5 add nothing.
  const int owned = ItemsState::me->dic_HaveItems[_itemLine], gems = owned / needs.count;
  showReady(startButton, gems > 0);
  tx_BuildingTipGem->text = groupedDigits(owned) + " / " + std::to_string(needs.count);
  tx_BuildingTipGem->color = gems > 0 ? Lookups::color_white : Lookups::color_red;
  if (gems == 0) {
    gridText->text = LG::St("L_gem_nochips");
    return;
  }
  const std::string levels =
      KeyStrings::ReplaceF3(KeyStrings::ReplaceF2(LG::St("L_gem_makes"), std::to_string(needs.level)),
                            std::to_string(needs.level + 1));
  gridText->text = levels + "<br>" + KeyStrings::ReplaceF1(LG::St("L_gem_fromall"), groupedDigits(gems));
}

// One of three controls shows: start while made_ is empty, the bar while shown_ is below its size,
// and otherwise the button that takes all. With 3 of 8 gems shown the bar stands at 0.375; made_
// can't be empty there, so nothing is divided by zero.
void UI_DiamondBuild::SetInSaveBox() {
  const bool isMaking = shown_ < made_.size();
  startButton->object().setActive(made_.empty());
  makingPanel->object().setActive(isMaking);
  takeAllButton->object().setActive(!made_.empty() && !isMaking);
  if (isMaking) makingPanel->set(float(shown_) / float(made_.size()));
  tx_noMade->setActive(made_.empty());
  UI_GemHead::CreatGemAntSetStatus(gridSave, {made_.begin(), made_.begin() + std::ptrdiff_t(shown_)},
                                   "inDiamondSave");
  showChips();
}

void UI_DiamondBuild::StartMake() {
  const std::string refusal = _itemLine == 0 ? "L_gem_nonein" : !made_.empty() ? "L_gem_takefirst" : "";
  if (!refusal.empty()) return showRefusal(refusal);
  AudioControl::me->GoGUIAudioFormChild(sounds::kStart);
  ask(calls::StartMakeDiamond{_itemLine, ItemsState::me->dic_HaveItems[_itemLine]}, *this,
      [this](const std::vector<std::string>& gems) {
        made_ = gems;
        shown_ = 0;
        SetInSaveBox();
        // RunesState gets the keys before it begins, and shown_ is back at 0 by then, so its first
        // flag counts from the start.
        RunesState::me->list_CanMakeGemSave = gems;
        RunesState::me->StartMakingDiamond();
      });
}

void UI_DiamondBuild::frame() {
  RunesState& runes = *RunesState::me;
  // Each flag is cleared as it is read, so that one signal moves the count once. An end outranks a
  // single gem and shows the rest.
  const bool appeared = std::exchange(runes.makingGem, false), ended = std::exchange(runes.makingEnd, false);
  if (!appeared && !ended) return;
  shown_ = ended ? made_.size() : std::min(shown_ + 1, made_.size());
  SetInSaveBox();
}

void UI_DiamondBuild::ButtonTakeAll() {
  ask(calls::GetAllMakedGems{}, *this, [this] {
    // Emptied only in the answer, so a refusal leaves the gems on the bench. The pop-up needs the
    // keys after that, hence the copy.
    const std::vector<std::string> taken = std::exchange(made_, {});
    shown_ = 0;
    SetInSaveBox();
    UI_PopShowItem::me->CallItemShowCom(rewardsIn(Rewards{.gems = taken}), "", LG::St("L_queding"));
  });
}

}  // namespace game
