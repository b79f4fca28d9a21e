// Plays the game for weeks, an evening a day, through the functions of the game service; battles are really
// fought. For whoever changes levels, prices or rewards. Run it from the project's folder; build it with the
// release preset.
#include <malloc.h>
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <exception>
#include <filesystem>
#include <memory>
#include <stdexcept>

#include "../balance/document_table.h"
#include "backend/calls/items.h"
#include "diary.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "habits.h"
#include "options.h"

namespace game::weeks {
namespace {

constexpr balance::Player kPlayers[] = {balance::kPlayers[1], balance::kPlayers[2]};

/// Looks in at noon, and plays in the evening.
void playDays(const balance::Player& who, const Options& options, std::span<Day> days) {
  constexpr double kDay = 86400, kToEvening = 7 * 3600;
  // In bytes, 32 MiB each: glibc keeps that much freed memory at the top of the heap, grows the
  // heap by as much at a time, and serves blocks below that size from it, so that a long run
  // seldom goes back to the kernel for pages.
  for (const int setting : {M_TRIM_THRESHOLD, M_TOP_PAD, M_MMAP_THRESHOLD}) mallopt(setting, 32 << 20);
  log::setPrinted(false);
  World world({.dataFolder = "", .bundleFolders = {options.content}});
  DateTime noon = DateTime::of({2024, 1, 3, 12, 30, 0});
  gameClock().setWallClock(noon);
  ScriptPlayer hands;
  hands.enter("login");
  hands.play("login sample 1|9");
  // The process id keeps apart the folders of players who play at the same time.
  const auto folder = std::filesystem::temp_directory_path() / ("weeks_" + std::to_string(getpid()));
  std::filesystem::create_directory(folder);
  Player player(folder / "service.db");
  chance().setSeed(std::uint64_t(options.seed));
  Evenings evenings(player, hands, who.manner, options);
  for (std::size_t i = 0; i < days.size(); ++i, noon = noon.plusSeconds(kDay)) {
    // The clock moves before anything is asked. Day one is noon of 3 January, 12:30; seven hours
    // later its evening begins at 19:30, and the next turn adds a whole day to noon, not to the
    // evening.
    gameClock().setWallClock(noon);
    beginDay(player);
    player.ask(calls::GetAllAutoItem{});
    lookAfterEverything(player);
    gameClock().setWallClock(noon.plusSeconds(kToEvening));
    player.ask(calls::GetAllAutoItem{});
    evenings.play(int(i) + 1);
    days[i] = dayOf(player, evenings);
  }
  std::filesystem::remove_all(folder);
  if (options.tellsRefusals) {
    for (const auto& [what, times] : player.refusals())
      std::printf("%s was refused %d times: %s\n", who.name, times, what.c_str());
    // The child leaves by _exit, which doesn't flush the buffers of stdio; without this, lines
    // sent to a pipe or file would be lost.
    std::fflush(stdout);
  }
}

// Each player gets a process of his own, because clock, luck and service are state of the whole
// process. The children write their days into shared memory, and the parent prints and saves them
// once all have ended.
void run(const Options& options) {
  std::vector<balance::Player> players;
  for (const balance::Player& player : kPlayers) {
    if (options.players.find(player.letter) != std::string::npos) players.push_back(player);
  }
  // Also guards the size below: a negative number of days would turn into a huge one.
  if (players.empty() || options.days < 1) throw std::invalid_argument("nobody plays");
  const auto count = std::size_t(options.days);
  // Shared, so that the parent sees what the children write. Only what lies in a Day itself gets
  // across; a pointer to a child's heap would mean nothing here.
  void* const shared = mmap(nullptr, players.size() * count * sizeof(Day), PROT_READ | PROT_WRITE,
                            MAP_SHARED | MAP_ANONYMOUS, -1, 0);
  if (shared == MAP_FAILED) throw std::runtime_error("no memory");
  auto* const days = static_cast<Day*>(shared);
  std::uninitialized_default_construct_n(days, players.size() * count);
  for (std::size_t i = 0; i < players.size(); ++i) {
    if (fork() != 0) continue;
    // Player i owns the days from i * count on: with 60 days the second one writes 60 to 119.
    playDays(players[i], options, std::span(days + i * count, count));
    _exit(0);
  }
  bool allCame = true;
  // Wait fails once no child is left, which ends the loop. An exception in a child climbs to main,
  // which returns 1 there, and a crash gives a status other than 0 too.
  for (int status = 0; wait(&status) > 0;) allCame = allCame && status == 0;
  std::vector<Diary> diaries;
  for (std::size_t i = 0; i < players.size(); ++i)
    diaries.push_back({players[i].name, {days + i * count, days + (i + 1) * count}});
  for (const Diary& diary : diaries) print(diary);
  // Thrown after printing, so what there is can still be read, while the document keeps its old
  // table.
  if (!allCame) throw std::runtime_error("a player's days ended early, so nothing was written");
  if (!options.document.empty()) balance::DocumentPart(options.document, "weeks").write(tableOf(diaries));
}

}  // namespace
}  // namespace game::weeks

int main(int count, char** words) {
  using namespace game::weeks;
  try {
    run(readOptions({words + 1, std::size_t(count - 1)}));
    return 0;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n\n%s", error.what(), kUsage);
    return 1;
  }
}
