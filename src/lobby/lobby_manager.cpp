/*
 * Brings the lobby up and keeps it in step with the player's saved data while it is open. created
 * connects the refreshes to the signals for items and account and settles whether the game is new;
 * started then reads SaveManager, queues the news that follow from it and drops the loading
 * screen, or leaves that to the gifts for signing in. From then on frame watches for Escape and
 * for the loss of PlayFabManager, and applicationPaused measures absences. started uses
 * SaveManager and UIManager untested, so both have to exist by then.
 */
#include "lobby/lobby_manager.h"

#include <utility>

#include "backend/client/account_changed.h"
#include "backend/play_fab_manager.h"
#include "battle/hud/ui_dialogue.h"
#include "content/bundle_manager.h"
#include "data/save_manager.h"
#include "engine/anim/animator.h"
#include "engine/base/log.h"
#include "engine/io/stores.h"
#include "engine/ui/input.h"
#include "features/bag/ui_bag.h"
#include "features/rewards/ui_daily_package.h"
#include "features/roster/ui_team_edit.h"
#include "features/runes/ui_rune.h"
#include "features/runes/ui_rune_gem_des.h"
#include "features/weapons/ui_weapon_edit.h"
#include "lobby/guides/guide_target.h"
#include "lobby/lobby_guide_point.h"
#include "lobby/lobby_role_set.h"
#include "lobby/ui_loading.h"
#include "lobby/ui_lord.h"
#include "lobby/ui_new_game_creat_role.h"
#include "lobby/ui_tip_billboard.h"
#include "lobby/ui_user_lv_up.h"
#include "rules/item_rows.h"
#include "ui/lg.h"
#include "ui/ui_gold_exp_pannel.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

constexpr int kLongestPause = 4;  ///< minutes in the background, after which a player signs in again
constexpr const char* kFirstLevel = "1|0";
constexpr const char* kSevenDaysLevel = "1|4";

/// Finds out the captain's level, and whether he has to be told that it rose.
bool hasRisen(LevelsState& save) {
  const int before = save._userLevel;
  save.AwakeSetUserLevel();
  const int told = UI_UserLvUp::toldLevel();
  const bool isFirstTime = told == 0 || told > save._userLevel;  // on this computer, or with this saved game
  // With nothing told yet, the note is set to a level from which a rise can be judged. After a
  // battle that took the captain from 7 to 8 it becomes 7, and 8 > 7 reports the rise; without a
  // battle it becomes 8 and nothing is reported.
  if (isFirstTime) UI_UserLvUp::noteTold(save.inBattle ? before : save._userLevel);
  return save._userLevel > UI_UserLvUp::toldLevel();
}

}  // namespace

bool LobbyManager::b_isNewGame = false;

BEHAVIOUR(LobbyManager) {
  FIELD(goldExpCom);
  FIELD(ui_loading);
  FIELD(camera_home);
  FIELD(btn_TeamEdit);
  FIELD(callWeaponPannel).optional();
  FIELD(tx_havePTTicket).optional();
  FIELD(lv_chongTuPannel).optional();
  FIELD(lv_paTaPannel).optional();
  FIELD(lv_xunHuanPannel).optional();
  FIELD(lv_seasonPannel).optional();
  FIELD(lv_jinjiMoWuPannel).optional();
  FIELD(ui_WeaponEdit).optional();
  FIELD(ui_WeaponEditContrast).optional();
  FIELD(selectLight).optional();
  FIELD(m_tipsImage).optional();
  ACTION(LevelToTeamEdit);
  ACTION(TeamEditExitAndGoLevel);
  ACTION(PointerGoLogin);
}

