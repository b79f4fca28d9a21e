// Digests, signatures and secure chance.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace eng {

// In lower-case hexadecimal
std::string md5(std::string_view bytes);
/// Nothing when the file can't be read.
std::optional<std::string> md5OfFile(const std::string& path);
std::string sha256(std::string_view bytes);

/// Raw bytes.
std::string hmacSha1(std::string_view key, std::string_view message);
/// Raw bytes from the system's secure source.
std::string randomBytes(int count);

/// Raw bytes. Slow on purpose, so that a stolen file doesn't give the passwords away.
std::string passwordHash(std::string_view password, std::string_view salt);

std::string base64(std::string_view bytes);
/// Nothing when the text is no base64.
std::optional<std::string> fromBase64(std::string_view text);

}  // namespace eng
