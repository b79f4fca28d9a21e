// The small text formats of table cells and keys.
#pragma once

#include <string>
#include <vector>

#include "game.h"

namespace game {

struct KeyLists {
  /// "3|7|12". Empty parts are skipped; an empty text is reported and gives no numbers. A part that is no
  /// number throws.
  static std::vector<int> StringToIntList(const std::string& text);
  static std::vector<float> StringToFloatList(const std::string& text);  ///< likewise, "0.5|1|1.5"
  // Split at "|", "/", "=", ":" and "_". An empty text is reported and gives one empty part.
  static std::vector<std::string> StringToStringList(const std::string& text);
  static std::vector<std::string> PathStringToPathStringList(const std::string& text);
  static std::vector<std::string> StringEqualToStringList(const std::string& text);
  static std::vector<std::string> StringTwoPointToStringList(const std::string& text);
  static std::vector<std::string> String__ToStringList(const std::string& text);

  /// The table's row that the key of a hero, weapon or device begins with; -1, with a report, without "|".
  static int rowOf(const std::string& key);
  /// The quality that stands behind it. Throws when there is none.
  static int qualityOf(const std::string& key);
};

}  // namespace game
