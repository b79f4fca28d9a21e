/*
 * Handles one dialogue that names the player, a team or a hero. CallSetName stores the kind in
 * `_typeID` and, for a hero, his key in `hero_`; BtnSetOver reads both, lets faultOf judge the
 * text and passes it on. Names of teams and heroes are handed over at once and the dialogue closes
 * right after. The player's own name goes to PlayFabManager first, and the dialogue closes when
 * nameChosen is raised.
 */
#include "lobby/ui_set_name.h"

#include "backend/play_fab_manager.h"
#include "data/state/items_state.h"
#include "data/state/levels_state.h"
#include "data/state/roster_state.h"
#include "data/tables.h"
#include "engine/base/value_in.h"
#include "engine/content/description.h"
#include "engine/ui/ui.h"
#include "features/roster/ui_team_edit.h"
#include "lobby/lobby_manager.h"
#include "lobby/ui_lord.h"
#include "rules/item_rows.h"
#include "rules/names.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(UI_SetName) {
  FIELD(inputUserName);
  FIELD(title);
  FIELD(des);
  FIELD(btn_close);
  ACTION(BtnOpenSet);
  ACTION(CallSetName);
  ACTION(BtnCloseSet);
  ACTION(BtnSetOver);
}

void UI_SetName::created() {
  OnlyOne::created();
  PlayFabManager::nameChosen.add(*this, [this](const std::string& name) {
    LobbyManager::me->b_newGameCanSetUserName = false;
    UI_Lord::me->GetSetUserName(name);
    BtnCloseSet();
  });
}

void UI_SetName::started() {
  inputUserName->onEnter.add(*this, [this](const std::string&) { BtnSetOver(); });
  // A user name that is a prefix of the account's id counts as no name; so does an empty one,
  // since every string starts with it.
  const bool isNameless = PlayFabManager::playfabID.starts_with(PlayFabManager::userName);
  LobbyManager::me->b_newGameCanSetUserName = isNameless;
  const auto& won = LevelsState::me->dic_levelOpen;
  if (!isNameless || !won.contains("1|1") || won.contains("1|2")) return;
  BtnOpenSet();
  // Has to come after BtnOpenSet, because CallSetName ends by showing the close button again.
  btn_close->object().setActive(false);
  world().ui().focus = inputUserName;
}

void UI_SetName::CallSetName(int typeID) {
  _typeID = typeID;
  // Kept because the selection in the team editor can change before BtnSetNickName needs the key.
  hero_ = typeID == kHero ? UI_TeamEdit::me->selectChKey : "";
  UIManager::uiManager->SetOpenPannel_LastSibling(object());
  inputUserName->set(valueIn(RosterState::me->dic_ChKey_NickName, hero_));
  title->text = typeID == kTeam ? "L_name_team" : typeID == kHero ? "L_name_hero" : "L_name_title";
  des->text = typeID == kTeam ? "L_tip_teamname" : typeID == kHero ? "L_tip_shibingname" : "L_tip_quming";
  inputUserName->placeholder = title->text;
  btn_close->object().setActive(true);
}

void UI_SetName::BtnCloseSet() {
  isAsked = false;
  UIManager::uiManager->SetClosePannel(object());
}

// The first fault found is the one reported, so the order of the checks decides which toast
// appears.
std::string UI_SetName::faultOf(const std::string& name) const {
  const std::string& language = PlayFabManager::language;
  const NameLimits limits = nameLimits(language);
  const bool isFree = _typeID != kPlayer || LobbyManager::me->b_newGameCanSetUserName;
  // Stands before the length check, which would otherwise judge the empty text.
  if (name.empty() && _typeID == kHero) return "";  // his own name again
  if (!name.empty() && B_InputNameNot(name, language)) return LG::St("L_tip_haveerst");
  if (B_LengthNot(name, language)) {
    return LG::St("L_tip_shortneedst") + std::to_string(limits.least) + " " + LG::St("L_tip_longneedst") +
           std::to_string(limits.most);
  }
  // Reached only with a text that is otherwise fine. Holding exactly kRenamePrice is enough.
  if (!isFree && ItemsState::me->dic_HaveItems[kDiamonds] < kRenamePrice) return LG::L_tip_no20;
  return "";
}

void UI_SetName::BtnSetOver() {
  const std::string name = inputUserName->text(), fault = faultOf(name);
  if (!fault.empty()) {
    world().ui().focus = inputUserName;
    return UIManager::uiManager->CallPrompt(fault, kLongToast);
  }
  // Returns without closing: the dialogue stays open until nameChosen comes, so a refused name can
  // be corrected.
  if (_typeID == kPlayer) return BtnSetUserName(name);
  if (_typeID == kTeam)
    UI_TeamEdit::me->BtnSetTeamName(name);
  else
    BtnSetNickName(name);
  BtnCloseSet();
}

void UI_SetName::BtnSetUserName(const std::string& name) {
  const bool isFree = LobbyManager::me->b_newGameCanSetUserName;
  PlayFabManager::me->SetUserName(name, isFree ? "true" : "false");
}

void UI_SetName::BtnSetNickName(const std::string& name) {
  UI_TeamEdit& team = *UI_TeamEdit::me;
  const Ref<UI_ChHead>* const head = team.chHeadDic.find(hero_);
  // BtnSetOver still closes the dialogue after this.
  if (!head) return;  // he has left meanwhile
  PlayFabManager& backend = *PlayFabManager::me;
  auto& nicknames = RosterState::me->dic_ChKey_NickName;
  if (name.empty())
    nicknames.erase(hero_);
  else
    nicknames[hero_] = name;
  // An empty name is queued too, so that the removal is passed on, whereas the local map just
  // loses its entry.
  backend.readyDic_chKey_NickName[hero_] = name;
  backend.b_nickNameIsChge = true;
  backend.sendUnsaved();
  const TankDataClass& row = (*Tables::me->dataTankM)[KeyStrings::GetTankLine(hero_)];
  (*head)->tx_name->text = name.empty() ? LG::St(row.name) : name;
  if (team.selectChKey == hero_) team.ResetAtt(hero_);
}

}  // namespace game
