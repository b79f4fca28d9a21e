#include "battle/hud/drag_tank.h"

#include "battle/field/game_manager.h"
#include "data/save_manager.h"
#include "engine/physics/physics.h"
#include "engine/ui/ui.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(Drag_Tank) {}

namespace {

struct Sight {
  Ref<MapCube> cell;  ///< absent beside all cells
  Vec3 point{0, 0, 0};
};

/// What the pointer shows of the map. Whoever stands in front of a cell doesn't count.
Sight sightThrough(Vec2 screen) {
  Vec3 from{0, 0, 0}, direction{0, 0, 0};
  GameManager::gameManager->mainCamera->rayThrough(screen, from, direction);
  for (const RayHit& hit : world().physics().rayAll(from, direction)) {
    if (const Ref<MapCube> cell = hit.collider->object().get<MapCube>()) return {cell, hit.point};
  }
  return {{}, from + direction * (-from.y / direction.y)};
}

float rangeOf(const std::string& hero) {
  const SaveManager& save = *SaveManager::me;
  const AttributeMap& weapon = save.dic_WeaKey_Att.at(save.dic_chKey_WeaKey.at(hero));
  const float* const more = weapon.find("rangeP");
  return weapon.at("range") * (1 + (more ? *more : 0));
}

}  // namespace

void Drag_Tank::started() {
  head_ = object().get<TankStatus>();
}

void Drag_Tank::frame() {
  if (tankModel_ && (SaveManager::gamePause || !head_->isReady())) stopDrag();
}

bool Drag_Tank::wantsDrag(const Pointer&) const {
  return head_->isReady() && !head_->PopIsMax() && !SaveManager::gamePause;
}

void Drag_Tank::pointerDown(const Pointer&) {
  if (head_->isReady() && head_->PopIsMax()) UIManager::uiManager->CallPrompt(LG::St("L_hud_full"), 0);
}

void Drag_Tank::dragBegan(const Pointer& pointer) {
  const TankDataClass& row = (*SaveManager::me->dataTankM)[head_->_tankLine];
  GameManager& battle = *GameManager::gameManager;
  GameManager::_receviedStarDrag = GameManager::Dragging;
  GameManager::_receviedTankLine = head_->_tankLine;
  GameManager::receivedTankData = row;
  battle._receviedIdMettle = row.camp == Camp::A ? 1 : 2;
  battle.receviedButton = object();
  marks_.show(head_->_tankLine, rangeOf(head_->chKey));
  tankModel_ = world().copy(UIManager::GetRolePrefab(row.prefabCath)->child("model"));
  follow(pointer.screen);
}

void Drag_Tank::dragged(const Pointer& pointer) {
  if (tankModel_) follow(pointer.screen);
}

void Drag_Tank::follow(Vec2 screen) {
  const Sight sight = sightThrough(screen);
  GameManager::gameManager->touchMapCube = sight.cell;
  marks_.pointAt(sight.cell);
  tankModel_->setPosition(sight.cell ? sight.cell->object().position() : sight.point);
}

void Drag_Tank::dragEnded(const Pointer& pointer) {
  if (!tankModel_) return;
  stopDrag();
  const Ref<MapCube> cell = sightThrough(pointer.screen).cell;
  if (cell && !cell->tankAI && !cell->iAmEbase && cell->CanPlace(head_->_tankLine)) {
    cell->BuildTank(head_->chKey);
  }
}

void Drag_Tank::stopDrag() {
  marks_.hide();
  tankModel_->destroy();
  tankModel_ = nullptr;
  GameManager::_receviedStarDrag = GameManager::None;
}

}  // namespace game
