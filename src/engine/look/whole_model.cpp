/*
 * Merges a model with those that it uses, and checks the names inside it. addUsed goes depth first
 * and adds a model's own things last, so they win over what it uses; flattened starts it on an
 * empty shape. checkModel first walks the uses with collectUsed, which ends even on circles, and
 * only then flattens, so that names can be looked up among everything the model has.
 */
#include "engine/look/whole_model.h"

#include <set>
#include <stdexcept>

#include "engine/base/palette.h"
#include "engine/base/text.h"
#include "engine/content/problem.h"

namespace eng {

namespace {

void addUsed(const ModelShape& shape, const FindModel& find, ModelShape& whole, int depth) {
  // A model that uses itself would recurse without end. The shape itself has depth 0, so eight
  // levels of use below it are the limit.
  if (depth > 8) throw std::runtime_error("Model " + shape.name + " uses itself");
  for (const std::string& name : shape.uses) {
    const auto used = find(name);
    if (!used) throw std::runtime_error("Model " + shape.name + " uses " + name + ", which is missing");
    addUsed(*used, find, whole, depth + 1);
  }
  // Later colours and parts replace earlier ones of the same name
  for (const auto& [name, color] : shape.colors) whole.colors[name] = color;
  // A replaced part moves to the end: body, arm plus a new arm gives body and the new arm. Pieces
  // are just appended.
  for (const ModelPart& part : shape.parts) {
    std::erase_if(whole.parts, [&](const ModelPart& old) { return old.name == part.name; });
    whole.parts.push_back(part);
  }
  whole.pieces.insert(whole.pieces.end(), shape.pieces.begin(), shape.pieces.end());
  // Flags only add up: a model can't clear one that it gets from a used model. A spot counts as
  // set when its x is above 0; otherwise the one found so far stays.
  whole.isFigure |= shape.isFigure;
  whole.isGround |= shape.isGround;
  whole.squareSpot |= shape.squareSpot;
  if (shape.spot.x > 0) whole.spot = shape.spot;
}

/// All that it uses, by and by. `isWhole` becomes false when one of them is missing.
void collectUsed(const ModelShape& shape, const FindModel& find, std::set<std::string>& used, bool& isWhole) {
  // Goes into a model only when its name is new in `used`, which ends circles. The starting shape
  // isn't put in beforehand, so finding its name there afterwards means that a path leads back to
  // it.
  for (const std::string& name : shape.uses) {
    const auto found = find(name);
    if (!found)
      isWhole = false;
    else if (used.insert(found->name).second)
      collectUsed(*found, find, used, isWhole);
  }
}

}  // namespace

ModelShape flattened(const ModelShape& shape, const FindModel& find) {
  ModelShape whole;
  whole.name = shape.name;
  addUsed(shape, find, whole, 0);
  return whole;
}

std::optional<Color> colorOf(std::string name, const OrderedMap<std::string, std::string>& named) {
  // With belt=camp and camp=3A2A2A, "belt" takes two steps to the number. Four steps at most, so
  // that names which stand for each other come to an end.
  for (int step = 0; step < 4 && named.contains(name); ++step) name = std::string(named.at(name));
  return parseColor(name);
}

std::string mistakeInColors(const std::string& colors) {
  for (const std::string& color : split(colors, ';')) {
    const std::size_t equals = color.find('=');
    // Empty entries pass, so a closing ';' is allowed. Only the first mistake is told.
    if (!color.empty() && (equals == std::string::npos || !parseColor(color.substr(equals + 1))))
      return '"' + color + "\" is no colour of a part: expected one such as hair=3A2A2A";
  }
  return "";
}

void checkModel(const ModelShape& shape, const FindModel& find,
                const std::function<void(const std::string& place, const std::string& message)>& wrong) {
  std::set<std::string> used;
  bool isWhole = true;
  collectUsed(shape, find, used, isWhole);
  if (used.contains(shape.name)) return wrong("/uses", "one of these uses this model itself");
  // Parts and colours of a missing model are unknown, so names that it may provide would be
  // reported wrongly.
  if (!isWhole) return;
  ModelShape whole;
  try {
    whole = flattened(shape, find);
  } catch (const std::runtime_error&) {  // it uses one that uses itself, which is told there
    return;
  }
  const auto isPart = [&](const std::string& name) {
    return name.empty() || std::ranges::find(whole.parts, name, &ModelPart::name) != whole.parts.end();
  };
  // Looks names up in the whole model but walks only the shape's own lists, so that the numbers in
  // the places fit its own content.
  for (std::size_t i = 0; i < shape.parts.size(); ++i) {
    const std::string& parent = shape.parts[i].parent;
    if (!isPart(parent)) {
      wrong("/parts/" + std::to_string(i) + "/parent",
            "the model has no part \"" + parent + '"' + didYouMean(parent, whole.parts));
    }
  }
  std::vector<std::string> colors;
  for (const auto& [name, color] : whole.colors) colors.push_back(name);
  for (std::size_t i = 0; i < shape.pieces.size(); ++i) {
    const ModelPiece& piece = shape.pieces[i];
    const std::string place = "/pieces/" + std::to_string(i);
    if (!isPart(piece.part)) {
      wrong(place + "/part",
            "the model has no part \"" + piece.part + '"' + didYouMean(piece.part, whole.parts));
    }
    if (!colorOf(piece.color, whole.colors)) {
      wrong(place + "/color",
            "the model has no colour \"" + piece.color + '"' + didYouMean(piece.color, colors));
    }
  }
}

}  // namespace eng
