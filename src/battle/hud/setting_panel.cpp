/*
 * Opens and closes the battle menu and carries out the ways from it: restart, defeat and return to
 * the lobby. Whether a way is free, asks first or is refused depends on the level mode and on how
 * far the battle has come, which isFarOn decides for all of them. Restarts end in loadAgain, and
 * returns to the lobby in goHome. Both close the menu before they load anything.
 */
#include "battle/hud/setting_panel.h"

#include "backend/client/level_results.h"
#include "battle/enemies/enemy_open.h"
#include "battle/field/battle_reports.h"
#include "battle/field/game_manager.h"
#include "battle/field/home.h"
#include "battle/field/level_start.h"
#include "battle/field/standstill.h"
#include "battle/hud/skill_button.h"
#include "battle/hud/ui_job_met_des.h"
#include "battle/hud/ui_monster_store.h"
#include "battle/hud/ui_play_movie.h"
#include "battle/hud/ui_stat_data.h"
#include "battle/hud/upgrade_panel.h"
#include "content/bundle_manager.h"
#include "data/battle_layout.h"
#include "data/state/levels_state.h"
#include "data/state/run_state.h"
#include "engine/base/finally.h"
#include "engine/ui/canvas.h"
#include "features/weapons/ui_device_edit.h"
#include "lobby/ui_loading.h"
#include "rules/item_rows.h"
#include "rules/level_rewards.h"
#include "ui/box_parts.h"
#include "ui/info_image_tip.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_com.h"

