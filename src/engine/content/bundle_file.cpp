/*
 * Packs content into one file and reads packed files or source folders into memory. packBundle
 * writes the index that BundleFile::open parses, so the two must change together. open passes each
 * asset to add, which files it in two maps under lower-case keys for the lookups. Equal stored and
 * full sizes are the only sign that an asset is not compressed.
 */
#include "engine/content/bundle_file.h"

#include <zlib.h>

#include <filesystem>
#include <fstream>
#include <sstream>

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/io/files.h"

namespace eng {

namespace {

constexpr std::string_view kMark = "content bundle 1";

std::string compressed(const std::string& bytes) {
  // compressBound gives the room for the worst case; compress2 replaces `size` with the length it
  // wrote, to which the string is then cut.
  uLongf size = compressBound(uLong(bytes.size()));
  std::string packed(size, '\0');
  compress2(reinterpret_cast<Bytef*>(packed.data()), &size, reinterpret_cast<const Bytef*>(bytes.data()),
            uLong(bytes.size()), Z_BEST_COMPRESSION);
  packed.resize(size);
  // On equal lengths the plain bytes must be kept, because bytes() takes equal sizes to mean
  // uncompressed.
  return packed.size() < bytes.size() ? packed : bytes;
}

bool isSource(const std::filesystem::path& folder) {
  const auto& folders = bundleFolders();
  return std::filesystem::exists(folder / "texts.csv") || std::ranges::any_of(folders, [&](const auto& name) {
           return std::filesystem::exists(folder / name);
         });
}

void addBundles(const std::filesystem::path& folder, const std::string& prefix,
                std::vector<std::string>& to) {
  for (const std::string& name : listFolder(folder.string())) {
    const std::filesystem::path path = folder / name;
    // A file is listed by its name without being opened. A source folder is listed too but not
    // entered, or the folders inside it would be searched for bundles.
    if (!std::filesystem::is_directory(path) || isSource(path))
      to.push_back(prefix + name);
    else
      addBundles(path, prefix + name + '/', to);
  }
}

}  // namespace

const std::vector<std::string>& bundleFolders() {
  static const std::vector<std::string> folders = {"animators", "effects", "files",  "models",   "scenes",
                                                   "sounds",    "sprites", "tables", "templates"};
  return folders;
}

std::vector<std::string> bundlesIn(const std::string& folder) {
  std::vector<std::string> bundles;
  addBundles(folder, "", bundles);
  return bundles;
}

std::string assetFolder(std::string_view path) {
  // Without a slash the whole path is returned, so "texts.csv" counts as its own folder.
  return std::string(path.substr(0, path.find('/')));
}

std::string assetName(std::string_view path) {
  path.remove_prefix(path.rfind('/') + 1);  // 0 without a folder
  // Only the last ending goes: "a.b.json" gives "a.b".
  return std::string(path.substr(0, path.rfind('.')));
}

SourceFiles sourceFiles(const std::string& folder) {
  SourceFiles files;
  for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
    if (!file.is_regular_file()) continue;
    // Keys are relative to the folder and use "/" on every platform. A file that yields no content
    // becomes an empty asset.
    files[file.path().lexically_relative(folder).generic_string()] =
        readFile(file.path().string()).value_or("");
  }
  return files;
}

// The first line holds the mark and the number of assets. A line for each follows with its stored size, full
// size and path, then the stored bytes in the same order.
std::string packBundle(const SourceFiles& files) {
  std::ostringstream index;
  std::string data;
  index << kMark << ' ' << files.size() << '\n';
  for (const auto& [path, bytes] : files) {
    const std::string stored = compressed(bytes);
    index << stored.size() << ' ' << bytes.size() << ' ' << path << '\n';
    data += stored;
  }
  return index.str() + data;
}

