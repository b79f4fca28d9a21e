// What a defeat still pays, and what the player is told about it.
#include <algorithm>

#include "battle/enemies/enemy_open.h"
#include "battle/field/battle_reports.h"
#include "battle/field/game_manager.h"
#include "battle/field/home.h"
#include "battle/field/standstill.h"
#include "battle/field/ty_mode_manager.h"
#include "battle/hud/failure_panel.h"
#include "battle/hud/setting_panel.h"
#include "battle/hud/ty_mode_ch_head.h"
#include "battle/hud/unasked_panel.h"
#include "data/save_manager.h"
#include "rules/battle_result.h"
#include "rules/clash.h"
#include "ui/info_image_tip.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

constexpr float kSeen = 1.5f;  ///< seconds that the battle goes on

/// Only those who can't stand anywhere else would count.
bool B_TeamNotHaveZhanShi() {
  // An empty team answers true as well, since `none_of` finds nobody in it.
  const SaveManager& save = *SaveManager::me;
  return std::ranges::none_of(save.inTeamList, [&](const std::string& hero) {
    return (*save.dataTankM)[KeyStrings::GetTankLine(hero)].place == Place::Ground;
  });
}

void IF_NO_GroundTank_ShowTip() {
  if (!B_TeamNotHaveZhanShi()) return;
  UIManager& ui = *UIManager::uiManager;
  ui.CallInfoImageTip("UI/InfoImage1-1", -1, "1-1");
  InfoImageTip& tip = *ui.infoImageTip;
  tip.myDes->text = LG::St("L_b_noground");  // beside a hero who is put on the ground
  // Cuts the tip down to one text and one picture, to match the single description set above.
  tip.deses.resize(1);
  tip.sprites.resize(1);
  tip.object().setLastSibling();
}

/// The base need not have fallen for it.
const char* reasonOfDefeat() {
  // Hit points come first: `_victoryID` decides the text only while the base still stands.
  if (Home::_hp <= 0) return "L_hud_defeat";
  return GameManager::_victoryID == 2 ? "L_hud_outlasted" : "L_hud_gaveup";
}

const char* halfwayHint(LevelMode mode) {
  if (mode == LevelMode::Normal) return "L_b_tipzxbh";
  return mode == LevelMode::Season ? "L_zheciyuhnqibujia" : "L_b_tip50notL";
}

}  // namespace

void Home::Failure() {
  // `SetDamage` calls this on every hit that leaves no hit points, so later calls must end here.
  // Otherwise the defeat would be reported and the panel opened again.
  if (hasFallen_ || GameManager::_victoryID == 1) return;
  hasFallen_ = true;
  SaveManager::me->b_lastLevelIsFail = true;
  // A defeat can come with hit points left. `NewGameCreatHelpTank` returns when `_hp >= _allhp`,
  // so with 0 here such a base gets no more helpers.
  _allhp = 0;
  if (TYModeManager::me && TYModeManager::me->ty_chHeadPannel) {
    TYModeManager::me->ty_chHeadPannel->get<TYMode_chHead>()->GoToMyBase();
  }
  // The wait runs as a routine of its own, so the panel below is filled and opened without waiting
  // for it.
  start(stopBattle());
  const GameManager& battle = *GameManager::gameManager;
  if (battle.enmeyInfo) battle.enmeyInfo->setActive(false);
  // Fills the panel before it is opened on the next line.
  SetFailureRewars();
  openUnasked(battle.failurePannel);
}

Routine Home::stopBattle() {
  SettingPanel::me->ReadyLoadLoading();
  co_await seconds(kSeen);
  IF_NO_GroundTank_ShowTip();
  Standstill::battle.hold(object());
}

void Home::SetFailureRewars() {
  SaveManager& save = *SaveManager::me;
  const EnemyOpen& waves = *EnemyOpen::me;
  FailurePanel& panel = *GameManager::gameManager->failurePannel->get<FailurePanel>();
  panel.tx_failureName->text = reasonOfDefeat();
  panel.showAdvice();
  panel.showCulprit(gotThrough);
  const bool isPaid = waves.WaveIsToHar();
  const bool isLoop = save.levelMode == LevelMode::XunHuan;
  const bool isPlain = !isLoop && save.levelMode != LevelMode::ChongTu;
  // A player who gave up with hit points left doesn't see this part.
  if (isPlain && _hp <= 0) panel.showWhatWasInHand();
  const bool isNew = save.dic_levelOpen.empty();  // and has no other way on than this button
  // With nothing in `dic_levelOpen` the button shows in every mode. Otherwise it needs a defeat
  // that isn't paid, outside XunHuan, ChongTu and Challenge.
  panel.btn_failureRestart->setActive(isNew ||
                                      (isPlain && !isPaid && save.levelMode != LevelMode::Challenge));
  // Leaves before `reportDefeat`, as does the clash below, which has its own report.
  if (save.levelMode == LevelMode::Challenge) return panel.showHelp(LG::St("L_b_tipfialnouse"));
  if (save.levelMode == LevelMode::ChongTu) {
    panel.showHelp(LG::St("L_jifen") + std::to_string(clashScore(false)), Lookups::color_red);
    return reportLostClash();
  }

  if (isLoop) {
    // Whole layers were paid when they were over
    panel.showLoopItems();
  } else if (!isPaid) {
    panel.showHelp(LG::St(halfwayHint(save.levelMode)));
  } else {
    // With 12 of 30 waves over, "12/30" stands between the two texts.
    panel.tx_title->text = LG::St("L_jindu") + std::to_string(waves._waveOver) + "/" +
                           std::to_string(waves._waveMax) + "  " + LG::St("L_zhanlipin");
    for (const auto& [code, full] : save.getLevelItems) {
      const std::vector<int> numbers = KeyLists::StringToIntList(code);
      // Codes of one or two numbers are shown, by their first number; longer ones are passed over.
      if (numbers.size() > 2) continue;
      const int count = defeatReward(full, waves._waveOver, waves._waveMax);
      // An item whose share comes to less than one gets no entry.
      if (count < 1) continue;
      panel.SetItemCount(numbers.at(0), count);
    }
  }
  // Reached by the loop, by unpaid defeats and by paid ones alike.
  reportDefeat();
}

}  // namespace game
