/*
 * Lets the player pick loose talent cores and sends them to the service, which answers with the
 * experience gained. Presses are counted in dic_key_count, and both the cores left and the
 * expected yield are worked out from it, while TalentsState is only read. ToBackBag clears the
 * choice and draws the lists anew; it runs on opening, after a break and after a refusal.
 * Cloud_Sysnthetic carries out the break and hands over its result through gained_.
 */
#include "features/bag/ui_break.h"

#include <algorithm>
#include <set>

#include "backend/ask.h"
#include "backend/calls/days.h"
#include "backend/play_fab_manager.h"
#include "data/state/talents_state.h"
#include "data/tables.h"
#include "engine/base/finally.h"
#include "engine/base/value_in.h"
#include "engine/content/description.h"
#include "features/runes/ui_diamond_synthetic.h"
#include "features/talents/core_icon.h"
#include "rules/talents.h"
#include "ui/audio_control.h"
#include "ui/box_parts.h"
#include "ui/filled_list.h"
#include "ui/gained_items.h"
#include "ui/item_cell.h"
#include "ui/lg.h"
#include "ui/sounds.h"
#include "ui/ui_effect_manager.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

constexpr int kShards = 48;      ///< whose picture stands for experience
constexpr float kBreakTime = 1;  ///< seconds
constexpr int kYieldEffect = 4;
// Different talents in one break, not cores.
constexpr std::size_t kMostTalents = 10;

/// Keys of those that aren't locked, the plainest first.
std::vector<std::string> looseCores() {
  const TalentsState& player = *TalentsState::me;
  std::vector<std::string> keys;
  for (const auto& [key, count] : player.dic_HaveTalentBook) {
    // Only the status 1 holds a core back.
    if (count > 0 && valueIn(player.dic_talentID_LockStatus, key) != 1) keys.push_back(key);
  }
  // Stable, so cores of equal quality keep the order in which the player's map has them.
  std::ranges::stable_sort(keys, {}, GetTalentQuality);
  return keys;
}

}  // namespace

BEHAVIOUR(UI_Break) {
  FIELD(bookGrid);
  FIELD(getShowGrid);
  FIELD(obj_tip);
  FIELD(obj_none);
  FIELD(btn_canCel);
  FIELD(btn_break);
  FIELD(ef_breaking);
  ACTION(BtnOpenSet);
  ACTION(BtnCloseSet);
  ACTION(ToBackBag);
  ACTION(BtnGoBreak);
}

void UI_Break::BtnOpenSet() {
  // Checked before the panel opens, so that it doesn't come up empty.
  if (looseCores().empty()) {
    return UIManager::uiManager->CallPrompt(LG::St("L_break_nothave"), kPlainToast);
  }
  UIManager::uiManager->SetOpenPannel_LastSibling(object());
  bookGrid->setAnchoredPosition({0, 0});
  ToBackBag();
}

void UI_Break::BtnCloseSet() {
  dic_key_count.clear();
  UIManager::uiManager->SetClosePannel(object());
}

void UI_Break::ToBackBag() {
  // Must come first: ShowCanGetRefresh reads these counts. The list is built with the full counts,
  // so showLeft isn't needed here.
  dic_key_count.clear();
  listCores();
  ShowCanGetRefresh();
}

void UI_Break::listCores() {
  const std::vector<std::string> keys = looseCores();
  emptyList(bookGrid);
  for (const std::string& key : keys) {
    const UI_TalentBookItem& core =
        SetTalentBookDetail(bookGrid, key, TalentsState::me->dic_HaveTalentBook.at(key), "inBreak");
    // Captures the key by value, because `keys` is gone when the press comes.
    core.button->onClick.add(*this, [this, key] { choose(key); });
  }
  obj_none->setActive(keys.empty());
}

/// The icons stay in their places: each takes quick presses, and none slides under them.
void UI_Break::showLeft() {
  for (const Ref<UI_TalentBookItem>& core : bookGrid->allBelow<UI_TalentBookItem>()) {
    const std::string& key = core->talentKey;
    // With 5 held and 2 chosen the icon says x3. At 0 it turns grey but keeps its place.
    const int left = TalentsState::me->dic_HaveTalentBook.at(key) - valueIn(dic_key_count, key);
    core->tx_Count->text = "x" + std::to_string(left);
    Lookups::SetImageGray(*core->icon, left == 0);
    Lookups::SetImageGray(*core->im_quality, left == 0);
  }
}

