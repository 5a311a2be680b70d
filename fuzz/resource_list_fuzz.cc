/*
 * Cuts the input into lines, parses each, reads its entry as an image, a Seb and a sound in turn,
 * and at last assigns indexes over all lines together.
 */
#include <string>
#include <vector>

#include "framework/resources/resource_list.h"
#include "framework/util/text/string_util.h"
#include "host/base/text.h"
#include "javalib/exceptions.h"

namespace resource_list = velmo::loom::resource_list;

/// The lists of an archive's contents.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  const std::u16string text =
      host::ToUtf16(std::string_view(reinterpret_cast<const char*>(data), size));
  // The first Exception ends the whole input, so indexes are assigned only when each line passed
  // all its parsers.
  try {
    std::vector<resource_list::Line> lines;
    // Empty parts are kept here, so blank lines reach the parser too.
    for (const auto& line : velmo::loom::StringUtil::Split(text, u"\n")) {
      lines.push_back(resource_list::ParseLine(resource_list::Trim(line)));
      resource_list::ParseImage(lines.back().entry, true);
      resource_list::ParseSeb(lines.back().entry);
      resource_list::ParseSound(lines.back().entry);
    }
    resource_list::AssignIndexes(lines);
  } catch (const velmo::loom::Exception&) {
  }
  return 0;
}
