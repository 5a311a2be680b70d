#include <benchmark/benchmark.h>
#include <zlib.h>

#include <cstring>
#include <random>

#include "bench/ratio.h"
#include "framework/io/compressor.h"
#include "framework/io/crc64.h"
#include "framework/io/encode_util.h"
#include "framework/io/encrypter.h"

namespace velmo::loom {
namespace {

constexpr int ROUNDS = 1000;
constexpr size_t SAVE_SIZE = 130 * 1000;

/// What a game save holds: mostly small numbers of four bytes, now and then a name.
Bytes MakeSave(size_t size) {
  std::mt19937 random(7);
  Bytes save;
  save.reserve(size + 32);
  while (save.size() < size) {
    const uint32_t kind = random() % 16;
    if (kind == 0) {
      for (uint32_t i = random() % 12; i > 0; --i) {
        save.insert(save.end(), {0xE3, 0x82, static_cast<uint8_t>(0x80 + random() % 64)});
      }
      continue;
    }
    const uint32_t limit = kind < 9 ? 4 : kind < 14 ? 200 : 100000;
    const auto number = EncodeUtil::IntToByteAry(static_cast<int32_t>(random() % limit), true);
    save.insert(save.end(), number.begin(), number.end());
  }
  save.resize(size);
  return save;
}

void Checksum(benchmark::State& state) {
  const Bytes data = MakeSave(1 << 20);
  CompareWith(
      state, 2, [&] { benchmark::DoNotOptimize(CRC64::GetValue(data)); },
      [&] { benchmark::DoNotOptimize(crc32(0, data.data(), static_cast<uInt>(data.size()))); });
}
BENCHMARK(Checksum)->Iterations(ROUNDS);

void Cipher(benchmark::State& state) {
  Bytes data = MakeSave(SAVE_SIZE);
  Bytes copy(data.size());
  const Bytes key(44, 0x5A);
  CompareWith(
      state, 4,
      [&] {
        Encrypter::Encode(data, key);
        benchmark::ClobberMemory();
      },
      [&] {
        std::memcpy(copy.data(), data.data(), data.size());
        benchmark::DoNotOptimize(copy.data());
        benchmark::ClobberMemory();
      });
}
BENCHMARK(Cipher)->Iterations(ROUNDS);

Bytes Deflate(const Bytes& data) {
  uLongf size = compressBound(data.size());
  Bytes packed(size);
  compress2(packed.data(), &size, data.data(), data.size(), 1);
  packed.resize(size);
  return packed;
}

void Compress(benchmark::State& state) {
  const Bytes data = MakeSave(SAVE_SIZE);
  CompareWith(
      state, 2, [&] { benchmark::DoNotOptimize(Compressor::Compress(data)); },
      [&] { benchmark::DoNotOptimize(Deflate(data)); });
}
BENCHMARK(Compress)->Iterations(ROUNDS);

void Expand(benchmark::State& state) {
  const Bytes data = MakeSave(SAVE_SIZE);
  const Bytes packed = Compressor::Compress(data);
  const Bytes deflated = Deflate(data);
  CompareWith(
      state, 2, [&] { benchmark::DoNotOptimize(Compressor::Expand(packed)); },
      [&] {
        Bytes inflated(data.size());
        uLongf size = inflated.size();
        uncompress(inflated.data(), &size, deflated.data(), deflated.size());
        benchmark::DoNotOptimize(inflated);
      });
}
BENCHMARK(Expand)->Iterations(ROUNDS);

}  // namespace
}  // namespace velmo::loom
