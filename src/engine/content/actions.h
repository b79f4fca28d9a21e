// Operations that content names: the clicks of buttons and the events of clips.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace eng {

class Object;

/// "UI_Level.CallMe(3)". The type may be missing, and so may the argument.
struct ActionName {
  std::string_view type, action;
  std::optional<std::string_view> argument;
  /// The parts of `text`, which must outlive them.
  static ActionName parse(std::string_view text);
};

/// Calls the action on the nearest behaviour that has it, on the object or above. When the type is named, the
/// first such behaviour in the scene will do too, inactive ones included. An argument in the name wins over
/// `argument`. Returns false when there is no such behaviour.
bool callAction(Object& from, const std::string& action, const std::string& argument);

}  // namespace eng
