/*
 * Lets the player choose gems to feed to another gem, previews the outcome and asks the backend to
 * carry it out. CallMe begins with an empty choice; each click changes list_dogGems, and
 * ResetExpAndLevel works out the whole preview from that list and selectKey. Btn_Cloud_LevelUp
 * starts the request, and LevelUp_OverSet takes over the new key from the answer and rebuilds the
 * panel. While the panel is open it holds UI_GemChoice's status, which BtnCleseMe gives back.
 */
#include "features/runes/ui_rune_level_up.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "backend/ask.h"
#include "backend/calls/gems.h"
#include "data/state/runes_state.h"
#include "data/tables.h"
#include "engine/content/description.h"
#include "features/runes/page_saving.h"
#include "features/runes/ui_gem_head.h"
#include "features/runes/ui_rune.h"
#include "ui/audio_control.h"
#include "ui/box_parts.h"
#include "ui/filled_list.h"
#include "ui/lg.h"
#include "ui/sounds.h"
#include "ui/ui_effect_manager.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

constexpr int kRisenEffect = 2;
constexpr int kSteps = 10;      ///< of the bar
// Ten steps of 0.02 seconds let the bar run for about 0.2 seconds, however much experience is
// added.
constexpr float kStep = 0.02f;  ///< seconds

GemLevel gemOf(const std::string& key) {
  // The key must be in dic_GemKey_Exp: at throws for a gem that is not there.
  return {UI_Rune::GetGemLevel(key), RunesState::me->dic_GemKey_Exp.at(key)};
}

/// What a gem gives now, and what it will give.
void ShowAttChange(const Ref<Object>& grid, const std::string& key, int fromLevel, int toLevel) {
  const GemKey gem = gemKeyOf(key);
  const auto& kinds = *Tables::me->dataGemAddSetM;
  const auto gains = [&](int level) -> const AttributeMap& {
    // The row of gains depends on kind and level, so the key for the wanted level is built first
    // and its row taken from that.
    return RunesState::me->dataGemDic.at(gemKeyOf(GetGemAddSetDataGemLvID(kinds, gem.kind, level)).row);
  };
  const AttributeMap &now = gains(fromLevel), &then = gains(toLevel);
  std::vector<std::string> names;
  // Goes by the later level, so an attribute that only starts there gets a line too.
  for (const auto& [name, value] : then) {
    if (value != 0) names.push_back(name);
  }
  fillList(grid, grid->child(0), names.size(), [&](const Object& line, std::size_t i) {
    const std::string before = RunesState::me->GetGemDes(names[i], now);
    const std::string after = RunesState::me->GetGemDes(names[i], then);
    const std::size_t end = before.find(": ");
    line.find("name")->get<Label>()->text = before.substr(0, end);
    // Both texts begin with the same name, so one position cuts both. "Armor: 12" and "Armor: 15"
    // become "12  »  15"; equal texts show the value once, without an arrow.
    line.find("value")->get<Label>()->text =
        before.substr(end + 2) + (before == after ? "" : "  »  <color=confirm>" + after.substr(end + 2));
  });
}

}  // namespace

BEHAVIOUR(UI_Rune_LevelUp) {
  FIELD(im_head);
  FIELD(im_mark);
  FIELD(tx_WeaName);
  FIELD(tx_weaLevel);
  FIELD(tx_newLevel);
  FIELD(tx_allExp);
  FIELD(tx_progressExp);
  FIELD(scro_expProgress);
  FIELD(attGrid);
  FIELD(btn_levelUp);
  FIELD(grid);
  FIELD(obj_noFood);
  FIELD(tx_selectCout);
  FIELD(btn_sorts);
  FIELD(toggle_quality);
  FIELD(ts_showLevelUpOver);
  FIELD(attGrid_result);
  FIELD(tx_resultLevel);
  ACTION(BtnCleseMe);
  ACTION(BtnCloseResult);
  ACTION(SetWeaChoicePannelPage);
  ACTION(BtnPageQuality);
  ACTION(Btn_Cloud_LevelUp);
}

GemLevel UI_Rune_LevelUp::gem() const {
  return gemOf(selectKey);
}

int UI_Rune_LevelUp::NowWeaponHeapExp() const {
  GemLevel now = gem();
  if (now.level >= kHighestGemLevel) now.experience = 0;  // nothing can come of it
  // Puts the gem on the scale of the bar, where SetProgressOver feeds the whole sum to a fresh
  // GemLevel. The part for level 1 is taken off because that level is the start of the scale.
  return GetWeaGiveExp(now) - GemLevelUpNeedExp(1);
}

int UI_Rune_LevelUp::_inputExp() const {
  int experience = 0;
  for (const std::string& key : list_dogGems) experience += GetWeaGiveExp(gemOf(key));
  return experience;
}

