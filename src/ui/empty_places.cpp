// Empty places after the cells of a scrolling grid, as far as it is seen: who owns little sees room for more.
#include "engine/content/description.h"
#include "engine/ui/arrange.h"
#include "engine/ui/widgets.h"
#include "ui/filled_list.h"

namespace game {

class EmptyPlaces final : public Behaviour {
 private:
  void frame() override;

  Vec2 room_{0, 0};
  int taken_ = -1;
};

BEHAVIOUR(EmptyPlaces) {}

void EmptyPlaces::frame() {
  const Ref<Object> view = object().parent(), cells = view->child("content");
  int taken = 0;
  for (int i = 0; i < cells->childCount(); ++i) taken += cells->child(i)->activeSelf();
  const Vec2 room = view->rectSize();
  if (room == room_ && taken == taken_) return;
  room_ = room;
  taken_ = taken;

  // Both grids get the width of a full row: then few cells stand where they will stand among many
  Flow &filled = *cells->get<Flow>(), &places = *object().get<Flow>();
  const Vec2 step = filled.cell + filled.spacing, around = Vec2(2 * filled.padding) - filled.spacing;
  constexpr float kMostHidden = 0.3f;  // of the last row
  const int columns = std::max(1, int((room.x - around.x) / step.x)),
            rows = int((room.y - around.y) / step.y + kMostHidden);
  const Vec2 whole = step * Vec2(columns, rows) + around;
  filled.place = Flow::Place::Start;
  cells->setRectSize({whole.x, cells->rectSize().y});
  object().setRectSize(whole);
  places.cell = filled.cell;
  places.spacing = filled.spacing;
  places.padding = filled.padding;
  const int all = taken < columns * rows ? columns * rows : 0;
  fillList(object(), object().child(0), std::size_t(all),
           [taken](const Object& place, std::size_t i) { place.child(0)->setActive(int(i) >= taken); });
}

}  // namespace game
