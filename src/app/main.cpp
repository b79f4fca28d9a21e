// The program: a window to play in, or a script that plays without one.
#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <iostream>
#include <nlohmann/json.hpp>

#include "app/log_file.h"
#include "app/options.h"
#include "app/sample_battle.h"
#include "app/script/script_player.h"
#include "app/window_loop.h"
#include "engine/base/state_part.h"
#include "engine/io/digests.h"
#include "engine/io/files.h"
#include "engine/io/stores.h"

namespace game {
namespace {

constexpr int kTimeZone = -5 * 60;  ///< minutes, of headless runs: local time isn't that of the game service

/// Where a player's settings are kept when nothing else was said.
std::string userFolder() {
  // A variable that is set but empty counts as unset. Without HOME too, the folder lies below the
  // current directory.
  const char* const data = std::getenv("XDG_DATA_HOME");
  if (data && *data) return std::string(data) + "/saltwind";
  const char* home = std::getenv("HOME");
  return std::string(home ? home : ".") + "/.local/share/saltwind";
}

// A headless run without --data gets an empty folder, for which run opens no log. Its seed is 1
// unless one was given, so that runs can be repeated; a windowed game takes the clock's count
// instead.
WorldSettings settingsFrom(const Options& options) {
  // The link leads to the running program itself, so the bundles beside it are found from whatever
  // directory it was started.
  const auto program = std::filesystem::read_symlink("/proc/self/exe");
  const auto anySeed = std::uint64_t(std::chrono::system_clock::now().time_since_epoch().count());
  return {.dataFolder = options.data.empty() && !options.headless ? userFolder() : options.data,
          .bundleFolders = {program.parent_path() / "bundles"},
          .seed = options.seed.value_or(options.headless ? 1 : anySeed),
          .headless = options.headless};
}

/// Plays each line as it comes from the standard input, and goes on after one that can't be done.
void playTypedLines(ScriptPlayer& player) {
  // Each line is a script of its own to play, so an error is reported as "input:1:" however many
  // lines came before. std::endl flushes, so whoever drives the program through a pipe gets each
  // answer at once.
  for (std::string line; std::getline(std::cin, line);) {
    try {
      player.play(line, "input");
      std::cout << "done: " << line << std::endl;
    } catch (const std::exception& error) {
      std::cout << error.what() << std::endl;
    }
  }
}

void playScript(ScriptPlayer& player, const std::string& file) {
  if (file == "-") return playTypedLines(player);
  const auto script = readFile(file);
  if (!script) throw std::runtime_error(file + " can't be read");
  player.play(*script, file);
  // A short digest of the whole state at the end: two runs with the same seed and script can be
  // compared by this one line.
  std::cout << "state " << sha256(describeState().dump()).substr(0, 16) << "\n";
}

// A level goes before a scene: enterSampleBattle starts from the login scene itself, and
// options.scene is then not used.
void enter(ScriptPlayer& player, const Options& options) {
  if (options.level.empty()) {
    player.enter(options.scene);
  } else {
    enterSampleBattle(player, options.level);
  }
}

/// Without these files there is no picture, and no text in the player's language.
void requireTitle(World& world, const Window& window) {
  for (const std::string file : {"resources", "scene/login"}) {
    if (world.assets().openByName(file)) continue;
    const std::string reason = "The game's file " + file + " is damaged or missing. Install the game again";
    window.tell(reason);
    throw std::runtime_error(reason);
  }
}

/// What the player has changed is saved. Some of it waits for the answer to what was sent before.
void leave(World& world) {
  constexpr int kAnswers = 5;
  // Each round is one frame, in which answers can arrive, followed by a pause; what had to wait
  // for an answer gets its turn in a later round.
  for (int i = 0; i < kAnswers; ++i) {
    world.frame();
    world.setPaused(true);
  }
}

void run(const Options& options) {
  const WorldSettings settings = settingsFrom(options);
  std::optional<LogFile> log;
  // Opened before the world is made, so that lines logged while it is being built are kept too;
  // being declared earlier, the log also outlives the world.
  if (!settings.dataFolder.empty()) log.emplace(settings.dataFolder);
  World world(settings);
  std::unique_ptr<View> view;
  // Has to be set before the View is made, as SDL picks its video driver when it starts up. A
  // headless run gets a View only for taking pictures.
  if (options.headless) setenv("SDL_VIDEODRIVER", "offscreen", 1);
  if (!options.headless || !options.shots.empty()) {
    view = std::make_unique<View>(
        world, ViewSettings{.title = "Saltwind", .width = options.width, .height = options.height});
  }
  ScriptPlayer player;
  if (!options.shots.empty()) {
    // The view exists whenever this is called, since asking for shots is one of the two reasons
    // for making it. Without --shots the function stays unset and the command "shot" does nothing.
    player.takePicture = [&](const std::string& name) {
      std::filesystem::create_directories(options.shots);
      const std::string file = options.shots + "/" + name + ".png";
      if (!view->savePicture(file)) throw std::runtime_error(file + " can't be written");
    };
  }

  if (options.headless) {
    DateTime start = DateTime::of({2024, 1, 1, 12, 0, 0});
    if (!options.date.empty() && !DateTime::parse(options.date + " 12:00:00", start))
      throw std::runtime_error("--date needs a day, such as 2024-01-03");
    // The clock is set before the first scene loads, so that nothing in the run depends on the
    // real day or time zone.
    world.clock.setWallClock(start);
    world.clock.setTimeZone(kTimeZone);
    enter(player, options);
    playScript(player, options.script);
    return leave(world);
  }
  if (!view->window().isVisible())
    throw std::runtime_error("there is no display that can be opened; see ./play --help");
  requireTitle(world, view->window());
  // The remembered place of the window gives way to a size asked for on the command line.
  if (!options.hasSize) view->window().setPlace(world.stores().preferences.get(kWindowPlace, ""));
  WindowLoop loop(world, *view);
  // Set before enter, which already runs frames while it waits for the scene. From here on each
  // frame of a script is one of the window's loop, so Closed can come out of the middle of a
  // script.
  player.runFrame = [&] { loop.frame(); };
  try {
    enter(player, options);
    view->setIcon("hero_mara");
    if (!options.script.empty()) playScript(player, options.script);
    loop.play();
  } catch (WindowLoop::Closed) {
    // Saves first, then passes the exception on to main, which takes it for a normal end.
    leave(world);
    throw;
  }
}

}  // namespace
}  // namespace game

int main(int count, char** words) {
  try {
    // The first word is the program's own name and is left out.
    const game::Options options = game::readOptions({words + 1, std::size_t(count - 1)});
    if (options.help) {
      std::cout << game::kUsage;
    } else {
      game::run(options);
    }
    return 0;
  } catch (game::WindowLoop::Closed) {
    return 0;
  } catch (const std::exception& error) {
    std::cerr << error.what() << "\n";
    return 1;
  }
}
