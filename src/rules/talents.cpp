/*
 * Holds the prices and limits of talent cores and reads cores from text. The functions share no
 * state. Each works on its arguments and fixed tables, and coreNeed checks the range before it
 * takes the essence from NeedExpSet.
 */
#include "rules/talents.h"

#include <algorithm>
#include <array>
#include <stdexcept>
#include <vector>

#include "engine/base/numbers.h"
#include "engine/base/text.h"

namespace game {

namespace {

/// Essence for a core of some quality to reach a point.
int NeedExpSet(int quality, int targetMaxPoint) {
  // Rows are qualities; columns begin with point 2, because no core has to pay for point 1.
  constexpr int kEssence[5][kCoreLimit - 1] = {
      {10, 20, 40, 40, 70},    {20, 30, 50, 50, 80},      {40, 50, 80, 80, 140},
      {60, 80, 150, 150, 290}, {100, 140, 230, 230, 360},
  };
  return kEssence[quality][targetMaxPoint - 2];
}

}  // namespace

int BreakTalentGetEXP(int quality) {
  constexpr std::array kFragments{10, 20, 50, 150, 500};
  return quality >= 0 && quality < int(kFragments.size()) ? kFragments[std::size_t(quality)] : 0;
}

int talentSlots(int heroQuality, int heroRow) {
  const bool hasOneMore = heroRow == 33 || heroRow == 34;
  return std::clamp(heroQuality, 2, 4) + hasOneMore;
}

bool carriesTalent(const eng::OrderedMap<std::string, int>& cores, int talentRow) {
  // std::stoi stops at the "=", so "12=3" is row 12. A key that doesn't begin with a number
  // throws.
  return std::ranges::any_of(cores, [=](const auto& core) { return std::stoi(core.first) == talentRow; });
}

FieldedCore fieldedCore(const std::string& text) {
  const std::vector<std::string> parts = eng::split(text, '|');
  FieldedCore core;
  float level = 1;
  const bool isCore = parts.size() > 1 &&
                      eng::parseNumber(parts[0].substr(0, parts[0].find('=')), core.row) &&
                      eng::parseNumber(parts[1], core.quality);
  if (!isCore) throw std::invalid_argument("no core: " + text);
  // The result is ignored on purpose: a level that can't be read is no error, and the maximum
  // below keeps it at 1 or more.
  if (parts.size() > 2) eng::parseNumber(parts[2], level);
  core.level = std::max(eng::truncated(level), 1);
  return core;
}

float GetTalentSynQualityPer(int quality) {
  constexpr std::array kChances{0.8f, 0.5f, 0.2f, 0.05f};
  return kChances[std::size_t(std::clamp(quality, 0, 3))];
}

CoreNeed coreNeed(int quality, int point) {
  // These bounds also keep NeedExpSet inside its table, as it is asked for points 2 to 6. Outside
  // them nothing is needed.
  if (quality < 0 || quality > 4 || point < 1 || point >= kCoreLimit) return {};
  // Quality 2 at point 3 needs one core of the same quality, of whatever row, and 80 essence; at
  // point 5 it needs two, also of the same row.
  return {._needTalentCount = point == 1               ? 0
                              : point < kCoreLimit - 1 ? 1
                                                       : 2,
          .sameQuality = point > 1,
          .sameRow = point > 3,
          ._needExp = NeedExpSet(quality, point + 1)};
}

}  // namespace game
