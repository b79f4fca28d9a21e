#include "battle/hud/battle_hud.h"

#include <algorithm>
#include <vector>

#include "battle/enemies/enemy_open.h"
#include "battle/field/game_manager.h"
#include "battle/field/home.h"
#include "battle/hud/tank_status.h"
#include "battle/hud/ui_wave_tips.h"
#include "data/save_manager.h"
#include "rules/battle_economy.h"
#include "rules/battle_result.h"
#include "ui/lg.h"

namespace game {

BEHAVIOUR(BattleHud) {
  FIELD(deployBar);
  FIELD(headPrefab);
  FIELD(tx_home);
  FIELD(tx_pop);
  FIELD(waveText);
  FIELD(tx_nextWave);
  FIELD(tx_speed);
  FIELD(tx_callGold);
  FIELD(homeSlider);
  FIELD(waveSlider);
  FIELD(btn_callWave);
  FIELD(btn_addPop);
  FIELD(tx_popPrice);
  FIELD(waveTipsPannel);
  ACTION(ChangeSpeed);
  ACTION(CallNextWave);
  ACTION(BuyPopulation);
}

namespace {

constexpr float kSpeeds[] = {1.2f, 2.3f, 2.8f};
constexpr const char* kSpeedNames[] = {"×1", "×2", "×4"};
constexpr int kFastest[] = {7, 27, 48};  ///< rows of the genius table, each of which allows the last speed

constexpr int kPopPriceStep = 2, kPopPrice = 3;  ///< rows of the general constants

/// A number and its limit, which is smaller.
std::string ofMax(int now, int max) {
  return std::to_string(now) + "<color=#7ebfea><size=75%> / " + std::to_string(max) + "</size></color>";
}

}  // namespace

void BattleHud::started() {
  int number = 0;
  for (const std::string& hero : SaveManager::me->inTeamList) {
    const Ref<Object> head = world().copy(headPrefab, deployBar);
    head->setName("head_" + std::to_string(number++));
    head->get<TankStatus>()->SetMarkBox(hero);
  }
}

void BattleHud::frame() {
  const GameManager& battle = *GameManager::gameManager;
  tx_pop->text = ofMax(battle._popNow, battle._popMax);
  tx_popPrice->text = std::to_string(popPrice());
  btn_addPop->clickable = popPrice() <= battle._gold && sellsPopulation(SaveManager::me->levelMode);
  showHome();
  showWave();
  announce();
}

void BattleHud::announce() {
  if (EnemyOpen::me->_waveNow != announcedWave_) {
    waveTipsPannel->CallWaveTips(announcedWave_);
    announcedWave_ = EnemyOpen::me->_waveNow;
  }
  if (Home::_hp != announcedHome_) {
    announcedHome_ = Home::_hp;
    if (isBaseInDanger(Home::_hp, Home::_allhp) && !Home::hasFallen()) {
      waveTipsPannel->showText(LG::St("L_b_tipweixian"));
    }
  }
}

void BattleHud::showHome() {
  if (!Home::hasFallen()) homeMost_ = Home::_allhp;
  const float now = Home::hasFallen() ? 0 : Home::_hp;
  tx_home->text = ofMax(int(now), int(homeMost_));
  homeSlider->set(now / homeMost_);
}

void BattleHud::showWave() {
  const EnemyOpen& waves = *EnemyOpen::me;
  waveText->text = ofMax(waves._waveNow, waves._waveMax);
  waveSlider->set(passedOfWave());
  tx_nextWave->text = waves._waveNow == 0 ? "L_hud_prepare"
                      : waves.maxMave     ? "L_hud_lastwave"
                                          : "L_hud_nextwave";
  btn_callWave->clickable = canCallWave();
  tx_callGold->text = std::to_string(nextWaveGold(passedOfWave()));
}

float BattleHud::passedOfWave() const {
  const EnemyOpen& waves = *EnemyOpen::me;
  if (waves._waveNow == 0) return 0;
  const WaveDataClass& wave = (*SaveManager::me->getWave)[waves._startPosition + waves._waveNow - 1];
  return std::clamp(float(waves._nowtimer) / wave._waveRate, 0.f, 1.f);
}

bool BattleHud::canCallWave() const {
  const EnemyOpen& waves = *EnemyOpen::me;
  return waves._waveNow > 0 && !waves.maxMave && !waves.b_canNextOpen && !SaveManager::gamePause;
}

void BattleHud::CallNextWave() {
  if (!canCallWave()) return;
  GameManager::gameManager->GoldChange(false, nextWaveGold(passedOfWave()));
  EnemyOpen::me->b_canNextOpen = true;
}

int BattleHud::popPrice() const {
  const auto& constants = *SaveManager::me->dataMyM;
  return populationPrice(constants[kPopPrice]._count, constants[kPopPriceStep]._count, popBought_);
}

void BattleHud::BuyPopulation() {
  GameManager& battle = *GameManager::gameManager;
  if (popPrice() > battle._gold || SaveManager::gamePause) return;
  battle.GoldChange(true, popPrice());
  battle._popMax += kPopulationStep;
  ++popBought_;
}

void BattleHud::ChangeSpeed() {
  if (SaveManager::gamePause) return;
  GameManager& battle = *GameManager::gameManager;
  const bool hasFastest =
      std::ranges::any_of(kFastest, [](int genius) { return GameManager::geniusDic.at(genius) > 0; });
  const auto now = std::ranges::find(kSpeeds, battle._saveTimeScale) - std::begin(kSpeeds);
  const auto next = std::size_t(now + 1) % (hasFastest ? 3 : 2);
  battle._saveTimeScale = kSpeeds[next];
  gameClock().setTimeScale(battle._saveTimeScale);
  tx_speed->text = kSpeedNames[next];
}

}  // namespace game
