/*
 * Shows a rune page and lets the player fit gems onto its board. ResetRunePannel() turns to a page
 * and Refresh() redraws it from RunesState: the board, what it gives, the list of free gems and
 * the detail of what is selected. A change of gems goes through GemToTeam() or GemToBag() and then
 * SaveRuneData(), which works out the page anew, puts a copy into PlayFabManager's ready tables
 * and sets runeDetailIsChge. At most one thing is selected, a position in selecSlot or a head in
 * selectedMettle_.
 */
#include "features/runes/ui_rune.h"

#include <algorithm>

#include "backend/play_fab_manager.h"
#include "data/save_manager.h"
#include "engine/base/value_in.h"
#include "engine/content/description.h"
#include "features/roster/ui_team_edit.h"
#include "features/runes/ui_gem_head.h"
#include "features/runes/ui_rune_att_show.h"
#include "features/runes/ui_rune_gem_des.h"
#include "features/runes/ui_rune_mettle.h"
#include "features/runes/ui_rune_t_part.h"
#include "lobby/lobby_manager.h"
#include "rules/gems.h"
#include "rules/item_rows.h"
#include "rules/rune_board.h"
#include "ui/audio_control.h"
#include "ui/box_parts.h"
#include "ui/filled_list.h"
#include "ui/info_image_tip.h"
#include "ui/lg.h"
#include "ui/sounds.h"
#include "ui/ui_gold_exp_pannel.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

constexpr int kPageExplained = 1;   ///< picture tip of the lobby
constexpr int kNamed = 3;           ///< wearers of a page who are told by name
constexpr float kDetailRoom = 376;  ///< that the gem in detail takes from the list

bool exists(int page) {
  return page == 0 || RunesState::me->dic_RuneID_Name.contains(page);  // every hero can use page 0
}

}  // namespace

BEHAVIOUR(UI_Rune) {
  FIELD(tPart1);
  FIELD(rune_AttShowCom);
  FIELD(inputPannel);
  FIELD(btn_previous);
  FIELD(btn_next);
  FIELD(tx_wearers);
  FIELD(gemChoicePannel);
  FIELD(choiceGrid);
  FIELD(btn_sorts);
  FIELD(setMarks);
  FIELD(tx_set);
  FIELD(obj_noGems);
  FIELD(gemHeadPrefab);
  FIELD(gemDesPannel);
  FIELD(gemDesBagPannel);
  FIELD(mettleHeads);
  FIELD(mettleDesPannel);
  FIELD(selectMettleLight);
  ACTION(BtnOpenRuneSet);
  ACTION(BtnOpenOfHero);
  ACTION(BtnCloseRuneSet);
  ACTION(BtnNextRunePannel);
  ACTION(SetInputName);
  ACTION(ChangeGridPage);
  ACTION(TakeDownGem);
}

void UI_Rune::BtnOpenRuneSet(int runeID) {
  UI_GoldExpPannel& resources = *LobbyManager::me->goldExpCom;
  // Only at the first opening: a second call while the page is open would remember the rune page's
  // own resources, and closing would bring back the wrong ones.
  if (!b_iAmOpen) shownBefore_ = resources.shownBoxes();
  b_iAmOpen = true;
  UI_GemChoice::me->status = "InRune";
  UIManager::uiManager->SetOpenPannel_LastSibling(object());
  // After the panel has been moved to the end, or the resources would lie beneath it.
  resources.object().setLastSibling();
  resources.Show_SetDIYNoneANI(kRuneEssence, kGold, kDiamonds);
  // The filter by set starts afresh, while order_ keeps the sorting last used. It has to be
  // cleared before ResetRunePannel() fills the list.
  set_ = 0;
  AudioControl::me->GoGUIAudioFormChild(sounds::kPanel);
  ResetRunePannel(runeID);
  UIManager::uiManager->infoImageTip->BtnFirstGameInfo(kPageExplained);
}

void UI_Rune::BtnOpenOfHero() {
  BtnOpenRuneSet(UI_TeamEdit::me->_dropRuneID);
}