void UI_Rune_LevelUp::CallMe(const std::string& gemKey) {
  // The status is saved only on the first call. A second call while open would save "inLevelUp"
  // itself, and closing could no longer restore what was there before.
  if (!b_iAmOpen) oldStatus = std::exchange(UI_GemChoice::me->status, "inLevelUp");
  b_iAmOpen = true;
  UIManager::uiManager->SetOpenPannel_LastSibling(object());
  UIManager::uiManager->SetChildClosePannel(ts_showLevelUpOver);
  AudioControl::me->GoGUIAudioFormChild(sounds::kBench);
  selectKey = gemKey;
  list_dogGems.clear();
  // Needs the new selectKey. The bar starts at the gem's own value, so the first ResetExpAndLevel
  // draws it at once instead of running over from the previous gem.
  _saveHeapExp = NowWeaponHeapExp();
  // Set before the page is built, because showFood reads the toggle to place the feeding gems.
  toggle_quality->setSilently(true);
  SetWeaChoicePannelPage(0);
}

void UI_Rune_LevelUp::BtnCleseMe() {
  co_ani.stop();
  b_iAmOpen = false;
  UI_GemChoice::me->status = oldStatus;
  UIManager::uiManager->SetClosePannel(object());
  // The panel can also be opened from the bag, so the rune panel is refreshed only if it is open.
  if (UI_Rune::me->b_iAmOpen) UI_Rune::me->Refresh();
}

void UI_Rune_LevelUp::BtnCloseResult() {
  UIManager::uiManager->SetChildClosePannel(ts_showLevelUpOver);
}

void UI_Rune_LevelUp::SetWeaChoicePannelPage(int order) {
  _selectPageID = order;
  for (std::size_t i = 0; i < btn_sorts.size(); ++i) {
    btn_sorts[i]->object().get<Image>()->shape = int(i) == order ? "tab on" : "tab";
  }
  // The choice in list_dogGems survives a change of order; showFood marks the chosen icons again
  // in the new list.
  showFood();
  grid->setAnchoredPosition({0, 0});
  ResetExpAndLevel();
}

void UI_Rune_LevelUp::BtnPageQuality(bool b_lowToHith) {
  std::vector<Ref<UI_GemHead>> icons = grid->allBelow<UI_GemHead>(false);
  // Keeps the order among the moved icons. With feeding gems A and B in A x B, moving B and then A
  // to the front gives A B x; without the reversal it would be B A x.
  if (b_lowToHith) std::ranges::reverse(icons);  // the first one comes to the front last
  for (const Ref<UI_GemHead>& icon : icons) {
    if (gemKeyOf(icon->key).kind != kFeedingGem) continue;
    b_lowToHith ? icon->object().setFirstSibling() : icon->object().setLastSibling();
  }
}

void UI_Rune_LevelUp::showFood() {
  std::vector<std::string> food = UI_Rune::gems(true, _selectPageID == 1);
  // The gem that rises must not be offered as its own food.
  std::erase(food, selectKey);
  UI_GemHead::CreatGemAntSetStatus(grid, food, "inLevelUp");
  BtnPageQuality(toggle_quality->isOn());
  for (const Ref<UI_GemHead>& icon : grid->allBelow<UI_GemHead>(false)) showChosen(*icon);
  obj_noFood->setActive(food.empty());
}

void UI_Rune_LevelUp::showChosen(const UI_GemHead& icon) const {
  icon.selecMeOBJ->setActive(std::ranges::count(list_dogGems, icon.key) > 0);
  icon.tx_eatMeExp->text = "+" + std::to_string(GetWeaGiveExp(gemOf(icon.key))) + "EXP";
}

void UI_Rune_LevelUp::ClickMeToLevelUp(const Ref<UI_GemHead>& icon) {
  // A click on a chosen gem takes it out again, which is allowed even when the limits below are
  // reached.
  const bool wasChosen = std::erase(list_dogGems, icon->key) > 0;
  if (!wasChosen) {
    const bool isFull = int(list_dogGems.size()) >= kMostGemsFed;
    // Tests what the earlier choices already reach, without the clicked gem. So the gem that
    // carries the level to the highest is still accepted, and only the next one is refused.
    if (isFull || feedGem(gem(), _inputExp()).level >= kHighestGemLevel) {
      return UIManager::uiManager->CallPrompt(LG::St(isFull ? "L_wufaxzgengduo" : "L_levelisfullnotup"),
                                              kPlainToast);
    }
    list_dogGems.push_back(icon->key);
  }
  showChosen(*icon);
  ResetExpAndLevel();
}