std::shared_ptr<BundleFile> BundleFile::open(const std::string& path, std::uint64_t offset) {
  std::error_code failed;
  // Also the test for existence, since it fails for a path that is missing. The time becomes part
  // of the id, which therefore differs once the file has a new write time.
  const auto changed = std::filesystem::last_write_time(path, failed).time_since_epoch().count();
  if (failed) return nullptr;
  const std::string id = path + '@' + std::to_string(offset) + '@' + std::to_string(changed);
  const std::shared_ptr<BundleFile> bundle(new BundleFile(path, id));
  if (std::filesystem::is_directory(path, failed)) {
    for (auto& [name, bytes] : sourceFiles(path)) {
      const std::size_t size = bytes.size();
      // Sources are stored plain with equal sizes, so bytes() returns them as they are.
      bundle->add({name, size, std::move(bytes)});
    }
    return bundle;
  }

  std::ifstream in(path, std::ios::binary);
  in.seekg(std::streamoff(offset));
  std::string mark(kMark.size(), '\0');
  std::size_t count = 0;
  if (!in.read(mark.data(), std::streamsize(mark.size())) || mark != kMark || !(in >> count)) return nullptr;
  std::vector<Asset> assets;
  std::vector<std::size_t> sizes;
  // Testing `in` ends the loop when the index breaks off, however large the count claims to be.
  for (std::size_t i = 0; in && i < count; ++i) {
    Asset& asset = assets.emplace_back();
    in >> sizes.emplace_back() >> asset.size;
    // Takes the blank before the path; getline then reads the rest of the line, so paths may
    // contain blanks.
    in.get();
    std::getline(in, asset.path);
  }
  if (!in) return nullptr;
  if (count == 0) in.get();
  for (std::size_t i = 0; i < count; ++i) {
    assets[i].stored.resize(sizes[i]);
    // The stored bytes follow without separators, so each size decides where the next asset
    // starts. A file that ends early gives no bundle at all.
    if (!in.read(assets[i].stored.data(), std::streamsize(sizes[i]))) return nullptr;
    bundle->add(std::move(assets[i]));
  }
  return bundle;
}

void BundleFile::add(Asset asset) {
  // Folders in between and the ending are left out: "templates/shop/UI_Store.json" is found as
  // "templates/ui_store". Files that share such a key replace each other here, and the last one
  // added wins. This must come before the next line, which moves the asset away.
  named_[lowerCase(assetFolder(asset.path) + '/' + assetName(asset.path))] = asset.path;
  assets_[lowerCase(asset.path)] = std::move(asset);
}

const BundleFile::Asset* BundleFile::find(std::string_view asset) const {
  const auto found = assets_.find(lowerCase(asset));
  return found == assets_.end() ? nullptr : &found->second;
}

std::vector<std::string> BundleFile::names() const {
  std::vector<std::string> names;
  for (const auto& [name, asset] : assets_) names.push_back(name);
  return names;
}

std::string BundleFile::bytes(std::string_view asset) const {
  const Asset* found = find(asset);
  if (!found || found->stored.size() == found->size) return found ? found->stored : "";
  std::string bytes(found->size, '\0');
  // Goes in as the room available and comes back as the length written. A result of another length
  // is treated as damage, and the caller gets the same empty string as for a missing asset.
  uLongf size = uLongf(bytes.size());
  const int result =
      uncompress(reinterpret_cast<Bytef*>(bytes.data()), &size,
                 reinterpret_cast<const Bytef*>(found->stored.data()), uLong(found->stored.size()));
  if (result == Z_OK && size == bytes.size()) return bytes;
  log::error(path_ + ": " + found->path + " is damaged");
  return "";
}

std::vector<std::string> BundleFile::folders() const {
  std::vector<std::string> folders;
  for (const auto& [name, asset] : assets_) folders.push_back(assetFolder(asset.path));
  // The map is ordered by lower-case path, while folders keep their written case, so equal ones
  // need not be neighbours until sorted; unique removes neighbours only.
  std::ranges::sort(folders);
  folders.erase(std::unique(folders.begin(), folders.end()), folders.end());
  return folders;
}

std::vector<std::string> BundleFile::filesIn(std::string_view folder) const {
  std::vector<std::string> files;
  for (const auto& [name, asset] : assets_) {
    // The case of the folder matters here, unlike in fileNamed.
    if (assetFolder(asset.path) == folder) files.push_back(asset.path);
  }
  return files;
}

std::string BundleFile::fileNamed(std::string_view folder, std::string_view name) const {
  // assetName strips folders and ending from `name` just as add did for the key, so
  // "UI_Store.json" and "ui_store" find the same file.
  const auto found = named_.find(lowerCase(std::string(folder) + '/' + assetName(name)));
  return found == named_.end() ? "" : found->second;
}

}  // namespace eng