void UI_Break::choose(const std::string& key) {
  // A core whose whole stock is chosen ignores further presses.
  if (valueIn(dic_key_count, key) >= TalentsState::me->dic_HaveTalentBook.at(key)) return;
  std::set<int> talents;
  // `std::stoi` reads just the number at the start of the key, and the set drops repeats, so cores
  // of one talent in several qualities count once.
  for (const auto& [chosen, count] : dic_key_count) talents.insert(std::stoi(chosen));
  if (talents.size() >= kMostTalents) {
    return UIManager::uiManager->CallPrompt(LG::St("L_tltbreakmaxcount"), kStrongToast);
  }
  ++dic_key_count[key];
  showLeft();
  ShowCanGetRefresh(std::stoi(key));
}

void UI_Break::ShowCanGetRefresh(int added) {
  OrderedMap<int, int> yield;
  for (const auto& [key, count] : dic_key_count) {
    // Qualities of one talent add up in one cell: two cores worth 10 and one worth 30 would give
    // 10 * 2 + 30 = 50.
    yield[std::stoi(key)] += BreakTalentGetEXP(GetTalentQuality(key)) * count;
  }
  int place = 0;
  for (const auto& [talent, experience] : yield) {
    // The limit in choose keeps this to kMostTalents cells, which the grid has to provide; cells
    // beyond the yield are hidden below.
    const Ref<Object> cell = getShowGrid->child(place++);
    cell->setActive(true);
    showItem(*cell, kShards, experience);
    cell->find("tx_title")->get<Label>()->text = LG::St((*Tables::me->dataTalent)[talent].name);
    // The default of -1 matches no talent, so a cleared or reopened page plays no effect.
    if (talent == added) UIEffectManager::me->CallUIEffectFrmChild(kYieldEffect, cell, 0.5f);
  }
  while (place < getShowGrid->childCount()) getShowGrid->child(place++)->setActive(false);
  obj_tip->setActive(yield.empty());
  btn_canCel->object().setActive(!yield.empty());
  showReady(btn_break, !yield.empty(), "button danger");
}

void UI_Break::BtnGoBreak() {
  // A second press during a break would send the same cores again.
  if (breaking_.running()) return;
  if (dic_key_count.empty()) {
    return UIManager::uiManager->CallPrompt(LG::St("L_tip_selbreakitem"), kPlainToast);
  }
  breaking_ = start(Cloud_Sysnthetic());
}

/// Nothing can be pressed until it is over.
Routine UI_Break::Cloud_Sysnthetic() {
  UIManager::uiManager->ShowCanvasFreezeMask();
  ef_breaking->setActive(true);
  // Lives in the routine's frame, so the mask and the effect go away at the normal end and also
  // when a refusal stops the routine.
  const Finally over(*this, [this] {
    ef_breaking->setActive(false);
    UIManager::uiManager->HideCanvasFreezeMask();
  });
  AudioControl::me->GoGUIAudioFormChild(sounds::kWorking);
  PlayFabManager::me->sendUnsaved();  // the service has to know which cores are locked
  calls::Break call;
  // One entry for each key, as key:count; three of the key "12" become "12:3".
  for (const auto& [key, count] : dic_key_count) call.rc_keyArr.push_back(key + ':' + std::to_string(count));
  // Otherwise the answer to an earlier break would end the wait below at once.
  gained_.reset();
  ask(call, *this, [this](const OrderedMap<int, int>& gained) { gained_ = gained; },
      {.refused = [this](const std::string& term) {
        // Without this the routine would wait for gained_ forever, since a refusal leaves it
        // empty.
        breaking_.stop();
        ToBackBag();
        showRefusal(term);
      }});
  // The effect gets its full time however quick the service is: an answer after 0.3 seconds is
  // shown at 1, one after 2.5 seconds at about 2.5.
  co_await seconds(kBreakTime);
  const auto isAnswered = [this] { return gained_.has_value(); };
  co_await until(isAnswered);
  ToBackBag();
  showGained({}, *gained_);
  UI_DiamondSynthetic::me->CallSysntheticEffect();
}

}  // namespace game
