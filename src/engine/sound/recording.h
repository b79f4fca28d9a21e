// Reads recorded music piece by piece.
#pragma once

#include <cstddef>
#include <memory>
#include <string>

namespace eng {

inline constexpr int kSampleRate = 44100;

/// How long an Ogg Vorbis file at kSampleRate plays, in seconds. Only looks at its last page, as content is
/// loaded more often than heard. 0 when the bytes are no such file.
float secondsOf(const std::string& ogg);

class Recording {
 public:
  /// An Ogg Vorbis file at 44.1 kHz. The bytes must live as long as this does.
  explicit Recording(const std::string& ogg);
  ~Recording();
  Recording(Recording&&) noexcept;
  Recording& operator=(Recording&&) noexcept;

  /// 0 when the bytes are no such file.
  std::size_t length() const;  ///< in samples

  /// The next samples, left and right in turn; silence behind the end.
  void read(float* samples, std::size_t count);
  void seek(std::size_t sample);

 private:
  struct Data;
  std::unique_ptr<Data> data_;
};

}  // namespace eng
