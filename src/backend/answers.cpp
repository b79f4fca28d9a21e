// Reading what the game service answers.
#include <nlohmann/json.hpp>

#include "backend/play_fab_manager.h"

namespace game {

namespace {

/// The service says "0" where it has nothing.
Json read(const Json& answer, const Json& nothing) {
  if (answer == "0" || answer == 0) return nothing;
  const Json value = answer.is_string() ? Json::parse(answer.get<std::string>()) : answer;
  if (value.type() != nothing.type()) {
    throw std::invalid_argument("the game service answered " + value.dump().substr(0, 80));
  }
  return value;
}

float number(const Json& value) {
  return value.is_string() ? std::stof(value.get<std::string>()) : value.get<float>();
}

}  // namespace

Json PlayFabManager::jsonStringToHashtable(const Json& answer) {
  return read(answer, Json::object());
}

Json PlayFabManager::jsonToArrayList(const Json& answer) {
  return read(answer, Json::array());
}

AttributeMap PlayFabManager::GetDataToSetDevAtt(const Json& device) {
  AttributeMap attributes;
  attributes["_float1"] = number(device.at("_float1"));
  attributes["_float2"] = device.contains("_float2") ? number(device["_float2"]) : 0;
  if (device.contains("_oneFloat1Att")) attributes["_oneFloat1Att"] = number(device["_oneFloat1Att"]);
  attributes["level"] = number(device.at("level"));
  return attributes;
}

}  // namespace game
