// All that is loaded from bundles: made once, then shared for as long as the world lives.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/content/assets.h"
#include "engine/content/bundle_file.h"
#include "engine/content/kind.h"
#include "engine/content/problem.h"
#include "engine/content/texts.h"

namespace eng {

/// Where mistakes go, and who looks closer at every field that was read. The packer has its own.
struct Judge {
  Report report = logProblem;
  std::function<void(const Field&, const Json& value, Reader&)> inspect = [](auto&&...) {};
};

class Library final : public Assets {
 public:
  explicit Library(const std::vector<std::string>& bundleFolders, Judge judge = {});

  std::shared_ptr<Bundle> open(const std::string& file, std::uint64_t offset) override;
  void openLater(const std::string& file, std::uint64_t offset, const Ref<Entity>& owner,
                 std::function<void(std::shared_ptr<Bundle>)> opened) override;
  std::shared_ptr<Bundle> openByName(const std::string& name) override;
  void frame() override;

  Ref<Object> objectTemplate(Bundle& bundle, std::string_view name) override;
  bool makeScene(std::string_view name, std::vector<Ref<Object>>& roots) override;
  Bundle& resources() override { return *resources_; }
  Texts& texts() override { return texts_; }
  /// From now on bundles come from these folders, and texts are read again. What was loaded stays as it is.
  void setFolders(std::vector<std::string> bundleFolders);

  /// What a file of a bundle means by a name: an asset of that bundle, of "resources", of another open one,
  /// or of any.
  std::shared_ptr<const void> assetFor(const BundleFile& user, AssetType type, std::string_view name);
  /// What to tell when assetFor finds nothing, with the nearest name.
  std::string missing(AssetType type, std::string_view name);
  /// Templates come from the same bundle or "resources".
  Ref<Object> templateFor(const BundleFile& user, std::string_view name);
  std::vector<std::string> templateNames(const BundleFile& user) const;
  const Judge& judge() const { return judge_; }
  /// For checks: whatever is wrong in a bundle comes to light.
  void loadAll(Bundle& bundle);

 protected:
  /// A model that "resources" lacks may come from any bundle: heroes bring their own.
  std::shared_ptr<const void> asset(Bundle& bundle, AssetType type, std::string_view name) override;

 private:
  struct Opening {
    std::string file;
    std::uint64_t offset;
    Ref<Entity> owner;
    std::function<void(std::shared_ptr<Bundle>)> opened;
    int framesLeft;
  };
  using Shelf = std::map<std::string, std::shared_ptr<const void>>;  ///< by name in lower case

  /// Open bundles in the order in which the files of one of them look for names.
  std::vector<std::shared_ptr<BundleFile>> searchedFor(const BundleFile& user);
  /// All bundles of the world's settings, open or not.
  const std::vector<std::shared_ptr<BundleFile>>& allBundles();
  std::shared_ptr<const void> assetIn(const BundleFile& bundle, AssetType type, std::string_view name);
  Shelf& shelfOf(const BundleFile& bundle, AssetType type);
  void loadRecords(const BundleFile& bundle, AssetType type, Shelf& to);
  bool makeScene(const BundleFile& bundle, std::string_view name, std::vector<Ref<Object>>& roots);
  std::shared_ptr<const void> loadTable(const BundleFile& bundle, const std::string& file);

  std::vector<std::string> bundleFolders_;
  Judge judge_;
  std::shared_ptr<BundleFile> resources_;
  Texts texts_;  ///< of the resources
  std::vector<std::weak_ptr<BundleFile>> open_;
  std::vector<std::shared_ptr<BundleFile>> all_;  ///< once somebody needed them
  std::vector<Opening> openings_;
  std::unordered_map<std::string, Shelf> shelves_;          ///< by bundle and type
  std::unordered_map<std::string, Ref<Object>> templates_;  ///< by bundle and name
};

}  // namespace eng
