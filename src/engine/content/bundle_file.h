// The files that content travels in: an index of names, then the compressed bytes of each asset.
#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/content/assets.h"

namespace eng {

/// By the path inside the bundle, "templates/shop/UI_Store.json".
using SourceFiles = std::map<std::string, std::string>;

SourceFiles sourceFiles(const std::string& folder);
std::string packBundle(const SourceFiles& files);

/// The folders that a bundle can have, besides the file "texts.csv".
const std::vector<std::string>& bundleFolders();
/// Names of all bundles below a folder, such as "com/data": packed files, and sources, which are folders that
/// hold some of the above.
std::vector<std::string> bundlesIn(const std::string& folder);

/// Everything of a bundle in memory, so that the file may change or go while it is open.
class BundleFile final : public Bundle {
 public:
  /// A packed file, or a folder of sources that isn't packed yet. nullptr when it is neither.
  static std::shared_ptr<BundleFile> open(const std::string& path, std::uint64_t offset = 0);
  static std::shared_ptr<BundleFile> empty() { return std::shared_ptr<BundleFile>(new BundleFile("", "")); }

  bool has(std::string_view asset) const override { return find(asset) != nullptr; }
  std::vector<std::string> names() const override;
  std::string bytes(std::string_view asset) const override;

  const std::string& path() const { return path_; }
  /// The same for a file that is opened again unchanged.
  const std::string& id() const { return id_; }
  /// The first steps of all paths, each once.
  std::vector<std::string> folders() const;
  /// Paths of all files in one of the bundle's folders, as they were written: "templates" has all templates.
  std::vector<std::string> filesIn(std::string_view folder) const;
  /// The file of such a folder whose name is `name` in any case, whatever their endings. Empty when there is
  /// none.
  std::string fileNamed(std::string_view folder, std::string_view name) const;

 private:
  struct Asset {
    std::string path;
    std::size_t size;
    std::string stored;  ///< compressed when it is shorter than `size`
  };
  BundleFile(std::string path, std::string id) : path_(std::move(path)), id_(std::move(id)) {}
  const Asset* find(std::string_view asset) const;
  void add(Asset asset);

  std::string path_;
  std::string id_;
  std::map<std::string, Asset> assets_;       ///< by lower-case path
  std::map<std::string, std::string> named_;  ///< by "folder/name" in lower case, the path as it was written
};

/// The folder of "templates/shop/UI_Store.json" is "templates", its name is "UI_Store".
std::string assetFolder(std::string_view path);
std::string assetName(std::string_view path);

}  // namespace eng
