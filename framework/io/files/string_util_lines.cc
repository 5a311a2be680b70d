/*
 * Loads a text as a list of its lines, from a stream or from a named file in a jar; the jar form
 * opens the file and hands its stream to the other.
 */
#include "framework/io/files/jar_inflater.h"
#include "framework/io/streams/stream_util.h"
#include "framework/util/text/string_util.h"
#include "javalib/jstring.h"

namespace velmo::loom::inline util {

std::vector<std::u16string> StringUtil::LoadStringArray(InputStream& stream, bool zeroSkip) {
  return Split(JString::New(StreamUtil::Read(stream)), u"\n", false, zeroSkip, false);
}

std::optional<std::vector<std::u16string>> StringUtil::LoadStringArray(JarInflater& jar,
                                                                       std::u16string_view fileName,
                                                                       bool zeroSkip) {
  const std::unique_ptr<InputStream> stream = jar.GetInputStream(fileName);
  // None tells a missing file from an empty one, which still goes through Split.
  if (!stream) return std::nullopt;
  return LoadStringArray(*stream, zeroSkip);
}

}  // namespace velmo::loom::inline util
