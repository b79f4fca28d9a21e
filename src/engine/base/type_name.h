// What a C++ type is called in messages.
#pragma once

#include <string>
#include <typeindex>

namespace eng {
/// Without its namespace: "Button".
std::string typeName(std::type_index type);
}  // namespace eng
