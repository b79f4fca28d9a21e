#include "battle/hud/place_marks.h"

#include "battle/field/game_manager.h"
#include "engine/look/look.h"
#include "engine/ui/ui.h"
#include "ui/lookups.h"

namespace game {

namespace {

constexpr float kAbove = 0.1f;                       ///< over the cell's top
constexpr float kHeightRange = 1.2f;                 ///< range gained on high ground
constexpr float kHintAbove = 190, kHintBelow = 110;  ///< from the cell on the screen
constexpr float kHudHeight = 130;                    ///< at the upper edge of the screen
const Color kFits = Color::hex(0xB1EA64), kWrong = Color::hex(0xFF4B33);

Ref<Object> makeMark(const char* effect) {
  const Ref<Object> mark = world().create("mark");
  mark->add<Effect>().kind = world().assets().effect(effect);
  mark->setActive(false);
  return mark;
}

void showMark(Object& mark, const Vec3& place, const Color& color) {
  mark.setPosition(place);
  mark.get<Effect>()->tint = color;
  mark.setActive(true);
}

/// Why the hero can't stand on the cell under the pointer; empty when it can.
const char* reasonAgainst(const GameManager& battle) {
  if (battle.b_mapCubeHaveTank) return "L_hud_taken";
  if (!battle.canNotPlace) return "";
  return battle.touchMapCube->isGround() ? "L_hud_needs_raised" : "L_hud_needs_ground";
}

}  // namespace

void PlaceMarks::show(const TankAI& unit) {
  range_ = unit._radiusSave;
  cell_ = makeMark("cellReady");
  circle_ = makeMark("range");
}

void PlaceMarks::pointAt(const Ref<MapCube>& cell) {
  GameManager& battle = *GameManager::gameManager;
  Label& hint = *battle.tx_placeHint;
  const std::string reason = cell ? reasonAgainst(battle) : "";
  hint.object().parent()->setActive(!reason.empty());
  if (!cell) {
    cell_->setActive(false);
    circle_->setActive(false);
    return;
  }
  const Vec3 at = cell->object().position(), place = at + Vec3(0, kAbove, 0);
  const Color& color = reason.empty() ? kFits : kWrong;
  circle_->get<Effect>()->scale = range_ * (cell->isHigh() ? kHeightRange : 1);
  showMark(*cell_, place, color);
  showMark(*circle_, place, color);
  hint.text = reason;
  const Vec3 seen = battle.mainCamera->worldToScreen(at);
  const bool hasRoom = seen.y + kHintAbove < world().ui().visibleSize().y - kHudHeight;
  hint.object().parent()->setAnchoredPosition({seen.x, seen.y + (hasRoom ? kHintAbove : -kHintBelow)});
}

void PlaceMarks::hide() {
  cell_->destroy();
  circle_->destroy();
  GameManager::gameManager->tx_placeHint->object().parent()->setActive(false);
}

}  // namespace game
