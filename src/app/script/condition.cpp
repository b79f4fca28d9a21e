/*
 * Answers whether a condition of a script holds at this moment. whyNot goes by the first word: the
 * keywords look at widgets through findSpot or at the scene's name, and otherwise three words are
 * read as a path into the described state, a comparison and a value. Nothing here waits;
 * ScriptPlayer::until asks again after each frame and shows the last reason when its time is up.
 */
#include "app/script/condition.h"

#include <nlohmann/json.hpp>

#include "engine/base/numbers.h"
#include "engine/base/state_part.h"
#include "engine/base/text.h"
#include "engine/ui/widgets.h"

namespace game {
namespace {

std::string joined(Words words) {
  std::string text;
  for (const std::string& word : words) text += (text.empty() ? "" : " ") + word;
  return text;
}

/// What a person reads on a widget, or on the first one below it that has a text.
std::string textOn(const Object& object) {
  // What is typed into a field goes before any label.
  if (const auto input = object.getBelow<TextInput>(false)) return input->text();
  if (const auto label = object.getBelow<Label>(false)) return label->shownText();
  return "";
}

/// The value at a path such as "player.items.20"; null when there is none.
Json valueAt(const std::string& path) {
  // For "player.items.20" only the part "player" is described; then "items" and "20" are followed
  // downwards. A step is a key in an object, but an index in an array, where it must lie within
  // the bounds.
  const std::vector<std::string> steps = split(path, '.');
  Json value = describeState(steps.front());
  for (const std::string& step : Words(steps).subspan(1)) {
    int index = 0;
    if (value.is_object() && value.contains(step)) {
      value = Json(value[step]);
    } else if (value.is_array() && parseNumber(step, index) && index >= 0 && index < int(value.size())) {
      value = Json(value[std::size_t(index)]);
    } else {
      return nullptr;
    }
  }
  return value;
}

bool compares(const Json& value, const std::string& how, const Json& other) {
  if (how == "==") return value == other;
  if (how == "!=") return value != other;
  // A path that leads nowhere gives null, so "battle.gold >= 100" merely doesn't hold yet and can
  // be waited for. By contrast "!=" does hold for such a null.
  if (!value.is_number() || !other.is_number()) return false;
  if (how == "<") return value < other;
  if (how == "<=") return value <= other;
  if (how == ">") return value > other;
  if (how == ">=") return value >= other;
  throw std::runtime_error("\"" + how + "\" is no comparison");
}

}  // namespace

// Needs at least one word.
std::string whyNot(Words condition) {
  const std::string& first = condition.front();
  if (first == "shown")
    return findSpot(condition.subspan(1)) ? "" : joined(condition.subspan(1)) + " is not shown";
  if (first == "hidden")
    return findSpot(condition.subspan(1)) ? joined(condition.subspan(1)) + " is shown" : "";
  if (first == "text" && condition.size() > 2) {
    // The last word is the expected text, and all between it and the keyword name the target,
    // which may take several words.
    const Words target = condition.subspan(1, condition.size() - 2);
    const auto spot = findSpot(target);
    if (!spot) return joined(target) + " is not shown";
    const std::string text = textOn(*spot->object);
    return text == condition.back() ? "" : joined(target) + " says \"" + text + "\"";
  }
  if (first == "scene" && condition.size() == 2) {
    return world().sceneName() == condition[1] ? "" : "the scene is " + world().sceneName();
  }
  if (condition.size() != 3) throw std::runtime_error("\"" + joined(condition) + "\" is no condition");
  // Parsed without exceptions: 100 becomes a number and true a truth value, while a word that is
  // no JSON, such as Lobby, is compared as plain text. Quotes in the script don't make 100 a text,
  // since they are gone by now.
  const Json wanted = Json::parse(condition[2], nullptr, false);
  const Json value = valueAt(first);
  return compares(value, condition[1], wanted.is_discarded() ? Json(condition[2]) : wanted)
             ? ""
             : first + " is " + value.dump();
}

}  // namespace game
