// Lists as the game service takes them.
#pragma once

#include <string>
#include <vector>

#include "engine/content/kind.h"
#include "game.h"

namespace game {

/// Travels as one text: "['a','b']", and "['']" when it is empty. Items may hold any text.
struct CloudList : std::vector<std::string> {
  using vector::vector;

  /// Adds an item of several parts, "3=16|2|1=1".
  template <class... Parts>
  void add(const Parts&... parts) {
    addParts({partText(parts)...});
  }

 private:
  static std::string partText(const std::string& text) { return text; }
  static std::string partText(int number) { return std::to_string(number); }
  void addParts(const std::vector<std::string>& parts);
};

/// "[['a','b'],['c']]"
struct CloudLists : std::vector<CloudList> {
  using vector::vector;
};

std::string textOf(const CloudList& list);
std::string textOf(const CloudLists& lists);
// Both throw std::invalid_argument when the text has another form.
CloudList cloudListFrom(const std::string& text);
CloudLists cloudListsFrom(const std::string& text);

}  // namespace game

template <>
struct eng::detail::KindOf<game::CloudList> {
  static const Kind& get();
};
template <>
struct eng::detail::KindOf<game::CloudLists> {
  static const Kind& get();
};
