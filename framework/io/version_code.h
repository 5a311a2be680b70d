#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string_view>
#include <vector>

#include "javalib/byte_array_input_stream.h"
#include "javalib/byte_array_output_stream.h"

// This game doesn't use it.
namespace velmo::loom {

class JarInflater;

/// Ties blocks of bytes to the version of the layout that they were written in, which stands in
/// front of them. While a block is being read, `Version` is its own; otherwise the latest.
///
/// One thread at a time, reading blocks one inside another. It must outlive its streams.
class VersionCode {
 public:
  /// `version`: the newest layout that this program knows.
  explicit VersionCode(int32_t version) : Latest(version) {}

  const int32_t Latest;
  int32_t Version() const { return queue_.empty() ? Latest : queue_.back(); }
  operator int32_t() const { return Version(); }  // NOLINT: it stands for its version

  std::unique_ptr<ByteArrayOutputStream> OpenWrite();
  /// Raises for a block from a newer program.
  std::unique_ptr<ByteArrayInputStream> OpenRead(std::span<const uint8_t> data);
  std::unique_ptr<ByteArrayInputStream> OpenRead(Bytes&& data);
  /// Null when the archive has no such file.
  std::unique_ptr<ByteArrayInputStream> OpenRead(const JarInflater& jar, std::u16string_view file);

 private:
  friend class VersionInputStream;
  VersionCode& Push(int32_t version);
  void Pop();

  std::vector<int32_t> queue_;
};

/// A block with its version in front.
class VersionOutputStream : public ByteArrayOutputStream {
 public:
  explicit VersionOutputStream(const VersionCode& version);
};

/// Reads such a block. It looks at the caller's bytes, or keeps those that it is given.
class VersionInputStream : public ByteArrayInputStream {
 public:
  VersionInputStream(std::span<const uint8_t> data, VersionCode& version);
  VersionInputStream(Bytes&& data, VersionCode& version);
  ~VersionInputStream() override { version_.Pop(); }

 private:
  void Begin();

  VersionCode& version_;
};

}  // namespace velmo::loom
