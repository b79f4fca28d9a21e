#include "battle/hud/upgrade_panel.h"

#include <algorithm>

#include "battle/field/game_manager.h"
#include "data/save_manager.h"
#include "engine/look/look.h"
#include "engine/physics/physics.h"
#include "engine/ui/input.h"
#include "engine/ui/ui.h"
#include "ui/lg.h"

namespace game {

BEHAVIOUR(UpgradePanel) {
  FIELD(buttons);
  FIELD(prices);
  FIELD(levels);
  FIELD(tx_name);
  FIELD(window);
  ACTION(Upgrade);
  ACTION(Withdraw);
  ACTION(Close);
}

namespace {

constexpr Vec2 kBeside{250, 40};      ///< from the unit to the middle of the window
constexpr float kAboveGround = 0.1f;  ///< of the circle

/// The cell of the unit under the pointer, or the cell itself.
Ref<MapCube> tappedCell() {
  Vec3 from{0, 0, 0}, direction{0, 0, 0};
  GameManager::gameManager->mainCamera->rayThrough(world().input().pointer(), from, direction);
  for (const RayHit& hit : world().physics().rayAll(from, direction)) {
    const Object& object = hit.collider->object();
    if (const Ref<TankAI> unit = object.get<TankAI>()) return unit->myMapCube;
    if (const Ref<MapCube> cell = object.get<MapCube>()) return cell;
  }
  return {};
}

}  // namespace

void UpgradePanel::started() {
  window->setActive(false);
}

void UpgradePanel::frame() {
  if (cell_ && (!cell_->tankAI || cell_->tankAI->b_iAmBackTank || SaveManager::gamePause)) Close();
  const bool isTap = world().input().buttonDown(0) && !world().ui().pointerIsOverUi();
  if (isTap && !SaveManager::gamePause) {
    Close();
    if (const Ref<MapCube> cell = tappedCell(); cell && cell->tankAI) open(cell);
  }
  if (cell_) showUpgrades();
}

void UpgradePanel::open(const Ref<MapCube>& cell) {
  cell_ = cell;
  tx_name->text = LG::St(cell->tankAI->receivedTankData.name);
  const Vec2 room = world().ui().visibleSize();
  const Vec3 unit = GameManager::gameManager->mainCamera->worldToScreen(cell->object().position());
  const float side = unit.x + kBeside.x * 2 > room.x ? -1 : 1;  // not beyond the screen
  window->setAnchoredPosition(
      {unit.x + side * kBeside.x, std::clamp(unit.y + kBeside.y, 420.f, room.y - 260)});
  window->setActive(true);

  circle_ = world().create("range");
  circle_->add<Effect>().kind = world().assets().effect("range");
  circle_->setPosition(cell->object().position() + Vec3(0, kAboveGround, 0));
}

void UpgradePanel::showUpgrades() {
  circle_->get<Effect>()->scale = cell_->tankAI->_radiusSave;
  for (std::size_t i = 0; i < buttons.size(); ++i) {
    const int kind = int(i) + 1;
    const bool isFull = cell_->isFullyUpgraded(kind);
    const int price = cell_->upgradeCost(kind);
    prices[i]->text = isFull ? "L_hud_full_level" : std::to_string(price);
    levels[i]->text = "+" + std::to_string(cell_->levelOf(kind));
    buttons[i]->clickable = !isFull && price <= GameManager::gameManager->_gold;
  }
}

void UpgradePanel::Upgrade(int _selectInt) {
  if (cell_) cell_->UpAttribute(_selectInt);
}

void UpgradePanel::Withdraw() {
  if (!cell_) return;
  const Ref<MapCube> cell = cell_;
  Close();
  cell->DestroyTank();
}

void UpgradePanel::Close() {
  if (!cell_) return;
  cell_ = nullptr;
  circle_->destroy();
  window->setActive(false);
}

}  // namespace game
