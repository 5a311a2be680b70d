/*
 * Replaces colours in the bytes of a GIF file before it is decoded, so that one file can give
 * differently coloured pictures. GetPaletteInfo finds the colour table, PaletteAt checks that it
 * fits in the data, and OverwritePaletteData copies as many colours as both sides have room for.
 * The bytes change in place and keep their length; other formats are left as they are.
 */
#include <algorithm>
#include <optional>

#include "framework/resources/image/image.h"
#include "framework/settings/config.h"
#include "framework/util/log.h"

namespace velmo::loom {
namespace {

constexpr int kColorBytes = 3;

struct Palette {
  size_t offset = 0;
  int colors = 0;
};

// The low three bits give the size: 7 means 2 << 7 = 256 colours, or 768 bytes. A table that runs
// past the end is reported with no colours, so nothing is copied.
Palette PaletteAt(std::span<const uint8_t> data, size_t offset, int packed) {
  const int colors = 2 << (packed & 7);
  const size_t whole = offset + static_cast<size_t>(colors * kColorBytes);
  return whole <= data.size() ? Palette{offset, colors} : Palette{};
}

/// The colour table of a GIF file: the common one, else that of its first image.
std::optional<Palette> GetPaletteInfo(std::span<const uint8_t> data) {
  constexpr size_t kScreenFlags = 10, kBlocks = 13;
  const std::u16string_view format = Image::GetFileFormat(data);
  if (format == u"png" && Config::DEBUG) Log::Info(u"getPaletteInfo:PNGは対応していません");
  if (format != u"gif" || data.size() <= kBlocks) return std::nullopt;
  // The top bit says that a common table follows the screen's description directly.
  if (data[kScreenFlags] & 0x80) return PaletteAt(data, kBlocks, data[kScreenFlags]);

  size_t at = kBlocks;
  while (at + 2 < data.size() && data[at] == 0x21) {  // an extension of one data block
    // Skips the introducer, the label, the size byte and the data, then the closing zero. A
    // graphic control block with 4 bytes of data takes 3 + 4 + 1 = 8.
    at += 3 + size_t{data[at + 2]};
    if (at < data.size() && data[at] == 0) ++at;
  }
  // The flags are the last byte of the image's ten-byte description, so its own table starts right
  // behind them.
  const size_t flags = at + 9;
  if (flags >= data.size() || data[at] != 0x2C || !(data[flags] & 0x80)) return std::nullopt;
  return PaletteAt(data, flags + 1, data[flags]);
}

}  // namespace

void Image::OverwritePaletteData(std::span<uint8_t> image, std::span<const uint8_t> palette) {
  OverwritePaletteData(image, palette, 0, 0, static_cast<int>(palette.size()) / kColorBytes);
}

void Image::OverwritePaletteData(std::span<uint8_t> image, std::span<const uint8_t> palette,
                                 int imageOffset, int paletteOffset, int colors) {
  const std::optional<Palette> table = GetPaletteInfo(image);
  if (!table || imageOffset < 0 || paletteOffset < 0) return;
  const int given = static_cast<int>(palette.size()) / kColorBytes - paletteOffset;
  // The smallest of three limits wins. With 16 colours asked for, 12 left in the palette and a
  // table of 16 entered at 8, 8 are copied. An offset past either end gives zero or less and ends
  // here.
  const int count = std::min({colors, given, table->colors - imageOffset});
  if (count <= 0) return;
  std::copy_n(palette.begin() + paletteOffset * kColorBytes, count * kColorBytes,
              image.begin() + static_cast<ptrdiff_t>(table->offset) + imageOffset * kColorBytes);
}

}  // namespace velmo::loom
