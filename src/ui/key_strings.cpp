/*
 * Static helpers for the rest of the game: row lookups, random draws, rounding, countdowns,
 * placeholder replacement and the points and values of talent cores. They keep no state of their
 * own. GetTankLine and the talent methods read the player's data through SaveManager::me; only
 * GetTankLine can do without it, so the talent methods must wait until it is set.
 */
#include "ui/key_strings.h"

#include <regex>

#include "data/records/units.h"
#include "data/save_manager.h"
#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "engine/base/random.h"
#include "rules/key_lists.h"

namespace game {
namespace {

// The search goes on behind the inserted text, so a value that itself contains the marker isn't
// replaced again. An empty marker would match everywhere and never end.
std::string replaceAll(std::string text, std::string_view from, const std::string& to) {
  for (auto at = text.find(from); at != std::string::npos; at = text.find(from, at + to.size())) {
    text.replace(at, from.size(), to);
  }
  return text;
}

std::string twoDigits(int number) {
  return (number > 9 ? "" : "0") + std::to_string(number);
}

}  // namespace

int KeyStrings::GetTankLine(const std::string& chKey) {
  // The player's own map comes first. Before SaveManager exists, or for a key that the map lacks,
  // KeyLists gives the row.
  const int* line = SaveManager::me ? SaveManager::me->dic_ChKey_TankLine.find(chKey) : nullptr;
  return line ? *line : KeyLists::rowOf(chKey);
}

std::vector<int> KeyStrings::GetSelectedJobId(const JobDataClassObject& group, int index) {
  std::vector<int> jobs;
  std::ranges::copy_if(group[index].jobs, std::back_inserter(jobs), [](int job) { return job != 0; });
  return jobs;
}

std::vector<int> KeyStrings::GetRandomInt(int _startValue, int _endValue, int _getCount) {
  std::vector<int> range;
  for (int number = _startValue; number < _endValue; ++number) range.push_back(number);
  return GetRandomInt(range, _getCount);
}

std::vector<int> KeyStrings::GetRandomInt(const std::vector<int>& list, int _getCount) {
  std::vector<int> left = list, drawn;
  // Each round takes one entry out of `left`, drawn or not, so duplicates can't keep the loop
  // running: 3 out of {4, 4, 7} ends with two values.
  while (int(drawn.size()) < _getCount && !left.empty()) {
    const auto place = left.begin() + chance().whole(0, int(left.size()));
    if (std::ranges::find(drawn, *place) == drawn.end()) drawn.push_back(*place);
    left.erase(place);
  }
  return drawn;
}

float KeyStrings::FloatFixLast(float input, int decimals) {
  return roundTo(input, std::clamp(decimals, 0, 4));
}

float KeyStrings::FloatFixLastOld(float input, int decimals) {
  if (decimals > 5) {
    log::error("超出可控制长度");
  } else {
    input = roundTo(input, std::max(decimals, 0));
  }
  // Cuts the text behind the third decimal instead of rounding again: 1.23456 with 5 decimals
  // becomes "1.234". With more than 5 the number is only cut.
  std::string text = numberText(input);
  if (const auto point = text.find('.'); point != std::string::npos)
    text.resize(std::min(text.size(), point + 4));
  parseNumber(text, input);
  return input;
}

std::string KeyStrings::GetRealTime(float _inputSecond) {
  // Fractions of a second are dropped, and hours aren't wrapped into days: 3725.9 gives
  // "01:02:05", 360000 gives "100:00:00".
  const int whole = truncated(_inputSecond);
  return twoDigits(whole / 3600) + ":" + twoDigits(whole / 60 % 60) + ":" + twoDigits(whole % 60);
}

std::string KeyStrings::ReplaceF1(const std::string& text, const std::string& value) {
  return replaceAll(text, "[f1]", value);
}

std::string KeyStrings::ReplaceF2(const std::string& text, const std::string& value) {
  return replaceAll(text, "[f2]", value);
}

std::string KeyStrings::ReplaceF3(const std::string& text, const std::string& value) {
  return replaceAll(text, "[f3]", value);
}

std::string KeyStrings::TweenReplace(const std::string& text, const std::string& start,
                                     const std::string& end, const std::string& value) {
  // Both markers are used as regular expressions and ignore case, so special characters in them
  // need escaping. The lookahead keeps the end marker out of the match.
  const std::regex between("(" + start + ").*?(?=" + end + ")", std::regex::icase);
  std::string result;
  auto rest = text.begin();
  for (std::sregex_iterator match(text.begin(), text.end(), between), none; match != none; ++match) {
    // Keeps the start marker, which is group 1, and drops what follows it up to the end marker.
    // With "A", "B" and "9", "1A5B2" gives "1A" and "9" here, and "B2" is added after the loop.
    result.append(rest, (*match)[1].second).append(value);
    rest = (*match)[0].second;
  }
  return result.append(rest, text.end());
}

Ref<Object> KeyStrings::GetChild(const Ref<Object>& panel, const std::string& name) {
  return panel->name() == name ? panel : panel->find(name);
}

int KeyStrings::GetTalentBookLevel(int talentLine, int _getMaxPoint) {
  const int most = (*SaveManager::me->dataTalent)[talentLine]._max;
  if (most == 1) return 3;
  if (most <= 3) return _getMaxPoint == 1 ? 1 : _getMaxPoint == 2 ? 2 : 3;
  // For a highest point of 4, points 1, 2 and 3 give levels 0, 1 and 2, and anything else gives 3.
  // This reverses GetTalentQualityReturnMaxPoint, which gives quality + 1.
  if (most == 4) return _getMaxPoint >= 1 && _getMaxPoint <= 3 ? _getMaxPoint - 1 : 3;
  if (_getMaxPoint < 3) return 0;
  // With a highest point of 5, points 3, 4 and 5 give levels 1, 2 and 3. Above that, 3 and 4 both
  // give level 1, 5 gives 2 and more gives 3.
  const int last = most == 5 ? 3 : 4;  // of level 1
  return _getMaxPoint <= last ? 1 : _getMaxPoint == last + 1 ? 2 : 3;
}

int KeyStrings::GetTalentQualityReturnMaxPoint(int talentLine, int quality) {
  const int most = (*SaveManager::me->dataTalent)[talentLine]._max;
  const int step = std::clamp(quality, 0, 3);
  if (most == 1) return 1;
  if (most <= 3) return step < 3 ? 1 : 2;
  if (most == 4) return step + 1;
  if (most == 5) return std::array{1, 2, 4, 5}[std::size_t(step)];
  // Above 5 the points are drawn at random except for quality 2, so a caller that needs the same
  // answer again has to keep it.
  if (step <= 1) return chance().whole(1, 3);
  return step == 2 ? 4 : chance().whole(5, most);
}

float KeyStrings::GetTalentQualityReturnPointATT(int talentLine, int quality) {
  const std::vector<float> values =
      KeyLists::StringToFloatList((*SaveManager::me->dataTalent)[talentLine]._att);
  // A single value holds for every quality. With five, the quality is the index, and one outside 0
  // to 4 makes at() throw.
  if (values.size() == 1) return values[0];
  if (values.size() == 5) return values.at(std::size_t(quality));
  log::error(std::to_string(talentLine) + "该核心区间数量少于5个");
  return 0;
}

}  // namespace game
