/*
 * Keeps describers by name and runs them on demand to build JSON. StatePart constructors fill one
 * shared map, which both forms of describeState read.
 */
#include "engine/base/state_part.h"

#include <nlohmann/json.hpp>

#include "engine/scene/ref.h"

namespace eng {
namespace {

// Created on first use, because static StatePart objects in other source files may register before
// this file's statics exist.
std::map<std::string, StatePart::Describe>& parts() {
  static std::map<std::string, StatePart::Describe> all;
  return all;
}

}  // namespace

StatePart::StatePart(const std::string& name, Describe describe) {
  parts()[name] = std::move(describe);
}

Json describeState(const std::string& part) {
  const auto found = parts().find(part);
  if (found == parts().end()) return nullptr;
  try {
    Json described;
    found->second(described);
    return described;
  } catch (const Absent&) {
    // Whatever the part wrote before the throw is dropped.
    return nullptr;
  }
}

Json describeState() {
  Json document = Json::object();
  for (const auto& [name, describe] : parts()) document[name] = describeState(name);
  return document;
}

}  // namespace eng
