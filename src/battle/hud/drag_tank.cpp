/*
 * Turns a drag on a hero's head into a preview on the map, and at its end into a state for the
 * battle's controller. The beginning hands over the hero's data and copies its model; from then on
 * the model's presence tells the other steps that a drag is running. It ends as Dropped only if
 * cell and hero both allow it at that moment.
 */
#include "battle/hud/drag_tank.h"

#include "battle/field/game_manager.h"
#include "battle/field/map_cube_parent.h"
#include "battle/hud/skill_button.h"
#include "battle/hud/ui_add_population.h"
#include "battle/hud/upgrade_panel.h"
#include "battle/units/tank_ai.h"
#include "data/state/run_state.h"
#include "engine/ui/input.h"

namespace game {

BEHAVIOUR(Drag_Tank) {}

namespace {

/// Where the line of sight meets the ground.
Vec3 groundAt(Vec2 screen) {
  Vec3 from{0, 0, 0}, direction{0, 0, 0};
  GameManager::gameManager->mainCamera->rayThrough(screen, from, direction);
  // Goes along the line until its height is 0: from height 10 with a direction of -0.5 that is 20
  // steps. The line must not be level, as direction.y is the divisor.
  return from + direction * (-from.y / direction.y);
}

}  // namespace

void Drag_Tank::started() {
  head_ = object().get<TankStatus>();
}

bool Drag_Tank::wantsDrag(const Pointer&) const {
  return head_->isReady() && !RunState::gamePause;
}

void Drag_Tank::dragBegan(const Pointer& pointer) {
  // Without a model the rest of this drag does nothing.
  if (head_->PopIsMax()) return UI_AddPopulation::me->PopNotEnoughTips(head_->_cost);
  GameManager& battle = *GameManager::gameManager;
  GameManager::_receviedStarDrag = GameManager::Dragging;
  GameManager::_receviedTankLine = head_->_tankLine;
  GameManager::receivedTankData = head_->dataTank;
  battle._receviedIdMettle = head_->_receviedIdMettle;
  battle.receviedButton = head_;
  battle.upgradeTankPanel->CloseUpgradePannel();
  SkillButton::CancelAll();
  MapCubeParent::me->SetLight(head_->dataTank.place);
  battle.ShowDuXingRange();
  marks_.show(head_->tankAI->reach());
  tankModel = world().copy(head_->tankAI->model);
  SetDraggedPosition(pointer.screen);
}

void Drag_Tank::frame() {
  if (!tankModel) return;
  // What allowed the drag can end while it lasts. The preview is then dropped at once, and the
  // later release finds no model and changes nothing.
  if (RunState::gamePause || !head_->isReady() || head_->PopIsMax()) {
    GameManager::_receviedStarDrag = GameManager::None;
    return DestroyDrags();
  }
  SetDraggedPosition(world().input().pointer());
}

void Drag_Tank::SetDraggedPosition(Vec2 screen) {
  GameManager& battle = *GameManager::gameManager;
  // Has to come before the cell is read, as it brings the controller's view of the pointer up to
  // date.
  battle.CheckPlace();
  const bool overCell = battle.isColliderMapCube;
  marks_.ShowDragRange(overCell ? battle.touchMapCube : Ref<MapCube>());
  tankModel->setPosition(overCell ? battle.touchMapCube->object().position() : groundAt(screen));
}

void Drag_Tank::dragEnded(const Pointer&) {
  if (!tankModel) return;
  DestroyDrags();
  GameManager& battle = *GameManager::gameManager;
  battle.CheckPlace();
  const bool fits =
      !battle.canNotPlace && !battle.b_mapCubeHaveTank && !head_->PopIsMax() && head_->isReady();
  GameManager::_receviedStarDrag = fits ? GameManager::Dropped : GameManager::None;
}

// Needs a model, so callers test for it first. Clearing the reference afterwards is what ends the
// drag for frame() and dragEnded().
void Drag_Tank::DestroyDrags() {
  MapCubeParent::me->ResetLight();
  GameManager::gameManager->CloseDuXingRange();
  marks_.hide();
  tankModel->destroy();
  tankModel = nullptr;
}

}  // namespace game