void LobbyManager::created() {
  OnlyOne::created();
  b_isNewGame = SaveManager::me && !SaveManager::me->dic_levelOpen.contains(kFirstLevel);
  ItemsState::itemsChanged.add(*this, [this](const ItemChange& change) {
    LocalResetGoldExpShow();
    LocalResetItemsShow(change.line, change.redPoint);
    if (change.isNews) UIManager::uiManager->CallGetItemTip(change.line, change.difference);
  });
  accountChanged.add(*this, [this](const AccountParts& parts) {
    if (parts.contains("items")) LocalResetGoldExpShow();
  });
  PlayFabManager::usedElsewhere.add(
      *this, [] { PlayFabManager::me->popBeforeSignIn("L_tip_samedevicein", "L_tuichu"); });
  // It covers the islands from their first picture on, while the one of the last scene vanishes
  if (ui_loading) ui_loading->object().get<Animator>()->advance(1);
}

void LobbyManager::started() {
  SaveManager& save = *SaveManager::me;
  UIManager& ui = *UIManager::uiManager;
  ui.falseCanvas->object().setActive(true);
  ui.falseCanvas->drawn = false;

  // Has to come before inBattle is cleared below, because hasRisen reads it to choose the level it
  // notes.
  if (hasRisen(save)) {
    // Set at once though the window comes later, so that a guide started in between waits in
    // LobbyGuidePoint::run.
    userLvUpAniDoing = true;
    later(1, [] { UI_UserLvUp::me->CallMe(SaveManager::me->_userLevel); });
  }
  // What closing the game in a battle has cost
  const auto closedBattle = [] { return PlayFabManager::me ? PlayFabManager::me->takeClosedBattle() : ""; };
  // Reads the flag and clears it in one go, so that a later visit to the lobby isn't taken for a
  // return from this battle.
  if (std::exchange(save.inBattle, false)) {
    closedBattle();  // the player has left it himself
  } else {
    later(2, [this, closedBattle] {
      // While the next battle is being entered closedBattle isn't even called, so its answer isn't
      // taken without being shown.
      const bool isLeaving = isEntering_ || goingToBattle_.running() || LevelsState::me->inBattle;
      const std::string term = isLeaving ? "" : closedBattle();
      if (!term.empty()) UIManager::uiManager->CallPrompt(LG::St(term), kLongToast);
    });
  }
  UI_Lord::me->RefreshUserLevel(save.GetReMainStar(0));
  LocalResetGoldExpShow();
  goldExpCom->Show_Gold_Diamond();
  UI_Lord::me->GetSetUserName(PlayFabManager::userName);
  gameClock().setTimeScale(1);
  start(CheckTipBillBoard());
  SaveManager::gamePause = false;
  save.serverBackLevelItemArr = {};

  // The first screen of a new game is put up before InLobbyShow takes the loading screen away.
  NewGameCreatRole();
  if (!B_CanShowDay7()) InLobbyShow();  // else the gifts for signing in do so
}

/// What is new, after the story and the day's gift.
Routine LobbyManager::CheckTipBillBoard() {
  co_await realSeconds(2);
  const auto isTold = [] { return !UI_Dialogue::me || !UI_Dialogue::me->dialogueDataObj; };
  co_await until([isTold] { return isTold() && !(UI_DailyPackage::me && UI_DailyPackage::me->isComing()); });
  if (!UI_TipBillboard::me) co_return;
  UI_TipBillboard::me->CallNewSysTemTip();
  UI_TipBillboard::me->CallTipInUpBillboard();
}

// Closes one thing per call, so several open layers take several presses of Escape. The order of
// the tests decides which one goes first.
void LobbyManager::closeWhatIsOnTop() {
  if (UIManager::b_descpriOpen) return UIManager::uiManager->CloseDescription();
  // Has no button that closes it
  const Ref<Object>& gem = UI_Rune::me->gemDesBagPannel;
  if (!isHidden(*gem)) return gem->get<UI_Rune_GemDes>()->BtnCloseMe();
  // The list of a drop-down, and the harbour's map; panels and questions; boxes that only say something, and
  // a page of the story
  for (const char* button :
       {"list_curtain", "btn_closeMap", "btn_close", "btn_closeSmall", "btn_end", "ts_showLevelUpOver/btn_ok",
        "pop_show_item/buttonOK", "pop_com/buttonOther", "pop_com/buttonOK", "UI_Dialogue/btn_next"}) {
    // The first button seen ends the search. pop_com/buttonOther comes before pop_com/buttonOK in
    // the list, so a question that shows both stops at buttonOther and its OK isn't pressed from
    // here.
    const Ref<Object> seen = GuideTarget(button).seen();
    if (!seen) continue;
    // A question that can't be left without an answer waits for one
    if (seen->name() != "buttonOther") seen->get<Button>()->press();
    return;
  }
}

