/*
 * Answers which class change a hero can take, what it brings and what it costs. A step's position
 * in kTransferPaths gives its tier and also picks its entry in the hero's triggers and in the
 * table of needs, so all three must keep the same order. Unknown steps throw.
 */
#include "rules/class_changes.h"

#include <algorithm>
#include <stdexcept>

#include "engine/base/text.h"
#include "rules/key_lists.h"
#include "rules/rewards.h"

namespace game {

namespace {

std::size_t pathIndex(const std::string& step) {
  const auto found = std::ranges::find(kTransferPaths, step);
  if (found == kTransferPaths.end()) throw std::invalid_argument("no class change: " + step);
  return std::size_t(found - kTransferPaths.begin());
}

bool isSamePath(const std::string& step, const std::string& other) {
  // The first letter names the path; an empty step is on none.
  return !step.empty() && !other.empty() && step[0] == other[0];
}

}  // namespace

int tierOf(const std::string& step) {
  // Counts on three steps in a row for each path: "Bt2" at index 4 gives 4 % 3 + 1 = 2.
  return step.empty() ? 0 : int(pathIndex(step) % 3) + 1;
}

bool isNextStep(const std::string& now, const std::string& step) {
  // Without a change yet, the first step of either path will do; from "At1" only "At2" follows.
  return tierOf(step) == tierOf(now) + 1 && (now.empty() || isSamePath(now, step));
}

bool hasTaken(const std::string& now, const std::string& step) {
  return isSamePath(now, step) && tierOf(step) <= tierOf(now);
}

int skillOfStep(const TankDataClass& hero, const std::string& step) {
  for (const std::string& entry : eng::split(hero.transferTriggers[pathIndex(step)], '|')) {
    // "=12" is one of the hero's own skills
    if (!entry.empty() && entry != "0" && entry.find('=') == entry.npos) return std::stoi(entry);
  }
  return 0;
}

eng::OrderedMap<int, int> costOfStep(const TansferNeedDataClassObject& needs, int jobID,
                                     const std::string& step) {
  for (const TansferNeedDataClass& row : needs.Table.Rows) {
    const std::vector<int> jobs = KeyLists::StringToIntList(row.jobsID);
    if (std::ranges::find(jobs, jobID) == jobs.end()) continue;
    // The first row that lists the class decides.
    return itemsIn(row.needs[pathIndex(step)]);
  }
  throw std::invalid_argument("no class changes for class " + std::to_string(jobID));
}

eng::OrderedMap<int, int> costUpTo(const TansferNeedDataClassObject& needs, int jobID,
                                   const std::string& now) {
  eng::OrderedMap<int, int> cost;
  for (const char* const step : kTransferPaths) {
    // At "Bt2" this adds up "Bt1" and "Bt2". Without a change no row is looked up, so the result
    // is empty even for a class that costOfStep would throw for.
    if (!hasTaken(now, step)) continue;
    for (const auto& [item, count] : costOfStep(needs, jobID, step)) cost[item] += count;
  }
  return cost;
}

}  // namespace game
