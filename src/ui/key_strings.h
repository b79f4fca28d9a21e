// Small helpers that every feature uses.
#pragma once

#include <bit>
#include <string>
#include <vector>

#include "engine/content/table.h"
#include "game.h"

namespace game {

struct JobDataClass;

struct KeyStrings {
  /// The hero table's row of a hero key, as the player's state has it.
  static int GetTankLine(const std::string& chKey);
  /// The classes that a class bond asks for.
  static std::vector<int> GetSelectedJobId(const TableObject<JobDataClass>& group, int index);

  /// Distinct numbers from `start` to below `end`, or all there are when fewer.
  static std::vector<int> GetRandomInt(int _startValue, int _endValue, int _getCount);
  /// Distinct values of a list, or all there are when fewer.
  static std::vector<int> GetRandomInt(const std::vector<int>& list, int _getCount);

  /// Drops references that were never set. The others keep their order, those whose object is gone too.
  template <class T>
  static void UpdateList(std::vector<Ref<T>>& list) {
    std::erase_if(list, [](const Ref<T>& entry) { return !entry && !entry.gone(); });
  }

  /// Rounded for display: halves to even, at most 4 decimals.
  static float FloatFixLast(float input, int decimals);
  /// The same to at most 5 decimals, of which those after the third are cut off.
  static float FloatFixLastOld(float input, int decimals);
  static constexpr bool isPowerOfTwo(int number) {
    return number > 0 && std::has_single_bit(unsigned(number));
  }
  /// A countdown, "hh:mm:ss".
  static std::string GetRealTime(float _inputSecond);
  /// Seconds, in any language: a Chinese letter has three bytes and says as much as three others.
  static float readingTime(const std::string& text) { return 0.05f * float(text.size()); }

  // Placeholders "[f1]" to "[f3]" of descriptions
  static std::string ReplaceF1(const std::string& text, const std::string& value);
  static std::string ReplaceF2(const std::string& text, const std::string& value);
  static std::string ReplaceF3(const std::string& text, const std::string& value);
  /// Replaces what stands between two markers, wherever they stand.
  static std::string TweenReplace(const std::string& text, const std::string& start, const std::string& end,
                                  const std::string& value);

  /// The panel itself or the first object of that name below it, inactive ones included.
  static Ref<Object> GetChild(const Ref<Object>& panel, const std::string& name);

  // Talent cores by their rows: level of a book, highest point and value by quality
  static int GetTalentBookLevel(int talentLine, int _getMaxPoint);
  static int GetTalentQualityReturnMaxPoint(int talentLine, int quality);
  static float GetTalentQualityReturnPointATT(int talentLine, int quality);
};

}  // namespace game
