/*
 * Reads a cell into rewards, tests each against what its column allows, then looks its row up in
 * the table of its kind. The three public checks share mistakeIn and differ only in the Allowed
 * they pass. An unreadable cell gives the message of the exception.
 */
#include "data/records/reward_checks.h"

#include <stdexcept>

#include "engine/content/record.h"
#include "rules/rewards.h"

namespace game {

namespace {

// Indexed by reward.kind, so the order must match the kinds of Reward.
constexpr const char* kTables[] = {"DataItem(Cloud)",   "DataWeapon(Cloud)",         "DataTalent(Cloud)",
                                   "DataDevice(Cloud)", "DataRune_GemAddSet(Cloud)", "DataTank(RO)(Cloud)"};

struct Allowed {
  bool others = true;  ///< than items
  bool marks = false;
  bool several = true;
};

std::string mistakeIn(const std::string& cell, const Allowed& allowed) {
  std::vector<Reward> rewards;
  try {
    rewards = rewardsIn(cell);
  } catch (const std::invalid_argument& wrong) {
    return wrong.what();
  }
  if (rewards.size() > 1 && !allowed.several) return "only one reward can stand here";
  std::string mistakes;
  for (const Reward& reward : rewards) {
    if (reward.kind != Reward::Item && !allowed.others) return "only items can stand here";
    if (reward.mark != 0 && !allowed.marks) return "only rewards of levels have a third number";
    const std::string mistake = eng::missingRow(kTables[reward.kind], reward.row);
    // Missing rows are gathered, joined by "; ", while a forbidden kind or mark returns at once
    // and drops them.
    if (!mistake.empty()) mistakes += (mistakes.empty() ? "" : "; ") + mistake;
  }
  return mistakes;
}

}  // namespace

std::string mistakeInRewards(const std::string& cell) {
  return mistakeIn(cell, {});
}
std::string mistakeInItems(const std::string& cell) {
  return mistakeIn(cell, {.others = false});
}
std::string mistakeInDrop(const std::string& cell) {
  return mistakeIn(cell, {.others = false, .marks = true, .several = false});
}

}  // namespace game
