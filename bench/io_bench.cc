/*
 * Times checksums, encryption, compression and record writing against the plainest code that does
 * a comparable job: zlib, `memcpy`, or a flushed file. Their input comes from `MakeSave`, which
 * builds the same made-up save on every run. Writing records also needs a `DataFolder`, which must
 * exist before the store is set up. Opening an archive has nothing to compare with and is only
 * timed.
 */
#include <benchmark/benchmark.h>
#include <fcntl.h>
#include <unistd.h>
#include <zlib.h>

#include <cstdio>
#include <cstring>
#include <filesystem>
#include <random>

#include "bench/ratio.h"
#include "framework/io/codecs/compressor.h"
#include "framework/io/codecs/crc64.h"
#include "framework/io/codecs/encode_util.h"
#include "framework/io/codecs/encrypter.h"
#include "framework/io/files/jar_inflater.h"
#include "framework/io/streams/stream_util.h"
#include "framework/platform/records/record_store.h"
#include "framework/settings/config.h"
#include "host/system/system.h"
#include "javalib/byte_array_output_stream.h"
#include "javalib/numbers.h"

namespace velmo::loom {
namespace {

constexpr int kRounds = 1000;
constexpr size_t kSaveSize = 130 * 1000;

/// What a game save holds: mostly small numbers of four bytes, now and then a name.
Bytes MakeSave(size_t size) {
  std::mt19937 random(7);
  Bytes save;
  // The last piece may run past the end: from size - 1, a name of 11 characters adds 33 bytes and
  // ends at size + 32. With this room the buffer never has to grow.
  save.reserve(size + 32);
  while (save.size() < size) {
    const uint32_t kind = random() % 16;
    if (kind == 0) {
      // From 0 to 11 characters of three bytes each in UTF-8, so a name can also be empty.
      for (uint32_t i = random() % 12; i > 0; --i) {
        save.insert(save.end(), {0xE3, 0x82, static_cast<uint8_t>(0x80 + random() % 64)});
      }
      continue;
    }
    // Of 16 kinds, 8 give a number below 4, 5 one below 200, and 2 one below 100,000. Most bytes
    // are therefore zero, which decides how well the data packs.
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
BENCHMARK(Checksum)->Iterations(kRounds);

void Cipher(benchmark::State& state) {
  Bytes data = MakeSave(kSaveSize);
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
        // Handing out the pointer makes the copy visible to the clobber that follows; otherwise
        // the compiler could drop the `memcpy`, as nobody reads its result.
        benchmark::DoNotOptimize(copy.data());
        benchmark::ClobberMemory();
      });
}
BENCHMARK(Cipher)->Iterations(kRounds);

Bytes Deflate(const Bytes& data) {
  // `compressBound` is the largest size that the result can have, so the buffer is never too
  // small. `compress2` then puts the true length into `size`, and the rest is cut off. Level 1 is
  // zlib's fastest.
  uLongf size = compressBound(data.size());
  Bytes packed(size);
  compress2(packed.data(), &size, data.data(), data.size(), 1);
  packed.resize(size);
  return packed;
}

void Compress(benchmark::State& state) {
  Config::PRINT = false;
  const Bytes data = MakeSave(kSaveSize);
  CompareWith(
      state, 2, [&] { benchmark::DoNotOptimize(Compressor::Compress(data)); },
      [&] { benchmark::DoNotOptimize(Deflate(data)); });
}
BENCHMARK(Compress)->Iterations(kRounds);

void Expand(benchmark::State& state) {
  Config::PRINT = false;
  const Bytes data = MakeSave(kSaveSize);
  const Bytes packed = Compressor::Compress(data);
  const Bytes deflated = Deflate(data);
  CompareWith(
      state, 2, [&] { benchmark::DoNotOptimize(Compressor::Expand(packed)); },
      [&] {
        Bytes inflated(data.size());
        // `uncompress` reads the room from `size` and overwrites it with the length, so it has to
        // be set anew each time.
        uLongf size = inflated.size();
        uncompress(inflated.data(), &size, deflated.data(), deflated.size());
        benchmark::DoNotOptimize(inflated);
      });
}
BENCHMARK(Expand)->Iterations(kRounds);

/// A new one below the folder of temporary files, and gone afterwards.
class DataFolder {
 public:
  DataFolder() {
    // `mkdtemp` replaces the six X's in place, so it needs a string that it may write to. If it
    // fails, the constructor throws before anything is there to remove.
    std::string path = std::filesystem::temp_directory_path() / "io_bench-XXXXXX";
    if (!mkdtemp(path.data())) throw std::runtime_error("Can't make " + path);
    path_ = path;
    std::filesystem::create_directory(path_ / "rs");
    host::System::SetDataFolder(path_);
    Config::LOOM_EDITOR = false;
    Config::PRINT = false;
  }
  ~DataFolder() { std::filesystem::remove_all(path_); }
  std::string File(const char* name) const { return path_ / "rs" / name; }