void UI_Rune::BtnCloseRuneSet() {
  b_iAmOpen = false;
  UI_GemChoice::me->status.clear();
  UI_TeamEdit& heroes = *UI_TeamEdit::me;
  heroes.SendChanges();
  if (heroes.leftOpen) heroes.ResetAtt(heroes.selectChKey);
  LobbyManager::me->goldExpCom->showBoxes(shownBefore_);
  UIManager::uiManager->SetClosePannel(object());
}

std::optional<int> UI_Rune::pageBeside(bool up) const {
  int page = _runeID;
  // Takes at least one step, then goes on past pages that don't exist. If there are pages 0, 2 and
  // 5, going up from 2 passes 3 and 4 and ends at 5; going down passes 1 and ends at 0. From 0
  // down it gives -1, which is no page, as is kRunePages at the upper end.
  do {
    page += up ? 1 : -1;
  } while (page > 0 && page < kRunePages && !exists(page));
  if (page < 0 || page >= kRunePages) return std::nullopt;
  return page;
}

void UI_Rune::BtnNextRunePannel(bool up) {
  const std::optional<int> page = pageBeside(up);
  if (!page) return UIManager::uiManager->CallPrompt(LG::St("L_rune_pagemax"), kPlainToast);
  ResetRunePannel(*page);
}

void UI_Rune::SetInputName() {
  const std::string& name = inputPannel->text();
  // Stored as typed, even if blank. GetInPutName() puts the default in its place only where a name
  // is shown.
  RunesState::me->dic_RuneID_Name[_runeID] = name;
  PlayFabManager::me->readyDic_runeID_name[_runeID] = name;
  PlayFabManager::me->runeDetailIsChge = true;
  UI_TeamEdit::me->ChangeDropChildName(_runeID, GetInPutName(_runeID));
}

void UI_Rune::ResetRunePannel(int runeID) {
  _runeID = runeID;
  // Positions and heads belong to the page that is left, so neither stays selected.
  selecSlot.clear();
  selectedMettle_ = nullptr;
  // Silently, so that turning to a page isn't taken for renaming it, which would mark it as
  // changed.
  inputPannel->setSilently(GetInPutName(runeID));
  showReady(btn_previous, pageBeside(false).has_value(), "button secondary");
  showReady(btn_next, pageBeside(true).has_value(), "button secondary");
  showWearers();
  Refresh();
}

void UI_Rune::Refresh() {
  tPart1->Show(RunesState::me->dic_RuneID_Pos[_runeID]);
  rune_AttShowCom->ResetRuneAttShow(_runeID);
  ChangeGridPage(order_);
  showSelected();
}

void UI_Rune::showWearers() {
  const SaveManager& save = *SaveManager::me;
  std::vector<std::string> wearers, names;
  for (const auto& [hero, row] : save.dic_ChKey_TankLine) {
    if (valueIn(save.dic_Ch_RuneID, hero) != _runeID) continue;
    wearers.push_back(hero);
    names.push_back(LG::St((*save.dataTankM)[row].name));
  }
  for (const Ref<UI_Rune_MettleHead>& head : mettleHeads) head->Show(wearers);
  std::string text;
  for (const std::string& name : names) text += (text.empty() ? "" : LG::St("L_list_comma")) + name;
  // Up to three names are listed with commas between them; from four on, only the number is told.
  if (names.size() > kNamed)
    text = KeyStrings::ReplaceF1(LG::St("L_rune_heroes"), std::to_string(names.size()));
  tx_wearers->text =
      names.empty() ? LG::St("L_rune_nobody") : KeyStrings::ReplaceF1(LG::St("L_rune_wearers"), text);
}

void UI_Rune::ChangeGridPage(int order) {
  order_ = order;
  for (std::size_t i = 0; i < btn_sorts.size(); ++i) {
    // The first button stands for 99, the others for any other order. With 99 it is lit, as both
    // sides are true; with 98 the second is lit, as both are false.
    btn_sorts[i]->object().get<Image>()->shape = (i == 0) == (order == 99) ? "tab on" : "tab";
  }
  std::vector<std::string> free = gems(true, order == 99);
  if (set_ > 0) {
    // A gem stays if any of its sets is the one sought, not just the first, whose mark it usually
    // shows.
    std::erase_if(
        free, [this](const std::string& key) { return std::ranges::count(gemKeyOf(key).sets, set_) == 0; });
  }
  UI_GemHead::CreatGemAntSetStatus(choiceGrid, free, "inBag");
  // After the list is filled, because it changes the marks on the new icons.
  showSets();
  choiceGrid->setAnchoredPosition({0, 0});
  obj_noGems->setActive(free.empty());
  obj_noGems->child("text")->get<Label>()->text = set_ > 0 ? "L_rune_nomark" : "L_rune_nogems";
  // With a filter on, an empty list only means that no free gem has this set, so the button isn't
  // offered.
  obj_noGems->child("btn_make")->setActive(set_ == 0);
}

