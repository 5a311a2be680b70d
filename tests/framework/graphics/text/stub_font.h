#pragma once

#include <gtest/gtest.h>

#include <algorithm>
#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

#include "host/files/files.h"
#include "host/files/packaged.h"
#include "tests/support/new_folder.h"

namespace velmo::loom {

/// A font whose letters are boxes: those up to U+00FF half as wide as their line is high, the
/// others as wide, less a gap of a twelfth of the line behind and below each. Spaces are half as
/// wide as half-width letters, and marks belong to the letter before them. English has a file of
/// its own.
class StubFont {
 public:
  /// Makes it the program's font. It has to come before the first text.
  static void Install() { static const StubFont font; }

 private:
  using Bytes = host::Bytes;
  static constexpr int kEm = 1200, kHalf = kEm / 2, kGap = kEm / 12;
  enum Glyph { kMissing, kHalfWidth, kFullWidth, kSpace, kMark, kGlyphs };

  StubFont() {
    host::Packaged::SetFolder(MakeNewFolder("font"));
    host::CreateFolder(host::Packaged::Locate("Fonts"));
    for (const char* name : {"Fonts/default.ttf", "Fonts/default-en.ttf"}) {
      host::WriteFile(host::Packaged::Locate(name), MakeFile());
    }
  }
  ~StubFont() { host::DeleteFolder(host::Packaged::Folder()); }

  static Bytes Shorts(std::initializer_list<int> values) {
    Bytes bytes;
    for (const int value : values) {
      bytes.push_back(static_cast<uint8_t>(value >> 8));
      bytes.push_back(static_cast<uint8_t>(value));
    }
    return bytes;
  }
  static Bytes Longs(std::initializer_list<size_t> values) {
    Bytes bytes;
    for (const size_t value : values) {
      Add(bytes, Shorts({static_cast<int>(value >> 16), static_cast<int>(value & 0xFFFF)}));
    }
    return bytes;
  }
  static void Add(Bytes& bytes, const Bytes& more) {
    bytes.insert(bytes.end(), more.begin(), more.end());
  }

  /// A contour of four corners, without hints.
  static Bytes Box(int width) {
    Bytes glyph = Shorts({1, 0, kGap, width, kEm, 3, 0});
    Add(glyph, {1, 1, 1, 1});
    Add(glyph, Shorts({0, width, 0, -width, kGap, 0, kEm - kGap, 0}));
    return glyph;
  }

  static Bytes Characters() {
    struct Range {
      size_t first, last, glyph;
    };
    const std::vector<Range> ranges{{0x20, 0x20, kSpace},         {0x21, 0xFF, kHalfWidth},
                                    {0x100, 0x2FF, kFullWidth},   {0x300, 0x36F, kMark},
                                    {0x370, 0x3098, kFullWidth},  {0x3099, 0x309A, kMark},
                                    {0x309B, 0x2FFFF, kFullWidth}};
    constexpr int kManyToOne = 13;
    Bytes table = Shorts({0, 1, 3, 10, 0, 12, kManyToOne, 0});
    Add(table, Longs({16 + 12 * ranges.size(), 0, ranges.size()}));
    for (const Range& range : ranges) Add(table, Longs({range.first, range.last, range.glyph}));
    return table;
  }

  static Bytes MakeFile() {
    const Bytes half = Box(kHalf - kGap), full = Box(kEm - kGap);
    Bytes shapes = half;
    Add(shapes, full);
    struct Table {
      std::string_view name;
      Bytes data;
    };
    const std::vector<Table> tables{
        {"cmap", Characters()},
        {"glyf", shapes},
        {"head", Shorts({1, 0, 1, 0, 0, 0, 0x5F0F, 0x3CF5, 0, kEm, 0, 0, 0, 0,
                         0, 0, 0, 0, 0, 0, kEm,    kEm,    0, 1,   2, 1, 0})},
        {"hhea", Shorts({1, 0, kEm, 0, 0, kEm, 0, 0, kEm, 1, 0, 0, 0, 0, 0, 0, 0, kGlyphs})},
        {"hmtx", Shorts({kEm, 0, kHalf, 0, kEm, 0, kHalf / 2, 0, 0, 0})},
        {"loca", Longs({0, 0, half.size(), shapes.size(), shapes.size(), shapes.size()})},
        {"maxp", Shorts({1, 0, kGlyphs, 4, 1, 0, 0, 1, 0, 0, 0, 0, 0, 0, 0, 0})}};
    const auto count = static_cast<int>(tables.size());
    Bytes file = Shorts({1, 0, count, 64, 2, 16 * count - 64});
    size_t offset = 12 + 16 * tables.size();
    for (const Table& table : tables) {
      file.insert(file.end(), table.name.begin(), table.name.end());
      Add(file, Longs({0, offset, table.data.size()}));
      offset += (table.data.size() + 3) / 4 * 4;
    }
    for (const Table& table : tables) {
      Add(file, table.data);
      file.resize((file.size() + 3) / 4 * 4);
    }
    return file;
  }
};

}  // namespace velmo::loom
