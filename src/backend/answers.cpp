/*
 * Reads the game service's loosely typed JSON as numbers, texts, lists and tables. The readers of
 * record members turn a missing or null member into 0 or an empty text and pass the rest to the
 * converters, where an unfit value ends in refuse.
 */
#include "backend/answers.h"

#include <nlohmann/json.hpp>

#include "backend/play_fab_manager.h"
#include "engine/base/numbers.h"

namespace game {

namespace {

[[noreturn]] void refuse(const Json& value, const char* expected) {
  // Quotes at most 80 bytes, so a long answer doesn't swamp the message.
  throw std::invalid_argument(std::string("the game service should have answered ") + expected + ", not " +
                              value.dump().substr(0, 80));
}

Json containerFrom(const Json& answer, const Json& empty, const char* expected) {
  // A bare 0 stands for an empty container here.
  if (answer == "0" || answer == 0) return empty;
  // A container may come packed in a text, so the text "[1,2]" is parsed again into a list.
  const Json value = answer.is_string() ? Json::parse(answer.get<std::string>()) : answer;
  if (value.type() != empty.type()) refuse(value, expected);
  return value;
}

}  // namespace

int wholeFrom(const Json& value) {
  int number = 0;
  if (value.is_number()) return value.get<int>();
  if (value.is_string() && parseNumber(value.get<std::string>(), number)) return number;
  refuse(value, "a whole number");
}

float numberFrom(const Json& value) {
  float number = 0;
  if (value.is_number()) return value.get<float>();
  if (value.is_string() && parseNumber(value.get<std::string>(), number)) return number;
  refuse(value, "a number");
}

std::string textFrom(const Json& value) {
  // Anything but a text is written out as JSON, so 5 gives "5".
  return value.is_string() ? value.get<std::string>() : value.dump();
}

int wholeIn(const Json& record, const char* member) {
  const auto found = record.find(member);
  return found == record.end() || found->is_null() ? 0 : wholeFrom(*found);
}

std::string textIn(const Json& record, const char* member) {
  const auto found = record.find(member);
  return found == record.end() || found->is_null() ? "" : textFrom(*found);
}

bool isNothing(const Json& value) {
  return value.is_null() || value == "0" || value == 0;
}

bool isYes(const Json& value) {
  // An empty list or table still counts as yes.
  return !isNothing(value) && value != false && value != "false" && value != "";
}

Json PlayFabManager::jsonStringToHashtable(const Json& answer) {
  return containerFrom(answer, Json::object(), "a table");
}

Json PlayFabManager::jsonToArrayList(const Json& answer) {
  return containerFrom(answer, Json::array(), "a list");
}

}  // namespace game
