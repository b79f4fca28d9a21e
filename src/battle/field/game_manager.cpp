// How a battle is set up, and what its controller does every frame.
#include "battle/field/game_manager.h"

#include "battle/field/dashboard.h"
#include "battle/field/new_game_manager.h"
#include "battle/field/standstill.h"
#include "battle/hud/setting_panel.h"
#include "battle/hud/tank_status.h"
#include "battle/hud/ui_enemy_new_pannel.h"
#include "battle/hud/ui_info_skill.h"
#include "battle/hud/ui_role_chat.h"
#include "battle/hud/ui_wave_tips.h"
#include "battle/hud/upgrade_panel.h"
#include "data/battle_layout.h"
#include "data/state/items_state.h"
#include "data/state/levels_state.h"
#include "data/state/roster_state.h"
#include "data/state/run_state.h"
#include "engine/io/stores.h"
#include "engine/ui/input.h"
#include "engine/ui/ui.h"
#include "rules/modes.h"
#include "ui/box_parts.h"
#include "ui/info_image_tip.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(GameManager) {
  FIELD(mainCamera).optional();
  FIELD(mainCanvas).optional();
  FIELD(goldText);
  FIELD(oreText).optional();
  FIELD(goldChangeText);
  FIELD(oreChangeTex).optional();
  FIELD(getedBox);
  FIELD(grid_xhGetedItems);
  FIELD(redPoint_xhGeted);
  FIELD(selectTankPanel);
  FIELD(tankHeadButton);
  FIELD(placeHint);
  FIELD(upgradeTankPanel);
  FIELD(twoTimesButton);
  FIELD(fourTimesButton);
  FIELD(btn_timeRevert);
  FIELD(btn_cameraZoom).optional();
  FIELD(im_zoomBig).optional();
  FIELD(im_zoomSamll).optional();
  FIELD(advanceButton);
  FIELD(smear);
  FIELD(nowLight);
  FIELD(t_warning);
  FIELD(waveTipsPannel);
  FIELD(skillInfoPannel);
  FIELD(EnemyNewPannel);
  FIELD(victoryPanel);
  FIELD(failurePannel);
  FIELD(enmeyInfo).optional();
  FIELD(btn_chongtuGoBattle).optional();
  FIELD(hpSlider);
  FIELD(hpSlider_My);
  FIELD(bloodBox);
  FIELD(bloodBoxEnemy).optional();
  FIELD(rangeMesh);
  FIELD(rangeDuxingMesh);
  FIELD(TankJobMettleMark);
  FIELD(markJobMettelBox);
  FIELD(AlterChoicePannel).optional();
  using Operation = void (GameManager::*)();
  // These operations are inherited, so their addresses have the type of a base's member pointer;
  // the cast turns them into GameManager's.
  it.action("TwoTimesGame", Operation(&GameManager::TwoTimesGame));
  it.action("FourTimesGame", Operation(&GameManager::FourTimesGame));
  it.action("TimeRevert", Operation(&GameManager::TimeRevert));
  it.action("ToNextWave", Operation(&GameManager::ToNextWave));
  it.action("ChonTuGoBattle", Operation(&GameManager::ChonTuGoBattle));
}

namespace {

// One of the three above zero is enough for started to offer the four times button.
constexpr int kFastest[] = {7, 27, 48};  ///< rows of the genius table, each of which allows it
constexpr float kTipEvery = 42.5f;       ///< seconds
constexpr Vec2 kOverHead{0, 145};
constexpr float kZoomBegins = -2.5f, kZoomSpeed = 5;  ///< degrees, and degrees a second

}  // namespace

bool GameManager::IsNewGame() {
  const std::string& level = LevelsState::me->_getLevelID;
  return level == "1|0" || level == "1|1" || level == "1|2" || level == "1|3";
}

void GameManager::created() {
  // Comes first, since other code finds the controller through this pointer.
  gameManager = *this;
  HearOfItems();
  canvasBG = selectTankPanel->getAbove<Canvas>();
  // The scene's camera has precedence. One must be there before InitSet, which reads its field of
  // view.
  if (!mainCamera) mainCamera = Camera::main();
  // Has to be filled here, because started looks up the kFastest rows in it.
  geniusDic = AWGetGeniusDic(false);
  geniusDic_Ebase = AWGetGeniusDic(true);
  _popMax = AwkSetPopMax();
  AwkSetZhanShuDian();
  _victoryID = 0;
  isVictoryTold = false;
  // The tallies are static and would otherwise still hold the last battle's numbers.
  Dashboard::reset();
  LevelsState::me->_failGuideID = 0;
  dic_foreverAtt_Float.clear();
  InitSet();

  // A battle may have been left at any moment.
  _receviedStarDrag = None;
  b_userSkillPointer = false;
  b_chongTuStartBattle = false;
  RunState::gamePause = false;
  Standstill::battle.reset();
  Standstill::clock.reset();
  UIManager::openWait = false;
  dic_enmInsID_routeID.clear();
}

void GameManager::HearOfItems() {
  ItemsState::itemsChanged.add(*this, [this](const ItemChange& change) {
    // Only changes marked as news count. Once the battle is decided the tip is left out, but the
    // item still enters the list.
    if (!change.isNews) return;
    if (!isDecided()) UIManager::uiManager->CallGetItemTip(change.line, change.difference);
    SetGetededItem(change.line, change.difference);
  });
}

