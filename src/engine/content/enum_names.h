// The names of an enumeration's values, taken from the compiler, so that content can use them.
#pragma once

#include <string_view>
#include <utility>
#include <vector>

namespace eng {

namespace detail {
/// The text ends in "Value = game::Job::zhanDun; ...]" for a named value and in "Value = (game::Job)9; ...]"
/// else.
template <auto Value>
constexpr std::string_view enumeratorName() {
  std::string_view text = __PRETTY_FUNCTION__;
  text.remove_prefix(text.find("Value = ") + 8);
  text = text.substr(0, text.find_first_of(";]"));
  return text.starts_with('(') ? std::string_view() : text.substr(text.rfind(':') + 1);
}
template <class Enum, int... values>
std::vector<std::string_view> namesOfValues(std::integer_sequence<int, values...>) {
  return {enumeratorName<Enum(values)>()...};
}
}  // namespace detail

/// By value, from 0 to 63; empty for values without a name.
template <class Enum>
std::vector<std::string_view> enumNames() {
  return detail::namesOfValues<Enum>(std::make_integer_sequence<int, 64>());
}

}  // namespace eng
