/*
 * Turns the written way of a guide's step into the widget it means, and tells whether the player
 * could press that widget now. A way is looked up anew at each call of `seen`, canvas by canvas
 * from the last to the first. A widget counts only if `canBePressed` agrees, so a step finds
 * nothing while its button is hidden, locked or covered.
 */
#include "lobby/guides/guide_target.h"

#include "engine/base/text.h"
#include "engine/ui/canvas.h"
#include "engine/ui/ui.h"

namespace game {

namespace {

/// Copies go by the name of what they were copied from.
bool isCalled(const Object& object, const std::string& name) {
  return object.name() == name || object.name() == name + "(Clone)";
}

/// The topmost widget of a name, below one called `inside` unless that is empty.
Ref<Object> find(const Object& above, const std::string& name, const std::string& inside) {
  for (int i = above.childCount() - 1; i >= 0; --i) {
    const Ref<Object> child = above.child(i);
    if (!child->activeSelf()) continue;
    // A namesake that can't be pressed doesn't end the search: what is below and behind it is
    // still tried.
    if (inside.empty() && isCalled(*child, name) && canBePressed(*child)) return child;
    const bool isInside = inside.empty() || isCalled(*child, inside);
    if (const Ref<Object> found = find(*child, name, isInside ? "" : inside)) return found;
  }
  return {};
}

Ref<Object> findByPath(const std::string& path) {
  // Only the first and the last name count: "a/b/c" finds c at any depth below a.
  const std::vector<std::string> names = split(path, '/');
  const std::vector<Ref<Canvas>> canvases = world().ui().canvases();
  for (auto canvas = canvases.rbegin(); canvas != canvases.rend(); ++canvas) {
    const bool isInside = names.size() == 1 || isCalled((*canvas)->object(), names.front());
    const std::string inside = isInside ? "" : names.front();
    if (const Ref<Object> found = find((*canvas)->object(), names.back(), inside)) return found;
  }
  return {};
}

}  // namespace

bool canBePressed(const Object& widget) {
  const Ui& ui = world().ui();
  Vec2 point{0, 0};
  const Ref<PressWidget> press = widget.get<PressWidget>();
  if ((press && !press->clickable) || !ui.screenPointOf(widget, point)) return false;
  const std::vector<Ref<Object>> hits = ui.hits(point);
  // Either may be the outer one: a text on the button can take the hit, or a larger widget of
  // which this is a part.
  return !hits.empty() && (hits.front()->isBelow(widget) || widget.isBelow(*hits.front()));
}

GuideTarget::GuideTarget(const char* way, float seconds)
    : path(way), patience(seconds), find_([way = std::string(way)] { return findByPath(way); }) {}

}  // namespace game
