// Bundles that are stored scrambled, so that they are no plain bundles on the disk. This hides nothing from
// anybody who looks at this code: it is no encryption.
#pragma once

#include <cstdint>
#include <fstream>
#include <string>

namespace game {

/// Each byte is combined with one key byte; doing it twice gives the first bytes back.
struct EncryptSys {
  static constexpr std::uint8_t KEY = 0x5A;  ///< the same for who packs the content and who reads it

  static void decrypt(std::string& bytes);
  /// The whole file, transformed. Throws when it can't be read.
  static std::string LoadFile(const std::string& file);
  /// Rewrites the file transformed. When that fails it throws and the file stays as it was.
  static void Encypt(const std::string& file);
};

/// A file whose bytes are transformed on their way in and out. The caller's other bytes are left alone.
class JStream {
 public:
  JStream(const std::string& path, std::ios::openmode mode) : file_(path, mode | std::ios::binary) {}
  bool isOpen() const { return file_.is_open(); }
  /// Returns how many bytes came.
  int Read(char* buffer, int offset, int count);
  void Write(const char* buffer, int offset, int count);

 private:
  std::fstream file_;
};

}  // namespace game