void UI_Rune_LevelUp::ResetExpAndLevel() {
  const GemKey key = gemKeyOf(selectKey);
  const GemLevel now = gem();
  const int experience = _inputExp();
  const GemLevel then = feedGem(now, experience);
  im_head->sprite = (*Tables::me->dataGemM)[key.row].icon;
  im_mark->sprite = (*Tables::me->dataSetM)[key.sets[0]].icon;
  // Row 0 means the gem has no first set, so its mark is hidden.
  im_mark->object().setActive(key.sets[0] > 0);
  tx_WeaName->text = LG::St((*Tables::me->dataGemAddSetM)[key.kind].name);
  tx_weaLevel->text = LG::St("L_level") + std::to_string(now.level);
  tx_newLevel->text = then.level > now.level ? "» " + std::to_string(then.level) : "";
  tx_allExp->text =
      list_dogGems.empty() ? "" : LG::St("L_zongjingyan") + " <color=confirm>+" + std::to_string(experience);
  tx_selectCout->text = std::to_string(list_dogGems.size()) + " / " + std::to_string(kMostGemsFed);
  showReady(btn_levelUp, !list_dogGems.empty());
  ShowAttChange(attGrid, selectKey, now.level, then.level);

  co_ani.stop();
  // Starts from _saveHeapExp, the value last drawn, so a click during a run continues from where
  // the bar is. The old routine is stopped first, or two would write to the bar by turns.
  co_ani = start(CallProgressAni(_saveHeapExp, NowWeaponHeapExp() + experience));
}

Routine UI_Rune_LevelUp::CallProgressAni(int from, int to) {
  // Without a difference it begins at the last step, which draws the bar once.
  for (int step = from == to ? kSteps : 1; step <= kSteps; ++step) {
    // From 100 to 150, step 1 shows 105 and step 10 shows 150. Multiplying before the division
    // makes the last step land exactly on the target.
    SetProgressOver(from + (to - from) * step / kSteps);
    co_await seconds(kStep);
  }
}

void UI_Rune_LevelUp::SetProgressOver(int experience) {
  _saveHeapExp = experience;
  const GemLevel shown = feedGem({}, experience);
  const bool isHighest = shown.level >= kHighestGemLevel;
  // At the highest level there is no next one to look up; need stays 0, and the bar is set to full
  // without dividing by it.
  const int need = isHighest ? 0 : GemLevelUpNeedExp(shown.level + 1);
  tx_progressExp->text = isHighest ? LG::St("L_yiyichu") + std::to_string(shown.experience)
                                   : std::to_string(shown.experience) + " / " + std::to_string(need);
  scro_expProgress->set(isHighest ? 1 : float(shown.experience) / float(need));
}

void UI_Rune_LevelUp::Btn_Cloud_LevelUp() {
  if (list_dogGems.empty()) {
    return UIManager::uiManager->CallPrompt(LG::St("L_lvup_xuancailiao"), kPlainToast);
  }
  // A second press is ignored while send() still waits for the pages to be saved.
  if (!sending_.running()) sending_ = start(send());
}

Routine UI_Rune_LevelUp::send() {
  // The boards are searched after this wait, so the request names the position that the gem has by
  // then.
  co_await pagesSaved();
  // "null" remains as the position if the gem is on no page.
  calls::RuneLevelUp call{.rc_gemKey = selectKey, .rc_removeArr = {}, .rc_fatherName = "null"};
  for (const std::string& key : list_dogGems) call.rc_removeArr.push_back(key + ":");
  for (const auto& [page, board] : RunesState::me->dic_RuneID_Pos) {
    for (const auto& [position, key] : board) {
      if (key != selectKey) continue;
      call.rc_runeID = page;
      // The loops don't stop at a match: if several pages hold the gem, the last one visited is
      // sent.
      call.rc_fatherName = position;
    }
  }
  ask(call, *this, [this](const calls::FedGem& fed) { LevelUp_OverSet(fed.key); },
      {.doing = LG::St("L_shengjidoing")});
}

void UI_Rune_LevelUp::LevelUp_OverSet(const std::string& newKey) {
  // Must be read before selectKey changes, or there would be no old level to compare with.
  const int oldLevel = UI_Rune::GetGemLevel(selectKey);
  selectKey = newKey;
  // Emptied before anything is worked out again, since gemOf throws for a fed gem that has left
  // dic_GemKey_Exp. The new key has to be there already.
  list_dogGems.clear();
  const int level = gem().level;
  AudioControl::me->GoGUIAudioFormChild(sounds::kRisen);
  UIEffectManager::me->CallUIEffectFrmChild(kRisenEffect, im_head->object(), 1);
  SetWeaChoicePannelPage(_selectPageID);
  // Experience that brings no new level only updates the panel; the result is shown for a change
  // of level.
  if (level == oldLevel) return;

  tx_resultLevel->text =
      LG::St("L_level") + std::to_string(oldLevel) + "  »  " + LG::St("L_level") + std::to_string(level);
  ShowAttChange(attGrid_result, selectKey, oldLevel, level);
  UIManager::uiManager->SetChildOpenPannel(ts_showLevelUpOver);
}

}  // namespace game
