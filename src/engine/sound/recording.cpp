/*
 * Decodes Ogg Vorbis bytes from memory with vorbisfile. Data stands in for a file: its callbacks
 * read, seek and tell within the string, which it refers to and does not copy. If opening fails,
 * isOpen stays false, the length is 0 and read() gives silence. secondsOf() goes without the
 * decoder and takes the length from the page header.
 */
#include "engine/sound/recording.h"

#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <cstdint>
#include <cstdio>
#include <cstring>

namespace eng {

float secondsOf(const std::string& ogg) {
  constexpr std::size_t kSamples = 6;  ///< offset in a page: how many there are up to its end
  const std::size_t page = ogg.rfind("OggS");
  // The first test also makes sure that `page` was found, so the sum cannot wrap around.
  if (!ogg.starts_with("OggS") || page + kSamples + sizeof(std::int64_t) > ogg.size()) return 0;
  std::int64_t samples = 0;
  // Copied because the number may lie unaligned. Ogg stores it with the low byte first, which the
  // machine must share. 88200 samples give 2 seconds.
  std::memcpy(&samples, ogg.data() + page + kSamples, sizeof samples);
  return float(samples) / kSampleRate;
}

// The library keeps `this` for its callbacks, so Data must not change its address. Behind the
// unique_ptr it stays put when a Recording is moved.
struct Recording::Data {
  explicit Data(const std::string& bytes) : ogg(bytes) {
    ov_callbacks access{};
    access.read_func = [](void* to, size_t size, size_t count, void* self) {
      Data& data = *static_cast<Data*>(self);
      // At the end this is 0, which the library takes as the end of the file.
      const std::size_t wanted = std::min(size * count, data.ogg.size() - data.at);
      std::memcpy(to, data.ogg.data() + data.at, wanted);
      data.at += wanted;
      return wanted / size;
    };
    access.seek_func = [](void* self, ogg_int64_t offset, int from) {
      Data& data = *static_cast<Data*>(self);
      const auto size = ogg_int64_t(data.ogg.size());
      const ogg_int64_t to = offset + (from == SEEK_SET ? 0 : from == SEEK_CUR ? ogg_int64_t(data.at) : size);
      // A refused seek leaves `at` alone. It thus never passes the size, and the subtraction in
      // read_func cannot wrap.
      if (to < 0 || to > size) return -1;
      data.at = std::size_t(to);
      return 0;
    };
    access.tell_func = [](void* self) { return long(static_cast<Data*>(self)->at); };
    isOpen = ov_open_callbacks(this, &file, nullptr, 0, access) == 0;
    if (!isOpen) return;
    channels = ov_info(&file, -1)->channels;
    // ov_pcm_total() gives a negative number on failure, which counts as empty.
    length = std::size_t(std::max(ov_pcm_total(&file, -1), ogg_int64_t(0)));
  }
  ~Data() {
    if (isOpen) ov_clear(&file);
  }

  const std::string& ogg;
  std::size_t at = 0;  ///< byte that is read next
  OggVorbis_File file{};
  bool isOpen = false;
  int channels = 0;
  std::size_t length = 0;
};

Recording::Recording(const std::string& ogg) : data_(std::make_unique<Data>(ogg)) {}
Recording::~Recording() = default;
Recording::Recording(Recording&&) noexcept = default;
Recording& Recording::operator=(Recording&&) noexcept = default;

std::size_t Recording::length() const {
  return data_->length;
}

// `count` is in pairs, so `samples` needs room for twice as many floats. The library may deliver
// less than asked, hence the loop.
void Recording::read(float* samples, std::size_t count) {
  while (data_->isOpen && count > 0) {
    float** channels = nullptr;
    int part = 0;
    const long got = ov_read_float(&data_->file, &channels, int(count), &part);
    if (got == OV_HOLE) continue;  // a damaged spot is left out
    if (got <= 0) break;
    // A single channel goes to both sides; of more than two, the first two are used.
    for (long i = 0; i < got; ++i) {
      *samples++ = channels[0][i];
      *samples++ = channels[data_->channels > 1 ? 1 : 0][i];
    }
    count -= std::size_t(got);
  }
  // With 1000 pairs wanted and 300 left, 600 floats are decoded and 1400 zeros follow.
  std::fill_n(samples, 2 * count, 0.f);
}

void Recording::seek(std::size_t sample) {
  if (data_->isOpen) ov_pcm_seek(&data_->file, ogg_int64_t(sample));
}

}  // namespace eng
