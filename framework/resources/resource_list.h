#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "framework/resources/image/image.h"

namespace velmo::loom {

class JarInflater;

/// The list files of an archive, which name its contents by index. A line is "[INDEX<tab>]ENTRY",
/// an entry "FILE[,OPTION...]". Every line takes an index, an empty one too. What is no number
/// where one is expected raises.
namespace resource_list {

struct Line {
  int index = -1;  // none: the smallest that no other line has
  std::u16string entry;
};

struct ImageEntry {
  std::u16string file, paletteFile;
  Image::Format format = Image::Format::Default;
  Image::Filter filter = Image::Filter::Default;
  bool bin = false;  // the encoded bytes stay in memory
  bool res = false;  // a loose packaged file, read when it is drawn
  int renderQueue = 0;
  int atlasId = -1;
  int standardWidth = 0, standardHeight = 0;
  bool hasUnknownOption = false;
};

struct SebEntry {
  std::u16string file;
  bool reverseU = false, reverseV = false;
};

/// The lines of a list file, trimmed; none when the archive lacks it. Lines that a language pack's
/// own list does not bring come from the plain one.
std::vector<std::u16string> Read(JarInflater& jar, std::u16string_view file);
std::u16string Trim(std::u16string_view line);

Line ParseLine(std::u16string_view line);
/// Gives every line without an index the smallest free one, in line order, and answers how many
/// slots the list needs.
int AssignIndexes(std::span<Line> lines);

/// Whether the entry waits for a second archive ("../FILE").
bool IsShared(std::u16string_view entry);
/// The entry without the path of a shared one.
std::u16string GetFileName(std::u16string_view entry);

ImageEntry ParseImage(std::u16string_view entry, bool english);
SebEntry ParseSeb(std::u16string_view entry);
/// The packaged file of a sound; empty when it is of a kind that can't be played.
std::u16string ParseSound(std::u16string_view entry);

}  // namespace resource_list
}  // namespace velmo::loom
