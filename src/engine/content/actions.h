// Operations that content names: the clicks of buttons and the events of clips.
#pragma once

#include <string>

namespace eng {

class Object;

/// Calls the action of this name on a behaviour of the object, or of the nearest one above that has such an
/// action. Returns false when there is none.
bool callAction(Object& from, const std::string& action, const std::string& argument);

}  // namespace eng
