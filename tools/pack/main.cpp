// Checks the sources of all bundles and packs each into one file.
//
//   pack SOURCES BUNDLES      for example: pack assets/bundles build/dev/bundles
//
// With any mistake nothing is packed and the exit code is 1.
#include <cstdio>
#include <filesystem>

#include "engine/content/bundle_file.h"
#include "engine/content/check.h"
#include "engine/io/files.h"
#include "engine/scene/world.h"

namespace {

namespace fs = std::filesystem;

/// Prints the mistakes and keeps the notes in a file. Returns how many mistakes there are.
int tell(const std::vector<eng::Problem>& problems, const std::string& notesFile) {
  int mistakes = 0;
  std::string notes;
  for (const eng::Problem& problem : problems) {
    if (problem.isNote)
      notes += problem.text() + '\n';
    else
      mistakes += std::fprintf(stderr, "%s\n", problem.text().c_str()) > 0;
  }
  eng::writeFile(notesFile, notes);
  if (mistakes) std::fprintf(stderr, "%d mistakes in the game's content\n", mistakes);
  return mistakes;
}

void packAll(const std::string& sources, const std::string& target) {
  std::vector<fs::path> made;
  for (const std::string& name : eng::bundlesIn(sources)) {
    const fs::path file = made.emplace_back(fs::path(target) / name);
    const std::string packed = eng::packBundle(eng::sourceFiles((fs::path(sources) / name).string()));
    if (eng::readFile(file.string()) != packed) eng::writeFile(file.string(), packed);
  }
  std::vector<fs::path> old;
  for (const auto& entry : fs::recursive_directory_iterator(target)) {
    if (entry.is_regular_file() && std::ranges::find(made, entry.path()) == made.end())
      old.push_back(entry.path());
  }
  for (const fs::path& file : old) fs::remove(file);
}

}  // namespace

int main(int count, char** arguments) {
  if (count != 3) {
    std::fprintf(stderr, "usage: pack SOURCES BUNDLES\n");
    return 2;
  }
  const std::string sources = arguments[1], target = arguments[2];
  const eng::World world;
  if (tell(eng::checkBundles(sources), target + "_notes.txt") > 0) return 1;
  packAll(sources, target);
  return 0;
}
