/*
 * Marks the cell under a dragged hero with a tinted outline, the range from there and a hint. show
 * makes the outline and must come before the other two methods, which use it unchecked;
 * ShowDragRange then follows the pointer, and hide destroys the outline and clears the rest.
 */
#include "battle/hud/place_marks.h"

#include "battle/field/game_manager.h"
#include "engine/look/look.h"
#include "engine/ui/ui.h"
#include "ui/audio_control.h"

namespace game {

namespace {

constexpr float kAbove = 0.1f;                       ///< over the cell's top
constexpr float kHeightRange = 1.2f;                 ///< range gained on high ground
constexpr float kHintAbove = 190, kHintBelow = 110;  ///< from the cell on the screen
constexpr float kHudHeight = 130;                    ///< at the upper edge of the screen
const Color greColor = Color::bytes(60, 255, 23), redColor = Color::bytes(255, 27, 23);

/// Why the hero can't stand on the cell under the pointer; empty when it can.
const char* reasonAgainst(const GameManager& battle) {
  // An occupied cell comes first, so its reason wins even where the kind of ground is wrong too.
  if (battle.b_mapCubeHaveTank) return "L_hud_taken";
  if (!battle.canNotPlace) return "";
  return battle.touchMapCube->isGround() ? "L_hud_needs_raised" : "L_hud_needs_ground";
}

}  // namespace

void PlaceMarks::show(float range) {
  _weaRange = range;
  outline_ = world().create("outline");
  outline_->add<Effect>().kind = world().assets().effect("cellReady");
  outline_->setActive(false);
}

void PlaceMarks::ShowDragRange(const Ref<MapCube>& cell) {
  GameManager& battle = *GameManager::gameManager;
  // The sound belongs to the change of cell, else it would start anew on each call while the
  // pointer stays.
  if (cell && cell != oldGetMapCube) AudioControl::me->GoGUIAudio("mapCubeSelect");
  oldGetMapCube = cell;
  outline_->setActive(bool(cell));
  const std::string reason = cell ? reasonAgainst(battle) : "";
  battle.placeHint->setActive(!reason.empty());
  if (!cell) return battle.HideRangeMesh();

  const Vec3 at = cell->object().position();
  const Color& color = reason.empty() ? greColor : redColor;
  outline_->setPosition(at + Vec3(0, kAbove, 0));
  outline_->get<Effect>()->tint = color;
  battle.ShowRange(at, _weaRange * (cell->isHigh() ? kHeightRange : 1), color);

  const Vec3 seen = battle.mainCamera->worldToScreen(at);
  // On a screen 1080 high the limit is 950: a cell at 700 has its hint above at 890, one at 800
  // would reach 990 and gets it below at 690.
  const bool hasRoom = seen.y + kHintAbove < world().ui().visibleSize().y - kHudHeight;
  battle.placeHint->setAnchoredPosition({seen.x, seen.y + (hasRoom ? kHintAbove : -kHintBelow)});
  battle.placeHint->getBelow<Label>()->text = reason;
}

void PlaceMarks::hide() {
  outline_->destroy();
  oldGetMapCube = nullptr;
  GameManager::gameManager->HideRangeMesh();
  GameManager::gameManager->placeHint->setActive(false);
}

}  // namespace game
