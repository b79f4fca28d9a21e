// How the opponent is set up, and what it owns.
#include "battle/field/ty_mode_manager.h"

#include <algorithm>

#include "battle/field/game_manager.h"
#include "battle/field/map_cube.h"
#include "battle/field/ty_mode_data_manager.h"
#include "battle/field/ui_map_cube_layer.h"
#include "battle/hud/ty_mode_ch_head.h"
#include "battle/hud/ui_monster_store.h"
#include "content/scenery/scenery.h"
#include "data/save_manager.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "rules/clash.h"
#include "rules/general_rows.h"
#include "rules/key_lists.h"
#include "ui/key_strings.h"
#include "ui/lg.h"
#include "ui/lookups.h"

namespace game {

BEHAVIOUR(TYModeManager) {}

namespace {

constexpr int kDrawnUnits = 9;
// Must equal the number of rows in kStyles of the store, which _style indexes.
constexpr int kStyleCount = 3;

int constant(int row) {
  return int((*SaveManager::me->dataMyM)[row]._count);
}

}  // namespace

// Sets what needs no other object; the rest waits in Init until the scene is complete.
void TYModeManager::created() {
  OnlyOne::created();
  _gold = constant(kStartGold);
  _popMax = BattleMoney::AwkSetPopMax();
  _style = chance().whole(0, kStyleCount);
}

void TYModeManager::started() {
  start(Init());
}

// Waits until the opposing half, the store and the panel exist, as the steps below use them.
// SetTankID must come before showTeam, which reads its choice. isReady_ is set last, since
// physicsStep would otherwise field units and buy from lists that are still empty.
Routine TYModeManager::Init() {
  co_await until([this] { return FindMe_EnenmyHome::me && UI_MonsterStore::me && ty_chHeadPannel; });
  SetMapCubeStatus();
  SetEbaseDiff();
  SetTankID();
  showTeam();
  storeMonterIDList = UI_MonsterStore::GetRandomMonsterList();
  isReady_ = true;
}

void TYModeManager::SetMapCubeStatus() {
  for (const auto& group : FindMe_EnenmyHome::me->object().allBelow<UI_MapCubeLayer>()) {
    group->ChangeLayer();
    // Marks the cells as belonging to the opposing base, besides taking them from the pointer.
    for (const Ref<MapCube>& cell : group->object().allBelow<MapCube>()) cell->iAmEbase = true;
  }
}

void TYModeManager::SetEbaseDiff() {
  const SaveManager& save = *SaveManager::me;
  _tankLevelEbase = opposingUnitLevel(save._difficult, save._teamLevel, *save.dataMyM);
}

// Another player's team wins over the list, and the list over chance. With such a team
// choiceTankLines stays untouched, as the units then come from inTeamList.
void TYModeManager::SetTankID() {
  const std::vector<std::string>& team = TYMode_DataManager::me->inTeamList;
  b_userTeam = !team.empty();
  if (b_userTeam) {
    _roleCountMax = int(team.size());
    return log::info("对面是玩家阵容!!");
  }
  if (SaveManager::ty_withList) {
    choiceTankLines = KeyLists::StringToIntList(SaveManager::ty_tuyangData.tankIDs);
    _roleCountMax = int(choiceTankLines.size());
  } else {
    SetRandomList();
    _roleCountMax = kDrawnUnits;
  }
}

void TYModeManager::SetRandomList() {
  struct Rows {
    int first, last, count;
  };
  // Ranges include both ends, hence the + 1 below: whole() leaves out its upper bound. The order
  // is that of appearance, so the first unit, also shown on the panel, is from rows 20 to 22.
  // Ranges overlap and draws are independent, which is how a row can come twice.
  constexpr Rows kDraws[] = {{20, 22, 1}, {25, 30, 2}, {0, 5, 1}, {0, 6, 1}, {0, 7, 1}, {8, 22, 4}};
  for (const Rows& rows : kDraws) {
    for (int i = 0; i < rows.count; ++i) choiceTankLines.push_back(chance().whole(rows.first, rows.last + 1));
  }
}

void TYModeManager::showTeam() const {
  const std::string name = SaveManager::ty_withList ? SaveManager::ty_tuyangData.name : "L_opponent";
  // A team is never empty when b_userTeam is set. The list must hold at least one row, or at()
  // throws.
  const int first =
      b_userTeam ? KeyStrings::GetTankLine(TYMode_DataManager::me->inTeamList[0]) : choiceTankLines.at(0);
  ty_chHeadPannel->get<TYMode_chHead>()->showTeam(name, first);
}

void TYModeManager::physicsStep() {
  // A pause stops both timers, so no unit or purchase is owed afterwards.
  if (!isReady_ || SaveManager::gamePause) return;
  _timerSetRole += gameClock().delta();
  // The timer runs on while the limits hold units back and restarts with the next attempt, whether
  // or not that one finds a cell.
  if (_timerSetRole >= _rangeTimeSetRole && !B_RoleCountMax() && !b_popIsMax) {
    _timerSetRole = 0;
    b_userTeam ? StartTankAI_UserTeam() : StartTankAI();
  }
  _timer += gameClock().delta();
  // Purchases have their own rhythm and go on after the last unit has come.
  if (_timer < _rangeTime) return;
  _timer = 0;
  BuyMonster();
}

void TYModeManager::ChangeGold(bool minus, int gold) {
  _gold += minus ? -gold : gold;
}

// The amount is given without sign. Nothing stops at zero here: whoever spends compares the price
// first, as CheckAndCreatBuyMonster does.
void TYModeManager::OreChange(bool minus, int count) {
  _ore += minus ? -count : count;
}

void TYModeManager::AllUserGetORE(int type, int addCount) {
  constexpr float kShown = 6;  ///< seconds
  if (std::ranges::count(getOreOverList, type)) return;
  // Noted before the ore is given, so a second call for the same type returns above.
  getOreOverList.push_back(type);
  GameManager& battle = *GameManager::gameManager;
  const std::string text = KeyStrings::ReplaceF1(LG::St("L_kuangshiup"), std::to_string(addCount));
  battle.CallWarning(text, Lookups::color_yellow, kShown, 0);
  battle.OreChange(false, addCount);
  OreChange(false, addCount);
}

int TYModeManager::StoreMonsterLevel() {
  return boughtMonsterLevel(constant(kClashMonsterLevel), SaveManager::me->_teamLevel);
}

}  // namespace game
