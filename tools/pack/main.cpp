// Checks the sources of all bundles and packs each into one file.
//
//   pack SOURCES BUNDLES      for example: pack assets/bundles build/dev/bundles
//
//   --publish FOLDER          makes or renews a folder that any web server can serve; games whose settings
//                             name its address offer the new content to their players
//
// With any mistake nothing is packed and the exit code is 1.
#include <cstdio>
#include <filesystem>

#include "content/update/publishing.h"
#include "engine/content/bundle_file.h"
#include "engine/content/check.h"
#include "engine/io/files.h"
#include "engine/scene/world.h"
#include "game_version.h"

namespace {

namespace fs = std::filesystem;

bool check(const std::string& sources) {
  const std::vector<eng::Problem> mistakes = eng::checkBundles(sources);
  for (const eng::Problem& mistake : mistakes) std::fprintf(stderr, "%s\n", mistake.text().c_str());
  if (!mistakes.empty()) std::fprintf(stderr, "%zu mistakes in the game's content\n", mistakes.size());
  return mistakes.empty();
}

/// Packed bundles whose sources have gone. Throws when the folder holds anything else, as it was named by
/// mistake then.
std::vector<fs::path> oldBundles(const std::string& target, const std::vector<std::string>& names) {
  std::vector<fs::path> old;
  std::error_code isNew;
  for (const auto& entry : fs::recursive_directory_iterator(target, isNew)) {
    const std::string name = entry.path().lexically_relative(target).generic_string();
    if (!entry.is_regular_file() || name == game::kFileCfg || std::ranges::count(names, name) > 0) continue;
    const bool isHalf = name.ends_with(".new");  // left by a kill
    if (!isHalf && !eng::BundleFile::open(entry.path().string()))
      throw std::runtime_error(entry.path().string() +
                               " is no bundle: pack into a folder that holds nothing else");
    old.push_back(entry.path());
  }
  return old;
}

void packAll(const std::string& sources, const std::string& target) {
  const std::vector<std::string> names = eng::bundlesIn(sources);
  if (names.empty()) throw std::runtime_error("there are no bundles in " + sources);
  const std::vector<fs::path> old = oldBundles(target, names);
  for (const std::string& name : names) {
    const std::string file = (fs::path(target) / name).string();
    const std::string packed = eng::packBundle(eng::sourceFiles((fs::path(sources) / name).string()));
    if (eng::readFile(file) != packed) eng::writeFile(file, packed);
  }
  for (const fs::path& file : old) fs::remove(file);
}

/// The time of the last commit of the sources, so that every computer that packs the same content gives it
/// the same version. Of what isn't committed: when it was last changed.
eng::DateTime dateOf(const std::string& sources) {
  setenv("SOURCES", sources.c_str(), 1);
  const std::unique_ptr<FILE, int (*)(FILE*)> git(
      popen("cd \"$SOURCES\" && [ -z \"$(git status --porcelain . 2>&1)\" ] && git log -1 --format=%ct .",
            "r"),
      pclose);
  long long seconds = 0;
  if (!git || std::fscanf(git.get(), "%lld", &seconds) != 1) {
    for (const auto& entry : fs::recursive_directory_iterator(sources)) {
      const auto changed = std::chrono::file_clock::to_sys(entry.last_write_time()).time_since_epoch();
      seconds =
          std::max<long long>(seconds, std::chrono::duration_cast<std::chrono::seconds>(changed).count());
    }
  }
  return eng::DateTime::of({1970, 1, 1, 0, 0, 0}).plusSeconds(double(seconds));
}

}  // namespace

int main(int count, char** arguments) {
  const bool publishes = count == 5 && std::string(arguments[3]) == "--publish";
  if (count != 3 && !publishes) {
    std::fprintf(stderr, "usage: pack SOURCES BUNDLES [--publish FOLDER]\n");
    return 2;
  }
  try {
    const eng::World world;
    if (!check(arguments[1])) return 1;
    packAll(arguments[1], arguments[2]);
    std::string date = dateOf(arguments[1]).text();
    std::ranges::replace(date, '-', '/');
    const game::VersionFileCfg list = game::listBundles(arguments[2], game::kContentVersion, date);
    if (publishes) game::publishBundles(arguments[2], list, arguments[4]);
    return 0;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}
