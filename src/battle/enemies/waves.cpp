/*
 * Sends out the groups of a wave and tells when a side's waves are used up. Each group runs as its
 * own routine: it draws an enemy line, waits its delay, then hands its enemies to GetWayPointSet
 * one by one. groupsUnderWay_ links the routines with isSpent, which can't report the end while a
 * group still has enemies to send. In a clash, finished waves can also bring ore and make bought
 * monsters stronger.
 */
#include "battle/enemies/waves.h"

#include <utility>

#include "battle/field/battle_pace.h"
#include "battle/field/ty_mode_manager.h"
#include "data/state/levels_state.h"
#include "data/state/run_state.h"
#include "engine/base/finally.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "rules/key_lists.h"

namespace game {

namespace {

/// Ore that both sides of a clash get once so many waves are over.
struct OreGift {
  int waves, ore, strength;
};
constexpr OreGift kOreGifts[] = {{6, 300, 1}, {8, 600, 2}};

/// The last one of several is never drawn.
int drawnEnemy(const std::vector<int>& lines) {
  return lines[std::size_t(chance().whole(0, int(lines.size()) - 1))];
}

}  // namespace

bool Waves::hasEnemies(const WaveDataClass& wave) {
  if (!wave.waveChildData) {
    log::error("方案模组丢失，请检查wave表格,_getLevelID:" + LevelsState::me->_getLevelID);
    return false;
  }
  const bool has = wave.waveChildData->Count() > 0;
  if (!has) log::error("方案模组中没有内容，停止");
  return has;
}

bool Waves::isSpent(int enemiesAlive) const {
  // Before the waves are set, 0 of 0 would pass for all of them, hence the test of _waveMax.
  return _waveMax > 0 && WaveIsMax() && enemiesAlive < 1 && groupsUnderWay_ == 0;
}

// The parameters are taken by value because the routine lives on across its waits, after the
// caller's own variables may be gone.
Routine Waves::SetEnemyPrefab(WaveChildDataClass group, std::shared_ptr<int> gold) {
  const auto goesOn = [] { return !RunState::gamePause; };
  const std::vector<int> lines = KeyLists::StringToIntList(group._enemyLines);
  if (lines.empty()) {
    log::error("关卡方案模组中enemy填写错误");
    co_return;
  }
  // Drawn once, so all enemies of a group come from the same line.
  const int line = drawnEnemy(lines);
  // Counted before the first wait, so a group still in its delay already keeps isSpent false. The
  // Finally takes it off again when the routine ends.
  ++groupsUnderWay_;
  const Finally arrived(*this, [this] { --groupsUnderWay_; });
  co_await battleSeconds(group._delayTime);
  log::info("这波的名字" + group.name);
  for (int i = 1; i <= group._count; ++i) {
    co_await until(goesOn);
    EnemyInput input = inputFor(group);
    // The groups that share this pointer race for the gold: with 50 in it, the first to reach its
    // last enemy takes 50 and leaves 0 for the others.
    if (i == group._count) input._waveGold = std::exchange(*gold, 0);
    GetWayPointSet(line, std::move(input), group._routeID);
    co_await battleSeconds(group._gapTime);
  }
}

bool Waves::ChontTuZhanUpGetOre(int waveOver) {
  if (LevelsState::me->levelMode != LevelMode::ChongTu) return false;
  for (const OreGift& gift : kOreGifts) {
    if (gift.waves != waveOver) continue;
    // CreatMonterToBase multiplies the level by this plus one, so 1 doubles it and 2 triples it.
    _upDMG_My = gift.strength;
    TYModeManager::me->AllUserGetORE(gift.waves, gift.ore);
    return true;
  }
  return false;
}

}  // namespace game
