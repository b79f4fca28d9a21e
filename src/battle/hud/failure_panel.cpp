/*
 * Fills the panel of a lost battle from what the field was left with. Gold, waiting heroes and the
 * places of the units decide on one hint, and the enemies let through name a culprit. The endless
 * loop uses the same panel, with its spoils in place of the advice. An advice button leaves the
 * chosen guide with the battle's controller before it returns to the lobby.
 */
#include "battle/hud/failure_panel.h"

#include <algorithm>

#include "battle/enemies/road.h"
#include "battle/field/game_manager.h"
#include "battle/field/map_cube.h"
#include "battle/hud/loop_spoils.h"
#include "battle/hud/setting_panel.h"
#include "battle/hud/tank_status.h"
#include "battle/hud/ui_add_population.h"
#include "data/state/levels_state.h"
#include "data/tables.h"
#include "lobby/guides/lobby_guides.h"
#include "ui/item_cell.h"
#include "ui/key_strings.h"
#include "ui/lg.h"
#include "ui/lookups.h"

namespace game {

BEHAVIOUR(FailurePanel) {
  FIELD(tx_failureName);
  FIELD(tx_title);
  FIELD(tx_help);
  FIELD(tx_inHand);
  FIELD(card);
  FIELD(grid);
  FIELD(grid_xhGrid);
  FIELD(btn_failureRestart);
  FIELD(advice);
  FIELD(guides);
  FIELD(culprit);
  FIELD(im_culprit);
  FIELD(tx_culprit);
  FIELD(tx_culpritDes);
}

namespace {

constexpr float kWithoutRewards = 520;  ///< height of the card

/// What a guide leads to can be done now.
bool helps(int guide) {
  const LobbyGuide* const way = findGuide(guide);
  // A guide that isn't found, or has no condition of its own, counts as helpful.
  return !way || !way->helps || way->helps();
}

bool somebodyCanBeRaised(const std::vector<Ref<MapCube>>& cells) {
  return std::ranges::any_of(cells, [](const Ref<MapCube>& cell) {
    return !cell->isFullyUpgraded(1) || !cell->isFullyUpgraded(2) || !cell->isFullyUpgraded(3);
  });
}

bool allStandAtTheEnd(const std::vector<Ref<MapCube>>& cells) {
  constexpr float kEnd = 0.7f;  // share of the road
  const auto isThere = [](const Ref<MapCube>& cell) {
    return nearestRoad(cell->object().position()).behind > kEnd;
  };
  // The test for an empty list is needed because all_of is true for one, which would blame the
  // places where nobody stands.
  return !cells.empty() && std::ranges::all_of(cells, isThere);
}

/// A hero waited in the bar, though there was room on the field, or because there was none.
bool somebodyWaited(const GameManager& battle, bool hasRoom) {
  // The comparison serves both questions: with hasRoom true it wants a head that is not at the
  // limit, with false one that is.
  const auto waited = [hasRoom](const auto& head) { return head->isReady() && head->PopIsMax() != hasRoom; };
  return std::ranges::any_of(battle.selectTankPanel->allBelow<TankStatus>(), waited);
}

}  // namespace

void FailurePanel::showWhatWasInHand() {
  constexpr int kMuch = 50;  // gold
  const GameManager& battle = *GameManager::gameManager;
  std::string text;
  // The first case that fits wins, so the order is the ranking of the hints. If none fits, the
  // text stays empty and the label is hidden.
  if (somebodyWaited(battle, true)) {
    text = LG::St(battle._popNow == 0 ? "L_fail_nobody" : "L_fail_waited");
  } else if (battle._gold >= kMuch && somebodyCanBeRaised(battle.mapCubeList)) {
    text = KeyStrings::ReplaceF1(LG::St("L_fail_gold"), std::to_string(battle._gold));
  } else if (UI_AddPopulation::me->neverBought() && somebodyWaited(battle, false)) {
    text = LG::St("L_fail_room");
  } else if (allStandAtTheEnd(battle.mapCubeList)) {
    text = LG::St("L_fail_ahead");
  }
  tx_inHand->object().setActive(!text.empty());
  tx_inHand->text = text;
}

void FailurePanel::showAdvice() {
  const bool isNew = LevelsState::me->dic_levelOpen.empty();  // whoever has won nothing has no lobby yet
  object().find("btn_lobby")->setActive(!isNew);
  int room = isNew ? 0 : 3;
  for (std::size_t i = 0; i < guides.size(); ++i) {
    // Buttons and guides belong together by position, so advice needs a child for each guide.
    const Ref<Object> way = advice->child(int(i));
    const int guide = guides[i];
    const bool isOffered = room > 0 && helps(guide);
    // Takes one off for each way offered. If the first, third, fourth and fifth of five guides
    // help, the fifth stays hidden; for a new player there is no room from the start.
    room -= isOffered;
    way->setActive(isOffered);
    way->get<Button>()->onClick.set(*this, [this, guide] { GoToGuide(guide); });
  }
}

void FailurePanel::showCulprit(const OrderedMap<int, int>& gotThrough) {
  // Among kinds with equal counts the first in the map is taken. An empty map gives the end, which
  // must not be read.
  const auto most = std::ranges::max_element(gotThrough, {}, [](const auto& kind) { return kind.second; });
  culprit->setActive(most != gotThrough.end());
  if (most == gotThrough.end()) return;
  const EnemyDataClass& enemy = (*Tables::me->dataEnemyM)[most->first];
  im_culprit->sprite = Lookups::GetMonsterSprite(enemy.icon);
  tx_culprit->text = LG::St("L_got_through") + LG::St(enemy.name) + " ×" + std::to_string(most->second);
  tx_culpritDes->text = LG::St(enemy.des);
}

void FailurePanel::GoToGuide(int guideID) {
  GameManager::gameManager->SetFailGuideID(guideID);
  SettingPanel::me->RetrunToLobby();
}

void FailurePanel::showHelp(const std::string& text, const Color& color) {
  tx_help->text = text;
  tx_help->color = color;
  tx_title->text = "";
  card->setRectSize({card->rectSize().x, kWithoutRewards});
}

void FailurePanel::SetItemCount(int itemLine, int count) {
  const Ref<Object> cell = world().copy(world().assets().objectTemplate("item_cell"), grid);
  showItem(*cell, itemLine, count);
}

void FailurePanel::showLoopItems() {
  tx_failureName->text = "L_hud_settlement";
  advice->setActive(false);
  showLoopSpoils(grid_xhGrid);
  const bool isEmpty = grid_xhGrid->childCount() == 0;
  if (isEmpty) showHelp(LG::St("L_loop_nothing"));
  // Set after showHelp(), which empties the title.
  tx_title->text = LG::St("L_loop_reached") + std::to_string(LevelsState::me->_waveXunHuan) +
                   (isEmpty ? "" : "  " + LG::St("L_zhanlipin"));
}

}  // namespace game
