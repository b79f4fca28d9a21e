/*
 * Puts a command's current numbers into its translated description. numbersOf chooses and formats
 * them by the command's row, and commandText sets the first in place of [f1], the second in place
 * of [f2], and so on.
 */
#include "features/commands/command_text.h"

#include <algorithm>
#include <vector>

#include "data/tables.h"
#include "rules/commands.h"
#include "ui/key_strings.h"
#include "ui/lg.h"

namespace game {

namespace {

std::string number(float value) {
  return LG::Number(KeyStrings::FloatFixLast(value, 1));
}

// Takes a fraction: 0.25 becomes 25%.
std::string share(float value) {
  return number(100 * value) + '%';
}

/// In the order of the placeholders.
std::vector<std::string> numbersOf(int row, const SkillDataClass& skill, const CommandGains& gains) {
  const auto& own = skill.floats;
  const float damage = 1 + gains.damage;
  // The row holds the speed that is left, the text tells what is lost: 0.7 with a gain of 0.1
  // gives 1 - 0.7 + 0.1, so 40%. Capped at 100%.
  const auto slowing = [&](float speed) { return share(std::min(1 - speed + gains.slowing, 1.f)); };
  switch (row) {
    case commands::kShot:
      return {number(own[1] * damage), share(own[0] * damage), slowing(own[2])};
    case commands::kMine:
      return {number(own[0] * damage), share(kMineShareOfHp * damage), slowing(own[1]),
              std::to_string(skill._maxCount)};
    case commands::kDecoy:
      // The number held comes from the decoy's own line in dataTankM, not from the skill.
      return {std::to_string((*Tables::me->dataTankM)[kStrawSailor].atkMeCount + gains.holds),
              number(own[1])};
    case commands::kTurret:
      return {number(own[1])};
    case commands::kIce:
      // Stored in percent, unlike the other shares, hence the division before `share` multiplies
      // by 100.
      return {number(own[1]), share(own[0] / 100 * damage)};
    case commands::kHealing:
      return {share(own[0]), share(own[2] * kMendingSeconds)};
    default:
      return {share(own[0])};
  }
}

}  // namespace

std::string commandText(int row, const SkillDataClass& skill, const CommandGains& gains) {
  std::string text = LG::St(skill.des);
  const std::vector<std::string> numbers = numbersOf(row, skill, gains);
  for (std::size_t i = 0; i < numbers.size(); ++i) {
    const std::string gap = "[f" + std::to_string(i + 1) + ']';
    // Replaces the first match only; a number whose gap the text lacks is left out.
    if (const std::size_t at = text.find(gap); at != std::string::npos)
      text.replace(at, gap.size(), numbers[i]);
  }
  return text;
}

}  // namespace game
