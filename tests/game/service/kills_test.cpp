// The program is killed again and again while a player wins battles. What the player was told to have must be
// there afterwards, once. SALTWIND_KILLS says how often, 10 when it is not set.
#include <fcntl.h>
#include <poll.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <random>
#include <sstream>

#include "app/script/script_player.h"
#include "backend/play_fab_manager.h"
#include "data/save_manager.h"
#include "engine/io/stores.h"
#include "rules/item_rows.h"

namespace game {
namespace {

using Time = std::chrono::steady_clock;

struct Reward {
  int gold = 0, experience = 0;
  bool operator==(const Reward&) const = default;
};
/// For winning the level "1|0" again; the first victory gives twice as much.
constexpr Reward kAgain{120, 25};

/// In a process of its own: signs in, tells what the player has, then wins one level for ever.
class Player {
 public:
  Player(const std::string& dataFolder, int pipe)
      : world_({.dataFolder = dataFolder, .bundleFolders = {"assets/bundles"}}), pipe_(pipe) {}

  [[noreturn]] void play() {
    ScriptPlayer player;
    player.enter("login");
    player.play("login sample");
    SaveManager& save = *SaveManager::me;
    tell("lobby", {save.dic_HaveItems.at(kGold), save.dic_HaveItems.at(kExperience)});
    while (true) {
      PlayFabManager& backend = *PlayFabManager::me;
      bool isIn = false;
      backend.CheckTickets(LevelMode::Normal, 1, 0, save, [&isIn] { isIn = true; });
      runUntil([&isIn] { return isIn; });
      save.levelMode = LevelMode::Normal;
      backend.SaveLevelToData("1|0", 1, 0);
      runUntil([&backend] { return !backend.saveLevelDataDoing(); });
      const OrderedMap<int, int>& items = save.serverBackLevelItemArr.items;
      const Reward reward{items.at(kGold), items.at(kExperience)};
      tell("won", reward);
    }
  }

 private:
  template <class Condition>
  void runUntil(const Condition& holds) {
    while (!holds()) world_.frame();
  }
  void tell(const std::string& word, const Reward& owned) {
    std::ostringstream line;
    line << word << ' ' << owned.gold << ' ' << owned.experience << '\n';
    if (write(pipe_, line.str().c_str(), line.str().size()) < 0) _exit(1);
  }

  World world_;
  int pipe_;
};

class KillsTest : public testing::Test {
 protected:
  /// Starts the program and kills it after that time, or else as soon as it has reached the lobby.
  void playAndKill(std::optional<Time::duration> after = {}) {
    int ends[2];
    ASSERT_EQ(pipe(ends), 0);
    const pid_t player = fork();
    if (player == 0) playForEver(ends[1]);
    close(ends[1]);

    constexpr std::chrono::minutes kLongest(3);
    const Time::time_point end = Time::now() + after.value_or(kLongest);
    std::string heard;
    while (Time::now() < end && (after || heard.empty())) {
      pollfd answer{ends[0], POLLIN, 0};
      const auto left = std::chrono::ceil<std::chrono::milliseconds>(end - Time::now());
      if (poll(&answer, 1, int(left.count())) > 0 && !hear(ends[0], heard)) break;
    }
    kill(player, SIGKILL);
    int status = 0;
    waitpid(player, &status, 0);
    EXPECT_TRUE(WIFSIGNALED(status)) << "it ended by itself";
    EXPECT_TRUE(after || !heard.empty()) << "it never reached the lobby";
    while (hear(ends[0], heard)) {
    }
    close(ends[0]);
    check(heard);
  }

  int victories_ = 0;

 private:
  [[noreturn]] void playForEver(int pipe) {
    const int nowhere = open("/dev/null", O_WRONLY);
    dup2(nowhere, STDOUT_FILENO);
    dup2(nowhere, STDERR_FILENO);
    try {
      Player(folder_, pipe).play();
    } catch (...) {
      _exit(1);
    }
  }

  static bool hear(int pipe, std::string& heard) {
    char part[4096];
    const ssize_t size = read(pipe, part, sizeof part);
    if (size > 0) heard.append(part, std::size_t(size));
    return size > 0;
  }

  /// Adds what the player was told. The last reward before a kill may be there without having been told.
  void check(const std::string& heard) {
    std::istringstream lines(heard);
    std::string word;
    Reward owned;
    while (lines >> word >> owned.gold >> owned.experience) {
      if (word == "won") {
        ++victories_;
        told_ = {told_->gold + owned.gold, told_->experience + owned.experience};
        continue;
      }
      const Reward more =
          told_ ? Reward{owned.gold - told_->gold, owned.experience - told_->experience} : Reward{};
      const bool isFine =
          more == Reward{} || more == kAgain || more == Reward{2 * kAgain.gold, 2 * kAgain.experience};
      EXPECT_TRUE(isFine) << more.gold << " gold and " << more.experience << " experience too much";
      told_ = owned;
    }
  }

  Stores stores_;
  const std::string folder_ = stores_.folder();  ///< the same for all runs
  std::optional<Reward> told_;
};

TEST_F(KillsTest, NothingToldIsLostOrDoubled) {
  const char* const wanted = std::getenv("SALTWIND_KILLS");
  const int kills = wanted ? std::stoi(wanted) : 10;
  const Time::time_point start = Time::now();
  playAndKill();
  const std::chrono::duration<double> toLobby = Time::now() - start;
  std::mt19937 random(std::random_device{}());
  for (int i = 0; i < kills; ++i) {
    const std::chrono::duration<double> after = toLobby * std::uniform_real_distribution(0., 2.5)(random);
    playAndKill(std::chrono::duration_cast<Time::duration>(after));
  }
  playAndKill();
  EXPECT_GT(victories_, 0);
}

}  // namespace
}  // namespace game
