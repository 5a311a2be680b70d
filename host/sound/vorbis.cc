/*
 * Reads OGG Vorbis through libvorbisfile as 16-bit samples, going on from wherever the last read
 * or rewind left the position.
 */
#include "host/sound/vorbis.h"

#include <vorbis/vorbisfile.h>

namespace host {

struct VorbisReader::File {
  OggVorbis_File vorbis{};
  // Also closes the file that `ov_fopen` opened.
  ~File() { ov_clear(&vorbis); }
};

VorbisReader::VorbisReader(std::unique_ptr<File> file) : file_(std::move(file)) {}
VorbisReader::~VorbisReader() = default;

std::unique_ptr<VorbisReader> VorbisReader::Open(const std::string& path) {
  auto file = std::make_unique<File>();
  if (ov_fopen(path.c_str(), &file->vorbis) != 0) return nullptr;
  const int channels = ov_info(&file->vorbis, -1)->channels;
  if (channels < 1 || channels > 2) return nullptr;
  return std::unique_ptr<VorbisReader>(new VorbisReader(std::move(file)));
}

int VorbisReader::Channels() const {
  return ov_info(&file_->vorbis, -1)->channels;
}
int VorbisReader::Rate() const {
  return static_cast<int>(ov_info(&file_->vorbis, -1)->rate);
}
double VorbisReader::Seconds() const {
  return ov_time_total(&file_->vorbis, -1);
}
void VorbisReader::Rewind() {
  ov_pcm_seek(&file_->vorbis, 0);
}

size_t VorbisReader::Read(std::span<int16_t> samples) {
  size_t filled = 0;
  while (filled < samples.size()) {
    int section = 0;
    // One call may decode far less than asked for, hence the loop. It counts bytes, the span
    // counts samples: 4096 bytes are 2048 samples, or 1024 moments of stereo.
    const long bytes = ov_read(&file_->vorbis, reinterpret_cast<char*>(&samples[filled]),
                               static_cast<int>((samples.size() - filled) * sizeof(int16_t)), 0,
                               sizeof(int16_t), 1, &section);
    // A gap in the data is skipped and decoding goes on behind it; other errors end the reading
    // just as the end of the sound does.
    if (bytes == OV_HOLE) continue;
    if (bytes <= 0) break;
    filled += static_cast<size_t>(bytes) / sizeof(int16_t);
  }
  return filled;
}

}  // namespace host