void UI_Rune::showSets() {
  const auto& sets = *Tables::me->dataSetM;
  // One mark fewer than there are rows, as row 0 gets none: with 9 rows there are marks for sets 1
  // to 8.
  fillList(setMarks, setMarks->child(0), std::size_t(sets.Count() - 1),
           [&](const Object& mark, std::size_t i) {
             const int set = int(i) + 1;  // the first row is for gems without one
             mark.find("icon")->get<Image>()->sprite = sets[set].icon;
             mark.get<Image>()->shape = set == set_ ? "tab on" : "tab";
             mark.get<Button>()->onClick.set(*this, [this, set] {
               // Pressing the chosen mark again drops the filter.
               set_ = set == set_ ? 0 : set;
               ChangeGridPage(order_);
             });
           });
  if (set_ == 0) {
    tx_set->text = LG::St("L_rune_findset");
    return;
  }
  tx_set->text = UI_Rune_GemDes::DescribeSet(set_);
  // Its gems carry this mark, though it may not be that of their first set
  for (const Ref<UI_GemHead>& gem : choiceGrid->allBelow<UI_GemHead>(false)) {
    gem->im_mark->sprite = sets[set_].icon;
  }
}

void UI_Rune::SelectPosition(const std::string& position) {
  selecSlot = position;
  selectedMettle_ = nullptr;
  showSelected();
}

void UI_Rune::SelectMettle(const Ref<UI_Rune_MettleHead>& head) {
  selecSlot.clear();
  // A second press on the same head puts its detail away, whereas pressing a position again keeps
  // it selected.
  selectedMettle_ = selectedMettle_ == head ? nullptr : head;
  showSelected();
}

void UI_Rune::showSelected() {
  tPart1->ShowLight(selecSlot);
  // A selected position without a gem gets the light but no detail.
  const bool isGem = RunesState::me->dic_RuneID_Pos[_runeID].contains(selecSlot),
             isMettle = bool(selectedMettle_);
  // Read before the panels are switched below. The list changes size only when a detail comes or
  // goes, so repeated calls don't add up: the first detail takes 376 from its height, another in
  // its place takes nothing, and closing gives 376 back.
  const bool hadDetail = gemDesPannel->activeSelf() || mettleDesPannel->activeSelf();
  if ((isGem || isMettle) != hadDetail) {
    const float change = hadDetail ? kDetailRoom : -kDetailRoom;
    gemChoicePannel->setRectSize(gemChoicePannel->rectSize() + Vec2(0, change));
  }
  gemDesPannel->setActive(isGem);
  mettleDesPannel->setActive(isMettle);
  selectMettleLight->setActive(isMettle);
  if (isGem) {
    gemDesPannel->get<UI_Rune_GemDes>()->SetAndOpenGemDesPannel(tPart1->GetFatherTransform(selecSlot)->gem);
  }
  if (isMettle) {
    // There is one light for all heads, so it moves to the icon of the selected one.
    selectMettleLight->setParent(selectedMettle_->icon->object(), Keep::Local);
    mettleDesPannel->get<UI_Rune_MettleDes>()->Show(*selectedMettle_);
  }
}

void UI_Rune::GemToTeam(const std::string& gemKey) {
  RunesState& runes = *RunesState::me;
  BoardGems& board = runes.dic_RuneID_Pos[_runeID];
  // Board and flag have to agree, since gems() goes by the flag alone to tell which are free. The
  // old gem is freed first, so that fitting the same gem again still ends with its flag set.
  if (const std::string* old = board.find(selecSlot)) runes.dic_GemKey_InTeam[*old] = false;
  board[selecSlot] = gemKey;
  runes.dic_GemKey_InTeam[gemKey] = true;
}