namespace game {

BEHAVIOUR(SettingPanel) {
  FIELD(btn_goHome);
  FIELD(btn_goReBattle);
  FIELD(tx_tips);
  FIELD(loadingPannle);
  ACTION(OpenPanel);
  ACTION(ClosePanel);
  ACTION(Restart);
  ACTION(GoRestart);
  ACTION(ToFailure);
  ACTION(RetrunToLobby);
}

namespace {

constexpr int kLobby = 1;  ///< number of the scene

/// So far on that nobody shall lose it by one press.
bool isFarOn() {
  const EnemyOpen& waves = *EnemyOpen::me;
  const bool isClash = LevelsState::me->levelMode == LevelMode::ChongTu;  // costs points from its beginning
  return isClash || waves.WaveIsToHar() || waves.b_xunhuanNeedUseTicket;
}

/// Where a battle that is far on can still begin anew, for the price of a defeat.
bool CanFailAndRestartMode() {
  // In the other modes a battle that is far on can't be restarted from the menu; SpeModeNotRestart
  // then only shows a tip.
  const LevelMode mode = LevelsState::me->levelMode;
  return mode == LevelMode::Normal || mode == LevelMode::JinJi;
}

/// The term that tells what leaving now costs.
const char* whatLeavingCosts() {
  const LevelMode mode = LevelsState::me->levelMode;
  if (mode == LevelMode::ChongTu) return "L_tip_leaveclash";
  return mode == LevelMode::XunHuan ? "L_tip_leaveloop" : "L_tip_leavebattle";
}

}  // namespace

void SettingPanel::created() {
  OnlyOne::created();
  // Exactly one of the two buttons shows, chosen once by the battle mode.
  const bool isFixed = RunState::battleMode == kTwoBases || RunState::battleMode == kEndlessLoop;
  btn_goHome->setActive(isFixed);
  btn_goReBattle->setActive(!isFixed);
}

void SettingPanel::OpenPanel() {
  // The menu stays shut once the battle is decided or the home has fallen, and also during the
  // wait in loseSoon, which raises waitsUnderWay.
  if (GameManager::isDecided() || Home::hasFallen() || UIManager::waitsUnderWay > 0) return;
  Standstill::clock.hold(object());
  GameManager::gameManager->TimeRevert();  // the menu can do that now
  tx_tips->text = "";
  // The same conditions as in SpeModeNotRestart and ShowFialRestartPop, so the button looks ready
  // just when a press would lead on. A battle that isn't far on needs no check of the entry.
  const bool canRestart = !isFarOn() || (CanFailAndRestartMode() && canEnterAgain());
  showReady(btn_goReBattle->get<Button>(), canRestart, "button secondary");
  UIManager::uiManager->SetChildOpenPannel(object());
}

void SettingPanel::ClosePanel() {
  UIManager::uiManager->SetChildClosePannel(object());
}

void SettingPanel::EscapePressed() {
  const auto isOpen = [](const Behaviour& panel) {
    // Closed panels are parked far to the side instead of being switched off, so the position
    // tells: with a parking place at 4000, a panel at 0 is open and one at 4000 isn't.
    return panel.object().anchoredPosition().x < Canvas::kParked / 2;
  };
  UIManager& ui = *UIManager::uiManager;
  const Ref<Object>& continues = GameManager::gameManager->btn_timeRevert;
  UI_JobMetDes& bonds = *ui.jobMettleDesPannel->get<UI_JobMetDes>();
  // One press handles one thing, the first that applies. The order matters: a question over the
  // menu has to go before the menu does, and opening the menu comes last, when nothing else is
  // left to close and the clock isn't held.
  if (UI_PopCom::me->b_iAmOpen) {
    UI_PopCom::me->Leave();
  } else if (!isHidden(ui.infoImageTip->object())) {
    ui.infoImageTip->btn_Next->press();
  } else if (isOpen(bonds)) {
    bonds.BtnClose();
  } else if (UIManager::b_descpriOpen) {
    ui.CloseDescription();
  } else if (UI_PlayMovie::me->isRunning()) {
    UI_PlayMovie::me->Stop();
  } else if (isOpen(*UI_StatData::me)) {
    UI_StatData::me->BtnCloseStatDataPannel();
  } else if (isOpen(*UI_DeviceEdit::me)) {
    UI_DeviceEdit::me->BtnCloseCheckGoldExpPannel();
  } else if (isOpen(*this)) {
    ClosePanel();
  } else if (continues->active()) {
    GameManager::gameManager->TimeRevert();
  } else if (GameManager::b_userSkillPointer) {
    SkillButton::CancelAll();
  } else if (UpgradePanel& upgrades = *GameManager::gameManager->upgradeTankPanel;
             upgrades.window->active()) {
    upgrades.CloseUpgradePannel();
  } else if (UI_MonsterStore::me && UI_MonsterStore::me->storePannel->active()) {
    UI_MonsterStore::me->BtnCloseStore();
  } else if (!Standstill::clock.isHeld()) {
    OpenPanel();
  }
}

void SettingPanel::Restart() {
  // SpeModeNotRestart returns true when it has dealt with the press itself, by a question or a
  // tip.
  if (!SpeModeNotRestart()) GoRestart();
}

bool SettingPanel::SpeModeNotRestart() {
  if (!isFarOn()) return false;  // a further layer of the loop would begin without having been paid
  if (CanFailAndRestartMode()) {
    ShowFialRestartPop();
  } else {
    tx_tips->text = "L_b_tip_cxks";
  }
  return true;
}

void SettingPanel::GoRestart() {
  // An open battle is loaded again at once; otherwise enterAgain gets the reload as a callback.
  if (isBattleOpen()) return loadAgain();
  enterAgain(*this, [this] { loadAgain(); });
}

void SettingPanel::loadAgain() {
  ClosePanel();
  chooseSameLevel();
  BundleManager::me->GoBattle(LevelsState::me->_sceneID);
}

void SettingPanel::ShowFialRestartPop() {
  if (!canEnterAgain()) return tellWhatIsMissing();  // nobody loses a battle for one that can't begin
  const EntryCost cost = entryCost(LevelsState::me->levelMode, LevelsState::me->_getLevelData);
  // Only the wording depends on the kind of cost; the amount is put into either text.
  const char* const question = cost.item == kStamina ? "L_tip_failrestart" : "L_tip_failhunt";
  UI_PopCom::me->Ask(KeyStrings::ReplaceF1(LG::St(question), std::to_string(cost.count)), LG::St("L_queding"),
                     *this, [this] { FailAndRestart(); });
}

// The defeat is reported before the new entry is tried. One callback loads the level again and the
// other leaves for the lobby, so neither leads back into the lost battle.
void SettingPanel::FailAndRestart() {
  reportDefeat();
  // This battle is over, whatever the service says to the next one
  enterAgain(
      *this, [this] { loadAgain(); }, [this] { goHome(); });
}

void SettingPanel::ToFailure() {
  constexpr int kBeginning = 9;  // seconds of the first wave
  Standstill::battle.hold(Home::me->object());
  // With no wave over and the timer at 9, defeat comes after a wait; at 10, or once a wave is
  // over, it comes at once. The menu closes right away in both cases, since the routine is only
  // started here.
  if (EnemyOpen::me->_waveOver == 0 && EnemyOpen::me->_nowtimer <= kBeginning)
    start(loseSoon());
  else
    Home::me->Failure();
  ClosePanel();
}

Routine SettingPanel::loseSoon() {
  // Keeps OpenPanel from opening the menu during the wait. The guard below lowers the count again
  // when the routine ends; without that the menu would stay blocked.
  ++UIManager::waitsUnderWay;
  const Finally over(*this, [] { --UIManager::waitsUnderWay; });
  // Real seconds, because the battle is already held and its own time can't be relied on to pass.
  co_await realSeconds(6);
  Home::me->Failure();
}

void SettingPanel::RetrunToLobby() {
  const bool isRunning = GameManager::_victoryID == 0 && !Home::hasFallen();
  const LevelMode mode = LevelsState::me->levelMode;
  // May run long after this method has returned, when the player answers, so it holds copies of
  // the mode and of whether the battle was running at the press. A decided battle reports nothing
  // more.
  const auto leave = [this, mode, isRunning] {
    if (isRunning && mode == LevelMode::ChongTu) reportLostClash();
    // The rounds that were won count on the leaderboard
    if (isRunning && mode == LevelMode::XunHuan) reportDefeat();
    goHome();
  };
  // A running clash always counts as far on and is therefore always asked about; a decided battle
  // is left without a question.
  const bool isAsked = isRunning && isFarOn();
  if (!isAsked) return leave();
  UI_PopCom::me->Ask(LG::St(whatLeavingCosts()), LG::St("L_hud_lobby"), *this, leave);
}

void SettingPanel::goHome() {
  ClosePanel();
  Standstill::battle.hold(object());
  Object& panel = loadingPannle->object();
  panel.setActive(true);
  // ReadyLoadLoading leaves the panel active at scale 0, so it has to be brought back to full size
  // before it can be seen.
  panel.setLocalScale({1, 1, 1});
  panel.setLastSibling();
  loadingPannle->LoadLevel(kLobby, 0.6f);
}

void SettingPanel::ReadyLoadLoading() {
  loadingPannle->object().setActive(true);
  // Active but without size: the panel is prepared unseen until goHome scales it up.
  loadingPannle->object().setLocalScale({0, 0, 0});
  loadingPannle->circle->fill = 0.1f;
  loadingPannle->tx_load->text = "11";
  loadingPannle->SetRandomTip();
}

}  // namespace game
