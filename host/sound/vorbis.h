#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>

namespace host {

/// Decodes an OGG Vorbis file step by step.
class VorbisReader {
 public:
  /// None when the file is missing or no such file.
  static std::unique_ptr<VorbisReader> Open(const std::string& path);
  ~VorbisReader();

  int Channels() const;
  int Rate() const;
  double Seconds() const;

  /// Fills `samples` (channels interleaved) as far as the sound goes and tells how many it filled.
  size_t Read(std::span<int16_t> samples);
  void Rewind();

 private:
  struct File;
  explicit VorbisReader(std::unique_ptr<File> file);
  std::unique_ptr<File> file_;
};

}  // namespace host
