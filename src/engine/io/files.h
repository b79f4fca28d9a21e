// Files, in the few ways the game uses them. Paths are UTF-8.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace eng {

/// Nothing when it can't be read.
std::optional<std::string> readFile(const std::string& path);
/// Writes beside the file and renames, so that readers, kills and power cuts see the old or the new content,
/// never a part. Waits for the disk. Makes missing folders. Returns false when that failed.
bool writeFile(const std::string& path, std::string_view bytes, unsigned permissions = 0644);
/// Writes at a place in the file, which is made if it doesn't exist.
bool writeAt(const std::string& path, std::uint64_t offset, std::string_view bytes,
             unsigned permissions = 0644);
/// Names in a folder, sorted; empty when there is no such folder.
std::vector<std::string> listFolder(const std::string& path);
/// A single name that stays in its folder: no separators, "..", drive letters or control characters.
bool isPlainName(std::string_view name);

}  // namespace eng
