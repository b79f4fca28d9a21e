// How many members a plain record has, to find those that its description forgot.
#pragma once

#include <concepts>
#include <cstddef>
#include <utility>

namespace eng {

namespace detail {
/// Stands for a value of any type but the record's own.
template <class Record>
struct AnyMember {
  template <class Member>
  requires(!std::same_as<Member, Record>) operator Member() const;
};

template <class Record, std::size_t... I>
constexpr bool hasMembers(std::index_sequence<I...>) {
  return requires {
    Record{(void(I), AnyMember<Record>{})...};
  };
}
}  // namespace detail

/// A base counts as one member.
template <class Record, std::size_t Known = 0>
constexpr std::size_t memberCount() {
  if constexpr (detail::hasMembers<Record>(std::make_index_sequence<Known + 1>{}))
    return memberCount<Record, Known + 1>();
  else
    return Known;
}

}  // namespace eng