void UI_Rune::GemToBag() {
  RunesState& runes = *RunesState::me;
  BoardGems& board = runes.dic_RuneID_Pos[_runeID];
  // Before the erase, as the pointer leads into the board.
  if (const std::string* gem = board.find(selecSlot)) runes.dic_GemKey_InTeam[*gem] = false;
  board.erase(selecSlot);
}

void UI_Rune::SaveRuneData() {
  RunesState& runes = *RunesState::me;
  const BoardGems& board = runes.dic_RuneID_Pos[_runeID];
  // Stored before it is copied to the backend's table below, so that both hold what the new board
  // awakens.
  runes.dic_RuneID_AwakeSets[_runeID] = GetAwakedSetList(board);
  runes.Replace_SetAtt_GemAtt(_runeID);

  PlayFabManager& backend = *PlayFabManager::me;
  backend.readyDic_runeID_gemPos[_runeID] = board;
  backend.readyDic_runeID_awakedSetLi[_runeID] = runes.dic_RuneID_AwakeSets[_runeID];
  // Set after the tables are filled. pagesSaved() waits until this flag is cleared.
  backend.runeDetailIsChge = true;

  // Refresh() takes the list back to its top, which would lose the player's place after every gem
  // fitted.
  const Vec2 scrolled = choiceGrid->anchoredPosition();
  Refresh();
  choiceGrid->setAnchoredPosition(scrolled);
}

void UI_Rune::ReplaceHead(const std::string& gemKey) {
  // A gem needs a position to go to; with a head or nothing selected, the player is told to choose
  // one.
  if (selecSlot.empty()) return UIManager::uiManager->CallPrompt(LG::St("L_xuanzecw"), kPlainToast);
  GemToTeam(gemKey);
  SaveRuneData();
  // Only after SaveRuneData(), whose Refresh() has drawn the new gem on the board by now.
  UIManager::DotWeenActive(tPart1->GetFatherTransform(selecSlot)->gem->object());
  AudioControl::me->GoGUIAudioFormChild(sounds::kFitted);
}

void UI_Rune::TakeDownGem() {
  if (selecSlot.empty()) return;
  GemToBag();
  SaveRuneData();
}

std::vector<std::string> UI_Rune::gems(bool onlyFree, bool highestFirst) {
  const RunesState& runes = *RunesState::me;
  std::vector<std::pair<int, std::string>> found;
  for (const auto& [key, experience] : runes.dic_GemKey_Exp) {
    // A gem without an entry counts as free, just like one whose flag is false.
    const bool* const isOnBoard = runes.dic_GemKey_InTeam.find(key);
    if (onlyFree && isOnBoard && *isOnBoard) continue;
    // Levels are negated for falling order: 3, 7 and 5 become -3, -7 and -5, which sort as 7, 5,
    // 3. The sort is stable, so gems of one level keep the order of the table.
    found.emplace_back(highestFirst ? -GetGemLevel(key) : GetGemLevel(key), key);
  }
  std::ranges::stable_sort(found, {}, &std::pair<int, std::string>::first);
  std::vector<std::string> keys;
  for (auto& [level, key] : found) keys.push_back(std::move(key));
  return keys;
}

std::string UI_Rune::GetInPutName(int runeID) {
  const std::string* const name = RunesState::me->dic_RuneID_Name.find(runeID);
  // A name of nothing but spaces counts as none.
  const bool isNamed = name && name->find_first_not_of(' ') != name->npos;
  return isNamed ? *name : LG::St("L_rune_morenname");
}

int UI_Rune::GetGemLevel(const std::string& gemKey) {
  return (*Tables::me->dataGemM)[gemKeyOf(gemKey).row]._level;
}

float UI_Rune::GetShowGemHeadExp(const std::string& gemKey, int level) {
  // At the highest level there is no next one to look up, so the bar is full.
  if (level >= kHighestGemLevel) return 1;
  const int* const experience = RunesState::me->dic_GemKey_Exp.find(gemKey);
  // Measured against the need of the next level: 30 of 120 gives 0.25. A key the player doesn't
  // have gives 0.
  return experience ? float(*experience) / float(GemLevelUpNeedExp(level + 1)) : 0;
}

}  // namespace game