void GameManager::InitSet() {
  // These are carried on from battle to battle.
  if (!modeRow(LevelsState::me->levelMode).changesCosts) RosterState::me->list_DownPopRoles.clear();
  getedBox->setActive(LevelsState::me->levelMode == LevelMode::XunHuan);
  GetUserSKillAttUp();
  GetHandBookAttUp();
  start(AwakeCreatHeroBtnAndResetCh());
  // The scene's value is kept as the goal before the view is narrowed. frame widens it again: 2.5
  // degrees at 5 a second take half a second, as long as the timer below waits.
  _saveField = mainCamera->fieldOfView;
  mainCamera->fieldOfView += kZoomBegins;
  later(0.5f, [this] { ShowCanGoHeadLight(); });
  LevelsState::me->lastSelectLevelMode = LevelsState::me->levelMode;
  if (LevelsState::me->levelMode == LevelMode::Normal)
    LevelsState::me->_lastDifficult = LevelsState::me->_difficult;
  // "0" stands for a level that is in dic_levelOpen already; only one that isn't leaves its own
  // ID.
  LevelsState::me->_lastGetLevelID = LevelsState::me->dic_levelOpen.contains(LevelsState::me->_getLevelID)
                                         ? "0"
                                         : LevelsState::me->_getLevelID;
  LevelsState::me->b_lastLevelIsFail = false;
}

Routine GameManager::AwakeCreatHeroBtnAndResetCh() {
  co_await nextFrame();  // until the interface is there
  // A copy: summons enter the player's state.
  const std::vector<std::string> heroes = RosterState::me->inTeamList;
  for (const std::string& hero : heroes) {
    // A hero for whom SetHeadButton gives no head is passed over, and no unit is built.
    if (const Ref<TankStatus> head = SetHeadButton(hero)) CreatDestroyTank(*head);
  }
  // Set after the loop, so the battle starts from zero whatever building the units did to the
  // count.
  _popNow = 0;
}

void GameManager::ShowGuideImage() {
  if (RunState::battleMode == kEndlessLoop)
    InfoImageTip::showInBattleOnce("UI/InfoImage_XH", "info_xunhuan_over");
  else if (RunState::battleMode == kTwoBases)
    InfoImageTip::showInBattleOnce("UI/InfoImage1-5", "info_chongtu_over");
}

void GameManager::started() {
  _allGoldSave = 0;
  ShowGuideImage();
  // Exactly one of the two speed buttons is shown, depending on the genius rows.
  const bool hasFastest = std::ranges::any_of(kFastest, [](int genius) { return geniusDic.at(genius) > 0; });
  fourTimesButton->object().setActive(hasFastest);
  twoTimesButton->object().setActive(!hasFastest);
  GetGameSpeed();
}

// Widens the view until the opening is over, then leaves the field of view alone. The rest runs
// from the first frame on, during a pause too, apart from the tips' timer.
void GameManager::frame() {
  if (!cameraStartAniOver) {
    mainCamera->fieldOfView =
        std::min(mainCamera->fieldOfView + kZoomSpeed * gameClock().delta(), _saveField);
    cameraStartAniOver = mainCamera->fieldOfView >= _saveField;
  }
  if (world().input().keyDown("Escape")) SettingPanel::me->EscapePressed();
  Standstill::battle.frame();
  Standstill::clock.frame();
  // While paused the time goes to pausedTime, otherwise to _tipsTimr below, so a pause doesn't
  // bring the next tip closer.
  if (RunState::gamePause) pausedTime += gameClock().delta();
  SetTank();
  SpreadBonds();
  goldText->text = std::to_string(_gold);
  if (oreText) oreText->text = std::to_string(_oreMy);
  // Shown as ready only when mapCubeList has at least one entry.
  if (btn_chongtuGoBattle) showReady(btn_chongtuGoBattle, !mapCubeList.empty());
  if (!RunState::gamePause) _tipsTimr += gameClock().delta();
  if (_tipsTimr > kTipEvery) CheckPopCallTipsChat();
}

void GameManager::CheckPopCallTipsChat() {
  // Reset before the conditions, so a try that finds nobody also waits the full 42.5 seconds for
  // the next.
  _tipsTimr = 0;
  const bool isFirstBattle = NewGameManager::me && NewGameManager::me->_nowLevel == 0;
  // At least two places must be free: with _popMax 10 and _popNow 9 nobody asks, with 8 somebody
  // may.
  if (isFirstBattle || _popMax - _popNow <= 1) return;
  for (const Ref<TankStatus>& head : selectTankPanel->allBelow<TankStatus>()) {
    Vec2 at{0, 0};
    // The head must be ready, below its own limit and have a point on the screen, which is written
    // to `at`. The first that passes speaks, and the return keeps the others silent.
    if (!head->isReady() || head->PopIsMax() || !world().ui().screenPointOf(head->object(), at)) continue;
    return UI_RoleChat::me->CallTipsChat(LG::St("L_wokeyisz"), at + kOverHead, 3);
  }
}

void GameManager::applicationPaused(bool paused) {
  // Only the way into the background is handled; coming back doesn't resume the battle here.
  if (paused) TimeStop();
}

}  // namespace game
