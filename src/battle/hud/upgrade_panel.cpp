#include "battle/hud/upgrade_panel.h"

#include <algorithm>

#include "battle/field/game_manager.h"
#include "data/save_manager.h"
#include "engine/base/numbers.h"
#include "engine/physics/physics.h"
#include "engine/ui/input.h"
#include "engine/ui/ui.h"
#include "rules/battle_economy.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(UpgradePanel) {
  FIELD(buttons);
  FIELD(prices);
  FIELD(levels);
  FIELD(values);
  FIELD(tx_name);
  FIELD(window);
  FIELD(btnChetui);
  FIELD(points);
  ACTION(UpgradeTank);
  ACTION(DestroyTank);
  ACTION(CloseUpgradePannel);
}

namespace {

constexpr Vec2 kBeside{250, 40};  ///< from the unit to the middle of the window
const Color kRange = Color::hex(0xB1EA64);

/// One for each level that can be bought; those that were are lit.
std::string levelLights(int level) {
  std::string lights;
  for (int i = 0; i < kUpgradeLevels; ++i) lights += i < level ? "●" : "<color=#172135>●</color>";
  return lights;
}

/// The cell of the unit under the pointer, or the cell itself.
Ref<MapCube> tappedCell() {
  Vec3 from{0, 0, 0}, direction{0, 0, 0};
  GameManager::gameManager->mainCamera->rayThrough(world().input().pointer(), from, direction);
  const LayerMask layers = layerBit(kUnitLayer) | layerBit(MapCube::kLayer);
  const RayHit hit = world().physics().ray(from, direction, 1000, layers);
  if (!hit.collider) return {};
  if (const Ref<TankAI> unit = hit.collider->object().get<TankAI>()) return unit->myMapCube;
  return hit.collider->object().get<MapCube>();
}

}  // namespace

void UpgradePanel::started() {
  window->setActive(false);
}

void UpgradePanel::frame() {
  if (SaveManager::gamePause) return CloseUpgradePannel();
  if (GameManager::_receviedStarDrag == GameManager::None) UpgradeTankeCheck();
  if (cell_) SetUpgradePannel();
}

void UpgradePanel::UpgradeTankeCheck() {
  if (!world().input().buttonDown(0) || world().ui().pointerIsOverUi()) return;
  const Ref<MapCube> cell = tappedCell();
  if (!cell || !cell->tankAI) return CloseUpgradePannel();
  if (!cell->iAmEbase) ShowUpgradePanel(cell);
}

void UpgradePanel::ShowUpgradePanel(const Ref<MapCube>& cell) {
  CloseUpgradePannel();
  cell_ = GameManager::gameManager->touchMapCube = cell;
  const TankAI& unit = *cell->tankAI;
  tx_name->text = BattlePlacement::GetChName(unit.chKey, cell->_tankLine);
  const bool canLeave = !unit.iAmSumon && !unit.b_iAmBackTank;
  btnChetui->setActive(canLeave && SaveManager::me->levelMode != LevelMode::ChongTu);

  const Vec2 room = world().ui().visibleSize();
  const Vec2 at = unit.b_iAmBackTank
                      ? world().input().pointer()
                      : Vec2(GameManager::gameManager->mainCamera->worldToScreen(cell->object().position()));
  const float side = at.x + kBeside.x * 2 > room.x ? -1 : 1;  // not beyond the screen
  window->setAnchoredPosition({at.x + side * kBeside.x, std::clamp(at.y + kBeside.y, 450.f, room.y - 290)});
  window->setActive(true);
}

void UpgradePanel::SetUpgradePannel() {
  const TankAI& unit = *cell_->tankAI;
  GameManager::gameManager->ShowRange(cell_->object().position(), unit._radiusSave, kRange);
  const std::string now[] = {std::to_string(int(std::max(unit._damageWL, unit._damageYS))),
                             fixedText(unit.RateTimeFormula(), 2) + " s", fixedText(unit._radiusSave, 1)};
  points->SetPointNow(*cell_);
  for (std::size_t i = 0; i < buttons.size(); ++i) {
    const int kind = int(i) + 1;
    const bool isFull = cell_->isFullyUpgraded(kind);
    const int price = cell_->upgradeCost(kind);
    values[i]->text = now[i];
    prices[i]->text = isFull ? "L_hud_full_level" : std::to_string(price);
    levels[i]->text = levelLights(cell_->levelOf(kind));
    buttons[i]->clickable = !isFull && price <= GameManager::gameManager->_gold;
  }
}

void UpgradePanel::UpgradeTank(int _selectInt) {
  if (cell_) cell_->UpAttribute(_selectInt);
}

void UpgradePanel::DestroyTank() {
  if (cell_) Ref<MapCube>(cell_)->DestroyTank();  // which closes this
}

void UpgradePanel::CloseUpgradePannel() {
  if (!cell_) return;
  cell_ = nullptr;
  GameManager::gameManager->HideRangeMesh();
  window->setActive(false);
}

}  // namespace game
