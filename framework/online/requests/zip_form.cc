/*
 * Packs a save only where that makes it smaller, and tells both forms apart by three leading
 * bytes.
 */
#include "framework/online/requests/zip_form.h"

#include <algorithm>
#include <array>

#include "framework/io/codecs/compressor.h"

namespace velmo::loom {
namespace {

constexpr std::array<uint8_t, 3> kMark{'Z', 'I', 'P'};

}  // namespace

Bytes ZipForm::Compress(std::span<const uint8_t> data, bool verify) {
  Bytes packed = Compressor::Compress(data);
  if (packed.size() >= data.size() ||
      (verify && !std::ranges::equal(Compressor::Expand(packed), data))) {
    return {data.begin(), data.end()};
  }
  packed.insert(packed.begin(), kMark.begin(), kMark.end());
  return packed;
}

Bytes ZipForm::Expand(std::span<const uint8_t> data) {
  // The size is tested first because first<3>() needs three bytes; data of just the mark comes
  // back unchanged.
  if (data.size() > kMark.size() && std::ranges::equal(data.first<kMark.size()>(), kMark)) {
    return Compressor::Expand(data.subspan(kMark.size()));
  }
  return {data.begin(), data.end()};
}

}  // namespace velmo::loom
