/*
 * Lets the player choose a unit by a tap and shows a window with its upgrades and a sheet of its
 * values. cell_ is the whole state: while it is set the panel is open, and each frame draws the
 * range and refreshes the buttons from it. Opening closes what was open before, and every way out
 * goes through CloseUpgradePannel. Units under the pointer are highlighted only while nothing is
 * open.
 */
#include "battle/hud/upgrade_panel.h"

#include <algorithm>

#include "battle/field/game_manager.h"
#include "battle/hud/skill_button.h"
#include "battle/hud/upgrade_button.h"
#include "battle/units/tank_ai.h"
#include "data/state/levels_state.h"
#include "data/state/run_state.h"
#include "engine/base/palette.h"
#include "engine/ui/input.h"
#include "engine/ui/ui.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(UpgradePanel) {
  FIELD(tx_name);
  FIELD(window);
  FIELD(uI_TankAttShow);
  FIELD(btnChetui);
  FIELD(points);
  ACTION(DestroyTank);
  ACTION(CloseUpgradePannel);
}

namespace {

constexpr Vec2 kWindowBeside{250, 40};  ///< from the unit to the middle of the window
constexpr float kLowest = 530;          ///< above the bar and what is told there
constexpr float kSheetBeside = 344;     ///< from there to the middle of the sheet
constexpr float kSheetAbove = 336;      ///< its upper edge
constexpr int kFramesBetween = 3;       ///< of the sheet
const Color kRange = Color::hex(palette::kConfirm);

/// The cell of the unit under the pointer, or the cell itself.
Ref<MapCube> tappedCell() {
  // A unit can cover its cell or stand beside it on the screen, so a hit on the unit leads to its
  // own myMapCube.
  const RayHit hit = BattleQueries::underPointer(layerBit(kUnitLayer) | layerBit(MapCube::kLayer));
  if (!hit.collider) return {};
  if (const Ref<TankAI> unit = hit.collider->object().get<TankAI>()) return unit->myMapCube;
  return hit.collider->object().get<MapCube>();
}

}  // namespace

void UpgradePanel::started() {
  window->setActive(false);
  uI_TankAttShow->object().setActive(false);
}

void UpgradePanel::frame() {
  if (RunState::gamePause) return CloseUpgradePannel();
  const bool canChoose = GameManager::_receviedStarDrag == GameManager::None && !GameManager::isAiming();
  // It is called with false as well, since that is what takes the highlight off when a drag, an
  // aim or an open panel begins.
  showPointedAt(canChoose && !cell_);
  if (canChoose) UpgradeTankeCheck_PC();
  if (cell_) SetUpgradePannel();
}

void UpgradePanel::showPointedAt(bool canChoose) {
  Ref<TankAI> unit;
  if (canChoose && !world().ui().pointerIsOverUi()) {
    const Ref<MapCube> cell = tappedCell();
    if (cell && !cell->iAmEbase) unit = cell->tankAI;
  }
  // The outline is touched only when the pointer moves to another unit or to none, not on every
  // frame.
  if (unit == pointedAt_) return;
  if (pointedAt_) pointedAt_->ResetOutLineColor();
  pointedAt_ = unit;
  if (unit) unit->showPointedAt();
}

void UpgradePanel::UpgradeTankeCheck_PC() {
  if (cell_ && world().input().buttonDown(1)) return CloseUpgradePannel();
  // Presses over the UI are left alone; otherwise a press on an upgrade button would count as a
  // tap on the field and could close the window.
  if (!world().input().buttonDown(0) || world().ui().pointerIsOverUi()) return;
  const Ref<MapCube> cell = tappedCell();
  // A tap on empty ground closes the panel, while one on a unit whose cell is iAmEbase changes
  // nothing.
  if (!cell || !cell->tankAI) return CloseUpgradePannel();
  if (!cell->iAmEbase) ShowUpgradePanel(cell);
}

void UpgradePanel::ShowUpgradePanel(const Ref<MapCube>& cell) {
  // This must come before cell_ is set, because closing clears it and hides the window and the
  // range.
  CloseUpgradePannel();
  SkillButton::CancelAll();
  showPointedAt(false);
  cell_ = GameManager::gameManager->touchMapCube = cell;
  const TankAI& unit = *cell->tankAI;
  tx_name->text = BattlePlacement::GetChName(unit.chKey, cell->_tankLine);
  CheckHideCheTuiButton();

  const Vec2 room = world().ui().visibleSize();
  // A unit with b_iAmBackTank is placed by the pointer, not by the position of its cell.
  const Vec2 at = unit.b_iAmBackTank
                      ? world().input().pointer()
                      : Vec2(GameManager::gameManager->mainCamera->worldToScreen(cell->object().position()));
  // In a room 1920 wide, a unit at 1200 opens to the left: the window's middle is at 950 and the
  // sheet's at 606.
  const float side = at.x > room.x / 2 ? -1 : 1;  // where both have room
  const float middle = at.x + side * kWindowBeside.x;
  window->setAnchoredPosition({middle, std::clamp(at.y + kWindowBeside.y, kLowest, room.y - 290)});
  window->setActive(true);
  uI_TankAttShow->SetShowTankAtt_Battle(unit.receivedTankData, cell->tankAI);
  // std::clamp needs its lower limit not above the upper one, so 612 and room.y - 442 ask for a
  // visible height of at least 1054.
  uI_TankAttShow->object().setAnchoredPosition(
      {middle + side * kSheetBeside, kSheetAbove + std::clamp(at.y + kWindowBeside.y, 612.f, room.y - 442)});
  uI_TankAttShow->object().setActive(true);
}

void UpgradePanel::CheckHideCheTuiButton() {
  const TankAI& unit = *cell_->tankAI;
  const bool canLeave = !unit.iAmSumon && !unit.b_iAmBackTank;
  btnChetui->setActive(canLeave && LevelsState::me->levelMode != LevelMode::ChongTu);
}

void UpgradePanel::SetUpgradePannel() {
  GameManager::gameManager->ShowRange(cell_->object().position(), cell_->tankAI->reach(), kRange);
  points->SetPointNow(*cell_);
  // The sheet is refilled every third frame only; range, points and buttons follow on each one.
  if (gameClock().frame() % kFramesBetween == 0)
    uI_TankAttShow->SetShowTankAtt_Battle(cell_->tankAI->receivedTankData, cell_->tankAI);
  for (const Ref<UpgradeButton>& button : window->allBelow<UpgradeButton>()) button->show(*cell_);
}

// Needs an open panel, as cell_ is used unchecked. The buttons that call it are in the window,
// which is shown only while cell_ is set.
void UpgradePanel::UpgradeTank(int upgrade) {
  cell_->UpAttribute(upgrade);
}

void UpgradePanel::DestroyTank() {
  // The copy keeps a reference of its own, since closing sets cell_ to null in the middle of the
  // call.
  if (cell_) Ref<MapCube>(cell_)->DestroyTank();  // which closes this
}

void UpgradePanel::unitLeft(const MapCube& cell) {
  // Units leaving other cells don't concern the open panel.
  if (cell_.get() == &cell) CloseUpgradePannel();
}

void UpgradePanel::CloseUpgradePannel() {
  // With nothing open it returns early, so the calls on each paused frame don't hide a range shown
  // for something else.
  if (!cell_) return;
  cell_ = nullptr;
  GameManager::gameManager->HideRangeMesh();
  window->setActive(false);
  uI_TankAttShow->object().setActive(false);
}

}  // namespace game
