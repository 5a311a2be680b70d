/*
 * Times a ResourceManager that loads an archive from memory against decoding the same PNG bytes
 * with nothing around it. Pictures, animations and the two lists that name them are made and
 * packed before the clock runs. The comparison then takes turns between the two and allows a ratio
 * of 1.3. The random numbers start from a fixed seed, so each run of the program works on the same
 * pixels.
 */
#include <benchmark/benchmark.h>

#include <optional>
#include <random>

#include "bench/ratio.h"
#include "framework/resources/resource_manager.h"
#include "host/base/text.h"
#include "host/files/picture.h"
#include "host/gpu/context.h"
#include "tests/framework/io/archive.h"
#include "tests/framework/io/bytes.h"
#include "tests/framework/resources/contents.h"

namespace velmo::loom {
namespace {

constexpr int kPictures = 300, kAnimations = 100;

/// Pixel art: patches of a few colours.
Bytes MakePicture(std::mt19937& random) {
  constexpr int kSide = 64, kPatch = 4;
  std::vector<host::Rgba> pixels(kSide * kSide);
  for (int y = 0; y < kSide; ++y) {
    for (int x = 0; x < kSide; ++x) {
      const size_t at = static_cast<size_t>(y * kSide + x);
      // The top left pixel of a patch picks the shade and the others copy it. Going row by row, it
      // is always written first: pixel (5, 6) copies (4, 4), which is at 4 * 64 + 4 = 260.
      const bool fresh = x % kPatch == 0 && y % kPatch == 0;
      // Sixteen shades from 0 to 255 in steps of 17. A number is drawn for copied pixels too.
      const auto shade = static_cast<uint8_t>(random() % 16 * 17);
      const size_t patch = static_cast<size_t>(y / kPatch * kPatch * kSide + x / kPatch * kPatch);
      pixels[at] = fresh ? host::Rgba{shade, 128, 64, 255} : pixels[patch];
    }
  }
  return host::EncodePng(kSide, kSide, pixels);
}

/// From an archive's bytes to decoded pictures and read animations, against decoding alone. The
/// upload to the graphics device comes with a picture's first draw, and is in neither.
void LoadArchive(benchmark::State& state) {
  host::HeadlessContext::Ensure();
  std::mt19937 random(7);
  std::vector<ArchiveEntry> files;
  std::vector<Bytes> pictures;
  std::string images, animations;
  for (int i = 0; i < kPictures; ++i) {
    const std::string name = "picture" + std::to_string(i) + ".png";
    pictures.push_back(MakePicture(random));
    files.push_back({host::ToUtf16(name), pictures.back()});
    images += name + ",bin\n";
  }
  for (int i = 0; i < kAnimations; ++i) {
    const std::string name = "animation" + std::to_string(i) + ".seb";
    files.push_back({host::ToUtf16(name), MakeSeb(30, i, -8, -8, 16, 16)});
    animations += name + "\n";
  }
  files.push_back({u"img.inf", FromText(images)});
  files.push_back({u"seb.inf", FromText(animations)});
  const Bytes archive = MakeArchive(files);
  CompareWith(
      state, 1.3,
      [&] {
        // The manager lives and dies within the timed work, so each turn starts with nothing
        // loaded and includes the cleaning up. The decoded pictures below are treated alike.
        ResourceManager manager;
        manager.Load(archive);
        manager.UseAllImages();
      },
      [&] {
        std::vector<std::optional<host::Picture>> decoded;
        for (const Bytes& picture : pictures) decoded.push_back(host::DecodePicture(picture));
        // Keeps the compiler from dropping the decoding as unused.
        benchmark::DoNotOptimize(decoded.data());
      });
}
BENCHMARK(LoadArchive)->Iterations(30);

}  // namespace
}  // namespace velmo::loom
