/*
 * Reads, writes and lists files, and reports failure mostly by the result. writeFile replaces a
 * file as a whole: it fills a new one beside it, waits for the disk and then renames it, so a
 * crash leaves the old or the new content under the name. writeAt changes bytes in place and gives
 * no such promise. Both first make the folders that are lacking.
 */
#include "engine/io/files.h"

#include <fcntl.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

namespace eng {
namespace {

// Owns an open file and closes it at the end of its scope. It can't be copied, as both copies
// would close the same number. When opening fails the number is negative, and write and sync
// return false.
class Descriptor {
 public:
  Descriptor(const std::string& path, int flags, unsigned permissions = 0)
      : number_(::open(path.c_str(), flags | O_CLOEXEC, permissions)) {}
  ~Descriptor() {
    if (number_ >= 0) ::close(number_);
  }
  Descriptor(const Descriptor&) = delete;
  Descriptor& operator=(const Descriptor&) = delete;

  bool write(std::uint64_t offset, std::string_view bytes) const {
    while (!bytes.empty()) {
      const ssize_t written = ::pwrite(number_, bytes.data(), bytes.size(), off_t(offset));
      // A signal came before anything was written, so the same bytes are tried again.
      if (written < 0 && errno == EINTR) continue;
      if (written <= 0) return false;
      // pwrite may take only some of the bytes. The rest follows at the moved offset.
      bytes.remove_prefix(std::size_t(written));
      offset += std::uint64_t(written);
    }
    // Without bytes the loop never runs, so this tells whether the file could be opened.
    return number_ >= 0;
  }
  /// Waits until everything is on the disk.
  bool sync() const { return ::fsync(number_) == 0; }

 private:
  int number_;
};

std::string makeFolderOf(const std::string& path) {
  const std::filesystem::path folder = std::filesystem::path(path).parent_path();
  std::error_code ignored;  // the file can't be opened then
  std::filesystem::create_directories(folder, ignored);
  // A bare file name has no folder part, but writeFile needs one that it can open.
  return folder.empty() ? "." : folder.string();
}

}  // namespace

std::optional<std::string> readFile(const std::string& path) {
  // Opened at its end, so that tellg gives the size, or -1 when opening failed.
  std::ifstream file(path, std::ios::binary | std::ios::ate);
  const std::streamoff size = file.tellg();
  if (size < 0 || std::filesystem::is_directory(path)) return {};
  std::string bytes(std::size_t(size), '\0');
  file.seekg(0);
  if (!file.read(bytes.data(), size)) return {};
  return bytes;
}

bool writeFile(const std::string& path, std::string_view bytes, unsigned permissions) {
  const std::string folder = makeFolderOf(path);
  const std::string beside = path + ".new";
  ::unlink(beside.c_str());  // left by a kill
  {
    // O_EXCL insists on a new file, as permissions apply only to one that open creates. The block
    // closes it before the rename.
    const Descriptor file(beside, O_WRONLY | O_CREAT | O_EXCL, permissions);
    if (!file.write(0, bytes) || !file.sync()) {
      ::unlink(beside.c_str());  // a full disk needs the room
      return false;
    }
  }
  // The folder is synced too, since the new name is stored there. If only that fails, the result
  // is false though the file has been replaced.
  return std::rename(beside.c_str(), path.c_str()) == 0 && Descriptor(folder, O_RDONLY | O_DIRECTORY).sync();
}

bool writeAt(const std::string& path, std::uint64_t offset, std::string_view bytes, unsigned permissions) {
  makeFolderOf(path);
  // Without O_TRUNC the other bytes stay as they are. Writing past the end leaves a gap that reads
  // as zeros.
  return Descriptor(path, O_WRONLY | O_CREAT, permissions).write(offset, bytes);
}

std::vector<std::string> listFolder(const std::string& path) {
  std::vector<std::string> names;
  std::error_code none;
  // With an error code the iterator doesn't throw here: a folder that can't be opened gives an
  // empty list.
  for (const auto& entry : std::filesystem::directory_iterator(path, none)) {
    names.push_back(entry.path().filename().string());
  }
  // The system lists entries in no particular order.
  std::sort(names.begin(), names.end());
  return names;
}

bool isPlainName(std::string_view name) {
  return !name.empty() && name != "." && name != ".." &&
         std::none_of(name.begin(), name.end(), [](char letter) {
           return letter == '/' || letter == '\\' || letter == ':' ||
                  static_cast<unsigned char>(letter) < ' ' || letter == 127;
         });
}

}  // namespace eng
