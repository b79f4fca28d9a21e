// How one wave follows the other.
#include <algorithm>
#include <utility>

#include "battle/enemies/enemy_ai.h"
#include "battle/enemies/enemy_open.h"
#include "battle/enemies/routes.h"
#include "battle/field/game_manager.h"
#include "battle/hud/ui_enemy_new_pannel.h"
#include "battle/hud/ui_info_skill.h"
#include "battle/hud/ui_wave_tips.h"
#include "content/bundle_manager.h"
#include "data/battle_layout.h"
#include "data/save_manager.h"
#include "rules/enemy_scaling.h"
#include "rules/general_rows.h"
#include "rules/key_lists.h"
#include "ui/lg.h"

namespace game {

namespace {

// Battle seconds counted silently through startsIn, before the numbers that countdown may put on
// the screen.
constexpr int kPrepare = 10;         ///< seconds before the first wave
// OpenEnemy tests this before each group, not before each enemy, so a group let in at 30 alive can
// take the field well above it.
constexpr int kCrowd = 30;           ///< enemies alive at which the endless loop sends no more
// In a wave of 40 seconds the button may appear from second 28 on and is given the remaining 12.
constexpr float kButtonFrom = 0.7f;  ///< share of a wave after which the next one can be called

bool isXunHuanMode() {
  return SaveManager::battleMode == kEndlessLoop;
}
/// Players who know the game by now see the last seconds before the first wave.
bool B_NeedCountTime() {
  const SaveManager& save = *SaveManager::me;
  return save.levelMode != LevelMode::XunHuan && save.dic_levelOpen.contains("1|5");
}
/// The first wave of a clash waits while heroes are placed.
bool B_ChonTuRolePlaceOver() {
  // True as long as a clash has not been started, so countdown waits for this to turn false.
  return SaveManager::me->levelMode == LevelMode::ChongTu && !GameManager::b_chongTuStartBattle;
}

}  // namespace

// The endless loop, the season and a clash pass difficulty 1 and then replace the level with one
// taken from the player's progress. All other modes keep the level that enemyInput worked out from
// their difficulty.
EnemyInput EnemyOpen::inputFor(const WaveChildDataClass& group) const {
  const SaveManager& save = *SaveManager::me;
  const bool season = save.levelMode == LevelMode::Season, clash = save.levelMode == LevelMode::ChongTu;
  EnemyInput input = enemyInput(group, isXunHuanMode() || season || clash ? 1 : save._difficult);
  if (isXunHuanMode()) {
    input._level = loopEnemyLevel(save._xunhuanNextLayer);
  } else if (season) {
    input._level = seasonEnemyLevel(save._seasonNextLayer);
  } else if (clash) {
    input._level = clashEnemyLevel(int((*save.dataMyM)[kClashEnemyLevel]._count), save._teamLevel);
  }
  return input;
}

// Runs the waves one after the other from _startPosition on. Groups are started side by side and
// not awaited; only waveTime decides when the next row begins. A row without enemies ends the
// whole routine, so even the endless loop does not go on to nextLayer then.
Routine EnemyOpen::OpenEnemy() {
  const auto goesOn = [] { return !SaveManager::gamePause; };
  const auto hasRoom = [] { return _enemyLife <= kCrowd; };
  co_await seconds(2);
  for (int row = _startPosition; row < waveDataTable->Count(); ++row) {
    const WaveDataClass& wave = (*waveDataTable)[row];
    if (!hasEnemies(wave)) co_return;
    _nowtimer = 0;
    _timr = 0;
    // The text, the tip and the check in routeEvent all read the counter before WaveAdd raises it
    // further down.
    ResetWaveText();
    ShowWaveTip();
    if (_waveNow > 0) BundleManager::me->BreakAB();  // nobody needs those of the scene's beginning now
    // Both events are awaited, so they hold back the wave and, on the first row, its countdown.
    co_await routeEvent();
    markRoutes(wave);
    co_await stopEvent(wave._stopID);
    co_await until(goesOn);
    GameManager::gameManager->CallRoleChat(RoleChatTrigger::WaveStart);
    if (row == _startPosition) co_await countdown();

    WaveAdd();
    // Left set, it would make waveTime break off the new wave in its first pass.
    b_canNextOpen = false;  // called when it was coming anyway
    // The endless loop never sets maxMave here, so its button can also come up in the last wave of
    // a layer.
    if (!isXunHuanMode() && _waveNow >= _waveMax) {
      maxMave = true;
      GameManager::gameManager->CallWarning(LG::St("L_b_zuihoyibo"), color_nomral, 3, 0);
    }
    GeniusSet();
    UseXunHuanModeTickets(row);
    // The first group takes the pointer with the whole gold, and the exchange leaves a new pointer
    // to 0 for the next. With 50 gold and three groups they get 50, 0 and 0. Negative gold counts
    // as 0.
    auto gold = std::make_shared<int>(std::max(wave._waveGold, 0));
    for (const WaveChildDataClass& group : wave.waveChildData->Table.Rows) {
      // The clock of the wave has not begun yet, so waiting for room does not shorten it.
      if (isXunHuanMode()) co_await until(hasRoom);
      start(SetEnemyPrefab(group, std::exchange(gold, std::make_shared<int>())));
    }
    co_await waveTime(wave._waveRate);
    // Hidden however the wave ended. NextButtonOpen returns early while the button is active, so
    // it would not start its timer in the next wave otherwise.
    GameManager::gameManager->advanceButton->setActive(false);
    repairEachWave();
    if (maxMave) co_await seconds(2);
    ++_waveOver;
    isUnderWay = false;
    if (ChontTuZhanUpGetOre(_waveOver)) co_await seconds(10);
  }
  if (isXunHuanMode()) co_await nextLayer();
}

// The counter of the endless loop lives in SaveManager and runs on through the layers, while
// _waveNow belongs to this object.
int EnemyOpen::waveNumber() const {
  return isXunHuanMode() ? SaveManager::me->_waveXunHuan : _waveNow;
}

void EnemyOpen::ResetWaveText() {
  GameManager::gameManager->waveTipsPannel->SetWaveText(waveNumber());
}

void EnemyOpen::WaveAdd() {
  isUnderWay = true;
  ++_waveNow;
  ++SaveManager::me->_waveXunHuan;
}

void EnemyOpen::ShowWaveTip() {
  UI_WaveTips& tips = *GameManager::gameManager->waveTipsPannel;
  const int number = waveNumber();
  isXunHuanMode() ? tips.CallWaveXunHaunTips(number) : tips.CallWaveTips(number);
}

// Marks each route once, however many groups use it: routes 2, 0, 2 mark 2 and 0.
void EnemyOpen::markRoutes(const WaveDataClass& wave) {
  std::vector<int> choiceRouteList;
  for (const WaveChildDataClass& group : wave.waveChildData->Table.Rows) {
    if (std::ranges::count(choiceRouteList, group._routeID)) continue;
    choiceRouteList.push_back(group._routeID);
    GameManager::gameManager->MarkSmear(group._routeID);
  }
}

// Starts the event of the route and waits until it is through: a delay of 2 and a life of 3 hold
// the wave back for 5 seconds.
Routine EnemyOpen::routeEvent() {
  const Ref<WayWarEvent>& event = WayWarEvent::me;
  if (!event || SaveManager::me->levelMode != LevelMode::Normal || isReverse) co_return;
  if (!event->b_haveEvent || event->_waveInt != _waveNow) co_return;
  if (event->blockObject && !event->blockObject->active()) co_return;  // open from the beginning
  event->GoWayWarEvent();
  co_await seconds(float(event->_delayTime + event->_eventLifeTime));
}

// The text is taken by value, so the coroutine keeps its own copy while it waits.
Routine EnemyOpen::stopEvent(std::string stopID) {
  const std::vector<int> event = stopID.empty() ? std::vector<int>() : KeyLists::StringToIntList(stopID);
  if (event.empty()) co_return;
  GameManager& battle = *GameManager::gameManager;
  // The first number picks the event. 1 hides the skill panel and 2 shows it; 3 warns if the
  // second number is 1; 4 presents the enemy named by the second number. With 3 or 4 and no second
  // number there is neither event nor wait.
  if (event[0] == 1 || event[0] == 2) {
    battle.skillInfoPannel->object().setActive(event[0] == 2);
    if (event[0] == 2) battle.skillInfoPannel->StartInfoSkill();
    co_await seconds(2);
  } else if (event.size() > 1 && (event[0] == 3 || event[0] == 4)) {
    if (event[0] == 4) battle.EnemyNewPannel->OpenEnemyNewPannel(event[1]);
    if (event[0] == 3 && event[1] == 1) battle.CallWarning(LG::St("L_b_weixmogo"), color_warning, 3, 0);
    co_await seconds(3);
  }
}

Routine EnemyOpen::countdown() {
  for (startsIn = kPrepare; startsIn > 0; --startsIn) co_await battleSeconds(1);
  if (B_NeedCountTime()) {
    co_await until([] { return !B_ChonTuRolePlaceOver(); });
    // Each number stands for two battle seconds, so the short count takes 10 and the long one 20,
    // on top of kPrepare.
    const bool isShort = _startPosition == 0 && SaveManager::me->levelMode != LevelMode::JinJi;
    for (int left = isShort ? 5 : 10; left > 0; --left) {
      GameManager::gameManager->CallWarning(std::to_string(left), Color(), 1, 3);
      co_await battleSeconds(2);
    }
  }
  b_chongTuFirstOver = true;
}

// Makes one pass a second, and drops fractions of the length. It ends early when the field is
// empty or the next wave is called.
Routine EnemyOpen::waveTime(float length) {
  const auto goesOn = [] { return !SaveManager::gamePause; };
  for (int passed = 0; passed < int(length); ++passed) {
    co_await until(goesOn);
    // No enemy alive is not enough: a group that has just been started may not have sent anybody
    // yet.
    if (_enemyLife < 1 && groupsUnderWay_ == 0) {
      GameManager::gameManager->CallRoleChat(RoleChatTrigger::WaveOver);
      break;
    }
    // Taking the request back at once lets it end this wave only.
    if (std::exchange(b_canNextOpen, false)) break;
    const float opens = length * kButtonFrom;
    // True again in each later second; NextButtonOpen ignores the repeats while the button is
    // shown.
    if (!maxMave && float(passed) >= opens && (!isXunHuanMode() || _enemyLife <= kCrowd))
      NextButtonOpen(length - opens);
    co_await seconds(1);
  }
}

void EnemyOpen::NextButtonOpen(float time) {
  GameManager& battle = *GameManager::gameManager;
  if (battle.advanceButton->active()) return;
  battle.advanceButton->setActive(true);
  battle.start(battle.NextWaveButtonTimr(time));
}

}  // namespace game
