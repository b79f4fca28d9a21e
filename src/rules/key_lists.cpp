/*
 * Splits table cells and keys into lists of numbers or texts. Number lists go through toNumbers,
 * which skips empty parts, and text lists through splitCell, which differs only by separator. Both
 * log an empty cell and go on, while a part that is no number throws.
 */
#include "rules/key_lists.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "engine/base/text.h"

namespace game {
namespace {

constexpr const char* kEmptyCell = "该行未填写，请检查";

template <class Number>
Number toNumber(const std::string& text) {
  const auto first = text.find_first_not_of(" \t\r\n");
  const auto last = text.find_last_not_of(" \t\r\n");
  std::string_view digits = text;
  if (first != std::string::npos) digits = digits.substr(first, last - first + 1);
  // Drops one leading plus, but leaves it in "+-5" so that this isn't turned into -5.
  if (digits.size() > 1 && digits[0] == '+' && digits[1] != '-') digits.remove_prefix(1);
  Number number{};
  if (!parseNumber(digits, number)) throw std::invalid_argument("no number: \"" + text + "\"");
  return number;
}

template <class Number>
std::vector<Number> toNumbers(const std::string& text) {
  if (text.empty()) log::info(kEmptyCell);
  std::vector<Number> numbers;
  for (const std::string& part : split(text, '|')) {
    // Skipped parts leave no gap: "3||5" gives 3 and 5, so the later numbers move up.
    if (!part.empty()) numbers.push_back(toNumber<Number>(part));
  }
  return numbers;
}

std::vector<std::string> splitCell(const std::string& text, char separator) {
  if (text.empty()) log::error(kEmptyCell);
  return split(text, separator);
}

}  // namespace

std::vector<int> KeyLists::StringToIntList(const std::string& text) {
  return toNumbers<int>(text);
}

std::vector<float> KeyLists::StringToFloatList(const std::string& text) {
  return toNumbers<float>(text);
}

std::vector<std::string> KeyLists::StringToStringList(const std::string& text) {
  return splitCell(text, '|');
}

std::vector<std::string> KeyLists::PathStringToPathStringList(const std::string& text) {
  return splitCell(text, '/');
}

std::vector<std::string> KeyLists::StringEqualToStringList(const std::string& text) {
  return splitCell(text, '=');
}

std::vector<std::string> KeyLists::StringTwoPointToStringList(const std::string& text) {
  return splitCell(text, ':');
}

std::vector<std::string> KeyLists::String__ToStringList(const std::string& text) {
  return splitCell(text, '_');
}

// The first number of a key: "12|3" has row 12 and quality 3. A key without a bar is logged and
// gives -1, but one without numbers, such as "|", makes at() throw.
int KeyLists::rowOf(const std::string& key) {
  if (key.find('|') == std::string::npos) {
    log::error("格式错误，输入的chkey为：" + key);
    return -1;
  }
  return StringToIntList(key).at(0);
}

// Has no check for the bar: a key with fewer than two numbers throws std::out_of_range.
int KeyLists::qualityOf(const std::string& key) {
  return StringToIntList(key).at(1);
}

}  // namespace game
