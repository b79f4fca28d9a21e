// Content that tests write themselves.
#pragma once

#include <filesystem>
#include <fstream>
#include <string>

#include "engine/content/bundle_file.h"

namespace eng {

/// A folder of bundle sources that lasts as long as this. Paths begin with the bundle's name:
/// "shop/templates/UI_Shop.json".
class Sources {
 public:
  explicit Sources(const SourceFiles& files) {
    std::string path = (std::filesystem::temp_directory_path() / "saltwind-XXXXXX").string();
    folder_ = mkdtemp(path.data());
    for (const auto& [name, text] : files) {
      const std::filesystem::path file = std::filesystem::path(folder_) / name;
      std::filesystem::create_directories(file.parent_path());
      std::ofstream(file) << text;
    }
  }
  ~Sources() { std::filesystem::remove_all(folder_); }
  Sources(const Sources&) = delete;
  Sources& operator=(const Sources&) = delete;

  const std::string& folder() const { return folder_; }

 private:
  std::string folder_;
};

}  // namespace eng