void LobbyManager::frame() {
  if (world().input().keyDown("Escape")) closeWhatIsOnTop();
  if (SaveManager::me && !PlayFabManager::me) ErrorToLogin();
}

void LobbyManager::applicationPaused(bool paused) {
  const SaveManager& save = *SaveManager::me;
  if (paused) {
    // A second pause without a return in between keeps the first time, so the whole absence
    // counts.
    if (lastOnAppPauseTime.empty()) lastOnAppPauseTime = save.GetLocalNowTime();
  } else if (!lastOnAppPauseTime.empty()) {
    const int minutes = save.GetDifferTimeMinutes(lastOnAppPauseTime);
    // Cleared whatever the result, so that the next absence is measured from its own start. 3
    // minutes away change nothing more, 4 end the visit through PlayFabManager.
    lastOnAppPauseTime.clear();
    if (minutes >= kLongestPause) PlayFabManager::me->ErrorToRetrun(false);
  }
}

void LobbyManager::NewGameCreatRole() {
  if (!b_isNewGame) return;
  UI_TeamEdit::me->ChangeTeamID(1);
  const UIManager& ui = *UIManager::uiManager;
  UIManager::uiManager->SetChildClosePannel(ui.main);
  UIManager::uiManager->SetChildClosePannel(goldExpCom->object());
  const Ref<Object> screen = BundleManager::me->LoadPrefabAB("lobby/once_pack", "m_creatrole", 0.5f);
  world().copy(screen, ui.trendCanvas->object())->get<UI_NewGameCreatRole>()->AwakeSetMe();
}

// While this holds, started leaves the loading screen up, and whoever opens the gifts has to call
// InLobbyShow.
bool LobbyManager::B_CanShowDay7() const {
  return !LobbyGuidePoint::guideDoing && SaveManager::me->dic_levelOpen.contains(kSevenDaysLevel);
}

void LobbyManager::InLobbyShow() {
  // Only a call that finds the loading screen up goes on. A second ComeNearer during the first
  // would take the podium's halfway position as its goal.
  if (!ui_loading->object().activeSelf()) return;
  ui_loading->object().setActive(false);
  LobbyRoleSet::me->ComeNearer();
}

void LobbyManager::ErrorToLogin() {
  log::error("PlayfabManager丢失，重新登陆");
  SaveManager::me->object().destroy();
  UIManager::uiManager->SetOpenPannel_LastSibling(ui_loading->object());
  ui_loading->LoadLevel(0, 0.1f);
}

void LobbyManager::PointerGoLogin() {
  SignInState::EndSession();
  PlayFabManager::me->ReturnOnceSaved(true);
}

void LobbyManager::LocalResetGoldExpShow() {
  if (goldExpCom) goldExpCom->LocalResetGoldExpShow();
  // Tower tickets are items too, so their label follows each change of items through here.
  MathPataTicket();
}

void LobbyManager::LocalResetItemsShow(int item, bool redPoint) {
  if (!UI_Bag::me) return;
  if (redPoint) UI_Bag::me->MarkNew(item);
  UI_Bag::me->Refresh();
}

void LobbyManager::MathPataTicket() {
  if (tx_havePTTicket) tx_havePTTicket->text = std::to_string(SaveManager::me->dic_HaveItems[kTowerTickets]);
}

void LobbyManager::ShowHomeCamera() {
  camera_home->setActive(true);
}

void LobbyManager::HideHomeCamera() {
  camera_home->setActive(false);
}

}  // namespace game
