/*
 * Turns a folder of packed bundles into a list of sizes and digests, then copies both to the
 * folder for the servers. The list from one call is what the other copies by, so the bundles must
 * stay unchanged in between.
 */
#include "content/update/publishing.h"

#include <stdexcept>

#include "engine/content/bundle_file.h"
#include "engine/io/digests.h"
#include "engine/io/files.h"

namespace game {

VersionFileCfg listBundles(const std::string& bundles, const std::string& applicationVersion,
                           const std::string& date) {
  VersionFileCfg list{applicationVersion, date, {}};
  for (const std::string& path : eng::bundlesIn(bundles)) {
    if (path == kFileCfg) continue;
    const std::size_t slash = path.rfind('/');
    // "maps/desert" gives the folder "maps" and the name "desert". Without a slash, npos + 1 wraps
    // to 0 and the whole path is the name.
    const std::string name = path.substr(slash + 1), folder = slash == path.npos ? "" : path.substr(0, slash);
    const std::string bytes = eng::readFile(bundles + '/' + path).value_or("");
    if (const FileInFoForUpdate* const other = list.files.find(name))
      throw std::runtime_error(path + " and " + other->pathOf(name) + " need different names");
    list.files[name] = {std::int64_t(bytes.size()), eng::md5(bytes), folder};
  }
  const std::string file = bundles + '/' + kFileCfg;
  const std::string before = eng::readFile(file).value_or("");
  if (const auto old = before.empty() ? std::nullopt : VersionFileCfg::json2Cfg(before)) {
    // Compares the lists as if both had the old version. If nothing else differs, the old list is
    // returned and its file stays untouched, so players have no update to fetch.
    VersionFileCfg same = list;
    same.files_version = old->files_version;
    if (same.text() == old->text()) return *old;
  }
  if (!eng::writeFile(file, list.text())) throw std::runtime_error(file + " can't be written");
  return list;
}

void publishBundles(const std::string& bundles, const VersionFileCfg& list, const std::string& folder) {
  const auto write = [&](const std::string& path, const std::string& bytes) {
    const std::string file = folder + "/Android/" + path;
    // Files with the same content are not written again.
    if (eng::readFile(file) != bytes && !eng::writeFile(file, bytes))
      throw std::runtime_error(file + " can't be written");
  };
  for (const auto& [name, file] : list.files)
    write(file.pathOf(name), eng::readFile(bundles + '/' + file.pathOf(name)).value_or(""));
  // Comes last, so that a game never reads of bundles that aren't there yet.
  write(kFileCfg, list.text());
}

}  // namespace game
