// Files, in the few ways the game uses them. Paths are UTF-8.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace eng {

std::optional<std::string> readFile(const std::string& path);
/// Writes beside the file and renames, so that readers and kills see the old or the new content, never a part.
/// Returns false when that failed.
bool writeFile(const std::string& path, std::string_view bytes);
/// Writes at a place in the file, which is made if it doesn't exist.
bool writeAt(const std::string& path, std::uint64_t offset, std::string_view bytes);
/// Names in a folder, sorted; empty when there is no such folder.
std::vector<std::string> listFolder(const std::string& path);
/// A single name that stays in its folder: no separators, "..", drive letters or control characters.
bool isPlainName(std::string_view name);

/// Digests in lower-case hexadecimal.
std::string md5(std::string_view bytes);
std::optional<std::string> md5OfFile(const std::string& path);
std::string sha256(std::string_view bytes);
/// Raw bytes.
std::string hmacSha1(std::string_view key, std::string_view message);
std::string base64(std::string_view bytes);
/// From the system's secure source.
std::string randomBytes(int count);

}  // namespace eng
