// Everything the player reads, by term and language.
#pragma once

#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/content/problem.h"

namespace eng {

class Texts {
 public:
  /// Adds a table whose first column holds the terms, and each further one the texts of the language it
  /// names. Where a text is missing, that of the first language stands in.
  void add(const std::string& file, std::string_view csv, const Report& report = logProblem);

  const std::vector<std::string>& languages() const { return languages_; }
  const std::string& language() const { return languages_.at(current_); }
  /// Takes the language of this name, else the first one that differs only in its region, "Spanish (Mexico)".
  /// Returns false and changes nothing when there is none. The first language is chosen at first.
  bool choose(std::string_view language);

  bool has(std::string_view term) const { return find(term) != nullptr; }
  /// The text in the chosen language; nullptr when there is no such term.
  const std::string* find(std::string_view term) const;
  /// The same, but a missing term stands for itself.
  std::string text(std::string_view term) const;
  /// The same in one of `languages()`.
  std::string text(std::string_view term, std::string_view language) const;
  /// What the player reads where content or code has set this text: terms that begin with "L_" are looked up.
  const std::string& shown(const std::string& text) const;
  std::vector<std::string> terms() const;

 private:
  const std::string* find(std::string_view term, std::size_t language) const;

  struct Hash : std::hash<std::string_view> {
    using is_transparent = void;
  };
  std::vector<std::string> languages_;
  std::size_t current_ = 0;
  std::unordered_map<std::string, std::vector<std::string>, Hash, std::equal_to<>> texts_;  ///< by language
};

}  // namespace eng
