/*
 * Combines bytes with one key byte, either for a whole file in memory or piece by piece through a
 * stream.
 */
#include "content/manifest/encrypt_sys.h"

#include <stdexcept>

#include "engine/io/files.h"

namespace game {

void EncryptSys::decrypt(std::string& bytes) {
  for (char& byte : bytes) byte = char(std::uint8_t(byte) ^ KEY);
}

std::string EncryptSys::LoadFile(const std::string& file) {
  auto bytes = eng::readFile(file);
  if (!bytes) throw std::runtime_error(file + " can't be read");
  decrypt(*bytes);
  return *bytes;
}

void EncryptSys::Encypt(const std::string& file) {
  // The whole file is read before writing begins, so a failed read throws with nothing touched.
  if (!eng::writeFile(file, LoadFile(file))) throw std::runtime_error(file + " can't be written");
}

int JStream::Read(char* buffer, int offset, int count) {
  file_.read(buffer + offset, count);
  // A read near the end brings fewer bytes than asked; only those are transformed.
  const int came = int(file_.gcount());
  for (int i = offset; i < offset + came; ++i) buffer[i] = char(std::uint8_t(buffer[i]) ^ EncryptSys::KEY);
  return came;
}

void JStream::Write(const char* buffer, int offset, int count) {
  // Works on a copy, so the caller's buffer keeps its plain bytes.
  std::string bytes(buffer + offset, std::size_t(count));
  EncryptSys::decrypt(bytes);
  file_.write(bytes.data(), count);
}

}  // namespace game
