#include "battle/hud/place_marks.h"

#include "engine/look/look.h"

namespace game {

namespace {

constexpr float kAbove = 0.08f;       ///< over the cell's top
constexpr float kCellScale = 2;       ///< world units for one of the effect
constexpr float kHeightRange = 1.2f;  ///< range gained on high ground
const Color kFits = Color::hex(0xFFFFFF), kWrong = Color::hex(0xFF5B3C);

bool isFreeFor(const MapCube& cell, int tankLine) {
  return !cell.tankAI && !cell.iAmEbase && cell.CanPlace(tankLine);
}

std::vector<Ref<MapCube>> freeCells(int tankLine) {
  std::vector<Ref<MapCube>> free;
  for (const auto& root : world().roots()) {
    for (const Ref<MapCube>& cell : root->allBelow<MapCube>(false)) {
      if (isFreeFor(*cell, tankLine)) free.push_back(cell);
    }
  }
  return free;
}

}  // namespace

Ref<Object> PlaceMarks::makeMark(const char* effect) const {
  const Ref<Object> mark = world().create("mark");
  Effect& shown = mark->add<Effect>();
  shown.kind = world().assets().effect(effect);
  shown.scale = kCellScale;
  return mark;
}

void PlaceMarks::show(int tankLine, float range) {
  hide();
  tankLine_ = tankLine;
  range_ = range;
  for (const Ref<MapCube>& cell : freeCells(tankLine)) {
    frames_.push_back(makeMark("cell"));
    frames_.back()->setPosition(cell->object().position() + Vec3(0, kAbove, 0));
  }
  cell_ = makeMark("cellReady");
  circle_ = makeMark("range");
  pointAt({});
}

void PlaceMarks::pointAt(const Ref<MapCube>& cell) {
  cell_->setActive(bool(cell));
  circle_->setActive(bool(cell));
  if (!cell) return;
  const Color color = isFreeFor(*cell, tankLine_) ? kFits : kWrong;
  const bool isHigh = cell->object().localPosition().y >= MapCube::kHighGround;
  const Vec3 place = cell->object().position() + Vec3(0, kAbove, 0);
  cell_->setPosition(place);
  cell_->get<Effect>()->tint = color;
  circle_->setPosition(place);
  circle_->get<Effect>()->tint = color;
  circle_->get<Effect>()->scale = range_ * (isHigh ? kHeightRange : 1);
}

void PlaceMarks::hide() {
  for (const Ref<Object>& frame : frames_) frame->destroy();
  frames_.clear();
  for (Ref<Object>* mark : {&cell_, &circle_}) {
    if (*mark) (*mark)->destroy();
    *mark = nullptr;
  }
}

}  // namespace game
