// Makes the folder that players' games update themselves from.
#pragma once

#include <string>

#include "content/update/version_file.h"

namespace game {

/// Lists the packed bundles of a folder, with digests, and keeps the list beside them. The list's version, a
/// time in UTC, only changes when a bundle did. Throws std::runtime_error when two bundles of different
/// folders share their name, which updates can't tell apart.
VersionFileCfg listBundles(const std::string& bundles, const std::string& applicationVersion,
                           const std::string& date);

/// Copies listed bundles, and last the list, to where content servers have them: "<folder>/Android/". Throws
/// std::runtime_error when that fails.
void publishBundles(const std::string& bundles, const VersionFileCfg& list, const std::string& folder);

}  // namespace game
