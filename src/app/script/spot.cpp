/*
 * Turns the words of a script command into an object or a place on the screen and decides whether
 * a press there would arrive. readTarget parses the words into a Sought, and find resolves it
 * against the objects as they are at that moment, so a spot goes stale once the scene moves on.
 * findSpot gives nothing when the search fails, seenSpot throws the reason instead, and
 * pressableSpot goes on from seenSpot to test what lies on top.
 */
#include "app/script/spot.h"

#include "engine/base/numbers.h"
#include "engine/base/text.h"
#include "engine/look/look.h"
#include "engine/ui/ui.h"

namespace game {
namespace {

// One factor serves both axes, so a script's pixels stay square on the canvas.
constexpr float kUnitsPerPixel = Canvas::kSize.x / 1280;

struct Sought {
  std::string name, inside;
  std::optional<int> number;
  std::optional<Vec2> place;
};

// Takes the words apart from the end: first "in NAME", then a number, so that one word is left.
// "cell 3 in UI_Pop" gives inside UI_Pop, number 3 and name cell.
Sought readTarget(Words words) {
  Sought target;
  if (words.size() >= 3 && words[words.size() - 2] == "in") {
    target.inside = words.back();
    words = words.first(words.size() - 2);
  }
  int number = 0;
  if (words.size() == 2 && parseNumber(words[1], number)) {
    target.number = number;
    words = words.first(1);
  }
  if (words.size() != 1)
    throw std::runtime_error("nothing to point at; write NAME, NAME in NAME, NAME 3 or X,Y");
  target.name = words[0];
  const std::vector<std::string> parts = split(target.name, ',');
  Vec2 place{0, 0};
  if (parts.size() == 2 && parseNumber(parts[0], place.x) && parseNumber(parts[1], place.y)) {
    // Scripts count y downwards and the canvas counts it upwards, so "0,0" becomes x 0 and y the
    // full visible height.
    target.place = Vec2(place.x * kUnitsPerPixel, world().ui().visibleSize().y - place.y * kUnitsPerPixel);
  }
  return target;
}

bool isCalled(const Object& object, const std::string& name) {
  return object.name() == name || object.name() == name + "(Clone)";
}

bool isInside(const Object& object, const std::string& name) {
  if (name.empty()) return true;
  // Starts at the parent, so an object never counts as being inside itself.
  Ref<Object> above = object.parent();
  while (above && !isCalled(*above, name)) above = above->parent();
  return bool(above);
}

/// Where an object of the interface or of the scene is on the screen.
std::optional<Vec2> pointOf(const Object& object) {
  const Ui& ui = world().ui();
  Vec2 point{0, 0};
  if (object.hasRect()) return ui.screenPointOf(object, point) ? std::optional(point) : std::nullopt;
  const Ref<Camera> camera = Camera::main();
  if (!camera) return {};
  const Vec3 seen = camera->worldToScreen(object.position());
  // A point behind the camera can still project to x and y within the screen, so z has to be
  // positive as well.
  const bool isInView =
      seen.z > 0 && seen.x >= 0 && seen.y >= 0 && seen.x < ui.visibleSize().x && seen.y < ui.visibleSize().y;
  return isInView ? std::optional(Vec2(seen)) : std::nullopt;
}

/// All to be seen of that name, the topmost last.
std::vector<Spot> allSeen(const std::string& name, const std::string& inside) {
  std::vector<Spot> seen;
  const auto search = [&](const auto& self, Object& object, bool onCanvas) -> void {
    // Ends the whole branch at an inactive object, whose children can't be seen either. It also
    // ends where widgets and scene things meet, which keeps the walk over the roots out of the
    // canvases.
    if (!object.activeSelf() || object.hasRect() != onCanvas) return;
    if (isCalled(object, name) && isInside(object, inside)) {
      // What has no point on the screen isn't counted, so it doesn't shift the numbers of the
      // others.
      if (const auto point = pointOf(object)) seen.push_back({object, *point});
    }
    for (int i = 0; i < object.childCount(); ++i) self(self, *object.child(i), onCanvas);
  };
  // Scene things go in before widgets. As find takes the last one, a widget wins over a scene
  // thing of the same name.
  for (const auto& root : world().roots()) search(search, *root, false);
  for (const Ref<Canvas>& canvas : world().ui().canvases()) search(search, canvas->object(), true);
  return seen;
}

// For "cell 3" an object called cell_3 goes first; failing that, the fourth visible "cell" in
// search order is taken, as counting starts at 0.
std::optional<Spot> find(const Sought& target) {
  if (target.place) return Spot{{}, *target.place};
  if (!target.number) {
    const std::vector<Spot> seen = allSeen(target.name, target.inside);
    return seen.empty() ? std::nullopt : std::optional(seen.back());
  }
  std::vector<Spot> seen = allSeen(target.name + "_" + std::to_string(*target.number), target.inside);
  if (!seen.empty()) return seen.back();
  seen = allSeen(target.name, target.inside);
  // A negative number turns into a huge index here and so finds nothing.
  const auto index = std::size_t(*target.number);
  return index < seen.size() ? std::optional(seen[index]) : std::nullopt;
}

[[noreturn]] void fail(const std::string& why) {
  throw std::runtime_error(why);
}

// Collects the names of inactive objects too, which tells a hidden target from a misspelt one.
[[noreturn]] void failUnseen(const Sought& target) {
  if (target.number) fail("no " + target.name + " " + std::to_string(*target.number) + " is shown");
  std::vector<std::string> names;
  const auto collect = [&](const auto& self, const Object& object) -> void {
    names.push_back(object.name());
    for (int i = 0; i < object.childCount(); ++i) self(self, *object.child(i));
  };
  for (const auto& root : world().roots()) collect(collect, *root);
  if (std::ranges::find(names, target.name) != names.end()) {
    fail(target.name + " is hidden" + (target.inside.empty() ? "" : " or not in " + target.inside));
  }
  const std::string nearest = nearestMatch(target.name, names);
  fail("there is no " + target.name + (nearest.empty() ? "" : "; did you mean " + nearest + "?"));
}

}  // namespace

std::optional<Spot> findSpot(Words target) {
  return find(readTarget(target));
}

Spot seenSpot(Words words) {
  const Sought target = readTarget(words);
  if (const auto spot = find(target)) return *spot;
  failUnseen(target);
}

Spot pressableSpot(Words target) {
  const Spot spot = seenSpot(target);
  // A place names no object that could be covered, so it passes without a hit test.
  if (!spot.object) return spot;
  const std::string& name = spot.object->name();
  const std::vector<Ref<Object>> hits = world().ui().hits(spot.point);
  // A scene thing lies behind the interface, so any widget hit at its point covers it.
  if (!spot.object->hasRect()) {
    if (!hits.empty()) fail(name + " is covered by " + hits.front()->path());
    return spot;
  }
  if (hits.empty()) fail(name + " doesn't take the pointer");
  const Object& top = *hits.front();
  // The topmost hit may be the target, a part of it such as the label on a button, or something
  // that holds it, as when the script names the label and the button takes the pointer.
  const bool isReached = &top == spot.object.get() || top.isBelow(*spot.object) || spot.object->isBelow(top);
  if (!isReached) fail(name + " is covered by " + top.path());
  const Ref<PressWidget> pressed = top.getAbove<PressWidget>();
  if (pressed && !pressed->clickable) fail(name + " is switched off");
  return spot;
}

// A target that is written wrongly still throws, because findSpot reads it outside the try.
bool canBePressed(Words target) {
  if (!findSpot(target)) return false;  // without the search for names that are like it
  try {
    pressableSpot(target);
    return true;
  } catch (const std::runtime_error&) {
    return false;
  }
}

}  // namespace game
