/*
 * Fills the drop-down of rune pages and gives the chosen page to the hero selected on the team
 * screen. AwakeDropRune must run first: it builds pages_ and the options in step, so that an
 * option's index finds its page number. A choice or a new page goes through givePage, which writes
 * the roster and passes the change to PlayFabManager.
 */
#include "features/roster/rune_page_choice.h"

#include <algorithm>

#include "backend/play_fab_manager.h"
#include "data/state/roster_state.h"
#include "data/state/runes_state.h"
#include "engine/base/value_in.h"
#include "engine/text/text_layout.h"
#include "features/roster/ui_team_edit.h"
#include "features/runes/ui_rune.h"
#include "rules/rune_board.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

void RunePageChoice::AwakeDropRune() {
  const auto& names = RunesState::me->dic_RuneID_Name;
  pages_.clear();
  rune_DropCom->options.clear();
  for (int page = 0; page < kRunePages; ++page) {
    if (!names.contains(page) && page > 0) continue;  // every hero can use page 0
    pages_.push_back(page);
    rune_DropCom->options.push_back(plainText(UI_Rune::GetInPutName(page)));
  }
  showPage(_dropRuneID);
}

// Takes a page number, while the drop-down wants an index: with pages_ {0, 2, 4}, page 4 is option
// 2. A page that isn't listed falls back to page 0, which AwakeDropRune puts first.
void RunePageChoice::showPage(int runeID) {
  const auto page = std::ranges::find(pages_, runeID);
  _dropRuneID = page == pages_.end() ? 0 : runeID;
  rune_DropCom->setSilently(page == pages_.end() ? 0 : int(page - pages_.begin()));
}

void RunePageChoice::ResetDropRune() {
  showPage(valueIn(RosterState::me->dic_Ch_RuneID, UI_TeamEdit::me->selectChKey));
}

void RunePageChoice::SelectRuneID() {
  givePage(pages_.at(std::size_t(rune_DropCom->value())));
}

void RunePageChoice::givePage(int runeID) {
  const std::string& hero = UI_TeamEdit::me->selectChKey;
  _dropRuneID = RosterState::me->dic_Ch_RuneID[hero] = runeID;
  PlayFabManager::me->AddChkeyRuneIDToReadyDic(hero, runeID);
  UI_TeamEdit::me->ResetAtt(hero);
}

void RunePageChoice::AddNewRune() {
  RunesState& save = *RunesState::me;
  // Takes the lowest free number: pages 0, 1 and 3 give 2. Reaching kRunePages means that all are
  // taken, and nothing has been written by then.
  int page = 0;
  while (std::ranges::count(pages_, page)) ++page;
  if (page == kRunePages) return UIManager::uiManager->CallPrompt(LG::L_team_isshangxian, kPlainToast);

  const std::string name = LG::St("L_rune_newname");
  save.dic_RuneID_Name[page] = name;
  save.AddNullValue(save.dic_RuneID_AllAtt[page]);
  PlayFabManager::me->readyDic_runeID_name[page] = name;
  PlayFabManager::me->runeDetailIsChge = true;
  givePage(page);
  // The name is stored and givePage has made this the shown page, so the rebuilt list contains and
  // selects it.
  AwakeDropRune();
  UI_Rune::me->BtnOpenRuneSet(page);  // which saves it when it closes
}

void RunePageChoice::ChangeDropChildName(int runeID, const std::string& newName) {
  const auto page = std::ranges::find(pages_, runeID);
  if (page != pages_.end()) rune_DropCom->options.at(std::size_t(page - pages_.begin())) = plainText(newName);
}

}  // namespace game
