/*
 * Moves tasks forward in the account. countTask records one deed; countGrowth compares an account
 * with its earlier state and turns the differences into countTask calls; finishReachedTasks needs
 * no earlier state and completes what the present one already satisfies. All of them end in
 * account.tasks, under the list's kind and the row number, such as "kind|12", so the steps belong
 * to a row's place in its table and not to the task's own id.
 */
#include "service/task_steps.h"

#include <algorithm>

#include "engine/base/numbers.h"
#include "engine/base/value_in.h"
#include "rules/levels.h"
#include "rules/tasks.h"
#include "service/attempts.h"
#include "service/tables.h"

namespace game {

namespace {

/// Goals such as "level 10" count when they are passed, too.
void countReached(Account& account, TaskType type, int from, int to) {
  // From level 3 to 6 this counts the ids "4", "5" and "6" once each. When `to` isn't above `from`
  // nothing is counted.
  for (int reached = from + 1; reached <= to; ++reached) countTask(account, type, std::to_string(reached));
}

/// Calls `each` with the records that there were before as well, and what they were.
template <class Key, class Record, class Each>
void forChanged(const OrderedMap<Key, Record>& now, const OrderedMap<Key, Record>& before, const Each& each) {
  // Equal maps end here, which spares the copy below.
  if (now == before) return;
  const OrderedMap<Key, Record> all = now;  // counting changes other parts of the account
  for (const auto& [key, record] : all) {
    const Record* const old = before.find(key);
    if (old && !(*old == record)) each(record, *old);
  }
}

int valueOf(const OrderedMap<std::string, float>& attributes, const char* name) {
  // Attributes are floats, and only whole steps may count as a level: 4.2 and 4.9 are both 4.
  return truncated(valueIn(attributes, name));
}

/// As many heroes as the largest team has.
int largestTeam(const Account& account) {
  std::array<int, kTeams> heroes{};
  for (const auto& [id, position] : account.positions) {
    // Each position adds one to every team in which it holds a hero. Teams of 3 and 5 heroes make
    // the answer 5.
    for (std::size_t team = 0; team < heroes.size(); ++team) heroes[team] += !position.heroes[team].empty();
  }
  return std::ranges::max(heroes);
}

template <class Owned>
int highestLevel(const OrderedMap<std::string, Owned>& things) {
  // Stays 0 when nothing is owned, so goals from level 1 up aren't reached.
  int highest = 0;
  for (const auto& [key, one] : things) highest = std::max(highest, valueOf(one.attributes, "level"));
  return highest;
}

void countPositions(Account& account, const Account& before) {
  forChanged(account.positions, before.positions, [&](const TeamPosition& now, const TeamPosition& old) {
    // Rising from 3 to 6 adds 3 steps to the tasks with id "0", while countReached below serves
    // the tasks that name a level.
    if (now.level > old.level) countTask(account, TaskType::roleUpLevelCount, "0", now.level - old.level);
    countReached(account, TaskType::roleLevelTo, old.level, now.level);
    for (std::size_t team = 0; team < kTeams; ++team) {
      const std::string& hero = now.heroes[team];
      // Emptying a place doesn't count. Two heroes who change places count twice, once for each
      // position.
      if (!hero.empty() && hero != old.heroes[team]) countTask(account, TaskType::roleToTeam);
    }
  });
  if (account.positions == before.positions) return;
  // Taken over all positions, so those that are new since `before` matter here, although
  // forChanged passes them over.
  countReached(account, TaskType::teamHaveRole, largestTeam(before), largestTeam(account));
}

void countWeapons(Account& account, const Account& before) {
  forChanged(account.weapons, before.weapons, [&](const OwnedWeapon& now, const OwnedWeapon& old) {
    const int level = valueOf(now.attributes, "level"), oldLevel = valueOf(old.attributes, "level");
    // One step however many levels the weapon rose at once; positions and devices count each
    // level.
    if (level > oldLevel) countTask(account, TaskType::weaponUpLevelCount);
    countReached(account, TaskType::weaponLevelTo, oldLevel, level);
    if (valueOf(now.attributes, "jinglian") > valueOf(old.attributes, "jinglian"))
      countTask(account, TaskType::weaponJingLianCount);
    // Handing a weapon from one hero to another counts, taking it off doesn't.
    if (!now.hero.empty() && now.hero != old.hero) countTask(account, TaskType::weaponToTeam);
  });
}

void countDevicesAndGems(Account& account, const Account& before) {
  forChanged(account.devices, before.devices, [&](const OwnedDevice& now, const OwnedDevice& old) {
    const int level = valueOf(now.attributes, "level"), oldLevel = valueOf(old.attributes, "level");
    if (level > oldLevel) countTask(account, TaskType::deviceUpLevelCount, "0", level - oldLevel);
    countReached(account, TaskType::deviceLevelTo, oldLevel, level);
    if (now.isFitted && !old.isFitted) countTask(account, TaskType::setDeviceToTeam);
  });
  forChanged(account.gems, before.gems, [&](const OwnedGem& now, const OwnedGem& old) {
    if (now.isFitted && !old.isFitted) countTask(account, TaskType::setRuneToTeam);
  });
}

void countTalents(Account& account, const Account& before) {
  forChanged(account.talents, before.talents, [&](const TalentGrowth& now, const TalentGrowth& old) {
    if (now.level > old.level) countTask(account, TaskType::talentUpLevelCount, "0", now.level - old.level);
  });
  forChanged(account.heroes, before.heroes, [&](const OwnedHero& now, const OwnedHero& old) {
    if (!now.classChange.empty() && now.classChange != old.classChange)
      countTask(account, TaskType::tansferRole);
  });
  // Compares by content, not by place: with 1 and 2 before and 1, 3 and 4 now, two are new.
  // Forgotten ones don't reduce the number.
  const auto isNew = [&](int genius) { return std::ranges::count(before.geniuses, genius) == 0; };
  if (const auto learnt = std::ranges::count_if(account.geniuses, isNew); learnt > 0)
    countTask(account, TaskType::setGenius, "0", int(learnt));
}

void countForge(Account& account, const Account& before) {
  const auto finished = [](const ForgeLines& now, const ForgeLines& old) {
    int jobs = 0;
    // A job counts when its line leaves `making`, whatever status follows. Lines are compared by
    // index, so a line has to keep its place between the two states.
    for (std::size_t line = 0; line < now.size(); ++line)
      jobs += old[line].status == ForgeStatus::making && now[line].status != ForgeStatus::making;
    return jobs;
  };
  if (const int built = finished(account.forge.weapon, before.forge.weapon); built > 0)
    countTask(account, TaskType::buildWeapon, "0", built);
  if (const int built = finished(account.forge.device, before.forge.device); built > 0)
    countTask(account, TaskType::buildDevice, "0", built);
}

}  // namespace

void countTask(Account& account, TaskType type, const std::string& id, int times) {
  attemptsNow(account);  // steps of yesterday don't count
  for (const TaskList& list : kTaskLists) {
    const auto table = serviceTable(list.table);
    for (int row = 0; row < table->Count(); ++row) {
      const TaskDataClass& task = (*table)[row];
      if (task.type != type || task.id != id) continue;
      // Makes an empty record at the first step. A task that stands in several lists gets steps in
      // each of them.
      TaskSteps& steps = account.tasks[std::string(list.kind) + '|' + std::to_string(row)];
      if (steps.isDone) continue;
      // The cap lets the next line test for equality: at 4 of 5, three more steps give 5 and the
      // task is done.
      steps.count = std::min(steps.count + times, task._needCoun);
      steps.isDone = steps.count == task._needCoun;
    }
  }
}

// `before` has to be a separate copy from before the change: countTask writes to `account` while
// the two are still being compared.
void countGrowth(Account& account, const Account& before) {
  countPositions(account, before);
  countWeapons(account, before);
  countDevicesAndGems(account, before);
  countTalents(account, before);
  countForge(account, before);
  // The account stores stars, not a level. More stars within the same level give equal ends, and
  // countReached then does nothing.
  if (account.levelStars != before.levelStars)
    countReached(account, TaskType::userLevelTo, playerLevel(before.levelStars),
                 playerLevel(account.levelStars));
}

void finishReachedTasks(Account& account) {
  int position = 0;
  for (const auto& [id, one] : account.positions) position = std::max(position, one.level);
  // Only types whose goal can be read off the present state. Tasks of other types find no entry
  // here and finish by their steps alone.
  const OrderedMap<TaskType, int> reached{{TaskType::roleLevelTo, position},
                                          {TaskType::weaponLevelTo, highestLevel(account.weapons)},
                                          {TaskType::deviceLevelTo, highestLevel(account.devices)},
                                          {TaskType::userLevelTo, playerLevel(account.levelStars)},
                                          {TaskType::teamHaveRole, largestTeam(account)}};
  for (const TaskList& list : kTaskLists) {
    const auto table = serviceTable(list.table);
    for (int row = 0; row < table->Count(); ++row) {
      const TaskDataClass& task = (*table)[row];
      const std::string place = std::string(list.kind) + '|' + std::to_string(row);
      const TaskSteps* const steps = account.tasks.find(place);
      const int* const highest = reached.find(task.type);
      // The id is read as a number only for the types in `reached`; stoi would throw on a text
      // without one. A goal of "10" is reached at 10 or above.
      const bool isReached = highest && std::stoi(task.id) <= *highest;
      // If a task now asks for 5 and 7 steps were made, it passes and is set to 5 and done. Tasks
      // that don't pass get no record.
      if (!isReached && (!steps || steps->count < task._needCoun)) continue;
      TaskSteps& over = account.tasks[place];
      over.count = task._needCoun;
      over.isDone = true;
    }
  }
}

}  // namespace game
