/*
 * Writes lists of texts in the quoted form the game service takes and reads them back. textOf
 * writes, Scanner reads, and ListTextKind joins both into the Kind through which JSON values of
 * these types pass. Reading is strict: a blank between items is refused.
 */
#include "backend/calls/cloud_list.h"

#include <nlohmann/json.hpp>
#include <stdexcept>

#include "engine/content/plain_kind.h"

namespace game {

void CloudList::addParts(const std::vector<std::string>& parts) {
  std::string& item = emplace_back();
  // Compares addresses and not texts, so two equal parts "1" and "1" still become "1=1".
  for (const std::string& part : parts) item += (&part == &parts.front() ? "" : "=") + part;
}

// A list with a single empty item gives the same text as an empty list, and is read back as empty.
std::string textOf(const CloudList& list) {
  std::string text = "['";
  for (const std::string& item : list) {
    if (&item != &list.front()) text += "','";
    for (const char letter : item) {
      // Without the backslash a quote within an item would end it early; it's is written as it\'s.
      if (letter == '\'' || letter == '\\') text += '\\';
      text += letter;
    }
  }
  return text + "']";
}

std::string textOf(const CloudLists& lists) {
  std::string text = "[";
  for (const CloudList& list : lists) text += (&list == &lists.front() ? "" : ",") + textOf(list);
  return text + "]";
}

namespace {

/// Walks a text of lists.
class Scanner {
 public:
  explicit Scanner(const std::string& text) : text_(text) {}

  // Steps on only when the character matches, so callers can use it to try for an optional one.
  bool takes(char expected) {
    const bool isNext = at_ < text_.size() && text_[at_] == expected;
    if (isNext) ++at_;
    return isNext;
  }
  void take(char expected) {
    if (!takes(expected)) throw std::invalid_argument("no list of the form ['a','b']: " + text_);
  }
  CloudList list() {
    CloudList list;
    take('[');
    // Expects at least one item, so "[]" is refused as a single list.
    do {
      list.push_back(item());
    } while (takes(','));
    take(']');
    if (list.size() == 1 && list[0].empty()) list.clear();
    return list;
  }
  void end() {
    if (at_ != text_.size()) take('\0');
  }

 private:
  std::string item() {
    std::string item;
    take('\'');
    while (at_ < text_.size() && text_[at_] != '\'') {
      // Skips the backslash and takes the next character as it is, even a quote.
      takes('\\');
      if (at_ < text_.size()) item += text_[at_++];
    }
    take('\'');
    return item;
  }

  // Only a reference, so the text has to outlive the scanner.
  const std::string& text_;
  std::size_t at_ = 0;
};

template <class List, List (*from)(const std::string&)>
class ListTextKind final : public PlainKind<List> {
 public:
  explicit ListTextKind(std::string words) : words_(std::move(words)) {}

  std::string words() const override { return words_; }
  // JSON that isn't a text is read as "", which the parser refuses, so it is reported as a
  // mismatch too. The value is assigned only after parsing succeeds and otherwise keeps what it
  // had.
  void read(const Json& json, void* value, Reader& reader) const override {
    try {
      *static_cast<List*>(value) = from(json.is_string() ? json.get<std::string>() : "");
    } catch (const std::invalid_argument&) {
      reportMismatch(*this, json, reader);
    }
  }
  void write(const void* value, Json& to) const override { to = textOf(*static_cast<const List*>(value)); }

 private:
  std::string words_;
};

}  // namespace

CloudList cloudListFrom(const std::string& text) {
  Scanner scanner(text);
  CloudList list = scanner.list();
  scanner.end();
  return list;
}

CloudLists cloudListsFrom(const std::string& text) {
  Scanner scanner(text);
  CloudLists lists;
  scanner.take('[');
  // Unlike a single list, the outer one may be "[]".
  if (!scanner.takes(']')) {
    do {
      lists.push_back(scanner.list());
    } while (scanner.takes(','));
    scanner.take(']');
  }
  scanner.end();
  return lists;
}

}  // namespace game

const eng::Kind& eng::detail::KindOf<game::CloudList>::get() {
  // Made at the first call and shared by all later ones.
  static const game::ListTextKind<game::CloudList, game::cloudListFrom> kind("a list ['a','b']");
  return kind;
}

const eng::Kind& eng::detail::KindOf<game::CloudLists>::get() {
  static const game::ListTextKind<game::CloudLists, game::cloudListsFrom> kind("lists [['a','b'],['c']]");
  return kind;
}
