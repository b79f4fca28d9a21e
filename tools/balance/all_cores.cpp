/*
 * Spreads battles over forked processes that share one block of memory, a counter followed by the
 * battles themselves. Each child signs in to a world of its own, then takes group after group by
 * the counter and fights it in the shared block. The parent waits for the children and copies the
 * battles out, which never changed their places.
 */
#include "all_cores.h"

#include <malloc.h>
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <atomic>
#include <cstdio>
#include <memory>
#include <span>
#include <stdexcept>
#include <tuple>

#include "backend/play_fab_manager.h"
#include "engine/base/log.h"
#include "one_place.h"
#include "service/local_cloud.h"
#include "typical_account.h"

namespace game::balance {

namespace {

/// Battles of one team at one place stand beside each other: it goes there once for them.
std::vector<std::span<Battle>> byPlace(std::span<Battle> battles) {
  const auto placeOf = [](const Battle& battle) {
    return std::tuple(battle.difficulty, battle.level, battle.hero);
  };
  // Only neighbours are joined, so battles at one place have to come in a row: places A, A, B, A
  // give three spans.
  std::vector<std::span<Battle>> places;
  for (std::size_t first = 0, end = 0; first < battles.size(); first = end) {
    while (end < battles.size() && placeOf(battles[end]) == placeOf(battles[first])) ++end;
    places.push_back(battles.subspan(first, end - first));
  }
  return places;
}

/// Signs in, then fights at the next place that nobody has taken, until there is none.
void fightWhatIsLeft(const std::vector<std::span<Battle>>& places, std::atomic<std::size_t>& next,
                     const Options& options) {
  log::setPrinted(false);
  World world({.dataFolder = "", .bundleFolders = {options.content}});
  ScriptPlayer hands;
  hands.enter("login");
  dynamic_cast<LocalCloud&>(PlayFabManager::me->cloud())
      .setAccount(typicalAccount(typicalGrowth(1, 5), 1, 5, usualTeam(3)));
  hands.play("login");
  // The atomic increment gives each index to one process; whoever draws an index past the end
  // stops.
  for (std::size_t mine = next++; mine < places.size(); mine = next++) fightAt(places[mine], hands, options);
}

}  // namespace

std::vector<Battle> fightAll(const std::vector<Battle>& wanted, const Options& options) {
  for (const int setting : {M_TRIM_THRESHOLD, M_TOP_PAD, M_MMAP_THRESHOLD})
    mallopt(setting, 32 << 20);  // many battles in few processes: twice as fast when memory is kept
  const std::size_t size = sizeof(std::atomic<std::size_t>) + wanted.size() * sizeof(Battle);
  void* const shared = mmap(nullptr, size, PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
  if (shared == MAP_FAILED) throw std::runtime_error("no memory");
  auto& next = *new (shared) std::atomic<std::size_t>(0);
  auto* const first = reinterpret_cast<Battle*>(static_cast<char*>(shared) + sizeof next);
  std::uninitialized_copy(wanted.begin(), wanted.end(), first);
  const std::span battles(first, wanted.size());

  // Text that is still buffered would be copied into each child and could be printed again.
  std::fflush(stdout);
  for (int i = 0; i < options.cores; ++i) {
    if (fork() != 0) continue;
    fightWhatIsLeft(byPlace(battles), next, options);
    // Skips the destructors and exit handlers that the child inherited from the parent.
    _exit(0);
  }
  // Fails once no child is left, which ends the loop.
  while (wait(nullptr) > 0) {
  }
  std::vector<Battle> fought(battles.begin(), battles.end());
  munmap(shared, size);
  return fought;
}

}  // namespace game::balance