 private:
  std::filesystem::path path_;
};

// Replaces a file so that a crash leaves either the old or the new one whole. The data is flushed
// before the rename, or the name could point to contents that never reached the disk; flushing the
// folder then makes the rename itself last.
void WriteAndFlush(const std::string& path, const Bytes& data) {
  const std::string beside = path + "_new";
  const int file = open(beside.c_str(), O_WRONLY | O_CREAT | O_TRUNC, 0600);
  benchmark::DoNotOptimize(write(file, data.data(), data.size()));
  fsync(file);
  close(file);
  rename(beside.c_str(), path.c_str());
  const int folder = open(std::filesystem::path(path).parent_path().c_str(), O_RDONLY);
  fsync(folder);
  close(folder);
}

void WriteRecord(benchmark::State& state) {
  // Stands first because its constructor sets the data folder, and stays until the end because its
  // destructor deletes the files.
  const DataFolder folder;
  const Bytes save = MakeSave(kSaveSize);
  Encrypter::SetEncryptionKey(Bytes(44, 0x5A));
  RecordStore::Setup();
  CompareWith(
      state, 1.5, [&] { RecordStore::WriteRecord(0, 1, save); },
      [&] { WriteAndFlush(folder.File("plain"), save); });
}
BENCHMARK(WriteRecord)->Iterations(kRounds);

// Names, offsets, sizes and contents lie in tables one after another, so offsets and contents are
// gathered in streams of their own and appended later. An entry takes up 104 bytes for 100 of
// content: entry 3 starts at 312, and 500 entries make 52,000.
Bytes MakeArchive(int count) {
  ByteArrayOutputStream head;
  ByteArrayOutputStream offsets;
  ByteArrayOutputStream data;
  StreamUtil::WriteInt(head, 0);
  StreamUtil::WriteInt(head, count * 104);
  StreamUtil::WriteInt(head, count);
  for (int i = 0; i < count; ++i) {
    StreamUtil::WriteString(head, u"img/picture" + JInteger::ToString(i) + u".png");
    StreamUtil::WriteInt(offsets, i * 104);
    StreamUtil::Write(data, Bytes(100), true);
  }
  StreamUtil::Write(head, offsets.ToByteArray());
  for (int i = 0; i < count; ++i) StreamUtil::WriteInt(head, 100);
  StreamUtil::Write(head, Bytes(static_cast<size_t>(count)));
  StreamUtil::Write(head, data.ToByteArray());
  return head.ToByteArray();
}

void OpenArchiveAndFindAll(benchmark::State& state) {
  const Bytes archive = MakeArchive(500);
  for (auto _ : state) {
    // Built anew in each round, so that reading the tables counts along with the lookups.
    const JarInflater jar(archive);
    for (const std::u16string& name : jar.GetFiles()) benchmark::DoNotOptimize(jar.Exist(name));
  }
}
BENCHMARK(OpenArchiveAndFindAll);

}  // namespace
}  // namespace velmo::loom
