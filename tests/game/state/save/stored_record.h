#pragma once

#include <cstdint>
#include <string>
#include <vector>

// A second reader and writer of the saves' bytes that shares no code with the game's.

namespace game {

using Raw = std::vector<uint8_t>;

class RawWriter {
 public:
  /// The most significant byte first.
  RawWriter& Number(int64_t value, int width = 4) {
    while (width-- > 0) bytes.push_back(static_cast<uint8_t>(value >> 8 * width));
    return *this;
  }
  RawWriter& Append(const auto& more) {
    bytes.insert(bytes.end(), more.begin(), more.end());
    return *this;
  }
  RawWriter& Counted(const auto& more) { return Number(std::ssize(more)).Append(more); }

  Raw bytes;
};

class RawReader {
 public:
  explicit RawReader(Raw bytes) : bytes_(std::move(bytes)) {}

  int64_t Number(int width = 4) {
    int64_t value = static_cast<int8_t>(bytes_.at(next_++));
    while (--width > 0) value = value << 8 | bytes_.at(next_++);
    return value;
  }
  Raw Counted() {
    Raw block(Number());
    for (uint8_t& byte : block) byte = bytes_.at(next_++);
    return block;
  }
  bool AtEnd() const { return next_ == bytes_.size(); }

 private:
  Raw bytes_;
  size_t next_ = 0;
};

/// Five sections, each its kind, its count and its entries.
struct StoredRecord {
  std::vector<Raw> records;
  std::vector<int64_t> ints, longs;
  std::vector<std::string> texts;
  std::vector<Raw> blocks;

  static StoredRecord Read(Raw bytes) {
    RawReader in(std::move(bytes));
    StoredRecord record;
    for (int64_t sections = in.Number(); sections > 0; --sections) {
      const int64_t kind = in.Number();
      for (int64_t count = in.Number(); count > 0; --count) record.ReadEntry(in, kind);
    }
    if (!in.AtEnd()) throw std::runtime_error("Bytes follow the record.");
    return record;
  }

  Raw Write() const {
    RawWriter out;
    out.Number(5).Number(0).Number(std::ssize(records));
    for (const Raw& record : records) out.Counted(record);
    out.Number(1).Number(std::ssize(ints));
    for (const int64_t value : ints) out.Number(value);
    out.Number(2).Number(std::ssize(longs));
    for (const int64_t value : longs) out.Number(value, 8);
    out.Number(3).Number(std::ssize(texts));
    for (const std::string& text : texts) out.Counted(text);
    out.Number(4).Number(std::ssize(blocks));
    for (const Raw& block : blocks) out.Counted(block);
    return out.bytes;
  }

 private:
  void ReadEntry(RawReader& in, int64_t kind) {
    if (kind == 1) return ints.push_back(in.Number());
    if (kind == 2) return longs.push_back(in.Number(8));
    const Raw entry = in.Counted();
    if (kind == 3) return texts.push_back({entry.begin(), entry.end()});
    (kind == 0 ? records : blocks).push_back(entry);
  }
};

}  // namespace game
