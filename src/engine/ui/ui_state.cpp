// What scripts and tests see of the interface.
#include <nlohmann/json.hpp>

#include "engine/base/state_part.h"
#include "engine/scene/object.h"
#include "engine/scene/world.h"
#include "engine/ui/ui.h"

namespace eng {
namespace {

/// An object with what a person can read off it, and the shown objects below it.
Json describe(const Object& object) {
  Json json{{"name", object.name()}};
  if (const auto label = object.get<Label>()) json["text"] = label->shownText();
  if (const auto input = object.get<TextInput>()) json["text"] = input->text();
  if (const auto toggle = object.get<Toggle>()) json["on"] = toggle->isOn();
  if (const auto slider = object.get<Slider>()) json["value"] = slider->value();
  if (const auto choice = object.get<DropDown>()) json["value"] = choice->value();
  if (const auto press = object.get<PressWidget>(); press && !press->clickable) json["off"] = true;
  Json below = Json::array();
  for (int i = 0; i < object.childCount(); ++i) {
    if (const Ref<Object> child = object.child(i); !isHidden(*child)) below.push_back(describe(*child));
  }
  if (!below.empty()) json["below"] = std::move(below);
  return json;
}

const StatePart ui("ui", [](Json& part) {
  part = Json::array();
  for (const Ref<Canvas>& canvas : world().ui().canvases()) part.push_back(describe(canvas->object()));
});
const StatePart scene("scene", [](Json& part) { part = world().sceneName(); });

}  // namespace
}  // namespace eng
