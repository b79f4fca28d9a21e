// The list of content files that the content server publishes and this computer keeps a copy of.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "engine/base/ordered_map.h"

namespace game {

struct FileInFoForUpdate {
  std::int64_t size = 0;
  std::string md5;           ///< 32 lower-case hexadecimal digits
  std::string fatherFolder;  ///< empty: none

  /// Below the update folder, and on the server.
  std::string pathOf(const std::string& name) const {
    return fatherFolder.empty() ? name : fatherFolder + "/" + name;
  }
};

struct VersionFileCfg {
  std::string app_version;    ///< the application that this content belongs to
  std::string files_version;  ///< "yyyy/MM/dd HH:mm:ss"
  eng::OrderedMap<std::string, FileInFoForUpdate> files;

  std::uint64_t Cal_updateSize_Bytes() const;
  float Cal_updateSize_Mb() const { return float(Cal_updateSize_Bytes()) / float(1 << 20); }
  /// Nothing when the text is no version file, or names a file that would leave the update folder or take the
  /// place of its records.
  static std::optional<VersionFileCfg> json2Cfg(const std::string& text);
  std::string text() const;
};

inline constexpr char kFileCfg[] = "FileCfg.json", kUpdateRecordCfg[] = "UpdateRecordCfg.json";

}  // namespace game
